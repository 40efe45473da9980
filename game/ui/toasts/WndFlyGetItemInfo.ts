import {
    ITEM,
    FLY_WND,
    FlyWndBase,
    GetItemColorByQua,
    IconInfoMgr,
    IsChip,
    IsGmChip,
    IsPetChip,
    IsPetEquipBox,
    IsSkinChip,
    MainCommon,
    s_card,
    s_french_ball,
    s_item_type,
    ui,
    type DFlyWndGetItemData,
    type FlyWndData,
} from '#game';
import type { FlyGetItemSkin } from '#types';

const COLORS = [0xffffff, 0x00ff18, 0x01c5f6, 0xf59bff, 0xffc71c, 0xff8073, 0xfff088, 0xf0e1ff, 0xf0e1ff];
/** Items of which there are many: experience and money. */
const AMOUNTS: readonly number[] = [ITEM.exp, ITEM.money];

/** "name", or "name x5". */
export function itemGain(name: string, { idItem, count }: DFlyWndGetItemData, alwaysCount = false): string {
    if (AMOUNTS.includes(idItem)) return `${name}x${MainCommon.MoneyFormate(count)}`;
    return count === 1 && !alwaysCount ? name : `${name}x${count}`;
}

/** The pieces of a card show that card; pieces of no single card show themselves. */
function iconOf(type: number): string {
    const cards = s_card.Ins,
        card = IsSkinChip(type) ? cards.GetAcivateCard(type) : IsGmChip(type) || IsPetChip(type) ? cards.QueryCardByPiece(type) : 0;
    return card ? IconInfoMgr.Ins.QueryCard(card) : IconInfoMgr.Ins.QueryItem(type);
}

export class WndFlyGetItemInfo extends FlyWndBase<FLY_WND.item, FlyGetItemSkin> {
    constructor(data: FlyWndData<FLY_WND.item>) {
        super(data, 'FlyGetItemSkin');
    }

    protected override fill(parts: FlyGetItemSkin, data: DFlyWndGetItemData): void {
        ui.ShowCtrl(parts.BJ, false);
        const row = s_item_type.Ins.Query(data.idItem);
        if (!row) return;
        ui.SetText(parts.ItemNumber, itemGain(row.name, data));
        ui.SetTxtColor(parts.ItemNumber, COLORS[row.quantity - 1] ?? GetItemColorByQua(row.quantity));
        ui.SetImg(parts.Item, iconOf(row.iconType));
        ui.ShowCtrl(parts.sp_lock, IsChip(row.iconType));
        ui.ShowCtrl(parts.equipPos, IsPetEquipBox(row.iconType));
        ui.SetImg(parts.equipPos, s_french_ball.Ins.QueryIconByID(row.id));
    }
}
