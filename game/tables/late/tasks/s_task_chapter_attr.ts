import { Ins } from '#core';
import { _SD, attrColumns, attrPairs, attrsPower, KeyTable, RowOf, type AttrObj, type Row } from '#game';

/** What finishing a chapter adds to the attributes. */
export class s_task_chapter_attr_item extends RowOf({
    id: 0,
    title: '',
    task_type: 0,
    task_chapter: 0,
    ...attrColumns(3),
    attr_val_bg: _SD(5),
    attr_val_ed: _SD(11, 0),
    attr_img: '',
    bg_img: '',
    book_ani: '',
}) {
    readonly attr_type_bg = 4;
    readonly attr_type_ed = 9;

    get bobj(): AttrObj {
        return Object.fromEntries(this.pairs());
    }

    get bp(): number {
        return attrsPower(this.pairs());
    }

    private pairs(): [type: number, value: number][] {
        return attrPairs(this, 'attr_type1', 3);
    }
}

export class s_task_chapter_attr extends KeyTable(s_task_chapter_attr_item) {
    static get Ins(): s_task_chapter_attr {
        return Ins(s_task_chapter_attr);
    }

    private readonly obj = this.rowsBy('task_type');

    GetArrByType(type: number): Row[] {
        return this.obj[type] ?? [];
    }

    GetChArr(type: number): number[] {
        return this.GetArrByType(type).map(row => this.look(row).task_chapter);
    }

    /** Rows by the chapter's number as their id. */
    GetArrData(type: number): (s_task_chapter_attr_item | undefined)[] {
        return this.GetChArr(type).map(chapter => this.Query(chapter));
    }

    GetTitle(type: number, chapter: number): string {
        return this.look(this.GetArrByType(type).find(row => this.look(row).task_chapter === chapter))?.title ?? '';
    }
}
