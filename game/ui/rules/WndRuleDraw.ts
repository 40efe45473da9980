import { Ins } from '#core';
import { WND, WndRule } from '#game';

/** The draws, by page: gods, pets, the treasure wheel. */
const STR_TITLES = [38990013, 38990015, 38990017];
const STR_TEXTS = [38990014, 38990016, 38990018];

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
