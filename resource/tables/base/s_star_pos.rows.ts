import { range, type Rows } from '../rows';

/** Wings, mounts, weapons and talismans to put on: how they are drawn from soul level 0, 3 and 6 on. */
const LOOKS = [4000001, 4000002, 5000001, 5000002, 6000001, 6000002, 7000001, 7000002, 4000003, 5000003, 6000003, 7000003];

export default {
    s_star_pos: LOOKS.flatMap((typeId, i) =>
        range(0, 2).map(look => {
            const scale = 100 + 5 * look;
            return { id: 25 + 3 * i + look, typeId, star: 3 * look, add: look, effect1: look ? 'ring' : '', scaleX: scale, scaleY: scale };
        }),
    ),
} satisfies Rows;
