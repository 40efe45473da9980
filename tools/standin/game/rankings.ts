// The rankings of each server. A feature only says what its ranking goes by; places, lists and awards follow.
import { CARD_ATTR, s_card } from '#game';
import { RankDataInfo, s_pk_daypos_award } from '#late';
import { cardAttr, cardName, cardsOfKind, firstAttrs, knownRank, scoresOf, type Card } from './cards';
import { giftOf, type Amount } from './items';
import { sendMail } from './mail';
import type { Connection } from './Connection';
import { findPlayer, playersOn, type Player } from './players';
import { SERVERS, type Realm } from './Realm';
import { Registry } from './Registry';
import { serverState } from './state';

export interface Ranking {
    /** What a player, real (`player.role`) or simulated, is ranked by. Nobody with 0 is listed. */
    value: (player: Player, r: Realm, map: number) => number;
    /** In a ranking of cards: those of a player, each of which has a place of its own. `value` then isn't asked. */
    cards?: (player: Player) => Card[];
    /** What the entries of its list tell beside name, level, power and value. */
    entry?: (placed: Placed, r: Realm) => Partial<RankDataInfo>;
    /** The id whose entry is the player's own, if not he is ranked but his guild. */
    entrant?: (c: Connection) => number;
    /** Which players a player is shown, if not all. Places count among them. */
    among?: (c: Connection, player: Player) => boolean;
    /** All servers share it. */
    isShared?: boolean;
    /** How many places are listed. */
    places?: number;
    /** A player without a place, but with the least value of the last bracket, gets its gift for taking part. */
    paysTakingPart?: boolean;
    /** A player who is listed without having done anything for it earns nothing. */
    hasEarned?: (c: Connection) => boolean;
}

export interface Placed {
    /** From 0. */
    place: number;
    player: Player;
    value: number;
    card?: Card;
}

const PLACES = 100;

export const rankings = new Registry<number, Ranking>(type => `The ranking ${type} is given twice`);

/** Registers a ranking by its type: `ranking(33, player => player.level)`. */
export function ranking(type: number, value: Ranking['value'], more: Omit<Ranking, 'value'> = {}): void {
    rankings.set(type, { value, ...more });
}

/** A ranking as it stands, the best first; empty for an unknown type. Equal values go by the players' ids. @param map whose boss it is about */
export const rankList = (r: Realm, type: number, map = 0): Placed[] => ranked(r, type, map).slice(0, placesOf(type));

const placesOf = (type: number) => rankings.get(type)?.places ?? PLACES;

/** The players by their values, also those who aren't listed. */
function ranked(r: Realm, type: number, map = 0): Placed[] {
    const { value: valueOf = () => 0, cards, isShared = false } = rankings.get(type) ?? {};
    return (isShared ? SERVERS.map(it => it.id) : [r.serverId])
        .flatMap(server => playersOn(r, server))
        .flatMap((player): Omit<Placed, 'place'>[] =>
            cards
                ? cards(player).map(card => ({ player, card, value: cardAttr(card, CARD_ATTR.score) }))
                : [{ player, value: valueOf(player, r, map) }],
        )
        .filter(it => it.value > 0)
        .sort((a, b) => b.value - a.value || a.player.id - b.player.id)
        .map((it, place) => ({ ...it, place }));
}

/** A ranking as a player is shown it. */
export function rankListFor(c: Connection, type: number, map = 0): Placed[] {
    const { among } = rankings.get(type) ?? {},
        all = rankList(c, type, map);
    return among ? all.filter(it => among(c, it.player)).map((it, place) => ({ ...it, place })) : all;
}

/** A place as the client's rank lists have it. */
export function rankRecord(r: Realm, type: number, placed: Placed): RankDataInfo {
    const { place, player, value, card } = placed,
        { id, level, look, power, vip, server, name } = player;
    return RankDataInfo.of({
        pos: place + 1,
        id,
        lev: level,
        val: value,
        lookface: look,
        i64BattlePower: power,
        vip,
        u32GsId: server,
        name,
        ...(card && { name: cardName(card), extName: name, extVal: card.ID, val2: cardAttr(card, CARD_ATTR.rank) }),
        ...rankings.get(type)?.entry?.(placed, r),
    });
}

/** Simulated players' cards have a star for so many levels. */
const LEVELS_PER_SOUL = 40;
const made: Record<number, Card[]> = {};

/** A player's cards of a kind: a real one's all, a simulated one's those of his team. */
export function cardsOfPlayer(player: Player, kind: number): Card[] {
    const { role, id, cards, level } = player;
    if (role) return cardsOfKind(role, kind);
    made[id] ??= cards.filter(Boolean).map((TypeID, i) => {
        const card: Card = { ID: id * 10 + i, TypeID, mainType: s_card.Ins.Query(TypeID)!.mainType, ...firstAttrs(TypeID) };
        card[CARD_ATTR.rank] = knownRank(card, level);
        card[CARD_ATTR.soulLevel] = Math.max(card[CARD_ATTR.soulLevel] ?? 0, Math.floor(level / LEVELS_PER_SOUL));
        card[CARD_ATTR.score] = Object.values(scoresOf(card)).reduce((sum, it) => sum + it);
        return card;
    });
    return made[id].filter(card => card.mainType === kind);
}

/** A player's place from 0; -1 when he isn't listed. */
export function placeIn(r: Realm, type: number, id: number): number {
    return rankList(r, type).findIndex(it => it.player.id === id);
}

/** The gift that `s_pk_daypos_award` has for a place, from 0, in a set of awards; 0 for none. A value that is too low earns a lower bracket. */
export function rankGift(type: number, place: number, value = Infinity, set = 0): number {
    const brackets = s_pk_daypos_award.Ins.getYearRankDic(type, set);
    return brackets.find(it => place >= 0 && place < it.low_pos && value >= it.min_cost)?.gift ?? 0;
}

/** By ranking: players and their values when the last period ended. */
const lastPeriods = serverState('lastRankings', () => ({}) as Record<number, [player: number, value: number][]>);

/** A period of a ranking ends: its list is kept until the next one does. */
export function closePeriod(r: Realm, type: number): void {
    lastPeriods(r)[type] = rankList(r, type).map(({ player, value }) => [player.id, value]);
}

/** How a ranking stood at the end of its last period. */
export function lastRankList(r: Realm, type: number): Placed[] {
    return (lastPeriods(r)[type] ?? []).flatMap(([id, value], place) => {
        const player = findPlayer(r, id);
        return player ? { place, player, value } : [];
    });
}

/**
 * Mails all who are listed, or took part, what they earn: `daily('24:00', r => payRankAwards(r, 93, '抽獎排行', '今日的抽獎'))`.
 * @param contest what it was about, as the mail says it with the place
 * @param extras by the place, from 0
 */
export function payRankAwards(
    r: Realm,
    type: number,
    title: string,
    contest: string,
    set = 0,
    extras: (place: number) => readonly Amount[] = () => [],
): void {
    const { paysTakingPart, hasEarned = () => true } = rankings.get(type) ?? {};
    for (const { place, player, value } of ranked(r, type)) {
        if (!player.role || player.server !== r.serverId || !hasEarned(player.role)) continue;
        const isListed = place < placesOf(type),
            gift = isListed
                ? rankGift(type, place, value, set)
                : paysTakingPart && s_pk_daypos_award.Ins.giftForTakingPart(type, value, set),
            text = isListed ? `恭喜你在${contest}中名列第${place + 1}名！` : `感謝你參加${contest}！`;
        if (gift) sendMail(r, player.id, title, text, [...giftOf(gift), ...extras(place)]);
    }
}
