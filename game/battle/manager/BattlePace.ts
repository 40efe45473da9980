import { FR_STD, RhythmMgr, SceneMgr, SpdLayer } from '#core';
import {
    ATTR,
    BATTLE_SKIP_CFG,
    BattleEventMgr,
    FreeVipMgr,
    MainCommon,
    MsgML2,
    ownAttr,
    SPEED_RULE,
    s_battle_skip,
    s_common,
    ui,
    WndBattleCom,
    type BattleMgr,
} from '#game';
import { TEXT } from '#texts';

/** Below this level the free VIP is not mentioned. */
const FREE_VIP_LEVEL = 20;

/** How far a battle may be hurried: its skipping and its speed. */
export class BattlePace {
    constructor(private readonly battle: BattleMgr) {}

    // Skipping

    canShowSkipBattle(showTip = false): boolean {
        if (!this.battle.InUIBtlStatus()) return showTip && ui.refuse(TEXT.noBattleToSkip);
        if (BattleEventMgr.Ins.GetCurRound() < BATTLE_SKIP_CFG.show_skip_round) return false;
        return (
            this.battle.isReplay || s_battle_skip.Ins.isAvailable(this.battle.EType) || (showTip && ui.refuse(TEXT.battleCannotBeSkipped))
        );
    }

    canSkipBattle(showTip = false): boolean {
        if (!this.canShowSkipBattle(showTip)) return false;
        const round = BattleEventMgr.Ins.GetCurRound();
        return (
            this.battle.isReplay ||
            s_battle_skip.Ins.getByActType(this.battle.EType)!.canSkip(this.battle.EType, round, this.battle.activityMapData, showTip)
        );
    }

    /** Every result is shown. */
    canSkipResult(_mapType: number): boolean {
        return false;
    }

    // Speed

    /** 1 to 3. */
    getSpdRate(): number {
        return Math.min(SPEED_RULE.top, Math.max(1, ownAttr(ATTR.battleSpeed)));
    }

    canSpdRate(rate: number, showTip = false): boolean {
        const [vip, level] = [SPEED_RULE.vipRow, SPEED_RULE.levelRow].map((type): number => s_common.Ins.getCfgVal(type, rate - 1));
        if ((FreeVipMgr.Ins.GetLevelInfo()?.u8VipLevel ?? 0) < vip)
            return ownAttr(ATTR.level) >= FREE_VIP_LEVEL
                ? showTip && ui.refuse(TEXT.speedNeedsVip, vip, rate)
                : showTip && ui.refuse(TEXT.speedNotOpen);
        return MainCommon.CheckOpen(level, 1, showTip, ui.text(TEXT.speedNeedsLevel, level, rate));
    }

    /** The speed changes when the server has confirmed it. */
    setSpdRate(rate: number, showTip = false): boolean {
        if (!this.canSpdRate(rate, showTip)) return false;
        MsgML2.SetSpdRate(rate).send();
        return true;
    }

    /** Takes the next speed; after the fastest that the player has comes the slowest. */
    toggleSpdRate(): void {
        if (!this.setSpdRate((this.getSpdRate() % SPEED_RULE.top) + 1, true)) this.setSpdRate(1);
    }

    get SPD_RATE_LEV_MIN(): number {
        return s_common.Ins.getCfgVal(SPEED_RULE.levelRow, 1);
    }
    canShowSpdRate(): boolean {
        return ownAttr(ATTR.level) >= this.SPD_RATE_LEV_MIN;
    }
    /** The player could fight faster, and doesn't. */
    canShowSpdRateGuide(): boolean {
        return this.getSpdRate() === 1 && this.canSpdRate(2);
    }

    OnSpdRateUpd(): void {
        RhythmMgr.SPD_STD = this.getSpdRate();
        SpdLayer.rate = FR_STD * this.getSpdRate();
        SceneMgr.Ins.OnFRateSTDUpded();
    }

    /** The free VIP level decides on the speeds, so their button may have to change. */
    onFreeVipInfo(): void {
        if (this.battle.InUIBtlStatus()) WndBattleCom.Ins.SetBattle();
    }
}
