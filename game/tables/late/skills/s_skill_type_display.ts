import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

const RATE = 2;

export class s_skill_type_display_item extends RowOf({
    id: 0,
    name: '',
    /** 2 for amounts in hundredths of a percent. */
    rateType: 0,
    img: '',
}) {}

/** Names of the effects that skill tips show. */
export class s_skill_type_display extends KeyTable(s_skill_type_display_item) {
    static get Ins(): s_skill_type_display {
        return Ins(s_skill_type_display);
    }

    QueryDesc(type: number): string {
        return this.Query(type)?.name ?? '';
    }

    getRateType(type: number): number {
        return this.Query(type)?.rateType || 1;
    }

    QueryImg(type: number): string | undefined {
        return this.Query(type)?.img;
    }
}

export function GetEffectStr(type: number, amount: number): string {
    const row = type && amount ? s_skill_type_display.Ins.Query(type) : undefined;
    return row ? `${row.name}+${row.rateType === RATE ? `${amount / 100}%` : amount}` : '';
}
