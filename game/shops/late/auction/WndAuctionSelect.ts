import { Event, TileLayout, HorizontalLayout } from '#engine';
import { Ins } from '#core';
import {
    AUCTION,
    AUCTION_MENU,
    AuctionMgr,
    BaseItemRenderer,
    DEPTH,
    MainCommon,
    s_auction_screening_type,
    s_item_type,
    ui,
    WND,
    WndBase,
} from '#game';
import { type Choice, ChoiceTbl, s_auction_screening, showAuctionGoods } from '#late';
import type { MaincityAuctionXzSkin, MaincityAuctionXztblSkin } from '#types';

const groups = () => s_auction_screening.Ins.getGroups(AUCTION.personal, AUCTION_MENU.personal);

/** Chooses the items that the personal market shows. The choice counts when the window closes. */
export class WndAuctionSelect extends WndBase<MaincityAuctionXzSkin> {
    static get Ins(): WndAuctionSelect {
        return Ins(WndAuctionSelect);
    }
    static wnd = { id: WND.auctionFilter, skin: 'Maincity_auction_xzSkin', zVal: DEPTH.auctionFilter, need_black: true };

    private curTab = 0;
    readonly selectItemArr = new Set<number>();

    toggle(itemType: number): void {
        if (!this.selectItemArr.delete(itemType)) this.selectItemArr.add(itemType);
        this.showAll();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('Btn_Yes', this.SimpleClose);
        this.AddEvt('all', this.onAll, this, Event.CHANGE);
        ui.InitList(this.curSkin?.list2, [], ChoiceTbl, Object.assign(new HorizontalLayout(), { gap: 6 }));
        ui.InitList(this.curSkin?.list, [], AuctionItemTbl, Object.assign(new TileLayout(), { requestedColumnCount: 2, verticalGap: 6 }));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.curTab ||= groups()[0] ?? 0;
        const tabOf = (id: number): Choice => ({
            label: s_auction_screening_type.Ins.getName(id),
            isChosen: id === this.curTab,
            isTab: true,
            choose: () => {
                this.curTab = id;
                this.OnUpdateUI();
            },
        });
        ui.SetListData(this.curSkin?.list2, groups().map(tabOf));
        ui.SetListData(this.curSkin?.list, [...new Set([...this.selectItemArr, ...this.itemsOfTab()])], this.curTab);
        this.showAll();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        AuctionMgr.Ins.setFilter([...this.selectItemArr]);
    }

    /** A class may span millions of numbers, so the item table is walked. */
    private itemsOfTab(): number[] {
        const { beg = 0, end = -1 } = s_auction_screening_type.Ins.Query(this.curTab) ?? {};
        return Object.keys(s_item_type.Ins.dicData)
            .map(Number)
            .filter(type => type >= beg && type <= end);
    }

    private showAll(): void {
        ui.SetSelected(
            this.curSkin?.all,
            this.itemsOfTab().every(type => this.selectItemArr.has(type)),
        );
    }

    private onAll(): void {
        if (ui.IsSelected(this.curSkin?.all)) for (const type of this.itemsOfTab()) this.selectItemArr.add(type);
        else this.selectItemArr.clear();
        this.OnUpdateUI();
    }
}

/** An item type to tick. */
class AuctionItemTbl extends BaseItemRenderer<MaincityAuctionXztblSkin, number> {
    static skin = 'Maincity_auction_xztblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('item', MainCommon.ShowItemTip);
        ui.AddClickCTEvt(this.parts.row, () => {
            WndAuctionSelect.Ins.toggle(this.data);
            this.OnDataChg();
        });
    }

    override OnDataChg(): void {
        showAuctionGoods(this.parts, { type: this.data, count: 1 });
        ui.ShowCtrl(this.parts.choose, WndAuctionSelect.Ins.selectItemArr.has(this.data));
    }
}
