import { MsgRecord, flag, i32, i64, str, u16, u32, u8, type IMsgSerialize, type OutBuffer } from '#core';

/** How an arena battle begins. */
export class ArenaBattleStart extends MsgRecord({ idAtker: i64, idDefender: i64, u8BattleType: u8, u32BattleID: u32 }) {}

const SHORT_GUILD_NAME = 15;

/** A combatant's guild, as shown on the field. */
export class ArenaBattleField extends MsgRecord({ idRole: i64, guildLev: u16, guildName: str(SHORT_GUILD_NAME), nShowTitleId: i32 }) {
    guildNameLen = SHORT_GUILD_NAME;
}

export class ArenaBattleRobot extends MsgRecord({ idRole: i64 }) {}

/** A card's highest attacks in a battle, for the server's check. */
export class BattleCheatCard extends MsgRecord({ idCard: i64, nMaxNormalAtk: i64, nMaxSkillAtk: i64 }) {
    static serializeZero(w: OutBuffer): boolean {
        return new BattleCheatCard().serialize(w);
    }
}

export class BattleCheatUserSkill extends MsgRecord({ u32SKillType: u32, nNum: i32, nMaxAtk: i64 }) {
    static serializeZero(w: OutBuffer): boolean {
        return new BattleCheatUserSkill().serialize(w);
    }
}

const CARD_SLOTS = 9;
const SKILL_SLOTS = 3;

/** What a client reports of a battle, for the server's check. */
export class BattleCheatInfo implements IMsgSerialize {
    u32BattleID = 0;
    u32MapID = 0;
    idTargetUser = 0;
    stCards: BattleCheatCard[] = [];
    stBattleCheatUserSkill: BattleCheatUserSkill[] = [];
    i64CurHP = 0;
    i64Dmg = 0;
    i64RecoverHP = 0;

    serialize(w: OutBuffer): boolean {
        w.pushUint32(this.u32BattleID);
        w.pushUint32(this.u32MapID);
        w.pushUint64(this.idTargetUser);
        for (let i = 0; i < CARD_SLOTS; i++) {
            if (this.stCards[i]) this.stCards[i].serialize(w);
            else BattleCheatCard.serializeZero(w);
        }
        for (let i = 0; i < SKILL_SLOTS; i++) {
            if (this.stBattleCheatUserSkill[i]) this.stBattleCheatUserSkill[i].serialize(w);
            else BattleCheatUserSkill.serializeZero(w);
        }
        w.pushInt64(this.i64CurHP);
        w.pushInt64(this.i64Dmg);
        return w.pushInt64(this.i64RecoverHP);
    }
}

/** How a battle against a player begins; a series sends one for each battle. */
export class BattleHeader extends MsgRecord({
    idTarget: i64,
    nTopType: i32,
    nBattleId: i32,
    u8Win: u8,
    nErr: i32,
    nTotalRound: u8,
    bSendReport: flag,
}) {}
