import { GetTime, Observer, type UISkinBase } from '#core';
import {
    ACT_TYPE,
    AutoBattleMgr,
    BaseItemRenderer,
    BATTLE_STEP,
    BattleMgr,
    CheckClickDT,
    CT_AUTO_JOIN_CD,
    EVT_ROOM_JOIN_FAILED,
    EVT_ROOM_LIST,
    Flag,
    FLAG,
    s_map,
    ui,
    UPD_ROOM_CD,
    WndBase,
} from '#game';
import { canFightTeamMap, type CoopRoomInfo, hasBattlesLeft, hasRoomForAwards, MissionTeamMgr, MsgML, ROOM_STATE } from '#late';
import type { RoomListSkin, RoomTblSkin } from '#types';
import { TEXT } from '#texts';

const TICK_MS = 500;
const ASK_MS = 200;
const OFF = -1;
/** Key of flag 49 that is lit in the hours of threefold awards. */
const DOUBLE_HOURS = 2;

/**
 * Base of the lists of a map's rooms: opens one, joins one, and by itself joins any every few seconds. An activity extends it with its window id,
 * an `OpenFor` that calls this one and opens the window, and where it has rules of its own, `CheckCanFight`.
 */
export class WndTeamJoin<S extends RoomListSkin = RoomListSkin> extends WndBase<S> {
    idMap = 0;
    curRooms: CoopRoomInfo[] = [];
    /** When the last automatic join was, in ms; `OFF` while the player doesn't want any. */
    logAutoJoinT = 0;
    /** The player's own choice, which no win changes. */
    protected wantsAutoJoin = true;
    /** The clock joins rooms for the player now. Failed checks stop that until the next opening. */
    protected isAutoJoining = false;
    /** The player has asked for any room, and waits. */
    private isFastJoining = false;
    /** How often the open list is asked for, in ms. */
    protected readonly askEvery: number = UPD_ROOM_CD;

    /** Chooses the map, and asks for its rooms. Subclasses open the window. */
    OpenFor(idMap: number, _parent?: UISkinBase | null): void {
        this.idMap = idMap;
        // `CheckClickDT` remembers its last call, so it comes second.
        if (!MissionTeamMgr.Ins.GetTotalRooms(idMap)?.length || CheckClickDT(this, ASK_MS)) this.askRooms();
    }

    CheckCanFight(idMap: number): boolean {
        return canFightTeamMap(idMap);
    }

    /** Without an attempt, the player joins only by his own tap: he is offered more, or helps for nothing. */
    protected hasAttempts(): boolean {
        return hasBattlesLeft(this.idMap);
    }

    get isAutoTime(): boolean {
        return ui.IsSelected(this.curSkin?.auto_time);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('create', this.OnBtnCreate);
        this.AddEvt('fast_join', () => this.OnBtnFastJoin());
        this.AddEvt('auto_time', this.OnCheckAutoJoin, this, 'change');
        ui.InitList(this.curSkin?.team_list, [], WndTeamBoss_Room_Tbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ROOM_LIST, this.OnUpdateUI);
        this.listen(Observer, EVT_ROOM_JOIN_FAILED, this.OnJoinError);
        this.listenFlag(FLAG.copyTeam, this.OnTeamFlag);
        this.isAutoJoining = this.logAutoJoinT >= 0;
        if (this.isAutoJoining) this.logAutoJoinT = GetTime();
        this.every(TICK_MS, this.OnAutoJoinTick);
        this.every(this.askEvery, this.askRooms);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (!this.curSkin) return;
        this.UpdateRooms();
        for (const part of ['create', 'fast_join'] as const)
            ui.toggleAbleShow(this.curSkin[part], hasBattlesLeft(this.idMap), TEXT.noTeamFightsLeft);
        this.OnAutoJoinTick();
        this.OnTeamFlag();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.isAutoJoining = false;
        MissionTeamMgr.Ins.leaveUnseenRoom();
    }

    UpdateRooms(): void {
        const rooms = MissionTeamMgr.Ins.GetTotalRooms(this.idMap);
        this.showRooms((rooms ?? []).sort((a, b) => a.state - b.state));
        ui.ShowCtrl(this.curSkin?.empty, !!rooms && !this.curRooms.length);
    }

    protected showRooms(rooms: CoopRoomInfo[]): void {
        this.curRooms = rooms;
        ui.SetListData(
            this.curSkin?.team_list,
            rooms.map((room): RoomRow => ({ room, join: () => this.join(room) })),
            this.idMap,
        );
    }

    protected join({ id, idMap }: CoopRoomInfo): void {
        if (!this.CheckCanFight(idMap)) return;
        this.isFastJoining = false;
        MsgML.createJoinCoop(id).send();
    }

    /** The flag tells of team copies only. */
    OnTeamFlag(): void {
        const isTeamCopy = s_map.Ins.GetActTypeById(this.idMap) === ACT_TYPE.teamCopy;
        ui.ShowCtrl(this.curSkin?.flag, isTeamCopy && !!Flag.Get(FLAG.copyTeam, DOUBLE_HOURS));
    }

    OnJoinError(): void {
        if (this.isFastJoining) ui.refuse(TEXT.noTeamToJoin);
        this.isFastJoining = false;
        this.askRooms();
    }

    OnBtnCreate(): void {
        if (!this.isReady()) return;
        MissionTeamMgr.Ins.SetLastBuildFlag(true);
        MsgML.createBuildCoop(this.idMap).send();
    }

    /** @param byHand the player asked for it, not the clock */
    OnBtnFastJoin(byHand = true): void {
        if (!byHand && !this.hasAttempts()) return this.StopTickForTmp();
        if (!this.isReady()) return;
        MissionTeamMgr.Ins.SetLastBuildFlag(byHand);
        this.isFastJoining = byHand;
        MsgML.createFastJoinCoop(this.idMap).send();
    }

    /** Ends the automatic join until the next opening. */
    StopTickForTmp(): void {
        this.isAutoJoining = false;
        ui.SetSelected(this.curSkin?.auto_time, false);
        this.showCountdown(0);
    }

    OnAutoJoinTick(): void {
        ui.SetSelected(this.curSkin?.auto_time, this.isAutoJoining);
        if (!this.isAutoJoining) return this.showCountdown(this.logAutoJoinT < 0 ? CT_AUTO_JOIN_CD : 0);
        // Until the room that the player has chosen opens, the clock must not take him to another.
        // While a battle goes on behind the list, its refusal would close all windows. The result hides the countdown.
        const isFighting = BattleMgr.Ins.CheckInUnNorBattle() || BattleMgr.Ins.CheckBattleStep(BATTLE_STEP.result);
        if (isFighting || AutoBattleMgr.Ins.isPlayerBusy(this.wndId) || MissionTeamMgr.Ins.isRoomAwaited) this.logAutoJoinT = GetTime();
        const left = CT_AUTO_JOIN_CD - (GetTime() - this.logAutoJoinT);
        this.showCountdown(Math.max(0, left));
        if (left > 0) return;
        this.logAutoJoinT = GetTime();
        this.OnBtnFastJoin(false);
    }

    private showCountdown(ms: number): void {
        ui.SetStr(this.curSkin?.autoJoinTip, TEXT.teamJoinsIn, Math.floor(ms / 1000));
    }

    private OnCheckAutoJoin(): void {
        this.isAutoJoining = this.wantsAutoJoin = this.isAutoTime;
        this.logAutoJoinT = this.isAutoJoining ? GetTime() : OFF;
        this.OnAutoJoinTick();
    }

    private isReady(): boolean {
        const is = this.CheckCanFight(this.idMap) && hasRoomForAwards();
        if (!is) this.StopTickForTmp();
        return is;
    }

    protected askRooms(): void {
        if (this.idMap) MsgML.createCoopList(this.idMap).send();
    }
}

export interface RoomRow {
    room: CoopRoomInfo;
    join: () => void;
}

/** A room that can be joined. */
export class WndTeamBoss_Room_Tbl extends BaseItemRenderer<RoomTblSkin, RoomRow> {
    static skin = 'RoomTblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('join', () => this.data.join());
    }

    override OnDataChg(): void {
        const { room } = this.data,
            isFighting = room.state === ROOM_STATE.fighting,
            isFull = room.curNum >= room.getMaxNum();
        ui.SetText(this.parts.user_name, room.captainName);
        ui.SetText(this.parts.per_num, `${room.curNum}/${room.getMaxNum()}`);
        ui.ShowCtrl(this.parts.on_chapter, isFighting);
        ui.ShowCtrl(this.parts.jion_chapter, !isFighting);
        ui.toggleAbleShow(this.parts.join, !isFull && hasBattlesLeft(room.idMap), isFull ? TEXT.teamRoomGone : TEXT.noTeamFightsLeft);
    }
}
