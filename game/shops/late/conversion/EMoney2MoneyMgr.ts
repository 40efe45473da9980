import { Ins } from '#core';
import { ATTR, BitTest, ITEM, MainCommon, ownAttr } from '#game';
import { s_giftmoney_exchange } from '#late';

export const EXCHANGE_STATE = { none: 0, possible: 1, tooDear: 2 } as const;

/** The exchange of premium money into gift money. */
export class EMoney2MoneyMgr {
    static get Ins(): EMoney2MoneyMgr {
        return Ins(EMoney2MoneyMgr);
    }

    /** The offer's first exchange, with its bonus, is done. */
    isGot(id: number): boolean {
        return BitTest(ownAttr(ATTR.giftMoneyBonusesTaken), id);
    }

    getExchangeState(id: number): number {
        const offer = s_giftmoney_exchange.Ins.Query(id);
        if (!offer) return EXCHANGE_STATE.none;
        return MainCommon.CheckItemNumEx(ITEM.premiumMoney, offer.cost_emoney) ? EXCHANGE_STATE.possible : EXCHANGE_STATE.tooDear;
    }
}
