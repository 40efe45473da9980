import { Ins, UIMgr } from '#core';
import { DEPTH, s_card, s_equip, showEquipHead, showTipCard, ui, WND, WndBase, type s_equip_item } from '#game';
import type { TipsEquipOtherSkin } from '#types';
import { TEXT } from '#texts';

/** Describes a piece of equipment that a card wears. */
export class WndTipEquipOther extends WndBase<TipsEquipOtherSkin> {
    static get Ins(): WndTipEquipOther {
        return Ins(WndTipEquipOther);
    }
    static wnd = { id: WND.cardEquipmentTip, skin: 'Tips_equip_otherSkin', zVal: DEPTH.tip, need_black: true };

    private row?: s_equip_item;

    OpenFor(row: s_equip_item): void {
        this.row = row;
        UIMgr.Ins.OpenWindow(WND.cardEquipmentTip);
    }

    OpenForType(type: number): void {
        const row = s_equip.Ins.Query(type);
        if (row) this.OpenFor(row);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, row } = this;
        if (!skin || !row) return;
        showTipCard(skin.bg, row.quality);
        showEquipHead(skin.head, row);
        // The values of a pet's piece are rolled for each copy.
        ui.showInLayout(skin.head.power_g, row.power > 0);
        if (!row.attr_desc) ui.SetTextFlow(skin.head.equip_basic_att, ui.text(TEXT.attributesRolledWhenGained));
        ui.showInLayout(skin.head.equip_pos, false);
        ui.showInLayout(skin.head.equip_lev, !!row.rank_desc);
        ui.SetText(skin.head.equip_lev, row.rank_desc);
        ui.SetStr(skin.head.equip_job, TEXT.equipmentOnlyFor, s_card.Ins.GetTypeDesc(row.equip_type));
        const added = row.addval ? row.addLev : 0;
        ui.showInLayout(skin.additonal_page, added > 0);
        ui.SetText(skin.addlev, added ? `+${added}` : '');
        ui.SetText(skin.addtional_att, Array(added).fill(row.extra_attr_desc).join('\n'));
    }
}
