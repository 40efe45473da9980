import { ArrayCollection, Event, frameLoop, ItemRenderer, List, TouchEvent } from '#engine';
import type { GalleryListsSkin, GalleryRowSkin, GalleryStripSkin, ItemSkin } from '#types';
import { goods, showGoods } from '../goods';
import { Sheet } from '../Sheet';
import { CellRow } from './Items';

const ROWS = 1000;

class Row extends ItemRenderer {
    override dataChanged(): void {
        const { cell, title, note } = this as unknown as GalleryRowSkin,
            it = goods[this._data % goods.length]!;
        showGoods(cell as unknown as ItemSkin, it);
        title.text = it.name;
        note.text = `第 ${this._data + 1} 列`;
    }
}

class Strip extends ItemRenderer {
    override dataChanged(): void {
        const { title, cells } = this as unknown as GalleryStripSkin;
        title.text = `第 ${this._data + 1} 排`;
        cells.itemRenderer = CellRow;
        cells.dataProvider = new ArrayCollection(Array.from({ length: 30 }, (_, i) => goods[(i + this._data) % goods.length]!));
    }
}

const numbers = (count: number) => new ArrayCollection(Array.from({ length: count }, (_, i) => i));

export class Lists extends Sheet<GalleryListsSkin> {
    readonly skinId = 'galleryListsSkin';
    readonly title = '清單';

    ready({ scroll, list, first, last, add, drop, said, strips }: GalleryListsSkin): void {
        const rows = numbers(ROWS);
        list.itemRenderer = Row;
        list.dataProvider = rows;
        strips.itemRenderer = Strip;
        strips.dataProvider = numbers(12);
        const tell = () => {
            said.text = `共 ${rows.length.toLocaleString('en')} 列，畫面上 ${list.numChildren} 列`;
        };
        scroll.addEventListener(Event.CHANGE, tell);
        list.addEventListener(List.ITEM_TAP, e => {
            said.text = `選了第 ${e.data.item + 1} 列`;
        });
        const on = (button: typeof add, run: () => void) =>
            button.addEventListener(TouchEvent.TAP, () => {
                run();
                tell();
            });
        on(first, () => scroll.throwV(0));
        on(last, () => scroll.throwV(list.contentHeight - list.height));
        on(add, () => rows.addItemAt(rows.length, 0));
        on(drop, () => rows.removeItemAt(0));
        frameLoop.callLater(tell);
    }
}
