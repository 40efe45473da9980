import { Observer } from '#core';
import {
    addAttrs,
    cardWearing,
    EVT_GM_EQUIP,
    EVT_GM_EQUIP_EXTRA_ATTRS,
    EVT_LOGIN,
    EVT_RELOGIN,
    godGearAttrs,
    godGearRank,
    GME_ATT_LEV,
    GodPieceExtra,
    godPieceStep,
    godSuitAttrs,
    godSuitRows,
    growthAttrs,
    highestFirst,
    ITEM_ATTR,
    MainCommon,
    MsgVX,
    PKG,
    POS_GOD_EQUIP,
    s_battle_power,
    s_equip,
    s_equip_extra,
    s_equip_suit_new,
    s_skill,
    s_sj_artifact_amend,
    s_sj_artifact_lev_up,
    VQCardInfoMgr,
    VQComAttrMgr,
    VQItemInfo,
    VQPKGObserver,
    type AttrObj,
    type Dic,
} from '#game';

/** What each level of a full suit's skill adds to a god's own power, at most: it raises one of his attributes by 5%. */
const SUIT_SKILL_SHARE = 0.021;

const itemOf = (uid: number) => VQComAttrMgr.Ins.QueryItem(uid);

/** What god mercenaries wear: six pieces of equipment and an artifact. */
export class GodMerEquipment {
    /** The equipment positions in the order in which they are shown. */
    readonly POS_ARR: readonly number[] = [1, 2, 3, 4, 5, 6];
    /** The uids of what each card wears. */
    private eqpObj: Dic<number[]> = {};
    /** The revealed extra attributes of each piece. */
    private attObj: Dic<GodPieceExtra[]> = {};

    /** How many of them a piece had when they were asked for. */
    private asked: Dic<number> = {};

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clearCache, this);
        Observer.addEventListener(EVT_LOGIN, this.askExtras, this);
        VQPKGObserver.addEventListener(PKG.gmEquipment, this.askExtras, this);
    }

    clearCache(): void {
        this.eqpObj = {};
        this.attObj = {};
        this.asked = {};
    }

    /** Enhancement reveals extra attributes, which come only when they are asked for. */
    private askExtras(): void {
        for (const { ID: uid } of VQComAttrMgr.Ins.itemsIn(PKG.gmEquipment)) {
            const revealed = Math.floor(this.GetEnhanceLev(uid) / GME_ATT_LEV);
            if (revealed <= (this.asked[uid] ?? 0)) continue;
            this.asked[uid] = revealed;
            MsgVX.QueryGMEquipExAttr(uid).send();
        }
    }

    SetEqpInfo(cardId: number, uids: number[]): void {
        for (const item of this.wornBy(cardId)) item.SetAttr(ITEM_ATTR.wearer, 0);
        this.eqpObj[cardId] = uids;
        for (const item of this.wornBy(cardId)) item.SetAttr(ITEM_ATTR.wearer, cardId);
        Observer.dispatchEvent(EVT_GM_EQUIP);
    }

    /** Either uid may be 0. */
    UpdEqpInfo(cardId: number, newUid: number, oldUid: number): void {
        itemOf(oldUid)?.SetAttr(ITEM_ATTR.wearer, 0);
        itemOf(newUid)?.SetAttr(ITEM_ATTR.wearer, cardId);
        const worn = this.eqpObj[cardId] ?? [];
        if (oldUid && !worn.includes(oldUid)) return;
        this.eqpObj[cardId] = [...worn, newUid].filter(uid => uid && uid !== oldUid);
        Observer.dispatchEvent(EVT_GM_EQUIP);
    }

    setExAttrs(itemUid: number, extras: GodPieceExtra[]): void {
        this.attObj[itemUid] = extras;
        Observer.dispatchEvent(EVT_GM_EQUIP_EXTRA_ATTRS);
    }

    private wornBy(cardId: number): VQItemInfo[] {
        return this.eqpObj[cardId]?.flatMap(uid => itemOf(uid) ?? []) ?? [];
    }

    /** The attributes of all that a card wears, its artifact and suits included. */
    getWornAttr(cardId: number): AttrObj {
        const worn = this.wornBy(cardId);
        return worn.reduce((sum, item) => addAttrs(sum, this.GetEquipObj(item)), godSuitAttrs(worn.map(item => item.TypeID)));
    }

    GetPosInfo(cardId: number, pos: number): VQItemInfo | undefined {
        return this.wornBy(cardId).find(item => s_equip.Ins.QueryPos(item.TypeID) === pos);
    }

    IsEquiped(itemUid: number): boolean {
        return !!itemOf(itemUid)?.GetAttr(ITEM_ATTR.wearer);
    }

    IsEquipedByCard(cardId: number, itemUid: number): boolean {
        return !!this.eqpObj[cardId]?.includes(itemUid);
    }

    /** Type of the card that wears an item. */
    GetEquipCardType(itemUid: number): number {
        return cardWearing(itemOf(itemUid))?.TypeID ?? 0;
    }

    GetEnhanceLev(itemUid: number): number {
        return itemOf(itemUid)?.GetAttr(ITEM_ATTR.enhance) ?? 0;
    }

    /** @param n from 1 */
    GetExAttr(itemUid: number, n: number): GodPieceExtra | undefined {
        return this.attObj[itemUid]?.[n - 1];
    }

    GetEquipBp(item: VQItemInfo | null | undefined): number {
        if (!item) return 0;
        const base = (s_equip.Ins.Query(item.TypeID)?.power ?? 0) + (godPieceStep(item.TypeID, this.GetEnhanceLev(item.ID))?.bp ?? 0);
        return (this.attObj[item.ID] ?? []).reduce((sum, extra) => sum + extra.bp, base);
    }

    GetEquipObj(item: VQItemInfo | null | undefined): AttrObj {
        return item ? godGearAttrs(item.TypeID, this.GetEnhanceLev(item.ID), this.attObj[item.ID]) : {};
    }

    CanUp(item: VQItemInfo | null | undefined): boolean {
        const next = item && this.IsEquiped(item.ID) && godPieceStep(item.TypeID, this.GetEnhanceLev(item.ID) + 1);
        return !!next && MainCommon.CheckTeamLev(next.user_lev) && MainCommon.CheckItemNumEx(next.cost_item, next.cost_num);
    }

    /** The card has the rank that the item asks for. */
    CanOn(cardId: number, item: VQItemInfo): boolean {
        return (VQCardInfoMgr.Ins.GetCardInfoById(cardId)?.rank ?? 0) >= godGearRank(item.TypeID);
    }

    /** The bag holds an artifact for the empty position, or a piece that makes the card stronger there. */
    CanOnByPos(cardId: number, pos: number): boolean {
        if (pos !== POS_GOD_EQUIP) return this.getUpgrades(cardId).some(it => s_equip.Ins.QueryPos(it.TypeID) === pos);
        return !this.GetPosInfo(cardId, pos) && VQComAttrMgr.Ins.GetGMGodEquipArr().some(it => this.CanOn(cardId, it));
    }

    /** The pieces in the bag that together make a card strongest: the best of all, or the best with as many of one suit as there are. */
    getUpgrades(cardId: number): VQItemInfo[] {
        const card = VQCardInfoMgr.Ins.GetCardInfoById(cardId),
            skillPower = card ? SUIT_SKILL_SHARE * s_battle_power.Ins.GetObjAttrPower(growthAttrs(card)) : 0,
            pieceOf = (item: VQItemInfo) => ({
                item,
                pos: s_equip.Ins.QueryPos(item.TypeID),
                suit: s_equip_extra.Ins.GetSuitId(item.TypeID),
                power: this.GetEquipBp(item),
            }),
            worn = this.POS_ARR.flatMap(pos => this.GetPosInfo(cardId, pos) ?? []).map(pieceOf),
            spare = VQComAttrMgr.Ins.GetGMBagArr(null, true, false).filter(it => this.CanOn(cardId, it)),
            all = [...worn, ...spare.map(pieceOf)],
            powerOf = (set: typeof all) => {
                const types = set.map(it => it.item.TypeID);
                let power = s_battle_power.Ins.GetObjAttrPower(godSuitAttrs(types));
                for (const piece of set) power += piece.power;
                for (const id of godSuitRows(types)) power += skillPower * s_skill.getSkillLev(s_equip_suit_new.Ins.Query(id)!.skill_id);
                return power;
            },
            strongest = [0, ...s_equip_suit_new.Ins.GetSuitIdArr()].reduce((best, suit) => {
                const ranked = all.toSorted((a, b) => +(b.suit === suit) - +(a.suit === suit) || b.power - a.power),
                    set = this.POS_ARR.flatMap(pos => ranked.find(it => it.pos === pos) ?? []);
                return powerOf(set) > powerOf(best) ? set : best;
            }, worn);
        return strongest.filter(it => !worn.includes(it)).map(it => it.item);
    }

    /** The rows of the suits that are active for a card. */
    CalSuit(cardId: number): number[] {
        return godSuitRows(this.wornBy(cardId).map(item => item.TypeID));
    }

    IsSuitActiveByCard(suitRowId: number, cardId: number): boolean {
        const row = s_equip_suit_new.Ins.Query(suitRowId),
            extra = s_equip_extra.Ins;
        if (!row) return false;
        const fitting = this.wornBy(cardId).filter(
            it => extra.GetSuitId(it.TypeID) === row.suit_id && extra.GetStar(it.TypeID) >= row.star_lev,
        );
        return fitting.length >= row.equip_num;
    }

    // Artifacts

    GetSoulLev(itemUid: number): number {
        return this.GetEnhanceLev(itemUid);
    }

    GetSoulCost(item: VQItemInfo, costItemType: number): number {
        return s_sj_artifact_lev_up.Ins.spentOn(item.TypeID, this.GetSoulLev(item.ID), costItemType);
    }

    /** Whether an artifact of a type, worn or in the bag, can't rise any further. */
    IsSoulEquipMax(itemType: number, worn: boolean): boolean {
        const top = s_sj_artifact_lev_up.Ins.GetMaxLev(itemType);
        return (
            top > 0 && VQComAttrMgr.Ins.GetItemTypeArr(itemType).some(it => this.IsEquiped(it.ID) === worn && this.GetSoulLev(it.ID) >= top)
        );
    }

    /** The uids of all artifacts: those fated for a card first, then by level. */
    getArtifactsFor(cardType: number): number[] {
        const isFated = (uid: number) => +s_sj_artifact_amend.Ins.IsFateCard(itemOf(uid)?.TypeID ?? 0, cardType);
        return VQComAttrMgr.Ins.GetBagItemIn(PKG.gmArtifacts).sort(highestFirst(uid => [isFated(uid), this.GetSoulLev(uid)]));
    }
}
