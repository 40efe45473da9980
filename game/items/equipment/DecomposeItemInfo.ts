/** An order to smelt or split copies of an instance. */
export class DecomposeItemInfo {
    constructor(
        public id = 0,
        public num = 0,
    ) {}

    SetInfo(uid: number, count: number): void {
        this.id = uid;
        this.num = count;
    }

    IsEffect(): boolean {
        return !!this.id && this.num > 0;
    }
}
