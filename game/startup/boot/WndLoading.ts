import { getTimer, ResourceEvent, resources, Timer, type DisplayObject, type ProgressBar } from '#engine';
import { AnimationFactory, EFFECT_POS, gLoaderCfg, Ins, SIZE_RULE, UIEffect, UIMgr } from '#core';
import {
    OK_ONLY,
    RandomNumBoth,
    RES_LOADING_TIP_CFG,
    ResLoadMgr,
    ui,
    vqToRaviLocTargetEvent,
    WND,
    WndChoiceServerBase,
    WndConfirm,
} from '#game';
import type { LoadingResSkin } from '#types';
import { TEXT } from '#texts';

const STEP_DT = 16,
    FILL_STEPS = 30,
    SWEEP_DT = 1000;
/** What runs along the bar, and what rides on the thin one below it. */
const RUNNER = 'pig_run',
    SPARK = 'jindu';

/** Shows how far a set of resources has come, and tells when it is there. */
export class WndLoading extends WndChoiceServerBase<LoadingResSkin> {
    static get Ins(): WndLoading {
        return Ins(WndLoading);
    }
    static wnd = { id: WND.loading, skin: 'Loading_resSkin', stays: true, adapter: SIZE_RULE.stage };

    private groupName = '';
    private onSuccess: (() => void) | null = null;
    private onFailure: (() => void) | null = null;
    private context: unknown = null;
    private autoClose = true;
    private showRecharge = false;
    /** Tips that were not shown yet. */
    private readonly tips: number[] = [];
    private prgExtVal = 0;
    /** Where the bar stood when files were last asked for again. */
    private valueAtRetry = -1;
    private readonly timerEff = new Timer(STEP_DT);
    private readonly timerTips = new Timer(RES_LOADING_TIP_CFG.interval);
    /** Moves the bar when there is nothing to load. */
    private readonly filling = new Timer(STEP_DT, FILL_STEPS);

    constructor() {
        super();
        this.timerEff.addEventListener(Timer.TICK, this.OnTimerEffPos, this);
        this.timerTips.addEventListener(Timer.TICK, this.OnTimerTips, this);
        this.filling.addEventListener(Timer.TICK, () => this.showProgress(this.filling.currentCount / FILL_STEPS));
        this.filling.addEventListener(Timer.COMPLETE, () => this.onPrgChg(1, false));
    }

    /** Loads a set of `ResLoadMgr` behind the window. While a loading window shows, nothing happens. */
    LoadingRes(
        _tips: number,
        groupName: string,
        onSuccess: (() => void) | null,
        onFailure: (() => void) | null,
        context: unknown,
        _style = 0,
        autoClose = true,
        showRecharge = false,
    ): void {
        const { id } = WndLoading.wnd;
        if (UIMgr.Ins.IsWndVisible(id) || UIMgr.Ins.IsWndVisible(WND.secondLoading)) return;
        this.groupName = groupName;
        this.onSuccess = onSuccess;
        this.onFailure = onFailure;
        this.context = context;
        this.autoClose = autoClose;
        this.showRecharge = showRecharge;
        UIMgr.Ins.OpenWindow(id);
    }

    CloseWnd(): void {
        UIMgr.Ins.CloseWindow(WndLoading.wnd.id);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(resources, ResourceEvent.ITEM_RETRY, () => {
            this.valueAtRetry = this.curSkin?.LoadingPrgBar.value ?? 0;
            ui.SetStr(this.curSkin?.tips, TEXT.filesAreSlow);
        });
        if (this.groupName && !ResLoadMgr.Ins.Load(this.groupName, this.onPrgChg, this)) this.filling.start();
        this.prgExtVal = getTimer();
        this.valueAtRetry = -1;
        this.timerEff.start();
        this.timerTips.start();
        this.OnTimerTips();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            bar = skin?.LoadingPrgBar,
            duration = ui.GetPrgSlideDuration(bar);
        ui.SetPrgSlideDuration(bar, 0);
        this.showProgress(0);
        bar?.validateNow();
        ui.SetPrgSlideDuration(bar, duration);
        ui.ShowCtrl(skin?.recharge_img, this.showRecharge);
        UIEffect.AddEffectFront(skin?.blink, SPARK, EFFECT_POS.center);
        AnimationFactory.Ins.GetAniKey(RUNNER, '').p = 1;
        UIEffect.AddEffectFront(skin?.effCtrl, RUNNER, EFFECT_POS.corner);
        this.OnTimerEffPos();
        // The last step is only told by the loading itself.
        if (!this.filling.running) this.showProgress(Math.min(0.99, ResLoadMgr.Ins.getGroupProcessVal(this.groupName)));
        if (gLoaderCfg.isminigame && !ui.GetVisible(skin?.bg)) this.showBackground();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.groupName = '';
        for (const timer of [this.timerEff, this.timerTips, this.filling]) timer.reset();
    }

    /** Mini-game hosts hide the picture while the loader's own window shows. */
    private showBackground(): void {
        const show = !UIMgr.Ins.IsWndVisible(WND.loaderProgress);
        ui.ShowCtrl(this.curSkin?.bg, show);
        ui.ShowCtrl(this.curSkin?.bgRect, show);
        ui.SetImg(this.curSkin?.bg, 'loaderbg_jpg');
    }

    private onPrgChg(progress: number, hasError: boolean): void {
        this.showProgress(progress);
        if (progress < 1) return;
        if (hasError) WndConfirm.Ins.openFor(ui.text(TEXT.resourcesFailed), OK_ONLY, this, this.fail);
        else this.end('on_res_load_suc', '资源加载成功', this.onSuccess);
    }

    private fail(): void {
        this.end('on_res_load_fail', '资源加载失败', this.onFailure);
    }

    private end(event: string, label: string, callback: (() => void) | null): void {
        vqToRaviLocTargetEvent(event, label);
        if (this.autoClose) this.CloseWnd();
        callback?.call(this.context);
    }

    private showProgress(progress: number): void {
        const bar = this.curSkin?.LoadingPrgBar,
            value = Math.floor(progress * ui.GetPrgMaxVal(bar));
        ui.SetPrgVal(bar, value);
        ui.SetText(this.curSkin?.LoadingPrgBarNum, `${value}%`);
    }

    private OnTimerEffPos(): void {
        const skin = this.curSkin,
            passed = getTimer() - this.prgExtVal,
            sweep = Math.min(100, (passed / SWEEP_DT) * 100);
        if (passed >= SWEEP_DT) this.prgExtVal = getTimer();
        if (!skin) return;
        ui.SetPrgVal(skin.pro, sweep);
        ride(skin.effCtrl, skin.LoadingPrgBar, skin.LoadingPrgBar.shownValue);
        ride(skin.blink, skin.pro, sweep);
    }

    /** Every tip comes once before any comes again. What is asked for again is told until the bar moves. */
    private OnTimerTips(): void {
        if (this.curSkin?.LoadingPrgBar.value === this.valueAtRetry) return;
        if (!this.tips.length) this.tips.push(...RES_LOADING_TIP_CFG.tips);
        const [id] = this.tips.splice(RandomNumBoth(0, this.tips.length - 1), 1);
        ui.SetStr(this.curSkin?.tips, id);
    }
}

/** Puts something where a bar shows a value. */
function ride(rider: DisplayObject, bar: ProgressBar, value: number): void {
    rider.x = bar.x + (bar.width * value) / 100;
}
