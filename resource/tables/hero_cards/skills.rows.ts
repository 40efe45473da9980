import { CARD_KIND } from '../../../game/constants/cardAttributes';
import { ITEM } from '../../../game/constants/itemTypes';
import skillTable from '../base/s_skill.json';
import { cardsOf, pairs, TOP_SOUL } from '../growth';
import { range, type Rows } from '../rows';

const GOD_CARDS = cardsOf(CARD_KIND.godMercenary),
    GODS = GOD_CARDS.map(card => card.id);
/** A god mercenary learns its talents for pills, and all else about skills takes essence. */
const PILL = ITEM.godMercenaryDrug,
    ESSENCE = ITEM.skillEssence;
const TOP_LEVEL = 5;
const RACE = 3;
const id = (type: number, level = 1) => 1000 * type + level;

/** Talents by their type: the name of what they give. Four of each learning type, the easiest first. */
const TALENTS: [type: number, effect: string][] = [
    [2003, '傷害減免'],
    [2004, '殘血攻擊'],
    [2005, '首回合速度'],
    [2006, '每回合恢復'],
    [2007, '無視防禦'],
    [2008, '分擔傷害'],
    [2009, '中毒機率'],
    [2010, '冰封機率'],
    [2011, '灼燒機率'],
    [2012, '連擊機率'],
    [2013, '反擊機率'],
    [2014, '吸血'],
];
const RACE_SKILLS: [type: number, effect: string, name: string][] = [
    [2121, '攻擊', '神族戰意'],
    [2122, '防禦', '神族壁壘'],
    [2123, '生命', '神族血脈'],
    [2124, '暴擊', '天眼'],
    [2125, '閃避', '御風'],
    [2126, '治療效果', '甘霖'],
    [2127, '控制抵抗', '定心'],
    [2128, '最終傷害', '天罰'],
];
const LEARNABLE = [...TALENTS, ...RACE_SKILLS];
/** The skills of amulets, and by how many percent each level raises what. */
const AMULET_SKILLS: [type: number, effects: string[], step: number][] = [
    [2201, ['攻擊'], 5],
    [2202, ['防禦'], 5],
    [2203, ['生命'], 5],
    [2204, ['暴擊'], 5],
    [2205, ['閃避'], 5],
    [2206, ['攻擊', '防禦', '生命'], 5],
    [4700, ['攻擊'], 3],
    [4701, ['防禦'], 3],
    [4702, ['生命'], 3],
    [4703, ['速度'], 2],
    [4713, ['暴擊'], 4],
];
/** Percent for each level. */
const STEP = 5;
const FIRST_EFFECT = 101;
/** Each with the skill whose picture it has. */
const EFFECTS = [...LEARNABLE.map(([type, effect]) => ({ type, effect })), { type: 4703, effect: '速度' }];
const effectId = (effect: string) => FIRST_EFFECT + EFFECTS.findIndex(it => it.effect === effect);

const learningType = (i: number) => Math.min(RACE, Math.floor(i / 4));
const forLevels = <T>(top: number, row: (type: number, level: number, i: number) => T) =>
    LEARNABLE.flatMap(([type], i) => range(1, top).map(level => row(type, level, i)));

/** The skills that god mercenaries are born with gain a level with each soul level. */
const bornLevels = range(2101, 2116).flatMap(type => {
    const [, name, mana, , desc, icon, , quality] = skillTable.s_skill.find(row => row[0] === id(type))!;
    return range(TOP_LEVEL + 1, TOP_SOUL + 1).map(level => {
        const text = String(desc).replace(/\d+/, first => String(first === '110' ? 100 + 10 * level : STEP * level));
        return [id(type, level), name, mana, 50 * level, text, icon, 10 * level, quality];
    });
});

const TALENT_SETS = [
    [2004, 2007, 2012, 2014],
    [2005, 2007, 2010, 2012],
    [2003, 2005, 2006, 2008],
    [2003, 2006, 2008, 2013],
];
const RACE_SETS = [
    [2121, 2124, 2125, 2128],
    [2121, 2124, 2127, 2128],
    [2122, 2123, 2126, 2127],
    [2122, 2123, 2125, 2127],
];
const AMULET_SETS = [
    [2201, 2204],
    [2201, 2204],
    [2203, 2206],
    [2202, 2203],
];
/** The first two sets are for attackers in turn, the others for healers and defenders. */
const setOf = (sets: number[][], god: number) => {
    const { position } = GOD_CARDS[god];
    return sets[position > 1 ? 5 - position : god % 2].map(type => id(type));
};

const LEGENDS = GODS.filter(god => god > 24100000);
const handbookGroup = (n: number, gods: number[]) => [n, 0, ...range(0, 19).map(i => gods[i] ?? 0)];

export default {
    s_skill: [
        ...bornLevels,
        ...RACE_SKILLS.flatMap(([type, effect, name]) =>
            range(1, TOP_LEVEL).map(level => ({
                id: id(type, level),
                name,
                battle_power: 120 * level,
                source_desc: `${effect}提高${STEP * level}%。`,
                res: `skill_${type}_png`,
                attr_power: 10 * level,
                quality: 6,
            })),
        ),
    ],
    s_skill_sign: RACE_SKILLS.map(([type]) => [type, 'sign_passive_png', '種族', '', '']),
    s_card_learn_skill: LEARNABLE.map(([type], i) => [
        id(type),
        learningType(i),
        [1, 81, 121, 101][learningType(i)],
        learningType(i) === RACE ? ESSENCE : PILL,
        10 * (learningType(i) + 1),
    ]),
    s_st_levup: forLevels(TOP_LEVEL - 1, (type, level) => [10 * type + level, id(type, level), level, ESSENCE, 5 * level * level, 100]),
    s_card_score: forLevels(TOP_LEVEL, (type, level) => [id(type, level), 1, id(type, level), 20 * level]),
    s_skill_type_display: EFFECTS.map(({ type, effect }, i) => [FIRST_EFFECT + i, effect, 2, `skill_${type}_png`]),
    s_skill_effect_display: [...LEARNABLE.map(([type, effect]) => [type, [effect], STEP] as const), ...AMULET_SKILLS].flatMap(
        ([type, effects, step]) =>
            range(1, TOP_LEVEL).map(level => [
                id(type, level),
                ...pairs(
                    6,
                    effects.flatMap(effect => [effectId(effect), 100 * step * level]),
                ),
            ]),
    ),
    s_skill_hb: [
        ...TALENTS.map(([type], i) => [type, id(type), learningType(i) + 1]),
        ...AMULET_SKILLS.map(([type]) => [type, id(type), 4]),
        ...RACE_SKILLS.map(([type]) => [type, id(type), 5]),
    ],
    Groom_skill: GODS.map((god, i) => [god, ...setOf(TALENT_SETS, i)]),
    Groom_hufu_skill: GODS.map((god, i) => [god, ...setOf(AMULET_SETS, i)]),
    Groom_skill3: GODS.map((god, i) => [god, ...setOf(RACE_SETS, i)]),
    s_card_skill_ext: GODS.map((god, i) => [i + 1, god, 24, 1, ...setOf(RACE_SETS, i), 0]),
    s_handbook: [GODS.filter(god => !LEGENDS.includes(god)), LEGENDS.slice(0, 7), LEGENDS.slice(7)].map((gods, i) =>
        handbookGroup(i + 1, gods),
    ),
} satisfies Rows;
