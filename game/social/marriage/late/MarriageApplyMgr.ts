import { Ins, Observer } from '#core';
import { EVT_MARRIAGE_AGREED, EVT_MARRIAGE_APPLICATIONS, EVT_MATE, EVT_RELOGIN } from '#game';
import { VQBuddyInfoMgr } from '#late';

/** The players who have asked to marry this one, by their ids. */
export class MarriageApplyMgr {
    static get Ins(): MarriageApplyMgr {
        return Ins(MarriageApplyMgr);
    }

    private players: number[] = [];

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.players = []));
        for (const event of [EVT_MARRIAGE_AGREED, EVT_MATE]) Observer.addEventListener(event, this.clearApplysEx, this);
    }

    updApplys(player: number): void {
        if (this.players.includes(player)) return;
        VQBuddyInfoMgr.Ins.QueryCBInfo(player);
        VQBuddyInfoMgr.Ins.QuerySUInfo(player);
        this.set([...this.players, player]);
    }
    delApplyId(player: number): void {
        if (this.players.includes(player)) this.set(this.players.filter(it => it !== player));
    }
    clearApplysEx(): void {
        this.set([]);
    }
    private set(players: number[]): void {
        this.players = players;
        Observer.dispatchEvent(EVT_MARRIAGE_APPLICATIONS);
    }

    getApplys(): readonly number[] {
        return this.players;
    }
    isShow(): boolean {
        return this.players.length > 0;
    }
}
