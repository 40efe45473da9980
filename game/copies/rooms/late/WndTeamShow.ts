import { Observer, TapMeaning } from '#core';
import { CT_AUTO_START_CD, EVT_ROOM, EVT_ROOM_TICK, MainCommon, partN, ROOM_SEATS, ui, VQServerIpMgr, WndBase } from '#game';
import { hasRoomForAwards, MissionTeamMgr, MsgML, type CoopMemInfo } from '#late';
import type { RoomSeatSkin, RoomSkin } from '#types';
import { TEXT } from '#texts';

/** The player's room: its seats, and for the captain the ways to start the battle. An activity extends it with its window id. */
export class WndTeamShow<S extends RoomSkin = RoomSkin> extends WndBase<S> {
    private seated = '';

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const rooms = MissionTeamMgr.Ins;
        this.AddEvt('step_out', () => rooms.ReqLeave());
        this.AddEvt('fight', this.OnBtnFight);
        this.AddEvt(
            'auto_time',
            () => {
                rooms.SetAutoLogT(ui.IsSelected(this.curSkin?.auto_time));
                this.OnAutoStartTick();
            },
            this,
            'change',
        );
        this.AddEvt(
            'auto_fight',
            () => {
                rooms.SetAutoLogFT(ui.IsSelected(this.curSkin?.auto_fight));
                this.OnFullStartTick();
            },
            this,
            'change',
        );
        for (let seat = 0; seat < ROOM_SEATS; seat++) this.AddEvtObj(this.seatAt(seat)?.del, () => MsgML.createCoopDelMem(seat).send());
    }

    override OnInit(): void {
        super.OnInit();
        const rooms = MissionTeamMgr.Ins;
        this.seated = whoIsSeated();
        Observer.dispatchEvent(EVT_ROOM_TICK, this);
        this.listen(Observer, EVT_ROOM, this.OnUpdateUI);
        this.listen(Observer, EVT_ROOM_TICK, this.onTick);
        // A player whom the countdown has put into the room wants to begin soon.
        if (!(rooms.IsTimerRunning && rooms.GetAutoLogFT() >= 0) && !rooms.GetLastBuildFlag()) rooms.SetAutoLogFT(true);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin } = this,
            rooms = MissionTeamMgr.Ins,
            seats = rooms.getRoomMaxNum(rooms.getCurEType());
        if (!skin) return;
        // A captain who has removed a member, and taps on, doesn't mean the next one, who has moved up.
        if (this.seated !== whoIsSeated()) TapMeaning.Ins.changeMeaning();
        this.seated = whoIsSeated();
        ui.ShowCtrl(skin.captainInfo, rooms.IsCaptain());
        ui.ShowCtrl(skin.member_tip, !rooms.IsCaptain());
        for (let i = 0; i < ROOM_SEATS; i++) {
            const seat = this.seatAt(i);
            ui.showInLayout(seat, i < seats);
            if (seat && i < seats) this.UpdateMemInfo(seat, rooms.GetMemInfoAt(i), rooms.IsCaptain());
        }
        this.onTick();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        Observer.dispatchEvent(EVT_ROOM_TICK, this);
    }

    get isAutoTime(): boolean {
        return ui.IsSelected(this.curSkin?.auto_time);
    }
    get isAutoFight(): boolean {
        return ui.IsSelected(this.curSkin?.auto_fight);
    }

    /** Ends both countdowns. */
    StopTickForTmp(): void {
        MissionTeamMgr.Ins.StopTickForTmp();
        this.onTick();
    }

    protected UpdateMemInfo(seat: RoomSeatSkin, member: CoopMemInfo | undefined, amCaptain: boolean): void {
        const isTaken = !!member?.isOcp;
        MainCommon.showCommonRoleAvatar(seat, member?.lookface, member?.jobQuality, member?.uid);
        ui.ShowCtrl(seat.master, isTaken && member.isCaptain);
        ui.ShowCtrl(seat.del, isTaken && !member.isCaptain && amCaptain);
        TapMeaning.Ins.setSubject(seat.del, member?.uid);
        for (const part of [seat.user_name, seat.levInfo, seat.powerInfo]) ui.ShowCtrl(part, isTaken);
        if (!isTaken) return;
        ui.SetText(seat.user_name, this.nameOf(member));
        ui.SetText(seat.lev, member.lev);
        ui.SetText(seat.battle_power, MainCommon.MoneyFormate(member.power));
    }

    protected nameOf(member: CoopMemInfo): string {
        return member.name;
    }

    private seatAt(index: number): RoomSeatSkin | undefined {
        return partN(this.curSkin as RoomSkin | null, 'user', index + 1);
    }

    private onTick(): void {
        this.OnAutoStartTick();
        this.OnFullStartTick();
    }

    private OnAutoStartTick(): void {
        const rooms = MissionTeamMgr.Ins,
            left = rooms.GetAutoLogT();
        ui.SetSelected(this.curSkin?.auto_time, rooms.IsTimerRunning && left >= 0);
        ui.SetStr(this.curSkin?.autoStartTip, TEXT.teamStartsIn, left < 0 ? Math.floor(CT_AUTO_START_CD / 1000) : left);
    }

    private OnFullStartTick(): void {
        const rooms = MissionTeamMgr.Ins,
            left = rooms.GetAutoLogFT();
        ui.SetSelected(this.curSkin?.auto_fight, rooms.IsTimerRunning && left >= 0);
        if (left < 0 || !rooms.IsOpningFT()) ui.SetStr(this.curSkin?.fullStartTip, TEXT.teamStartsWhenFull);
        else ui.SetStr(this.curSkin?.fullStartTip, TEXT.fullTeamStartsIn, left);
    }

    private OnBtnFight(): void {
        if (hasRoomForAwards()) MissionTeamMgr.Ins.ReqBattle();
        else this.StopTickForTmp();
    }
}

const whoIsSeated = () => Array.from({ length: ROOM_SEATS }, (_, seat) => MissionTeamMgr.Ins.GetMemInfoAt(seat)?.uid).join();

/** With the server's name before it, when the player's list of servers has it. */
export function nameWithServer({ name, gsID }: CoopMemInfo): string {
    const region = VQServerIpMgr.Ins.Get_s_serverip(gsID)?.region_P;
    return region ? `${region} ${name}` : name;
}
