import { openBrowser } from '../browser';
import { sideBySide, type Job } from './jobs';
import { withSources } from './PlayPage';
import { Session, type SessionOptions } from './Session';

interface Outcome {
    failed: number;
    /** The failed plays that passed when they were played again. */
    unsteady: string[];
    /** What was saved. */
    pictures: string[];
}

/** Runs jobs in a browser and prints how each went. @param triesAgain plays again what fails, not only for a picture */
export async function playRun(jobs: Job[], options: SessionOptions = {}, triesAgain = false): Promise<Outcome> {
    const pictures = new Map<Job, string[]>(),
        unsteady: string[] = [];
    let failed = 0;
    if (!jobs.length) return { failed, unsteady, pictures: [] };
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
            pictures.set(job, session.pictures);
            if (!session.faults.size) return;
            failed++;
            if (!session.lacksPicture && !triesAgain) return;
            const again = await Session.run(browser, { ...job.options, ...options, isDrawn: session.lacksPicture }, job.run);
            if (again.faults.size) return;
            unsteady.push(job.name);
            say('    Played again, it passed.');
        });
    } finally {
        console.log = say;
        await browser.close();
    }
    return { failed, unsteady, pictures: jobs.flatMap(job => pictures.get(job) ?? []) };
}
