import { CacheDelete, CacheNew, Ins, RhythmMgr, type IUpdate } from '#core';
import { BattleEnd, BattleStart, MultiBattleInfoMgr, type BattleShow, type IBattleShowCB } from '#game';

/** Runs the shows that open and close a battle, whatever its speed. */
export class BattleDisplay implements IUpdate {
    static get Ins(): BattleDisplay {
        return Ins(BattleDisplay);
    }

    private readonly deqShow = new Set<BattleShow>();

    constructor() {
        RhythmMgr.Ins.Register(this, 0);
    }

    BtlBegShow(listener: IBattleShowCB): void {
        const show = CacheNew(BattleStart);
        // Later in a series the last field still fades: the map between two fights isn't seen.
        show.visible = !MultiBattleInfoMgr.Ins.CurRound;
        this.begin(show, listener);
    }

    BtlEndShow(listener: IBattleShowCB | null = null): void {
        this.begin(CacheNew(BattleEnd), listener);
    }

    /** What was seen fades over the next map. */
    beginMapShow(): void {
        if (!this.deqShow.size) this.BtlEndShow();
    }

    /** Ends the shows that this listener still waits for. */
    CheckEnd(listener: IBattleShowCB): void {
        for (const show of this.deqShow) if (show.CheckEnd(listener)) this.drop(show);
    }

    OnUpdate(dt: number): void {
        for (const show of this.deqShow) {
            show.OnUpdate(dt);
            if (!show.isEnd()) continue;
            show.EndShow();
            this.drop(show);
        }
    }

    private begin(show: BattleShow, listener: IBattleShowCB | null): void {
        this.deqShow.add(show);
        show.BegShow(listener);
    }

    private drop(show: BattleShow): void {
        this.deqShow.delete(show);
        CacheDelete(show);
    }
}
