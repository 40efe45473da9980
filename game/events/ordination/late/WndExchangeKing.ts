import { Ins, Observer, UIMgr, type WND_REG } from '#core';
import {
    ACTIVITY,
    AchieveMgr,
    askToPay,
    ATTR,
    BaseItemRenderer,
    BsnsSerInfoMgr,
    CfgOpFunc,
    claimGoal,
    DAILY_GIFT_PRICE,
    DEPTH,
    EVT_ACTIVITY_INFO,
    EVT_ACTIVITY_LIST,
    EVT_ORDINATION,
    EVT_ORDINATION_GIFT,
    EVT_SERVER_DAY,
    Flag,
    FLAG,
    GOAL,
    GOAL_CATEGORY,
    GOD_MER_RES_OPEN_LEV,
    GOD_TAB,
    ITEM,
    JUMP,
    MainCommon,
    OrdinSJExcite,
    s_achieve,
    s_achieve_op,
    s_card,
    s_gift,
    ui,
    VQAchCateObserver,
    VQAttrObserver,
    WND,
    type s_achieve_item,
} from '#game';
import { EventStepTbl, ExchangeKingMgr, isOrdinationGoal, MsgVX2, ORDINATION_DOT, stepOfGoal, WndEventPage, type EventTab } from '#late';
import type { OrdinationGiftTblSkin, OrdinationGodTblSkin, OrdinationSkin } from '#types';
import { TEXT } from '#texts';

/** What the stand of the eight gods pays, for show. */
export const ORDINATION_GIFT = 7272001;
const TABS = [
    [ORDINATION_DOT.gods, TEXT.tabOrdinationGods],
    [ORDINATION_DOT.goals, TEXT.tabOrdinationGoals],
    [ORDINATION_DOT.daily, TEXT.tabOrdinationDailyGift],
] as const;

/** Eight gods to collect, goals on the way, and a daily gift. */
export class WndExchangeKing extends WndEventPage<OrdinationSkin> {
    static get Ins(): WndExchangeKing {
        return Ins(WndExchangeKing);
    }
    static wnd: WND_REG = { id: WND.godMercenaryOrdination, skin: 'OrdinationSkin', zVal: DEPTH.hub, need_black: true };

    protected override get head(): string {
        return 'event_carnival_png';
    }
    protected get title(): string {
        return ui.text(TEXT.godOrdination);
    }
    protected override get text(): string {
        return ui.text(TEXT.ordinationGodsOwned, ExchangeKingMgr.Ins.ownedCount, ExchangeKingMgr.Ins.gods.length);
    }
    protected override get tabs(): EventTab[] {
        return TABS.map(([id, label]) => ({ id, label: ui.text(label), isLit: !!Flag.Get(FLAG.exchangeKing, id) }));
    }
    protected leftTime(): number {
        return BsnsSerInfoMgr.Ins.GetLeftTime(ACTIVITY.ordination);
    }

    /** @param tab one of `ORDINATION_DOT` */
    openFor(tab: number = ORDINATION_DOT.gods): void {
        this.curTab = tab;
        UIMgr.Ins.OpenWindow(WND.godMercenaryOrdination);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('receive', this.getOrdin);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_SERVER_DAY, EVT_ACTIVITY_INFO, EVT_ACTIVITY_LIST, EVT_ORDINATION, EVT_ORDINATION_GIFT])
            this.listen(Observer, event, this.OnUpdateUI);
        for (const id of [ATTR.level, ATTR.flags]) this.listen(VQAttrObserver, id, this.OnUpdateUI);
        this.listen(VQAchCateObserver, GOAL_CATEGORY.ordination, this.OnUpdateUI);
        this.listenFlag(FLAG.exchangeKing, this.showTabs);
        BsnsSerInfoMgr.Ins.CheckInit(ACTIVITY.ordination);
        BsnsSerInfoMgr.Ins.UpdateLogVersion(ACTIVITY.ordination);
        MsgVX2.OrdinSJExciteReq().send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin } = this,
            mgr = ExchangeKingMgr.Ins,
            canGet = mgr.ordinIsGet();
        MainCommon.showGiftWithEffects(s_gift.Ins.QueryImm(ORDINATION_GIFT), skin, 'award');
        ui.SetBtnText(skin?.receive, ui.text(mgr.isRewardTaken ? TEXT.awardClaimed : TEXT.claimStepAward));
        ui.toggleAbleShow(skin?.receive, canGet, mgr.isRewardTaken ? TEXT.awardClaimed : TEXT.ordinationNeedsAllGods);
        ui.ShowCtrl(skin?.receive_flag, canGet);
    }

    /** Takes the daily gift as well. */
    private getOrdin(): void {
        if (!ExchangeKingMgr.Ins.ordinIsGet()) return;
        const daily = s_achieve.Ins.QueryTutorAch(GOAL_CATEGORY.ordination, GOAL.ordinationGift);
        if (daily?.CanGet()) claimGoal(daily);
        MsgVX2.OrdinSJExciteGetReq().send();
    }

    protected showList(): void {
        if (this.curTab === ORDINATION_DOT.gods) this.fill(ExchangeKingMgr.Ins.gods, GodTbl);
        else if (this.curTab === ORDINATION_DOT.daily) this.fill([GOAL.ordinationGift], DailyGiftTbl);
        else
            this.fill(
                this.goals.map(goal => stepOfGoal(goal, ui.text(goal.DescInfoID), { go: () => lead(goal) })),
                EventStepTbl,
            );
    }

    /** To claim, open, claimed. */
    private get goals(): s_achieve_item[] {
        const state = (goal: s_achieve_item) => (goal.CanGet() ? 0 : goal.IsDone() ? 2 : 1);
        return s_achieve.Ins.QueryTypeAchs(GOAL_CATEGORY.ordination)
            .map(row => s_achieve.Ins.CacheNew(row)!)
            .filter(goal => isOrdinationGoal(goal.AchieveType))
            .sort((a, b) => state(a) - state(b) || a.id - b.id);
    }
}

/** Shows the god that a goal asks for, else where it is reached. */
function lead({ AchieveType }: s_achieve_item): void {
    const god = Object.keys(OrdinSJExcite).find(type => OrdinSJExcite[Number(type)]![0] === AchieveType);
    if (god) ui.openFor(WND.godMercenaryMain, GOD_TAB.info, Number(god));
    else CfgOpFunc(s_achieve_op.Ins.Query(AchieveType));
}

/** A god, and how the player comes by him. */
class GodTbl extends BaseItemRenderer<OrdinationGodTblSkin, number> {
    static skin = 'OrdinationGodTblSkin';
    static columns = 2;

    override OnCreateTbl(): void {
        this.AddEvt('go', () => {
            const jump = s_achieve_op.Ins.Query(OrdinSJExcite[this.data]![0]);
            // The first recharge brings its god at any level.
            if (jump === JUMP.firstRecharge || MainCommon.requireLevel(GOD_MER_RES_OPEN_LEV)) CfgOpFunc(jump);
        });
        this.AddEvt('card', () => ui.openFor(WND.cardPreview, this.data));
    }

    override OnDataChg(): void {
        const { parts, data: type } = this,
            card = s_card.Ins.Query(type),
            isOwned = ExchangeKingMgr.Ins.isOwned(type);
        MainCommon.showCardIcon(parts.card, type);
        ui.SetTextByQua(parts.mName, card?.name ?? '', card?.quality ?? 0);
        ui.SetText(parts.source, OrdinSJExcite[type]?.[2] ?? '');
        ui.ShowCtrl(parts.go, !isOwned);
        ui.ShowCtrl(parts.got, isOwned);
    }
}

/** The daily gift, which can be had once more for premium money. */
class DailyGiftTbl extends BaseItemRenderer<OrdinationGiftTblSkin, number> {
    static skin = 'OrdinationGiftTblSkin';

    override OnCreateTbl(): void {
        ui.AddClickCTEvt(this.parts.receive, () => this.OnGet(), this, 500);
    }

    override OnDataChg(): void {
        const { parts, data: type } = this,
            isDone = AchieveMgr.Ins.isDailyGot(type),
            isAgain = AchieveMgr.Ins.isDailyCanReset(type);
        MainCommon.showGiftWithEffects(s_achieve.Ins.QueryItemByAchieveType(type)?.GiftArr ?? [], parts, 'item');
        ui.ShowCtrl(parts.receive, !isDone);
        ui.ShowCtrl(parts.got, isDone);
        ui.ShowCtrl(parts.flag, !isDone && !isAgain);
        ui.SetBtnText(parts.receive, isAgain ? ui.text(TEXT.buyOrdinationGiftAgain, DAILY_GIFT_PRICE) : ui.text(TEXT.claimStepAward));
    }

    private OnGet(): void {
        const { data: type } = this;
        if (AchieveMgr.Ins.isDailyGot(type)) return;
        if (!AchieveMgr.Ins.isDailyCanReset(type)) claimGoal(s_achieve.Ins.QueryTutorAch(GOAL_CATEGORY.ordination, type));
        else if (MainCommon.requireItems(ITEM.premiumMoney, DAILY_GIFT_PRICE))
            askToPay(
                () => (AchieveMgr.Ins.isDailyCanReset(type) ? ui.text(TEXT.askBuyOrdinationGiftAgain, DAILY_GIFT_PRICE) : ''),
                () => MsgVX2.OrdinReqDailyBuy().send(),
            );
    }
}
