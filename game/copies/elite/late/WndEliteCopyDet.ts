import { Ins, Observer, UIMgr, type UISkinBase } from '#core';
import {
    ACT_TYPE,
    ATTR,
    BattleMgr,
    EVT_BUDDY_CARD,
    EVT_EXP_TEAM,
    FLAG,
    Flag,
    FORM_TYPE,
    FORMATION_TAB,
    MainCommon,
    OpenSubWnd,
    ownAttr,
    partN,
    ROOM_SEATS,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
} from '#game';
import {
    canFightTeamMap,
    eliteFightsLeft,
    ExpTeamMgr,
    hasJoinedElite,
    hasRoomForAwards,
    hasTeamBuff,
    isEliteFloor,
    isFloorReached,
    MissionTeamMgr,
    MsgML,
    VQBuddyInfoMgr,
} from '#late';
import type { EliteTeamSkin, RoomSeatSkin } from '#types';
import { TEXT } from '#texts';

/** The team before a floor, and the start of its battle. */
export class WndEliteCopyDet extends WndBase<EliteTeamSkin> {
    static get Ins(): WndEliteCopyDet {
        return Ins(WndEliteCopyDet);
    }
    static wnd = { id: WND.eliteCopyFloor, skin: 'EliteTeamSkin' };

    idMap = 0;

    OpenFor(map: number, parent: UISkinBase | null): void {
        this.idMap = map;
        OpenSubWnd(WND.eliteCopyFloor, parent);
    }

    CheckCanFight(map: number): boolean {
        return canFightTeamMap(map);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('change_team', () => ui.openFor(WND.formation, FORMATION_TAB.team));
        this.AddEvt('bt_zd', () => UIMgr.Ins.OpenWindow(WND.teamBuff));
        this.AddEvt('fight', this.onFight);
    }

    override OnInit(): void {
        super.OnInit();
        // The mates may have grown stronger since the team was formed.
        for (const { uid } of ExpTeamMgr.Ins.getTeammates()) VQBuddyInfoMgr.Ins.QueryCBInfo(uid, true);
        for (const id of [ATTR.level, ATTR.eliteFights]) this.listen(VQAttrObserver, id, this.OnUpdateUI);
        for (const event of [EVT_EXP_TEAM, EVT_BUDDY_CARD]) this.listen(Observer, event, this.OnUpdateUI);
        this.bindDot(
            this.curSkin?.flag,
            [FLAG.gmUp, FLAG.skinSkill],
            () => Flag.Get(FLAG.gmUp, 1) || Flag.Get(FLAG.skinSkill, 0, FORM_TYPE.coop),
        );
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, idMap } = this;
        if (!skin) return;
        ui.ShowCtrl(skin.btn_g, isEliteFloor(idMap) && isFloorReached(idMap));
        const isGuest = hasJoinedElite(),
            members = isGuest ? roomMembers() : teamMembers();
        ui.toggleAbleShow(skin.fight, !isGuest && eliteFightsLeft() > 0, isGuest ? TEXT.captainStartsElite : TEXT.noEliteFightsLeft);
        for (let i = 0; i < ROOM_SEATS; i++) showSeat(partN(skin, 'user', i + 1)!, members[i], i === 0);
        const isOn = hasTeamBuff([0, 1, 2].map(i => members[i]?.look ?? 0));
        MissionTeamMgr.Ins.setCurTeamBuff(isOn);
        ui.SetBtnImg(skin.bt_zd, isOn ? 'vxbg1300_png' : 'vxbg1300_1_png');
        MissionTeamMgr.Ins.StopTickForTmp();
    }

    private onFight(): void {
        if (!ExpTeamMgr.Ins.hasTeam()) return void ui.refuse(TEXT.joinExpTeamFirst);
        if (!hasRoomForAwards()) return;
        MissionTeamMgr.Ins.eliteCopyState = true;
        if (!this.CheckCanFight(this.idMap)) return;
        if (BattleMgr.Ins.ReqTeamBattleSpecial(ACT_TYPE.eliteCopy, MsgML.createBuildCoop(this.idMap)))
            MissionTeamMgr.Ins.SetLastBuildFlag(true);
    }
}

interface Seated {
    uid: number;
    name: string;
    lev: number;
    look: number;
    jobStage: number;
    power: number;
}

/** The player's own team, he himself first. */
function teamMembers(): Seated[] {
    const own = ownAttr(ATTR.id);
    return ExpTeamMgr.Ins.getTeamMembers()
        .sort((a, b) => Number(b.uid === own) - Number(a.uid === own))
        .map(({ uid, name, lev, look_face: look, job_quality: jobStage }) => {
            const power = uid === own ? VQComAttrMgr.Ins.GetBv() : (VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(uid)?.i64BattlePower ?? 0);
            return { uid, name, lev, look, jobStage, power };
        });
}

/** The members of the room that the player has joined, its captain first. */
function roomMembers(): Seated[] {
    return [0, 1, 2]
        .flatMap(seat => MissionTeamMgr.Ins.GetMemInfoAt(seat) ?? [])
        .filter(it => it.isOcp)
        .map(({ uid, name, lev, lookface: look, jobQuality: jobStage, power }) => ({ uid, name, lev, look, jobStage, power }));
}

function showSeat(seat: RoomSeatSkin, member: Seated | undefined, isFirst: boolean): void {
    MainCommon.showCommonRoleAvatar(seat, member?.look, member?.jobStage, member?.uid);
    ui.ShowCtrl(seat.master, !!member && isFirst);
    ui.ShowCtrl(seat.del, false);
    for (const part of [seat.user_name, seat.levInfo, seat.powerInfo]) ui.ShowCtrl(part, !!member);
    if (!member) return;
    ui.SetText(seat.user_name, member.name);
    ui.SetText(seat.lev, member.lev);
    ui.SetText(seat.battle_power, MainCommon.MoneyFormate(member.power));
}
