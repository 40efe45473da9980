import { CARD_KIND } from '../../../game/constants/cardAttributes';
import skillTable from '../base/s_skill.json' with { type: 'json' };
import { giftRows, itemRow, range, recipeRow, shopGood, type Rows } from '../rows';
import { ITEM } from '../../../game/constants/itemTypes';

const POSITIONS = range(1, 6),
    QUALITIES = range(5, 8);
const PIECE_NAMES = ['利爪', '護額', '胸甲', '尾環', '足鈴', '鞍具'];
const SUIT_NAMES: Record<number, string> = { 5: '靈紋', 6: '追風', 7: '金烏', 8: '赤霄' };
/** Essence for dismantling a piece. */
const YIELDS: Record<number, number> = { 5: 20, 6: 60, 7: 160 };
/** The top value of each attribute at quality 5; each quality adds half of that. */
const TOP_VALUES: Record<number, number> = { 1: 2400, 2: 400, 3: 300, 6: 120, 7: 120, 8: 160 };

const pieceOf = (quality: number, pos: number) => 100200000 + 100 * quality + pos;
const piecesOf = (quality: number) => POSITIONS.map(pos => pieceOf(quality, pos));
const yieldGift = (quality: number) => 7161000 + quality;

/** A box gives one of the pieces in its gift. */
const BOXES = [
    { quality: 5, minutes: 10 },
    { quality: 6, minutes: 60 },
    { quality: 7, minutes: 240 },
].map((box, i) => ({ ...box, id: 70900001 + i, gift: 7161011 + i, picture: `pet_box_${i + 1}_png` }));

/** Each skill strengthens one of the pets' talents, from type 2003 on. */
const SKILLS = range(0, 11).map(i => {
    const [talent, name] = skillTable.s_skill.find(([id]) => id === 1000 * (2003 + i) + 1)!;
    return { id: 1000 * (2301 + i) + 1, pos: (i % 6) + 1, talent, name, picture: `skill_${2301 + i}_png` };
});

/** Goods of the pet equipment shop. */
const GOODS = [
    { name: '金烏寶匣', item: BOXES[2].id, count: 1, currency: ITEM.petEquipEssence, price: 400 },
    { name: '寶匣鑰匙', item: ITEM.petBoxKey, count: 1, currency: ITEM.premiumMoney, price: 30 },
    { name: '靈獸精鐵×10', item: ITEM.petGearIron, count: 10, currency: ITEM.petEquipEssence, price: 60 },
    { name: '靈紋寶匣×3', item: BOXES[0].id, count: 3, currency: ITEM.premiumMoney, price: 120 },
];

const item = (id: number, name: string, quality: number, pkg: number, desc: string, price = 0) =>
    itemRow(id, name, quality, 40, desc, { package_type: pkg, emoney_price: price, emoney_type: price && ITEM.premiumMoney });

/** The attributes of a piece are rolled, so its row has none. */
function piece(quality: number, pos: number) {
    const name = SUIT_NAMES[quality] + PIECE_NAMES[pos - 1],
        points = 460 * quality;
    return {
        id: pieceOf(quality, pos),
        defName: name,
        quantity: quality,
        package_type: 12,
        money_val: 50 * quality,
        desc: '寵物裝備，屬性與技能在獲得時隨機決定。',
        equip_type: CARD_KIND.mercenary,
        pos_id: pos,
        quality,
        lev_req: 1,
        classLev: quality,
        total_point: points,
        point: points / 2,
        package_id: YIELDS[quality] ? yieldGift(quality) : 0,
        is_unstackable: true,
    };
}

export default {
    s_item_type: [
        item(ITEM.petGearCore, '獸魂核心', 6, 1, '打造寵物套裝的核心材料，可在寵裝屋合成。'),
        item(ITEM.petGearIron, '靈獸精鐵', 4, 1, '打造寵物套裝的材料。', 5),
        item(ITEM.petBoxKey, '寶匣鑰匙', 5, 1, '不必等待，立即打開一個寵裝寶匣。', 30),
        ...BOXES.map(({ id, quality, minutes }) =>
            item(id, `${SUIT_NAMES[quality]}寶匣`, quality, 16, `放置${minutes}分鐘後，隨機獲得一件${SUIT_NAMES[quality]}裝備。`),
        ),
    ],
    s_equip: QUALITIES.flatMap(quality => POSITIONS.map(pos => piece(quality, pos))),
    s_french_ball: BOXES.map(({ id, gift, minutes, picture }, i) => [2 + i, id, ITEM.petBoxKey, 1, gift, 60 * minutes, picture]),
    s_gift: [
        ...Object.entries(YIELDS).flatMap(([quality, count]) => giftRows(yieldGift(+quality), [ITEM.petEquipEssence, count])),
        ...BOXES.flatMap(({ gift, quality }) => piecesOf(quality).flatMap(type => giftRows(gift, [type, 1]))),
        ...GOODS.flatMap(({ item, count }, i) => giftRows(7161021 + i, [item, count])),
    ],
    s_shop: GOODS.map(({ name, currency, price }, i) =>
        shopGood(249003 + i, name, 7161021 + i, 10, [[currency, price]], { oldPrice: price }),
    ),
    s_item_create: [
        recipeRow(ITEM.petGearCore, 15, 1, [
            [ITEM.petEquipEssence, 40],
            [ITEM.petEquipRecastItem, 1],
        ]),
    ],
    s_skill: SKILLS.map(({ id, name, picture }) => ({
        id,
        name: `${name}加持`,
        battle_power: 100,
        source_desc: `「${name}」的效果提升20%`,
        res: picture,
        attr_power: 20,
        quality: 5,
    })),
    s_pet_equip_skill: SKILLS.map(({ id, pos, talent }, i) => [i + 1, 5, pos, id, 100, talent]),
    s_pet_equip_attr: QUALITIES.flatMap(quality =>
        Object.entries(TOP_VALUES).map(([type, value]) => [100 * quality + +type, quality, 1, +type, (value * (quality - 3)) / 2, 100]),
    ),
    s_pet_equip_suit: [1, 2, 3].map(suit => {
        const [pos1_equip, pos2_equip, pos3_equip, pos4_equip, pos5_equip, pos6_equip] = piecesOf(5 + suit);
        return {
            id: suit,
            name: `${SUIT_NAMES[5 + suit]}套裝`,
            ...{ pos1_equip, pos2_equip, pos3_equip, pos4_equip, pos5_equip, pos6_equip },
            suit2_skill1: 2201000 + suit,
            suit4_skill1: 2201001 + suit,
            suit4_skill2: 2202000 + suit,
            suit6_skill1: 2201002 + suit,
            suit6_skill2: 2202001 + suit,
            suit6_skill3: 2203000 + suit,
            img: `item_${100200502 + 100 * suit}_png`,
        };
    }),
    s_pet_equip_create_cost: [1, 2, 3].flatMap(suit =>
        POSITIONS.map(pos => ({
            equipid: pieceOf(5 + suit, pos),
            pos,
            pre_equip_id: pieceOf(4 + suit, pos),
            itemType1: ITEM.petGearCore,
            item_num1: 2 * suit - 1,
            return_num1: suit - 1,
            itemType2: ITEM.petGearIron,
            item_num2: 20 * suit,
            return_num2: 10 * suit,
        })),
    ),
} satisfies Rows;
