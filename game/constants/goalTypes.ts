/**
 * Categories of goals (achievements), each of them a list in some window. A goal's id is its category × 10000 and its place there.
 * Those of the climb are `CLIMB_GOALS`.
 */
export const GOAL_CATEGORY = {
    tasks: 1, // not claimed: that would hide them from other tasks of their type
    bosses: 12, // boss wins
    vipLevels: 17,
    godTasks: 19,
    petChapters: 22, // stars in the chapters of the pet challenge
    draws: 28,
    guildTasks: 30,
    guildRewards: 31,
    tutorTasks: 36,
    guildBattles: 38,
    ranks: 42,
    godTrial: 43,
    chapters: 44, // claimed before a chapter's own award
    luckyWheelGift: 46,
    threeDaysGift: 48,
    sevenDaysGift: 49,
    godLogins: 51,
    recruits: 52,
    treasureMap: 57,
    dailyGifts: 58, // the free gift of the day on the page of an offer
    privileges: 59,
    recharge: 63,
    jobStageTerms: 65, // what a job's next stage asks for
    lotteryBoxes: 66,
    luckyBoxes: 156,
    ordination: 158,
    jobStages: 162,
    eliteCopies: 163,
    hunt: 165,
    elementTrials: 166,
    expedition: 167,
    advertisements: 173,
    seasonPass: 174,
    guildExchange: 175,
    certification: 180,
    followed: 181,
    friendBound: 182,
    teamGift: 183,
    beastStars: 221,
    prayers: 905,
    prayerBox: 906,
    power: 999,
    treasureDraws: 1598,
    fraudNotice: 1602,
    reported: 1603, // by the client
    recruitUnlocks: 1612,
} as const;

/** Categories of each day's goals. The first two are tabs of the daily activity, as are the rings of monsters and team copies. */
export const DAILY_CATEGORY = { tasks: 53, growth: 54, chests: 56, loginDays: 15, signInDays: 34, online: 160, loops: 64 } as const;

/** Categories of the ring tasks, which start anew every day. */
export const RING = { monsters: 20, teamCopies: 23, seniorCopies: 25 } as const;

/** Categories of shares and invitations. */
export const SHARE_CATEGORY = {
    dailyShare: 26,
    allDailyShares: 27,
    cards: 35,
    firstShare: 150,
    brandInvited: 151,
    shares: 152,
    profileAndDesktop: 153,
    subscribed: 154,
    invited: 168,
    brandShares: 176,
    brandGifts: 177,
} as const;

// Types of goals: what is counted. Most deeds count for several, as each list begins anew at another time.

/** Types that tasks ask for. Nobody claims them: that would hide them from the next task. */
export const TASK_GOAL = {
    level: 1, // of the team
    stage: 2, // the stage reached, by its map
    stageBoss: 3, // the last one beaten, by his map
    pets: 5, // owned
    power: 6,
    gods: 7, // owned
    purchases: 8,
    stageBosses: 9, // also those of the guide's maps
    guideSteps: 10, // 10 × chapter + 1 for a win, + 2 for its boss
    piecesWorn: 11,
    skillLevels: 12,
    godsPlaced: 13,
    composed: 14, // equipment
    recruits: 15,
    wingRank: 16,
    mountRank: 17,
    petRank: 18,
    givenGod: 19,
    guildGathering: 20,
    guildMonsters: 21,
    treasureGuards: 22,
    roleRank: 23,
} as const;

/** Types of each day's goals. */
export const DAILY_GOAL = {
    points: 111601, // of the daily activity
    loginDays: 400004,
    signInDays: 400005,
    onlineSeconds: 110043,
    login: 111001,
    stageBosses: 111002,
    enhancements: 111003,
    wins: 111004,
    onlineMinutes: 111005,
    composed: 111006,
    skillLevels: 111007,
    recruits: 111011,
    purchases: 111021,
    materialCopies: 111101,
    escorts: 111102,
    areaBosses: 111103,
    guildWorship: 111201,
    guildCopies: 111202,
} as const;

/** Types of the ring tasks. */
export const RING_GOAL = { monsters: 120020, teamCopies: 120023, seniorCopies: 120025 } as const;

/** Types of the activities that come again and again. */
export const LOOP_GOAL = { wins: 30, bosses: 31, recruits: 32, enhancePackage: 33, recruitPackage: 34, godPackage: 35 } as const;

/** Types of the season pass, which count for a day, a week or a month. */
export const SEASON_GOAL = {
    dayLogin: 1001,
    dayWins: 1002,
    weekBosses: 1003,
    weekRecruits: 1004,
    monthLevels: 1005,
    dayEnhancements: 1006,
    dayPurchases: 1007,
    weekEnhancements: 1008,
    monthLogins: 1009,
    monthBosses: 1010,
    monthSpending: 1011, // premium money
} as const;

/** Types of the daily tasks that tutors have for their pupils. */
export const PUPIL_GOAL = {
    login: 114000,
    bosses: 114010,
    enhancements: 114013,
    recruits: 114014,
    materialCopies: 114015,
    purchases: 114017,
} as const;

/** Types of sharing and of the platform's rewards. */
export const SHARE_GOAL = {
    shares: 110083,
    brandShares: 110118,
    brandGifts: 110119,
    allDailyShares: 120103,
    dailyShare: 120104,
    menuShare: 120105,
    firstShare: 120600,
    invited: 200000,
    authorised: 200001,
    onDesktop: 200002,
    subscribed: 200003,
    followed: 200005,
    brandInvited: 200007,
} as const;

/** All other types of goals. */
export const GOAL = {
    // The free gift of the day on the page of an offer
    ordinationGift: 110106,
    artifactDailyGift: 110113,
    bonusPackagesGift: 115002,
    threePackagesGift: 115003,
    luckyWheelGift: 115005,
    threeDaysGift: 115007,
    sevenDaysGift: 115008,
    luckyCatGift: 115009,
    openingBossGift: 115010,
    investmentFundGift: 115011,
    levelFundGift: 115012,
    limitedPackagesGift: 115013,
    dailyRechargeGift: 115014,
    earnedCardsGift: 115015,
    dailyRechargePageGift: 115016,
    weekPrivilegesGift: 115017,
    mainLineGift: 115018,
    festivalGift: 115019,
    rechargeCycleGift: 115020,
    monthlyRechargePageGift: 115021,
    mineGift: 115023,
    petWeekPrivilegesGift: 115024,
    vipGift: 115030,
    superVipGift: 115031,
    // The free gift of the day of each privilege card
    weekPrivilegeGift: 116000,
    petPrivilegeGift: 116001,
    plainMonthPrivilegeGift: 116002,
    monthPrivilegeGift: 116003,
    explorerGift: 116004,
    collectorGift: 116005,
    conquerorGift: 116006,
    navigatorGift: 116007,
    guardianGift: 116008,
    // What was paid
    recharged: 120089, // whole dollars
    firstRecharge: 160106,
    rechargeDays: 520001,
    secondRecruitOrder: 160190, // cents, which open the order early
    thirdRecruitOrder: 160191,
    artifactPrivilege: 160223,
    minePrivilege: 160228,
    firstPrivilegeDay: 143000, // the number of the privilege card is added
    // Draws
    recruits: 113001, // gods recruited, as the welfare hall counts them
    draws: 120028, // draws of gods, each single one
    lotteryBoxes: 110070,
    treasureDraws: 110091, // of the first kind; one more for each later one
    luckyBoxA: 116200, // spins of the lucky boxes
    luckyBoxB: 116201,
    // Scores of the climb: of its first run, and of each day of the second one
    climb: 110090,
    mondayClimb: 110114,
    wednesdayClimb: 110115,
    fridayClimb: 110116,
    sundayClimb: 110117,
    // Fights and copies
    bossWins: 120057, // never claimed
    materialCopies: 111000, // counted up to the day's attempts, which follow from the open maps
    petFirstPass: 120068, // the map of the pet challenge
    petChapterStars: 128000, // of its first chapter; one more for each later one
    eliteFloors: 155000,
    fireTrialFloors: 155001,
    waterTrialFloors: 155002,
    woodTrialFloors: 155003,
    expeditionFloors: 155004,
    godTrialFloors: 160189,
    treasureTasks: 120060,
    huntPoints: 190003,
    // In the guild
    prayers: 110065, // to its beasts, and the box for all of a day
    prayerBox: 110071,
    guildActivity: 120031, // of all members
    guildBattleWins: 120038,
    guildExchange: 200101, // of the first item; one more for each later one
    // Growth
    jobStage: 120045,
    jobStageGifts: 160199, // the same, with the gift of each stage
    vipLevel: 120059,
    power: 120999,
    chapters: 120200, // the first one is finished; one more for each later one
    lineRanks: 120300, // ranks of a growth line; its card kind is added
    godsEarned: 154000, // the god's number in the ordination is added
    petStars: 221000, // stars and extra stars of the first pet with goals for them; one more for each later one
    // Others
    loginGifts: 120051, // days of login, as the welfare hall counts them
    advertisements: 110400,
    certified: 120092, // the player's real name
    friendBound: 200006,
    teamGift: 200004, // for an invited player
    autoBoss: 160138, // the player has switched it on
    biographyRead: 160151, // its prompt
    fraudNotice: 160226,
} as const;
