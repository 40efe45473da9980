import type { Component } from '#engine';
import { Observer } from '#core';
import { EVT_RANK, EVT_RANK_DETAILS, MainCommon, MsgML2, RANK_TYPE, ToptenzLookMgr, ui, WndBase, type BaseItemRenderer } from '#game';
import {
    GetCTypeArr,
    MsgCard2,
    Pager,
    RankDataMgr,
    RankEntryTbl,
    showOwnPlace,
    type RankData,
    type RankDataInfo,
    type RankWindow,
} from '#late';
import type { RankPageSkin, RankRowSkin } from '#types';

/** The parts that a row and the first place have alike. */
export type RankParts = Partial<RankRowSkin> | Partial<RankPageSkin>;

type Page = Component & RankPageSkin;

const ROWS = 4;

/** A window with a `RankPageSkin` as its part `page`: it pages through one ranking, whose first place stands apart with a figure. */
export class WndRankBase<S extends { page: Page } = { page: Page }> extends WndBase<S> implements RankWindow {
    /** The ranking shown, of `RANK_TYPE`. */
    topType = 0;
    protected readonly rowClass: new () => BaseItemRenderer<any, RankDataInfo> = RankEntryTbl;
    protected readonly pager = new Pager({
        rows: ROWS,
        isFirstApart: true,
        total: () => this.rankData?.GetTotalNum() ?? 0,
        has: index => !!this.getLocalInfo(index),
        own: () => this.getMyPos(),
        ask: (first, last) => this.queryRankInfos(first, last),
    });

    protected get page(): Page | null {
        return this.curSkin?.page ?? null;
    }

    private get rankData(): RankData | undefined {
        return RankDataMgr.Ins.getRankByType(this.topType);
    }

    /** @param index place from 0 */
    protected getLocalInfo(index: number): RankDataInfo | undefined {
        return this.rankData?.GetRankInfoByPos(index);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const { page } = this;
        if (!page) return;
        ui.InitList(page.rank_list, [], this.rowClass);
        ui.AddClickCTEvt(page.button_left, () => this.pager.turn(-1) && this.addList());
        ui.AddClickCTEvt(page.button_right, () => this.pager.turn(1) && this.addList());
        this.AddEvtObj(page.own, () => this.pager.goToOwn() && this.addList());
        this.AddEvtObj(page.bt_detail, () => this.withFirst(first => this.showDetail(first)));
        this.AddEvtObj(page.bt_compare, () => this.withFirst(first => this.showComparison(first)));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_RANK, this.onRankInfosRet);
        this.listen(Observer, EVT_RANK_DETAILS, this.updTopOneShow);
        this.showRanking(this.topType);
    }

    /** Shows a ranking from its first page on, with what the server has now. */
    protected showRanking(topType: number): void {
        this.topType = topType;
        this.rankData?.ClearRankData();
        this.pager.page = 0;
        if (topType) this.pager.ask();
    }

    /** Places count from 0, the last one included. With the first place comes its look. */
    protected queryRankInfos(first: number, last: number): void {
        if (!first) MsgML2.QueryTrainCardLookReq(this.topType, 0, 0, GetCTypeArr(this.topType)).send();
        MsgCard2.CreateQueryRankInfo(this.topType, first, last).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.onRankInfosRet();
    }

    /** A page has come, and with it the player's place. */
    protected onRankInfosRet(): void {
        this.updMyPos();
        this.addList();
        this.updTopOne();
        this.updTopOneShow();
    }

    /** The rows of the page, and its number. */
    protected addList(): void {
        ui.SetListData(
            this.page?.rank_list,
            this.pager.rowsOf(this.rankData?.GetAllRankData() ?? []),
            `${this.topType}/${this.pager.page}`,
        );
        this.pager.show(this.page);
    }

    private withFirst(act: (first: RankDataInfo) => void): void {
        const first = this.getLocalInfo(0);
        if (first) act(first);
    }

    protected updTopOne(): void {
        const { page } = this;
        ui.ShowCtrl(page?.top_one_info, !!this.getLocalInfo(0));
        this.withFirst(first => this.showEntry(page!, first));
        // Either is empty in some rankings, and would leave a gap in its row.
        for (const label of [page?.pet_name, page?.user_lev]) ui.showInLayout(label, !!label?.text);
    }

    /** The figure of the first place. */
    protected updTopOneShow(): void {
        ui.SetCurState(this.page, this.topType === RANK_TYPE.formations ? 'formation' : '');
        MainCommon.ShowModelByToptenzInfo(this.page, ToptenzLookMgr.Ins.GetRankPosInfo(this.topType, 1), this.topType, 1, false);
    }

    getMyPos(): number {
        return this.rankData?.GetUserTop() ?? 0;
    }

    protected updMyPos(): void {
        showOwnPlace(this.page?.myrank, this.rankData?.GetUserTop());
    }

    // What a ranking shows of its entries, in rows and of the first place

    showEntry(parts: RankParts, entry: RankDataInfo): void {
        MainCommon.ShowRankTotalLevText(parts, entry, this.topType);
    }

    showDetail(_entry: RankDataInfo): void {}
    showComparison(_entry: RankDataInfo): void {}
}
