/** A dress that a role wears for a while over its own. */
export class ExtraDress {
    /** What has put the dress on, a buff for instance. */
    source = 0;
    cardType = 0;

    equal(source: number, cardType: number): boolean {
        return this.source === source && this.cardType === cardType;
    }
}
