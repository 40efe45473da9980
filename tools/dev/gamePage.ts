import type { Browser, Page } from 'playwright-core';

export interface GameOptions {
    /** Address of the running stand-in. */
    url: string;
    width: number;
    height: number;
    /** The wide layout of desktop browsers. */
    web?: boolean;
    /** Told of everything that goes wrong in the page. */
    onError?: (text: string) => void;
}

/** Windows of the way into the game. */
const WND = { signIn: 35, start: 48, loading: 49, intro: 59, topBar: 610 };
const TIMEOUT = 60000;
/** After a finger has closed a window, the game takes one that comes down sooner than this for a tremble. */
const NEXT_TAP_MS = 150;

const findText = (text: string) =>
    `(function find(it) { return it.visible && (it.text === '${text}' || it.children?.some(find)); })(engine.player.stage)`;

/** The running game in a browser, played through its windows as a person does. */
export class GamePage {
    private constructor(readonly page: Page) {}

    /** Opens the start page; `ready` waits for what follows. */
    static async open(
        browser: Browser,
        { url, width, height, web = false, onError = console.error }: GameOptions,
        prepare?: (page: Page) => Promise<void>,
    ): Promise<GamePage> {
        const page = await (await browser.newContext({ viewport: { width, height } })).newPage();
        page.on('pageerror', e => onError(e.stack ?? e.message));
        page.on('console', m => {
            if (m.type() === 'error') onError(m.text());
        });
        await prepare?.(page);
        await page.goto(`${url}${web ? '?VQ_WEB_GAME=1' : ''}`, { waitUntil: 'commit' });
        return new GamePage(page);
    }

    close(): Promise<void> {
        return this.page.context().close();
    }

    /** Runs code with everything of the game in reach; answers its value. */
    run<T>(code: string): Promise<T> {
        return this.page.evaluate(`(() => { const { core, game, engine } = vq; return ${code}; })()`) as Promise<T>;
    }

    async until(what: string, condition: string): Promise<void> {
        try {
            await this.page.waitForFunction(
                `(() => { const { core, game, engine } = globalThis.vq ?? {}; return !!game?.Config && (${condition}); })()`,
                undefined,
                { timeout: TIMEOUT, polling: 30 },
            );
        } catch (e) {
            const path = `build/shots/no ${what}.png`;
            await this.page.screenshot({ path }).catch(() => {});
            throw new Error(`Never came: ${what}. See ${path}. ${(e as Error).message.split('\n')[0]}`);
        }
    }

    shown(id: number): Promise<void> {
        return this.until(`window ${id}`, `core.UIMgr.Ins.IsWndVisible(${id})`);
    }

    /** Waits until a text stands on the screen. */
    reads(text: string): Promise<void> {
        return this.until(`the text "${text}"`, findText(text));
    }

    shows(text: string): Promise<boolean> {
        return this.run(`!!${findText(text)}`);
    }

    /** Taps the middle of a window's part, once the window answers taps and the part has come to rest. */
    async tap(id: number, part: string): Promise<void> {
        await this.shown(id);
        const find = () =>
            this.run<{ x: number; y: number; hears: boolean }>(`(() => {
            const it = core.UIMgr.Ins.QuerySkin(${id}).${part}, at = it.localToGlobal(it.width / 2, it.height / 2), { stage, canvas } = engine.player, box = canvas.getBoundingClientRect();
            return { x: box.left + at.x / stage.stageWidth * box.width, y: box.top + at.y / stage.stageHeight * box.height, hears: core.TapMeaning.Ins.hears(at.x, at.y) };
        })()`);
        let at = await find();
        for (let last; !last || last.x !== at.x || last.y !== at.y || !at.hears;) {
            last = at;
            await this.page.waitForTimeout(NEXT_TAP_MS);
            // On a busy machine the layout of what the last tap has changed comes later still.
            await this.run('new Promise(done => engine.frameLoop.callOnceDrawn(done))');
            at = await find();
        }
        await this.page.mouse.click(at.x, at.y);
    }

    /** Types into a part; what was typed before the part had the focus is typed again. */
    async type(id: number, part: string, text: string): Promise<void> {
        for (let i = 0; i < 5; i++) {
            await this.tap(id, part);
            await this.page.keyboard.press('Control+A');
            await this.page.keyboard.type(text);
            if ((await this.run(`core.UIMgr.Ins.QuerySkin(${id}).${part}.text`)) === text) return;
        }
        throw new Error(`Window ${id} doesn't take what is typed into ${part}`);
    }

    signInShown(): Promise<void> {
        return this.shown(WND.signIn);
    }

    /** Signs up or in, as the account needs. */
    async signIn(account: string, password: string, isNew: boolean): Promise<void> {
        await this.signInShown();
        await this.tap(WND.signIn, isNew ? 'tbSignUp' : 'tbSignIn');
        await this.type(WND.signIn, 'acc', account);
        await this.type(WND.signIn, 'password1', password);
        if (isNew) await this.type(WND.signIn, 'password2', password);
        await this.tap(WND.signIn, isNew ? 'btnSignup' : 'btnSignin');
    }

    /** Enters the server that the start screen names. */
    async enter(): Promise<void> {
        await this.until(
            'a chosen server',
            `core.UIMgr.Ins.IsWndVisible(${WND.start}) && core.UIMgr.Ins.QuerySkin(${WND.start}).serG?.visible && !core.UIMgr.Ins.IsWndVisible(${WND.signIn})`,
        );
        await this.tap(WND.start, 'BtBeginGame');
    }

    /** A first entry waits through the intro pages. */
    async inGame(): Promise<void> {
        await this.until('the end of the intro', `game.DynFlag.IsLoginEnd || game.WndGameStartShow.Ins.curSkin?.goNext.visible`);
        if (!(await this.run('game.DynFlag.IsLoginEnd'))) await this.tap(WND.intro, 'goNext');
        await this.until(
            'the main screen',
            `game.DynFlag.IsLoginEnd && core.UIMgr.Ins.IsWndVisible(${WND.topBar}) && !core.UIMgr.Ins.IsWndVisible(${WND.loading})`,
        );
    }
}
