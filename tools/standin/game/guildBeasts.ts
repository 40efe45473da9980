import { BEASTS, isRecoveryTime, s_fb_levup } from '#late';
import type { Guild } from './guilds';
import type { Realm } from './Realm';
import { serverState } from './state';

interface Beasts {
    power: number;
    levels: number[];
    /** Health that each has lost. */
    wounds: number[];
    /** The day on which simulated members have prayed, and who did. */
    day: number;
    prayed: number[];
}

const kept = serverState('guildBeasts', () => ({}) as Record<number, Beasts>);

export const beastsOf = (r: Realm, guild: Guild): Beasts =>
    (kept(r)[guild.id] ??= { power: 0, levels: Array<number>(BEASTS).fill(1), wounds: Array<number>(BEASTS).fill(0), day: 0, prayed: [] });

/** Full health of a beast. @param type from 1 */
export const fullHealth = (r: Realm, guild: Guild, type: number): number =>
    s_fb_levup.Ins.Query(type, beastsOf(r, guild).levels[type - 1])?.hp_toplimit ?? 0;

export const healthOf = (r: Realm, guild: Guild, type: number): number =>
    Math.max(0, fullHealth(r, guild, type) - beastsOf(r, guild).wounds[type - 1]);

/** Beasts can be healed and raised now. */
export function mayCareForBeasts({ store: { clock } }: Realm): boolean {
    const { weekday, timeOfDay } = clock,
        minutes = Math.floor(timeOfDay / 60);
    return isRecoveryTime(weekday % 7, Math.floor(minutes / 60) * 10000 + (minutes % 60) * 100 + (timeOfDay % 60));
}

/** Heals a beast, or hurts it. */
export function changeHealth(r: Realm, guild: Guild, type: number, change: number): void {
    const { wounds } = beastsOf(r, guild);
    wounds[type - 1] = Math.min(Math.max(0, wounds[type - 1] - change), fullHealth(r, guild, type));
}
