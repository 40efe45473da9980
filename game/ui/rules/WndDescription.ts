import { Ins } from '#core';
import { WND, WndRule } from '#game';
import { TEXT } from '#texts';

/** Describes a thing. */
export class WndDescription extends WndRule {
    static override get Ins(): WndDescription {
        return Ins(WndDescription);
    }
    static override wnd = { ...WndRule.wnd, id: WND.description };

    openFor(text: string): void {
        this.OpenFor(TEXT.description, text);
    }
}
