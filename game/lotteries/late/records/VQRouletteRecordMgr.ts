import { i32, i64, Ins, MsgRecord, Observer, str } from '#core';
import { _MAX_NAMESIZE, EVT_RELOGIN, type ShownItem } from '#game';
import { WndRGotTen, WndRoulette } from '#late';

export class RRecordInfo extends MsgRecord({ sName: str(_MAX_NAMESIZE), i64ItemType: i64, i32Num: i32 }) {}

/** Record types of the draw events. */
export const DRAW_LOG = { wheel: 137, eggs: 138 } as const;

/** The latest winners with their prizes, by the record type that a window asks for, and the player's points of the lucky wheel. */
export class VQRouletteRecordMgr {
    static get Ins(): VQRouletteRecordMgr {
        return Ins(VQRouletteRecordMgr);
    }

    private readonly records = new Map<number, RRecordInfo[]>();
    private points = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.ClearCache, this);
    }

    setRecords(type: number, records: RRecordInfo[]): void {
        this.records.set(type, records);
    }

    GetRRInfoArr(type: number): RRecordInfo[] {
        return this.records.get(type) ?? [];
    }

    /** Shows what many draws of the lucky wheel have brought. */
    showGotTen(items: readonly ShownItem[]): void {
        WndRoulette.Ins.showWon(() => {
            WndRGotTen.Ins.SetIsPlayEffect(true);
            WndRGotTen.Ins.CheckOpen(items);
        });
    }

    setPoint(points: number): void {
        this.points = points;
    }

    GetPoint(): number {
        return this.points;
    }

    ClearCache(): void {
        this.records.clear();
        this.points = 0;
    }
}
