import { Ins, UIMgr, type WND_REG } from '#core';
import { DEPTH, MainCommon, showEquipHead, showTipCard, VQItemInfo, WND, WndBase, type s_equip_item } from '#game';
import type { TipsGodEquipSkin } from '#types';

/** Describes a piece of god equipment with its attributes. */
export class WndTipGEquip extends WndBase<TipsGodEquipSkin> {
    static get Ins(): WndTipGEquip {
        return Ins(WndTipGEquip);
    }
    static wnd: WND_REG = { id: WND.godEquipmentTip, skin: 'Tips_god_equipSkin', zVal: DEPTH.tip, need_black: true };

    private row?: s_equip_item;
    private item?: VQItemInfo;

    /** @param item the instance, if the player holds one */
    OpenFor(row: s_equip_item, item?: unknown, _mode = 0): void {
        this.row = row;
        this.item = item instanceof VQItemInfo ? item : undefined;
        UIMgr.Ins.OpenWindow((this.constructor as typeof WndTipGEquip).wnd.id);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, row, item } = this;
        if (!skin || !row) return;
        showTipCard(skin.bg, row.quality);
        showEquipHead(skin.head, row, item?.GEqpPower);
        MainCommon.SetGEqpDesc(skin.desc, row, item, row.isRebornGEqp, true);
    }
}
