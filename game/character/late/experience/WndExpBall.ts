import { EFFECT_POS, Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    ATTR,
    CfgOpFunc,
    ChatInfoMgr,
    EVT_EXP_BALL,
    EVT_EXP_BALL_TAKEN,
    EVT_OFFLINE_REPORT,
    EXP_BALL_CFG,
    EXP_BALL_DOT,
    ExpBallFlag,
    ExpBallMgr,
    EXPERIENCE_BALL_TAB,
    FLAG,
    Flag,
    GOAL_CATEGORY,
    ITEM,
    JUMP,
    levelCap,
    MainCommon,
    OFFLINE_INCOME_CFG,
    ownAttr,
    partN,
    s_team,
    ui,
    VQAchCateObserver,
    VQAttrObserver,
    WND,
    WndBase,
} from '#game';
import type { ExpBallSkin } from '#types';
import { TEXT } from '#texts';

const FREE = 0;

/** The experience ball, and what a privilege adds to the offline gains. */
export class WndExpBall extends WndBase<ExpBallSkin> {
    static get Ins(): WndExpBall {
        return Ins(WndExpBall);
    }
    static wnd = { id: WND.experienceBall, skin: 'ExpBallSkin', need_black: true };

    private view: number = EXPERIENCE_BALL_TAB.ball;

    openFor(view: number = EXPERIENCE_BALL_TAB.ball): void {
        this.view = view;
        UIMgr.Ins.OpenWindow(WND.experienceBall);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const ball = ExpBallMgr.Ins;
        for (const kind of Object.keys(EXP_BALL_CFG.get_cost).map(Number))
            this.AddEvtObj(partN(this.curSkin, 'get_', kind + 1), () => ball.reqGetExp(kind, true));
        this.AddEvt('receive', () => ball.reqGetExp(FREE, true));
        this.AddEvt('rule', () => ui.openFor(WND.rules, '', ui.text(TEXT.expBallRules)));
        this.AddEvt('buy', () => {
            if (ball.hasOfflinePrivilege()) ball.reqPrivilegeOfflineProfit();
            else CfgOpFunc(JUMP.vip, OFFLINE_INCOME_CFG.privilege_svip_lev);
        });
        this.AddRbtEvt('rbt1', () => {
            this.view = ui.GetSelectionVal(this.curSkin?.rbt1);
            this.OnUpdateUI();
        });
    }

    override OnInit(): void {
        super.OnInit();
        const skin = this.curSkin,
            lit =
                (...keys: number[]) =>
                () =>
                    keys.some(key => Flag.Get(FLAG.expBall, key));
        ExpBallMgr.Ins.checkTopLev();
        ExpBallFlag.Ins.setExpBallClicked(true);
        for (const event of [EVT_EXP_BALL, EVT_OFFLINE_REPORT]) this.listen(Observer, event, this.OnUpdateUI);
        for (const id of [ATTR.level, ATTR.vipLevel]) this.listen(VQAttrObserver, id, this.OnUpdateUI);
        this.listen(VQAchCateObserver, GOAL_CATEGORY.privileges, this.OnUpdateUI);
        this.listen(Observer, EVT_EXP_BALL_TAKEN, () => {
            UIEffect.AddEffectFront(skin?.effect_get, 'ui_jyqlq', EFFECT_POS.center, 1);
            this.SimpleClose();
        });
        this.bindDot(skin?.rbt1.flag, FLAG.expBall, lit(EXP_BALL_DOT.receive, EXP_BALL_DOT.take));
        this.bindDot(skin?.rbt2.flag, FLAG.expBall, lit(EXP_BALL_DOT.income));
        this.bindDot(skin?.receive_flag, FLAG.expBall, lit(EXP_BALL_DOT.receive));
        this.bindDot(skin?.flag1, FLAG.expBall, lit(EXP_BALL_DOT.take));
        UIEffect.AddEffectFront(skin?.ball, 'experience_ball');
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        ui.SetSelectionVal(skin.rbt1, this.view);
        ui.ShowCtrl(skin.G1, this.view === EXPERIENCE_BALL_TAB.ball);
        ui.ShowCtrl(skin.G2, this.view === EXPERIENCE_BALL_TAB.profit);
        if (this.view === EXPERIENCE_BALL_TAB.ball) this.showBall(skin);
        else this.showProfit(skin);
    }

    private showBall(skin: ExpBallSkin): void {
        const ball = ExpBallMgr.Ins,
            { lev, progress } = ball.getLevUpStatus(true)!,
            isTaken = !!ball.exp_ball_info.got,
            raises = !isTaken && !!ball.getLevUpStatus(false),
            limit = ownAttr(ATTR.level) < s_team.Ins.maxLev ? TEXT.expBallBeyondCap : TEXT.highestLevelReached,
            cap = levelCap();
        ui.ShowCtrl(skin.receive_g, !ball.isQualified());
        ui.ShowCtrl(skin.get_g, ball.isQualified());
        ui.SetStr(skin.lev, TEXT.expBallLevel, lev);
        ui.SetStr(skin.G1_title3, TEXT.expBallRaisesTo, lev, Math.min(100, Math.floor(100 * progress)));
        for (const part of [skin.lev, skin.promise]) ui.ShowCtrl(part, raises);
        ui.ShowCtrl(skin.beyond_cap, !raises || lev > cap);
        ui.SetStr(skin.beyond_cap, isTaken ? TEXT.expBallAlreadyClaimed : limit, cap);
        ui.SetText(skin.vqPrgVal, MainCommon.MoneyFormate(ball.getVolume()));
        ui.SetStr(skin.top_lev, TEXT.highestLevelOfServer, ball.getCurSvrTopLev());
        for (const [kind, [item, count]] of Object.entries(EXP_BALL_CFG.get_cost)) {
            ui.toggleAbleShow(partN(skin, 'get_', +kind + 1), ball.isAccessible(+kind, true, false));
            if (!item) continue;
            MainCommon.SetItemImage(partN(skin, 'img_', +kind + 1), item);
            ui.SetText(partN(skin, 'get_money', +kind + 1), count);
        }
    }

    private showProfit(skin: ExpBallSkin): void {
        const report = ChatInfoMgr.Ins.OfflineInfo,
            isPrivileged = ExpBallMgr.Ins.hasOfflinePrivilege(),
            hasProfit = ExpBallMgr.Ins.hasPrivilegeOfflineInfo();
        MainCommon.SetItemImage(skin.exp_icon, ITEM.exp);
        MainCommon.SetItemImage(skin.money_icon, ITEM.money);
        ui.SetText(skin.exp, MainCommon.MoneyFormate(report?.privilege_exp ?? 0));
        ui.SetText(skin.money, MainCommon.MoneyFormate(report?.privilege_money ?? 0));
        ui.ShowCtrl(skin.buy, !isPrivileged || hasProfit);
        ui.ShowCtrl(skin.got, isPrivileged && !hasProfit);
        ui.SetStr(skin.got, TEXT.expBallEmpty);
        ui.SetBtnText(skin.buy, ui.text(isPrivileged ? TEXT.claimExpBall : TEXT.getExpBallPrivilege));
        ui.SetStr(skin.activated, isPrivileged ? TEXT.expBallPrivilegeActive : TEXT.expBallPrivilegeInactive);
        ExpBallFlag.Ins.setMonthCardClicked(true);
    }
}
