import { spawnSync } from 'node:child_process';
import { writeDoors } from './doors';
import { writeSkinTypes } from './skins';

/** Writes the generated lists and types, then checks all types. */
export default function main(): number {
    writeDoors();
    writeSkinTypes();
    return spawnSync(process.execPath, ['node_modules/typescript/bin/tsc', '-p', '.'], { stdio: 'inherit' }).status ?? 1;
}
