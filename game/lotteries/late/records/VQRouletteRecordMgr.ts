import { i32, i64, Ins, MsgRecord, Observer, str } from '#core';
import { _MAX_NAMESIZE, EVT_RELOGIN } from '#game';

export class RRecordInfo extends MsgRecord({ sName: str(_MAX_NAMESIZE), i64ItemType: i64, i32Num: i32 }) {}

/** Who has lately won what, by the record type that a window asks for. */
export class VQRouletteRecordMgr {
    static get Ins(): VQRouletteRecordMgr {
        return Ins(VQRouletteRecordMgr);
    }

    private readonly records = new Map<number, RRecordInfo[]>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.records.clear());
    }

    setRecords(type: number, records: RRecordInfo[]): void {
        this.records.set(type, records);
    }

    GetRRInfoArr(type: number): RRecordInfo[] {
        return this.records.get(type) ?? [];
    }
}
