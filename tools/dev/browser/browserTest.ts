import { readFileSync } from 'node:fs';
import { test } from 'node:test';
import { bundleForTools } from '../../build/bundle';
import { findChromium } from '../browser';
import { openPage, type OpenPage } from './openPage';

const PROBE = 'build/browser/probe.js';

/** A test on a page of its own. Where there is no browser it is left out, but not in a pipeline. */
export function browserTest(name: string, run: (page: OpenPage) => Promise<void>): void {
    const skip = !findChromium() && !process.env.CI && 'no Chromium found: install it (on Debian: apt-get install chromium fonts-noto-cjk) or name it in CHROMIUM_PATH';
    test(name, { skip, timeout: 300_000 }, async () => {
        const open = await openPage();
        try {
            await run(open);
        } finally {
            await open.close();
        }
    });
}

let probe: Promise<string> | undefined;

/** Gives the page the operations of `probe.ts`, once its engine is there. */
export async function addProbe({ page }: OpenPage): Promise<void> {
    probe ??= bundleForTools('tools/dev/browser/probe.ts', PROBE, ['#engine']).then(() => readFileSync(PROBE, 'utf8'));
    await page.addScriptTag({ content: await probe });
}
