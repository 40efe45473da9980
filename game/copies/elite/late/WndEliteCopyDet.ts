import { Ins, Observer, UIMgr, type UISkinBase } from '#core';
import {
    ACT_TYPE,
    ATTR,
    BattleMgr,
    EVT_EXP_TEAM,
    FLAG,
    Flag,
    FORM_TYPE,
    MainCommon,
    OpenSubWnd,
    ownAttr,
    partN,
    ui,
    UIFlyWndMgr,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
} from '#game';
import {
    canFightTeamMap,
    eliteFightsLeft,
    ExpTeamMgr,
    type TeamMember,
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

const SEATS = 3;
const COOP_PAGE = 2;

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
        this.AddEvt('change_team', () => ui.openFor(WND.formation, COOP_PAGE));
        this.AddEvt('bt_zd', () => UIMgr.Ins.OpenWindow(WND.teamBuff));
        this.AddEvt('fight', this.onFight);
    }

    override OnInit(): void {
        super.OnInit();
        for (const id of [ATTR.level, ATTR.eliteFights]) this.listen(VQAttrObserver, id, this.OnUpdateUI);
        this.listen(Observer, EVT_EXP_TEAM, this.OnUpdateUI);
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
        ui.toggleAbleShow(skin.fight, eliteFightsLeft() > 0, TEXT.noEliteFightsLeft);
        const own = ownAttr(ATTR.id),
            members = ExpTeamMgr.Ins.getTeamMembers().sort((a, b) => Number(b.uid === own) - Number(a.uid === own));
        for (let i = 0; i < SEATS; i++) showSeat(partN(skin, 'user', i + 1)!, members[i], i === 0);
        const isOn = hasTeamBuff([0, 1, 2].map(i => members[i]?.look_face ?? 0));
        MissionTeamMgr.Ins.setCurTeamBuff(isOn);
        ui.SetBtnImg(skin.bt_zd, isOn ? 'vxbg1300_png' : 'vxbg1300_1_png');
        MissionTeamMgr.Ins.StopTickForTmp();
    }

    private onFight(): void {
        if (!ExpTeamMgr.Ins.hasTeam()) return UIFlyWndMgr.Ins.openErrorTipWindow2(TEXT.joinExpTeamFirst);
        if (!hasRoomForAwards()) return;
        MissionTeamMgr.Ins.eliteCopyState = true;
        if (!this.CheckCanFight(this.idMap)) return;
        if (BattleMgr.Ins.ReqTeamBattleSpecial(ACT_TYPE.eliteCopy, MsgML.createBuildCoop(this.idMap)))
            MissionTeamMgr.Ins.SetLastBuildFlag(true);
    }
}

function showSeat(seat: RoomSeatSkin, member: TeamMember | undefined, isFirst: boolean): void {
    MainCommon.showCommonRoleAvatar(seat, member?.look_face, member?.job_quality, member?.uid);
    ui.ShowCtrl(seat.master, !!member && isFirst);
    ui.ShowCtrl(seat.del, false);
    for (const part of [seat.user_name, seat.levInfo, seat.powerInfo]) ui.ShowCtrl(part, !!member);
    if (!member) return;
    const power =
        member.uid === ownAttr(ATTR.id)
            ? VQComAttrMgr.Ins.GetBv()
            : (VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(member.uid)?.i64BattlePower ?? 0);
    ui.SetText(seat.user_name, member.name);
    ui.SetText(seat.lev, member.lev);
    ui.SetText(seat.battle_power, MainCommon.MoneyFormate(power));
}
