/*
 * Decides for each request whether a file comes straight from the network or by way of a local
 * copy, and leaves reading and storing to one controller chosen for the host. VerControler turns a
 * path into a position, a name in the store and an address to fetch; checking, reading, writing
 * and flagging must share that name. Kept texts, pictures and sounds try the copy first and are
 * fetched and stored otherwise. Marks and the settings in gLoaderCfg are read at each request, so
 * a mark has to be set before the resource is asked for.
 */
import { parseGrid, resources, type ResourceHost, type ResourceItem, type Sound, type Texture } from '#engine';
import { FILE_POS, gLoaderCfg, Ins, MiGameRes, MiniGameRes, ResBase, VerControler, type OnProgress, type ReadAs } from '#core';

/** The way to every file that is read after the page's scripts. The host decides whether copies of them are kept. */
export class ResProxy {
    static get Ins(): ResProxy {
        return Ins(ResProxy);
    }

    private readonly resCtrl = makeController();
    /** Resources and groups whose files are kept. */
    private readonly _needCache = new Set<string>();

    getResCtrl(): ResBase {
        return this.resCtrl;
    }

    // Texts

    /** @param keep even a text that nobody marked may come from a local copy */
    loadText(_host: ResourceHost, item: ResourceItem, keep = false): Promise<string> {
        const path = item.root + item.url,
            position = VerControler.Ins.getFilePos(path);
        // Local files take the copy path even with nocache set. Others need nocache off and then
        // keep or a mark: an unmarked remote text, with forcecache and keep off, goes to the
        // network.
        if (position === FILE_POS.local || (!gLoaderCfg.nocache && (keep || (position !== FILE_POS.url && this.needCache(item, position)))))
            return this.loadTextSaved(path, position);
        return this.resCtrl.requestFor(VerControler.Ins.getVirtualUrlByPos(path, position), 'text');
    }

    /** The local copy, or the file itself, of which a copy is then kept. */
    async loadTextSaved(path: string, position = FILE_POS.any): Promise<string> {
        position ||= VerControler.Ins.getFilePos(path);
        const name = VerControler.Ins.getRelDUrl(path, position),
            copy = (await this.resCtrl.accessFileAsync(name, position)) ? await this.resCtrl.read(name, position) : null;
        // Only null means that there is no copy; an empty text would be returned as it is.
        if (copy !== null) return copy;
        const text: string = await this.resCtrl.requestFor(VerControler.Ins.getFullUrlByPos(name, position), 'text');
        // Reached only with a whole text, as requestFor throws otherwise. The write isn't waited
        // for, so the caller gets the text even if storing it fails.
        this.resCtrl.write(name, text, position);
        return text;
    }

    // Pictures and sounds

    loadImage(_host: ResourceHost, item: ResourceItem): Promise<Texture> {
        const grid = parseGrid(item.scale9grid);
        // With downImg off, only pictures at a local position go through the store; sounds don't
        // depend on that setting.
        return this.loadMedia(item, !!gLoaderCfg.downImg, (path, position) => this.resCtrl.loadImage(path, grid, position));
    }

    loadSound(_host: ResourceHost, item: ResourceItem): Promise<Sound> {
        return this.loadMedia(item, true, (path, position) => this.resCtrl.loadSound(path, position));
    }

    private async loadMedia<T>(item: ResourceItem, mayKeep: boolean, load: (path: string, position: FILE_POS) => Promise<T>): Promise<T> {
        const versions = VerControler.Ins,
            path = item.root + item.url,
            position = versions.getFilePos(path);
        const isKept =
            position === FILE_POS.local || (position !== FILE_POS.url && !gLoaderCfg.nocache && mayKeep && this.needCache(item, position));
        // The position url tells the controller to use the address unchanged, without a root
        // folder before it.
        if (!isKept) return load(versions.getVirtualUrlByPos(path, position), FILE_POS.url);
        const name = versions.getRelDUrl(path, position);
        const kept = await this.fromCopy(name, position, load);
        if (kept) return kept;
        const url = versions.getFullUrlByPos(name, position);
        let copy: string;
        try {
            copy = await this.resCtrl.download(url, name, position);
            // The check in fromCopy may have left a 0 for this name, and download itself sets no
            // flag. Without this line the new copy would be taken for missing and fetched again.
            this.resCtrl.setFileFlag(name, 1, position);
        } catch {
            this.resCtrl.setFileFlag(name, 0, position);
            // A refused download isn't the end: the file is loaded from its address instead. In a
            // browser, where ResBase rejects each download, kept files take this way.
            copy = url;
        }
        return load(copy, FILE_POS.url);
    }

    /** Null without a local copy that can be used: one may have been cut off. */
    private async fromCopy<T>(name: string, position: FILE_POS, load: (path: string, position: FILE_POS) => Promise<T>): Promise<T | null> {
        if (!(await this.resCtrl.accessFileAsync(name, position))) return null;
        // A broken copy counts as none, so loadMedia downloads the file again to the same name.
        return load(name, position).catch(() => null);
    }

    /** A picture by its path, for the loader's own view. */
    async loadImagePre(path: string): Promise<Texture> {
        const versions = VerControler.Ins,
            position = versions.getFilePos(path),
            name = versions.getRelDUrl(path, position),
            load = (from: string, at: FILE_POS) => this.resCtrl.loadImage(from, null, at);
        // Uses a copy if there is one but makes none: a picture that isn't in the store is loaded
        // from its address.
        return (await this.fromCopy(name, position, load)) ?? load(versions.getFullUrlByPos(name, position), FILE_POS.url);
    }

    // Code

    /** Text or bytes of a script; true from a host that runs its code itself. */
    loadCode(
        _host: ResourceHost,
        item: ResourceItem,
        as: ReadAs,
        onProgress: OnProgress = null,
        context?: unknown,
    ): Promise<string | Uint8Array<ArrayBuffer> | true> {
        const path = item.root + item.url,
            position = item.root ? VerControler.Ins.getFilePos(path) : FILE_POS.code;
        return this.resCtrl.requestCode(VerControler.Ins.getVirtualUrlByPos(path, position), as, onProgress, context);
    }

    unZipResToRoot(path: string, localPath: string, onProgress: (ratio: number) => void): Promise<true> {
        return this.resCtrl.unZipResToRoot(VerControler.Ins.getVirtualUrl(path), localPath, onProgress);
    }

    // What is kept

    /** Marks resources whose files a host with a store of its own shall keep. */
    cacheFile(...names: string[]): void {
        if (!gLoaderCfg.nocache) for (const name of names) this._needCache.add(name);
    }

    cacheGroup(...groups: string[]): void {
        if (gLoaderCfg.nocache) return;
        for (const group of groups) {
            // A group that isn't known yet is passed over without a mark, so a later call can
            // still take it in.
            if (this._needCache.has(group) || !resources.hasGroup(group)) continue;
            this._needCache.add(group);
            for (const { name } of resources.getGroup(group)) this._needCache.add(name);
        }
    }

    needCache(item: ResourceItem, position: FILE_POS): boolean {
        return !!gLoaderCfg.forcecache || position === FILE_POS.local || this._needCache.has(item.name);
    }

    setFileFlag(path: string, flag: 0 | 1): void {
        const position = VerControler.Ins.getFilePos(path);
        // Goes through the same name as loadMedia does, so that the flag lands on the key that the
        // checks read.
        this.resCtrl.setFileFlag(VerControler.Ins.getRelDUrl(path, position), flag, position);
    }

    setRootDir(version: string, folder: string): void {
        this.resCtrl.setRootDir(version, folder);
    }

    resetBaseDir(version: string, folder: string): string {
        return this.resCtrl.resetBaseDir(version, folder);
    }

    clearCache(manifest?: Record<string, unknown>): void {
        this.resCtrl.clearCache(manifest);
    }
}

/**
 * Runs while a ResProxy is constructed, so the host settings must be in place by then; changing
 * them later doesn't swap the controller. The first match wins: with iswxgame set, the global wx
 * is used even if miniSDK is given. A mini-game host that matches nothing and brings no SDK gets
 * the plain network controller.
 */
function makeController(): ResBase {
    const { isminigame, iswxgame, isqqgame, olysubcode, isxiaomigame, miniSDK } = gLoaderCfg,
        host = globalThis as { wx?: any; qq?: any; qg?: any };
    if (!isminigame) return new ResBase();
    if (iswxgame) return new MiniGameRes(host.wx);
    if (isqqgame) return new MiniGameRes(host.qq);
    if (olysubcode || isxiaomigame) return new MiGameRes(miniSDK ?? host.qg);
    return miniSDK ? new MiniGameRes(miniSDK) : new ResBase();
}
