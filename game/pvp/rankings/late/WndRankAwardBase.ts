import { classNameOf, type RadioButtonGroup } from '#engine';
import { Observer, UIMgr } from '#core';
import { EVT_RANK, EVT_SERVER_DAY, MainCommon, MsgCard2, RANKING_TAB, ui, WND, WndBase, type BaseItemRenderer } from '#game';
import {
    Pager,
    RankAwardTbl,
    RankDataMgr,
    RankEntryTbl,
    s_pk_daypos_award,
    showOwnPlace,
    type RankData,
    type RankDataInfo,
    type RankWindow,
} from '#late';
import type { RankAwardSkin, RankRowSkin } from '#types';
import { TEXT } from '#texts';

const ROWS = 5;

/**
 * The ranking of an activity, five places a page, beside what its places earn. A subclass names the ranking (`rankType`), and
 * sets what else it shows: `title`, `scoreText`, `ruleTexts`.
 */
export abstract class WndRankAwardBase<S extends RankAwardSkin = RankAwardSkin> extends WndBase<S> implements RankWindow {
    /** Of `RANK_TYPE`. */
    protected abstract get rankType(): number;
    /** Ids of its texts; 0 for the skin's own title, and for no rules. */
    protected readonly title: number = 0;
    protected readonly ruleTexts: readonly [title: number, text: number] = [0, 0];
    /** Its players are named with their servers. */
    protected readonly isAcrossServers: boolean = false;
    protected readonly rowClass: new () => BaseItemRenderer<any, RankDataInfo> = RankEntryTbl;

    private pType: number = RANKING_TAB.ranking;
    protected readonly pager = new Pager({
        rows: ROWS,
        total: () => this.GetRankData()?.GetTotalNum() ?? 0,
        own: () => this.GetRankData()?.GetUserTop() ?? 0,
        ask: (first, last) => this.SendUserInfoMsg(first, last - first + 1),
    });

    OpenFor(tab: number = RANKING_TAB.ranking, page = 0): void {
        this.pType = tab;
        this.pager.page = page;
        UIMgr.Ins.OpenWindow(this.wndId);
    }

    GetRankData(): RankData | undefined {
        return RankDataMgr.Ins.getRankByType(this.rankType);
    }

    /** Value of the radio button that shows the open tab. */
    protected get selectedTab(): number {
        return this.pType;
    }

    GetPType(): number {
        return this.pType;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin;
        if (!skin) return;
        for (const tab of [skin.bt1, skin.bt2]) ui.SetRbtGroup(tab, classNameOf(this));
        if (this.title) skin.frame.title = ui.text(this.title);
        ui.ShowCtrl(skin.rule, !!this.ruleTexts[0]);
        this.AddEvt('rule', () => ui.openFor(WND.rules, ...this.ruleTexts));
        this.AddEvt('button_left', () => this.pager.turn(-1) && this.AddList());
        this.AddEvt('button_right', () => this.pager.turn(1) && this.AddList());
        this.AddEvt('own', () => this.pType === RANKING_TAB.ranking && this.pager.goToOwn() && this.AddList());
        this.AddRbtEvt('bt1', e => this.InitData(Number((e.currentTarget as RadioButtonGroup).selectedValue)));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_RANK, this.UpdateFromMsg);
        this.listen(Observer, EVT_SERVER_DAY, this.onNewDay);
        this.InitList();
    }

    /** Most rankings begin anew each day, some with other awards. */
    private onNewDay(): void {
        this.pager.ask();
        this.OnUpdateUI();
    }

    /** Shows a tab. */
    InitData(tab: number, page = 0): void {
        this.pType = tab;
        this.pager.page = page;
        this.InitList();
        this.OnUpdateUI();
    }

    private InitList(): void {
        const list = this.curSkin?.rank_list;
        ui.SetSelectionVal(this.curSkin?.bt1, this.selectedTab);
        if (this.pType === RANKING_TAB.ranking) {
            ui.InitList(list, [], this.rowClass);
            this.pager.ask();
        } else ui.InitList(list, [], RankAwardTbl);
    }

    protected SendUserInfoMsg(first: number, count = ROWS): void {
        MsgCard2.CreateQueryRankInfo(this.rankType, first, first + count - 1).send();
    }

    protected UpdateFromMsg(): void {
        if (this.pType === RANKING_TAB.ranking) this.AddList();
        this.UpdateMyPosInfo();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.AddList();
        this.UpdateMyPosInfo();
    }

    protected AddList(): void {
        const skin = this.curSkin,
            isRanking = this.pType === RANKING_TAB.ranking,
            awards = s_pk_daypos_award.Ins;
        const rows = isRanking
            ? this.pager.rowsOf(this.GetRankData()?.GetAllRankData() ?? [])
            : (awards.RefactorArray(awards.QueryByType(this.rankType)) ?? []);
        ui.SetListData<unknown>(skin?.rank_list, rows, `${this.rankType}/${this.pType}/${this.pager.page}`);
        ui.ShowCtrl(skin?.none, isRanking && !!this.GetRankData() && !this.pager.total);
        ui.ShowCtrl(skin?.bt_lf_g, isRanking);
        this.pager.show(skin);
    }

    protected UpdateMyPosInfo(): void {
        showOwnPlace(this.curSkin?.myrank, this.GetRankData()?.GetUserTop());
        const value = this.GetRankData()?.GetUserValue();
        ui.SetText(this.curSkin?.myscore, value ? this.scoreText(value) : '');
    }

    /** What a value of the ranking is called, for the rows and the player's own. */
    protected scoreText(value: number): string {
        return MainCommon.MoneyFormate(value);
    }

    showEntry(parts: Partial<RankRowSkin>, entry: RankDataInfo): void {
        const name = this.isAcrossServers ? MainCommon.nameOnServer(entry.name, entry.u32GsId) : entry.name;
        MainCommon.ShowRankTotalLevText(parts, { ...entry, name, val: entry.i64BattlePower, val2: entry.lev }, this.rankType);
        ui.SetStr(parts.user_lev, TEXT.rankLevel, entry.lev);
        ui.SetText(parts.score, this.scoreText(entry.val));
        ui.ShowCtrl(parts.bt_detail, false);
        ui.ShowCtrl(parts.bt_compare, false);
    }
}
