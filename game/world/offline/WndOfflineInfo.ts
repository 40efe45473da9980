import { Ins, Observer, RandGet, UIMgr } from '#core';
import {
    ATTR,
    CfgOpFunc,
    ChatInfoMgr,
    EVT_OFFLINE_REPORT,
    ExpBallMgr,
    GOD_MER_RES_OPEN_LEV,
    HALL_TAB,
    HOUR_SECONDS,
    ITEM,
    JUMP,
    MainCommon,
    OFFLINE_INCOME_CFG,
    OFFLINE_ITEM_FLY_CFG,
    OFFLINE_REPORT_HOURS,
    ownAttr,
    PRIVILEGE,
    PrivilegeMgr,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
    WndBattleTop,
} from '#game';
import type { OfflineInfoSkin } from '#types';
import { TEXT } from '#texts';

const PICTURES = 4;

function timeAway(seconds: number): string {
    const [h, m, s] = [Math.floor(seconds / HOUR_SECONDS), Math.floor(seconds / 60) % 60, seconds % 60];
    return h ? ui.text(TEXT.awayHours, h, m, s) : m ? ui.text(TEXT.awayMinutes, m, s) : ui.text(TEXT.awaySeconds, s);
}

function percentWithBonus(parameter: number, attribute: number): string {
    const cards = PrivilegeMgr.Ins,
        bonus = (cards.HasHasPrivilege(parameter) ? cards.GetParam(parameter) : 0) + ownAttr(attribute);
    return `${100 + bonus / 100}%`;
}

/** What the team has earned while the player was logged out. Closing it claims that. */
export class WndOfflineInfo extends WndBase<OfflineInfoSkin> {
    static get Ins(): WndOfflineInfo {
        return Ins(WndOfflineInfo);
    }
    static wnd = { id: WND.offlineReport, skin: 'OfflineInfoSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const leaveFor = (go: () => unknown) => () => {
            this.SimpleClose();
            go();
        };
        this.AddEvt('rbt1', this.SimpleClose);
        this.AddEvt(
            'rbt2',
            leaveFor(() => CfgOpFunc(JUMP.vip, OFFLINE_INCOME_CFG.privilege_svip_lev)),
        );
        for (const part of ['go', 'go0'] as const)
            this.AddEvt(
                part,
                leaveFor(() => ui.openFor(WND.welfareHall, HALL_TAB.earnedCards)),
            );
        this.AddEvt('get', () => {
            UIMgr.Ins.CloseAllWindow();
            ui.openFor(WND.recruit);
        });
    }

    override OnInit(): void {
        super.OnInit();
        for (const id of [ATTR.totalRecharge, ATTR.offlineMoneyBonus, ATTR.offlineExpBonus])
            this.listen(VQAttrObserver, id, this.OnUpdateUI);
        this.listen(Observer, EVT_OFFLINE_REPORT, this.OnUpdateUI);
        const picture = 1 + RandGet(PICTURES);
        ui.SetImg(this.curSkin?.showImg, `pic00${picture}_png`);
        ui.SetImg(this.curSkin?.showImg1, `vxwd521_${picture}_png`);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            report = ChatInfoMgr.Ins.OfflineInfo,
            isPrivileged = ExpBallMgr.Ins.hasOfflinePrivilege(),
            { plain, privileged } = OFFLINE_REPORT_HOURS;
        if (!skin) return;
        if (!report?.offlineTime) return this.SimpleClose();
        ui.SetText(skin.offline_time, timeAway(report.offlineTime));
        ui.SetText(skin.money, MainCommon.MoneyFormate(report.money));
        ui.SetText(skin.exp, MainCommon.MoneyFormate(report.exp));
        ui.SetText(skin.base_money, `+${MainCommon.MoneyFormate(report.privilege_money)}`);
        ui.SetText(skin.base_exp, `+${MainCommon.MoneyFormate(report.privilege_exp)}`);
        // A player without the privilege doesn't get these.
        if (!isPrivileged) for (const part of [skin.money_bonus, skin.exp_bonus]) ui.SetStr(part, TEXT.withPrivilegeMore);
        ui.SetStr(skin.max_offtime, TEXT.offlineGainsLimit, PrivilegeMgr.Ins.HasHasPrivilege(PRIVILEGE.offlineExp) ? privileged : plain);
        ui.SetText(skin.all_money, percentWithBonus(PRIVILEGE.offlineMoney, ATTR.offlineMoneyBonus));
        ui.SetText(skin.all_exp, percentWithBonus(PRIVILEGE.offlineExp, ATTR.offlineExpBonus));
        ui.SetEnable(skin.rbt2, !isPrivileged);
        ui.SetBtnText(skin.rbt2, ui.text(isPrivileged ? TEXT.privilegeActive : TEXT.getPrivilege));
        // Only what can be bought is offered.
        ui.showInLayout(skin.rbt2, isPrivileged || ui.isBuilt(WND.vipHub));
        for (const part of [skin.go, skin.go0]) ui.ShowCtrl(part, ui.isBuilt(WND.welfareHall));
        ui.ShowCtrl(skin.get, MainCommon.CheckOpen(GOD_MER_RES_OPEN_LEV));
    }

    override OnClosed(): void {
        super.OnClosed();
        const report = ChatInfoMgr.Ins.OfflineInfo,
            from = this.GetCurSkinF()?.G1,
            purse = WndBattleTop.Ins.curSkin?.add_money;
        if (!report) return;
        ExpBallMgr.Ins.claimOfflineIncome();
        if (!report.money || !report.exp || !from || !purse) return;
        const [start, end] = [from, purse].map(part => ui.CalcStagePos(part, undefined, true));
        MainCommon.playItemsFly(start, [end], 14 + RandGet(10), [ITEM.money], OFFLINE_ITEM_FLY_CFG);
    }

    override OnUnseen(): void {
        this.OnClosed();
    }
}
