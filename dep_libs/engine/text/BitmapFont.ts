import { SpriteSheet, type SheetFrame } from '../display/SpriteSheet';
import type { Texture } from '../display/Texture';

/** Letters cut from a picture. The texture of a letter is as wide as the room that it takes in a line. */
export class BitmapFont extends SpriteSheet {
    /** @param description the letters as `{"frames": {"0": {x, y, w, h, offX, offY, sourceW, sourceH}}}`, or lines of "char id=48 x= y= ..." */
    constructor(texture: Texture, description: string | { frames?: Record<string, SheetFrame> } | null) {
        super(texture);
        const glyphs = typeof description === 'string' ? readLines(description) : (description?.frames ?? {});
        for (const [letter, g] of Object.entries(glyphs))
            this.createTexture(letter, g.x, g.y, g.w, g.h, g.offX, g.offY, g.sourceW, g.sourceH);
    }
}

function readLines(text: string): Record<string, SheetFrame> {
    const glyphs: Record<string, SheetFrame> = {};
    let lineHeight = 0;
    for (const line of text.split('\n')) {
        const n: Record<string, number> = {};
        for (const [, key, value] of line.matchAll(/(\w+)=(-?\d+)/g)) n[key!] = Number(value);
        if (line.startsWith('common')) lineHeight = n.lineHeight ?? 0;
        if (!line.startsWith('char ') || !(n.id! >= 0 && n.id! <= 0x10ffff)) continue;
        const { x = 0, y = 0, width = 0, height = 0, xoffset = 0, yoffset = 0, xadvance = width } = n;
        glyphs[String.fromCodePoint(n.id!)] = {
            x,
            y,
            w: width,
            h: height,
            offX: xoffset,
            offY: yoffset,
            sourceW: xadvance,
            sourceH: Math.max(lineHeight, yoffset + height),
        };
    }
    return glyphs;
}
