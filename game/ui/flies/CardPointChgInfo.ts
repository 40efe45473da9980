/** Points that a card has gained; card 0 stands for none. */
export class CardPointChgInfo {
    idCard = 0;
    curVal = 0;
    chgVal = 0;

    reset(): void {
        this.idCard = this.curVal = this.chgVal = 0;
    }

    upd(current: number, change: number): void {
        this.curVal = current;
        this.chgVal += change;
    }

    get isValid(): boolean {
        return this.idCard !== 0;
    }
}
