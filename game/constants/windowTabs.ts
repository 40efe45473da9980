import { ITEM } from '#game';

// The tabs of windows that others open at one of them: `ui.openFor(WND.role, ROLE_TAB.wing)`.

export const ROLE_TAB = { hero: 1, mount: 3, wing: 4 } as const;
export const JOB_TAB = { transfer: 1, skills: 2, looks: 3 } as const;
export const WORKSHOP_TAB = { creation: 5, amulets: ITEM.firstAmulet, jewels: 7 } as const;
export const PVP_TAB = { arena: 1, glory: 2 } as const;
export const WAR_TAB = { war: 1, weekly: 2 } as const;
/** The daily activity maps; `first` opens the first tab that is there. */
export const COPY_TAB = { first: 1, materials: 2, petChallenge: 3, equipment: 4, trial: 5, personalBoss: 6 } as const;
/** The team activities; `supplyMap` takes a map to begin with. */
export const TEAM_TAB = { supply: 1, team: 2, gods: 3, supplyMap: 5, equipment: 6, senior: 7 } as const;
export const WORLD_MAP_TAB = { stages: 1, areaBosses: 2, worldBoss: 5, circleBoss: 7, circleBoss2: 8 } as const;
export const TUTOR_TAB = { tutor: 1, pupils: 2, applications: 3, suggestions: 4 } as const;
/** The experience ball, and the offline gains that a privilege adds. */
export const EXPERIENCE_BALL_TAB = { ball: 1, profit: 2 } as const;
/** The areas' bosses. */
export const BOSS_HALL_TAB = { personal: 1, people: 2 } as const;
/** The player's own formation, and who joins him in teams. */
export const FORMATION_TAB = { main: 1, team: 2 } as const;
export const GUILD_EXPERIENCE_TAB = { experience: 1, exchange: 2 } as const;
/** Rankings that also list what the places earn. */
export const RANKING_TAB = { ranking: 1, awards: 2 } as const;
export const GUILD_RACE_RANKING_TAB = { scores: 1, awards: 2, auction: 3 } as const;
/** The cards whose scores the rankings compare. */
export const CARD_RANKING = { gods: 1, pets: 2 } as const;
export const ARTIFACT_SHOP_TAB = { artifacts: 1, chips: 2 } as const;
/** The pages of the navigation windows. Each has tabs, in the order of `makeNavPages`, and opens at the first. */
export const NAV_PAGE = {
    wardrobe: 0,
    vipWelfare: 1,
    ringTasks: 2,
    looks: 3,
    liveness: 4,
    treasures: 5,
    guild: 6,
    drugs: 7,
    guildLiveness: 8,
    chapterTasks: 9,
    maids: 10,
    marriage: 11,
    marriagePackages: 12,
    weddingRing: 13,
} as const;
/** Tabs of these pages. */
export const TREASURE_TAB = { talisman: 1, godWeapon: 2, formation: 3, beast: 4, state: 5 } as const;
export const MAID_TAB = { maid: 1, warBook: 2, godSpear: 3, lineage: 4, specialArmour: 5 } as const;
export const RING_TASK_TAB = { monsters: 1, teamCopies: 2, seniorCopies: 3 } as const;
export const MARRIAGE_TAB = { couple: 1, shops: 2, copy: 3 } as const;

/** The hall of god mercenaries. */
export const GOD_HALL_TAB = { gods: 1, elementTotems: 2, kingTotems: 3 } as const;
export const TOTEM_TAB = { level: 1, star: 2 } as const;
export const HANDBOOK_TAB = { gods: 1, artifacts: 2 } as const;
/** The handbook of skills. */
export const SKILL_TAB = { talents: 1, amulets: 2, race: 3 } as const;
/** The tabs of a god mercenary's window. */
export const GOD_TAB = { info: 1, stars: 2, level: 3, equipment: 4, artifact: 5 } as const;
/** The pages of a card's window. */
export const CARD_PAGE = { rank: 1, soul: 2, skills: 3 } as const;
/** The rankings that the window of event rankings shows; the first three are draws of `DRAW_ACTIVITY`. */
export const EVENT_RANK = {
    eggs: 2,
    dice: 3,
    secondDice: 4,
    treasureDraw: 5,
    treasureWheel: 6,
    climb: 7,
    altar: 8,
    altarGuilds: 9,
    climbWeek: 10,
    secondClimb: 11,
} as const;
/** What the show of a promotion presents. */
export const PROMOTION = { rank: 1, soulLevel: 2, activeEquip: 3, heartSkill: 5, variation: 6, headRing: 7, petLook: 8 } as const;
export const PET_TAB = { training: 1, stars: 2, skills: 3, items: 4, equipment: 5 } as const;
/** The VIP ladders: one is climbed by playing, the other by recharging. */
export const VIP_TAB = { free: 1, paid: 2 } as const;
/** The markets, and the two pages without lots. */
export const AUCTION = { rules: 0, guild: 1, world: 2, personal: 3, fund: 4 } as const;
/** The draws whose rules one window shows. */
export const DRAW_RULES = { recruit: 1, petSearch: 2, wheel: 3 } as const;
/** What the conversion window sells. */
export const CONVERT = { money: 1, guildContribution: 2, training: 3, training2: 4, soulCoins: 5 } as const;

/** The king god's way: its shop, and the ladders. */
export const KING_WAY_TAB = { shop: 1, expedition: 2, fireTrial: 3, waterTrial: 4, woodTrial: 5, allGods: 6 } as const;
/** The tabs of both festivals; only the second has the sale. */
export const FESTIVAL_TAB = {
    index: 1,
    login: 2,
    recharge: 3,
    exchange: 4,
    lottery: 5,
    points: 6,
    exchange2: 7,
    points2: 8,
    drawRank: 9,
    rechargeTimes: 10,
    sale: 11,
} as const;

/** The pages of the welfare hall. */
export const HALL_TAB = {
    signIn: 1,
    monthCard: 3,
    giftCode: 4,
    notice: 5,
    updateNotice: 6,
    weekCard: 8,
    lifelongVipCard: 9,
    dailyGifts: 10,
    experienceReturn: 11,
    petCard: 12,
    fourTimesRecharge: 13,
    earnedCards: 14,
    treasureBox: 15,
    drawGoals: 16,
    openingGifts: 17,
    sevenDayRecharge: 18,
    godMercenaryGoals: 20,
    levelFund: 22,
    luckyTurntable: 23,
    vipWelfare: 25,
    guildWelfare: 26,
    jadePavilion: 28,
    callDiscounts: 32,
    artifactPrivilege: 33,
    minePrivilege: 34,
    rechargeCycle: 35,
    antiFraudNotice: 36,
    questionnaire: 38,
    weekCardPrivileges: 39,
    petWeekCard: 40,
    loginGifts: 41,
} as const;
