import { CARD_KIND } from '../../../game/constants/cardAttributes';
import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, range, type Cells, type Rows } from '../rows';

const [LIFE, ATTACK, DEFENCE, DAMAGE] = [1, 2, 3, 11];
const LAST_CLASS = 12;
const PIECES = ['長劍', '頭盔', '戰甲', '護腕', '腰帶', '戰靴', '項鍊', '戒指', '玉佩', '護符'];
const FIRST_ATTRS = [2, 1, 3, 6, 1, 10, 2, 8, 9, 3];
/** The classes above the five in `base/s_equip.json`. */
const CLASSES = [
    { star: 6, name: '赤焰', level: 90, quality: 6 },
    { star: 7, name: '龍鱗', level: 105, quality: 6 },
    { star: 8, name: '鳳羽', level: 120, quality: 6 },
    { star: 9, name: '紫霄', level: 140, quality: 7 },
    { star: 10, name: '太虛', level: 160, quality: 7 },
    { star: 11, name: '九曜', level: 180, quality: 7 },
    { star: 12, name: '鴻蒙', level: 200, quality: 7 },
];

const typeOf = (star: number, pos: number) => ITEM.firstEquip + star * 1000 + pos;
const composeGift = (star: number) => 7150000 + star;
const smeltGift = (star: number) => 7150100 + star;

function piece({ star, name, level, quality }: (typeof CLASSES)[number], pos: number): Cells<'s_equip'> {
    const size = star * star,
        hasLife = FIRST_ATTRS[pos - 1] === LIFE;
    return {
        id: typeOf(star, pos),
        defName: name + PIECES[pos - 1],
        quantity: quality,
        quality,
        package_type: 3,
        money_val: 50 * (star + 1),
        attr1: FIRST_ATTRS[pos - 1],
        attr1_num: 40 * size,
        attr2: hasLife ? DEFENCE : LIFE,
        attr2_num: hasLife ? 20 * size : 60 * size,
        attr3: DAMAGE,
        attr3_num: 50 * star,
        equip_type: CARD_KIND.hero,
        pos_id: pos,
        lev_req: level,
        classLev: star,
        equ_star: star,
        total_point: 220 * size,
        point: 110 * size,
        package_id: smeltGift(star),
        is_unstackable: true,
    };
}

/** The ladder of one master type. */
function masters(type: number, name: string, levels: number[], goal: (level: number) => string, quality = (_level: number) => 0) {
    return levels.map((level, i) => {
        const step = i + 1,
            attrs = [ATTACK, 100 * step, DEFENCE, 60 * step, LIFE, 300 * step, 0, 0];
        return [type * 100 + step, type, level, quality(level), ...attrs, `${name}${step}級`, goal(level)];
    });
}

export default {
    s_equip: CLASSES.flatMap(it => range(1, 10).map(pos => piece(it, pos))),
    s_equip_compose: range(1, LAST_CLASS - 1).map(star => [
        star,
        composeGift(star),
        typeOf(star, 1),
        typeOf(star, 10),
        3,
        ITEM.money,
        2000 * star,
    ]),
    s_gift: [
        ...range(1, LAST_CLASS - 1).flatMap(star => range(1, 10).flatMap(pos => giftRows(composeGift(star), [typeOf(star + 1, pos), 1]))),
        ...CLASSES.flatMap(({ star }) => giftRows(smeltGift(star), [ITEM.enhanceStone, 2 * star], [ITEM.money, 200 * star])),
    ],
    s_equip_suit: [
        ...masters(5, '星級大師', range(1, 6), level => `十個部位全部達到${level}星`),
        ...masters(
            6,
            '裝備大師',
            range(1, LAST_CLASS),
            level => `全身穿戴${level}星或更好的裝備`,
            // The orange pieces of the fifth class are no better than this.
            level => Math.min(5, level + 1),
        ),
        ...masters(7, '強化大師', [5, 10, 15, 20, 25, 30], level => `十個部位全部強化到${level}級`),
        ...masters(8, '寶石大師', [1, 3, 6, 10, 15, 20, 25], level => `每個部位的寶石等級合計達到${level}級`),
        ...masters(11, '神將大師', [10, 20, 40, 60, 100, 150, 200, 250, 300], level => `三位神將達到${level}級`),
    ],
} satisfies Rows;
