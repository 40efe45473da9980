import { frameLoop, ResourceEvent, resources, setTimeout, type ResourceProcessor } from '#engine';
import { Observer, gLoaderCfg, ResProxy } from '#core';
import {
    CfgZipProcessor,
    DP_FstEnterGame,
    DynFlag,
    FST_ENTER,
    loginFlow,
    MsgDeqMgr,
    OnSysErr,
    EVT_WINDOWS_ADDED,
    RegAllWndEx,
    ResLoadMgr,
    VqConnectServer,
    VQDataResMgr,
    WndLoading,
} from '#game';

/** What the first entry loads, and what a new player's first entry leaves for later. */
const BEG_RC = 'begRC';
export const SUB_CODE_RC = 'subCodeRC';
const RETRY_DT = 2000;
/** Groups whose files hosts with a store of their own shall keep. */
const KEPT_GROUPS = ['cfgjson_base', 'cfgjson', 'MapBase', 'rc_base', 'ui_cache', 'role_cache', 'map_res', 'music'];

/** Names what the first entry loads; called whenever an account has logged in. */
export function MakeFstRC(): boolean {
    const { BASE_CFG_G, ALL_CFG_G } = VQDataResMgr;
    if (gLoaderCfg.isminigame) ResProxy.Ins.cacheGroup(...KEPT_GROUPS);
    const code = nameExtension();
    DynFlag.needSubCode = !!code.length;
    if (!code.length) initGameShell();
    const done = nameTables();
    // A set keeps its first definition: once a new player's entry has left the extension out, it stays out until it is loaded by itself.
    DynFlag.needSubCfg =
        !!code.length && !(DynFlag.hasSubCodeLoaded && DynFlag.isAllCfgLoaded) && (VqConnectServer.Ins.IsNewUser() || DynFlag.needSubCfg);
    const isNew = VqConnectServer.Ins.IsNewUser(),
        named = ['base', ...(DynFlag.needSubCfg ? [] : ['full']), 'init'];
    if (!gLoaderCfg.isminigame) named.push('exclude_mini');
    if (isNew) named.push('newplayer');
    const stages = DynFlag.needSubCfg
        ? [named, [BASE_CFG_G]]
        : [...(code.length ? [...code, [ResLoadMgr.INIT_GAME_SHELL]] : []), named, [BASE_CFG_G], [ALL_CFG_G]];
    ResLoadMgr.Ins.MakeDynGroup(BEG_RC, ...stages);
    return done;
}

/** Names what a new player's first entry has left out. */
export function MakeSubCodeRC(): void {
    ResLoadMgr.Ins.MakeDynGroup(SUB_CODE_RC, ...ResLoadMgr.CODE_SUB_G, [ResLoadMgr.INIT_GAME_SHELL], ['full'], [VQDataResMgr.ALL_CFG_G]);
}

/** The pieces of the extension script, each as a resource and a group; returns their groups in the order in which they run. */
function nameExtension(): string[][] {
    const files = globalThis.main_ext_file ?? globalThis.loc_main_ext_file;
    if (!files || resources.hasProcessor('code')) return ResLoadMgr.CODE_SUB_G;
    resources.setProcessor('code', CodeProcessor);
    ResLoadMgr.CODE_SUB_G = [files].flat().map((url, i) => {
        resources.addResource({ name: `main_ext${i}`, type: 'code', url, root: globalThis.main_ext_root ?? '' });
        resources.createGroup(`main_extG${i}`, [`main_ext${i}`]);
        return [`main_extG${i}`];
    });
    return ResLoadMgr.CODE_SUB_G;
}

/** The reading of each bundle of tables, and the end of the extension, as steps of the loading. */
function nameTables(): boolean {
    if (resources.hasProcessor('cfginit')) return true;
    const { BASE_CFG_G, ALL_CFG_G } = VQDataResMgr,
        { INIT_GAME_SHELL } = ResLoadMgr;
    resources.setProcessor('cfginit', CfgInitProcessor);
    resources.setProcessor('cfgzip', CfgZipProcessor);
    const steps = { baseconfig_init: BASE_CFG_G, allconfig_init: ALL_CFG_G, initshell_item: INIT_GAME_SHELL };
    ResLoadMgr.Ins.addToNoPrg(...Object.values(steps));
    return Object.entries(steps)
        .map(([name, url]) => {
            resources.addResource({ name, type: 'cfginit', url });
            return resources.createGroup(url, [name]);
        })
        .every(Boolean);
}

/** Completes the game once all of its code has run: the windows of the extension can be opened. */
export function initGameShell(): void {
    RegAllWndEx();
    DynFlag.hasSubCodeLoaded = true;
    Observer.dispatchEvent(EVT_WINDOWS_ADDED);
}

/** Fetches and runs a piece of the extension script. It never runs with a wrong digest, and is fetched until it has run. */
const CodeProcessor: ResourceProcessor<true> = {
    async onLoadStart(host, item) {
        const digest = globalThis.vq_digests?.[item.url] ?? globalThis.loc_vq_digests?.[item.url],
            group = item.name.replace('main_ext', 'main_extG');
        for (let tries = 0; ; tries++) {
            console.log(`beg load_ext_code ${item.name}`);
            // The browser may have kept a copy that was spoiled on its way, so each further try has an address of its own.
            const file = tries ? { ...item, url: `${item.url}?try=${tries}` } : item;
            const content = await ResProxy.Ins.loadCode(
                host,
                file,
                item.url.includes('.js') ? 'text' : 'bytes',
                ({ bytesLoaded, bytesTotal }) => {
                    ResLoadMgr.Ins.onResLoadChg(group, Math.min(0.99, bytesLoaded / bytesTotal || 0));
                },
            );
            console.log(`load_ext_code_suc ${item.name}`);
            // The host has run the piece itself.
            if (content === true) return true;
            const fault = await runPiece(content, digest);
            if (!fault) return true;
            console.log(`main ext ${fault}`);
            resources.dispatchEvent(new ResourceEvent(ResourceEvent.ITEM_RETRY, { item }));
            await new Promise(done => setTimeout(done, null, RETRY_DT));
        }
    },
    onRemoveStart() {},
};

/** Lets the page draw and take touches between two long steps. */
const nextTask = () => new Promise(done => globalThis.setTimeout(done));

/** Runs a script or the one in an archive; returns what is wrong with it. */
async function runPiece(content: string | Uint8Array<ArrayBuffer>, digest: string | undefined): Promise<string> {
    const text = typeof content === 'string' ? content : await new Promise<string>(done => zipUnpack(content, done, () => done('')));
    if (!text) return '解压失败';
    await nextTask();
    if (!digest || vqDigest(text) !== digest) return '获取失败';
    await nextTask();
    try {
        vqExec(text);
        return '';
    } catch (e) {
        console.error(e);
        return '解析失败';
    }
}

const CfgInitProcessor: ResourceProcessor<true> = {
    async onLoadStart(_host, { url }) {
        if (url === ResLoadMgr.INIT_GAME_SHELL) initGameShell();
        else if (!VQDataResMgr.InitAllCfg(url)) OnSysErr();
        return true;
    },
    onRemoveStart() {},
};

/** Loads what the first entry needs, behind the loading window. */
export function LoadFstRC(): boolean {
    resources.isPatient = true;
    WndLoading.Ins.LoadingRes(0, BEG_RC, OnRCLoadedFstSuc, OnRCLoadedFstFailed, null, 1, false, true);
    return true;
}

/** The first entry has what it needs: what the server has said meanwhile can be understood now. */
export function OnRCLoadedFstSuc(_ok = true): void {
    resources.isPatient = false;
    console.log(`OnRCLoadedFstSuc ${Date.now()}`);
    MsgDeqMgr.Ins.Release();
    // This waits for the next frame, since handling the packets has taken this one.
    frameLoop.callLater(() => loginFlow.begun && DP_FstEnterGame.OnNotify(FST_ENTER.resources));
}

/** The game goes on with the files that have come. */
export function OnRCLoadedFstFailed(): void {
    OnSysErr();
    OnRCLoadedFstSuc(false);
}
