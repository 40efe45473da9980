import { range, type Rows } from '../rows';

/** Type, name, what it raises, and by how many percent for each level. */
type Skill = [type: number, name: string, effect: string, step: number];

/** The skills that the tips of the amulet items show. */
const SKILLS: Skill[] = [
    [4700, '星芒', '攻擊', 3],
    [4701, '星甲', '防禦', 3],
    [4702, '星脈', '生命', 3],
    [4703, '星馳', '速度', 2],
    [4713, '星隕', '暴擊', 4],
];
/** For the three battle positions in turn; the last three are rare. */
const ATTRIBUTE_SKILLS: Skill[] = [
    [14002, '破軍', '傷害加深', 2],
    [14004, '磐石', '傷害減免', 2],
    [14005, '回春', '治療效果', 3],
    [14006, '貪狼', '暴擊', 3],
    [14007, '玄武', '抗暴', 3],
    [14008, '天璇', '速度', 2],
    [14009, '七殺', '攻擊', 3],
    [14010, '天府', '防禦', 3],
    [14011, '天梁', '生命', 3],
];

const levels =
    (top: number) =>
    ([type, name, effect, step]: Skill) =>
        range(1, top).map(level => ({
            id: 1000 * type + level,
            name,
            battle_power: 100 * level,
            source_desc: `${effect}+${step * level}%`,
            res: `skill_${type}_png`,
            attr_power: 20 * level,
            quality: 4,
        }));

export default {
    s_skill: [...SKILLS.flatMap(levels(5)), ...ATTRIBUTE_SKILLS.flatMap(levels(6))],
    s_skill_sign: [...SKILLS, ...ATTRIBUTE_SKILLS].map(([type]) => [type, '', '護符', '', '']),
    s_amulet_attr: ATTRIBUTE_SKILLS.map(([type], i) => [101 + i, (i % 3) + 1, 1000 * type + 1, i < 6 ? 400 : 100]),
} satisfies Rows;
