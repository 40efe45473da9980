import { rec, type Field, type IMsgParse, type IMsgSerialize } from '#core';

/** A fixed number of records; missing ones are written empty. */
export function recs<T extends IMsgParse & IMsgSerialize>(count: number, type: new () => T): Field<T[]> {
    const one = rec(type),
        all = Array.from({ length: count }, (_, i) => i);
    return {
        read: r => all.map(() => one.read(r)),
        write: (w, records) => all.forEach(i => one.write(w, records?.[i] ?? new type())),
    };
}
