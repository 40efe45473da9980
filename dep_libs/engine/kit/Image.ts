import type { Rectangle } from '../base/geometry';
import { Bitmap } from '../display/Bitmap';
import type { DisplayObject } from '../display/DisplayObject';
import { DisplayObjectContainer } from '../display/DisplayObjectContainer';
import type { Container } from '../display/pixi';
import { Texture } from '../display/Texture';
import { Event } from '../events/Event';
import { kitHooks } from './kitHooks';
import { uiElement } from './UIElement';
import { Step } from './Validator';

/** Shows the picture of a resource key. Effects may be put on it as children. */
export class Image extends uiElement(DisplayObjectContainer) {
    _source: string | Texture | null = '';
    _sourceDue = false;
    private picture = new Bitmap();

    constructor(source: string | Texture = '') {
        super();
        this._touchEnabled = true;
        this._node.addChild(this.picture._node);
        this._ownNodes = 1;
        if (source) this.source = source;
    }

    /** A resource key, a texture, or "" for nothing. */
    get source(): string | Texture | null {
        return this._source;
    }
    set source(v: string | Texture | null) {
        v ??= '';
        if (v === this._source) return;
        if (this._onStage) this.unlock();
        this._source = v;
        this._sourceDue = true;
        if (this._onStage) {
            this.lock();
            this.load();
        } else this._mark(Step.props);
    }

    /** The picture shown; none while it is on its way. */
    get texture(): Texture | null {
        return this.picture.texture;
    }

    /** The rectangle that stretches; without one, the picture's own counts. */
    get scale9Grid(): Rectangle | null {
        return this.picture.scale9Grid;
    }
    set scale9Grid(v: Rectangle | null) {
        this.picture.scale9Grid = v;
    }

    /** The picture itself masks by its transparency, which a node around it would not. */
    override _masks(owner: DisplayObject | null): Container {
        super._masks(owner);
        return this.picture._masks(owner);
    }

    private lock(): void {
        if (typeof this._source === 'string' && this._source) kitHooks.imageLocks?.lock(this._source);
    }

    private unlock(): boolean {
        return typeof this._source === 'string' && !!this._source && !!kitHooks.imageLocks?.unlock(this._source);
    }

    private load(): void {
        this._sourceDue = false;
        const asked = this._source;
        if (!asked || typeof asked !== 'string') return this.show(asked as Texture | null);
        let answered = false;
        kitHooks.assets?.getAsset(
            asked,
            value => {
                if (asked !== this._source) return;
                answered = true;
                this.show(value instanceof Texture ? value : null);
            },
            this,
            () => asked === this._source,
        );
        // A row that is used again must not keep the picture of its last data.
        if (!answered) this.show(null);
    }

    private show(texture: Texture | null): void {
        if (texture !== this.picture.texture) {
            this.picture.texture = texture;
            this.invalidateSize();
        }
        if (texture) this.dispatchEventWith(Event.COMPLETE);
    }

    override commitProperties(): void {
        super.commitProperties();
        if (this._sourceDue) this.load();
    }

    override _measure(): void {
        this._contentW = this.picture.texture?.width ?? 0;
        this._contentH = this.picture.texture?.height ?? 0;
    }

    override _arrange(width: number, height: number): void {
        this.picture.width = width;
        this.picture.height = height;
    }

    override _entered(): void {
        this.lock();
        if (this._sourceDue) this.load();
        super._entered();
    }

    override _left(): void {
        // The resource may be gone when the image comes back.
        if (this.unlock()) this._sourceDue = true;
        super._left();
    }
}
