import { InBuffer, type Field, type OutBuffer } from '#core';

/** A record that reads itself from a reply. */
export interface IMsgParse {
    parse(r: InBuffer): boolean;
}

/** A record that writes itself into a request. */
export interface IMsgSerialize {
    serialize(w: OutBuffer): boolean;
}

type Layout = Record<string, Field<any>>;
type Values<L extends Layout> = { -readonly [K in keyof L]: L[K] extends Field<infer T> ? T : never };

interface RecordClass<L extends Layout> {
    new (): Values<L> & IMsgParse & IMsgSerialize;
    /** A record with the given values; the others are 0 or empty. */
    of<T>(this: new () => T, values: Partial<T>): T;
}

/**
 * Base of a record that several messages share, with its fields in wire order:
 * `class ShopBuy extends MsgRecord({ u8ShopType: u8, u32Goods: u32 }) {}`.
 */
export function MsgRecord<L extends Layout>(layout: L): RecordClass<L> {
    const entries = Object.entries(layout);
    class Base {
        static of<T extends object>(this: new () => T, values: Partial<T>): T {
            return Object.assign(new this(), values);
        }

        constructor() {
            Base.prototype.parse.call(this, new InBuffer(EMPTY));
        }

        parse(r: InBuffer): boolean {
            for (const [name, field] of entries) (this as Record<string, unknown>)[name] = field.read(r);
            return true;
        }

        serialize(w: OutBuffer): boolean {
            for (const [name, field] of entries) field.write(w, (this as Record<string, unknown>)[name]);
            return true;
        }
    }
    return Base as unknown as RecordClass<L>;
}

const EMPTY = new Uint8Array(0);

/** A record as a field of a message or of another record. */
export function rec<T extends IMsgParse & IMsgSerialize>(type: new () => T): Field<T> {
    return {
        read(r) {
            const it = new type();
            it.parse(r);
            return it;
        },
        write: (w, it) => it.serialize(w),
    };
}
