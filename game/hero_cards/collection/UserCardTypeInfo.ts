import { s_equip, VQComAttrMgr, type s_equip_item, type VQItemInfo } from '#game';

export const CARD_TYPE_EQUIP_MAX = 4;

/** The fields of a kind's record, as an update names them. */
export const USER_CARD_ATTR = {
    NONE: 0,
    INIT_CARD: 1,
    EQUIPED_CARD: 2,
    EQUIPED_RANK: 3,
    SOUL_BEAD: 4,
    CARD_EQUIP1: 5,
    CARD_EQUIP_END: 8,
} as const;

/** Above this a slot's value is the uid of an item, else an equipment type. */
const LAST_EQUIP_TYPE = 120000000;

/** One equipment slot of a card kind. */
class CardEqpInfo {
    itemID = 0;
    typeID = 0;
    dInfo: VQItemInfo | null = null;
    sInfo: s_equip_item | null = null;

    UpdInfo(value: number): void {
        [this.itemID, this.typeID] = value > LAST_EQUIP_TYPE ? [value, 0] : [0, value];
        this.UpdSInfo();
    }

    UpdSInfo(): void {
        this.dInfo = (this.itemID && VQComAttrMgr.Ins.QueryItem(this.itemID)) || null;
        if (this.dInfo) this.typeID = this.dInfo.TypeID;
        this.sInfo = (this.typeID && s_equip.Ins.Query(this.typeID)) || null;
    }
}

/** What the player has of one card kind as a whole. */
export class UserCardTypeInfo {
    /** The card that carries the kind's rank, and the one that is worn. */
    cardInit = 0;
    cardEquiped = 0;
    rankLev = 0;
    soulBead = 0;
    /** By slot, 1 to 4. */
    readonly equips: Record<number, CardEqpInfo> = {};

    constructor(readonly cardType: number) {}

    setEquip(slot: number, value: number): void {
        (this.equips[slot] ??= new CardEqpInfo()).UpdInfo(value);
    }
}
