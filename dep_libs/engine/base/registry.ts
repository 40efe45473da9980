/** Any class, whatever its constructor takes. */
export type Class<T = object> = abstract new (...args: any[]) => T;
export type Maker<T = object> = new (...args: any[]) => T;

const classes = new Map<string, Class>();
const names = new Map<Class, string>();

/** Makes a class known under its full dotted name; a later one of the same name replaces it. */
export function registerClass(name: string, type: Class): void {
    classes.set(name, type);
    names.set(type, name);
}

/** Registers classes, also those with a private constructor, under the name space of their script. */
export function registerClasses(space: string, classes: Record<string, { prototype: object }>): void {
    for (const [name, type] of Object.entries(classes)) registerClass(`${space}.${name}`, type as Class);
}

export function getClass<T = object>(name: string): Maker<T> | undefined {
    return classes.get(name) as Maker<T> | undefined;
}

/** Every registered class whose name begins with the given text. */
export function classesIn(space: string): Class[] {
    const found: Class[] = [];
    for (const [name, type] of classes) if (name.startsWith(space)) found.push(type);
    return found;
}

/** Full name of a class or of an object's class; the nearest registered base stands for an unregistered one. */
export function classNameOf(value: object): string {
    let type = (typeof value === 'function' ? value : value.constructor) as Class | null;
    while (type && type !== (Function.prototype as unknown)) {
        const name = names.get(type);
        if (name) return name;
        type = Object.getPrototypeOf(type) as Class | null;
    }
    return '';
}
