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
/** The keys of `ExpTeamFlag`. */
export const EXP_TEAM_DOT = { invitation: 1, speedUp: 2, chat: 3, roll: 4, limitSkill: 6 } as const;
/** The keys of `GodsExploreFlag`: anything to do for tasks, one to take on, a level to raise, a privilege's gift. */
export const VOYAGE_DOT = { tasks: 0, newTask: 1, levelUp: 2, privilege: 3 } as const;
/** The keys of `HuntBossFlag`. */
export const HUNT_DOT = { award: 1, fight: 2 } as const;
