import { Long, binayUtf8ToString, withoutDirections } from '#core';

/** Reads one packet in place within the frame that brought it. A read past its end gives 0 or an empty text and stays. */
export class InBuffer {
    /** Counted from the packet's start; may be set, to read a kept packet again. */
    curOffset = 0;

    constructor(
        readonly dataBuff: Uint8Array,
        public baseOffset = 0,
        public totalLen = dataBuff.length,
    ) {}

    get size(): number {
        return this.totalLen;
    }

    /** Bytes not yet read. */
    get left(): number {
        return Math.max(0, this.totalLen - this.curOffset);
    }

    private take(width: number): number {
        const at = this.curOffset;
        if (at + width > this.totalLen) return -1;
        this.curOffset = at + width;
        return this.baseOffset + at;
    }

    popUint8(): number {
        const at = this.take(1);
        return at < 0 ? 0 : this.dataBuff[at];
    }

    popUint16(): number {
        const at = this.take(2),
            b = this.dataBuff;
        return at < 0 ? 0 : b[at] | (b[at + 1] << 8);
    }

    popInt32(): number {
        const at = this.take(4);
        return at < 0 ? 0 : this.word(at);
    }

    popInt8(): number {
        return (this.popUint8() << 24) >> 24;
    }
    popInt16(): number {
        return (this.popUint16() << 16) >> 16;
    }
    popUint32(): number {
        return this.popInt32() >>> 0;
    }

    private word(at: number): number {
        const b = this.dataBuff;
        return b[at] | (b[at + 1] << 8) | (b[at + 2] << 16) | (b[at + 3] << 24);
    }

    /** A signed number, exact to 2^53. */
    popInt64(): number {
        const at = this.take(8);
        return at < 0 ? 0 : this.word(at + 4) * 4294967296 + (this.word(at) >>> 0);
    }

    /** The same as the signed read: both sides have always used it so. */
    popUint64(): number {
        return this.popInt64();
    }

    popLong64(): Long {
        const at = this.take(8);
        return at < 0 ? Long.fromNumber(0) : new Long(this.word(at), this.word(at + 4));
    }

    /** A text in a field of n bytes, up to its first zero byte. */
    popString(n: number): string {
        const from = this.curOffset;
        // A field of one byte moves on even at the end of the packet.
        if (n > 1 && from + n > this.totalLen) return '';
        this.curOffset += n;
        return withoutDirections(
            binayUtf8ToString(this.dataBuff, this.baseOffset + from, this.baseOffset + Math.min(from + n, this.totalLen)),
        );
    }
}
