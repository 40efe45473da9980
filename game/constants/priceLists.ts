/** Purchases whose price rises: the lists of `s_sacrifice_price`, with what the first of a day costs, the second ... */
export const PRICE_LIST = {
    moneyExchange: 1,
    fastFight: 4,
    arenaReset: 5,
    warReset: 6,
    openingBossFight: 7,
    openingBossBonus: 8, // what each fight gives besides
    weeklyWarFight: 9,
    worldBossFight: 53,
    circleBossFight: 55,
    circleBossFight2: 56,
    robbery: 57,
    gloryFight: 60,
    escort: 61,
    trainingExchange: 65,
    treasureReset: 80,
    godTrialSweep: 82,
    petComprehension: 83, // by the level
    mineHour: 84,
    mineRobbery: 85,
    petDungeonFight: 86,
} as const;
