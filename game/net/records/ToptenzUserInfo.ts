import { i32, i64, many, MsgRecord, rec, row, str, u32, u8, type InBuffer, type OutBuffer } from '#core';
import { _MAX_NAMESIZE, GUILD_NAME_LEN, ML_FORMATION_MAX_NUM, RANK_TYPE, SER_PET_NAME_LENGTH } from '#game';

/** The looks that a player wears. */
// prettier-ignore
export class ToptenzUserTraCard extends MsgRecord({
    nRideTypeId: i32, u8RideRank: u8,
    nWingTypeId: i32, u8WingRank: u8,
    nTitleTypeId: i32,
    nFashionTypeId: i32,
    nMagWeaponTypeId: i32, u8MagWeaponRank: u8,
    nGodWeaponTypeId: i32, uGodWeaponRank: u8,
    nGodFormationTypeId: i32, uGodFormationRank: u8,
    nStateTypeId: i32, uStateRank: u8,
    nBeastTypeId: i32, uBeastRank: u8,
    nLineageTypeId: i32, uLineageRank: u8,
    nMaidTypeId: i32, uMaidRank: u8,
    nWarBookTypeId: i32, uWarBookRank: u8,
    nGodSpearTypeId: i32, uGodSpearRank: u8,
    nSpArmorTypeId: i32, uSpArmorRank: u8,
    nGloryTypeId: i32, nGloryTimeLimit: i64,
    ringRank: u8,
}) {}

/** Another player, with all that it takes to draw his team. */
export class ToptenzUserInfo extends MsgRecord({
    idRole: i64,
    u8UserLev: u8,
    szName: str(_MAX_NAMESIZE),
    /** The pet's variant look. */
    flag: u8,
    petName: str(SER_PET_NAME_LENGTH),
    nBattlePower: i64,
    u32LookFace: u32,
    u8Vip: u8,
    trainCard: rec(ToptenzUserTraCard),
    /** Card types by battle slot. */
    forCards: row(ML_FORMATION_MAX_NUM, u32),
    /** What he is ranked by. */
    i64Val: i64,
    guildName: str(GUILD_NAME_LEN),
    extVal: i64,
    extName: str(_MAX_NAMESIZE),
    jobQuality: u8,
    decoration_card: u32,
}) {
    /** His place in the list that the record is of, from 1; 0 for none. */
    n32Position = 0;
    /** The server made him up: only id, name, look, level and power are set. */
    isRobot = false;

    /** Other players' records don't tell the looks of their mercenaries. */
    GetMerSkinUsedType(_slot: number): number {
        return 0;
    }
}

/** A player and his place, from 0. */
export class PlacedPlayer extends MsgRecord({ position: i32, player: rec(ToptenzUserInfo) }) {}

/** A made-up player among them. */
export class PlacedRobot extends MsgRecord({
    position: i32,
    idRole: i64,
    szName: str(_MAX_NAMESIZE),
    u32LookFace: u32,
    u8UserLev: u8,
    nBattlePower: i32,
}) {}

/** The rankings that tell more of their made-up players than the place. */
const TELLS_ROBOTS: readonly number[] = [RANK_TYPE.arena, RANK_TYPE.godTrial];
const ROBOTS = many(u8, rec(PlacedRobot));

/** Some of the top players of a ranking, which has `total` in all. */
export class TopPlayers extends MsgRecord({
    rankType: u32,
    total: i32,
    /** The player's own place, from 0. */
    ownPosition: i32,
    /** A list that isn't longer than this comes whole: the players known from it before are forgotten. */
    whole: i32,
    players: many(u8, rec(PlacedPlayer)),
}) {
    robots: PlacedRobot[] = [];

    override parse(r: InBuffer): boolean {
        super.parse(r);
        if (TELLS_ROBOTS.includes(this.rankType)) this.robots = ROBOTS.read(r);
        return true;
    }

    override serialize(w: OutBuffer): boolean {
        super.serialize(w);
        if (TELLS_ROBOTS.includes(this.rankType)) ROBOTS.write(w, this.robots);
        return true;
    }
}

/** One worn look; `cardType` is its kind. */
export class TraCardLookItem extends MsgRecord({ cardType: u8, typeId: u32, rankLev: u32, soulLev: u8 }) {}

/** The looks of one place of a ranking. */
export class ToptenzLookInfo extends MsgRecord({
    szName: str(_MAX_NAMESIZE),
    u32LookFace: u32,
    u8Vip: u8,
    flag: u32,
    gloryTimeLimit: i64,
    trainCards: many(u8, rec(TraCardLookItem)),
}) {
    getItem(mainType: number): TraCardLookItem | undefined {
        return this.trainCards.find(it => it.cardType === mainType);
    }
}
