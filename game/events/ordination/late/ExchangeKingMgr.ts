import { Ins, Observer } from '#core';
import { EVT_ORDINATION, EVT_RELOGIN, GetTypeIdPos, OrdinSJExcite, VQCardInfoMgr } from '#game';
import { MsgVX2 } from '#late';

/** The ordination: a player who owns all of its eight gods may claim a reward once. */
export class ExchangeKingMgr {
    static get Ins(): ExchangeKingMgr {
        return Ins(ExchangeKingMgr);
    }
    static atLogin(): void {
        MsgVX2.OrdinSJExciteReq().send();
    }

    /** Until the server has told, nothing is offered. */
    private isTaken = true;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.isTaken = true));
    }

    setTaken(isTaken: boolean): void {
        this.isTaken = isTaken;
        Observer.dispatchEvent(EVT_ORDINATION);
    }

    get isRewardTaken(): boolean {
        return this.isTaken;
    }

    isOwned(cardType: number): boolean {
        return !!VQCardInfoMgr.Ins.GetCardInfoByTypeId(cardType);
    }

    /** Card types; those still missing come first. */
    get gods(): number[] {
        return Object.keys(OrdinSJExcite)
            .map(Number)
            .sort((a, b) => Number(this.isOwned(a)) - Number(this.isOwned(b)) || GetTypeIdPos(a) - GetTypeIdPos(b));
    }
    get ownedCount(): number {
        return this.gods.filter(type => this.isOwned(type)).length;
    }

    /** The reward can be claimed now. */
    ordinIsGet(): boolean {
        return !this.isTaken && this.ownedCount === this.gods.length;
    }
}
