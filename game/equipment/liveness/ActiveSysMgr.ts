import { i64, Ins, MsgRecord, Observer, rec, times, u32, type InBuffer } from '#core';
import {
    AMDynInfoMgr,
    EVT_LIVENESS,
    EVT_LIVENESS_LEVEL,
    EVT_RELOGIN,
    Flag,
    FLAG,
    GOD_BACK_COST,
    ITEM,
    LIVENESS,
    s_active_equip,
    SOUL_BACK_COST,
    UIFlyWndMgr,
    ui,
} from '#game';
import { TEXT } from '#texts';

/** One liveness track: its level, and the points towards the next. */
export class ActiveEquip extends MsgRecord({ equipType: u32, activeValue: i64, lev: u32 }) {}

/** Premium money for one retrieved point. */
export const livenessPointPrice = (type: number): number =>
    type === LIVENESS.daily ? SOUL_BACK_COST : type === LIVENESS.god ? GOD_BACK_COST : 1;

export const livenessName = (type: number): string =>
    ui.text(type === LIVENESS.guild ? TEXT.guildLiveness : TEXT.tabDailyActivity + type - LIVENESS.daily);

/** The liveness tracks, and what the last retrieval of missed tasks has cost. */
export class ActiveSysMgr {
    static get Ins(): ActiveSysMgr {
        return Ins(ActiveSysMgr);
    }

    private readonly equipArr = new Map<number, ActiveEquip>();
    /** The last retrieval that was asked for: its price, and the last of its achievement types. */
    private retrieval?: { track: number; money: number; achieveType: number };

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clear, this);
    }

    GetEquip(type: number): ActiveEquip | undefined {
        return this.equipArr.get(type);
    }

    SetEquipList(r: InBuffer): void {
        times(r.popUint8(), r, () => this.UpdateEquip(r, true));
    }

    UpdateEquip(r: InBuffer, inList = false): void {
        const record = rec(ActiveEquip).read(r),
            old = this.GetEquip(record.equipType);
        this.equipArr.set(record.equipType, record);
        if (!inList) this.showGain(record.equipType, this.difExp(old, record));
        if (!inList && old && old.lev < record.lev) Observer.dispatchEvent(EVT_LIVENESS_LEVEL, record.equipType);
        Observer.dispatchEvent(EVT_LIVENESS);
        Flag.NotifyUpdate(FLAG.activeSys);
    }

    /** The points between two records of a track. */
    difExp(old: ActiveEquip | undefined, now: ActiveEquip): number {
        const { lev = 0, activeValue = 0 } = old ?? {};
        if (!now.equipType || now.lev < lev) return 0;
        let gain = now.activeValue - activeValue;
        const top = Math.min(now.lev, s_active_equip.Ins.QueryTypeArr(now.equipType).length + 1);
        for (let passed = lev; passed < top; passed++) gain += s_active_equip.Ins.QueryItem(now.equipType, passed)?.expReq ?? 0;
        return gain;
    }

    /** Achievement type of the last retrieval that was asked for. */
    get BackType(): number {
        return this.retrieval?.achieveType ?? 0;
    }

    CalCacheBack(track: number, money: number, achieveType: number): void {
        this.retrieval = { track, money, achieveType };
    }

    /** What the last retrieval has brought, as a text. */
    GetCacheBack(): string {
        if (!this.retrieval) return '';
        const { track, money } = this.retrieval;
        return ui.text(TEXT.livenessRetrieved, livenessName(track), money / livenessPointPrice(track));
    }

    /** Called after the answer, also after a refusal. */
    CleanBack(): void {
        this.retrieval = undefined;
    }

    private clear(): void {
        this.equipArr.clear();
        this.CleanBack();
    }

    private showGain(type: number, gain: number): void {
        if (gain <= 0) return;
        const toasts = UIFlyWndMgr.Ins;
        if (type === LIVENESS.godEquipment) toasts.openSuccessTipWindow2(TEXT.godEquipmentExpGained, gain);
        if (!AMDynInfoMgr.Ins.IsLock()) return;
        if (type === LIVENESS.guild) toasts.openGetItemWindow(ITEM.livenessExp, gain);
        else if (type === LIVENESS.fourth) toasts.openSuccessTipWindow2(TEXT.livenessExpGained, gain);
    }
}
