import { Ins, Observer } from '#core';
import { EVT_GOD_RELIC, EVT_RELOGIN, GOD_RELIC_OPEN_LEV, MainCommon, VQComAttrMgr } from '#game';
import { s_circleboss_award, type s_circleboss_award_item } from '#late';

/** Which kind of relic is open, and how often the player has exchanged there. */
export class GodRelicMgr {
    static get Ins(): GodRelicMgr {
        return Ins(GodRelicMgr);
    }

    /** A key of `GOD_RELIC_GIFT`; 0 until the server has told. */
    private openType = 0;
    /** The number of the next exchange, from 1. */
    convertAmount = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.openType = this.convertAmount = 0));
    }

    setState(openType: number, convertAmount: number): void {
        this.openType = openType;
        this.convertAmount = convertAmount;
        Observer.dispatchEvent(EVT_GOD_RELIC);
    }

    getopenType(): number {
        return this.openType;
    }

    get exchangesLeft(): number {
        return Math.max(0, s_circleboss_award.Ins.getMaxAmount(this.openType) - this.convertAmount + 1);
    }

    /** What the next exchange gives and costs, or the last one when none is left. */
    get curItem(): s_circleboss_award_item | undefined {
        const awards = s_circleboss_award.Ins;
        return awards.Query(this.openType, Math.min(this.convertAmount, awards.getMaxAmount(this.openType)));
    }

    /** The player holds what the next exchange costs. */
    get canConvert(): boolean {
        const { curItem: it } = this;
        return (
            MainCommon.CheckOpen(GOD_RELIC_OPEN_LEV) &&
            this.exchangesLeft > 0 &&
            !!it &&
            VQComAttrMgr.Ins.QueryAmount(it.cost_type) >= it.cost_num
        );
    }
}
