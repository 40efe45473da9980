// After servers have merged. The rankings begin on the second day.
import {
    ACTIVITY,
    arenaValue,
    ATTR,
    CARD_ATTR,
    CARD_KIND,
    GAIN,
    GetMixRingGift,
    HOUR_SECONDS,
    ITEM,
    MIX_FUND_INVEST_COST,
    MIX_ROULETTE_FIFTY_COST,
    MIX_ROULETTE_FIFTY_VIP_LEV,
    MIX_ROULETTE_ONE_COST,
    MIX_ROULETTE_TEN_COST,
    RANK_TYPE,
    SHOP,
} from '#game';
import { MsgML2, MsgQOLM, TREASURE_WHEEL } from '#late';
import { announce, goalOf, runs } from '../../game/announcements';
import { on } from '../../game/answers';
import { cardAttr, cardsOfKind } from '../../game/cards';
import { onDeed, wholes } from '../../game/deeds';
import { drawTable } from '../../game/drawTables';
import { fund } from '../../game/funds';
import { onAttr } from '../../game/hooks';
import { grant, type Amount } from '../../game/items';
import { ladderOf, ladderPlace } from '../../game/ladders';
import { payRankAwards, ranking } from '../../game/rankings';
import type { Realm } from '../../game/Realm';
import { attr } from '../../game/role';
import { daily } from '../../game/schedule';
import { sinceMerge, today, type Season } from '../../game/seasons';
import { shopRule } from '../../game/shops';
import { turnTreasureWheel } from '../lotteries/treasureWheel';

const DAYS = sinceMerge(1, 12),
    RANKED = sinceMerge(2, 12);
const EACH_DAY: Season = r => (DAYS(r) && r.store.clock.mergeDay <= 12 ? today(r) : undefined);
const SPENDING = ACTIVITY.mergeSpending,
    WING_GOALS = ACTIVITY.mergeWingGoals,
    FIRST_RANKING = 93;

const award = (n: number): Amount[] => [
    [ITEM.giftMoney, 40 * n],
    [ITEM.enhanceStone, 10 * n],
    [ITEM.money, 40000 * n],
    [ITEM.callItem, Math.ceil(n / 3)],
];
const ladder = (targets: readonly number[]) => targets.map((target, i) => ({ target, award: award(i + 1) }));

// The day of the merge has begun before the servers merge, so its login counts at once.
announce(ACTIVITY.mergeLogin, {
    days: DAYS,
    counts: c => (goalOf(c, ACTIVITY.mergeLogin).count ||= 1),
    steps: ladder([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12]),
});
announce(ACTIVITY.mergeBossScore, {
    days: DAYS,
    counts: c => 10 * goalOf(c, ACTIVITY.mergeBossScore).count,
    steps: ladder([50, 200, 500, 1000, 2000, 4000]),
});
announce(ACTIVITY.mergeRechargeTotal, {
    days: DAYS,
    counts: c => wholes(goalOf(c, ACTIVITY.mergeRechargeTotal).count),
    steps: ladder([5, 20, 50, 100, 200]),
});
announce(ACTIVITY.mergeDailyRecharge, {
    days: EACH_DAY,
    counts: c => wholes(goalOf(c, ACTIVITY.mergeDailyRecharge).count),
    steps: ladder([1, 5, 10]),
});
announce(ACTIVITY.mergeFestivalTotal, {
    days: DAYS,
    counts: c => wholes(goalOf(c, ACTIVITY.mergeFestivalTotal).count),
    steps: ladder([10, 30, 60, 120]),
});
announce(WING_GOALS, {
    days: DAYS,
    counts: c => Math.max(0, ...cardsOfKind(c, CARD_KIND.wing).map(card => cardAttr(card, CARD_ATTR.rank))),
    steps: ladder([5, 10, 15, 20, 25, 30]),
});
// A better place is a greater number.
announce(ACTIVITY.mergeArena, {
    days: DAYS,
    counts(c) {
        const place = ladderPlace(c, ladderOf(RANK_TYPE.arena)!, c.role.id);
        return place ? arenaValue(place) : 0;
    },
    steps: ladder([1000, 500, 200, 100, 50, 10].map(arenaValue)),
});
fund(ACTIVITY.mergeFund, {
    price: MIX_FUND_INVEST_COST,
    days: DAYS,
    steps: [1, 2, 3, 4, 5, 6, 7].map(day => [day, [[ITEM.premiumMoney, 300 + 50 * day], ...award(day)]]),
});
for (const shop of [SHOP.mergedPackages, SHOP.mergedExchange]) {
    announce(shop, { days: DAYS });
    shopRule(shop, { days: DAYS, keepsCounts: shop === SHOP.mergedPackages });
}

onDeed((c, deed, value) => {
    if (deed === 'dayBegun' && runs(c, ACTIVITY.mergeLogin)) goalOf(c, ACTIVITY.mergeLogin).count += value;
    if (deed === 'recharged')
        for (const type of [ACTIVITY.mergeRechargeTotal, ACTIVITY.mergeFestivalTotal, ACTIVITY.mergeDailyRecharge])
            if (runs(c, type)) goalOf(c, type).count += value;
    if (deed !== 'bossBeaten' || !runs(c, ACTIVITY.mergeBossScore)) return;
    goalOf(c, ACTIVITY.mergeBossScore).count++;
    grant(c, [[ITEM.festivalPoints, 5]], GAIN.toasts);
});

// Each day has a ranking of its own.

announce(SPENDING, {
    days: r => (RANKED(r) && r.store.clock.mergeDay > 1 ? EACH_DAY(r) : undefined),
    counts: c => goalOf(c, SPENDING).count,
});
onAttr((c, id, value, old) => {
    if (id === ITEM.premiumMoney && value < old && runs(c, SPENDING)) goalOf(c, SPENDING).count += old - value;
});
const rankingOf = (r: Realm) => FIRST_RANKING + r.store.clock.mergeDay - 2;
for (let type = FIRST_RANKING; type < FIRST_RANKING + 11; type++)
    ranking(type, (player, r) => {
        if (type !== rankingOf(r)) return 0;
        return player.role
            ? goalOf(player.role, SPENDING).count
            : Math.floor((player.level * player.vip * r.store.clock.timeOfDay) / HOUR_SECONDS);
    });
daily('24:00', r => {
    if (runs(r, SPENDING)) payRankAwards(r, rankingOf(r), '消費排行', '今日的合服消費排行', 1);
    if (runs(r, WING_GOALS)) payRankAwards(r, RANK_TYPE.wings, '羽翼排行', '合服羽翼排行');
});

/** Missed recharges can be made up for until this phase. */
const REDO_PHASE = 2;
on(MsgQOLM.QueryRedoActReq, (c, type) => c.send(MsgQOLM, 228, type, REDO_PHASE));

// The wheel's prizes change each day; the day of the merge has none.

const WHEEL = ACTIVITY.mergeWheel;
announce(WHEEL, { days: RANKED });
const prizesOf = (r: Realm) => GetMixRingGift(1, r.store.clock.mergeDay - 1);
const wheel = drawTable({ prizes: GetMixRingGift(1, 1), method: GAIN.awardWindow, points: [ITEM.festivalPoints, 2], log: WHEEL });
const WHEEL_PRICES: Record<number, number | undefined> = {
    1: MIX_ROULETTE_ONE_COST,
    10: MIX_ROULETTE_TEN_COST,
    50: MIX_ROULETTE_FIFTY_COST,
};

on(MsgML2.AskMixWheel, (c, draws, type) => {
    if (type === TREASURE_WHEEL) return turnTreasureWheel(c, draws);
    const price = WHEEL_PRICES[draws],
        mayDraw = !!price && runs(c, WHEEL) && (draws < 50 || attr(c, ATTR.vipLevel) >= MIX_ROULETTE_FIFTY_VIP_LEV),
        method = draws === 1 ? GAIN.wheel : undefined,
        prizes = mayDraw && wheel.draw(c, draws, [[ITEM.premiumMoney, price]], prizesOf(c), method);
    if (draws === 1 || !prizes) c.send(MsgML2, 232, prizes ? prizes[0][0] : -1);
});
