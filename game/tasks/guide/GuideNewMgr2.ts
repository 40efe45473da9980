import { Timer, type Event, type Stage } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    EVT_ACHIEVE_PROGRESS,
    EVT_BATTLE_ROUND,
    EVT_GUIDE_ORDER_DONE,
    EVT_LOGIN,
    EVT_RELOGIN,
    GuideNewMgr,
    MsgML,
    PlayerMainMgr,
    ReconnetMgr,
    RUN_FOR,
    s_guide_new,
    SCREEN_WINDOWS,
    TASK_STATE,
    TASK_TYPE,
    TaskMgr,
    TaskObserver,
    ui,
    USER_DATA,
    UserDataMgr,
    VQTimerMgr,
    WND,
    WndMainAchieve,
    WndNewGuideTalk,
    type s_guide_new_item,
} from '#game';

const TICK_MS = 500,
    CLAIM_MS = 1000;
/** The steps before this one are the opening scene. It is offered by the first fight. */
const FIRST_FIGHT_ORDER = 4;
/** A player who has come as far as this order resumes right after it. */
const RESUME_AFTER = 7;
/** Orders after which the next one follows at once, and those after which the pointer takes over. */
const LEAD_ON = [1, 2, 5, 7],
    LEAD_TO_POINTER = [3, 6, 8, 9];

/** The talks and walks of a new player's guide, one after another. It also claims the guide's tasks. */
export class GuideNewMgr2 {
    static get Ins(): GuideNewMgr2 {
        return Ins(GuideNewMgr2);
    }

    /** The last step finished since the login; the server knows only of talks. */
    private localSaveOrder = 0;
    /** The step that waits for its turn. */
    private curItem: s_guide_new_item | null = null;
    private readonly timer = new Timer(TICK_MS);
    /** A claim awaits its answer: another one would meet the next task. */
    private isClaiming = false;

    constructor() {
        this.timer.addEventListener(Timer.TICK, this.onTick, this);
        Observer.addEventListener(EVT_LOGIN, () => this.timer.start());
        Observer.addEventListener(EVT_RELOGIN, this.onRelogin, this);
        Observer.addEventListener(EVT_BATTLE_ROUND, (e: Event) => e.data === 1 && this.checkGuide(FIRST_FIGHT_ORDER));
        Observer.addEventListener(EVT_GUIDE_ORDER_DONE, (e: Event) => this.finish(e.data));
        Observer.addEventListener(EVT_ACHIEVE_PROGRESS, this.watchTask, this);
        TaskObserver.addEventListener(TASK_TYPE.newPlayer, this.watchTask, this);
    }

    /** Called so that the instance exists, and listens, before the first login. */
    init(_stage: Stage): void {}

    /** The team stands still for the opening scene: a fight would cut its walk short. */
    get holdsTeam(): boolean {
        return (this.getTargetItem()?.order ?? Infinity) < FIRST_FIGHT_ORDER;
    }

    /** The next step; 0 once the guide is over. */
    getTargetOrder(): number {
        return TaskMgr.Ins.hasDoneGuideNew() ? 0 : (this.localSaveOrder || UserDataMgr.Ins.GetData(USER_DATA.lastTalk)) + 1;
    }

    getTargetItem(): s_guide_new_item | undefined {
        const order = this.getTargetOrder();
        return order ? s_guide_new.Ins.Query(order) : undefined;
    }

    checkCurrentGuide(): void {
        if (this.getTargetOrder() >= RESUME_AFTER) this.localSaveOrder = RESUME_AFTER;
        this.checkGuide(this.getTargetOrder());
    }

    /** Offers a step. @param force also one that is finished */
    checkGuide(order: number, force = false): void {
        if (!this.getTargetItem() || (!force && order < this.getTargetOrder())) return;
        this.curItem = s_guide_new.Ins.Query(order) ?? this.curItem;
    }

    private onRelogin(): void {
        this.localSaveOrder = 0;
        this.isClaiming = false;
        this.stop();
    }

    private stop(): void {
        this.timer.stop();
        this.curItem = null;
    }

    private onTick(): void {
        if (TaskMgr.Ins.hasDoneGuideNew()) return this.stop();
        const team = PlayerMainMgr.Ins;
        if (GuideNewMgr.Ins.Delay || !ui.checkAllowWins(SCREEN_WINDOWS) || team.IsHeroBusy()) return;
        // A step of the opening scene that got lost is taken again, or the team would stand for good.
        const step = this.curItem ?? (this.holdsTeam ? this.getTargetItem() : null);
        this.curItem = null;
        if (step?.is_speech) {
            if (this.getTargetOrder() > step.order) Observer.dispatchEvent(EVT_GUIDE_ORDER_DONE, step.order);
            else WndNewGuideTalk.Ins.OpenFor(step.order);
        } else if (step?.is_move && team.IsHeroOK()) team.RunToFor(step.move_x, step.move_y, RUN_FOR.guideOrder, step.order);
    }

    private finish(order: number): void {
        const step = s_guide_new.Ins.Query(order),
            wasHeld = this.holdsTeam;
        if (step && !step.is_move) UserDataMgr.Ins.SetData(USER_DATA.lastTalk, order);
        if (step) this.localSaveOrder = order;
        if (wasHeld && !this.holdsTeam) PlayerMainMgr.Ins.UpdateTick();
        if (LEAD_ON.includes(order)) this.checkGuide(order + 1);
        else if (LEAD_TO_POINTER.includes(order)) WndMainAchieve.Ins.startGuide();
    }

    private watchTask(): void {
        if (TaskMgr.Ins.hasDoneGuideNew()) VQTimerMgr.Ins.UnRegister(this.claimTask, this);
        else VQTimerMgr.Ins.Register(this.claimTask, this, CLAIM_MS);
    }

    private claimTask(): void {
        // The claim leads on to the next map, which must not begin behind the boss's loot.
        if (this.isClaiming || UIMgr.Ins.IsWndOpn(WND.battleResult)) return;
        const tasks = TaskMgr.Ins,
            task = tasks.hasDoneGuideNew() ? null : tasks.GetTaskData(TASK_TYPE.newPlayer);
        if (!task || tasks.getTaskState(task.id) !== TASK_STATE.claimable) return;
        this.isClaiming = MsgML.createGetTaskReward(TASK_TYPE.newPlayer).send();
        ReconnetMgr.Ins.whenAnswered(() => (this.isClaiming = false));
    }
}
