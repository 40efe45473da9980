import { posix } from 'node:path';
import { checkCalls, checkClasses, checkFeatures, checkIdList, checkSubOps, checkWindows, type Source } from './conventions';
import { listFiles, writeIfChanged } from './files';
import { writeLists, writeMessages } from './lists';
import { outlineOf, saveOutlines } from './outline';
import { checkPaths, isLate, onlyForLate } from './places';
import { writeTextNames } from './texts';

/** The generated export list behind `#engine`, `#core`, `#game` or `#late`. */
interface Door {
    list: string;
    space: (path: string) => string;
    sources: Source[];
}

const baseName = (path: string) => posix.basename(path, '.ts');
/** A file that only joins others is exported under its own name. */
const exportsOf = (s: Source) => (s.joins.length ? [baseName(s.path)] : s.exports);
const joinedBy = (s: Source) => s.joins.map(path => `${posix.join(posix.dirname(s.path), path)}.ts`);

function read(dir: string, match = /^(?!.*(\.test|\.play|\.d|\/index|game\/late)\.ts$).*\.ts$/): Source[] {
    return listFiles(dir, match).map(path => ({ ...outlineOf(path), path }));
}

/** The files that export something, each after those whose values it reads while it loads. */
function loadOrder(sources: Source[], errors: string[]): Source[] {
    const joined = new Set(sources.flatMap(joinedBy));
    const offered = sources.filter(s => exportsOf(s).length && !joined.has(s.path));
    const owner = new Map<string, Source>();
    for (const s of offered) {
        for (const name of exportsOf(s)) {
            if (owner.has(name)) errors.push(`${name} stands in ${owner.get(name)!.path} and in ${s.path}`);
            owner.set(name, s);
        }
    }
    const order = new Set<Source>(),
        loading = new Set<Source>();
    const visit = (s: Source) => {
        if (order.has(s)) return;
        loading.add(s);
        const parts = joinedBy(s);
        for (const { path, needs } of parts.length ? sources.filter(part => parts.includes(part.path)) : [s]) {
            for (const [name, line] of needs) {
                const base = owner.get(name);
                if (!base || base === s) continue;
                if (!loading.has(base)) visit(base);
                else if (!base.functions.includes(name))
                    errors.push(`${path}:${line}: ${name} is read while this file loads, but ${base.path} needs this file first`);
            }
        }
        loading.delete(s);
        order.add(s);
    };
    offered.forEach(visit);
    return [...order];
}

/** @param known names of the main script; a late file that joins messages under one of them adds to it */
function writeDoor(door: Door, order: Source[], known: Set<string>): void {
    const from = (s: Source) => `'./${posix.relative(posix.dirname(door.list), s.path).replace(/\.ts$/, '')}'`;
    const added = order
        .filter(s => s.joins.length && isLate(s.path) && known.has(baseName(s.path)))
        .map(s => ({ s, name: baseName(s.path) }));
    const lines = order
        .filter(s => !added.some(it => it.s === s))
        .map(s => (s.joins.length ? `export * as ${baseName(s.path)} from ${from(s)};` : `export * from ${from(s)};`));
    if (added.length) {
        lines.push(`import { withLate, ${added.map(({ name }) => `${name} as main${name}`).join(', ')} } from '#game';`);
        for (const { s, name } of added)
            lines.push(`import * as late${name} from ${from(s)};`, `export const ${name} = withLate(main${name}, late${name});`);
    }
    writeIfChanged(door.list, ['// Written by `npm run doors`.', ...lines, ...registration(door, order)].join('\n') + '\n');
}

/** Writes the export lists and the class of each window id; throws with every broken convention that it meets. */
export function writeDoors(): void {
    writeMessages();
    const core = read('dep_libs/vqcore'),
        game = read('game'),
        plays = read('game', /(?<!\/index)\.play\.ts$/);
    const main = game.filter(s => !isLate(s.path)),
        late = game.filter(s => isLate(s.path));
    const doors: Door[] = [
        { list: 'dep_libs/engine/index.ts', space: () => 'vq.engine', sources: read('dep_libs/engine') },
        { list: 'dep_libs/vqcore/index.ts', space: path => `vq.${path.split('/')[2]}`, sources: core },
        { list: 'game/index.ts', space: () => 'vq.game', sources: main },
        { list: 'game/late.ts', space: () => 'vq.game', sources: late },
    ];
    saveOutlines();

    const errors: string[] = [];
    const mainNames = new Set(main.flatMap(exportsOf));
    const lateNames = new Set(late.flatMap(exportsOf).filter(name => !mainNames.has(name)));
    for (const { path, needs } of main)
        for (const [name, line] of needs)
            if (lateNames.has(name)) errors.push(`${path}:${line}: ${name} comes later, with the extension script`);
    // Messages alone are joined over both scripts.
    for (const s of late.filter(it => !/\/Msg[A-Z]\w*\.ts$/.test(it.path)))
        for (const name of exportsOf(s)) if (mainNames.has(name)) errors.push(`${s.path}: ${name} stands in the main script too`);
    for (const door of doors) writeDoor(door, loadOrder(door.sources, errors), mainNames);
    checkPaths(game, errors);
    checkClasses([...game, ...plays], errors);
    // The types of goals stand in several lists.
    for (const names of [/^EVT_/, /^WND\./, /^FLAG\./, /^HALL_TAB\./, /^ACTIVITY\./, /GOAL\./])
        checkIdList([...core, ...game], names, errors);
    checkSubOps(game, errors);
    checkFeatures(game, errors);

    const windows = checkWindows([...core, ...game], errors);
    checkCalls([...game, ...plays], windows, errors);
    writeIfChanged(
        'build/types/windows.ts',
        [
            '// Written by `npm run doors`: the class of each window id.',
            'export interface WndClasses {',
            ...windows.map(({ id, name, path }) => `    ${id}: import('${isLate(path) ? '#late' : '#game'}').${name};`),
            '}',
        ].join('\n') + '\n',
    );
    writeIfChanged('build/windows.json', JSON.stringify(Object.fromEntries(windows.map(({ id, path }) => [id, path]))));
    if (errors.length) throw new Error(errors.join('\n'));
}

/** Fails when the main script holds what only late code uses. */
export function checkPlaces(): void {
    const found = onlyForLate(read('game'));
    saveOutlines();
    if (!found.length) return;
    const faults = found.map(path => `${path}: no main code uses this file: move it into a folder late/`);
    throw new Error(
        [...faults, 'A window or red dot that is needed before the extension script has come is listed in tools/build/early.json.'].join(
            '\n',
        ),
    );
}

/** Gives every class behind a door its full name, from the name of its export. Those of the core library go by "vq.core" too. */
function registration(door: Door, order: Source[]): string[] {
    const core = 'vq.core',
        isCore = door.list.startsWith('dep_libs/vqcore');
    const spaces = new Set([...(isCore ? [core] : []), ...order.map(s => door.space(s.path))]);
    return [
        `import * as all from './${baseName(door.list)}';`,
        `import { registerClasses } from '${door.list.startsWith('dep_libs/engine') ? './base/registry' : '#engine'}';`,
        // Each class is named by itself: the page would take long to make an object of all exports.
        ...[...spaces].map(space => {
            const classes = order.filter(s => space === core || door.space(s.path) === space).flatMap(s => s.classes);
            return `registerClasses('${space}', {\n${classes.map(name => `    ${name}: all.${name},\n`).join('')}});`;
        }),
    ];
}

export default function main(): void {
    writeTextNames();
    writeDoors();
    writeLists();
}
