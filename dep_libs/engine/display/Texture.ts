import { Rectangle } from '../base/geometry';
import { Rectangle as PixiRectangle, Texture as PixiTexture, TextureSource, ImageSource, CanvasSource } from './pixi';
import { textureRecycler } from './TextureRecycler';

/** A picture or a part of one. Disposed while still shown, it draws nothing. */
export class Texture {
    /** Nine-grid: the rectangle that stretches. */
    scale9Grid: Rectangle | null = null;
    private disposed = false;

    constructor(
        readonly _pixi: PixiTexture,
        private readonly owns = true,
    ) {}

    /** From a decoded image or a canvas. */
    static from(resource: HTMLImageElement | ImageBitmap | HTMLCanvasElement): Texture {
        const isCanvas = typeof HTMLCanvasElement !== 'undefined' && resource instanceof HTMLCanvasElement;
        const source = isCanvas
            ? new CanvasSource({ resource, autoGarbageCollect: false })
            : new ImageSource({ resource, autoGarbageCollect: false });
        textureRecycler.add(source as TextureSource);
        return new Texture(new PixiTexture({ source: source as TextureSource }));
    }

    /** A texture without pixels, for hosts that draw nothing. */
    static blank(width: number, height: number): Texture {
        return new Texture(new PixiTexture({ source: new TextureSource({ width, height }) }));
    }

    /** Size of the whole picture, cut-off transparent edges included. */
    get width(): number {
        return this._pixi.orig.width;
    }

    get height(): number {
        return this._pixi.orig.height;
    }

    get isDisposed(): boolean {
        return this.disposed;
    }

    /** A part of this picture; with an offset and a source size when its transparent edges were cut off. */
    region(x: number, y: number, w: number, h: number, offX = 0, offY = 0, sourceW = w, sourceH = h): Texture {
        const trimmed = offX || offY || sourceW !== w || sourceH !== h;
        return this.cut(x, y, w, h, new PixiRectangle(0, 0, sourceW, sourceH), trimmed ? new PixiRectangle(offX, offY, w, h) : undefined);
    }

    /** A part of this picture, shown so much smaller than it was drawn. */
    part({ x, y, w, h }: { x: number; y: number; w: number; h: number }, finer = 1): Texture {
        return this.cut(x, y, w, h, new PixiRectangle(0, 0, w / finer, h / finer));
    }

    private cut(x: number, y: number, w: number, h: number, orig: PixiRectangle, trim?: PixiRectangle): Texture {
        const { source, frame: base } = this._pixi;
        const part = new PixiTexture({ source, frame: new PixiRectangle(base.x + x, base.y + y, w, h), orig, trim });
        // Pictures keep their size; by listening for a new one the part would live as long as its picture.
        source.off('resize', part.update, part);
        return new Texture(part, false);
    }

    /** Uploads the pixels again, after somebody else has drawn on its canvas. */
    refresh(): void {
        if (!this.disposed) this._pixi.source.update();
    }

    /** Frees the pixels; parts of another picture leave them to their owner. */
    dispose(): void {
        if (this.disposed) return;
        this.disposed = true;
        if (!this.owns) return;
        const { source } = this._pixi,
            { resource } = source;
        textureRecycler.remove(source);
        source.unload();
        // The source stays valid for objects that still show it, with one clear pixel instead of the picture.
        if (resource) source.resource = clearPixel() as typeof resource;
        if (typeof ImageBitmap !== 'undefined' && (resource as unknown) instanceof ImageBitmap) resource.close();
    }
}

let pixel: { width: number; height: number } | null = null;

function clearPixel(): object {
    if (pixel) return pixel;
    if (typeof document === 'undefined') return (pixel = { width: 1, height: 1 });
    const canvas = document.createElement('canvas');
    canvas.width = canvas.height = 1;
    return (pixel = canvas);
}
