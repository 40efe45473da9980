import { Message, MsgRecord, Observer, i32, i64, many, push, rec, u16, u32, u8, type Reply } from '#core';
import {
    ATTR,
    CardEquipFlag,
    ComPKMgr,
    EquipEnhanceFlag,
    EquipFlag,
    EVT_GUILD_INFO,
    EVT_ITEMS,
    EVT_ROLE_ATTR,
    EVT_ROLE_ATTR64,
    EVT_UNSTACKABLE_ITEMS,
    FashionFlag,
    GEqpAttr,
    InstanceRecord,
    IsEquipItem,
    ItemRecord,
    OTHER_PUSH,
    ownAttr,
    RoleAttrMap,
    VQComAttrMgr,
    VQGuildMgr,
    isBetween,
    ITEM,
} from '#game';

class AttrValue extends MsgRecord({ value: i32, code: u8 }) {}

/** Every change of the player's attributes and items. */
export class MsgRoleAttr extends Message {
    /** An attribute of the player has changed. */
    static reply6 = push([i64, i32, u8], (player, value, code) => {
        if (player !== ownAttr(ATTR.id)) return;
        const attr = setAttr(code, value);
        if (attr) Observer.dispatchEvent(EVT_ROLE_ATTR, attr);
        else if (code === OTHER_PUSH.guildDevotion) setDevote(value);
    });

    /** Several attributes of the player have changed at once. */
    static reply7 = push([i64, many(u8, rec(AttrValue))], (player, attrs) => {
        if (player !== ownAttr(ATTR.id)) return;
        for (const { code, value } of attrs) setAttr(code, value);
        Observer.dispatchEvent(EVT_ROLE_ATTR);
    });

    /** An attribute of the player has changed, whose value may need 64 bits. */
    static reply8 = push([i64, u8], (value, code) => {
        const attr = RoleAttrMap[code];
        if (attr) VQComAttrMgr.Ins.Update(attr.eType, value, attr.eCate);
        Observer.dispatchEvent(EVT_ROLE_ATTR64);
    });

    /** The player has won an item that stacks, and held none of it. */
    static reply10 = push([rec(ItemRecord)], item => {
        addItem(item);
        NotifyItemAdded(item.itemType);
    });

    /** An item of the player is used up or gone. */
    static reply11 = push([i64], uid => {
        VQComAttrMgr.Ins.DelItem(uid);
        Observer.dispatchEvent(EVT_ITEMS);
    });

    /** An attribute of an item has changed, such as its count. */
    static reply12 = push([i64, u32, i64], (uid, attr, value) => {
        VQComAttrMgr.Ins.UpdateItem(uid, attr, value);
        Observer.dispatchEvent(EVT_ITEMS);
        EquipFlag.Ins.Notify();
    });

    /** All stacks of items that the player holds, at login. */
    static reply14 = push([many(i32, rec(ItemRecord))], items => {
        items.forEach(addItem);
        for (const type of new Set(items.map(i => i.itemType))) NotifyItemAdded(type);
    });

    /** One item with its attributes 3 to 8. */
    static reply15 = push([i64, u32, u16, u8, u32, i64, u16, u32], (uid, itemType, ...attrs) => {
        VQComAttrMgr.Ins.AddItem(
            uid,
            itemType,
            1,
            0,
            attrs.map((value, i) => ({ id: 3 + i, value })),
        );
        NotifyItemAdded(itemType);
    });

    /** All items of the player that don't stack, at login. */
    static reply17 = push([many(u16, rec(InstanceRecord))], items => {
        VQComAttrMgr.Ins.ParseUnstackableItems(items);
        Observer.dispatchEvent(EVT_UNSTACKABLE_ITEMS);
    });

    /** The player has won an item that doesn't stack. */
    static reply18 = push([rec(InstanceRecord)], item => {
        NotifyItemAdded(VQComAttrMgr.Ins.ParseUnstackableItems1(item));
        Observer.dispatchEvent(EVT_UNSTACKABLE_ITEMS);
    });

    /** All attributes of a piece of god equipment. */
    static reply19: Reply<[uid: number, attrs: GEqpAttr[]]> = {
        fields: [i64, many(u8, rec(GEqpAttr))],
        isPush: true,
        handle: r => VQComAttrMgr.Ins.UpdateGEquip(r),
    };
}

/** Stores a pushed value; returns the attribute's id, or 0 when it is no attribute of the store. */
function setAttr(code: number, value: number): number {
    const attr = RoleAttrMap[code],
        arena = ComPKMgr.Ins;
    if (attr) {
        VQComAttrMgr.Ins.Update(attr.eType, value, attr.eCate);
        return attr.eType;
    }
    if (code === OTHER_PUSH.arenaBestPlace) arena.SetHisTopRank(value);
    else if (code === OTHER_PUSH.arenaResets) arena.SetResetTiems(value);
    else if (code === OTHER_PUSH.arenaFights) arena.SetFightTimes(value);
    else if (code === OTHER_PUSH.arenaFoughtAt) arena.SetLastFightTime(value);
    else if (code === OTHER_PUSH.arenaRecoveredAt) arena.SetLastCountRevertTime(value);
    return 0;
}

function setDevote(value: number): void {
    const guild = VQGuildMgr.Ins.GetMyGuildInfo();
    if (!guild) return;
    guild.devote = value;
    Observer.dispatchEvent(EVT_GUILD_INFO);
}

function addItem({ uid, itemType, count, time }: ItemRecord): void {
    VQComAttrMgr.Ins.AddItem(uid, itemType, count, time);
}

/** A new item wakes the red dots that it may light. */
function NotifyItemAdded(type: number): void {
    if (IsEquipItem(type)) {
        EquipFlag.Ins.Notify();
        CardEquipFlag.Ins.Notify();
    } else if (isBetween(type, ITEM.firstFashionItem, 12006999)) {
        FashionFlag.Ins.Notify();
    } else if (isBetween(type, ITEM.enhanceStone, 14499999)) {
        EquipEnhanceFlag.Ins.Notify();
    }
    Observer.dispatchEvent(EVT_ITEMS);
}
