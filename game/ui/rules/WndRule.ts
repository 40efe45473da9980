import { Ins, UIMgr, type WND_REG } from '#core';
import { DEPTH, ui, WND, WndBase } from '#game';
import type { RuleSkin } from '#types';
import { TEXT } from '#texts';

/** A text of the string table, or the words themselves. */
type Text = number | string;

/** Shows the rules of a feature, or another text to read. */
export class WndRule extends WndBase<RuleSkin> {
    static get Ins(): WndRule {
        return Ins(WndRule);
    }
    static wnd: WND_REG = { id: WND.rules, skin: 'RuleSkin', zVal: DEPTH.rules, need_black: true };

    protected override readonly followsVip = false;
    protected title: Text = TEXT.rulesTitle;
    protected texts: Text[] = [];

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            words = (text: Text) => (typeof text === 'number' ? ui.text(text) : text);
        if (!skin) return;
        skin.frame.title = words(this.title);
        ui.SetTextFlow(skin.txt, this.texts.map(words).join('\n\n'));
        ui.SetScrollY(skin.sc, 0);
    }

    /** @param title 0 for the usual one, which also stands above a text that is given as its own title @param texts one below the other */
    OpenFor(title: Text, ...texts: (Text | Text[])[]): void {
        this.texts = texts.flat();
        this.title = title && title !== this.texts[0] ? title : TEXT.rulesTitle;
        UIMgr.Ins.OpenWindow((this.constructor as typeof WndRule).wnd.id);
    }
}
