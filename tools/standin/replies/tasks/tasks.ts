import {
    ARROW_GUIDE,
    ATTR,
    CARD_KIND,
    CHAPTER_MAP_BEG,
    CHAPTER_TASK_TYPE,
    GAIN,
    GUIDE_CHAPTER_MAP,
    ITEM,
    MsgML,
    MsgML2,
    MsgQOLM,
    MsgVX2,
    PRICE_LIST,
    s_guide2,
    s_sacrifice_price,
    s_task,
    s_task_chapter_award,
    s_task_chapter_award_item,
    TASK_RESET_PIRCE,
    TASK_RESULT,
    TASK_TYPE,
    USER_DATA,
    VIP_RIGHT,
    type s_task_item,
} from '#game';
import { setProgress } from '../../game/achievements';
import { command, on } from '../../game/answers';
import { body, type Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { atLogin, atNewDay, beforeLogin, forVeteran, onAttr, ORDER } from '../../game/hooks';
import { addExp, giftOf, grant, pay, withPremium, type Amount } from '../../game/items';
import { mailAtDayEnd } from '../../game/mail';
import { attr, setAttr, vipRight } from '../../game/role';
import { roleState } from '../../game/state';
import {
    currentTask,
    endGuide,
    hasChapterAward,
    isChain,
    isClaimed,
    isFinished,
    onTaskClaimed,
    REPEATED_TASKS,
    sendTasks,
    setClaimed,
    taskState,
} from '../../game/tasks';

/** When the role reached each level that the client has asked about. */
const levelTimes = roleState('levelTimes', () => ({}) as Record<number, number>);

/** The guide ends with the first step onto a stage: the client never claims its last task. */
function endGuideOnStage(c: Connection): void {
    const last = s_task.Ins.QueryTasks(TASK_TYPE.newPlayer).at(-1)!;
    if (isFinished(c, last) && !isClaimed(c, last)) endGuide(c);
}

/** The rank task of order r leads from rank r to the next. */
function followRank(c: Connection): void {
    setClaimed(c, TASK_TYPE.roleRank, task => task.task_order < attr(c, ATTR.roleRank));
}

beforeLogin(c => {
    did(c, 'mapEntered', attr(c, ATTR.mainMap));
    endGuideOnStage(c);
    followRank(c);
}, ORDER.last);

atLogin(c => sendTasks(c, ...Object.values(TASK_TYPE)));

onAttr((c, id) => {
    if (id === ATTR.mainMap) endGuideOnStage(c);
    else if (id === ATTR.roleRank) followRank(c);
});

// Players may have paid for a task, as its completion or another round.
mailAtDayEnd('每日任務', c =>
    REPEATED_TASKS.flatMap(type => {
        const task = currentTask(c, type);
        if (!task || isClaimed(c, task) || !isFinished(c, task)) return [];
        setClaimed(c, type, () => true);
        return giftOf(task.gift_id);
    }),
);
atNewDay(c => {
    for (const type of REPEATED_TASKS) startAnew(c, type);
});

// In the middle of the main line and of the biography, with something to claim in both.
forVeteran(c => {
    endGuide(c);
    c.role.userData[USER_DATA.arrowStep] = s_guide2.Ins.getMaxSaveId(ARROW_GUIDE) ?? 0;
    for (let i = 0; i < 20; i++) did(c, 'bossBeaten', 200001 + Math.min(i, 3));
    did(c, 'equipmentWorn', 4);
    did(c, 'cardsPlaced', 1, CARD_KIND.godMercenary);
    did(c, 'giftMercenaryTaken');
    setClaimed(c, TASK_TYPE.levelGift, task => isFinished(c, task));
    setClaimed(c, TASK_TYPE.guided, task => task.task_order < 3);
    setClaimed(c, TASK_TYPE.main, task => task.chapter < 4);
    setClaimed(c, TASK_TYPE.biography, task => task.chapter === 1 && task.task_order < 3);
}, ORDER.last);

command('guide', c => {
    endGuide(c);
    if (GUIDE_CHAPTER_MAP.includes(attr(c, ATTR.mainMap))) setAttr(c, ATTR.mainMap, CHAPTER_MAP_BEG);
});

// Claims

function chapterOf(type: number, chapter: number): s_task_chapter_award_item | undefined {
    const chapters = s_task_chapter_award.Ins.getArr().map(row => new s_task_chapter_award_item(row));
    return chapters.find(it => it.taskType === type && it.chapter === chapter);
}

function hasRunOut(c: Connection, type: number, chapter: number): boolean {
    const row = type === CHAPTER_TASK_TYPE && chapterOf(type, chapter);
    return !!row && c.now >= (levelTimes(c)[row.open_lev] ?? c.now) + row.limit_time;
}

function claimTask(c: Connection, task: s_task_item | undefined): number {
    if (!task) return TASK_RESULT.refused;
    const type = task.task_type;
    if (isClaimed(c, task)) return TASK_RESULT.repeated;
    if ((isChain(type) && task !== currentTask(c, type)) || hasRunOut(c, type, task.chapter)) return TASK_RESULT.refused;
    if (attr(c, ATTR.level) < task.open_lev || !isFinished(c, task)) return TASK_RESULT.unfinished;
    taskState(c).claimed.push(task.id);
    sendTasks(c, type);
    onTaskClaimed.run(c, task);
    const bringsGod = type === TASK_TYPE.godMercenaryGift || type === TASK_TYPE.godMercenaryEvent;
    // An award window would hold up the guide's talks.
    if (task.gift_id) grant(c, task.gift_id, bringsGod ? GAIN.recruitShow : GAIN.toasts);
    return TASK_RESULT.done;
}

on(MsgML.createGetTaskReward, (c, type, chapter, order) => {
    const task = !chapter && isChain(type) ? currentTask(c, type) : s_task.Ins.QueryByCO(type, chapter, order);
    c.send(MsgML, 128, claimTask(c, task));
});

onTaskClaimed((c, task) => {
    if (task.task_type === TASK_TYPE.godMercenaryGift) did(c, 'giftMercenaryTaken');
    else if (task.task_type === TASK_TYPE.roleRank) {
        setAttr(c, ATTR.roleRank, task.task_order + 1);
        addExp(c, 0);
    }
});

function claimChapter(c: Connection, type: number, chapter: number): number {
    const row = chapterOf(type, chapter);
    if (row && hasChapterAward(c, type, chapter)) return TASK_RESULT.repeated;
    if (!row || hasRunOut(c, type, chapter)) return TASK_RESULT.refused;
    if (!s_task.Ins.QueryByChapater(type, chapter).every(task => isClaimed(c, task))) return TASK_RESULT.unfinished;
    (taskState(c).chapters[type] ??= []).push(chapter);
    sendTasks(c, type);
    if (type === CHAPTER_TASK_TYPE) did(c, 'chapterFinished', chapter);
    grant(c, row.giftId, GAIN.awardWindow);
    return TASK_RESULT.done;
}

on(MsgML2.GetTaskChapterReward, (c, type, chapter) => c.send(MsgML2, 128, claimChapter(c, type, chapter)));

on(MsgQOLM.queryLevUpTimestamp, (c, level, kind) => {
    if (level > attr(c, ATTR.level)) return;
    const since = (levelTimes(c)[level] ??= c.now);
    c.send(
        MsgQOLM,
        128,
        body(w => {
            w.pushUint32(level);
            w.pushInt64(since);
            w.pushUint8(kind);
        }),
    );
});

// Resets

function startAnew(c: Connection, type: number): void {
    setProgress(c, currentTask(c, type)!.ach_id1, { reached: 0 });
    setClaimed(c, type, () => false);
}

function reset(c: Connection, type: number, allowed: number, costs: readonly Amount[]): number {
    const { resets } = taskState(c),
        used = resets[type] ?? 0;
    if (used >= allowed || !isClaimed(c, currentTask(c, type)!) || !pay(c, costs)) return TASK_RESULT.refused;
    resets[type] = used + 1;
    startAnew(c, type);
    return TASK_RESULT.done;
}

on(MsgML.CreateResetTask, (c, type) => {
    const isOfGuild = type === TASK_TYPE.guildBuilding || type === TASK_TYPE.guildBosses,
        allowed = isOfGuild ? vipRight(c, VIP_RIGHT.taskResets) : 0;
    c.send(MsgML, 130, reset(c, type, allowed, withPremium(c, [[ITEM.giftMoney, TASK_RESET_PIRCE]])));
});

on(MsgVX2.CreateResetTask, (c, withTicket) => {
    const price = s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.treasureReset, taskState(c).resets[TASK_TYPE.treasure] ?? 0),
        cost: Amount = withTicket ? [ITEM.taskResetTicket, 1] : [ITEM.premiumMoney, price];
    c.send(MsgVX2, 128, reset(c, TASK_TYPE.treasure, s_sacrifice_price.Ins.getMaxCount(PRICE_LIST.treasureReset) ?? 0, [cost]));
});
