import { Timer } from '#engine';
import { Ins, Observer } from '#core';
import { CARD_END, EVT_RELOGIN, Flag, FLAG, GetMonthCardLeftT, MsgML, VQAttrObserver } from '#game';

/** Notices when the month card runs out: its red dot changes, and the bag holds less. */
export class ComUpdTMgr {
    static get Ins(): ComUpdTMgr {
        return Ins(ComUpdTMgr);
    }

    private readonly monthCard = new Timer(100, 1);

    constructor() {
        this.monthCard.addEventListener(Timer.TICK, this.OnUpdMonthCardTick, this);
        VQAttrObserver.addEventListener(CARD_END.month, this.OnUpdMonthCardT, this);
        Observer.addEventListener(EVT_RELOGIN, this.OnRelogin, this);
    }

    OnLoginSuc(): void {
        this.OnUpdMonthCardT();
    }

    /** Waits for the end of the card, and one second more. */
    OnUpdMonthCardT(): void {
        const left = GetMonthCardLeftT();
        this.monthCard.stop();
        if (!left) return;
        this.monthCard.delay = 1000 * (left + 1);
        this.monthCard.start();
    }

    OnUpdMonthCardTick(): void {
        Flag.NotifyUpdate(FLAG.monthCard);
        MsgML.createUpdBagMaxA().sendReliably();
    }

    OnRelogin(): void {
        this.monthCard.stop();
    }
}
