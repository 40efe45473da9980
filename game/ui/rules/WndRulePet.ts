import { Ins } from '#core';
import { WND, WndRule } from '#game';

/** The rules of pets. */
export class WndRulePet extends WndRule {
    static override get Ins(): WndRulePet {
        return Ins(WndRulePet);
    }
    static override wnd = { ...WndRule.wnd, id: WND.petRules };
}
