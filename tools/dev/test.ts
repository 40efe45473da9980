import { spawnSync } from 'node:child_process';
import { bundleTests } from '../build/bundle';
import { browserRun } from './browserRun';

/** Runs the Node tests, then the game in a browser; `npm test -- word` runs those whose path holds the word. */
export default async function main([match = '']: string[]): Promise<number> {
    const files = await bundleTests(match);
    const failed = files.length
        ? (spawnSync(process.execPath, ['--enable-source-maps', '--test', ...files], { stdio: 'inherit' }).status ?? 1)
        : 0;
    return failed || !'tools/dev/browserRun.ts'.includes(match) ? failed : browserRun();
}
