import type { s_map_item } from '#game';
import type { Connection } from '../Connection';
import { useTeamSkill } from '../expTeams';
import type { Fighter } from './maker';

/** The team with what helps it on a map: a skill of the experience team. Call it once for a battle that is about to begin. */
export function aided(c: Connection, map: s_map_item, team: Fighter[]): Fighter[] {
    const bonus = useTeamSkill(c, map.activity_type);
    return bonus ? team.map(it => ({ ...it, power: it.power * (1 + bonus / 10000) })) : team;
}
