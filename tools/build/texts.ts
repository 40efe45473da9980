import type { NamedText } from './data';
import { listFiles, readData, writeIfChanged } from './files';
import { outlineOf } from './outline';
import { TEXT_SERIES } from './textSeries';

/** Own texts have ids of eight digits from here on; each thousand is the block of one file. */
const FIRST_BLOCK = 77_000;
/** Names of places, which many topics add to. */
const PLACES_BLOCK = 77_140;

type TextFile = [path: string, texts: NamedText[]];

const textFiles = () => listFiles('resource/texts', /\.json$/).map((path): TextFile => [path, readData(path)]);
/** Constants hold ids of many kinds. */
const ownCode = () => listFiles('game', /^game\/(?!constants\/)(?!.*(\.test|\.play|\/index|game\/late)\.ts).*\.ts$/);
const namedTexts = () => textFiles().flatMap(([, texts]) => texts);

/** Writes a constant for each text, with the text as its comment, so that an editor shows it. */
export function writeTextNames(): void {
    const lines = namedTexts().map(
        ([id, name, text]) => `/** ${String(text).replaceAll('*/', '* /').replaceAll('\n', ' ')} */\nexport const ${name} = ${id};\n`,
    );
    writeIfChanged('build/types/textNames.ts', `// Written by \`npm run doors\`.\n${lines.join('')}`);
    writeIfChanged('build/types/texts.ts', "// Written by `npm run doors`.\nexport * as TEXT from './textNames';\n");
}

/** Texts whose id or name is taken, and those in another file's block. */
export function idFaults(files = textFiles()): string[] {
    const owners = new Map<number | string, string>(),
        faults: string[] = [];
    const blockOf = (id: number) => Math.floor(id / 1000);
    const taken = new Set(files.flatMap(([, texts]) => texts.map(([id]) => blockOf(id))));
    const free = Math.max(...[...taken].map(block => block + 1).filter(next => !taken.has(next) && next < FIRST_BLOCK + 1000));
    for (const [path, texts] of files) {
        for (const [id, name] of texts) {
            for (const it of [id, name]) {
                if (owners.has(it)) faults.push(`${path}: the text ${it} stands in ${owners.get(it)}, too`);
                owners.set(it, path);
            }
            const block = blockOf(id),
                key = `block ${block}`;
            if (block < FIRST_BLOCK || block >= FIRST_BLOCK + 1000 || block === PLACES_BLOCK) continue;
            const owner = owners.get(key) ?? path;
            owners.set(key, owner);
            if (owner !== path) faults.push(`${path}: ${id} ${name} is in the block of ${owner}; ${free}001 begins the next free one`);
        }
    }
    return faults;
}

/** The places where code says a text by its number, or gives it fewer values than it has places for. */
export function textFaults(texts = namedTexts(), code = ownCode()): string[] {
    const names = new Map(texts.map(([id, name]) => [id, name])),
        places = new Map(
            texts.map(([, name, text]) => [name, Math.max(0, ...[...String(text).matchAll(/\{(\d+)\}/g)].map(m => +m[1] + 1))]),
        );
    return code.flatMap(path => {
        const { longNumbers, filled } = outlineOf(path);
        return [
            ...longNumbers.filter(([id]) => names.has(id)).map(([id, line]) => `${path}:${line}: ${id} is the text TEXT.${names.get(id)}`),
            ...filled
                .filter(([name, values]) => values < (places.get(name) ?? 0))
                .map(([name, values, line]) => `${path}:${line}: TEXT.${name} takes ${places.get(name)} values, not ${values}`),
        ];
    });
}

/** Texts that are missing from a series, and sums on a text that begins none. */
export function seriesFaults(
    texts = namedTexts(),
    series = TEXT_SERIES,
    code = [...ownCode(), ...listFiles('tools/standin', /(?<!\.test)\.ts$/)],
): string[] {
    const ids = new Map(texts.map(([id, name]) => [name, id])),
        taken = new Set(ids.values()),
        begun = new Set(series.map(it => /^\w+/.exec(it)![0]));
    const faultsOf = (run: string): string[] => {
        const ends = run.split('..'),
            lost = ends.filter(name => !ids.has(name)),
            gaps: string[] = [];
        if (lost.length) return lost.map(name => `There is no text ${name}, but code counts up to it`);
        for (let id = ids.get(ends[0])!; id < ids.get(ends.at(-1)!)!; id++)
            if (!taken.has(id)) gaps.push(`The text ${id} is missing, but code counts up to it: ${run}`);
        return gaps;
    };
    return [
        ...series.flatMap(it => it.split(', ').flatMap(faultsOf)),
        ...code.flatMap(path =>
            outlineOf(path)
                .counted.filter(([name]) => !begun.has(name))
                .map(([name, line]) => `${path}:${line}: this counts on from TEXT.${name}: add its series to tools/build/textSeries.ts`),
        ),
    ];
}
