import { frameLoop, kitHooks, ResourceEvent, resources, SkinTheme, textureRecycler, UILayer, Event, setTimeout } from '#engine';
import {
    AssetAdapter,
    FstThemeAdapter,
    gLoaderCfg,
    InitShow,
    isAndroid,
    loader,
    LoadingUI,
    mapProcessors,
    onEvtPt,
    onWaiting,
    ResetMinWHRate,
    ResMgr,
    ResProxy,
    SceneMgr,
    SIZE_RULE,
    Theme,
    ThemeAdapter,
    ThemeAdapterNew,
    UIMgr,
    VerControler,
    WND_CLOSEALL_ESC,
    WND_INFO,
    WndLoading,
    type ILoaderView,
} from '#core';

/** A count of running loads that has not moved for so long is wrong. */
const STALE_DT = 20000;
const RETRY_DT = 1000;
const RETRIES = 999;
const VERSION_MAP = 'vqvc.res.json';

/**
 * The first object on the stage. It gets what the game can't begin without (version map, resource configurations, theme, then the
 * first resource group), hands over to the game, and from then on starts the loads of the resource manager.
 */
export class Main extends UILayer {
    private maxThreadST = 0;
    private thread = 20;
    private nResCfgCount = 9999;
    private isResCfgLoadEnd = false;
    private isThemeLoadEnd = false;
    private isVcCfgLoadEnd = false;
    private isXYCCfgLoadEnd = false;
    private tryToBeGameEnd = false;
    private loadingView: ILoaderView | null = null;

    override createChildren(): void {
        super.createChildren();
        resources.setMaxThreads(0);
        resources.setMaxThreads = count => {
            this.thread = count;
        };
        resources.maxRetryTimes = RETRIES;
        resources.isPatient = true;
        globalThis.addEventListener?.('online', () => resources.wake());
        resources.addEventListener(ResourceEvent.ITEM_RETRY, this.onItemRetry, this);
        frameLoop.startTick(this.onUpdate, this);

        const { isminigame, BASE_VER, NEED_LOADING } = gLoaderCfg;
        void VerControler.Ins.setCfgFile(gLoaderCfg.pre_vc_cfg ?? '', gLoaderCfg.BASE_URL ?? '', true).then(() => {
            this.isVcCfgLoadEnd = true;
            this.tryToLoadVembo();
        });
        mapProcessors();
        InitShow(this._stage!);
        if (isminigame) {
            this.loadingView = gLoaderCfg.loadingView ?? this.makeLoadingUI();
            if (BASE_VER) ResProxy.Ins.resetBaseDir(BASE_VER, gLoaderCfg.LOC_PREFIX ?? '');
        }
        if (isminigame && !NEED_LOADING) {
            this.loadXYXCfg(() => {
                const settings = gLoaderCfg.DYN_CFG ?? {};
                this.updBaseDynCfg(settings);
                void this.loadDynVersions(settings).then(() => this.LoadResCfg());
            });
        } else this.LoadResCfg();
    }

    private makeLoadingUI(): LoadingUI {
        const view = new LoadingUI(this._stage!.stageWidth, this._stage!.stageHeight);
        SceneMgr.Ins.GameLayer.addChild(view);
        return view;
    }

    /** Starts what waits to be loaded, as long as there is a thread for it. */
    private onUpdate(now: number): void {
        const { queue } = resources;
        if (queue.running >= this.thread) {
            if (now - this.maxThreadST >= STALE_DT) queue.running = 0;
            return;
        }
        while (queue.running < this.thread && resources.startNext()) this.maxThreadST = now;
    }

    private LoadResCfg(): void {
        kitHooks.assets = new AssetAdapter();
        const { RES_CFG = [], THM_CFG } = gLoaderCfg,
            files = typeof RES_CFG === 'string' ? [RES_CFG] : RES_CFG;
        this.nResCfgCount = files.length;
        for (const file of files) void (typeof file === 'string' ? this.loadConfig(file) : this.loadConfig(...file));
        if (THM_CFG) {
            kitHooks.skins = new FstThemeAdapter();
            const theme = new SkinTheme(THM_CFG);
            theme.addEventListener(Event.COMPLETE, this.onThemeLoadComplete, this);
            kitHooks.theme = theme;
        } else {
            kitHooks.theme = new Theme();
            kitHooks.skins = new ThemeAdapterNew();
            this.isThemeLoadEnd = true;
        }
    }

    /** The start waits for each of its configurations, however long it takes. */
    private async loadConfig(file: string, root?: string): Promise<void> {
        while (!(await resources.loadConfig(file, root)));
        this.onConfigComplete();
    }

    private onConfigComplete(): void {
        if (--this.nResCfgCount > 0) return;
        this.isResCfgLoadEnd = true;
        this.tryToLoadVembo();
    }

    private onThemeLoadComplete(): void {
        this.isThemeLoadEnd = true;
        kitHooks.skins = new ThemeAdapter();
        this.tryToLoadVembo();
    }

    /** Version map, configurations and theme come in any order; the last of them begins the first group. */
    private tryToLoadVembo(): void {
        if (!this.isResCfgLoadEnd || !this.isVcCfgLoadEnd || !this.isThemeLoadEnd) return;
        this.loadXYXCfg(() => this.updDynCfg());
        onEvtPt('on_loader_beg_vembo', '基础预加载资源加载开始');
        resources.addEventListener(ResourceEvent.GROUP_COMPLETE, this.onResourceLoadComplete, this);
        resources.addEventListener(ResourceEvent.GROUP_LOAD_ERROR, this.onResourceLoadError, this);
        resources.addEventListener(ResourceEvent.ITEM_LOAD_ERROR, this.onItemLoadError, this);
        if (this.loadingView) {
            this.loadingView.setTips('正在进入游戏');
            resources.addEventListener(ResourceEvent.GROUP_PROGRESS, this.loadingView.onProgress, this.loadingView);
        }
        void resources.loadGroup(gLoaderCfg.RES_PRE_G ?? '', Infinity);
    }

    /** Mini-game builds read their settings from the network. */
    private loadXYXCfg(then: () => void): void {
        const url = gLoaderCfg.XYXCFGURL;
        if (!url || this.isXYCCfgLoadEnd) {
            this.isXYCCfgLoadEnd = true;
            return then();
        }
        const again = () => {
            const text = '网络无法连接，请连接网络重试!!';
            this.loadingView?.setTips(text);
            WndLoading.Ins.SetDesc(text);
            setTimeout(this.loadXYXCfg, this, RETRY_DT, then);
        };
        loader.RequestHttp(
            url,
            e => {
                try {
                    gLoaderCfg.DYN_CFG = mergeDynCfg(JSON.parse(e.currentTarget.response), gLoaderCfg.DATA_VER);
                } catch {
                    return again();
                }
                this.isXYCCfgLoadEnd = true;
                then();
            },
            again,
        );
    }

    private updBaseDynCfg(settings: Record<string, any>): void {
        for (const key of ['forcecache_ac', 'forcecache', 'nocache']) if (key in settings) gLoaderCfg[key] = settings[key];
        if (settings.resurl && !gLoaderCfg.nocache) {
            const part = settings.resurl.split('/').at(-2);
            ResProxy.Ins.setRootDir(part ? `${part}/` : '', 'res');
        }
    }

    private loadDynVersions({ vc_cfg = VERSION_MAP, resurl = '' }: Record<string, any>): Promise<void> {
        return VerControler.Ins.setCfgFile(vc_cfg, resurl, true);
    }

    private onResourceLoadComplete({ groupName }: ResourceEvent): void {
        if (groupName !== gLoaderCfg.RES_PRE_G) return;
        resources.removeEventListener(ResourceEvent.GROUP_COMPLETE, this.onResourceLoadComplete, this);
        resources.removeEventListener(ResourceEvent.GROUP_LOAD_ERROR, this.onResourceLoadError, this);
        resources.removeEventListener(ResourceEvent.ITEM_LOAD_ERROR, this.onItemLoadError, this);
        resources.removeEventListener(ResourceEvent.ITEM_RETRY, this.onItemRetry, this);
        resources.isPatient = false;
        this.TryToBegGame();
    }

    private onResourceLoadError(e: ResourceEvent): void {
        console.warn(`Group:${e.groupName} has failed to load`);
        this.onResourceLoadComplete(e);
    }

    private onItemLoadError({ item }: ResourceEvent): void {
        console.warn(`Url:${item?.url} has failed to load`);
    }

    private onItemRetry({ item }: ResourceEvent): void {
        if (item) console.log(`Url:${item.url} is asked for again`);
        onWaiting(item ? '遊戲資源' : '資源清單');
    }

    private TryToBegGame(): void {
        this.tryToBeGameEnd = true;
        this.updDynCfg();
        if (gLoaderCfg.NEED_LOADING) {
            WND_INFO[WndLoading.ID] = { cls: WndLoading, skin: 'LoaderSkin', adapter: SIZE_RULE.stage };
            WND_CLOSEALL_ESC[WndLoading.ID] = true;
            UIMgr.Ins.OpenWindow(WndLoading.ID);
        }
        if (this.loadingView instanceof LoadingUI) this.loadingView._parent?.removeChild(this.loadingView);
        loader.InitBanner('', '');
    }

    /** First group and settings come in any order; the last of them hands over to the game. */
    private updDynCfg(): void {
        if (!this.isXYCCfgLoadEnd || !this.tryToBeGameEnd) return;
        onEvtPt('on_loader_upd_dyn_cfg', '开始初始化本地环境');
        const begin = () => gLoaderCfg.BegGameCB?.(this);
        if (!gLoaderCfg.isminigame) return begin();
        const settings = gLoaderCfg.DYN_CFG ?? {},
            rate = settings[isAndroid() ? 'minwhratean' : 'minwhrateios'];
        if (rate !== undefined) ResetMinWHRate(rate);
        if (settings.no_release_res === true) ResMgr.Ins.stopLock();
        if (settings.upd_webgl_cd !== undefined) textureRecycler.updWebGLDT = settings.upd_webgl_cd;
        if (settings.res_cd !== undefined) ResMgr.RES_RECYCLE_DT = settings.res_cd;
        if (!gLoaderCfg.NEED_LOADING) return begin();
        this.updBaseDynCfg(settings);
        void this.loadDynVersions(settings).then(begin);
    }
}

/** The settings of one data version, filled up from the defaults. */
function mergeDynCfg(all: Record<string, Record<string, any>>, version: number | string = ''): Record<string, any> {
    const merged = { ...all[version] };
    for (const [key, value] of Object.entries(all.def ?? {})) merged[key] ??= value;
    return merged;
}
