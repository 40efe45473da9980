import type { Texture } from './Texture';

/** Place of a part in the picture; with an offset and the whole size where its transparent edges were cut off. */
export interface SheetFrame {
    x: number;
    y: number;
    w: number;
    h: number;
    offX?: number;
    offY?: number;
    sourceW?: number;
    sourceH?: number;
    scale9grid?: string;
}

/** Named parts of one picture, each cut once. */
export class SpriteSheet {
    private parts = new Map<string, Texture>();

    constructor(readonly texture: Texture) {}

    createTexture(name: string, x: number, y: number, w: number, h: number, offX = 0, offY = 0, sourceW = w, sourceH = h): Texture {
        const part = this.texture.region(x, y, w, h, offX, offY, sourceW, sourceH);
        this.parts.set(name, part);
        return part;
    }

    getTexture(name: string): Texture | null {
        return this.parts.get(name) ?? null;
    }

    get names(): string[] {
        return [...this.parts.keys()];
    }

    dispose(): void {
        this.texture.dispose();
        this.parts.clear();
    }
}
