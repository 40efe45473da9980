import { GUILD_TASKS, MsgML, s_task, TASK_TYPE, USER_TASK_UNORDER_GOT_FLAG_U64_COLUMN_NUM, type s_task_item } from '#game';
import { progress } from './achievements';
import { body, type Connection } from './Connection';
import { ownGuild } from './guilds';
import { hook } from './hooks';
import { dailyState } from './state';

/** The tasks of these types are done in any order; all other types are chains. */
const BY_CHAPTER: number[] = [TASK_TYPE.biography, TASK_TYPE.timedChapter];
/** One task, which comes anew each day and with each reset. */
export const REPEATED_TASKS: number[] = [...GUILD_TASKS, TASK_TYPE.treasure];

export const taskState = dailyState(
    'tasks',
    () => ({
        /** Today's, by task type. */
        resets: {} as Record<number, number>,
    }),
    () => ({
        /** Task ids. */
        claimed: [] as number[],
        /** By task type: the chapters whose award is claimed. */
        chapters: {} as Record<number, number[]>,
    }),
);

/** A task was claimed; its gift follows. */
export const onTaskClaimed = hook<[task: s_task_item]>();

export const isChain = (type: number): boolean => !BY_CHAPTER.includes(type);
export const isClaimed = (c: Connection, task: s_task_item): boolean => taskState(c).claimed.includes(task.id);
export const hasChapterAward = (c: Connection, type: number, chapter: number): boolean => !!taskState(c).chapters[type]?.includes(chapter);

export function isFinished(c: Connection, task: s_task_item): boolean {
    return task.GetAchArr().every(goal => progress(c, goal.AchieveType).reached >= goal.GoalVal);
}

/** The task that a chain is at: the first one not claimed, or its last. */
export function currentTask(c: Connection, type: number): s_task_item | undefined {
    const tasks = s_task.Ins.QueryTasks(type);
    if (GUILD_TASKS.includes(type)) return tasks[(ownGuild(c)?.level ?? 1) - 1];
    return REPEATED_TASKS.includes(type) ? tasks[0] : (tasks.find(task => !isClaimed(c, task)) ?? tasks.at(-1));
}

/** Says anew which tasks of a type are claimed, without paying, and tells the client. */
export function setClaimed(c: Connection, type: number, claimed: (task: s_task_item) => boolean): void {
    const state = taskState(c),
        ofOthers = state.claimed.filter(id => s_task.Ins.Query(id)?.task_type !== type);
    state.claimed = [...ofOthers, ...s_task.Ins.QueryTasks(type).flatMap(task => (claimed(task) ? [task.id] : []))];
    sendTasks(c, type);
}

/** Puts the new player's guide behind the role. */
export function endGuide(c: Connection): void {
    setClaimed(c, TASK_TYPE.newPlayer, () => true);
    // The bars look at the guide again when these arrive.
    sendTasks(c, TASK_TYPE.guided, TASK_TYPE.biography);
}

export function sendTasks(c: Connection, ...types: number[]): void {
    const records = types.flatMap(type => {
        if (!isChain(type))
            return s_task.Ins.GetChapterArr(type).map(chapter => ({ type, chapter, current: undefined as s_task_item | undefined }));
        const current = currentTask(c, type);
        return current ? [{ type, chapter: current.chapter, current }] : [];
    });
    c.send(
        MsgML,
        129,
        body(w => {
            w.pushUint16(records.length);
            for (const { type, chapter, current } of records) {
                const bits = new Uint32Array(2 * USER_TASK_UNORDER_GOT_FLAG_U64_COLUMN_NUM);
                for (const task of s_task.Ins.QueryByChapater(type, chapter))
                    if (isClaimed(c, task)) bits[task.task_order >> 5] |= 1 << (task.task_order & 31);
                w.pushInt32(type);
                w.pushUint8(chapter);
                w.pushUint8(+!!current);
                w.pushInt32(current?.task_order ?? 0);
                bits.forEach(word => w.pushUint32(word));
                w.pushUint8(+hasChapterAward(c, type, chapter));
                w.pushUint8(+(!!current && isClaimed(c, current)));
                w.pushUint8(taskState(c).resets[type] ?? 0);
            }
        }),
    );
}
