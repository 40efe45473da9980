import { createHash } from 'node:crypto';
import type { Browser, Page } from 'playwright-core';
import { USER_DATA, WND } from '#game';
import { writeIfChanged } from '../../build/files';
import { commands } from '../../standin/game/answers';
import { Connection } from '../../standin/game/Connection';
import { beforeLogin } from '../../standin/game/hooks';
import { makeVeteran, newRole } from '../../standin/game/role';
import { start, type StandIn } from '../../standin/server';
import type { Account } from '../../standin/store';
import type { Tasks } from './page';
import { BEGIN, PlayPage } from './PlayPage';
import type { Host, Setup } from './types';

const PASSWORD = createHash('md5').update('secret1').digest('hex');
const SERVER = 1;
/** Real time after which a task counts as stuck. */
const STUCK_MS = 600_000;

export interface SessionOptions extends Setup {
    size?: number[];
    takesPictures?: boolean;
    /** Each picture becomes frames so many ms apart. */
    filmMs?: number;
    /** Pictures are loaded and drawn; without this no picture is saved. */
    isDrawn?: boolean;
    /** A phone's browser, in which the game fills the screen. */
    isPhone?: boolean;
}

/** One page with a stand-in of its own, whose clock follows the page's frames. */
export class Session {
    readonly faults = new Set<string>();
    /** Files of the pictures that were saved. */
    readonly pictures: string[] = [];
    /** A failure asked for a picture while nothing was drawn. */
    lacksPicture = false;
    private standIn!: StandIn;
    private page!: Page;

    private constructor(
        private readonly options: SessionOptions,
        private readonly playPage: PlayPage,
    ) {}

    /** Logs in, runs what is given, and collects whatever went wrong in page or stand-in. */
    static async run(browser: Browser, options: SessionOptions, use: (session: Session) => Promise<void>): Promise<Session> {
        const [width, height] = options.size ?? (options.web ? [1280, 720] : [405, 720]);
        const playPage = await PlayPage.take(browser, !!(options.isDrawn || options.takesPictures), !!options.isPhone);
        const session = new Session(options, playPage);
        session.standIn = await session.startStandIn();
        try {
            await playPage.open(session.standIn.port, width, height);
            session.page = playPage.page;
            session.watch(session.page);
            session.playPage.host = session.host();
            await session.load();
            await use(session);
            await session.collectFaults();
        } catch (e) {
            session.faults.add((e as Error).message);
        } finally {
            await playPage.leave(!!session.faults.size);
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
        const { role, signedOut } = this.options;
        await this.open(this.page);
        await this.task('begin', { role, signedOut }, !!this.options.takesPictures, this.options.filmMs);
    }

    /** What the server keeps now. */
    get state(): string {
        return this.standIn.store.state;
    }

    /** Loads the page again, on a server that goes on from a state. With each seed chance is another, and it is a minute later. */
    async loadFrom(state: string, seed: number, account: string): Promise<void> {
        await this.page.goto('about:blank');
        await this.standIn.close();
        this.standIn = await this.startStandIn(seed, state);
        this.standIn.passTime(seed * 60);
        await this.open(this.page);
        await this.task('beginAs', account, seed);
    }

    /** Opens the game's start screen, with the script of the plays. */
    private async open(page: Page): Promise<void> {
        const { standIn } = this;
        const { web, page: file = '' } = this.options;
        await page.goto(`http://127.0.0.1:${standIn.port}/${file}${web ? `${file.includes('?') ? '&' : '?'}VQ_WEB_GAME=1` : ''}`, {
            waitUntil: 'commit',
        });
        const isReady = file
            ? `!!document.querySelector('[data-question=login]')`
            : `globalThis.vq?.game?.Config && vq.core.UIMgr.Ins.IsWndVisible(${WND.startScreen})`;
        await page.waitForFunction(isReady, undefined, { timeout: STUCK_MS, polling: 50 });
        await page.evaluate(`rig.date = ${standIn.store.clock.now * 1000}`);
        if (!(await page.evaluate('vqExec(opener.kept.script), !!globalThis.tasks')))
            throw new Error('The script of the plays ended with this error');
    }

    private async startStandIn(seed = 1, state?: string): Promise<StandIn> {
        const standIn = await start({
            port: this.playPage.port,
            seed,
            state,
            time: () => BEGIN,
            onFault: text => this.faults.add(`Stand-in: ${text}`),
            onText(c, seconds) {
                const isMore = c.passFrame();
                standIn.passTime(Number(seconds));
                setImmediate(() => c.socket?.send(isMore || c.isLate ? 'more' : ''));
            },
        });
        if (state) return standIn;
        addPlayer(standIn, 'alice', this.options);
        addPlayer(standIn, 'bob', { role: 'novice', ...this.options.second });
        return standIn;
    }

    private watch(page: Page): void {
        page.on('pageerror', e => this.faults.add((e.stack ?? e.message).split('\n').slice(0, 5).join('\n')));
        page.on('console', m => m.type() === 'error' && this.faults.add(m.text()));
    }

    private host(): Host {
        const { page } = this;
        return {
            resize: (width, height) => page.setViewportSize({ width, height }),
            openSecond: async () => {
                const { width, height } = page.viewportSize()!,
                    second = await this.playPage.openSecond(width, height);
                second.removeAllListeners('pageerror');
                second.removeAllListeners('console');
                this.watch(second);
                await this.open(second);
                await second.evaluate(`tasks.begin({ signedOut: true }, ${!!this.options.takesPictures})`);
            },
            silenceServer: async (hears, account) => {
                this.standIn.cutOff = account;
                this.standIn[hears ? 'mute' : 'silent'] = true;
            },
            dropConnections: async account => {
                this.standIn.drop(account);
                this.standIn.silent = this.standIn.mute = false;
            },
            heapUsed: () => this.playPage.heapUsed(),
            threadTime: () => this.playPage.threadTime(),
            missPicture: async () => void (this.lacksPicture = true),
            savePicture: async (name, dataUrl) => {
                const file = `build/shots/${name}.png`;
                writeIfChanged(file, Buffer.from(dataUrl.split(',')[1], 'base64'));
                this.pictures.push(file);
            },
        };
    }
}

/** All players have the same password, so it is hashed once. */
let known: Account | undefined;

/** An account, and its role as the setup asks for it. */
function addPlayer(standIn: StandIn, name: string, { role = 'veteran', commands: lines = [] }: Setup): void {
    standIn.store.create(name, PASSWORD, known);
    known ??= standIn.store.find(name);
    if (role === 'new') return;
    const c = new Connection(standIn, null!);
    c.account = standIn.store.find(name)!;
    c.account.server = SERVER;
    c.account.roles[SERVER] = newRole(c.account.uid * 100 + SERVER, name === 'alice' ? '雲間<b>人' : '山中過客', 1, 1, c.now);
    c.role.userData[USER_DATA.hasEntered] = 1;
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
