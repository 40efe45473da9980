import { ITEM } from '../../../game/constants/itemTypes';
import { range, type Rows } from '../rows';

const SKILLS = 8;
const JOBS = 5;
const bookOf = (soul: number) => (soul < 4 ? ITEM.skillSoulBookA : soul < 6 ? ITEM.skillSoulBookB : ITEM.skillSoulBookC);
/** The skills 5 to 7 are passive, and have one level. */
const levelFor = (pos: number, soul: number) => (pos > 3 && pos < 7 ? 1 : Math.min(10, 2 * soul));

export default {
    s_skill_soul_attr: range(0, 7).flatMap(soul =>
        range(0, SKILLS - 1).map(pos => {
            const start = [SKILLS * soul + pos + 1, pos, soul, bookOf(soul), 3 * soul, soul && levelFor(pos, soul), soul];
            return [...start, ...range(1, JOBS).flatMap(() => [150 * soul, 20 * soul])];
        }),
    ),
} satisfies Rows;
