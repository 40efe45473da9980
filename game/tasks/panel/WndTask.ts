import { Ins, Observer, UIMgr } from '#core';
import {
    AchieveMgr,
    ACT_TYPE,
    ATTR,
    BattleMgr,
    canPlayRing,
    canRankUp,
    isHeldByRank,
    CheckClickDT,
    checkTaskLevel,
    claimGoal,
    EVT_ACHIEVE_PROGRESS,
    EVT_MAP,
    EVT_MAP_MONSTERS,
    EVT_TASK_GO_NEW,
    EVT_TASK_PANEL,
    EVT_TASK_REMINDER,
    FLAG,
    getRingOpenLev,
    goToRing,
    goToTask,
    GuideNewMgr,
    JUMP,
    MainCommon,
    MapMonsMgr,
    NAV_PAGE,
    partN,
    PlayerMainMgr,
    RING,
    s_achieve,
    s_map,
    s_task,
    s_task_new,
    showSparkle,
    TASK_GOAL,
    TASK_STATE,
    SoundMgr,
    TASK_INCOMPLETE_SOUND_TAG,
    TASK_TYPE,
    TaskMgr,
    TaskObserver,
    ui,
    UISubBase,
    VQAttrObserver,
    VQTimerMgr,
    WND,
    WndBattleChatEx,
    WndGuideAward,
    WndMainAchieve,
    type s_task_item,
    type s_task_new_item,
    showTeamAwardBadge,
} from '#game';
import type { BattleActSkin, TaskPanelSkin } from '#types';
import { TEXT } from '#texts';

/** Bits of `open`. */
const EXPANDED = 1,
    FOLDED_BY_BATTLE = 2;
const WALK_MS = 5000;
/** Maps that need the whole screen. */
const BARE_MAPS: (number | undefined)[] = [ACT_TYPE.guildMap, ACT_TYPE.treasureMap, ACT_TYPE.climbing, ACT_TYPE.circleBoss];
const RING_ROWS = [
    { row: 2, ring: RING.teamCopies, title: TEXT.teamTaskTitle, aim: TEXT.passTeamCopy },
    { row: 3, ring: RING.monsters, title: TEXT.ringTaskTitle, aim: TEXT.beatMapMonsters },
];
const MAP_MONSTERS = 5;
const BIOGRAPHY_ROWS = 2;

/** The main screen's task panel: the guide's task for a new player, later the main line and the rings. It folds during battles. */
export class WndTask extends UISubBase<BattleActSkin> {
    static get Ins(): WndTask {
        return Ins(WndTask);
    }

    /** Where the guide's task is done. */
    CurNewItem: s_task_new_item | null = null;
    private open = EXPANDED;
    private isInBattle = false;

    get isOpen(): boolean {
        return (this.open & EXPANDED) !== 0;
    }

    private get parts(): TaskPanelSkin | undefined {
        return this.curSkin?.tasks;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const { parts } = this;
        this.AddEvtObj(parts?.mainG, this.onMain);
        this.AddEvtObj(parts?.task_stop, this.onTaskAni);
        ui.AddClickCTEvt(parts?.new_go, this.onGoNew, this);
        for (let i = 0; i < BIOGRAPHY_ROWS; i++) this.AddEvtObj(partN(parts, 'guide', i + 1), () => this.onGuide(i));
        for (const { row, ring } of RING_ROWS) this.AddEvtObj(partN(parts, 'daily_G', row), () => this.onRing(ring));
        this.AddEvtObj(parts?.collect, this.onTaskAniEnd, this, 'complete');
        ui.PlayTweenG(parts?.tweenGroup);
        this.isInBattle = false;
        this.setOpen(EXPANDED);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(TaskObserver, TASK_TYPE.newPlayer, this.OnUpdateUI);
        for (const type of [TASK_TYPE.main, TASK_TYPE.biography]) this.listen(TaskObserver, type, this.showMain);
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, this.showProgress);
        this.listen(Observer, EVT_TASK_GO_NEW, this.onGoNew);
        for (const id of [ATTR.level, ATTR.roleRank]) this.listen(VQAttrObserver, id, this.showMain);
        this.listen(Observer, EVT_MAP, this.OnUpdateUI);
        this.listen(Observer, EVT_MAP_MONSTERS, this.showRing);
        this.listen(Observer, EVT_TASK_REMINDER, () => {
            ui.PlayTweenG(this.parts?.tweenGroup);
            SoundMgr.Ins.playEffect(TASK_INCOMPLETE_SOUND_TAG);
        });
        this.listenFlag(FLAG.ringTask, this.showRing);
        this.listenFlag(FLAG.copyTeam, this.showDouble);
        if (!TaskMgr.Ins.hasDoneGuideNew()) GuideNewMgr.Ins.OnEnterMap();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const isBare = BARE_MAPS.includes(BattleMgr.Ins.GetCurMapData()?.activity_type);
        ui.ShowCtrl(this.curSkin?.tasks, !(isBare && TaskMgr.Ins.hasDoneGuideNew()));
        this.stopWalking();
        this.showNew();
        this.showProgress();
        this.showDouble();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.stopWalking();
    }

    private showProgress(): void {
        this.showMain();
        this.showRing();
    }

    // The new player's tasks

    /** Claims the guide's task if it is finished. */
    OnGetNew(delay = 200): boolean {
        const task = TaskMgr.Ins.GetTaskData(TASK_TYPE.newPlayer);
        if (!task?.IsDone()) return false;
        if (task.gift_id) {
            this.stopWalking();
            WndGuideAward.Ins.OpenFor(task.id, delay);
        } else TaskMgr.Ins.reqGet(task);
        return true;
    }

    /** Empty: the guide never runs to a figure, since entering its map is enough. */
    GoPos(): void {}

    private showNew(): void {
        const { parts } = this,
            task = TaskMgr.Ins.hasDoneGuideNew() ? null : TaskMgr.Ins.GetTaskData(TASK_TYPE.newPlayer);
        ui.showInLayout(parts?.newG, !!task);
        showSparkle(parts?.new_ani, !!task);
        if (!parts || !task) return;
        const done = task.task_order - (TaskMgr.Ins.getTaskState(task.id) === TASK_STATE.claimable ? 0 : 1),
            total = s_task.Ins.QueryByChapater(task.task_type, task.chapter).length;
        ui.SetText(parts.new_chapter, task.chapter_name);
        ui.SetText(parts.new_describe, task.title);
        ui.SetText(parts.new_aim, task.done_desc);
        ui.SetPrgCustomText(parts.prg, done, total, `${Math.floor((100 * done) / total)}%`);
        this.keepWalking();
        this.onGoNew();
    }

    private keepWalking(): void {
        VQTimerMgr.Ins.Register(this.onTickGo, this, WALK_MS);
    }

    private stopWalking(): void {
        VQTimerMgr.Ins.UnRegister(this.onTickGo, this);
    }

    private onTickGo(): void {
        const hero = PlayerMainMgr.Ins;
        if (this.parts && CheckClickDT(this.parts.new_go, 500) && hero.IsHeroOK() && !hero.IsHeroBusy()) this.onGoNew();
    }

    private onGoNew(): void {
        if (BattleMgr.Ins.CheckInUnNorBattle() || this.checkNewLast()) return;
        const task = TaskMgr.Ins.GetTaskData(TASK_TYPE.newPlayer),
            place = task && s_task_new.Ins.Query(task.chapter, task.task_order);
        if (!place) return;
        this.keepWalking();
        this.CurNewItem = place;
        const mapId = TaskMgr.Ins.GetGuideMap(place.chapter),
            map = s_map.Ins.Query(mapId);
        if (!map) console.log(`can not find map:${mapId}`);
        else if (map.id === BattleMgr.Ins.GetCurMapData()?.id || !BattleMgr.Ins.TryEnterMap(map)) this.GoPos();
    }

    /** The guide's last task leads to the first stage. @returns whether the player was sent there */
    private checkNewLast(): boolean {
        const tasks = TaskMgr.Ins,
            task = tasks.GetTaskData(TASK_TYPE.newPlayer);
        if (!task || tasks.hasDoneGuideNew() || !s_task.Ins.IsLastTask(task.task_type, task.chapter, task.task_order)) return false;
        this.CurNewItem = null;
        const map = s_map.Ins.Query(task.ach_val1);
        if (BattleMgr.Ins.GetCurMapData()?.id === task.ach_val1) {
            tasks.reqGet(task);
            return false;
        }
        if (!map || UIMgr.Ins.IsWndVisible(WND.guideEnd)) return false;
        ui.openFor(WND.guideEnd, map);
        WndBattleChatEx.Ins.setAutoBoss(true);
        tasks.hasLocalDoneNew = true;
        BattleMgr.Ins.OnSpdRateUpd();
        GuideNewMgr.Ins.clearNPCs();
        return true;
    }

    // The main line, and after it the biography

    private showMain(): void {
        const { parts } = this;
        if (!parts) return;
        const isGuideDone = TaskMgr.Ins.hasDoneGuideNew(),
            task = isGuideDone ? TaskMgr.Ins.GetTaskData(TASK_TYPE.main) : null,
            others = isGuideDone && !task ? biographyTasks() : [];
        ui.showInLayout(parts.mainG, !!task);
        ui.SetText(parts.main_describe, task?.GetDesc()[0] ?? task?.title ?? '');
        const aim = task?.IsDone() ? TEXT.taskDoneTapToClaim : isHeldBack(task) ? TEXT.levelLimitPromoteFirst : 0;
        ui.SetText(parts.main_aim, aim ? ui.text(aim) : (task?.done_desc ?? ''));
        ui.ShowCtrl(parts.main_finished_flag, !!task?.IsDone());
        showSparkle(parts.main_ani, !!task?.IsDone());
        ui.showInLayout(parts.guideG, others.length > 0);
        for (let i = 1; i <= BIOGRAPHY_ROWS; i++) {
            const other = others[i - 1];
            ui.showInLayout(partN(parts, 'guide', i), !!other);
            if (!other) continue;
            ui.SetText(partN(parts, 'guide_describe', i), other.title);
            ui.SetText(partN(parts, 'guide_aim', i), other.IsDone() ? ui.text(TEXT.taskDoneTapToClaim) : other.done_desc);
            ui.ShowCtrl(partN(parts, 'guide_finished_flag', i), other.IsDone());
        }
    }

    private onMain(): void {
        const task = TaskMgr.Ins.GetTaskData(TASK_TYPE.main);
        if (task?.IsDone()) WndGuideAward.Ins.OpenFor(task.id);
        else if (isHeldBack(task)) ui.openFor(WND.roleRankUp);
        else if (task) goToTask(task);
    }

    private onGuide(index: number): void {
        const task = biographyTasks()[index];
        if (!task || !checkTaskLevel(task)) return;
        if (AchieveMgr.Ins.IsOk(task.ach_id1, task.ach_val1)) ui.openFor(WND.navigation, NAV_PAGE.chapterTasks);
        else goToTask(task);
    }

    // Rings

    private showRing(): void {
        const { parts } = this;
        if (!parts) return;
        const goals = s_achieve.Ins;
        let isAnyShown = false;
        for (const { row, ring, title, aim } of RING_ROWS) {
            const isDue = TaskMgr.Ins.hasDoneGuideNew() && !goals.IsDone(ring) && MainCommon.CheckOpen(getRingOpenLev(ring)),
                isShown = isDue && (canPlayRing(ring) || goals.CanGet(ring)),
                canGet = isShown && goals.CanGet(ring);
            ui.showInLayout(partN(parts, 'daily_G', row), isShown);
            showSparkle(partN(parts, 'daily_ani', row), canGet, 'kuang_renwu1');
            if (!isShown) continue;
            isAnyShown = true;
            ui.SetTextFlow(partN(parts, 'daily_title', row), ui.text(title, goals.GetFirstPrg(ring)));
            ui.SetStr(partN(parts, 'daily_aim', row), aim);
            ui.SetText(
                partN(parts, 'daily_tips', row),
                ring === RING.monsters ? ui.text(TEXT.monstersBeaten, MapMonsMgr.Ins.GetMonsNum(), MAP_MONSTERS) : ui.text(TEXT.teamNeeded),
            );
            ui.ShowCtrl(partN(parts, 'daily_finished_flag', row), canGet);
        }
        ui.showInLayout(parts.dailyG, isAnyShown);
    }

    private showDouble(): void {
        showTeamAwardBadge(this.parts?.daily_flag);
    }

    private onRing(ring: number): void {
        const goals = s_achieve.Ins;
        if (goals.CanGet(ring)) claimGoal(goals.Query(goals.GetFirstId(ring)), { inOrder: false });
        else if (!goals.IsDone(ring)) goToRing(ring);
    }

    // Folding

    /** A battle folds the panel, and its end opens it again unless the player has folded or opened it himself. */
    SetBattle(isShown: boolean): void {
        if (isShown === this.isInBattle) return;
        this.isInBattle = isShown;
        if (isShown) WndMainAchieve.Ins.OnEnterBattle();
        else WndMainAchieve.Ins.OnEndBattle();
        if (isShown && this.isOpen) this.DoTaskAni(FOLDED_BY_BATTLE);
        else if (!isShown && this.open & FOLDED_BY_BATTLE) this.DoTaskAni(EXPANDED);
    }

    private onTaskAni(): void {
        this.DoTaskAni(this.isOpen ? 0 : EXPANDED);
    }

    /** The state changes at once, so that a short battle can't overtake the tween. */
    private DoTaskAni(open: number): void {
        const { parts } = this;
        this.setOpen(open);
        ui.ShowCtrl(parts?.task, true);
        ui.StopTweenG(this.isOpen ? parts?.collect : parts?.open);
        ui.PlayTweenG(this.isOpen ? parts?.open : parts?.collect);
    }

    private onTaskAniEnd(): void {
        ui.ShowCtrl(this.parts?.task, this.isOpen);
    }

    private setOpen(open: number): void {
        if (open !== this.open) Observer.dispatchEvent(EVT_TASK_PANEL);
        this.open = open;
        ui.SetTouchChildEnabled(this.parts?.task, this.isOpen);
        ui.SetBtnImg(this.parts?.task_stop, this.isOpen ? 'arrow_left_png' : 'arrow_png');
    }
}

/** The level stands still until the player takes his next rank. While that rank still wants something, as bosses, other tasks go on. */
const isHeldBack = (task: s_task_item | null | undefined) =>
    task?.ach_id1 !== TASK_GOAL.roleRank && (task?.GoId === JUMP.taskLevels ? isHeldByRank() : canRankUp());

function biographyTasks(): s_task_item[] {
    return TaskMgr.Ins.GetTaskDataEx(TASK_TYPE.biography) ?? s_task.Ins.GetInitArr(TASK_TYPE.biography);
}
