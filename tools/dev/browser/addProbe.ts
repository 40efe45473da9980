import { readFileSync } from 'node:fs';
import type { Page } from 'playwright-core';
import { bundleForTools } from '../../build/bundle';

const PROBE = 'build/browser/probe.js';

let probe: Promise<string> | undefined;

/** Gives the page the operations of `probe.ts`, once its engine is there. */
export async function addProbe({ page }: { page: Page }): Promise<void> {
    probe ??= bundleForTools('tools/dev/browser/probe.ts', PROBE, ['#engine']).then(() => readFileSync(PROBE, 'utf8'));
    await page.addScriptTag({ content: await probe });
}
