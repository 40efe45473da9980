import { readFileSync } from 'node:fs';
import type { Browser, BrowserContext, CDPSession, Page } from 'playwright-core';
import { pictureSize } from '#engine';
import { bundleForTools } from '../../build/bundle';
import { lastRelease } from '../../build/release';
import { BECOME_OLDER } from './olderBrowsers';
import { installRig, type Kept } from './rig';
import type { Host } from './types';

/** Every play begins on a Wednesday at the server's noon. */
export const BEGIN = Date.parse('2027-01-06T12:00:00+08:00');
const SCRIPT = 'build/browser/play.js';
const PHONE = 'Mozilla/5.0 (Linux; Android 14) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/130.0.0.0 Mobile Safari/537.36';

let script: Promise<string> | undefined;
let files: string | undefined;

/** A stack of the plays' script, with the source file of each line: the script names them before their code. */
export function withSources(stack: string): string {
    return stack.replace(/\bplay\.js:(\d+)/g, (place, line) => {
        const files = readFileSync(SCRIPT, 'utf8')
            .split('\n', line)
            .flatMap(it => /^\t\/\/ ([\w./]+\.ts)$/.exec(it)?.[1] ?? []);
        return `${files.at(-1)}, ${place}`;
    });
}

/** The texts of the built game, and the sizes of its pictures, by address. */
function gameFiles(): string {
    if (files) return files;
    const all: Kept['files'] = {};
    for (const path of lastRelease().files) {
        if (!/^resource\/.*\.(skml|json|tmx|txt|webp|png|jpg|mp3|wav)$/.test(path)) continue;
        const content = readFileSync(`dist/${path}`);
        const size = pictureSize(content);
        all[`/${path}`] = size ? [size.width, size.height] : /\.(mp3|wav)$/.test(path) ? '' : content.toString();
    }
    return (files = JSON.stringify(all));
}

/**
 * A page that serves one play after the other, each from an empty store. It was opened by a first page of the same address,
 * with which it shares its memory: that one keeps the game's files, and the browser keeps the compiled scripts.
 */
export class PlayPage {
    private static idle: PlayPage[] = [];
    page!: Page;
    private keeper!: Page;
    private second?: Page;
    private isSpent = false;
    private clock?: CDPSession;
    host!: Host;
    /** The port stays the same, or the browser would lose what it has cached. */
    port = 0;

    private constructor(
        private readonly context: BrowserContext,
        private readonly isDrawn: boolean,
        private readonly isPhone: boolean,
    ) {}

    static async take(browser: Browser, isDrawn: boolean, isPhone: boolean): Promise<PlayPage> {
        const at = this.idle.findIndex(it => it.isDrawn === isDrawn && it.isPhone === isPhone && it.context.browser() === browser);
        if (at >= 0) return this.idle.splice(at, 1)[0];
        return new PlayPage(await browser.newContext(isPhone ? { userAgent: PHONE, deviceScaleFactor: 2 } : {}), isDrawn, isPhone);
    }

    /** Needs the server on its port. */
    async open(port: number, width: number, height: number): Promise<void> {
        if (!this.page) await this.build(port);
        await this.page.setViewportSize({ width, height });
    }

    private async build(port: number): Promise<void> {
        this.port = port;
        script ??= bundleForTools('tools/dev/play/page.ts', SCRIPT, ['#engine', '#core', '#game', '#late']).then(() =>
            readFileSync(SCRIPT, 'utf8'),
        );
        const keeper = (this.keeper = await this.context.newPage());
        await keeper.goto(`http://127.0.0.1:${port}/vqvc.res.js`);
        await keeper.evaluate(
            ([all, play]) => {
                const kept: Kept = { files: JSON.parse(all), script: play, digests: new Map(), archives: new Map() };
                Object.assign(globalThis, { kept });
            },
            [gameFiles(), `${await script}\n//# sourceURL=play.js`],
        );
        this.page = await this.openWindow('page');
    }

    /** The page of the second player. */
    async openSecond(width: number, height: number): Promise<Page> {
        this.second ??= await this.openWindow('second');
        await this.second.setViewportSize({ width, height });
        return this.second;
    }

    private async openWindow(name: string): Promise<Page> {
        const [page] = await Promise.all([
            this.context.waitForEvent('page'),
            this.keeper.evaluate(`void (kept.${name} = open('about:blank'))`),
        ]);
        await page.exposeFunction('askHost', (name: keyof Host, args: unknown[]) =>
            (this.host[name] as (...args: unknown[]) => unknown)(...args),
        );
        await page.addInitScript('globalThis.host = new Proxy({}, { get: (_, name) => (...args) => askHost(name, args) })');
        await page.addInitScript(BECOME_OLDER);
        await page.addInitScript(installRig, { isDrawn: this.isDrawn, date: BEGIN });
        return page;
    }

    /** Bytes of the game's heap after a full collection, without what the first page has kept. The page serves no further play. */
    async heapUsed(): Promise<number> {
        this.isSpent = true;
        await this.keeper.evaluate("kept.files = {}; kept.script = ''; kept.digests.clear(); kept.archives.clear()");
        const devtools = await this.context.newCDPSession(this.page);
        await devtools.send('HeapProfiler.collectGarbage');
        return (await devtools.send('Runtime.getHeapUsage')).usedSize;
    }

    async threadTime(): Promise<number> {
        if (!this.clock) {
            this.clock = await this.context.newCDPSession(this.page);
            await this.clock.send('Performance.enable', { timeDomain: 'threadTicks' });
        }
        const { metrics } = await this.clock.send('Performance.getMetrics');
        return metrics.find(it => it.name === 'ThreadTime')!.value * 1000;
    }

    /** Leaves nothing behind for the next play; after a failure not even the page. */
    async leave(failed: boolean): Promise<void> {
        const { page, second, context, port } = this;
        if (failed || this.isSpent || !page) return context.close();
        for (const it of second ? [page, second] : [page]) {
            it.removeAllListeners('pageerror');
            it.removeAllListeners('console');
            await it.goto('about:blank');
        }
        const devtools = await context.newCDPSession(page);
        await devtools.send('Storage.clearDataForOrigin', {
            origin: `http://127.0.0.1:${port}`,
            storageTypes: 'cookies,local_storage,indexeddb,service_workers',
        });
        await devtools.detach();
        PlayPage.idle.push(this);
    }
}
