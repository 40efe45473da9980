import { Int64, unicodeToUtf8, withoutHiddenMarks, type Long } from '#core';

/** Every integer on the wire goes least significant byte first. */
export const littleEndian = true;

/** Writes one packet into a block of fixed size. A value that does not fit is left out, and the push returns false. */
export class OutBuffer {
    curOffset = 0;
    /** How many values were left out. */
    lost = 0;
    readonly dataBuff: Uint8Array<ArrayBuffer>;
    private view: DataView;

    constructor(readonly totalBuff = 1024) {
        this.dataBuff = new Uint8Array(totalBuff);
        this.view = new DataView(this.dataBuff.buffer);
    }

    get size(): number {
        return this.curOffset;
    }

    /** A copy of what has been written. */
    get buffer(): Uint8Array<ArrayBuffer> {
        return this.dataBuff.slice(0, this.curOffset);
    }

    /** Takes back what has been written behind so many bytes. */
    cutTo(size: number): void {
        this.dataBuff.fill(0, size, this.curOffset);
        this.curOffset = size;
    }

    private take(width: number): number {
        const at = this.curOffset;
        if (at + width > this.totalBuff) {
            this.lost++;
            return -1;
        }
        this.curOffset = at + width;
        return at;
    }

    pushInt8(v: number): boolean {
        const at = this.take(1);
        if (at >= 0) this.view.setInt8(at, v);
        return at >= 0;
    }

    pushInt16(v: number): boolean {
        const at = this.take(2);
        if (at >= 0) this.view.setInt16(at, v, littleEndian);
        return at >= 0;
    }

    pushInt32(v: number): boolean {
        const at = this.take(4);
        if (at >= 0) this.view.setInt32(at, v, littleEndian);
        return at >= 0;
    }

    pushUint8(v: number): boolean {
        return this.pushInt8(v);
    }
    pushUint16(v: number): boolean {
        return this.pushInt16(v);
    }
    pushUint32(v: number): boolean {
        return this.pushInt32(v);
    }

    private pushWords(low: number, high: number): boolean {
        const at = this.take(8);
        if (at < 0) return false;
        this.view.setInt32(at, low, littleEndian);
        this.view.setInt32(at + 4, high, littleEndian);
        return true;
    }

    /** Exact to 2^53; a text is taken as hexadecimal. */
    pushInt64(v: number | string): boolean {
        const value = Int64.CACHE;
        value.setValue(v);
        return this.pushWords(value.lo, value.hi);
    }

    pushUint64(v: number | string): boolean {
        return this.pushInt64(v);
    }

    pushLong64(v: Long): boolean {
        return this.pushWords(v.getLow(), v.getHight());
    }

    /** A text in a field of n bytes: a longer one is cut, a shorter one ends with zeros. */
    pushString(text: string, n: number): boolean {
        return this.pushBuffer(unicodeToUtf8(withoutHiddenMarks(text ?? '')), n);
    }

    /** A field of n bytes; without bytes it only keeps the room. */
    pushBuffer(bytes: Uint8Array | null, n: number): boolean {
        const at = this.take(n);
        if (at >= 0 && bytes) this.dataBuff.set(bytes.subarray(0, n), at);
        return at >= 0;
    }

    modifyInt8(v: number, at: number): boolean {
        if (at + 1 > this.totalBuff) return false;
        this.view.setInt8(at, v);
        return true;
    }

    modifyInt16(v: number, at: number): boolean {
        if (at + 2 > this.totalBuff) return false;
        this.view.setInt16(at, v, littleEndian);
        return true;
    }

    modifyInt32(v: number, at: number): boolean {
        if (at + 4 > this.totalBuff) return false;
        this.view.setInt32(at, v, littleEndian);
        return true;
    }
}
