import { MsgRecord, u32, u8 } from '#core';

/** The draws that the player has made at one order (`lotteryLev`) of a lottery. */
export class GMLotteryInfo extends MsgRecord({ lotteryType: u8, lotteryLev: u8, count: u32, score: u32 }) {}

/** The altar: its level, the score held, and the card type chosen there (0 for none). */
export class GMCallInfo extends MsgRecord({ Lev: u8, Score: u32, PreCardID: u32 }) {}
