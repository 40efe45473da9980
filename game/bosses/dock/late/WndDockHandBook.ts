import { Ins } from '#core';
import { BaseItemRenderer, MainCommon, partN, s_gift, ui, WND, WndBase } from '#game';
import { s_dock_pool, type s_dock_pool_item } from '#late';
import type { DockAwardLookTbl1, DockHandBookSkin } from '#types';
import { TEXT } from '#texts';

const ITEMS = 12;

/** What a voyage may bring, by the quality of the crew. */
export class WndDockHandBook extends WndBase<DockHandBookSkin> {
    static get Ins(): WndDockHandBook {
        return Ins(WndDockHandBook);
    }
    static wnd = { id: WND.dockHandbook, skin: 'DockHandBookSkin', need_black: true, noEntrance: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], DockHandBookItem);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetListData(this.curSkin?.list, s_dock_pool.Ins.GiftArray);
    }
}

class DockHandBookItem extends BaseItemRenderer<DockAwardLookTbl1, s_dock_pool_item> {
    static skin = 'dock_award_look_tbl1';

    override OnCreateTbl(): void {
        for (let n = 1; n <= ITEMS; n++) this.AddEvtObj(partN(this.parts, 'item', n), MainCommon.ShowItemTip);
    }

    override OnDataChg(): void {
        const gift = s_gift.Ins.QueryImm(this.data.gift_id);
        ui.SetStr(this.parts.title, TEXT.crewQualityRank, this.data.qua);
        for (let n = 1; n <= ITEMS; n++) {
            const cell = partN(this.parts, 'item', n),
                it = gift[n - 1];
            ui.showInLayout(cell, !!it);
            if (it) MainCommon.SetItemNameById(cell, it.itemtype, it.item_data);
        }
    }
}
