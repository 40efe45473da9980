import { readFileSync, writeFileSync } from 'node:fs';
import { listFiles } from './files';
import { outlineOf, saveOutlines } from './outline';
import { isLate } from './places';

const DOORS = /import (type )?\{([^{}]*)\} from '(#game|#late)';\n/g;

const plain = (name: string) => name.replace(/^type /, '').toLowerCase();

/** Which of the game's two scripts exports a name; undefined where both do. */
function owners(): Map<string, string | undefined> {
    const owner = new Map<string, string | undefined>();
    for (const path of listFiles('game', /^(?!.*(\.test|\.play|\.d|\/index|game\/late)\.ts$).*\.ts$/)) {
        const door = isLate(path) ? '#late' : '#game';
        for (const name of outlineOf(path).exports) owner.set(name, owner.has(name) && owner.get(name) !== door ? undefined : door);
    }
    return owner;
}

/** Takes each name from the script that has it, so that a file can move into `late/` or back without edits elsewhere. */
export function mendImports(): void {
    const owner = owners();
    for (const path of ['game', 'tools'].flatMap(dir => listFiles(dir, /(?<!game\/(index|late))\.ts$/))) {
        const code = readFileSync(path, 'utf8');
        const names = new Map<string, string[]>([
            ['#game', []],
            ['#late', []],
        ]);
        let hasMoved = false;
        for (const [, isType, list, door] of code.matchAll(DOORS)) {
            for (const written of list.split(',').map(it => it.trim())) {
                if (!written) continue;
                const name = isType && !written.startsWith('type ') ? `type ${written}` : written;
                const bare = name.replace(/^type | as .*/g, '');
                // Message classes stand in both scripts; late code takes the one with all messages.
                const right = /^Msg[A-Z]/.test(bare) ? door : (owner.get(bare) ?? door);
                hasMoved ||= right !== door;
                names.get(right)!.push(name);
            }
        }
        if (!hasMoved) continue;
        const lines = [...names].flatMap(([door, all]) => {
            const isType = all.every(name => name.startsWith('type '));
            const sorted = [...new Set(all)].sort((a, b) => (plain(a) < plain(b) ? -1 : 1)).map(name => (isType ? name.slice(5) : name));
            return all.length ? `import ${isType ? 'type ' : ''}{ ${sorted.join(', ')} } from '${door}';\n` : [];
        });
        let isFirst = true;
        const mended = code.replace(DOORS, () => {
            const text = isFirst ? lines.join('') : '';
            isFirst = false;
            return text;
        });
        writeFileSync(path, mended);
    }
    saveOutlines();
}
