import { TouchEvent, Tween, type DisplayObject, type Event } from '#engine';
import { Ins, Observer, SceneMgr, SIZE_RULE, UIMgr, WND_EVT, type UISkinBase } from '#core';
import {
    ARROW_GUIDE,
    attachPointer,
    ATTR,
    CfgOpFunc,
    EVT_ACHIEVE_PROGRESS,
    EVT_GUIDE_SKIPPED,
    EVT_RELOGIN,
    canBeTapped,
    findControl,
    findShownSkin,
    isTapOn,
    JUMP,
    partN,
    s_guide2,
    TASK_TYPE,
    TaskObserver,
    ui,
    VQAttrObserver,
    windowsNamed,
    WND,
    WndBase,
    WndGetPet,
    WndGMUp,
    type s_guide2_item,
} from '#game';
import type { GuideArrowSkin } from '#types';

const TICK_MS = 30,
    BOB_MS = 500;
/** Each kind of arrow bobs toward its control: down, up, left, right. */
const BOBS: Record<number, { x: number } | { y: number } | undefined> = { 1: { y: 10 }, 2: { y: -10 }, 3: { x: -10 }, 4: { x: 10 } };

/** An arrow with a bubble on the control of the current step. It takes no taps: the player's own tap on the control moves it on. */
export class WndGuide2 extends WndBase<GuideArrowSkin> {
    static get Ins(): WndGuide2 {
        return Ins(WndGuide2);
    }
    // The arrow must outlast the change of tab that it leads to.
    static wnd = { id: WND.achievementGuide, skin: 'GuideArrowSkin', adapter: SIZE_RULE.none, stays: true };

    override readonly outlivesLogin = true;
    /** The current step, which runs ahead of the saved one. */
    private curId = 0;
    private ctrlGuided: DisplayObject | null = null;

    constructor() {
        super();
        Observer.addEventListener(EVT_RELOGIN, () => (this.curId = 0));
        Observer.addEventListener(EVT_GUIDE_SKIPPED, this.onSkipped, this);
        VQAttrObserver.addEventListener(ATTR.level, this.initShowCtrl, this);
        TaskObserver.addEventListener(TASK_TYPE.guided, this.initShowCtrl, this);
        Observer.addEventListener(EVT_ACHIEVE_PROGRESS, this.initShowCtrl, this);
    }

    private get step(): s_guide2_item | undefined {
        return s_guide2.Ins.query(this.curId);
    }

    /** Resumes the guide after a login. Returns false if it is over. */
    BegAchGuide(): boolean {
        if (s_guide2.Ins.isEnd(ARROW_GUIDE)) return false;
        this.curId = s_guide2.Ins.getNextId(ARROW_GUIDE);
        this.initShowCtrl();
        return true;
    }

    /** Whether the current step is due. */
    isShow(): boolean {
        return s_guide2.Ins.isShow(this.curId);
    }

    /** The player is back on the map, so a step that leads there is done. */
    onGuide2End(): void {
        const { step } = this;
        if (step?.skinClass === 'BattleSkin' && step.skinCtrl === 'btBattle' && this.isShow()) this.SimpleClose();
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(SceneMgr.Ins.Stage!, TouchEvent.TAP, this.onTap);
        this.listen(UIMgr.Ins, String(WND_EVT.shown), () => this.ctrlGuided || this.OnUpdateUI());
        this.listen(UIMgr.Ins, String(WND_EVT.closed), this.onWndClosed);
        this.every(TICK_MS, this.updPosInfo);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, step } = this;
        if (!skin) return;
        if (!step || !this.isShow()) return this.SimpleClose();
        const host = findShownSkin(step.skinClass),
            control = (this.ctrlGuided = host && findControl(host, step.skinCtrl));
        skin.touchChildren = false;
        if (host && !control) return this.SimpleClose();
        if (host) attachPointer(skin, host);
        this.updTweenInfo();
        this.updPosInfo();
        if (!control) return;
        skin.AddEffectFront('guide_ani_g5', 'yindao2');
        WndGMUp.Ins.checkGoUpGuideSwitch(control);
        WndGetPet.Ins.checkGuideMask(control);
        for (const id of windowsNamed(step.extraSkinID)) if (!UIMgr.Ins.IsWndOpn(id)) UIMgr.Ins.OpenWindow(id);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.ctrlGuided = null;
        this.updTweenInfo();
        this.onCurIdSkip(false);
    }

    private initShowCtrl(): void {
        if (!this.isShow()) this.SimpleClose();
        else if (!UIMgr.Ins.IsWndOpn(WND.achievementGuide)) CfgOpFunc(JUMP.achievementGuide);
    }

    private onTap(tap: TouchEvent): void {
        if (isTapOn(this.ctrlGuided, this.curSkin?.parent ?? null, tap)) this.advance();
    }

    private advance(): void {
        s_guide2.Ins.saveCurId(this.curId++);
        this.OnUpdateUI();
    }

    /** A step that follows another waits for its window to come back. */
    private onWndClosed({ data: id }: Event): void {
        if ((this.curSkin?.parent as UISkinBase | null)?.ID !== id) return;
        // The player has tapped the close button: the window closes before that tap arrives here.
        if (this.step?.skinCtrl === 'close') this.advance();
        else if (s_guide2.Ins.isPostTask(this.curId)) this.restartWindow();
        else this.SimpleClose();
    }

    /** What the player did there is lost with the window: its steps begin anew when it comes back. */
    private restartWindow(): void {
        const { step } = this;
        while (step && s_guide2.Ins.query(this.curId - 1)?.skinClass === step.skinClass) this.curId--;
        this.ctrlGuided = null;
    }

    private onSkipped(): void {
        this.onCurIdSkip(true);
        this.OnUpdateUI();
    }

    /** Goes on to the next step at which the guide resumes. @param force also away from the last of them */
    private onCurIdSkip(force: boolean): void {
        const steps = s_guide2.Ins,
            next = steps.getNextId(ARROW_GUIDE),
            last = steps.getMaxSaveId(ARROW_GUIDE) ?? 0;
        if (next > this.curId) this.curId = next;
        else if (this.curId > last || (force && this.curId === last)) this.curId = (steps.getMaxId(ARROW_GUIDE) ?? 0) + 1;
    }

    private updTweenInfo(): void {
        const step = this.ctrlGuided && this.step,
            chosen = step && (BOBS[step.ani_type] ? step.ani_type : 1);
        for (const kind of Object.keys(BOBS).map(Number)) {
            const bob: DisplayObject = partN(this.curSkin, 'guide_g', kind)!;
            Tween.removeAll(bob);
            ui.ShowCtrl(partN(this.curSkin, 'guide_ani_g', kind), kind === chosen);
            if (!step || kind !== chosen) continue;
            ui.SetText(partN(this.curSkin, 'txt', kind), step.desc);
            bob.x = bob.y = 0;
            Tween.get(bob, { loop: true })
                .to(BOBS[step.ani_type] ?? { y: -10 }, BOB_MS)
                .to({ x: 0, y: 0 }, BOB_MS);
        }
    }

    private updPosInfo(): void {
        const { curSkin: skin, step, ctrlGuided: control } = this;
        ui.ShowCtrl(skin?.marks, !!control && !!skin?.parent && canBeTapped(control, skin.parent));
        if (!skin?.parent || !step || !control) return;
        const { x, y } = ui.CalcStagePos(control, undefined, false, skin.parent);
        skin.arrows.x = x + step.x;
        skin.arrows.y = y + step.y;
        skin.guide_ani_g5.x = x + control.width / 2 + step.x2;
        skin.guide_ani_g5.y = y + control.height / 2 + step.y2;
    }
}
