import { i32, i64, many, MsgRecord, rec, row, u32, u8 } from '#core';
import {
    FAMILY_RACE_CFG,
    GetResult,
    GM_POS_SORT,
    BATTLE_RESULT,
    MAX_BATTLE_POS,
    PET_POS,
    SerTimeMgr,
    TROOP,
    TRUP_EXTRA_FORMATION_MAX,
    VQServerIpMgr,
} from '#game';
import { CheckUserInfoBase, FAMILY_RACE_ROBOT_FORMATION, FamilyRaceMgr, KFBattleMgr, SingleTrupGloryFormation } from '#late';

/** The player id of defenders that the game makes up. They are told apart by their forts. */
export const MSB_GUILD_PK_DUMMY_ID = 1;

const TEAMS = Array.from({ length: TRUP_EXTRA_FORMATION_MAX }, (_, i) => i + 1);

/** The three teams of a made-up defender. */
export function teamsOfRobot(fort: number): SingleTrupGloryFormation[] {
    const robot = FAMILY_RACE_ROBOT_FORMATION[fort];
    return robot ? TEAMS.map(n => SingleTrupGloryFormation.ofCards(fort, robot.posArr[n]!, robot.btPower[n], robot.hiddenInfo[n])) : [];
}

// As the game server sends them

export class FortRecord extends MsgRecord({
    leftStarNum: u8,
    fortID: u8,
    /** Attacks on its ruin. */
    nRecordNum: u8,
    idUser: i64,
}) {}

export class AttackRecord extends MsgRecord({
    /** The results of the rounds, as decimal digits from the last one: 121 for win, lose, win. */
    nRes: u8,
    fortID: u8,
    /** Stars that it aimed at; 0 for a ruin. */
    nStar: u8,
    nRecordId: u8,
    idAtkUser: i64,
    /** Rises with each attack. */
    recordIndex: i64,
}) {}

/** The teams with which an attack was fought. */
export class AttackTeams extends MsgRecord({
    fortID: u8,
    recordID: u8,
    nStar: u8,
    nResFlag: u8,
    idUser: i64,
    petType: u32,
    /** Card types of the three teams, in the order of `GM_POS_SORT`. */
    cards: row(TRUP_EXTRA_FORMATION_MAX * GM_POS_SORT.length, u32),
}) {
    get teams(): SingleTrupGloryFormation[] {
        return TEAMS.map((_, n) => {
            const cards = Array<number>(MAX_BATTLE_POS).fill(0);
            GM_POS_SORT.forEach((pos, i) => (cards[pos - 1] = this.cards[n * GM_POS_SORT.length + i]));
            cards[PET_POS - 1] = this.petType;
            return SingleTrupGloryFormation.ofCards(this.idUser, cards);
        });
    }
}

export class RaceBox extends MsgRecord({ nPos: u8, nItemType: i32, nNum: i32, idUser: i64, nTime: i64 }) {}

export const FORTS = many(u8, rec(FortRecord));
export const ATTACKS = many(u8, rec(AttackRecord));

// As the client keeps them

/** A fort and its defender. */
export class FamilyFortInfo extends CheckUserInfoBase {
    leftStarNum: number = FAMILY_RACE_CFG.max_fort_star;
    nRecordNum = 0;
    idUser = 0;

    constructor(
        readonly fortID: number,
        /** The fort belongs to the player's guild. */
        readonly isSelfFort: boolean,
    ) {
        super();
        this.isKFUID = !isSelfFort;
    }

    override get UID(): number {
        return this.idUser === MSB_GUILD_PK_DUMMY_ID ? this.fortID : this.idUser;
    }

    /** Takes what the web service knows: the defender's name, look and power. */
    parseFromWeb([, idUser, userName, lookFace, battlePower]: WebFort, leftStars: number): void {
        this.idUser = idUser;
        this.userName = userName;
        this.lookFace = lookFace;
        this.battlePower = battlePower;
        this.leftStarNum = leftStars;
        this.preferLocal = !this.isRobot;
    }

    /** Stars that were taken. */
    get nStarNum(): number {
        return FAMILY_RACE_CFG.max_fort_star - this.leftStarNum;
    }
    get isRuin(): boolean {
        return this.leftStarNum <= 0;
    }
    getLeftRuinTimes(): number {
        return FAMILY_RACE_CFG.ruin_max_times - this.nRecordNum;
    }
    canFight(showTip = false): boolean {
        return FamilyRaceMgr.Ins.isInFightTime(showTip) && (!this.isRuin || this.getLeftRuinTimes() > 0);
    }

    /** A team of the defender, from 0. */
    getForm(team: number): SingleTrupGloryFormation | undefined {
        return this.isRobot ? teamsOfRobot(this.fortID)[team] : KFBattleMgr.Ins.checkKFFormation(this.idUser, TROOP.guildRace, team + 1);
    }
}

export type WebFort = [fort: number, player: number, name: string, look: number, power: number];
export type WebAttack = [fort: number, player: number, name: string, look: number, power: number, stars: number, result: number];

/** The forts of one guild. */
export class FamilyFortInfoList {
    private readonly forts = new Map<number, FamilyFortInfo>();
    /** In server seconds. */
    private updatedAt = 0;

    constructor(readonly isSelf: boolean) {}

    /** The game server knows stars and defenders, but not who these are. Returns whether there is a new one. */
    parse(records: readonly FortRecord[]): boolean {
        let hasNew = false;
        for (const { fortID, leftStarNum, nRecordNum, idUser } of records) {
            let fort = this.forts.get(fortID);
            if (fort?.idUser !== idUser) {
                fort = new FamilyFortInfo(fortID, this.isSelf);
                hasNew = true;
            }
            this.forts.set(fortID, Object.assign(fort, { leftStarNum, nRecordNum, idUser }));
        }
        this.refreshUpdateTime();
        return hasNew;
    }

    parseFromWeb(forts?: readonly WebFort[], leftStars?: readonly number[]): void {
        if (!forts || !leftStars) return;
        forts.forEach((fort, i) => this.forts.get(fort[0])?.parseFromWeb(fort, leftStars[i] ?? 0));
        this.refreshUpdateTime();
    }

    private refreshUpdateTime(): void {
        this.updatedAt = SerTimeMgr.Ins.NowRelSec;
    }
    get isExpired(): boolean {
        return SerTimeMgr.Ins.NowRelSec >= this.updatedAt + FAMILY_RACE_CFG.kf_fort_expire_time;
    }

    getInfo(fort: number): FamilyFortInfo | undefined {
        return this.forts.get(fort);
    }
    get infos(): FamilyFortInfo[] {
        return [...this.forts.values()];
    }
    /** Those with the most stars left come first. */
    getSortList(): FamilyFortInfo[] {
        return this.infos.sort((a, b) => a.nStarNum - b.nStarNum || a.fortID - b.fortID);
    }

    reset(): void {
        this.forts.clear();
        this.updatedAt = 0;
    }
}

/** An attack on a fort. */
export class FortRecordInfo extends CheckUserInfoBase {
    fortID = 0;
    idAtkUser = 0;
    nStar = 0;
    nRes = 0;
    nRecordId = 0;
    recordIndex = 0;
    isVictory = false;
    /** The attacker's teams, once they have come. */
    teams: SingleTrupGloryFormation[] = [];

    /** @param isSelfFort the fort belongs to the player's guild; its attackers play on another server */
    constructor(readonly isSelfFort: boolean) {
        super();
        this.isKFUID = isSelfFort;
    }

    static of(record: AttackRecord, isSelfFort: boolean): FortRecordInfo {
        const { fortID, idAtkUser, nStar, nRes, nRecordId, recordIndex } = record,
            attack = Object.assign(new FortRecordInfo(isSelfFort), { fortID, idAtkUser, nStar, nRes, nRecordId, recordIndex });
        attack.isVictory = attack.winCount > attack.lossCount;
        return attack;
    }

    static ofWeb([fortID, idAtkUser, userName, lookFace, battlePower, nStar, nRes]: WebAttack, isSelfFort: boolean): FortRecordInfo {
        const fields = { fortID, idAtkUser, userName, lookFace, battlePower, nStar, nRes, isVictory: !!nRes },
            attack = Object.assign(new FortRecordInfo(isSelfFort), fields);
        attack.preferLocal = !attack.isRobot;
        return attack;
    }

    override get UID(): number {
        return this.idAtkUser === MSB_GUILD_PK_DUMMY_ID ? this.fortID : this.idAtkUser;
    }

    /** Of a round, from 0: one of `BATTLE_RESULT`. */
    getResult(round: number): number {
        return GetResult(this.nRes, round + 1);
    }
    private count(result: number): number {
        return TEAMS.filter((_, round) => this.getResult(round) === result).length;
    }
    get winCount(): number {
        return this.count(BATTLE_RESULT.WIN);
    }
    get lossCount(): number {
        return this.count(BATTLE_RESULT.LOSE);
    }

    /** A team of the attacker, from 0. */
    getForm(team: number): SingleTrupGloryFormation | undefined {
        return this.isRobot ? teamsOfRobot(this.fortID)[team] : this.teams[team];
    }
}

/** A guild of the race. */
export class FamilyBriefInfo {
    guildname = '';
    gs = 0;
    guildid = 0;
    battlePower = 0;

    getSvrDesc(): string {
        return VQServerIpMgr.Ins.Get_s_serverip(this.gs)?.region ?? '';
    }
    getDesc(): string {
        return this.getSvrDesc() + this.guildname;
    }
    /** A guild of made-up defenders is as strong as all of them together. */
    getBattlePower(): number {
        const race = FamilyRaceMgr.Ins;
        if (!race.isRobotFamily(this.guildid)) return this.battlePower;
        return race.getFortInfoList(false).infos.reduce((sum, it) => sum + it.getBattlePower(), 0);
    }
}

/** A box for the members after the race. */
export class FamilyRaceAwardBox extends CheckUserInfoBase {
    constructor(private readonly record: RaceBox) {
        super();
    }

    get nPos(): number {
        return this.record.nPos;
    }
    get nItemType(): number {
        return this.record.nItemType;
    }
    get nNum(): number {
        return this.record.nNum;
    }
    /** Until when it can be taken, in server seconds. */
    get nTime(): number {
        return this.record.nTime;
    }
    override get UID(): number {
        return this.record.idUser;
    }
    get isGot(): boolean {
        return !!this.UID;
    }
}
