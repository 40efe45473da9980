/**
 * Keeps a 64-bit value as two 32-bit words, stored signed or unsigned as they come; toNumber,
 * toHex and equal bring them to unsigned with >>> 0 before use.
 */
export const TWO_PWR_16_DBL = 65536;
export const TWO_PWR_24_DBL = 16777216;
export const TWO_PWR_32_DBL = 4294967296;

/** A 64-bit value kept whole, as two words: order numbers must survive beyond 2^53. */
export class Long {
    constructor(
        private low: number,
        private high: number,
    ) {}

    static fromNumber(n: number): Long {
        return new Long(n % TWO_PWR_32_DBL, Math.floor(n / TWO_PWR_32_DBL));
    }

    getLow(): number {
        return this.low;
    }
    getHight(): number {
        return this.high;
    }

    toNumber(): number {
        return (this.high >>> 0) * TWO_PWR_32_DBL + (this.low >>> 0);
    }

    toHex(): string {
        if (this.low == null || this.high == null) return Date.now().toString(16);
        // Only the low word is padded, to keep its place: words 1 and 5 give 100000005, not 15.
        return (this.high >>> 0).toString(16) + (this.low >>> 0).toString(16).padStart(8, '0');
    }

    equal(other: Long): boolean {
        // A word of -1 and one of 4294967295 hold the same bits, so they count as equal.
        return this.low >>> 0 === other.low >>> 0 && this.high >>> 0 === other.high >>> 0;
    }

    notEqual(other: Long): boolean {
        return !this.equal(other);
    }
}
