/** A list whose entries may be taken out while it is walked: the slot is emptied now and dropped by a later walk. */
export class ArrayData<T extends object> {
    readonly deq: (T | null)[] = [];
    private cursor = -1;

    Add(object: T): void {
        this.deq.push(object);
    }

    Del_s(object: T): void {
        const at = this.deq.indexOf(object);
        if (at >= 0) this.deq[at] = null;
    }

    indexOf(object: T): number {
        return this.deq.indexOf(object);
    }

    ResetIter(): void {
        this.cursor = this.deq.length - 1;
    }

    /** Walks from the last entry to the first; null at the end. */
    Next(): T | null {
        while (this.cursor >= 0) {
            const at = this.cursor--;
            const object = this.deq[at];
            if (object) return object;
            this.deq.splice(at, 1);
        }
        return null;
    }
}
