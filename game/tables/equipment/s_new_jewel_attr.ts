/*
 * Gives a jewel's attributes, level, power, image name and attribute texts from its row. Types and
 * values alternate in the columns, so the single reads step by two cells, while pairs() collects
 * whole pairs for the power and both texts.
 */
import { Ins } from '#core';
import { _SD, attrColumns, attrPairs, attrsPower, cellsFrom, keyTable, RowOf, s_effect, VQComStr } from '#game';
import { TEXT } from '#texts';

export const NEW_JEWEL_MAX_ATTR_NUM = 3;

const COLOR = 0x09e20c;

/** A jewel; its item type is kind × 100 + level. */
export class s_new_jewel_attr_item extends RowOf({ item_type: 0, ...attrColumns(3), img_res: _SD(7, '') }) {
    /**
     * Counts from 1, as getAttrVal does; a number outside 1 to 3 gives 0.
     */
    getAttrType(n: number): number {
        return cellsFrom(this, 'attr_type1', NEW_JEWEL_MAX_ATTR_NUM, 2)[n - 1] ?? 0;
    }

    getAttrVal(n: number): number {
        return cellsFrom(this, 'attr_val1', NEW_JEWEL_MAX_ATTR_NUM, 2)[n - 1] ?? 0;
    }

    get img(): string {
        return `${this.img_res}_png`;
    }

    /**
     * Item type 1205 gives level 5. The split holds only while levels stay below 100.
     */
    get lev(): number {
        return this.item_type % 100;
    }

    get power(): number {
        return attrsPower(this.pairs());
    }

    /**
     * The slice drops the last character of the joined text, so the format has to end in exactly
     * one separator; attr_desc_text needs the same of its own format.
     */
    get attr_desc(): string {
        return this.pairs()
            .map(([type, value]) => VQComStr.Ins.Format(TEXT.jewelAttributeColoured, COLOR, s_effect.Ins.QueryDesc(type), value))
            .join('')
            .slice(0, -1);
    }

    get attr_desc_text(): string {
        return this.pairs()
            .map(([type, value]) => VQComStr.Ins.Format(TEXT.jewelAttributeLine, s_effect.Ins.QueryDesc(type), value))
            .join('')
            .slice(0, -1);
    }

    pairs(): [type: number, value: number][] {
        return attrPairs(this, 'attr_type1', NEW_JEWEL_MAX_ATTR_NUM);
    }
}

export class s_new_jewel_attr extends keyTable(s_new_jewel_attr_item) {
    static get Ins(): s_new_jewel_attr {
        return Ins(s_new_jewel_attr);
    }
}
