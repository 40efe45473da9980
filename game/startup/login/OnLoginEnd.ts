import { classesIn, frameLoop, setTimeout } from '#engine';
import { loader, Message, Observer } from '#core';
import {
    ATTR,
    BattleLevGetMgr,
    BattleMgr,
    BsnsSerInfoMgr,
    CARD_REALM,
    CertificationMgr,
    ComUpdTMgr,
    Config,
    DATA_SET,
    DynFlag,
    EquipMgr,
    EVT_LOGIN,
    Flag,
    GameSettingSer,
    MsgDeqMgr,
    reportDeed,
    MsgML2,
    OnSharedCB,
    PerformanceMgr,
    PLATFORM_ACTION,
    PLATFORM_DATA,
    ReconnetMgr,
    s_item_ext_item,
    SDK_CHANNEL,
    SDKProxy,
    setLocTimeOut,
    SHARE_KIND,
    START_STEP,
    stepTimes,
    useGiftCode,
    USER_DATA,
    UserDataMgr,
    VQActivityMapMgr,
    VQComAttrMgr,
    VQDCMgr,
    VQFlagMgr,
    VQShopMgr,
    vqToRaviLocEvent,
    vqToRaviLocTargetEvent,
    VQUserCardInfoMgr,
    vxg,
    WndLoading,
    ACT_TYPE,
} from '#game';

/** Activity types whose progress the red dots ask for. */
const DOTTED_ACTIVITIES: readonly number[] = [
    ACT_TYPE.materialCopy,
    ACT_TYPE.personalBoss,
    ACT_TYPE.areaBoss,
    ACT_TYPE.eightDayBoss,
    ACT_TYPE.circleBoss,
    ACT_TYPE.circleBoss2,
    ACT_TYPE.godTrial,
    ACT_TYPE.fireTrial,
    ACT_TYPE.waterTrial,
    ACT_TYPE.woodTrial,
];
/** The channel that counts a follower only until his award is taken. */
const AWARDED_FOLLOW_CHANNEL = SDK_CHANNEL.starrySky;

const PROBE_DT = 10000;
const VALID_PLAYER_DT = 120000;

const MANAGERS_PER_FRAME = 4;
const DOTS_PER_FRAME = 15;

type Cost = ReturnType<typeof stepTimes>;

let hasStartedManagers = false;
/** The question for the server's day, by which much opens. */
let dayQuestion: Message | null = null;

/** The player's role and the first resources are there: every manager starts, the map is entered and the main screen opens. */
export function OnLoginEnd(): void {
    const cost = stepTimes();
    startManagers(cost);
    inFrames(1, [
        () => enterWorld(cost),
        // The main screen, step by step.
        ...vxg.OnLoginEnd(),
        () => {
            cost('22');
            Observer.dispatchEvent(EVT_LOGIN);
            cost('23');
        },
        () => showWorld(cost),
        checkInitFlag,
    ]);
}

/** Takes so many steps in each frame, from the next one on, so that none holds up the picture. A logout ends it. */
function inFrames(perFrame: number, steps: (() => void)[]): void {
    frameLoop.callLater(() => frameLoop.spread(steps, perFrame, step => DynFlag.IsLoginEnd && Message.query(step)));
}

function startManagers(cost: Cost): void {
    hasStartedManagers = false;
    VQComAttrMgr.Ins.OnLoginEnd();
    EquipMgr.Ins.OnLoginEnd();
    VQUserCardInfoMgr.Ins.OnLoginEnd();
    cost('1');
    DynFlag.IsLoginEnd = true;
    s_item_ext_item.JOB_TYPE = VQComAttrMgr.Ins.Query(ATTR.job, 1, DATA_SET.player);
    cost('101');
    ComUpdTMgr.Ins.OnLoginSuc();
    initFlagBase();
    cost('13');
    cost('15');
}

function enterWorld(cost: Cost): void {
    cost('2');
    BattleMgr.Ins.OnFstEnterGame();
    cost('21');
}

function showWorld(cost: Cost): void {
    WndLoading.Ins.CloseWnd();
    loader.Clear();
    cost('3');

    if (DynFlag.lastSharedWithoutLogin) OnSharedCB(Config.CUR_SDK_TYPE, true);
    reportFollow();
    cost('4');
    if (BsnsSerInfoMgr.Ins.OpenDay <= 0) (dayQuestion = MsgML2.QuerySVRDayReq()).send();
    setLocTimeOut(
        () => {
            if (!GameSettingSer.Ins.CheckPerformance()) PerformanceMgr.Ins.StartToLsn();
        },
        null,
        PROBE_DT,
    );
    if (useGiftCode()) cost('5');

    globalThis.vqLocEvent?.('GAME_LOGIN_END_OK');
    vqToRaviLocTargetEvent('game_login_end_ok', '进入游服成功');
    VQDCMgr.Ins.EventPt4Pravolix(START_STEP.inGame);
    if (!DynFlag.hasReportLogin) vqToRaviLocEvent('role.login', true);
    DynFlag.hasReportLogin = true;
    VQDCMgr.Ins.WXEventPt('event_7');
    CertificationMgr.Ins.OnLoginEnd();
    if (Config.opnOldXYXFlag() && !UserDataMgr.Ins.GetData(USER_DATA.isValidPlayer)) {
        setLocTimeOut(
            () => SDKProxy.Ins.TakeAction(PLATFORM_ACTION.reportValidPlayer, () => UserDataMgr.Ins.SetData(USER_DATA.isValidPlayer, 1)),
            null,
            VALID_PLAYER_DT,
        );
    }
    BattleLevGetMgr.Ins.onInitData();
}

/** Tells the server that the player follows the channel's account, where that can be known or must be assumed. */
function reportFollow(): void {
    if (Config.AS_PRODUCT === CARD_REALM) return;
    const sdk = SDKProxy.Ins,
        channel = Config.CUR_SDK_TYPE;
    const follows =
        sdk.GetData(PLATFORM_DATA.followed) === true &&
        (channel !== AWARDED_FOLLOW_CHANNEL || !UserDataMgr.Ins.GetData(USER_DATA.hasFollowAward));
    if (follows || globalThis.vq_game_cfg?.IsCurSDKAutoAdt(channel) || !sdk.NeedShowAttention()) reportDeed(SHARE_KIND.followed);
}

/** Starts the red dots that need no tables. */
export function initFlagBase(): void {
    VQFlagMgr.Ins.InitBase();
}

/** Starts all others, and the managers of the late script, once every table has been read and the server has told its day. */
export function checkInitFlag(): void {
    if (!DynFlag.isAllCfgLoaded) return;
    if (BsnsSerInfoMgr.Ins.OpenDay > 0 || !dayQuestion) startOthers();
    else ReconnetMgr.Ins.whenAnswered(() => inFrames(1, [startOthers]), dayQuestion);
}

function startOthers(): void {
    VQShopMgr.Ins.OnLoginEnd();
    inFrames(MANAGERS_PER_FRAME, [
        ...lateManagers(),
        ...DOTTED_ACTIVITIES.map(type => () => void VQActivityMapMgr.Ins.GetActivityEx(type)),
        () => setTimeout(startAllFlags, null, 100),
    ]);
}

/** Once in each login, when all code and tables are there: `atLogin` of every class that has one, then the packets that waited for them. */
function lateManagers(): (() => void)[] {
    if (hasStartedManagers) return [];
    hasStartedManagers = true;
    const managers = (classesIn('vq.game.') as { atLogin?(): void }[]).filter(type => Object.hasOwn(type, 'atLogin'));
    return [...managers.map(type => () => type.atLogin!()), () => MsgDeqMgr.Ins.ReleaseLate()];
}

function startAllFlags(): void {
    const { Ins } = VQFlagMgr;
    inFrames(DOTS_PER_FRAME, [...Ins.allFlags().map(flag => () => void Ins.Init([flag])), () => Flag.init()]);
}
