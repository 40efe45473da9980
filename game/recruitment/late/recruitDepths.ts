import { popUpAt } from '#late';

/** The halls lie behind every pop-up of other features, and in front of the god mercenaries' own windows. */
export const RECRUIT_WND = { godKing: popUpAt(4820), spar: popUpAt(4810), hall: popUpAt(4800), page: popUpAt(4790), popUp: popUpAt(4780) };
