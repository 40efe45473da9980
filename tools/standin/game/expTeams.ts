// The experience teams: up to three players who stay together.
import type { Realm } from './Realm';
import { serverState } from './state';

/** Player ids of each team, the leader's first. Change them in place. */
export const expTeams = serverState('expTeams', () => [] as number[][]);

/** Ids of a player's team, his own first; empty without one. */
export function expTeamOf(r: Realm, id: number): number[] {
    const team = expTeams(r).find(it => it.includes(id)) ?? [];
    return team.length ? [id, ...team.filter(it => it !== id)] : [];
}
