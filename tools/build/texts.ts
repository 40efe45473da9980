import type { NamedText } from './data';
import { listFiles, readData, writeIfChanged } from './files';
import { outlineOf } from './outline';

const namedTexts = () => listFiles('resource/texts', /\.json$/).flatMap(path => readData<NamedText[]>(path));

/** Writes a constant for each text, with the text as its comment, so that an editor shows it. */
export function writeTextNames(): void {
    const lines = namedTexts().map(
        ([id, name, text]) => `/** ${String(text).replaceAll('*/', '* /').replaceAll('\n', ' ')} */\nexport const ${name} = ${id};\n`,
    );
    writeIfChanged('build/types/textNames.ts', `// Written by \`npm run doors\`.\n${lines.join('')}`);
    writeIfChanged('build/types/texts.ts', "// Written by `npm run doors`.\nexport * as TEXT from './textNames';\n");
}

/** The places where code says a text by its number. */
export function textFaults(): string[] {
    const names = new Map(namedTexts().map(([id, name]) => [id, name]));
    // Constants hold ids of many kinds.
    return listFiles('game', /^game\/(?!constants\/)(?!.*(\.test|\.play|\/index|game\/late)\.ts).*\.ts$/).flatMap(path =>
        outlineOf(path)
            .longNumbers.filter(([id]) => names.has(id))
            .map(([id, line]) => `${path}:${line}: ${id} is the text TEXT.${names.get(id)}`),
    );
}
