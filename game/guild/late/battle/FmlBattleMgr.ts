import { Ins, Observer, times, type InBuffer } from '#core';
import {
    ACT_TYPE,
    BitTest,
    CHANNEL,
    ChatInfoMgr,
    clockText,
    EVT_GUILD_BATTLE_JOINED,
    EVT_GUILD_BATTLE_LOG,
    EVT_GUILD_BATTLE_OWN,
    EVT_GUILD_BATTLE_RIVAL,
    EVT_GUILD_BETS,
    EVT_GUILD_BRACKET,
    EVT_GUILD_LEFT,
    EVT_RELOGIN,
    EVT_SERVER_DAY,
    FML_BATTLE_OPN_BEG_T,
    FML_BATTLE_OPN_END_T,
    FML_BATTLE_OPN_FLAG,
    GetFmlBattleBuyCost,
    getTimeServer_HHMMSS,
    getTimeStamp2Str,
    GOAL_CATEGORY,
    GUILD_JOB,
    ITEM,
    MainCommon,
    openGuild,
    s_achieve,
    s_gift_item,
    SerTimeMgr,
    ui,
    VQActivityMapMgr,
    VQGuildMgr,
    WND,
    WndConfirm,
} from '#game';
import {
    BATTLE_LINE,
    BattlePosInfo,
    BGuessLog,
    BRankItem,
    BTimeInfo,
    FaceInfo,
    GuildBattleState,
    KFBattleMgr,
    KFBattleReqMgr,
    MsgGuild,
    s_guild_battle,
    s_guild_job,
    WndFamilyBattleTeamJoin,
} from '#late';
import { TEXT } from '#texts';

export const GUILD_SIDE = { rival: 0, own: 1 } as const;
/** The two maps of the battle. */
export const DOOR_MAP = { monsters: 1, players: 2 } as const;
export const DOORS = [1, 2, 3, 4];
/** The door that opens last. */
export const NORTH_DOOR = 4;
/** Each door has four bits, but the last one of the north door is no node. */
export const BITS_PER_DOOR = 4;
export const nodesOf = (door: number): number => (door === NORTH_DOOR ? 3 : 4);
const ALL_BROKEN = 2 ** 16 - 2;

/** Phases of a stage of the weekend's battle. */
export const BET_PHASE = { ahead: 0, open: 1, closed: 2, over: 3 } as const;
export const BET_STAGE = { first: 1, semifinal: 3, final: 4, champion: 5 } as const;

/** The officers who guard nodes of the rival's doors, when their seats are taken. */
const GUARDS: Record<number, { seat: number; job: number } | undefined> = {
    1: { seat: 3, job: GUILD_JOB.guardian },
    2: { seat: 6, job: GUILD_JOB.elder },
    5: { seat: 4, job: GUILD_JOB.guardian },
    6: { seat: 7, job: GUILD_JOB.elder },
    9: { seat: 5, job: GUILD_JOB.guardian },
    10: { seat: 8, job: GUILD_JOB.elder },
    13: { seat: 0, job: GUILD_JOB.leader },
};

const doorTitle = (door: number) => MainCommon.GetFmlBattleTitle(DOOR_MAP.players, door);

/** How many nodes of a door are broken, by the bits of a side. */
function brokenNodes(door: number, flag: number, nodes = nodesOf(door)): number {
    let broken = 0;
    for (let node = 1; node <= nodes; node++) if (BitTest(flag, BITS_PER_DOOR * (door - 1) + node)) broken++;
    return broken;
}

/** The guilds' battle: on weekdays two guilds break each other's doors, at the weekend those of all servers play for the championship. */
export class FmlBattleMgr {
    static get Ins(): FmlBattleMgr {
        return Ins(FmlBattleMgr);
    }

    private state = new GuildBattleState();
    /** The weekend's stage to which the rest belongs. */
    private stage = 0;
    /** Unknown until the server has answered. */
    private armyFlag: number | undefined;
    private readonly posObj = new Map<number, BattlePosInfo>();
    /** Looks of the guards, by player. */
    private readonly showObj = new Map<number, FaceInfo>();
    private logKey = 0;
    private logArr: string[] = [];
    private rankObj: BRankItem[] = [];
    private rankLog: BGuessLog[] = [];

    constructor() {
        // Another guild has another opponent.
        for (const event of [EVT_RELOGIN, EVT_GUILD_LEFT]) Observer.addEventListener(event, this.clearCache, this);
        Observer.addEventListener(EVT_SERVER_DAY, this.onNewDay, this);
    }

    private onNewDay(): void {
        const hasBets = this.rankObj.length > 0;
        this.clearCache();
        MsgGuild.CheckBattleJoin().send();
        MsgGuild.AskkBattleInfo().send();
        if (hasBets) this.askBets();
    }

    clearCache(): void {
        this.state = new GuildBattleState();
        this.stage = 0;
        this.armyFlag = undefined;
        this.forgetRival();
        this.rankObj = [];
        this.rankLog = [];
    }

    private forgetRival(): void {
        this.posObj.clear();
        this.showObj.clear();
        this.logKey = 0;
        this.logArr = [];
    }

    // What the server tells

    /** @param army 0 without an opponent, -1 while the guild may not fight */
    setArmy(army: number): void {
        this.armyFlag = army;
        Observer.dispatchEvent(EVT_GUILD_BATTLE_JOINED);
    }

    setState(state: GuildBattleState): void {
        this.state = state;
        // Each stage of the weekend has another opponent. The server may tell of it before the client's clock is there.
        const stage = this.stageAt(Math.max(SerTimeMgr.Ins.NowRelSec, state.updated));
        if (this.stage !== stage) {
            this.stage = stage;
            this.forgetRival();
            MsgGuild.CheckBattleJoin().send();
        }
        Observer.dispatchEvent(EVT_GUILD_BATTLE_RIVAL);
    }

    SetShowInfo(r: InBuffer): void {
        const side = r.popUint8();
        this.sideOf(side).parse(r);
        Observer.dispatchEvent(side === GUILD_SIDE.own ? EVT_GUILD_BATTLE_OWN : EVT_GUILD_BATTLE_RIVAL);
    }

    private sideOf(side: number): BattlePosInfo {
        const known = this.posObj.get(side) ?? new BattlePosInfo();
        this.posObj.set(side, known);
        return known;
    }

    /** The rival has broken nodes of the player's guild, which its chat tells. */
    SendMsg(oldFlag: number, newFlag: number): void {
        this.sideOf(GUILD_SIDE.own).breakFlag = newFlag;
        Observer.dispatchEvent(EVT_GUILD_BATTLE_OWN);
        if (oldFlag !== ALL_BROKEN && newFlag >= ALL_BROKEN) return this.tellGuild(ui.text(TEXT.allGatesHaveFallen));
        for (const door of DOORS) {
            const broken = brokenNodes(door, newFlag, BITS_PER_DOOR);
            if (broken <= brokenNodes(door, oldFlag, BITS_PER_DOOR)) continue;
            this.tellGuild(
                broken === BITS_PER_DOOR
                    ? ui.text(TEXT.gateHasFallen, doorTitle(door))
                    : ui.text(TEXT.gateLostOutposts, doorTitle(door), broken),
            );
        }
    }

    private tellGuild(line: string): void {
        ChatInfoMgr.Ins.AddChat('', line, 0, CHANNEL.guild, 0);
        ChatInfoMgr.Ins.setLogTime();
    }

    setLogKey(key: number): void {
        this.logKey = key;
    }

    /** Adds a line to the log. @param kind `BATTLE_LINE` @param doorMask the doors that paid for their defence, one bit each */
    SetBattleLog(kind: number, _spare: number, door: number, value1: number, value2: number, doorMask: number): void {
        const line = this.logLine(kind, door, value1, value2, doorMask);
        if (line !== undefined) this.logArr.push(line);
        Observer.dispatchEvent(EVT_GUILD_BATTLE_LOG);
    }

    private logLine(kind: number, door: number, value1: number, value2: number, doorMask: number): string | undefined {
        const id = TEXT.battleLogOutpostsBroken + kind - 1;
        if (kind === BATTLE_LINE.nodesBroken) return ui.text(id, value1, value2);
        if (kind === BATTLE_LINE.doorBroken || kind === BATTLE_LINE.doorLost) return ui.text(id, doorTitle(door));
        if (kind === BATTLE_LINE.allBroken || kind === BATTLE_LINE.allLost) return ui.text(id);
        if (kind === BATTLE_LINE.nodesLost) return ui.text(id, doorTitle(door), value1);
        return kind === BATTLE_LINE.defended ? defenceLine(doorMask) : undefined;
    }

    // The battle

    /** The weekend's battle runs, on which players bet. */
    get CanBet(): boolean {
        return this.state.isBetting;
    }

    /** 0 without an opponent, -1 while the guild may not fight. */
    get HasArmy(): number {
        return this.armyFlag ?? 0;
    }

    get InFightTime(): boolean {
        if (!this.CanBet) return KFBattleMgr.Ins.IsActOpen(FML_BATTLE_OPN_FLAG, FML_BATTLE_OPN_BEG_T, FML_BATTLE_OPN_END_T);
        const { opnBg = 0, opnEd = 0 } = this.stageTimes ?? {},
            now = SerTimeMgr.Ins.NowRelSec;
        return now >= opnBg && now <= opnEd;
    }

    /** At the weekend other stages follow on the same day. */
    IfTodayOver(): boolean {
        if (!this.CanBet) return getTimeServer_HHMMSS() > FML_BATTLE_OPN_END_T;
        return this.NowWFmlType >= BET_STAGE.final && this.WFmlTimeType === BET_PHASE.over;
    }

    get CanGetReward(): boolean {
        return this.HasArmy > 0 && !this.CanBet;
    }
    /** One of the rewards waits. */
    get canClaim(): boolean {
        return this.CanGetReward && s_achieve.Ins.CanGet(GOAL_CATEGORY.guildBattles);
    }

    private get record() {
        return VQActivityMapMgr.Ins.GetActivityItem(ACT_TYPE.guildBattle);
    }
    get FightTimes(): number {
        return this.record?.RemainAmount ?? 0;
    }
    get HaveBuy(): number {
        return this.record?.BuyAmount ?? 0;
    }
    get CanBuy(): boolean {
        return GetFmlBattleBuyCost(this.HaveBuy) > 0;
    }

    /** Name of the opponent. */
    get GuildName(): string {
        return this.GetGBInfo(GUILD_SIDE.rival)?.guildName ?? '';
    }
    get MyScore(): number {
        return this.state.score;
    }
    get MyDefScore(): number {
        return this.state.defenseScore;
    }
    get MyFScore(): number {
        return this.state.guildScore;
    }
    get ArmyScore(): number {
        return this.state.rivalScore;
    }
    GetBp(own: boolean): number {
        return own ? this.state.guildPower : this.state.rivalPower;
    }
    get LastUpdTstr(): string {
        const { updated } = this.state;
        return updated ? getTimeStamp2Str(updated * 1000, false, false, true, true, false) : '';
    }

    HasInfo(side: number): boolean {
        return this.posObj.has(side);
    }
    /** The server has yet to tell about a side, or whether there is an opponent at all. */
    isAwaited(side: number): boolean {
        return this.armyFlag === undefined || (this.armyFlag > 0 && !this.HasInfo(side));
    }
    /** @param side of `GUILD_SIDE` */
    GetGBInfo(side: number): BattlePosInfo | undefined {
        return this.posObj.get(side);
    }

    /** Level of the opponent, by which its monsters are as strong. */
    GetOtherPetLev(_door?: number, _kind?: number): number {
        return this.GetGBInfo(GUILD_SIDE.rival)?.guildLev || 1;
    }

    // Doors and nodes

    /** Nodes that the guild has broken on a map, one bit each. */
    GetFlag(map: number): number {
        return map === DOOR_MAP.monsters ? this.state.pveFlag : this.state.pvpFlag;
    }
    BrokeNum(door: number, map: number): number {
        return this.GetBrokeNum(door, this.GetFlag(map));
    }
    IsDestroy(door: number, map: number): boolean {
        return this.IsFlagDestroyed(door, this.GetFlag(map));
    }
    GetBrokeNum(door: number, flag: number): number {
        return brokenNodes(door, flag);
    }
    IsFlagDestroyed(door: number, flag: number): boolean {
        return brokenNodes(door, flag) === nodesOf(door);
    }
    IsDone(map: number): boolean {
        return DOORS.every(door => this.IsDestroy(door, map));
    }
    /** The north door opens when the other three have fallen. */
    CanFightNorth(map: number): boolean {
        return DOORS.every(door => door === NORTH_DOOR || this.IsDestroy(door, map));
    }

    /** Points that a side still gets for a door. */
    GetDefPoint(door: number, opposing: boolean): number {
        const info = this.GetGBInfo(opposing ? GUILD_SIDE.rival : GUILD_SIDE.own);
        // The rival's record isn't sent anew when the guild breaks a node.
        const isLost = opposing ? this.IsDestroy(door, DOOR_MAP.players) : this.IsFlagDestroyed(door, info?.breakFlag ?? 0);
        return info && !isLost ? s_guild_battle.Ins.GetDefPoint(door) : 0;
    }

    /** Job of the officer who guards one of the rival's nodes. */
    GetJobDesc(node: number): string {
        const info = this.GetGBInfo(GUILD_SIDE.rival),
            guard = GUARDS[node];
        return info && guard ? s_guild_job.Ins.GetJobName(BitTest(info.jobFlag, guard.seat) ? guard.job : GUILD_JOB.member) : '';
    }

    // Guards

    /** The face that stands for a team: its first member's, as soon as he is known. */
    GetLookFace(door: number, slot: number, side: number = GUILD_SIDE.rival): FaceInfo {
        const team = this.GetGBInfo(side)?.teamAt(door, slot) ?? [],
            faces = team.map(id => (id ? this.faceOf(id) : undefined));
        return faces[0] ?? faces.findLast(Boolean) ?? new FaceInfo();
    }

    /** The three members of a team. */
    GetUserInfo(door: number, slot: number, side: number = GUILD_SIDE.rival): (FaceInfo | undefined)[] {
        const team = this.GetGBInfo(side)?.teamAt(door, slot) ?? [];
        return [0, 1, 2].map(seat => (team[seat] ? this.faceOf(team[seat]) : undefined));
    }

    private faceOf(id: number): FaceInfo | undefined {
        const known = KFBattleMgr.Ins.checkUserDetailInfo(id);
        if (known && !this.showObj.has(id))
            this.showObj.set(id, new FaceInfo(known.idRole, known.nBattlePower, known.u32LookFace, known.szName));
        return known && this.showObj.get(id);
    }

    // The log

    get LogKey(): number {
        return this.logKey;
    }

    /** The doors that the guild has lost. */
    get DoorBreakLines(): string[] {
        const flag = this.GetGBInfo(GUILD_SIDE.own)?.breakFlag ?? 0;
        return DOORS.flatMap(door => {
            const broken = brokenNodes(door, flag);
            if (!broken) return [];
            if (broken < nodesOf(door)) return ui.text(TEXT.gateLostOutposts, doorTitle(door), broken);
            return door === NORTH_DOOR ? ui.text(TEXT.allGatesHaveFallen) : ui.text(TEXT.gateHasFallen, doorTitle(door));
        });
    }

    get BrokeLogAdv(): string[] {
        return [...this.DoorBreakLines, ...this.logArr];
    }

    // The weekend's bracket

    AskWeekInfo(): void {
        KFBattleReqMgr.Ins.ReqFmlWarInfo<{ info: unknown[][] }>(reply => this.SetWeekInfo(reply));
    }

    /** Asks for the bracket and the player's bets, which change with each stage. */
    askBets(): void {
        this.AskWeekInfo();
        MsgGuild.AskGuessLog().send();
    }

    SetWeekInfo(reply: { code: number; info?: unknown[][] } | null | undefined): void {
        if (!reply) return;
        if (reply.code !== 1) return void WndConfirm.Ins.openFor(`get weekend guild battle info error:${reply.code}`);
        this.rankObj = (reply.info ?? []).filter(Boolean).map(values => {
            const guild = new BRankItem();
            guild.parseFromWeb(values);
            return guild;
        });
        Observer.dispatchEvent(EVT_GUILD_BRACKET);
    }

    SetGuessLog(count: number, r: InBuffer): void {
        this.rankLog = [];
        times(count, r, () => {
            const [rpos, group, gpos, currency] = [r.popUint8(), r.popUint8(), r.popUint8(), r.popUint8()],
                stake = { itemtype: currency === 1 ? ITEM.premiumMoney : ITEM.giftMoney, item_data: r.popInt64() };
            const itemInfo = Object.assign(new s_gift_item(), stake);
            this.rankLog.push(Object.assign(new BGuessLog(), { rpos, group, gpos, itemInfo, state: r.popUint8() }));
        });
        Observer.dispatchEvent(EVT_GUILD_BETS);
    }

    get bets(): readonly BGuessLog[] {
        return this.rankLog;
    }

    private get stageTimes(): BTimeInfo | undefined {
        return this.state.stages[this.NowWFmlType - 1];
    }

    /** The stage now: the last one whose bets have begun, or the first. 0 for none. */
    get NowWFmlType(): number {
        return this.stageAt(SerTimeMgr.Ins.NowRelSec);
    }
    private stageAt(time: number): number {
        const { stages } = this.state;
        return stages.length && Math.max(1, stages.findLastIndex(it => time >= it.guessBg) + 1);
    }

    /** The pairs of the stage. */
    get NowWFmlInfo(): BRankItem[][] {
        const pairs = new Map<number, BRankItem[]>();
        for (const it of this.rankObj) if (it.rpos === this.NowWFmlType) pairs.set(it.group, [...(pairs.get(it.group) ?? []), it]);
        return [...pairs].sort(([a], [b]) => a - b).map(([, pair]) => pair);
    }

    /** One of `BET_PHASE`. */
    get WFmlTimeType(): number {
        const times = this.stageTimes,
            now = SerTimeMgr.Ins.NowRelSec;
        if (!times || now < times.guessBg) return BET_PHASE.ahead;
        if (now <= times.guessEd) return BET_PHASE.open;
        return now <= times.opnEd ? BET_PHASE.closed : BET_PHASE.over;
    }

    /** Why nobody can bet on a guild of that stage now, as the id of a text; 0 if he can. */
    betRefusal(stage: number): number {
        if (stage < this.NowWFmlType) return TEXT.betRoundOver;
        return (
            { [BET_PHASE.ahead]: TEXT.betsNotYetOpen, [BET_PHASE.closed]: TEXT.betsClosed, [BET_PHASE.over]: TEXT.betRoundOver }[
                this.WFmlTimeType
            ] ?? 0
        );
    }

    get WFmlTimeStr(): string {
        const times = this.stageTimes,
            now = SerTimeMgr.Ins.NowRelSec,
            until = (id: number, end: number) => ui.text(id, clockText(end - now));
        if (!times) return '';
        if (now < times.guessBg) return until(TEXT.betsOpenAt, times.guessBg);
        if (now <= times.guessEd) return until(TEXT.betsOpenBattleAt, times.opnBg);
        return now >= times.opnBg && now <= times.opnEd ? until(TEXT.weekendRoundEndsAt, times.opnEd) : ui.text(TEXT.weekendRoundOver);
    }

    GetRankPosStr(stage: number): string {
        return ui.text(TEXT.weekendStageMatch + stage);
    }

    GetWFmlItemEx(stage: number, group: number, gpos: number): BRankItem | undefined {
        return this.rankObj.find(it => it.rpos === stage && it.group === group && it.gpos === gpos);
    }
    /** @param slot from 1; two of them make a pair */
    GetWFmlItem(stage: number, slot: number): BRankItem | undefined {
        return this.GetWFmlItemEx(stage, Math.ceil(slot / 2), slot % 2 || 2);
    }
    /** Which guild of a pair has won; 0 while it is open. */
    GetWinPos(stage: number, pair: number): 0 | 1 | 2 {
        const winner = this.GetWFmlItem(stage + 1, pair)?.guid,
            won = (gpos: number) => !!winner && this.GetWFmlItemEx(stage, pair, gpos)?.guid === winner;
        return won(1) ? 1 : won(2) ? 2 : 0;
    }
    GetIfLost(stage: number, slot: number): boolean {
        const winner = this.GetWinPos(stage, Math.ceil(slot / 2));
        return !!winner && !!this.GetWFmlItem(stage, slot) && winner !== (slot % 2 || 2);
    }
    /** One guild of the pair goes on without a fight. */
    GetIfJumpUp(stage: number, pair: number): boolean {
        return !!this.GetWFmlItemEx(stage, pair, 1) !== !!this.GetWFmlItemEx(stage, pair, 2);
    }
    /** Why the player's guild fights nobody in this stage, as the id of a text. */
    whyNoOpponent(): number {
        const own = VQGuildMgr.Ins.GetMyGuildId(),
            reached = Math.max(0, ...this.rankObj.filter(it => it.guid === own).map(it => it.rpos));
        if (!reached) return TEXT.guildNotInWeekendBattle;
        return reached < this.NowWFmlType ? TEXT.guildOutOfWeekendBattle : TEXT.guildHasByeThisRound;
    }
    GetGuessItem(stage: number, group: number, gpos: number): s_gift_item | undefined {
        return this.rankLog.find(it => it.rpos === stage && it.group === group && it.gpos === gpos)?.itemInfo;
    }

    /** The first three, by their place, as far as they are known. */
    get TopThree(): Record<number, BRankItem | undefined> {
        const champion = this.GetWFmlItemEx(BET_STAGE.champion, 1, 1);
        if (!champion) return {};
        const others = (stage: number, ...known: BRankItem[]) =>
            [1, 2, 3, 4].flatMap(slot => this.GetWFmlItem(stage, slot) ?? []).filter(it => known.every(one => one.guid !== it.guid));
        const second = others(BET_STAGE.final, champion).at(-1);
        if (!second) return { 1: champion };
        const [third] = others(BET_STAGE.semifinal, champion, second).sort((a, b) => b.tpoint - a.tpoint || b.bp - a.bp);
        return { 1: champion, 2: second, 3: third };
    }

    /** Opens the windows that lead back to the node that was fought for. */
    openAfterBattle(againstPlayers: boolean): void {
        const node = s_guild_battle.Ins.Query(WndFamilyBattleTeamJoin.Ins.NodeId);
        openGuild();
        // A player who was removed from his guild meanwhile sees the list of guilds.
        if (!VQGuildMgr.Ins.GetMyGuildId()) return;
        if (againstPlayers && this.CanBet) ui.openFor(WND.guildBattleBetting);
        ui.openFor(WND.guildBattle);
        if (againstPlayers || node)
            ui.openFor(!againstPlayers && node?.ptype === DOOR_MAP.monsters ? WND.guildBattlePveDoors : WND.guildBattlePvpDoors);
        if (node) this.openDoorOf(node.id);
    }

    /** Opens the door of a node by its map. Returns whether it has one. */
    openDoorOf(map: number): boolean {
        const node = s_guild_battle.Ins.Query(map);
        if (node) ui.openFor(WND.guildBattleDoor, node.ptype, node.door);
        return !!node;
    }
}

/** What the doors that held have brought. */
function defenceLine(doorMask: number): string {
    const held = doorMask > 0 ? DOORS.filter(door => BitTest(doorMask, door)) : [],
        points = held.map(door => s_guild_battle.Ins.GetDefPoint(door)),
        total = points.reduce((sum, it) => sum + it, 0),
        parts = held.map((door, i) => ui.text(TEXT.firstGateDefenceScore + door - 1, points[i])).join(',');
    return ui.text(TEXT.battleLogDefenceScore, total, total > 0 ? `(${parts})` : parts);
}
