import { Ins, Observer, UIMgr, type UISkinBase, type WND_REG } from '#core';
import {
    ACT_TYPE,
    BattleMgr,
    EVT_ACTIVITY_SWITCH,
    EVT_CROSS_USER_DETAILS,
    EVT_GUILD_BATTLE_PROGRESS,
    EVT_GUILD_BATTLE_RIVAL,
    EVT_ROOM,
    EVT_SERVER_DAY,
    MainCommon,
    OpenSubWnd,
    PAPER_COLOR,
    partN,
    ROOM_SEATS,
    s_gift,
    s_map,
    SECOND_MS,
    ui,
    WND,
    WndBase,
} from '#game';
import {
    battleField,
    buyGuildFight,
    DOOR_MAP,
    DOORS,
    FmlBattleMgr,
    GUILD_CHECK_MS,
    MissionTeamMgr,
    MsgGuild,
    NORTH_DOOR,
    s_guild_battle,
    s_guild_battle_map,
    showDoors,
    WndTeamJoin,
    WndTeamShow,
    type FaceInfo,
    type s_guild_battle_item,
} from '#late';
import type { GuildDoorMapSkin, GuildDoorSkin, GuildNoticeSkin } from '#types';
import { TEXT } from '#texts';

/** One of the battle's two maps, with its four doors. */
abstract class DoorMapBase extends WndBase<GuildDoorMapSkin> {
    /** Of `DOOR_MAP`. */
    protected abstract readonly map: number;
    protected abstract readonly title: number;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        skin.frame.title = ui.text(this.title);
        for (const door of DOORS) this.AddEvtObj(partN(skin.doors, 'door', door), () => this.onDoor(door));
        this.AddEvtObj(skin.doors.door4_state, () => this.onDoor(NORTH_DOOR));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_GUILD_BATTLE_RIVAL, this.OnUpdateUI);
        MsgGuild.AskkBattleInfo().send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        showDoors(this.curSkin?.doors, FmlBattleMgr.Ins.GetFlag(this.map));
    }

    private onDoor(door: number): void {
        if (door === NORTH_DOOR && !FmlBattleMgr.Ins.CanFightNorth(this.map)) ui.refuse(TEXT.northGateOtherGatesFirst);
        else ui.openFor(WND.guildBattleDoor, this.map, door);
    }
}

/** Monsters hold these doors. */
export class WndFamilyBattlePve extends DoorMapBase {
    static get Ins(): WndFamilyBattlePve {
        return Ins(WndFamilyBattlePve);
    }
    static wnd: WND_REG = { id: WND.guildBattlePveDoors, skin: 'GuildDoorMapSkin', need_black: true };

    protected readonly map = DOOR_MAP.monsters;
    protected readonly title = TEXT.trialGate;
}

/** The other guild's members hold these doors. */
export class WndFamilyBattlePvp extends DoorMapBase {
    static get Ins(): WndFamilyBattlePvp {
        return Ins(WndFamilyBattlePvp);
    }
    static wnd: WND_REG = { id: WND.guildBattlePvpDoors, skin: 'GuildDoorMapSkin', need_black: true };

    protected readonly map = DOOR_MAP.players;
    protected readonly title = TEXT.contestGate;

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_SERVER_DAY, this.showField);
        for (const isOwn of [true, false]) MsgGuild.QueryFBHPReq(isOwn).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showField();
    }

    private showField(): void {
        ui.SetImg(this.curSkin?.doors.bg, battleField());
    }
}

/** A door: its nodes, who guards them, and the rooms in which the guild gathers to attack the chosen one. */
export class WndFamilyBattleDoor extends WndBase<GuildDoorSkin> {
    static get Ins(): WndFamilyBattleDoor {
        return Ins(WndFamilyBattleDoor);
    }
    static wnd = { id: WND.guildBattleDoor, skin: 'GuildDoorSkin', need_black: true };

    private map: number = DOOR_MAP.monsters;
    private door = 1;
    /** Id of the node that the player has chosen; 0 until then. */
    private chosen = 0;
    /** The room that was left because its node had fallen to others. */
    private leftRoom = 0;

    /** @param map of `DOOR_MAP` */
    openFor(map: number, door: number): void {
        this.map = map;
        this.door = door;
        this.chosen = 0;
        UIMgr.Ins.OpenWindow(WND.guildBattleDoor);
    }

    private get nodes(): s_guild_battle_item[] {
        return s_guild_battle.Ins.views(s_guild_battle.Ins.GetInfoArr(this.map, this.door));
    }

    private isBroken(node: s_guild_battle_item | undefined): boolean {
        return !!node && s_guild_battle.Ins.IsBrokeNode(this.map, node.nodeId);
    }

    /** Id of the node before which the player's team waits; 0 for none. */
    private get teamNode(): number {
        const id = MissionTeamMgr.Ins.MyRoomMapID();
        return this.nodes.some(it => it.id === id) ? id : 0;
    }

    /** Id of the node that the team waits for or the player has chosen, else of the first that holds. */
    private get node(): number {
        const { nodes } = this;
        return this.teamNode || this.chosen || (nodes.find(it => !this.isBroken(it)) ?? nodes[0]).id;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const i of DOORS) this.AddEvtObj(partN(this.curSkin, 'node', i), () => this.choose(this.nodes[i - 1].id));
        this.AddEvt('add', buyGuildFight);
    }

    override OnInit(): void {
        super.OnInit();
        Observer.dispatchEvent(EVT_ACTIVITY_SWITCH, ACT_TYPE.guildBattle);
        for (const event of [EVT_ROOM, EVT_CROSS_USER_DETAILS, EVT_GUILD_BATTLE_RIVAL, EVT_GUILD_BATTLE_PROGRESS])
            this.listen(Observer, event, this.OnUpdateUI);
        if (!FmlBattleMgr.Ins.HasInfo(0)) MsgGuild.AskkBattleDetail(0).send();
        // Other members break nodes, too.
        const ask = () => void MsgGuild.AskkBattleInfo().send();
        ask();
        this.every(GUILD_CHECK_MS, ask);
    }

    private choose(node: number): void {
        if (this.teamNode && this.teamNode !== node) return void ui.refuse(TEXT.leaveTeamForOtherOutpost);
        this.chosen = node;
        this.OnUpdateUI();
    }

    /** A node that others have taken meanwhile can't be attacked. */
    private leaveFallen(): void {
        const rooms = MissionTeamMgr.Ins;
        if (!this.isBroken(s_guild_battle.Ins.Query(this.teamNode)) || this.leftRoom === rooms.MyRoomID()) return;
        this.leftRoom = rooms.MyRoomID();
        ui.refuse(TEXT.outpostAlreadyBroken);
        rooms.ReqLeave();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.leaveFallen();
        const skin = this.curSkin,
            { nodes, map } = this,
            table = s_guild_battle.Ins;
        if (!skin) return;
        skin.frame.title = MainCommon.GetFmlBattleTitle(map, this.door);
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(table.GetGiftId(map, this.door) ?? 0), skin, 'item');
        ui.SetStr(skin.left_times, TEXT.guildBattleFightsLeft, FmlBattleMgr.Ins.FightTimes);
        const node = s_guild_battle.Ins.Query(this.node)!;
        ui.ShowCtrl(skin.power, !this.isBroken(node));
        ui.SetStr(skin.power, TEXT.enemyGarrisonPower, MainCommon.MoneyFormate(this.powerOf(node)));
        for (const i of DOORS) this.showNode(i, nodes[i - 1]);
        this.showRooms();
    }

    /** The rival's team at a node; where nobody stands, monsters do. */
    private guardsOf(node: s_guild_battle_item | undefined): (FaceInfo | undefined)[] {
        return node?.isPvp ? FmlBattleMgr.Ins.GetUserInfo(this.door, this.nodes.findIndex(it => it.id === node.id) + 1) : [];
    }

    private powerOf(node: s_guild_battle_item): number {
        const players = this.guardsOf(node).reduce((sum, it) => sum + (it?.bp ?? 0), 0),
            side = this.map === DOOR_MAP.monsters ? 1 : 0,
            monsters = s_map.Ins.Query(s_guild_battle_map.Ins.GetMapId(node.nodeId, side, this.door, 0));
        return players || (monsters?.battle_power ?? 0);
    }

    private showNode(place: number, node: s_guild_battle_item | undefined): void {
        const part = partN(this.curSkin, 'node', place),
            isBroken = this.isBroken(node),
            guards = this.guardsOf(node);
        ui.ShowCtrl(part, !!node);
        if (!part || !node) return;
        ui.SetImg(part.bg, node.id === this.node ? 'row_on_png' : 'row_png');
        ui.SetImg(part.gate, isBroken ? 'wld_bgp45_1_png' : 'wld_bgp45_png');
        ui.ShowCtrl(part.guards, !isBroken && guards.some(Boolean));
        for (let seat = 1; seat <= ROOM_SEATS; seat++) {
            const guard = guards[seat - 1],
                face = partN(part, 'face', seat);
            ui.showInLayout(face, !!guard);
            MainCommon.showCommonRoleAvatar(face, guard?.look, 0, guard?.uid);
        }
        ui.SetText(part.title, (node.isPvp && FmlBattleMgr.Ins.GetJobDesc(node.nodeId)) || ui.text(TEXT.outpostNumber, place));
        ui.SetStr(part.point, TEXT.outpostScore, node.score);
        ui.SetStr(part.state, isBroken ? TEXT.outpostBroken : TEXT.outpostHolds);
        ui.SetTxtColor(part.state, isBroken ? PAPER_COLOR.red : PAPER_COLOR.green);
    }

    private showRooms(): void {
        const hasRoom = !!this.teamNode,
            isListed = UIMgr.Ins.IsWndOpn(WND.guildBattleRooms) && WndFamilyBattleTeamJoin.Ins.NodeId === this.node;
        UIMgr.Ins.CloseWindow(hasRoom ? WND.guildBattleRooms : WND.guildBattleRoom);
        if (hasRoom) UIMgr.Ins.CheckOpen(WND.guildBattleRoom, this.curSkin!.subWndG);
        else if (!isListed) ui.openFor(WND.guildBattleRooms, this.node, this.curSkin);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        for (const id of [WND.guildBattleRooms, WND.guildBattleRoom]) UIMgr.Ins.CloseWindow(id);
    }
}

/** The rooms before a node. */
export class WndFamilyBattleTeamJoin extends WndTeamJoin {
    static get Ins(): WndFamilyBattleTeamJoin {
        return Ins(WndFamilyBattleTeamJoin);
    }
    static wnd = { id: WND.guildBattleRooms, skin: 'RoomListSkin' };

    /** The node that was chosen last. */
    get NodeId(): number {
        return this.idMap;
    }

    override OpenFor(node: number, parent: UISkinBase | null): void {
        super.OpenFor(node, parent);
        OpenSubWnd(WND.guildBattleRooms, parent);
    }

    override OnInit(): void {
        super.OnInit();
        this.every(SECOND_MS, this.showObstacle);
    }

    /** The clock joins no rooms for the player here. */
    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.StopTickForTmp();
        ui.ShowCtrl(this.curSkin?.auto_time, false);
        ui.ShowCtrl(this.curSkin?.autoJoinTip, false);
        this.showObstacle();
    }

    private showObstacle(): void {
        const obstacle = this.obstacle(this.idMap);
        for (const button of [this.curSkin?.create, this.curSkin?.fast_join]) ui.toggleAbleShow(button, !obstacle, obstacle);
    }

    /** Text id of why nobody can fight there now, else 0. */
    private obstacle(mapId: number): number {
        const { HasArmy, InFightTime, CanBet, FightTimes, CanBuy } = FmlBattleMgr.Ins,
            node = s_guild_battle.Ins.Query(mapId);
        if (!HasArmy) return TEXT.guildHasNoOpponentToday;
        if (HasArmy < 0) return TEXT.guildCannotFightToday;
        if (!InFightTime) return CanBet ? TEXT.notGuildBattleTime : TEXT.guildBattleNotOpen;
        if (node && s_guild_battle.Ins.IsBrokeNode(node.ptype, node.nodeId)) return TEXT.outpostAlreadyBroken;
        return FightTimes > 0 || CanBuy ? 0 : TEXT.guildBattleFightsUsed;
    }

    override CheckCanFight(mapId: number): boolean {
        const obstacle = this.obstacle(mapId) || (BattleMgr.Ins.CheckInUnNorBattle() ? TEXT.battleRunning : 0);
        if (obstacle) ui.refuse(obstacle);
        else if (FmlBattleMgr.Ins.FightTimes > 0) return true;
        else buyGuildFight();
        return false;
    }
}

/** The player's own room before a node. */
export class WndFamilyBattleRoom extends WndTeamShow {
    static get Ins(): WndFamilyBattleRoom {
        return Ins(WndFamilyBattleRoom);
    }
    static wnd = { id: WND.guildBattleRoom, skin: 'RoomSkin' };
}

/** Tells that the guild meets nobody today. */
export class WndFamilyBattleNotice extends WndBase<GuildNoticeSkin> {
    static get Ins(): WndFamilyBattleNotice {
        return Ins(WndFamilyBattleNotice);
    }
    static wnd = { id: WND.guildBattleNoOpponent, skin: 'GuildNoticeSkin', need_black: true };

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetStr(this.curSkin?.notice, TEXT.noRivalGuildToday);
    }
}
