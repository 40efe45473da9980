import { spawnSync } from 'node:child_process';
import { bundleTests } from '../build/bundle';

/** Runs the Node tests; `npm test -- word` runs those whose path holds the word. */
export default async function main([match = '']: string[]): Promise<number> {
    const files = await bundleTests(match);
    if (!files.length) return 0;
    return spawnSync(process.execPath, ['--enable-source-maps', '--test', ...files], { stdio: 'inherit' }).status ?? 1;
}
