import type { Browser } from 'playwright-core';
import { start } from '../../standin/server';
import { openBrowser } from '../browser';
import { GamePage } from '../gamePage';
import { windowGroups } from '../play/jobs';
import { Session } from '../play/Session';

const LARGEST = 6;

/** What a new account is sent until it can sign in, and from there to its first screen of the game. */
async function bytesSent(browser: Browser): Promise<string[]> {
    const standIn = await start({ port: 0, fresh: true });
    const game = await GamePage.open(browser, { url: `http://127.0.0.1:${standIn.port}/`, width: 405, height: 720 });
    const sentSince = async (what: string, budget: number) => {
        const files = await game.run<[string, number][]>(
            "performance.getEntriesByType('resource').map(e => [e.name.replace(/^.*\\//, ''), e.encodedBodySize]).concat(performance.clearResourceTimings() ?? [])",
        );
        const kB = (bytes: number) => `${Math.round(bytes / 1000)} kB`;
        const largest = files.sort((a, b) => b[1] - a[1]).slice(0, LARGEST);
        return `${what}: ${kB(files.reduce((sum, file) => sum + file[1], 0))} (at most ${budget}); largest: ${largest.map(([name, size]) => `${name} ${kB(size)}`).join(', ')}`;
    };
    try {
        await game.signInShown();
        const first = await sentSince('bytes until the sign-in', 950);
        await game.signIn('alice', 'secret1', true);
        await game.inGame();
        return [first, await sentSince('further bytes until the main screen', 1200)];
    } finally {
        await game.close();
        await standIn.close();
    }
}

/** Prints the figures of the whole game beside what they may be. */
export async function printBudgets(): Promise<void> {
    const browser = await openBrowser();
    const say = console.log;
    // The stand-in writes for those who look at it.
    console.log = () => {};
    try {
        const lines = await bytesSent(browser);
        const ids = windowGroups(() => true).flatMap(([, group]) => group);
        const { faults } = await Session.run(
            browser,
            { size: [720, 1280] },
            async session => void lines.push(...(await session.task('budgets', ids))),
        );
        for (const line of [...lines, ...faults]) say(`budgets   ${line}`);
    } finally {
        console.log = say;
        await browser.close();
    }
}
