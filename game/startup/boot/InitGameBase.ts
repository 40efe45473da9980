import { Button, List, resources, TextInput, TouchEvent, unlockAudio, type Sound, type Stage } from '#engine';
import { gLoaderCfg, InitGameBase as initCore, RegVIZSkin, SceneMgr } from '#core';
import {
    AntiIndulgenceMgr,
    AttrFlyWndMgr,
    BackdoorMgr,
    BattleSpeakMgr,
    Config,
    DynFlag,
    ExpBallMgr,
    GuideNewMgr2,
    IdleMgr,
    KestrumShareMgr,
    KeyManage,
    LOC_TYPE,
    LOGGING_IN,
    MapClickMgr,
    MorseMgr,
    MsgDeqMgr,
    PreProcessMsg,
    QQColorSignMgr,
    QQCouponMgr,
    RegAllWndEx,
    RewardVideoMgr,
    SDK_CHANNEL,
    SecurityMgr,
    SkinSkillMgr,
    SerTimeMgr,
    SetStoreData,
    SoundMgr,
    UIFlyWndMgr,
    vqToRaviLocEvent,
    WndChoiceServer,
    WndPublicNoticePre,
    WndTopLayer1,
    WndTopLayer2,
} from '#game';

const SILENCE = 'init_mp3';

/** Builds what must be there before the first screen, and opens that. */
export function InitGameBase(stage: Stage): boolean {
    if (typeof window !== 'undefined') window.onerror = () => {};
    unlockSound(stage);
    if (!Config.UseRuntime && typeof document !== 'undefined') {
        document.onkeydown = KeyManage.OnKeyDown;
        document.onkeyup = KeyManage.OnKeyUp;
        // A phone's keyboard may leave the page scrolled.
        document.addEventListener('focusout', () => scrollTo(0, 0));
        // This channel's host turns the page, which the game can't follow.
        if (!Config.WEB_GAME && Config.CUR_SDK_TYPE === SDK_CHANNEL.wanderersGate) watchOrientation();
    }
    RegVIZSkin(Button, 'ButtonSkin');
    RegVIZSkin(TextInput, 'TextInputSkin');
    RegVIZSkin(List, 'BaseList');

    const done = [MsgDeqMgr.Ins.Init(), initCore(stage, PreProcessMsg), MapClickMgr.Ins.Init(), RegAllWndEx()].every(Boolean);
    WndTopLayer1.Ins.openFor();
    WndTopLayer2.Ins.openFor();
    UIFlyWndMgr.Ins.Init(SceneMgr.Ins.Top4);
    AttrFlyWndMgr.Ins.Init(SceneMgr.Ins.Top4);

    IdleMgr.Ins.Init(stage);
    BackdoorMgr.Ins.init(stage);
    MorseMgr.Ins.init(stage);
    ExpBallMgr.Ins.init();
    SecurityMgr.Ins.init();
    GuideNewMgr2.Ins.init(stage);
    BattleSpeakMgr.Ins.init();
    SkinSkillMgr.Ins.init();
    KestrumShareMgr.Ins.init();
    QQColorSignMgr.Ins.init();
    QQCouponMgr.Ins.init();
    RewardVideoMgr.Ins.init();
    if (Config.LIMIT_PLAY_TIME) AntiIndulgenceMgr.Ins.start();

    // The box on the start screen is ticked from the start; the player may untick it.
    SetStoreData(LOC_TYPE.CHECK_PRIVACY_TIME, SerTimeMgr.Ins.NowRelSec);
    reportAdvertSource();
    if (
        Config.OPN_AUTO_LOGIN &&
        Config.CUR_SDK_TYPE !== SDK_CHANNEL.trial &&
        Config.CUR_SDK_TYPE !== SDK_CHANNEL.own &&
        !gLoaderCfg.isminigame
    ) {
        globalThis.vqSetLoadingTips?.(LOGGING_IN);
    } else {
        globalThis.removeLoading?.();
        WndChoiceServer.Ins.CheckOpen(false);
    }
    WndPublicNoticePre.Ins.CheckOpen(false);
    return done;
}

/** Browsers play nothing before the first tap. */
function unlockSound(stage: Stage): void {
    if (typeof window !== 'undefined') for (const lifted of ['touchend', 'pointerup']) addEventListener(lifted, unlockAudio, true);
    const unlock = () => {
        DynFlag.CanPlaySound = true;
        const silence = resources.get(SILENCE) as Sound | null;
        if (!silence) return;
        silence.play().volume = 0;
        SoundMgr.Ins.resumeSound();
        stage.removeEventListener(TouchEvent.TAP, unlock);
        resources.destroy(SILENCE, true);
    };
    stage.addEventListener(TouchEvent.TAP, unlock);
}

function reportAdvertSource(): void {
    const eventid = gLoaderCfg.isqqgame ? 'ad_sq' : gLoaderCfg.iswxgame ? 'ad_wx' : '';
    if (eventid) vqToRaviLocEvent('custom.event', false, null, { eventid, sceneid: gLoaderCfg.hostInfo?.()?.scene, adid: '' });
}

/** Asks the player to turn the phone back; a tap on the request puts it aside until the next turn. */
function watchOrientation(): void {
    let tip: HTMLElement | null = null;
    const check = () => {
        if (Math.abs(Number(window.orientation)) !== 90) return tip?.remove();
        if (!tip) {
            tip = document.createElement('div');
            tip.id = 'vq_screen_tip';
            tip.style.cssText =
                'position:absolute;inset:0;z-index:9999;display:flex;align-items:center;justify-content:center;background:#888;color:#fff;font:bold 28px sans-serif';
            // The game's texts may still be on their way.
            tip.textContent = '請將手機轉回直向';
            tip.onclick = () => tip!.remove();
        }
        if (!tip.isConnected) document.body.prepend(tip);
    };
    addEventListener('onorientationchange' in window ? 'orientationchange' : 'resize', check);
    check();
}
