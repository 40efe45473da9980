import { getTimer, Image } from '#engine';
import {
    getScreenHeight,
    getScreenWidth,
    Ins,
    MapMgr,
    Observer,
    RhythmMgr,
    SceneMgr,
    TimeOutData,
    UIMgr,
    VQScrObserver,
    WND_EVT,
} from '#core';
import {
    AMDynInfoMgr,
    ATTR,
    AutoBattleMgr,
    BATTLE_STEP,
    BattleInfoMgr,
    DynFlag,
    EVT_CARD_ATTR,
    EVT_CARD_POINT_RANK,
    EVT_CARD_TYPE_DATA,
    EVT_CROSS_CARD_IDS,
    EVT_DECORATIONS,
    EVT_FORMATION,
    EVT_FREE_VIP,
    EVT_HEAD_RING,
    EVT_JOB_CONVERTED,
    EVT_JOB_TRANSFERRED,
    EVT_PET_RENAMED,
    EVT_PET_SHOW_OFF,
    EVT_PET_SHOWN,
    EVT_RECONNECTED,
    EVT_RELOGIN,
    GAIN,
    isMapCovered,
    ITEM,
    log,
    MAINCITY_MAPID,
    MainCommon,
    MapEntry,
    MultiBattleInfoMgr,
    OK_ONLY,
    ownAttr,
    PlayerMainMgr,
    RESULT_WINDOWS,
    s_map,
    SoundMgr,
    SpMapMgr,
    ui,
    UIFlyWndMgr,
    VQAttrObserver,
    VQComStr,
    vqToRaviLocTargetEvent,
    WELCOME_SOUND_TAG,
    WND,
    WndConfirm,
} from '#game';
import { TEXT } from '#texts';

const BACKDROP = 'mapbg_jpg';
const SPEECH_CHANNEL = 7;
const LEVEL_UP_SOUND = 'shengji_mp3';
const REPORTED_LEVEL = 20;
/** Milliseconds between two flights of experience, and before each. */
const EXP_FLY = { interval: 1000, delay: 500 };
/** The gain method that shows its experience itself. */
const OWN_EXP_SHOW = 206;

/** Battles and the maps they are fought on. Its parts are its base classes; this last one ties them to the game's events. */
export class BattleMgr extends MapEntry {
    static get Ins(): BattleMgr {
        return Ins(BattleMgr);
    }

    private hasEntered = false;
    /** The night sky behind the game. */
    private readonly backdrop = Object.assign(new Image(), { touchEnabled: false });
    /** The level that the player has been shown. */
    private shownLevel = 0;
    private prev_team_exp = 0;
    private prev_exp_fly_time = -Infinity;
    private expGain = 0;
    private readonly expFlyTimer = new TimeOutData(() => MainCommon.playExpFly(this.expGain), this, EXP_FLY.delay);

    /** The map that the player was on last is entered. */
    OnFstEnterGame(): void {
        this.prepare();
        this.OnSpdRateUpd();
        this.shownLevel = ownAttr(ATTR.level);
        this.prev_team_exp = ownAttr(ITEM.exp);
        let map = s_map.Ins.Query(ownAttr(ATTR.mainMap));
        if (!map) {
            log.Print('wrong mapid reset to maincity');
            map = s_map.Ins.Query(MAINCITY_MAPID);
        }
        if (!map) return WndConfirm.Ins.openFor(VQComStr.Ins.Get(TEXT.mapDataMissing), OK_ONLY);
        PlayerMainMgr.Ins.OnResetHero();
        this.EnterMap(map);
        SoundMgr.Ins.playSound(WELCOME_SOUND_TAG, SPEECH_CHANNEL);
    }

    /** What the first entry of the page brings. */
    private prepare(): void {
        if (this.hasEntered) return;
        this.hasEntered = true;
        SceneMgr.Ins.Stage!.addChildAt(this.backdrop, 0);
        this.fitBackdrop();
        VQScrObserver.addEventListener(VQScrObserver.SIZE_CHG, this.fitBackdrop, this);
        AutoBattleMgr.Ins.Init();
        this.listen();
    }

    private fitBackdrop(): void {
        const { backdrop } = this,
            { scaleX, scaleY } = SceneMgr.Ins.GameLayer;
        backdrop.width = getScreenWidth();
        backdrop.height = getScreenHeight();
        // Only a game that doesn't fill the screen leaves something of it in sight.
        if (scaleX * scaleY < 1) backdrop.source = BACKDROP;
    }

    /** The listeners sleep between two logins. */
    private listen(): void {
        const inGame = (listener: () => void) => () => this.curMapData && listener.call(this),
            onEvents = (listener: () => void, ...ids: number[]) => ids.forEach(id => Observer.addEventListener(id, inGame(listener))),
            onAttr = (id: number, listener: () => void) => VQAttrObserver.addEventListener(id, inGame(listener));
        Observer.addEventListener(EVT_RELOGIN, this.onRelogin, this);
        // A result window that closes before its skin has come can't end the battle itself.
        UIMgr.Ins.AddListener(WND_EVT.closed, ({ data: id }) => RESULT_WINDOWS.includes(id) && this.ResetBattleRun());
        onEvents(this.onReconnected, EVT_RECONNECTED);
        onEvents(this.UpdateMyTeam, EVT_JOB_CONVERTED);
        onEvents(this.updateFollowers, EVT_FORMATION, EVT_PET_SHOWN, EVT_PET_SHOW_OFF);
        onEvents(this.UpdateHeroRolePart, EVT_CARD_TYPE_DATA, EVT_HEAD_RING, EVT_DECORATIONS);
        onEvents(this.UpdateMyPetName, EVT_PET_RENAMED, EVT_CARD_POINT_RANK, EVT_CROSS_CARD_IDS);
        onEvents(this.updMyGmName, EVT_CARD_POINT_RANK, EVT_CROSS_CARD_IDS);
        onEvents(this.updateHeroName, EVT_JOB_TRANSFERRED, EVT_DECORATIONS);
        onEvents(this.onFreeVipInfo, EVT_FREE_VIP);
        Observer.addEventListener(EVT_CARD_ATTR, ({ data }) => this.onCardAttr(data));
        onAttr(ATTR.vipLevel, this.UpdateVipLev);
        onAttr(ATTR.name, this.updateHeroName);
        onAttr(ATTR.level, this.OnTeamLevUp);
        onAttr(ATTR.battleSpeed, this.OnSpdRateUpd);
        onAttr(ATTR.winsTowardBoss, this.onBossProgress);
        onAttr(ITEM.exp, this.onExpUpd);
    }

    private onRelogin(): void {
        this.curMapData = this.m_mapRCInfo = this.tryMapData = this.dstMapData = null;
        this.txmIndex = 0;
        this.willOpenAutoBoss = false;
        this.onStage = null;
        this.setEnteringMap(null);
        this.SetReqState(false, false);
        this.ClearBattle();
        this.ResetExtInfo();
        BattleInfoMgr.Ins.ResetFlag();
        RhythmMgr.Ins.delTimeOut(this.expFlyTimer);
        MapMgr.Ins.DestroyCurMap();
    }

    /** What was asked for, or had come only in part, is lost. */
    private onReconnected(): void {
        BattleInfoMgr.Ins.ResetFlag();
        if (MultiBattleInfoMgr.Ins.CanInterupt) MultiBattleInfoMgr.Ins.Reset();
        if (this.isRequesting) this.OnReqBattleFailed();
        SpMapMgr.Ins.OnReconnectSuc();
    }

    /** What comes now is the award of a battle. */
    private get isPaying(): boolean {
        return AMDynInfoMgr.Ins.isCurrLockMethod(GAIN.silent);
    }

    /** A level gained in an activity's battle is shown after its result. */
    OnTeamLevUp(): void {
        const level = ownAttr(ATTR.level);
        if (level <= this.shownLevel) return void (this.shownLevel = level);
        if (this.isActivityBattle && !this.canSkipResult(this.GetAttMapType())) return void ui.callWndFn(WND.battleResult, 'SetLevUpFlag');
        if (this.shownLevel < REPORTED_LEVEL && level >= REPORTED_LEVEL) vqToRaviLocTargetEvent('role_lev_20', '玩家等级达到20级');
        this.shownLevel = level;
        SoundMgr.Ins.playEffectLimited(LEVEL_UP_SOUND);
        UIFlyWndMgr.Ins.isLevelBehind = this.isPaying && isMapCovered();
        UIFlyWndMgr.Ins.showWhenFree(() => ui.openFor(WND.levelUp), this.isPaying);
        ui.callInsFn('WndLevGet', 'CheckOpen');
    }

    /** The team walks on, whichever window has shown the result. */
    override DoComEnd(): void {
        super.DoComEnd();
        if (DynFlag.IsLogined) this.OnTeamLevUp();
    }

    onExpUpd(): void {
        const gain = ownAttr(ITEM.exp) - this.prev_team_exp,
            now = getTimer();
        this.prev_team_exp += gain;
        if (!gain || now - this.prev_exp_fly_time < EXP_FLY.interval || AMDynInfoMgr.Ins.isCurrLockMethod(OWN_EXP_SHOW)) return;
        // The flight would cover the award in its result window.
        if (this.CheckBattleStep(BATTLE_STEP.result) || UIFlyWndMgr.Ins.holdsGains || (this.isPaying && isMapCovered())) return;
        this.prev_exp_fly_time = now;
        this.expGain = gain;
        RhythmMgr.Ins.setTimeOut(this.expFlyTimer);
    }
}
