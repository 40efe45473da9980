import { clearTimeout, player, setTimeout, TouchEvent, type DisplayObject, type Event } from '#engine';
import { Observer, SceneMgr, UIMgr, WND_EVT, type UISkinBase } from '#core';
import {
    AchieveMgr,
    attachPointer,
    canBeTapped,
    EVT_ACHIEVE_PROGRESS,
    faceHand,
    findControl,
    findShownSkin,
    isTapOn,
    passTap,
    s_guide_item,
    ui,
    WndBase,
    WndMainAchieve,
    type Row,
} from '#game';
import type { GuidePointerSkin } from '#types';

/** Points a ms. */
const SPEED = 0.9;
/** The hand follows a control that has moved further than this. */
const SLACK = 2;

/** What a guide leads to: the type and the value of an achievement. */
type Goal = readonly [achieveType: number, value: number];
/** A step that leaves a window, or claims: these are all that is left to do once the goal is reached. */
const isWayBack = ({ skinClass, skinCtrl }: s_guide_item): boolean => skinCtrl === 'close' || skinClass === 'activityPanel';

/** A hand that leads from control to control through other windows, and locks nothing. Its skin lies inside the window that it points at. */
export class WndGuideBase extends WndBase<GuidePointerSkin> {
    private curGuideSet: s_guide_item[] = [];
    private curIndex = 0;
    private goal: Goal | undefined;
    private ctrlGuided: DisplayObject | null = null;
    /** Where the hand comes from, on the stage. */
    private clkX = 0;
    private clkY = 0;
    private IsMoving = false;
    /** Runs while a step's delay lasts. */
    private timerID = 0;

    private get step(): s_guide_item | undefined {
        return this.curGuideSet[this.curIndex];
    }

    /** Returns whether there are any steps. */
    protected begin(id: number, rows: Row[] | undefined, x: number, y: number, goal?: Goal): boolean {
        if (!rows?.length) return false;
        this.ClearCache();
        this.curGuideSet = rows.map(row => new s_guide_item(row));
        this.curIndex = 0;
        this.goal = goal;
        this.clkX = x;
        this.clkY = y;
        return UIMgr.Ins.OpenWindow(id);
    }

    ClearCache(): void {
        this.SimpleClose();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('respRt', this.GoToNext);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(SceneMgr.Ins.Stage!, TouchEvent.TAP, this.GoToNextS);
        this.listen(UIMgr.Ins, String(WND_EVT.shown), this.OnWndCreated);
        this.listen(UIMgr.Ins, String(WND_EVT.closed), this.OnWndClose);
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, this.onProgress);
        this.every(0, this.OnTimer);
        this.TryToMoveSpr();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.ClearTimer();
        this.curGuideSet = [];
        this.ctrlGuided = null;
        WndMainAchieve.Ins.OnUpdGuide();
    }

    override OnUnseen(): void {
        // If no tap has closed the window, its skin can't be loaded, and would be asked for again and again.
        if (player.touch.tap) WndMainAchieve.Ins.OnUpdGuide();
    }

    /** A tap on the hand. */
    private GoToNext(tap: TouchEvent): void {
        const control = this.ctrlGuided;
        if (!control?.stage) return;
        tap.stopPropagation();
        this.advance();
        passTap(control, tap);
    }

    /** The player was quicker than the hand, or the step only shows something. On the way to a goal, each step has to be done. */
    private GoToNextS(tap: TouchEvent): void {
        const control = this.ctrlGuided,
            host = this.curSkin?.parent ?? null,
            isShowing = !!control && !control.touchEnabled && !this.IsMoving && !this.goal;
        // Windows in front of the step's window are tapped away first.
        if (isTapOn(control, host, tap) || (isShowing && host?.contains(tap.target as DisplayObject))) this.advance();
    }

    private advance(): void {
        const from = this.curSkin!.g1.localToGlobal(0, 0);
        this.clkX = from.x;
        this.clkY = from.y;
        this.curIndex++;
        this.TryToMoveSpr();
    }

    /** The player has reached the goal by himself: doing it once more would only cost him. */
    private onProgress(): void {
        if (this.isReached && this.step && !isWayBack(this.step)) this.TryToMoveSpr();
    }

    private get isReached(): boolean {
        return !!this.goal && AchieveMgr.Ins.IsOk(...this.goal);
    }

    private TryToMoveSpr(): void {
        while (this.isReached && this.step && !(isWayBack(this.step) && findShownSkin(this.step.skinClass))) this.curIndex++;
        const { step } = this;
        if (!step) return this.SimpleClose();
        this.ClearTimer();
        this.ctrlGuided = null;
        ui.ShowCtrl(this.curSkin?.g1, false);
        if (step.delay) this.timerID = setTimeout(this.ChkWndOpn, this, step.delay);
        else this.ChkWndOpn();
    }

    private ClearTimer(): void {
        clearTimeout(this.timerID);
        this.timerID = 0;
    }

    private OnWndCreated(): void {
        if (!this.ctrlGuided && !this.timerID) this.ChkWndOpn();
    }

    private OnWndClose({ data: id }: Event): void {
        // A player who was quicker than the hand may still have a window to leave.
        if (this.isReached) this.TryToMoveSpr();
        else if ((this.curSkin?.parent as UISkinBase | null)?.ID === id) this.SimpleClose();
    }

    /** Goes to the step's window, if that shows. */
    private ChkWndOpn(): void {
        this.timerID = 0;
        const { step, curSkin: skin } = this,
            host = step && findShownSkin(step.skinClass);
        if (!skin || !host) return;
        this.ctrlGuided = findControl(host, step.skinCtrl);
        if (!this.ctrlGuided) return this.SimpleClose();
        attachPointer(skin, host);
        const { x, y } = skin.globalToLocal(this.clkX, this.clkY);
        skin.g1.x = x;
        skin.g1.y = y;
        ui.PlayTweenG(skin.anniu, true);
        this.MoveSprite();
    }

    private MoveSprite(): void {
        this.IsMoving = true;
        ui.ShowCtrl(this.curSkin?.respRt, false);
    }

    /** In the coordinates of the window that holds the hand. */
    private UpdDstPos(control: DisplayObject, step: s_guide_item): { x: number; y: number } {
        const { x, y } = ui.CalcStagePos(control, undefined, true, this.curSkin!.parent!);
        return { x: x + step.x, y: y + step.y };
    }

    private OnTimer(dt: number): void {
        const { step, curSkin: skin, ctrlGuided: control } = this;
        if (!skin || !step || !control) return;
        const { g1: hand } = skin,
            to = this.UpdDstPos(control, step),
            distance = Math.hypot(to.x - hand.x, to.y - hand.y),
            share = Math.min(1, (SPEED * dt) / (distance || 1));
        // The control may have gone, or another window may lie over it.
        hand.visible = canBeTapped(control, skin.parent!);
        if (!this.IsMoving && distance > SLACK) this.MoveSprite();
        if (!this.IsMoving) return;
        faceHand(hand, to.x + step.w / 2, to.y + step.h / 2, !!step.flip_x, !!step.flip_y);
        hand.x += share * (to.x - hand.x);
        hand.y += share * (to.y - hand.y);
        if (share === 1) this.OnFlyArrive(control);
    }

    private OnFlyArrive(control: DisplayObject): void {
        const skin = this.curSkin!;
        this.IsMoving = false;
        skin.touchChildren = control.touchEnabled;
        ui.ShowCtrl(skin.respRt, true);
        skin.AddEffectFront('respRt', 'yindao2');
    }
}
