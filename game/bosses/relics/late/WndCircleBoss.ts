import { Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    ATTR,
    AutoBattleMgr,
    BattleMgr,
    CIRCLE_BOSS2_ONE_KEY_VIP_LEV,
    CIRCLE_BOSS2_OPN_LEV,
    CIRCLE_BOSS2_PER_CIRCLE_COST,
    CIRCLE_BOSS_ONE_KEY_VIP_LEV,
    CIRCLE_BOSS_OPN_LEV,
    CIRCLE_BOSS_PER_CIRCLE_COST,
    CIRCLE_RULE,
    EVT_ACTIVITY_SWITCH,
    EVT_CIRCLE_BOSS,
    EVT_CIRCLE_BOSS2_PROGRESS,
    EVT_CIRCLE_BOSS_PROGRESS,
    ITEM,
    MainCommon,
    MAX_CIRCLE_BOSS_TIMES,
    OpenSubWnd,
    s_circleboss_rule,
    s_gift,
    s_map,
    s_map_ele,
    SpMapMgr,
    ui,
    VQActivityMapMgr,
    VQAttrObserver,
    WND,
    WndBase,
    WndBattleChatEx,
    WndConfirm,
    YES_NO,
    type ActivityMapData,
} from '#game';
import { BattleChgMapMgr, getBossLeftAmount, MsgQOLM } from '#late';
import type { CircleBossSkin } from '#types';
import { TEXT } from '#texts';

/** Until the next fight begins by itself. */
const AUTO_SECONDS = 5;

/** What differs between the circle bosses. `buyType` is what `WndCBuyNum` calls their challenges. */
const KINDS = {
    [ACT_TYPE.circleBoss]: {
        level: CIRCLE_BOSS_OPN_LEV,
        vip: CIRCLE_BOSS_ONE_KEY_VIP_LEV,
        circleCost: CIRCLE_BOSS_PER_CIRCLE_COST,
        buyType: 1,
        oneKey: () => MsgQOLM.CircleBossOneKeyReq(),
        reset: () => MsgQOLM.ResetCircleBossPro(),
    },
    [ACT_TYPE.circleBoss2]: {
        level: CIRCLE_BOSS2_OPN_LEV,
        vip: CIRCLE_BOSS2_ONE_KEY_VIP_LEV,
        circleCost: CIRCLE_BOSS2_PER_CIRCLE_COST,
        buyType: 2,
        oneKey: () => MsgQOLM.CircleBoss2OneKeyReq(),
        reset: () => MsgQOLM.ResetCircleBoss2Pro(),
    },
};
type CircleType = keyof typeof KINDS;

/**
 * Bosses that are fought one circle after the other, each on a map of its own. A subclass is one kind of them. It stands on the world map,
 * which closes with it, or by itself.
 */
export abstract class WndCircleBoss extends WndBase<CircleBossSkin> {
    protected aType: CircleType = ACT_TYPE.circleBoss;
    /** The window stands on the world map, which closes with it. */
    private closeMom = false;
    private isAutoBoss = false;
    /** The automatic mode has begun a fight since the window was opened. */
    private isInBoss = false;
    /** The automatic mode began the last fight: then a win goes on with the next. */
    isAutoFight = false;
    private secondsLeft = 0;
    /** A run can be begun anew before its end. */
    protected readonly hasReset: boolean = true;

    protected get record(): ActivityMapData | null {
        return VQActivityMapMgr.Ins.GetActivityItem(this.aType);
    }

    /** On the world map while that is open, else by itself. */
    protected openWindow(type: CircleType, wnd: number): void {
        this.aType = type;
        const map = UIMgr.Ins.IsWndOpn(WND.worldMap) ? UIMgr.Ins.QuerySkin(WND.worldMap) : null;
        this.closeMom = !!map;
        if (map) OpenSubWnd(wnd, map);
        else UIMgr.Ins.OpenWindow(wnd);
    }

    /** Closes the window alone: the world map stays open. */
    protected leaveMap(wnd: number): void {
        this.closeMom = false;
        UIMgr.Ins.CloseWindow(wnd);
    }

    // Its rules

    /** Circles of the run that are reached. */
    protected getCurCircleNum(): number {
        return this.record ? this.record.nAmount + Number(this.record.IsPhaseMax) : 0;
    }
    protected getMaxCircleNum(): number {
        return this.record ? s_circleboss_rule.Ins.getMaxCircleNum(this.levelBand, this.aType) : 0;
    }
    protected getNeedVip(): number {
        return KINDS[this.aType].vip;
    }
    /** Premium money for all circles that are left. */
    protected getOneKeyCost(): number {
        return KINDS[this.aType].circleCost * Math.max(0, this.getMaxCircleNum() - this.getCurCircleNum());
    }
    protected getOpnLev(): number {
        return KINDS[this.aType].level;
    }

    private get levelBand(): number {
        return s_circleboss_rule.Ins.GetBegDataByMap(this.record?.nPhase ?? 0)?.[CIRCLE_RULE.level] ?? 0;
    }
    private get isOpen(): boolean {
        return MainCommon.CheckOpen(this.getOpnLev());
    }
    /** A fight of this kind runs. */
    private get isFighting(): boolean {
        return BattleMgr.Ins.CheckInUnNorBattle() && BattleMgr.Ins.EType === this.aType;
    }
    /** The next fight begins by itself, also after the one that runs. */
    private get isAutoOn(): boolean {
        return this.isAutoBoss || (this.isAutoFight && this.isFighting);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        // Once the run is over, another challenge begins it anew.
        this.AddEvt('add', () => this.OnAddTimes(!!this.record?.IsPhaseMax));
        this.AddEvt('detail', () => ui.openFor(WND.circleBossAwards, this.aType));
        this.AddEvt('resetC', this.OnResetPro);
        this.AddEvt('fight', () => this.OnFight(false));
        this.AddEvt('bt_auto_fight', () => {
            const on = !this.isAutoOn;
            this.isAutoFight = on && this.isFighting;
            this.setAutoBoss(on);
            if (on) AutoBattleMgr.Ins.OnOtherAuto(this.aType);
        });
        this.AddClickCTEvt('bt_one_key', this.onOneKey);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_CIRCLE_BOSS, EVT_CIRCLE_BOSS_PROGRESS, EVT_CIRCLE_BOSS2_PROGRESS])
            this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_ACTIVITY_SWITCH, this.clearCache);
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
        this.every(1000, this.onTimerUpd);
        this.secondsLeft = AUTO_SECONDS;
        ui.ShowCtrl(this.curSkin?.frame, !UIMgr.Ins.IsWndOpn(WND.worldMap));
        ui.ShowCtrl(this.curSkin?.close, !UIMgr.Ins.IsWndOpn(WND.worldMap));
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        if (this.closeMom) UIMgr.Ins.CloseWindow(WND.worldMap);
        this.clearCache();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.updAutoBoss();
        const { curSkin: skin, record, isOpen } = this,
            map = record && s_map.Ins.Query(record.nPhase);
        if (!skin || !map) return;
        const elements = s_map_ele.Ins.Query(map.id),
            [current, most, cost] = [this.getCurCircleNum(), this.getMaxCircleNum(), this.getOneKeyCost()];
        MainCommon.SetBossBody(skin.boss_body, map.boss_show_id);
        ui.SetText(skin.boss_name, map.BossName);
        MainCommon.ShowEle(skin, 0, elements?.eleType1 ?? 0, elements?.eleVal1 ?? 0);
        MainCommon.ShowEle(skin, 1, elements?.eleType2 ?? 0, elements?.eleVal2 ?? 0);
        ui.SetStr(skin.cooldown, TEXT.relicFightsLeft, `${record.RemainAmount}/${MAX_CIRCLE_BOSS_TIMES}`);
        ui.ShowCtrl(skin.add, record.RemainAmount <= 0 && isOpen);
        ui.SetStr(skin.phase, TEXT.relicFloor, record.nAmount + 1);
        MainCommon.showGiftWithEffects(s_gift.Ins.QueryImm(map.boss_show_gift), skin, 'item', 0);
        ui.SetStr(skin.lv_txt, TEXT.relicLevelBand, this.levelBand);
        ui.SetPrgCustomText(skin.pro, current, most, `${current}/${most}`);
        ui.ShowCtrl(skin.lev_tip_desc, !isOpen);
        ui.SetStr(skin.lev_tip_desc, TEXT.relicNeedsLevel, this.getOpnLev());
        ui.toggleAbleShow(skin.fight, isOpen, () => MainCommon.requireLevel(this.getOpnLev()));
        ui.SetBtnText(skin.fight, ui.text(record.IsPhaseMax ? TEXT.exploreRelicAgain : TEXT.fight));
        ui.ShowCtrl(skin.resetC, this.hasReset && !record.IsPhaseMax);
        ui.ShowCtrl(skin.bt_one_key, !record.IsPhaseMax);
        const mayClear = isOpen && MainCommon.CheckVipLev(this.getNeedVip());
        ui.toggleAbleShow(skin.bt_one_key, mayClear, () => this.onOneKey());
        ui.ShowCtrl(skin.vip_txt, !record.IsPhaseMax && !MainCommon.CheckVipLev(this.getNeedVip()));
        ui.SetStr(skin.vip_txt, TEXT.relicVip, this.getNeedVip());
        ui.ShowCtrl(skin.costg, !record.IsPhaseMax && cost > 0);
        ui.SetText(skin.cost_num, cost);
    }

    // Fights

    /** @param isAuto the automatic mode begins it */
    private OnFight(isAuto: boolean): void {
        const { record } = this;
        if (!MainCommon.requireLevel(this.getOpnLev()) || !record) return;
        if (record.IsPhaseMax) return this.OnResetPro();
        const map = s_map.Ins.Query(record.nPhase);
        // Another fight is refused while one runs.
        if (!this.isFighting) this.isAutoFight = isAuto;
        if (map) BattleChgMapMgr.Ins.ChgMap(map);
    }

    /** Begins the run anew. */
    protected OnResetPro(): void {
        const { record } = this;
        if (SpMapMgr.Ins.isInActivityMap(this.aType)) return void ui.refuse(TEXT.leaveMapBeforeReset);
        if (!record) return;
        if (record.nAmount <= 0) ui.refuse(TEXT.noRelicBossBeatenYet);
        else if (record.RemainAmount <= 0) this.OnAddTimes(true);
        else WndConfirm.Ins.openFor(ui.text(TEXT.askResetRelic), YES_NO, null, () => KINDS[this.aType].reset().send());
    }

    /** @param isForReset the run begins anew with the purchase */
    protected OnAddTimes(isForReset: boolean): void {
        if (getBossLeftAmount(this.aType) < 1) ui.openFor(WND.buyAttempts, KINDS[this.aType].buyType, isForReset);
    }

    /** Whether all circles that are left may be cleared at once. */
    protected checkOneKey(): boolean {
        const { record } = this;
        if (!MainCommon.requireLevel(this.getOpnLev()) || !record) return false;
        if (record.IsPhaseMax) return ui.refuse(TEXT.allRelicFloorsDone);
        this.setAutoBoss(false);
        return MainCommon.requireVip(this.getNeedVip());
    }

    protected onOneKey(): void {
        const cost = this.getOneKeyCost();
        if (!this.checkOneKey()) return;
        if (!MainCommon.CheckItemNumEx(ITEM.premiumMoney, cost)) return MainCommon.ItemUnEnoughTips(ITEM.premiumMoney, cost);
        WndConfirm.Ins.openFor(ui.text(TEXT.askPayRelicFloors, cost), YES_NO, null, () => this.sendOneKey());
    }

    protected sendOneKey(): void {
        KINDS[this.aType].oneKey().send();
    }

    // Fighting on by itself

    private clearCache(): void {
        this.setAutoBoss(false);
        this.isInBoss = false;
    }

    /** A battle is over. The mode goes on only after a fight that it has begun itself. */
    setAutoBossBase(isOn: boolean): void {
        this.isAutoBoss = isOn && (this.isAutoBoss || this.isAutoFight);
        this.isAutoFight = false;
    }

    private setAutoBoss(isOn: boolean): void {
        this.isAutoBoss = isOn;
        this.secondsLeft = AUTO_SECONDS;
        this.updAutoBoss();
    }

    private onTimerUpd(): void {
        if (!this.isAutoBoss || BattleMgr.Ins.CheckInUnNorBattle()) return this.updAutoBoss();
        if (!this.record || this.record.IsPhaseMax) this.setAutoBoss(false);
        else if (AutoBattleMgr.Ins.isPlayerBusy(this.wndId)) this.setAutoBoss(true);
        else if (--this.secondsLeft > 0) this.updAutoBoss();
        else this.onAutoBoss();
    }

    private onAutoBoss(): void {
        if (WndBattleChatEx.Ins.getIsInBoss() || this.isInBoss) {
            ui.refuse(TEXT.relicAutoFightUnavailable);
            return this.setAutoBoss(false);
        }
        this.isInBoss = true;
        // The map may be slow to come.
        this.secondsLeft = AUTO_SECONDS;
        this.OnFight(true);
    }

    private updAutoBoss(): void {
        const { curSkin: skin, record } = this;
        ui.ShowCtrl(skin?.auto_g, this.isOpen && !!record && !record.IsPhaseMax);
        ui.SetSelected(skin?.bt_auto_fight, this.isAutoOn);
        if (this.isAutoBoss && !BattleMgr.Ins.CheckInUnNorBattle()) ui.SetStr(skin?.auto_txt, TEXT.fightBeginsIn, this.secondsLeft);
        else ui.SetStr(skin?.auto_txt, TEXT.challengeByItself);
    }
}
