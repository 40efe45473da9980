import type { Browser, Page, Route } from 'playwright-core';
import { WND } from '#game';

/** What may befall a script on its way. Each gets the script and the number of its request, the first being 0. */
export const FAULTS = {
    'slow by 5 s': async (route: Route, tries: number) => {
        if (!tries) await new Promise(done => setTimeout(done, 5000));
        await route.continue().catch(() => {});
    },
    'failing once': (route: Route, tries: number) => (tries ? route.continue() : route.abort()),
    /** A cache gives the same address the same copy again. */
    'cut short': async (route: Route, _tries: number, isKept: boolean) => {
        if (!isKept) return route.continue();
        const whole = await (await route.fetch()).text();
        await route.fulfill({ body: whole.slice(0, -20), contentType: 'text/javascript', headers: { 'access-control-allow-origin': '*' } });
    },
    'failing for 20 s': (route: Route, _tries: number, _isKept: boolean, ms: number) =>
        ms < 20_000 ? route.fulfill({ status: 503 }) : route.continue(),
    'unanswered at first': (route: Route, tries: number) => (tries ? route.continue() : undefined),
};
export type Fault = keyof typeof FAULTS;

/** Beyond the longest fault and the pauses between the tries, also on a busy machine. */
const PATIENCE_MS = 120_000;

const SIGN_IN = `!!document.querySelector('[data-question=login]') || !!globalThis.vq?.core?.UIMgr?.Ins.IsWndVisible(${WND.accountSignIn})`;

/** Opens a start page whose scripts come as badly as told, and waits for the sign-in. Returns what the player was bothered with. */
export async function reachSignIn(
    browser: Browser,
    url: string,
    faults: Record<string, Fault>,
    prepare?: (page: Page) => void,
): Promise<string[]> {
    const context = await browser.newContext({ viewport: { width: 405, height: 720 } }),
        page = await context.newPage(),
        told: string[] = [],
        began = Date.now();
    prepare?.(page);
    page.on('dialog', dialog => {
        told.push(`a box says "${dialog.message().split('\n', 2).join(' ')}"`);
        void dialog.dismiss();
    });
    for (const [path, fault] of Object.entries(faults)) {
        let tries = 0,
            first = '';
        await page.route(
            address => address.pathname === path,
            route => {
                first ||= route.request().url();
                return FAULTS[fault](route, tries++, route.request().url() === first, Date.now() - began);
            },
        );
    }
    await page.goto(url, { waitUntil: 'commit' });
    await page
        .waitForFunction(SIGN_IN, undefined, { timeout: PATIENCE_MS, polling: 100 })
        .catch(async () => told.push(`no sign-in; the page says "${await page.innerText('body').catch(String)}"`));
    await context.close();
    return told;
}
