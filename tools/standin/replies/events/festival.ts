// The festival runs each week; every second week it is the one with a sale.
import {
    ATTR,
    BitTest64,
    DAY_SECONDS,
    DRAW,
    FEST_ACT_LOTTERY_GIFTS,
    FEST_ACT_LOTTERY_GRAND_POS,
    FEST_ACT_RECHARGE_LEV,
    GAIN,
    GOAL,
    ITEM,
    LIGHT_PETS_BIT,
    RANK_TYPE,
} from '#game';
import { COLLECT_ITEMS, FEST_ACT_LOTTERY_FREE_TIMES, FESTIVAL, MsgVX3 } from '#late';
import { announce, goalOf, runs } from '../../game/announcements';
import { on } from '../../game/answers';
import { packedDate } from '../../game/Clock';
import type { Connection } from '../../game/Connection';
import { dailyGoal } from '../../game/dailyGoals';
import { onDeed } from '../../game/deeds';
import { drawsIn, generalLottery } from '../../game/generalLotteries';
import { forVeteran } from '../../game/hooks';
import { giftOf, grant, type Amount } from '../../game/items';
import { onPurchase, packageStock } from '../../game/payment';
import { doneSoFar } from '../../game/people';
import { closePeriod, payRankAwards, ranking } from '../../game/rankings';
import { attr, hasBegunDay } from '../../game/role';
import type { Realm } from '../../game/Realm';
import { daily } from '../../game/schedule';
import { inTurn, timesOfSeason, today } from '../../game/seasons';
import { shopRule } from '../../game/shops';

const WEEK = inTurn(0, 1),
    SALE_WEEK = inTurn(1, 2);

// Login gifts: each step's target is its date, as YYMMDD.

announce(FESTIVAL.login, {
    name: '慶典登入好禮',
    days: WEEK,
    // The last date on which the player came.
    counts(c) {
        const goal = goalOf(c, FESTIVAL.login);
        if (hasBegunDay(c)) goal.count = packedDate(c.now);
        return goal.count;
    },
    steps: c =>
        Array.from({ length: 7 }, (_, i) => ({
            target: packedDate(timesOfSeason(c, WEEK)[0] + i * DAY_SECONDS),
            award: [
                [ITEM.festivalTicket, i === 6 ? 5 : 1],
                [ITEM.festivalPoints, 20 + 10 * i],
                [COLLECT_ITEMS[i % 6], 5],
            ] satisfies Amount[],
        })),
});

// A ticket for each ten that are recharged.

announce(FESTIVAL.main, { days: WEEK, counts: c => goalOf(c, FESTIVAL.main).count });
onPurchase((c, _pkg, _count, sum) => {
    const festival = goalOf(c, FESTIVAL.main),
        unit = 100 * FEST_ACT_RECHARGE_LEV,
        before = Math.floor(festival.count / unit);
    festival.count += sum;
    const tickets = Math.floor(festival.count / unit) - before;
    if (tickets) grant(c, [[ITEM.festivalTicket, tickets]], GAIN.toasts);
});
dailyGoal(GOAL.festivalGift, c => runs(c, FESTIVAL.main));

// Three packages a day, one after the other. A step's target is its package, which is the counter once it has been bought.

FESTIVAL.recharges.forEach((type, i) => {
    const pkgId = 26001 + i;
    announce(type, {
        name: '慶典每日儲值',
        days: today,
        counts: c => goalOf(c, type).count,
        steps: [
            {
                target: pkgId,
                award: [
                    [ITEM.festivalTicket, 1 + 2 * i],
                    [ITEM.festivalPoints, 50 * (i + 1)],
                    [ITEM.festivalRareCurrency, 2 + 3 * i],
                ],
            },
        ],
    });
    packageStock((c, pkg) => (pkg === pkgId ? Number(goalOf(c, type).count !== pkgId) : undefined));
    onPurchase((c, pkg) => {
        if (pkg.id === pkgId) goalOf(c, type).count = pkgId;
    });
});

// Shops, and what they take

// `FESTIVAL.points` is open also between festivals, for the tokens of a loop activity (`tasks/loops.ts`).
for (const shop of [FESTIVAL.exchange, FESTIVAL.exchange2, FESTIVAL.points2]) shopRule(shop, { days: WEEK });
shopRule(FESTIVAL.discounts, {
    days: SALE_WEEK,
    allows: (c, { itemObj: [{ idItemType }] }) => idItemType !== ITEM.lightPetGood || BitTest64(attr(c, ATTR.flags), LIGHT_PETS_BIT),
});

/** Bosses leave things to collect. */
onDeed((c, deed) => {
    if (deed !== 'bossBeaten' || !runs(c, FESTIVAL.main)) return;
    grant(c, [[COLLECT_ITEMS[Math.floor(c.random() * COLLECT_ITEMS.length)], 1 + Math.floor(c.random() * 3)]], GAIN.toasts);
});

forVeteran(c =>
    grant(
        c,
        [...COLLECT_ITEMS, ITEM.festivalPoints, ITEM.festivalRareCurrency]
            .map((item): Amount => [item, 200])
            .concat([[ITEM.festivalTicket, 30]]),
        GAIN.silent,
    ),
);

// The wheel

const grandPrize = (r: Realm) => 7262000 + r.store.clock.weekday;
const ODDS = [12, 16, 12, 8, 16, 8, 12, 8, 6, 2];

function prize(c: Connection): Amount {
    let chance = c.random() * ODDS.reduce((sum, it) => sum + it, 0);
    const place = ODDS.findIndex(odds => (chance -= odds) < 0) + 1 || 1;
    if (place === FEST_ACT_LOTTERY_GRAND_POS) return giftOf(grandPrize(c))[0];
    const { itemType, num } = FEST_ACT_LOTTERY_GIFTS.find(it => it.pos === place)!;
    return [itemType, num];
}

generalLottery(FESTIVAL.lottery, {
    kinds: { 1: DRAW.festival, 10: DRAW.festival },
    freeDraws: FEST_ACT_LOTTERY_FREE_TIMES,
    price: (c, count, withMoney) => (withMoney || !runs(c, FESTIVAL.main) ? undefined : [[ITEM.festivalTicket, count]]),
    prize,
    extras: count => [[ITEM.festivalPoints, 5 * count]],
    isNotable: ([, count]) => count >= 100,
    firstWins: ['聽雨客', '小滿', '南山樵夫', '阿青'].map((userName, i) => ({
        userName,
        itemType: [3000009, 3001009, 3002009, 3003009][i],
        itemNum: 100,
    })),
});
on(MsgVX3.msgvx3GetTreasureBigPackageidReq, c => c.send(MsgVX3, 244, grandPrize(c)));

// Its ranking is paid at noon and at each full hour from then on, and the day's own awards with the last one.

/** What the first of the simulated players draws in a day. */
const MOST_DRAWS = 220;
ranking(
    RANK_TYPE.festivalDraws,
    (player, r) => (player.role ? drawsIn(player.role, FESTIVAL.lottery).DailyLotteryNum : doneSoFar(r, player, MOST_DRAWS)),
    { paysTakingPart: true },
);
for (let hour = 12; hour <= 24; hour++)
    daily(`${hour}:00`, r => {
        if (!runs(r, FESTIVAL.main)) return;
        closePeriod(r, RANK_TYPE.festivalDraws);
        payRankAwards(r, RANK_TYPE.festivalDraws, '抽獎排行', '今日的慶典抽獎');
        if (hour === 24) payRankAwards(r, RANK_TYPE.festivalDraws, '抽獎排行總獎', '今日的慶典抽獎', 1);
    });
