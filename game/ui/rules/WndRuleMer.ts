import { Ins } from '#core';
import { WndRule } from '#game';

/** The rules of the gods' formation. */
export class WndRuleMer extends WndRule {
    static override get Ins(): WndRuleMer {
        return Ins(WndRuleMer);
    }
    static override wnd = { ...WndRule.wnd, id: 186 };
}
