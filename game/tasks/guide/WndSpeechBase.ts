import { UIEffect } from '#core';
import { ui, VQTimerMgr, VQTypeWriterMgr, WndBase, WndBlack } from '#game';
import type { GuideTalkSkin, SpeakerSkin } from '#types';

const TYPING_MS = 1250;
/** Time to read before a tap on the mask closes the window. */
const READING_MS = 1500;
/** Keys of timeouts. */
const TYPING = 4,
    READING = 5;

/** Fills the box in which a figure speaks. */
export function showSpeaker(box: SpeakerSkin, name: string, portrait: string, text = ''): void {
    ui.SetText(box.name_, name);
    ui.SetImg(box.npc, portrait);
    ui.SetText(box.over_txt, text);
    UIEffect.AddEffectFront(box.ani, 'kuang_renwu');
}

/** A figure whose words are typed out. The button closes the window at any time, the mask only once they could be read. */
export class WndSpeechBase extends WndBase<GuideTalkSkin> {
    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('get_reward', this.SimpleClose);
    }

    override OnInit(): void {
        super.OnInit();
        this.holdGains();
    }

    /** @param delay ms until the typing begins */
    protected speak(name: string, portrait: string, text: string, delay: number): void {
        const skin = this.curSkin;
        if (!skin) return;
        const timers = VQTimerMgr.Ins,
            allowClose = () => timers.setTimeOut(READING, READING_MS, () => WndBlack.Ins.enableClose(skin.ID), this);
        this.stopSpeaking();
        WndBlack.Ins.disableClose(skin.ID);
        showSpeaker(skin.speaker, name, portrait);
        skin.AddEffectFront('guide_ani', 'ui_yindao');
        ui.PlayTweenG(skin.ani_g);
        timers.setTimeOut(TYPING, delay, () => ui.SetText(skin.speaker.over_txt, text, true, TYPING_MS / text.length, allowClose), this);
    }

    /** Files that arrive must not begin the typing anew. */
    override OnUpdateAtRcLoad(): void {}

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.stopSpeaking();
        WndBlack.Ins.enableClose(this.curSkin!.ID);
    }

    private stopSpeaking(): void {
        for (const key of [TYPING, READING]) VQTimerMgr.Ins.delTimeOut(key);
        VQTypeWriterMgr.Ins.UnRegister(this.curSkin?.speaker.over_txt);
    }
}
