// The players whom one meets on the stages, and those who lead the rankings.
import { ATTR, MAP_PLAYER_RANK, MsgCard2, MsgML2, PlacedPlayer } from '#game';
import { on } from '../../game/answers';
import { findPeople } from '../../game/people';
import { lookInfo, userInfo } from '../../game/players';
import { rankList, ranking } from '../../game/rankings';
import { attr } from '../../game/role';

const LEVEL_RANK = 33;
/** Passers-by are drawn from so many whose levels are the nearest. */
const NEIGHBOURS = 8;
const MAX_RANKED = 10;

ranking(MAP_PLAYER_RANK, player => player.power);
ranking(LEVEL_RANK, player => player.level);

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

const between = (first: number, last: number) => [Math.max(0, first), Math.min(last + 1, Math.max(0, first) + MAX_RANKED)] as const;

on(MsgCard2.CreateDetailTop, (c, rankType, first, last) =>
    c.send(
        MsgCard2,
        192,
        rankType,
        rankList(c, rankType)
            .slice(...between(first, last))
            .map(({ place, player, value }) => PlacedPlayer.of({ position: place, player: userInfo(c, player, { i64Val: value }) })),
    ),
);

on(MsgML2.QueryTrainCardLookReq, (c, rankType, first, last, kinds) =>
    c.send(
        MsgML2,
        17,
        rankType,
        Math.max(0, first),
        rankList(c, rankType)
            .slice(...between(first, last))
            .map(it => lookInfo(it.player, kinds)),
    ),
);
