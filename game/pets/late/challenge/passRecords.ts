import { flag, MsgRecord, u16, u32, u8 } from '#core';

/** A pass of the pet challenge that has been won; the two marks hold for today. */
export class PetPassRecord extends MsgRecord({ map: u32, stars: u8, isAwarded: flag, isFought: flag }) {}

export class PetChapterRecord extends MsgRecord({ chapter: u16, stars: u8 }) {}
