import { DataGroup, List, type ItemRenderer, type Maker, type Rectangle } from '#engine';
import type { BaseItemRenderer } from '#game';

/** The list inside a `BaseList`: its rows are notified when they are selected. */
export class MyList extends List {
    static readonly LIST_COMMIT_PROPERTIES_BEFORE = 'LIST_COMMIT_PROPERTIES_BEFORE';
    static readonly LIST_COMMIT_PROPERTIES_AFTER = 'LIST_COMMIT_PROPERTIES_AFTER';

    /** Size of rows that have none of their own. */
    defWidth = 0;
    defHeight = 0;

    static {
        // New data leaves a list where the player scrolled it.
        DataGroup.AUTO_RESET = false;
    }

    override commitProperties(): void {
        this.dispatchEventWith(MyList.LIST_COMMIT_PROPERTIES_BEFORE);
        super.commitProperties();
        this.dispatchEventWith(MyList.LIST_COMMIT_PROPERTIES_AFTER);
    }

    override itemSelected(index: number, selected: boolean): void {
        const row = this.getElementAt(index);
        if (row?._setSelected(selected)) tell(row);
    }

    override updateRenderer(row: ItemRenderer, index: number, data: any): ItemRenderer {
        if (this.getElementAt(index) !== row) return row;
        const was = row._selected;
        super.updateRenderer(row, index, data);
        if (row._selected !== was) tell(row);
        return row;
    }

    override setTypicalLayoutRect(rect: Rectangle): void {
        if (rect.width <= 0 && this.defWidth) rect.width = this.defWidth;
        if (rect.height <= 0 && this.defHeight) rect.height = this.defHeight;
        super.setTypicalLayoutRect(rect);
    }

    override createOneRenderer(type: Maker<ItemRenderer>): ItemRenderer | null {
        const row = super.createOneRenderer(type);
        if (!row) return null;
        if (this.defWidth && row.width <= 0) row.width = this.defWidth;
        if (this.defHeight && row.height <= 0) row.height = this.defHeight;
        return row;
    }
}

function tell(row: ItemRenderer): void {
    (row as BaseItemRenderer<unknown>).OnSelectedChange?.(row._selected);
}
