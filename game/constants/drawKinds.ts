/** What was drawn, as a draw's reply names it. */
export const DRAW = {
    grant: 0, // no draw: a plain award
    recruitMany: 1,
    recruitOne: 2,
    fateTen: 3,
    fateOne: 4,
    petParkOne: 6,
    petParkTen: 7,
    petParkFifty: 8,
    sealOne: 9,
    sealTen: 10,
    sealFifty: 11,
    luckyBox: 12,
    recruitThirty: 13,
    altar: 14,
    festival: 15,
    festivalAtOnce: 16,
    swjl: 17,
    swjlAtOnce: 18,
    treasureOne: 19,
    treasureTen: 20,
    treasureFifty: 21,
} as const;
