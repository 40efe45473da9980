import { listFiles, writeIfChanged } from './files';
import { writeLists } from './lists';
import { parseFile, walk, type Node } from './syntax';

interface Source {
    path: string;
    names: string[];
    classes: string[];
    /** Names whose files must come to life first: bases, and what constants are computed from. */
    needs: string[];
    /** Files that this one only joins with `export *`; it is offered under its own name. */
    joins: string[];
    /** Window id of each window class, as a number or as the constant that holds it. */
    windows: [id: string, name: string][];
    /** Constants that are plain numbers. */
    numbers: Map<string, number>;
}

interface Door {
    list: string;
    space: (path: string) => string;
    files: string[];
}

/** Names that an expression reads at once; what its functions read is only needed when they are called. */
function namesReadBy(expression: Node | null): string[] {
    const names: string[] = [];
    walk(expression, node => {
        if (node.type === 'Identifier') names.push(node.name);
        else if (node.type === 'MemberExpression' && !node.computed) names.push(...namesReadBy(node.object));
        else if (node.type === 'Property' && !node.computed) names.push(...namesReadBy(node.value));
        else return !/Function|^TS(?!As|Satisfies|NonNull|Instantiation)/.test(node.type);
        return false;
    });
    return names;
}

/** The id in a `static wnd` as it is written: a number, a constant or `WND.name`. */
function windowId(wnd: Node): string | undefined {
    while (wnd.expression) wnd = wnd.expression;
    const id = wnd.properties?.find((p: Node) => p.key?.name === 'id')?.value;
    return id && (id.type === 'MemberExpression' ? `${id.object.name}.${id.property.name}` : (id.name ?? id.raw));
}

function read(path: string): Source {
    const source: Source = { path, names: [], classes: [], needs: [], joins: [], windows: [], numbers: new Map() };
    const body = parseFile(path);
    if (body.length && body.every(node => node.type === 'ExportAllDeclaration')) {
        const joins = body.map(node => new URL(node.source.value, `file:///${path}`).pathname.slice(1) + '.ts');
        return { ...source, joins, names: [baseName(path)] };
    }
    for (const statement of body) {
        const isExported = statement.type === 'ExportNamedDeclaration';
        const node: Node | null = isExported ? statement.declaration : statement;
        if (!node) continue;
        const declared: Node[] = node.type === 'VariableDeclaration' ? node.declarations : [node];
        for (const { id, init } of declared) {
            if (isExported && id?.name && !source.names.includes(id.name)) source.names.push(id.name);
            if (typeof init?.value === 'number') source.numbers.set(id.name, init.value);
            if (id?.name === 'WND')
                for (const { key, value } of init.expression.properties) source.numbers.set(`WND.${key.name}`, value.value);
            source.needs.push(...namesReadBy(init));
        }
        if (node.type !== 'ClassDeclaration') continue;
        if (isExported) source.classes.push(node.id.name);
        source.needs.push(...namesReadBy(node.superClass));
        for (const member of node.body.body as Node[]) {
            if (!member.static || member.type !== 'PropertyDefinition') continue;
            source.needs.push(...namesReadBy(member.value));
            const id = member.key.name === 'wnd' && member.value && windowId(member.value);
            if (id) source.windows.push([id, node.id.name]);
        }
    }
    return source;
}

const baseName = (path: string) => path.replace(/^.*\//, '').replace(/\.ts$/, '');

/** Writes the list behind each door: what others are built on first, whoever imports what. */
export function writeDoors(): void {
    const code = /^(?!.*(\.test|\.play|\.d|\/index|game\/late)\.ts$).*\.ts$/;
    const game = listFiles('game', code);
    const doors: Door[] = [
        { list: 'dep_libs/engine/index.ts', space: () => 'vq.engine', files: listFiles('dep_libs/engine', code) },
        { list: 'dep_libs/vqcore/index.ts', space: path => `vq.${path.split('/')[2]}`, files: listFiles('dep_libs/vqcore', code) },
        { list: 'game/index.ts', space: () => 'vq.game', files: game.filter(f => !f.includes('/late/')) },
        { list: 'game/late.ts', space: () => 'vq.game', files: game.filter(f => f.includes('/late/')) },
    ];
    const errors: string[] = [];
    const windows: [id: number, name: string, door: string, path: string][] = [];
    const late = new Set<string>(),
        shared = new Map<string, number>();
    for (const f of doors[3].files) read(f).names.forEach(n => late.add(n));
    for (const door of doors) {
        const sources = door.files.map(read);
        for (const s of sources) for (const path of s.joins) s.needs.push(...(sources.find(o => o.path === path)?.needs ?? []));
        const joined = new Set(sources.flatMap(s => s.joins));
        const offered = sources.filter(s => s.names.length && !joined.has(s.path));
        const owner = new Map<string, Source>();
        for (const s of offered) {
            for (const name of s.names) {
                const other = owner.get(name);
                if (other) errors.push(`${name} stands in ${other.path} and in ${s.path}`);
                owner.set(name, s);
                for (const [key, value] of s.numbers) if (key.split('.')[0] === name) shared.set(key, value);
            }
            if (door === doors[2])
                for (const n of s.needs) if (late.has(n)) errors.push(`${s.path} is built on ${n}, which comes with the extension script`);
        }
        for (const s of offered) {
            for (const [id, name] of s.windows) {
                const number = /^\d/.test(id) ? Number(id) : (s.numbers.get(id) ?? shared.get(id));
                if (number === undefined) errors.push(`${s.path}: the id ${id} of ${name} is no plain number`);
                else windows.push([number, name, door === doors[3] ? '#late' : '#game', s.path]);
            }
        }
        const order: Source[] = [],
            state = new Map<Source, 1 | 2>();
        const visit = (s: Source) => {
            if (state.has(s)) return;
            state.set(s, 1);
            for (const n of s.needs) {
                const base = owner.get(n);
                if (base && base !== s) visit(base);
            }
            state.set(s, 2);
            order.push(s);
        };
        offered.forEach(visit);
        const dir = door.list.replace(/\/[^/]*$/, '/');
        const from = (s: Source) => `'./${s.path.slice(dir.length).replace(/\.ts$/, '')}'`;
        const lines = order.map(s => (s.joins.length ? `export * as ${baseName(s.path)} from ${from(s)};` : `export * from ${from(s)};`));
        writeIfChanged(door.list, ['// Written by `npm run doors`.', ...lines, ...registration(door, order)].join('\n') + '\n');
    }
    const ids = new Map<number, string>();
    for (const [id, name] of windows) {
        if (ids.has(id)) errors.push(`window ${id} is both ${ids.get(id)} and ${name}`);
        ids.set(id, name);
    }
    windows.sort((a, b) => a[0] - b[0]);
    writeIfChanged(
        'build/types/windows.ts',
        [
            '// Written by `npm run doors`: the class of each window id.',
            'export interface WndClasses {',
            ...windows.map(([id, name, from]) => `    ${id}: import('${from}').${name};`),
            '}',
        ].join('\n') + '\n',
    );
    writeIfChanged('build/windows.json', JSON.stringify(Object.fromEntries(windows.map(([id, , , path]) => [id, path]))));
    if (errors.length) throw new Error(errors.join('\n'));
}

/** Gives every class behind a door its full name, from the name of its export. Those of the core library go by "vq.core" too. */
function registration(door: Door, order: Source[]): string[] {
    const core = 'vq.core',
        isCore = door.list.startsWith('dep_libs/vqcore');
    const spaces = new Set([...(isCore ? [core] : []), ...order.map(s => door.space(s.path))]);
    return [
        `import * as all from './${baseName(door.list)}';`,
        `import { registerClasses } from '${door.list.startsWith('dep_libs/engine') ? './base/registry' : '#engine'}';`,
        // Each by itself: an object of all exports would take the page long to make.
        ...[...spaces].map(space => {
            const classes = order.filter(s => space === core || door.space(s.path) === space).flatMap(s => s.classes);
            return `registerClasses('${space}', {\n${classes.map(name => `    ${name}: all.${name},\n`).join('')}});`;
        }),
    ];
}

export default function main(): void {
    writeDoors();
    writeLists();
}
