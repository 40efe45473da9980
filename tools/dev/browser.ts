import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { chromium, type Browser } from 'playwright-core';

/** The installed Chromium: CHROMIUM_PATH, or the first one on PATH. */
export function findChromium(): string | undefined {
    const named = process.env.CHROMIUM_PATH;
    if (named) return named;
    // The headless shell opens a page at a fraction of the whole browser's cost.
    const names = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];
    const dirs = (process.env.PATH ?? '').split(delimiter);
    return names.flatMap(n => dirs.map(d => join(d, n))).find(existsSync);
}

export async function openBrowser(): Promise<Browser> {
    const executablePath = findChromium();
    if (!executablePath)
        throw new Error(
            'No Chromium found. Install it (on Debian: apt-get install chromium-headless-shell fonts-noto-cjk) or name it in CHROMIUM_PATH.',
        );
    return chromium.launch({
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
}
