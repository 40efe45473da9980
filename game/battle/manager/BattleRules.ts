import { FR_STD, RhythmMgr, SceneMgr, SpdLayer } from '#core';
import {
    ACT_TYPE,
    ATTR,
    BATTLE_SKIP_CFG,
    BattleEventMgr,
    BattleRequests,
    ELEMENT_TRIAL_TYPES,
    FLAG,
    Flag,
    FreeVipMgr,
    MainCommon,
    MsgML2,
    ownAttr,
    SPEED_RULE,
    SendaiMgr,
    SerTimeMgr,
    UIFlyWndMgr,
    VQActivityMapMgr,
    VQComStr,
    WND,
    isBossChainType,
    s_battle_skip,
    s_common,
    s_map,
    ui,
} from '#game';
import { TEXT } from '#texts';

/** Below this level the free VIP is not mentioned. */
const FREE_VIP_LEVEL = 20;
/** Seconds that a stage fight is reckoned to take. */
const FIGHT_TIME = 15;
const TEAM_COPIES: number[] = [ACT_TYPE.teamCopy, ACT_TYPE.seniorTeamCopy, ACT_TYPE.guildCopy];

function refuse(showTip: boolean, text: number, ...args: number[]): false {
    if (showTip) UIFlyWndMgr.Ins.openErrorTipWindow2(text, ...args);
    return false;
}

/** `BattleMgr`, fourth part: how far a battle may be hurried, and when the stage's boss may be fought. */
export class BattleRules extends BattleRequests {
    private m_nBossNeedRdNum = 3;
    private m_nBossNeedTime = 3;
    /** When the wins towards the boss last changed, in seconds of the server. */
    private lastWinAt = 0;

    // Skipping

    canShowSkipBattle(showTip = false): boolean {
        if (!this.InUIBtlStatus()) return refuse(showTip, TEXT.noBattleToSkip);
        if (BattleEventMgr.Ins.GetCurRound() < BATTLE_SKIP_CFG.show_skip_round) return false;
        return this.isReplay || s_battle_skip.Ins.isAvailable(this.EType) || refuse(showTip, TEXT.battleCannotBeSkipped);
    }

    canSkipBattle(showTip = false): boolean {
        if (!this.canShowSkipBattle(showTip)) return false;
        const round = BattleEventMgr.Ins.GetCurRound();
        return this.isReplay || s_battle_skip.Ins.getByActType(this.EType)!.canSkip(this.EType, round, this.activityMapData, showTip);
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
                ? refuse(showTip, TEXT.speedNeedsVip, vip, rate)
                : refuse(showTip, TEXT.speedNotOpen);
        return MainCommon.CheckOpen(level, 1, showTip, VQComStr.Ins.Format(TEXT.speedNeedsLevel, level, rate));
    }

    /** The speed changes when the server has confirmed it. */
    setSpdRate(rate: number, showTip = false): boolean {
        if (!this.canSpdRate(rate, showTip)) return false;
        if (rate !== this.getSpdRate()) MsgML2.SetSpdRate(rate).send();
        return true;
    }

    /** After the fastest that the player has comes the slowest. */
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
        if (this.InUIBtlStatus()) ui.callWndFn(WND.battleControls, 'SetBattle');
    }

    // The stage's boss

    SetBossNeedRdNum(fights: number): void {
        this.m_nBossNeedRdNum = fights;
    }
    GetBossNeedRdNum(): number {
        return this.m_nBossNeedRdNum;
    }
    SetBossNeedTime(fights: number): void {
        this.m_nBossNeedTime = fights;
    }

    /** Enough fights are won, and the next boss lives on this stage. */
    get bossFightFlag(): boolean {
        const chain = VQActivityMapMgr.Ins.GetActivityItem(this.normal_map_type);
        if (!chain || chain.IsPhaseMax || ownAttr(ATTR.winsTowardBoss) < this.m_nBossNeedRdNum) return false;
        return s_map.Ins.Query(chain.i64PhaseMax)?.neednormal_Mapid === this.curMapData?.id;
    }

    /** Seconds until the boss can be fought, as far as that can be told. */
    getBossFightLeftTime(): number {
        if (this.bossFightFlag) return 0;
        const missing = this.m_nBossNeedTime - ownAttr(ATTR.winsTowardBoss);
        return Math.max(1, Math.ceil(missing * FIGHT_TIME - (SerTimeMgr.Ins.NowRelSec - this.lastWinAt)));
    }

    /** The wins or the map have changed. */
    protected onBossProgress(): void {
        this.lastWinAt = SerTimeMgr.Ins.NowRelSec;
        Flag.NotifyUpdate(FLAG.bossFight);
    }

    /** Whether others may be asked to fight the stage's boss. */
    CanBeHelp(): boolean {
        return this.bossFightFlag && this.normal_map_type === ACT_TYPE.stageBoss;
    }
    /** Whether the result of a lost battle offers to ask for help. */
    CanReqTransferHelp(): boolean {
        const fought = this.activityMapData,
            // Not one that he fought for somebody else.
            isOwnBoss = fought?.activity_type === ACT_TYPE.stageBoss && fought.id === VQActivityMapMgr.Ins.GetTypeTotalData()?.i64PhaseMax;
        return !this.isWin && isOwnBoss && !!ui.callInsFn('BossHelpMgr', 'CanReqHelp');
    }

    /** Tells each window that fights boss after boss whether it goes on. */
    UpdateAutoBoss(kind: number, on: boolean): void {
        if (kind === ACT_TYPE.serverWar) ui.callInsFn('SerWarAB', 'OnEndBattle');
        ui.callInsFn('WndServerWarReady', kind === ACT_TYPE.serverWar && on ? 'OpnAutoBoss' : 'CloseAutoboss');
        if (!(isBossChainType(kind) && on)) ui.callInsFn('WndBattleChatEx', 'CloseAutoboss');
        ui.callInsFn('WndPetChallenge', 'CloseAutoboss', kind === ACT_TYPE.petChallenge && on);
        ui.callInsFn('WndSSJS', 'CloseAutoboss', kind === ACT_TYPE.vieGuard && on);
        if (kind === ACT_TYPE.treasureTask && !on) ui.callWndFn(WND.treasureMap, 'setAuto', false);
        ui.callWndFn(WND.godRelic, 'setAutoBossBase', kind === ACT_TYPE.circleBoss && on);
        ui.callInsFn('WndCatchGho', 'setAutoBossBase', kind === ACT_TYPE.circleBoss2 && on);
        ui.callInsFn('WndGodTrial', 'setAutoBossBase', kind === ACT_TYPE.godTrial && on);
        ui.callInsFn('WndGodTrialElement', 'setAutoBossBase', ELEMENT_TRIAL_TYPES.includes(kind) && on);
        ui.callInsFn('WndCopyTeamPre', 'setAutoBossBase', TEAM_COPIES.includes(kind) && on && !SendaiMgr.Ins.isBattleReplay);
    }
}
