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
    draws: 120028, // draws of gods, each single one
    luckyBoxA: 116200, // spins of the lucky boxes
    luckyBoxB: 116201,
    firstRecharge: 160106,
    godTrialFloors: 160189,
    artifactPrivilege: 160223,
    friendBound: 200006,
    rechargeDays: 520001,
} as const;
