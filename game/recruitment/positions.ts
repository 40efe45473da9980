/** Battle positions of a formation, and its pets: one fights, the others wait. */
export const MAX_BATTLE_POS = 10;
export const PET_POS_MAX_WAIT_NUM = 4;
export const PET_POS_MAX_NUM = PET_POS_MAX_WAIT_NUM + 1;
