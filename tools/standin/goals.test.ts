import assert from 'node:assert/strict';
import { after, test } from 'node:test';
import {
    ACT_TYPE,
    DAILY_CATEGORY,
    DAILY_GOAL,
    GOAL_CATEGORY,
    GOD_KING_CFG,
    GOD_MER_RES_OPEN_LEV,
    MP_PUPIL_OPEN_LEV,
    s_achieve,
    s_achieve_limit,
    s_achieve_op,
    s_map,
    s_task,
    s_task_chapter_award,
    TASK_GOAL,
    valuesOf,
} from '#game';
import { achievements, progress } from './game/achievements';
import { did, openingOfDeeds, type Deed } from './game/deeds';
import { StandIn } from './server';
import { addRole } from './testRoles';

const standIn = new StandIn({ time: () => Date.parse('2027-01-04T12:00:00+08:00'), seed: 1 });
after(() => standIn.close().catch(() => {}));

/** A floor of a tower; for other deeds it is a number like any other. */
const FLOOR = s_map.Ins.QueryFst(ACT_TYPE.godTrial)!.id;
const BOOKS = 8,
    LOOPS_FROM = 30;
/** By category, the level from which goals are given at all: to pupils, in the welfare hall, in loops, with the season pass. */
const GIVEN_FROM: Record<number, number> = {
    [GOAL_CATEGORY.tutorTasks]: MP_PUPIL_OPEN_LEV,
    [GOAL_CATEGORY.recruits]: GOD_MER_RES_OPEN_LEV,
    [DAILY_CATEGORY.loops]: LOOPS_FROM,
    [GOAL_CATEGORY.seasonPass]: GOD_KING_CFG.open_lev,
    // Only tasks ask for goals of this category.
    [GOAL_CATEGORY.tasks]: Infinity,
};

/** The level from which a player is asked for an achievement type. */
function askedFrom(type: number): [name: string, level: number][] {
    const tasks = valuesOf(s_task.Ins.dicData).filter(task => task.GetAchArr().some(goal => goal.AchieveType === type)),
        // Goals that lead nowhere stand in the feature's own window.
        goals = s_achieve_op.Ins.Query(type) ? s_achieve.Ins.QueryByAchieveType(type) : [];
    return [
        ...tasks.map(({ id, task_type, chapter, open_lev }): [string, number] => [
            `task ${id}`,
            task_type === BOOKS ? s_task_chapter_award.Ins.GetOpenLev(task_type, chapter) : open_lev,
        ]),
        ...goals.map((row): [string, number] => {
            const category = s_achieve.Ins.CacheNew(row)!.TypeID;
            return [`goal ${category}/${type}`, Math.max(s_achieve_limit.Ins.AchOpenLev(type), GIVEN_FROM[category] ?? 1)];
        }),
    ];
}

test('a boss counts for the goals that name his kind', () => {
    const c = addRole(standIn, 'hunter');
    for (const kind of [ACT_TYPE.guideBoss, ACT_TYPE.stageBoss, ACT_TYPE.personalBoss, ACT_TYPE.areaBoss])
        did(c, 'bossBeaten', s_map.Ins.QueryFst(kind)!.id);
    assert.deepEqual(
        [TASK_GOAL.stageBosses, DAILY_GOAL.areaBosses].map(type => progress(c, type).reached),
        [2, 1],
    );
});

test('no goal is given to players for whom its feature is still shut', () => {
    const early = Object.entries(openingOfDeeds()).flatMap(([deed, opening]) => {
        const c = addRole(standIn, deed);
        did(c, deed as Deed, FLOOR);
        const asked = Object.keys(achievements(c)).flatMap(type => askedFrom(Number(type)));
        return asked.filter(([, level]) => level < opening).map(([name, level]) => `${name}: ${deed} at ${level}, not ${opening}`);
    });
    assert.deepEqual(early, []);
});
