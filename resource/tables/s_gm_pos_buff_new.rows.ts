import { range, type Rows } from './rows';

/** Elements of which several god mercenaries fight together, and the least number that counts: 100 stands for the kings' elements. */
const ELEMENTS = [
    { element: 1, least: 2, skill: 2213000 },
    { element: 2, least: 2, skill: 2214000 },
    { element: 3, least: 2, skill: 2215000 },
    { element: 100, least: 1, skill: 2216000 },
];

export default {
    s_gm_pos_buff_new: ELEMENTS.flatMap(({ element, least, skill }, i) =>
        range(1, 4).map(lev => ({ id: 4 * i + lev, element_type: element, lev, num: least + lev - 1, skill_1: skill + lev })),
    ),
} satisfies Rows;
