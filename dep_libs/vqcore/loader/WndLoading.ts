import { getTimer, Timer, type Group, type Label, type ProgressBar } from '#engine';
import { Ins, UIBase, ui } from '#core';

interface LoaderSkin {
    prgG: Group;
    pro: ProgressBar & { vqPrgVal: Label };
    LoadingPrgBar: ProgressBar;
    LoadingPrgBarNum: Label;
}

const STEP_DT = 16;
const FILL_STEPS = 40;
const SWEEP_DT = 1000;
const DEFAULT_TEXTS = ['(正在进入游戏.)', '(正在进入游戏..)', '(正在进入游戏...)', '(正在进入游戏....)'];

/** The loader's own window, between the first resources and the game's first screen. Its bars tell that something happens, not how much is left. */
export class WndLoading extends UIBase<LoaderSkin> {
    static get Ins(): WndLoading {
        return Ins(WndLoading);
    }
    static readonly ID = 1000000;

    private exInfo = '';
    private descs: string[] = [];
    private tipsIdx = 0;
    private nLoadCount = 0;
    private prgExtVal = 0;
    private readonly timerEff = new Timer(STEP_DT);
    private readonly timerTips = new Timer(600);
    private readonly filling = new Timer(STEP_DT, FILL_STEPS);

    constructor() {
        super();
        this.timerEff.addEventListener(Timer.TICK, this.OnTimerEffPos, this);
        this.timerTips.addEventListener(Timer.TICK, this.OnTimerTips, this);
        this.filling.addEventListener(Timer.TICK, this.OnPrgTimerCB, this);
    }

    /** The text beside the dots; an empty one brings back those that change. */
    SetDesc(text: string): void {
        this.descs = text ? [text] : DEFAULT_TEXTS;
    }

    SetDescEx(text: string): void {
        this.exInfo = text;
    }

    showPrgG(visible: boolean): void {
        ui.showInLayout(this.curSkin?.prgG, visible);
    }

    override OnInit(): void {
        super.OnInit();
        this.tipsIdx = this.nLoadCount = 0;
        this.SetDesc('');
        this.prgExtVal = getTimer();
        this.filling.reset();
        for (const timer of [this.timerEff, this.timerTips, this.filling]) timer.start();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const bar = this.curSkin?.LoadingPrgBar,
            duration = ui.GetPrgSlideDuration(bar),
            least = ui.GetPrgMinVal(bar);
        ui.SetPrgSlideDuration(bar, 0);
        ui.SetPrgVal(bar, least);
        ui.SetPrgSlideDuration(bar, duration);
        ui.SetText(this.curSkin?.LoadingPrgBarNum, `${least}%`);
        this.OnTimerEffPos();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        for (const timer of [this.timerEff, this.timerTips, this.filling]) timer.reset();
    }

    private OnPrgTimerCB(): void {
        const bar = this.curSkin?.LoadingPrgBar,
            value = Math.floor((++this.nLoadCount / FILL_STEPS) * ui.GetPrgMaxVal(bar));
        ui.SetPrgVal(bar, value);
        ui.SetText(this.curSkin?.LoadingPrgBarNum, `${value}%`);
    }

    private OnTimerEffPos(): void {
        const passed = getTimer() - this.prgExtVal;
        ui.SetPrgVal(this.curSkin?.pro, Math.min(100, (passed / SWEEP_DT) * 100));
        if (passed >= SWEEP_DT) this.prgExtVal = getTimer();
    }

    private OnTimerTips(): void {
        ui.SetPrgText(this.curSkin?.pro, this.descs[this.tipsIdx++ % this.descs.length] + (this.exInfo && `(${this.exInfo})`));
    }
}
