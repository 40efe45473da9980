import { existsSync, readFileSync } from 'node:fs';
import { buildGallery } from '../gallery/build';
import { buildArt, standIns, type ResItem } from './art';
import { bundleForPage, SCRIPTS, type Script } from './bundle';
import { picturesIn } from './data';
import { deliver, keysOf, MADE, type Delivery } from './deliver';
import { checkPlaces } from './doors';
import { isKnown, listFiles, whenChanged, writeIfChanged } from './files';
import buildForNode, { SCRIPT_SOURCES } from './node';
import { buildSkins, writeSkinTypes } from './skins';

/** Skins, and the code that names them and brings their components. */
const SKIN_SOURCES = ['resource/skins', 'resource/skins_web', 'game', 'dep_libs', 'tools/build'];

/** Builds everything that runs into dist/, and the modules for Node into build/node. */
export default async function main(): Promise<void> {
    await whenChanged('types', SKIN_SOURCES, ['build/types/skins.ts'], async () => writeSkinTypes());
    checkPlaces();
    await Promise.all([buildForNode(), whenChanged('scripts', SCRIPT_SOURCES, ['build/page'], () => bundleForPage('build/page'))]);
    await writePage();
    writeIfChanged('dist/licences.txt', readFileSync('build/page/licences.txt'));
}

/** Completes dist/ with the scripts in a folder. A watched page, which gets its scripts elsewhere, may come before them. */
export async function writePage(dir = 'build/page'): Promise<void> {
    const script = (name: Script) => (existsSync(`${dir}/${SCRIPTS[name]}`) ? readFileSync(`${dir}/${SCRIPTS[name]}`, 'utf8') : '');
    const files = await deliver('dist', { core: script('core'), main: script('main'), ext: script('ext'), ...(await buildResources()) });
    const [core, , main] = files.vq_js_cfg!.flatMap(script => script.url ?? []);
    await buildGallery([core, main.replace(/jar$/, 'js')]);
}

/** The skins: a window's file also has those that its code names. */
export const deliverSkins = (): Promise<ReturnType<typeof buildSkins>> =>
    whenChanged('skins', SKIN_SOURCES, [`${MADE}/zuk_skins`, `${MADE}/zuk_skins_web`], async () => buildSkins(MADE));

/** Skins and pictures; code that names a picture which nobody has drawn is a fault. */
export async function buildResources(): Promise<Pick<Delivery, 'items' | 'preload'>> {
    const sources = ['game', 'dep_libs/vqcore'].flatMap(dir => listFiles(dir, /(?<!\.test|\.play)\.ts$/)),
        { items, preload } = await deliverSkins();
    return { items: [...(await buildPictures(sources)), ...items], preload };
}

/** What code puts a name before, and the pictures that take the place of those that speak of payments. */
const ENDS_OF_NAMES = /^(_|IOS_)/;
const lineOf = (path: string, word: string) => readFileSync(path, 'utf8').split(word)[0].split('\n').length;

/** The drawn art, and a plain picture for each name that nobody has drawn. */
async function buildPictures(code: string[]): Promise<ResItem[]> {
    // The drawings are part of this program. One that was saved since it began is left to the next.
    const sources = ['resource/art', 'resource/tables', 'game/constants', 'tools/build'].flatMap(dir => listFiles(dir)).filter(isKnown),
        items = await whenChanged('art', [...sources, 'package-lock.json'], [`${MADE}/art`, `${MADE}/loading`], () => buildArt(MADE)),
        drawn = new Set(items.flatMap(keysOf)),
        // The frames of an animation, all on one sheet, are no picture to show.
        frames = new Set(items.filter(item => item.url.startsWith('art/ani/')).map(item => item.name));
    const skins = ['resource/skins', 'resource/skins_web'].flatMap(dir => listFiles(dir, /\.skml$/)),
        faults = [...skins, ...code.filter(path => path.startsWith('game/') && !path.startsWith('game/constants/'))].flatMap(path =>
            picturesIn([path])
                .filter(name => !ENDS_OF_NAMES.test(name) && (!drawn.has(name) || (frames.has(name) && path.endsWith('.skml'))))
                .map(name => `${path}:${lineOf(path, name)}: nobody has drawn ${name}`),
        );
    if (faults.length) throw new Error(faults.join('\n'));
    const named = picturesIn([...code, ...['resource/tables', 'resource/files'].flatMap(dir => listFiles(dir, /\.(json|rows\.ts)$/))]);
    return [...items, ...(await standIns(MADE, named, drawn))];
}
