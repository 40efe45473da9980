import { GOAL, GOAL_CATEGORY, TASK_GOAL } from '../../../game/constants/goalTypes';
import { giftRows, goalRow, range, type Cells, type Rows } from '../rows';
import { passiveAt, SKILLS_PER_STAGE } from './jobs';
import { ITEM } from '../../../game/constants/itemTypes';

const FIRST_STAGE = 2,
    STAGES = range(FIRST_STAGE, 10),
    TOP_LEVEL = 10,
    POSITIONS = range(1, STAGES.length * SKILLS_PER_STAGE);
const stageAt = (position: number) => FIRST_STAGE + Math.floor((position - 1) / SKILLS_PER_STAGE);
const positionsOf = (stage: number) => POSITIONS.filter(position => stageAt(position) === stage);

/** The lines of sword, bow and guard: the names of their skills by position. The fourth and fifth job use the first two. */
const LINES = [
    `疾風斬 迴旋劍 破空 劍氣護體 鐵骨 鋒銳 靈步 萬劍歸宗 養氣 凝鋒 磐石 洞察 長青 破甲 鐵壁 劍心
            回春 裂石 玄甲 追魂 龜息 斷流 不動 奪魄 龍血 摧城 金身 天機 涅槃 斬月 鎮岳 星芒 不滅 開天 無極 神罰`,
    `連珠箭 散射 穿雲箭 風之屏障 韌體 利鏃 踏風 箭雨流星 吐納 淬鏃 輕甲 鷹眼 林息 貫甲 藤衣 凝神
            甘露 碎岩 鱗衣 獵心 鶴息 逐浪 迷蹤 封喉 鳳血 落雁 羽衣 百步 重生 射日 御風 追星 長生 貫虹 無影 天誅`,
    `盾擊 橫掃千軍 震地 銅牆鐵壁 虎軀 蠻力 疾行 山崩地裂 強身 重擊 堅守 識破 厚土 碎盾 重鎧 怒目
            浴血 撼山 鐵衣 震魂 熊魄 斷岳 如山 懾敵 麟血 破陣 金剛 霸氣 不屈 崩天 鎮國 雷霆 不朽 擎天 無雙 天威`,
].map(names => names.split(/\s+/));
const typeAt = (line: number, position: number) => 1000 + 100 * line + position;
const HEROES = range(0, 4).flatMap(job => [0, 1].map(sex => ({ card: 1001000 + 1000 * job + sex, line: job % LINES.length })));
const SKILLS = range(0, LINES.length - 1).flatMap(line => POSITIONS.map(position => ({ line, position, type: typeAt(line, position) })));

/** Of the skills that are cast, by position: mana and what it does, with # for its strength. */
const CAST: Record<number, [mana: number, effect: string] | undefined> = {
    1: [30, '對一名敵人造成#%傷害'],
    2: [40, '對前排敵人造成#%傷害'],
    3: [50, '對一列敵人造成#%傷害'],
    4: [60, '為自己施加相當於#%攻擊的護盾'],
    8: [100, '對全體敵人造成#%傷害'],
};
const ATTRIBUTE_NAMES: Record<number, string> = { 1: '生命', 2: '攻擊', 3: '防禦', 8: '暴擊', 10: '速度' };

function skillRow({ line, position, type }: (typeof SKILLS)[number], level: number): Cells<'s_skill'> {
    const [mana, effect] = CAST[position] ?? [0],
        passive = passiveAt(position),
        text = passive ? `被動：${ATTRIBUTE_NAMES[passive[0]]}提高${passive[1] * level}` : effect!.replace('#', String(100 + 10 * level));
    return {
        id: 1000 * type + level,
        name: LINES[line][position - 1],
        expend_MP: mana,
        battle_power: 50 * level,
        source_desc: `${text}{0}{1}。`,
        res: `skill_${type}_png`,
        attr_power: 10 * level,
        quality: stageAt(position),
    };
}

/** Goals of the stages from the third on, as type and value: a level, a stage of the map and for some a third. */
const LEVELS = [20, 40, 60, 80, 100, 120, 150, 200];
const THIRD_GOALS = [
    [TASK_GOAL.skillLevels, 1],
    [TASK_GOAL.skillLevels, 10],
    [TASK_GOAL.power, 50000],
    [TASK_GOAL.power, 100000],
    [TASK_GOAL.power, 200000],
];
const goalsOf = (step: number) => [[TASK_GOAL.level, LEVELS[step]], [TASK_GOAL.stage, 100001 + step], ...THIRD_GOALS.slice(step, step + 1)];

/** The gifts up to this stage stand with the other achievements; here they get their books. */
const LISTED_GIFTS = 5;
const giftOf = (stage: number) => (stage > LISTED_GIFTS ? 7130000 + stage : 1038 + stage);
const laterStages = STAGES.filter(stage => stage > LISTED_GIFTS);

const numbered = (rows: unknown[][], first = 1) => rows.map((row, i) => [first + i, ...row]);

export default {
    s_skill: SKILLS.flatMap(skill => range(1, TOP_LEVEL).map(level => skillRow(skill, level))),
    s_skill_sign: SKILLS.filter(({ position }) => position > 2 * SKILLS_PER_STAGE).map(({ type }) => [
        type,
        'sign_passive_png',
        '被動',
        '',
        '',
    ]),
    s_job_skill_init: numbered(
        HEROES.map(({ card, line }) => [
            card,
            1000001,
            ...range(1, 22).map(position => 1000 * typeAt(line, position) + (stageAt(position) === FIRST_STAGE ? 1 : 0)),
        ]),
    ),
    s_job_transfer_skill: numbered(
        HEROES.flatMap(({ card, line }) =>
            STAGES.map(stage => [card, stage, ...positionsOf(stage).map(position => 1000 * typeAt(line, position) + 1)]),
        ),
    ),
    s_player_job_transfer: numbered(
        HEROES.flatMap(({ card }) => STAGES.slice(1).flatMap((stage, step) => goalsOf(step).map(goal => [card, stage, ...goal]))),
    ),
    // Each three levels ask for one more stage.
    s_team_skill_cost: numbered(
        SKILLS.flatMap(({ type, position }) =>
            range(1, TOP_LEVEL - 1).map(level => [
                1000 * type + level,
                level,
                ITEM.roleSkillBook,
                level * (stageAt(position) - 1),
                Math.min(10, stageAt(position) + Math.floor((level - 1) / 3)),
            ]),
        ),
        1001,
    ),
    // Recommended: the first two attacks, and what the latest stage has brought.
    s_team_skill_auto: numbered(
        range(0, 4).flatMap(job =>
            STAGES.slice(1).flatMap(stage =>
                [1, 2, ...positionsOf(stage)].map(position => [job + 1, stage - FIRST_STAGE, typeAt(job % LINES.length, position)]),
            ),
        ),
    ),
    s_achieve: laterStages.map(stage =>
        goalRow(GOAL_CATEGORY.jobStages, stage - 1, { AchieveType: GOAL.jobStageGifts, GoalVal: stage, GiftID: giftOf(stage) }),
    ),
    s_gift: [
        ...laterStages.flatMap(stage => giftRows(giftOf(stage), [ITEM.money, 10000 * stage], [ITEM.giftMoney, 20 * stage])),
        ...STAGES.slice(1).flatMap(stage => giftRows(giftOf(stage), [ITEM.roleSkillBook, 10 * stage])),
    ],
} satisfies Rows;
