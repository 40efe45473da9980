import type { s_map_item } from '#game';
import type { Connection } from '../Connection';
import { ruleOf } from './activities';
import { offerAward } from './awards';
import { countChallenge } from './challenges';
import { makeBattle, type Fighter } from './maker';
import { sendSeries } from './reports';

/** Sends each role's last series, until the server is restarted. */
const lastSeries = new Map<number, (award: number) => void>();

/** Several teams fight one after the other, each against foes of its own. The map is won with more than half of the battles. */
export function fightSeries(c: Connection, map: s_map_item, teams: readonly { team: Fighter[]; foes: Fighter[] }[]): void {
    const battles = teams.map(({ team, foes }) => makeBattle(team, foes, Math.floor(c.random() * 2 ** 31), map.max_round || undefined)),
        won = battles.filter(it => it.isWon).length,
        isWon = won > battles.length / 2,
        rounds = battles.reduce((sum, it) => sum + it.rounds, 0);
    countChallenge(c, map.activity_type);
    lastSeries.set(c.role.id, award => sendSeries(c, battles, 0, 0, award, 0, isWon ? won : 0));
    // The result of a lost series opens with an award too, an empty one.
    const award = offerAward(c, isWon ? { gains: ruleOf(map).gains(c, map, false), map: map.id, rounds } : { gains: [] });
    lastSeries.get(c.role.id)!(award);
}

/** Shows a role its last series again, which brings nothing. False without one. */
export function replaySeries(c: Connection): boolean {
    const send = lastSeries.get(c.role.id);
    send?.(offerAward(c, { gains: [] }));
    return !!send;
}
