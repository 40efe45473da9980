import { Ins } from '#core';
import {
    DEPTH,
    IDLE_GAIN_ITEM_POINTS,
    ITEM,
    MsgCard2,
    OFFLINE_GAIN,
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
        ui.ShowCtrl(this.curSkin?.btnCheck, !!s_item_use_cost.Ins.Query(this.itemType)?.pkgID);
    }

    protected override firstCount(): number {
        return s_item_use_cost.Ins.getDefaultUseNum(this.itemType) || Infinity;
    }

    protected use(type: number, count: number): boolean {
        const offline = OfflineGiftMgr.Ins,
            send = (method?: number) => MsgCard2.CreateUSEITEM_REQ(type, count, 0, method).send();
        if (offline.isOfflineItem(type)) {
            const isSent = send(OFFLINE_GAIN.giftItem);
            if (isSent) offline.setUseGiftItem(type, count);
            return isSent;
        }
        if (type !== ITEM.idleGainItem) return send();
        ui.callInsFn('GodExploreMgr', 'checkVoyagePoint', count * IDLE_GAIN_ITEM_POINTS, () => void send());
        return true;
    }
}
