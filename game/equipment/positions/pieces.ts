import { EquipPosEnhanceMgr, jewelAttrs, jewelKind, jewelLevel, MainCommon, qualityColorOnPaper, s_equip, s_item_type, ui } from '#game';
import type { Label } from '#engine';
import type { PieceSkin, PositionHeadSkin } from '#types';
import { TEXT } from '#texts';

/** Fills a `PieceSkin`: equipment with its star, a jewel with its level, or with type 0 an empty place. */
export function showPiece(cell: PieceSkin | undefined, type: number, count = 1): void {
    if (!cell) return;
    const star = s_equip.Ins.QueryStar(type),
        level = jewelKind(type) ? jewelLevel(type) : 0;
    MainCommon.SetItemByIdEff(cell, type, count);
    ui.ShowCtrl(cell.add, !type);
    ui.SetText(cell.star, star);
    for (const part of [cell.starG, cell.star]) ui.ShowCtrl(part, star > 0);
    ui.SetText(cell.lev, level);
    ui.ShowCtrl(cell.lev_g, level > 0);
}

/** An item's name in the colour that its quality has on paper. */
export function showPieceName(label: Label | undefined, type: number): void {
    ui.SetAllTextAttr(label, s_item_type.Ins.QueryName(type), qualityColorOnPaper(s_item_type.Ins.QueryQua(type)));
}

/** Fills a `PositionHeadSkin`: a worn piece with the enhancement level and magic rank of its position. */
export function showPositionHead(head: PositionHeadSkin, type: number): void {
    const pos = s_equip.Ins.QueryPos(type);
    showPiece(head.equip, type);
    // The star of a worn piece would be taken for its position's.
    ui.ShowCtrl(head.equip.starG, false);
    showPieceName(head.equip_name, type);
    ui.SetStr(head.equip_lev, TEXT.equipmentEnhancement, EquipPosEnhanceMgr.Ins.GetEquiPosEnhanceLev(pos));
    ui.SetStr(head.equip_fm, TEXT.magicRank, EquipPosEnhanceMgr.Ins.GetEquiPosMagicRank(pos));
}

/** What a piece of equipment or a jewel gives, in one line. */
export function pieceAttrs(type: number): string {
    const lines = s_equip.Ins.Query(type)?.base_attr_desc.split('\n') ?? jewelAttrs(type).map(it => it.value && `${it.name}:${it.value}`);
    return lines.slice(0, 2).join('　');
}
