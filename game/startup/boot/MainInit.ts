import { capabilities, Event, frameLoop, getTimer, ResourceEvent, resources, TouchEvent } from '#engine';
import { getPlatform, gLoaderCfg, imageRelease, ResMgr, ResProxy, SceneMgr } from '#core';
import { adapterGrelm, applyDynCfg, Config, SoundMgr, VQDCMgr, vqToRaviLocTargetEvent } from '#game';

const PRELOAD = 'vembo';
/** On these phones' browsers only its timers tell that a page was put aside: they come late, and no frame comes before them. */
const WATCH_DT = 500;
const ASLEEP_DT = 800;

/** Pauses the game while nobody can see it. */
const life = {
    active: false,

    pause(): void {
        frameLoop.pause();
        SoundMgr.Ins.pauseSound();
        life.active = false;
    },

    resume(): void {
        frameLoop.resume();
        SoundMgr.Ins.resumeSound();
        life.active = true;
    },
};

/** Called by the page after `SDKInit`; the rest of the start follows once a mini-game build has its own first resources. */
export function MainInit(then: (resCfg?: string) => void, context?: unknown): true {
    const stage = SceneMgr.Ins.Stage;
    if (capabilities.isMobile) {
        if (!gLoaderCfg.isminigame && getPlatform().toLowerCase() === 'ios') watchTimers();
        stage?.addEventListener(Event.DEACTIVATE, life.pause);
        stage?.addEventListener(Event.ACTIVATE, life.resume);
        stage?.addEventListener(TouchEvent.BEGIN, () => {
            if (!life.active) life.resume();
        });
    }
    if (gLoaderCfg.isminigame) {
        loadMiniGame(then, context);
        return true;
    }
    if (Config.UseRuntime) imageRelease.ui_release_cd = 30000;
    ResMgr.RES_RECYCLE_DT = 30000;
    adapterGrelm();
    then.call(context);
    return true;
}

function watchTimers(): void {
    let last = getTimer(),
        hasFrame = true,
        running = true;
    frameLoop.startTick(() => {
        hasFrame = true;
    });
    // The page's own timer stops when the page sleeps.
    globalThis.setInterval(() => {
        const now = getTimer(),
            asleep = now - last >= ASLEEP_DT && !hasFrame;
        last = now;
        hasFrame = false;
        if (asleep !== running) return;
        running = !asleep;
        if (asleep) life.pause();
        else life.resume();
    }, WATCH_DT);
}

function loadMiniGame(then: (resCfg?: string) => void, context: unknown): void {
    const settings = gLoaderCfg.DYN_CFG;
    if (!settings) {
        console.log('minigame cfg init error...');
        return then.call(context);
    }
    if (gLoaderCfg.DATA_VER) Config.DATA_VER = gLoaderCfg.DATA_VER;
    applyDynCfg(settings);
    const file: string = settings.rescfg || (Config.WEB_GAME ? 'resource/vembo.res.web.json' : 'resource/vembo.res.json');
    const onConfig = () => {
        resources.removeEventListener(ResourceEvent.CONFIG_COMPLETE, onConfig);
        ResProxy.Ins.cacheGroup(PRELOAD, 'cache');
        resources.addEventListener(ResourceEvent.GROUP_COMPLETE, onGroup);
        void resources.loadGroup(PRELOAD);
        VQDCMgr.Ins.WXEventPt('event_2');
        vqToRaviLocTargetEvent('game_res_cfg_loaded', '游戏前置配置加载完成');
    };
    const onGroup = ({ groupName }: ResourceEvent) => {
        if (groupName !== PRELOAD) return;
        resources.removeEventListener(ResourceEvent.GROUP_COMPLETE, onGroup);
        vqToRaviLocTargetEvent('game_res_preload_loaded', '游戏基础资源加载完成');
        then.call(context, settings.rescfg);
    };
    resources.addEventListener(ResourceEvent.CONFIG_COMPLETE, onConfig);
    ResProxy.Ins.cacheFile(file.replace(/^resource\//, ''));
    void resources.loadConfig(file, 'resource/');
    adapterGrelm();
}
