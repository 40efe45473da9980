/*
 * Maps each resource type to the functions that load it, free it and look up its subkeys. The host
 * supplies addresses, file contents and the loaded data; the functions in `files` turn these into
 * engine objects. Types made of two files load both at once through `both` and are built when the
 * two have arrived.
 */
import type { SpriteSheet } from '../display/SpriteSheet';
import type { Texture } from '../display/Texture';
import type { Sound } from '../sound/Sound';
import { loadSound, loadTexture, makeFont, makeSheet, parseGrid } from './files';
import type { ResourceHost, ResourceItem, ResourceProcessor } from './ResourceItem';

const nothing = () => {};
/**
 * Null both while the sheet is not loaded and when it lacks the part.
 */
const part = (host: ResourceHost, item: ResourceItem, _key: string, subkey: string) => host.get(item)?.getTexture(subkey) ?? null;

/** How the manager loads each type until the program puts processors of its own in their place. */
export const standardProcessors: Record<string, ResourceProcessor> = {
    image: {
        onLoadStart: (host, item) => loadTexture(host.addressOf(item), parseGrid(item.scale9grid)),
        onRemoveStart: (host, item) => (host.get(item) as Texture | null)?.dispose(),
        // Its subkeys are second names.
        getData: (host, item) => host.get(item),
    },
    text: { onLoadStart: (host, item) => host.read(item, 'text'), onRemoveStart: nothing },
    json: {
        onLoadStart: (host, item) => host.read(item, 'json'),
        onRemoveStart: nothing,
        // Only null and undefined become null: for `{"a": 0}` the subkey `a` gives 0.
        getData: (host, item, _key, subkey) => host.get(item)?.[subkey] ?? null,
    },
    bin: { onLoadStart: (host, item) => host.read(item, 'bin'), onRemoveStart: nothing },
    sound: {
        // A file that can't be decoded still gives a silent sound, so this fails only when the
        // file itself doesn't load.
        onLoadStart: (host, item) => loadSound(host.addressOf(item)),
        onRemoveStart: (host, item) => (host.get(item) as Sound | null)?.dispose(),
    },
    sheet2: {
        onLoadStart: async (host, item) => {
            const [json, texture] = await both(host.read(item, 'json'), loadTexture(host.addressOf(item, item.url2)));
            return makeSheet(texture, json);
        },
        onRemoveStart: (host, item) => (host.get(item) as SpriteSheet | null)?.dispose(),
        getData: part,
    },
    font2: {
        onLoadStart: async (host, item) => {
            // Read as plain text because `makeFont` accepts JSON and lines alike.
            const [text, texture] = await both(host.read(item, 'text'), loadTexture(host.addressOf(item, item.url2)));
            return makeFont(texture, text);
        },
        onRemoveStart: (host, item) => host.get(item)?.dispose(),
        getData: part,
    },
};

/** Waits for a description and its picture; when the description fails, the picture is freed. */
async function both<T>(description: Promise<T>, picture: Promise<Texture>): Promise<[T, Texture]> {
    try {
        // Without `await` a failure would leave the function past the `catch`.
        return await Promise.all([description, picture]);
    } catch (e) {
        // The picture may still be on its way, so it is freed on arrival. `nothing` takes its own
        // failure, which would otherwise be an unhandled rejection.
        picture.then(t => t.dispose(), nothing);
        throw e;
    }
}
