import { Ins, Observer, times, type InBuffer } from '#core';
import {
    EVT_ACHIEVE_PROGRESS,
    EVT_RELOGIN,
    GOAL,
    GOAL_CATEGORY,
    MsgAchieve2,
    s_achieve,
    ui,
    VQAchCateObserver,
    VQAchObserver,
} from '#game';
import { TEXT } from '#texts';

const FIRST_RECHARGE = { category: GOAL_CATEGORY.recharge, type: GOAL.firstRecharge };

/** For each achievement type how far the player has come (total) and up to which goal the awards are claimed (cur). */
export class AchieveMgr {
    static get Ins(): AchieveMgr {
        return Ins(AchieveMgr);
    }

    private readonly curVals = new Map<number, number>();
    private readonly totalVals = new Map<number, number>();
    /** The same of the period before. */
    private readonly lastCurVals = new Map<number, number>();
    private readonly lastTotalVals = new Map<number, number>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.ClearData, this);
    }

    /** Listeners of a type or category are notified of each record before the next one is stored. */
    OnPrgUpdate(count: number, r: InBuffer): void {
        times(count, r, () => {
            const type = r.popInt32();
            this.UpdateVal(type, r.popInt32(), r.popInt32(), r.popInt32(), r.popInt32());
            VQAchObserver.dispatchEvent(type, type);
            const category = s_achieve.Ins.Ach2Cate(type);
            if (category) VQAchCateObserver.dispatchEvent(category, category);
        });
        Observer.dispatchEvent(EVT_ACHIEVE_PROGRESS);
    }

    UpdateVal(type: number, cur: number, total: number, lastCur: number, lastTotal: number): void {
        this.curVals.set(type, cur);
        this.totalVals.set(type, total);
        this.lastCurVals.set(type, lastCur);
        this.lastTotalVals.set(type, lastTotal);
    }

    ClearData(): void {
        this.curVals.clear();
        this.totalVals.clear();
        this.lastCurVals.clear();
        this.lastTotalVals.clear();
    }

    GetCurVal(type: number): number {
        return this.curVals.get(type) ?? 0;
    }

    GetTotalVal(type: number): number {
        return this.totalVals.get(type) ?? 0;
    }

    GetLastCurVal(type: number): number {
        return this.lastCurVals.get(type) ?? 0;
    }

    GetLastTotalVal(type: number): number {
        return this.lastTotalVals.get(type) ?? 0;
    }

    // One goal

    /** Claimed. */
    IsDone(type: number, goal: number): boolean {
        return this.GetCurVal(type) >= goal;
    }

    /** Reached, claimed or not. */
    IsOk(type: number, goal: number): boolean {
        return this.GetTotalVal(type) >= goal;
    }

    UnSatisfied(type: number, goal: number): boolean {
        return !this.IsOk(type, goal);
    }

    CanGet(type: number, goal: number): boolean {
        return type !== GOAL.bossWins && this.isWaiting(type, goal);
    }

    /** Claims a goal if it can be claimed; says so if it has been. */
    reqGet(type: number, goal: number): boolean {
        if (this.IsDone(type, goal)) ui.refuse(TEXT.goalAwardAlreadyClaimed);
        const canGet = this.CanGet(type, goal);
        if (canGet) MsgAchieve2.CreateGet(type, goal).send();
        return canGet;
    }

    // The goal that the player is at in a type

    isDoneByAchType(type: number): boolean {
        const row = s_achieve.Ins.QueryItemByAchieveType(type);
        return !!row && this.IsDone(type, row.GoalVal);
    }

    isCanGetOrDone(type: number): boolean {
        const row = s_achieve.Ins.QueryItemByAchieveType(type);
        return !!row && this.IsOk(type, row.GoalVal);
    }

    CanGetByAchType(type: number): boolean {
        const row = s_achieve.Ins.QueryItemByAchieveType(type);
        return !!row && this.isWaiting(type, row.GoalVal);
    }

    // Chains of goals in a category

    CanGetAny(category: number, type: number): boolean {
        return s_achieve.Ins.QuerySubList(category, type).some(row => this.CanGet(type, row.GoalVal));
    }

    IsDoneByAll(category: number, type = 0): boolean {
        return s_achieve.Ins.QuerySubList(category, type).every(row => row.IsDone());
    }

    /** For the first recharge: a goal is claimed, or without one all that is reached. */
    isGot(_category: number, type: number, goal = 0): boolean {
        if (goal) return this.GetCurVal(type) > 0 && this.IsDone(type, goal) && this.IsOk(type, goal);
        const row = s_achieve.Ins.QueryTutorAch(FIRST_RECHARGE.category, FIRST_RECHARGE.type);
        return !!row && this.IsOk(type, row.GoalVal) && !this.hasUnclaimed(type);
    }

    isCanGet(category: number, type: number, goal = 0): boolean {
        const row = s_achieve.Ins.QueryTutorAch(category, type);
        return !!row && this.IsOk(type, row.GoalVal) && this.hasUnclaimed(type) && (!goal || this.isWaiting(type, goal));
    }

    /** An exchange can be made once for each step of progress, up to its goal. */
    isExchangKingCanGet(category: number, type: number): boolean {
        const goal = s_achieve.Ins.QueryTutorAch(category, type)?.GoalVal;
        return !!goal && this.hasUnclaimed(type) && this.GetTotalVal(type) <= goal;
    }

    isExchangKingGot(category: number, type: number): boolean {
        const goal = s_achieve.Ins.QueryTutorAch(category, type)?.GoalVal;
        return !!goal && this.IsOk(type, goal) && this.IsDone(type, goal);
    }

    // Types with one goal for each day

    isDailyCanGet(_category: number, type: number): boolean {
        return this.hasUnclaimed(type) && this.GetTotalVal(type) !== 0;
    }

    isDailyGot(type: number): boolean {
        const days = s_achieve.Ins.QueryByAchieveType(type).length;
        return days > 0 && this.IsOk(type, days) && this.IsDone(type, days);
    }

    /** Today's award is claimed, and more days follow. */
    isDailyCanReset(type: number): boolean {
        const total = this.GetTotalVal(type);
        return total !== 0 && total === this.GetCurVal(type) && !this.isDailyGot(type);
    }

    // What was missed in the period before

    CanBack(type: number): boolean {
        return this.GetBackTime(type) > 0;
    }

    GetBackTime(type: number): number {
        return Math.max(0, this.GetLastTotalVal(type) - this.GetLastCurVal(type));
    }

    private isWaiting(type: number, goal: number): boolean {
        return this.IsOk(type, goal) && !this.IsDone(type, goal);
    }

    private hasUnclaimed(type: number): boolean {
        return this.GetCurVal(type) < this.GetTotalVal(type);
    }
}
