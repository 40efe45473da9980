import { TextParser, type TextRun } from '#engine';
import { Ins } from '#core';
import { Config, FrmIOSCZStr, payWords, RowOf, TableOf, type Row } from '#game';

/** What a VIP level grants, in words. The first line speaks of paying. */
export class s_vip_right_item extends RowOf({ id: 0, info: '' }) {}

export class s_vip_right extends TableOf(s_vip_right_item) {
    static get Ins(): s_vip_right {
        return Ins(s_vip_right);
    }

    private maxVip = 0;
    private readonly vipArr: number[] = [];

    override parseItem(row: Row): void {
        super.parseItem(row);
        this.maxVip = this.look(row).id;
        this.vipArr.push(this.maxVip);
    }

    /** The words as runs for a text field. */
    Query(vip: number): TextRun[] | undefined {
        const row = this.at(vip);
        if (!row) return undefined;
        let text = row.info;
        if (Config.NOT_SHOW_PAY) text = text.slice(text.search(/\n|$/));
        else if (payWords.NOT_SHOW_CZ) text = FrmIOSCZStr(text);
        return TextParser.Ins.parse(text);
    }

    /** The highest VIP level of the game. */
    get MaxVip(): number {
        return this.maxVip;
    }

    get VipArr(): number[] {
        return this.vipArr;
    }
}
