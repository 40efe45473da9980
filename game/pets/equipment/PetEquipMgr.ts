import { Ins, Observer } from '#core';
import {
    CARD_KIND,
    EVT_FORMATION,
    EVT_LOGIN,
    EVT_PET_EQUIP,
    EVT_RELOGIN,
    ITEM_ATTR,
    MsgVX4,
    PET_EQUIP_POSITIONS,
    PetEquipLayout,
    PetEquipValues,
    PKG,
    ReconnetMgr,
    s_equip,
    s_item_type,
    s_pet_equip_attr,
    s_pet_equip_open_limit,
    s_skill_item,
    VQCardInfoMgr,
    VQComAttrMgr,
    type CardInfo,
    type VQItemInfo,
} from '#game';

/** Modes of the lists of pet equipment and boxes. */
export const PET_LIST = { first: 1, change: 2, last: 3 } as const;

type Worn = Record<number, VQItemInfo | null>;

export const petWearerOf = (piece: VQItemInfo): number => piece.GetAttr(ITEM_ATTR.wearer);

/** Both rolled attributes of a piece; type 0 for one that it lacks. */
export function petPieceAttrs(piece: VQItemInfo): [type: number, value: number][] {
    return [0, 1].map(n => [piece.GetAttr(ITEM_ATTR.firstPetAttrType + n), piece.GetAttr(ITEM_ATTR.firstPetAttrValue + n)]);
}

export const sparePetPieces = (): VQItemInfo[] => VQComAttrMgr.Ins.itemsIn(PKG.petEquipment).filter(piece => !petWearerOf(piece));

export function isPetEquipPosOpen(card: CardInfo, pos: number): boolean {
    return card.rank >= (s_pet_equip_open_limit.Ins.getOpenLev(pos) ?? Infinity);
}

/** What each pet wears. The pieces themselves stay in the item store. */
export class PetEquipMgr {
    static get Ins(): PetEquipMgr {
        return Ins(PetEquipMgr);
    }

    /** By the pet's uid. */
    private readonly eqpList = new Map<number, Worn>();
    private readonly isCardEqpAsked = new Set<number>();
    /** By the pet's uid: the layout that was ordered last, until the server has answered. */
    private readonly ordered = new Map<number, number[]>();

    constructor() {
        for (const event of [EVT_LOGIN, EVT_FORMATION]) Observer.addEventListener(event, this.askForPlacedPets, this);
        Observer.addEventListener(EVT_RELOGIN, this.clear, this);
    }

    checkToAsk(card: number): void {
        if (!card || this.isCardEqpAsked.has(card)) return;
        this.isCardEqpAsked.add(card);
        MsgVX4.QueryPetEquipInfoReq(false, card).sendReliably();
    }

    parseEquipInfoList(mode: number, pieces: PetEquipValues[]): void {
        for (const { uid, type1, value1, type2, value2, skill, wearer } of pieces) {
            const piece = VQComAttrMgr.Ins.QueryItem(uid);
            if (!piece) continue;
            [type1, type2].forEach((type, n) => piece.SetAttr(ITEM_ATTR.firstPetAttrType + n, type));
            [value1, value2].forEach((value, n) => piece.SetAttr(ITEM_ATTR.firstPetAttrValue + n, value));
            piece.SetAttr(ITEM_ATTR.petSkill, skill);
            piece.SetAttr(ITEM_ATTR.wearer, wearer);
        }
        this.announce(mode);
    }

    parsePetInfoList(mode: number, layouts: PetEquipLayout[]): void {
        for (const { card, items } of layouts)
            this.eqpList.set(card, Object.fromEntries(items.map((uid, i) => [i + 1, VQComAttrMgr.Ins.QueryItem(uid)])));
        this.announce(mode);
    }

    getEquipInfo(card: number, pos: number): VQItemInfo | null {
        return this.eqpList.get(card)?.[pos] ?? null;
    }

    /** By position. */
    getCardEquips(card: number): Worn | undefined {
        return this.eqpList.get(card);
    }

    /** In the order of the positions. */
    wornBy(card: number): VQItemInfo[] {
        return Object.values(this.getCardEquips(card) ?? {}).filter(piece => !!piece);
    }

    /** The best quality among the unworn pieces of a position. */
    queryMaxQua(pos: number): number {
        const equips = s_equip.Ins;
        return sparePetPieces().reduce(
            (best, { TypeID }) => (equips.QueryPos(TypeID) === pos ? Math.max(best, equips.QueryQua(TypeID)) : best),
            0,
        );
    }

    isHasBetterEquipByPos(uid: number, pos: number): boolean {
        const card = VQCardInfoMgr.Ins.GetCardInfoById(uid),
            worn = this.getEquipInfo(uid, pos);
        return !!card && isPetEquipPosOpen(card, pos) && (worn ? s_equip.Ins.QueryQua(worn.TypeID) : 0) < this.queryMaxQua(pos);
    }

    isHasBetterEquip(card: number): boolean {
        return PET_EQUIP_POSITIONS.some(pos => this.isHasBetterEquipByPos(card, pos));
    }

    /** Both attributes are at the top for the piece's quality. */
    isPerfectEqp(uid: number): boolean {
        const piece = VQComAttrMgr.Ins.QueryItem(uid);
        if (!piece) return false;
        const quality = s_item_type.Ins.QueryQua(piece.TypeID);
        return petPieceAttrs(piece).every(
            ([type, value]) => !value || value >= (s_pet_equip_attr.Ins.getAttrValue(quality, type) ?? Infinity),
        );
    }

    isHasSkill(card: number, skill: number): boolean {
        return this.wornBy(card).some(piece => piece.GetAttr(ITEM_ATTR.petSkill) === s_skill_item.GetInitSkill(skill));
    }

    upEqp(card: number, uid: number): void {
        const piece = VQComAttrMgr.Ins.QueryItem(uid);
        if (piece) this.order(card, this.layoutOf(card).with(s_equip.Ins.QueryPos(piece.TypeID) - 1, uid));
    }

    removeEqp(uid: number): void {
        const piece = VQComAttrMgr.Ins.QueryItem(uid),
            card = piece && petWearerOf(piece);
        if (card)
            this.order(
                card,
                this.layoutOf(card).map(worn => (worn === uid ? 0 : worn)),
            );
    }

    private order(card: number, layout: number[]): void {
        const request = MsgVX4.operatePetEquipReq(card, layout);
        if (!request.send()) return;
        this.ordered.set(card, layout);
        ReconnetMgr.Ins.whenAnswered(() => this.ordered.get(card) === layout && this.ordered.delete(card), request);
    }

    /** Read from the pieces, so that a pet whose layout was never asked for keeps what else it wears. */
    private layoutOf(card: number): number[] {
        const ordered = this.ordered.get(card);
        if (ordered) return ordered;
        const worn = VQComAttrMgr.Ins.itemsIn(PKG.petEquipment).filter(piece => petWearerOf(piece) === card);
        return PET_EQUIP_POSITIONS.map(pos => worn.find(piece => s_equip.Ins.QueryPos(piece.TypeID) === pos)?.ID ?? 0);
    }

    private announce(mode: number): void {
        if (mode === PET_LIST.change || mode === PET_LIST.last) Observer.dispatchEvent(EVT_PET_EQUIP);
    }

    private askForPlacedPets(): void {
        const cards = VQCardInfoMgr.Ins;
        for (const uid of [...cards.GetBattleInfo(CARD_KIND.mercenary, false), ...cards.GetWaitBattleInfo(CARD_KIND.mercenary, false)])
            this.checkToAsk(uid);
    }

    private clear(): void {
        this.eqpList.clear();
        this.isCardEqpAsked.clear();
        this.ordered.clear();
    }
}
