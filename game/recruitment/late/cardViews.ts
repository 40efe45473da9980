import type { DisplayObject, Group, ProgressBar } from '#engine';
import { UIEffect } from '#core';
import { BaseItemRenderer, CARD_KIND, ITEM, MainCommon, qualityColorOnPaper, s_card, ui, WND, type AwardRecord } from '#game';
import type { TipsZhaomuTbl } from '#types';
import { TEXT } from '#texts';

export function previewCard(typeId: number): void {
    if (s_card.Ins.getHeroType(typeId) === CARD_KIND.godMercenary) ui.openFor(WND.cardPreview, typeId);
    else ui.openFor(WND.petPreview, typeId);
}

/** A card's figure in its large pose. */
export function showLargeBody(part: Group, typeId: number): void {
    MainCommon.SetBody(part, typeId, 0, 'd_show');
}

/** A bar towards a prize. Once it is full, each of the parts plays its effect. */
export function showPrizeBar(bar: ProgressBar, value: number, needed: number, ...glows: [part: DisplayObject, effect: string][]): void {
    ui.SetPrgCustomText(bar, Math.min(value, needed), needed, ui.text(TEXT.progressOfNeeded, value, needed));
    for (const [part, effect] of glows) {
        if (value >= needed) UIEffect.AddEffectFront(part, effect);
        else UIEffect.DelSeqAni(part);
    }
}

/** Row of a gift that lists cards: by their activation items, which show their tip, or as cards, which show their preview. */
export class PrizeCardTbl extends BaseItemRenderer<TipsZhaomuTbl, AwardRecord> {
    static skin = 'Tips_zhaomu_tbl';

    override OnCreateTbl(): void {
        this.touchChildren = false;
        this.AddEvtObj(this, () => {
            const { itemtype, item_data } = this.data;
            if (itemtype === ITEM.card) previewCard(item_data);
            else ui.openFor(WND.itemTip, false, itemtype);
        });
    }

    override OnDataChg(): void {
        const { parts } = this,
            { itemtype, item_data } = this.data,
            card = itemtype === ITEM.card ? s_card.Ins.Query(item_data) : s_card.Ins.QueryByActItem(itemtype);
        ui.ShowCtrl(parts.element_user, !!card);
        if (!card) return;
        ui.SetImg(parts.bg1, MainCommon.frameOf(card.quality));
        ui.SetImg(parts.icon, MainCommon.getPetIconByTypeId(card.id));
        ui.SetImg(parts.element_user, MainCommon.GetEleImgEx(card.init_ele_type));
        ui.SetAllTextAttr(parts.Name, card.name, qualityColorOnPaper(card.quality));
        MainCommon.SetPointByQua(parts.pet_quality, card.quality, card.subType);
        MainCommon.SetItemEffect(parts, card.quality);
    }
}
