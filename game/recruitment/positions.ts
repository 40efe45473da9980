/** Battle positions of a formation, and its pets: one fights, the others wait. */
export const MAX_BATTLE_POS = 10;
/** Positions of god mercenaries among them. */
export const MAX_GM_BATTLE_POS = 8;
/** From this quality on a god mercenary is a god king. */
export const GOD_KING_QUALITY = 8;
export const PET_POS_MAX_WAIT_NUM = 4;
export const PET_POS_MAX_NUM = PET_POS_MAX_WAIT_NUM + 1;
