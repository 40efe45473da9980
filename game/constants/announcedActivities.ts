/**
 * Types of the activities that the server announces, as `BsnsSerInfoMgr` knows them. A shop that is only there at times has its
 * number of `SHOP` here too. Of what follows a merge of servers, this is the first merge's: `GetRealAct` gives the one that runs.
 */
export const ACTIVITY = {
    // Recharges
    firstRecharge: 618,
    secondFirstRecharge: 619,
    tierGift: 97,
    higherTierGift: 167,
    firstOneStepRecharge: 98, // 98 to 101: a single recharge pays at once
    lastOneStepRecharge: 101,
    firstFourTimes: 241, // 241 to 245: one recharge counts several times
    lastFourTimes: 245,
    threeDayRecharge: 271,
    sevenDayRecharge: 272,
    weekGift: 2518,
    higherWeekGift: 2519,
    dailyRechargeSteps: 10487,
    totalRecharge: 710,
    vipSeven: 609,
    vipEight: 610,

    // Packages and funds
    adventureChest: 700,
    heroChest: 701,
    kingChest: 702,
    adventureBonus: 10482,
    trainingBonus: 10483,
    godBonus: 10484,
    investmentFund: 96,
    secondInvestmentFund: 166,
    yearFund: 235,
    levelFund: 500, // 500 to 515
    timedLevelFund: 515,

    // A new server
    firstTier: 2030, // 2030 to 2033: goals of an event, in four tabs
    lastTier: 2033,
    firstServerGoal: 2110, // 2110 to 2225: all players reach them together
    lastServerGoal: 2225,
    openingUnlisted: 2506, // no menu lists it, and no dot counts it or what follows it
    openingBoss: 29001, // with a gift of the day
    newServerSeason: 273, // its steps are three seasons of the god trial

    // After a merge of servers
    mergeLogin: 146,
    mergeFund: 147,
    mergeGiftPacks: 148,
    mergeWingGoals: 149, // 149 to 160: goals for each kind of card
    lastMergeGoals: 160,
    mergeBossScore: 161,
    mergeExchange: 162,
    mergeWheel: 163,
    mergeArena: 176,
    mergeRankAwards: 196,
    mergeFestivalTotal: 236,
    mergeRechargeTotal: 281,
    mergeSpending: 2272,
    mergeDailyRecharge: 10464,

    // The guild's welfare; the festival's shops have the first three numbers as well
    guildContribution: 168,
    guildPrayers: 169,
    guildWorship: 170,
    guildOwnGoals: 10471,
    guildSharedGoals: 10472,

    // Others
    marriageDiscount: 285, // on the packages
    recruitDiscount: 302,
    jadePavilion: 612,
    rechargeBox: 613,
    secondRechargeBox: 614,
    godMercenary: 741,
    festivalLogin: 743,
    festival: 744,
    firstTasks: 746, // 746 to 748, in turn
    petDungeon: 749,
    ordination: 2515,
    questionnaire: 2516,
    invitation: 8000,
    yearBoss: 10470,
    treasureWheelRanking: 10473,
} as const;

/** Kinds of pages that show these activities: `tbl` of `bus_list_ser`. */
export const ACTIVITY_PAGE = { own: 1, steps: 2, twoTargets: 3, settledDaily: 4, shop: 6 } as const;

/** How far the player has come in an activity, as the registry's `GetStatus` tells it; `reached` can't be claimed yet. */
export const ACTIVITY_STATE = { unknown: -1, inProgress: 1, toClaim: 2, reached: 3, claimed: 4 } as const;
