import { test } from 'node:test';
import { openPage, type OpenPage } from './openPage';

/** A test on a page of its own. */
export function browserTest(name: string, run: (page: OpenPage) => Promise<void>): void {
    test(name, { timeout: 300_000 }, async () => {
        const open = await openPage();
        try {
            await run(open);
        } finally {
            await open.close();
        }
    });
}
