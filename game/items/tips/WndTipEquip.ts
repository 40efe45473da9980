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
    private uid = 0;
    private canSell = false;

    /** @param uid for what was rolled for this piece; a sale names only the type */
    OpenFor(row: s_equip_item, uid = 0, canSell = false): void {
        this.row = row;
        this.uid = uid;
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
        const item = VQComAttrMgr.Ins.QueryItem(this.uid),
            extra = item?.attr_desc ?? '';
        showTipCard(skin.bg, row.quality);
        showEquipHead(skin.head, row, row.power + (item?.extra_attr_point ?? 0));
        ui.showInLayout(skin.other_page, !!extra);
        ui.SetTextFlow(skin.equip_extra_att, extra);
        ui.showInLayout(skin.sell, this.canSell);
    }

    private onSell(): void {
        const { id, money_val } = s_item_type.Ins.Query(this.row!.id) ?? this.row!;
        askToPay(
            () => (VQComAttrMgr.Ins.HasItem(id) ? ui.text(TEXT.askSellEquipment, money_val) : ''),
            () => MsgML.CreateSellItemReq(1, [{ itemType: id, itemNum: 1 }]).send(),
        );
    }
}
