import { posix } from 'node:path';
import { SHARED_SUB_OP_RANGES, SUB_OP_RANGES } from '../../game/net/proto';
import type { Outline } from './outline';
import { isLate } from './places';

export interface Source extends Outline {
    path: string;
}

export interface Window {
    id: number;
    name: string;
    path: string;
}

/** Constants whose names match are one list: each number may stand in it once. */
export function checkIdList(sources: Source[], names: RegExp, errors: string[]): void {
    const seen = new Map<number, string>();
    for (const { path, numbers } of sources) {
        for (const [name, [id, line]] of Object.entries(numbers)) {
            if (!names.test(name)) continue;
            if (seen.has(id)) errors.push(`${path}:${line}: ${name} is ${id}, as is ${seen.get(id)}`);
            else seen.set(id, `${name} (${path}:${line})`);
        }
    }
}

/**
 * In the joined message classes each feature keeps to its range of sub-ops, and no request or reply has the number of another.
 * The build would drop one of two replies without a word.
 */
export function checkSubOps(sources: Source[], errors: string[]): void {
    const messages = sources.flatMap(({ path, subOps }) =>
        subOps.map(([name, op, line]) => ({ owner: posix.basename(path, '.ts'), feature: path.split('/')[1], path, name, op, line })),
    );
    const seen = new Map<string, string>();
    for (const { owner, feature, path, name, op, line } of messages) {
        const shared = SHARED_SUB_OP_RANGES[owner];
        if (!shared) continue;
        const [first, last] = SUB_OP_RANGES[feature] ?? shared[feature] ?? [1, 9],
            key = `${owner} ${name.startsWith('reply') ? 'reply' : 'request'} ${op}`,
            other = seen.get(key);
        seen.set(key, `${name} (${path}:${line})`);
        if (!other && (op < 10 || (op >= first && op <= last))) continue;
        const taken = new Set(messages.flatMap(it => (it.owner === owner ? it.op : [])));
        const free = Array.from({ length: last - first + 1 }, (_, i) => first + i).filter(it => !taken.has(it));
        errors.push(
            `${path}:${line}: ${name} is ${op}, ${other ? `as is ${other}` : `not within ${first} to ${last}`}; ${feature} has these left in ${owner}: ${free.join(', ') || 'none'}`,
        );
    }
}

/** The features in their order, which ARCHITECTURE.md explains. The start isn't among them: each session begins and ends there. */
const FEATURES = [
    ...['constants', 'settings', 'tables', 'scene', 'red_dots', 'ui', 'net', 'items', 'tasks', 'hero_cards', 'shops', 'registry'],
    ...['equipment', 'recruitment', 'platform', 'recharge', 'character', 'world', 'pvp', 'social', 'lotteries', 'copies', 'events'],
    ...['pets', 'guild', 'bosses'],
];
/** Functions that earlier features call all the same, as they call managers. */
const CALLED_EARLIER = ['canFightTeamMap', 'showBattleResult'];

/** Fights take place on the map, and the map waits for fights, so both count as one feature. */
const placeOf = (path: string) => FEATURES.indexOf(path.split('/')[1].replace('battle', 'world'));

/**
 * A feature takes functions, constants and base classes only from earlier ones, so that it can be read without the later ones.
 * Other classes, most of them managers and windows, are asked from anywhere.
 */
export function checkFeatures(sources: Source[], errors: string[]): void {
    const owners = new Map(sources.flatMap(s => (/\/Msg[A-Z]\w*\.ts$/.test(s.path) ? [] : s.exports.map(name => [name, s] as const))));
    for (const { path, uses, needs } of sources) {
        const place = placeOf(path);
        for (const [name, line] of place < 0 ? [] : uses) {
            const owner = owners.get(name);
            if (!owner || placeOf(owner.path) <= place || CALLED_EARLIER.includes(name)) continue;
            if (owner.classes.includes(name) && !needs.some(([needed]) => needed === name)) continue;
            errors.push(
                `${path}:${line}: ${name} comes from a later feature (${owner.path}): move it to an earlier one, or its user to a later`,
            );
        }
    }
}

/** Only main code calls by name, and only late code, which may not have come yet: everything else can be imported. */
export function checkCalls(sources: Source[], windows: Window[], errors: string[]): void {
    const ids: Outline['numbers'] = Object.assign({}, ...sources.map(s => s.numbers)),
        classes = new Map<string | number, { name: string; path: string }>(windows.map(it => [it.id, it]));
    for (const { path, classes: names } of sources) for (const name of names) classes.set(name, { name, path });
    for (const { path, called } of sources) {
        for (const [by, line] of called) {
            const type = classes.get(ids[by]?.[0] ?? by);
            if (type && (!isLate(type.path) || isLate(path) || path.endsWith('.play.ts')))
                errors.push(`${path}:${line}: ${by} is called by its name: import ${type.name}, and call its \`Ins\``);
        }
    }
}

/** Faults of single files, and rows of lists that name no skin. */
export function checkClasses(sources: Source[], errors: string[]): void {
    const all = sources.flatMap(({ path, heirs }) => heirs.map(([name, base, hasSkin, line]) => ({ path, name, base, hasSkin, line }))),
        bases = new Set(all.map(it => it.base)),
        // If two classes have the same name, the one in the same file is meant.
        byName = new Map(all.toReversed().flatMap(it => [[it.name, it] as const, [`${it.path} ${it.name}`, it] as const]));
    for (const { path, faults } of sources) for (const [fault, line] of faults) errors.push(`${path}:${line}: ${fault}`);
    for (const heir of all) {
        if (bases.has(heir.name)) continue;
        for (let it: typeof heir | undefined = heir; it && !it.hasSkin;) {
            const { base, path }: typeof heir = it;
            if (base === 'BaseItemRenderer') errors.push(`${heir.path}:${heir.line}: the row ${heir.name} needs a \`static skin\``);
            it = byName.get(`${path} ${base}`) ?? byName.get(base);
        }
    }
}

/** Checks every `static wnd` against `WND_REG`, and window ids against `WND`. Returns the windows in the order of their ids. */
export function checkWindows(sources: Source[], errors: string[]): Window[] {
    const shared: Outline['numbers'] = Object.assign({}, ...sources.map(s => s.numbers));
    const listed = new Set(Object.keys(shared).flatMap(name => (name.startsWith('WND.') ? shared[name][0] : [])));
    const allowed: Outline['windowFields'] = Object.assign({}, ...sources.map(s => s.windowFields));
    // The registry takes `cls` from the class itself.
    delete allowed.cls;

    const windows = new Map<number, Window>();
    for (const { path, numbers, opened, windows: declared } of sources) {
        const fault = (line: number, what: string) => errors.push(`${path}:${line}: ${what}`);
        for (const [id, line] of opened) if (!listed.has(id)) fault(line, `window ${id} is not listed in WND`);
        for (const { name, line, id: written, fields, spreads } of declared) {
            for (const [field, type, at] of fields) {
                if (!Object.hasOwn(allowed, field)) fault(at, `WND_REG has no field "${field}", only ${Object.keys(allowed).join(', ')}`);
                else if (type && allowed[field] && type !== allowed[field]) fault(at, `"${field}" of a window is a ${allowed[field]}`);
            }
            if (!spreads && !fields.some(([field]) => field === 'skin')) fault(line, `${name} names no skin`);
            const id = written && (Number(written) || (numbers[written] ?? shared[written])?.[0]);
            const other = id && windows.get(id);
            if (!id || !listed.has(id)) fault(line, `${name} needs an id that is listed in WND`);
            else if (other) fault(line, `window ${id} is both ${name} and ${other.name} (${other.path})`);
            else windows.set(id, { id, name, path });
        }
    }
    return [...windows.values()].sort((a, b) => a.id - b.id);
}
