import { player } from '#engine';
import { CARD_ATTR, s_card, ui, type CardInfo } from '#game';
import { TEXT } from '#texts';

/** The second tap of a double tap comes within so many ms. */
const DOUBLE_TAP = 350;

type Cards = (CardInfo | null | undefined)[];

/** A formation while it is edited, of any kind of cards. */
export class Lineup {
    /** By position. */
    readonly cards: Cards = [];
    /** The cards that stood there when the formation was read. */
    private readonly first: Readonly<Cards>;
    /** The formation was sent, and stays as it is: records of a save come one by one, and none after a refusal. */
    isSent = false;
    private last: { card: CardInfo; tappedAt: number } | null = null;

    /**
     * @param positions in the order in which they are filled
     * @param limit how many cards may be placed now
     * @param cardAt who stands on a position at first
     */
    constructor(
        readonly positions: readonly number[] = [],
        readonly limit: () => number = () => positions.length,
        cardAt?: (pos: number, index: number) => CardInfo | null | undefined,
    ) {
        positions.forEach((pos, i) => (this.cards[pos] = cardAt?.(pos, i)));
        this.first = [...this.cards];
    }

    /** Whether the same cards stand there. */
    isLike({ cards }: Lineup, own: Readonly<Cards> = this.cards): boolean {
        return this.positions.every(pos => own[pos]?.ID === cards[pos]?.ID);
    }

    /**
     * What to edit now that a record has come. A record with news, such as an earlier save, replaces the player's changes, which he made
     * without knowing it.
     */
    follow(stored: Lineup): Lineup {
        return this.isSent || this.isLike(stored, this.first) ? this : stored;
    }

    get placed(): CardInfo[] {
        return this.positions.flatMap(pos => this.cards[pos] ?? []);
    }

    /** As each card's own page tells it. */
    get power(): number {
        return this.placed.reduce((sum, card) => sum + card.GetAttr(CARD_ATTR.power), 0);
    }

    /** Where the next card goes; 0 when the formation is full. */
    get nextFree(): number {
        return this.placed.length < this.limit() ? (this.positions.find(pos => !this.cards[pos]) ?? 0) : 0;
    }

    has(card: CardInfo): boolean {
        return this.cards.includes(card);
    }

    /** Takes a placed card off and places any other; a double tap does so once. A full formation refuses it with a toast. */
    toggle(card: CardInfo): void {
        const { last } = this,
            tappedAt = player.touch.tapBegan;
        this.last = { card, tappedAt };
        if (last?.card === card && tappedAt > last.tappedAt && tappedAt - last.tappedAt < DOUBLE_TAP) return;
        if (this.has(card)) this.cards[this.cards.indexOf(card)] = null;
        else if (this.nextFree) this.cards[this.nextFree] = card;
        else ui.refuse(TEXT.formationFull);
    }
}

/** The order of a formation's list: by a priority of the caller's, then by quality, rank and type, the highest first. */
export function lineupOrder(priority: (card: CardInfo) => number): (a: CardInfo, b: CardInfo) => number {
    const quality = (card: CardInfo) => s_card.Ins.QueryQua(card.TypeID);
    return (a, b) => priority(b) - priority(a) || quality(b) - quality(a) || b.rank - a.rank || b.TypeID - a.TypeID;
}
