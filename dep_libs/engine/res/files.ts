import { Rectangle } from '../base/geometry';
import { SpriteSheet, type SheetFrame } from '../display/SpriteSheet';
import type { Texture } from '../display/Texture';
import { Event } from '../events/Event';
import { Sound } from '../sound/Sound';
import { BitmapFont } from '../text/BitmapFont';
import { HttpRequest } from './HttpRequest';
import { ImageLoader } from './ImageLoader';
import { ResourceError } from './ResourceError';

const PAGE = /^\s*<(!doctype html|html|head|meta|script)/i;

/** Networks that want a login send a page for every address. */
export function isPage(content: string | Uint8Array): boolean {
    return PAGE.test(typeof content === 'string' ? content : String.fromCharCode(...content.subarray(0, 20)));
}

/** The content of an address. Fails with a `ResourceError`, like all that load here. */
export function loadFile(url: string, type: 'text'): Promise<string>;
export function loadFile(url: string, type: 'bytes'): Promise<Uint8Array<ArrayBuffer>>;
export function loadFile(url: string, type: 'text' | 'bytes'): Promise<unknown> {
    const request = new HttpRequest();
    request.responseType = type;
    request.open(url);
    return new Promise((done, fail) => {
        request.addEventListener(Event.COMPLETE, () =>
            isPage(request.response) ? fail(ResourceError.of(request)) : done(request.response),
        );
        request.addEventListener(Event.IO_ERROR, () => fail(ResourceError.of(request)));
        request.send();
    });
}

export function loadTexture(url: string, grid?: Rectangle | null): Promise<Texture> {
    const loader = new ImageLoader();
    return new Promise((done, fail) => {
        loader.addEventListener(Event.COMPLETE, () => {
            const texture = loader.texture!;
            texture.scale9Grid = grid ?? null;
            done(texture);
        });
        loader.addEventListener(Event.IO_ERROR, () => fail(new ResourceError(ResourceError.LOAD_FAILED, url, loader.status)));
        loader.load(url);
    });
}

/** A sound that the host can't play is a silent one. */
export async function loadSound(url: string): Promise<Sound> {
    const file = await loadFile(url, 'bytes');
    try {
        return await Sound.decode(file);
    } catch {
        return new Sound(null, 1);
    }
}

/** Four whole numbers with commas as a rectangle; null when they are none. */
export function parseGrid(text: string | undefined | null): Rectangle | null {
    const n = text ? text.split(',').map(v => parseInt(v, 10)) : [];
    return n.length === 4 && !n.some(isNaN) ? new Rectangle(n[0], n[1], n[2], n[3]) : null;
}

/** Cuts a picture into the named parts that its description lists. */
export function makeSheet(texture: Texture, json: { frames?: Record<string, SheetFrame> }): SpriteSheet {
    const sheet = new SpriteSheet(texture);
    for (const [name, f] of Object.entries(json.frames ?? {})) {
        sheet.createTexture(name, f.x, f.y, f.w, f.h, f.offX, f.offY, f.sourceW, f.sourceH).scale9Grid = parseGrid(f.scale9grid);
    }
    return sheet;
}

/** Builds a bitmap font from its picture and its description, JSON or the usual lines of text. */
export function makeFont(texture: Texture, text: string): BitmapFont {
    let description = text;
    try {
        description = JSON.parse(text);
    } catch {
        // The text itself is the description.
    }
    return new BitmapFont(texture, description);
}
