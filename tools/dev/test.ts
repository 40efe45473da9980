import { spawnSync } from 'node:child_process';
import { bundleTests } from '../build/bundle';
import { browserRun } from './browserRun';

/** Runs the Node tests, then the game in a browser; `npm test -- word` runs only the tests whose path holds the word, and `browser` names the latter. */
export default async function main([match = '']: string[]): Promise<number> {
    const files = match === 'browser' ? [] : await bundleTests(match);
    const failed = files.length ? spawnSync(process.execPath, ['--enable-source-maps', '--test', ...files], { stdio: 'inherit' }).status ?? 1 : 0;
    return failed || match && match !== 'browser' ? failed : browserRun();
}
