import { Ins, Observer } from '#core';
import { ACTIVITY, BsnsSerFlag, bus_list_ser, EVENT_GROUP, EVT_ACTIVITY_LIST, FLAG, WND } from '#game';
import { WndPageHub, type HubPage } from '#late';
import { TEXT } from '#texts';

const isIn = (id: number, ...ranges: [first: number, last: number][]) => ranges.some(([first, last]) => id >= first && id <= last);

/** The page of each activity; the servers' first and second merge have types of their own. */
const PAGES: Record<number, number> = {
    [ACTIVITY.mergeBossScore]: WND.mergeBossScore,
    192: WND.mergeBossScore,
    [ACTIVITY.mergeLogin]: WND.mergeLoginGifts,
    177: WND.mergeLoginGifts,
    [ACTIVITY.mergeExchange]: WND.mergeExchange,
    193: WND.mergeExchange,
    [ACTIVITY.mergeGiftPacks]: WND.mergeGiftPacks,
    179: WND.mergeGiftPacks,
    [ACTIVITY.mergeFund]: WND.mergeFund,
    178: WND.mergeFund,
    [ACTIVITY.mergeWheel]: WND.mergeWheel,
    194: WND.mergeWheel,
    [ACTIVITY.mergeSpending]: WND.mergeSpendingRank,
    2273: WND.mergeSpendingRank,
    [ACTIVITY.mergeArena]: WND.mergePvp,
    195: WND.mergePvp,
    [ACTIVITY.mergeDailyRecharge]: WND.mergeRecharge,
    10465: WND.mergeRecharge,
    [ACTIVITY.mergeRechargeTotal]: WND.mergeFirstRechargeTotal,
    286: WND.mergeFirstRechargeTotal,
    [ACTIVITY.mergeFestivalTotal]: WND.mergeFestivalTotal,
    237: WND.mergeFestivalTotal,
};

/** The activities after servers have merged. */
export class WndMixMain extends WndPageHub {
    static get Ins(): WndMixMain {
        return Ins(WndMixMain);
    }
    static wnd = { id: WND.mergeHub, skin: 'PageHubSkin', need_black: true };

    protected readonly title = TEXT.mergeFestival;
    protected override readonly ruleTexts = [TEXT.mergeFestivalRulesTitle, TEXT.mergeFestivalRules] as const;

    protected get pages(): HubPage[] {
        return bus_list_ser.Ins.QueryAll(EVENT_GROUP.mergedServers).map(row => ({
            key: row.id,
            label: row.title,
            icon: row.list_icon,
            wnd:
                row.id < 0
                    ? WND.mergeRank
                    : isIn(row.id, [ACTIVITY.mergeWingGoals, ACTIVITY.lastMergeGoals], [180, 191])
                      ? WND.mergeRankUpGoals
                      : (PAGES[row.id] ?? 0),
            args: () => [row.id],
            dots: [FLAG.bsnsSer],
            lit: () => row.isLit,
            activities: row.activities,
        }));
    }

    /** The activity on show; a negative one is a ranking. */
    get CurId(): number {
        return this.curPage;
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ACTIVITY_LIST, this.showFirst);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (this.curPage > 0) BsnsSerFlag.Ins.SetLook(this.curPage);
    }
}
