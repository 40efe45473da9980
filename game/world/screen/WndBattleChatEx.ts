import { clearTimeout, setTimeout, type Button, type DisplayObject, type Group } from '#engine';
import { Ins, Observer, SIZE_RULE, UIEffect, type SimplePt } from '#core';
import {
    AchieveMgr,
    ACT_TYPE,
    ATTR,
    AUTO_BOSS_INTERVAL_CD,
    AUTO_BOSS_OPEN_LEV,
    AutoBattleMgr,
    AutoExpBattle,
    BattleMgr,
    BossFightFlag,
    checkBagRoom,
    Config,
    DEPTH,
    Entries,
    EVT_ACTIVITY_SWITCH,
    EVT_AUTO_EXP_PROGRESS,
    EVT_AUTO_MODE,
    EVT_BATTLE_ENDED,
    EVT_BATTLE_LOST,
    EVT_BATTLE_REFUSED,
    EVT_BATTLE_SHOWN,
    EVT_BOSS_ROUNDS,
    EVT_MAP,
    EVT_RELOGIN,
    EVT_SOUND_SWITCHES,
    EVT_TASK_PANEL,
    ExpBallMgr,
    GOAL,
    PRIVILEGE,
    FLAG,
    GoNewMapFlag,
    GoNewMapTipsLev,
    gotimerS_mm_ss,
    guidePassed,
    HALL_TAB,
    mailEntry,
    MAINCITY_MAPID,
    MainCommon,
    MapGhostObj,
    MsgCard2,
    MsgVX2,
    partN,
    ownAttr,
    PlayerMainMgr,
    PrivilegeMgr,
    RechargeFirstMgr,
    RING,
    RUN_FOR,
    s_achieve,
    s_map,
    s_privilege,
    shareEntry,
    SOUND_KIND,
    SoundMgr,
    ui,
    UIFlyWndMgr,
    USER_DATA,
    UserDataMgr,
    VQAchCateObserver,
    VQActivityMapMgr,
    VQAttrObserver,
    WND,
    WndBase,
    WndConfirm,
    WndTask,
    YES_NO,
    type ActivityMapData,
    type Entry,
    type EntryRows,
    type s_map_item,
    RANK_TYPE,
} from '#game';
import type { BattleChatExSkin } from '#types';
import { TEXT } from '#texts';

const WIN_MARKS = 3;

const mapOf = (id: number | undefined): s_map_item | undefined => (id ? s_map.Ins.Query(id) : undefined);
const level = (): number => ownAttr(ATTR.level);
const inBattle = () => BattleMgr.Ins.InUIBtlStatus();
const waitText = () => ui.text(TEXT.bossWait, gotimerS_mm_ss(BattleMgr.Ins.getBossFightLeftTime()));

/** The final challenge is offered to players who have the privilege, and to payers who can buy it. */
const offersFinalChallenge = () =>
    PrivilegeMgr.Ins.HasHasPrivilege(PRIVILEGE.chapterClear) || (RechargeFirstMgr.Ins.isGot() && ui.isBuilt(WND.welfareHall));

/** Leads to the card that grants the challenge. */
function offerFinalChallenge(): void {
    const card = s_privilege.Ins.Query(s_privilege.Ins.queryCardTypeByPrivilege(PRIVILEGE.chapterClear)),
        question = ui.text(TEXT.askPrivilegeForChapterBoss, card?.card_name);
    WndConfirm.Ins.openFor(question, YES_NO, null, () => ui.openFor(WND.welfareHall, HALL_TAB.earnedCards));
}

/** Once there are experience teams, their icon stands in this place, and the city alone has the entry. */
function stageShareEntry(): Entry<Button> {
    const entry = shareEntry();
    return { ...entry, shows: () => entry.shows!() && !ui.callInsFn('ExpTeamMgr', 'isOpen'), on: { attrs: [ATTR.level] } };
}

function showEffect(part: Group, name: string, on: boolean): void {
    if (!on) UIEffect.DelSeqAni(part, name);
    else if (!UIEffect.GetEffect(part, name)) UIEffect.AddEffectFront(part, name);
}

/** The way along the stages: the wins toward the boss, its challenge by hand or by itself, and the step to the next map. */
export class WndBattleChatEx extends WndBase<BattleChatExSkin> {
    static get Ins(): WndBattleChatEx {
        return Ins(WndBattleChatEx);
    }
    static wnd = { id: WND.stageBossPanel, skin: 'BattleChatExSkin', zVal: DEPTH.stageBoss, stays: true, adapter: SIZE_RULE.stage };

    override readonly outlivesLogin = true;
    /** The experience bosses set these: a fight runs (nobody reads it), stars are raised before each, the fights go on by themselves. */
    IsBattleExp = false;
    IsAutoMS = false;
    IsAutoExp = false;
    IsAutoBOSS = false;
    /** A boss fight that was asked for here is under way. */
    IsInBOSS = false;
    /** The automatic fight ran out of bosses, and goes on on the next stage. */
    private willResetAutoBoss = false;
    private _autoBossCdTimer = 0;
    private isVisible = true;
    private entries!: Entries<BattleChatExSkin>;

    constructor() {
        super();
        Observer.addEventListener(EVT_RELOGIN, this.onLogout, this);
    }

    get autoBoss(): boolean {
        return this.IsAutoBOSS;
    }

    get inAutoBossCD(): boolean {
        return !!this._autoBossCdTimer;
    }

    private get chain(): ActivityMapData | null {
        return VQActivityMapMgr.Ins.GetTypeTotalData(BattleMgr.Ins.normal_map_type);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('bossG', this.onBossFight);
        this.entries = new Entries<BattleChatExSkin>(this.curSkin!, this.buttons());
    }

    override OnInit(): void {
        super.OnInit();
        this.untilHidden(this.entries.start());
        AutoExpBattle.Ins.OnWndShow(this.curSkin);
        // What goes on by itself on the next stage goes on there by whichever way the player comes.
        this.listen(Observer, EVT_ACTIVITY_SWITCH, () => this.stageOfBoss()?.id !== BattleMgr.Ins.getNorMapId() || this.CloseAutoboss());
        this.listen(Observer, EVT_BATTLE_ENDED, this.onBattleEnd);
        this.listen(Observer, EVT_BATTLE_REFUSED, this.onBattleEnd);
        this.listen(Observer, EVT_BATTLE_LOST, this.AutoBOSS);
        for (const event of [EVT_MAP, EVT_BOSS_ROUNDS, EVT_TASK_PANEL, EVT_BATTLE_SHOWN]) this.listen(Observer, event, this.GoMapFlag);
        for (const flag of [FLAG.bossFight, FLAG.goNewMap]) this.listenFlag(flag, this.GoMapFlag);
        this.listen(VQAttrObserver, ATTR.level, this.GoMapFlag);
        this.listen(VQAttrObserver, ATTR.winsTowardBoss, this.UpdataWin);
        this.listen(VQAchCateObserver, RING.monsters, this.showStopExpBattle);
        this.every(1000, this.updateFightLeftTime);
        MapGhostObj.DST_PTS_OBJ = this;
        this.checkResetAutoBoss();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.SetVisible(this.isVisible);
        this.entries.refresh();
        this.SetBattle();
        this.GoMapFlag();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        AutoExpBattle.Ins.OnWndHide(this.curSkin);
        MapGhostObj.DST_PTS_OBJ = null;
    }

    /** The panel belongs to the stage maps. */
    SetVisible(visible: boolean): void {
        this.isVisible = visible;
        ui.ShowCtrl(this.curSkin?.stageG, visible);
    }

    /** The battle screen leaves only the switch of a running automatic fight. */
    SetBattle(): void {
        ui.ShowCtrl(this.curSkin?.bossG, !inBattle());
        ui.ShowCtrl(this.curSkin?.sideG, !inBattle());
        this.renew('Auto_fight', 'finalBtn');
    }

    /** Another kind of map may have other buttons. */
    SetShowGroup(): void {
        this.renew();
    }

    // The challenge

    onBossFight(): void {
        const next = this.nextMap(false),
            open = this.nextMap(true);
        if (this.offersExpBall(next)) return ui.openFor(WND.experienceBall);
        if (open) return ui.openFor(WND.mapDetail, open);
        MsgCard2.CreateQueryRankInfo(RANK_TYPE.stages).send();
        if (this.CheckIsMaxMap()) return void ui.refuse(TEXT.allBossesBeaten);
        if (next) return void ui.refuse(TEXT.nextMapNeedsLevel, next.needlev);
        // This isn't shown as a refusal, since the ways to the boss lead here.
        if (BattleMgr.Ins.getBossFightLeftTime() > 0) return UIFlyWndMgr.Ins.openSuccessTipWindow(waitText());
        // The window would hide the fight that is on its way: a hasty finger taps here again before it has come.
        if (BattleMgr.Ins.IsReqingSpBtl()) return void ui.refuse(TEXT.battleRunning);
        ui.openFor(WND.stageBoss);
    }

    /** The last boss of the last map is beaten. */
    CheckIsMaxMap(): boolean {
        return !!this.chain?.IsPhaseMax && !this.nextMap(false);
    }

    SetIsInBOSS(is: boolean): void {
        this.IsInBOSS = is;
    }

    getIsInBoss(): boolean {
        return this.IsInBOSS;
    }

    /** Whether the last boss of the chapter may be fought at once, which is a privilege. */
    checkCanClear(showTips = false): boolean {
        const last = this.lastOfChapter();
        if (!last) return false;
        if (!PrivilegeMgr.Ins.HasHasPrivilege(PRIVILEGE.chapterClear)) {
            if (showTips && RechargeFirstMgr.Ins.isGot()) offerFinalChallenge();
            return false;
        }
        const why = level() < last.needlev ? ui.text(TEXT.chapterBossNeedsLevel, last.needlev) : !BattleMgr.Ins.bossFightFlag && waitText();
        if (why && showTips) ui.errorTip(why);
        return !why && checkBagRoom(showTips);
    }

    private ClearChallenge(): void {
        if (this.checkCanClear(true) && BattleMgr.Ins.ReqBattleBoss(this.lastOfChapter()!.id, ACT_TYPE.stageBoss)) this.SetIsInBOSS(true);
    }

    private lastOfChapter(): s_map_item | undefined {
        const boss = this.chain?.nPhase,
            stage = mapOf(boss)?.neednormal_Mapid,
            last = boss ? mapOf(boss - (boss % 10) + 9) : undefined;
        // The first stages have one boss each.
        return last?.neednormal_Mapid === stage ? last : undefined;
    }

    private nextMap(checkLevel: boolean): s_map_item | undefined {
        return mapOf(VQActivityMapMgr.Ins.getCanGoNextMapId(BattleMgr.Ins.normal_map_type, checkLevel));
    }

    /** A player who lacks the level for the next map is shown where to get it. */
    private offersExpBall(next: s_map_item | undefined): boolean {
        return !!next && next.needlev > level() && level() >= GoNewMapTipsLev && !ExpBallMgr.Ins.exp_ball_info.got;
    }

    // Fighting by itself

    /** @param byPlayer without it, only for a player who has once switched it on himself */
    setAutoBoss(on: boolean, byPlayer = false): void {
        on &&=
            guidePassed() &&
            MainCommon.CheckTeamLev(AUTO_BOSS_OPEN_LEV) &&
            (byPlayer || !!UserDataMgr.Ins.GetData(USER_DATA.hasUsedAutoFight));
        if (on && byPlayer) {
            const goal = s_achieve.Ins.QueryItemByAchieveType(GOAL.autoBoss);
            if (!UserDataMgr.Ins.GetData(USER_DATA.hasUsedAutoFight)) UserDataMgr.Ins.SetData(USER_DATA.hasUsedAutoFight, 1);
            if (goal && !goal.IsDone()) MsgVX2.AskSetAchieveVal(GOAL.autoBoss, goal.GoalVal).send();
        }
        this.IsAutoBOSS = on;
        this.willResetAutoBoss = false;
        this.renew('Auto_fight');
        this.AutoBOSS();
    }

    /** On the next stage it goes on by itself, unless the player lets the hero hunt experience bosses. */
    OpenAutoboss(): void {
        if (!this.IsAutoExp) this.setAutoBoss(true);
    }

    CloseAutoboss(): void {
        this.setAutoBoss(false);
    }

    /** True when it has switched the automatic fight on again. */
    checkResetAutoBoss(): boolean {
        if (!this.willResetAutoBoss || this.isAwayFromBoss()) return false;
        this.OpenAutoboss();
        return this.IsAutoBOSS;
    }

    /** Asks for the boss when it can be fought, and gives up when it never will be. */
    AutoBOSS(): void {
        if (!this.IsAutoBOSS || this.IsInBOSS || this.inAutoBossCD) return;
        const { chain } = this,
            battle = BattleMgr.Ins;
        if (!chain || chain.IsPhaseMax) return this.CloseAutoboss();
        if (battle.bossFightFlag) {
            // During another battle, or on the hero's way, a request would be refused aloud.
            if (AutoBattleMgr.Ins.isPlayerBusy() || battle.CheckInUnNorBattle() || PlayerMainMgr.Ins.IsHeroBusy()) this.setAutoBossCD();
            else if (!checkBagRoom()) this.CloseAutoboss();
            else if (battle.ReqBattleBoss(chain.i64PhaseMax, battle.normal_map_type, false)) this.SetIsInBOSS(true);
        } else if (this.isAwayFromBoss()) {
            this.CloseAutoboss();
            this.willResetAutoBoss = true;
        }
    }

    private isAwayFromBoss(): boolean {
        const stage = this.stageOfBoss(),
            here = BattleMgr.Ins.GetCurMapData();
        return !!stage && !!here && here.id !== MAINCITY_MAPID && stage.id !== here.id;
    }

    /** The map on which the next boss appears. */
    private stageOfBoss(): s_map_item | undefined {
        return mapOf(mapOf(this.chain?.i64PhaseMax)?.neednormal_Mapid);
    }

    private onAuto_fight(): void {
        if (this.IsAutoBOSS) return this.CloseAutoboss();
        if (!this.chain?.checkLev(true)) return this.renew('Auto_fight');
        if (!guidePassed()) ui.refuse(TEXT.autoFightAfterGuide);
        else if (this.CheckIsMaxMap()) ui.refuse(TEXT.allBossesBeaten);
        if (!guidePassed() || this.CheckIsMaxMap() || !MainCommon.requireLevel(AUTO_BOSS_OPEN_LEV)) return this.CloseAutoboss();
        Observer.dispatchEvent(EVT_AUTO_MODE);
        AutoBattleMgr.Ins.OnOtherAuto(ACT_TYPE.stageBoss);
        this.setAutoBoss(true, true);
        if (this.willResetAutoBoss) UIFlyWndMgr.Ins.openSuccessTipWindow(ui.text(TEXT.autoFightFrom, this.stageOfBoss()?.name ?? ''));
    }

    /** The news of a stage fight's end comes a moment late: the boss may have been asked for since. */
    private onBattleEnd(): void {
        const battle = BattleMgr.Ins;
        if (this.IsInBOSS && !battle.IsReqingSpBtl() && !battle.CheckInUnNorBattle()) {
            this.IsInBOSS = false;
            this.setAutoBossCD();
        }
        this.GoMapFlag();
    }

    private setAutoBossCD(): void {
        clearTimeout(this._autoBossCdTimer);
        this._autoBossCdTimer = setTimeout(
            () => {
                this._autoBossCdTimer = 0;
                this.AutoBOSS();
            },
            this,
            AUTO_BOSS_INTERVAL_CD,
        );
    }

    /** The player wants something else: the hero doesn't go on to the next boss either. */
    stopHunt(): void {
        if (PlayerMainMgr.Ins.runDstType === RUN_FOR.expBoss) PlayerMainMgr.Ins.StopRun();
        this.onStopExpBattle();
    }

    onStopExpBattle(): void {
        this.IsAutoExp = false;
        AutoExpBattle.Ins.EndLsn();
        this.showStopExpBattle();
    }

    showStopExpBattle(): void {
        Observer.dispatchEvent(EVT_AUTO_EXP_PROGRESS);
        this.renew('szsl', 'auto_time', 'autoStartTip');
    }

    private onLogout(): void {
        clearTimeout(this._autoBossCdTimer);
        this._autoBossCdTimer = 0;
        this.IsAutoBOSS = this.IsInBOSS = this.willResetAutoBoss = this.IsAutoExp = this.IsAutoMS = this.IsBattleExp = false;
    }

    // The wins toward the boss

    /** Where a win flies to. @param order from 0 */
    GetWinShowPos(order: number): SimplePt | null {
        const mark: DisplayObject | undefined = partN(this.curSkin, 'win', order + 1);
        return mark?.visible && this.isVisible ? ui.CalcStagePos(mark, undefined, true) : null;
    }

    /** @param n from 1 */
    ShowWinEffect(n: number): void {
        UIEffect.AddEffectFront(partN(this.curSkin, 'win', n), 'win_flash', undefined, 1);
    }

    private UpdataWin(): void {
        this.GoMapFlag();
        this.AutoBOSS();
    }

    // Drawing

    /** Shows the boss to fight, or the next map once it is beaten. */
    GoMapFlag(): void {
        const skin = this.curSkin;
        if (!skin) return;
        const next = this.nextMap(false),
            canGo = GoNewMapFlag.Ins.FlagCacheX,
            isOver = this.CheckIsMaxMap();
        ui.ShowCtrl(skin.normalG, !next);
        ui.ShowCtrl(skin.boss_go, !!next);
        ui.ShowCtrl(skin.go_next_map_g, canGo);
        ui.ShowCtrl(skin.boss_needlev, !canGo);
        ui.SetBtnImg(skin.go, this.offersExpBall(next) ? 'wld_wd00366_1_png' : 'wld_wd00366_png');
        ui.SetBtnText(skin.go, ui.text(this.offersExpBall(next) ? TEXT.levelUp : TEXT.goThere));
        if (next) ui.SetTextFlow(skin.boss_needlev, ui.text(TEXT.mapNeedsLevelOf, level(), next.needlev));
        if (next) ui.SetStr(skin.boss_map, TEXT.nextMap, next.name);
        else if (isOver || !this.chain) ui.SetStr(skin.boss_map, TEXT.lastMapReached);
        else ui.SetStr(skin.boss_map, TEXT.bossOfMap, s_map.Ins.QueryBossName(this.chain.i64PhaseMax));

        const wins = ownAttr(ATTR.winsTowardBoss);
        for (let n = 1; n <= WIN_MARKS; n++) {
            ui.showInLayout(partN(skin, 'win', n), !isOver && n <= BattleMgr.Ins.GetBossNeedRdNum());
            ui.SetImg(partN(skin, 'star', n), n <= wins ? 'star_on_png' : 'star_off_png');
        }
        showEffect(skin.go_rect, 'ui_dttb', canGo);
        this.showArrow(canGo && !WndTask.Ins.isOpen && !BattleMgr.Ins.IsInBattle());
        this.updateFightLeftTime();
        this.renew('Auto_fight', 'finalBtn');
    }

    private updateFightLeftTime(): void {
        const skin = this.curSkin;
        if (!skin) return;
        const fights = !!this.chain && !this.chain.IsPhaseMax && !GoNewMapFlag.Ins.FlagCache,
            left = fights ? BattleMgr.Ins.getBossFightLeftTime() : 0,
            needed = mapOf(this.chain?.nPhase)?.needlev ?? 0,
            ready = fights && left <= 0 && level() >= needed;
        ui.ShowCtrl(skin.left_time2, left > 0);
        ui.ShowCtrl(skin.pro, left <= 0);
        if (left > 0) ui.SetStr(skin.left_time2, TEXT.bossAppearsIn, gotimerS_mm_ss(left));
        else
            ui.SetTextFlow(
                skin.pro,
                !fights
                    ? ui.text(TEXT.allBossesBeaten)
                    : ready
                      ? ui.text(TEXT.bossAppeared)
                      : ui.text(TEXT.fightNeedsLevelOf, level(), needed),
            );
        ui.SetBtnImg(skin.fight, ready ? 'vxbg1109_2_png' : 'vxbg1109_1_png');
        showEffect(skin.rect2, 'ui_bosszd', ready);
        const { bossFightFlag } = BattleMgr.Ins,
            bossCalls = bossFightFlag && BossFightFlag.Ins.FlagCacheX;
        showEffect(skin.e, 'boss_b', bossCalls);
        showEffect(skin.fight1, 'boss_u', bossCalls);
        showEffect(skin.boss_ani, 'kuang_renwu2', bossFightFlag || GoNewMapFlag.Ins.FlagCacheX);
    }

    private showArrow(on: boolean): void {
        const skin = this.curSkin!;
        if (skin.guide_ani_g.visible === on) return;
        ui.ShowCtrl(skin.guide_ani_g, on);
        if (on) ui.PlayTweenG(skin.next, true);
        else ui.StopTweenG(skin.next);
    }

    private renew(...buttons: (keyof BattleChatExSkin)[]): void {
        if (this.curSkin) this.entries.refresh(...buttons);
    }

    private buttons(): EntryRows<BattleChatExSkin> {
        const sound = SoundMgr.Ins,
            kinds = [SOUND_KIND.music, SOUND_KIND.effects],
            isSilent = () => kinds.every(kind => sound.chkPauseFlag(kind));
        /** What the button has silenced, and brings back. */
        let silenced = kinds;
        return {
            Auto_fight: {
                shows: () => guidePassed() && (this.IsAutoBOSS || !inBattle()),
                tap: () => this.onAuto_fight(),
                draw: toggle => {
                    const needed = Math.max(AUTO_BOSS_OPEN_LEV, this.chain?.getNeedLev() ?? 1);
                    toggle.selected = this.IsAutoBOSS;
                    MainCommon.SetLockLevButton({ lock: toggle.lock, lock_txt: toggle.lock_txt }, this.IsAutoBOSS ? 0 : needed);
                },
            },
            finalBtn: {
                // The last boss is challenged like any other.
                shows: () =>
                    !inBattle() &&
                    offersFinalChallenge() &&
                    BattleMgr.Ins.bossFightFlag &&
                    (this.lastOfChapter()?.id ?? 0) > this.chain!.nPhase,
                tap: () => this.ClearChallenge(),
                on: { attrs: [ATTR.isFirstRechargeFlag] },
            },
            auto_time: { shows: () => this.IsAutoExp, tap: () => this.stopHunt() },
            autoStartTip: { shows: () => this.IsAutoExp },
            szsl: {
                shows: () => this.IsAutoExp,
                tap: () => this.stopHunt(),
                draw(button) {
                    const goal = s_achieve.Ins.GetOneShowItem(RING.monsters),
                        done = goal && Math.min(goal.GoalVal, AchieveMgr.Ins.GetTotalVal(goal.AchieveType));
                    ui.SetBtnText(button, goal ? ui.text(TEXT.stopHuntCount, done!, goal.GoalVal) : ui.text(TEXT.stopHunt));
                },
            },
            sound: {
                shows: () => Config.OpenBgMusic(),
                tap: () => {
                    const on = isSilent();
                    if (!on) silenced = kinds.filter(kind => !sound.chkPauseFlag(kind));
                    for (const kind of silenced) sound.handleSoundSwitch(kind, on);
                },
                draw: button => ui.SetBtnImg(button, isSilent() ? 'sound_off_png' : 'sound_on_png'),
                on: { events: [EVT_SOUND_SWITCHES] },
            },
            btnMail: mailEntry(),
            invite: stageShareEntry(),
        };
    }
}
