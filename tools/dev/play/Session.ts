import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import type { Browser, Page } from 'playwright-core';
import { WND } from '#game';
import { bundleForTools } from '../../build/bundle';
import { writeIfChanged } from '../../build/files';
import { commands } from '../../standin/game/answers';
import { Connection } from '../../standin/game/Connection';
import { beforeLogin } from '../../standin/game/hooks';
import { makeVeteran, newRole, USER_DATA_ENTERED } from '../../standin/game/role';
import { start, type StandIn } from '../../standin/server';
import type { Tasks } from './page';
import { installRig } from './rig';
import type { Host, Setup } from './types';

/** Every play begins on a Wednesday at the server's noon. */
const BEGIN = Date.parse('2027-01-06T12:00:00+08:00');
const PASSWORD = createHash('md5').update('secret1').digest('hex');
const SERVER = 1;
const SCRIPT = 'build/browser/play.js';
/** Real time after which a task counts as stuck. */
const STUCK_MS = 600_000;

let script: Promise<string> | undefined;

export interface SessionOptions extends Setup {
    size?: number[];
    takesPictures?: boolean;
}

/** One page with a stand-in of its own, whose clock follows the page's frames. */
export class Session {
    readonly faults = new Set<string>();
    /** Files of the pictures that were saved. */
    readonly pictures: string[] = [];
    private standIn!: StandIn;
    private page!: Page;

    private constructor(private readonly options: SessionOptions) {}

    /** Logs in, runs what is given, and collects whatever went wrong in page or stand-in. */
    static async run(browser: Browser, options: SessionOptions, use: (session: Session) => Promise<void>): Promise<Session> {
        const session = new Session(options);
        const [width, height] = options.size ?? (options.web ? [1280, 720] : [405, 720]);
        const context = await browser.newContext({ viewport: { width, height } });
        session.standIn = await session.startStandIn();
        try {
            session.page = await context.newPage();
            await session.watchPage();
            await session.load();
            await use(session);
            await session.collectFaults();
        } catch (e) {
            session.faults.add((e as Error).message);
        } finally {
            await context.close();
            await session.standIn.close();
        }
        return session;
    }

    async task<K extends keyof Tasks>(name: K, ...args: Parameters<Tasks[K]>): Promise<Awaited<ReturnType<Tasks[K]>>> {
        let timer: NodeJS.Timeout | undefined;
        const stuck = new Promise((_, fail) => (timer = setTimeout(() => fail(new Error(`The page is stuck in "${name}"`)), STUCK_MS)));
        return Promise.race([this.page.evaluate(`tasks.${name}(...${JSON.stringify(args)})`), stuck]).finally(() =>
            clearTimeout(timer),
        ) as any;
    }

    async collectFaults(): Promise<void> {
        for (const fault of await this.task('faults')) this.faults.add(fault);
    }

    /** Loads the page, for the first time or again, and enters the game. */
    async load(): Promise<void> {
        const { page, standIn } = this;
        const { role, web, signedOut, page: file = '', takesPictures = false } = this.options;
        script ??= bundleForTools('tools/dev/play/page.ts', SCRIPT, ['#engine', '#core', '#game', '#late']).then(() =>
            readFileSync(SCRIPT, 'utf8'),
        );
        await page.goto(`http://127.0.0.1:${standIn.port}/${file}${web ? `${file.includes('?') ? '&' : '?'}VQ_WEB_GAME=1` : ''}`, {
            waitUntil: 'commit',
        });
        const isReady = file
            ? `!!document.querySelector('[data-question=login]')`
            : `globalThis.vq?.game?.Config && vq.core.UIMgr.Ins.IsWndVisible(${WND.startScreen})`;
        await page.waitForFunction(isReady, undefined, { timeout: STUCK_MS, polling: 50 });
        await page.evaluate(`rig.date = ${standIn.store.clock.now * 1000}`);
        await page.addScriptTag({ content: `${await script}\n//# sourceURL=play.js` });
        await this.task('begin', { role, signedOut }, takesPictures);
    }

    private async startStandIn(): Promise<StandIn> {
        const standIn = await start({
            port: 0,
            seed: 1,
            time: () => BEGIN,
            onFault: text => this.faults.add(`Stand-in: ${text}`),
            onText(c, seconds) {
                standIn.passTime(Number(seconds));
                setImmediate(() => c.socket.send('done'));
            },
        });
        addPlayer(standIn, 'alice', this.options);
        addPlayer(standIn, 'bob', { role: 'novice' });
        return standIn;
    }

    private async watchPage(): Promise<void> {
        const { page } = this;
        page.on('pageerror', e => this.faults.add((e.stack ?? e.message).split('\n').slice(0, 5).join('\n')));
        page.on('console', m => m.type() === 'error' && this.faults.add(m.text()));
        const host: Host = {
            resize: (width, height) => page.setViewportSize({ width, height }),
            silenceServer: async () => void (this.standIn.silent = true),
            dropConnections: async () => {
                this.standIn.drop();
                this.standIn.silent = false;
            },
            heapUsed: async () => {
                const devtools = await page.context().newCDPSession(page);
                await devtools.send('HeapProfiler.collectGarbage');
                return (await devtools.send('Runtime.getHeapUsage')).usedSize;
            },
            savePicture: async (name, dataUrl) => {
                const file = `build/shots/${name}.png`;
                writeIfChanged(file, Buffer.from(dataUrl.split(',')[1], 'base64'));
                this.pictures.push(file);
            },
        };
        await page.exposeFunction('askHost', (name: keyof Host, args: unknown[]) =>
            (host[name] as (...args: unknown[]) => unknown)(...args),
        );
        await page.addInitScript('globalThis.host = new Proxy({}, { get: (_, name) => (...args) => askHost(name, args) })');
        await page.addInitScript(installRig, BEGIN);
    }
}

/** An account, and its role as the setup asks for it. */
function addPlayer(standIn: StandIn, name: string, { role = 'veteran', commands: lines = [] }: Setup): void {
    standIn.store.create(name, PASSWORD);
    if (role === 'new') return;
    const c = new Connection(standIn, null!);
    c.account = standIn.store.find(name)!;
    c.account.server = SERVER;
    c.account.roles[SERVER] = newRole(c.account.uid * 100 + SERVER, name === 'alice' ? '雲間旅人' : '山中過客', 1, 1, c.now);
    c.role.userData[USER_DATA_ENTERED] = 1;
    c.quietly(() => {
        beforeLogin.run(c);
        if (role === 'veteran') makeVeteran(c);
        else commands.get('guide')?.act(c);
        for (const [word, ...rest] of lines.map(line => line.split(' '))) {
            if (!commands.has(word)) throw new Error(`There is no command #${word}`);
            commands.get(word)!.act(c, ...rest);
        }
    });
}
