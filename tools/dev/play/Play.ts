import { frameLoop, player, type DataGroup, type DisplayObject } from '#engine';
import { NetMgr, TapMeaning, UIMgr, WND_CLOSEALL_ESC, type OutBuffer, type UISkinBase } from '#core';
import * as game from '#game';
import { BaseList, BattleMgr, DynFlag, MsgTalk, PlayerMainMgr, ReOpenSDKLoginWnd, SDKProxy, WND } from '#game';
import { faults } from '../browser/faults';
import { PlatformHands } from './PlatformHands';
import { childrenOf, isInside, isShown, pointOn, scrollTo, textsIn } from './screen';
import { company, frame, FRAME_MS, isAnswerDue, rig, step } from './time';
import type { Kept } from './rig';
import type { Host } from './types';

export const PASSWORD = 'secret1';
/** Seconds of game time that a step waits for what it needs. */
const PATIENCE = 10;
/** Time for a window's opening tween and for the answer to a tap. */
export const SETTLE_MS = 500;
/** After this time another tap at the same part no longer counts as a double tap. */
const AGAIN_MS = 100;
const FILM_FRAMES = 12;
/** How many frames a player waits for what a window still asks for before he taps in it. */
const LOOK_FRAMES = 10;
/** Seconds within which a red dot must follow. */
const DOT_PATIENCE = 2;
/** The first is a date where a time that is left should stand, the last two are the test player's name when it was read as markup. */
const BROKEN_TEXT = /\d{5,}(天|:\d\d)|ERROR|NaN|undefined|\[object|\{\d+\}|<\/?font|\\n|雲間人|&lt;b/;

const { host } = globalThis as unknown as { host: Host };

/** What a page shows the other of its two players. */
export interface PlayWindow {
    play: Play;
    company: typeof company;
    step: typeof step;
}

export const nameOfWindow = (id: number) => `${id} (${Object.entries(WND).find(([, it]) => it === id)?.[0]})`;

/** A player's hands and eyes, in the page. Game time passes only while a step waits. */
export class Play {
    /** What went wrong without ending the play. */
    readonly faults = new Set<string>();
    /** `picture` saves something; it does only for `npm run shot`. */
    takesPictures = false;
    /** Each picture is a film: frames so many ms apart. */
    filmMs = 0;
    readonly platform = new PlatformHands(this);
    /** The game of this player's page: what a way imports is always the first player's. */
    readonly game = game;
    account = 'alice';
    /** When the last tap was over, and which windows were open then. */
    private lastTap = 0;
    private lastOpen = '';
    private lastPart: unknown;
    /** The second player, once he plays. */
    other?: Play;

    // Time

    /** Lets game time pass; longer frames (up to 1000 ms) make long waits quick. */
    async wait(ms: number, frameMs = FRAME_MS): Promise<void> {
        for (let left = ms; left > 0; left -= frameMs) await frame(frameMs);
    }

    /** Steps frames until the condition holds, and returns its value. */
    async until<T>(condition: () => T, seconds = PATIENCE, what: string | (() => string) = String(condition)): Promise<NonNullable<T>> {
        for (let left = seconds * 1000; left > 0; left -= FRAME_MS) {
            const value = condition();
            if (value) return value;
            await frame();
        }
        throw new Error(
            `Never came: ${typeof what === 'string' ? what : what()}. Open: ${this.openWindows().map(nameOfWindow).join(', ')}`,
        );
    }

    /** The hero begins none of the stage's fights by himself. */
    beginNoFights(): void {
        if (!PlayerMainMgr.Ins['stopForDB']) PlayerMainMgr.Ins.StopAtkDB();
    }

    /** The same, once the last fight has ended and paid. */
    async pauseFights(): Promise<void> {
        this.beginNoFights();
        await this.until(() => BattleMgr.Ins.CanAutoDoTask(), 60, 'the end of the fight');
        await this.wait(300);
    }

    // Eyes

    openWindows(): number[] {
        return [...UIMgr.Ins.QuerySkinBuffer().keys()].filter(id => UIMgr.Ins.IsWndOpn(id));
    }

    isShown(id: number, path = ''): boolean {
        return UIMgr.Ins.IsWndVisible(id) && isShown(this.part(id, path));
    }

    /** Waits for a window, or for a part of it. */
    async shown(id: number, path = '', seconds = PATIENCE): Promise<void> {
        await this.until(() => this.isShown(id, path), seconds, `window ${nameOfWindow(id)} ${path}`);
        await frame();
    }

    /** Waits until a window, or a part of it, is gone. */
    async gone(id: number, path = '', seconds = PATIENCE): Promise<void> {
        await this.until(() => !this.isShown(id, path), seconds, `the end of window ${nameOfWindow(id)} ${path}`);
    }

    /** Whether a finger can reach an object now. */
    canTap(object: DisplayObject | null | undefined): object is DisplayObject {
        return isShown(object) && !!pointOn(object);
    }

    /** What a finger meets in the middle of an object that takes no touches. */
    under(object: DisplayObject): DisplayObject {
        const { x, y } = object.localToGlobal(object.width / 2, object.height / 2);
        return player.stage.hitTest(x, y);
    }

    /** Waits, but briefly, for a red dot. */
    lit(id: number, path: string): Promise<void> {
        return this.shown(id, path, DOT_PATIENCE);
    }

    dark(id: number, path: string): Promise<void> {
        return this.gone(id, path, DOT_PATIENCE);
    }

    /** A part of a window; `item1.num` is a part of a part. Without a path, the window's skin. */
    part<T = any>(id: number, path = ''): T {
        return (path ? path.split('.') : []).reduce((it: any, name) => it?.[name], UIMgr.Ins.QuerySkin(id));
    }

    /** Scrolls to the row of a list that has this index, or whose data fits. Its parts are its properties. */
    async row<T = any>(id: number, listPath: string, which: number | ((data: any) => unknown) = 0): Promise<T> {
        await this.shown(id, listPath);
        const part = this.part(id, listPath);
        const row = await this.until(
            () => {
                const list: DataGroup | undefined = part instanceof BaseList ? part.list : part;
                const data = Array.from({ length: list?.dataProvider?.length ?? 0 }, (_, i) => list!.dataProvider!.getItemAt(i));
                const index = typeof which === 'number' ? which : data.findIndex(which);
                const found = index >= 0 && index < data.length && list!.getElementAt(index);
                // The first row of its kind waits for its skin.
                if (found && found.visible && found.itemIndex === index && childrenOf(found).length) return found;
                if (index >= 0 && part instanceof BaseList)
                    part.scrollTo(index - (index % (Math.round(data.length / part.GetDataLen()) || 1)), false);
            },
            PATIENCE,
            `row ${which} of ${listPath} in window ${nameOfWindow(id)}`,
        );
        await frame();
        return row as T;
    }

    /** Waits until a text stands on the screen, or in one window. */
    async reads(text: string | RegExp, id?: number, seconds = PATIENCE): Promise<void> {
        const fits = (it: string) => (typeof text === 'string' ? it.includes(text) : text.test(it));
        await this.until(
            () => (!id || this.isShown(id)) && textsIn(id ? this.part(id) : player.stage).some(fits),
            seconds,
            `the text ${text}`,
        );
    }

    /** Fails unless both are the same as JSON. */
    equal(actual: unknown, expected: unknown, what = 'A value'): void {
        const [is, should] = [actual, expected].map(it => JSON.stringify(it));
        if (is !== should) throw new Error(`${what} is ${is}, not ${should}`);
    }

    /** Notes every text on the screen that was not filled in. */
    checkTexts(where: string): void {
        if (UIMgr.Ins.IsWndVisible(WND.diagnosticLog)) return;
        for (const text of textsIn(player.stage)) if (BROKEN_TEXT.test(text)) this.faults.add(`${where}: the text "${text.slice(0, 80)}"`);
    }

    /** Notes what is broken in a window: texts, and what is cut off, overlaps or has no picture. */
    inspect(id: number, when = '', isComplete = true): void {
        const window = `Window ${nameOfWindow(id)}`;
        this.checkTexts(`${window}${when}`);
        if (!this.isShown(id)) return;
        // An answer since the last frame may have moved parts.
        frameLoop.validate();
        for (const fault of faults(this.part(id), isComplete)) this.faults.add(`${window}: ${fault}`);
    }

    /** Inspects the open windows of the game, but for the main screen's own, which fold away and lie over each other. */
    inspectAll(isComplete: boolean): void {
        for (const id of this.openWindows())
            if (!WND_CLOSEALL_ESC[id] && Object.values<number>(WND).includes(id)) this.inspect(id, '', isComplete);
    }

    /** Before a tap, windows are inspected if nothing has moved since the last one. Their pictures may still be loading. */
    private inspectResting(): void {
        if (rig.date - this.lastTap >= SETTLE_MS && this.openWindows().join() === this.lastOpen) this.inspectAll(false);
    }

    /** Saves a picture of the screen, when pictures are asked for. */
    async picture(name: string): Promise<void> {
        if (!this.takesPictures) return;
        for (let n = 0; this.filmMs && n < FILM_FRAMES; n++) {
            await this.savePicture(`${name} ${n * this.filmMs}`);
            await this.wait(this.filmMs);
        }
        if (!this.filmMs) await this.savePicture(name);
    }

    /** Leaves a picture of what went wrong; returns its file. */
    async pictureFailure(what: string): Promise<string> {
        const name = `failed ${what}`.replace(/\W+/g, '-').slice(0, 60);
        await (rig.isDrawn ? this.savePicture(name) : host.missPicture());
        return `build/shots/${name}.png`;
    }

    private async savePicture(name: string): Promise<void> {
        // Drawing asks for pictures that were not needed until now.
        rig.draw();
        await frame(1);
        frameLoop.validate();
        rig.draw();
        await host.savePicture(name, player.canvas!.toDataURL());
    }

    // Hands

    /** Taps a part of a window, or any object, as soon as a finger can reach it. */
    tap(id: number, path: string): Promise<void>;
    tap(object: DisplayObject): Promise<void>;
    async tap(target: number | DisplayObject, path = ''): Promise<void> {
        const part = typeof target === 'number' ? `${target}.${path}` : target;
        if (part === this.lastPart) await this.wait(this.lastTap + AGAIN_MS - rig.date);
        this.lastPart = part;
        const { x, y } = await this.reach(target, path);
        this.inspectResting();
        await this.tapAt(x, y);
        this.checkTexts('After a tap');
    }

    /** Keeps a finger on a part. */
    async hold(id: number, path: string, ms: number): Promise<void> {
        const { x, y } = await this.reach(id, path);
        await this.tapAt(x, y, ms);
    }

    /** Taps a point of the stage. */
    async tapAt(x: number, y: number, holdMs = 0): Promise<void> {
        await this.until(() => TapMeaning.Ins.hears(x, y), PATIENCE, 'a window that answers taps');
        player.touch.begin(x, y, 0);
        await this.wait(holdMs);
        player.touch.end(x, y, 0);
        await this.wait(5 * FRAME_MS);
        this.lastTap = rig.date;
        this.lastOpen = this.openWindows().join();
    }

    async type(id: number, path: string, text: string): Promise<void> {
        await this.shown(id, path);
        const input = this.part(id, path);
        input.text = text;
        (input.textDisplay ?? input).dispatchEventWith('change', true);
        await frame();
    }

    /** Answers the question that is asked. */
    async confirm(yes = true): Promise<void> {
        const id = await this.until(() => this.question(), PATIENCE, 'a question');
        await frame();
        await this.tap(id, !yes ? 'Btn_No' : this.isShown(id, 'Btn_Yes') ? 'Btn_Yes' : 'Btn_Yes2');
    }

    /** The window that asks a question now. */
    question(): number | undefined {
        return [WND.confirm, WND.confirmWithCheckBox].find(id => this.isShown(id));
    }

    /** Goes to the city and taps one of its entries. */
    async visit(entry: string): Promise<void> {
        await this.tap(WND.bottomBar, 'btCity');
        await this.tap(WND.mainCity, entry);
    }

    /** Opens an owned god mercenary from their list; without a type the first. */
    async openGod(type?: number): Promise<void> {
        await this.tap(WND.bottomBar, 'btMercenary');
        await this.tap(await this.row(WND.godMercenaryList, 'yhd_list', type ? ([id]) => id === type : 0));
    }

    /** Closes an open window as its close button would. */
    async close(id: number): Promise<void> {
        if (!UIMgr.Ins.IsWndOpn(id)) throw new Error(`Window ${nameOfWindow(id)} isn't open`);
        UIMgr.Ins.CloseWindow(id);
        await this.wait(5 * FRAME_MS);
    }

    /** Says which window lies over an object. */
    private coverOf(object: DisplayObject | null | undefined | false): string {
        if (!object || !isShown(object)) return '';
        const windowOf = (it: DisplayObject) => this.openWindows().find(id => this.part(id) && isInside(it, this.part(id))),
            own = windowOf(object),
            front = windowOf(this.under(object)),
            // The mask belongs to a pop-up.
            over = front === WND.blackMask ? UIMgr.Ins['idBlackRelatedWnd'] : front,
            withDepth = (id: number) => `window ${nameOfWindow(id)} of depth ${this.part<UISkinBase>(id).zID}`;
        if (!over || over === own) return '';
        return `: ${withDepth(over)} lies over ${own ? withDepth(own) : 'it'}`;
    }

    private reach(target: number | DisplayObject, path: string): Promise<{ x: number; y: number }> {
        let looks = 0;
        const isWindow = typeof target === 'number',
            found = () => (isWindow ? UIMgr.Ins.IsWndVisible(target) && this.part(target, path) : target);
        return this.until(
            () => {
                const object = found();
                if (!object || !isShown(object)) return undefined;
                scrollTo(object);
                const point = pointOn(object);
                if (!point || !TapMeaning.Ins.hears(point.x, point.y)) return undefined;
                return isAnswerDue() && looks++ < LOOK_FRAMES ? undefined : point;
            },
            PATIENCE,
            () => `a free way to ${isWindow ? `${path} of window ${nameOfWindow(target)}` : 'the object to tap'}${this.coverOf(found())}`,
        );
    }

    // Server and account

    /** Sends console commands, without the "#". */
    async command(...lines: string[]): Promise<void> {
        for (const line of lines) MsgTalk.createTestTalk(`/${line}`).send();
        await this.wait(3 * FRAME_MS);
    }

    /** The account whose connection is cut, when the other of two players keeps his. */
    private get cutOff(): string | undefined {
        return company.leader || company.follower ? this.account : undefined;
    }

    /** Requests get lost from now until the connection is dropped; or only their answers, if the server still hears. */
    silenceServer(hears = false): Promise<void> {
        return host.silenceServer(hears, this.cutOff);
    }

    /** What the game sends meanwhile reaches the server only afterwards, as on a slow line. */
    async whileSlow(act: () => Promise<void>): Promise<void> {
        const send = NetMgr.SendMsgToServer,
            waiting: OutBuffer[] = [];
        NetMgr.SendMsgToServer = out => !!waiting.push(out);
        await act().finally(() => (NetMgr.SendMsgToServer = send));
        for (const it of waiting) NetMgr.SendMsgToServer(it);
    }

    /** From now on no file of the game can be had, for so many seconds. */
    withholdFiles(seconds: number): void {
        rig.outage = { until: rig.date + seconds * 1000, hangs: false };
    }

    async dropConnection(): Promise<void> {
        await host.dropConnections(this.cutOff);
        await frame();
    }

    /** From the login into the game, with all windows loaded unless the account has no role. */
    async logIn(hasRole = true): Promise<void> {
        await this.signIn(this.account);
        await this.enter();
        if (hasRole) await this.until(() => DynFlag.hasSubCodeLoaded && DynFlag.IsLoginEnd, 60);
    }

    /** Signs in at the page's platform, or on the game's own account window. */
    async signIn(account: string): Promise<void> {
        if (SDKProxy.Ins.UseSDKLogin) return this.platform.answer('login', true, { account, password: PASSWORD });
        await this.tap(WND.accountSignIn, 'tbSignIn');
        await this.type(WND.accountSignIn, 'acc', account);
        await this.type(WND.accountSignIn, 'password1', PASSWORD);
        await this.tap(WND.accountSignIn, 'btnSignin');
        await this.gone(WND.accountSignIn);
    }

    /** From the start screen into the game. A new account may be held up by the intro pages. */
    async enter(): Promise<void> {
        await this.shown(WND.startScreen, 'serG', 60);
        await this.tap(WND.startScreen, 'BtBeginGame');
        await this.until(
            () =>
                !UIMgr.Ins.IsWndOpn(WND.loading) &&
                !UIMgr.Ins.IsWndOpn(WND.startScreen) &&
                (DynFlag.IsLoginEnd || this.isShown(WND.gameIntro)),
            120,
            'the game',
        );
        await this.wait(500);
    }

    /** Takes a new account through the intro pages, its name and its gift. */
    async passIntro(): Promise<void> {
        await this.shown(WND.gameIntro, 'goNext', 20);
        await this.tap(WND.gameIntro, 'goNext');
        await this.tap(WND.firstName, 'later');
        await this.tap(WND.firstEntryGift, 'close');
    }

    /**
     * Another real player (`second` of the way's setup), who has logged in on a page of his own: `const bob = await p.secondPlayer()`.
     * He has the same hands and eyes, and time passes for both: await one step after the other. Read his state by `bob.game`.
     * Called again, it loads his page anew.
     */
    async secondPlayer(): Promise<Play> {
        company.follower = undefined;
        await host.openSecond();
        const second = (opener as unknown as { kept: Kept }).kept.second as unknown as PlayWindow,
            other = (this.other = second.play);
        other.account = 'bob';
        second.company.leader = frame;
        company.follower = second.step;
        await other.logIn();
        return other;
    }

    /** Goes on, in the same page, as a second player: a novice. */
    async switchAccount(): Promise<void> {
        ReOpenSDKLoginWnd();
        await this.wait(1000);
        await this.signIn('bob');
        await this.enter();
    }
}
