// What opens features, and with them their red dots: team levels unless said otherwise, and switches (0 hides a feature).

// Red dots

export const FLAG_OPEN_LEV = 1;
/** Chapters of the new-player guide that announce opened systems. */
export const ENABLE_NEW_USER_GUIDE_CHAPTERS: readonly number[] = [3100000, 100002, 100003, 100004];
/** Levels that a god mercenary's rank must lie behind the player's before its red dot shows. */
export const FLAG_SHOW_MERCENARY_LEV = 1;
export const RANK_ACH_MIN_RANK_LEV = 1;

// Switches

export const ENABLE_JEWEL: number = 1;
export const ENABLE_SHEN_CHONG_CI_BAO: number = 0; // chapter task awards
export const ENABLE_TREASURE_MAP_ACH: number = 0;
export const ENABLE_YAOSAI: number = 0; // dock
export const GM_OPEN: boolean = true; // god mercenaries
export const IS_KFZ_OPENED: boolean = true; // war across servers

// Levels

export const GOD_MER_OPEN_LEV = 7;
export const GOD_MER_RES_OPEN_LEV = 30; // recruiting
export const OPEN_MER_SEVEN_LEV = 45;
export const GOD_MER_ALTAR_OPEN_VIP = 4; // VIP level
export const OFFLINE_PRIVILEGE_VIP = 3; // VIP level: gains while signed out are higher
export const PET_OPN_LEV = 36;
export const EQUIP_COPY_OPN_LEV = 25;
export const TEAM_OPN_LEV = 55;
export const ROLE_EQUIP_ENHANCE_OPEN_LEV = 65;
export const TITLE_OPEN_LEV = 52;
export const RING_OPN_LEV = 60;
/** Active equipment of kind 1 and 2. */
export const SOUL_OPN_LEV = 30;
export const SHEN_OPN_LEV = 75;
export const PETCARDLEV = 80;
export const BOAT_OPEN_LEV = 40;
export const MAINCITY_SECOND_BATCH_SHOW_LEV = 20;
/** Offers of battle positions for pets and for god mercenaries, and the open day of their red dots. */
export const BTL_POS_ACT_SHOW_LEV: readonly number[] = [46, 60];
export const BUY_PET_POS_OPEN_DAY = 4;
export const BUY_GM_POS_OPEN_DAY = 2;

/** Systems of `s_sys_open_limit`. */
export const SYSTEM = {
    godWeapon: 1,
    formation: 2,
    state: 3,
    attributeDrug: 4,
    warBook: 5,
    godSpear: 6,
    specialArmour: 7,
    wing: 8,
    beast: 10,
    lineage: 11,
    godEquipment: 12,
    artifactCompose: 17,
    maid: 20,
    serverWideShop: 22,
    artifactShop: 23,
    teamRing: 24,
    monsterRing: 25,
    mount: 26,
    talisman: 27,
    headRank: 28,
    spirit: 30,
    drug: 31,
    godArtifacts: 33,
    jewels: 34,
    petChallenge: 35,
    handbooks: 36,
    wardrobe: 39,
    godPk: 40,
    fetters: 53,
    petPark: 54,
    totalRank: 55,
    cardPointRank: 56,
    crossCardRank: 68,
    equipmentCreation: 59,
    amulets: 60,
    jobTransfer: 61,
    petAwakening: 62,
    treasureMap: 63,
    dailyActivity: 65,
    experienceBall: 66,
    teamInvitation: 78,
    chipPk: 79,
    levelFund: 67,
    eliteCopy: 69,
    artifactPrivilege: 70,
    timedActivities: 71,
    elementTotems: 74,
    kingTotems: 75,
    escort: 72,
    escortRob: 73,
    exploration: 76,
    petEquipment: 85,
    petEquipmentShop: 86,
} as const;
