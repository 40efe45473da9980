import { DAY_SECONDS, EARNED_CARDS, GAIN, MsgVX2, PRIVILEGE_CARD, PRIVILEGE_CARD_END, s_privilege } from '#game';
import { goalsOf, progress, setProgress, takeGoals } from './achievements';
import { on } from './answers';
import type { Connection } from './Connection';
import { dailyGoal } from './dailyGoals';
import { giftOf, grant } from './items';
import { mailAtDayEnd, sendMail } from './mail';
import { onPurchase, timesBought } from './payment';
import { attr, hasBegunDay, setAttr } from './role';
import { roleState } from './state';

const { pet, plainMonth, supremeMonth } = PRIVILEGE_CARD;
/** Cards that the first of these packages brings along, as the list of the first recharge says. Other payments may come before. */
const WITH_FIRST_RECHARGE: Record<number, number[] | undefined> = {
    2: [plainMonth],
    4: [plainMonth, supremeMonth],
    5: [plainMonth, supremeMonth],
};
/** What was recharged toward each earned card, in hundredths. */
const recharged = roleState('cardRecharges', () => ({}) as Record<number, number>);

export const cardRuns = (c: Connection, card: number): boolean => attr(c, PRIVILEGE_CARD_END[card]!) > c.now;

/** One of the values `PRIVILEGE`, while the first card that defines it runs; else 0. */
export function privilegeOf(c: Connection, privilege: number): number {
    const card = s_privilege.Ins.queryCardTypeByPrivilege(privilege);
    return card && cardRuns(c, card) ? Number(s_privilege.Ins.GetParm(card, privilege)) : 0;
}

/**
 * Starts a card, or lets it run longer. The first time brings a reward: at once for a card that was bought, by a mail that names the
 * card if other recharges brought it.
 */
export function extendCard(c: Connection, card: number, times = 1, isBought = true): void {
    const end = PRIVILEGE_CARD_END[card]!,
        { card_name: name, remaindays: days, fst_got_achieve: first } = s_privilege.Ins.Query(card)!,
        [reward] = first ? goalsOf(first) : [];
    if (reward && !progress(c, first).claimed) {
        setProgress(c, first, { reached: 1, claimed: 1 });
        if (isBought) grant(c, reward.GiftID, GAIN.toasts);
        else sendMail(c, c.role.id, name, `你的儲值已啟用「${name}」，持續${days}天。這是首次啟用的獎勵。`, giftOf(reward.GiftID));
    }
    setAttr(c, end, Math.max(c.now, attr(c, end)) + times * days * DAY_SECONDS);
}

/** The pet card and the month card have gifts of their own. */
const CARDS = Object.keys(PRIVILEGE_CARD_END)
    .map(Number)
    .filter(card => card !== pet && card !== plainMonth);
/** The achievement type of the gift that a card brings each day. */
const dailyGift = (card: number): number => s_privilege.Ins.GetParm(card, 1);

for (const card of CARDS)
    dailyGoal(
        () => dailyGift(card),
        c => cardRuns(c, card),
    );
mailAtDayEnd('特權卡', c =>
    CARDS.flatMap(card => {
        const ranToday = attr(c, PRIVILEGE_CARD_END[card]!) > c.store.clock.midnight - DAY_SECONDS;
        if (!hasBegunDay(c)) setProgress(c, dailyGift(card), { reached: Number(ranToday), claimed: 0 });
        return takeGoals(c, dailyGift(card));
    }),
);

onPurchase((c, pkg, count, sum) => {
    const card = s_privilege.Ins.getPrivilegeTypeByRmb(pkg.id);
    if (card) extendCard(c, card, count);
    const isFirst = Object.keys(WITH_FIRST_RECHARGE).reduce((times, id) => times + timesBought(c, Number(id)), 0) === count;
    const extras = (isFirst && WITH_FIRST_RECHARGE[pkg.id]) || [];
    for (const extra of extras) extendCard(c, extra, 1, false);
    // What has brought a card itself doesn't count toward the next one.
    for (const earned of EARNED_CARDS.filter(it => it !== card && !extras.includes(it))) {
        const needed = s_privilege.Ins.Query(earned)!.recharge_num;
        recharged(c)[earned] = (recharged(c)[earned] ?? 0) + sum;
        if (recharged(c)[earned] < needed) continue;
        recharged(c)[earned] = 0;
        extendCard(c, earned, 1, false);
    }
});

on(MsgVX2.AskPrivilegeRecharge, (c, card) => c.send(MsgVX2, 200, card, recharged(c)[card] ?? 0));
