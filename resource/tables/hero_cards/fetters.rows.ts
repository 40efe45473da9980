import { CARD_KIND } from '../../../game/constants/cardAttributes';
import { EFFECT, mainAttrs, rowId } from '../growth';
import { range, type Rows } from '../rows';

const GOD_MERCENARY = CARD_KIND.godMercenary,
    TOP_LEVEL = 5;

/** The hundreds of a fetter's id are its tab. */
const FETTERS: [id: number, name: string, ...members: number[]][] = [
    [101, '冰火同源', 24000001, 24000002],
    [102, '木石之盟', 24000003, 24000004, 24000007],
    [103, '箭雨霜天', 24000005, 24000006],
    [104, '懸壺濟世', 24000003, 24000007],
    [201, '日月同輝', 24000008, 24000001, 24000002],
    [202, '滄海霜華', 24100002, 24100003],
    [203, '烈焰三傑', 24100001, 24100005, 24100007],
    [204, '高山流水', 24100004, 24100006],
    [301, '燭照扶桑', 24100011, 24100013],
    [302, '雷鼓震天', 24100014, 24100010, 24100009],
    [303, '寒江玉泉', 24100008, 24100012],
];

export default {
    s_mer_fate: FETTERS.flatMap(([id, name, ...members]) =>
        range(1, TOP_LEVEL).map(level => {
            const tab = Math.floor(id / 100),
                points = 5 * (tab + 1) * members.length * level,
                [mer1, mer2, mer3 = 0] = members,
                [attr1, attr1_num, attr2, attr2_num, attr3, attr3_num] = mainAttrs(points);
            return {
                id: rowId(id, level),
                card_type: GOD_MERCENARY,
                mer_type: tab,
                relative_type: id,
                lev: level,
                fate_name: name,
                total_soul_lev: members.length * (2 * level + tab - 3),
                mer1,
                mer2,
                mer3,
                attr1,
                attr1_num,
                attr2,
                attr2_num,
                attr3,
                attr3_num,
                attr4: mer3 && EFFECT.crit,
                attr4_num: mer3 && points,
            };
        }),
    ),
} satisfies Rows;
