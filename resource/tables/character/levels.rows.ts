import { range, type Rows } from '../rows';

const TOP_LEVEL = 210;
/** Beyond it a level takes as much more experience as `powerOfLevel` asks for more power, so that levels don't run ahead. */
const FREE_LEVEL = 60;

export default {
    s_team: range(1, TOP_LEVEL).map(lev => {
        const reached = (...levels: number[]) => levels.filter(it => it <= lev).length;
        // the pets wait from the levels of `WAIT_POS_PET_OPEN_LEV` on
        const exp = Math.round((10 * lev * lev + 40 * lev) * 1.0348 ** Math.max(0, lev - FREE_LEVEL)),
            gods = reached(1, 20, 40, 60);
        return [lev, exp, gods, reached(1, 12, 24, 36, 48), reached(90, 110, 130, 150), gods, 10 + Math.floor(lev / 10)];
    }),
} satisfies Rows;
