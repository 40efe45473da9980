import { readFileSync } from 'node:fs';
import type { Browser } from 'playwright-core';
import { MADE } from '../../build/deliver';
import { start } from '../../standin/server';
import { openBrowser } from '../browser';
import { GamePage } from '../gamePage';
import { windowGroups } from '../play/jobs';
import { Session } from '../play/Session';
import { Releases } from '../Releases';

const LARGEST = 6;

/** How long the files that follow the main screen are waited for. */
const AFTER_MS = 8000;

type File = [name: string, bytes: number];

/** Lets the page note every file, and the scripts that hold up a frame. */
const WATCH = `performance.setResourceTimingBufferSize(5000);
globalThis.longScripts = [];
new PerformanceObserver(list => longScripts.push(...list.getEntries().flatMap(frame => frame.scripts))).observe({ type: 'long-animation-frame' });`;

function describe(what: string, files: File[], budget?: number): string {
    const kB = (bytes: number) => `${Math.round(bytes / 1000)} kB`;
    const largest = files.sort((a, b) => b[1] - a[1]).slice(0, LARGEST);
    return `${what}: ${kB(files.reduce((sum, file) => sum + file[1], 0))}${budget ? ` (at most ${budget})` : ''}; largest: ${largest.map(([name, size]) => `${name} ${kB(size)}`).join(', ')}`;
}

/**
 * What a new account is sent until it can sign in, and from there to its first screen of the game. A screen counts when it has all
 * of its pictures, not when its window opens.
 */
async function bytesSent(browser: Browser): Promise<string[]> {
    const standIn = await start({ port: 0, fresh: true });
    const game = await GamePage.open(
        browser,
        { url: `http://127.0.0.1:${standIn.port}/`, width: 405, height: 720 },
        async page => void (await page.addInitScript(WATCH)),
    );
    const sentUntilQuiet = () =>
        game.run<File[]>(`engine.resources.whenQuiet().then(() => {
            const entries = [...performance.getEntriesByType('resource'), ...(game.DynFlag.IsLoginEnd ? [] : performance.getEntriesByType('navigation'))];
            performance.clearResourceTimings();
            return entries.map(e => [e.name.replace(/^.*\\//, ''), e.encodedBodySize]);
        })`);
    try {
        await game.signInShown();
        const first = await sentUntilQuiet();
        await game.signIn('alice', 'secret1', true);
        await game.inGame();
        const shownAt = await game.run<number>('performance.now()'),
            second = await sentUntilQuiet();
        await game.until('the full tables', 'game.DynFlag.isAllCfgLoaded');
        await game.page.waitForTimeout(AFTER_MS);
        // These two start by the clock, on a slow machine before the last picture. The main screen doesn't wait for them.
        const rest = await game.run<string[]>(
            "['main_ext0', 'cfgjson_zip'].map(key => engine.resources.addressOf(engine.resources.getItem(key)))",
        );
        const isRest = ([name]: File) => rest.some(address => address.endsWith(name));
        const third = [...second.filter(isRest), ...(await sentUntilQuiet())];
        const longest = await game.run<number>(
            `Math.max(0, ...longScripts.filter(s => s.startTime > ${shownAt} && s.invoker !== 'FrameRequestCallback').map(s => s.duration))`,
        );
        return [
            describe('bytes until the sign-in', first, 950),
            describe(
                'further bytes until the main screen',
                second.filter(file => !isRest(file)),
                1050,
            ),
            describe('behind the main screen', third),
            `longest task between frames meanwhile: ${Math.round(longest)} ms`,
        ];
    } finally {
        await game.close();
        await standIn.close();
    }
}

/** What a player who comes back asks for until the main screen stands: of the release that he has, and of the next one. */
async function returnsAsk(browser: Browser): Promise<string[]> {
    const releases = await Releases.begin(),
        lines: string[] = [];
    await releases.publish();
    const standIn = await start({ port: 0, dist: releases.dist }),
        url = `http://127.0.0.1:${standIn.port}/`,
        game = await GamePage.open(browser, { url, width: 405, height: 720 }, async page => void (await page.addInitScript(WATCH)));
    const enter = async (isNew: boolean) => {
        await game.signIn('alice', 'secret1', isNew);
        await game.enter();
        await game.inGame();
        return game.run<File[]>(`engine.resources.whenQuiet().then(() =>
            [...performance.getEntriesByType('resource'), ...performance.getEntriesByType('navigation')]
                .filter(e => e.transferSize)
                .map(e => [e.name.replace(/[?].*|^.*\\/(?=.)/g, ''), e.transferSize]))`);
    };
    const comeBack = async () => {
        await game.page.goto('about:blank');
        await game.page.goto(url);
        return enter(false);
    };
    const note = (what: string, files: File[]) =>
        lines.push(describe(`a start ${what}, until the main screen: ${files.length} requests`, files));
    try {
        await enter(true);
        await game.page.waitForTimeout(AFTER_MS);
        // The second visit shows a little more than the first.
        await comeBack();
        note('on the same release', await comeBack());
        releases.change('art/icons/diamond_blue.webp', readFileSync(`${MADE}/art/icons/diamond_pink.webp`));
        await releases.publish();
        note('after one picture has changed', await comeBack());
        return lines;
    } finally {
        await game.close();
        await standIn.close();
        releases.remove();
    }
}

/** Prints the figures of the whole game beside what they may be. */
export async function printBudgets(): Promise<void> {
    const browser = await openBrowser();
    const say = console.log;
    // The stand-in writes for those who look at it.
    console.log = () => {};
    try {
        const lines = [...(await bytesSent(browser)), ...(await returnsAsk(browser))];
        const ids = windowGroups(() => true).flatMap(([, group]) => group);
        const { faults } = await Session.run(
            browser,
            { size: [720, 1280], isDrawn: true, signedOut: true, commands: ['activities'] },
            async session => void lines.push(...(await session.task('budgets', ids))),
        );
        for (const line of [...lines, ...faults]) say(`budgets   ${line}`);
    } finally {
        console.log = say;
        await browser.close();
    }
}
