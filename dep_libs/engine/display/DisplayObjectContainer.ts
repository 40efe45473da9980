import { Matrix, Rectangle } from '../base/geometry';
import { DisplayObject, sight } from './DisplayObject';
import { RenderLayer } from './pixi';
import type { Stage } from './Stage';

export class DisplayObjectContainer extends DisplayObject {
    _children: DisplayObject[] = [];
    _touchChildren = true;
    /** Drawing nodes of the object's own, which lie below those of its children. */
    _ownNodes = 0;
    /** What is drawn after all children, the last in front. */
    private fronts?: RenderLayer[];

    get children(): readonly DisplayObject[] {
        return this._children;
    }
    get numChildren(): number {
        return this._children.length;
    }

    /** Whether the objects inside take touches. */
    get touchChildren(): boolean {
        return this._touchChildren;
    }
    set touchChildren(v: boolean) {
        this._touchChildren = !!v;
    }

    /** A child that is already here only moves to the top, and no stage event is sent. */
    addChild<T extends DisplayObject>(child: T): T {
        return this.addChildAt(child, child._parent === this ? this._children.length - 1 : this._children.length);
    }

    /** Subclasses may refuse a child and return nothing. */
    addChildAt<T extends DisplayObject>(child: T, index: number): T {
        if (child._parent === this) {
            this.setChildIndex(child, index);
            return child;
        }
        if ((child as DisplayObject) === this || (child instanceof DisplayObjectContainer && child.contains(this))) {
            throw new Error('A display object cannot be added to itself or to one of its children.');
        }
        const before = child._stage;
        child._parent?._unlink(child);
        index = Math.max(0, Math.min(index, this._children.length));
        this._children.splice(index, 0, child);
        this._node.addChildAt(child._node, this._ownNodes + index);
        child._parent = this;
        this._childAdded(child, index);
        if (before !== this._stage) moveToStage(child, this._stage);
        else sight.changes++;
        return child;
    }

    removeChild<T extends DisplayObject>(child: T): T {
        if (child._parent !== this) return child;
        this._unlink(child);
        if (child._stage) moveToStage(child, null);
        return child;
    }

    removeChildAt(index: number): DisplayObject | null {
        const child = this._children[index];
        return child ? this.removeChild(child) : null;
    }

    removeChildren(): void {
        while (this._children.length) this.removeChild(this._children[this._children.length - 1]!);
    }

    getChildAt(index: number): DisplayObject | null {
        return this._children[index] ?? null;
    }

    getChildIndex(child: DisplayObject): number {
        return this._children.indexOf(child);
    }

    setChildIndex(child: DisplayObject, index: number): void {
        const from = this._children.indexOf(child);
        index = Math.max(0, Math.min(index, this._children.length - 1));
        if (from < 0 || from === index) return;
        this._children.splice(from, 1);
        this._children.splice(index, 0, child);
        this._node.setChildIndex(child._node, this._ownNodes + index);
        this._orderChanged();
    }

    swapChildren(a: DisplayObject, b: DisplayObject): void {
        this.swapChildrenAt(this._children.indexOf(a), this._children.indexOf(b));
    }

    swapChildrenAt(i: number, j: number): void {
        if (i < 0 || j < 0 || i === j) return;
        const a = this._children[i]!,
            b = this._children[j]!;
        this._children[i] = b;
        this._children[j] = a;
        this._node.swapChildren(a._node, b._node);
        this._orderChanged();
    }

    /** True for the object itself and for everything inside it. */
    contains(child: DisplayObject): boolean {
        for (let p: DisplayObject | null = child; p; p = p._parent) if (p === this) return true;
        return false;
    }

    /** Something deep inside is drawn in front of all else in here that has no higher order. Before it leaves, it takes that back. */
    drawInFront(part: DisplayObject, on: boolean, order = 0): void {
        const fronts = (this.fronts ??= []);
        while (fronts.length <= order) fronts.push(this._node.addChild(new RenderLayer()));
        if (on) fronts[order]!.attach(part._node);
        else fronts[order]!.detach(part._node);
    }

    /** Hooks of layouts; overrides call the base. */
    _childAdded(_child: DisplayObject, _index: number): void {}
    _childRemoved(_child: DisplayObject, _index: number): void {}
    _orderChanged(): void {}

    _unlink(child: DisplayObject): void {
        const at = this._children.indexOf(child);
        this._children.splice(at, 1);
        this._node.removeChild(child._node);
        child._parent = null;
        this._childRemoved(child, at);
    }

    override _collect(out: DisplayObject[]): void {
        out.push(this);
        for (const c of this._children) c._collect(out);
    }

    override measuredBounds(out = new Rectangle()): Rectangle {
        this._contentBounds(out);
        const r = new Rectangle(),
            m = new Matrix();
        for (const c of this._children) {
            if (!c._visible || c._maskOwner) continue;
            const s = c._scrollRect;
            if (s) r.copyFrom(s);
            else c.measuredBounds(r);
            if (!r.isEmpty()) out.union(c.getMatrix(m).transformRect(r, r));
        }
        return out;
    }

    override hitTest(stageX: number, stageY: number): DisplayObject | null {
        if (!this._visible || !this._insideClip(stageX, stageY)) return null;
        if (this._touchChildren) {
            for (let i = this._children.length - 1; i >= 0; i--) {
                const child = this._children[i]!;
                if (child._maskOwner) continue;
                const hit = child.hitTest(stageX, stageY);
                if (hit) return hit;
            }
        }
        return this._touchEnabled && this.hitTestPoint(stageX, stageY) ? this : null;
    }
}

/**
 * Handlers may change the tree while it is told, so the subtree is collected first, and each object is told only what is
 * still true when its turn comes.
 */
function moveToStage(root: DisplayObject, stage: Stage | null): void {
    const all: DisplayObject[] = [];
    root._collect(all);
    for (const o of all) o._stage = stage;
    for (const o of all) {
        if (o._stage && !o._onStage) {
            o._onStage = true;
            o._entered();
        } else if (!o._stage && o._onStage) {
            o._onStage = false;
            o._left();
        }
    }
}
