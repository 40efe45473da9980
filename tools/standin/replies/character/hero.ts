import { ACT_TYPE, ATTR, BADGE_OWNER, BADGE_RECORD, MsgBuddy, MsgML, RANK_TYPE, SendaiMgr } from '#game';
import { on } from '../../game/answers';
import { body } from '../../game/Connection';
import { freeVipLevel } from '../../game/freeVip';
import { addExp } from '../../game/items';
import { ladderOf, ladderPlace } from '../../game/ladders';
import { findPlayer, type Player } from '../../game/players';
import { rankings } from '../../game/rankings';
import type { Realm } from '../../game/Realm';
import { attr } from '../../game/role';

on(MsgML.Creat_LEVELUP_REQ, c => addExp(c, 0, true));

/** What a player's badges go by, by show type. No place is -1. */
function badgeValues(r: Realm, player: Player): Record<number, number> {
    const { id, vip, role } = player,
        endOf = (...cards: number[]) => (role ? Math.max(...cards.map(card => attr(role, card))) : 0);
    return {
        1: endOf(ATTR.monthCardEnd, ATTR.privilegeCardEnd),
        2: endOf(ATTR.weekCardEnd),
        3: vip,
        4: role ? freeVipLevel(role) : 0,
        12: ladderPlace(r, ladderOf(RANK_TYPE.arena)!, id) - 1,
        13: -1,
        14: -1,
        15: SendaiMgr.Ins.getBeginId(ACT_TYPE.godTrial) + rankings.get(RANK_TYPE.godTrial)!.value(player, r, 0),
    };
}

on(MsgBuddy.GetUserPriviegeInfoReq, (c, id) => {
    const player = findPlayer(c, id);
    if (!player) return;
    const values: Record<number, number> = { ...badgeValues(c, player), [BADGE_OWNER]: id };
    c.send(
        MsgBuddy,
        46,
        1,
        body(w => BADGE_RECORD.forEach(([field, type]) => field.write(w, values[type] ?? 0))),
    );
});
