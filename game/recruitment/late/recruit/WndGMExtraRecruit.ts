import { TileLayout } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    DEPTH,
    EVT_EXTRA_RECRUIT_PROGRESS,
    EVT_EXTRA_RECRUITED,
    GM_EXTRA_RECRUIT_GIFT,
    GOD_MER_EXTRA_OPEN_VIP,
    GodMerMgr,
    MainCommon,
    MAX_EXTRA_LOTTERY_NUM,
    MsgVX2,
    PET_RECRUIT_NUM,
    RECRUIT_ORDER,
    s_gift,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
} from '#game';
import { ExtraGMRecruitTbl, hasExtraRecruits, OrderRing, PrizeCardTbl, RECRUIT_TAP_MS } from '#late';
import type { ExtraPreviewSkin, ExtraRecruitSkin } from '#types';
import { TEXT } from '#texts';

/** Spends the points that draws have brought on a sure card of a chosen order. */
export class WndGMExtraRecruit extends WndBase<ExtraRecruitSkin> {
    static get Ins(): WndGMExtraRecruit {
        return Ins(WndGMExtraRecruit);
    }
    static wnd = { id: WND.extraRecruit, skin: 'ExtraRecruitSkin', zVal: DEPTH.recruitPage, need_black: true };

    private times = 1;
    private ring?: OrderRing;

    openFor(): void {
        this.times = 1;
        UIMgr.Ins.OpenWindow(WND.extraRecruit);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        this.ring = new OrderRing(skin.ring, ExtraGMRecruitTbl, Object.values(RECRUIT_ORDER));
        this.AddClickCTEvt('card1', this.recruit, this, RECRUIT_TAP_MS);
        this.AddRbtEvt('zh1', () => {
            this.times = ui.GetSelectionVal(skin.zh1);
            this.OnUpdateUI();
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_EXTRA_RECRUIT_PROGRESS, this.OnUpdateUI);
        for (const attr of [ATTR.level, ATTR.vipLevel]) this.listen(VQAttrObserver, attr, this.OnUpdateUI);
        this.listen(Observer, EVT_EXTRA_RECRUITED, () => this.hasManyPoints || this.SimpleClose());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        this.ring?.redraw();
        ui.ShowCtrl(skin.card1_flag, hasExtraRecruits());
        ui.SetStr(skin.title1, TEXT.recruitPointsOfNeeded, GodMerMgr.Ins.GetProExtraLotteryConut(), MAX_EXTRA_LOTTERY_NUM);
        ui.ShowCtrl(skin.check_num_g, this.hasManyPoints);
        ui.SetSelectionVal(skin.zh1, this.times);
        ui.toggleAbleShow(
            skin.card1,
            hasExtraRecruits(this.times) && MainCommon.CheckVipLev(GOD_MER_EXTRA_OPEN_VIP),
            TEXT.extraRecruitNeedsPointsAndVip,
        );
    }

    private get hasManyPoints(): boolean {
        return GodMerMgr.Ins.GetProExtraLotteryConut() >= PET_RECRUIT_NUM;
    }

    private recruit(): void {
        MsgVX2.ExtraLotteryReq(this.ring!.order, this.times).send();
    }
}

const ORDER_MARKS = ['wdw_35_2_png', 'wdw_35_1_png', 'wdw_35_3_png'];

/** The cards that the extra recruit of an order can give. */
export class WndGMExtraPreview extends WndBase<ExtraPreviewSkin> {
    static get Ins(): WndGMExtraPreview {
        return Ins(WndGMExtraPreview);
    }
    static wnd = { id: WND.extraRecruitPreview, skin: 'ExtraPreviewSkin', zVal: DEPTH.recruitPopUp, need_black: true };

    private order = 1;

    openFor(order = 1): void {
        this.order = order;
        UIMgr.Ins.OpenWindow(WND.extraRecruitPreview);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], PrizeCardTbl, Object.assign(new TileLayout(), { horizontalGap: 16, verticalGap: 10 }));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetListData(this.curSkin?.list, s_gift.Ins.QueryImm(GM_EXTRA_RECRUIT_GIFT[this.order - 1]));
        ui.SetImg(this.curSkin?.element_user, ORDER_MARKS[this.order - 1]);
        ui.SetStr(this.curSkin?.text, TEXT.basicRecruitContents + this.order - 1);
    }
}
