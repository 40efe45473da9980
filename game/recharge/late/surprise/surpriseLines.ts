import { flag, i64, MsgRecord, u16, u32, u8 } from '#core';
import {
    CHOICE,
    Config,
    EVT_SURPRISE_GIFT1,
    EVT_SURPRISE_GIFT2,
    EVT_SURPRISE_GIFT2_GOT,
    EVT_SURPRISE_GIFT3,
    EVT_SURPRISE_GIFT3_BOUGHT,
    EVT_SURPRISE_GIFT4,
    EVT_SURPRISE_GIFT4_GOT,
    EVT_SURPRISE_GIFT5,
    EVT_SURPRISE_GIFT5_BOUGHT,
    EVT_SURPRISE_GIFT6,
    EVT_SURPRISE_GIFT7,
    EVT_SURPRISE_GIFT7_GOT,
    EVT_SURPRISE_GIFT8_BOUGHT,
    EVT_SURPRISE_GIFT8_OPEN,
    s_card,
    s_gift,
    SURPRISE_GIFT_6_EXCLUDE_SDKTYPES,
    USER_DATA,
    WND,
    type ChoiceId,
    SURPRISE_GIFT_EARLY_TERMINATION,
    SURPRISE_GIFT_ONLINE_TIMER,
} from '#game';
import {
    MsgVX2,
    MsgVX3,
    MsgVX4,
    s_gm_fragment_onsale,
    s_surprise_gift,
    s_surprise_gift3,
    s_surprise_gift5,
    s_surprise_gift6,
    s_surprise_gift7,
    s_surprise_gift8,
} from '#late';
import { TEXT } from '#texts';

/** One offer, as far as its line tells. */
export interface SurpriseOffer {
    /** Its row in the line's table; or else its group and order there. */
    id?: number;
    group?: number;
    order?: number;
    /** The card for which it is made. */
    cardType?: number;
    begin: number;
    end: number;
    isPaid: boolean;
    isGot?: boolean;
    /** The offer has still to be announced. */
    isNew?: boolean;
}

export class PackageOffer extends MsgRecord({ id: u32, isPaid: flag, isGot: flag, begin: i64, end: i64 }) {}
export class StepOffer extends MsgRecord({ begin: i64, end: i64, group: u16, order: u8, isPaid: flag, isGot: flag }) {}
export class ItemOffer extends MsgRecord({ begin: i64, end: i64, id: u32, isPaid: flag }) {}
export class LaterOffer extends MsgRecord({ id: u32, begin: i64, end: i64, isPaid: flag }) {}
export class LookOffer extends MsgRecord({ id: u32, begin: i64, end: i64, isPaid: flag, isGot: flag, isNew: flag }) {}
export class CardOffer extends MsgRecord({ cardType: u32, id: u32, begin: i64, end: i64, isPaid: flag }) {}

/** What an offer sells, whatever its line. */
export interface SurpriseGood {
    id: number;
    gift: number;
    /** The recharge package that pays for it; without one it takes items. */
    pkg?: number;
    price?: readonly [item: number, count: number];
    /** Names it in the announcement. */
    name?: string | number;
    title?: string;
    /** A text as a picture. */
    titleImg?: string;
    picture?: string;
    formerPrice?: number;
    /** The card on show. */
    card?: number;
}

/** What differs between the lines. */
export interface SurpriseLine {
    wnd: number;
    good: (offer: SurpriseOffer) => SurpriseGood | undefined;
    /** The question whether the player wants to see a new offer. */
    news?: number;
    changed: number;
    /** The gift was bought with items, or claimed after the payment. */
    done?: number;
    doneText?: number;
    failedText?: number;
    /** A failure shows the same kind of message as a success. */
    failsSoftly?: boolean;
    /** By how many seconds the server's end is later than the one that the player sees. */
    grace: number;
    /** User data that says that the line was revealed. */
    revealedBy?: number;
    /** Seconds in the game after which its first offers show; one line is told by the server. */
    waits?: number;
    /** The field that tells its offers apart, if it holds several. */
    key?: 'id' | 'cardType';
    isOff?: () => boolean;
    /** Claims what was paid with money, or buys with items. */
    ask: (id: number) => void;
    /** The purchase with items: how it is asked for, and the key of a question that can be switched off. */
    question?: (item: string, count: number) => readonly [text: number, ...args: unknown[]];
    questionKey?: ChoiceId;
    needsFirstRecharge?: boolean;
}

/** Seconds in the game before the first offers of lines 1 and 6 show. */
const REVEAL_AFTER = SURPRISE_GIFT_ONLINE_TIMER / 1000;

const withoutPay = () => Config.NOT_SHOW_PAY;
const itemQuestion = (item: string, count: number) => [TEXT.askBuyPackageWithItem, item, count] as const;

/** An offer of a group's next step. */
function stepGood({ group = 0, order = 0 }: SurpriseOffer): SurpriseGood | undefined {
    const row = s_gm_fragment_onsale.Ins.getByGroupOrder(group, order);
    if (!row) return undefined;
    const [first] = s_gift.Ins.QueryImm(row.pkg),
        card = first && s_card.Ins.GetAcivateCard(first.itemtype);
    return { id: row.id, gift: row.pkg, pkg: row.rmb_id, formerPrice: row.origin_price, titleImg: row.title_img, card };
}

const packageGood = (table: () => s_surprise_gift | s_surprise_gift6) => (offer: SurpriseOffer) => {
    const row = table().query(offer.id ?? 0);
    return row && { id: row.id, gift: row.package_id, pkg: row.recharge_levid, name: row.package_name, title: row.title, picture: row.img };
};

/** Short-lived offers, in eight independent lines. */
export const SURPRISE_LINES: Readonly<Record<number, SurpriseLine>> = {
    1: {
        wnd: WND.surpriseGift1,
        good: packageGood(() => s_surprise_gift.Ins),
        news: TEXT.askSeeSurprise,
        changed: EVT_SURPRISE_GIFT1,
        doneText: TEXT.surpriseClaimed,
        failedText: TEXT.claimFailedTryLater,
        failsSoftly: true,
        grace: SURPRISE_GIFT_EARLY_TERMINATION,
        revealedBy: USER_DATA.surprise1,
        waits: REVEAL_AFTER,
        key: 'id',
        isOff: withoutPay,
        ask: id => MsgVX2.AskSurpriseGiftGetAward(id).send(),
        needsFirstRecharge: true,
    },
    2: {
        wnd: WND.surpriseGift2,
        good: stepGood,
        news: TEXT.askSeeGodOffer,
        changed: EVT_SURPRISE_GIFT2,
        done: EVT_SURPRISE_GIFT2_GOT,
        failedText: TEXT.surpriseClaimFailed,
        grace: SURPRISE_GIFT_EARLY_TERMINATION,
        isOff: withoutPay,
        ask: () => MsgVX3.AskSurpriseGift2GetReq().send(),
    },
    3: {
        wnd: WND.surpriseGift3,
        good({ id = 0 }) {
            const row = s_surprise_gift3.Ins.query(id);
            return row && { id, gift: row.package_id, price: [row.cost_item, row.cost_num], name: `${row.percent_show / 10}折` };
        },
        news: TEXT.askSeeTimedPackage,
        changed: EVT_SURPRISE_GIFT3,
        done: EVT_SURPRISE_GIFT3_BOUGHT,
        failedText: TEXT.timedPackagePurchaseFailed,
        grace: SURPRISE_GIFT_EARLY_TERMINATION,
        ask: id => MsgVX3.AskSurpriseGift3BuyReq(id).send(),
        question: itemQuestion,
    },
    4: {
        wnd: WND.surpriseGift4,
        good: stepGood,
        news: TEXT.askSeeCompanionOffer,
        changed: EVT_SURPRISE_GIFT4,
        done: EVT_SURPRISE_GIFT4_GOT,
        failedText: TEXT.surpriseClaimFailed,
        grace: SURPRISE_GIFT_EARLY_TERMINATION,
        isOff: withoutPay,
        ask: () => MsgVX3.AskSurpriseGift4GetReq().send(),
    },
    5: {
        wnd: WND.surpriseGift5,
        good({ id = 0 }) {
            const row = s_surprise_gift5.Ins.query(id);
            return row && { id, gift: row.pkg, price: [row.cost_item, row.cost_num], name: row.show };
        },
        news: TEXT.askSeeLevelPackage,
        changed: EVT_SURPRISE_GIFT5,
        done: EVT_SURPRISE_GIFT5_BOUGHT,
        doneText: TEXT.surprisePackageBought,
        failedText: TEXT.levelPackagePurchaseFailed,
        failsSoftly: true,
        grace: SURPRISE_GIFT_EARLY_TERMINATION,
        revealedBy: USER_DATA.surprise5,
        key: 'id',
        ask: id => MsgVX3.AskSurpriseGift5BuyReq(id).send(),
        question: itemQuestion,
    },
    6: {
        wnd: WND.surpriseGift6,
        good: packageGood(() => s_surprise_gift6.Ins),
        news: TEXT.askSeeSurprise,
        changed: EVT_SURPRISE_GIFT6,
        doneText: TEXT.surpriseClaimed,
        failedText: TEXT.claimFailedTryLater,
        failsSoftly: true,
        grace: SURPRISE_GIFT_EARLY_TERMINATION,
        revealedBy: USER_DATA.surprise6,
        waits: REVEAL_AFTER,
        key: 'id',
        isOff: () => Config.NOT_SHOW_PAY || SURPRISE_GIFT_6_EXCLUDE_SDKTYPES.includes(Config.CUR_SDK_TYPE),
        ask: id => MsgVX4.AskSurpriseGift6Award(id).send(),
    },
    7: {
        wnd: WND.surpriseGift7,
        good({ id = 0 }) {
            const row = s_surprise_gift7.Ins.query(id);
            return row && { id, gift: row.package_id, pkg: row.rmb_levid, titleImg: row.title, card: row.model };
        },
        news: TEXT.askSeeLimitedLook,
        changed: EVT_SURPRISE_GIFT7,
        done: EVT_SURPRISE_GIFT7_GOT,
        failedText: TEXT.surpriseClaimFailed,
        grace: SURPRISE_GIFT_EARLY_TERMINATION,
        isOff: withoutPay,
        ask: id => MsgVX4.AskSurpriseGift7GetReq(id).send(),
    },
    8: {
        wnd: WND.surpriseGift8,
        good({ id = 0, cardType }) {
            const row = s_surprise_gift8.Ins.query(id);
            return row && { id, gift: row.package_id, price: [row.costItemType, row.costItemNum], card: cardType };
        },
        changed: EVT_SURPRISE_GIFT8_OPEN,
        done: EVT_SURPRISE_GIFT8_BOUGHT,
        grace: 0,
        key: 'cardType',
        isOff: withoutPay,
        ask: id => MsgVX4.AskSurpriseGift8Buy(id).send(),
        question: (item, count) => [TEXT.askBuySurprisePackage, count, item],
        questionKey: CHOICE.surpriseOffer,
    },
};
