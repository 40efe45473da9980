import { ATTR, GAIN, MsgML, TASK_RESULT } from '#game';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { grant } from '../../game/items';
import { attr } from '../../game/role';
import { dailyState, tells } from '../../game/state';

const GIFT = 7171300;
/** The VIP level that each slot needs. */
const SLOT_VIP = [0, 1, 4];

/** One bit for each slot. */
const signsOf = dailyState('signIn', () => ({ taken: 0 }));
const openSlots = (c: Connection) => SLOT_VIP.reduce((bits, vip, i) => (attr(c, ATTR.vipLevel) >= vip ? bits | (1 << i) : bits), 0);
tells(MsgML, 135, (c, tell) => tell(GIFT, openSlots(c), signsOf(c).taken));

on(MsgML.CreateGetSign, (c, slot) => {
    const bit = slot - 1 in SLOT_VIP ? 1 << (slot - 1) : 0;
    if (!(bit & openSlots(c) & ~signsOf(c).taken)) return c.send(MsgML, 134, TASK_RESULT.refused);
    signsOf(c).taken |= bit;
    grant(c, GIFT, GAIN.awardWindow);
    c.send(MsgML, 134, TASK_RESULT.done);
});
