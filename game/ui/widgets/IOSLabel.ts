import { Label } from '#engine';
import { FrmIOSCZStr, payWords } from '#game';

/** A label for texts that may speak of recharging. */
export class IOSLabel extends Label {
    override get text(): string {
        return this._text;
    }
    override set text(v: string) {
        super.text = payWords.NOT_SHOW_CZ ? FrmIOSCZStr(v) : v;
    }
}
