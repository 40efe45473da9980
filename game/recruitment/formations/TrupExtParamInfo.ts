import { i64, MsgRecord, row, u8 } from '#core';
import { TRUP_EXTRA_FORMATION_MAX, TRUP_TYPE2FORM_TYPES } from '#game';

/** What a troop has beside its formations. The lists are in the order of `TRUP_TYPE2FORM_TYPES`. */
export class TrupExtParamInfo extends MsgRecord({
    nType: u8,
    /** Non-zero: hidden from rivals. */
    hides: row(TRUP_EXTRA_FORMATION_MAX, u8),
    /** Each formation's place in the order of the fights, from 1. */
    orders: row(TRUP_EXTRA_FORMATION_MAX, u8),
    battlePowers: row(TRUP_EXTRA_FORMATION_MAX, i64),
}) {
    private get formTypes(): readonly number[] {
        return TRUP_TYPE2FORM_TYPES[this.nType] ?? [];
    }

    getIdx(formType: number): number {
        return this.formTypes.indexOf(formType);
    }

    GetHiddenInfo(formType: number): boolean {
        return !!this.hides[this.getIdx(formType)];
    }

    GetBtPower(formType: number): number {
        return this.battlePowers[this.getIdx(formType)] ?? 0;
    }

    GetExtInformationTypebyOrder(order: number): number | undefined {
        return this.formTypes[this.orders.indexOf(order)];
    }

    /** By formation type. */
    get HiddenInfoMap(): Record<number, number> {
        return Object.fromEntries(this.formTypes.map((type, i) => [type, this.hides[i]]));
    }

    /** By formation type. */
    get BtPowerMap(): Record<number, number> {
        return Object.fromEntries(this.formTypes.map((type, i) => [type, this.battlePowers[i]]));
    }

    /** Formation types by their place in the order. */
    get OrderMap(): Record<number, number> {
        return Object.fromEntries(this.formTypes.map((type, i) => [this.orders[i], type]));
    }
}
