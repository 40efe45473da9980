import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    DEPTH,
    EVT_CREATOR_NAMES,
    EVT_EQUIP_EXTRA_ATTRS,
    ITEM_ATTR,
    MainCommon,
    s_item_create,
    showEquipHead,
    ui,
    VQComAttrMgr,
    VQCreaterNameMgr,
    WND,
    WndBase,
    type s_equip_item,
} from '#game';
import type { TipsRedEquipSkin } from '#types';
import { TEXT } from '#texts';

/** Describes a piece of red equipment with what was rolled for it, and celebrates one that was just gained. */
export class WndTipRedEqp extends WndBase<TipsRedEquipSkin> {
    static get Ins(): WndTipRedEqp {
        return Ins(WndTipRedEqp);
    }
    static wnd = { id: WND.redEquipmentTip, skin: 'Tips_red_equipSkin', zVal: DEPTH.tip, need_black: true };

    private row?: s_equip_item;
    private uid = 0;
    private isGot = false;

    OpenFor(row: s_equip_item, uid: number, isGot = false): void {
        this.row = row;
        this.uid = uid;
        this.isGot = isGot;
        UIMgr.Ins.OpenWindow(WND.redEquipmentTip);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_CREATOR_NAMES, EVT_EQUIP_EXTRA_ATTRS]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, row } = this;
        if (!skin || !row) return;
        const item = VQComAttrMgr.Ins.QueryItem(this.uid),
            creator = VQCreaterNameMgr.Ins.GetCNameInfo(this.uid),
            // Without an instance: what can be rolled.
            extra = item?.attr_desc ?? s_item_create.Ins.Query(row.id)?.attr_desc ?? '',
            point = item?.GetAttr(ITEM_ATTR.point) ?? 0;
        showEquipHead(skin.head, row);
        ui.showInLayout(skin.create_page, !!creator);
        ui.SetText(skin.creator, creator?.createrName ?? '');
        ui.showInLayout(skin.other_page, !!extra);
        ui.SetTextFlow(skin.equip_extra_att, extra);
        ui.showInLayout(skin.point, point > 0);
        ui.SetStr(skin.point, TEXT.equipmentScore, point);

        const isNew = this.isGot && !!item;
        ui.showInLayout(skin.get_page, isNew);
        UIEffect.DelSeqAni(skin.effect);
        if (!isNew) return;
        UIEffect.AddEffectFront(skin.effect, 'hongzhuang_hq');
        MainCommon.SetItemById(skin.item, row.id, 1);
        ui.SetText(skin.lev_req, `LV.${row.lev_req}`);
        ui.SetText(skin.desc, row.name);
    }
}
