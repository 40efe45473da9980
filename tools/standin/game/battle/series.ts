import type { s_map_item } from '#game';
import type { Connection } from '../Connection';
import { formationsInOrder } from '../lineups';
import type { Player } from '../players';
import { newSeed } from '../random';
import type { Realm } from '../Realm';
import { ruleOf } from './activities';
import { offerAward } from './awards';
import { countChallenge } from './challenges';
import { battleOn, makeBattle, type Battle, type Fighter } from './maker';
import { sendSeries } from './reports';
import { teamOfPlayer } from './teams';

/** A player's three teams in the order in which they fight. Simulated players divide their power among them. */
export function teamsOfTroop(player: Player, troop: number): Fighter[][] {
    return formationsInOrder(player, troop).map((type, _, types) => {
        const team = teamOfPlayer(player, type);
        return player.role ? team : team.map(it => ({ ...it, power: it.power / types.length }));
    });
}

/** Team against team, one after the other. */
export const fightInTurn = (r: Realm, teams: readonly Fighter[][], foes: readonly Fighter[][]): Battle[] =>
    teams.map((team, i) => makeBattle(team, foes[i], newSeed(r)));

export const isWonSeries = (battles: readonly Battle[]): boolean => battles.filter(it => it.isWon).length > battles.length / 2;

/** Sends each role's last series, until the server is restarted. */
const lastSeries = new WeakMap<Connection['role'], (award: number) => void>();

/** Several teams fight one after the other, each against foes of its own. The map is won with more than half of the battles. */
export function fightSeries(c: Connection, map: s_map_item, teams: readonly { team: Fighter[]; foes: Fighter[] }[]): void {
    const battles = teams.map(({ team, foes }) => battleOn(c, map, team, foes)),
        won = battles.filter(it => it.isWon).length,
        isWon = isWonSeries(battles),
        rounds = battles.reduce((sum, it) => sum + it.rounds, 0);
    countChallenge(c, map.activity_type);
    lastSeries.set(c.role, award => sendSeries(c, battles, 0, 0, award, 0, isWon ? won : 0));
    // The result of a lost series opens with an award too, an empty one.
    const award = offerAward(c, isWon ? { gains: ruleOf(map).gains(c, map, false), map: map.id, rounds } : { gains: [] });
    lastSeries.get(c.role)!(award);
}

/** Shows a role its last series again, which brings nothing. False without one. */
export function replaySeries(c: Connection): boolean {
    const send = lastSeries.get(c.role);
    send?.(offerAward(c, { gains: [] }));
    return !!send;
}
