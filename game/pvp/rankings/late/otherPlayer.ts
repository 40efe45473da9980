import { i64, many, MsgRecord, rec, row, str, u32, u8 } from '#core';
import { _MAX_NAMESIZE, attrsPower, EQUIP_MAX_NUM, type PositionJewels } from '#game';

/** One look on the figure; `cardType` is its kind. */
export class CardLookInfo extends MsgRecord({ cardType: u8, rankLev: u8, typeId: u32 }) {}

export class UserLookInfo extends MsgRecord({
    szName: str(_MAX_NAMESIZE),
    power: i64,
    lookFace: u32,
    vipLev: u8,
    jobQuality: u8,
    cardLookInfos: many(u8, rec(CardLookInfo)),
}) {}

/** A worn piece. */
export class EquipInfo extends MsgRecord({ pos: u8, itemType: u32 }) {}

export class ExtraAttrInfo extends MsgRecord({ attrType: u8, attrVal: u32 }) {}

/** What a forged piece gives beside its own attributes. */
export class EquipInfoEx extends MsgRecord({ pos: u8, itemType: u32, point: u32, attrInfos: many(u8, rec(ExtraAttrInfo)) }) {
    get attr(): [type: number, value: number][] {
        return this.attrInfos.filter(it => it.attrType && it.attrVal).map(it => [it.attrType, it.attrVal]);
    }

    get extra_attr_point(): number {
        return attrsPower(this.attr);
    }
}

export class AttrInfo extends MsgRecord({ attrType: u8, attrVal: i64 }) {}

/** Rank and power of the cards of one kind. */
export class CardTrainRankInfo extends MsgRecord({ cardType: u8, rankLev: u8, power: u32 }) {}

/** Levels of one kind of enhancement, by position from index 0. */
export class EquipPosInfo extends MsgRecord({ kind: u8, levels: row(EQUIP_MAX_NUM, u8) }) {}

export class EquipSoulRankUpInfo extends MsgRecord({ pos: u8, soulLev: u8, rankLev: u8 }) {}

export class GuardEquipAttrInfo extends MsgRecord({ attrStarLev: u8, attrQuality: u8, attrType: u8, attrVal: u32 }) {}

export class UserGuardEquipInfo extends MsgRecord({ itemType: u32, pos: u8, guardEqpAttrInfos: many(u8, rec(GuardEquipAttrInfo)) }) {}

/** What the windows about another player show. */
export interface OtherPlayerInfo {
    look: UserLookInfo;
    attrs: AttrInfo[];
    cardRanks: CardTrainRankInfo[];
    pieces: EquipInfo[];
    rebornPieces: EquipInfo[];
    forged: EquipInfoEx[];
    enhanced: EquipPosInfo[];
    souls: EquipSoulRankUpInfo[];
    godSouls: EquipSoulRankUpInfo[];
    guards: UserGuardEquipInfo[];
    rebornGuards: UserGuardEquipInfo[];
    jewels: PositionJewels[];
}
