/*
 * Holds the tasks by id and by type, and works out their progress from other tables and managers.
 * Parsing makes one object per row and files it under both keys, so the queries hand out shared
 * objects. A task resolves its id and value pairs to achievements, and its completion checks and
 * descriptions rest on that list. Level checks come in when the initial list is chosen and when
 * tasks are sorted.
 */
import { Ins } from '#core';
import {
    cellsFrom,
    MainCommon,
    RowOf,
    s_achieve,
    s_achieve_op,
    s_task_new,
    TableOf,
    TaskMgr,
    VQComStr,
    type Dic,
    type Row,
    type s_achieve_item,
} from '#game';
import { TEXT } from '#texts';

const PAIRS = [0, 1, 2, 3, 4, 5];
/** Tasks of the guided chain, which has characters on the map. */
const GUIDED = 3;

/** A task: up to six achievements that complete it. */
export class s_task_item extends RowOf({
    id: 0,
    task_type: 0,
    task_order: 0,
    gift_id: 0,
    gift_title: '',
    ach_id1: 0,
    ach_val1: 0,
    chapter: 0,
    open_lev: 0,
    title: '',
    /** The goal, for the task panel. */
    done_desc: '',
    detail_desc: '',
    chapter_name: '',
    need_guide: false,
    ach_id2: 0,
    ach_val2: 0,
    ach_id3: 0,
    ach_val3: 0,
    ach_id4: 0,
    ach_val4: 0,
    ach_id5: 0,
    ach_val5: 0,
    ach_id6: 0,
    ach_val6: 0,
}) {
    /**
     * Counts from 0: 0 reads ach_id1, 1 reads ach_id2. The later ids and values alternate in the
     * row, hence the step of 2, so these fields must keep their order.
     */
    GetAchID(i: number): number {
        return [this.ach_id1, ...cellsFrom(this, 'ach_id2', 5, 2)][i] || 0;
    }

    GetAchVal(i: number): number {
        return [this.ach_val1, ...cellsFrom(this, 'ach_val2', 5, 2)][i] || 0;
    }

    GetAchArr(): s_achieve_item[] {
        return this.goals().filter(goal => goal !== undefined);
    }

    GetDesc(): string[] {
        return this.GetAchArr().map(goal => VQComStr.Ins.Get(goal.DescInfoID));
    }

    /** The first achievement decides. */
    IsDone(): boolean {
        return this.goals()[0]?.CanGet() ?? false;
    }

    /**
     * Achievements that were not found are left out, and a task with none left counts as done,
     * since every() holds for an empty list.
     */
    IsAllDone(): boolean {
        return this.GetAchArr().every(goal => goal.CanGet() || goal.IsDone());
    }

    /** Where to go for the task. */
    get GoId(): number {
        return s_achieve_op.Ins.Query(this.ach_id1);
    }

    /**
     * An empty img also falls back to the default picture, while NpcName replaces just a missing
     * name.
     */
    get Img(): string {
        return this.place()?.img || 'q8_bg028_1_png';
    }

    get NpcName(): string {
        return this.place()?.name ?? VQComStr.Ins.Get(TEXT.mysteriousStranger);
    }

    /**
     * Pairs with a zero id or value are dropped, so the first entry need not be pair 0. An
     * achievement that is not found stays as undefined, which makes IsDone false if it comes
     * first.
     */
    private goals(): (s_achieve_item | undefined)[] {
        return PAIRS.filter(i => this.GetAchID(i) && this.GetAchVal(i)).map(i =>
            s_achieve.Ins.QueryForTask(this.GetAchID(i), this.GetAchVal(i)),
        );
    }

    private place() {
        return this.task_type === GUIDED ? s_task_new.Ins.Query(this.chapter, this.task_order) : undefined;
    }
}

/** All tasks. Its views live as long as the table; callers may keep them. */
export class s_task extends TableOf(s_task_item) {
    static get Ins(): s_task {
        return Ins(s_task);
    }

    override dicData: Dic<s_task_item> = {};
    private readonly taskData: Dic<s_task_item[]> = {};

    override parseItem(row: Row): void {
        const task = this.fresh(row);
        this.dicData[task.id] = task;
        (this.taskData[task.task_type] ??= []).push(task);
    }

    Query(id: number, _keep = true): s_task_item | undefined {
        return this.dicData[id];
    }

    QueryByCO(type: number, chapter = 1, order = 1): s_task_item | undefined {
        return this.QueryTasks(type).find(task => task.chapter === chapter && task.task_order === order);
    }

    QueryByChapater(type: number, chapter: number): s_task_item[] {
        return this.QueryTasks(type).filter(task => task.chapter === chapter);
    }

    /**
     * Hands out the stored array itself; sorting it in place would change what QueryFirstTask
     * returns.
     */
    QueryTasks(type: number): s_task_item[] {
        return this.taskData[type] ?? [];
    }

    QueryFirstTask(type: number): s_task_item | undefined {
        return this.QueryTasks(type)[0];
    }

    GetChapterArr(type: number): number[] {
        return [...new Set(this.QueryTasks(type).map(task => task.chapter))];
    }

    IsLastInChapter(type: number, chapter: number, order: number): boolean {
        const tasks = this.QueryTasks(type);
        return tasks.length > 0 && !tasks.some(task => task.chapter === chapter && task.task_order > order);
    }

    /**
     * If chapter 1 ends at order 3 and chapter 2 has tasks, (1, 3) is last in its chapter but not
     * the last task.
     */
    IsLastTask(type: number, chapter: number, order: number): boolean {
        const tasks = this.QueryTasks(type);
        return tasks.length > 0 && !tasks.some(task => task.chapter > chapter || (task.chapter === chapter && task.task_order > order));
    }

    /** The first open tasks, chapter by chapter as long as the chapters follow without a gap. */
    GetInitArr(type: number, count = 6): s_task_item[] {
        const open: s_task_item[] = [];
        for (let chapter = 1, tasks; open.length < count && (tasks = this.QueryByChapater(type, chapter)).length; chapter++) {
            open.push(...tasks.filter(task => MainCommon.CheckOpen(task.open_lev)));
        }
        // Chapters are added whole, so the list can overshoot: 4 open tasks plus 5 more make 9,
        // cut to 6.
        return open.slice(0, count);
    }

    /** Claimable tasks, then those in progress, not yet open, claimed. */
    sortDoneDesc(a: s_task_item | undefined, b: s_task_item | undefined): number {
        if (!a || !b) return 0;
        // The level is tested first, so a locked task ranks 3 whatever its state.
        const rank = (task: s_task_item) => {
            if (!MainCommon.CheckOpen(task.open_lev)) return 3;
            const state = TaskMgr.Ins.GetTaskItemState(task.task_type, task.chapter, task.task_order);
            return state === 1 ? 1 : state === 2 ? 4 : 2;
        };
        return rank(a) - rank(b) || a.id - b.id;
    }
}
