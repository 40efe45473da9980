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

/** Writes the lists of what features add by putting a file into a directory, so that nobody edits a common list. */
export function writeLists(): void {
    writeImports('tools/standin/replies/index.ts', listFiles('tools/standin/replies', /(?<!\/index|\.test)\.ts$/));
    writeDefaults('resource/art/index.ts', listFiles('resource/art', /^resource\/art\/.+\/\w+\.art\.ts$/));
    writeDefaults('game/index.play.ts', listFiles('game', /(?<!\/index)\.play\.ts$/));
    writeDefaults('resource/tables/index.ts', listFiles('resource/tables', /\.rows\.ts$/));
}
