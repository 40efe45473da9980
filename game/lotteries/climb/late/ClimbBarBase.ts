import { Event } from '#engine';
import { Observer, SIZE_RULE, UIEffect, UIMgr } from '#core';
import {
    ACT_COUNT_DOWN_TIME,
    AchieveMgr,
    BattleMgr,
    claimGoal,
    clockText,
    DEPTH,
    DxtMapMonsMgr,
    DxtMgr,
    EVT_ACHIEVE_GOT,
    EVT_ACHIEVE_PROGRESS,
    EVT_CLIMB_FIGHT_TIME,
    EVT_CLIMB_FLOOR,
    EVT_RELOGIN,
    MainCommon,
    MsgVX2,
    PAPER_COLOR,
    partN,
    PlayerMainMgr,
    s_achieve,
    s_gift,
    s_map,
    ui,
    UIFlyWndMgr,
    VQAchObserver,
    VQTimerMgr,
    WND,
    WndBase,
    WndConfirm,
    WndCountDownAni,
    YES_NO,
    type ClimbRun,
    type s_achieve_item,
} from '#game';
import { ChatBar, CLIMB_WINDOWS } from '#late';
import type { ClimbBarSkin } from '#types';
import { TEXT } from '#texts';

const ITEMS = 2;
const CLAIMABLE = 'ui_lingqu01';

/** What lies over a floor of the climb: its name, the time left, automatic challenges and the next gift for the score. */
export abstract class ClimbBarBase extends WndBase<ClimbBarSkin> {
    static options = { skin: 'ClimbBarSkin', zVal: DEPTH.activities, stays: true, adapter: SIZE_RULE.stage };

    protected abstract readonly run: ClimbRun;

    private get windows() {
        return CLIMB_WINDOWS[this.run];
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        this.AddEvt('leave', this.OnBtnLeave);
        this.AddEvt('rule', () => ui.openFor(WND.rules, ...this.windows.rules));
        this.AddEvt('RankBtn', () => ui.openFor(WND.eventRank, this.windows.rankAct));
        this.AddEvt('floor', () => ui.openFor(WND.climbingFloorAwards, DxtMgr.Ins.curmapId));
        this.AddEvt('RankBtn1', this.OpenDxtAwardWnd);
        this.AddEvt('ach_round_g', this.onGetRound);
        this.AddEvtObj(skin.Auto_fight, this.OnBtnAuto, this, Event.CHANGE);
        this.AddEvtObj(skin.auto_time1, () => (DxtMgr.Ins.skipReport = skin.auto_time1.selected), this, Event.CHANGE);
    }

    override OnInit(): void {
        super.OnInit();
        // The box stays checked from floor to floor.
        ui.SetSelected(this.curSkin?.Auto_fight, false);
        for (const event of [EVT_ACHIEVE_PROGRESS, EVT_ACHIEVE_GOT]) this.listen(Observer, event, this.updateScoreGift);
        this.listen(Observer, EVT_CLIMB_FLOOR, this.UpdMapName);
        // The player's new score may make him the best, whose title is seen on the floor.
        this.listen(VQAchObserver, this.windows.goals(), this.askForBest);
        this.askForBest();
        this.listen(Observer, EVT_RELOGIN, () => this.SimpleClose());
        this.listen(Observer, EVT_CLIMB_FIGHT_TIME, this.updTimer);
        VQTimerMgr.Ins.Register(this.OnTimerUpdateCD, this, 1000);
        this.untilHidden(() => {
            this.ClearTimer();
            WndConfirm.Ins.withdraw(this);
        });
        this.onPlay();
        // A newcomer isn't told anywhere else how to climb.
        if (!AchieveMgr.Ins.GetTotalVal(this.windows.goals())) UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.howToClimb);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            { canskipReport, skipReport } = DxtMgr.Ins;
        this.updateScoreGift();
        this.UpdMapName();
        this.SetBattle();
        ui.ShowCtrl(skin?.tg_g1, canskipReport);
        ui.SetSelected(skin?.auto_time1, skipReport);
        this.OnTimerUpdateCD();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        UIMgr.Ins.CloseWindow(WND.climbingFloorAwards);
        DxtMapMonsMgr.Ins.SetkAuto(false);
        // A player on his way to another map has left the floor already, or stands on one of the other run.
        const { curmapId } = DxtMgr.Ins;
        if (curmapId && DxtMgr.Ins.CheckEtype(curmapId) === this.run) BattleMgr.Ins.BackToNorMap();
    }

    /** A battle has begun or ended. */
    SetBattle(): void {
        this.setCurState(BattleMgr.Ins.InUIBtlStatus() ? 'battle' : 'all');
    }

    /** The column at the left makes room for the unfolded chat. */
    onPlay(_key = 0): void {
        const { open_c, shouqi_c } = this.curSkin ?? {},
            isCovered = ChatBar.Ins.isUnfolded();
        ui.StopTweenG(isCovered ? open_c : shouqi_c);
        ui.PlayTweenG(isCovered ? shouqi_c : open_c);
    }

    private UpdMapName(): void {
        ui.SetText(this.curSkin?.map_name, s_map.Ins.Query(DxtMgr.Ins.curmapId)?.name ?? '');
    }

    private askForBest(): void {
        MsgVX2.AskRankBestPlayer(this.run).send();
    }

    private OpenDxtAwardWnd(): void {
        UIMgr.Ins.OpenWindow(this.windows.goalList);
    }

    // The time

    private ClearTimer(): void {
        VQTimerMgr.Ins.UnRegister(this.OnTimerUpdateCD, this);
        VQTimerMgr.Ins.UnRegister(this.updAutoFight, this);
    }

    private OnTimerUpdateCD(): void {
        const skin = this.curSkin,
            // A player who has slept here past midnight stands on a floor of yesterday.
            left = DxtMgr.Ins.isShown(this.run) ? DxtMgr.Ins.getDxtLftTime(this.run) : 0,
            pause = DxtMgr.Ins.CoolingIntervale;
        if (left > 0) {
            if (left * 1000 <= ACT_COUNT_DOWN_TIME) WndCountDownAni.Ins.openFor(left * 1000, skin?.sub_g);
            ui.SetText(skin?.map_coor, clockText(left));
        } else if (VQTimerMgr.Ins.IsHasRegister(this.OnTimerUpdateCD, this)) {
            this.ClearTimer();
            ui.SetStr(skin?.map_coor, TEXT.seasonOver);
            ui.callWndFn(this.windows.over, 'OpnByUid');
        }
        ui.ShowCtrl(skin?.battle_time_g, pause > 0);
        ui.SetStr(skin?.time_left, TEXT.climbFightCooldown, pause);
    }

    // Automatic challenges

    private OnBtnAuto(): void {
        const isOn = !!this.curSkin?.Auto_fight.selected,
            isReady = DxtMgr.Ins.CoolingIntervale <= 0;
        if (isOn && !isReady) {
            ui.refuse(TEXT.fightCoolingDown);
            this.updTimer();
        }
        DxtMapMonsMgr.Ins.SetkAuto(isOn && isReady);
    }

    /** A challenge has switched them off: they go on after the pause. */
    private updTimer(): void {
        if (!VQTimerMgr.Ins.IsHasRegister(this.updAutoFight, this)) VQTimerMgr.Ins.Register(this.updAutoFight, this, 1000);
    }

    private updAutoFight(): void {
        const isOn = !!this.curSkin?.Auto_fight.selected;
        // A challenge would keep a player here who is asked whether he wants to leave.
        if (isOn && (DxtMgr.Ins.CoolingIntervale > 0 || WndConfirm.Ins.asks(this))) return;
        if (isOn) DxtMapMonsMgr.Ins.SetkAuto(true);
        VQTimerMgr.Ins.UnRegister(this.updAutoFight, this);
    }

    // The gift for the score

    /** The first goal that can be claimed, else the next one. */
    private getShowItem(): s_achieve_item | undefined {
        const type = this.windows.goals(),
            category = s_achieve.Ins.Ach2Cate(type) ?? 0,
            id = type && (s_achieve.Ins.FirstCanGetEx(category, type) || s_achieve.Ins.FirstUnsatisfied(category, type));
        return id ? s_achieve.Ins.Query(id) : undefined;
    }

    private updateScoreGift(): void {
        const skin = this.curSkin,
            goal = this.getShowItem();
        ui.ShowCtrl(skin?.ach_round_g, !!goal);
        if (!skin || !goal) return;
        const score = AchieveMgr.Ins.GetTotalVal(goal.AchieveType),
            isReached = goal.CanGet(),
            gift = s_gift.Ins.QueryImm(goal.GiftID);
        ui.SetStr(skin.round_title, TEXT.goalClimbScore, goal.GoalVal);
        ui.SetStr(skin.round_pro0, TEXT.climbScoreProgress, score, goal.GoalVal);
        ui.SetTxtColor(skin.round_pro0, isReached ? PAPER_COLOR.green : PAPER_COLOR.red);
        ui.ShowCtrl(skin.round_flag, isReached);
        ui.ShowCtrl(skin.look, !isReached);
        if (isReached) UIEffect.AddEffectFront(skin.ani, CLAIMABLE);
        else UIEffect.DelSeqAni(skin.ani);
        for (let n = 0; n < ITEMS; n++) {
            const cell = partN(skin, 'round_item_g', n);
            ui.ShowCtrl(cell, !!gift[n]);
            if (gift[n]) MainCommon.SetItemById(cell, gift[n].itemtype, gift[n].item_data);
        }
    }

    private onGetRound(): void {
        const goal = this.getShowItem();
        if (!goal) ui.refuse(TEXT.allClimbAwardsClaimed);
        else if (!goal.CanGet()) this.OpenDxtAwardWnd();
        else claimGoal(goal);
    }

    // Leaving

    private OnBtnLeave(): void {
        if (BattleMgr.Ins.CheckInUnNorBattle()) return void ui.refuse(TEXT.battleRunning);
        if (DxtMgr.Ins.getDxtLftTime(this.run) <= 0) return this.leave();
        WndConfirm.Ins.openFor(ui.text(TEXT.askLeaveClimb), YES_NO, this, this.leave);
        DxtMapMonsMgr.Ins.SetkAuto(false);
        PlayerMainMgr.Ins.StopRun();
        // After a no the automatic challenges go on.
        this.updTimer();
    }

    private leave(): void {
        WndCountDownAni.Ins.stopCountDown();
        BattleMgr.Ins.BackToNorMap();
    }
}
