import { GAIN, MsgVXBranch, valuesOf, type Row } from '#game';
import { s_zbg_recharge } from '#late';
import { on } from '../../game/answers';
import { body, type Connection } from '../../game/Connection';
import { giftOf, grant } from '../../game/items';
import { mailUnclaimed } from '../../game/mail';
import { onPurchase, packageStock } from '../../game/payment';
import { dailyState, tells } from '../../game/state';

const rows = () => s_zbg_recharge.Ins.views(valuesOf<Row>(s_zbg_recharge.Ins.dicData));
/** Today's purchases of each award's package, and the claims. What was left of the last day comes by mail. */
const awards = dailyState<Record<number, { bought: number; claimed: number }>>('timesAwards', (c, last = {}) => {
    const owed = rows().flatMap(({ id, gift_id }) => (last[id] ? giftOf(gift_id, last[id].bought - last[id].claimed) : []));
    mailUnclaimed(c, '累次儲值', owed);
    return {};
});
const stateOf = (c: Connection, id: number) => (awards(c)[id] ??= { bought: 0, claimed: 0 });

const sendAwards = tells(MsgVXBranch, 28, (c, tell) =>
    tell(
        body(w => {
            w.pushUint8(0);
            w.pushUint8(rows().length);
            for (const { id } of rows()) for (const value of [id, 0, stateOf(c, id).bought, stateOf(c, id).claimed]) w.pushUint8(value);
        }),
    ),
);

on(MsgVXBranch.ZbgRechargeInfoReq, sendAwards);

packageStock((c, pkg) => {
    const row = rows().find(it => it.rmb_lev === pkg);
    return row && row.daily_cnt - stateOf(c, row.id).bought;
});
onPurchase((c, pkg, count) => {
    for (const { id, rmb_lev, daily_cnt } of rows()) {
        if (rmb_lev !== pkg.id) continue;
        stateOf(c, id).bought = Math.min(daily_cnt, stateOf(c, id).bought + count);
    }
});

on(MsgVXBranch.msgvx4AwardZbgRechargeReq, (c, id) => {
    const state = awards(c)[id],
        isDue = !!state && state.claimed < state.bought;
    if (isDue) {
        state.claimed++;
        grant(c, s_zbg_recharge.Ins.Query(id)!.gift_id, GAIN.awardWindow);
    }
    c.send(MsgVXBranch, 30, Number(isDue));
});
