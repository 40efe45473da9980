import { i64, MsgRecord, row, u32, u8 } from '#core';
import { D_PET_EQUIP_POS_EQUIP_MAX_NUM } from '#game';

/** A slot, from 0, with its box (0 for none) and the server's second at which that is finished. */
export class PetEquipBoxInfo extends MsgRecord({ nPos: u8, idBall: u32, nEndTime: i64 }) {
    /** The end has been announced. */
    isOpen = false;
}

/** What was rolled for a piece, and the pet that wears it. */
export class PetEquipValues extends MsgRecord({ uid: i64, type1: u32, value1: u32, type2: u32, value2: u32, skill: u32, wearer: i64 }) {}

/** The uids that a pet wears, position 1 first; 0 is an empty position. */
export class PetEquipLayout extends MsgRecord({ card: i64, items: row(D_PET_EQUIP_POS_EQUIP_MAX_NUM, i64) }) {}
