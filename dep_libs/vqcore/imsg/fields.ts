import { asOneLine, unicodeToUtf8, withoutHiddenMarks, type InBuffer, type Long, type OutBuffer } from '#core';

/** How one value lies on the wire. Client and server use the same declaration. */
export interface Field<T> {
    read(r: InBuffer): T;
    write(w: OutBuffer, value: T): void;
}

/** The fields of a list of values, in wire order. */
export type Fields<A extends unknown[]> = { [K in keyof A]: Field<A[K]> };

export const u8: Field<number> = { read: r => r.popUint8(), write: (w, v) => w.pushUint8(v) };
export const i8: Field<number> = { read: r => r.popInt8(), write: (w, v) => w.pushInt8(v) };
export const u16: Field<number> = { read: r => r.popUint16(), write: (w, v) => w.pushUint16(v) };
export const u32: Field<number> = { read: r => r.popUint32(), write: (w, v) => w.pushUint32(v) };
export const i32: Field<number> = { read: r => r.popInt32(), write: (w, v) => w.pushInt32(v) };
/** Signed, whatever the sender calls it; exact to 2^53. */
export const i64: Field<number> = { read: r => r.popInt64(), write: (w, v) => w.pushInt64(v) };
export const long: Field<Long> = { read: r => r.popLong64(), write: (w, v) => w.pushLong64(v) };
/** One byte, of which everything but 0 means yes. */
export const flag: Field<boolean> = { read: r => r.popUint8() !== 0, write: (w, v) => w.pushUint8(v ? 1 : 0) };

/** A text of one line in a field of fixed width. */
export function str(width: number): Field<string> {
    return { read: r => asOneLine(r.popString(width)), write: (w, v) => w.pushString(v, width) };
}

/** The largest number that a count can say. */
const mostOf = (count: Field<number>) => (count === u8 ? 255 : 65535);

/** A text behind its number of bytes; one with a short number is a single line. One that is longer than this number can say is cut between two characters. */
export function text(count: Field<number>): Field<string> {
    const most = mostOf(count);
    return {
        read(r) {
            const all = r.popString(count.read(r));
            return count === u8 ? asOneLine(all) : all;
        },
        write(w, v) {
            const bytes = unicodeToUtf8(withoutHiddenMarks(v ?? ''));
            let n = Math.min(bytes.length, most);
            while (n < bytes.length && (bytes[n] & 0xc0) === 0x80) n--;
            count.write(w, n);
            w.pushBuffer(bytes, n);
        },
    };
}

/** Reads so many times, whatever number the packet claims: at its end it stops. */
export function times(count: number, r: InBuffer, read: () => void): void {
    for (let n = count, at = -1; n > 0 && r.left > 0 && r.curOffset > at; n--) {
        at = r.curOffset;
        read();
    }
}

/** Values behind their number. Those that neither the number nor the packet has room for stay out of both. */
export function many<T>(count: Field<number>, item: Field<T>): Field<T[]> {
    return {
        read(r) {
            const all: T[] = [];
            times(count.read(r), r, () => all.push(item.read(r)));
            return all;
        },
        write(w, all) {
            const start = w.curOffset,
                { lost } = w;
            let n = 0;
            count.write(w, 0);
            for (const v of all.slice(0, mostOf(count))) {
                const { size } = w;
                item.write(w, v);
                if (w.lost > lost) {
                    w.cutTo(size);
                    break;
                }
                n++;
            }
            const end = w.curOffset;
            w.curOffset = start;
            count.write(w, n);
            w.curOffset = end;
        },
    };
}

/** A fixed number of values; missing ones are written as 0. */
export function row(count: number, item: Field<number>): Field<number[]> {
    return {
        read: r => Array.from({ length: count }, () => item.read(r)),
        write(w, all) {
            for (let i = 0; i < count; i++) item.write(w, all?.[i] ?? 0);
        },
    };
}

/** What follows, left to its reader. */
export const rest: Field<InBuffer> = {
    read: r => r,
    write: (w, v) => w.pushBuffer(v.dataBuff.subarray(v.baseOffset + v.curOffset, v.baseOffset + v.totalLen), v.left),
};
