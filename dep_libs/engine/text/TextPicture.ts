import {
    extensions,
    ExtensionType,
    Rectangle as PixiRectangle,
    Texture as PixiTexture,
    TextureSource,
    type GLTextureUploader,
} from '../display/pixi';
import { textureRecycler } from '../display/TextureRecycler';
import { newCanvas } from './fonts';

type Paint = (context: CanvasRenderingContext2D) => void;

/** Pixels of the longest side of a texture that every device takes. */
export const MAX_TEXT_PIXELS = 4096;

const spare: TextPicture[] = [];

/**
 * A texture that is painted whenever the graphics memory asks for it: at first, after a change, and when it had been freed
 * meanwhile. All are painted on one canvas, which costs a tenth of a canvas for each.
 */
export class TextPicture {
    readonly texture: PixiTexture;
    /** Pixels; read by the drawing library as the size of a picture. */
    width = 1;
    height = 1;

    private readonly source = new TextureSource<TextPicture>({ resource: this, autoGarbageCollect: false });
    private paint: Paint = () => {};

    private constructor() {
        this.source.uploadMethodId = 'text';
        this.texture = new PixiTexture({ source: this.source, orig: new PixiRectangle(), trim: new PixiRectangle(), dynamic: true });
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
        this.paint = () => {};
        spare.push(this);
    }

    /**
     * Shows what is painted in a rectangle of the owner's points, each axis at its own scale. Whole pixels are kept, so that
     * the picture is as sharp as the screen.
     */
    draw(x: number, y: number, width: number, height: number, scaleX: number, scaleY: number, paint: Paint): void {
        const fit = Math.min(1, MAX_TEXT_PIXELS / Math.max(width * scaleX, height * scaleY));
        scaleX *= fit;
        scaleY *= fit;
        const left = Math.floor(x * scaleX),
            top = Math.floor(y * scaleY),
            { orig, trim } = this.texture;
        this.width = Math.max(1, Math.ceil((x + width) * scaleX) - left);
        this.height = Math.max(1, Math.ceil((y + height) * scaleY) - top);
        this.paint = context => {
            context.setTransform(scaleX, 0, 0, scaleY, -left, -top);
            paint(context);
        };
        orig.width = trim!.width = this.width / scaleX;
        orig.height = trim!.height = this.height / scaleY;
        trim!.x = left / scaleX;
        trim!.y = top / scaleY;
        this.source.update();
        this.texture.update();
    }

    /** Paints into the upper left of a canvas that holds it. */
    _paint(): CanvasRenderingContext2D {
        const large = this.width > 1024 || this.height > 256,
            context = large ? newContext(this.width, this.height) : (common ??= newContext(1024, 256));
        context.setTransform(1, 0, 0, 1, 0, 0);
        if (!large) context.clearRect(0, 0, this.width, this.height);
        this.paint(context);
        return context;
    }
}

let common: CanvasRenderingContext2D | null = null;

function newContext(width: number, height: number): CanvasRenderingContext2D {
    const canvas = newCanvas();
    canvas.width = width;
    canvas.height = height;
    // In main memory, since every picture is copied to the graphics memory once.
    return canvas.getContext('2d', { willReadFrequently: true })!;
}

const uploader: GLTextureUploader & { extension: object } = {
    extension: { type: ExtensionType.TextureUploaderWebGL, name: 'text' },
    id: 'text',
    upload(source, texture, gl, version) {
        const { width, height } = source.resource as TextPicture,
            context = (source.resource as TextPicture)._paint();
        if (version === 2) {
            (gl as WebGL2RenderingContext).texImage2D(
                texture.target,
                0,
                texture.internalFormat,
                width,
                height,
                0,
                texture.format,
                texture.type,
                context.canvas,
            );
        } else
            gl.texImage2D(
                texture.target,
                0,
                texture.internalFormat,
                texture.format,
                texture.type,
                context.getImageData(0, 0, width, height),
            );
        texture.width = width;
        texture.height = height;
    },
};

extensions.add(uploader);
