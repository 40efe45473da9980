import { Pressable } from '../buttons/Pressable';

/** A row of a list. Adds the states "upAndSelected" and "downAndSelected". */
export class ItemRenderer extends Pressable {
    _data: any = null;
    _itemIndex = -1;
    _selected = false;

    get data(): any {
        return this._data;
    }
    set data(v: any) {
        this._setData(v);
    }

    get itemIndex(): number {
        return this._itemIndex;
    }
    set itemIndex(v: number) {
        this._itemIndex = v;
    }

    get selected(): boolean {
        return this._selected;
    }
    set selected(v: boolean) {
        this._setSelected(v);
    }

    /** The same object again counts too: its values may have changed. */
    _setData(v: any): void {
        this._data = v;
        this._skin?._follow();
        this.dataChanged();
    }

    /** True when that changed it. Safe where a part of the skin is called "selected". */
    _setSelected(v: boolean): boolean {
        v = !!v;
        if (v === this._selected) return false;
        this._selected = v;
        this.invalidateState();
        return true;
    }

    /** The row got its data. */
    dataChanged(): void {}

    override getCurrentState(): string {
        return super.getCurrentState() + (this._selected ? 'AndSelected' : '');
    }
}
