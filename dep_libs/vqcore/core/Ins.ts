type Maker<T> = new () => T;

const own = new Map<object, object>();

/**
 * The one object of a class, made on first use. It belongs to the exact class: a derived class has its own.
 * Classes offer it as `static get Ins(): MailMgr { return Ins(MailMgr); }`.
 */
export function Ins<T extends object>(type: Maker<T>): T {
    let it = own.get(type) as T | undefined;
    if (!it) own.set(type, (it = new type()));
    return it;
}

/** Classes whose object fits make a new one on next use. */
export function forgetIns(fits: (it: object) => boolean): void {
    for (const [type, it] of own) if (fits(it)) own.delete(type);
}

/** Gives a class that doesn't write it itself the static `Ins`. */
export function DclIns<T extends object, C extends Maker<T>>(type: C): C & { readonly Ins: T } {
    return Object.defineProperty(type, 'Ins', { get: () => Ins(type), configurable: true }) as C & { readonly Ins: T };
}
