import { Ins } from '#core';
import {
    ATTR,
    CHAPTER_STATE,
    ChapterTaskMgr,
    ENABLE_SHEN_CHONG_CI_BAO,
    ENABLE_TREASURE_MAP_ACH,
    EVT_ACHIEVE_GOT,
    EVT_ACHIEVE_PROGRESS,
    EVT_ACTIVITY_MAPS,
    EVT_CHAPTER_TIMERS,
    EVT_DAILY_TASKS,
    EVT_MAP,
    EVT_MAP_MONSTER_RESPAWN,
    EVT_MAP_MONSTERS,
    EVT_ROOM,
    EVT_SERVER_TICK,
    EVT_SHOP_REFRESH_STATE,
    EVT_TASK_CHAPTER,
    EVT_TASK_REWARDED,
    EVT_TEMP_BAG,
    FLAG,
    FlagBase,
    getTaskAchTypeIdByCh,
    GOAL_CATEGORY,
    ITEM,
    MainCommon,
    MapMonsMgr,
    RING,
    RING_OPN_LEV,
    s_achieve,
    s_item_create,
    s_sys_open_limit,
    s_task,
    s_task_chapter_award,
    s_task_chapter_award_item,
    SHOP,
    ShopRefreshMgr,
    SYSTEM,
    TASK_STATE,
    TASK_TYPE,
    TaskMgr,
    TMBoxMgr,
    VQComAttrMgr,
    type FlagTriggers,
} from '#game';

const CHAPTER_DOT = { task: 1, award: 2, goal: 3 };
export const TREASURE_DOT = { task: 1, map: 2, freeRefresh: 3, compose: 4, finds: 5 };

const finishedTasks = (type: number, chapter: number) =>
    s_task.Ins.QueryByChapater(type, chapter).filter(task => TaskMgr.Ins.getTaskState(task.id) === TASK_STATE.claimable);
const awardWaits = (type: number, chapter: number) => TaskMgr.Ins.GetChapterState(type, chapter) === CHAPTER_STATE.claimable;

/** The biography: by chapter and task what can be claimed; without keys, its award or its next book. */
export class TaskFlag extends FlagBase {
    static get Ins(): TaskFlag {
        return Ins(TaskFlag);
    }

    override flagID = FLAG.task;

    protected override triggers(): FlagTriggers {
        return {
            attrs: [ATTR.level],
            events: [EVT_TASK_REWARDED, EVT_ACHIEVE_PROGRESS, EVT_TASK_CHAPTER, EVT_ACTIVITY_MAPS, EVT_MAP],
            tasks: [TASK_TYPE.biography],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        const tasks = TaskMgr.Ins,
            type = TASK_TYPE.biography,
            chapters = s_task_chapter_award.Ins.GetChArr(type);
        // The tasks may be done in any order.
        for (const chapter of chapters) for (const { id } of finishedTasks(type, chapter)) this.Set(true, chapter, id);
        this.Set((chapters.some(chapter => awardWaits(type, chapter)) || !!tasks.needGo) && tasks.canGo());
    }
}

/** By the row of a level page: its award or one of its tasks can be claimed. */
export class TaskLevFlag extends FlagBase {
    static get Ins(): TaskLevFlag {
        return Ins(TaskLevFlag);
    }

    override flagID = FLAG.taskLev;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_ACHIEVE_PROGRESS], tasks: [TASK_TYPE.biography] };
    }

    override UpdateOp(): void {
        this.Reset();
        for (const row of s_task_chapter_award.Ins.LevArr) {
            const { id, taskType, chapter } = new s_task_chapter_award_item(row);
            this.Set(awardWaits(taskType, chapter) || finishedTasks(taskType, chapter).length > 0, id);
        }
    }
}

/** What can be claimed in the timed chapters that still run. */
export class ChapterTaskFlag extends FlagBase {
    static get Ins(): ChapterTaskFlag {
        return Ins(ChapterTaskFlag);
    }

    override flagID = FLAG.chapterTask;

    protected override triggers(): FlagTriggers {
        return {
            attrs: [ATTR.level],
            events: [EVT_ACHIEVE_GOT, EVT_CHAPTER_TIMERS, EVT_SERVER_TICK],
            tasks: [TASK_TYPE.timedChapter],
            achievementCategories: [GOAL_CATEGORY.chapters],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!ENABLE_SHEN_CHONG_CI_BAO) return;
        const chapters = ChapterTaskMgr.Ins;
        for (const { open_lev, taskType, chapter } of chapters.openChapters.filter(it => chapters.isValid(it.open_lev))) {
            const goal = getTaskAchTypeIdByCh(chapter);
            if (chapters.canGetAward(open_lev)) this.Set(true, CHAPTER_DOT.task);
            if (awardWaits(taskType, chapter)) this.Set(true, CHAPTER_DOT.award);
            if (goal && s_achieve.Ins.FirstCanGetEx(GOAL_CATEGORY.chapters, goal)) this.Set(true, CHAPTER_DOT.goal);
        }
    }
}

/** By ring: it can be claimed, or its monsters wait on the map. */
export class RingTaskFlag extends FlagBase {
    static get Ins(): RingTaskFlag {
        return Ins(RingTaskFlag);
    }

    override flagID = FLAG.ringTask;

    protected override triggers(): FlagTriggers {
        return {
            attrs: [ATTR.level],
            events: [EVT_DAILY_TASKS, EVT_ACHIEVE_PROGRESS, EVT_MAP_MONSTERS, EVT_MAP_MONSTER_RESPAWN, EVT_ROOM, EVT_ACTIVITY_MAPS],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!MainCommon.CheckOpen(RING_OPN_LEV)) return;
        for (const ring of Object.values(RING)) {
            const goal = s_achieve.Ins.CacheNew(s_achieve.Ins.QueryTypeAchs(ring)[0]);
            if (goal && !goal.IsDone()) this.Set(goal.CanGet() || (ring === RING.monsters && MapMonsMgr.Ins.GetMonsNum() > 0), ring);
        }
    }
}

/** The treasure map's task, the maps at hand, its shop and the finds that wait. */
export class TreasureTaskFlag extends FlagBase {
    static get Ins(): TreasureTaskFlag {
        return Ins(TreasureTaskFlag);
    }

    override flagID = FLAG.treasureTask;

    protected override triggers(): FlagTriggers {
        const pieces = s_item_create.Ins.Query(ITEM.rareTreasureMap)?.materials() ?? [];
        return {
            attrs: [ITEM.treasureMap, ITEM.rareTreasureMap, ATTR.level, ...pieces.map(([type]) => type)],
            events: [EVT_SHOP_REFRESH_STATE, EVT_TEMP_BAG],
            tasks: [TASK_TYPE.treasure],
            achievementCategories: [GOAL_CATEGORY.treasureMap],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        const task = s_sys_open_limit.Ins.checkOpen(SYSTEM.treasureMap) && s_task.Ins.QueryByCO(TASK_TYPE.treasure, 1, 1),
            goal = task && s_achieve.Ins.QueryForTask(task.ach_id1, task.ach_val1),
            refreshes = ShopRefreshMgr.Ins.GetShopRefItem(SHOP.treasureMap);
        if (!goal) return;
        if (ENABLE_TREASURE_MAP_ACH) this.Set(!TaskMgr.Ins.ThsHasGot(TASK_TYPE.treasure) || goal.CanGet(), TREASURE_DOT.task);
        for (const map of [ITEM.treasureMap, ITEM.rareTreasureMap]) this.Set(VQComAttrMgr.Ins.HasItem(map), TREASURE_DOT.map, map);
        if (!refreshes) return;
        this.Set(refreshes.u8FreeNum > 0, TREASURE_DOT.freeRefresh);
        this.Set(s_item_create.Ins.CanCompose(ITEM.rareTreasureMap), TREASURE_DOT.compose);
        this.Set(TMBoxMgr.Ins.GetTempBackpackInfoNum(), TREASURE_DOT.finds);
    }
}
