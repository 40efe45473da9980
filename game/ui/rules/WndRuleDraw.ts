import { Ins } from '#core';
import { DRAW_RULES, WND, WndRule } from '#game';
import { TEXT } from '#texts';

const RULES: Record<number, [title: number, text: number]> = {
    [DRAW_RULES.recruit]: [TEXT.recruitRulesTitle, TEXT.recruitRules],
    [DRAW_RULES.petSearch]: [TEXT.petSearchRulesTitle, TEXT.petSearchRules],
    [DRAW_RULES.wheel]: [TEXT.wheelRulesTitle, TEXT.wheelRules],
};

/** The rules of one of the draws. */
export class WndRuleDraw extends WndRule {
    static override get Ins(): WndRuleDraw {
        return Ins(WndRuleDraw);
    }
    static override wnd = { ...WndRule.wnd, id: WND.drawRules };

    openFor(draw: number): void {
        this.OpenFor(...RULES[draw]);
    }
}
