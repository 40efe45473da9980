import { CARD_KIND } from '../../../game/constants/cardAttributes';
import { ITEM } from '../../../game/constants/itemTypes';
import { EFFECT } from '../growth';
import { range, type Cells, type Rows } from '../rows';

/** The hero's equipment, by position. */
const PIECES = ['長劍', '頭盔', '戰甲', '護腕', '腰帶', '戰靴', '項鍊', '戒指', '玉佩', '護符'];
const { life, attack, defence, hit, speed, crit, critDefence, damage } = EFFECT;
const FIRST_ATTRS = [attack, life, defence, hit, life, speed, attack, crit, critDefence, defence];

/** Equipment that the hero wears from a level on. */
export interface EquipClass {
    star: number;
    name: string;
    level: number;
    quality: number;
    /** Half of the piece's power. */
    point: number;
    /** What smelting a piece gives. */
    smeltGift: number;
}

export function equipPiece({ star, name, level, quality, point, smeltGift }: EquipClass, pos: number): Cells<'s_equip'> {
    const size = star * star,
        hasLife = FIRST_ATTRS[pos - 1] === life;
    return {
        id: ITEM.firstEquip + star * 1000 + pos,
        defName: name + PIECES[pos - 1],
        quantity: quality,
        quality,
        package_type: 3,
        money_val: 50 * (star + 1),
        attr1: FIRST_ATTRS[pos - 1],
        attr1_num: 40 * size,
        attr2: hasLife ? defence : life,
        attr2_num: hasLife ? 20 * size : 60 * size,
        ...(star > 3 && { attr3: damage, attr3_num: 50 * star }),
        equip_type: CARD_KIND.hero,
        pos_id: pos,
        lev_req: level,
        classLev: star,
        equ_star: star,
        total_point: 2 * point,
        point,
        package_id: smeltGift,
        is_unstackable: true,
    };
}

const CLASSES: EquipClass[] = [
    { star: 1, name: '粗鐵', level: 1, quality: 2, point: 100, smeltGift: 1142 },
    { star: 2, name: '青銅', level: 20, quality: 3, point: 400, smeltGift: 1143 },
    { star: 3, name: '精鋼', level: 40, quality: 4, point: 900, smeltGift: 1144 },
    { star: 4, name: '秘銀', level: 60, quality: 5, point: 1800, smeltGift: 1145 },
    { star: 5, name: '星鐵', level: 80, quality: 6, point: 2750, smeltGift: 1146 },
];

/** God equipment: `s_effect` 60 to 63. */
const godPiece = (pos: number): Cells<'s_equip'> => ({
    id: 110001000 + pos,
    defName: `天工${PIECES[pos - 1]}`,
    quantity: 6,
    quality: 6,
    package_type: 6,
    money_val: 300,
    attr1: FIRST_ATTRS[pos - 1],
    attr1_num: 1800,
    attr2: life,
    attr2_num: 2600,
    attr3: 60 + (pos % 4),
    attr3_num: 300,
    equip_type: CARD_KIND.hero,
    pos_id: pos,
    lev_req: 90,
    classLev: 1,
    equ_star: 1,
    total_point: 9400,
    point: 4700,
    is_unstackable: true,
    cateDesc: '天工',
    cateEffect: 'xx_1',
});

/** What all equipment of god mercenaries has. */
const FOR_GODS = { equip_type: CARD_KIND.godMercenary, lev_req: 1, is_unstackable: true };
const SUITS = ['烈陽', '寒月'];
const SUIT_PIECES = ['戰刃', '頭冠', '戰袍', '護手', '腰封', '雲履'];

function suitPiece(suit: number, star: number, pos: number): Cells<'s_equip'> {
    return {
        ...FOR_GODS,
        id: 100000000 + 1000 * suit + 100 * star + pos,
        defName: SUITS[suit - 1] + SUIT_PIECES[pos - 1],
        quantity: star + 2,
        quality: star + 2,
        package_type: 9,
        money_val: 50 * (star + 2),
        attr1: pos % 2 ? attack : defence,
        attr1_num: 120 * star,
        attr2: life,
        attr2_num: 200 * star,
        pos_id: pos,
        rank_req: 5 * star,
        rank_desc: `需要${5 * star}級神將`,
        classLev: star,
        equ_star: star,
        total_point: 640 * star,
        point: 320 * star,
    };
}

/** An artifact has the id of its god mercenary. */
const artifact = (id: number, name: string): Cells<'s_equip'> => ({
    ...FOR_GODS,
    id,
    defName: name,
    quantity: 6,
    quality: 6,
    package_type: 10,
    money_val: 300,
    desc: '神將的專屬神器。',
    attr1: attack,
    attr1_num: 600,
    attr2: life,
    attr2_num: 900,
    pos_id: 11,
    rank_req: 10,
    rank_desc: '需要161級神將',
    classLev: 1,
    equ_star: 1,
    total_point: 3000,
    point: 1500,
});

export default {
    s_equip: [
        ...CLASSES.flatMap(it => range(1, 10).map(pos => equipPiece(it, pos))),
        ...range(1, 10).map(godPiece),
        ...[1, 2].flatMap(suit => range(1, 3).flatMap(star => range(1, 6).map(pos => suitPiece(suit, star, pos)))),
        artifact(24000001, '焚天爐'),
        artifact(24000002, '凝霜鏡'),
        artifact(24000003, '回春鼎'),
        artifact(24000004, '鎮山印'),
    ],
} satisfies Rows;
