type Maker<T> = new () => T;

const own = new WeakMap<object, object>();

/** The one object of a class, made on first use. It belongs to the exact class: a derived class has its own. */
export function Ins<T extends object>(type: Maker<T>): T {
    let it = own.get(type) as T | undefined;
    if (!it) own.set(type, it = new type());
    return it;
}
