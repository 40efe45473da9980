import { Component, Tween } from '#engine';
import { EFFECT_POS, FrmPlixPath, Ins, Observer, SceneMgr, UIEffect } from '#core';
import { EVT_RELOGIN, ui, type CardPointChgInfo } from '#game';
import type { PetRankShowSkin } from '#types';

const SHOW_MS = 1500,
    FADE_MS = 500;

/** Shows what a card's score has gained. */
export class CardPointChgMgr extends Component {
    static get Ins(): CardPointChgMgr {
        return Ins(CardPointChgMgr);
    }

    private change: { curVal: number; chgVal: number } | null = null;

    constructor() {
        super();
        this.touchEnabled = this.touchChildren = false;
        this.addEventListener('complete', this.play, this);
        Observer.addEventListener(EVT_RELOGIN, this.Interrupt, this);
    }

    /** False for what isn't a gain. A new one takes the place of the one that shows. */
    ShowValChg(info: CardPointChgInfo | null): boolean {
        if (!info?.isValid || info.chgVal <= 0) return false;
        this.change = { curVal: info.curVal, chgVal: info.chgVal };
        SceneMgr.Ins.Top3.addChild(this);
        if (this._skin) this.play();
        else this.skinName = FrmPlixPath('Pet_rankShow_Skin');
        return true;
    }

    Interrupt(): void {
        Tween.removeAll(this);
        this.parent?.removeChild(this);
        this.change = null;
    }

    private play(): void {
        if (!this.change || !this.stage) return;
        const parts = this as unknown as PetRankShowSkin;
        Object.assign(this, { width: this.stage.stageWidth, height: this.stage.stageHeight, alpha: 1 });
        ui.SetText(parts.addValCtrl, `+${this.change.chgVal}`);
        ui.SetText(parts.curValCtrl, this.change.curVal);
        UIEffect.DelSeqAni(parts.effCtrl);
        UIEffect.AddEffectFront(parts.effCtrl, 'ui_pingfen', EFFECT_POS.center, 1);
        Tween.removeAll(this);
        Tween.get<Component>(this)
            .wait(SHOW_MS)
            .to({ alpha: 0 }, FADE_MS)
            .call(() => this.Interrupt());
    }
}
