import { frameLoop } from '#engine';
import { BURST_FRAMES } from '#game';

/** Has a page drawn again when its card's new values come behind the answer on which it was drawn. */
export class CardValues {
    private areNew = false;

    constructor(
        private readonly idCard: () => number | undefined,
        private readonly redraw: () => void,
    ) {}

    /** The listener of `EVT_CARD_ATTR`. */
    readonly onChange = ({ data }: { data: { cardId: number } }): void => {
        if (this.areNew || data.cardId !== this.idCard()) return;
        this.areNew = true;
        // The answer that comes with the new values may come a frame behind them, and waits for so many more.
        frameLoop.callLater(() => this.areNew && this.redraw(), 2 * BURST_FRAMES);
    };

    /** The page shows the new values. */
    shown(): void {
        this.areNew = false;
    }
}
