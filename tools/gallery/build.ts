import { readFileSync } from 'node:fs';
import { basename } from 'node:path';
import { bundleForTools } from '../build/bundle';
import { listFiles, writeIfChanged } from '../build/files';

/** Not in dist/: it isn't for players. The stand-in serves both. */
export const GALLERY = 'build/gallery';

/** Writes the gallery: a page that shows every component and shared piece, with the scripts of the game. */
export async function buildGallery(scripts: string[]): Promise<void> {
    await bundleForTools('tools/gallery/page.ts', `${GALLERY}/gallery.js`, ['#engine', '#core']);
    const pieces = listFiles('resource/skins/common')
        .map(file => basename(file, '.skml'))
        .join(' ');
    writeIfChanged(
        `${GALLERY}/gallery.html`,
        readFileSync('tools/gallery/page.html', 'utf8')
            .replace('{{pieces}}', pieces)
            .replace('{{scripts}}', scripts.map(url => `<script src="${url}"></script>`).join('\n')),
    );
}
