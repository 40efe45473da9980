import { Component, Tween, type DisplayObjectContainer, type Group, type Label } from '#engine';
import { EFFECT_POS, FrmPlixPath, Observer, SceneMgr, UIEffect } from '#core';
import { EVT_RELOGIN, ui } from '#game';

const SHOW_MS = 1500,
    FADE_MS = 500;

/** Lies over the whole screen for two seconds and lets touches through. A new start begins the time anew. */
export abstract class OverlayShow<S> extends Component {
    protected abstract readonly showSkin: string;

    constructor() {
        super();
        this.touchEnabled = this.touchChildren = false;
        this.addEventListener('complete', this.play, this);
        Observer.addEventListener(EVT_RELOGIN, this.Interrupt, this);
    }

    Interrupt(): void {
        Tween.removeAll(this);
        this.parent?.removeChild(this);
    }

    protected abstract draw(parts: S): void;

    protected start(layer: DisplayObjectContainer): void {
        layer.addChild(this);
        if (this._skin) this.play();
        else this.skinName = FrmPlixPath(this.showSkin);
    }

    private play(): void {
        if (!this.stage) return;
        this.width = this.stage.stageWidth;
        this.height = this.stage.stageHeight;
        this.alpha = 1;
        this.draw(this as unknown as S);
        Tween.removeAll(this);
        Tween.get<Component>(this)
            .wait(SHOW_MS)
            .to({ alpha: 0 }, FADE_MS)
            .call(() => this.Interrupt());
    }
}

interface GainParts {
    curValCtrl: Label;
    addValCtrl: Label;
    effCtrl: Group;
}

/** The overlay of a number that has risen. */
export abstract class GainShow extends OverlayShow<GainParts> {
    protected abstract readonly effect: string;
    private curVal = 0;
    private addVal = 0;

    protected showGain(total: number, gain: number): boolean {
        if (gain <= 0) return false;
        this.curVal = total;
        this.addVal = gain;
        this.start(SceneMgr.Ins.Top3);
        return true;
    }

    protected draw(parts: GainParts): void {
        ui.SetText(parts.addValCtrl, `+${this.addVal}`);
        ui.SetText(parts.curValCtrl, this.curVal);
        UIEffect.DelSeqAni(parts.effCtrl);
        UIEffect.AddEffectFront(parts.effCtrl, this.effect, EFFECT_POS.center, 1);
    }
}
