import { Ins, Observer } from '#core';
import {
    ATTR,
    BsnsSerInfoMgr,
    bus_list_ser,
    EVT_FIRST_RECHARGE_BANNER,
    EVT_RELOGIN,
    EVT_SERVER_DAY,
    FIRST_CHARGE_ACTIVITIES,
    guidePassed,
    ownAttr,
    RechargeFirstMgr,
    REOPEN_FST_RECHARGE_BANNER_LEV,
    STEPS,
    VQAttrObserver,
} from '#game';

/** The groups of activities that the recharge window's pages show. */
export const RECHARGE_PAGE_GROUPS = { daily: 7, weekly: 8, monthly: 9, material: 10 } as const;

/** The activities of the first recharge, with their banner on the main screen, and those of the recharge window. */
export class ChargeActMgr {
    static get Ins(): ChargeActMgr {
        return Ins(ChargeActMgr);
    }

    /** The player has not dismissed the banner. */
    private isShowImg = true;
    /** The level from which on the banner may come back. */
    private m_prev_lev = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.isShowImg = true), this);
        Observer.addEventListener(EVT_SERVER_DAY, this.CheckAct, this);
        VQAttrObserver.addEventListener(ATTR.level, this.onTeamLevChg, this);
    }

    onLoginEnd(): void {
        this.m_prev_lev = ownAttr(ATTR.level);
        this.CheckAct();
    }

    /** Asks for the content of the recharge activities, where it is out of date. */
    CheckAct(): void {
        const ofPages = Object.values(RECHARGE_PAGE_GROUPS).flatMap(group => bus_list_ser.Ins.QueryAll(group));
        for (const type of [...FIRST_CHARGE_ACTIVITIES, ...ofPages.map(row => row.id)]) BsnsSerInfoMgr.Ins.CheckInit(type);
    }

    /** One of `STEPS`. */
    GetStatus(type: number): number {
        const steps = BsnsSerInfoMgr.Ins.GetInfo(type)?.vecItem;
        if (!steps?.length) return STEPS.none;
        const next = steps.find(it => it.curPrg1 < it.maxPrg1 || it.canGet);
        if (!next) return STEPS.claimed;
        return next.curPrg1 < next.maxPrg1 ? STEPS.toReach : STEPS.toClaim;
    }

    battleShowIcon(): boolean {
        return !!BsnsSerInfoMgr.Ins.GetInfo(FIRST_CHARGE_ACTIVITIES[1])?.vecItem.some(it => it.curPrg1 < it.maxPrg1);
    }

    CanGet(): boolean {
        return FIRST_CHARGE_ACTIVITIES.some(type => BsnsSerInfoMgr.Ins.IsCanGet(type));
    }

    // The banner

    /** While the banner counts down it stays, dismissed or not. */
    showsBanner(): boolean {
        const isOn = this.isShowImg || RechargeFirstMgr.Ins.GetPassMapData() > 0;
        return isOn && guidePassed() && this.GetStatus(FIRST_CHARGE_ACTIVITIES[0]) === STEPS.toReach;
    }

    /** Dismisses it. */
    onClick(): void {
        this.showBanner(false);
    }

    resetClick(): void {
        this.showBanner(true);
    }

    private showBanner(on: boolean): void {
        this.isShowImg = on;
        Observer.dispatchEvent(EVT_FIRST_RECHARGE_BANNER);
    }

    private onTeamLevChg(): void {
        const level = ownAttr(ATTR.level),
            next = REOPEN_FST_RECHARGE_BANNER_LEV.find(it => it > this.m_prev_lev);
        if (!next || level < next) return;
        this.m_prev_lev = level;
        this.resetClick();
    }
}
