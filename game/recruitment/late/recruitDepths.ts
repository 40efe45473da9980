/** The halls lie behind every pop-up of other features, and in front of the god mercenaries' own windows. */
const at = (depth: number) => ({ zVal: depth, need_black: depth, ani: true });

export const RECRUIT_WND = { godKing: at(4820), spar: at(4810), hall: at(4800), page: at(4790), popUp: at(4780) };
