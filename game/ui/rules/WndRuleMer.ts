import { Ins } from '#core';
import { WND, WndRule } from '#game';

/** The rules of the gods' formation. */
export class WndRuleMer extends WndRule {
    static override get Ins(): WndRuleMer {
        return Ins(WndRuleMer);
    }
    static override wnd = { ...WndRule.wnd, id: WND.godMercenaryRules };
}
