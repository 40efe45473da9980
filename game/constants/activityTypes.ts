/** Activity types of maps. A battle's kind (`EType`) is its map's type, or one of those that only battles have. */
export const ACT_TYPE = {
    stage: 1,
    stageBoss: 2, // the chain of the stages' bosses
    materialCopy: 3,
    personalBoss: 4,
    areaBoss: 6,
    expBoss: 7,
    petChallenge: 8,
    arena: 9,
    equipmentCopy: 10,
    teamCopy: 11,
    guildCopy: 16,
    guildCollectTask: 17,
    guildKillTask: 18,
    guildMap: 19,
    guildMapBoss: 20,
    supplyCopy: 21,
    serverWar: 22,
    eightDayBoss: 23,
    guildBattle: 24,
    weekendServerWar: 25,
    guideCollect: 28,
    guideTarget: 29, // a boss that stands on a map of the guide
    guidePerson: 30,
    guideStage: 31,
    guideTeam: 32,
    festivalCopy: 33,
    vieGuard: 41,
    activityBoss: 52,
    worldBoss: 53,
    circleBoss: 55,
    circleBoss2: 56,
    shipDart: 57,
    dartRob: 58,
    seniorTeamCopy: 59,
    godTrial: 60,
    marriageCopy: 61,
    fireTrial: 62,
    waterTrial: 63,
    woodTrial: 64,
    climbing: 68,
    gloryFight: 69,
    treasureMap: 80,
    mineMap: 81,
    treasureTask: 83,
    guideBoss: 86, // the chain of the guide's bosses
    eliteCopy: 87,
    expedition: 88,
    guildRace: 89,
    chipFight: 90,
    chipRetake: 91,
    contendLadder: 92,
    contendFort: 93,
    mineFight: 94,
    petDungeon: 95,
    bossHelp: 96,
    dartRefresh: 100, // of the escort's cart
    petCatch: 101,
    yearBoss: 102,
    marriageTransfer: 103, // of experience; counted like fights, but on no map
} as const;

export const ELEMENT_TRIAL_TYPES: readonly number[] = [ACT_TYPE.fireTrial, ACT_TYPE.waterTrial, ACT_TYPE.woodTrial];
/** All towers of the god trial. */
export const TOWER_TYPES: readonly number[] = [ACT_TYPE.godTrial, ...ELEMENT_TRIAL_TYPES];
export const GOD_COPY_TYPES: readonly number[] = [38, 39, 40];

/** Maps on which the team walks and fights by itself. */
export function isStageType(type: number | undefined): boolean {
    return type === ACT_TYPE.stage || type === ACT_TYPE.guideStage;
}

export function isBossChainType(type: number | undefined): boolean {
    return type === ACT_TYPE.stageBoss || type === ACT_TYPE.guideBoss;
}
