import { Ins, Observer, UIMgr } from '#core';
import {
    BattleMgr,
    EVT_ROOM,
    MainCommon,
    partN,
    ReconnetMgr,
    ROOM_SEATS,
    rowLayout,
    s_gift,
    s_map,
    ui,
    WND,
    WndBaseAutoClose,
    type s_map_item,
} from '#game';
import { GiftItemTbl, MissionTeamMgr, MsgML, type CoopMemInfo } from '#late';
import type { GuideSeatSkin, GuideTeamSkin } from '#types';
import { TEXT } from '#texts';

/** A boss of the guide that is fought by a room of three. The fight begins five seconds after the room's last change. */
export class WndGuideTeam extends WndBaseAutoClose<GuideTeamSkin> {
    static get Ins(): WndGuideTeam {
        return Ins(WndGuideTeam);
    }
    static wnd = { id: WND.guideTeamFight, skin: 'GuideTeamSkin', need_black: true };

    private mitem: s_map_item | undefined;

    OpenFor(mapId: number): void {
        const map = s_map.Ins.Query(mapId);
        if (!map || UIMgr.Ins.IsWndOpn(WND.guideTeamFight) || BattleMgr.Ins.CheckInUnNorBattle()) return;
        this.mitem = map;
        MissionTeamMgr.Ins.SetLastBuildFlag(true);
        MissionTeamMgr.Ins.SetAutoLogT(false);
        this.askForRoom(mapId);
        UIMgr.Ins.OpenWindow(WND.guideTeamFight);
    }

    private askForRoom(mapId: number): void {
        const request = MsgML.createBuildCoop(mapId);
        request.send();
        ReconnetMgr.Ins.whenNextMayGo(isLost => {
            // The room may come when the player has closed the window.
            if (!UIMgr.Ins.IsWndOpn(WND.guideTeamFight)) MissionTeamMgr.Ins.OnLeaveRoom();
            else if (isLost && this.mitem?.id === mapId) this.askForRoom(mapId);
        }, request);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('fight', this.onFight);
        ui.InitList(this.curSkin?.list, [], GiftItemTbl, rowLayout());
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ROOM, this.OnUpdateUI);
    }

    override OnClosed(): void {
        super.OnClosed();
        MissionTeamMgr.Ins.OnLeaveRoom();
    }

    override OnUnseen(): void {
        this.OnClosed();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, mitem: map } = this;
        if (!skin || !map) return;
        ui.SetText(skin.map_name, map.name);
        ui.SetText(skin.boss_name, map.BossName);
        ui.ShowCtrl(skin.task2, !!map.BossName);
        ui.SetStr(skin.task2, TEXT.goalBeatBossWithTeam, map.BossName);
        MainCommon.SetBody(skin.boss_rect, map.boss_show_id);
        ui.SetListData(skin.list, s_gift.Ins.QueryImm(map.boss_show_gift));
        for (let seat = 0; seat < ROOM_SEATS; seat++) showSeat(partN(skin, 'user', seat + 1)!, MissionTeamMgr.Ins.GetMemInfoAt(seat));
        skin.AddEffectFront('fight_ani', 'tiaozhan');
        skin.AddEffectFront('guide_ani', 'ui_yindao');
        this.restartCountdown();
    }

    override onCloseTimer(elapsed: number, total: number): void {
        ui.SetStr(this.curSkin?.autoStartTip, TEXT.guideFightBeginsIn, (total - elapsed) / 1000);
    }

    override onCloseTimerComplete(): void {
        this.onFight();
    }

    private onFight(): void {
        MissionTeamMgr.Ins.ReqBattle();
    }
}

function showSeat(seat: GuideSeatSkin, member: CoopMemInfo | undefined): void {
    ui.ShowCtrl(seat.taken, !!member?.isOcp);
    ui.ShowCtrl(seat.free, !member?.isOcp);
    if (!member?.isOcp) return;
    MainCommon.SetRoleTopEff(seat.eff, member.lookface, member.uid);
    MainCommon.SetRoleIcon(seat.job, member.lookface);
    ui.ShowCtrl(seat.master, member.isCaptain);
    ui.SetText(seat.user_name, member.name);
    ui.SetText(seat.lev, member.lev);
    ui.SetText(seat.battle_power, member.power);
}
