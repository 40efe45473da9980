import {
    ATTR,
    GAIN,
    GOAL,
    MONTH_CARD_GIFT,
    MsgH5,
    PET_CARD_GIFT,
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
import { grant } from '../../game/items';
import { onPurchase } from '../../game/payment';
import { extendCard } from '../../game/privileges';
import { attr, setAttr } from '../../game/role';

const BUNDLES: Record<number, number[] | undefined> = {
    [WEEK_CARD_PRIVILEGE_ID]: [101, 102, 103],
    [WEEK_CARD_PRIVILEGE_ID_PET]: [104, 105],
};

/** Pays a card's gift of the day. */
function claim(c: Connection, end: number, taken: number, gift: number): void {
    if (attr(c, end) <= c.now || attr(c, taken)) return;
    setAttr(c, taken, 1);
    grant(c, gift, GAIN.awardWindow);
}

on(MsgH5.CreateGET_MONTH_CARD_REWARD_REQ, c => claim(c, ATTR.monthCardEnd, ATTR.monthCardTaken, MONTH_CARD_GIFT));
on(MsgML2.GetPetCardReward, c => claim(c, ATTR.petCardEnd, ATTR.petCardTaken, PET_CARD_GIFT));
on(MsgH5.GetWeedCardRewardReq, c => {
    if (attr(c, ATTR.vipLevel) >= WEEK_CARD_VIP_LEV) claim(c, ATTR.weekCardEnd, ATTR.weekCardTaken, WEEK_CARD_GIFT);
});

atNewDay(c => {
    for (const taken of [ATTR.monthCardTaken, ATTR.weekCardTaken, ATTR.petCardTaken]) setAttr(c, taken, 0);
});

onPurchase((c, pkg, count) => {
    for (const card of BUNDLES[pkg.id] ?? []) extendCard(c, card, count);
});

for (const type of [GOAL.earnedCardsGift, GOAL.weekPrivilegesGift, GOAL.petWeekPrivilegesGift]) dailyGoal(type);
