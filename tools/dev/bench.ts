import { readFileSync } from 'node:fs';
import { bundleForTools } from '../build/bundle';
import { printBudgets } from './bench/budgets';
import type { Times } from './bench/race';
import { printRest } from './bench/rest';
import { openPage } from './browser/openPage';

const SCRIPT = 'build/bench/page.js';
const FIGURES: [name: string, what: string][] = [
    ['drawing', 'a frame of 5,000 moving pictures'],
    ['busyMap', 'a frame of 60 walkers, ground and a window with 1,000 rows that scroll'],
    ['windows', 'second opening of a window'],
    ['list', '1,000 new rows for a list'],
    ['packets', '1,024 packets of one frame'],
];

/** Prints each figure beside the plain way to do the same, measured in turns on one page. `npm run bench -- word` picks some. */
export default async function main([match = '']: string[]): Promise<void> {
    await bundleForTools('tools/dev/bench/page.ts', SCRIPT);
    const { page, address, errors, close } = await openPage();
    // Pages of their own origin alone get the clock in full.
    const headers = { 'Cross-Origin-Opener-Policy': 'same-origin', 'Cross-Origin-Embedder-Policy': 'require-corp' };
    await page.route('**/bench.html', route =>
        route.fulfill({
            contentType: 'text/html',
            headers,
            body: '<!doctype html><meta charset="utf-8"><style>html,body{margin:0;height:100%}</style><body><script src="vqvc.res.js"></script>',
        }),
    );
    const devtools = await page.context().newCDPSession(page);
    await page.exposeFunction('heapUsed', async () => {
        await devtools.send('HeapProfiler.collectGarbage');
        return (await devtools.send('Runtime.getHeapUsage')).usedSize;
    });
    try {
        await page.goto(`${address}bench.html`);
        await page.addScriptTag({ content: readFileSync(SCRIPT, 'utf8') });
        await page.evaluate('bench.start()');
        for (const [name, what] of FIGURES.filter(f => f[0].includes(match))) {
            const { ours, plain, note } = (await page.evaluate(`bench.${name}()`)) as Times;
            console.log(
                `${name.padEnd(9)} ${what}: ${ours.toFixed(2)} ms, plain ${plain.toFixed(2)} ms, ${(ours / plain).toFixed(2)} times${note ? `; ${note}` : ''}`,
            );
        }
    } finally {
        for (const e of new Set(errors)) console.error(e);
        await close();
    }
    if ('budgets'.includes(match)) await printBudgets();
    if ('rest'.includes(match)) await printRest();
}
