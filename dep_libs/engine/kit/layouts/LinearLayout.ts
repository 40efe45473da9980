/*
 * Lines elements up along one axis, upright or sideways by a constructor flag, and tells the
 * target its measured size and its content size. Without virtual layout every member is measured
 * and placed, and spare room goes to those that ask for a percentage. With it, rows are taken from
 * the DataGroup one by one until the view is full, and their real lengths are kept for later sums.
 * Rows not seen yet count with the typical size, so that has to be set before measuring. Scrolling
 * asks for a new placement when the range in sight differs from the one placed last.
 */
import type { DataGroup } from '../lists/DataGroup';
import type { UIElement } from '../UIElement';
import { PaddedLayout, SHARE } from './PaddedLayout';

/** Puts elements one after the other. `main` is the way along which they stand, `cross` the other. */
export abstract class LinearLayout extends PaddedLayout {
    _gap = 0;
    private typicalMain = 0;
    private typicalCross = 0;
    /** Lengths of the rows that were there; those never seen count as the typical one. */
    private lengths: (number | undefined)[] = [];
    /**
     * Length of the content along `main`, both paddings included. Placing sets it before `report`
     * reads it.
     */
    private total = 0;
    private firstShown = 0;
    /**
     * 0 to -1 is the empty range, the same pair that `inSight` gives for no elements, so scrolling
     * an empty list asks for nothing.
     */
    private lastShown = -1;

    constructor(private readonly upright: boolean) {
        super();
    }

    get gap(): number {
        return this._gap;
    }
    set gap(v: number) {
        this._gap = +v || 0;
        this.changed();
    }

    override get totalElementSize(): number {
        return this.total;
    }

    private get padBefore(): number {
        return this.upright ? this._padTop : this._padLeft;
    }
    private get padAfter(): number {
        return this.upright ? this._padBottom : this._padRight;
    }
    private get padCross(): number {
        return this.upright ? this._padLeft + this._padRight : this._padTop + this._padBottom;
    }

    override measure(): void {
        const target = this._target;
        if (!target) return;
        let main = 0,
            cross = 0,
            count = 0;
        // Most rows may not exist here, so known lengths and the typical size stand in for a walk
        // over the members.
        if (this._virtual) {
            count = target.numElements;
            main = this.sumOfLengths(count);
            cross = this.typicalCross;
        } else {
            for (const e of target._members()) {
                main += this.upright ? e._ownH : e._ownW;
                cross = Math.max(cross, this.upright ? e._ownW : e._ownH);
                count++;
            }
        }
        // Three rows of 20 with a gap of 5 and 10 of padding at both ends give 60 + 10 + 20 = 90.
        // Without elements there is no gap, not a negative one.
        main += Math.max(0, count - 1) * this._gap + this.padBefore + this.padAfter;
        cross += this.padCross;
        if (this.upright) target.setMeasuredSize(cross, main);
        else target.setMeasuredSize(main, cross);
    }

    override updateDisplayList(width: number, height: number): void {
        const target = this._target;
        if (!target) return;
        if (this._virtual) this.placeShown(target as DataGroup, width, height);
        else this.placeAll(target._members(), width, height);
    }

    // Every element exists

    private placeAll(elements: UIElement[], width: number, height: number): void {
        const room = (this.upright ? height : width) - this.padBefore - this.padAfter - Math.max(0, elements.length - 1) * this._gap;
        let used = 0,
            percent = 0;
        for (const e of elements) {
            const share = this.upright ? e._percentH : e._percentW;
            if (isNaN(share)) used += this.upright ? e._ownH : e._ownW;
            else percent += share;
        }
        // Shares are parts of what the fixed sizes leave over. If they add up to more than 100
        // they are scaled down: 200 spare with shares of 50 and 100 gives 66 and 133. If they add
        // up to less, the remainder stays empty.
        const spare = Math.max(0, room - used);
        // Elements with a share of the room leave nothing to align.
        const align = percent ? 0 : (SHARE[this.upright ? this._alignY : this._alignX] ?? 0);
        // Content longer than the room would make the offset negative; it then starts at the
        // padding and runs over the far end only.
        let at = this.padBefore + Math.max(0, Math.round((room - used) * align)),
            reach = 0;
        for (const e of elements) {
            const share = this.upright ? e._percentH : e._percentW;
            reach = Math.max(
                reach,
                this.put(e, at, width, height, isNaN(share) ? NaN : Math.floor((spare * share) / Math.max(100, percent))),
            );
            // The size is read after `put`, which has just given the element its box.
            at += (this.upright ? e._h : e._w) + this._gap;
        }
        // The loop adds a gap after the last element too, which is taken off again.
        this.total = at - (elements.length ? this._gap : 0) + this.padAfter;
        this.report(reach);
    }

    /** Gives an element its place; returns how far it reaches across. */
    private put(e: UIElement, at: number, width: number, height: number, length = NaN): number {
        const room = (this.upright ? width : height) - this.padCross,
            align = this.upright ? this._alignX : this._alignY;
        const share = this.upright ? e._percentW : e._percentH,
            start = this.upright ? this._padLeft : this._padTop;
        // Justifying wins over a percentage. NaN means that this layout asks for no size.
        const cross = align === 'justify' || align === 'contentJustify' ? room : isNaN(share) ? NaN : Math.round((room * share) / 100);
        if (this.upright) e._setBox(cross, length);
        else e._setBox(length, cross);
        // "justify" has no entry in `SHARE` and so starts at the padding. An element larger than
        // the room hangs over: a size of 140 in a room of 100 stands 20 before the padding when
        // centred.
        const size = this.upright ? e._w : e._h,
            off = start + Math.round((room - size) * (SHARE[align] ?? 0));
        if (this.upright) e._place(off, at);
        else e._place(at, off);
        return off + size;
    }

    private report(reach: number): void {
        // `reach` already contains the near padding, since `put` counts from there; the far one is
        // still to be added.
        const cross = reach + (this.upright ? this._padRight : this._padBottom);
        if (this.upright) this._target!.setContentSize(cross, this.total);
        else this._target!.setContentSize(this.total, cross);
    }

    // Only the rows in sight exist

    override setTypicalSize(width: number, height: number): void {
        this.typicalMain = this.upright ? height : width;
        this.typicalCross = this.upright ? width : height;
    }

    override clearVirtualLayoutCache(): void {
        this.lengths = [];
        this.firstShown = 0;
        this.lastShown = -1;
    }

    override elementAdded(index: number): void {
        // The hole keeps later lengths with their rows: [20, 30] with a row added at 1 becomes
        // [20, undefined, 30]. Past the end no hole is needed, as rows there count as typical
        // anyway.
        if (this._virtual && index < this.lengths.length) this.lengths.splice(index, 0, undefined);
    }

    override elementRemoved(index: number): void {
        if (this._virtual) this.lengths.splice(index, 1);
    }

    override scrollPositionChanged(): void {
        const target = this._target;
        if (!this._virtual || !target) return;
        const [first, last] = this.inSight();
        if (first !== this.firstShown || last !== this.lastShown) target.invalidateDisplayList();
    }

    private lengthOf(index: number): number {
        // A measured length of 0 stays 0; the typical one is for rows without a measured length.
        return this.lengths[index] ?? this.typicalMain;
    }

    private sumOfLengths(count: number): number {
        let sum = 0;
        for (let i = 0; i < count; i++) sum += this.lengthOf(i);
        return sum;
    }

    /** First and last row that the view touches. */
    private inSight(): [first: number, last: number] {
        const view = this.view(),
            count = this._target!.numElements;
        // Without a view nothing is cut off, so all rows are in sight.
        if (!view) return [0, count - 1];
        const start = this.upright ? view.y : view.x,
            end = start + (this.upright ? view.height : view.width);
        let at = this.padBefore,
            first = -1,
            last = -1;
        for (let i = 0; i < count; i++) {
            const next = at + this.lengthOf(i);
            // A row that ends exactly where the view starts is out of sight. With rows of 20, a
            // gap of 5, no padding and a view from 30 to 80, the result is rows 1 to 3.
            if (first < 0 && next > start) first = i;
            if (at < end) last = i;
            else break;
            at = next + this._gap;
        }
        // A view past the end gets the last row. One that lies wholly within a gap or the padding
        // finds no row starting before its end, so `last` is raised to `first`.
        return first < 0 ? [Math.max(0, count - 1), count - 1] : [first, Math.max(first, last)];
    }

    private placeShown(target: DataGroup, width: number, height: number): void {
        const count = target.numElements,
            view = this.view();
        const end = !view ? Infinity : this.upright ? view.y + view.height : view.x + view.width;
        // The expected range rests on lengths that may still be typical ones. The loop below goes
        // by real lengths and may stop earlier or later.
        const [first, expected] = this.inSight();
        // Rows before the first are not created; their known or typical lengths and their gaps
        // give the starting position.
        let at = this.padBefore + this.sumOfLengths(first) + first * this._gap,
            reach = 0,
            last = first - 1;
        target.startVirtualRows(first, expected);
        for (let i = first; i < count && at < end; i++) {
            const row = target.getVirtualElementAt(i);
            last = i;
            if (!row) continue;
            reach = Math.max(reach, this.put(row, at, width, height));
            // Texts of the row may break differently in the width that it has now.
            row.validateNow();
            const length = this.upright ? row._h : row._w;
            this.lengths[i] = length;
            at += length + this._gap;
            // The skin of the rows is still on its way: there is no telling how many fit.
            if (length <= 0 && this.typicalMain <= 0) break;
        }
        // Frees rows that were expected but not reached: if 0 to 4 were expected and longer rows
        // filled the view by 2, then 3 and 4 go. It also ends the group's placing state, so it has
        // to follow each `startVirtualRows`.
        target.endVirtualRows(first, last);
        this.firstShown = first;
        this.lastShown = last;
        // Summed after the loop, so that the new lengths count. Ten rows typically 20 long, of
        // which three turned out to be 30, give 90 + 140 = 230 before gaps and paddings. The total
        // therefore shifts as more rows are seen.
        this.total = count ? this.padBefore + this.sumOfLengths(count) + (count - 1) * this._gap + this.padAfter : 0;
        this.report(reach);
    }
}
