import { Ins } from '#core';
import {
    attrLines,
    BaseItemRenderer,
    CARD_ATTR,
    DEPTH,
    MainCommon,
    s_card_star_cost,
    showAttrRows,
    showCardStage,
    starLevelAttrs,
    ui,
    WND,
    type CardInfo,
} from '#game';
import { starEffects, WndCardPopup } from '#late';
import type { StarLevelsSkin, StarLevelTblSkin } from '#types';

const STAR_PLACES = 10;

/** All star levels of a card. */
export class WndGMSXHaveLookDetail extends WndCardPopup<StarLevelsSkin> {
    static get Ins(): WndGMSXHaveLookDetail {
        return Ins(WndGMSXHaveLookDetail);
    }
    static wnd = { id: WND.starLevelTable, skin: 'StarLevelsSkin', zVal: DEPTH.cardDetail, need_black: true };

    OpenFor(card: CardInfo | null | undefined): void {
        this.open(card);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], StarItemTbl);
    }

    protected show(skin: StarLevelsSkin, card: CardInfo): void {
        const stars = Object.keys(s_card_star_cost.Ins.Query(card.TypeID) ?? {}).map(Number),
            top = stars.at(-1) ?? 0;
        showCardStage(skin.stand, card);
        MainCommon.SetStarG(skin.stand.star, card.GetAttr(CARD_ATTR.starLevel), Math.min(top, STAR_PLACES));
        showAttrRows(skin, { row: 'tatt_g', name: 'tatt', value: 'tatt_num' }, starLevelAttrs(card, top));
        ui.SetListData(
            skin.list,
            stars.slice(1).map(star => ({ card, star })),
            card.TypeID,
        );
    }
}

class StarItemTbl extends BaseItemRenderer<StarLevelTblSkin, { card: CardInfo; star: number }> {
    static skin = 'StarLevelTblSkin';

    override OnDataChg(): void {
        const { card, star } = this.data;
        MainCommon.SetStarG(this.parts, star, Math.min(star, STAR_PLACES));
        ui.SetTextFlow(this.parts.attrs, attrLines(starLevelAttrs(card, star)).replaceAll(':', ' ').replaceAll('\n', '　'));
        ui.SetText(this.parts.buff, starEffects(s_card_star_cost.Ins.QueryByStar(card.TypeID, star)).join('　'));
        ui.ShowCtrl(this.parts.reached, star === card.GetAttr(CARD_ATTR.starLevel));
    }
}
