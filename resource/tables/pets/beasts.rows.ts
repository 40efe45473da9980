// The great beasts, the pieces of all beasts, and the skills that rise with a pet's stars.
import { GOAL, GOAL_CATEGORY } from '../../../game/constants/goalTypes';
import { PET_DARK_ELE, PET_LIGHT_ELE } from '../../../game/constants/battlePositions';
import { ITEM } from '../../../game/constants/itemTypes';
import { pet } from '../base/s_card.rows';
import { cardsOf, joinRows, TOP_SOUL, TOP_STAR } from '../growth';
import { giftRows, goalRow, itemRow, range, type Cells } from '../rows';
import { petRows } from './growth.rows';

const PIECES = ITEM.merChipPrefix,
    PIECES_TO_ACTIVATE = 50;
const LIGHT = PET_LIGHT_ELE,
    DARK = PET_DARK_ELE;

type Beast = [id: number, name: string, quality: number, element: number, look: string, source: string];

/** Each with the contract that activates it. */
export const LIGHT_PETS: [Beast, number][] = [
    [[3000030, '曦光蛟', 7, LIGHT, 'dragon_light', '光寵殿堂'], 12001014],
    [[3000031, '幽影麒麟', 7, DARK, 'kirin_dark', '光寵殿堂'], 12001015],
    [[3000032, '碧波鳳', 7, 2, 'phoenix_water', '光寵殿堂'], 12001012],
    [[3000033, '青木麒麟', 7, 3, 'kirin_wood', '光寵殿堂'], 12001013],
    [[3000034, '熔心龜', 7, 1, 'tortoise_fire', '光寵殿堂'], 12001000],
];
const contractOf = (id: number) => LIGHT_PETS.find(([beast]) => beast[0] === id)?.[1];

export const BEASTS: Beast[] = [
    [3000000, '幽冥蛟', 7, DARK, 'dragon_dark', '寵物副本'],
    [3000001, '朱焰雀', 6, 1, 'phoenix', '寵物樂園'],
    [3000002, '玄甲靈龜', 6, 2, 'tortoise', '寵物樂園'],
    [3000003, '聖輝麒麟', 7, LIGHT, 'kirin', '寵物樂園'],
    [3000004, '青木蛟', 6, 3, 'dragon', '寵物樂園'],
    [3000024, '曜光鳳', 7, LIGHT, 'phoenix_light', '商店'],
    [3000025, '夜淵龜', 7, DARK, 'tortoise_dark', '商店'],
    [3000047, '赤焰麒麟', 7, 1, 'kirin_fire', '商店'],
    ...LIGHT_PETS.map(([beast]) => beast),
];

/** The row of `s_card`. Those of quality 7 are of sub type 2 and have a god skill. */
function card([id, name, quality, element, , source]: Beast): Cells<'s_card'> {
    const skill = (n: number) => (2003 + ((id + n) % 12)) * 1000 + 1,
        godSkill = quality < 7 ? 0 : element === DARK ? 2032001 : 2031001;
    return pet(id, name, quality, element, [id % 2 ? 2002001 : 2001001, skill(0), skill(4), skill(8)], {
        activate_item: contractOf(id) ?? PIECES + id,
        pet_battle_lev_req: quality < 7 ? 36 : 50,
        skill_tal1: 2201001,
        skill_tal2: 2202001,
        skill_tal12: godSkill,
        go_desc: source,
        subType: godSkill ? 2 : 1,
        activate_num: contractOf(id) ? 1 : PIECES_TO_ACTIVATE,
    });
}

/** Plain and variant, each young and grown. */
function figures([id, name, , , look]: Beast): Cells<'role_info'>[] {
    return [0, 1, 10, 11].map(variant => {
        const size = variant % 10 ? 1.2 : 1;
        return {
            id,
            variant,
            name,
            look: variant < 10 ? look : `${look.split('_')[0]}_variant`,
            width: 70,
            height: 115 * size,
            scaleU: size,
            scaleD: size,
            scaleUIU: 1.6,
            scaleUID: 1.6,
        };
    });
}

const piece = (id: number, name: string, quality: number) => {
    const use = contractOf(id) ? `用來為${name}升星。` : `湊齊${PIECES_TO_ACTIVATE}片可啟用${name}，也用來為牠升星。`;
    return itemRow(PIECES + id, `${name.length > 3 ? name.slice(0, 2) : name}碎片`, quality, 10 * quality, use, {
        package_type: 15,
        emoney_price: 60,
        emoney_type: 100,
    });
};

const levels = (type: number, first: number, name: string, mana: number, quality: number, desc: (level: number) => string) =>
    range(first, TOP_SOUL + 1).map(level => ({
        id: type * 1000 + level,
        name,
        expend_MP: mana,
        battle_power: 50 * level,
        source_desc: desc(level),
        res: `skill_${type}_png`,
        attr_power: 10 * level,
        quality,
    }));

/** Pets with goals for their stars, and the type of each one's goals. */
const STAR_GOALS = [
    [3000003, GOAL.petStars],
    [3000000, GOAL.petStars + 5],
];
const GOALS = range(1, TOP_SOUL + TOP_STAR),
    FIRST_GIFT = 7160000,
    FIRST_TEXT = 77160100;
const goalGift = (chain: number, stars: number) => FIRST_GIFT + 100 * chain + stars;

export default joinRows(
    {
        s_card: BEASTS.map(card),
        role_info: BEASTS.flatMap(figures),
        s_item_type: [
            ...BEASTS.map(([id, name, quality]) => piece(id, name, quality)),
            ...cardsOf(2).flatMap(({ id, name, quality }) => (id >= 3100000 && id < 3300000 ? [piece(id, name, quality)] : [])),
        ],
        s_skill: [
            ...levels(2001, 6, '重擊', 20, 2, level => `對一名敵人造成${100 + 10 * level}%傷害。`),
            ...levels(2002, 6, '穿雲箭', 20, 2, level => `對一名敵人造成${100 + 10 * level}%傷害。`),
            ...levels(2031, 1, '瑞光', 0, 6, level => `全隊受到的傷害降低${2 + level}%。`),
            ...levels(2032, 1, '冥威', 0, 6, level => `全隊造成的傷害提高${2 + level}%。`),
        ],
        s_card_score: [2001, 2002, 2031, 2032].flatMap(type =>
            range(1, TOP_SOUL + 1).map(level => [type * 1000 + level, 1, type * 1000 + level, 20 + 10 * level]),
        ),
        s_skill_sign: [2031, 2032].map(type => [type, 'sign_passive_png', '神技', '', '']),
        s_achieve: STAR_GOALS.flatMap(([, type], chain) =>
            GOALS.map(stars =>
                goalRow(GOAL_CATEGORY.beastStars, 100 * chain + stars, {
                    AchieveType: type,
                    GoalVal: stars,
                    GiftID: goalGift(chain, stars),
                    DescInfoID: FIRST_TEXT + stars,
                }),
            ),
        ),
        s_gift: STAR_GOALS.flatMap(([id], chain) =>
            GOALS.flatMap(stars =>
                giftRows(
                    goalGift(chain, stars),
                    [PIECES + id, 2],
                    [ITEM.petRankItem, 10 * stars],
                    [stars % 2 ? ITEM.petWashCostItem : ITEM.varianceStone, 5],
                ),
            ),
        ),
    },
    ...BEASTS.map(beast => petRows(card(beast))),
);
