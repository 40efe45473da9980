/*
 * Serves one page for each pretended platform, along with the scripts that these pages load. A
 * path goes in, and its text comes out, or undefined if the path belongs to something else. The
 * platform script is built once and shared by all pages; it finds out from the page's address
 * which platform to play. The digests in a page are taken from the same texts that are served
 * here.
 */
import { digestOf } from '../../build/files';
import { pageHtml, pageScript, withPictures, type PageSettings } from '../../build/page';

const PRODUCT = 76;
const ALL_SDK_PATH = `/vqallsdk/product/vq_allsdk_${PRODUCT}.js`;
const SCRIPT_PATH = '/platform.js',
    CHANNEL_PATH = '/channel.js';

type Platform = Pick<PageSettings, 'channel' | 'logger' | 'switches'> & { hasAllSdk?: boolean };

const reporting = { hasAllSdk: true, logger: true, switches: { dataCollection: true } };

/**
 * The key becomes part of the page's name, and the page's script picks its platform by it.
 */
const PLATFORMS: Record<string, Platform> = {
    allsdk: { channel: 157, ...reporting },
    agent: { channel: 140 },
    wx: { channel: 3640, ...reporting },
    qq: { channel: 3683, ...reporting },
    shell: { channel: 154, switches: { runtime: true, dataCollection: true } },
    app: { channel: 89, switches: { nativeRuntime: true } },
    uc: { channel: 8 },
};

export const platformPages = Object.keys(PLATFORMS).map(kind => `on-${kind}.html`);

/** A channel's own script may say early that the platform is ready. */
const CHANNEL = 'window.vqAllSDKState = true;';

/**
 * Holds the promise and not the text, so requests that come during the build wait for the same
 * one.
 */
let script: Promise<string> | undefined;

/** A page that runs the game on a pretended platform, or one of its scripts. `?playTimeLimit` switches the limit on. */
export async function platformFile(path: string, query: URLSearchParams): Promise<string | undefined> {
    if (path === CHANNEL_PATH) return CHANNEL;
    const isPage = platformPages.includes(path.slice(1));
    if (!isPage && path !== ALL_SDK_PATH && path !== SCRIPT_PATH) return undefined;
    const platform = await (script ??= pageScript('platform', 'tools/standin/platforms/page/index.ts').then(text => withPictures(text)));
    if (!isPage) return platform;
    // Cuts the kind out of the path: "/on-wx.html" gives "wx".
    const { hasAllSdk, switches, ...page } = PLATFORMS[path.slice('/on-'.length, -'.html'.length)],
        digest = digestOf(platform);
    // With the common object, the channel's small script is the remote index and the platform
    // script comes in as `allSdk`; otherwise the platform script is the remote index itself.
    return pageHtml({
        ...page,
        file: path,
        app: PRODUCT,
        switches: { ...switches, playTimeLimit: query.has('playTimeLimit') },
        ...(hasAllSdk
            ? { remoteIndex: { url: CHANNEL_PATH, digest: digestOf(CHANNEL) }, allSdk: { host: '', digest } }
            : { remoteIndex: { url: SCRIPT_PATH, digest } }),
    });
}
