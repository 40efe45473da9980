import { Ins, Observer, TapMeaning, UIMgr } from '#core';
import {
    ACH_ACT_CFG,
    AchieveMgr,
    ATTR,
    AutoExpBattle,
    BaseItemRenderer,
    BattleMgr,
    canJump,
    CfgOpFunc,
    CHEST_DOT,
    CHOICE,
    claimGoal,
    DAILY_CATEGORY,
    DAILY_GOAL,
    dailyChests,
    dailyPrize,
    dailyTasksOf,
    EVT_ACHIEVE_PROGRESS,
    EVT_DAILY_TASKS,
    EVT_LIVENESS,
    EVT_LIVENESS_LEVEL,
    EXPBOSS_UPSTAR_COST,
    Flag,
    FLAG,
    getRingGift,
    goToRing,
    LIVENESS,
    LIVENESS_DOT,
    MainCommon,
    mostDailyPoints,
    ownAttr,
    partN,
    pointsOfTask,
    RING,
    RING_SYSTEMS,
    s_achieve,
    s_gift,
    s_sys_open_limit,
    SHEN_OPN_LEV,
    showSparkle,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
    WndBattleChatEx,
    WndSweepConfirm,
    type s_achieve_item,
} from '#game';
import { LivenessPanel } from '#late';
import type { ActivityTblSkin, DailyActivitySkin } from '#types';
import { TEXT } from '#texts';

const CHESTS = 7;
/** The first chests open by a tap, the others in the list of all. */
const TAPPABLE_CHESTS = 4;
/** Length of the bar that the chests stand on. */
const BAR_WIDTH = 480;
const CLAIM_MS = 1000;

/** The daily tasks, the chests that their points open, and the liveness track that the same points raise. */
export class WndAchAct extends WndBase<DailyActivitySkin> {
    static get Ins(): WndAchAct {
        return Ins(WndAchAct);
    }
    static wnd = { id: WND.dailyActivity, skin: 'daily_activitySkin', need_black: true };

    /** The tab: an achievement category. */
    private ach: number = DAILY_CATEGORY.tasks;
    private panel?: LivenessPanel;
    /** The automatic training buys stars, unless the player has unticked it. */
    private buysStars = true;

    get CurAch(): number {
        return this.ach;
    }

    set CurAch(tab: number) {
        this.ach = tab;
        if (tab === RING.monsters && !WndBattleChatEx.Ins.IsAutoExp) WndBattleChatEx.Ins.IsAutoMS = this.buysStars;
        this.showTab();
    }

    OpenFor(tab: number = DAILY_CATEGORY.tasks): void {
        this.CurAch = tab;
        UIMgr.Ins.OpenWindow(WND.dailyActivity);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        this.panel = new LivenessPanel(skin.track);
        ui.InitList(skin.list, [], AchTbl);
        this.AddRbtEvt('rbt53', this.onTab);
        this.AddEvt('receive', this.onReceive);
        this.AddEvt('One_key', this.onAutoBattle);
        this.AddEvt('au_challenge', this.onStars);
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.dailyTaskRulesTitle, TEXT.dailyTaskRules));
        this.AddEvt('award_item', () => ui.openFor(WND.dailyChestList));
        this.AddEvt('god_liveness', () => ui.openFor(WND.liveness, LIVENESS.god));
        this.AddClickCTEvt('one_award', this.onClaimAll, this, CLAIM_MS);
        for (let k = 1; k <= TAPPABLE_CHESTS; k++)
            this.AddEvtObj(partN(skin, 'award', k), () => ui.openFor(WND.dailyChest, DAILY_CATEGORY.chests, k));
    }

    override OnInit(): void {
        super.OnInit();
        this.panel?.reset();
        const skin = this.curSkin!;
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
        for (const event of [EVT_DAILY_TASKS, EVT_ACHIEVE_PROGRESS]) this.listen(Observer, event, this.showGoals);
        this.listen(Observer, EVT_LIVENESS, () => this.panel?.show(LIVENESS.daily));
        this.listen(Observer, EVT_LIVENESS_LEVEL, e => this.panel?.celebrate(e.data, 'sj_end'));
        this.bindDot(skin.track.flag, FLAG.activeSys, () => Flag.Get(FLAG.activeSys, LIVENESS.daily, LIVENESS_DOT.levelUp));
        this.bindDot(skin.god_flag, FLAG.activeSys, () => Flag.Get(FLAG.activeSys, LIVENESS.god, LIVENESS_DOT.levelUp));
        const dots = [
            [skin.rbt53.flag, [CHEST_DOT, DAILY_CATEGORY.tasks]],
            [skin.rbt54.flag, [DAILY_CATEGORY.growth]],
            [skin.rbt23.flag, [RING.teamCopies]],
            [skin.rbt20.flag, [RING.monsters]],
            [skin.award_flag, [CHEST_DOT]],
        ] as const;
        for (const [dot, keys] of dots) this.bindDot(dot, FLAG.achAct, () => keys.some(key => Flag.Get(FLAG.achAct, key)));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        for (const ring of [RING.teamCopies, RING.monsters]) {
            const tab = partN(this.curSkin, 'rbt', ring),
                system = RING_SYSTEMS[ring]!;
            ui.showInLayout(tab, s_sys_open_limit.Ins.checkPreview(system));
            ui.toggleAbleShow(tab, s_sys_open_limit.Ins.checkOpen(system), () => MainCommon.requireSystem(system));
        }
        ui.ShowCtrl(this.curSkin?.god_track, MainCommon.CheckOpen(SHEN_OPN_LEV));
        this.panel?.show(LIVENESS.daily);
        this.showGoals();
        this.followAutoBattle();
    }

    private showGoals(): void {
        this.panel?.showRetrieval();
        this.showTab();
        this.updGet();
    }

    private onTab(): void {
        this.CurAch = Number(this.curSkin?.rbt53.group?.selectedValue);
    }

    private showTab(): void {
        const skin = this.curSkin,
            isRing = !!RING_SYSTEMS[this.ach];
        if (!skin) return;
        ui.SetSelectionVal(skin.rbt53, this.ach);
        ui.ShowCtrl(skin.G1, !isRing);
        ui.ShowCtrl(skin.G3, isRing);
        if (isRing) return this.setG3(skin);
        const tasks = dailyTasksOf(this.ach);
        ui.SetListData(skin.list, tasks, this.ach);
        ui.ShowCtrl(skin.none, !tasks.length);
        const canClaim = tasks.some(task => task.CanGet());
        ui.ShowCtrl(skin.one_award_flag, canClaim);
        ui.toggleAbleShow(skin.one_award, canClaim, TEXT.noTaskAwardToClaim);
    }

    private onClaimAll(): void {
        for (const task of dailyTasksOf(this.ach)) claimGoal(task, { inOrder: false, bag: false });
    }

    private updGet(): void {
        const skin = this.curSkin;
        if (!skin) return;
        const chests = dailyChests(),
            points = AchieveMgr.Ins.GetTotalVal(DAILY_GOAL.points),
            most = mostDailyPoints();
        for (let k = 1; k <= CHESTS; k++) {
            const chest = chests.at(k - 1),
                place = partN(skin, 'chest', k);
            ui.ShowCtrl(place, !!chest);
            showSparkle(partN(skin, 'awardini', k), !!chest?.CanGet(), 'ui_baoxiang');
            if (!chest) continue;
            ui.SetX(place, (BAR_WIDTH * chest.GoalVal) / most - ui.GetWidth(place) / 2);
            ui.SetText(partN(skin, 'awardtxt', k), chest.GoalVal);
            ui.SetImg(partN(skin, 'award', k), chestImage(k, chest));
        }
        ui.fillBar(skin.get_award, Math.min(points, most), most);
        ui.SetText(skin.num, points);
        ui.SetStr(skin.maxNum, TEXT.livenessMaximum, most);
        MainCommon.SetItemById(skin.award_item, ...dailyPrize(), { effect: true });
        ui.ShowCtrl(
            skin.lock,
            chests.every(chest => chest.IsDone()),
        );
    }

    // The tabs with one goal

    private setG3(skin: DailyActivitySkin): void {
        const { ach: ring } = this,
            { IsAutoExp, IsAutoMS } = WndBattleChatEx.Ins,
            isMonsters = ring === RING.monsters,
            canGet = s_achieve.Ins.CanGet(ring),
            isDone = s_achieve.Ins.IsDone(ring),
            // The automatic fight stops the stage's own, and needs the map's monsters in their place.
            isHunting = isMonsters && !canGet && !isDone && ui.isBuilt(WND.experienceBoss);
        ui.SetImg(skin.bg_3, ACH_ACT_CFG[ring]!.bg);
        ui.SetStr(skin.title_3, ACH_ACT_CFG[ring]!.desc);
        ui.SetBtnText(
            skin.receive,
            ui.text(isDone ? TEXT.claimedToday : canGet ? TEXT.claimDailyTaskAward : isMonsters ? TEXT.goTraining : TEXT.goFormTeam),
        );
        ui.SetEnable(skin.receive, !isDone && !(isHunting && IsAutoExp));
        ui.ShowCtrl(skin.receive_flag, canGet);
        ui.ShowCtrl(skin.au_challenge, isHunting);
        ui.SetSelected(skin.au_challenge, IsAutoMS);
        ui.showInLayout(skin.One_key, isHunting);
        ui.SetBtnText(skin.One_key, ui.text(IsAutoExp ? TEXT.stopAutoTraining : TEXT.startAutoTraining));
        const goal = s_achieve.Ins.CacheNew(s_achieve.Ins.QueryForActive(ring)[0]);
        if (!goal) return;
        const gift = getRingGift(ring, goal.GiftID, ownAttr(ATTR.ringGiftGrade));
        ui.SetStr(skin.desc_3, goal.DescInfoID);
        ui.SetPrgInfo(skin.pro3, Math.min(goal.NewFormatPrg(), goal.GoalVal), goal.GoalVal);
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(gift), skin, 'g3_item', '', 0);
    }

    private onReceive(): void {
        const { ach: ring } = this;
        if (s_achieve.Ins.CanGet(ring)) return void claimGoal(s_achieve.Ins.Query(s_achieve.Ins.GetFirstId(ring)));
        if (s_achieve.Ins.IsDone(ring)) return;
        if (goToRing(ring)) this.SimpleClose();
    }

    private onAutoBattle(): void {
        const stage = WndBattleChatEx.Ins;
        if (stage.IsAutoExp) {
            stage.stopHunt();
            return this.showTab();
        }
        // A double tap that stops it doesn't begin it anew.
        if (!TapMeaning.Ins.accept('run')) return;
        if (stage.IsAutoMS) this.askForStars(() => this.beginAutoBattle());
        else this.beginAutoBattle();
    }

    /** While the automatic training runs, a tick pays from the next boss on. */
    private onStars(): void {
        const box = this.curSkin?.au_challenge,
            isOn = ui.IsSelected(box),
            set = (buys: boolean) => {
                WndBattleChatEx.Ins.IsAutoMS = this.buysStars = buys;
                ui.SetSelected(box, buys);
            };
        if (!isOn || !WndBattleChatEx.Ins.IsAutoExp) return set(isOn);
        ui.SetSelected(box, false);
        this.askForStars(() => set(true));
    }

    private askForStars(act: () => void): void {
        WndSweepConfirm.Ins.askOrAct(ui.text(TEXT.askAutoTrainingStars, EXPBOSS_UPSTAR_COST), CHOICE.autoTrainingStars, act);
    }

    private beginAutoBattle(): void {
        const stage = WndBattleChatEx.Ins;
        // A player who climbs or fights elsewhere must leave by himself first.
        if (!BattleMgr.Ins.isNormalMap && !BattleMgr.Ins.canReqActivityBattle(true)) return;
        stage.IsAutoExp = true;
        stage.showStopExpBattle();
        this.followAutoBattle();
        // The bosses stand on the stage, which the city may cover.
        UIMgr.Ins.CloseAllWindow();
        // The tabs of the bar lie under the button.
        ui.dropSecondTap();
        BattleMgr.Ins.BackToNorMap();
    }

    private followAutoBattle(): void {
        if (WndBattleChatEx.Ins.IsAutoExp && !s_achieve.Ins.isFinishLast(RING.monsters)) AutoExpBattle.Ins.BegToLsn();
        else AutoExpBattle.Ins.EndLsn();
    }
}

/** A chest by its place from 1: shut, ready or emptied. */
export const chestImage = (place: number, chest: s_achieve_item): string => `bx${place}_${chest.IsDone() ? 3 : chest.CanGet() ? 2 : 1}_png`;

class AchTbl extends BaseItemRenderer<ActivityTblSkin, s_achieve_item> {
    static skin = 'Activity_tblSkin';

    override OnCreateTbl(): void {
        ui.AddClickCTEvt(this.parts.join, this.onJoin, this, CLAIM_MS);
    }

    override OnDataChg(): void {
        const { parts, data: task } = this,
            canGet = task.CanGet(),
            isDone = task.IsDone();
        ui.SetImg(parts.activity_info, `achieve_${task.AchieveType}_png`);
        ui.SetStr(parts.activity_txt, task.DescInfoID);
        ui.SetStr(parts.activity_award, TEXT.livenessPointsGain, pointsOfTask(task));
        ui.SetPrgCustomText(parts.get_award, Math.min(task.NewFormatPrg(), task.GoalVal), task.GoalVal, task.FormatPrg());
        MainCommon.ShowGiftAuto(task.GiftArr, parts, 'item');
        parts.join.skinName = canGet ? 'ButtonSmallSkin' : 'ButtonSmallJadeSkin';
        ui.SetBtnText(parts.join, ui.text(canGet ? TEXT.claimAchievementAward : canJump(task.GoId) ? TEXT.goToTask : TEXT.goalNotReached));
        ui.SetEnable(parts.join, canGet || canJump(task.GoId));
        ui.ShowCtrl(parts.join, !isDone);
        ui.ShowCtrl(parts.flag, canGet);
        ui.ShowCtrl(parts.finish, isDone);
    }

    private onJoin(): void {
        const { data: task } = this;
        if (task.IsDone() || claimGoal(task, { inOrder: false, bag: false }) || !task.GoId) return;
        UIMgr.Ins.CloseWindow(WND.dailyActivity);
        CfgOpFunc(task.GoId);
    }
}
