import { UIMgr } from '#core';
import { WndBase, type CardInfo } from '#game';

/** A pop-up about one card, which doesn't open without it. */
export abstract class WndCardPopup<S> extends WndBase<S> {
    protected cardInfo: CardInfo | null = null;

    protected abstract show(skin: S, card: CardInfo): void;

    protected open(card: CardInfo | null | undefined): void {
        if (!card) return;
        this.cardInfo = card;
        UIMgr.Ins.OpenWindow(this.wndId);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (this.curSkin && this.cardInfo) this.show(this.curSkin, this.cardInfo);
    }
}
