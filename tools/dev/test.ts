import { spawnSync } from 'node:child_process';
import { bundleTests, testFiles } from '../build/bundle';
import { browserRun } from './browserRun';
import { checkWords, matcher, sweepJobs, wayJobs, windowGroups } from './play/jobs';
import { playRun } from './play/playRun';

/** How often each play runs, to find one that fails now and then. */
const TIMES = Number(process.env.PLAY_TIMES) || 1;

/** How many plays of a whole run may fail once and pass when they are played again. */
const MOST_UNSTEADY = 4;

const BROWSER_RUN = 'tools/dev/browserRun.ts';

/** Runs the Node tests, the ways, the sweep and the start of the page. `npm test -- word ...` runs those whose path or name holds a word. */
export default async function main(words: string[]): Promise<number> {
    const others = [...testFiles(), BROWSER_RUN];
    checkWords(words, wanted => others.some(wanted) || !!wayJobs(wanted).length || !!windowGroups(wanted).length);
    const wanted = matcher(words);
    const files = await bundleTests(testFiles().filter(wanted));
    const reporter = words.length ? ['--test-reporter=spec'] : [];
    const failed = files.length
        ? (spawnSync(process.execPath, ['--enable-source-maps', '--test', ...reporter, ...files], { stdio: 'inherit' }).status ?? 1)
        : 0;
    if (failed) return failed;
    const jobs = [...wayJobs(wanted), ...sweepJobs(wanted, false), ...sweepJobs(wanted, true)];
    const { failed: faulty, unsteady } = await playRun(Array.from({ length: TIMES }, () => jobs).flat(), {}, true);
    const started = wanted(BROWSER_RUN) ? await browserRun() : 0;
    // A race in the game shows just so.
    for (const name of unsteady) console.log(`passed only when played again: ${name}`);
    console.log(`plays: ${jobs.length * TIMES - faulty} passed, ${faulty} failed, of which ${unsteady.length} passed when played again`);
    const isForgiven = !words.length && TIMES === 1 && unsteady.length <= MOST_UNSTEADY;
    return started || faulty > (isForgiven ? unsteady.length : 0) ? 1 : 0;
}
