import { Event, SEEN_MS } from '#engine';
import { EFFECT_POS, Ins, SIZE_RULE, UIEffect, UIMgr, type IVQAnimation } from '#core';
import { ui, WND, WndBase } from '#game';
import type { EffShowSkin } from '#types';

/** Effects over the whole screen. */
export enum FULL_EFFECT {
    wedding = 1,
}

const EFFECTS: Readonly<Record<number, string>> = { [FULL_EFFECT.wedding]: 'jiehun_cg' };

/** Plays effects over the whole screen, one for each request. */
export class WndEffShow extends WndBase<EffShowSkin> {
    static get Ins(): WndEffShow {
        return Ins(WndEffShow);
    }
    static wnd = { id: WND.fullScreenEffect, skin: 'EffShowSkin', stays: true, adapter: SIZE_RULE.stage };

    /** What was asked for; the last one plays. */
    private effTypes: number[] = [];
    private effect: IVQAnimation | null = null;

    openFor(type: FULL_EFFECT): void {
        this.effTypes.push(type);
        if (!UIMgr.Ins.IsWndVisible(WndEffShow.wnd.id)) UIMgr.Ins.OpenWindow(WndEffShow.wnd.id);
    }

    override OnInit(): void {
        super.OnInit();
        // The effect comes by itself: until the player has seen it, his taps are meant for what lies beneath.
        let seenMs = 0;
        const hear = (ms: number) => {
            if (this.effect && !this.effect.IsWaitingForRes()) seenMs += ms;
            ui.SetEnable(this.curSkin?.close, seenMs > SEEN_MS);
        };
        hear(0);
        this.every(0, hear);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const name = EFFECTS[this.effTypes.at(-1) ?? 0],
            effect = name ? UIEffect.AddEffectFront(this.curSkin?.ani_ctrl, name, EFFECT_POS.center, 1) : null;
        this.effect = effect as IVQAnimation | null;
        if (effect) effect.addEventListener(Event.COMPLETE, this.onEnd, this);
        else this.SimpleClose();
    }

    private onEnd(): void {
        this.effTypes.pop();
        if (this.effTypes.at(-1)) this.OnUpdateUI();
        else this.SimpleClose();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        UIEffect.DelSeqAni(this.curSkin?.ani_ctrl);
        this.effTypes = [];
        this.effect = null;
    }
}
