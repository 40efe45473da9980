// Skills and attributes.

/** Role skills (id / 1000) that end at a lower level than the others. Not in use. */
export const LOWER_MAX_MAIN_SKILL_ARR: readonly number[] = [
    1008, 1009, 1010, 1011, 1012, 1013, 1108, 1109, 1110, 1111, 1112, 1113, 1208, 1209, 1210, 1211, 1212, 1213,
];
export const LOWER_MAX_MAIN_SKILL_LEV = 11; // not in use
export const MAX_MAIN_SKILL_LEV = 21; // not in use
export const MAX_SKILL_TALENT_LEV = 5;
/** Talent boxes of a god mercenary. */
export const GM_BOX_NUM = 8; // not in use
/** God mercenaries in a battle team. */
export const GM_BATTLE_MAX_NUM = 4;

/** Special attributes have a colour of their own and count apart. */
export function IsSpeAttr(attr: number): boolean {
    return attr >= 60 && attr <= 71 && attr !== 64 && attr !== 65;
}
