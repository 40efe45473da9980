export const THIRTY_TWO_BIT_BINARY = 2 ** 32;

/** Sets or clears one of the 32 bits of a value; with bit 31 set the result is negative. */
export function BitSet(value: number, bit: number, on: boolean): number {
    return on ? value | (1 << bit) : value & ~(1 << bit);
}

/** Bits from 32 on are read from the upper part of the number. */
export function BitTest(value: number, bit: number): boolean {
    return bit < 32 ? ((value >>> bit) & 1) === 1 : BitTest(Math.floor(value / THIRTY_TWO_BIT_BINARY), bit - 32);
}

/** The same; negative numbers are read as signed 64-bit values. */
export const BitTest64 = BitTest;

/** Tests a bit in a list of 32-bit words. */
export function BitTestArr(words: readonly number[], bit: number): boolean {
    const word = words[Math.trunc(bit / 32)];
    return word !== undefined && BitTest(word, bit % 32);
}

/** Turns a bit over. */
export function BitYOrSet(value: number, bit: number): number {
    return BitSet(value, bit, !BitTest(value, bit));
}

/** True when the digit so many places from the right is 1. */
export function GetNumberFlag(value: number, place: number, radix = 2): boolean {
    return (
        Math.trunc(value)
            .toString(radix)
            .at(-1 - place) === '1'
    );
}

/**
 * Whether a weekday is open by a flag with one decimal digit for each day, Monday the last: 11110 is Tuesday to Friday.
 * -1 is closed, 0 and 1 are open.
 * @param weekday 0 is Sunday
 */
export function GetNumberFlagOpenDate(flags: number, weekday: number): -1 | 0 | 1 {
    const digits = String(Math.trunc(flags)),
        place = weekday || 7;
    if (place > digits.length || digits.at(-place) === '0') return -1;
    return place === digits.length ? 0 : 1;
}
