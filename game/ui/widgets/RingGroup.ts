import { DataGroup, Tween, type ArrayCollection, type CollectionEvent, type ItemRenderer, type LayoutBase } from '#engine';
import { RingLayout } from '#game';

/** Shows its items on a ring that turns to bring one of them to the front. */
export class RingGroup extends DataGroup {
    private readonly ring = new RingLayout();
    private angle = 0;
    private actItemIndex = 0;
    /** Where the running turn ends; NaN while the ring rests. */
    private moveToAngle = NaN;
    /** Time of a turn in ms. */
    moveTime = 150;

    constructor() {
        super();
        super.layout = this.ring;
    }

    /** The layout can't be replaced: a ring stays one. */
    override get layout(): LayoutBase | null {
        return this._layout;
    }
    override set layout(_v: LayoutBase | null) {}

    get a(): number {
        return this.ring.a;
    }
    set a(v: number) {
        this.ring.a = v;
    }
    get b(): number {
        return this.ring.b;
    }
    set b(v: number) {
        this.ring.b = v;
    }
    get scaleRange(): number {
        return this.ring.scaleRange;
    }
    set scaleRange(v: number) {
        this.ring.scaleRange = v;
    }
    get fadeRange(): number {
        return this.ring.fadeRange;
    }
    set fadeRange(v: number) {
        this.ring.fadeRange = v;
    }

    /** How far the ring is turned, in degrees; more moves the front item to the right. */
    get moveAngle(): number {
        return this.angle;
    }
    set moveAngle(v: number) {
        this.angle = v % 360;
        this.invalidateDisplayList();
    }

    override get dataProvider(): ArrayCollection | null {
        return this._provider;
    }
    override set dataProvider(v: ArrayCollection | null) {
        if (v) super.dataProvider = v;
    }

    override _providerChanged(): void {
        super._providerChanged();
        this.toStart();
    }

    override _collectionChanged(e: CollectionEvent): void {
        super._collectionChanged(e);
        if (e.kind === 'reset' || e.kind === 'refresh') this.toStart();
        else this.actItemIndex = Math.max(0, Math.min(this.actItemIndex, this.numElements - 1));
    }

    private toStart(): void {
        Tween.removeAll(this);
        this.moveToAngle = NaN;
        this.moveAngle = this.actItemIndex = 0;
    }

    /** Index of the item at the front. */
    GetActIndex(): number {
        return this.actItemIndex;
    }

    /** The row at the front. */
    GetActEl(): ItemRenderer | null {
        return (this._children.at(-1) as ItemRenderer | undefined) ?? null;
    }

    /** The rows before and after one. */
    GetLEl(row: ItemRenderer): ItemRenderer | null {
        return this.beside(row, -1);
    }

    GetREl(row: ItemRenderer): ItemRenderer | null {
        return this.beside(row, 1);
    }

    private beside(row: ItemRenderer, step: number): ItemRenderer | null {
        this.validateNow();
        const count = this.numElements;
        return count ? this.getElementAt((row.itemIndex + step + count) % count) : null;
    }

    getEleByItemIndex(index: number): ItemRenderer | null {
        return this.getElementAt(index);
    }

    /** Turns the ring until an item stands in front. Nothing happens while it turns. */
    ActItem(index: number): void {
        const target = this.getElementAt(index),
            front = this.getElementAt(this.actItemIndex),
            count = this.numElements;
        if (!isNaN(this.moveToAngle) || !target || !front || target === front) return;
        const way = Math.round(front.x) <= Math.round(target.x) ? -1 : 1;
        const steps = ((this.actItemIndex - index) * way + count) % count;
        this.actItemIndex = index;
        this.moveToAngle = this.angle + (360 / count) * steps * way;
        Tween.get<RingGroup>(this)
            .to({ moveAngle: this.moveToAngle }, this.moveTime)
            .call(() => {
                this.moveToAngle = NaN;
            });
    }
}
