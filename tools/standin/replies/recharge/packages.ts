/*
 * Sells chests that count purchases per day, timed offers for premium money, and training packages
 * tied to the rank of cards. For the chests, one daily counter drives the steps shown, the stock
 * left and the gift paid. The other two are bought by request: the offer is checked, the price
 * paid, the purchase recorded and the gift granted, in that order. Bought training ranks stay with
 * the role, while the daily state only remembers which offer was announced.
 */
import { ACTIVITY, CARD_ATTR, GAIN, GOAL, ITEM, RECHANGE_BEST_GIFT, s_gift } from '#game';
import { CardTrainItem, LimitItem, MsgVX2, s_card_train_activity, s_timelimit_package } from '#late';
import { TEXT } from '#texts';
import { announce } from '../../game/announcements';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { cardAttr, cardsOfKind } from '../../game/cards';
import { dailyGoal } from '../../game/dailyGoals';
import { onDeed } from '../../game/deeds';
import { atNewDay } from '../../game/hooks';
import { giftOf, grant, pay } from '../../game/items';
import { onPurchase, packageStock } from '../../game/payment';
import { refuse } from '../../game/refuse';
import { dailyState, roleState } from '../../game/state';

// Three packages that pay with the purchase, three times a day; the last time brings the best gift

const THREE = [
    { type: ACTIVITY.adventureChest, pkg: 60, gift: 7242151 },
    { type: ACTIVITY.heroChest, pkg: 58, gift: 7242152 },
    { type: ACTIVITY.kingChest, pkg: 59, gift: 7242153 },
];
const TIMES = 3;
const bought = dailyState('threePackages', () => ({}) as Record<number, number>);

for (const { type, pkg, gift } of THREE) {
    // The position is the number of earlier purchases that day: the ordinary gift stands at 0 and
    // 1, the best gift after them.
    const gifts = [...Array<number>(TIMES - 1).fill(gift), ...RECHANGE_BEST_GIFT[type]!];
    announce(type, {
        steps: () => gifts.map((it, i) => ({ target: [i + 1, pkg], award: giftOf(it) })),
        end: c => c.store.clock.midnight,
        // `taken` has one bit for each purchase: two purchases give 2 ** 2 - 1 = 3, which marks
        // the first two steps.
        progress: c => ({ value: [bought(c)[type] ?? 0, 0], taken: 2 ** (bought(c)[type] ?? 0) - 1 }),
    });
    packageStock((c, id) => (id === pkg ? TIMES - (bought(c)[type] ?? 0) : undefined));
    onPurchase((c, { id }, count) => {
        // With one bought before and a count of 2, `slice(1, 3)` yields the second and third
        // gifts. Anything beyond the end of the list yields none, and the counter grows only by
        // the gifts due.
        const before = bought(c)[type] ?? 0,
            due = id === pkg ? gifts.slice(before, before + count) : [];
        if (!due.length) return;
        bought(c)[type] = before + due.length;
        for (const it of due) grant(c, it, GAIN.awardWindow);
    });
}
dailyGoal(GOAL.threePackagesGift);

// Packages for premium money: from the day's first login on

const limited = dailyState('limitedPackages', c => ({ begin: c.now, bought: [] as number[] }));
const PACKAGES = [1, 2, 3, 4];

function sendLimited(c: Connection): void {
    const { begin: bgTime, bought: gone } = limited(c);
    c.send(
        MsgVX2,
        1,
        PACKAGES.map(packageIndex => LimitItem.of({ packageIndex, buyFlag: gone.includes(packageIndex), bgTime })),
    );
}
on(MsgVX2.TimeLimitActListReq, sendLimited);
atNewDay(sendLimited);
on(MsgVX2.BuyTimeLimitActReq, (c, packageIndex) => {
    const row = s_timelimit_package.Ins.Query(packageIndex),
        state = limited(c);
    // The offer is over at exactly `begin + row.time`. An unknown package and one already bought
    // get the same refusal, before any money is taken.
    if (!row || state.bought.includes(packageIndex) || c.now >= state.begin + row.time) return refuse(c, TEXT.timedOffersEnded);
    if (!pay(c, [[ITEM.premiumMoney, row.price]])) return;
    state.bought.push(packageIndex);
    grant(c, row.gift_id, GAIN.awardWindow);
    c.send(MsgVX2, 228, packageIndex, true);
});

// Packages that help to train a kind of card: the highest rank that a card of it has reached

const trained = roleState('trainingPackages', () => ({}) as Record<number, number>);

/** The ranks that have a package. */
const RANKS = [15, 10, 5];

/**
 * Ranks are tried from the highest down. A best card of rank 12 with nothing bought gives 10; once
 * that is bought, 5 is no longer offered, and the next offer comes at 15. Without cards of the
 * kind the leading 0 keeps the maximum finite, and there is no offer.
 */
function trainingOffer(c: Connection, mainType: number) {
    const reached = Math.max(0, ...cardsOfKind(c, mainType).map(card => cardAttr(card, CARD_ATTR.rank))),
        rank = RANKS.find(it => it <= reached && it > (trained(c)[mainType] ?? 0));
    return rank ? s_card_train_activity.Ins.QueryCardTrainItem(mainType, rank) : undefined;
}
/** A package is offered as soon as its rank is reached, then once a day with the next rank. */
const offered = dailyState('trainingOffers', () => ({}) as Record<number, number>);
onDeed((c, deed, _rank, mainType) => {
    const row = deed === 'cardRank' && mainType ? trainingOffer(c, mainType) : undefined;
    // The same rank is announced once a day for a kind, but reaching a higher one announces again.
    if (!row || offered(c)[row.mainType] === row.rank) return;
    offered(c)[row.mainType] = row.rank;
    c.send(MsgVX2, 230, CardTrainItem.of({ cardTrainType: row.mainType, rank: row.rank }));
});
on(MsgVX2.BuyCardTrainPackageReq, (c, mainType) => {
    const row = trainingOffer(c, mainType);
    // A package whose gift is empty is turned down before payment.
    if (!row || !s_gift.Ins.QueryImm(row.package_id).length || !pay(c, [[ITEM.premiumMoney, row.emoney]])) return;
    // Raising this mark is what stops a second purchase of the same rank, since `trainingOffer`
    // looks only above it.
    trained(c)[mainType] = row.rank;
    grant(c, row.package_id, GAIN.awardWindow);
    c.send(MsgVX2, 230, CardTrainItem.of({ cardTrainType: mainType, rank: row.rank, isBuy: true }));
});
