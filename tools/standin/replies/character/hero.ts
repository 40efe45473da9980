import { BADGE_OWNER, BADGE_RECORD, MsgBuddy, MsgML } from '#game';
import { on } from '../../game/answers';
import { body } from '../../game/Connection';
import { addExp } from '../../game/items';
import { findPlayer } from '../../game/players';

/** Show types of badges. */
const VIP = 3,
    PLACES = [12, 13, 14];
const NO_PLACE = -1;

on(MsgML.Creat_LEVELUP_REQ, c => addExp(c, 0, true));

// Only the VIP level earns a badge yet.
on(MsgBuddy.GetUserPriviegeInfoReq, (c, player) => {
    const values: Record<number, number> = { [BADGE_OWNER]: player, [VIP]: findPlayer(c, player)?.vip ?? 0 };
    for (const type of PLACES) values[type] = NO_PLACE;
    c.send(
        MsgBuddy,
        46,
        1,
        body(w => BADGE_RECORD.forEach(([field, type]) => field.write(w, values[type] ?? 0))),
    );
});
