import { Ins, Observer, UIMgr } from '#core';
import {
    askToPay,
    BaseItemRenderer,
    claimGoal,
    CommonItemTbl,
    EVENT_RANK,
    EVT_ACHIEVE_GOT,
    EVT_ACHIEVE_PROGRESS,
    EVT_ACTIVITY_INFO,
    EVT_LOTTERIES,
    EVT_LOTTERY_DRAWS,
    EVT_LOTTERY_LOG,
    EVT_SERVER_DAY,
    GeneralLotteryMgr,
    ITEM,
    LOTTERY_XLQY_FIFITY,
    LOTTERY_XLQY_INFO,
    LOTTERY_XLQY_ONE,
    LOTTERY_XLQY_TEN,
    MainCommon,
    rowLayout,
    s_achieve,
    s_gift,
    s_item_type,
    ui,
    WND,
    WndBase,
    type GeneralLotteryLog,
    type s_achieve_item,
} from '#game';
import { MsgVX, WndEventPage, XlqyDataMgr } from '#late';
import type { FestivalLogTblSkin, TreasureAwardSkin, TreasureDrawSkin } from '#types';
import { TEXT } from '#texts';

const DRAWS = [1, 10, 50] as const;
const LOG_MS = 3000;

/** The treasure draw, which changes with the activity that runs. */
export class WndTreasureDraw extends WndEventPage<TreasureDrawSkin> {
    static get Ins(): WndTreasureDraw {
        return Ins(WndTreasureDraw);
    }
    static wnd = { id: WND.treasureDraw, skin: 'TreasureDrawSkin', need_black: true };

    private type = 0;

    /** @param lotteryType without one, that of the day */
    openFor(lotteryType = 0): void {
        this.type = lotteryType || XlqyDataMgr.Ins.GetCurLotteryType();
        if (this.isRunning) UIMgr.Ins.OpenWindow(WND.treasureDraw);
        else ui.tellNotOpen();
    }

    protected override get head(): string {
        return 'event_draw_png';
    }
    protected get title(): string {
        return ui.text(TEXT.treasureDraw);
    }
    protected override get text(): string {
        return ui.text(TEXT.treasureDrawsMade, GeneralLotteryMgr.Ins.GetTotalNum(this.type));
    }
    protected override get currencies(): readonly number[] {
        return [ITEM.premiumMoney];
    }
    protected leftTime(): number {
        return XlqyDataMgr.Ins.getLftTime();
    }
    private get isRunning(): boolean {
        const { Ins: draw } = XlqyDataMgr;
        return this.type > 0 && this.type === draw.GetCurLotteryType() && draw.getLftTime() > 0;
    }
    priceOf(count: (typeof DRAWS)[number]): number {
        return { 1: LOTTERY_XLQY_ONE, 10: LOTTERY_XLQY_TEN, 50: LOTTERY_XLQY_FIFITY }[count][this.type] ?? 0;
    }
    /** The next goal to claim or to reach; nothing when all are claimed. */
    private get goal(): s_achieve_item | undefined {
        const rows = s_achieve.Ins.QueryByAchieveType(XlqyDataMgr.Ins.GetXlqyTreasureAhieve(this.type)) ?? [];
        return rows.map(row => s_achieve.Ins.CacheNew(row)!).find(goal => !goal.IsDone());
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const count of DRAWS) ui.AddClickCTEvt(this.curSkin?.[`draw${count}`], () => this.readySend(count), this, 500);
        this.AddEvt('rank', () => ui.openFor(WND.eventRank, EVENT_RANK.treasureDraw));
        this.AddEvt('goal', () => this.goal && ui.openFor(WND.treasureDrawAward, this.goal, this.goal.AchieveType));
        ui.InitList(this.curSkin?.prizes, [], CommonItemTbl, rowLayout());
        ui.InitList(this.curSkin?.list, [], TreasureWinTbl);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_LOTTERIES, EVT_LOTTERY_DRAWS, EVT_ACHIEVE_PROGRESS, EVT_ACHIEVE_GOT])
            this.listen(Observer, event, this.OnUpdateUI);
        for (const event of [EVT_SERVER_DAY, EVT_ACTIVITY_INFO]) this.listen(Observer, event, this.showNextDraw);
        this.listen(Observer, EVT_LOTTERY_LOG, this.showList);
        this.askLog();
        this.every(LOG_MS, this.askLog);
    }

    /** Another draw runs on the next day. */
    private showNextDraw(): void {
        this.type = XlqyDataMgr.Ins.GetCurLotteryType() || this.type;
        this.OnUpdateUI();
    }

    private askLog(): void {
        MsgVX.AskGeneralLotteryLog(this.type).send();
    }

    /** The draws end an hour before the day does. */
    protected override onTime(): void {
        super.onTime();
        for (const count of DRAWS) ui.toggleAbleShow(this.curSkin?.[`draw${count}`], this.isRunning, TEXT.eventHasEnded);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, goal } = this;
        if (!skin) return;
        ui.SetListData(skin.prizes, s_gift.Ins.QueryImm(LOTTERY_XLQY_INFO[this.type] ?? 0));
        for (const count of DRAWS) ui.SetText(skin[`price${count}`], this.priceOf(count));
        ui.SetText(skin.goal_text, goal ? ui.text(TEXT.nextDrawCountAward, goal.GoalVal) : ui.text(TEXT.allDrawCountAwardsClaimed));
        ui.ShowCtrl(skin.goal, !!goal);
        ui.ShowCtrl(skin.goal_flag, !!goal?.CanGet());
    }

    protected showList(): void {
        ui.SetLogData(this.curSkin?.list, [...GeneralLotteryMgr.Ins.GetLog(this.type)]);
    }

    /** Draws 1, 10 or 50 times. */
    readySend(count: (typeof DRAWS)[number]): void {
        const price = () => this.priceOf(count),
            canPay = () => MainCommon.requireItems(ITEM.premiumMoney, price()),
            draw = () => canPay() && MsgVX.AskGeneralLottery(this.type, count, true).send();
        if (!this.isRunning) ui.refuse(TEXT.eventHasEnded);
        else if (count < 50) draw();
        else if (canPay()) askToPay(() => (this.isRunning ? ui.text(TEXT.askDrawFiftyTimes, price()) : ''), draw);
    }
}

class TreasureWinTbl extends BaseItemRenderer<FestivalLogTblSkin, GeneralLotteryLog> {
    static skin = 'FestivalLogTblSkin';

    override OnDataChg(): void {
        const { userName, itemType, itemNum } = this.data;
        ui.SetText(this.parts.user1_name0, userName);
        ui.SetStr(this.parts.tm_get_name0, TEXT.itemWon, s_item_type.Ins.QueryName(itemType), itemNum);
    }
}

const RANK_GOALS = 110084;
/** Title and text: of the draws, and of one ranking. */
const STR_DRAWS = [TEXT.drawCountAwards, TEXT.claimAtDrawCount] as const,
    STR_RANK = [TEXT.drawRankAwards, TEXT.goalDrawPlace] as const;

/** What a goal of the treasure draw pays. */
export class WndXlqyAward extends WndBase<TreasureAwardSkin> {
    static get Ins(): WndXlqyAward {
        return Ins(WndXlqyAward);
    }
    static wnd = { id: WND.treasureDrawAward, skin: 'TreasureAwardSkin', need_black: true };

    private infoItem: s_achieve_item | undefined;
    private actype = 0;

    openFor(goal: s_achieve_item, achieveType: number): void {
        this.infoItem = goal;
        this.actype = achieveType;
        UIMgr.Ins.OpenWindow(WND.treasureDrawAward);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.AddClickCTEvt(this.curSkin?.buy, () => this.onGetAward(), this, 500);
        ui.InitList(this.curSkin?.itemlist, [], CommonItemTbl, rowLayout());
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_ACHIEVE_PROGRESS, EVT_SERVER_DAY]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, infoItem: goal } = this,
            [title, text] = this.actype === RANK_GOALS ? STR_RANK : STR_DRAWS,
            canGet = !!goal?.CanGet();
        if (!skin) return;
        ui.SetStr(skin.title, title);
        ui.SetStr(skin.desc, text, goal?.GoalVal ?? 0);
        ui.SetListData(skin.itemlist, goal?.GiftArr ?? []);
        ui.SetBtnText(skin.buy, ui.text(canGet ? TEXT.claimBox : goal?.IsDone() ? TEXT.done : TEXT.goalNotYetReached));
        ui.SetEnable(skin.buy, canGet);
    }

    /** The window closes also when the bag is full. */
    private onGetAward(): void {
        if (!this.infoItem || s_achieve.Ins.IsJumpGet(this.infoItem)) return void claimGoal(this.infoItem);
        claimGoal(this.infoItem);
        this.SimpleClose();
    }
}
