// The recruit, the extra recruit, the altar and the god king altar.
import {
    ACTIVITY,
    ATTR,
    CARD_ATTR,
    DRAW,
    drawPayment,
    DrawResult,
    GAIN,
    GM_EXTRA_RECRUIT_GIFT,
    GMCallInfo,
    GMLotteryInfo,
    GOD_KING_ALTAR_CFG,
    GOD_KING_ALTAR_OPEN_FLOOR,
    GOD_KING_AWARD_SYSTEM,
    GOD_KING_CALL_DRAWS,
    GOD_KING_PALACE_OPEN_FLOOR,
    GOD_MER_ALTAR_OPEN_VIP,
    GOD_MER_EXTRA_OPEN_VIP,
    ACT_TYPE,
    ITEM,
    LOTTERY_GOD_KING,
    LOTTERY_RECRUIT,
    MAX_EXTRA_LOTTERY_NUM,
    MsgCard2,
    MsgVX,
    MsgVX4,
    premiumDrawPrice,
    RECRUIT_LOG,
    RECRUIT_ORDER,
    s_card,
    s_card_star_cost,
    s_level_lottery,
    s_sj_call,
    s_sys_open_limit,
    WEEK_OFFER,
    type s_level_lottery_item,
} from '#game';
import { MsgML2, MsgVX2, RRecordInfo, s_item_type_ext, s_sj_call_cfg } from '#late';
import { runs } from '../../game/announcements';
import { command, on } from '../../game/answers';
import { progressOf, setProgress } from '../../game/battle/activities';
import { cardAttr, cardOfType, setCardAttr } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { drawFrom, givePrizes, levelLotteries } from '../../game/draws';
import { atNewDay, beforeLogin, forVeteran } from '../../game/hooks';
import { grant, held, pay, type Amount } from '../../game/items';
import { whenUsed } from '../../game/itemUses';
import { attr, setAttr } from '../../game/role';
import { dailyState, roleState, tells } from '../../game/state';
import { weekPrice } from '../../game/weeks';

const DRAW_COUNTS = [1, 10, 30, 50];
/** What one draw brings: extra points by the order, and score at the two altars. */
const EXTRA_POINTS: Record<number, number> = { 1: 1, 2: 2, 3: 10 };
const ALTAR_SCORE = 2;
const GOD_KING_SCORE = 20;
const MOST_AT_ONCE = 10;
const LOG_LENGTH = 20;
const FIRST_FLOOR_MAP = ACT_TYPE.godTrial * 100000;

const stateOf = dailyState(
    'recruit',
    () => ({ kingCallsToday: 0 }),
    () => ({
        isNew: true,
        records: [] as { lotteryType: number; lotteryLev: number; count: number; score: number }[],
        extraPoints: 0,
        altar: { Lev: 1, Score: 0, PreCardID: 0 },
    }),
);

const logOf = roleState('recruitLog', () => ({ cards: [] as number[] }));

function recordOf(c: Connection, lotteryType: number, lotteryLev: number) {
    const { records } = stateOf(c),
        found = records.find(it => it.lotteryType === lotteryType && it.lotteryLev === lotteryLev);
    return found ?? records[records.push({ lotteryType, lotteryLev, count: 0, score: 0 }) - 1];
}

tells(MsgVX, 76, (c, tell) => stateOf(c).records.forEach(record => tell(GMLotteryInfo.of(record))));
tells(MsgVX, 77, (c, tell) => tell(stateOf(c).extraPoints));
tells(MsgVX, 79, (c, tell) => tell(stateOf(c).kingCallsToday));
const sendAltar = tells(MsgVX2, 76, (c, tell) => tell(GMCallInfo.of(stateOf(c).altar)));
tells(MsgML2, 123, (c, tell) =>
    tell(
        RECRUIT_LOG,
        logOf(c).cards.map(i64ItemType => RRecordInfo.of({ sName: c.role.name, i64ItemType, i32Num: 1 })),
    ),
);

/** Gives the prizes. Returns the fields of the reply; without prizes those of a refusal. */
const result = (c: Connection, kind: number, prizes: Amount[] | undefined): [boolean, DrawResult] =>
    prizes ? [true, givePrizes(c, kind, prizes)] : [false, DrawResult.of({ kind, entries: [] })];

const times = <T>(count: number, make: () => T) => Array.from({ length: count }, make);

beforeLogin(c => {
    if (stateOf(c).isNew) setAttr(c, ATTR.freeRecruits, 1);
    stateOf(c).isNew = false;
});
atNewDay(c => setAttr(c, ATTR.freeRecruits, 1));

// Draws

/** The end of a cycle brings the sure prize, and so does a player's very first recruit. */
function drawAt(c: Connection, order: s_level_lottery_item, count: number): Amount[] {
    const record = recordOf(c, order.lotter_type, order.lottery_level);
    return times(count, () => {
        const isFirst = order.lotter_type === LOTTERY_RECRUIT && stateOf(c).records.every(it => !it.count),
            endsCycle = ++record.count % order.need_count === 0;
        return drawFrom(c, isFirst || endsCycle ? order.super_gift : order.normal_gift);
    });
}

function recruit(c: Connection, order: s_level_lottery_item, count: number, inPremium: boolean): Amount[] | undefined {
    const means = {
            freeDraws: attr(c, ATTR.freeRecruits),
            tickets: held(c, order.replace_cost_item),
            weeklyPrice: weekPrice(c, WEEK_OFFER.draws),
        },
        price: Amount = inPremium
            ? [ITEM.premiumMoney, premiumDrawPrice(count, runs(c, ACTIVITY.recruitDiscount))]
            : drawPayment(order, count, means),
        isFree = price[0] === ATTR.freeRecruits,
        isOpen = attr(c, ATTR.level) >= order.lev_need || attr(c, ATTR.vipLevel) >= order.vip_lev_need;
    if (isFree) setAttr(c, ATTR.freeRecruits, means.freeDraws - 1);
    else if (!DRAW_COUNTS.includes(count) || !isOpen || !pay(c, [price])) return undefined;
    const state = stateOf(c);
    state.extraPoints += count * EXTRA_POINTS[order.lottery_level];
    if (order.lottery_level === RECRUIT_ORDER.best) state.altar.Score += count * ALTAR_SCORE;
    did(c, 'recruited', count);
    const prizes = drawAt(c, order, count),
        cards = prizes.map(([item]) => item).filter(item => s_card.Ins.QueryByActItem(item));
    logOf(c).cards = [...logOf(c).cards, ...cards].slice(-LOG_LENGTH);
    return prizes;
}

function callGodKings(c: Connection, order: s_level_lottery_item, count: number): Amount[] | undefined {
    const state = stateOf(c),
        floor = (progressOf(c, ACT_TYPE.godTrial)?.i64PhaseMax ?? 0) - FIRST_FLOOR_MAP + 1,
        mayCall = floor > GOD_KING_ALTAR_OPEN_FLOOR && state.kingCallsToday < GOD_KING_ALTAR_CFG.day_call_limit;
    if (!mayCall || order.lottery_level !== 1 || count !== GOD_KING_CALL_DRAWS || !pay(c, [drawPayment(order, count, {})]))
        return undefined;
    state.kingCallsToday++;
    recordOf(c, LOTTERY_GOD_KING, 1).score += count * GOD_KING_SCORE;
    return drawAt(c, order, count);
}

on(MsgVX.AskGMLottery, (c, lottery, level, count, inPremium) => {
    const order = s_level_lottery.Ins.Query(lottery, level);
    if (lottery === LOTTERY_GOD_KING) return c.send(MsgVX, 75, ...result(c, DRAW.altar, order && callGodKings(c, order, count)));
    const other = levelLotteries.get(lottery);
    if (other) return c.send(MsgVX, 75, ...result(c, other.kind, order && other.draw(c, order, count)));
    const prizes = order && lottery === LOTTERY_RECRUIT ? recruit(c, order, count, !!inPremium) : undefined;
    c.send(MsgVX, 75, ...result(c, count === 1 ? DRAW.recruitOne : DRAW.recruitMany, prizes));
});

on(MsgVX2.ExtraLotteryReq, (c, order, count) => {
    const state = stateOf(c),
        gift = GM_EXTRA_RECRUIT_GIFT[order - 1],
        price = MAX_EXTRA_LOTTERY_NUM * count,
        ok = !!gift && count > 0 && count <= MOST_AT_ONCE && state.extraPoints >= price && attr(c, ATTR.vipLevel) >= GOD_MER_EXTRA_OPEN_VIP;
    if (ok) state.extraPoints -= price;
    c.send(MsgVX2, 75, ...result(c, DRAW.altar, ok ? times(count, () => drawFrom(c, gift)) : undefined));
});

// The altar

const hasAltar = (c: Connection) => attr(c, ATTR.vipLevel) >= GOD_MER_ALTAR_OPEN_VIP;

on(MsgVX2.SetAltarCardReq, (c, card) => {
    const { altar } = stateOf(c);
    if (!card || (hasAltar(c) && s_sj_call_cfg.Ins.QueryAll().some(row => row.card_id === card && row.lev <= altar.Lev)))
        altar.PreCardID = card;
    sendAltar(c);
});

on(MsgVX2.AltarRecruitReq, (c, card, count) => {
    const { altar } = stateOf(c),
        price = s_sj_call.Ins.Query(altar.Lev)!.score * count,
        ok = hasAltar(c) && !!card && card === altar.PreCardID && count > 0 && count <= MOST_AT_ONCE && altar.Score >= price;
    if (ok) {
        altar.Score -= price;
        for (let i = 0; i < count && s_sj_call.Ins.Query(altar.Lev + 1); i++) altar.Lev++;
    }
    c.send(MsgVX2, 77, ...result(c, DRAW.altar, ok ? times(count, (): Amount => [s_card.Ins.QueryActiveItem(card), 1]) : undefined));
});

// The god king altar's award and its spar

on(MsgVX4.SwjtScoreAwardReq, c => {
    const record = recordOf(c, LOTTERY_GOD_KING, 1),
        { max_extra_lottery_num, extra_lottery_gift } = GOD_KING_ALTAR_CFG,
        ok = record.score >= max_extra_lottery_num && attr(c, ATTR.vipLevel) >= s_sys_open_limit.Ins.getSVipLev(GOD_KING_AWARD_SYSTEM);
    if (ok) {
        record.score -= max_extra_lottery_num;
        grant(c, extra_lottery_gift, GAIN.awardWindow);
    }
    c.send(MsgVX4, 14, Number(ok));
});

/** What chips turn into; nothing unless their card is at its top star. */
function decomposed(c: Connection, chip: number, count: number): Amount[] {
    const card = cardOfType(c, s_card.Ins.QueryCardByPiece(chip));
    if (!card || s_card_star_cost.Ins.QueryByStar(card.TypeID, cardAttr(card, CARD_ATTR.starLevel) + 1)) return [];
    return Object.entries(s_item_type_ext.Ins.getDevoteArr(chip)).map(([item, range]) => [
        Number(item),
        Math.round(count * (range!.min + c.random() * (range!.max - range!.min))),
    ]);
}

whenUsed((c, chip, count) => {
    const award = decomposed(c, chip, count);
    return award.length ? { award } : undefined;
});

on(MsgCard2.OneKeyUseMultiItemReq, (c, items) => {
    const awards = items.map(it => decomposed(c, it.itemType, it.count));
    if (
        awards.every(award => award.length) &&
        pay(
            c,
            items.map(it => [it.itemType, it.count]),
        )
    )
        grant(c, awards.flat(), GAIN.awardWindow);
});

command('recruit <extra points> [altar score]', (c, points, score = 0) => {
    stateOf(c).extraPoints = points;
    stateOf(c).altar.Score = score;
});

/** Cards of the veteran that are at their top star, so that their chips are spare. */
const AT_TOP_STAR = [24000003, 24000005];

forVeteran(c => {
    const map = FIRST_FLOOR_MAP + GOD_KING_PALACE_OPEN_FLOOR;
    setProgress(c, ACT_TYPE.godTrial, map, { i64PhaseMax: map });
    Object.assign(stateOf(c), { extraPoints: 6200, altar: { Lev: 3, Score: 1800, PreCardID: 0 } });
    recordOf(c, LOTTERY_GOD_KING, 1).score = GOD_KING_ALTAR_CFG.max_extra_lottery_num;
    for (const card of AT_TOP_STAR.flatMap(type => cardOfType(c, type) ?? []))
        setCardAttr(
            c,
            card,
            CARD_ATTR.starLevel,
            Math.max(...Object.keys(s_card_star_cost.Ins.Query(card.TypeID) ?? { 0: 0 }).map(Number)),
        );
    grant(
        c,
        [
            [ITEM.recruitTicket, 25],
            [ITEM.friendPoints, 500],
            [ITEM.godKingSpar, 300],
            [ITEM.callItem, 12],
            [50029, 29],
        ],
        GAIN.silent,
    );
});
