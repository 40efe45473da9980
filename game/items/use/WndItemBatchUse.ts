import { Ins } from '#core';
import {
    DEPTH,
    ITEM,
    MsgCard2,
    OFFLINE_GAIN,
    OFFLINE_GIFT_GOD_EXPLORE,
    OfflineGiftMgr,
    s_item_use_cost,
    ui,
    WND,
    WndItemCountBase,
} from '#game';

/** Uses several of an item that costs nothing to use. */
export class WndItemBatchUse extends WndItemCountBase {
    static get Ins(): WndItemBatchUse {
        return Ins(WndItemBatchUse);
    }
    static wnd = { id: WND.itemBatchUse, skin: 'Item_batch_useSkin', zVal: DEPTH.tip + 1, need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('btnCheck', () => {
            this.SimpleClose();
            ui.openFor(WND.paidGiftUse, this.itemType);
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.ShowCtrl(this.curSkin?.btnCheck, s_item_use_cost.Ins.IsValidItem(this.itemType));
    }

    protected override firstCount(): number {
        return s_item_use_cost.Ins.getDefaultUseNum(this.itemType) || Infinity;
    }

    protected use(type: number, count: number): void {
        const offline = OfflineGiftMgr.Ins,
            send = (method?: number) => void MsgCard2.CreateUSEITEM_REQ(type, count, 0, method).send();
        if (offline.isOfflineItem(type)) {
            offline.setUseGiftItem(type, count);
            send(OFFLINE_GAIN.giftItem);
        } else if (type === ITEM.idleGainItem) {
            ui.callInsFn('GodExploreMgr', 'checkVoyagePoint', (offline.total_idle_time / 60) * OFFLINE_GIFT_GOD_EXPLORE, () => send());
        } else send();
    }
}
