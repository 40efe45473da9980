import { i64, many, MsgRecord, rec, u16, u32, u8 } from '#core';

/** A stack of items. */
export class ItemRecord extends MsgRecord({ uid: i64, itemType: u32, count: i64, time: i64 }) {}

export class ItemAttrRecord extends MsgRecord({ id: u16, value: i64 }) {}

/** An item with attributes of its own; its count is 1 unless they say otherwise. */
export class InstanceRecord extends MsgRecord({ uid: i64, itemType: u32, time: i64, attrs: many(u8, rec(ItemAttrRecord)) }) {}

/** One extra attribute of god equipment. */
export class GEqpAttr extends MsgRecord({ star: u8, quality: u8, eType: u8, val: u32, id: u8 }) {}

/** An entry of the temporary backpack. */
export class TempBackpackItem extends MsgRecord({ idTempItem: i64, u32ItemType: u32, u32Num: u32 }) {}

/** A timed box in its slot. `endTime` is in server seconds, 0 while it has not begun. */
export class TBItem extends MsgRecord({ pos: u8, itemType: u32, endTime: i64 }) {}
