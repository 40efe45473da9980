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
