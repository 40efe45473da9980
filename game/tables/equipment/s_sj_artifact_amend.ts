import { Ins } from '#core';
import { KeyTable, RowOf, valuesOf, type Row } from '#game';

/** An effect that an artifact has from a level on, when its fate card wears it. */
export class s_sj_artifact_amend_item extends RowOf({ id: 0, equip_id: 0, card_id: 0, rank_lev: 0, desc: '', amend_skill_id: 0 }) {}

export class s_sj_artifact_amend extends KeyTable(s_sj_artifact_amend_item) {
    static get Ins(): s_sj_artifact_amend {
        return Ins(s_sj_artifact_amend);
    }

    /** An artifact's rows; the first one names its fate card. */
    private readonly obj = this.rowsBy('equip_id');

    GetArr(equipId: number): Row[] {
        return this.obj[equipId] ?? [];
    }

    /** The next effect above a level. */
    GetNearItem(equipId: number, lev: number): s_sj_artifact_amend_item | undefined {
        return this.first(equipId, rank => rank > lev);
    }

    GetSpesificItem(equipId: number, lev: number): s_sj_artifact_amend_item | undefined {
        return this.first(equipId, rank => rank === lev);
    }

    IsFateCard(equipId: number, cardType: number): boolean {
        const row = this.GetArr(equipId)[0];
        return !!row && this.look(row).card_id === cardType;
    }

    /** The card itself when it is the fate card of any artifact, else 0. */
    GetFateItem(cardType: number): number {
        return this.QueryEquipIDByCardID(cardType) ? cardType : 0;
    }

    QueryEquipIDByCardID(cardType: number): number | undefined {
        const rows = valuesOf(this.obj).find(([row]) => this.look(row).card_id === cardType);
        return rows && this.look(rows[0]).equip_id;
    }

    private first(equipId: number, fits: (rankLev: number) => boolean): s_sj_artifact_amend_item | undefined {
        return this.view(this.GetArr(equipId).find(it => fits(this.look(it).rank_lev)));
    }
}
