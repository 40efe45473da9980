import { Image } from '#engine';
import { getScreenHeight, getScreenWidth, Ins, MapMgr, Observer, SceneMgr, UIMgr, VQScrObserver, WND_EVT } from '#core';
import {
    ATTR,
    AutoBattleMgr,
    BattleInfoMgr,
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
    ITEM,
    log,
    MAINCITY_MAPID,
    MapEntry,
    MultiBattleInfoMgr,
    OK_ONLY,
    PlayerMainMgr,
    ReconnetMgr,
    RESULT_WINDOWS,
    s_map,
    SoundMgr,
    SpMapMgr,
    VQAttrObserver,
    WELCOME_SOUND_TAG,
    WndConfirm,
    BattleState,
    BattleRequests,
    BattleSteps,
    BattlePace,
    StageBoss,
    OwnTeam,
    GrowthShows,
    delegate,
    ui,
} from '#game';
import { TEXT } from '#texts';

const BACKDROP = 'mapbg_jpg';
const SPEECH_CHANNEL = 7;

/**
 * Battles and the maps they are fought on. What everybody may ask stands in its base class, what is done in its parts; here they are
 * tied to the game's events.
 */
export class BattleMgr extends BattleState {
    static get Ins(): BattleMgr {
        return Ins(BattleMgr);
    }

    readonly requests = new BattleRequests(this);
    readonly canReqActivityBattle = delegate(this.requests, 'canReqActivityBattle');
    readonly OnBattleReady = delegate(this.requests, 'OnBattleReady');
    readonly OnReqBattleFailed = delegate(this.requests, 'OnReqBattleFailed');
    readonly onStageReport = delegate(this.requests, 'onStageReport');
    readonly ReqBattle = delegate(this.requests, 'ReqBattle');
    readonly ReqBattleBoss = delegate(this.requests, 'ReqBattleBoss');
    readonly ReqActivityBattle = delegate(this.requests, 'ReqActivityBattle');
    readonly ReqArenaBattle = delegate(this.requests, 'ReqArenaBattle');
    readonly ReqSerWarBattle = delegate(this.requests, 'ReqSerWarBattle');
    readonly ReqSerWarBattleROBIT = delegate(this.requests, 'ReqSerWarBattleROBIT');
    readonly ReqWeekSerWarBattle = delegate(this.requests, 'ReqWeekSerWarBattle');
    readonly ReqTeamBattle = delegate(this.requests, 'ReqTeamBattle');
    readonly ReqTeamBattleSpecial = delegate(this.requests, 'ReqTeamBattleSpecial');
    readonly ReqHelpBattle = delegate(this.requests, 'ReqHelpBattle');
    readonly ReqSSJSBattle = delegate(this.requests, 'ReqSSJSBattle');
    readonly ReqDxtBattleBoss = delegate(this.requests, 'ReqDxtBattleBoss');
    readonly ReqDxtBattleplayer = delegate(this.requests, 'ReqDxtBattleplayer');
    readonly ReqCatchPet = delegate(this.requests, 'ReqCatchPet');
    readonly ReqSwapBattle = delegate(this.requests, 'ReqSwapBattle');
    readonly ReqSwapSupBattle = delegate(this.requests, 'ReqSwapSupBattle');

    readonly steps = new BattleSteps(this);
    readonly StartBattleWithShow = delegate(this.steps, 'StartBattleWithShow');
    readonly SkipBattle = delegate(this.steps, 'SkipBattle');
    readonly QuitBattle = delegate(this.steps, 'QuitBattle');
    readonly onAwardAnswer = delegate(this.steps, 'onAwardAnswer');
    readonly HasBossBox = delegate(this.steps, 'HasBossBox');
    readonly ClearBossBox = delegate(this.steps, 'ClearBossBox');
    readonly ClearBattle = delegate(this.steps, 'ClearBattle');
    readonly ResetBattleRun = delegate(this.steps, 'ResetBattleRun');
    readonly CheckOpnWnd = delegate(this.steps, 'CheckOpnWnd');
    readonly checkToCloseAll = delegate(this.steps, 'checkToCloseAll');
    readonly CheckCloseWnd = delegate(this.steps, 'CheckCloseWnd');
    readonly PreStartBattle = delegate(this.steps, 'PreStartBattle');
    readonly StartBattle = delegate(this.steps, 'StartBattle');
    readonly DoBattleStep = delegate(this.steps, 'DoBattleStep');
    readonly OnMeetShowEnd = delegate(this.steps, 'OnMeetShowEnd');
    readonly OnBattleShowEnd = delegate(this.steps, 'OnBattleShowEnd');
    readonly OnPrepareEnd = delegate(this.steps, 'OnPrepareEnd');
    readonly OnBattleEvtEnd = delegate(this.steps, 'OnBattleEvtEnd');
    readonly OnBattleEndShow = delegate(this.steps, 'OnBattleEndShow');
    readonly OnBattleEnd = delegate(this.steps, 'OnBattleEnd');
    readonly DoComEnd = delegate(this.steps, 'DoComEnd');
    readonly ClearBattleBase = delegate(this.steps, 'ClearBattleBase');
    readonly ClearBattleUp = delegate(this.steps, 'ClearBattleUp');
    readonly ResetExtInfo = delegate(this.steps, 'ResetExtInfo');
    readonly GetOpFlag = delegate(this.steps, 'GetOpFlag');
    readonly UpdateBGMap = delegate(this.steps, 'UpdateBGMap');
    readonly UpdateAutoBoss = delegate(this.steps, 'UpdateAutoBoss');

    readonly pace = new BattlePace(this);
    readonly canShowSkipBattle = delegate(this.pace, 'canShowSkipBattle');
    readonly canSkipBattle = delegate(this.pace, 'canSkipBattle');
    readonly canSkipResult = delegate(this.pace, 'canSkipResult');
    readonly getSpdRate = delegate(this.pace, 'getSpdRate');
    readonly canSpdRate = delegate(this.pace, 'canSpdRate');
    readonly setSpdRate = delegate(this.pace, 'setSpdRate');
    readonly toggleSpdRate = delegate(this.pace, 'toggleSpdRate');
    readonly canShowSpdRate = delegate(this.pace, 'canShowSpdRate');
    readonly canShowSpdRateGuide = delegate(this.pace, 'canShowSpdRateGuide');
    readonly OnSpdRateUpd = delegate(this.pace, 'OnSpdRateUpd');
    readonly onFreeVipInfo = delegate(this.pace, 'onFreeVipInfo');

    readonly stageBoss = new StageBoss(this);
    readonly SetBossNeedRdNum = delegate(this.stageBoss, 'SetBossNeedRdNum');
    readonly GetBossNeedRdNum = delegate(this.stageBoss, 'GetBossNeedRdNum');
    readonly SetBossNeedTime = delegate(this.stageBoss, 'SetBossNeedTime');
    readonly getBossFightLeftTime = delegate(this.stageBoss, 'getBossFightLeftTime');
    readonly CanBeHelp = delegate(this.stageBoss, 'CanBeHelp');
    readonly CanReqTransferHelp = delegate(this.stageBoss, 'CanReqTransferHelp');

    readonly mapEntry = new MapEntry(this);
    readonly canEnterMap = delegate(this.mapEntry, 'canEnterMap');
    readonly TryEnterMap = delegate(this.mapEntry, 'TryEnterMap');
    readonly OnShowReadyForTryEnterMap = delegate(this.mapEntry, 'OnShowReadyForTryEnterMap');
    readonly onEnterMapAnswer = delegate(this.mapEntry, 'onEnterMapAnswer');
    readonly OnShowReadyForEnterMapRet = delegate(this.mapEntry, 'OnShowReadyForEnterMapRet');
    readonly PreEnterMap = delegate(this.mapEntry, 'PreEnterMap');
    readonly EnterMapImm = delegate(this.mapEntry, 'EnterMapImm');
    readonly EnterMap = delegate(this.mapEntry, 'EnterMap');
    readonly ChgBgMapRc = delegate(this.mapEntry, 'ChgBgMapRc');
    readonly setEnterMapDoneTimer = delegate(this.mapEntry, 'setEnterMapDoneTimer');
    readonly BackToNorMap = delegate(this.mapEntry, 'BackToNorMap');
    readonly leaveForStage = delegate(this.mapEntry, 'leaveForStage');
    readonly HasChapterDone = delegate(this.mapEntry, 'HasChapterDone');
    readonly GetOnePos = delegate(this.mapEntry, 'GetOnePos');
    readonly ReleaseOnePos = delegate(this.mapEntry, 'ReleaseOnePos');
    readonly GetRndMonsPos = delegate(this.mapEntry, 'GetRndMonsPos');
    readonly updMapMons = delegate(this.mapEntry, 'updMapMons');
    readonly UpdateMons = delegate(this.mapEntry, 'UpdateMons');
    readonly OnRCLoadedSuc = delegate(this.mapEntry, 'OnRCLoadedSuc');
    readonly OnEnterMapEnd = delegate(this.mapEntry, 'OnEnterMapEnd');

    readonly team = new OwnTeam(this);
    readonly merPri = this.team.merPri;
    readonly petPri = this.team.petPri;
    readonly getHeroName = delegate(this.team, 'getHeroName');
    readonly UpdateMyTeam = delegate(this.team, 'UpdateMyTeam');
    readonly UpdateHeroRolePart = delegate(this.team, 'UpdateHeroRolePart');
    readonly UpdateFollower = delegate(this.team, 'UpdateFollower');
    readonly UpdateVipLev = delegate(this.team, 'UpdateVipLev');
    readonly updateHeroName = delegate(this.team, 'updateHeroName');
    readonly UpdateMyPetName = delegate(this.team, 'UpdateMyPetName');
    readonly updMyGmName = delegate(this.team, 'updMyGmName');

    private readonly growth = new GrowthShows(this);
    readonly OnTeamLevUp = delegate(this.growth, 'OnTeamLevUp');
    readonly onExpUpd = delegate(this.growth, 'onExpUpd');

    private hasEntered = false;
    /** The night sky behind the game. */
    private readonly backdrop = Object.assign(new Image(), { touchEnabled: false });

    get SPD_RATE_LEV_MIN(): number {
        return this.pace.SPD_RATE_LEV_MIN;
    }
    get enterMapRet(): boolean {
        return this.mapEntry.enterMapRet;
    }
    get enterMapRetMapId(): number {
        return this.mapEntry.enterMapRetMapId;
    }
    get bossFightFlag(): boolean {
        return this.stageBoss.bossFightFlag;
    }

    /** The map that the player was on last is entered. */
    OnFstEnterGame(): void {
        this.prepare();
        this.OnSpdRateUpd();
        this.growth.begin();
        let map = s_map.Ins.Query(this.getNorMapId());
        if (!map) {
            log.Print('wrong mapid reset to maincity');
            map = s_map.Ins.Query(MAINCITY_MAPID);
        }
        if (!map) return WndConfirm.Ins.openFor(ui.text(TEXT.mapDataMissing), OK_ONLY);
        PlayerMainMgr.Ins.OnResetHero();
        this.EnterMap(map);
        SoundMgr.Ins.playSound(WELCOME_SOUND_TAG, SPEECH_CHANNEL);
    }

    /** Runs once, when a player enters the game on this page for the first time. */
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
        // The backdrop is seen only where the game doesn't fill the screen.
        if (scaleX * scaleY < 1) backdrop.source = BACKDROP;
    }

    /** The listeners sleep between two logins. */
    private listen(): void {
        const inGame = (listener: () => void) => () => this.curMapData && listener(),
            onEvents = (listener: () => void, ...ids: number[]) => ids.forEach(id => Observer.addEventListener(id, inGame(listener))),
            onAttr = (id: number, listener: () => void) => VQAttrObserver.addEventListener(id, inGame(listener));
        Observer.addEventListener(EVT_RELOGIN, this.onRelogin, this);
        // A result window that closes before its skin has come can't end the battle itself.
        UIMgr.Ins.AddListener(WND_EVT.closed, ({ data: id }) => RESULT_WINDOWS.includes(id) && this.ResetBattleRun());
        onEvents(() => this.onReconnected(), EVT_RECONNECTED);
        onEvents(this.UpdateMyTeam, EVT_JOB_CONVERTED);
        onEvents(() => this.team.updateFollowers(), EVT_FORMATION, EVT_PET_SHOWN, EVT_PET_SHOW_OFF);
        onEvents(this.UpdateHeroRolePart, EVT_CARD_TYPE_DATA, EVT_HEAD_RING, EVT_DECORATIONS);
        onEvents(() => this.team.UpdateMyPetName(), EVT_PET_RENAMED, EVT_CARD_POINT_RANK, EVT_CROSS_CARD_IDS);
        onEvents(() => this.team.updMyGmName(), EVT_CARD_POINT_RANK, EVT_CROSS_CARD_IDS);
        onEvents(() => this.team.updateHeroName(), EVT_JOB_TRANSFERRED, EVT_DECORATIONS);
        onEvents(this.onFreeVipInfo, EVT_FREE_VIP);
        Observer.addEventListener(EVT_CARD_ATTR, ({ data }) => this.team.onCardAttr(data));
        onAttr(ATTR.vipLevel, () => this.team.UpdateVipLev());
        onAttr(ATTR.name, () => this.team.updateHeroName());
        onAttr(ATTR.level, this.OnTeamLevUp);
        onAttr(ATTR.battleSpeed, this.OnSpdRateUpd);
        onAttr(ATTR.winsTowardBoss, () => this.stageBoss.onBossProgress());
        onAttr(ITEM.exp, () => this.growth.onExpUpd());
    }

    override SetReqState(isRequesting: boolean, isSpecial: boolean): void {
        super.SetReqState(isRequesting, isSpecial);
        this.requests.watch();
    }

    private onRelogin(): void {
        this.curMapData = this.m_mapRCInfo = null;
        this.txmIndex = 0;
        this.mapEntry.reset();
        this.setEnteringMap(null);
        this.SetReqState(false, false);
        this.ClearBattle();
        this.steps.ResetExtInfo();
        BattleInfoMgr.Ins.ResetFlag();
        this.growth.end();
        MapMgr.Ins.DestroyCurMap();
    }

    /** A battle that was asked for, or whose report had come only in part, is lost, unless it comes now. */
    private onReconnected(): void {
        ReconnetMgr.Ins.whenAnswered(() => {
            // The report of a battle that was asked for since may be half here.
            if (this.isRequesting && !this.requests.isOverdue) return;
            BattleInfoMgr.Ins.ResetFlag();
            if (MultiBattleInfoMgr.Ins.CanInterupt) MultiBattleInfoMgr.Ins.Reset();
        });
        if (this.isRequesting) this.requests.onOverdue();
        SpMapMgr.Ins.OnReconnectSuc();
    }
}
