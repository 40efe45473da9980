import { openBrowser } from '../browser';
import { sideBySide, type Job } from './jobs';
import { withSources } from './PlayPage';
import { Session, type SessionOptions } from './Session';

/** Runs jobs in a browser and prints how each went. Returns the pictures that were saved, and the number of jobs that failed. */
export async function playRun(jobs: Job[], options: SessionOptions = {}): Promise<{ failed: number; pictures: string[] }> {
    const pictures = new Map<Job, string[]>();
    let failed = 0;
    if (!jobs.length) return { failed, pictures: [] };
    const browser = await openBrowser();
    const say = console.log;
    // The stand-in writes for those who look at it.
    console.log = () => {};
    try {
        await sideBySide(jobs, async job => {
            const began = Date.now();
            const session = await Session.run(browser, { ...job.options, ...options }, job.run);
            say(`${session.faults.size ? 'FAILED' : 'ok'}  ${job.name} (${((Date.now() - began) / 1000).toFixed(1)} s)`);
            for (const fault of session.faults) say(`    ${withSources(fault).replaceAll('\n', '\n      ')}`);
            if (session.faults.size) failed++;
            if (session.lacksPicture) {
                const again = await Session.run(browser, { ...job.options, ...options, isDrawn: true }, job.run);
                if (!again.faults.size) say('    Played again for a picture, it passed.');
            }
            pictures.set(job, session.pictures);
        });
    } finally {
        console.log = say;
        await browser.close();
    }
    return { failed, pictures: jobs.flatMap(job => pictures.get(job) ?? []) };
}
