import { range, type Rows } from '../rows';
import { passiveAt, SKILLS_PER_STAGE } from './jobs';

const FIRST_STAGE = 2,
    STAGES = range(FIRST_STAGE, 10),
    TOP_LEVEL = 10,
    POSITIONS = range(1, STAGES.length * SKILLS_PER_STAGE),
    BOOK = 923;
const stageAt = (position: number) => FIRST_STAGE + Math.floor((position - 1) / SKILLS_PER_STAGE);
const positionsOf = (stage: number) => POSITIONS.filter(position => stageAt(position) === stage);

/** The three lines of skills, by what their names begin with. The fourth and fifth job use those of the first two. */
const LINES = ['', '烈', '天'];
const typeAt = (line: number, position: number) => 1000 + 100 * line + position;
const HEROES = range(0, 4).flatMap(job => [0, 1].map(sex => ({ card: 1001000 + 1000 * job + sex, line: job % LINES.length })));
const SKILLS = range(0, LINES.length - 1).flatMap(line => POSITIONS.map(position => ({ line, position, type: typeAt(line, position) })));

/** Name, mana and what it does, with # for its strength. */
const FIRST_SKILLS: [string, number?, string?][] = [
    ['疾風斬', 30, '對一名敵人造成#%傷害'],
    ['迴旋劍', 40, '對前排敵人造成#%傷害'],
    ['破空', 50, '對一列敵人造成#%傷害'],
    ['劍氣護體', 60, '為自己施加吸收#點傷害的護盾'],
    ['鐵骨'],
    ['鋒銳'],
    ['靈步'],
    ['萬劍歸宗', 100, '對全體敵人造成#%傷害'],
];
const LATER_NAMES = [
    '養氣 凝鋒 磐石 洞察',
    '長青 破甲 鐵壁 鷹眼',
    '回春 裂石 玄甲 追魂',
    '龜息 斷流 不動 奪魄',
    '龍血 摧城 金身 天機',
    '涅槃 斬月 鎮岳 星芒',
    '不滅 開天 無極 神罰',
].flatMap(names => names.split(' '));
const ATTRIBUTE_NAMES: Record<number, string> = { 1: '生命', 2: '攻擊', 3: '防禦', 8: '暴擊', 10: '速度' };

function skillRow({ line, position, type }: (typeof SKILLS)[number], level: number): unknown[] {
    const [name, mana = 0, effect] = FIRST_SKILLS[position - 1] ?? [LATER_NAMES[position - 1 - FIRST_SKILLS.length]],
        passive = passiveAt(position),
        text = passive ? `被動：${ATTRIBUTE_NAMES[passive[0]]}提高${passive[1] * level}` : effect!.replace('#', String(100 + 10 * level));
    return [
        1000 * type + level,
        LINES[line] + name,
        mana,
        50 * level,
        `${text}{0}{1}。`,
        `skill_${type}_png`,
        10 * level,
        stageAt(position),
    ];
}

/** Goals of the stages from the third on, as achievement type and value: a level, a stage of the map and for some a third. */
const LEVELS = [20, 40, 60, 80, 100, 120, 150, 200];
const THIRD_GOALS = [
    [12, 1],
    [12, 10],
    [6, 50000],
    [6, 100000],
    [6, 200000],
];
const goalsOf = (step: number) => [[1, LEVELS[step]], [2, 100001 + step], ...THIRD_GOALS.slice(step, step + 1)];

/** The gifts up to this stage stand with the other achievements; here they get their books. */
const LISTED_GIFTS = 5;
const giftOf = (stage: number) => (stage > LISTED_GIFTS ? 7130000 + stage : 1038 + stage);
const laterStages = STAGES.filter(stage => stage > LISTED_GIFTS);

const numbered = (rows: unknown[][], first = 1) => rows.map((row, i) => [first + i, ...row]);

export default {
    s_skill: SKILLS.flatMap(skill => range(1, TOP_LEVEL).map(level => skillRow(skill, level))),
    s_skill_sign: SKILLS.filter(({ position }) => position > FIRST_SKILLS.length).map(({ type }) => [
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
                BOOK,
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
    s_achieve: laterStages.map(stage => [1619999 + stage, 160199, stage, 162, giftOf(stage), 901619999 + stage, 0]),
    s_gift: [
        ...laterStages.flatMap(stage => [
            [giftOf(stage), 101, 10000 * stage, 0],
            [giftOf(stage), 102, 20 * stage, 0],
        ]),
        ...STAGES.slice(1).map(stage => [giftOf(stage), BOOK, 10 * stage, 0]),
    ],
} satisfies Rows;
