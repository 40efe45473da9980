import { flag, i32, i64, Ins, MsgRecord, Observer, u8 } from '#core';
import { EVT_MAP_ACTIVITY_PROGRESS, EVT_RELOGIN, RechargeFirstMgr, SerTimeMgr, type Dic } from '#game';
import { s_group_task, type s_group_task_item } from '#late';

/** The ladders, as their steps call them: the stages of the story, and those of the king god's way. */
export const LADDER = { stages: 1, godTrial: 2, elementTrial1: 3, elementTrial2: 4, elementTrial3: 5, expedition: 6 } as const;

/** How far the player is on a ladder. Groups and steps count from 1; what is claimed is claimed in order. */
export class MainLineMapActItem extends MsgRecord({
    taskType: u8,
    group: i32,
    curOrder: i32,
    /** The map reached. */
    curVal: i64,
    normalGetOrder: i32,
    /** The group's package is bought, which opens the second gifts. */
    isRecharge: flag,
    rechargeGetOrder: i32,
    /** When the last gift of the group was taken, in seconds; 0 before. */
    allGetTimestamp: i64,
}) {}

/** The player's progress on the ladders. A claim names no step: the server pays the lowest one that waits. */
export class MainLineMapActMgr {
    static get Ins(): MainLineMapActMgr {
        return Ins(MainLineMapActMgr);
    }

    private mapActData: Dic<MainLineMapActItem> = {};

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.mapActData = {}), this);
    }

    parseMapActData(items: MainLineMapActItem[]): void {
        for (const item of items) this.mapActData[item.taskType] = item;
        Observer.dispatchEvent(EVT_MAP_ACTIVITY_PROGRESS);
    }

    getCurActInfo(taskType: number): MainLineMapActItem {
        return this.mapActData[taskType] ?? MainLineMapActItem.of({ taskType, group: 1 });
    }

    canGetNormalGift(taskType: number, step: number): boolean {
        const { curOrder, normalGetOrder } = this.getCurActInfo(taskType);
        return step <= curOrder && step > normalGetOrder;
    }
    hasGotNormalGift(taskType: number, step: number): boolean {
        return step <= this.getCurActInfo(taskType).normalGetOrder;
    }
    canGetRechargeGift(taskType: number, step: number): boolean {
        const { curOrder, rechargeGetOrder, isRecharge } = this.getCurActInfo(taskType);
        return isRecharge && step <= curOrder && step > rechargeGetOrder;
    }
    hasGotRechargeGift(taskType: number, step: number): boolean {
        return step <= this.getCurActInfo(taskType).rechargeGetOrder;
    }

    /** The steps of the present group, rising. */
    stepsOf(taskType: number): s_group_task_item[] {
        return s_group_task.Ins.stepsOf(taskType, this.getCurActInfo(taskType).group);
    }

    /** The next one to reach, or the last. */
    nextStep(taskType: number): s_group_task_item | undefined {
        const steps = this.stepsOf(taskType);
        return steps.find(step => step.group_order > this.getCurActInfo(taskType).curOrder) ?? steps.at(-1);
    }

    /** Something can be claimed. The second gifts are for those who have recharged before. */
    hasAward(taskType: number): boolean {
        const { curOrder, normalGetOrder, rechargeGetOrder, isRecharge } = this.getCurActInfo(taskType);
        return curOrder > normalGetOrder || (isRecharge && curOrder > rechargeGetOrder && RechargeFirstMgr.Ins.isRechargeFirstGot());
    }

    /** The ladder's last group stays until the day after the last gift was taken. */
    isOver(taskType: number): boolean {
        const { group, allGetTimestamp } = this.getCurActInfo(taskType),
            isLast = group >= (s_group_task.Ins.getGroupNumByType(taskType) ?? 0);
        return isLast && allGetTimestamp > 0 && !this.isToday(allGetTimestamp);
    }

    private isToday(seconds: number): boolean {
        const { ServerDate, NowRelSec } = SerTimeMgr.Ins;
        return NowRelSec - seconds <= ServerDate.sinceMidnight / 1000;
    }

    /** Seconds until the next group begins, or the last one is gone; 0 while gifts are left. */
    getLeftTime(taskType: number): number {
        return this.getCurActInfo(taskType).allGetTimestamp && !this.isOver(taskType) ? SerTimeMgr.Ins.getLeftTimeToday() : 0;
    }
}
