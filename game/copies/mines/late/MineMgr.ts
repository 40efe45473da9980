import { escapeMarkup } from '#engine';
import { Ins, Observer, type Message } from '#core';
import {
    ACT_TYPE,
    BattleMgr,
    EVT_MINE_GUILD_LIST,
    EVT_MINE_LOG,
    EVT_MINES,
    EVT_OWN_MINE,
    EVT_RELOGIN,
    GMPkFormationMgr,
    MainCommon,
    MINE_BE_BLOCKED_TIME_MINUTE,
    MINE_BLOCK_CD_MINUTE,
    MINE_EXPEL_CD_MINUTE,
    MINE_OCCUPY_CD_MINUTE,
    MINE_OPEN_DAY,
    MINE_OPEN_LEV,
    MINE_OPEN_MIX_DAY,
    RechargeFirstMgr,
    SerTimeMgr,
    TROOP,
    TRUP_TYPE2FORM_TYPES,
    ui,
    VQActivityMapMgr,
    VQTimerMgr,
    WND,
} from '#game';
import {
    MINE_ACT_TYPE,
    MineBattleInfo,
    MsgVX4,
    s_mine_battle,
    type MineBattleUserData,
    type MineChatLog,
    type MineFamilyInfo,
    type MineLog,
    type OtherPosInfo,
} from '#late';
import { TEXT } from '#texts';

/** Everybody has this mine for himself. */
export const PERSON_MINE_ID = 1;
/** The formations that fight for mines, in their order. */
export const MINE_FORMATIONS: readonly number[] = TRUP_TYPE2FORM_TYPES[TROOP.mine]!;

const TICK_MS = 5000;
/** Seconds before a list is asked for again. */
const ASK_AGAIN = 30;
const FIGHTS: Readonly<Record<number, (mine: number, holder: number) => Message>> = {
    [MINE_ACT_TYPE.occupy]: (mine, holder) => MsgVX4.askMineBattleOccupyReq(mine, holder),
    [MINE_ACT_TYPE.rob]: (mine, holder) => MsgVX4.askMineBattleRobbedReq(mine, holder),
    [MINE_ACT_TYPE.expel]: (mine, holder) => MsgVX4.askMineBattleExpelReq(mine, holder),
    [MINE_ACT_TYPE.block]: (mine, holder) => MsgVX4.askMineBattleBlockadeReq(mine, holder),
};
/** The texts of a log line by what happened to its first side, and those of a blockade. */
const STR_LINE = {
    attacked: [TEXT.mineLogAttack, TEXT.mineLogAttackOnPlayer],
    lost: [TEXT.mineLogLost, TEXT.mineLogLostByPlayer],
    heldOut: [TEXT.mineLogHeldOut, TEXT.mineLogPlayerHeldOut],
};

const now = () => SerTimeMgr.Ins.NowRelSec;
const secondsLeft = (minutes: number, since: number | undefined) => (since === undefined ? 0 : minutes * 60 - (now() - since));
/** "[guild]name", as a text with markup. */
const sideText = (guild: string, name: string) => escapeMarkup(guild ? `[${guild}]${name}` : name);

/** What one of `MINE_ACT_TYPE` is called. */
export const getMineBattleTypeStr = (type: number): string => ui.text(type in FIGHTS ? TEXT.occupyMine + type - 1 : 0);

/** The mines that players hold, and the player's own share in them. */
export class MineMgr {
    static get Ins(): MineMgr {
        return Ins(MineMgr);
    }

    /** Tells the red dot when an hour of mining is over. */
    static atLogin(): void {
        VQTimerMgr.Ins.Register(() => MineMgr.Ins.canMine() && Observer.dispatchEvent(EVT_OWN_MINE), MineMgr.Ins, TICK_MS);
    }

    private readonly MineDic = new Map<number, MineBattleInfo>();
    private userData?: MineBattleUserData;
    private userDailyScore = 0;
    /** By log type, then by id. */
    private readonly LogDic = new Map<number, Map<number, MineLog>>();
    /** Undefined until the server has answered. */
    private MineFamilyArr: MineFamilyInfo[] | undefined;
    /** By player, then by formation type. */
    private readonly otherPosInfo = new Map<number, Map<number, OtherPosInfo>>();
    /** When each list was asked for. */
    private readonly askedAt = new Map<string, number>();
    private onBattleMineId = 0;
    private onBattleActType = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clear, this);
    }

    clear(): void {
        for (const known of [this.MineDic, this.LogDic, this.otherPosInfo, this.askedAt]) known.clear();
        this.MineFamilyArr = undefined;
        this.userData = undefined;
        this.userDailyScore = this.onBattleMineId = this.onBattleActType = 0;
    }

    // What the server tells

    parseMineInfoList(mines: MineBattleInfo[]): void {
        for (const mine of mines) this.MineDic.set(mine.u32MineID, mine);
        Observer.dispatchEvent(EVT_MINES);
    }

    parseMineInfo(mine: MineBattleInfo): void {
        // The player knows more of his own mine than the record says.
        if (mine._idOwner || mine.isMyMine) this.MineDic.set(mine.u32MineID, mine);
        else this.MineDic.delete(mine.u32MineID);
        Observer.dispatchEvent(EVT_MINES);
    }

    parseMineUserData(data: MineBattleUserData): void {
        const { u32MineID: mine } = data;
        // The record of the player's own mine names no holder, and goes when the mine is lost.
        if (!this.getMineInfo(this.getMyMineID())?._idOwner) this.MineDic.delete(this.getMyMineID());
        // No list has the mine that each player has for himself.
        this.MineDic.delete(PERSON_MINE_ID);
        this.userData = data;
        if (mine && !this.MineDic.has(mine)) this.MineDic.set(mine, MineBattleInfo.of({ u32MineID: mine }));
        Observer.dispatchEvent(EVT_MINES);
        Observer.dispatchEvent(EVT_OWN_MINE);
    }

    parseDailyScore(score: number): void {
        this.userDailyScore = score;
        Observer.dispatchEvent(EVT_OWN_MINE);
        Observer.dispatchEvent(EVT_MINES);
    }

    parseMineLog(logType: number, logs: MineLog[]): void {
        const known = this.LogDic.get(logType) ?? new Map<number, MineLog>();
        this.LogDic.set(logType, known);
        for (const log of logs) known.set(log.idLog, log);
        Observer.dispatchEvent(EVT_MINE_LOG);
    }

    parseMineFamilyInfoBeg(): void {
        this.MineFamilyArr = [];
    }
    parseMineFamilyInfo(mines: MineFamilyInfo[]): void {
        this.MineFamilyArr?.push(...mines);
    }
    parseMineFamilyInfoEnd(): void {
        Observer.dispatchEvent(EVT_MINE_GUILD_LIST);
    }

    setOtherPosInfo(info: OtherPosInfo | null | undefined, formType: number): void {
        if (!info || !MINE_FORMATIONS.includes(formType)) return;
        const known = this.otherPosInfo.get(info.idTarget) ?? new Map<number, OtherPosInfo>();
        this.otherPosInfo.set(info.idTarget, known.set(formType, info));
    }

    // Lists to ask for

    private askAgain(list: string, ask: () => Message, interval: number): void {
        const last = this.askedAt.get(list);
        if (last !== undefined && now() - last <= interval) return;
        this.askedAt.set(list, now());
        ask().send();
    }

    askLog(logType: number, interval = ASK_AGAIN): void {
        this.askAgain(`log ${logType}`, () => MsgVX4.askMineBattleLogListReq(logType), interval);
    }
    askFamilyMember(interval = ASK_AGAIN): void {
        this.askAgain('guild', () => MsgVX4.askMineBattleGuildMineInfoList(), interval);
    }
    checkToAskMineList(area: number, interval = ASK_AGAIN): void {
        this.askAgain(`area ${area}`, () => MsgVX4.askMineBattleInfoListReq(area), interval);
    }

    // What is known

    getMineInfo(mine: number): MineBattleInfo | undefined {
        return this.MineDic.get(mine);
    }
    /** 0 for none. */
    getMyMineID(): number {
        return this.userData?.u32MineID ?? 0;
    }
    getRobTimes(): number {
        return this.userData?.i32DailyRobCount ?? 0;
    }
    getBuyTimes(): number {
        return this.userData?.i32DailyBuyCount ?? 0;
    }
    getItemBeginTime(): number {
        return this.userData?.i64ItemBeginTime ?? 0;
    }
    getDailyScore(): number {
        return this.userDailyScore;
    }

    /** The oldest first; undefined until the server has answered. */
    getMineLog(logType: number): MineLog[] | undefined {
        const known = this.LogDic.get(logType);
        return known && [...known.values()].sort((a, b) => a.idLog - b.idLog);
    }
    getMineFamilyArr(): readonly MineFamilyInfo[] | undefined {
        return this.MineFamilyArr;
    }
    getAreaFamilyNumber(area: number): number {
        return this.MineFamilyArr?.filter(it => it.area === area).length ?? 0;
    }
    /** How many mines of an area a guild holds; 0 for players without one. */
    getAreaFamilyNumberByGuildID(area: number, guild: number): number {
        return guild ? [...this.MineDic.values()].filter(it => it.area === area && it.idGuild === guild).length : 0;
    }
    /** Another player's three formations, in order, as far as they have come. */
    getOtherPosInfo(player: number): (OtherPosInfo | undefined)[] | undefined {
        const known = this.otherPosInfo.get(player);
        return known && MINE_FORMATIONS.map(type => known.get(type));
    }

    /** The player may collect. */
    canMine(): boolean {
        const mine = this.getMineInfo(this.getMyMineID());
        return !!mine && mine.miningCD <= 0;
    }

    isMineOpen(showTip = false): boolean {
        const isOpen =
            MainCommon.CheckTeamLev(MINE_OPEN_LEV) &&
            (MainCommon.CheckOpenDayWithTips(MINE_OPEN_DAY) || MainCommon.CheckMixDayWithTips(MINE_OPEN_MIX_DAY));
        return isOpen || (showTip && ui.refuse(TEXT.mineOpensAt, MINE_OPEN_DAY, MINE_OPEN_MIX_DAY, MINE_OPEN_LEV));
    }

    /** The mines' shop and privilege. */
    isMinePriOpen(showTip = false): boolean {
        return this.isMineOpen(showTip) && RechargeFirstMgr.Ins.isRechargeFirstGot();
    }

    // Cool-downs, in seconds; over from 0 down

    getOccupyCD(): number {
        return secondsLeft(MINE_OCCUPY_CD_MINUTE, VQActivityMapMgr.Ins.GetActivityItem(ACT_TYPE.mineFight)?.nLastAtkTime);
    }
    getExpelCD(): number {
        return secondsLeft(MINE_EXPEL_CD_MINUTE, this.userData?.i64LastExpelTime);
    }
    getBlockadeCD(): number {
        return secondsLeft(MINE_BLOCK_CD_MINUTE, this.userData?.i64LastBlockadeTime);
    }
    /** Seconds for which the player can occupy no mine. */
    getBlockadeTime(): number {
        return secondsLeft(MINE_BE_BLOCKED_TIME_MINUTE, this.userData?.i64BlockedTime);
    }
    /** The player who laid the blockade, as a text with markup. */
    getBlockadeName(): string {
        return this.userData ? sideText(this.userData.szBlockaderGuildName, this.userData.szBlockaderName) : '';
    }

    // Fights

    /** All three formations have a god. */
    checkPosSet(): boolean {
        return MINE_FORMATIONS.every(type => GMPkFormationMgr.Ins.checkSetPos(type));
    }

    /** @param battleType one of `MINE_ACT_TYPE` */
    sendBattle(mine: number, battleType: number): void {
        const battle = BattleMgr.Ins,
            request = FIGHTS[battleType]?.(mine, this.getMineInfo(mine)?.idOwner ?? 0);
        if (!request || !s_mine_battle.Ins.Query(mine) || !battle.canReqActivityBattle()) return;
        if (battle.ReqTeamBattleSpecial(ACT_TYPE.mineFight, request)) this.setOnBattle(mine, battleType);
    }

    /** Pays for the end of the cool-down, after which the fight begins. */
    sendCleanCD(mine: number, battleType: number): void {
        MsgVX4.askMineBattleCleanCdReq(battleType, mine).send();
    }

    setOnBattle(mine: number, battleType: number): void {
        this.onBattleMineId = mine;
        this.onBattleActType = battleType;
    }
    getCurMineBattleType(): number {
        return this.onBattleActType;
    }

    /** Leads back to the mine that was fought for. */
    onBattleEndShow(): void {
        const { onBattleMineId: mine, onBattleActType: battleType } = this;
        if (!mine || !battleType) return;
        this.setOnBattle(0, 0);
        // Lists that came before the fight don't show it.
        this.askedAt.clear();
        ui.openFor(WND.mainCity);
        ui.openFor(WND.mineMap, s_mine_battle.getAreaID(mine));
        ui.openFor(WND.mineDetail, mine, battleType);
    }

    /** A fight as a text with markup. */
    formateMineLog(log: MineChatLog | MineLog | null | undefined): string {
        if (!log) return '';
        const { u8User1IsAtker: attacked, u8User1Win: won, u8AtkType: type, i32ItemNum: amount } = log,
            templates = attacked ? STR_LINE.attacked : won ? STR_LINE.heldOut : STR_LINE.lost;
        const line = ui.text(
            templates[Number(type === MINE_ACT_TYPE.block)],
            sideText(log.szUser1GuildName, log.szUser1Name),
            sideText(log.szUser2GuildName, log.szUser2Name),
            s_mine_battle.Ins.QueryName(log.idMine),
            getMineBattleTypeStr(type),
            ui.text(won ? TEXT.mineAttackSucceeded : TEXT.mineAttackFailed),
        );
        return amount ? line + ui.text(won ? TEXT.mineCrystalsGained : TEXT.mineCrystalsLost, amount) : line;
    }
}
