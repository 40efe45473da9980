import { Matrix, Rectangle } from '../base/geometry';
import type { DisplayObject } from './DisplayObject';
import { Matrix as PixiMatrix, RenderTexture as PixiRenderTexture, type Renderer } from './pixi';
import { Texture } from './Texture';

/** The renderer of the page, none on hosts that draw nothing; `prepare` runs before an object is drawn and brings its texts up to date. */
export const drawing: { renderer: Renderer | null; prepare: (root: DisplayObject) => void } = { renderer: null, prepare: () => {} };

const redraws = new Map<RenderTexture, () => void>();

/** A texture into which any display object can be drawn, shown or not. */
export class RenderTexture extends Texture {
    constructor(width = 1, height = 1) {
        super(PixiRenderTexture.create({ width: Math.max(1, width), height: Math.max(1, height) }));
    }

    /** Draws the part of an object inside a rectangle of its own coordinates; without one, all of it. A hidden object draws nothing. */
    drawToTexture(object: DisplayObject, clip: Rectangle = object.measuredBounds(), scale = 1): boolean {
        const w = Math.ceil(clip.width * scale),
            h = Math.ceil(clip.height * scale);
        if (w <= 0 || h <= 0) return false;
        const target = this._pixi as PixiRenderTexture;
        target.resize(w, h);
        if (!drawing.renderer) return true;
        drawing.prepare(object);
        const transform = new Matrix(scale, 0, 0, scale, -clip.x * scale, -clip.y * scale);
        const node = object._node,
            wasGroup = node.isRenderGroup;
        drawing.renderer.render({
            container: node,
            target,
            clear: true,
            clearColor: [0, 0, 0, 0],
            transform: new PixiMatrix(transform.a, transform.b, transform.c, transform.d, transform.tx, transform.ty),
        });
        if (!wasGroup) node.disableRenderGroup();
        return true;
    }

    /** Its pixels exist only in graphics memory, so a texture that is kept must say how to draw it again. */
    redrawWhenLost(draw: () => void): void {
        redraws.set(this, draw);
    }

    /** The graphics context is back after a loss. */
    static _redrawAll(): void {
        for (const draw of redraws.values()) draw();
    }

    override dispose(): void {
        redraws.delete(this);
        super.dispose();
    }

    /** The picture as a PNG data address; empty without a renderer. */
    async toDataURL(): Promise<string> {
        return drawing.renderer ? drawing.renderer.extract.base64({ target: this._pixi, format: 'png' }) : '';
    }

    /** Hands the picture to the player as a file. */
    async saveToFile(name: string): Promise<void> {
        const link = document.createElement('a');
        link.href = await this.toDataURL();
        link.download = name;
        link.click();
    }
}
