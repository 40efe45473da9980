/*
 * Places elements in a grid of equal cells. Measuring and placing both take the cell size first,
 * then the number of columns, and from that the number of rows. If a number of rows is asked for,
 * the elements run down the columns, and spare height instead of spare width may be given to cells
 * or gaps. A virtual layout works out the range of elements in sight before it asks the DataGroup
 * for them, and keeps its columns, rows and steps so that scrolling can work out the range again
 * without a new layout.
 */
import type { DataGroup } from '../lists/DataGroup';
import type { UIElement } from '../UIElement';
import { PaddedLayout, SHARE } from './PaddedLayout';
import { RowAlign } from './RowAlign';

/** Puts elements into cells of one size, row by row, or column by column where a number of rows is asked for. */
export class TileLayout extends PaddedLayout {
    _columns = 0;
    _rows = 0;
    _gapX = 0;
    _gapY = 0;
    _cellW = NaN;
    _cellH = NaN;
    _columnAlign = 'left';
    _rowAlign = RowAlign.TOP;
    private typicalW = 0;
    private typicalH = 0;
    private firstShown = 0;
    /**
     * With `firstShown` at 0 this is the empty range, as `inSight` gives it for no elements.
     */
    private lastShown = -1;
    /** Columns, rows and steps of the last layout. */
    private known: [number, number, number, number] = [1, 1, 1, 1];

    constructor() {
        super();
        // Elements smaller than their cell stand in its middle, instead of at the left and top
        // that the base class sets.
        this._alignX = 'center';
        this._alignY = 'middle';
    }

    /** 0 takes as many columns as fit. */
    get requestedColumnCount(): number {
        return this._columns;
    }
    set requestedColumnCount(v: number) {
        this._columns = +v || 0;
        this.changed();
    }
    /** Fills columns from top to bottom, for lists that scroll sideways. */
    get requestedRowCount(): number {
        return this._rows;
    }
    set requestedRowCount(v: number) {
        this._rows = +v || 0;
        this.changed();
    }
    get horizontalGap(): number {
        return this._gapX;
    }
    set horizontalGap(v: number) {
        this._gapX = +v || 0;
        this.changed();
    }
    get verticalGap(): number {
        return this._gapY;
    }
    set verticalGap(v: number) {
        this._gapY = +v || 0;
        this.changed();
    }
    /** Both gaps at once. */
    set gap(v: number) {
        this._gapX = this._gapY = +v || 0;
        this.changed();
    }
    /** Size of the cells; NaN takes the largest element's. */
    get columnWidth(): number {
        return this._cellW;
    }
    set columnWidth(v: number) {
        this._cellW = v;
        this.changed();
    }
    get rowHeight(): number {
        return this._cellH;
    }
    set rowHeight(v: number) {
        this._cellH = v;
        this.changed();
    }
    /** What columns do with spare width: "left", "justifyUsingGap" or "justifyUsingWidth". */
    get columnAlign(): string {
        return this._columnAlign;
    }
    set columnAlign(v: string) {
        this._columnAlign = v;
        this.changed();
    }
    /** What rows do with spare height where a number of rows is asked for; see `RowAlign`. */
    get rowAlign(): string {
        return this._rowAlign;
    }
    set rowAlign(v: string) {
        this._rowAlign = v;
        this.changed();
    }

    override get heightFollowsWidth(): boolean {
        // With neither number asked for, the width decides the columns, these decide the rows, and
        // the rows decide the height.
        return !this._columns && !this._rows;
    }

    override setTypicalSize(width: number, height: number): void {
        this.typicalW = width;
        this.typicalH = height;
    }

    override measure(): void {
        const target = this._target;
        if (!target) return;
        const count = this.count(),
            [w, h] = this.cell();
        // The width asked for never follows from the one given, or the two could chase each other; the height does.
        const asked = this.columnsOf(count, isNaN(target._width) ? 0 : target._width, w);
        // Ten cells of 100 without gaps or paddings: with no width asked for, `asked` is 4 and the
        // measured width 400. If a box has made the target 250 wide, `given` is 2, and the height
        // is that of 5 rows.
        const given = isNaN(target._boxW) ? asked : this.columnsOf(count, target._w, w);
        target.setMeasuredSize(
            this.extent(asked, w, this._gapX) + this._padLeft + this._padRight,
            this.extent(this.rowsOf(count, given), h, this._gapY) + this._padTop + this._padBottom,
        );
    }

    override updateDisplayList(width: number, height: number): void {
        const target = this._target;
        if (!target) return;
        const count = this.count();
        let [w, h] = this.cell(),
            gapX = this._gapX,
            gapY = this._gapY;
        const columns = this.columnsOf(count, width, w),
            rows = this.rowsOf(count, columns);
        // Negative when the cells need more than there is; they then keep their size and run over.
        const spareX = width - this._padLeft - this._padRight - this.extent(columns, w, gapX),
            spareY = height - this._padTop - this._padBottom - this.extent(rows, h, gapY);
        // Three columns of 100 without gaps in a width of 330 leave 30: the cells grow to 110, or
        // the two gaps to 15 each. A single column has no gap to widen, and the check also avoids
        // a division by zero.
        if (!this._rows && spareX > 0) {
            if (this._columnAlign === 'justifyUsingWidth') w += spareX / columns;
            else if (this._columnAlign === 'justifyUsingGap' && columns > 1) gapX += spareX / (columns - 1);
        } else if (this._rows && spareY > 0) {
            if (this._rowAlign === RowAlign.JUSTIFY_USING_HEIGHT) h += spareY / rows;
            else if (this._rowAlign === RowAlign.JUSTIFY_USING_GAP && rows > 1) gapY += spareY / (rows - 1);
        }
        // Taken after the spare room is handed out, because placing and the search for elements in
        // sight both count in these steps.
        const stepX = w + gapX,
            stepY = h + gapY;
        const put = (e: UIElement, i: number) => {
            // With 3 columns, index 4 stands in column 1, row 1. With 2 rows asked for, index 5
            // stands in column 2, row 1.
            const column = this._rows ? Math.floor(i / rows) : i % columns,
                row = this._rows ? i % rows : Math.floor(i / columns);
            // Sharing out spare room can leave fractions; rounding down keeps a justified element
            // within its cell. NaN asks for no size on that axis.
            e._setBox(this._alignX === 'justify' ? Math.floor(w) : NaN, this._alignY === 'justify' ? Math.floor(h) : NaN);
            // `_w` and `_h` are read after the box is set. An element 60 wide, centred in a cell
            // of 100, starts 20 into it.
            e._place(
                Math.round(this._padLeft + column * stepX + (w - e._w) * (SHARE[this._alignX] ?? 0)),
                Math.round(this._padTop + row * stepY + (h - e._h) * (SHARE[this._alignY] ?? 0)),
            );
        };
        if (this._virtual) this.placeShown(target as DataGroup, columns, rows, stepX, stepY, put);
        else target._members().forEach(put);
        // The full number of columns counts even if the last line or the only one is not filled.
        // Without elements the paddings count for nothing.
        target.setContentSize(
            count ? this.extent(columns, w, gapX) + this._padLeft + this._padRight : 0,
            count ? this.extent(rows, h, gapY) + this._padTop + this._padBottom : 0,
        );
    }

    private placeShown(
        target: DataGroup,
        columns: number,
        rows: number,
        stepX: number,
        stepY: number,
        put: (e: UIElement, i: number) => void,
    ): void {
        // All cells have one size, so this range is final before any row exists, and the same one
        // is given at the start and at the end.
        const [first, last] = this.inSight(columns, rows, stepX, stepY);
        target.startVirtualRows(first, last);
        for (let i = first; i <= last; i++) {
            const e = target.getVirtualElementAt(i);
            if (!e) continue;
            put(e, i);
            e.validateNow();
        }
        // Until this call the group holds back requests for a new layout, so it has to be reached
        // after `startVirtualRows`.
        target.endVirtualRows(first, last);
        this.firstShown = first;
        this.lastShown = last;
        this.known = [columns, rows, stepX, stepY];
    }

    override scrollPositionChanged(): void {
        if (!this._virtual || !this._target) return;
        // Before the first layout all four values are 1, so the division by the step is never one
        // by zero then.
        const [first, last] = this.inSight(...this.known);
        if (first !== this.firstShown || last !== this.lastShown) this._target.invalidateDisplayList();
    }

    private inSight(columns: number, rows: number, stepX: number, stepY: number): [first: number, last: number] {
        const view = this.view(),
            count = this.count();
        if (!count) return [0, -1];
        // The skin of the elements is still on its way: there is no telling how many fit.
        if (!(this.typicalW > 0 && this.typicalH > 0)) return [0, 0];
        if (!view) return [0, count - 1];
        // A line is what scrolling passes: a column of `rows` elements when scrolling sideways,
        // otherwise a row of `columns` elements.
        const [at, size, step, line] = this._rows
            ? [view.x - this._padLeft, view.width, stepX, rows]
            : [view.y - this._padTop, view.height, stepY, columns];
        if (size <= 0) return [0, -1];
        const first = Math.max(0, Math.floor(at / step)) * line,
            last = Math.max(1, Math.ceil((at + size) / step)) * line - 1;
        return [Math.min(first, count - 1), Math.min(last, count - 1)];
    }

    private count(): number {
        return this._virtual ? this._target!.numElements : this._target!._members().length;
    }

    /**
     * Typical size for a virtual layout, otherwise the largest own width and height, which may
     * come from different elements. A fixed width or height replaces its own axis only.
     */
    private cell(): [number, number] {
        let w = this.typicalW,
            h = this.typicalH;
        if (!this._virtual) {
            w = h = 0;
            for (const e of this._target!._members()) {
                w = Math.max(w, e._ownW);
                h = Math.max(h, e._ownH);
            }
        }
        return [isNaN(this._cellW) ? w : this._cellW, isNaN(this._cellH) ? h : this._cellH];
    }

    private columnsOf(count: number, width: number, cell: number): number {
        // If both numbers are set, this one gives the columns, while the elements still fill them
        // from top to bottom.
        if (this._columns) return this._columns;
        if (this._rows) return Math.max(1, Math.ceil(count / this._rows));
        // A line has one gap less than it has cells, so one gap is added to the room: 320 wide
        // with cells of 100 and gaps of 10 gives 330 / 110 = 3 columns, not 2.
        const room = width - this._padLeft - this._padRight + this._gapX;
        // Without a usable width the grid is made about square. There is at least one column, even
        // for a cell wider than the room, as `rowsOf` divides by the result.
        return width > 0 && cell > 0 ? Math.max(1, Math.floor(room / (cell + this._gapX))) : Math.max(1, Math.ceil(Math.sqrt(count)));
    }

    private rowsOf(count: number, columns: number): number {
        return this._rows || Math.max(1, Math.ceil(count / columns));
    }

    private extent(count: number, size: number, gap: number): number {
        return count * size + Math.max(0, count - 1) * gap;
    }
}
