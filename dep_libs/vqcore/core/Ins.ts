type Maker<T> = new () => T;

const own = new WeakMap<object, object>();

/**
 * The one object of a class, made on first use. It belongs to the exact class: a derived class has its own.
 * Classes offer it as `static get Ins(): MailMgr { return Ins(MailMgr); }`.
 */
export function Ins<T extends object>(type: Maker<T>): T {
    let it = own.get(type) as T | undefined;
    if (!it) own.set(type, (it = new type()));
    return it;
}

/** Gives a class that doesn't write it itself the static `Ins`. */
export function DclIns<T extends object, C extends Maker<T>>(type: C): C & { readonly Ins: T } {
    return Object.defineProperty(type, 'Ins', { get: () => Ins(type), configurable: true }) as C & { readonly Ins: T };
}
