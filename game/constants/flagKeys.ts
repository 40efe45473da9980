/** Keys of the guild's red dot. */
export const GUILD_DOT = {
    applications: 1,
    /** A worship is left, or a box can be opened. */
    hall: 2,
    /** Items bring experience. */
    experience: 3,
    skills: 4,
    /** The shop's refresh can be paid. */
    shop: 5,
    /** What lights the guild's building in the city. */
    city: 6,
    /** An award of the guild battle waits. */
    battle: 7,
} as const;

/** Second keys of `ActiveSysFlag`; `guildRewards` stands in place of a track. */
export const LIVENESS_DOT = { tasksLeft: 1, levelUp: 2, guildRewards: 10000 } as const;
/** The first key of `GodMerTotalFlag`. */
export const GOD_HALL_DOT = { gods: 1, totemLevel: 2, totemStar: 3 } as const;
/** The only key of `SendGMFlag`. */
export const GIFT_GOD_DOT = 2;
/** The keys of `HuntBossFlag`. */
export const HUNT_DOT = { award: 1, fight: 2 } as const;
