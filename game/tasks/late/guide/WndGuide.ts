import { Tween, type DisplayObject, type TouchEvent } from '#engine';
import { getScreenHeight, getScreenWidth, Ins, SIZE_RULE, UIMgr, WND_EVT } from '#core';
import {
    faceHand,
    findControl,
    findShownSkin,
    passTap,
    s_guide,
    s_guide_item,
    ui,
    UIGuideEffect,
    WND,
    WndBase,
    WndMainAchieve,
} from '#game';
import type { StepGuideSkin } from '#types';

const FLIGHT = { leastMs: 100, msPerPoint: 1.5 };

/** A hand that flies from one fixed rectangle of the screen to the next, and passes each tap on to the step's control. */
export class WndGuide extends WndBase<StepGuideSkin> {
    static get Ins(): WndGuide {
        return Ins(WndGuide);
    }
    static wnd = { id: WND.stepGuide, skin: 'StepGuideSkin', adapter: SIZE_RULE.stage };

    /** The first is the current one. */
    private steps: s_guide_item[] = [];
    private ctrlGuided: DisplayObject | null = null;
    /** The hand has arrived, and waits for the step's window. */
    private isWaiting = false;

    BegGuide(id: number): void {
        const rows = s_guide.Ins.Query(id);
        if (!rows?.length) return;
        this.SimpleClose();
        this.steps = rows.map(row => new s_guide_item(row));
        UIMgr.Ins.OpenWindow(WND.stepGuide);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('respRt', this.onTap);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(UIMgr.Ins, String(WND_EVT.shown), () => this.isWaiting && this.seekControl());
        this.curSkin!.guide_image.x = getScreenWidth() / 2;
        this.curSkin!.guide_image.y = getScreenHeight() / 2;
        this.fly();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        UIGuideEffect.addHand(this.curSkin?.spr);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.steps = [];
        this.ctrlGuided = null;
        Tween.removeAll(this.curSkin!.guide_image);
        WndMainAchieve.Ins.OnUpdGuide();
    }

    private fly(): void {
        const {
            curSkin: skin,
            steps: [step],
        } = this;
        if (!skin || !step) return this.SimpleClose();
        const { guide_image: hand } = skin,
            to = { x: step.x + step.w / 2, y: step.y + step.h / 2 },
            ms = Math.max(FLIGHT.leastMs, Math.ceil(FLIGHT.msPerPoint * Math.hypot(to.x - hand.x, to.y - hand.y)));
        this.ctrlGuided = null;
        this.isWaiting = false;
        ui.ShowCtrl(skin.respRt, false);
        faceHand(skin.spr, to.x, to.y);
        Tween.get<DisplayObject>(hand, { override: true }).to(to, ms).call(this.seekControl, this);
    }

    private seekControl(): void {
        const skin = this.curSkin!,
            [step] = this.steps,
            host = findShownSkin(step.skinClass);
        this.isWaiting = !host;
        if (!host) return;
        this.ctrlGuided = findControl(host, step.skinCtrl);
        if (!this.ctrlGuided) return this.SimpleClose();
        skin.respRt.x = step.x;
        skin.respRt.y = step.y;
        skin.respRt.width = step.w;
        skin.respRt.height = step.h;
        skin.respRt.visible = true;
        skin.AddEffectFront('respRt', 'yindao2');
    }

    private onTap(tap: TouchEvent): void {
        if (this.ctrlGuided) passTap(this.ctrlGuided, tap);
        this.steps.shift();
        this.fly();
    }
}
