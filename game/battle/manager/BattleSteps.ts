import { MapMgr, Observer, RhythmMgr, TimeOutData, UIMgr } from '#core';
import {
    ACT_TYPE,
    AMDynInfoMgr,
    AUTO_MODES,
    AutoBattleMgr,
    BATTLE_STEP,
    BATTLE_TYPE,
    BOSS_SOUND_TAG,
    BattleDisplay,
    BattleEventMgr,
    BattleHelper,
    BattleInfoMgr,
    ChatInfoMgr,
    ElementCooldownMgr,
    EVT_BATTLE_ENDED,
    EVT_BATTLE_NEXT_UNIT,
    EVT_BATTLE_RUN_BACK,
    EVT_BATTLE_SHOWN,
    EVT_BATTLE_UNIT_DONE,
    GuideNewMgr,
    IsNormalBattle,
    LAST_CH_BATTLE,
    MapMask,
    MsgML,
    MultiBattleInfoMgr,
    PK_SOUND_TAG,
    PlayerMainMgr,
    ReconnetMgr,
    RoleMgr,
    SendaiMgr,
    SkillMapEffMgr,
    SoundMgr,
    SpMapMgr,
    TOP_TYPE,
    TaskMgr,
    WND,
    announceMapBattle,
    announcePlayerBattle,
    leaveActivityWindows,
    s_map_ele,
    s_map_info,
    ui,
    WndBattleChatEx,
    WndLevGet,
    type BattleMgr,
    DynFlag,
    isBossChainType,
    windowAgainstPlayers,
} from '#game';
import { TEXT } from '#texts';

/** Milliseconds before the next step: in a stage fight, and on the battle screen. */
const DELAY = { meeting: 200, placing: [30, 350], clearing: [30, 100] };
const CROSSED_SWORDS = 'zd_daojian';
export const STAGE_VEIL = 'battle_mask_png';
/** The clearings of lands other than a meadow, by tile map. */
const CLEARINGS: Readonly<Record<string, string>> = {
    maple_valley: 'battle_mask_autumn_png',
    snow_pass: 'battle_mask_winter_png',
    snow_lake: 'battle_mask_winter_png',
    star_plain: 'battle_mask_dusk_png',
    red_sands: 'battle_mask_sand_png',
    cloud_stair_day: 'battle_mask_winter_png',
    cloud_stair_dusk: 'battle_mask_dusk_png',
    cloud_stair_night: 'battle_mask_dusk_png',
};
/** The tile map of battles against players. */
const ARENA = 27;
const BATTLE_MUSIC = 3;
const TEAM_COPIES: number[] = [ACT_TYPE.teamCopy, ACT_TYPE.seniorTeamCopy, ACT_TYPE.guildCopy];
/** Bits of `OpFlag`. Nobody sets `quit`: `QuitBattle` ends the battle by itself. */
const OP = { skipped: 0, quit: 1 };

/** Battle kinds that close no window but the city. */
const notCloseAllWndBattleType: number[] = [
    ACT_TYPE.treasureTask,
    ACT_TYPE.stage,
    ACT_TYPE.stageBoss,
    ACT_TYPE.guideBoss,
    ACT_TYPE.expBoss,
    ACT_TYPE.climbing,
];
const checkWndSet = [WND.mainCity];
const PANELS = [WND.worldBossHealth, WND.petChallengeStars, WND.battleInfo];
const BANNERS = [
    WND.elementSkillCooldowns,
    WND.elementSkillBanner,
    WND.skinSkillBanner,
    WND.rageBanner,
    WND.waveBanner,
    WND.stageBossBanner,
];
export const RESULT_WINDOWS: number[] = [
    WND.battleResult,
    WND.mineBattleResult,
    WND.vieBattleResult,
    WND.trialResult,
    WND.mineResult,
    WND.multiTeamResult,
    WND.guildRaceResult,
    WND.huntResult,
    WND.climbingResult,
];

/** Award ids begin at 0, which means that there is nothing to win. */
const NO_AWARD = -1;

const close = (ids: number[]) => ids.forEach(id => UIMgr.Ins.CloseWindow(id));

/** Leads a battle from its report to its result. */
export class BattleSteps {
    private readonly stepTimer = new TimeOutData(() => {}, this, 0);
    private OpFlag = 0;
    private isMusicOn = false;
    private isArenaShown = false;
    private hasBossBox = false;
    /** What the player had opened before the battle is still open. */
    leavesWindows = false;
    /** The id of the award whose request has no answer yet. */
    private awaitedAward = NO_AWARD;

    constructor(private readonly battle: BattleMgr) {}

    /** The report is complete. @param noShow goes straight to the end */
    StartBattleWithShow(hasWon: boolean, noShow = false): void {
        const { isStageFight } = this.battle;
        this.battle.SetWinFlag(hasWon);
        this.battle.m_bHasAward = !!ChatInfoMgr.Ins.AwardId || this.battle.m_eBattleType === BATTLE_TYPE.petCatch;
        if (this.battle.m_eBattleTypeEx === TOP_TYPE.vie && this.battle.mapType === ACT_TYPE.climbing) {
            ui.refuse(TEXT.noOtherFightsWhileClimbing);
            this.battle.SetReqState(false, false);
            return this.ClearBattleBase();
        }
        if (!isStageFight) {
            // A player who helps another withdraws his own call for help only now: the other one might not have needed him any more.
            if (this.battle.requests.isHelp) ui.callInsFn('BossHelpMgr', 'ReqQuit');
            AutoBattleMgr.Ins.onAccepted(this.battle.EType);
            const music = this.prepareScreen(noShow);
            this.isMusicOn = !!music && !this.battle.noBGM;
            if (this.isMusicOn) SoundMgr.Ins.playBGSound(music, BATTLE_MUSIC);
            this.showScreen(true);
        }
        if (noShow) {
            this.battle.SetBattleStep(BATTLE_STEP.closing);
            PlayerMainMgr.Ins.OnStartBattle();
        } else {
            BattleHelper.Ins.SetRoundBattle(isStageFight);
            this.goTo(isStageFight ? BATTLE_STEP.meeting : BATTLE_STEP.opening);
        }
        // Not before `prepareScreen`, which asks what was requested.
        if (isStageFight) this.battle.onStageReport();
        else this.battle.SetReqState(false, false);
        Observer.dispatchEvent(EVT_BATTLE_SHOWN);
        if (noShow) this.OnBattleEndShow();
    }

    /** Clears the way for the battle screen, and returns its music. */
    private prepareScreen(noShow: boolean): string {
        if (this.battle.m_eBattleType === BATTLE_TYPE.petCatch) {
            this.CheckCloseWnd();
            return BOSS_SOUND_TAG;
        }
        if (this.battle.m_eBattleType === BATTLE_TYPE.player) {
            if (!MultiBattleInfoMgr.Ins.CurRound) this.checkToCloseAll();
            this.battle.glorybuff = this.battle.m_eBattleTypeEx === TOP_TYPE.gloryWithBuff;
            announcePlayerBattle(this.battle.EType, this.battle.m_eBattleTypeEx, noShow);
            return PK_SOUND_TAG;
        }
        const map = this.battle.activityMapData!;
        leaveActivityWindows(map);
        this.checkToCloseAll();
        if (!noShow) announceMapBattle(map);
        return !IsNormalBattle(map.activity_type) ? BOSS_SOUND_TAG : this.battle.IsLastCHBattle() ? LAST_CH_BATTLE : '';
    }

    checkToCloseAll(): void {
        this.leavesWindows = notCloseAllWndBattleType.includes(this.battle.EType) && !this.battle.requests.isHelp;
        if (this.leavesWindows) this.CheckCloseWnd();
        else UIMgr.Ins.CloseAllWindow();
    }

    /** Closes what would hide the whole field. */
    CheckCloseWnd(): void {
        close(checkWndSet);
    }

    private showScreen(isUp: boolean): void {
        if (this.battle.isScreenUp === isUp) return;
        this.battle.isScreenUp = isUp;
        SpMapMgr.Ins.SetBattle();
    }

    private goTo(step: number): void {
        this.battle.SetBattleStep(step);
        this.DoBattleStep();
    }

    private after(ms: number, next: () => void): void {
        this.stepTimer.delay = ms;
        this.stepTimer.cbFunc = next;
        RhythmMgr.Ins.setTimeOut(this.stepTimer);
    }

    DoBattleStep(): void {
        const pace = Number(!this.battle.isStageFight);
        switch (this.battle.m_eBattleStep) {
            case BATTLE_STEP.meeting:
                PlayerMainMgr.Ins.hero.AddEffect(CROSSED_SWORDS, 0, -50, 0, 1);
                return this.after(DELAY.meeting, this.OnMeetShowEnd);
            case BATTLE_STEP.opening:
                return this.openField();
            case BATTLE_STEP.placing:
                this.StartBattle();
                return this.after(DELAY.placing[pace], this.OnPrepareEnd);
            case BATTLE_STEP.clearing:
                BattleEventMgr.Ins.ClearBattle();
                return this.after(DELAY.clearing[pace], this.OnBattleEndShow);
            case BATTLE_STEP.closing:
                BattleDisplay.Ins.BtlEndShow();
                return this.goTo(BATTLE_STEP.result);
            case BATTLE_STEP.result:
                this.OnBattleEnd(this.GetOpFlag(OP.skipped), this.GetOpFlag(OP.quit));
        }
    }

    OnMeetShowEnd(): void {
        this.goTo(BATTLE_STEP.opening);
    }
    OnBattleShowEnd(): void {
        this.goTo(BATTLE_STEP.placing);
    }
    OnPrepareEnd(): void {
        this.battle.SetBattleStep(BATTLE_STEP.replay);
        Observer.addEventListener(EVT_BATTLE_UNIT_DONE, this.OnBattleEvtEnd, this);
        BattleEventMgr.Ins.Start();
    }
    OnBattleEndShow(): void {
        this.goTo(BATTLE_STEP.closing);
    }
    GetOpFlag(index: number): boolean {
        return !!(this.OpFlag & (1 << index));
    }

    private openField(): void {
        BattleDisplay.Ins.BtlBegShow(this);
        PlayerMainMgr.Ins.OnStartBattle();
        SpMapMgr.Ins.OnUpdateVisible();
        if (this.battle.needShowMapBg)
            this.UpdateBGMap(this.battle.m_eBattleType === BATTLE_TYPE.player ? ARENA : this.battle.activityMapData!.tmx_id);
        else MapMask.Ins.Create(CLEARINGS[this.battle.m_mapRCInfo?.name ?? ''] ?? STAGE_VEIL);
        this.showGuide(false);
    }

    private showGuide(isShown: boolean): void {
        if (TaskMgr.Ins.IsInNewrMap(this.battle.mapType)) GuideNewMgr.Ins.OnUpdateVisible(isShown);
    }

    /** Shows a tile map in place of the one that the team walks on; without an id that one again. */
    UpdateBGMap(tmxId = 0, index = 0): void {
        const arena = s_map_info.Ins.Query(tmxId, index);
        if (arena) MapMgr.Ins.ShowCopyMapRC(true, `${arena.name}_tmx`, arena.mW, arena.mH, true, arena.wL);
        else if (this.isArenaShown) MapMgr.Ins.ShowCopyMapRC(false);
        this.isArenaShown = !!arena;
    }

    PreStartBattle(): boolean {
        return BattleInfoMgr.Ins.infoUnits.length > 0;
    }

    private get mapElements() {
        return this.battle.activityMapData && s_map_ele.Ins.Query(this.battle.activityMapData.id);
    }

    StartBattle(): boolean {
        if (!this.PreStartBattle()) return false;
        const roles = RoleMgr.Ins,
            type = this.battle.GetAttMapType();
        if (this.battle.isScreenUp) {
            ui.openFor(WND.battleInfo, this.mapElements);
            ElementCooldownMgr.Ins.begin();
            for (const id of [WND.elementSkillBanner, WND.skinSkillBanner, WND.elementSkillCooldowns]) UIMgr.Ins.OpenWindow(id);
        }
        roles.InitBattle(this.battle.activityMapData, this.mapElements);
        if (type === ACT_TYPE.areaBoss || type === ACT_TYPE.worldBoss) {
            ui.callWndFn(WND.worldBossHealth, 'SetBossHP', roles.CalcBossHP(), roles.CalcBossTotalHP());
            UIMgr.Ins.OpenWindow(WND.worldBossHealth);
        } else if (type === ACT_TYPE.petChallenge) UIMgr.Ins.OpenWindow(WND.petChallengeStars);
        return true;
    }

    /** A wave has been replayed. */
    OnBattleEvtEnd(): void {
        const store = BattleInfoMgr.Ins;
        // A staged catch stands still until the pet is claimed.
        if (!this.battle.CheckBattleStep(BATTLE_STEP.replay) || this.battle.m_eBattleType === BATTLE_TYPE.petCatch) return;
        if (!store.NextUnit()) return this.goTo(BATTLE_STEP.clearing);
        this.ClearBossBox();
        RoleMgr.Ins.InitMidBattle(this.battle.activityMapData, this.mapElements);
        BattleEventMgr.Ins.Start();
        Observer.dispatchEvent(EVT_BATTLE_RUN_BACK);
        Observer.dispatchEvent(EVT_BATTLE_NEXT_UNIT);
        ui.openFor(WND.waveBanner, store.GetCurUnitIdx() + 1);
    }

    /** Ends the replay at once; the outcome stays. */
    SkipBattle(): void {
        if (!this.battle.IsInBattle() || this.battle.m_eBattleStep >= BATTLE_STEP.clearing) return;
        this.OpFlag |= 1 << OP.skipped;
        BattleDisplay.Ins.CheckEnd(this);
        RoleMgr.Ins.StopAllSkills();
        MapMgr.Ins.ReleaseFlyObj();
        this.goTo(BATTLE_STEP.clearing);
    }

    /** Leaves the running battle without its award and without a result. */
    QuitBattle(): void {
        if (!this.battle.IsInBattle()) return;
        if (!this.battle.CheckBattleStep(BATTLE_STEP.result)) {
            this.battle.SetWinFlag(false);
            this.battle.SetBattleStep(BATTLE_STEP.result);
            this.OnBattleEnd(false, true);
        }
        this.ResetBattleRun();
    }

    /** Returns false while a result window still holds the battle. */
    OnBattleEnd(skipped = false, quit = false): boolean {
        const series = MultiBattleInfoMgr.Ins,
            { isStageFight } = this.battle;
        close(PANELS);
        // Read before the event below, since a defeat ends the mode.
        this.battle.isAutomatic = AutoBattleMgr.Ins.isFighting(this.battle.EType);
        Observer.dispatchEvent(EVT_BATTLE_ENDED);
        // The stage fights that go on while a team sits in its room don't end its buff.
        if (!isStageFight) ui.callInsFn('MissionTeamMgr', 'setCurTeamBuff', false);
        ui.callInsFn('MissionTeamMgr', 'setTeamState', false);
        this.battle.glorybuff = false;
        if (quit) series.Reset();
        if (this.battle.m_eBattleType !== BATTLE_TYPE.petCatch && series.IsEnd) this.askForAward(skipped, quit);
        this.ClearBattleBase(isStageFight);
        // Between two fights of a series it would flash.
        if (series.IsEnd) this.showScreen(false);
        // The teams of a series win or lose together.
        const hasWon = series.IsMulty ? series.getWinFlag() : this.battle.isWin;
        if (!isStageFight && series.IsEnd) this.UpdateAutoBoss(this.battle.EType, hasWon);
        if (isStageFight) {
            this.ResetExtInfo();
            this.DoComEnd();
        } else if (!quit && !this.battle.hasAward && series.IsEnd) UIMgr.Ins.OpenWindow(this.windowWithoutAward());
        return isStageFight;
    }

    private askForAward(skipped: boolean, quit: boolean): void {
        // The player has tapped for a battle meanwhile: the server holds one award, and by now that of the next one.
        if (this.battle.IsReqingSpBtl()) return;
        if (this.battle.EType === ACT_TYPE.guildRace && this.battle.isReplay) AMDynInfoMgr.Ins.CheckShowBattleRes();
        else {
            AMDynInfoMgr.Ins.forgetLast();
            this.askForAwardOf(ChatInfoMgr.Ins.AwardId, skipped, quit);
        }
    }

    /** Asks for the award: only the answer lets the team walk on. The server pays an award once, however often it is asked for. */
    private askForAwardOf(awardId: number, skipped: boolean, quit: boolean, isLastTry = false): void {
        const request = MsgML.CreateBattleAwardReq(awardId, skipped, quit);
        this.awaitedAward = awardId;
        request.sendReliably();
        ReconnetMgr.Ins.whenAnswered(() => {
            if (this.awaitedAward !== awardId) return;
            if (isLastTry) this.onAwardAnswer(awardId, false);
            else this.askForAwardOf(awardId, skipped, quit, true);
        }, request);
    }

    private windowWithoutAward(): number {
        if (this.battle.isClimbFight) return WND.climbingResult;
        if (this.battle.m_eBattleTypeEx === TOP_TYPE.vie) return WND.vieBattleResult;
        return (MultiBattleInfoMgr.Ins.IsMulty && windowAgainstPlayers(this.battle)) || WND.battleResult;
    }

    /** @param isPaid false when there was nothing to pay, or the answer to an earlier request was lost with the connection */
    onAwardAnswer(awardId: number, isPaid: boolean): void {
        if (!isPaid && awardId !== this.awaitedAward) return;
        this.awaitedAward = NO_AWARD;
        const gains = AMDynInfoMgr.Ins;
        this.hasBossBox = isPaid && this.battle.isActivityBattle;
        if (isPaid) gains.CheckShowBattleRes();
        const waits = this.battle.CheckBattleStep(BATTLE_STEP.result) && awardId === ChatInfoMgr.Ins.AwardId;
        if (!waits || RESULT_WINDOWS.some(id => UIMgr.Ins.IsWndOpn(id))) return;
        // No window is going to let the team walk on.
        if (isPaid) gains.ShowNormalFlyWnd(gains.GetDynInfo());
        this.ResetBattleRun();
    }

    /** A result with an award is being shown. */
    HasBossBox(): boolean {
        return this.hasBossBox;
    }
    ClearBossBox(): void {
        this.hasBossBox = false;
    }

    /** Makes room for a new report. */
    ClearBattle(): void {
        if (!this.battle.IsInBattle()) return BattleInfoMgr.Ins.ClearCache();
        this.battle.SetBattleStep(BATTLE_STEP.none);
        close(PANELS);
        this.ClearBattleBase();
        this.showScreen(false);
    }

    /** Takes the battle off the screen. @param full also lets the team walk on */
    ClearBattleBase(full = true): void {
        this.ClearBossBox();
        Observer.removeEventListener(EVT_BATTLE_UNIT_DONE, this.OnBattleEvtEnd, this);
        close([...BANNERS, WND.battleResult, WND.climbingResult]);
        BattleEventMgr.Ins.ClearBattle();
        MapMask.Ins.Release();
        RoleMgr.Ins.DestroyBattle();
        BattleInfoMgr.Ins.ClearCache();
        SkillMapEffMgr.Ins.clear();
        BattleDisplay.Ins.CheckEnd(this);
        RhythmMgr.Ins.delTimeOut(this.stepTimer);
        this.UpdateBGMap();
        this.OpFlag = 0;
        if (full) this.ClearBattleUp();
    }

    ClearBattleUp(): void {
        if (this.isMusicOn) SoundMgr.Ins.stopBGSound(BATTLE_MUSIC);
        this.isMusicOn = false;
        // The stage fight that this battle has cut off begins anew.
        if (!this.battle.isStageFight) this.battle.stageBoss.onBossProgress();
        PlayerMainMgr.Ins.OnEndBattle();
        SpMapMgr.Ins.OnUpdateVisible();
        this.battle.SetActivityMapData(null);
        this.battle.SetBattleType(BATTLE_TYPE.map, 0);
        this.showGuide(true);
    }

    /** The result has been seen: the team walks on. */
    ResetBattleRun(): void {
        // A result window may close because the next battle has begun.
        if (!this.battle.CheckBattleStep(BATTLE_STEP.result)) return;
        this.ClearBossBox();
        this.ClearBattleUp();
        this.ResetExtInfo();
        this.DoComEnd();
    }

    /** Forgets what the last request said, unless the next is under way. */
    ResetExtInfo(): void {
        if (this.battle.isRequesting) return;
        this.battle.EType = 0;
        this.battle.noBGM = this.battle.isReplay = SendaiMgr.Ins.isBattleReplay = false;
    }

    DoComEnd(): void {
        this.battle.SetBattleStep(BATTLE_STEP.none);
        SpMapMgr.Ins.UpdateTick();
        if (DynFlag.IsLogined) this.battle.OnTeamLevUp();
    }

    /** A result window closes: what waited for the battle's end may open. */
    CheckOpnWnd(): void {
        WndLevGet.Ins.CheckOpen();
    }

    /** Tells whatever fights boss after boss whether it goes on. */
    UpdateAutoBoss(kind: number, on: boolean): void {
        if (!on) AutoBattleMgr.Ins.OnBattleFailed(kind);
        if (!(isBossChainType(kind) && on)) WndBattleChatEx.Ins.CloseAutoboss();
        if (!on && (kind === ACT_TYPE.treasureTask || kind === ACT_TYPE.guildKillTask)) AUTO_MODES[kind]?.end?.();
        ui.callWndFn(WND.godRelic, 'setAutoBossBase', kind === ACT_TYPE.circleBoss && on);
        ui.callInsFn('WndCatchGho', 'setAutoBossBase', kind === ACT_TYPE.circleBoss2 && on);
        if (!on) ui.callInsFn('MissionTeamMgr', 'onDefeat');
        ui.callInsFn('WndCopyTeamPre', 'setAutoBossBase', TEAM_COPIES.includes(kind) && on && !SendaiMgr.Ins.isBattleReplay);
    }
}
