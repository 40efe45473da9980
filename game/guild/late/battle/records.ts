import { flag, i32, i64, many, MsgRecord, rec, row, str, u16, u32, u8 } from '#core';
import { _MAX_NAMESIZE, s_gift_item, s_item_type, VQServerIpMgr, ui } from '#game';
import { FmlBattleMgr } from '#late';
import { TEXT } from '#texts';

/** Ids of the three members of a team; 0 for an empty seat. */
const team = row(3, i64);

export class DoorGuards extends MsgRecord({ first: team, second: team, spare: row(2, i32) }) {}
export class NorthGuards extends MsgRecord({ first: team, spare: row(2, i32) }) {}

/** One side of the guild battle: its guild, the guards of its doors and its broken nodes. */
export class BattlePosInfo extends MsgRecord({
    guildId: i64,
    guildName: str(_MAX_NAMESIZE),
    guildLev: u8,
    /** The guild no longer exists. */
    guildDel: flag,
    gsId: u32,
    door1: rec(DoorGuards),
    door2: rec(DoorGuards),
    door3: rec(DoorGuards),
    door4: rec(NorthGuards),
    /** One bit for each broken node, from bit 1. */
    breakFlag: i64,
    /** Seats of the guards that officers hold. */
    jobFlag: i64,
}) {
    /** @param slot 1 or 2; the north door has only one team */
    teamAt(door: number, slot: number): number[] {
        const guards: { first: number[]; second?: number[] } | undefined = [this.door1, this.door2, this.door3, this.door4][door - 1];
        return (slot === 1 ? guards?.first : guards?.second) ?? [];
    }
}

/** A guard of a door. */
export class FaceInfo {
    constructor(
        public uid = 0,
        public bp = 0,
        /** -1 for nobody. */
        public look = -1,
        public userName = '',
    ) {}

    IsEffect(): boolean {
        return this.look !== -1;
    }
}

/** When a stage of the weekend's battle takes bets and when it is fought, in server seconds. */
export class BTimeInfo extends MsgRecord({ guessBg: u32, guessEd: u32, opnBg: u32, opnEd: u32 }) {}

/** How the battle stands for the player and his guild. */
export class GuildBattleState extends MsgRecord({
    pveFlag: i64,
    pvpFlag: i64,
    /** The player's own points. */
    score: u32,
    defenseScore: u32,
    guildScore: u32,
    rivalScore: u32,
    guildPower: i64,
    rivalPower: i64,
    updated: u32,
    /** The weekend's battle, on which players bet. */
    isBetting: flag,
    /** By stage. */
    stages: many(u8, rec(BTimeInfo)),
}) {}

/** Kinds of lines in the log. */
export const BATTLE_LINE = {
    nodesBroken: 1, // and the points for them
    doorBroken: 2,
    allBroken: 3,
    nodesLost: 4,
    doorLost: 5,
    allLost: 6,
    defended: 7, // points for the doors that have held
} as const;

/** A line of the log. */
export class GuildBattleLine extends MsgRecord({
    key: u32,
    /** `BATTLE_LINE` */
    kind: u8,
    spare: u8,
    door: u8,
    value1: u32,
    value2: u32,
    doorMask: u16,
}) {}

type GuildValues = [number, number, number, string, number, number, number, number];

/** A guild in the bracket of the weekend's battle. */
export class BRankItem {
    /** Stage from 1; 5 is the champion's. */
    rpos = 0;
    /** Pair of the stage, and the place in it. */
    group = 0;
    gpos = 0;
    gname = '';
    guid = 0;
    gsId = 0;
    tpoint = 0;
    bp = 0;

    parseFromWeb(values: readonly unknown[] | null | undefined): void {
        if (!values) return;
        [this.rpos, this.group, this.gpos, this.gname, this.guid, this.gsId, this.tpoint, this.bp] = values as GuildValues;
    }

    get GuildName(): string {
        return (VQServerIpMgr.Ins.Get_s_serverip(this.gsId)?.region_D ?? `S${this.gsId}.`) + this.gname;
    }

    /** The player's bet on it. */
    get GuessInfo(): s_gift_item | undefined {
        return FmlBattleMgr.Ins.GetGuessItem(this.rpos, this.group, this.gpos);
    }
}

/** A bet of the player. */
export class BGuessLog {
    rpos = 0;
    group = 0;
    gpos = 0;
    /** The stake. */
    itemInfo?: s_gift_item;
    state = 0;

    get GuildName(): string {
        return FmlBattleMgr.Ins.GetWFmlItemEx(this.rpos, this.group, this.gpos)?.GuildName ?? '';
    }

    /** Plain text. */
    get LogStr(): string {
        if (!this.itemInfo) return '';
        const { itemtype, item_data } = this.itemInfo;
        return ui.text(TEXT.betRecord, this.GuildName, item_data, s_item_type.Ins.QueryName(itemtype));
    }
}
