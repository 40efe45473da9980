import {
    ATTR,
    BAG_BUY_MAX,
    bagCellPrice,
    CELLS_PER_PURCHASE,
    GAIN,
    ITEM,
    MONTH_CARD_CELLS,
    MsgML,
    MsgQOLM,
    PRIVILEGE_CARD,
    s_item_type,
} from '#game';
import { splitGiftOf } from '#late';
import { on } from '../../game/answers';
import { grantCells } from '../../game/bagCells';
import type { Connection } from '../../game/Connection';
import { afterRequest, beforeLogin } from '../../game/hooks';
import { giftOf, grant, itemOf, pay, takeItems, type Amount } from '../../game/items';
import { cardRuns } from '../../game/privileges';
import { attr, isAttr, setAttr } from '../../game/role';

on(MsgML.Creat_BUY_EQUIP, (c, purchases) => {
    const bought = attr(c, ATTR.bagPurchases);
    if (!purchases || bought + purchases > BAG_BUY_MAX || !pay(c, [[ITEM.premiumMoney, bagCellPrice(bought, purchases)]])) return;
    setAttr(c, ATTR.bagPurchases, bought + purchases);
    setAttr(c, ATTR.bagCapacity, attr(c, ATTR.bagCapacity) + CELLS_PER_PURCHASE * purchases);
});

const updateCapacity = (c: Connection) => grantCells(c, 'monthCard', cardRuns(c, PRIVILEGE_CARD.plainMonth) ? MONTH_CARD_CELLS : 0);
for (const moment of [beforeLogin, afterRequest]) moment(updateCapacity);
on(MsgML.createUpdBagMaxA, updateCapacity);

on(MsgML.CreateSellItemReq, (c, items) => {
    const goods = items.map(({ itemType, itemNum }): Amount => [itemType, itemNum]),
        rowOf = (type: number) => (isAttr(type) ? undefined : s_item_type.Ins.Query(type));
    if (!goods.every(([type]) => rowOf(type)) || !pay(c, goods)) return c.send(MsgML, 62, false);
    const proceeds = goods.reduce((sum, [type, count]) => sum + rowOf(type)!.money_val * count, 0),
        soldEquipment = goods.some(([type]) => rowOf(type)!.isEquip);
    grant(c, [[ITEM.money, proceeds]], GAIN.toasts);
    c.send(MsgML, 62, soldEquipment);
});

on(MsgQOLM.DecomposeItemsReq, (c, _kind, orders) => {
    const wanted = orders.map(({ id, num }) => [id, num] as const),
        isAllowed = orders.length > 0 && orders.length <= MsgQOLM.ORDERS_PER_REQUEST,
        taken = isAllowed && orders.every(({ id }) => splitGiftOf(itemOf(c, id)?.type ?? 0)) && takeItems(c, wanted);
    if (!taken) return c.send(MsgQOLM, 60, false);
    const parts = taken.flatMap(([type, count]) => giftOf(splitGiftOf(type), count));
    grant(c, parts, GAIN.toasts);
    c.send(MsgQOLM, 60, true);
});
