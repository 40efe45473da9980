import { Ins, UIMgr } from '#core';
import {
    ATTR,
    CfgOpFunc,
    ChargeActMgr,
    DEPTH,
    EMoney2Real,
    FIRST_CHARGE_ACTIVITIES,
    GOD_MER_ALTAR_OPEN_VIP,
    GOD_MER_EXTRA_OPEN_VIP,
    JUMP,
    MainCommon,
    MAX_EXTRA_LOTTERY_NUM,
    ownAttr,
    s_vip_2,
    STEPS,
    ui,
    VIP_RIGHT,
    VQAttrObserver,
    WND,
    WndBase,
} from '#game';
import type { RecruitTipsSkin } from '#types';
import { TEXT } from '#texts';

export const RECRUIT_TIP = { extraRecruit: 1, altar: 2 } as const;

/** Says what the extra recruit or the altar is, to a player who can't use it yet. */
export class WndGMRecruitTips extends WndBase<RecruitTipsSkin> {
    static get Ins(): WndGMRecruitTips {
        return Ins(WndGMRecruitTips);
    }
    static wnd = { id: WND.recruitVipTip, skin: 'RecruitTipsSkin', zVal: DEPTH.recruitPopUp, need_black: true };

    private order: number = RECRUIT_TIP.extraRecruit;

    openFor(order: number): void {
        this.order = order;
        UIMgr.Ins.OpenWindow(WND.recruitVipTip);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('go', this.goRecharge);
        this.AddEvt('go1', this.goRecharge);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, ATTR.vipExp, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        const isAltar = this.order === RECRUIT_TIP.altar,
            lacksVip = !isAltar && !MainCommon.CheckVipLev(GOD_MER_EXTRA_OPEN_VIP),
            missing = s_vip_2.Ins.Query(VIP_RIGHT.payments, GOD_MER_ALTAR_OPEN_VIP) - ownAttr(ATTR.vipExp);
        ui.ShowCtrl(skin.cjj_g, !isAltar);
        ui.ShowCtrl(skin.jt_g, isAltar);
        ui.SetText(
            skin.txt,
            isAltar
                ? ui.text(TEXT.altarScoreHint, GOD_MER_ALTAR_OPEN_VIP)
                : ui.text(TEXT.recruitPointsHint, MAX_EXTRA_LOTTERY_NUM, GOD_MER_EXTRA_OPEN_VIP),
        );
        ui.ShowCtrl(skin.tips, lacksVip);
        ui.ShowCtrl(skin.missing, isAltar && !MainCommon.CheckVipLev(GOD_MER_ALTAR_OPEN_VIP));
        ui.SetStr(skin.missing, TEXT.rechargeUntilNextVip, EMoney2Real(missing).toFixed(2), GOD_MER_ALTAR_OPEN_VIP);
        ui.showInLayout(skin.go1, lacksVip);
        ui.showInLayout(skin.go, isAltar);
    }

    private goRecharge(): void {
        if (ChargeActMgr.Ins.GetStatus(FIRST_CHARGE_ACTIVITIES[0]) === STEPS.toReach) ui.openFor(WND.firstRecharge);
        else CfgOpFunc(JUMP.lifelongVip);
    }
}
