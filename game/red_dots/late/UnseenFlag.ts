import { FlagBase } from '#game';

/** A dot for an offer, until the player has looked at it: its window calls `setClick`. */
export abstract class UnseenFlag extends FlagBase {
    private isSeen = false;

    protected abstract get isOffered(): boolean;
    /** Whether the player could use the offer. */
    protected get isOfUse(): boolean {
        return true;
    }

    protected override forgetRole(): void {
        this.isSeen = false;
    }

    setClick(): void {
        this.isSeen = true;
        this.Notify();
    }

    override UpdateOp(): void {
        this.Reset();
        // The next offer is news again.
        if (!this.isOffered) this.isSeen = false;
        else this.Set(!this.isSeen && this.isOfUse);
    }
}
