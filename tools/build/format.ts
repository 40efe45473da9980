import { spawnSync } from 'node:child_process';
import { mendImports } from './imports';

/** Runs a command of an installed package and returns its exit code. */
export function runPackage(script: string, ...args: string[]): number {
    return spawnSync(process.execPath, [`node_modules/${script}`, ...args], { stdio: 'inherit' }).status ?? 1;
}

export const runFormatter = (mode: '--write' | '--check') => runPackage('oxfmt/bin/oxfmt', mode, '**/*.ts');

/** Mends the imports of all TypeScript files and formats them in place. */
export default function main(): number {
    mendImports();
    return runFormatter('--write');
}
