const WORD = 4294967296;

/** Scratch value between numbers, which are exact to 2^53, and 64-bit integers in two's complement. */
export class Int64 {
    static readonly MAX_INT = 2 ** 53;
    static readonly MIN_INT = -(2 ** 53);

    /** One value that the buffers share; each use ends within the call that makes it. */
    static readonly CACHE = new Int64();

    private high = 0;
    private low = 0;

    constructor(value?: number | string, lo?: number) {
        if (value !== undefined) this.setValue(value, lo);
    }

    get hi(): number {
        return this.high;
    }
    get lo(): number {
        return this.low;
    }

    /** Takes a number, a hexadecimal text, or the high and the low word; false when the value does not fit. */
    setValue(value: unknown, lo?: number): boolean {
        if (typeof value === 'number' && lo !== undefined) return this.words(value, lo, true);
        if (typeof value === 'string') {
            const digits = value.replace(/^0x/i, '');
            return this.words(parseInt(digits.slice(0, -8), 16), parseInt(digits.slice(-8), 16), true);
        }
        if (typeof value !== 'number' || Number.isNaN(value)) return this.words(0, 0, false);
        const size = Math.trunc(Math.abs(value));
        const fits = size / WORD <= WORD;
        const high = fits ? Math.floor(size / WORD) >>> 0 : 0,
            low = size >>> 0;
        return value < 0 ? this.words(~high + (low ? 0 : 1), -low, fits) : this.words(high, low, fits);
    }

    private words(high: number, low: number, result: boolean): boolean {
        this.high = high >>> 0;
        this.low = low >>> 0;
        return result;
    }

    /** The signed value; beyond 2^53 rounded, or infinite when that is not allowed. */
    toNumber(allowImprecise = true): number {
        const value = (this.high | 0) * WORD + this.low;
        return allowImprecise || Math.abs(value) < Int64.MAX_INT ? value : value < 0 ? -Infinity : Infinity;
    }

    valueOf(): number {
        return this.toNumber(false);
    }

    toString(radix = 10): string {
        return this.valueOf().toString(radix);
    }

    toOctetString(sep = ''): string {
        return this.bytes()
            .map(b => b.toString(16).padStart(2, '0'))
            .join(sep);
    }

    compare(other: Int64): number {
        const a = this.bytes(),
            b = other.bytes();
        if ((a[0] ^ b[0]) & 0x80) return b[0] - a[0];
        const at = a.findIndex((v, i) => v !== b[i]);
        return at < 0 ? 0 : a[at] - b[at];
    }

    equals(other: Int64): boolean {
        return this.compare(other) === 0;
    }

    inspect(): string {
        return `[Int64 value:${this} octets:${this.toOctetString(' ')}]`;
    }

    private bytes(): number[] {
        return [this.high, this.low].flatMap(w => [w >>> 24, (w >>> 16) & 255, (w >>> 8) & 255, w & 255]);
    }
}
