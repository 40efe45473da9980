// The players whom one meets on the stages.
import { ATTR, MsgCard2, MsgML2, PlacedPlayer } from '#game';
import { on } from '../../game/answers';
import { findPeople } from '../../game/people';
import { userInfo } from '../../game/players';
import { attr } from '../../game/role';

/** Passers-by are drawn from so many whose levels are the nearest. */
const NEIGHBOURS = 8;

on(MsgCard2.CreateMapPlayer_REQ, (c, count) => {
    const near = findPeople(c, { level: attr(c, ATTR.level) }, NEIGHBOURS),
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
