import { ITEM } from '../../../game/constants/itemTypes';
import { range, recipeRow, type Rows } from '../rows';

const JEWELS = 7;
const EQUIPMENT = 1;
/** Attributes may be rolled beside those of the piece: one of group 11, 50 to 150% in steps of 10. */
const ROLL = { random_type: 11, random_num: 1, random_min: 50, random_max: 150, random_unit: 10 };

export default {
    s_item_create: [
        ...range(1, 4).flatMap(kind =>
            range(2, 5).map(level => {
                const jewel = ITEM.firstJewel + 100 * (kind - 1) + level - 1;
                return recipeRow(jewel, JEWELS, kind, [[jewel - 1, 3]], 500 * (level - 1));
            }),
        ),
        recipeRow(77001000, 15, 1, [[40001, 5]], 1000),
        ...range(2, 5).flatMap(star =>
            range(1, 10).map(pos => {
                const piece = ITEM.firstEquip + 1000 * star + pos,
                    materials = [[piece - 1000, 1] as const, [ITEM.enhanceStone, 5 * (star - 1)] as const];
                return { ...recipeRow(piece, EQUIPMENT, 4, materials, 2000 * (star - 1)), ...ROLL, lev_req: 20 * (star - 1) };
            }),
        ),
    ],
} satisfies Rows;
