import { test } from 'node:test';
import { findChromium } from '../browser';
import { openPage, type OpenPage } from './openPage';

/** A test on a page of its own. Where there is no browser it is left out, but not in a pipeline. */
export function browserTest(name: string, run: (page: OpenPage) => Promise<void>): void {
    const skip =
        !findChromium() &&
        !process.env.CI &&
        'no Chromium found: install it (on Debian: apt-get install chromium-headless-shell fonts-noto-cjk) or name it in CHROMIUM_PATH';
    test(name, { skip, timeout: 300_000 }, async () => {
        const open = await openPage();
        try {
            await run(open);
        } finally {
            await open.close();
        }
    });
}
