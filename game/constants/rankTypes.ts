/** The rankings, by the number that server and client call them by. Those of players against each other are PK types too. */
export const RANK_TYPE = {
    arena: 30,
    power: 32,
    level: 33,
    equipmentCopy: 49,
    /** The farthest stages. */
    stages: 47,
    /** Stars won in the pet challenge. */
    petStars: 50,
    wings: 51,
    mounts: 52,
    weapons: 53,
    talismans: 54,
    formations: 55,
    states: 56,
    beasts: 57,
    lineages: 58,
    pets: 59,
    godPoints: 141,
    petPoints: 142,
    jewels: 170,
    equipment: 171,
    runes: 173,
    // The server war, by level group
    serverWar1: 69,
    serverWar2: 71,
    serverWar3: 73,
    maids: 77,
    warBooks: 78,
    godSpears: 79,
    specialArmours: 80,
    guildBattle: 83,
    /** Points of the day in the draw events. */
    goldenEggs: 67,
    luckyWheel: 75,
    /** Steps on the dice boards. */
    dice: 88,
    secondDice: 90,
    // The weekly war, by group
    weekWar2: 85,
    weekWar3: 86,
    godTrial: 92,
    godMercenaries: 106,
    /** This week's scores on the altars. */
    vieBattle: 125,
    /** The same by guild. */
    vieGuilds: 126,
    // The glory ladders; the next ones are those of formation types 2 and 3
    glory: 111,
    // Scores of cards, over all servers and on the player's own
    crossPetScores: 120,
    petScores: 122,
    crossGodScores: 130,
    godScores: 132,
    rings: 172,
    /** Scores of the climb: its second run's, and those of a day and of a week in the first. */
    secondClimb: 147,
    climb: 174,
    climbWeek: 175,
    experienceTeams: 208,
    /** Guilds by their hunt points. */
    guildHunt: 188,
    /** Draws in the festival and in the carnival after a merge. */
    festivalDraws: 216,
    carnivalDraws: 217,
    mineDay: 218,
    mineWeek: 219,
    /** No ranking: the PK type of the mine's log. */
    mine: 1000,
    /** Damage to one map's boss; the request names the map. */
    mapBoss: 1000002,
    /** The same for a world boss. */
    worldBoss: 1000008,
    /** The god trial's season across servers. */
    godTrialSeason: 1000060,
    /** Players who have healed the beasts of their guild today. */
    guildHealings: 1000005,
    guildRace: 1000009,
    guildContend: 1000010,
} as const;

/** The rankings of the server war's groups. */
export const WAR_RANKINGS: readonly number[] = [RANK_TYPE.serverWar1, RANK_TYPE.serverWar2, RANK_TYPE.serverWar3];

/** Top types of battles against players. */
export const TOP_TYPE = {
    arena: 30,
    guildBattle: 83,
    weeklyWar: 85,
    weeklyWar2: 86,
    gloryWithBuff: 111,
    gloryLast: 113,
    vie: 124,
    mine: 1000,
} as const;
