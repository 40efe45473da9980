import type { CDPSession } from 'playwright-core';
import { WND } from '../../../game/constants/windowIds';
import { start } from '../../standin/server';
import { openBrowser } from '../browser';
import { GamePage } from '../gamePage';

const MINUTE_MS = 60_000;
const REST_SECONDS = 10;
/** Until a window that has just opened has its pictures and has come to rest. */
const SETTLE_MS = 5000;
const FIRST_MINUTE_MB = 5;

/** Counts what the page asks of the graphics. */
const WATCH = `performance.setResourceTimingBufferSize(5000);
globalThis.graphics = { draws: 0, uploads: 0 };
for (const [call, count] of [['drawElements', 'draws'], ['drawArrays', 'draws'], ['texImage2D', 'uploads'], ['texSubImage2D', 'uploads']]) {
    const own = WebGL2RenderingContext.prototype[call];
    WebGL2RenderingContext.prototype[call] = function (...all) {
        graphics[count]++;
        return own.apply(this, all);
    };
}`;

/** What a second costs while nobody touches the screen. */
async function rest(game: GamePage, devtools: CDPSession, where: string): Promise<string> {
    const read = async () => {
        const { metrics } = await devtools.send('Performance.getMetrics'),
            { draws, uploads, frames } = await game.run<Record<string, number>>('({ ...graphics, frames: graphics.frames ?? 0 })');
        return { script: metrics.find(it => it.name === 'ScriptDuration')!.value, draws, uploads, frames };
    };
    await game.page.waitForTimeout(SETTLE_MS);
    const from = await read();
    await game.page.waitForTimeout(REST_SECONDS * 1000);
    const to = await read(),
        frames = to.frames - from.frames;
    const each = (name: keyof typeof to, parts: number) => (to[name] - from[name]) / parts;
    return `a second of rest ${where}: ${Math.round(each('script', REST_SECONDS) * 1000)} ms of script for ${Math.round(frames / REST_SECONDS)} frames of ${Math.round(each('draws', frames))} draw calls, ${each('uploads', REST_SECONDS).toFixed(1)} texture uploads`;
}

/** Prints what the first minute loads for a player who has everything, and what the game costs while he only looks at it. */
export async function printRest(): Promise<void> {
    const browser = await openBrowser(),
        say = console.log;
    // The stand-in writes for those who look at it.
    console.log = () => {};
    const standIn = await start({ port: 0, fresh: true, veteran: true });
    const game = await GamePage.open(
        browser,
        { url: `http://127.0.0.1:${standIn.port}/`, width: 405, height: 720 },
        async page => void (await page.addInitScript(WATCH)),
    );
    try {
        const devtools = await game.page.context().newCDPSession(game.page);
        await devtools.send('Performance.enable');
        // A new account enters by itself.
        await game.signIn('alice', 'secret1', true);
        const enteredAt = Date.now();
        await game.inGame();
        await game.run('engine.frameLoop.startTick(() => void (graphics.frames = (graphics.frames ?? 0) + 1))');
        await game.page.waitForTimeout(Math.max(0, enteredAt + MINUTE_MS - Date.now()));
        const files = await game.run<number[]>(
            "['navigation', 'resource'].flatMap(type => performance.getEntriesByType(type)).map(it => it.transferSize).filter(bytes => bytes)",
        );
        const bytes = files.reduce((sum, size) => sum + size, 0);
        say(`rest      a veteran's first minute: ${(bytes / 1e6).toFixed(1)} MB (at most ${FIRST_MINUTE_MB}) in ${files.length} requests`);
        say(`rest      ${await rest(game, devtools, 'on the map')}`);
        await game.run(`core.UIMgr.Ins.OpenWindow(${WND.mainCity})`);
        say(`rest      ${await rest(game, devtools, 'in the city')}`);
    } finally {
        console.log = say;
        await game.close();
        await standIn.close();
        await browser.close();
    }
}
