const extended = new Map<object, object>();

/** Adds what the extension script knows to a message class or file of the main script; the server's packets then reach both. */
export function withLate<M extends object, L extends object>(main: M, late: L): M & L {
    const both = Object.assign(Object.create(main), late) as M & L;
    extended.set(main, both);
    return both;
}

/** The message class or file with all that was added to it. */
export const fullMessages = (main: object): object => extended.get(main) ?? main;
