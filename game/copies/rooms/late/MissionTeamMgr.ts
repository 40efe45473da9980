import { GetTime, Ins, Observer, UIMgr, type InBuffer, type ObserverEvent } from '#core';
import {
    ACT_TYPE,
    AutoBattleMgr,
    BattleMgr,
    CHAT_LINE,
    ChatInfoMgr,
    CT_AUTO_START_CD,
    CT_FULL_START_CD,
    EVT_ACTIVITY_SWITCH,
    EVT_AUTO_MODE,
    EVT_RECONNECTED,
    EVT_RELOGIN,
    EVT_ROOM,
    EVT_ROOM_LIST,
    EVT_ROOM_TICK,
    MainCommon,
    MISSION_TEAM_CFG,
    MSG_TYPE,
    ownName,
    ReconnetMgr,
    roomSeats,
    s_map,
    TEAM_MAX_COUNT,
    VQActivityMapMgr,
    VQGuildMgr,
    VQTimerMgr,
    WND,
    WndBag,
    CHANNEL,
    type s_map_item,
    ui,
} from '#game';
import {
    CoopCall,
    CoopDetail,
    type CoopMemInfo,
    type CoopRoomInfo,
    hasBattlesLeft,
    MsgML,
    s_guild_battle,
    VQBuddyInfoMgr,
    MarriageMgr,
} from '#late';
import { TEXT } from '#texts';

const TICK_MS = 500;
/** How often a member asks whether his captain still waits. */
const MEMBER_ASK_MS = 3000;
const OFF = -1;
/** The countdowns of a room wait while the player has something else in front of these windows. A room whose window is closed goes on. */
const ROOM_WINDOWS = [
    WND.teamCopyRoom,
    WND.equipmentTeamCopyRoom,
    WND.marriageCopyRoom,
    WND.eliteCopyFloor,
    WND.supplyCopyRoom,
    WND.petDungeonRoom,
    WND.yearBossRoom,
    WND.guildBattleRoom,
];
/** The pages of rooms that end with them. */
const PAGES: Record<number, number | undefined> = {
    [ACT_TYPE.teamCopy]: WND.teamCopy,
    [ACT_TYPE.guildCopy]: WND.teamCopy,
    [ACT_TYPE.seniorTeamCopy]: WND.seniorTeamCopy,
    [ACT_TYPE.eliteCopy]: WND.eliteCopy,
};
/** The packet that answers whatever changes the player's own room. */
const ROOM_RECORD = `${MSG_TYPE.ML}/190`;
/** Channels by the kind of an elite copy's call. */
const ELITE_CHANNELS = [CHANNEL.world, CHANNEL.guild, CHANNEL.experienceTeam];

/** Whether a level suffices for a map: the team's, or the guild's for its own maps. */
export function CheckTeamCopyLevOK(map: s_map_item, teamLevel: number): boolean {
    if (map.activity_type === ACT_TYPE.guildCopy) return (VQGuildMgr.Ins.GetMyGuildInfo()?.lev ?? -1) >= map.needlev;
    return teamLevel >= map.needlev;
}

/** Mirrors the rooms of three in which team copies are fought: those of each map, and the player's own. */
export class MissionTeamMgr {
    static get Ins(): MissionTeamMgr {
        return Ins(MissionTeamMgr);
    }

    private room: CoopDetail | null = null;
    /** The room that the player has left, until the server says so. */
    private leftRoom = 0;
    private members: CoopMemInfo[] = [];
    private totalRoomInfo: Record<number, CoopRoomInfo[] | undefined> = {};
    private lastBuildFlag = true;
    /** When the countdowns began, in ms; `OFF` while their option is off. */
    private logAutoStartT = OFF;
    private logFullStartT = OFF;
    /** The countdown has asked for a battle, and what the server has refused it for last. */
    private hasAsked = false;
    private refusal = 0;
    private teamBuff = false;
    private isBattle = false;

    /** The map of an elite room that the player joins. */
    curEliteCopyMapId = 0;
    /** The elite copy's window has asked for a battle. */
    eliteCopyState = false;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clearCache, this);
        Observer.addEventListener(EVT_ACTIVITY_SWITCH, this.ReqLeaveW, this);
        Observer.addEventListener(EVT_AUTO_MODE, this.ReqLeave, this);
        Observer.addEventListener(EVT_RECONNECTED, this.onReconnected, this);
    }

    clearCache(): void {
        this.forgetRoom();
        this.totalRoomInfo = {};
        this.StopTickForTmp();
        this.lastBuildFlag = true;
        this.teamBuff = this.isBattle = this.eliteCopyState = this.hasAsked = false;
        this.curEliteCopyMapId = this.refusal = this.leftRoom = 0;
    }

    private onReconnected(): void {
        // A call for members may have been lost: the answer lets it begin again.
        if (this.MyRoomID()) this.askForRoom();
        // The player's leaving may have been lost, too. By now he may sit in another room, of which the server tells first.
        else ReconnetMgr.Ins.whenAnswered(() => this.leaveAgain());
    }

    private leaveAgain(): void {
        if (!this.leftRoom) return;
        // A player who is refused another room still sits in the first.
        if (this.isRoomAwaited) ReconnetMgr.Ins.whenAnswered(() => this.leaveAgain());
        else MsgML.leaveCoop().send();
    }

    // The rooms of a map

    setRooms(map: number, rooms: CoopRoomInfo[]): void {
        this.totalRoomInfo[map] = rooms;
        Observer.dispatchEvent(EVT_ROOM_LIST);
    }

    GetTotalRooms(map: number): CoopRoomInfo[] | undefined {
        return this.totalRoomInfo[map];
    }

    // The player's room

    OnParseCoopDetail(r: InBuffer): void {
        const room = new CoopDetail(),
            wasFull = this.isFull;
        room.parse(r);
        // This record was on its way when the player left the room. If it were shown, he would leave again, and by then he may sit in
        // another one.
        if (room.id && room.id === this.leftRoom) return;
        this.leftRoom = 0;
        if (!room.id) return this.forgetRoom();
        // The player's own options didn't count while another was captain.
        if (room.id !== this.MyRoomID() || !this.IsCaptain()) this.countAnew();
        this.room = room;
        this.members = [room.seat1, room.seat2, room.seat3];
        this.members[0].isCaptain = true;
        if (this.isFull && !wasFull) this.logFullStartT = restarted(this.logFullStartT);
        if (!room.isCaptain) {
            this.stopCountdown();
            return this.begin(this.askAsMember, MEMBER_ASK_MS);
        }
        this.begin(this.OnTimer, TICK_MS);
        if (this.isFull) VQTimerMgr.Ins.UnRegister(this.OnCheckPlayerFull, this);
        else if (this.mayCall()) this.begin(this.OnCheckPlayerFull, MISSION_TEAM_CFG.REQ_PLAYER_DELAY, 1);
    }

    /** Starts a timer that doesn't run yet. */
    private begin(timer: () => void, ms: number, times?: number): void {
        if (!VQTimerMgr.Ins.IsHasRegister(timer, this)) VQTimerMgr.Ins.Register(timer, this, ms, times);
    }

    /** A room of the experience team needs no call for players. */
    private mayCall(): boolean {
        const type = this.getCurEType();
        return type !== ACT_TYPE.eliteCopy && !MISSION_TEAM_CFG.EXCLUDING_COPY_TYPE.includes(type);
    }

    private OnCheckPlayerFull(): void {
        if (this.IsCaptain() && !this.isFull) MsgML.callForMembers().send();
    }

    private askForRoom(): void {
        MsgML.askOwnCoop().send();
    }

    /** A member who asks counts as ready: a room that outlives its battle must not begin the next one over it. */
    private askAsMember(): void {
        if (!BattleMgr.Ins.CheckInUnNorBattle() && !this.hasToWait()) this.askForRoom();
    }

    private hasToWait(): boolean {
        return ROOM_WINDOWS.some(id => UIMgr.Ins.IsWndVisible(id) && AutoBattleMgr.Ins.isPlayerBusy(id));
    }

    private stopCountdown(): void {
        for (const timer of [this.OnTimer, this.OnCheckPlayerFull]) VQTimerMgr.Ins.UnRegister(timer, this);
    }

    private forgetRoom(): void {
        this.room = null;
        this.members = [];
        VQTimerMgr.Ins.UnRegister(this.askAsMember, this);
        this.stopCountdown();
    }

    private get isFull(): boolean {
        return this.members.length > 0 && this.members.slice(0, this.getRoomMaxNum(this.getCurEType())).every(it => it.isOcp);
    }

    /** 0 when in no room. */
    MyRoomID(): number {
        return this.room?.id ?? 0;
    }

    MyRoomMapID(): number {
        return this.room?.idMap ?? 0;
    }

    /** The map of the player's room in this activity. 0 also while he sits in another activity's room, which he may just have left. */
    roomMapOf(type: number): number {
        return this.getCurEType() === type ? this.MyRoomMapID() : 0;
    }

    IsCaptain(): boolean {
        return !!this.room?.isCaptain;
    }

    /** @param seat from 0, the captain's */
    GetMemInfoAt(seat: number): CoopMemInfo | undefined {
        return this.members[seat];
    }

    /** Activity type of the room's map. Only the doors of the guild battle have none. */
    getCurEType(): number {
        return s_map.Ins.Query(this.MyRoomMapID())?.activity_type ?? ACT_TYPE.guildBattle;
    }

    getRoomMaxNum(type: number): number {
        return roomSeats(type);
    }

    /** The player's spouse is in the room. */
    hasMate(): boolean {
        const mate = MarriageMgr.Ins.getIdMate();
        return !!mate && this.members.some(it => it.uid === mate);
    }

    // Attempts

    GetTotalTimes(type: number): number {
        return TEAM_MAX_COUNT(type);
    }

    GetLeftTimes(type: number): number {
        return Math.max(0, this.GetTotalTimes(type) - VQActivityMapMgr.Ins.CalcActDataAmmount(type));
    }

    // The captain's countdowns

    get IsTimerRunning(): boolean {
        return VQTimerMgr.Ins.IsHasRegister(this.OnTimer, this);
    }

    SetAutoLogT(on: boolean): void {
        this.logAutoStartT = on ? GetTime() : OFF;
    }

    /** Seconds until the battle starts by itself, negative while that is off. */
    GetAutoLogT(): number {
        return secondsLeft(this.logAutoStartT, CT_AUTO_START_CD);
    }

    /** The battle starts soon after the room is full. */
    SetAutoLogFT(on: boolean): void {
        this.logFullStartT = on ? GetTime() : OFF;
    }

    GetAutoLogFT(): number {
        return this.isFull ? secondsLeft(this.logFullStartT, CT_FULL_START_CD) : this.logFullStartT < 0 ? OFF : CT_FULL_START_CD / 1000;
    }

    IsOpningFT(): boolean {
        return this.IsTimerRunning && this.isFull && this.logFullStartT >= 0;
    }

    /** For the main screen's button: 0 without a room, else the seconds of the nearest countdown, negative without one. */
    GetMinLogFOT(): number {
        if (!this.MyRoomID()) return 0;
        const running = [this.IsTimerRunning ? this.GetAutoLogT() : OFF, this.IsOpningFT() ? this.GetAutoLogFT() : OFF].filter(
            it => it > 0,
        );
        return running.length ? Math.min(...running) : OFF;
    }

    StopTickForTmp(): void {
        this.logAutoStartT = this.logFullStartT = OFF;
    }

    /** A captain who has lost a battle or left it begins the next by his own tap. A room that ends with its battle begins nothing. */
    onDefeat(): void {
        if (!this.MyRoomID()) return;
        this.StopTickForTmp();
        // The room's window opens again. It would switch the full start on for a player whom the countdown has put into the room.
        this.lastBuildFlag = true;
    }

    private countAnew(): void {
        this.logAutoStartT = restarted(this.logAutoStartT);
        this.logFullStartT = restarted(this.logFullStartT);
    }

    /** The automatic start stands still, and leaves the player a moment afterwards. */
    private hold(): void {
        const latest = GetTime() - CT_AUTO_START_CD + CT_FULL_START_CD;
        if (this.logAutoStartT >= 0) this.logAutoStartT = Math.max(this.logAutoStartT + TICK_MS, latest);
        this.logFullStartT = restarted(this.logFullStartT);
    }

    private OnTimer(): void {
        // A room that outlives its battle counts anew after it, and after its result: a battle that is skipped may end before a tick.
        if (BattleMgr.Ins.CheckInUnNorBattle() || UIMgr.Ins.IsWndOpn(WND.battleResult)) {
            this.countAnew();
            this.refusal = 0;
        } else if (this.hasToWait()) this.hold();
        const isDue = this.GetAutoLogT() === 0 || (this.IsOpningFT() && this.GetAutoLogFT() === 0);
        if (isDue && !BattleMgr.Ins.IsReqingSpBtl()) {
            // A battle that is refused is asked for again after another count.
            this.countAnew();
            // A player who has fought the day's last battle may go on, but only by his own tap.
            if (!hasBattlesLeft(this.MyRoomMapID())) this.StopTickForTmp();
            else if (WndBag.Ins.IsBagEnough()) {
                this.hasAsked = true;
                this.ReqBattle();
            } else {
                this.StopTickForTmp();
                MainCommon.BagUnenoughTips();
            }
        }
        Observer.dispatchEvent(EVT_ROOM_TICK);
    }

    /** The countdown goes on asking while a mate still watches the last battle: the player is told so once. @param text of a refusal */
    isToldAgain(text: number): boolean {
        const isAgain = this.hasAsked && text === this.refusal;
        if (this.hasAsked) this.refusal = text;
        this.hasAsked = false;
        return isAgain;
    }

    /** @param isOwn the player opened the room, or joined it by his own tap and not by the countdown */
    SetLastBuildFlag(isOwn: boolean): void {
        this.lastBuildFlag = isOwn;
    }

    GetLastBuildFlag(): boolean {
        return this.lastBuildFlag;
    }

    // Fighting and leaving

    ReqBattle(): void {
        BattleMgr.Ins.ReqTeamBattle(this.getCurEType());
    }

    ReqLeave(): void {
        if (this.MyRoomID()) MsgML.leaveCoop().send();
    }

    /** The room is over for this client. The server ends it by itself when its battle begins. */
    OnLeaveRoom(): void {
        if (!this.MyRoomID()) return;
        const hasBegun = BattleMgr.Ins.GetCurActMapData()?.id === this.MyRoomMapID();
        if (!hasBegun) {
            this.leftRoom = this.MyRoomID();
            this.ReqLeave();
        }
        this.forgetRoom();
    }

    /** The player has asked for a room, and waits. */
    get isRoomAwaited(): boolean {
        return ReconnetMgr.Ins.awaitsResult(ROOM_RECORD);
    }

    /** A list of rooms has closed: on a slow line a room may come when nobody looks at its page any more. */
    leaveUnseenRoom(): void {
        // Of two rooms the server keeps the later one.
        if (this.isRoomAwaited) return ReconnetMgr.Ins.whenAnswered(() => this.leaveUnseenRoom());
        const page = PAGES[this.getCurEType()];
        if (!page || UIMgr.Ins.IsWndOpn(page)) return;
        this.OnLeaveRoom();
        // The main screen shows it.
        Observer.dispatchEvent(EVT_ROOM);
    }

    /** A battle is about to be asked for. */
    CheckLeave(kind: number): void {
        if (kind !== this.getCurEType()) this.ReqLeave();
    }

    /** The player turns to another activity. */
    ReqLeaveW({ data }: ObserverEvent<typeof EVT_ACTIVITY_SWITCH>): void {
        if (data !== this.getCurEType()) this.ReqLeave();
    }

    // Read by the battle screen

    /** Three jobs sit in the room. */
    setCurTeamBuff(isOn: boolean): void {
        this.teamBuff = isOn;
    }
    getCurTeamBuff(): boolean {
        return this.teamBuff;
    }
    /** A team battle runs. */
    setTeamState(isOn: boolean): void {
        this.isBattle = isOn;
    }
    getTeamState(): boolean {
        return this.isBattle;
    }

    // Calls for players, as chat lines

    OnParseBdCoopInfo(r: InBuffer): void {
        const call = new CoopCall();
        call.parse(r);
        const map = s_map.Ins.Query(call.idMap),
            door = s_guild_battle.Ins.Query(call.idMap),
            type = map?.activity_type ?? 0;
        let name = map ? map.name : door && MainCommon.GetFmlBattleMapName(door.ptype, door.door);
        if (name === undefined) return;
        // A chapter is named after its first map.
        if (map && type === ACT_TYPE.supplyCopy) name = `${ui.text(s_map.Ins.GetSubCArr(type, map.chapter)[0])}-${name}`;
        const isOwn = call.captainName === ownName(),
            isOfGuild = !!door || type === ACT_TYPE.guildCopy,
            isOfMate =
                MarriageMgr.Ins.isMarried() &&
                VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(MarriageMgr.Ins.getIdMate())?.uName === call.captainName;
        let channel: number = CHANNEL.all;
        if (isOfGuild) channel = CHANNEL.guild;
        else if (type === ACT_TYPE.marriageCopy && isOfMate) channel = CHANNEL.couple;
        else if (type === ACT_TYPE.eliteCopy) channel = ELITE_CHANNELS[call.kind] ?? CHANNEL.world;
        const text = isOwn ? ownCall(type) : door && !map ? TEXT.playerCallsTeammates : othersCall(type, isOfMate);
        const line = isOwn ? ui.text(text, name) : ui.text(text, name, call.id, call.idMap);
        ChatInfoMgr.Ins.AddChat(call.captainName, line, 0, channel, 0, CHAT_LINE.player, { thisOnly: isOfGuild });
        if (isOfGuild) ChatInfoMgr.Ins.setLogTime();
    }
}

function ownCall(type: number): number {
    if (type === ACT_TYPE.seniorTeamCopy) return TEXT.calledToSeniorTeamCopy;
    if (type !== ACT_TYPE.marriageCopy) return TEXT.calledToTeamCopy;
    return MarriageMgr.Ins.isMarried() ? TEXT.mateCalledToCoupleCopy : TEXT.calledToCoupleCopy;
}

function othersCall(type: number, isOfMate: boolean): number {
    if (type === ACT_TYPE.seniorTeamCopy) return TEXT.callToSeniorTeamCopy;
    if (type === ACT_TYPE.eliteCopy) return TEXT.callToEliteCopy;
    if (type !== ACT_TYPE.marriageCopy) return TEXT.callToTeamCopy;
    return isOfMate ? TEXT.callMateToCoupleCopy : TEXT.callToCoupleCopy;
}

/** An option that is on begins to count anew. */
const restarted = (mark: number) => (mark < 0 ? OFF : GetTime());

function secondsLeft(mark: number, total: number): number {
    return mark < 0 ? OFF : Math.max(0, Math.floor((total - (GetTime() - mark)) / 1000));
}
