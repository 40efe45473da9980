// Eight gods to collect, and a daily gift that can be had twice.
import { ACTIVITY, DAILY_GIFT_PRICE, GAIN, GOAL, ITEM, OrdinSJExcite } from '#game';
import { MsgVX2, ORDINATION_GIFT } from '#late';
import { goalsOf, progress, setProgress } from '../../game/achievements';
import { announce } from '../../game/announcements';
import { command, on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { dailyGoal } from '../../game/dailyGoals';
import { atNewDay, ORDER } from '../../game/hooks';
import { grant, pay } from '../../game/items';
import { roleState } from '../../game/state';

const GODS = Object.keys(OrdinSJExcite).map(Number);
const state = roleState('ordination', () => ({ isTaken: false }));

announce(ACTIVITY.ordination);

const sendState = (c: Connection) => c.send(MsgVX2, 241, state(c).isTaken);
on(MsgVX2.OrdinSJExciteReq, sendState);
on(MsgVX2.OrdinSJExciteGetReq, c => {
    const hasAll = GODS.every(type => c.role.cards.some(card => card.TypeID === type));
    if (hasAll && !state(c).isTaken) {
        state(c).isTaken = true;
        grant(c, ORDINATION_GIFT, GAIN.awardWindow);
    }
    sendState(c);
});

dailyGoal(GOAL.ordinationGift);
atNewDay(c => setProgress(c, GOAL.ordinationGift, { reached: 0, claimed: 0 }), ORDER.items);

on(MsgVX2.OrdinReqDailyBuy, c => {
    const { reached, claimed } = progress(c, GOAL.ordinationGift),
        again = goalsOf(GOAL.ordinationGift)[1],
        isPaid = reached === 1 && claimed === 1 && pay(c, [[ITEM.premiumMoney, DAILY_GIFT_PRICE]]);
    if (isPaid) {
        setProgress(c, GOAL.ordinationGift, { reached: 2, claimed: 2 });
        grant(c, again.GiftID, GAIN.awardWindow);
    }
    c.send(MsgVX2, 243, isPaid);
});

command('ordain', c => {
    for (const type of GODS) if (!c.role.cards.some(card => card.TypeID === type)) grant(c, [[ITEM.card, type]], GAIN.silent);
});
