import { Observer, type InBuffer } from '#core';
import { EVT_RELOGIN, type AttrObj, type VQItemInfo } from '#game';

/** The position of a god mercenary's artifact. */
export const POS_GOD_EQUIP = 11;

/**
 * What god mercenaries wear: six pieces of equipment and an artifact. A part of `GodMerMgr`.
 * @stub equipment
 */
export abstract class GodMerEquipment {
    /** The equipment positions in the order in which they are shown. */
    readonly POS_ARR: readonly number[] = [1, 2, 3, 4, 5, 6];

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clearCache, this);
    }

    /** Each part of the manager forgets what the server told it. */
    clearCache(): void {}

    SetEqpInfo(_r: InBuffer): void {}
    UpdEqpInfo(_r: InBuffer): void {}

    /** The attributes of all that a card wears, its artifact included. */
    getWornAttr(_cardId: number): AttrObj {
        return {};
    }
    GetPosInfo(_cardId: number, _pos: number): VQItemInfo | undefined {
        return undefined;
    }
    IsEquiped(_itemUid: number): boolean {
        return false;
    }
    IsEquipedByCard(_cardId: number, _itemUid: number): boolean {
        return false;
    }
    /** Type of the card that wears an item. */
    GetEquipCardType(_itemUid: number): number {
        return 0;
    }
    GetEnhanceLev(_itemUid: number): number {
        return 0;
    }
    GetExAttr(_itemUid: number, _n: number): { attrType: number; attrValue: number; bp: number } | undefined {
        return undefined;
    }
    GetEquipBp(_item: VQItemInfo | null | undefined): number {
        return 0;
    }
    GetEquipObj(_item: VQItemInfo | null | undefined): AttrObj {
        return {};
    }
    CanUp(_item: VQItemInfo | null | undefined): boolean {
        return false;
    }
    CanOn(_cardId: number, _item: VQItemInfo): boolean {
        return false;
    }
    CanOnByPos(_cardId: number, _pos: number): boolean {
        return false;
    }
    /** The rows of the suits that are active for a card. */
    CalSuit(_cardId: number): number[] {
        return [];
    }
    IsSuitActiveByCard(_suitRowId: number, _cardId: number): boolean {
        return false;
    }
    GetSoulLev(_itemUid: number): number {
        return 0;
    }
    GetSoulCost(_item: VQItemInfo, _costItemType: number): number {
        return 0;
    }
    /** Whether god equipment of a type, worn or in the bag, can't rise any further. */
    IsSoulEquipMax(_itemType: number, _worn: boolean): boolean {
        return false;
    }
}
