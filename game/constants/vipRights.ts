/** What a VIP level grants, by the rows of `s_vip_2`; most allow so many purchases a day. */
export const VIP_RIGHT = {
    payments: 0, // what was paid in all when the level is reached, in hundredths
    moneyExchanges: 1,
    arenaResets: 4,
    fastFights: 21,
    materialFights: 22,
    dayGift: 24, // the gift itself
    bossRevivals: 26,
    areaBossFights: 27,
    lotteryBoxResets: 28,
    guildTasksAtOnce: 29,
    taskResets: 30,
    warResets: 33,
    secondDailyPackage: 34,
    thirdDailyPackage: 35,
    fifthDailyPackage: 36,
    worldBossFights: 53,
    robberies: 61,
    betMultiplier: 71,
    guildEnvelopes: 72,
    auctionSales: 73, // premium money in a day
    artifactShopResets: 76,
    circleBossFights: 82,
    circleBossFights2: 83,
    channelGift: 85, // the gift itself
    petSkillLocks: 86,
    gloryFights: 88,
    escortFinish: 89, // at once and for nothing
    escorts: 90,
    trainingExchanges: 92,
    dockAtOnce: 94,
    rainShares: 97,
    envelopes: 99,
    godTrialShopResets: 100,
    experienceBall: 101, // in hundredths of a percent
    vieShopResets: 102,
    offlineGains: 105, // in hundredths of a percent
    soulCoinExchanges: 107,
    contendSweep: 111,
    mineShopResets: 112,
} as const;
