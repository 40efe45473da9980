import { Ins } from '#core';
import { WND, WndRule } from '#game';
import { TEXT } from '#texts';

/** The draws, by page: gods, pets, the treasure wheel. */
const STR_TITLES = [TEXT.recruitRulesTitle, TEXT.petSearchRulesTitle, TEXT.wheelRulesTitle];
const STR_TEXTS = [TEXT.recruitRules, TEXT.petSearchRules, TEXT.wheelRules];

/** The rules of the draws, each on a page of its own. */
export class WndRuleDraw extends WndRule {
    static override get Ins(): WndRuleDraw {
        return Ins(WndRuleDraw);
    }
    static override wnd = { ...WndRule.wnd, id: WND.drawRules };

    openFor(page: 1 | 2 | 3): void {
        this.OpenFor(STR_TITLES[page - 1]!, STR_TEXTS[page - 1]!);
    }
}
