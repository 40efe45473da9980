import type { DisplayObject } from '#engine';
import { CardPointMgr, WndComponentBase, type CardInfo, type PartName } from '#game';

const SMALLEST_FIGURE = 0.5,
    LARGEST_FIGURE = 1.4;

/** The top of a window about one card, in the part `head`. Its figure, in the part `feet`, is as large as there is room. */
export abstract class CardHeadBase<S extends { feet: DisplayObject }> extends WndComponentBase<S> {
    override subskinName = 'head';
    /** The owned card, or the preview of its type. */
    protected card: CardInfo | null = null;
    /** Key of the shown look: the figure is rebuilt when it changes. */
    protected look = '';
    /** The card and the score for which the place was asked. */
    private placeKey = '';
    /** The height that name and pedestal take, and that of a figure as it is drawn. */
    protected abstract readonly takenHeight: number;
    protected abstract readonly figureHeight: number;

    override OnInit(): void {
        super.OnInit();
        this.fitToRoom(this.fitFigure);
        this.card = null;
        this.look = this.placeKey = '';
    }

    /** Asks for the card's place in a ranking, and again whenever its score has changed. */
    protected askPlace(ranking: number): void {
        const { card } = this,
            key = card?.ID ? `${card.ID},${card.GetTotalPoint()}` : '';
        if (card && key && key !== this.placeKey) CardPointMgr.Ins.queryPosInfo(ranking, card.ID);
        this.placeKey = key;
    }

    protected onTap(part: PartName<S>, handler: (card: CardInfo) => unknown): void {
        this.AddClickCTEvt(part, () => this.card && handler(this.card));
    }

    private fitFigure(): void {
        const { feet, height } = this.curSkin!,
            fitting = (height - this.takenHeight) / this.figureHeight;
        feet.scaleX = feet.scaleY = Math.max(SMALLEST_FIGURE, Math.min(LARGEST_FIGURE, fitting));
    }
}
