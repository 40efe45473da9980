/*
 * Answers questions about the player's portrait faces without keeping any state: each getter reads
 * the cards and tables anew. The worn face comes from the player's look attribute, and the totals
 * go through ownRanks, which turns cards into attribute rows.
 */
import { Ins } from '#core';
import {
    addAttrs,
    ATTR,
    CARD_KIND,
    GetLookFace,
    IsSpecLookFace,
    MainCommon,
    ownAttr,
    s_card,
    s_rank_cost,
    s_rank_cost_attr,
    VQCardInfoMgr,
    type AttrObj,
    type Row,
} from '#game';

/** From this rank on a face's materials are spare. */
const SPLIT_RANK = 5;

/** The faces that the player may wear as his portrait. Each is a card, and gives attributes. */
export class FaceMgr {
    static get Ins(): FaceMgr {
        return Ins(FaceMgr);
    }

    get onId(): number {
        return GetLookFace(ownAttr(ATTR.look));
    }

    CheckOn(cardType: number): boolean {
        return this.onId === cardType;
    }

    CheckHasActive(cardType: number): boolean {
        return !!VQCardInfoMgr.Ins.Active(CARD_KIND.face, cardType);
    }

    /**
     * Special faces are left out of the list.
     */
    get FaceArr(): Row[] {
        return s_card.Ins.QueryByType(CARD_KIND.face).filter(([id]) => !IsSpecLookFace(id));
    }

    get ActiveNum(): number {
        return VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.face).length;
    }

    /**
     * Adds up the power of each owned face at its present rank; 0 without faces.
     */
    get ActiveBp(): number {
        return this.ownRanks().reduce((sum, row) => sum + row.battle_power, 0);
    }

    get ActiveAttrObj(): AttrObj {
        return this.ownRanks().reduce((sum, row) => addAttrs(sum, row.descObj), {} as AttrObj);
    }

    /**
     * A face the player lacks counts as rank 0. At rank 4 the answer is no without a look at the
     * costs; from 5 on the rank's material must be in stock.
     */
    CheckSplit(cardType: number): boolean {
        const rank = VQCardInfoMgr.Ins.GetCardInfoByTypeId(cardType)?.rank ?? 0,
            cost = rank >= SPLIT_RANK && s_rank_cost.Ins.SQuery(cardType, rank);
        return !!cost && MainCommon.CheckItemNumEx(cost.item_type_req, cost.item_num_req);
    }

    /** No window raises a face. */
    CheckCanUp(_cardType: number): boolean {
        return false;
    }

    /**
     * Cards without a row for their rank drop out in the flatMap and add nothing to the totals.
     */
    private ownRanks() {
        return VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.face).flatMap(
            card => s_rank_cost_attr.Ins.Query(CARD_KIND.face, card.TypeID, card.rank) ?? [],
        );
    }
}
