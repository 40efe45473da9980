import { frameLoop, resources, type SkinClass } from '#engine';
import { generateJSON, JSONParseClass } from '#core';

export const SKIN_ENDING = '.skml';

/** The skin of a file: a class for one that was compiled, else its markup; null when it can't be had. */
export async function fetchSkin(path: string): Promise<SkinClass | string | null> {
    if (generateJSON.paths[path]) return generateJSON.paths[path];
    const name = path.replace(/^.*\//, ''),
        key = resources.has(name) ? name : path;
    const text: string | null = await (key === name ? resources.load(name, 1) : resources.loadByUrl(path, 'skmlasync', 1));
    if (text === null) {
        // The next opening of the window may have better luck.
        resources.forgetMissing(key);
        return null;
    }
    // Of several callers, the first reads it.
    if (!generateJSON.paths[path]) {
        resources.destroy(key, true);
        if (!text.startsWith('{')) return text;
        try {
            JSONParseClass.Ins.parseContent(text);
        } catch (e) {
            console.warn(`${path}: ${e}`);
            return null;
        }
    }
    const skin = generateJSON.paths[path];
    await new Promise<void>(done => frameLoop.callLater(done));
    return skin ?? null;
}
