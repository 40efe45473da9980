import { Ins, Observer, type WND_REG } from '#core';
import { EVT_SHOPS, FESTIVAL_TAB, FLAG, WND } from '#game';
import { FESTIVAL, FestivalActMgr, WndPageHub, type HubPage } from '#late';
import { TEXT } from '#texts';

// prettier-ignore
/** Text, sign and argument of each tab; the two festivals have windows of their own for them. */
const TABS: readonly [tab: number, label: string, icon: string, wnd: number, second: number, shop?: number][] = [
    [FESTIVAL_TAB.index, '慶典首頁', 'act_lantern_png', WND.festivalIndex, WND.secondFestivalIndex],
    [FESTIVAL_TAB.login, '登入好禮', 'act_day_png', WND.festivalLogin, WND.secondFestivalLogin],
    [FESTIVAL_TAB.recharge, '每日儲值', 'entry_diamond_png', WND.festivalDailyRecharge, WND.secondFestivalDailyRecharge],
    [FESTIVAL_TAB.exchange, '收集兌換', 'entry_join_png', WND.festivalCollectShop, WND.secondFestivalCollectShop, FESTIVAL.exchange],
    [FESTIVAL_TAB.lottery, '慶典轉盤', 'entry_wheel_png', WND.festivalLottery, WND.secondFestivalLottery],
    [FESTIVAL_TAB.points, '代幣商店', 'act_shop_png', WND.festivalPointShop, WND.secondFestivalPointShop, FESTIVAL.points],
    [FESTIVAL_TAB.exchange2, '珍品兌換', 'act_chest_png', WND.festivalCollectShop, WND.secondFestivalCollectShop, FESTIVAL.exchange2],
    [FESTIVAL_TAB.points2, '金券商店', 'entry_zero_png', WND.festivalPointShop, WND.secondFestivalPointShop, FESTIVAL.points2],
    [FESTIVAL_TAB.drawRank, '抽獎排行', 'act_rank_png', WND.festivalDrawRank, WND.secondFestivalDrawRank],
    [FESTIVAL_TAB.rechargeTimes, '累次儲值', 'act_first_png', WND.festivalRechargeCounts, WND.secondFestivalRechargeCounts],
    [FESTIVAL_TAB.sale, '節慶特賣', 'entry_sale_png', 0, WND.seasonalShop, FESTIVAL.discounts],
];

/** The festival: its pages stand behind a bar of tabs as long as their part runs. */
export class WndFestActMain extends WndPageHub {
    static get Ins(): WndFestActMain {
        return Ins(WndFestActMain);
    }
    static wnd: WND_REG = { id: WND.festivalHub, skin: 'PageHubSkin', need_black: true };

    protected readonly title = TEXT.festivalPark;
    /** The second festival also has a sale. */
    protected readonly isSecond: boolean = false;

    protected get pages(): HubPage[] {
        return TABS.map(([key, label, icon, first, second, shop]) => ({
            key,
            label,
            icon,
            wnd: this.isSecond ? second : first,
            args: () => (shop ? [shop] : []),
            shows: () => FestivalActMgr.Ins.isActValid(key),
            dots: [[FLAG.festAct, key]],
        }));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_SHOPS, this.OnUpdateUI);
    }

    /** A part that has ended gives way to the first one. */
    override OnUpdateUI(): void {
        if (!FestivalActMgr.Ins.isActValid(this.curPage)) this.curPage = 0;
        super.OnUpdateUI();
    }
}

export class WndFestActMain2 extends WndFestActMain {
    static override get Ins(): WndFestActMain2 {
        return Ins(WndFestActMain2);
    }
    static override wnd: WND_REG = { id: WND.secondFestivalHub, skin: 'PageHubSkin', need_black: true };
    protected override readonly isSecond = true;
}
