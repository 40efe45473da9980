import { flag, many, MsgRecord, text, u16, u32, u8 } from '#core';

/** What the player has done on a supply map: ever, today, and whether he has opened today's chest. */
export class SupplyMapState extends MsgRecord({ map: u32, isCleared: flag, isFought: flag, hasChest: flag }) {}

/** A clearance of a supply map. */
export class SupplyRecord extends MsgRecord({ server: u32, names: many(u8, text(u8)), rounds: u16, time: u32 }) {}
