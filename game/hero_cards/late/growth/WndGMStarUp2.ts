import { Ins } from '#core';
import {
    CARD_ATTR,
    celebrate,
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
import type { StarShowSkin } from '#types';

/** The show of a new star level. */
export class WndGMStarUp2 extends WndCardPopup<StarShowSkin> {
    static get Ins(): WndGMStarUp2 {
        return Ins(WndGMStarUp2);
    }
    static wnd = { id: WND.starLevelShow, skin: 'StarShowSkin', zVal: DEPTH.cardShow, need_black: true };

    openFor(card: CardInfo | null | undefined): void {
        this.open(card);
    }

    protected show(skin: StarShowSkin, card: CardInfo): void {
        const star = card.GetAttr(CARD_ATTR.starLevel);
        showCardStage(skin.stand, card);
        celebrate(skin.stand.feet, 'star_up');
        MainCommon.showIconStar(skin.stand.star, star);
        showAttrRows(
            skin,
            { row: 'attr', name: 'attr_name', value: 'attr_now', next: 'attr_next' },
            starLevelAttrs(card, star - 1),
            starLevelAttrs(card),
        );
        ui.SetText(skin.buff, starEffects(s_card_star_cost.Ins.QueryByStar(card.TypeID, star)).join('　'));
    }
}
