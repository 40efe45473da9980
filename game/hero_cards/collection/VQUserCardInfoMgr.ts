/*
 * Keeps one record per card kind, with the card that carries the kind, the one worn, a rank, a
 * soul bead and the equipment, and answers questions about them. The server's list and its single
 * changes both fill the records through recordOf, while the queries only read and take a kind
 * without a record as empty. VQCardInfoMgr turns uids into types and ranks, so those answers need
 * its cards to be loaded. Separately, a login marks the god mercenaries at hand as no longer new,
 * and a relogin drops records and marks alike.
 */
import { Ins, Observer, times, type InBuffer } from '#core';
import {
    addAttrs,
    CARD_KIND,
    CARD_TYPE_EQUIP_MAX,
    EVT_CARD_EQUIP_SLOT,
    EVT_CARD_TYPE_DATA,
    EVT_LOGIN,
    EVT_LOOK_SLOT,
    EVT_RELOGIN,
    FIRST_SUPER_ELEMENT,
    GetSpecAttrDesc,
    isMainLookKind,
    isSuperGmEle,
    s_card,
    s_card_soul_bead,
    s_rank_cost_attr,
    USER_CARD_ATTR,
    UserCardTypeInfo,
    VQCardInfoMgr,
    VQComAttrMgr,
    type AttrObj,
    type Row,
} from '#game';

/** What the player has chosen for each card kind. */
export class VQUserCardInfoMgr {
    static get Ins(): VQUserCardInfoMgr {
        return Ins(VQUserCardInfoMgr);
    }

    private readonly userCardDic = new Map<number, UserCardTypeInfo>();
    /** God mercenaries that are no longer new to the player. */
    private activatedCards: Record<number, boolean> = {};

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.ClearCache, this);
        Observer.addEventListener(EVT_LOGIN, this.setActCardData, this);
    }

    ClearCache(): void {
        this.userCardDic.clear();
        // A new object replaces the old one because getActCardData hands out the live one; whoever
        // holds the former keeps its old content.
        this.activatedCards = {};
    }

    GetUserCardTypeInfoList(r: InBuffer): void {
        times(r.popUint8(), r, () => {
            const info = this.recordOf(r.popUint32());
            info.cardInit = r.popInt64();
            info.cardEquiped = r.popInt64();
            info.rankLev = r.popInt32();
            info.soulBead = r.popInt64();
            for (let slot = 1; slot <= CARD_TYPE_EQUIP_MAX; slot++) info.setEquip(slot, r.popUint32());
        });
        Observer.dispatchEvent(EVT_CARD_TYPE_DATA);
    }

    UpdateUserCardInfo(r: InBuffer): void {
        const info = this.recordOf(r.popUint32()),
            field = r.popUint32(),
            value = r.popInt64();
        if (field === USER_CARD_ATTR.INIT_CARD) info.cardInit = value;
        else if (field === USER_CARD_ATTR.EQUIPED_CARD) info.cardEquiped = value;
        else if (field === USER_CARD_ATTR.EQUIPED_RANK) info.rankLev = value;
        else if (field === USER_CARD_ATTR.SOUL_BEAD) info.soulBead = value;
        else if (field >= USER_CARD_ATTR.CARD_EQUIP1 && field <= USER_CARD_ATTR.CARD_EQUIP_END) {
            // CARD_EQUIP1 is slot 1, so CARD_EQUIP1 + 2 becomes slot 3.
            const slot = field - USER_CARD_ATTR.CARD_EQUIP1 + 1;
            info.setEquip(slot, value);
            Observer.dispatchEvent(EVT_CARD_EQUIP_SLOT, slot);
        }
        // The range check relies on the numeric order of CARD_KIND: a kind numbered from wing to
        // dress counts as a look here.
        if (info.cardType >= CARD_KIND.wing && info.cardType <= CARD_KIND.dress) Observer.dispatchEvent(EVT_LOOK_SLOT);
        Observer.dispatchEvent(EVT_CARD_TYPE_DATA);
    }

    /** The items that the slots name are all there by now. */
    OnLoginEnd(): void {
        for (const { equips } of this.userCardDic.values()) for (const slot of Object.values(equips)) slot.UpdSInfo();
    }

    Query(mainType: number): UserCardTypeInfo | null {
        return this.userCardDic.get(mainType) ?? null;
    }

    /** The card that carries a kind, by its uid. */
    GetCardInit(mainType: number): number {
        return this.Query(mainType)?.cardInit ?? 0;
    }

    /** Type of the card worn for a kind. */
    GetCardId(mainType: number): number {
        return VQCardInfoMgr.Ins.TransUid2TypeId(this.Query(mainType)?.cardEquiped ?? 0);
    }

    GetCardInitTypeId(mainType: number): number {
        return VQCardInfoMgr.Ins.TransUid2TypeId(this.GetCardInit(mainType));
    }

    GetRankLev(mainType: number): number {
        // The rank is that of the card itself, not the record's rankLev; it is 0 if there is no
        // such card.
        return VQCardInfoMgr.Ins.GetCardInfoById(this.GetCardInit(mainType))?.rank ?? 0;
    }

    GetSoulBeadPower(mainType: number): number | undefined {
        const info = this.Query(mainType);
        return info ? s_card_soul_bead.Ins.GetPower(mainType, info.soulBead) : undefined;
    }

    /** Attributes of a kind's equipment. */
    GetEquipAttr(mainType: number): AttrObj {
        return this.sumOfEquips(mainType, 'attr_obj');
    }

    /** The special attributes of a kind's equipment and of a rank. */
    GetSpecAttrObj(mainType: number, rank: number): AttrObj {
        const row = s_rank_cost_attr.Ins.Query(mainType, this.GetCardInitTypeId(mainType), rank);
        // sumOfEquips returns an object of its own, so the rank's attributes can be added to it
        // without altering the tables. A missing row adds nothing.
        return addAttrs(this.sumOfEquips(mainType, 'spec_attr_obj'), row?.reborn_obj);
    }

    GetSpecAttrDesc(mainType: number, rank: number): string {
        return GetSpecAttrDesc(this.GetSpecAttrObj(mainType, rank));
    }

    HasSkin(mainType: number): boolean {
        return isMainLookKind(mainType) || mainType === CARD_KIND.ring;
    }

    IsSkin(mainType: number, typeId: number): boolean {
        if (mainType === CARD_KIND.title || mainType === CARD_KIND.dress) return true;
        const base = this.GetCardInitTypeId(mainType);
        // With base 10, type 12 is a skin and type 10 is not; if either type is 0 the answer is
        // false.
        return !!typeId && !!base && typeId !== base;
    }

    isValid(mainType: number): boolean {
        return this.GetCardInit(mainType) !== 0;
    }

    /** The player owns the card, or holds what activates it. */
    isAtHand(typeId: number): boolean {
        return VQCardInfoMgr.Ins.isActivated(typeId) || VQComAttrMgr.Ins.HasItem(s_card.Ins.QueryActiveItem(typeId));
    }

    /** The god mercenaries that the player owns or can activate, or else all the others; of one element if that is given. */
    getListData(owned: boolean, element = 0): Row[] {
        const cards = s_card.Ins;
        // The filter yields a new array, so sorting leaves the table's own order alone. SortGmCard
        // is passed without its object, so it must not count on an unbound `this`.
        return cards
            .QueryByType(CARD_KIND.godMercenary)
            .filter(([typeId]) => {
                const own = cards.QueryEleType(typeId);
                // Element 0 lets every card pass. FIRST_SUPER_ELEMENT asks for the whole group
                // that isSuperGmEle accepts, other elements for an exact match.
                if (element && !(element === FIRST_SUPER_ELEMENT ? isSuperGmEle(own) : own === element)) return false;
                return this.isAtHand(typeId) === owned;
            })
            .sort(cards.SortGmCard);
    }

    /**
     * Adds marks and removes none: a card that comes to hand later stays unmarked until
     * addActCardData names it or this runs again.
     */
    setActCardData(): void {
        for (const [typeId] of this.getListData(true)) this.addActCardData(typeId);
    }

    getActCardData(): Readonly<Record<number, boolean>> {
        return this.activatedCards;
    }

    addActCardData(typeId: number): void {
        this.activatedCards[typeId] = true;
    }

    /** The entries whose card, named by their first value, is owned. */
    checkListActivated<T extends readonly any[]>(entries: readonly T[]): T[] {
        return entries.filter(([typeId]) => VQCardInfoMgr.Ins.isActivated(typeId));
    }

    private recordOf(mainType: number): UserCardTypeInfo {
        // The only place that creates records, so a kind keeps one object until ClearCache.
        if (!this.userCardDic.has(mainType)) this.userCardDic.set(mainType, new UserCardTypeInfo(mainType));
        return this.userCardDic.get(mainType)!;
    }

    private sumOfEquips(mainType: number, which: 'attr_obj' | 'spec_attr_obj'): AttrObj {
        // The sum starts from a fresh object, because addAttrs changes its first argument. A kind
        // without a record gives {}, and a slot without sInfo adds nothing.
        return Object.values(this.Query(mainType)?.equips ?? {}).reduce<AttrObj>((sum, slot) => addAttrs(sum, slot.sInfo?.[which]), {});
    }
}
