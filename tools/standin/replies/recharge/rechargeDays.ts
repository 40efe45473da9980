import {
    ACTIVITY,
    ATTR,
    BONUS_PASS_PERCENT,
    CZHL_PAY_WEEK_RMB_ID,
    DAY_SECONDS,
    GOAL,
    ITEM,
    RechargeOdds,
    RechargeOddsGift,
    s_card,
    s_vip_2,
    VIP_RIGHT,
    VIP_STAGE_SUITS,
} from '#game';
import { MsgVX2, s_suit_type } from '#late';
import { progress, setProgress } from '../../game/achievements';
import { announce, goalOf, runs, sendActivityProgress } from '../../game/announcements';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { dailyGoal } from '../../game/dailyGoals';
import { atNewDay } from '../../game/hooks';
import { pay, type Amount } from '../../game/items';
import { sellPackages } from '../../game/packageSales';
import { onPurchase, premiumBonus } from '../../game/payment';
import { attr, setAttr } from '../../game/role';
import { inTurn, sinceOpening, today } from '../../game/seasons';
import { roleState } from '../../game/state';

const award = (n: number): Amount[] => [
    [ITEM.giftMoney, 50 * n],
    [ITEM.enhanceStone, 15 * n],
    [ITEM.money, 30000 * n],
    n % 2 ? [ITEM.recruitTicket, n] : [ITEM.callItem, n],
];
const awards = (count: number) => Array.from({ length: count }, (_, i) => award(i + 1));

// Days of the week on which the player has recharged

const WEEK = inTurn(0, 1);
const [THREE_DAYS, SEVEN_DAYS] = [ACTIVITY.threeDayRecharge, ACTIVITY.sevenDayRecharge];
const lastDay = roleState('rechargeDays', () => ({ last: 0 }));

/** How far a player has come who has missed no day of the week: today counts once it is recharged. */
const daysSoFar = (c: Connection) => c.store.clock.day - WEEK(c)![0] + Number(lastDay(c).last === c.store.clock.day);

for (const [type, days, possible] of [
    [THREE_DAYS, 3],
    [SEVEN_DAYS, 7, daysSoFar],
] as const)
    announce(type, {
        days: WEEK,
        possible,
        counts: c => goalOf(c, type).count,
        steps: awards(days).map((it, i) => ({ target: i + 1, award: it })),
    });

onPurchase(c => {
    const { day } = c.store.clock;
    if (lastDay(c).last === day) return;
    lastDay(c).last = day;
    for (const type of [THREE_DAYS, SEVEN_DAYS]) goalOf(c, type).count++;
    setProgress(c, GOAL.rechargeDays, { reached: progress(c, GOAL.rechargeDays).reached + 1 });
});

on(MsgVX2.SupplyReq, (c, step) => {
    const goal = goalOf(c, SEVEN_DAYS),
        day = step - RechargeOdds,
        cost = RechargeOddsGift[day - 1];
    const isMissed = day === goal.count + 1 && day <= daysSoFar(c) && !!attr(c, ATTR.rechargeAmount);
    if (isMissed && cost && pay(c, [[ITEM.premiumMoney, cost]])) goal.count++;
    sendActivityProgress(c, SEVEN_DAYS);
});

// Sums of one day

announce(ACTIVITY.dailyRechargeSteps, {
    name: '每日儲值',
    days: today,
    counts: 'recharged',
    steps: [99, 499, 1499, 2999].map((target, i) => ({ target, award: award(i + 2) })),
});

// Packages with a bonus, and the pass that raises what they bring

const BONUSES = {
    [ACTIVITY.adventureBonus]: [61, 7242101],
    [ACTIVITY.trainingBonus]: [18, 7242102],
    [ACTIVITY.godBonus]: [62, 7242103],
} as const;
for (const [type, offer] of Object.entries(BONUSES)) sellPackages(Number(type), { steps: [offer], days: 1 });

onPurchase((c, pkg) => {
    if (pkg.id === CZHL_PAY_WEEK_RMB_ID) setAttr(c, ATTR.payWeekEnd, Math.max(c.now, attr(c, ATTR.payWeekEnd)) + 7 * DAY_SECONDS);
});
premiumBonus((c, pkg) => {
    const isRaised = attr(c, ATTR.payWeekEnd) > c.now && Object.values(BONUSES).some(([id]) => id === pkg.id);
    return isRaised ? Math.floor((pkg.emoney * BONUS_PASS_PERCENT) / 100) : 0;
});

// VIP levels that pay on seven days from then on, with a costume on show

const STAGES = 7;
const reached = roleState('vipStages', () => ({}) as Record<number, number>);
const vipStages = (type: number, level: number, first: number) => {
    const days = sinceOpening(first, first + 13),
        /** The costume comes in four pieces, on every other day. */
        piece = (i: number): Amount => [
            s_card.Ins.Query(s_suit_type.Ins.Query(VIP_STAGE_SUITS[type]!)!.card_type_arr[i])!.activate_item,
            1,
        ],
        gifts = () => awards(STAGES).map((it, i): Amount[] => [i % 2 ? [ITEM.materialBox, i + 1] : piece(i / 2), ...it]),
        daysOf = (c: Connection) => (reached(c)[type] ? c.store.clock.day - reached(c)[type] + 1 : 0);
    announce(type, {
        name: `尊享VIP${level}`,
        days,
        // The awards of days that were still to come are owed, too.
        owed: c =>
            reached(c)[type]
                ? gifts()
                      .filter((_, i) => !(goalOf(c, type).taken & (1 << i)))
                      .flat()
                : [],
        counts: c => [attr(c, ATTR.vipExp), 0, daysOf(c)],
        steps: () => gifts().map((it, i) => ({ target: [s_vip_2.Ins.Query(VIP_RIGHT.payments, level), 0, i + 1], award: it })),
    });
    const look = (c: Connection) => {
        if (runs(c, type) && attr(c, ATTR.vipLevel) >= level) reached(c)[type] ??= c.store.clock.day;
    };
    onPurchase(look);
    atNewDay(look);
};
vipStages(ACTIVITY.vipSeven, 7, 1);
vipStages(ACTIVITY.vipEight, 8, 15);

for (const type of [
    GOAL.bonusPackagesGift,
    GOAL.threeDaysGift,
    GOAL.sevenDaysGift,
    GOAL.investmentFundGift,
    GOAL.levelFundGift,
    GOAL.limitedPackagesGift,
    GOAL.dailyRechargeGift,
])
    dailyGoal(type);
