import { Ins, Observer, UIMgr } from '#core';
import {
    askToPay,
    DEPTH,
    EVT_EQUIP_SOLD,
    EVT_EQUIP_TIP_DONE,
    MsgML,
    s_item_type,
    showEquipHead,
    showTipCard,
    ui,
    VQComAttrMgr,
    WND,
    WndBase,
    type s_equip_item,
} from '#game';
import type { TipsEquipSkin } from '#types';
import { TEXT } from '#texts';

/** Describes a piece of the role's equipment that is not worn. From the bag it can be sold. */
export class WndTipEquip extends WndBase<TipsEquipSkin> {
    static get Ins(): WndTipEquip {
        return Ins(WndTipEquip);
    }
    static wnd = { id: WND.equipmentTip, skin: 'Tips_equipSkin', zVal: DEPTH.tip, need_black: true };

    private row?: s_equip_item;
    private canSell = false;

    /** @param _uid a sale names only the type */
    OpenFor(row: s_equip_item, _uid = 0, canSell = false): void {
        this.row = row;
        this.canSell = canSell;
        UIMgr.Ins.OpenWindow(WND.equipmentTip);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('sell', this.onSell);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_EQUIP_SOLD, EVT_EQUIP_TIP_DONE]) this.listen(Observer, event, this.SimpleClose);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, row } = this;
        if (!skin || !row) return;
        showTipCard(skin.bg, row.quality);
        showEquipHead(skin.head, row);
        ui.ShowCtrl(skin.sell, this.canSell, true);
    }

    private onSell(): void {
        const { id, money_val } = s_item_type.Ins.Query(this.row!.id) ?? this.row!;
        askToPay(
            () => (VQComAttrMgr.Ins.HasItem(id) ? ui.text(TEXT.askSellEquipment, money_val) : ''),
            () => MsgML.CreateSellItemReq(1, [{ itemType: id, itemNum: 1 }]).send(),
        );
    }
}
