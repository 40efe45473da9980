import type { Button, DisplayObject, Group } from '#engine';
import { getScreenHeight, getScreenWidth, UIEffect, UIMgr } from '#core';
import { CfgOpFunc, MainCommon, TASK_STATE, TASK_TYPE, TaskMgr, ui, WND, WndWeakGuide, type s_task_item } from '#game';
import { TEXT } from '#texts';

/** Whether the player has the task's level; if not, he is told. */
export function checkTaskLevel(task: s_task_item): boolean {
    return MainCommon.requireLevel(task.open_lev, ui.text(TEXT.opensAtTaskLevel, task.open_lev));
}

/** Leads to the feature that a task is about. There the main line has its hand, and other tasks a marker if they ask for one. */
export function goToTask(task: s_task_item): void {
    const opened = CfgOpFunc(task.GoId);
    if (task.need_guide) ui.openFor(WND.taskPointer, task, opened);
    else if (task.task_type === TASK_TYPE.main && UIMgr.Ins.IsWndOpn(opened))
        WndWeakGuide.Ins.BegAchGuide(task.ach_id1, task.ach_val1, getScreenWidth() / 2, getScreenHeight() / 2);
}

/** What the button of a task's row does. @param go leaves the list for a task that is not finished */
export function onTaskButton(task: s_task_item, go: () => void): void {
    if (!checkTaskLevel(task)) return;
    const state = TaskMgr.Ins.getTaskState(task.id);
    if (state === TASK_STATE.open) go();
    else if (state === TASK_STATE.claimable) TaskMgr.Ins.reqGet(task);
    else ui.refuse(TEXT.awardClaimed);
}

/** That button: locked, go or claim. A stamp takes its place once the task is claimed. */
export function showTaskButton(task: s_task_item, button: Button, stamp: DisplayObject, isUsable = true): void {
    const isOpen = MainCommon.CheckOpen(task.open_lev),
        state = TaskMgr.Ins.getTaskState(task.id),
        canGet = state === TASK_STATE.claimable;
    button.skinName = canGet ? 'ButtonSmallSkin' : 'ButtonSmallJadeSkin';
    ui.SetBtnText(button, ui.text(!isOpen ? TEXT.taskNotOpen : canGet ? TEXT.claimStepAward : TEXT.goToTask));
    ui.SetEnable(button, isUsable);
    ui.toggleAbleShow(button, isOpen);
    ui.ShowCtrl(button, state !== TASK_STATE.claimed);
    ui.ShowCtrl(stamp, state === TASK_STATE.claimed);
}

/** Lets a part glitter while there is something to claim. */
export function showSparkle(part: Group | undefined, isOn: boolean, effect = 'kuang_renwu'): void {
    if (isOn) UIEffect.AddEffectFront(part, effect);
    else UIEffect.DelSeqAni(part);
}
