import { Ins, type UISkinBase } from '#core';
import { CheckClickDT, eliteStage, OpenSubWnd, ui, WND } from '#game';
import { eliteFightsLeft, ExpTeamMgr, MissionTeamMgr, MsgML, WndTeamBoss_Room_Tbl, WndTeamJoin, type CoopRoomInfo } from '#late';
import { TEXT } from '#texts';

/** The open rooms of a chapter's floors. */
export class WndEliteCopyAsk extends WndTeamJoin {
    static get Ins(): WndEliteCopyAsk {
        return Ins(WndEliteCopyAsk);
    }
    static wnd = { id: WND.eliteCopyRooms, skin: 'RoomListSkin' };

    protected override readonly askEvery = 2000;
    private mapArr: number[] = [];

    openFor(map: number, maps: number[], parent: UISkinBase | null): void {
        this.idMap = map;
        this.mapArr = maps;
        this.logAutoJoinT = -1;
        for (const it of maps)
            if (!MissionTeamMgr.Ins.GetTotalRooms(it) || CheckClickDT(this, 200, String(it))) MsgML.createCoopList(it).send();
        OpenSubWnd(WND.eliteCopyRooms, parent);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.team_list, [], WndEliteCopy_Room_Tbl);
        // Opening a room begins the battle of the player's own team, which has a button for that.
        for (const part of ['create', 'fast_join', 'auto_time', 'autoJoinTip'] as const) ui.ShowCtrl(this.curSkin?.[part], false);
    }

    protected override askRooms(): void {
        for (const map of this.mapArr) MsgML.createCoopList(map).send();
    }

    override UpdateRooms(): void {
        const rooms = this.mapArr.map(map => MissionTeamMgr.Ins.GetTotalRooms(map));
        this.showRooms(rooms.flatMap(it => it ?? []).filter(room => !room.state));
        ui.ShowCtrl(this.curSkin?.empty, rooms.every(Boolean) && !this.curRooms.length);
    }

    override CheckCanFight(map: number): boolean {
        if (!super.CheckCanFight(map)) return false;
        const refusal = !ExpTeamMgr.Ins.hasTeam() ? TEXT.joinExpTeamFirst : eliteFightsLeft() > 0 ? 0 : TEXT.noEliteFightsLeft;
        return !refusal || ui.refuse(refusal);
    }

    protected override join(room: CoopRoomInfo): void {
        super.join(room);
        MissionTeamMgr.Ins.curEliteCopyMapId = room.idMap;
    }
}

class WndEliteCopy_Room_Tbl extends WndTeamBoss_Room_Tbl {
    override OnDataChg(): void {
        super.OnDataChg();
        const { captainName, idMap } = this.data.room;
        ui.SetText(this.parts.user_name, `${captainName} ${ui.text(TEXT.eliteStage, eliteStage(idMap))}`);
    }
}
