import {
    compileSkin,
    findType,
    kitHooks,
    makeFont,
    makeSheet,
    resources,
    ResourceItem,
    type Maker,
    type ResourceHost,
    type ResourceProcessor,
    type SheetFrame,
    type SpriteSheet,
    type Texture,
} from '#engine';
import { JSONParseClass, RegPLIXSkin, ResProxy, Theme } from '#core';

const nothing = () => {};

/** The picture of a resource that is made of two files, as a resource of its own. */
function pictureOf(host: ResourceHost, item: ResourceItem): Promise<Texture> {
    const url = item.url2 ?? '';
    return ResProxy.Ins.loadImage(host, { name: url, url, type: ResourceItem.TYPE_IMAGE, root: item.root });
}

/** Waits for a description and its picture; when the description fails, the picture is freed. */
async function withPicture<T>(host: ResourceHost, item: ResourceItem, description: Promise<T>): Promise<[Texture, T]> {
    const picture = pictureOf(host, item);
    try {
        return await Promise.all([picture, description]);
    } catch (e) {
        picture.then(t => t.dispose(), nothing);
        throw e;
    }
}

export const ImageProcessor: ResourceProcessor<Texture> = {
    onLoadStart: (host, item) => ResProxy.Ins.loadImage(host, item),
    onRemoveStart: (host, item) => (host.get(item) as Texture | null)?.dispose(),
    getData: (host, item) => host.get(item),
};

export const TextProcessor: ResourceProcessor<string> = {
    onLoadStart: (host, item) => ResProxy.Ins.loadText(host, item),
    onRemoveStart: nothing,
};

export const SoundProcessor: ResourceProcessor = {
    onLoadStart: (host, item) => ResProxy.Ins.loadSound(host, item),
    onRemoveStart: nothing,
};

export const SheetProcessor2: ResourceProcessor<SpriteSheet> = {
    async onLoadStart(host, item) {
        const [picture, json] = await withPicture<{ frames?: Record<string, SheetFrame> }>(host, item, host.read(item, 'json'));
        return makeSheet(picture, json);
    },
    onRemoveStart: (host, item) => (host.get(item) as SpriteSheet | null)?.dispose(),
    getData: (host, item, _key, subkey) => (host.get(item) as SpriteSheet | null)?.getTexture(subkey) ?? null,
};

export const FontProcessor2: ResourceProcessor = {
    async onLoadStart(host, item) {
        const [picture, text] = await withPicture(host, item, host.read(item, 'text'));
        return makeFont(picture, text);
    },
    onRemoveStart: (host, item) => host.get(item)?.dispose(),
};

/** Puts a skin's text to use. Of one that was cut off no copy is kept: the next try fetches it anew. */
async function useSkin<T>(host: ResourceHost, item: ResourceItem, use: (text: string) => T): Promise<T> {
    const text = await ResProxy.Ins.loadText(host, item, true);
    try {
        return use(text);
    } catch (e) {
        ResProxy.Ins.setFileFlag(item.root + item.url, 0);
        throw e;
    }
}

/** The classes of a skin file are what counts; the resource itself only says that they are there. */
export const SKMLProcessor: ResourceProcessor<boolean> = {
    onLoadStart(host, item) {
        const file = item.url.replace(/^.*\//, '');
        return useSkin(host, resources.has(file) ? resources.getItem(file)! : item, text => {
            if (text[0] === '{') JSONParseClass.Ins.parseContent(text);
            else if (text) compileSkin(text, item.url);
            return true;
        });
    },
    onRemoveStart: nothing,
};

/** The text of a skin, left as it is. */
export const SKMLAsyncProcessor: ResourceProcessor<string> = {
    onLoadStart: (host, item) =>
        useSkin(host, item, text => {
            if (text.startsWith('{')) JSON.parse(text);
            return text;
        }),
    onRemoveStart: nothing,
};

/** A further resource configuration. */
export const ResCfgProcessor: ResourceProcessor<boolean> = {
    onLoadStart(_host, item) {
        ResProxy.Ins.cacheFile(item.url);
        return resources.loadConfig(item.root + item.url, item.root);
    },
    onRemoveStart: nothing,
};

/** Names the skins of component classes; a file that can't be read changes nothing. */
export const ThmProcessor: ResourceProcessor<boolean> = {
    async onLoadStart(_host, item) {
        const text = await ResProxy.Ins.loadTextSaved(item.root + item.url);
        if (kitHooks.theme instanceof Theme) return true;
        try {
            const { skins } = JSON.parse(text) as { skins?: Record<string, string> };
            for (const [component, skin] of Object.entries(skins ?? {})) {
                const type = findType(component);
                if (type) RegPLIXSkin(type as Maker, skin);
            }
        } catch {
            // The components keep the skins that they had.
        }
        return true;
    },
    onRemoveStart: nothing,
};

/** Has the resource manager load each type of the game's files this way. */
export function mapProcessors(): void {
    const processors: [string, ResourceProcessor][] = [
        [ResourceItem.TYPE_IMAGE, ImageProcessor],
        [ResourceItem.TYPE_TEXT, TextProcessor],
        [ResourceItem.TYPE_SOUND, SoundProcessor],
        [ResourceItem.TYPE_SHEET2, SheetProcessor2],
        [ResourceItem.TYPE_FONT2, FontProcessor2],
        [ResourceItem.TYPE_SKML, SKMLProcessor],
        [ResourceItem.TYPE_SKML_ASYNC, SKMLAsyncProcessor],
        [ResourceItem.TYPE_RES_CFG, ResCfgProcessor],
        [ResourceItem.TYPE_THM_CFG, ThmProcessor],
    ];
    for (const [type, processor] of processors) resources.setProcessor(type, processor);
}
