/*
 * Imitates the global object of a mini-game host, `wx` or `qq`, on top of the ordinary browser.
 * `installMiniGame` puts it into the page and sets the loader's configuration to match. Show and
 * hide listeners are kept for the whole page, and `whileHidden` fires them around a share.
 * Storage, images and requests go to the browser's own functions, while adverts are played by a
 * sheet.
 */
import { AVATAR, has, later, noting, taking, type Callback } from './core';
import { invitations, openDataContext } from './openData';
import { ask } from './sheet';

const listeners = { show: new Set<Callback>(), hide: new Set<Callback>() };
/**
 * Goes over a copy, so listeners may add or remove themselves while they are being told.
 */
const tell = (event: keyof typeof listeners) => [...listeners[event]].forEach(listener => listener());

/** A mini-game host hides the game while the player shares. */
export async function whileHidden<T>(sharing: Promise<T>): Promise<T> {
    // The hide event waits until the caller's own code has finished. It is queued before the await
    // below, so it comes before the show event even if the answer is already there.
    later(() => tell('hide'));
    const result = await sharing;
    tell('show');
    return result;
}

function createRewardedVideoAd() {
    const on: Record<string, Callback> = {};
    // Sends the load event in a microtask, which leaves time to set `onLoad` after the call;
    // without a listener nothing happens.
    const load = async () => later(on.load);
    return {
        onLoad: (callback: Callback) => (on.load = callback),
        onError: (callback: Callback) => (on.error = callback),
        onClose: (callback: Callback) => (on.close = callback),
        load,
        // Resolves as soon as the advert is up, not when it ends. The end is told through
        // `onClose`, which must be set by then; `isEnded` is false if the player stopped early.
        // The next advert is loaded right after.
        async show() {
            void ask('advert').then(yes => {
                on.close({ isEnded: !!yes });
                return load();
            });
        },
    };
}

/** The extension script is the only sub-package. */
function loadSubpackage({ name, success, fail }: { name: string; success: Callback; fail: Callback }): void {
    // The digest is looked up under the package's own name, before "jar" at its end becomes "js"
    // for the script's path.
    const digest = (globalThis.vq_digests ?? loc_vq_digests)![name];
    vqWriteScriptTagEx(name.replace(/jar$/, 'js'), ok => (ok ? success() : fail()), digest);
}

/** A phone; only one of the hosts names the app that it runs in. */
const systemInfo = (host: string) => ({
    platform: 'android',
    system: 'Android 14',
    version: '1.0',
    brand: 'demo',
    model: 'demo phone',
    screenWidth: innerWidth,
    screenHeight: innerHeight,
    ...(host === 'qq' && { AppPlatform: host }),
});

/** Puts the host's object into the page, and tells the loader what a mini-game build would. */
export function installMiniGame(name: 'wx' | 'qq'): void {
    const page = globalThis as Record<string, any>;
    page[name] = {
        env: { USER_DATA_PATH: 'user' },
        createImage: () => new Image(),
        getSystemInfoSync: () => systemInfo(name),
        getLaunchOptionsSync: () => ({ query: $_GET }),
        getStorageSync: (key: string) => localStorage.getItem(key) ?? '',
        setStorageSync: (key: string, value: string) => localStorage.setItem(key, value),
        request: ({ url }: { url: string }) => void fetch(url).catch(() => {}),
        onShow: (listener: Callback) => listeners.show.add(listener),
        offShow: (listener: Callback) => listeners.show.delete(listener),
        onHide: (listener: Callback) => listeners.hide.add(listener),
        offHide: (listener: Callback) => listeners.hide.delete(listener),
        getOpenDataContext: () => openDataContext,
        // Keeps one listener: a later call replaces the earlier one.
        onInteractiveStorageModified: (listener: Callback) => (invitations.onChange = listener),
        ...noting({
            ...taking('updateShareMenu', 'setMessageToFriendQuery', 'previewImage'),
            loadSubpackage,
            createRewardedVideoAd,
            getSetting: ({ success }: { success: Callback }) => later(success, { authSetting: { 'scope.userInfo': has('authorised') } }),
            getUserInfo: ({ success }: { success: Callback }) => later(success, { userInfo: { avatarUrl: AVATAR } }),
        }),
    };
    // The name makes the flag, `iswxgame` or `isqqgame`. `hostInfo` is handed over as a function,
    // to be called by its user.
    Object.assign(vqLoaderCfg, {
        isminigame: true,
        [`is${name}game`]: true,
        hostInfo: page[name].getSystemInfoSync,
        DYN_CFG: { vc_cfg: page.loc_vq_ver_cfg, rescfg: page.loc_vq_res_cfg, kx_share: 1, qq_ad: name === 'qq' ? 'demo' : '' },
    });
}
