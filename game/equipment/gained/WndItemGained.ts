/*
 * Two notices share a skin and the base class that fills it. An opener first stores the type,
 * count or uid in fields and then opens the window, because OnUpdateUI reads only those fields.
 * One notice is opened by type and count, the other by a single piece.
 */
import type { TouchEvent } from '#engine';
import { Ins, UIEffect, UIMgr } from '#core';
import { CARD_KIND, DEPTH, MainCommon, qualityColorOnPaper, s_equip, s_item_type, ui, VQComAttrMgr, WND, WndBase } from '#game';
import type { ItemGainedSkin } from '#types';
import { TEXT } from '#texts';

/** Shows one item that the player has just got. */
abstract class WndGainNotice extends WndBase<ItemGainedSkin> {
    protected itemType = 0;
    protected count = 1;
    /** The uid of the piece, where it is known. */
    protected idItem = 0;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('item', (e: TouchEvent) => MainCommon.ShowItemTip(e));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            row = s_item_type.Ins.Query(this.itemType);
        if (!skin) return;
        // A type without a row hides the content, and the rest is skipped.
        ui.ShowCtrl(skin.content, !!row);
        if (!row) return;
        const piece = s_equip.Ins.Query(row.id),
            category = piece?.cateDesc ? `(${piece.cateDesc})` : '';
        // The player's own piece is preferred, as it has its own data; with uid 0 or an unknown
        // one the type's row stands in.
        MainCommon.SetItemByItem(skin.item, VQComAttrMgr.Ins.QueryItem(this.idItem) ?? row, this.count, { effect: true });
        // Hero pieces show a required level, other pieces their rank text, and items that aren't
        // equipment nothing.
        ui.SetText(skin.lev_req, piece?.equip_type === CARD_KIND.hero ? `lv. ${piece.lev_req}` : (piece?.rank_desc ?? ''));
        ui.SetTextFlow(skin.desc, ui.text(TEXT.itemGainedTimes, this.count, row.name, qualityColorOnPaper(row.quantity), category));
        UIEffect.AddEffectFront(skin.rays, 'rays');
    }
}

export class WndItemGained extends WndGainNotice {
    static get Ins(): WndItemGained {
        return Ins(WndItemGained);
    }
    static wnd = { id: WND.itemGained, skin: 'ItemGainedSkin', zVal: DEPTH.notice, need_black: true };

    openFor(itemType: number, count = 1): void {
        this.itemType = itemType;
        this.count = count;
        UIMgr.Ins.OpenWindow(WND.itemGained);
    }
}

export class WndGEqpGet extends WndGainNotice {
    static get Ins(): WndGEqpGet {
        return Ins(WndGEqpGet);
    }
    static wnd = { id: WND.godEquipmentGained, skin: 'ItemGainedSkin', zVal: DEPTH.notice, need_black: true, noEntrance: true };

    /** @param itemType 0 takes the type of the piece */
    OpenFor(itemType: number, itemId = 0): void {
        // An unknown piece leads to type 0, which has no item to show.
        this.itemType = itemType || (VQComAttrMgr.Ins.QueryItem(itemId)?.TypeID ?? 0);
        this.idItem = itemId;
        UIMgr.Ins.OpenWindow(WND.godEquipmentGained);
    }
}
