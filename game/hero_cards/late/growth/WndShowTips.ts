import { Ins } from '#core';
import { DEPTH, s_star_pos, showCardStage, ui, WND, type CardInfo } from '#game';
import { WndCardPopup } from '#late';
import type { NextLookSkin } from '#types';
import { TEXT } from '#texts';

/** A card's look, and the one that it gets next. */
export class WndShowTips extends WndCardPopup<NextLookSkin> {
    static get Ins(): WndShowTips {
        return Ins(WndShowTips);
    }
    static wnd = { id: WND.nextLookTip, skin: 'NextLookSkin', zVal: DEPTH.cardDetail, need_black: true };

    openFor(_cardType: number, card: CardInfo | null | undefined): void {
        this.open(card);
    }

    protected show(skin: NextLookSkin, card: CardInfo): void {
        const next = s_star_pos.Ins.getNextShow(card.TypeID, card.rank);
        showCardStage(skin.stand, card, card.soulLevel, card.rank);
        ui.showInLayout(skin.stand2, !!next);
        if (next) showCardStage(skin.stand2, card, card.soulLevel, next);
        ui.SetText(skin.lev1, next ? ui.text(TEXT.nextLookAtLevel, next) : ui.text(TEXT.lastLookReached));
    }
}
