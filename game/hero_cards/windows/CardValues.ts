import { frameLoop } from '#engine';

/** Has a page drawn again when its card's new values come behind the answer on which it was drawn. */
export class CardValues {
    private areNew = false;

    constructor(
        private readonly idCard: () => number | undefined,
        private readonly redraw: () => void,
    ) {}

    /** For `EVT_CARD_ATTR`. */
    readonly onChange = ({ data }: { data: { cardId: number } }): void => {
        if (this.areNew || data.cardId !== this.idCard()) return;
        this.areNew = true;
        // An answer that comes with them is handled in the next frame.
        frameLoop.callLater(() => frameLoop.callLater(() => this.areNew && this.redraw()));
    };

    /** The page shows them. */
    shown(): void {
        this.areNew = false;
    }
}
