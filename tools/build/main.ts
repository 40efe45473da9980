import { createHash } from 'node:crypto';
import { existsSync, readFileSync, statSync } from 'node:fs';
import { buildArt, standIns, type ResItem } from './art';
import { bundleForNode, bundleForPage } from './bundle';
import { picturesIn } from './data';
import { deliver, keysOf } from './deliver';
import { writeDoors } from './doors';
import { listFiles, writeIfChanged } from './files';
import { buildSkins, writeSkinTypes } from './skins';

/** Does a step only when one of its sources has changed since it last succeeded. */
async function whenChanged(step: string, sources: string[], run: () => Promise<void>): Promise<void> {
    const state = createHash('sha256');
    for (const path of sources.flatMap(s => (statSync(s).isFile() ? s : listFiles(s)))) {
        const { mtimeMs, size } = statSync(path);
        state.update(`${path} ${mtimeMs} ${size}\n`);
    }
    const note = `build/steps/${step}`, now = state.digest('hex');
    if (existsSync(note) && readFileSync(note, 'utf8') === now) return;
    await run();
    writeIfChanged(note, now);
}

/** Builds everything that runs into dist/, and the modules for Node into build/node. */
export default async function main(): Promise<void> {
    writeDoors();
    writeSkinTypes();
    await whenChanged('scripts', ['dep_libs', 'game', 'tools/build', 'package-lock.json'], async () => {
        await bundleForNode();
        await bundleForPage('build/page', true);
    });
    const script = (name: string) => readFileSync(`build/page/${name}.js`, 'utf8');
    const sources = ['game', 'dep_libs/vqcore'].flatMap(dir => listFiles(dir, /(?<!\.test)\.ts$/));
    const skins = buildSkins('dist');
    await deliver('dist', {
        core: script('vqencore.min'), main: script('main.min'), ext: script('main.min.ext'),
        items: [...await buildPictures(sources), ...skins.items], preload: skins.preload, sources,
    });
}

/** The drawn art, and a plain picture for each name that nobody has drawn. */
async function buildPictures(sources: string[]): Promise<ResItem[]> {
    const items = await buildArt('dist/resource'), drawn = new Set(items.flatMap(keysOf));
    const named = picturesIn([...sources, ...['resource/tables', 'resource/files', 'resource/skins', 'resource/skins_web'].flatMap(dir => listFiles(dir, /\.(json|skml)$/))]);
    return [...items, ...await standIns('dist/resource', named.filter(name => !drawn.has(name)))];
}
