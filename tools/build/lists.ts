import { rmSync } from 'node:fs';
import { posix } from 'node:path';
import { listFiles, writeIfChanged } from './files';

const HEAD = '// Written by `npm run doors`.';

const source = (list: string, path: string) => `'./${path.slice(list.lastIndexOf('/') + 1).replace(/\.ts$/, '')}'`;

/** Lists files that register themselves when they are loaded. */
function writeImports(list: string, files: string[]): void {
    writeIfChanged(list, [HEAD, ...files.map(path => `import ${source(list, path)};`), ''].join('\n'));
}

/** Lists the default exports of files, by path. */
function writeDefaults(list: string, files: string[]): void {
    const imports = files.map((path, i) => `import file${i} from ${source(list, path)};`);
    writeIfChanged(
        list,
        [HEAD, ...imports, 'export default {', ...files.map((path, i) => `    '${path}': file${i},`), '};', ''].join('\n'),
    );
}

/** The file with a table's own rows, named after it. */
const TABLE_FILE = /^resource\/tables\/(base\/)?\w+\.rows\.ts$/;

const JOINED = 'game/net/joined';

/** Joins the message files of that name in all features, those of the extension script apart: `MsgML.ts`. */
export function writeMessages(): void {
    const lists = new Map<string, string[]>();
    for (const path of listFiles('game', /^game\/(?!net\/).*\/Msg[A-Z]\w*\.ts$/)) {
        const list = `${JOINED}${path.includes('/late/') ? '/late' : ''}/${posix.basename(path)}`;
        lists.set(list, [...(lists.get(list) ?? []), path]);
    }
    for (const [list, files] of lists) {
        const from = (path: string) => posix.relative(posix.dirname(list), path).replace(/\.ts$/, '');
        writeIfChanged(list, files.map(path => `export * from '${from(path)}';\n`).join(''));
    }
    for (const old of listFiles(JOINED)) if (!lists.has(old)) rmSync(old);
}

/** Writes the lists of what features add by putting a file into a directory, so that nobody edits a common list. */
export function writeLists(): void {
    writeImports('tools/standin/replies/index.ts', listFiles('tools/standin/replies', /(?<!\/index|\.test)\.ts$/));
    writeDefaults('resource/art/index.ts', listFiles('resource/art', /^resource\/art\/.+\/\w+\.art\.ts$/));
    writeDefaults('game/index.play.ts', listFiles('game', /(?<!\/index)\.play\.ts$/));
    // A table's own rows stand before those that topics add.
    const rows = listFiles('resource/tables', /\.rows\.ts$/),
        own = rows.filter(path => TABLE_FILE.test(path));
    writeDefaults('resource/tables/index.ts', [...own, ...rows.filter(path => !own.includes(path))]);
}
