// The rankings of each server. A feature only says what its ranking goes by; places, lists and awards follow.
import { s_pk_daypos_award } from '#late';
import { giftOf } from './items';
import { sendMail } from './mail';
import { playersOn, type Player } from './players';
import { SERVERS, type Realm } from './Realm';

export interface Ranking {
    /** What a player, real (`player.role`) or simulated, is ranked by. Nobody with 0 is listed. */
    value: (player: Player, r: Realm) => number;
    /** All servers share it. */
    isShared?: boolean;
    /** How many places are listed. */
    places?: number;
}

export interface Placed {
    /** From 0. */
    place: number;
    player: Player;
    value: number;
}

const PLACES = 100;

export const rankings = new Map<number, Ranking>();

/** Registers a ranking by its type: `ranking(33, player => player.level)`. */
export function ranking(type: number, value: Ranking['value'], more: Omit<Ranking, 'value'> = {}): void {
    if (rankings.has(type)) throw new Error(`Ranking ${type} is registered twice`);
    rankings.set(type, { value, ...more });
}

/** A ranking as it stands, the best first; empty for an unknown type. Equal values go by the players' ids. */
export function rankList(r: Realm, type: number): Placed[] {
    const { value: valueOf = () => 0, isShared = false, places = PLACES } = rankings.get(type) ?? {};
    return (isShared ? SERVERS.map(it => it.id) : [r.serverId])
        .flatMap(server => playersOn(r, server))
        .map(player => ({ player, value: valueOf(player, r) }))
        .filter(it => it.value > 0)
        .sort((a, b) => b.value - a.value || a.player.id - b.player.id)
        .slice(0, places)
        .map((it, place) => ({ ...it, place }));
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

/** Mails all who are listed what their places earn: `daily('24:00', r => payRankAwards(r, 93, '排名獎勵'))`. */
export function payRankAwards(r: Realm, type: number, title: string, text = title, set = 0): void {
    for (const { place, player, value } of rankList(r, type)) {
        const gift = player.role && player.server === r.serverId && rankGift(type, place, value, set);
        if (gift) sendMail(r, player.id, title, text, giftOf(gift));
    }
}
