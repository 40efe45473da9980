import { Rectangle as PixiRectangle, CanvasSource, Texture as PixiTexture, type TextureSource } from '../display/pixi';
import { textureRecycler } from '../display/TextureRecycler';
import { newCanvas } from './fonts';

const spare: TextPicture[] = [];

/** A canvas and the texture that shows it. Pictures that are given back are used again. */
export class TextPicture {
    readonly texture: PixiTexture;
    private readonly canvas = newCanvas();
    // Drawn in main memory, since every drawing is copied to the graphics memory once.
    private readonly context = this.canvas.getContext('2d', { willReadFrequently: true })!;
    private readonly source = new CanvasSource({ resource: this.canvas, autoGarbageCollect: false }) as TextureSource;

    private constructor() {
        this.texture = new PixiTexture({ source: this.source, frame: new PixiRectangle(0, 0, 1, 1), orig: new PixiRectangle(), trim: new PixiRectangle(), dynamic: true });
    }

    static take(): TextPicture {
        const picture = spare.pop() ?? new TextPicture();
        textureRecycler.add(picture.source);
        return picture;
    }

    /** Frees the pixels; the caller shows the texture no more. */
    release(): void {
        textureRecycler.remove(this.source);
        this.source.unload();
        this.canvas.width = this.canvas.height = 1;
        if (spare.length < 100) spare.push(this);
        else this.texture.destroy(true);
    }

    /**
     * Draws what lies in a rectangle of the owner's points, each axis at its own scale. Whole pixels are kept, so that the
     * picture is as sharp as the screen.
     */
    draw(x: number, y: number, width: number, height: number, scaleX: number, scaleY: number, paint: (context: CanvasRenderingContext2D) => void): void {
        const fit = Math.min(1, 4096 / Math.max(width * scaleX, height * scaleY));
        scaleX *= fit;
        scaleY *= fit;
        const left = Math.floor(x * scaleX), top = Math.floor(y * scaleY), c = this.canvas;
        const w = Math.max(1, Math.ceil((x + width) * scaleX) - left), h = Math.max(1, Math.ceil((y + height) * scaleY) - top);
        // A little room to grow spares most changing numbers a new texture.
        if (c.width < w || c.height < h || c.width * c.height > 3 * w * h + 4096) {
            c.width = Math.ceil(w / 16) * 16;
            c.height = Math.ceil(h / 4) * 4;
        } else {
            this.context.setTransform(1, 0, 0, 1, 0, 0);
            this.context.clearRect(0, 0, c.width, c.height);
        }
        this.context.setTransform(scaleX, 0, 0, scaleY, -left, -top);
        paint(this.context);
        const t = this.texture;
        t.frame.width = w;
        t.frame.height = h;
        t.trim!.x = left / scaleX;
        t.trim!.y = top / scaleY;
        t.orig.width = t.trim!.width = w / scaleX;
        t.orig.height = t.trim!.height = h / scaleY;
        this.source.update();
        t.update();
    }
}
