import { Ins } from '#core';
import { cellsFrom, KeyTable, RowOf, s_battle_power, s_effect } from '#game';

/** One enhancement level of a role's equipment position. */
export class s_equip_enhance_item extends RowOf({
    id: 0,
    equip_pos: 0,
    enhance_lev: 0,
    cost_itemtype: 0,
    cost_itemnum: 0,
    attr1_type: 0,
    attr1_value: 0,
    attr2_type: 0,
    attr2_value: 0,
    /** Magic rank of the position that the level takes. */
    rank_lev_require: 0,
    user_lev_req: 0,
}) {
    get abp(): number {
        return (
            s_battle_power.Ins.GetAttrPower(this.attr1_type, this.attr1_value) +
            s_battle_power.Ins.GetAttrPower(this.attr2_type, this.attr2_value)
        );
    }

    GetAttrDesc(withName = true, separator = '\n'): string {
        const pairs = [
            [this.attr1_type, this.attr1_value],
            [this.attr2_type, this.attr2_value],
        ].filter(([type]) => type);
        return pairs.map(([type, value]) => (withName ? `${s_effect.Ins.QueryDesc(type)}:${value}` : `+ ${value}`)).join(separator);
    }

    /** Type, value, type, value. */
    GetAttr(): number[] {
        return cellsFrom(this, 'attr1_type', 4);
    }
}

export class s_equip_enhance extends KeyTable(s_equip_enhance_item) {
    static get Ins(): s_equip_enhance {
        return Ins(s_equip_enhance);
    }

    /** Position, level. */
    private readonly enhanceObj = this.rowBy('equip_pos', 'enhance_lev');

    QueryByEnhLev(pos: number, lev: number): s_equip_enhance_item | undefined {
        return this.view(this.enhanceObj[pos]?.[lev]);
    }

    /** True when the position can't rise with the magic rank that it has. */
    IsMax(pos: number, lev: number, magicRank: number): boolean {
        const next = this.QueryByEnhLev(pos, lev + 1);
        return !next || magicRank < next.rank_lev_require;
    }
}
