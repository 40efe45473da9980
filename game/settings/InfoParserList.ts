import { CacheNew, Observer, type InBuffer } from '#core';
import { KeyValueList } from '#game';

/** A record that reads itself from a reply. */
export interface IInfoParser {
    parse(r: InBuffer): void;
}

/** The list that follows takes the place of all that was there. */
const REPLACE = 1;

/** Records that the server sends as counted lists: a mode, a count, and the records. */
export class InfoParserList<T extends IInfoParser> extends KeyValueList<T> {
    /** @param updateEvent fired when the server sends changes (modes 2 and 3) */
    constructor(
        keys: string | string[],
        private readonly infoParserCls: new () => T,
        private readonly updateEvent = 0,
    ) {
        super(keys);
    }

    /** @param mode, count read from the reply when they are not given */
    parse(r: InBuffer, each?: (record: T) => void, mode?: number, count?: number): void {
        this.parseWithKey(r, [], each, mode, count);
    }

    /** As `parse`, but a new list takes the place of the entries below a path of keys only. */
    parseWithKey(r: InBuffer, path: (number | string)[], each?: (record: T) => void, mode = r.popUint8(), count = r.popUint8()): void {
        if (mode === REPLACE) {
            if (path.length) this.del(...path);
            else this.reset();
        }
        for (let i = 0; i < count && r.left > 0; i++) {
            const record = CacheNew(this.infoParserCls);
            record.parse(r);
            this.set(record);
            each?.(record);
        }
        if (this.updateEvent && (mode === 2 || mode === 3)) Observer.dispatchEvent(this.updateEvent);
    }
}
