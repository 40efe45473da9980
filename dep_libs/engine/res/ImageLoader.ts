import { Event } from '../events/Event';
import { EventDispatcher } from '../events/EventDispatcher';
import { Texture } from '../display/Texture';
import { HttpRequest } from './HttpRequest';
import { pictureSize } from './pictureSize';

/** A small file can hold a picture that fills the memory. */
const MOST_PIXELS = 2048 * 2048;

/**
 * Loads a picture as a texture; the pixels may be drawn whatever host they come from, as requests carry no identity.
 * It ends with "complete" or "ioError". A reply to a request that was dropped meanwhile changes nothing.
 */
export class ImageLoader extends EventDispatcher {
    texture: Texture | null = null;
    /** Status of the last reply; 0 when the network gave none. */
    status = 0;

    private request: HttpRequest | null = null;

    load(url: string): void {
        this.cancel();
        const request = (this.request = new HttpRequest());
        request.responseType = 'blob';
        request.open(url);
        request.addEventListener(Event.COMPLETE, () => void this.onArrived(request));
        request.addEventListener(Event.IO_ERROR, () => this.onFailed(request));
        request.send();
    }

    cancel(): void {
        this.request?.abort();
        this.request = null;
    }

    private async onArrived(request: HttpRequest): Promise<void> {
        let texture: Texture | null = null;
        try {
            texture = await decode(request.response as Blob, isFromElsewhere(request.url));
        } catch {
            return this.onFailed(request);
        }
        if (this.isLate(request, 'onArrived')) return texture.dispose();
        this.request = null;
        this.status = request.status;
        this.texture = texture;
        this.dispatchEventWith(Event.COMPLETE);
    }

    private onFailed(request: HttpRequest): void {
        if (this.isLate(request, 'onFailed')) return;
        this.request = null;
        this.status = request.status;
        this.dispatchEventWith(Event.IO_ERROR, false, request.url);
    }

    private isLate(request: HttpRequest, handler: string): boolean {
        if (this.request === request) return false;
        console.error(`ImageLoader.${handler}: ${request.url} is no longer wanted`);
        return true;
    }
}

/** Players choose what is shown from other hosts. */
const isFromElsewhere = (url: string) => !!globalThis.location && new URL(url, location.href).origin !== location.origin;

/** The picture in a downloaded file. Hosts without pictures read its size alone. */
async function decode(file: Blob, isLimited: boolean): Promise<Texture> {
    const cannotDecode = typeof Image === 'undefined';
    if (cannotDecode || isLimited) {
        const size = pictureSize(new Uint8Array(await file.arrayBuffer()));
        if (!size || size.width * size.height > MOST_PIXELS) throw new Error('not a picture that can be shown');
        if (cannotDecode) return Texture.blank(size.width, size.height);
    }
    // Decoded beside the page's own work; an image would be decoded once more, in the middle of a frame, whenever it goes to the graphics memory.
    if (typeof createImageBitmap === 'function') return Texture.from(await createImageBitmap(file));
    const image = new Image(),
        url = URL.createObjectURL(file);
    image.src = url;
    try {
        await image.decode();
        return Texture.from(image);
    } finally {
        URL.revokeObjectURL(url);
    }
}
