// Skills of the experience teams, where they act, and the rewards for which members roll.
import { ACT_TYPE } from '../../../game/constants/activityTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, type Rows } from '../rows';

const KIND = { speedUp: 1, limit: 2 };
/** Pet challenge, element trials (62 stands for all three), elite copy. */
const PETS = ACT_TYPE.petChallenge,
    ELEMENTS = ACT_TYPE.fireTrial,
    ELITE = ACT_TYPE.eliteCopy;
/** What a skill adds to the team's power, in hundredths of a percent. */
const RATE = { [KIND.speedUp]: 500, [KIND.limit]: 1000 };

const SKILLS: [id: number, name: string, icon: string, kind: number, ...activities: number[]][] = [
    [7500001, '同心疾行', 'skill_7500_png', KIND.speedUp, PETS, ELEMENTS],
    [7501001, '並肩破陣', 'skill_7501_png', KIND.limit, ELITE],
    [7502001, '元素合鳴', 'skill_7502_png', KIND.limit, ELEMENTS],
    [7503001, '靈寵齊心', 'skill_7503_png', KIND.limit, PETS],
];

/** Gifts 458000 to 458002. */
const REWARDS: [item: number, count: number][] = [
    [ITEM.giftMoney, 200],
    [ITEM.recruitTicket, 3],
    [ITEM.enhanceStone, 60],
];

export default {
    s_skill: SKILLS.map(([id, name, icon, kind]) => ({
        id,
        name,
        source_desc: `全隊戰力提高${RATE[kind]! / 100}%。`,
        res: icon,
        quality: 3 + kind,
    })),
    s_exp_team_skill: SKILLS.flatMap(([skill, , , kind, ...activities]) =>
        activities.map(activity => [skill + activity, kind, activity, skill, RATE[kind]!, 1]),
    ),
    s_gift: REWARDS.flatMap(([item, count], i) => giftRows(458000 + i, [item, count])),
} satisfies Rows;
