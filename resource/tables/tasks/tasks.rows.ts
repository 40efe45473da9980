import { TASK_GOAL } from '../../../game/constants/goalTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { emptyTables, giftRows, range, type Amount, type Rows } from '../rows';

type Goal = [achieveType: number, value: number];
type Gift = Amount[];
interface Task {
    title: string;
    /** What to do, and what is said at the claim. */
    aim: string;
    words?: string;
    goals: Goal[];
    gift: Gift;
    level?: number;
}

/** Goals with a guide point in `s_achieve_op`. */
const MARKED: readonly number[] = [TASK_GOAL.stageBoss, TASK_GOAL.stageBosses, TASK_GOAL.piecesWorn];
const piece = (position: number) => 90001000 + position;

const STAGES = ['青石渡', '蘆花蕩', '風吟谷', '落星原', '舊王陵', '霧隱林', '鐵索關', '映月湖'];
const { s_task, s_gift } = emptyTables('s_task', 's_gift');

function addGift(id: number, gift: Gift): number {
    s_gift.push(...giftRows(id, ...gift));
    return gift.length ? id : 0;
}

let lastGift = 7170000;

/** Adds the tasks of a type, chapter by chapter. */
function addTasks(type: number, chapters: [name: string, tasks: Task[]][]): void {
    chapters.forEach(([name, tasks], c) =>
        tasks.forEach(({ title, aim, words = '', goals, gift, level = 1 }, i) => {
            const [first, second = [0, 0]] = goals;
            s_task.push({
                id: type * 10000 + (c + 1) * 100 + i + 1,
                task_type: type,
                task_order: i + 1,
                gift_id: addGift(++lastGift, gift),
                gift_title: aim,
                ach_id1: first[0],
                ach_val1: first[1],
                ach_id2: second[0],
                ach_val2: second[1],
                chapter: c + 1,
                open_lev: level,
                title,
                done_desc: aim,
                detail_desc: words,
                chapter_name: name,
                need_guide: type === 8 && MARKED.includes(first[0]),
            });
        }),
    );
}

const task = (title: string, aim: string, goal: Goal, gift: Gift, words = '', level = 1): Task => ({
    title,
    aim,
    goals: [goal],
    gift,
    words,
    level,
});
const boss = (stage: number, gift: Gift, words = '', level = 1) =>
    task(
        '首領攔路',
        stage > 1 ? `前往${STAGES[stage - 1]}，挑戰首領` : '首領出現後，點擊挑戰',
        [TASK_GOAL.stageBoss, 200000 + stage],
        gift,
        words,
        level,
    );

// Level gifts, each with the system that it presents

const OPENINGS: [level: number, name: string, picture: string, power: number, desc: string, gift: Gift][] = [
    [
        5,
        '職業技能',
        'skill',
        300,
        '研習技能、完成轉職，讓主角的每一擊都更有分量。',
        [
            [ITEM.roleSkillBook, 10],
            [ITEM.money, 5000],
        ],
    ],
    [
        7,
        '神將',
        'god',
        1200,
        '請神將上陣，與主角並肩作戰。',
        [
            [ITEM.godMercenaryDrug, 5],
            [ITEM.giftMoney, 50],
        ],
    ],
    [
        9,
        '羽翼',
        'wing',
        800,
        '培養羽翼，進階後換上更華麗的外形。',
        [
            [ITEM.wingRankItem, 10],
            [ITEM.money, 10000],
        ],
    ],
    [
        12,
        '鍛造',
        'forge',
        600,
        '把三件多餘的裝備合成一件高一星的裝備。',
        [
            [ITEM.money, 20000],
            [ITEM.giftMoney, 50],
        ],
    ],
    [
        15,
        '坐騎',
        'mount',
        1000,
        '騎上坐騎闖蕩，進階還能提升屬性。',
        [
            [ITEM.mountRankItem, 10],
            [ITEM.money, 20000],
        ],
    ],
    [
        18,
        '日常',
        'daily',
        500,
        '完成每日任務累積活躍點，開啟寶箱。',
        [
            [ITEM.giftMoney, 100],
            [ITEM.money, 20000],
        ],
    ],
    [
        30,
        '招募',
        'recruit',
        3000,
        '前往招賢殿，招募更多神將加入隊伍。',
        [
            [ITEM.recruitTicket, 3],
            [ITEM.godMercenaryDrug, 10],
        ],
    ],
    [
        36,
        '寵物培養',
        'pet',
        2000,
        '為寵物升級、洗練技能，讓牠們獨當一面。',
        [
            [ITEM.petRankItem, 20],
            [ITEM.money, 50000],
        ],
    ],
    [
        50,
        '秘境',
        'realm',
        3000,
        '秘境裡的首領守著寶藏，每天都能前往挑戰。',
        [
            [ITEM.giftMoney, 200],
            [ITEM.money, 100000],
        ],
    ],
    [
        53,
        '公會',
        'guild',
        2000,
        '加入公會，與夥伴一起捐獻、冒險、領福利。',
        [
            [ITEM.giftMoney, 200],
            [ITEM.money, 100000],
        ],
    ],
    [
        56,
        '試煉塔',
        'trial',
        4000,
        '一層一層往上挑戰，每一層都有獎勵。',
        [
            [ITEM.recruitTicket, 3],
            [ITEM.godMercenaryDrug, 20],
        ],
    ],
    [
        58,
        '競技場',
        'arena',
        2000,
        '與其他玩家一較高下，名次越高獎勵越好。',
        [
            [ITEM.giftMoney, 300],
            [ITEM.money, 200000],
        ],
    ],
    [
        65,
        '裝備強化',
        'strengthen',
        5000,
        '用強化石強化身上的裝備，戰力節節高升。',
        [
            [ITEM.enhanceStone, 50],
            [ITEM.money, 300000],
        ],
    ],
    [
        200,
        '主角升級',
        'summit',
        9000,
        '從此每一級，都要到主角頁親手提升。',
        [
            [ITEM.giftMoney, 1000],
            [ITEM.recruitTicket, 10],
            [ITEM.money, 1000000],
        ],
    ],
];
addTasks(1, [['', OPENINGS.map(([level, name, , , , gift]) => task(name, `${level}級開啟`, [TASK_GOAL.level, level], gift))]]);

const sys_open = OPENINGS.map(([level, name, picture, power, desc]) => {
    const img = `opening_${picture}`;
    return {
        lev: level,
        name,
        bp: power,
        desc,
        ttype: 1,
        resource: img,
        act: '0',
        scaleX: 1,
        scaleY: 1,
        intro: `${img}_intro_png`,
        title: 'opening_title_png',
        imgName: `${img}_icon`,
        imgScaleX: 0.3,
        imgScaleY: 0.3,
        showScaleX: 1.3,
        showScaleY: 1.3,
    };
});

// Role ranks: the task of order r leads from rank r to the next

const RANKS = [
    [40, 5],
    [60, 8],
    [80, 10],
    [100, 15],
    [120, 20],
    [150, 30],
];
addTasks(2, [
    [
        '',
        RANKS.map(([level, bosses]) => ({
            title: '主角進階',
            aim: '提升等級上限',
            goals: [
                [TASK_GOAL.level, level],
                [TASK_GOAL.stageBosses, bosses],
            ],
            gift: [[ITEM.giftMoney, level]],
        })),
    ],
]);

// The new player's guide. The boss comes last on each map; the very last task ends on the first stage.

const guideMap = (chapter: number, name: string, win: string, beat: string): Task[] => [
    task(win, `在${name}打贏一場戰鬥`, [TASK_GOAL.guideSteps, 10 * chapter + 1], [[ITEM.money, 500]], '身手不錯！前面還有更難纏的傢伙。'),
    task(beat, `擊敗${name}的首領`, [TASK_GOAL.guideSteps, 10 * chapter + 2], [[ITEM.money, 1000]], '路通了，繼續往前走吧。'),
];
addTasks(3, [
    ['初醒之地', guideMap(1, '初醒之地', '小試身手', '擊退來犯')],
    ['出城之路', guideMap(2, '出城之路', '護送學徒', '打通官道')],
    ['舊友營地', [...guideMap(3, '舊友營地', '奪回貨物', '解救營地'), task('踏上旅程', '前往青石渡', [TASK_GOAL.stage, 100001], [])]],
]);

// Steps with a pointer: on to the next stage

const travel = (stage: number, title: string, words: string) =>
    task(
        title,
        `前往${STAGES[stage - 1]}`,
        [TASK_GOAL.stage, 100000 + stage],
        [
            [ITEM.giftMoney, 10 * stage],
            [ITEM.money, 2000 * stage],
        ],
        words,
    );
addTasks(6, [
    [
        '舊友的足跡',
        [
            travel(2, '舊友來信', '信上說，他往風吟谷去了。'),
            travel(3, '谷中回音', '谷裡的人見過他，說他在追一顆落下的星。'),
            travel(4, '星落之處', '星軌指向舊王陵，接下來就靠你自己了。'),
        ],
    ],
]);

// The main line: each stage's boss, and between them what has just opened. A gift brings what the next task needs.

const MAIN: [string, Task[]][] = [
    [
        '初到雲津',
        [
            boss(1, [[piece(6), 1]], '渡口總算太平了。這雙戰靴你拿著，記得穿上。'),
            task(
                '整備行裝',
                '在角色頁穿上裝備',
                [TASK_GOAL.piecesWorn, 1],
                [
                    [ITEM.roleSkillBook, 10],
                    [ITEM.money, 5000],
                ],
                '像個俠客了！這些技能書可以用來研習技能。',
                3,
            ),
            task('研習技能', '用技能書學習技能', [TASK_GOAL.skillLevels, 1], [[piece(7), 1]], '招式更俐落了，去蘆花蕩試試吧。', 5),
        ],
    ],
    [
        '蘆花深處',
        [
            boss(2, [[ITEM.giftMoney, 20]], '你的名聲傳開了，有位神將想見你。', 6),
            task(
                '神將來投',
                '點擊這裡，迎接神將',
                [TASK_GOAL.givenGod, 1],
                [[ITEM.godMercenaryDrug, 3]],
                '有神將上陣相助，真是如虎添翼！',
                7,
            ),
            task(
                '並肩作戰',
                '在佈陣中放上神將',
                [TASK_GOAL.godsPlaced, 1],
                [
                    [ITEM.wingRankItem, 20],
                    [ITEM.money, 10000],
                ],
                '陣容齊整。這些材料能讓羽翼進階。',
                8,
            ),
            task('展翅', '用羽靈為羽翼進階', [TASK_GOAL.wingRank, 2], [[piece(8), 1]], '好漂亮的羽翼！風吟谷就在前方。', 9),
        ],
    ],
    [
        '風起山谷',
        [
            boss(
                3,
                [
                    [piece(1), 3],
                    [ITEM.money, 10000],
                ],
                '繳來三件兵器，正好拿去鍛造。',
                11,
            ),
            task(
                '爐火初燃',
                '在鍛造中合成裝備',
                [TASK_GOAL.composed, 1],
                [
                    [ITEM.mountRankItem, 20],
                    [ITEM.money, 10000],
                ],
                '好手藝！路還很長，該養一匹坐騎了。',
                12,
            ),
            task('策馬', '為坐騎進階', [TASK_GOAL.mountRank, 2], [[piece(9), 1]], '有了坐騎，落星原轉眼就到。', 15),
        ],
    ],
    [
        '星落荒原',
        [
            boss(
                4,
                [
                    [piece(10), 1],
                    [ITEM.giftMoney, 50],
                ],
                '荒原安靜下來了。你也成長了不少。',
                16,
            ),
            task(
                '磨練自己',
                '戰鬥或完成日常來升級',
                [TASK_GOAL.level, 20],
                [
                    [ITEM.giftMoney, 100],
                    [ITEM.roleSkillBook, 20],
                ],
                '你已能獨當一面，可以進舊王陵了。',
                19,
            ),
        ],
    ],
    [
        '王陵秘影',
        [
            boss(
                5,
                [
                    [ITEM.wingRankItem, 30],
                    [ITEM.mountRankItem, 30],
                ],
                '王陵的黑影逃進了霧隱林。',
                21,
            ),
            boss(6, [[ITEM.recruitTicket, 2]], '前路凶險，用招募券多招些幫手吧。', 26),
            task(
                '廣招豪傑',
                '在主城招募神將',
                [TASK_GOAL.recruits, 1],
                [[ITEM.godMercenaryDrug, 10]],
                '招到神將卡，記得到神將頁啟用，再請他上陣。',
                30,
            ),
        ],
    ],
    [
        '沉月之湖',
        [
            boss(
                7,
                [
                    [ITEM.petRankItem, 30],
                    [ITEM.money, 30000],
                ],
                '一路多虧了寵物，也該好好培養牠。',
                31,
            ),
            task('同甘共苦', '為寵物升級', [TASK_GOAL.petRank, 2], [[ITEM.giftMoney, 100]], '萬事俱備，只剩映月湖了。', 36),
            boss(
                8,
                [
                    [ITEM.recruitTicket, 5],
                    [ITEM.giftMoney, 200],
                ],
                '湖面重新映出了月亮。謝謝你！',
                36,
            ),
            task(
                '更上一層',
                '戰鬥或完成日常來升級',
                [TASK_GOAL.level, 40],
                [[ITEM.giftMoney, 300]],
                '等級到頂了，完成突破才能繼續成長。',
                38,
            ),
            task(
                '突破瓶頸',
                '在角色頁提高等級上限',
                [TASK_GOAL.roleRank, 2],
                [[ITEM.recruitTicket, 3]],
                '舊友還在遠方。照著傳記變強，繼續闖關吧！',
                40,
            ),
        ],
    ],
];
// The experience of each gift reaches the next task's level, so that no task leads to something locked.
MAIN.flatMap(([, tasks]) => tasks).forEach((it, i, line) => {
    const exp = range(it.level!, (line[i + 1]?.level ?? 0) - 1).reduce((sum, level) => sum + 10 * level * level + 40 * level, 0);
    if (exp) it.gift.unshift([ITEM.exp, exp]);
});
addTasks(7, MAIN);

// The biography: a book for every twenty levels

const book = (
    chapter: number,
    name: string,
    entries: [title: string, aim: string, goal: Goal, item: number, count: number][],
): [string, Task[]] => [
    name,
    entries.map(([title, aim, goal, item, count]) =>
        task(
            title,
            aim,
            goal,
            [
                [ITEM.giftMoney, 20 * chapter],
                [ITEM.money, 5000 * chapter],
                [item, count],
            ],
            '',
            20 * chapter - 19,
        ),
    ),
];
addTasks(8, [
    book(1, '初到雲津', [
        ['渡口揚名', '擊敗青石渡首領', [TASK_GOAL.stageBoss, 200001], ITEM.roleSkillBook, 5],
        ['披掛上陣', '穿上4件裝備', [TASK_GOAL.piecesWorn, 4], ITEM.wingRankItem, 10],
        ['神將相隨', '讓1位神將上陣', [TASK_GOAL.godsPlaced, 1], ITEM.godMercenaryDrug, 3],
        ['初露鋒芒', '隊伍達到15級', [TASK_GOAL.level, 15], ITEM.mountRankItem, 10],
    ]),
    book(2, '蘆花深處', [
        ['王陵探秘', '擊敗舊王陵首領', [TASK_GOAL.stageBoss, 200005], ITEM.roleSkillBook, 10],
        ['羽翼漸豐', '羽翼達到5階', [TASK_GOAL.wingRank, 5], ITEM.mountRankItem, 20],
        ['商會新客', '在商店購買1次', [TASK_GOAL.purchases, 1], ITEM.recruitTicket, 1],
        ['神將集結', '擁有2位神將', [TASK_GOAL.gods, 2], ITEM.godMercenaryDrug, 5],
        ['勤學苦練', '提升主角技能10次', [TASK_GOAL.skillLevels, 10], ITEM.wingRankItem, 20],
    ]),
    book(3, '風起山谷', [
        ['湖上明月', '擊敗映月湖首領', [TASK_GOAL.stageBoss, 200008], ITEM.roleSkillBook, 15],
        ['日行千里', '坐騎達到5階', [TASK_GOAL.mountRank, 5], ITEM.petRankItem, 30],
        ['結伴同行', '擁有2隻寵物', [TASK_GOAL.pets, 2], ITEM.recruitTicket, 2],
        ['戰力突破', '戰力達到50000', [TASK_GOAL.power, 50000], ITEM.godMercenaryDrug, 10],
    ]),
    book(4, '星落荒原', [
        ['千錘百鍊', '合成5件裝備', [TASK_GOAL.composed, 5], ITEM.roleSkillBook, 20],
        ['求賢若渴', '招募神將10次', [TASK_GOAL.recruits, 10], ITEM.godMercenaryDrug, 15],
        ['情同手足', '寵物達到5級', [TASK_GOAL.petRank, 5], ITEM.recruitTicket, 3],
        ['威震一方', '戰力達到100000', [TASK_GOAL.power, 100000], ITEM.wingRankItem, 50],
    ]),
    book(5, '王陵秘影', [
        ['首領獵人', '擊敗關卡首領15次', [TASK_GOAL.stageBosses, 15], ITEM.roleSkillBook, 30],
        ['群英薈萃', '擁有5位神將', [TASK_GOAL.gods, 5], ITEM.godMercenaryDrug, 20],
        ['商會常客', '在商店購買5次', [TASK_GOAL.purchases, 5], ITEM.recruitTicket, 5],
        ['名動天下', '戰力達到200000', [TASK_GOAL.power, 200000], ITEM.mountRankItem, 80],
    ]),
]);

// Timed chapters, and the awards of all chapters: gift 7170900 + the row of s_task_chapter_award

const trial = (name: string, from: number, level: number, bosses: number, gods: number): [string, Task[]] => [
    name,
    [
        task(
            '勇往直前',
            `隊伍達到${level}級`,
            [TASK_GOAL.level, level],
            [
                [ITEM.giftMoney, level],
                [ITEM.roleSkillBook, 10],
            ],
            '',
            from,
        ),
        task(
            '過關斬將',
            `擊敗關卡首領${bosses}次`,
            [TASK_GOAL.stageBosses, bosses],
            [
                [ITEM.giftMoney, level],
                [ITEM.wingRankItem, 20],
            ],
            '',
            from,
        ),
        task(
            '招兵買馬',
            `擁有${gods}位神將`,
            [TASK_GOAL.gods, gods],
            [
                [ITEM.giftMoney, level],
                [ITEM.godMercenaryDrug, 10],
            ],
            '',
            from,
        ),
    ],
];
addTasks(9, [trial('限時試煉一', 20, 30, 5, 2), trial('限時試煉二', 40, 50, 10, 3), trial('限時試煉三', 60, 70, 15, 5)]);
for (const row of [...range(1, 5), ...range(11, 13)]) {
    const chapter = row % 10;
    addGift(7170900 + row, [
        [ITEM.recruitTicket, 2 * chapter],
        [ITEM.giftMoney, 200 * chapter],
        [ITEM.money, 50000 * chapter],
        [ITEM.spiritDew, 50 * chapter],
    ]);
}

addTasks(13, [
    [
        '',
        [
            task(
                '神將來投',
                '7級領取',
                [TASK_GOAL.level, 7],
                [
                    [ITEM.card, 24000001],
                    [ITEM.godMercenaryDrug, 5],
                    [ITEM.money, 10000],
                ],
            ),
        ],
    ],
]);

// Rings pay by level: gift 1000 × the goal's gift + level - 1. The goal's own gift is what lists show.

for (const [ring, item] of [
    [7171, ITEM.wingRankItem],
    [7172, ITEM.mountRankItem],
    [7173, ITEM.petRankItem],
]) {
    const giftAt = (level: number): Gift => [
        [ITEM.exp, 100 * level],
        [ITEM.money, 500 * level],
        [item, Math.floor(level / 10)],
        [ITEM.petShopCurrency, 50],
    ];
    addGift(ring, giftAt(60));
    for (const level of range(55, 210)) addGift(1000 * ring + level - 1, giftAt(level));
}

export default { s_task, s_gift, sys_open } satisfies Rows;
