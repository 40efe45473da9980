import { EquipMgr, IsRedEquip, ITEM_ATTR, PKG, s_equip, s_item_type, VQComAttrMgr, type s_equip_item, type VQItemInfo } from '#game';

/** What a cell of the bag shows: an instance, and for equipment its row. */
export interface EqpSelItemInfo {
    dInfo: VQItemInfo;
    sInfo?: s_equip_item;
}

export const CELLS_PER_PURCHASE = 5;

/** Premium money for some more purchases of cells. The purchases of a role cost 10, 10, 20, 20, 30 ... */
export function bagCellPrice(bought: number, more: number): number {
    let price = 0;
    for (let k = bought + 1; k <= bought + more; k++) price += 10 * Math.ceil(k / 2);
    return price;
}

/** What an entry is sorted by, the smaller first; the first difference decides. */
type SortKeys = (entry: Required<EqpSelItemInfo>) => number[];

const byQuality: SortKeys = ({ dInfo, sInfo }) => [
    -sInfo.quality,
    sInfo.equip_type,
    sInfo.pos_id,
    -sInfo.total_point,
    -dInfo.GetAttr(ITEM_ATTR.point),
];

/** Packages that are not listed keep the order of the store. */
const ORDERS: Record<number, SortKeys> = {
    [PKG.general]: ({ dInfo }) => [dInfo.IsChooseGift() ? 0 : dInfo.hasRed() || dInfo.IsCZItem() ? 1 : 2],
    [PKG.equipment]: byQuality,
    [PKG.godEquipment]: byQuality,
    [PKG.redEquipment]: ({ dInfo, sInfo }) => [sInfo.equip_type, sInfo.pos_id, -sInfo.point, -sInfo.id, -dInfo.GetAttr(ITEM_ATTR.point)],
    [PKG.chips]: ({ dInfo }) => [-s_item_type.Ins.QueryQua(dInfo.TypeID), dInfo.TypeID],
};

/** More than any bag holds. */
const MOST_CELLS = 2000;

/** Equipment takes a cell for each copy, anything else one for its stack; what is worn takes none. */
function entriesOf(dInfo: VQItemInfo, pkg: number): EqpSelItemInfo[] {
    if (!dInfo.IsEffect() || dInfo.GetAttr(ITEM_ATTR.wearer)) return [];
    if (pkg !== PKG.equipment && pkg !== PKG.redEquipment && pkg !== PKG.godEquipment) return [{ dInfo }];
    const sInfo = s_equip.Ins.Query(dInfo.TypeID);
    if (!sInfo) return [];
    if (pkg === PKG.godEquipment) return EquipMgr.Ins.IsGEqpOn(dInfo.ID) ? [] : [{ dInfo, sInfo }];
    return Array.from({ length: Math.max(0, Math.min(dInfo.spareNum, MOST_CELLS)) }, () => ({ dInfo, sInfo }));
}

/** The cells of a package, in the order in which the bag shows them. The red pieces of the equipment are listed once more by themselves. */
export function bagEntries(pkg: number): EqpSelItemInfo[] {
    const bag = VQComAttrMgr.Ins,
        reds = pkg === PKG.redEquipment ? bag.itemsIn(PKG.equipment).filter(it => IsRedEquip(it.TypeID)) : [],
        entries = [...bag.itemsIn(pkg), ...reds].flatMap(item => entriesOf(item, pkg)),
        keysOf = ORDERS[pkg];
    if (!keysOf) return entries;
    return entries
        .map(entry => ({ entry, keys: keysOf(entry as Required<EqpSelItemInfo>) }))
        .sort((a, b) => a.keys.reduce((order, key, i) => order || key - b.keys[i], 0))
        .map(({ entry }) => entry);
}
