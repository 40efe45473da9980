import { Ins, UIMgr } from '#core';
import { DEPTH, s_item_type, showItemHead, showTipCard, WND, WndBase } from '#game';
import type { TipsSpecialItemSkin } from '#types';

/** Describes an item of `PKG.announced`, with which nothing can be done from the bag. */
export class WndTipSpecialItem extends WndBase<TipsSpecialItemSkin> {
    static get Ins(): WndTipSpecialItem {
        return Ins(WndTipSpecialItem);
    }
    static wnd = { id: WND.specialItemTip, skin: 'Tips_special_itemSkin', zVal: DEPTH.tip, need_black: true };

    private itemType = 0;

    OpenFor(type: number): void {
        this.itemType = type;
        UIMgr.Ins.OpenWindow(WND.specialItemTip);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        showTipCard(this.curSkin?.bg, s_item_type.Ins.QueryQua(this.itemType));
        showItemHead(this.curSkin?.head, this.itemType);
    }
}
