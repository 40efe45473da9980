import { HorizontalLayout } from '#engine';
import { Ins } from '#core';
import {
    CARD_KIND,
    CardCell,
    MainCommon,
    s_card,
    s_rank_cost_attr,
    showAttrRows,
    ui,
    WND,
    WndBase,
    type BaseList,
    type CardCellMarks,
} from '#game';
import { s_handbook, showBornSkills } from '#late';
import type { GodHandbookSkin } from '#types';

/** Every god mercenary there is, in groups, under the selected one. */
export class WndGMHandbook extends WndBase<GodHandbookSkin> {
    static get Ins(): WndGMHandbook {
        return Ins(WndGMHandbook);
    }
    static wnd = { id: WND.godMercenaryHandbook, skin: 'GodHandbookSkin' };

    protected override readonly followsVip = false;
    private cardId = 0;

    private get lists(): BaseList[] {
        const skin = this.curSkin;
        return skin ? [skin.list_1, skin.list_2, skin.list_3] : [];
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const list of this.lists)
            ui.InitList(list, [], HandbookCell, Object.assign(new HorizontalLayout(), { gap: 26, paddingLeft: 6, paddingTop: 8 }));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.lists.forEach((list, group) => ui.SetListData(list, s_handbook.Ins.GetArr(group), group));
        this.CardId = s_handbook.Ins.GetArr(0)[0] ?? 0;
    }

    set CardId(cardType: number) {
        this.cardId = cardType;
        this.setItem();
        for (const list of this.lists) ui.RefreshVisibleListData(list);
    }

    IsSelected(cardType: number): boolean {
        return cardType === this.cardId;
    }

    private setItem(): void {
        const skin = this.curSkin,
            type = s_card.Ins.Query(this.cardId);
        if (!skin || !type) return;
        MainCommon.SetMerBody(skin.body, type.id);
        ui.SetTextByQua(skin.mName, type.name, type.quality);
        showBornSkills(skin, type);
        showAttrRows(
            skin,
            { row: 'tatt_g', name: 'tatt', value: 'tatt_num' },
            s_rank_cost_attr.Ins.GetBaseAttrObj(CARD_KIND.godMercenary, type.id, 1),
        );
    }
}

class HandbookCell extends CardCell<number> {
    get cardType(): number {
        return this.data;
    }

    override get marks(): CardCellMarks {
        return { plain: true, selected: WndGMHandbook.Ins.IsSelected(this.data) };
    }

    OnChange(): void {
        WndGMHandbook.Ins.CardId = this.data;
        ui.openFor(WND.cardPreview, this.data, null, 1, true);
    }
}
