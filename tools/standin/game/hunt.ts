// The points of the guilds' hunt, which begins anew each Monday.
import { DAY_SECONDS, HOUR_SECONDS, HUNT_BOSS_OPEN_LEV } from '#game';
import { personOf } from './people';
import type { Realm } from './Realm';
import { serverState } from './state';

/** Hours from Monday to Saturday, 22:00. */
const HUNT_HOURS = 6 * 24 - 2;
/** What the laziest simulated player earns in an hour, and what each of five kinds earns more. */
const PACE = { least: 0.4, step: 0.4, kinds: 5 };

const kept = serverState('guildHunt', () => ({ week: 0, points: {} as Record<number, number> }));

function pointsOfWeek(r: Realm): Record<number, number> {
    const state = kept(r),
        { week } = r.store.clock;
    if (state.week !== week) Object.assign(state, { week, points: {} });
    return state.points;
}

const hoursOfWeek = (r: Realm) => ((r.store.clock.weekday - 1) * DAY_SECONDS + r.store.clock.timeOfDay) / HOUR_SECONDS;

/** A member's points of this week; those of simulated players follow from the time. Small guilds don't hunt. */
export function huntPointsOf(r: Realm, guild: { level: number }, player: number): number {
    if (guild.level < HUNT_BOSS_OPEN_LEV) return 0;
    if (!personOf(player)) return pointsOfWeek(r)[player] ?? 0;
    return Math.floor(Math.min(HUNT_HOURS, hoursOfWeek(r)) * (PACE.least + PACE.step * (player % PACE.kinds)));
}

/** Once the week's awards are paid, no more points come. */
export function addHuntPoints(r: Realm, player: number, points: number): void {
    if (hoursOfWeek(r) >= HUNT_HOURS) return;
    const all = pointsOfWeek(r);
    all[player] = (all[player] ?? 0) + points;
}

export const huntPointsOfGuild = (r: Realm, guild: { level: number; members: { id: number }[] }): number =>
    guild.members.reduce((sum, { id }) => sum + huntPointsOf(r, guild, id), 0);
