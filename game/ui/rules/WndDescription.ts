import { Ins } from '#core';
import { WND, WndRule } from '#game';

const STR_DESCRIPTION = 38990019;

/** Describes a thing. */
export class WndDescription extends WndRule {
    static override get Ins(): WndDescription {
        return Ins(WndDescription);
    }
    static override wnd = { ...WndRule.wnd, id: WND.description };

    openFor(text: string): void {
        this.OpenFor(STR_DESCRIPTION, text);
    }
}
