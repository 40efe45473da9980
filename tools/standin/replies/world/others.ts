// Made-up players, who walk the stages and lead the rankings.
import {
    ATTR,
    HERO_SLOT,
    MAP_PLAYER_RANK,
    ML_FORMATION_MAX_NUM,
    MsgCard2,
    MsgML2,
    PlacedPlayer,
    ToptenzLookInfo,
    ToptenzUserInfo,
    ToptenzUserTraCard,
} from '#game';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { attr } from '../../game/role';

/** The first ten are those of the rankings. */
const NAMES =
    '一劍霜寒 月下聽風 醉臥雲端 青衫如故 長夜未央 南山有喬 白露為霜 星河入夢 踏雪尋梅 半盞清茶 小橋流水 竹林晚風 橘子汽水 糯米糰子 北冥有魚 山間旅人'.split(
        ' ',
    );
const RANKED = 10;
const JOBS = [
    { card: 1001000, face: 100000001 },
    { card: 1001001, face: 200000001 },
];
const SLOT = { pet: 2, god: 6 };
/** The levels from which they have each thing. */
const LEVEL = { wings: 15, mount: 25, god: 30, dress: 45, petMarks: 60 };

/** About as far as the player who meets him, and the better the earlier he is listed. */
function playerAt(c: Connection, n: number): ToptenzUserInfo {
    const level = Math.min(210, attr(c, ATTR.level) + 2 * (NAMES.length - n)),
        from = (needed: number, card: number) => (level >= needed ? card : 0),
        rank = Math.min(40, 1 + Math.floor(level / 6)),
        job = JOBS[n % 2],
        variant = (n >> 1) % 2,
        forCards = Array<number>(ML_FORMATION_MAX_NUM).fill(0);
    forCards[HERO_SLOT] = job.card;
    forCards[SLOT.pet] = 3000054 + (n % 12);
    forCards[SLOT.god] = from(LEVEL.god, 24000001 + (n % 8));
    return ToptenzUserInfo.of({
        idRole: 900001 + n,
        u8UserLev: level,
        szName: NAMES[n],
        nBattlePower: attr(c, ATTR.battlePower) + 1000 * (NAMES.length - n),
        u32LookFace: job.face,
        u8Vip: Math.max(0, 6 - n),
        trainCard: ToptenzUserTraCard.of({
            nWingTypeId: from(LEVEL.wings, n % 3 ? 4000001 + variant : 0),
            u8WingRank: rank,
            nRideTypeId: from(LEVEL.mount, n % 3 === 1 ? 0 : 5000002 - variant),
            u8RideRank: rank,
            nFashionTypeId: from(LEVEL.dress, 9000001 + (n % 3)),
            uBeastRank: from(LEVEL.petMarks, n % 2 ? rank : 0),
            uLineageRank: from(LEVEL.petMarks, n % 3 ? 0 : rank),
            nTitleTypeId: n < 3 ? 8000003 - n : 0,
        }),
        forCards,
    });
}

const placed = (c: Connection, position: number) => PlacedPlayer.of({ position, player: playerAt(c, position) });
const placesBetween = (first: number, last: number) => Array.from({ length: RANKED }, (_, i) => i).filter(i => i >= first && i <= last);

on(MsgCard2.CreateMapPlayer_REQ, (c, count) => {
    const others = NAMES.length - RANKED,
        first = Math.floor(c.random() * others);
    c.send(
        MsgCard2,
        94,
        1,
        Array.from({ length: Math.min(count, others) }, (_, i) => placed(c, RANKED + ((first + i) % others))),
    );
});

on(MsgCard2.CreateDetailTop, (c, rankType, first, last) =>
    c.send(MsgCard2, 192, rankType, rankType === MAP_PLAYER_RANK ? placesBetween(first, last).map(place => placed(c, place)) : []),
);

on(MsgML2.QueryTrainCardLookReq, (c, rankType, first, last) => {
    const players = placesBetween(first, last).map(place => playerAt(c, place));
    c.send(
        MsgML2,
        17,
        rankType,
        Math.max(0, first),
        players.map(({ szName, u32LookFace, u8Vip }) => ToptenzLookInfo.of({ szName, u32LookFace, u8Vip })),
    );
});
