import { Ins, Observer } from '#core';
import { BsnsSerFlag, bus_list_ser, EVENT_GROUP, EVT_ACTIVITY_LIST, FLAG, WND } from '#game';
import { WndPageHub, type HubPage } from '#late';
import { TEXT } from '#texts';

const isIn = (id: number, ...ranges: [first: number, last: number][]) => ranges.some(([first, last]) => id >= first && id <= last);

/** The page of each activity; the servers' first and second merge have types of their own. */
const PAGES: Record<number, number> = {
    161: WND.mergeBossScore,
    192: WND.mergeBossScore,
    146: WND.mergeLoginGifts,
    177: WND.mergeLoginGifts,
    162: WND.mergeExchange,
    193: WND.mergeExchange,
    148: WND.mergeGiftPacks,
    179: WND.mergeGiftPacks,
    147: WND.mergeFund,
    178: WND.mergeFund,
    163: WND.mergeWheel,
    194: WND.mergeWheel,
    2272: WND.mergeSpendingRank,
    2273: WND.mergeSpendingRank,
    176: WND.mergePvp,
    195: WND.mergePvp,
    10464: WND.mergeRecharge,
    10465: WND.mergeRecharge,
    281: WND.mergeFirstRechargeTotal,
    286: WND.mergeFirstRechargeTotal,
    236: WND.mergeFestivalTotal,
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
            wnd: row.id < 0 ? WND.mergeRank : isIn(row.id, [149, 160], [180, 191]) ? WND.mergeRankUpGoals : (PAGES[row.id] ?? 0),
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
