import { createHash } from 'node:crypto';
import type { Browser, Route } from 'playwright-core';
import { strToU8, zipSync } from 'fflate';
import { lastRelease } from '../build/release';
import { start, type Options, type StandIn } from '../standin/server';
import { openBrowser } from './browser';
import { GamePage } from './gamePage';

const PHONE = { name: 'phone', width: 405, height: 720 },
    WIDE = { name: 'wide', width: 1280, height: 720, web: true };
const PASSWORD = 'secret1';
const START_TARGET = 3000,
    SCRIPTS_TARGET = 2 * 1024 * 1024;

const say = console.log;

type OnError = (text: string) => void;

/**
 * Plays the built game in a browser, against a stand-in of its own: a new account and one that comes back, in both layouts,
 * a change of accounts, and a server that spoils whatever it can. An exception, or a line that the page writes as an error, is a failure.
 */
export async function browserRun(): Promise<number> {
    const browser = await openBrowser(),
        failures: string[] = [];
    const step = async (name: string, options: Options, run: (standIn: StandIn, onError: OnError) => Promise<string | void>) => {
        const found = new Set<string>(),
            standIn = await start({ port: 0, ...options });
        const told = await run(standIn, text => found.add(text)).catch((e: Error) => void found.add(e.message));
        await standIn.close();
        say(`${found.size ? 'FAILED' : 'ok'}  ${name}${told ? `: ${told}` : ''}`);
        for (const text of found) say(`    ${text.replaceAll('\n', '\n    ')}`);
        failures.push(...found);
    };
    // The stand-in writes for those who look at it.
    console.log = () => {};
    try {
        // Each of these runs waits more than it works, so they run side by side.
        await Promise.all([
            ...[PHONE, WIDE].map(layout =>
                step(`${layout.name} layout`, {}, (standIn, onError) => playTwice(browser, standIn, layout, onError)),
            ),
            step('led to a server, then another account', { fresh: true }, (standIn, onError) => changeAccounts(browser, standIn, onError)),
            step('every file is spoiled or missing once', {}, standIn => playThroughFaults(browser, standIn)),
        ]);
    } finally {
        console.log = say;
        await browser.close();
    }
    return failures.length ? 1 : 0;
}

const urlOf = (standIn: StandIn) => `http://127.0.0.1:${standIn.port}/`;

/** A new account gets its role and plays, and comes back. */
async function playTwice(browser: Browser, standIn: StandIn, layout: typeof PHONE, onError: OnError): Promise<string> {
    const told: string[] = [];
    for (const isNew of [true, false]) {
        const game = await GamePage.open(browser, { url: urlOf(standIn), ...layout, onError });
        await game.shown(48);
        const { time, scripts } = await game.run<{ time: number; scripts: number }>(`({
            time: performance.now() - performance.getEntriesByType('navigation')[0].responseStart,
            scripts: performance.getEntriesByType('resource').filter(e => /\\.(js|jar)(\\?|$)/.test(e.name)).reduce((sum, e) => sum + e.encodedBodySize, 0),
        })`);
        if (isNew) {
            told.push(
                `start screen ${Math.round(time)} ms${time > START_TARGET ? ` (target ${START_TARGET})` : ''}, scripts ${Math.round(scripts / 1024)} KiB`,
            );
            if (scripts > SCRIPTS_TARGET) onError(`The scripts before login have ${scripts} bytes; they may have ${SCRIPTS_TARGET}`);
        }
        const last = Date.now();
        await game.signIn('alice', PASSWORD, isNew);
        await game.enter();
        const entered = Date.now();
        await game.inGame();
        told.push(`${isNew ? 'new' : 'known'} account signed in ${entered - last} ms, main screen ${Date.now() - entered} ms`);
        await game.close();
    }
    return told.join('; ');
}

/** A new account is connected to a server by itself, with part of the game; the next account of the same page gets all of it. */
async function changeAccounts(browser: Browser, standIn: StandIn, onError: OnError): Promise<void> {
    const password = createHash('md5').update(PASSWORD).digest('hex');
    standIn.store.create('bob', password);
    standIn.store.login('bob', password)!.account.server = 1;
    const game = await GamePage.open(browser, { url: urlOf(standIn), ...PHONE, onError });
    await game.signIn('alice', PASSWORD, true);
    await game.inGame();
    const first = await game.run('game.VQComAttrMgr.Ins.Query(200000003)');
    await game.run('game.ReOpenSDKLoginWnd()');
    await game.signIn('bob', 'wrong', false);
    await game.reads('帳號或密碼錯誤');
    // The button takes no second press within a second.
    await game.page.waitForTimeout(1000);
    await game.signIn('bob', PASSWORD, false);
    await game.enter();
    await game.inGame();
    if ((await game.run('game.VQComAttrMgr.Ins.Query(200000003)')) === first) onError('The second account plays the role of the first');
    await game.until('the whole game', 'game.DynFlag.isAllCfgLoaded && game.DynFlag.hasSubCodeLoaded');
    if (await game.shows(String(first))) onError("The first account's hero still stands on the map");
    await game.close();
}

const EVIL = 'globalThis.evil = true;';
/** What a network that wants a login answers to everything. */
const PORTAL = '<!DOCTYPE html><p>Please log in</p>';

/** The page's own script comes whole only at the fourth time. The first answer for each other file is a wrong one, a broken one, or none. */
async function playThroughFaults(browser: Browser, standIn: StandIn): Promise<string> {
    const seen = new Set<string>(),
        own = `/${lastRelease().page.script.url}`;
    let tries = 0;
    const spoil = async (route: Route) => {
        const { pathname } = new URL(route.request().url()),
            isOwn = pathname === own;
        if (isOwn && tries++ < 3) {
            if (tries < 3) return route.fulfill({ status: tries === 1 ? 200 : 503, body: PORTAL });
            const whole = await (await route.fetch()).text();
            return route.fulfill({ body: whole.slice(0, -100), contentType: 'text/javascript' });
        }
        const isPage =
            isOwn || route.request().resourceType() === 'script' || /^\/(index\.html)?$|^\/velquor|^\/log|loading\/res/.test(pathname);
        if (isPage || seen.has(pathname)) return route.continue();
        seen.add(pathname);
        if (pathname.endsWith('.jar')) return route.fulfill({ body: Buffer.from(zipSync({ 'a.js': strToU8(EVIL) })) });
        if (pathname.endsWith('.js')) return route.fulfill({ body: pathname.includes('vqvc') ? PORTAL : EVIL });
        // The press on the start screen comes before the second answer of the server list.
        return seen.size % 2 || pathname.includes('svrlist') ? route.fulfill({ body: PORTAL }) : route.fulfill({ status: 503 });
    };
    const game = await GamePage.open(
        browser,
        { url: urlOf(standIn), ...PHONE, onError: () => {} },
        async page => void (await page.route('**/*', spoil)),
    );
    await game.signIn('alice', PASSWORD, true);
    await game.enter();
    await game.inGame();
    if (tries < 4) throw new Error(`The page asked ${tries} times for its own script`);
    if (await game.run('globalThis.evil')) throw new Error('A script with a wrong digest has run');
    await game.close();
    return `${seen.size} files`;
}
