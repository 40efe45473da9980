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
    lotteryBoxes: 66,
    ordination: 158,
    jobStages: 162,
    eliteCopies: 163,
    hunt: 165,
    elementTrials: 166,
    expedition: 167,
    advertisements: 173,
    seasonPass: 174,
    certification: 180,
    followed: 181,
    friendBound: 182,
    beastStars: 221,
    prayers: 905,
    prayerBox: 906,
    treasureDraws: 1598,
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

/** Types of goals (achievements) that several features name. Those of sharing are `SHARE_GOAL`. */
export const GOAL = {
    // The free gift of the day on the page of an offer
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
    rechargeCycleGift: 115020,
    monthlyRechargePageGift: 115021,
    petWeekPrivilegesGift: 115024,
    // The free gift of the day of each privilege card
    weekPrivilegeGift: 116000,
    monthPrivilegeGift: 116003,
    explorerGift: 116004,
    collectorGift: 116005,
    conquerorGift: 116006,
    navigatorGift: 116007,
    guardianGift: 116008,
    // Others
    loginGifts: 120051, // days of login, as the welfare hall counts them
    recruits: 113001, // gods recruited, as the welfare hall counts them
    materialCopies: 111000, // counted up to the day's attempts, which follow from the open maps
    draws: 120028, // draws of gods, each single one
    prayers: 110065, // to the guild's beasts, and the box for all of a day
    prayerBox: 110071,
    certified: 120092, // the player's real name
    lineRanks: 120300, // ranks of a growth line; its card kind is added
    luckyBoxA: 116200, // spins of the lucky boxes
    luckyBoxB: 116201,
    guildBattleWins: 120038,
    petFirstPass: 120068, // the map of the pet challenge
    petChapterStars: 128000, // of its first chapter; one more for each later one
    firstRecharge: 160106,
    godTrialFloors: 160189,
    artifactPrivilege: 160223,
    friendBound: 200006,
    rechargeDays: 520001,
} as const;
