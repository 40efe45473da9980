import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { chromium, type Browser } from 'playwright-core';

const BROWSER = 'chromium-headless-shell',
    // fontconfig lists them.
    FONTS = ['fonts-noto-cjk', 'fonts-noto-cjk-extra', 'fontconfig'];

/** CHROMIUM_PATH, or the first Chromium on PATH. */
function findChromium(): string | undefined {
    const named = process.env.CHROMIUM_PATH;
    if (named) return named;
    // The headless shell opens a page at a fraction of the whole browser's cost.
    const names = [BROWSER, 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];
    const dirs = (process.env.PATH ?? '').split(delimiter);
    return names.flatMap(n => dirs.map(d => join(d, n))).find(existsSync);
}

/** Without a path it is the one that playwright-core has installed. */
const launch = (executablePath?: string) =>
    chromium.launch({
        executablePath,
        // On a busy machine it may take longer than the usual half minute.
        timeout: 120_000,
        args: [
            '--disable-quic',
            '--no-first-run',
            '--disable-background-networking',
            '--disable-component-update',
            '--disable-sync',
            '--autoplay-policy=no-user-gesture-required',
            '--use-angle=swiftshader',
            '--enable-unsafe-swiftshader',
            '--ignore-gpu-blocklist',
        ],
    });

/** Some systems have a `chromium-browser` that only says how to install it. */
export const openBrowser = (): Promise<Browser> =>
    launch(findChromium()).catch(fault =>
        process.env.CHROMIUM_PATH ? Promise.reject(fault) : launch().catch(() => Promise.reject(fault)),
    );

/** Why the browser doesn't start: nothing if it does. */
const faultOf = () =>
    openBrowser().then(
        browser => browser.close().then(() => ''),
        // What the browser itself says tells more, but for the lines of its log.
        (e: Error) => /\[err\] (?!\[\S+:(?:ERROR|WARNING|INFO):)(.+)/.exec(e.message)?.[1] ?? e.message.split('\n')[0],
    );

/** Titles have the heaviest letters. Other systems bring fonts with Chinese characters. */
const hasFonts = () => process.platform !== 'linux' || /serif ?cjk.*black/i.test(spawnSync('fc-list', { encoding: 'utf8' }).stdout);

/** Runs before all that needs a browser: gets one where there is none, and the fonts that make texts as wide as they should be. */
export default async function main(): Promise<void> {
    let fault = await faultOf();
    const { CHROMIUM_PATH: named } = process.env;
    if (fault && named) throw new Error(`CHROMIUM_PATH names ${named}, which doesn't start: ${fault}`);
    const packages = [...(fault ? [BROWSER] : []), ...(hasFonts() ? [] : FONTS)];
    if (packages.length && process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
        console.log(`Installing ${packages.join(', ')} ...`);
        // Another run may be installing them, so this waits for its lock.
        const options = ['-qq', '-y', '--no-install-recommends', '-o', 'DPkg::Lock::Timeout=300'],
            env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
        for (const args of [['update'], ['install', ...packages]])
            spawnSync('apt-get', [...options, ...args], { stdio: ['ignore', 'ignore', 'inherit'], env });
        fault &&= await faultOf();
    }
    if (fault) {
        console.log('Downloading Chromium into the cache of playwright-core ...');
        // The download is tried five times.
        const env = { PLAYWRIGHT_DOWNLOAD_CONNECTION_TIMEOUT: '5000', ...process.env };
        spawnSync(process.execPath, ['node_modules/playwright-core/cli.js', 'install', '--only-shell', 'chromium'], { env });
        fault = await faultOf();
        if (fault)
            throw new Error(
                `No browser starts, and none could be installed: install Chromium (on Debian: apt-get install ${BROWSER} ${FONTS.join(' ')}) or name it in CHROMIUM_PATH.\n${fault}`,
            );
    }
    if (!hasFonts()) console.log(`Texts have other widths than in the game: install ${FONTS.join(' ')}.`);
}
