import { mkdirSync, readdirSync, readFileSync, renameSync, rmSync } from 'node:fs';
import { resolve } from 'node:path';
import { build, type InputOptions, type OutputOptions, type Plugin } from 'rolldown';
import { listFiles, writeIfChanged } from './files';
import { listsForTools, withNumbers } from './numbers';

/** Each door and the page global behind it. */
const GLOBALS: Record<string, string> = { '#engine': 'vq.engine', '#core': 'vq.core', '#game': 'vq.game', '#late': 'vq.late' };

/** Where the code behind each door stands; a room reaches itself through its own door. */
const SOURCES: Record<string, string> = {
    '#engine': 'dep_libs/engine/index.ts',
    '#core': 'dep_libs/vqcore/index.ts',
    '#game': 'game/index.ts',
    '#late': 'game/late.ts',
    '#texts': 'build/types/texts.ts',
};

/** What the drawing library installs by itself, and the engine does in its own way: touch, sheets, and elements over the canvas. */
const withoutUnused: Plugin = {
    name: 'without-unused',
    load: { filter: { id: /pixi\.js[\\/]lib[\\/](accessibility|dom|events|spritesheet)[\\/]init\.mjs$/ }, handler: () => '' },
};

/** iOS 15 has no static blocks, and fails on some values of class fields. */
export const FOR_BROWSERS = { platform: 'browser', transform: { target: 'es2021' } } as const;

/** Returns the source files of which the script holds something. Every warning is a fault: a name that a door lacks is one of them. */
async function bundle(options: InputOptions & { output: OutputOptions }): Promise<string[]> {
    const problems: string[] = [];
    options = { optimization: { inlineConst: true }, ...options };
    const { output } = await build({
        onLog(level, log) {
            if (level === 'warn') problems.push(log.message ?? String(log));
        },
        resolve: { alias: Object.fromEntries(Object.entries(SOURCES).map(([door, file]) => [door, resolve(file)])) },
        ...options,
    });
    if (problems.length) throw new Error(problems.join('\n\n'));
    return output.flatMap(file => (file.type === 'chunk' ? file.moduleIds : []));
}

/** The notices that the licences of the libraries among these files ask to be passed on. */
function licenceNotices(sources: string[]): string {
    const packages = new Set(sources.flatMap(file => /^.*[\\/]node_modules[\\/](?:@[^\\/]+[\\/])?[^\\/]+/.exec(file)?.[0] ?? []));
    const notices = [...packages].sort().map(dir => {
        const { name, version, license } = JSON.parse(readFileSync(`${dir}/package.json`, 'utf8')),
            text = readdirSync(dir).find(file => /^licen[cs]e/i.test(file));
        if (!text) throw new Error(`${name} has no licence file, and is delivered with the game`);
        return `${name} ${version} (${license})\n\n${readFileSync(`${dir}/${text}`, 'utf8').trim()}\n`;
    });
    return notices.join(`\n${'-'.repeat(80)}\n\n`);
}

/** The doors as modules for Node: tests and tools import them by their names. */
export async function bundleForNode(): Promise<void> {
    const rooms: [file: string, input: string, outside: string[]][] = [
        ['engine', 'dep_libs/engine/index.ts', []],
        ['core', 'dep_libs/vqcore/index.ts', ['#engine']],
        ['game', 'game/index.ts', ['#engine', '#core']],
        ['late', 'game/late.ts', ['#engine', '#core', '#game']],
    ];
    const bundles = rooms.map(([name, input, external]) =>
        bundle({
            input,
            platform: 'node',
            external,
            output: { file: `build/node/${name}.mjs`, format: 'esm', codeSplitting: false, sourcemap: true, keepNames: true },
        }),
    );
    await Promise.all(bundles);
}

/** The page's scripts in their order. */
export const SCRIPTS = { core: 'vqencore.min.js', main: 'main.min.js', ext: 'main.min.ext.js' };
export type Script = keyof typeof SCRIPTS;
const ALL_SCRIPTS = Object.keys(SCRIPTS) as Script[];

/** One of the page's scripts. Later scripts reach the earlier through the page's globals. Returns the source files in it. */
export async function bundleScript(script: Script, dir: string, minify = false): Promise<string[]> {
    if (script === 'core') writeIfChanged('build/entry/core.ts', coreEntry());
    const own: Record<Script, InputOptions & { output: OutputOptions }> = {
        core: {
            input: 'build/entry/core.ts',
            plugins: [withoutUnused],
            output: { name: 'vq', footer: '//# sourceURL=vqencore.js' },
        },
        main: {
            input: 'game/index.ts',
            external: ['#engine', '#core'],
            // The script may run a second time when its first run failed, and then begins afresh.
            output: { name: 'vq.game', banner: 'globalThis.vq ??= {}; vq.game = {}; vq.late = {};', footer: '//# sourceURL=main.js' },
        },
        ext: {
            input: 'game/late.ts',
            external: ['#engine', '#core', '#game'],
            output: { name: 'vq.late', footer: '//# sourceURL=main.ext.js' },
        },
    };
    const { output, ...input } = own[script];
    return bundle({
        ...FOR_BROWSERS,
        plugins: minify ? [withNumbers()] : [],
        ...input,
        output: {
            format: 'iife',
            extend: true,
            globals: GLOBALS,
            // Classes and functions lose their own names, which would cost 5%: `classNameOf` knows those of the exported classes.
            minify,
            codeSplitting: false,
            comments: false,
            sourcemap: false,
            file: `${dir}/${SCRIPTS[script]}`,
            ...output,
        },
    });
}

/** The scripts of the page as players get them, and `licences.txt` with all of them. */
export async function bundleForPage(dir: string): Promise<void> {
    const sources = await Promise.all(ALL_SCRIPTS.map(script => bundleScript(script, dir, true)));
    // The page's own scripts unpack the others.
    writeIfChanged(`${dir}/licences.txt`, licenceNotices([...sources.flat(), resolve('node_modules/fflate')]));
}

/** A page script beside the game's: `outside` are the doors that it takes from the page, all others are built in. */
export async function bundleForTools(input: string, file: string, outside: string[] = []): Promise<void> {
    const draft = `${file}.${process.pid}~`;
    await bundle({
        input,
        ...FOR_BROWSERS,
        external: outside,
        output: {
            file: draft,
            format: 'iife',
            globals: GLOBALS,
            keepNames: true,
            codeSplitting: false,
            banner: outside.includes('#game') ? listsForTools() : '',
        },
    });
    // Tests that run side by side build the same file: each reads all of it.
    renameSync(draft, file);
}

/** Names the core library's name spaces as the page scripts know them. */
function coreEntry(): string {
    const spaces = [...new Set(listFiles('dep_libs/vqcore', /^dep_libs\/vqcore\/[^/]+\/.*(?<!\.test)\.ts$/).map(f => f.split('/')[2]))];
    const lines = ["export * as engine from '#engine';", "export * as core from '#core';"];
    for (const space of spaces.filter(s => s !== 'core')) {
        const files = listFiles(`dep_libs/vqcore/${space}`, /(?<!\.test)\.ts$/);
        writeIfChanged(`build/entry/${space}.ts`, files.map(f => `export * from '../../${f.replace(/\.ts$/, '')}';`).join('\n') + '\n');
        lines.push(`export * as ${space} from './${space}';`);
    }
    return lines.join('\n') + '\n';
}

/** Every test beside the code. */
export const testFiles = (): string[] => ['dep_libs', 'game', 'tools', 'resource/js'].flatMap(dir => listFiles(dir, /\.test\.ts$/));

/** Bundles tests; the doors stay outside, so that all share one engine. */
export async function bundleTests(tests: string[]): Promise<string[]> {
    rmSync('build/test', { recursive: true, force: true });
    mkdirSync('build/test', { recursive: true });
    if (!tests.length) return [];
    const input = Object.fromEntries(tests.map(f => [f.replace(/\.ts$/, ''), f]));
    await bundle({
        input,
        platform: 'node',
        external: (id: string) => id !== '#texts' && /^(?![./]|[A-Za-z]:)/.test(id),
        output: {
            dir: 'build/test',
            format: 'esm',
            entryFileNames: '[name].mjs',
            chunkFileNames: 'shared/[name]-[hash].mjs',
            sourcemap: true,
            keepNames: true,
        },
    });
    return Object.keys(input).map(name => `build/test/${name}.mjs`);
}
