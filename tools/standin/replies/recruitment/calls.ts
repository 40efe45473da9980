// The two call shops and the god king palace.
import { DAY_SECONDS, GAIN, GM_DISCOUNT_RATE, MsgVX, s_item_type, SHOP } from '#game';
import { progressOf } from '../../game/battle/activities';
import type { Connection } from '../../game/Connection';
import { atNewDay } from '../../game/hooks';
import { held, type Amount } from '../../game/items';
import { pick } from '../../game/random';
import { lacksCard, shopRule } from '../../game/shops';
import { roleState, tells } from '../../game/state';

/** The discount runs for a role's first week. */
const DISCOUNT_SECONDS = 7 * DAY_SECONDS;

const timesOf = roleState('calls', c => ({ discountEnd: c.now + DISCOUNT_SECONDS, loginDay: 1 }));

tells(MsgVX, 78, (c, tell) => tell(timesOf(c).discountEnd, timesOf(c).loginDay));
atNewDay(c => void timesOf(c).loginDay++);

/** Missing cost items are paid at their price in money. */
function withShortfall(c: Connection, [item, count]: Amount): Amount[] {
    const { emoney_type, emoney_price } = s_item_type.Ins.Query(item)!,
        missing = emoney_price ? Math.max(0, count - held(c, item)) : 0,
        factor = c.now < timesOf(c).discountEnd ? GM_DISCOUNT_RATE : 1;
    return [
        [item, count - missing],
        [emoney_type, Math.floor(missing * emoney_price * factor)],
    ];
}

const CALL = { keepsCounts: true, method: GAIN.recruitShow, allows: lacksCard };

shopRule(SHOP.mateCalls, { ...CALL, takes: (c, costs) => costs.flatMap(cost => (cost[0] ? withShortfall(c, cost) : [])) });
shopRule(SHOP.godCalls, CALL);
shopRule(SHOP.godKingPalace, {
    isUnlocked: (c, good) => (progressOf(c, good.unlockRob)?.i64PhaseMax ?? 0) > good.unlockInsTime,
    gives: (c, items) => [pick(c.random, items)],
});
