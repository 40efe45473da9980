/** Reads the page's globals when they are needed: the later scripts set them. */
const game = () => (globalThis as unknown as { vq: any }).vq;

/** Starts the engine with the loader's entry class. */
export function VQMain(): void {
    const vq = game(),
        web = VQ_WEB_GAME;
    vq.loader.Init(
        {
            GAME_W: web ? 2276 : 720,
            GAME_H: 1280,
            GAME_W_MAX: web ? 2742 : 960,
            GAME_H_MAX: web ? 1280 : 1440,
            CAMERA_OFFY: 0,
            CAMERA_DEF_W: 720,
            CAMERA_DEF_H: 1280,
            CAMERA_DEF_H_FULL: 1280,
            CAMERA_OFF_H: 0,
            show_region: false,
            region_color: 0xff0000,
            NOT_SHOW_PAY: false,
            WEB_GAME: web,
            MAP_RES_PATH: web ? 'resource/assets/map_web/' : 'resource/assets/map/',
            ZUK_RES_PATH: vqLoaderCfg.ZUK_RES_PATH,
            PLIX_RES_PATH: vqLoaderCfg.ZUK_RES_PATH,
            LOG_TAG: 'vorn',
            IS_XIAOYOUXI: false,
            FULL_FIT: isMobile(),
            COPY_MAP_POS: 1,
            UI_PART_ADDED_CB: null,
        },
        'resource/loading/res/idx_bg.jpg',
    );
    const player = vq.engine.player;
    player.screenAdapter = vq.core.VQScreenAdapter.Ins;
    player
        .start({
            container: document.getElementById('gamePlayer'),
            entryClass: 'vq.loader.Main',
            frameRate: 30,
            contentWidth: 600,
            contentHeight: 948,
            scaleMode: 'fixedWide',
            orientation: 'auto',
            maxTouches: 2,
        })
        .catch((e: Error) => {
            console.error(e);
            vqNeedNewerBrowser();
        });
}

/** Called by the loader once the first resources are there: hands the page over to the game. */
export function takeOver(): void {
    const { loader, core, game: g } = game();
    vqSetLoadingTips(`準備進入遊戲${'\u00a0.'.repeat(3)}`);
    vqLocEvent('GAME_JS_LOAD_DONE');
    vqToRaviLocTargetEvent('game_js_load_done', '遊戲主程序加載完成');
    g.Config.AS_PRODUCT = gGameInfo.app || 38;
    g.Config.TestGsGroup = $_GET.gs_group || globalThis.VQ_GS_GROUP || gGameInfo.gs || 0;
    const { runtime = false, nativeRuntime = false, playTimeLimit = false } = globalThis.vqSwitches ?? {};
    Object.assign(g.Config, { UseRuntime: runtime, UseNativeRuntime: nativeRuntime, LIMIT_PLAY_TIME: playTimeLimit });
    g.Config.Init(gGameInfo.chn, gGameInfo.ver, gGameInfo.opnDC);
    g.SDKInit();
    g.MainInit(() => {
        loader.Clear();
        g.InitGameBase(core.SceneMgr.Ins.Stage);
        g.OnVemBoLoaded();
    });
}
