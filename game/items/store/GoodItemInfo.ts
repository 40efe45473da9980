import { MsgRecord, u32 } from '#core';

/** One item type and how many of it: what an award gives or a price asks. */
export class GoodItemInfo extends MsgRecord({ idItemType: u32, unItemAmount: u32 }) {}
