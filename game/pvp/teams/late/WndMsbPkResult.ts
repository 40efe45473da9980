import { Ins, Observer, UIMgr } from '#core';
import { ACT_TYPE, ATTR, DEPTH, EVT_CROSS_USER_DETAILS, GodMerMgr, MainCommon, ownAttr, ownName, ui, WAR_TAB, WND } from '#game';
import {
    guardOf,
    isGuard,
    KFBattleMgr,
    VQMsbPkInfoMgr,
    WndSendaiResult,
    WndServerWar,
    type MsbPkTarget,
    type ServerWarTarget,
} from '#late';
import type { WarResultSkin } from '#types';
import { TEXT } from '#texts';

/** Tabs of the hub of the wars. */
const TAB: Record<number, number> = { [ACT_TYPE.serverWar]: 1, [ACT_TYPE.weekendServerWar]: 2 };

/** How a fight of three teams in the wars between servers has ended. */
export class WndMsbPkResult extends WndSendaiResult<WarResultSkin> {
    static override get Ins(): WndMsbPkResult {
        return Ins(WndMsbPkResult);
    }
    static override wnd = { id: WND.multiTeamResult, skin: 'WarResultSkin', zVal: DEPTH.battleResult, need_black: true };

    private target: MsbPkTarget | null = null;

    override OnInit(): void {
        this.target = VQMsbPkInfoMgr.Ins.takeTarget();
        super.OnInit();
        this.listen(Observer, EVT_CROSS_USER_DETAILS, this.OnUpdateUI);
    }

    private get rival(): ServerWarTarget | undefined {
        if (!this.target) return undefined;
        const { id, phase = -1 } = this.target,
            players = KFBattleMgr.Ins;
        return isGuard(id) ? guardOf(id) : (players.GetTargetInfos(phase, id) ?? players.checkUserDetailInfo(id));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, rival } = this;
        ui.SetText(skin?.my_name, ownName());
        MainCommon.showCommonRoleAvatar(skin?.my, ownAttr(ATTR.look), GodMerMgr.Ins.GetJobSkillQua(), ownAttr(ATTR.id));
        ui.SetText(skin?.else_name, rival?.szName || ui.text(TEXT.guardOpponent));
        MainCommon.showCommonRoleAvatar(skin?.else, rival?.u32LookFace, rival?.jobQuality, rival?.idRole);
    }

    protected override whatWasFought(): string {
        return '';
    }

    protected override goBack(): void {
        const tab = TAB[this.actType],
            wasOnRoad = UIMgr.Ins.IsWndVisible(WND.serverWar);
        if (tab) ui.openFor(WND.serverWarHub, tab);
        // The war's window leads to the next targets by itself only when it opens.
        if (tab === WAR_TAB.war && wasOnRoad) WndServerWar.Ins.CheckOpnCurPhase();
    }
}
