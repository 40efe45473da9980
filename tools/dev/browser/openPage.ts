import type { Browser, Page } from 'playwright-core';
import { start } from '../../standin/server';
import { openBrowser } from '../browser';

export interface OpenPage {
    browser: Browser;
    page: Page;
    /** Address of the served folder, with its slash. */
    address: string;
    /** What the page has thrown or logged as an error so far. */
    errors: string[];
    close(): Promise<void>;
}

/** Serves dist/ and opens an empty page of a browser that writes down all that goes wrong. */
export async function openPage(width = 720, height = 1280): Promise<OpenPage> {
    const server = await start({ port: 0 });
    const browser = await openBrowser().catch(async e => {
        await server.close();
        throw e;
    });
    const page = await browser.newPage({ viewport: { width, height } }),
        errors: string[] = [];
    // A busy machine takes its time: only the test's own limit counts.
    page.setDefaultTimeout(0);
    page.on('pageerror', e => errors.push(e.stack ?? e.message));
    page.on('console', m => {
        if (m.type() === 'error') errors.push(m.text());
    });
    return {
        browser,
        page,
        errors,
        address: `http://127.0.0.1:${server.port}/`,
        async close() {
            await browser.close();
            await server.close();
        },
    };
}
