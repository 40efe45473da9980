import { TouchEvent, type DisplayObject } from '#engine';
import {
    CARD_KIND,
    ITEM,
    ITEM_ATTR,
    OK_ONLY,
    POS_GOD_EQUIP,
    s_equip,
    s_holy_beast_lottery_type,
    s_item_type,
    s_item_use_cost,
    s_mail_package,
    s_rank_direct,
    SoulPackage,
    ui,
    VQComAttrMgr,
    VQItemInfo,
    WND,
    WndConfirm,
    WndTipItem,
} from '#game';
import { TEXT } from '#texts';
import { CARD_ITEM } from './items';

const OTHER_EQUIP = 100000000;
const MAP_PAGE = 11;

/** The part that was tapped, or the one around it, whichever keeps what is asked for. */
function tapped(e: TouchEvent, key: 'itemType' | 'skill_id' | 'pkgId'): DisplayObject | null {
    if (e.type !== TouchEvent.TAP && e.type !== TouchEvent.END) return null;
    const part = e.currentTarget as DisplayObject | null;
    return part && part[key] === undefined ? part.parent : part;
}

/** Handler of taps on item cells: opens the tip that suits the item. @param inBag the player may use the item @param extra what the tip of god equipment wants besides */
export function ShowItemTip(e: TouchEvent, inBag = false, extra?: unknown): void {
    const slot = tapped(e, 'itemType'),
        item = slot?.itemType,
        held = item instanceof VQItemInfo ? item : null;
    const type = held?.TypeID ?? (typeof item === 'number' ? item : 0),
        uid = held?.ID ?? 0,
        row = type ? s_item_type.Ins.Query(type) : undefined;
    if (!slot || !row) return;
    const limited = inBag && row.valid_time > 0;
    WndTipItem.Ins.SetIsTimeLimit(limited && !s_rank_direct.Ins.IsExpDrug(type));
    const sample = limited ? (held ?? VQComAttrMgr.Ins.GetItemByType(type)) : null;
    if (sample) {
        const isOver = s_item_type.Ins.hasRunOut(sample);
        WndTipItem.Ins.SetExpiredInfo(isOver, isOver ? 0 : sample.GetAttr(ITEM_ATTR.obtainedAt));
    }

    const piece = s_equip.Ins.Query(type);
    if (type === CARD_ITEM) {
        if (slot.itemData) ui.openFor(WND.cardPreview, slot.itemData, slot.previewRank);
    } else if (piece?.isGEquip || piece?.isRebornGEqp) ui.openFor(WND.godEquipmentTip, piece, held ?? extra);
    else if (piece?.pos_id === POS_GOD_EQUIP) ui.openFor(WND.artifactPreviewTip, piece, 0, held?.GetAttr(ITEM_ATTR.enhance));
    else if (piece?.equip_type === CARD_KIND.hero) ui.openFor(WND.equipmentTip, piece, uid, inBag);
    else if (piece && type < OTHER_EQUIP) ui.openFor(WND.equipmentTip, piece, uid);
    else if (piece) ui.openFor(WND.cardEquipmentTip, piece);
    else if (row.multi_choice_package_id && inBag) ui.openFor(WND.chooseOneBox, row);
    else if (row.package_type === MAP_PAGE) ui.openFor(WND.specialItemTip, type);
    else if (type === ITEM.starAmulet) ui.openFor(WND.starshineAmuletItemTip);
    else if (type === ITEM.amulet) ui.openFor(WND.amuletItemTip);
    else {
        const usable = inBag && (s_item_use_cost.Ins.IsValidItem(type) || s_holy_beast_lottery_type.Ins.IsValidItem(type));
        if (inBag && !usable && (type === ITEM.jobChangeItem || type in SoulPackage)) {
            WndTipItem.Ins.SetIsTimeLimit(true);
            WndTipItem.Ins.SetExpiredInfo(false, 0);
        }
        ui.openFor(WND.itemTip, inBag, type);
    }
}

/** Handler of taps on skill slots. */
export function OnSkillTip(e: TouchEvent): void {
    const slot = tapped(e, 'skill_id');
    if (slot?.skill_id) ui.openFor(WND.skillTip, slot.skill_id, slot.mainType ?? 0, slot.cardattr ?? 0);
}

export const OnSkillItemTip = OnSkillTip;

/** Handler of taps on the packages of mails. */
export function ShowMailPkgTip(e: TouchEvent): void {
    const row = s_mail_package.Ins.Query(tapped(e, 'pkgId')?.pkgId ?? 0);
    if (row) WndConfirm.Ins.openFor(ui.text(TEXT.packageGoesToBag, row.name), OK_ONLY);
}
