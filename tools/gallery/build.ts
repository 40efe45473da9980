import { readFileSync } from 'node:fs';
import { bundleForTools } from '../build/bundle';
import { writeIfChanged } from '../build/files';

/** Writes the gallery: a page that shows every component and shared piece. It takes the engine from the game's core script. */
export async function buildGallery(dist: string, core: string): Promise<void> {
    await bundleForTools('tools/gallery/page.ts', `${dist}/gallery.js`, ['#engine', '#core']);
    writeIfChanged(`${dist}/gallery.html`, readFileSync('tools/gallery/page.html', 'utf8').replace('{{core}}', core));
}
