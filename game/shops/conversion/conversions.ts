import {
    ATTR,
    CONVERT,
    getExchangeMoney,
    GODMER_EQUIP_SOUL_COIN_NUM,
    ITEM,
    ownAttr,
    PRICE_LIST,
    RAINING_BUY_TRAINING_AWARD_NUM,
    s_sacrifice_price,
    s_vip_2,
    TRAINING_BUY_TRAINING_VAL_COST_ITEM,
    VIP_RIGHT,
} from '#game';

export interface Conversion {
    /** Its number in the request. */
    kind: number;
    /** The player's attribute that counts today's conversions. */
    counter: number;
    /** The VIP right that limits them. */
    right: number;
    gainItem: number;
    priceItem: number;
    price(done: number): number;
    gain(done: number): number;
}

function training(kind: number, gainItem: number): Conversion {
    return {
        kind,
        counter: ATTR.trainingExchanges,
        right: VIP_RIGHT.trainingExchanges,
        gainItem,
        priceItem: TRAINING_BUY_TRAINING_VAL_COST_ITEM,
        price: done => s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.trainingExchange, done),
        gain: () => RAINING_BUY_TRAINING_AWARD_NUM,
    };
}

/** How many are left today. */
export const conversionsLeft = ({ right, counter }: Conversion): number =>
    Math.max(0, s_vip_2.Ins.Query(right, ownAttr(ATTR.vipLevel)) - ownAttr(counter));

export function isConversionFree(mode: number): boolean {
    const terms = conversionOf(mode);
    return !!terms && conversionsLeft(terms) > 0 && !terms.price(ownAttr(terms.counter));
}

/** The terms of a mode; the guild's contribution has none. */
export function conversionOf(mode: number): Conversion | undefined {
    switch (mode) {
        case CONVERT.money:
            return {
                kind: 1,
                counter: ATTR.moneyExchanges,
                right: VIP_RIGHT.moneyExchanges,
                gainItem: ITEM.money,
                priceItem: ITEM.premiumMoney,
                price: done => s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.moneyExchange, done),
                gain: getExchangeMoney,
            };
        case CONVERT.training:
            return training(64, ITEM.trainingValue);
        case CONVERT.training2:
            return training(65, ITEM.trainingValue2);
        case CONVERT.soulCoins:
            return {
                kind: 81,
                counter: ATTR.soulCoinExchanges,
                right: VIP_RIGHT.soulCoinExchanges,
                gainItem: ITEM.soulCoin,
                priceItem: ITEM.premiumMoney,
                price: done => GODMER_EQUIP_SOUL_COIN_NUM[done + 1]?.costNum ?? 0,
                gain: done => GODMER_EQUIP_SOUL_COIN_NUM[done + 1]?.AwardNum ?? 0,
            };
    }
}
