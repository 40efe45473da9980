/*
 * Collects the card types allowed for each ftype while rows are parsed, and hands them out, sorted
 * by the player's present cards unless told otherwise.
 */
import { Ins } from '#core';
import { GMPkFormationMgr, GodMerMgr, KeyTable, RowOf, s_card, VQCardInfoMgr, type Dic, type Row } from '#game';

/** A god mercenary that a kind of glory formation may use. */
export class s_gm_formation_limit_item extends RowOf({ id: 0, ftype: 0, card_type: 0 }) {}

export class s_gm_formation_limit extends KeyTable(s_gm_formation_limit_item) {
    static get Ins(): s_gm_formation_limit {
        return Ins(s_gm_formation_limit);
    }

    private readonly obj: Dic<number[]> = {};

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { ftype, card_type } = this.look(row);
        (this.obj[ftype] ??= []).push(card_type);
    }

    GetCardArr(ftype: number, sort = true): number[] {
        const cards = this.obj[ftype] ?? [];
        // Sorting happens in place on the stored array, so callers share it and its order lasts
        // until the next sorted call.
        return sort ? cards.sort(s_gm_formation_limit.sortBattleFirst) : cards;
    }

    /** Cards in a formation first, then those owned, the better ones first. */
    static sortBattleFirst(a: number, b: number): number {
        if (!a || !b) return 0;
        // Ownership is tested first, so a card without info ranks 0 and IsBattle isn't asked about
        // it.
        const rank = (type: number) => (!VQCardInfoMgr.Ins.GetCardInfoByTypeId(type) ? 0 : GMPkFormationMgr.Ins.IsBattle(type) ? 2 : 1);
        // A line decides only when those above it tie; the lower type id settles what is left.
        return (
            rank(b) - rank(a) ||
            s_card.Ins.QueryQua(b) - s_card.Ins.QueryQua(a) ||
            GodMerMgr.Ins.GetCardBp(b) - GodMerMgr.Ins.GetCardBp(a) ||
            a - b
        );
    }
}
