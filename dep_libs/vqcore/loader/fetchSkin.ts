import { frameLoop, resources, type SkinClass } from '#engine';
import { generateJSON, JSONParseClass } from '#core';

export const SKIN_ENDING = '.skml';

/** The skin of a file: a class for one that was compiled, else its markup; null when it can't be had. */
export async function fetchSkin(path: string): Promise<SkinClass | string | null> {
    if (generateJSON.paths[path]) return generateJSON.paths[path];
    const name = path.replace(/^.*\//, ''), key = resources.has(name) ? name : path;
    const text: string | null = await (key === name ? resources.load(name, 1) : resources.loadByUrl(path, 'skmlasync', 1));
    if (text === null) return null;
    let skin: SkinClass | string = text;
    if (text.startsWith('{')) {
        try {
            JSONParseClass.Ins.parseContent(text);
            await new Promise<void>(done => frameLoop.callLater(done));
            skin = generateJSON.paths[path] ?? text;
        } catch (e) {
            console.error(`${path}: ${e}`);
        }
    }
    resources.destroy(key, true);
    return skin;
}
