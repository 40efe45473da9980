import {
    Event,
    HttpRequest,
    loadFile,
    LoadProgressEvent,
    loadSound,
    loadTexture,
    ResourceError,
    ResourceEvent,
    resources,
    setTimeout,
    type Rectangle,
    type Sound,
    type Texture,
} from '#engine';
import type { FILE_POS } from '#core';

export type ReadAs = 'text' | 'bytes';
export type OnProgress = ((e: LoadProgressEvent) => void) | null;

const RETRY_DT = 2000;

/** Gets files the way that a browser does: from the network, without copies of its own. */
export class ResBase {
    /** A path up to its last slash, and what stands behind that. */
    dirname(path: string): string {
        return path.slice(0, Math.max(0, path.lastIndexOf('/')));
    }

    filename(path: string): string {
        return path.slice(path.lastIndexOf('/') + 1);
    }

    /** An empty text is no answer, nor is a map or skin that was cut off on its way. Other texts may begin with a tag and end without. */
    async requestFor(url: string, as: ReadAs): Promise<any> {
        const content: unknown = await loadFile(url, as as 'text');
        if (typeof content !== 'string') return content;
        const text = content.trim(),
            isCut = /\.(skml|tmx)\b/.test(url) && text.startsWith('<') && !text.endsWith('>');
        if (!text || isCut) throw new Error(`${url} brings no whole text`);
        return content;
    }

    /** Code is asked for until it comes. */
    requestCode(url: string, as: ReadAs, onProgress: OnProgress = null, context?: unknown): Promise<any> {
        return new Promise(done => {
            const ask = () => {
                const request = new HttpRequest();
                request.responseType = as;
                if (onProgress) request.addEventListener(Event.PROGRESS, onProgress, context);
                request.addEventListener(Event.COMPLETE, () => done(request.response));
                request.addEventListener(Event.IO_ERROR, () => {
                    resources.dispatchEvent(new ResourceEvent(ResourceEvent.ITEM_RETRY));
                    setTimeout(ask, null, RETRY_DT);
                });
                request.open(url);
                request.send();
            };
            ask();
        });
    }

    loadImage(url: string, grid: Rectangle | null, _position: FILE_POS): Promise<Texture> {
        return loadTexture(url, grid);
    }

    loadSound(url: string, _position: FILE_POS): Promise<Sound> {
        return loadSound(url);
    }

    // The local store, which a browser lacks.

    setRootDir(_version: string, _folder: string): void {}

    resetBaseDir(version: string, folder: string): string {
        return `${folder}/${version}`;
    }

    /** Drops the copies that the manifest doesn't list, or those that are too many. */
    clearCache(_manifest?: Record<string, unknown>): void {}

    /** Notes that a file is there (1) or missing (0). */
    setFileFlag(_path: string, _flag: 0 | 1, _position: FILE_POS): void {}

    accessFile(_path: string, _position: FILE_POS): boolean {
        return false;
    }

    accessFileAsync(_path: string, _position: FILE_POS): Promise<boolean> {
        return Promise.resolve(false);
    }

    write(_path: string, _text: string, _position: FILE_POS, _encoding = 'utf-8'): void {}

    /** Null for a copy that can't be read. */
    read(_path: string, _position: FILE_POS, _encoding = 'utf-8'): Promise<string | null> {
        return Promise.resolve(null);
    }

    /** Returns the local path. */
    download(url: string, _path: string, _position: FILE_POS): Promise<string> {
        return Promise.reject(new ResourceError(ResourceError.LOAD_FAILED, url));
    }

    /** Fetches an archive and unpacks it into the store. */
    unZipResToRoot(_url: string, _path: string, onProgress: (ratio: number) => void): Promise<true> {
        onProgress(1);
        return Promise.resolve(true);
    }
}
