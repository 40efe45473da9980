// The first eight days of a server, and the rankings by what players have spent or done.
import { ACTIVITY, ATTR, CUMULATIVE_ACT2RANK, DAY_SECONDS, HOUR_SECONDS, ITEM, SHOP, type ByNum } from '#game';
import { CUMULATIVE_ACT_CFG, GetCumulativeParticipateGift, GetCumulativeRankGift } from '#late';
import { announce, goalOf, runs } from '../../game/announcements';
import type { Connection } from '../../game/Connection';
import { onDeed, wholes, type Deed } from '../../game/deeds';
import { onAttr } from '../../game/hooks';
import { giftOf, type Amount } from '../../game/items';
import { doneSoFar } from '../../game/people';
import { playersOn, type Player } from '../../game/players';
import { payRankAwards, ranking } from '../../game/rankings';
import type { Realm } from '../../game/Realm';
import { attr } from '../../game/role';
import { daily } from '../../game/schedule';
import { sinceOpening, today } from '../../game/seasons';
import { shopRule } from '../../game/shops';

const EIGHT_DAYS = sinceOpening(1, 8);

/** The award of the nth step of a ladder. */
const award = (n: number): Amount[] => [
    [ITEM.giftMoney, 20 * n],
    [ITEM.enhanceStone, 10 * n],
    [ITEM.money, 20000 * n],
    ...(n % 2 ? [] : [[ITEM.recruitTicket, n / 2] as const]),
];
const ladder = (targets: readonly number[]) => targets.map((target, i) => ({ target, award: award(i + 1) }));

announce(2501, { days: EIGHT_DAYS, counts: c => attr(c, ATTR.level), steps: ladder([10, 20, 30, 40, 50, 60, 80, 100]) });
announce(2502, { days: EIGHT_DAYS, counts: c => attr(c, ATTR.battlePower), steps: ladder([5000, 20000, 50000, 100000, 300000, 1000000]) });
announce(2503, { days: EIGHT_DAYS, counts: 'equipmentComposed', steps: ladder([5, 20, 50, 100, 200, 400]) });
announce(ACTIVITY.totalRecharge, { counts: c => wholes(attr(c, ATTR.totalRecharge)), steps: ladder([5, 10, 30, 50, 100, 200]) });
announce(ACTIVITY.openingBoss, { days: EIGHT_DAYS });
announce(SHOP.openingEvent, { days: EIGHT_DAYS });
shopRule(SHOP.openingEvent, { days: EIGHT_DAYS });

// Everybody recruits together; a share of one's own is needed.

const RECRUITED = ACTIVITY.firstServerGoal;
const recruitedByAll = (r: Realm) =>
    playersOn(r).reduce(
        (sum, player) => sum + (player.role ? goalOf(player.role, RECRUITED).count : 8 * r.store.clock.day + (player.id % 7)),
        0,
    );
announce(RECRUITED, {
    days: EIGHT_DAYS,
    counts: 'recruited',
    shared: recruitedByAll,
    reached: c => [recruitedByAll(c), goalOf(c, RECRUITED).count],
    steps: [
        [500, 1],
        [1500, 5],
        [3000, 10],
        [5000, 20],
    ].map((target, i) => ({ target, award: award(2 * i + 1) })),
});

// The more players recharge so much, the more each of them gets.

for (const [tier, sum] of [999, 1999, 4999, 9999].entries()) {
    const type = ACTIVITY.firstTier + tier;
    const hasPaid = (player: Player, r: Realm) =>
        player.role ? goalOf(player.role, type).count >= sum : player.vip * 2000 >= sum && player.id % 8 < r.store.clock.day;
    const payers = (r: Realm) => playersOn(r).filter(player => hasPaid(player, r)).length;
    announce(type, {
        days: EIGHT_DAYS,
        counts: 'recharged',
        shared: payers,
        reached: c => [goalOf(c, type).count, payers(c)],
        steps: [5, 15, 30].map((people, i) => ({ target: [sum, people], award: [...award((i + 1) * 2), [ITEM.callItem, i + 1]] })),
    });
}

// Rankings

const SPENDING = 10485,
    SCORE = 10486,
    /** These two are settled an hour before the day ends; what comes later doesn’t count. */
    SETTLED = 23 * HOUR_SECONDS;

/** What a ranking counts, and how much the strongest simulated player does in a day. */
const COUNTS: ByNum<readonly [counts: Deed | ((c: Connection) => number), most: number]> = {
    2300: ['petsSearched', 400],
    2301: ['recruited', 250],
    2302: ['recruited', 250],
    2303: ['equipmentComposed', 350],
    2304: ['boxesOpened', 25],
    2305: ['jewelsComposed', 350],
    2306: ['boxesOpened', 12],
    [SPENDING]: [c => goalOf(c, SPENDING).count, 120000],
    [SCORE]: [c => goalOf(c, SCORE).count, 36000],
};

for (const [type, [counts, most]] of Object.entries(COUNTS).map(([id, it]) => [Number(id), it!] as const)) {
    const cfg = CUMULATIVE_ACT_CFG[type]!,
        rankType = CUMULATIVE_ACT2RANK[type]!,
        least = Number(/\d+/.exec(cfg.title)),
        { begDay, endDay } = cfg.participate_gift[0],
        lasts = cfg.settle_time === 2300 ? SETTLED : DAY_SECONDS;
    // Rankings that never end begin anew each day.
    const days = cfg.only_rank ? today : sinceOpening(begDay, endDay);
    announce(type, {
        days,
        counts,
        steps: c => [{ target: least, award: giftOf(GetCumulativeParticipateGift(type, c.store.clock.day) ?? 0) }],
    });
    ranking(rankType, (player, r) => {
        if (!runs(r, type)) return 0;
        if (player.role) return goalOf(player.role, type).count;
        const { clock } = r.store;
        return clock.at(Math.min(r.now, clock.midnight - DAY_SECONDS + lasts), () => doneSoFar(r, player, most));
    });
    daily(lasts === SETTLED ? '23:00' : '24:00', r => {
        if (runs(r, type))
            payRankAwards(r, rankType, '排名獎勵', `今日的${cfg.rank_txt1}排行`, GetCumulativeRankGift(type, r.store.clock.day));
    });
}

function count(c: Connection, type: number, value: number): void {
    if (c.store.clock.timeOfDay < SETTLED) goalOf(c, type).count += value;
}
onAttr((c, id, value, old) => {
    if (id === ITEM.premiumMoney && value < old) count(c, SPENDING, old - value);
});
onDeed((c, deed, seconds) => {
    if (deed === 'online') count(c, SCORE, seconds);
});
