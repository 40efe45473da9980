import type { Browser } from 'playwright-core';
import { platformPages } from '../standin/platforms/pages';
import { start } from '../standin/server';
import { openBrowser } from './browser';
import { FAULTS, reachSignIn, type Fault } from './browser/startPages';
import { sideBySide } from './play/jobs';

/** The scripts that a page asks for by elements, without their queries. */
async function scriptsOf(browser: Browser, url: string): Promise<string[]> {
    const found = new Set<string>();
    await reachSignIn(browser, url, {}, page => {
        page.on('request', request => request.resourceType() === 'script' && found.add(new URL(request.url()).pathname));
    });
    return [...found];
}

/** Loads each start page with each of its scripts spoiled in each way. */
export async function askPages(words: string[]): Promise<number> {
    const browser = await openBrowser(),
        standIn = await start({ port: 0 }),
        say = console.log,
        pages = ['', ...platformPages].filter(page => !words.length || words.some(word => page.includes(word)));
    let failed = 0;
    console.log = () => {};
    try {
        for (const file of pages) {
            const url = `http://127.0.0.1:${standIn.port}/${file}`,
                cells = (await scriptsOf(browser, url)).flatMap(script =>
                    (Object.keys(FAULTS) as Fault[]).map(fault => [script, fault] as const),
                );
            await sideBySide(cells, async ([script, fault]) => {
                const told = await reachSignIn(browser, url, { [script]: fault });
                if (told.length) failed++;
                say(`${told.length ? 'FAILED' : 'ok'}  ${file || 'index.html'}: ${script} ${fault}`);
                for (const text of told) say(`    ${text}`);
            });
        }
    } finally {
        console.log = say;
        await browser.close();
        await standIn.close();
    }
    return failed ? 1 : 0;
}
