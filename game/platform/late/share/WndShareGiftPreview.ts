import { Ins, UIMgr } from '#core';
import { BaseItemRenderer, MainCommon, s_achieve, SHARE_CATEGORY, ui, WND, WndBase, type s_achieve_item } from '#game';
import type { SharePreviewSkin, SharePreviewTblSkin } from '#types';

/** What each number of shares earns. */
export class WndShareGiftPreview extends WndBase<SharePreviewSkin> {
    static get Ins(): WndShareGiftPreview {
        return Ins(WndShareGiftPreview);
    }
    static wnd = { id: WND.shareGiftPreview, skin: 'SharePreviewSkin', need_black: true };

    private category: number = SHARE_CATEGORY.shares;

    openFor(category: number): void {
        this.category = category;
        UIMgr.Ins.OpenWindow(WND.shareGiftPreview);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], SharePreviewTbl);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetListData(this.curSkin?.list, s_achieve.Ins.QuerySubList(this.category), this.category);
    }
}

class SharePreviewTbl extends BaseItemRenderer<SharePreviewTblSkin, s_achieve_item> {
    static skin = 'SharePreviewTblSkin';

    override OnDataChg(): void {
        ui.SetStr(this.parts.title, this.data.DescInfoID, this.data.GoalVal);
        MainCommon.ShowGiftAuto(this.data.GiftArr, this.parts, 'item');
    }
}
