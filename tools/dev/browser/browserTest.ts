import { test } from 'node:test';
import { setTimeout } from 'node:timers/promises';
import { findChromium } from '../browser';
import { openPage, type OpenPage } from './openPage';

/** Milliseconds after which a page is given up: drawn in software on a busy machine, one rarely stands still for good. */
const STILL_MS = 150_000;

/** A test on a page of its own, or on a second one if the first stands still. Where there is no browser it is left out, but not in a pipeline. */
export function browserTest(name: string, run: (page: OpenPage) => Promise<void>): void {
    const skip =
        !findChromium() &&
        !process.env.CI &&
        'no Chromium found: install it (on Debian: apt-get install chromium-headless-shell fonts-noto-cjk) or name it in CHROMIUM_PATH';
    test(name, { skip, timeout: 3 * STILL_MS }, async () => {
        const isStill = Symbol();
        for (let limit = STILL_MS; ; limit = Infinity) {
            const open = await openPage(),
                stop = new AbortController();
            try {
                const still = limit < Infinity ? [setTimeout(limit, isStill, { signal: stop.signal })] : [];
                if ((await Promise.race([run(open), ...still])) !== isStill) return;
                console.log(`${name}: the page stands still and is opened anew`);
            } finally {
                stop.abort();
                await open.close();
            }
        }
    });
}
