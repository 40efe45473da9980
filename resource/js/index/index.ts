/*
 * Starts the page in one straight run: missing array functions, the layout, the HTTP and reporting
 * services, the script runners, then the loader settings and the load queue. Each step leaves
 * globals that later ones read, so the order matters: VQ_WEB_GAME picks file names below, and
 * installServices sets the vqLocEvent called right after it. Outside DEBUG the queue starts with
 * just the version file, whose globals takeVersion turns into the remaining entries. A timer then
 * drives the queue until it reports its end.
 */
import { decideLayout } from './layout';
import { installNewerArrays } from './newerArrays';
import { ScriptQueue } from './ScriptQueue';
import { installScriptRunners } from './scripts';
import { installServices } from './services';
import { takeOver, VQMain } from './start';
import { versionFileUrl } from './versionFile';

/** The page's own script: decides the layout, offers the page's services and drives the load queue. */
const g = globalThis as typeof globalThis & Record<string, any>;
const prefix = `${location.protocol || 'https:'}//`;

installNewerArrays();
decideLayout();
if (g.loc_first_files) vqFetchAhead(g.loc_first_files[VQ_WEB_GAME ? 1 : 0], 'low');
installServices();
(g.StartToraviDcLogger as (() => void) | undefined)?.();
vqLocEvent('HTML_LOADING');
vqToRaviLocTargetEvent('html_loading', 'html加載開始');
installScriptRunners();
if (typeof HTMLVideoElement === 'undefined') (g as Record<string, unknown>).HTMLVideoElement = HTMLDivElement;
vqShowStep();
vqLocEvent('ENGINE_LOAD_DONE');
vqLocEvent('SDK_LOAD_DONE');

/**
 * With the wide layout the skins come from resource/zuk_skins_web/ and the resource list from
 * resource/vembo.res.web.json; otherwise both suffixes are empty.
 */
const folder = VQ_WEB_GAME ? '_web' : '',
    file = VQ_WEB_GAME ? '.web' : '';
g.vqLoaderCfg = {
    NEED_LOADING: false,
    nocache: true,
    is_web_game: VQ_WEB_GAME,
    pre_vc_cfg: g.DEBUG ? '' : 'vqvc.res.json',
    RES_CFG: `resource/vembo.res${file}.json`,
    RES_PRE_G: 'vembo',
    ZUK_RES_PATH: `resource/zuk_skins${folder}/`,
    THM_CFG: `resource/default.thm${file}.json`,
    DATA_VER: gGameInfo.ver,
    BegGameCB: takeOver,
    EventCB: (key: string, text: string) => (key === 'on_loader_waiting' ? vqSetLoadingTips(text) : vqShowStep()),
};
g.onHtmReleased = () => {
    try {
        g.vq.net.NetMgr.Disconnect();
    } catch {
        /* there may be no connection yet */
    }
};

/** The platforms' common script is there once it has been initialised, whatever another script says of the platform. */
let awaitsAllSdk = !!g.vqallurl1;
if (awaitsAllSdk)
    vqGetScript(`${g.vqallurl1}?timeStamp=${Math.floor(Date.now() / 10000)}`, g.vqalldigest, () => {
        g.vq_allsdk.ScriptTagInitAsync(VQSDKP, VQAPPID);
        g.vqAllSDKState = true;
        awaitsAllSdk = false;
    });

function takeVersion(): LoadEntry[] {
    // The plain name wins over the loc_ one. As ?? passes over only null and undefined, an empty
    // text still counts as set.
    const pick = (name: string) => g[name] ?? g[`loc_${name}`];
    const web = VQ_WEB_GAME ? '_web' : '';
    vqLoaderCfg.pre_vc_cfg = pick('vq_ver_cfg');
    vqLoaderCfg.RES_CFG = pick(`vq_res_cfg${web}`) ?? vqLoaderCfg.RES_CFG;
    vqLoaderCfg.THM_CFG = pick(`vq_thm_cfg${web}`) ?? vqLoaderCfg.THM_CFG;
    // Copied because the queue writes state and content, and for a failed archive even url and
    // type, into its entries.
    return (pick('vq_js_cfg') ?? []).map((e: LoadEntry) => ({ ...e }));
}

function firstEntries(): LoadEntry[] {
    // Entries run strictly in order, so the 9999 mark calls takeVersion only once the version file
    // has run without throwing.
    if (!g.DEBUG) return [{ url: versionFileUrl(prefix), type: 1, realTime: true }, { type: 9999 }];
    if (g.DEBUG_CFG) {
        return [
            { type: 1001 },
            { url: './dep_libs/vqcore/vqapple.js', type: 1 },
            { url: './dep_libs/vqcore/vqcore.js', type: 1 },
            { type: 1000 },
            { url: './resource/js/common.js', type: 1 },
            { url: './resource/js/vorncfg.js', type: 1 },
            { url: './manifest.json', type: 2 },
        ];
    }
    return [
        { url: './vqencore.min.js', type: 1 },
        { type: 1000 },
        { url: './resource/js/common.js', type: 1 },
        { url: './resource/js/vorncfg.js', type: 1 },
        { url: './main.min.js', type: 1 },
        { url: './debug.js', type: 1 },
    ];
}

g.gLoadDeq = firstEntries();
const queue = new ScriptQueue(
    g.gLoadDeq,
    {
        now: Date.now,
        fetch: (url, binary, done) => !!vqHttpPost(url, null, 'GET', done, binary ? 'arraybuffer' : 'text'),
        exec: vqExec,
        unzip: zipUnpack,
        digest: vqDigest,
        sdkReady: () => !awaitsAllSdk && g.vqAllSDKState === true,
        takeVersion,
        engineReady: () => {
            vqShowStep();
            // vqLocEvent drops a name it has already posted, so this one gets through only if the
            // call during the start threw.
            vqLocEvent('SDK_LOAD_DONE');
        },
        sdkPassed: () => {
            vqToRaviLocTargetEvent('engine_load_done', '引擎檔加載完成');
            vqToRaviLocTargetEvent('sdk_load_done', 'SDK依賴檔加載完成');
        },
        VQMain,
        showCount: vqSetDebugTips,
        showRetry: vqShowStep,
        LoadScriptDebug: g.DEBUG
            ? (url, digest, done) => {
                  const script = vqWriteScriptTag(url, false, undefined, digest)!;
                  // Script elements added from code run as they arrive by default; false keeps the
                  // order of insertion while up to 64 load together.
                  script.async = false;
                  script.onload = () => {
                      script.remove();
                      done();
                  };
              }
            : undefined,
    },
    prefix,
    g.DEBUG ? 64 : 4,
);

/**
 * A throw inside a tick doesn't stop the interval. A script with a digest is counted as done
 * before it runs, so the next tick carries on behind it.
 */
const timer = setInterval(() => {
    if (queue.tick()) return;
    clearInterval(timer);
    g.gLoadDeq = null;
}, 8);
