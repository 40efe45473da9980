import { createHash } from 'node:crypto';
import { existsSync, readFileSync, statSync } from 'node:fs';
import { buildGallery } from '../gallery/build';
import { buildArt, standIns, type ResItem } from './art';
import { bundleForNode, bundleForPage, SCRIPTS, type Script } from './bundle';
import { picturesIn } from './data';
import { deliver, keysOf, type Delivery } from './deliver';
import { checkPlaces } from './doors';
import { listFiles, stateOf, writeIfChanged } from './files';
import { buildSkins, writeSkinTypes } from './skins';

/** Does a step only when its sources have changed since it last succeeded, or its output is gone; else answers what it answered then. */
async function whenChanged<T>(step: string, sources: string[], output: string, run: () => Promise<T>): Promise<T> {
    const state = createHash('sha256');
    for (const path of sources.flatMap(s => (statSync(s).isFile() ? s : listFiles(s)))) {
        state.update(`${path} ${stateOf(path)}\n`);
    }
    const note = `build/steps/${step}.json`,
        now = state.digest('hex');
    if (existsSync(note) && existsSync(output)) {
        const last = JSON.parse(readFileSync(note, 'utf8')) as { state: string; answer: T };
        if (last.state === now) return last.answer;
    }
    const answer = await run();
    writeIfChanged(note, JSON.stringify({ state: now, answer }));
    return answer;
}

/** Builds everything that runs into dist/, and the modules for Node into build/node. */
export default async function main(): Promise<void> {
    writeSkinTypes();
    checkPlaces();
    await whenChanged('scripts', ['dep_libs', 'game', 'tools/build', 'package-lock.json'], 'build/page', async () => {
        await bundleForNode();
        await bundleForPage('build/page');
    });
    await writePage();
}

/** Completes dist/ with the scripts in a folder. */
export async function writePage(dir = 'build/page'): Promise<void> {
    const script = (name: Script) => readFileSync(`${dir}/${SCRIPTS[name]}`, 'utf8');
    const files = await deliver('dist', { core: script('core'), main: script('main'), ext: script('ext'), ...(await buildResources()) });
    writeIfChanged('dist/licences.txt', readFileSync('build/page/licences.txt'));
    const [core, , main] = files.vq_js_cfg!.flatMap(script => script.url ?? []);
    await buildGallery('dist', [core, main.replace(/jar$/, 'js')]);
}

async function buildResources(): Promise<Pick<Delivery, 'items' | 'preload'>> {
    const sources = ['game', 'dep_libs/vqcore'].flatMap(dir => listFiles(dir, /(?<!\.test|\.play)\.ts$/)),
        { items, preload } = buildSkins('dist');
    return { items: [...(await buildPictures(sources)), ...items], preload };
}

/** What code puts a name before, and the pictures that take the place of those that speak of payments. */
const ENDS_OF_NAMES = /^(_|IOS_)/;
const lineOf = (path: string, word: string) => readFileSync(path, 'utf8').split(word)[0].split('\n').length;

/** The drawn art, and a plain picture for each name that nobody has drawn. */
async function buildPictures(sources: string[]): Promise<ResItem[]> {
    const items = await whenChanged('art', ['resource/art', 'tools/build', 'package-lock.json'], 'dist/resource/art', () =>
            buildArt('dist/resource'),
        ),
        drawn = new Set(items.flatMap(keysOf)),
        // The frames of an animation, all on one sheet, are no picture to show.
        frames = new Set(items.filter(item => item.url.startsWith('art/ani/')).map(item => item.name));
    const skins = ['resource/skins', 'resource/skins_web'].flatMap(dir => listFiles(dir, /\.skml$/)),
        faults = [...skins, ...sources.filter(path => path.startsWith('game/') && !path.startsWith('game/constants/'))].flatMap(path =>
            picturesIn([path])
                .filter(name => !ENDS_OF_NAMES.test(name) && (!drawn.has(name) || (frames.has(name) && path.endsWith('.skml'))))
                .map(name => `${path}:${lineOf(path, name)}: nobody has drawn ${name}`),
        );
    if (faults.length) throw new Error(faults.join('\n'));
    const named = picturesIn([...sources, ...['resource/tables', 'resource/files'].flatMap(dir => listFiles(dir, /\.(json|rows\.ts)$/))]);
    return [
        ...items,
        ...(await standIns(
            'dist/resource',
            named.filter(name => !drawn.has(name)),
        )),
    ];
}
