import { ITEM } from '../../../game/constants/itemTypes';
import { equipPiece } from '../base/s_equip.rows';
import { EFFECT } from '../growth';
import { giftRows, range, type Rows } from '../rows';

const LAST_CLASS = 12;
/** The classes above the five in `base/s_equip.rows.ts`. */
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

/** The ladder of one master type. */
function masters(type: number, name: string, levels: number[], goal: (level: number) => string, quality = (_level: number) => 0) {
    return levels.map((level, i) => {
        const step = i + 1,
            attrs = [EFFECT.attack, 100 * step, EFFECT.defence, 60 * step, EFFECT.life, 300 * step, 0, 0];
        return [type * 100 + step, type, level, quality(level), ...attrs, `${name}${step}級`, goal(level)];
    });
}

export default {
    s_equip: CLASSES.flatMap(it => {
        const point = 110 * it.star * it.star;
        return range(1, 10).map(pos => equipPiece({ ...it, point, smeltGift: smeltGift(it.star) }, pos));
    }),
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
