import { Ins, UIEffect, UIMgr, type UISkinBase } from '#core';
import {
    ACT_TYPE,
    ATTR,
    CfgOpFunc,
    FORMATION_TAB,
    GetJobIdxByLookID,
    isTabOpen,
    JUMP,
    MainCommon,
    OpenSubWnd,
    ownAttr,
    s_gift,
    s_map,
    ui,
    WND,
    type s_map_item,
} from '#game';
import {
    isOpenToTeam,
    MissionTeamMgr,
    nameWithServer,
    TeamBossTbl,
    WndTeamCopyBase,
    WndTeamJoin,
    WndTeamShow,
    type CoopMemInfo,
} from '#late';
import { TEXT } from '#texts';

/** Types whose daily battles end the automatic join. */
const LIMITED: readonly number[] = [ACT_TYPE.teamCopy, ACT_TYPE.seniorTeamCopy, ACT_TYPE.guildCopy];

/** Team copy of everybody, or of the guild. */
export class WndCopyTeam extends WndTeamCopyBase {
    static get Ins(): WndCopyTeam {
        return Ins(WndCopyTeam);
    }
    static wnd = { id: WND.teamCopy, skin: 'TeamCopySkin' };

    override OpenIn(type: number, _unused: unknown, parent?: UISkinBase | null): void {
        super.OpenIn(type, parent);
    }
}

/** Team copy of the higher levels, whose bosses ask for elements. */
export class WndCopyTeamSenior extends WndTeamCopyBase {
    static get Ins(): WndCopyTeamSenior {
        return Ins(WndCopyTeamSenior);
    }
    static wnd = { id: WND.seniorTeamCopy, skin: 'TeamCopySkin' };

    protected override rowClass(): new () => TeamBossTbl {
        return TeamSeniorTbl;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.ShowCtrl(this.curSkin?.bt_shop, true);
        this.AddEvt('bt_shop', () => CfgOpFunc(JUMP.seniorTeamShop));
    }

    protected override onLevel(): void {
        this.showMaps();
        super.onLevel();
    }

    /** The open maps and the first that is still locked. */
    protected override fillMaps(): void {
        const maps = s_map.Ins.views(s_map.Ins.getSingleShowMaps(this.activityType)),
            locked = maps.findIndex(map => !isOpenToTeam(map));
        this.mapDatas = (locked < 0 ? maps : maps.slice(0, locked + 1)).sort((a, b) => a.needlev - b.needlev);
        const wanted = this.mapDatas.findIndex(map => map.id === (this.targetMapId || this.roomMap));
        this.currentIndex = wanted >= 0 ? wanted : Math.max(0, this.mapDatas.filter(isOpenToTeam).length - 1);
    }
}

class TeamSeniorTbl extends TeamBossTbl {
    override OnDataChg(): void {
        super.OnDataChg();
        ui.showInLayout(this.parts.need_power, true);
        ui.SetStr(this.parts.need_power, TEXT.advisedPower, MainCommon.MoneyFormate(this.data.battle_power));
    }

    protected override showNextGift(map: s_map_item): void {
        this.showItems(s_gift.Ins.QueryImm(map.boss_gift));
    }
}

/** Rooms of the team copies. After a win in one the automatic join goes on by itself. */
export class WndCopyTeamPre extends WndTeamJoin {
    static get Ins(): WndCopyTeamPre {
        return Ins(WndCopyTeamPre);
    }
    static wnd = { id: WND.teamCopyRooms, skin: 'RoomListSkin' };

    override OpenFor(map: number, parent: UISkinBase | null): void {
        super.OpenFor(map, parent);
        OpenSubWnd(WND.teamCopyRooms, parent);
    }

    setAutoBossBase(on: boolean): void {
        // A window that was opened during the fight counts down anew.
        if (this.IsSkinShow()) return;
        // A player who has turned to a tab meanwhile isn't taken away from it by the next fight.
        this.logAutoJoinT = on && this.wantsAutoJoin && !isTabOpen() ? 0 : -1;
    }

    override OnUpdateUI(): void {
        this.CheckTimes();
        super.OnUpdateUI();
    }

    private CheckTimes(): void {
        const type = s_map.Ins.GetActTypeById(this.idMap);
        if (!LIMITED.includes(type) || MissionTeamMgr.Ins.GetLeftTimes(type) > 0) return;
        this.logAutoJoinT = -1;
        this.isAutoJoining = false;
    }
}

/** Sides of the battle by job: 1 and 2, 3 and 4, 5 and 6 each count as one. */
const sideOf = (look: number) => Math.ceil(GetJobIdxByLookID(look) / 2);

/** The player's room in a team copy. Three different jobs strengthen each other. Closing the window ends the room. */
export class WndCopyTeamDetail extends WndTeamShow {
    static get Ins(): WndCopyTeamDetail {
        return Ins(WndCopyTeamDetail);
    }
    static wnd = { id: WND.teamCopyRoom, skin: 'RoomSkin' };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.ShowCtrl(this.curSkin?.bt_zd, true);
        ui.ShowCtrl(this.curSkin?.change_team, true);
        this.AddEvt('bt_zd', () => UIMgr.Ins.OpenWindow(WND.teamBuff));
        this.AddEvt('change_team', () => ui.openFor(WND.formation, FORMATION_TAB.team));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const looks = [0, 1, 2].map(seat => MissionTeamMgr.Ins.GetMemInfoAt(seat)?.lookface ?? 0);
        const isOn = hasTeamBuff(looks);
        MissionTeamMgr.Ins.setCurTeamBuff(isOn);
        ui.SetBtnImg(this.curSkin?.bt_zd, isOn ? 'vxbg1300_png' : 'vxbg1300_1_png');
    }

    protected override nameOf(member: CoopMemInfo): string {
        return nameWithServer(member);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        MissionTeamMgr.Ins.OnLeaveRoom();
    }
}

/** @param looks of all three seats, 0 for an empty one */
export function hasTeamBuff(looks: readonly number[]): boolean {
    const sides = new Set(looks.map(sideOf));
    return sides.size === looks.length && [...sides].every(side => side >= 1 && side <= 3);
}

/** Team copy that brings equipment. Its room goes on to the next boss. */
export class WndCopyTeamEquip extends WndTeamCopyBase {
    static get Ins(): WndCopyTeamEquip {
        return Ins(WndCopyTeamEquip);
    }
    static wnd = { id: WND.equipmentTeamCopy, skin: 'TeamCopySkin' };

    protected override roomsWnd = WND.equipmentTeamCopyRooms;
    protected override roomWnd = WND.equipmentTeamCopyRoom;

    protected override rowClass(): new () => TeamBossTbl {
        return TeamSeniorTbl;
    }
}

export class WndCopyTeamEquipPre extends WndTeamJoin {
    static get Ins(): WndCopyTeamEquipPre {
        return Ins(WndCopyTeamEquipPre);
    }
    static wnd = { id: WND.equipmentTeamCopyRooms, skin: 'RoomListSkin' };

    override OpenFor(map: number, parent: UISkinBase | null): void {
        super.OpenFor(map, parent);
        OpenSubWnd(WND.equipmentTeamCopyRooms, parent);
    }
}

export class WndCopyTeamEquipDetail extends WndTeamShow {
    static get Ins(): WndCopyTeamEquipDetail {
        return Ins(WndCopyTeamEquipDetail);
    }
    static wnd = { id: WND.equipmentTeamCopyRoom, skin: 'RoomSkin' };

    protected override nameOf(member: CoopMemInfo): string {
        return nameWithServer(member);
    }
}

/** Team copy for two. */
export class WndCopyMarriage extends WndTeamCopyBase {
    static get Ins(): WndCopyMarriage {
        return Ins(WndCopyMarriage);
    }
    static wnd = { id: WND.marriageCopy, skin: 'TeamCopySkin' };

    protected override roomWnd = WND.marriageCopyRoom;

    override GetDefState(): string {
        return 'frame';
    }

    /** Chooses no boss that two players like this one can't beat. */
    protected override fillMaps(): void {
        super.fillMaps();
        const power = 2 * ownAttr(ATTR.battlePower);
        while (!this.targetMapId && this.currentIndex && this.mapDatas[this.currentIndex].battle_power > power) this.currentIndex--;
    }

    protected override rowClass(): new () => TeamBossTbl {
        return TeamSeniorTbl;
    }
}

const COUPLE = 'fuqi_zd';

export class WndCopyMarriageDetail extends WndTeamShow {
    static get Ins(): WndCopyMarriageDetail {
        return Ins(WndCopyMarriageDetail);
    }
    static wnd = { id: WND.marriageCopyRoom, skin: 'RoomSkin' };

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const part = this.curSkin?.ani_ctrl;
        UIEffect.DelSeqAni(part, COUPLE);
        if (MissionTeamMgr.Ins.hasMate()) UIEffect.AddEffectFront(part, COUPLE);
    }

    protected override nameOf(member: CoopMemInfo): string {
        return nameWithServer(member);
    }
}
