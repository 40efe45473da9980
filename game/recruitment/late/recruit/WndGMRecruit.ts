import { Ins, Observer, UIMgr } from '#core';
import {
    ACTIVITY,
    BaseItemRenderer,
    BsnsSerInfoMgr,
    clockText,
    CommonItemNameTbl,
    EVT_DRAW_LOG,
    FLAG,
    Flag,
    GetCardColorByQua,
    GetCurDailyTime,
    GodMerMgr,
    isCycleOrder,
    OK_ONLY,
    RECRUIT_DOT,
    RECRUIT_LOG,
    RECRUIT_ORDER,
    rowLayout,
    s_gift,
    s_item_type,
    ui,
    VQComAttrMgr,
    WND,
    WndConfirm,
} from '#game';
import {
    drawsToSurePrize,
    hasExtraRecruits,
    hasFreeDraw,
    OrderRing,
    RECRUIT_TAP_MS,
    recruitOrder,
    type RRecordInfo,
    VQRouletteRecordMgr,
    WndGMRecruitTbl,
    WndRecruitBase,
} from '#late';
import type { RecruitRingSkin, TmXunXianGeTbl } from '#types';
import { TEXT } from '#texts';

const { basic, friendship, best } = RECRUIT_ORDER;

/** The other layout of the recruit window: one order at a time, on a ring. To use it, move `static wnd` here from `WndGMNewRecruit`. */
export class WndGMRecruit extends WndRecruitBase<RecruitRingSkin> {
    static get Ins(): WndGMRecruit {
        return Ins(WndGMRecruit);
    }
    static readonly skin = 'RecruitRingSkin';

    private ring?: OrderRing;

    openFor(order: number = best): void {
        this.order = order;
        UIMgr.Ins.OpenWindow(WND.recruit);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        this.ring = new OrderRing(skin.ring, WndGMRecruitTbl, [best, basic, friendship], this.showBody.bind(this));
        this.AddClickCTEvt('one', () => this.onLottery(1), this, RECRUIT_TAP_MS);
        this.AddClickCTEvt('ten', () => this.onLottery(10), this, RECRUIT_TAP_MS);
        this.AddEvt('go1', () => ui.openFor(WND.recruitUnlock));
        this.AddEvt('zhaomu', () =>
            hasExtraRecruits() ? ui.openFor(WND.extraRecruit) : WndConfirm.Ins.openFor(ui.text(TEXT.recruitPointsShort), OK_ONLY),
        );
        ui.InitList(skin.list, [], CommonItemNameTbl, rowLayout(2));
        ui.InitList(skin.log, [], GMRecruitLogTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_DRAW_LOG, this.showLog);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (!this.curSkin) return;
        this.ring?.TurnOrder(this.order);
        this.showLog();
    }

    private showBody(order: number): void {
        this.order = order;
        ui.ShowCtrl(this.curSkin?.G_award, OrderRing.isUnlocked(order));
        ui.SetListData(this.curSkin?.list, s_gift.Ins.QueryImm(recruitOrder(order).preview_gift));
        this.updCount();
        this.updCostShow();
        this.onTime();
        this.onFlag();
    }

    private showLog(): void {
        ui.SetLogData(this.curSkin?.log, VQRouletteRecordMgr.Ins.GetRRInfoArr(RECRUIT_LOG));
    }

    protected updCostShow(): void {
        const skin = this.curSkin,
            plan = GodMerMgr.Ins.updCostItemByOrder(this.order);
        if (!skin || !plan) return;
        ui.ShowCtrl(skin.need_item_G, plan.isShow);
        ui.SetImgEx(skin.need_item, plan.isShowReplace);
        ui.SetText(skin.num, VQComAttrMgr.Ins.QueryAmount(plan.isShowReplace));
        ui.SetImgEx(skin.need_item1, plan.oneCostItem);
        ui.SetText(skin.num1_1, plan.oneCostNum);
        ui.SetImgEx(skin.need_item10, plan.tenCostItem);
        ui.SetText(skin.num10_1, plan.tenCostNum);
    }

    protected updCount(): void {
        const { order } = this,
            label = this.curSkin?.fing_num;
        ui.ShowCtrl(label, recruitOrder(order).need_count > 0);
        if (OrderRing.isUnlocked(order))
            ui.SetStr(label, order === basic ? TEXT.godCertainAfterRecruits : TEXT.redGodCertainAfterRecruits, drawsToSurePrize(order));
        else ui.SetStr(label, order === friendship ? TEXT.friendshipRecruitNeedsLevel : TEXT.advancedRecruitNeedsLevel);
    }

    protected onTime(): void {
        const skin = this.curSkin;
        if (!skin) return;
        const isFree = hasFreeDraw(this.order),
            offerLeft = BsnsSerInfoMgr.Ins.GetLeftTime(ACTIVITY.recruitDiscount);
        ui.ShowCtrl(skin.time, isFree);
        ui.ShowCtrl(skin.one_cost, !isFree);
        ui.ShowCtrl(skin.left_time1, !isFree && isCycleOrder(recruitOrder(this.order)));
        ui.SetStr(skin.left_time1, TEXT.freeRecruitIn, GetCurDailyTime());
        ui.ShowCtrl(skin.left_time_g, offerLeft > 0);
        ui.SetStr(skin.title1, TEXT.recruitTimedOffer);
        ui.SetText(skin.left_time, offerLeft > 0 ? clockText(offerLeft) : '');
    }

    protected onFlag(): void {
        ui.ShowCtrl(this.curSkin?.flag1, !!Flag.Get(FLAG.gmLottery, RECRUIT_DOT.freeDraw, this.order));
    }
}

class GMRecruitLogTbl extends BaseItemRenderer<TmXunXianGeTbl, RRecordInfo> {
    static skin = 'tm_xun_xian_ge_tbl';

    override OnDataChg(): void {
        const { sName, i64ItemType, i32Num } = this.data,
            items = s_item_type.Ins;
        ui.SetText(this.parts.user1_name0, sName);
        ui.SetAllTextAttr(
            this.parts.tm_get_name0,
            `${items.QueryName(i64ItemType)}*${i32Num}`,
            GetCardColorByQua(items.QueryQua(i64ItemType)),
        );
    }
}
