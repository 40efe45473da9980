import type { Event, RadioButtonGroup } from '#engine';
import { Ins, Observer } from '#core';
import { EVT_RANK, EVT_SERVER_DAY, MainCommon, MINUTE_MS, MsgCard2, partN, PKRankToStr, RANK_TYPE, ui, WND, WndBase } from '#game';
import { AuctionAwardTbl, MINE_AWARDS, RankDataMgr, RankEntryTbl, s_hunt_auction, type RankDataInfo, type RankWindow } from '#late';
import type { MineRankSkin, RankRowSkin } from '#types';
import { TEXT } from '#texts';

const LAST = 10;
/** The tabs: a ranking, or what its places earn. */
const TABS: Readonly<Record<number, { ranking: number; awards?: number }>> = {
    1: { ranking: RANK_TYPE.mineDay },
    2: { ranking: RANK_TYPE.mineDay, awards: MINE_AWARDS.day },
    3: { ranking: RANK_TYPE.mineWeek },
    4: { ranking: RANK_TYPE.mineWeek, awards: MINE_AWARDS.week },
};
const STR_PAID = { [MINE_AWARDS.day]: TEXT.mineAwardsPaidDaily, [MINE_AWARDS.week]: TEXT.mineAwardsPaidWeekly } as Readonly<
    Record<number, number>
>;

/** The players with the most points of the mines, today and this week. */
export class WndMineRank extends WndBase<MineRankSkin> implements RankWindow {
    static get Ins(): WndMineRank {
        return Ins(WndMineRank);
    }
    static wnd = { id: WND.mineRank, skin: 'MineRankSkin', need_black: true };

    private curTab = 1;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('pm1', (e: Event) => {
            this.curTab = Number((e.currentTarget as RadioButtonGroup).selectedValue);
            this.OnUpdateUI();
        });
        ui.InitList(this.curSkin?.list1, [], RankEntryTbl);
        ui.InitList(this.curSkin?.list2, [], AuctionAwardTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_RANK, this.OnUpdateUI);
        // Scores grow by the minute, and begin anew each day.
        this.every(MINUTE_MS, this.askRanks);
        this.listen(Observer, EVT_SERVER_DAY, this.askRanks);
        this.askRanks();
    }

    private askRanks(): void {
        for (const type of [RANK_TYPE.mineDay, RANK_TYPE.mineWeek]) MsgCard2.CreateQueryRankInfo(type, 0, LAST).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, curTab: tab } = this,
            { ranking, awards } = TABS[tab],
            isOfDay = ranking === RANK_TYPE.mineDay,
            ranks = RankDataMgr.Ins;
        if (!skin) return;
        ui.SetSelectionVal(skin.pm1, tab);
        skin.frame.title = partN(skin, 'pm', tab)!.label;
        for (const part of [skin.G1, skin.g1]) ui.ShowCtrl(part, !awards);
        for (const part of [skin.G2, skin.g3]) ui.ShowCtrl(part, !!awards);
        ui.ShowCtrl(skin.g2, !awards && isOfDay);
        ui.ShowCtrl(skin.g4, !awards && !isOfDay);
        if (awards) {
            const rows = s_hunt_auction.Ins.ofType(awards);
            ui.SetListData(skin.list2, rows, tab);
            return ui.SetStr(skin.tit3, STR_PAID[awards]);
        }
        const entries = ranks.GetRankDate(ranking).flatMap(it => it ?? []);
        ui.SetListData(skin.list1, entries, tab);
        ui.ShowCtrl(skin.none, !!ranks.getRankByType(ranking) && !entries.length);
        ui.SetText(skin.number1, PKRankToStr(ranks.getUserTop(ranking)));
        ui.SetText(isOfDay ? skin.number2 : skin.number4, ranks.getUserValue(ranking));
    }

    showEntry(parts: Partial<RankRowSkin>, entry: RankDataInfo): void {
        MainCommon.ShowRankTotalLevText(parts, { ...entry, val: entry.i64BattlePower, val2: entry.lev }, RANK_TYPE.mineDay);
        ui.SetStr(parts.user_lev, TEXT.rankLevel, entry.lev);
        ui.SetText(parts.score, MainCommon.MoneyFormate(entry.val));
        for (const part of [parts.bt_detail, parts.bt_compare]) ui.ShowCtrl(part, false);
    }
}
