/*
 * Keeps a drawing node in step with a texture, an optional size and an optional nine-grid. Without
 * a grid the node is a plain sprite, whose scale carries the object's own scale times the stretch
 * to the set size; with one it is a nine-slice sprite that takes the size directly. Changes of
 * texture or grid swap the node when its kind no longer fits. Pivot and clip are divided by the
 * stretch, since a sprite's node counts in texture points.
 */
import { Matrix, Rectangle } from '../base/geometry';
import { DisplayObject } from './DisplayObject';
import { Container, Matrix as PixiMatrix, NineSliceSprite, Sprite, Texture as PixiTexture } from './pixi';
import type { Texture } from './Texture';

/** Shows one texture, stretched to the size that is set; with a nine-grid the edges keep their size. */
export class Bitmap extends DisplayObject {
    _texture: Texture | null = null;
    _grid: Rectangle | null = null;
    _matrix: Matrix | null = null;

    constructor(texture: Texture | null = null) {
        super();
        if (texture) this._setTexture(texture);
    }

    override _createNode(): Container {
        // The base constructor calls this before the fields here have their values, so it must not
        // read them.
        return new Sprite(PixiTexture.EMPTY);
    }

    get texture(): Texture | null {
        return this._texture;
    }
    set texture(v: Texture | null) {
        this._setTexture(v ?? null);
    }

    /** Nine-grid of this picture; without one, the texture's own counts. */
    get scale9Grid(): Rectangle | null {
        return this._grid;
    }
    set scale9Grid(v: Rectangle | null) {
        this._grid = v ?? null;
        this._refit();
    }

    override get width(): number {
        return isNaN(this._width) ? (this._texture?.width ?? 0) : this._width;
    }
    override set width(v: number) {
        this._width = v;
        this._applyScale();
        this._applyPivot();
    }

    override get height(): number {
        return isNaN(this._height) ? (this._texture?.height ?? 0) : this._height;
    }
    override set height(v: number) {
        this._height = v;
        this._applyScale();
        this._applyPivot();
    }

    /** Position, scale, turn and flip in one; null goes back to the single properties. */
    set matrix(m: Matrix | null) {
        this._matrix = m;
        if (m) this._node.setFromMatrix(new PixiMatrix(m.a, m.b, m.c, m.d, m.tx, m.ty));
        else {
            // No single property holds skew, so what the matrix left there is cleared here.
            this._node.skew.set(0, 0);
            this._node.position.set(this._x, this._y);
            this._node.angle = this._rotation;
            this._applyScale();
            this._applyPivot();
        }
    }

    override getMatrix(out = new Matrix()): Matrix {
        return this._matrix ? out.copyFrom(this._matrix) : super.getMatrix(out);
    }

    _setTexture(v: Texture | null): void {
        if (this._texture === v) return;
        // With a width of 200 set, going from a texture 100 wide to one 50 wide changes the
        // stretch from 2 to 4.
        const resized = this._texture?.width !== v?.width || this._texture?.height !== v?.height;
        this._texture = v;
        const grid = this._grid ?? v?.scale9Grid;
        // A nine-slice node goes this way even when no grid is left, because the refit is what
        // puts a plain sprite back.
        if (grid || this._node instanceof NineSliceSprite) this._refit();
        else {
            (this._node as Sprite).texture = v?._pixi ?? PixiTexture.EMPTY;
            if (resized) {
                this._applyScale();
                this._applyPivot();
            }
        }
    }

    private _refit(): void {
        const t = this._texture,
            grid = t && (this._grid ?? t.scale9Grid);
        if (grid) {
            // For a texture 100 wide and a grid from 20 to 70, the left edge is 20 and the right
            // one 30.
            const edges = {
                leftWidth: grid.x,
                topHeight: grid.y,
                rightWidth: Math.max(0, t.width - grid.right),
                bottomHeight: Math.max(0, t.height - grid.bottom),
            };
            if (this._node instanceof NineSliceSprite) {
                this._node.texture = t._pixi;
                Object.assign(this._node, edges);
            } else this._replaceNode(new NineSliceSprite({ texture: t._pixi, ...edges }));
        } else if (this._node instanceof NineSliceSprite) this._replaceNode(new Sprite(t?._pixi ?? PixiTexture.EMPTY));
        this._applyScale();
        this._applyPivot();
    }

    /** How much the picture itself is stretched. */
    private _stretchX(): number {
        const w = this._texture?.width;
        // A texture of width 0 counts as unstretched, which avoids dividing by it; a set width of
        // 0 gives 0.
        return isNaN(this._width) || !w || this._node instanceof NineSliceSprite ? 1 : this._width / w;
    }

    private _stretchY(): number {
        const h = this._texture?.height;
        return isNaN(this._height) || !h || this._node instanceof NineSliceSprite ? 1 : this._height / h;
    }

    override _applyScale(): void {
        if (this._node instanceof NineSliceSprite) {
            this._node.width = this.width;
            this._node.height = this.height;
        }
        this._node.scale.set(this._scaleX * this._stretchX(), this._scaleY * this._stretchY());
    }

    override _applyPivot(): void {
        const s = this._scrollRect,
            fx = this._stretchX() || 1,
            fy = this._stretchY() || 1;
        // At a stretch of 2, anchor 50 becomes pivot 25, which the node's scale brings back to 50.
        // A stretch of 0 was replaced by 1 above, so the division stays finite.
        this._node.pivot.set((this._anchorX + (s ? s.x : 0)) / fx, (this._anchorY + (s ? s.y : 0)) / fy);
    }

    override _applyClip(): void {
        // The base must run first: it sets the rectangle afresh in own coordinates, so repeated
        // calls don't divide it twice.
        super._applyClip();
        const c = this._clip,
            fx = this._stretchX() || 1,
            fy = this._stretchY() || 1;
        c?.setTo(c.x / fx, c.y / fy, c.width / fx, c.height / fy);
    }

    override _contentBounds(out: Rectangle): Rectangle {
        return out.setTo(0, 0, this.width, this.height);
    }
}
