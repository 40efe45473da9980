import { FLY_WND, FlyWndBase, IconInfoMgr, itemGain, s_item_type, ui, type DFlyWndGetItemData, type FlyWndData } from '#game';
import type { FlyGetItemimgSkin } from '#types';

export class WndFlyGetItemImg extends FlyWndBase<FLY_WND.itemImg, FlyGetItemimgSkin> {
    constructor(data: FlyWndData<FLY_WND.itemImg>) {
        super(data, 'FlyGetItemimgSkin');
    }

    protected override fill(parts: FlyGetItemimgSkin, data: DFlyWndGetItemData): void {
        ui.ShowCtrl(parts.BJ, false);
        ui.SetImg(parts.ItemPic, IconInfoMgr.Ins.QueryItem(data.idItem, false));
        const name = s_item_type.Ins.Query(data.idItem)?.name;
        if (name) ui.SetText(parts.ItemNumber, itemGain(name, data, true));
    }
}
