// The players whom one meets on the maps.
import { ACT_TYPE, ATTR, MsgCard2, MsgML2, PlacedPlayer, s_map } from '#game';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { isMemberOnline, ownGuild, playerOfMember } from '../../game/guilds';
import { findPeople } from '../../game/people';
import { place } from '../../game/place';
import { userInfo, type Player } from '../../game/players';
import { attr } from '../../game/role';

/** Passers-by are drawn from so many whose levels are the nearest. */
const NEIGHBOURS = 8;

/** On the guild's map one meets its members. */
function peopleNear(c: Connection): Player[] {
    if (s_map.Ins.Query(place(c).map)?.activity_type !== ACT_TYPE.guildMap)
        return findPeople(c, { level: attr(c, ATTR.level), online: true }, NEIGHBOURS);
    const members = ownGuild(c)?.members.filter(it => it.id !== c.role.id && isMemberOnline(c, it)) ?? [];
    return members.map(it => playerOfMember(c, it));
}

on(MsgCard2.CreateMapPlayer_REQ, (c, count) => {
    const near = peopleNear(c),
        first = Math.floor(c.random() * near.length),
        chosen = near.map((_, i) => near[(first + i) % near.length]).slice(0, count);
    c.send(
        MsgCard2,
        94,
        1,
        chosen.map((player, position) => PlacedPlayer.of({ position, player: userInfo(c, player) })),
    );
});

/** The world's experience is not handed out at present. */
on(MsgML2.GetWorldExp, () => {});
