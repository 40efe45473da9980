import type { Image, Label } from '#engine';
import {
    GetEqpPosDesc,
    getJobDesc,
    GodMerMgr,
    ITEM,
    MainCommon,
    PAPER_COLOR,
    qualityColorOnPaper,
    s_item_type,
    s_item_use_cost,
    ui,
    VQComAttrMgr,
    type s_equip_item,
} from '#game';
import type { EquipHeadSkin, ItemHeadSkin } from '#types';
import { TEXT } from '#texts';

const WEARABLE_TYPES = 1000000;

/** The card behind a tip, in the colour of a quality. Its head is as high as the heads here. */
export function showTipCard(image: Image | undefined, quality: number): void {
    ui.SetImg(image, `db_${Math.max(1, Math.min(quality, 9)) - 1}_png`);
}

/** How many the player has to spare: artifacts that are worn don't count. */
export function spareCountOf(type: number): number {
    const store = VQComAttrMgr.Ins;
    if (type === ITEM.altarScore) return GodMerMgr.Ins.GetCallInfo().Score;
    if (type < ITEM.firstWearableItem || type >= ITEM.firstWearableItem + WEARABLE_TYPES) return store.QueryAmount(type);
    return store.GetItemTypeArr(type).filter(item => !GodMerMgr.Ins.IsEquiped(item.ID)).length;
}

/** A condition of use, coloured by whether it is met; without a text the line takes no room. */
export function showCondition(name: Label, value: Label, text: string, isMet: boolean): void {
    ui.showInLayout(name.parent, !!text);
    ui.SetTextByFlag(value, text, isMet, PAPER_COLOR.green, 0xf82028);
}

/** Fills an `ItemHeadSkin`: icon, name, count held, description and the level that using it needs. */
export function showItemHead(head: ItemHeadSkin | undefined, type: number): void {
    const row = s_item_type.Ins.Query(type);
    if (!head || !row) return;
    const use = s_item_use_cost.Ins.Query(type),
        level = use?.needLevel ? ui.text(TEXT.itemLevel, use.needLevel) : '';
    showCondition(head.condition, head.condition_number, level, !!use?.meetLevelCondition);
    MainCommon.SetItemByIdEff(head.Item, type);
    MainCommon.SetItemNameFull(head.Name, type);
    MainCommon.followAmount(head.Num, type, () => ui.SetStr(head.Num, TEXT.itemsHeld, MainCommon.MoneyFormate(spareCountOf(type))));
    ui.SetTextFlow(head.Desc, row.desc);
}

/** Fills an `EquipHeadSkin`: icon, name, position, requirements, power and base attributes. */
export function showEquipHead(head: EquipHeadSkin | undefined, row: s_equip_item, power = row.power): void {
    if (!head) return;
    MainCommon.SetItemByIdEff(head.equip, row.id);
    ui.SetAllTextAttr(head.equip_name, row.name, qualityColorOnPaper(row.quality));
    ui.SetText(head.equip_pos, GetEqpPosDesc(row.pos_id));
    ui.SetStr(head.equip_lev, TEXT.equipmentLevel, GetShowLev(row.lev_req));
    ui.SetText(head.equip_job, getJobDesc(row.job_req));
    ui.SetText(head.equip_power, MainCommon.MoneyFormate(power));
    ui.SetTextFlow(head.equip_basic_att, row.attr_desc);
}

/** A level as the player reads it. */
export function GetShowLev(level: number): string {
    return String(level);
}
