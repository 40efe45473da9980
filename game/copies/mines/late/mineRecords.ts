import { flag, i32, i64, MsgRecord, str, u32, u8 } from '#core';
import {
    _MAX_NAMESIZE,
    ATTR,
    GUILD_NAME_LEN,
    MainCommon,
    MINE_MINING_MAX_MINUTE,
    MINE_MINING_MIN_MINUTE,
    ownAttr,
    ownName,
    SerTimeMgr,
    VQGuildMgr,
} from '#game';
import { MineMgr, s_mine_battle } from '#late';

const NAME = str(_MAX_NAMESIZE),
    GUILD_NAME = str(GUILD_NAME_LEN);

/** What can be done at a mine: four kinds of fights, and mining one's own. */
export const MINE_ACT_TYPE = { occupy: 1, rob: 2, expel: 3, block: 4, mining: 5 } as const;

/** The side whose fights a log holds. */
export const MINE_BATTLE_LOG_TYPE = { user: 1, guild: 2, server: 3 } as const;

/** A mine that somebody holds. What the server says of the player's own is older than what the client knows. */
export class MineBattleInfo extends MsgRecord({
    u32MineID: u32,
    _idOwner: i64,
    _OwnerName: NAME,
    nBattlePower: i64,
    _u32LookFace: u32,
    /** When the present mining began. */
    _ItemBeginTime: i64,
    _i32DailyScore: i32,
    /** 0 for none. */
    _idGuild: i64,
    _GuildName: GUILD_NAME,
}) {
    get isMyMine(): boolean {
        return this.u32MineID === MineMgr.Ins.getMyMineID();
    }

    get idOwner(): number {
        return this.isMyMine ? ownAttr(ATTR.id) : this._idOwner;
    }
    get OwnerName(): string {
        return this.isMyMine ? ownName() : this._OwnerName;
    }
    get u32LookFace(): number {
        return this.isMyMine ? ownAttr(ATTR.look) || 1 : this._u32LookFace;
    }
    get BattlePower(): string {
        return MainCommon.MoneyFormate(this.isMyMine ? ownAttr(ATTR.battlePower) : this.nBattlePower);
    }
    get idGuild(): number {
        return this.isMyMine ? (VQGuildMgr.Ins.GetMyGuildInfo()?.idGuild ?? 0) : this._idGuild;
    }
    get GuildName(): string {
        return this.isMyMine ? (VQGuildMgr.Ins.GetMyGuildInfo()?.guildName ?? '') : this._GuildName;
    }
    get i32DailyScore(): number {
        return this.isMyMine ? MineMgr.Ins.getDailyScore() : this._i32DailyScore;
    }
    get ItemBeginTime(): number {
        return this.isMyMine ? MineMgr.Ins.getItemBeginTime() : this._ItemBeginTime;
    }

    /** Seconds. */
    get miningTime(): number {
        return Math.min(SerTimeMgr.Ins.NowRelSec - this.ItemBeginTime, MINE_MINING_MAX_MINUTE * 60);
    }
    /** Seconds until the holder may collect; from 0 down he may. */
    get miningCD(): number {
        return MINE_MINING_MIN_MINUTE * 60 - this.miningTime;
    }
    /** What the holder would collect now. */
    get predictIncome(): number {
        return Math.floor(this.miningTime / 60) * (s_mine_battle.Ins.Query(this.u32MineID)?.item_num ?? 0);
    }

    get area(): number {
        return s_mine_battle.getAreaID(this.u32MineID);
    }

    /** The player's guild or the player himself holds it. */
    get isFamilyMine(): boolean {
        const guild = VQGuildMgr.Ins.GetMyGuildInfo()?.idGuild;
        return this.isMyMine || (!!guild && this.idGuild === guild);
    }
}

/** What the player has of the mines. Times are seconds of the server. */
export class MineBattleUserData extends MsgRecord({
    /** 0 for none. */
    u32MineID: u32,
    i32DailyBuyCount: i32,
    i32DailyRobCount: i32,
    i64ItemBeginTime: i64,
    i64LastExpelTime: i64,
    i64LastBlockadeTime: i64,
    /** The player who blockaded this one last, and when. */
    szBlockaderName: NAME,
    szBlockaderGuildName: GUILD_NAME,
    i64BlockedTime: i64,
}) {}

const SIDES = { szUser1Name: NAME, szUser1GuildName: GUILD_NAME, szUser2Name: NAME, szUser2GuildName: GUILD_NAME };
const OUTCOME = {
    u8User1IsAtker: flag,
    /** One of `MINE_ACT_TYPE`. */
    u8AtkType: u8,
    /** Mine currency that changed hands. */
    i32ItemNum: i32,
    u8User1Win: flag,
};

/** A fight for a mine, as it is announced to the guild. The first side is the one that the line is about. */
export class MineChatLog extends MsgRecord({ idMine: u32, ...SIDES, ...OUTCOME }) {}

/** The same in a log. */
export class MineLog extends MsgRecord({
    idLog: i64,
    idMine: u32,
    idUser1: i64,
    szUser1Name: NAME,
    idUser1Guild: i64,
    szUser1GuildName: GUILD_NAME,
    idUser2: i64,
    szUser2Name: NAME,
    idUser2Guild: i64,
    szUser2GuildName: GUILD_NAME,
    ...OUTCOME,
    i64LogTime: i64,
}) {
    get area(): number {
        return s_mine_battle.getAreaID(this.idMine);
    }
}

/** A mine that a member of the player's guild holds. */
export class MineFamilyInfo extends MsgRecord({ u32MineID: u32, idMember: i64, szMemberName: NAME }) {
    get area(): number {
        return s_mine_battle.getAreaID(this.u32MineID);
    }
}
