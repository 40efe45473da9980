import { Ins, Observer, UIMgr } from '#core';
import {
    BATTLE_STEP,
    BattleMgr,
    EVT_ACHIEVE_PROGRESS,
    goToTask,
    showSparkle,
    TASK_STATE,
    TASK_TYPE,
    TaskIncompleteTimerMgr,
    TaskMgr,
    TaskObserver,
    ui,
    UISubBase,
    WND,
    WndGuideAward,
    WndLevGet,
    WndWeakGuide,
    type s_task_item,
} from '#game';
import type { BattleActSkin } from '#types';
import { TEXT } from '#texts';

/** The task panel's row for the current guided task. It starts the pointer for each task that has one. */
export class WndMainAchieve extends UISubBase<BattleActSkin> {
    static get Ins(): WndMainAchieve {
        return Ins(WndMainAchieve);
    }

    /** The last task that the pointer was started for. */
    private pointed: s_task_item | null = null;
    private isInBattle = false;

    /** The guided task that the player can work on. */
    private get task(): s_task_item | null {
        return TaskMgr.Ins.hasDoneGuideNew() ? TaskMgr.Ins.GetTaskData(TASK_TYPE.guided) : null;
    }

    OnLoginEnd(): void {
        // Systems that were open before this login are not announced.
        WndLevGet.Ins.CheckOpen(false);
        TaskIncompleteTimerMgr.Ins.initTimer();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvtObj(this.curSkin?.tasks.achG, this.onTap);
    }

    override OnInit(): void {
        super.OnInit();
        for (const type of [TASK_TYPE.newPlayer, TASK_TYPE.guided]) this.listen(TaskObserver, type, this.OnUpdateUI);
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, this.showTask);
        this.every(1000, this.followTask);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showTask();
        this.followTask();
    }

    private followTask(): void {
        if (this.pointerTask() === this.pointed) return;
        // The hand of the task before has nothing left to show.
        if (this.pointed) UIMgr.Ins.CloseWindow(WND.weakGuide);
        this.pointed = null;
        // A pointer that leads through a task's window goes first.
        if (!UIMgr.Ins.IsWndOpn(WND.weakGuide)) this.startGuide();
    }

    /**
     * Points at the way to the current task's goal. All ways lead past the boss, so it waits until he can be fought. One who is
     * just beaten still seems so until the result is there.
     */
    startGuide(): void {
        const task = this.pointerTask(),
            row = this.curSkin?.tasks,
            { Ins: battle } = BattleMgr,
            hasTime = !this.isInBattle && !battle.IsReqingSpBtl() && !battle.CheckBattleStep(BATTLE_STEP.result);
        this.pointed = hasTime && battle.bossFightFlag ? task : null;
        if (!row || !task || !this.pointed || TaskMgr.Ins.getTaskState(task.id) !== TASK_STATE.open) return;
        const from = row.localToGlobal(row.width / 2, 0);
        WndWeakGuide.Ins.BegAchGuide(task.ach_id1, task.ach_val1, from.x, from.y);
    }

    /** A pointer has ended. A new player gets it again until his task is done. */
    OnUpdGuide(): void {
        if (!TaskMgr.Ins.hasDoneGuideNew()) this.pointed = null;
        this.showTask();
    }

    OnEnterBattle(): void {
        this.isInBattle = true;
    }

    OnEndBattle(): void {
        this.isInBattle = false;
        if (this.IsSkinShow()) this.OnUpdateUI();
    }

    private pointerTask(): s_task_item | null {
        return TaskMgr.Ins.hasDoneGuideNew() ? this.task : TaskMgr.Ins.GetTaskData(TASK_TYPE.newPlayer);
    }

    private showTask(): void {
        const parts = this.curSkin?.tasks,
            { task } = this;
        ui.showInLayout(parts?.achG, !!task);
        if (!parts || !task) return;
        ui.SetText(parts.ach_describe, task.title);
        ui.SetText(parts.ach_aim, task.IsDone() ? ui.text(TEXT.taskDoneTapToClaim) : task.done_desc);
        ui.ShowCtrl(parts.ach_finished_flag, task.IsDone());
        showSparkle(parts.ach_ani, task.IsDone());
    }

    private onTap(): void {
        const { task } = this;
        if (task?.IsDone()) WndGuideAward.Ins.OpenFor(task.id);
        else if (task) goToTask(task);
    }
}
