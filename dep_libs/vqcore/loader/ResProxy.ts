import { loadFile, loadSound, loadTexture, parseGrid, resources, type ResourceHost, type ResourceItem, type Sound, type Texture } from '#engine';
import { Ins } from '#core';

/** The way to every file that is read after the page's scripts. */
export class ResProxy {
    static get Ins(): ResProxy { return Ins(ResProxy); }

    loadText(host: ResourceHost, item: ResourceItem, _keep = false): Promise<string> {
        return host.read(item, 'text');
    }

    loadTextSaved(path: string): Promise<string> {
        return loadFile(resources.versionController?.getVirtualUrl(path) ?? path, 'text');
    }

    loadImage(host: ResourceHost, item: ResourceItem): Promise<Texture> {
        return loadTexture(host.addressOf(item), parseGrid(item.scale9grid));
    }

    loadSound(host: ResourceHost, item: ResourceItem): Promise<Sound> {
        return loadSound(host.addressOf(item));
    }

    /** Marks files that hosts with a store of their own shall keep. */
    cacheFile(..._names: string[]): void {}
}
