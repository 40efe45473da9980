/*
 * Opens two start pages whose scripts arrive late, cut short or only at the second request, and
 * expects the sign-in to appear on both without a dialog.
 */
import assert from 'node:assert/strict';
import { lastRelease } from '../../build/release';
import { browserTest } from './browserTest';
import { reachSignIn } from './startPages';

// `npm run ask -- pages` tries every page and fault.
browserTest('on a bad line the scripts of a platform bring the player to its sign-in all the same', async ({ browser, address }) => {
    const { script, logging } = lastRelease().page,
        common = await reachSignIn(browser, `${address}on-allsdk.html`, {
            [`/${logging.url}`]: 'cut short',
            '/channel.js': 'slow by 5 s',
            '/vqallsdk/product/vq_allsdk_76.js': 'failing once',
        }),
        own = await reachSignIn(browser, `${address}on-uc.html`, { [`/${script.url}`]: 'failing once', '/platform.js': 'cut short' });
    // reachSignIn reports each dialog and a missing sign-in, so an empty list is success.
    assert.deepEqual([common, own], [[], []]);
});
