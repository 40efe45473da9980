import { range, type Rows } from '../rows';

const TOP_LEVEL = 210;

export default {
    s_team: range(1, TOP_LEVEL).map(lev => {
        const reached = (...levels: number[]) => levels.filter(it => it <= lev).length;
        const exp = 10 * lev * lev + 40 * lev,
            gods = reached(1, 20, 40, 60);
        return [lev, exp, gods, reached(1, 12, 24, 36, 48), reached(75, 90, 105, 120), gods, 10 + Math.floor(lev / 10)];
    }),
} satisfies Rows;
