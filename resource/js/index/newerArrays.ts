/** The functions of arrays that Chrome below 110 and Firefox below 115 lack; the code uses them freely. */
export function installNewerArrays(): void {
    const newer: Record<string, (this: any, ...args: any[]) => unknown> = {
        // Without a match the index is -1, and this[-1] is undefined, as callers expect.
        findLast(test, self) {
            return this[this.findLastIndex(test, self)];
        },
        findLastIndex(test, self) {
            for (let i = this.length - 1; i >= 0; i--) if (test.call(self, this[i], i, this)) return i;
            return -1;
        },
        toReversed() {
            return this.slice().reverse();
        },
        toSorted(order) {
            return this.slice().sort(order);
        },
        toSpliced(...args) {
            const copy = this.slice();
            copy.splice(...args);
            return copy;
        },
        with(at, value) {
            const copy = this.slice();
            // A negative position counts from the end: -1 in an array of three sets index 2 of the
            // copy.
            copy[at < 0 ? at + copy.length : at] = value;
            return copy;
        },
    };
    // The second prototype is the one all typed arrays share. Built-in versions stay in place, and
    // defineProperty keeps the added names out of for...in loops over arrays.
    for (const { prototype } of [Array, Object.getPrototypeOf(Int8Array)])
        for (const [name, value] of Object.entries(newer))
            if (!(name in prototype)) Object.defineProperty(prototype, name, { value, configurable: true, writable: true });
}
