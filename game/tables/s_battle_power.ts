import { Ins } from '#core';
import { RowOf, TableOf, type AttrObj } from '#game';

export class s_battle_power_item extends RowOf({
    attrType: 0,
    /** Battle power of each point. */
    power: 0,
}) {}

/** Number of an attribute value; "12.5%" is 1250. */
export function pointsOf(value: number | string | undefined): number {
    return typeof value === 'string' ? Math.round(parseFloat(value) * 100) || 0 : (value ?? 0);
}

/** What attributes are worth: the one number by which cards, equipment and all other growth are compared. */
export class s_battle_power extends TableOf(s_battle_power_item) {
    static get Ins(): s_battle_power {
        return Ins(s_battle_power);
    }

    /** Adds a value to an attribute. Values shown in percent come as texts and stay texts. */
    AddAttrToObj(attrs: AttrObj, type: number, value: number | string): void {
        const old = attrs[type];
        const asText = typeof value === 'string' || typeof old === 'string';
        attrs[type] = asText ? `${(pointsOf(old) + pointsOf(value)) / 100}%` : (old ?? 0) + value;
    }

    /** Attributes without a weight of their own count as they are. */
    GetAttrPower(type: number, value: number | string): number {
        return type ? pointsOf(value) * (this.at(type)?.power ?? 1) : 0;
    }

    GetObjAttrPower(attrs: AttrObj): number {
        let sum = 0;
        for (const type in attrs) sum += this.GetAttrPower(Number(type), attrs[type] ?? 0);
        return sum;
    }
}
