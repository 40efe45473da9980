import { MsgRecord, u32, u8 } from '#core';

/** A pass of the pet challenge that has been won. The award and the fight are those of today. */
export class PetPassRecord extends MsgRecord({ u32MapId: u32, u32Point: u32, u8DailyAward: u8, u8DailyFight: u8, u8FirstAward: u8 }) {}

export class PetChapterRecord extends MsgRecord({ u32ChapterId: u32, u32Point: u32 }) {}
