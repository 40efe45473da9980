import { createHash } from 'node:crypto';
import { pageHtml, pageScript, withPictures, type PageSettings } from '../../build/page';

const PRODUCT = 76;
const ALL_SDK_PATH = `/vqallsdk/product/vq_allsdk_${PRODUCT}.js`;
const SCRIPT_PATH = '/platform.js';

type Platform = Pick<PageSettings, 'channel' | 'logger' | 'switches'> & { hasAllSdk?: boolean };

const reporting = { hasAllSdk: true, logger: true, switches: { dataCollection: true } };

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

/** The common script only puts the face in place, so that it shares the sheet with the rest of the platform. */
const ALL_SDK = 'window.vq_allsdk = standInPlatform.allSdk;';

let script: Promise<string> | undefined;

/** A page that runs the game on a pretended platform, or one of its scripts. `?playTimeLimit` switches that on. */
export async function platformFile(path: string, query: URLSearchParams): Promise<string | undefined> {
    if (path === ALL_SDK_PATH) return ALL_SDK;
    if (path === SCRIPT_PATH)
        return (script ??= pageScript('platform', 'tools/standin/platforms/page/index.ts').then(text => withPictures(text)));
    if (!platformPages.includes(path.slice(1))) return undefined;
    const kind = path.slice('/on-'.length, -'.html'.length),
        { hasAllSdk, switches, ...page } = PLATFORMS[kind];
    return pageHtml({
        ...page,
        file: path,
        app: PRODUCT,
        switches: { ...switches, playTimeLimit: query.has('playTimeLimit') },
        closing: `<script src="${SCRIPT_PATH}" data-kind="${kind}"></script>`,
        allSdk: hasAllSdk ? { host: '', digest: `sha256-${createHash('sha256').update(ALL_SDK).digest('base64')}` } : undefined,
    });
}
