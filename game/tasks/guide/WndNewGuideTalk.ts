import { Ins, Observer, UIMgr } from '#core';
import { DynFlag, EVT_GUIDE_ORDER_DONE, s_guide_new, WND, WndSpeechBase, type s_guide_new_item } from '#game';

const START_MS = 400;

/** A talk of the new player's guide. Closing it finishes the step. */
export class WndNewGuideTalk extends WndSpeechBase {
    static get Ins(): WndNewGuideTalk {
        return Ins(WndNewGuideTalk);
    }
    static wnd = { id: WND.guideTalk, skin: 'GuideTalkSkin', need_black: true };

    private step: s_guide_new_item | undefined;

    OpenFor(order: number): void {
        const step = s_guide_new.Ins.Query(order);
        if (!step) return;
        this.step = step;
        UIMgr.Ins.OpenWindow(WND.guideTalk);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { step } = this;
        if (step) this.speak(step.npc_name, step.npc_image, step.speech_content, START_MS);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        if (this.step && DynFlag.IsLoginEnd) Observer.dispatchEvent(EVT_GUIDE_ORDER_DONE, this.step.order);
    }
}
