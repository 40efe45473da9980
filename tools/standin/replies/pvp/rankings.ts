// The lists of all rankings, the overview and its worship.
import {
    ATTR,
    BitSet,
    BitTest,
    CARD_ATTR,
    CARD_KIND,
    GAIN,
    GetHeroTypeByToptenz,
    MsgML2,
    PlacedPlayer,
    RANK_TYPE,
    ToptenzLookInfo,
    TopPlayers,
    TraCardLookItem,
} from '#game';
import { GetCTypeArr, MsgCard2, MsgML, MsgVX3, RankTotalMgr, s_toptenz_worship, TopUserInfo } from '#late';
import { command, on } from '../../game/answers';
import { cardAttr, plainPower, type Card } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { atNewDay } from '../../game/hooks';
import { giftOf, grant } from '../../game/items';
import { lookInfo, trainedOf, userInfo, type Player } from '../../game/players';
import {
    lastRankList,
    placeIn,
    ranking,
    rankings,
    rankList,
    rankListFor,
    rankRecord,
    cardsOfPlayer,
    type Placed,
} from '../../game/rankings';
import { attr, setAttr } from '../../game/role';
import { tells } from '../../game/state';

const MAX_ENTRIES = 50;
/** How many leaders are announced. */
const LEADERS = 3;

// What the rankings of the overview go by

ranking(RANK_TYPE.power, player => player.power);
ranking(RANK_TYPE.level, player => player.level);

const LOOK_RANKINGS = Object.values(RANK_TYPE).filter(type => GetHeroTypeByToptenz(type));
for (const type of LOOK_RANKINGS) {
    const trained = (player: Player) => trainedOf(player, GetHeroTypeByToptenz(type));
    ranking(type, player => trained(player)?.power ?? 0, { entry: ({ player }) => ({ val2: trained(player)?.rank }) });
}

/** Players go by the strongest of their cards of a kind. */
const BEST_CARDS: Readonly<Record<number, number>> = {
    [RANK_TYPE.pets]: CARD_KIND.mercenary,
    [RANK_TYPE.godMercenaries]: CARD_KIND.godMercenary,
};
const powerOf = ({ role }: Player, card: Card) =>
    role ? cardAttr(card, CARD_ATTR.power) : plainPower(card.TypeID, cardAttr(card, CARD_ATTR.rank));
const bestCard = (player: Player, kind: number): Card | undefined =>
    cardsOfPlayer(player, kind).toSorted((a, b) => powerOf(player, b) - powerOf(player, a))[0];

for (const [type, kind] of Object.entries(BEST_CARDS))
    ranking(
        Number(type),
        player => {
            const card = bestCard(player, kind);
            return card ? powerOf(player, card) : 0;
        },
        { entry: ({ player }) => ({ val2: cardAttr(bestCard(player, kind)!, CARD_ATTR.rank) }) },
    );

// Cards by their scores, on each server and over both
for (const [own, shared, kind] of [
    [RANK_TYPE.petScores, RANK_TYPE.crossPetScores, CARD_KIND.mercenary],
    [RANK_TYPE.godScores, RANK_TYPE.crossGodScores, CARD_KIND.godMercenary],
])
    for (const type of [own, shared]) ranking(type, () => 0, { cards: player => cardsOfPlayer(player, kind), isShared: type === shared });

// Lists

const between = (first: number, last: number) => [Math.max(0, first), Math.min(last + 1, Math.max(0, first) + MAX_ENTRIES)] as const;

on(MsgCard2.CreateQueryRankInfo, (c, type, first, last, map) => {
    const list = rankListFor(c, type, map),
        ownId = rankings.get(type)?.entrant?.(c) ?? c.role.id,
        own = list.find(it => it.player.id === ownId),
        entries = list.slice(...between(first, last)).map(it => rankRecord(c, type, it));
    c.send(MsgCard2, 215, type, own ? own.place + 1 : 0, own?.value ?? 0, map, list.length, entries);
});

on(MsgVX3.QueryLastToptenzResultReq, (c, type) => {
    const list = lastRankList(c, type),
        own = list.find(it => it.player.id === c.role.id);
    c.send(
        MsgVX3,
        190,
        type,
        own ? own.place + 1 : 0,
        own?.value ?? 0,
        list.length,
        !!own,
        list.slice(0, MAX_ENTRIES).map(it => rankRecord(c, type, it)),
    );
});

const ownPlace = (c: Connection, list: readonly Placed[]) => list.findIndex(it => it.player.id === c.role.id);

on(MsgCard2.CreateMyPKRankPos, (c, type) => c.send(MsgCard2, 31, type, ownPlace(c, rankListFor(c, type)) + 1));

on(MsgCard2.CreateDetailTop, (c, type, first, last) => {
    const list = rankListFor(c, type),
        placed = ({ place, player, value }: Placed) => PlacedPlayer.of({ position: place, player: userInfo(c, player, { i64Val: value }) });
    const players = list.slice(...between(first, last)).map(placed);
    c.send(
        MsgCard2,
        192,
        TopPlayers.of({ rankType: type, total: list.length, ownPosition: ownPlace(c, list), whole: players.length, players }),
    );
});

function lookOf(type: number, placed: Placed, kinds: readonly number[]): ToptenzLookInfo {
    const { player } = placed,
        card = placed.card ?? (BEST_CARDS[type] && bestCard(player, BEST_CARDS[type])),
        look = lookInfo(player, kinds);
    if (!card) return look;
    look.flag = cardAttr(card, CARD_ATTR.variantLook);
    look.trainCards = [
        TraCardLookItem.of({
            cardType: card.mainType,
            typeId: card.TypeID,
            rankLev: cardAttr(card, CARD_ATTR.rank),
            soulLev: cardAttr(card, CARD_ATTR.soulLevel),
        }),
    ];
    return look;
}

on(MsgML2.QueryTrainCardLookReq, (c, type, first, last, kinds) => {
    const shown = rankList(c, type).slice(...between(first, last));
    c.send(
        MsgML2,
        17,
        type,
        Math.max(0, first),
        shown.map(it => lookOf(type, it, kinds.length ? kinds : GetCTypeArr(type))),
    );
});

// Worship

const OVERVIEW = [RANK_TYPE.power, RANK_TYPE.level, ...LOOK_RANKINGS, RANK_TYPE.pets, RANK_TYPE.godMercenaries];

tells(MsgML, 206, (_, tell) => tell(OVERVIEW));

/** Each ranking can be worshipped once a day, for a gift by the player's level. */
function worship(c: Connection, types: readonly number[]): void {
    const bits = types.map(type => RankTotalMgr.flagOf(type)).filter(bit => !BitTest(attr(c, ATTR.worshipped), bit)),
        gift = s_toptenz_worship.Ins.Query(attr(c, ATTR.level))?.gift_id;
    if (!bits.length || !gift) return;
    grant(c, giftOf(gift, bits.length), GAIN.toasts);
    setAttr(
        c,
        ATTR.worshipped,
        bits.reduce((all, bit) => BitSet(all, bit, true), attr(c, ATTR.worshipped)),
    );
}

on(MsgML.CreateToptenzWorshipReq, (c, type) =>
    worship(
        c,
        OVERVIEW.filter(it => it === type),
    ),
);
on(MsgML.CreateOneKeyWorshipReq, c => worship(c, OVERVIEW));
atNewDay(c => setAttr(c, ATTR.worshipped, 0));

command('leader [count]', (c, count = 1) => {
    const placeOf = (type: number, { id }: Player) => placeIn(c, type, id);
    const users = rankList(c, RANK_TYPE.power)
        .slice(0, Math.min(count, LEADERS))
        .map(({ place, player }) => {
            const pets = placeOf(RANK_TYPE.pets, player),
                gods = placeOf(RANK_TYPE.godMercenaries, player);
            return TopUserInfo.of({
                idUser: player.id,
                szName: player.name,
                battlePower: player.power,
                lookface: player.look,
                vip: player.vip,
                battlePowerToptenzPos: place,
                petToptenzPos: pets < LEADERS ? pets : -1,
                friendToptenzPos: gods < LEADERS ? gods : -1,
            });
        });
    c.send(MsgVX3, 191, users);
});
