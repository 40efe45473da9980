import { Ins } from '#core';
import {
    ATTR,
    ItemSelections,
    DATA_SET,
    IsBeginnerPkg,
    IsGmChip,
    IsGuildItem,
    ITEM,
    PET_PACK_SPACE_MAX,
    PKG,
    s_item_type,
    totalOf,
    type s_item_type_item,
    type VQItemInfo,
} from '#game';

/** The player's attributes and items, as the server last told them, and what the game asks of them. */
export class VQComAttrMgr extends ItemSelections {
    static get Ins(): VQComAttrMgr {
        return Ins(VQComAttrMgr);
    }

    /** How much the player has of an attribute or item type. @param set without it the attribute, and if that is 0 the items */
    QueryAmount(id: number, none = 0, set?: number): number {
        if (set !== undefined && set !== DATA_SET.items) return Number(this.Query(id, none, set));
        const attr = set === undefined ? Number(this.Query(id, this.Query(id, NaN, DATA_SET.identity), DATA_SET.player)) : NaN;
        return attr || totalOf(this.GetItemTypeArr(id)) || (attr === 0 ? 0 : none);
    }

    /** The instances of a type, whichever package holds them. */
    QueryTypeSet(_bag: number, type: number): VQItemInfo[] {
        return this.GetItemTypeArr(type);
    }

    GetItemByType(type: number, _set: number = DATA_SET.items): VQItemInfo | null {
        return this.GetItemTypeArr(type)[0] ?? null;
    }

    /** One instance of a type; of baby pets one that is not identified yet, if there is any. */
    GetItemByTypeEx(type: number): VQItemInfo | null {
        return this.GetItemTypeArr(type).find(item => item.IsUnsureBaby()) ?? this.GetItemByType(type);
    }

    HasItem(type: number, set: number = DATA_SET.items): boolean {
        return this.QueryAmount(type, 0, set) > 0;
    }

    IsHadExchangeItem(type: number): boolean {
        return this.HasItem(type);
    }

    /** The uids of a package's instances, or of those whose types lie in a range. */
    GetBagItemIn(pkg: number, inRange = false, firstType = 0, lastType = 0): number[] {
        return this.itemsIn(pkg)
            .filter(item => !inRange || (item.TypeID >= firstType && item.TypeID <= lastType))
            .map(item => item.ID);
    }

    /** The uids of the chips of god mercenaries. */
    GetGMChip(): number[] {
        return this.heldTypes()
            .filter(IsGmChip)
            .flatMap(type => this.GetItemTypeArr(type).map(item => item.ID));
    }

    /** The rows of what the player can give to the guild. */
    GetGuildExp(): s_item_type_item[] {
        return this.heldTypes()
            .filter(IsGuildItem)
            .flatMap(type => s_item_type.Ins.Query(type) ?? []);
    }

    /** The player holds something that runs out after a time. */
    IsHadLTItem(): boolean {
        return this.heldTypes().some(type => s_item_type.Ins.Query(type)?.valid_time);
    }

    /** What the next lucky draw costs: the day's first a key, the others premium money. */
    GetLuckyLotteryItemId(): number {
        return this.Query(ATTR.luckyDraws, 0) ? ITEM.premiumMoney : ITEM.luckyKey;
    }

    isBeginnerPkg(type: number): boolean {
        return IsBeginnerPkg(type);
    }

    /** The type of the first beginner package that is held; 0 for none. */
    queryBeginnerPkg(): number {
        return this.heldTypes().find(IsBeginnerPkg) ?? 0;
    }

    /** Battle power of the team. */
    GetBv(): number {
        return this.Query(ATTR.battlePower, 0, DATA_SET.player);
    }

    get IsPetBagFull(): boolean {
        return this.totalPetPkgCellNum >= PET_PACK_SPACE_MAX;
    }

    /** Equipment cells in use: one for each copy that is not worn. */
    get TotalOCBagNum(): number {
        return this.itemsIn(PKG.equipment).reduce((sum, item) => sum + item.spareNum, 0);
    }
}
