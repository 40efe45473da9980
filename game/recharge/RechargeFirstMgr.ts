import { Ins, Observer } from '#core';
import { ATTR, DynFlag, EVT_ACTIVITY_MAPS, ownAttr, SerTimeMgr, TaskMgr, USER_DATA, UserDataMgr } from '#game';

/** Seconds from then on in which the banner counts down. */
const BANNER_PERIOD = 1800;

export class RechargeFirstMgr {
    static get Ins(): RechargeFirstMgr {
        return Ins(RechargeFirstMgr);
    }

    /** The guide was passed before this login. */
    private isPassMap = true;

    constructor() {
        Observer.addEventListener(EVT_ACTIVITY_MAPS, this.setPassMapData, this);
    }

    onLoginEnd(): void {
        this.isPassMap = TaskMgr.Ins.hasDoneGuideNew();
        this.setPassMapData();
    }

    private setPassMapData(): void {
        if (!DynFlag.IsLoginEnd || this.isPassMap || !TaskMgr.Ins.hasDoneGuideNew() || this.GetPassMapData() !== -1) return;
        UserDataMgr.Ins.SetData(USER_DATA.guidePassedAt, SerTimeMgr.Ins.NowRelSec);
    }

    /** The player has recharged before. */
    isGot(): boolean {
        return ownAttr(ATTR.isFirstRechargeFlag) !== 0;
    }

    isRechargeFirstGot(): boolean {
        return this.isGot();
    }

    /** Seconds that the banner counts down; -1 for a player who passed the guide long ago. */
    GetPassMapData(): number {
        const passedAt = UserDataMgr.Ins.GetData(USER_DATA.guidePassedAt);
        return passedAt ? Math.max(0, passedAt + BANNER_PERIOD - SerTimeMgr.Ins.NowRelSec) : -1;
    }
}
