import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    canJump,
    CfgOpFunc,
    DEPTH,
    EVT_RECRUIT_COUNTERS,
    Flag,
    FLAG,
    GOD_KING_ALTAR_CFG,
    GOD_KING_CALL_DRAWS,
    GodKingAltarMgr,
    ITEM,
    JUMP,
    KING_ALTAR_DOT,
    LOTTERY_GOD_KING,
    MainCommon,
    MsgVX,
    MsgVX4,
    ownAttr,
    rowLayout,
    s_gift,
    ui,
    UIFlyWndMgr,
    VQAttrObserver,
    WND,
    WndBase,
} from '#game';
import { PrizeCardTbl, RECRUIT_TAP_MS, showPrizeBar } from '#late';
import type { GodKingAltarSkin, GodKingAwardSkin } from '#types';
import { TEXT } from '#texts';

/** Calls for god kings with spar. */
export class WndGodKingAltar extends WndBase<GodKingAltarSkin> {
    static get Ins(): WndGodKingAltar {
        return Ins(WndGodKingAltar);
    }
    static wnd = { id: WND.godKingAltar, skin: 'GodKingAltarSkin', zVal: DEPTH.godKing, need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('call', this.call, this, RECRUIT_TAP_MS);
        this.AddEvt('spar', () => ui.openFor(WND.godKingSpar));
        this.AddEvt('award', () => ui.openFor(WND.godKingAltarAward));
        this.AddEvt('gl', () => ui.openFor(WND.drawOdds, LOTTERY_GOD_KING));
        ui.InitList(this.curSkin?.list, [], PrizeCardTbl, rowLayout(4));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_RECRUIT_COUNTERS, this.OnUpdateUI);
        this.listen(VQAttrObserver, GodKingAltarMgr.Ins.order.cost_item, this.OnUpdateUI);
        this.bindDot(this.curSkin?.call_flag, FLAG.godKingAltar, () => Flag.Get(FLAG.godKingAltar, KING_ALTAR_DOT.call));
        this.bindDot(this.curSkin?.award_flag, FLAG.godKingAltar, () => Flag.Get(FLAG.godKingAltar, KING_ALTAR_DOT.award));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            { order, score, callsLeft } = GodKingAltarMgr.Ins;
        if (!skin) return;
        ui.SetListData(skin.list, s_gift.Ins.QueryImm(order.preview_gift));
        ui.SetStr(skin.times, TEXT.kingSummonsLeftToday, callsLeft);
        MainCommon.showCost(skin.cost, skin.num, order.cost_item, order.ten_cost_num);
        showPrizeBar(skin.pro, score, GOD_KING_ALTAR_CFG.max_extra_lottery_num, [skin.ani, 'ui_jdt01']);
    }

    private call(): void {
        const { order, callsLeft } = GodKingAltarMgr.Ins;
        if (!callsLeft) ui.refuse(TEXT.kingSummonsOfDayUsed);
        else if (!MainCommon.CheckItemNum(order.cost_item, order.ten_cost_num)) ui.openFor(WND.godKingSpar);
        else MsgVX.AskGMLottery(LOTTERY_GOD_KING, order.lottery_level, GOD_KING_CALL_DRAWS).send();
    }
}

/** The award for the altar's score. */
export class WndGodKingAltarTips extends WndBase<GodKingAwardSkin> {
    static get Ins(): WndGodKingAltarTips {
        return Ins(WndGodKingAltarTips);
    }
    static wnd = { id: WND.godKingAltarAward, skin: 'GodKingAwardSkin', zVal: DEPTH.recruitPopUp, need_black: true };

    OpenFor(): void {
        UIMgr.Ins.OpenWindow(WND.godKingAltarAward);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('swzm_ck', () => CfgOpFunc(JUMP.vip, ownAttr(ATTR.vipLevel)));
        ui.showInLayout(this.curSkin?.swzm_ck, canJump(JUMP.vip));
        this.AddEvt('swlb_lq', () => {
            if (MsgVX4.SwjtScoreAwardReq().send()) this.SimpleClose();
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        const { max_extra_lottery_num, extra_lottery_gift } = GOD_KING_ALTAR_CFG,
            { canClaimAward: isReady, awardVipLevel } = GodKingAltarMgr.Ins;
        ui.ShowCtrl(skin.vip_g, !MainCommon.CheckVipLev(awardVipLevel));
        ui.SetStr(skin.vip, TEXT.kingAltarAwardNeedsVip, awardVipLevel);
        ui.ShowCtrl(skin.swzm, !isReady);
        ui.SetStr(skin.swzm, TEXT.kingAltarAwardNeedsScore, max_extra_lottery_num);
        ui.ShowCtrl(skin.swzf, isReady);
        ui.toggleAbleShow(skin.swlb_lq, isReady, () => {
            if (MainCommon.requireVip(awardVipLevel)) UIFlyWndMgr.Ins.openErrorTipWindow(skin.swzm.text);
        });
        MainCommon.SetItemNameById(skin.swlb_item, ITEM.godKingGift);
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(extra_lottery_gift), skin, 'item');
    }
}
