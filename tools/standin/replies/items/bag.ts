import {
    ATTR,
    BAG_BUY_MAX,
    bagCellPrice,
    CELLS_PER_PURCHASE,
    GAIN,
    ITEM,
    MsgML,
    MsgQOLM,
    s_equip,
    s_item_spllit,
    s_item_type,
} from '#game';
import { on } from '../../game/answers';
import { giftOf, grant, itemOf, pay, takeItems, type Amount } from '../../game/items';
import { attr, isAttr, setAttr } from '../../game/role';

on(MsgML.Creat_BUY_EQUIP, (c, purchases) => {
    const bought = attr(c, ATTR.bagPurchases);
    if (!purchases || bought + purchases > BAG_BUY_MAX || !pay(c, [[ITEM.premiumMoney, bagCellPrice(bought, purchases)]])) return;
    setAttr(c, ATTR.bagPurchases, bought + purchases);
    setAttr(c, ATTR.bagCapacity, attr(c, ATTR.bagCapacity) + CELLS_PER_PURCHASE * purchases);
});

on(MsgML.CreateSellItemReq, (c, items) => {
    const goods = items.map(({ itemType, itemNum }): Amount => [itemType, itemNum]),
        rowOf = (type: number) => (isAttr(type) ? undefined : s_item_type.Ins.Query(type));
    if (!goods.every(([type]) => rowOf(type)) || !pay(c, goods)) return c.send(MsgML, 62, false);
    const proceeds = goods.reduce((sum, [type, count]) => sum + rowOf(type)!.money_val * count, 0),
        soldEquipment = goods.some(([type]) => rowOf(type)!.isEquip);
    grant(c, [[ITEM.money, proceeds]], GAIN.toasts);
    c.send(MsgML, 62, soldEquipment);
});

/** The gift that an item falls into; 0 when it can't be taken apart. */
const partsOf = (type: number) => s_item_spllit.Ins.GetGiftId(type) || (s_equip.Ins.Query(type)?.package_id ?? 0);

on(MsgQOLM.DecomposeItemsReq, (c, _kind, orders) => {
    const wanted = orders.map(({ id, num }) => [id, num] as const),
        taken = orders.length && orders.every(({ id }) => partsOf(itemOf(c, id)?.type ?? 0)) && takeItems(c, wanted);
    if (!taken) return c.send(MsgQOLM, 60, false);
    const parts = taken.flatMap(([type, count]) => giftOf(partsOf(type), count));
    grant(c, parts, GAIN.toasts);
    c.send(MsgQOLM, 60, true);
});
