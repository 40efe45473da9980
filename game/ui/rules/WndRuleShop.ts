import { Ins } from '#core';
import { WND, WndRule } from '#game';

/** The rules of shops and draws, in several texts. */
export class WndRuleShop extends WndRule {
    static override get Ins(): WndRuleShop {
        return Ins(WndRuleShop);
    }
    static override wnd = { ...WndRule.wnd, id: WND.shopRules };
}
