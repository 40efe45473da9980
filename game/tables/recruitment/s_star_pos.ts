import { Ins } from '#core';
import { RowOf, TableOf, valuesOf, type Dic, type Row } from '#game';

/** The look that a card's model takes from a star on. */
export class s_star_pos_item extends RowOf({
    id: 0,
    typeId: 0,
    star: 0,
    /** Variant of the model. */
    add: 0,
    effect1: '',
    DBAniName1: '',
    effect2: '',
    DBAniName2: '',
    effect3: '',
    DBAniName3: '',
    scaleX: 0,
    scaleY: 0,
    translaX: 0,
    translaY: 0,
}) {}

export class s_star_pos extends TableOf(s_star_pos_item) {
    static get Ins(): s_star_pos {
        return Ins(s_star_pos);
    }

    private readonly cards = this.rowBy('typeId', 'star');

    override parseItem(row: Row): void {
        if (this.look(row).typeId) super.parseItem(row);
    }

    Query(typeId: number): Dic<Row> {
        return this.cards[typeId] ?? {};
    }

    QueryByType(typeId: number, star: number): s_star_pos_item | undefined {
        return this.view(this.cards[typeId]?.[this.getCurShow(typeId, star)]);
    }

    QueryAdd(typeId: number, star: number): number | undefined {
        return this.QueryByType(typeId, star)?.add;
    }

    /** The star whose look a card of that star has, 0 for none. */
    getCurShow(typeId: number, star: number): number {
        return this.stars(typeId).findLast(it => it <= star) ?? 0;
    }

    /** The next star that changes the look, 0 for none. */
    getNextShow(typeId: number, star: number): number {
        return this.stars(typeId).find(it => it > star) ?? 0;
    }

    private stars(typeId: number): number[] {
        return valuesOf(this.cards[typeId]).map(row => this.look(row).star);
    }
}
