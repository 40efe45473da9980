/*
 * Pays the daily gifts of three timed cards and extends privilege cards when a bundle is bought. A
 * gift leaves either by request, through `claim`, or by the mail at the end of the day. Both ways
 * go through `take`, which sets the taken mark before it hands the gift over, so the second way
 * finds nothing left.
 */
import {
    ATTR,
    GAIN,
    GOAL,
    MONTH_CARD_GIFT,
    MsgH5,
    PET_CARD_GIFT,
    PRIVILEGE_CARD,
    WEEK_CARD_GIFT,
    WEEK_CARD_PRIVILEGE_ID,
    WEEK_CARD_PRIVILEGE_ID_PET,
    WEEK_CARD_VIP_LEV,
} from '#game';
import { MsgML2 } from '#late';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { dailyGoal } from '../../game/dailyGoals';
import { atNewDay } from '../../game/hooks';
import { giftOf, grant, type Amount } from '../../game/items';
import { mailAtDayEnd } from '../../game/mail';
import { onPurchase } from '../../game/payment';
import { extendCard } from '../../game/privileges';
import { attr, hasBegunDay, setAttr } from '../../game/role';

const BUNDLES: Record<number, number[] | undefined> = {
    [WEEK_CARD_PRIVILEGE_ID]: [PRIVILEGE_CARD.explorer, PRIVILEGE_CARD.collector, PRIVILEGE_CARD.conqueror],
    [WEEK_CARD_PRIVILEGE_ID_PET]: [PRIVILEGE_CARD.navigator, PRIVILEGE_CARD.guardian],
};

/**
 * `end` and `taken` are attribute ids, not values; they are looked up for a connection with
 * `attr`.
 */
interface Card {
    end: number;
    taken: number;
    gift: number;
    vipLevel?: number;
}
const MONTH: Card = { end: ATTR.monthCardEnd, taken: ATTR.monthCardTaken, gift: MONTH_CARD_GIFT },
    WEEK: Card = { end: ATTR.weekCardEnd, taken: ATTR.weekCardTaken, gift: WEEK_CARD_GIFT, vipLevel: WEEK_CARD_VIP_LEV },
    PET: Card = { end: ATTR.petCardEnd, taken: ATTR.petCardTaken, gift: PET_CARD_GIFT };

/** The card's gift of the day, if it waits. */
function take(c: Connection, { end, taken, gift, vipLevel = 0 }: Card): Amount[] {
    // An end equal to the present moment counts as expired. The taken mark blocks the gift only
    // while `hasBegunDay` holds.
    if (attr(c, end) <= c.now || (attr(c, taken) && hasBegunDay(c)) || attr(c, ATTR.vipLevel) < vipLevel) return [];
    setAttr(c, taken, 1);
    return giftOf(gift);
}

/** Whether the gift waited. */
function claim(c: Connection, card: Card): boolean {
    const gift = take(c, card);
    if (gift.length) grant(c, gift, GAIN.awardWindow);
    return !!gift.length;
}

on(MsgH5.CreateGET_MONTH_CARD_REWARD_REQ, c => c.send(MsgH5, 112, Number(claim(c, MONTH))));
on(MsgML2.GetPetCardReward, c => void claim(c, PET));
on(MsgH5.GetWeedCardRewardReq, c => c.send(MsgH5, 227, Number(claim(c, WEEK))));

// Building this list changes the role, because `take` marks each gift that it returns.
mailAtDayEnd('月卡與週卡', c => [MONTH, WEEK, PET].flatMap(card => take(c, card)));
atNewDay(c => {
    for (const { taken } of [MONTH, WEEK, PET]) setAttr(c, taken, 0);
});

onPurchase((c, pkg, count) => {
    // Packages outside `BUNDLES` fall back to an empty list and extend nothing.
    for (const card of BUNDLES[pkg.id] ?? []) extendCard(c, card, count);
});

for (const type of [GOAL.earnedCardsGift, GOAL.weekPrivilegesGift, GOAL.petWeekPrivilegesGift]) dailyGoal(type);
