import { LOAD_AHEAD, resources, setTimeout } from '#engine';
import { UIMgr } from '#core';
import {
    ACTIVITY,
    BUDDY_LIST,
    ACT_TYPE,
    ATTR,
    BagAutoSmeltMgr,
    BsnsSerInfoMgr,
    BtlPosActMgr,
    ChapterTaskMgr,
    ChargeActMgr,
    ChatInfoMgr,
    checkInitFlag,
    Config,
    DynFlag,
    GameSettingSer,
    GuideNewMgr,
    InitFourTimesData,
    isFirstEntry,
    noteFirstEntry,
    KESTRUM_SHARE_CFG,
    log,
    MainCommon,
    MakeSubCodeRC,
    MsgBuddy,
    MsgCard2,
    MsgGuild,
    MsgQOLM,
    MsgVX2,
    MsgVX4,
    MutexWndMgr,
    OK_ONLY,
    ownAttr,
    ownName,
    PAPER_COLOR,
    PrivilegeMgr,
    QuickEquipMgr,
    RechargeFirstMgr,
    ResLoadMgr,
    SDKProxy,
    SendaiMgr,
    stepTimes,
    SUB_CODE_RC,
    TopComLogic,
    VQComAttrMgr,
    VqConnectServer,
    VQDCMgr,
    VQGuildMgr,
    vqToRaviLocEvent,
    WND,
    WndTurnMgr,
    WndBattleAct,
    WndConfirm,
    WndGuide2,
    WndMainAchieve,
    WndNamePre,
    ui,
} from '#game';
import { TEXT } from '#texts';

/** Windows of the main screen: top bar, bar with the experience, map panel, and the one above the chat. */
const MAIN_WINDOWS = [WND.topBar, WND.bottomBar, WND.chatBar];

const INVITE = { account: 32, player: 43, server: 44 };
const INVITE_MAX_LEVEL = 5;
const LIMITED_ITEM_COLOR = PAPER_COLOR.green;
const SUB_CODE_DT = 2000;

/** The steps that open the main screen and ask the server for what it shows. */
export function OnLoginEnd(): (() => void)[] {
    const cost = stepTimes();
    return [
        () => {
            TopComLogic.Ins.Init();
            MutexWndMgr.Ins.Init();
            cost('xx 1');
        },
        ...MAIN_WINDOWS.map(id => () => void UIMgr.Ins.OpenWindow(id)),
        () => {
            if (ChatInfoMgr.Ins.OfflineInfo?.offlineTime) UIMgr.Ins.OpenWindow(WND.offlineReport);
            cost('xx 2');
            UIMgr.Ins.OpenWindow(WND.autoFightMarker);
            WndMainAchieve.Ins.OnLoginEnd();
            cost('xx 3');
        },
        () => enterAsPlayer(cost),
        () => {
            askForNews();
            cost('xx 6');
            if (!DynFlag.needSubCfg) return;
            MakeSubCodeRC();
            setTimeout(loadSubCode, null, SUB_CODE_DT);
        },
    ];
}

/** Reports the player's login, on his first one the new role too. */
function enterAsPlayer(cost: (label: string) => void): void {
    const server = VqConnectServer.Ins,
        role = [ownAttr(ATTR.id), server.SDK_UID, server.GetSvrID(), ownAttr(ATTR.level), ownName()],
        player = role.map(String) as [string, string, string, string, string],
        isFirst = isFirstEntry();
    VQDCMgr.Ins.CreateRoleTime(String(ownAttr(ATTR.createdAt)));
    if (isFirst) {
        WndNamePre.Ins.CheckOpen();
        VQDCMgr.Ins.Register(...player);
        GameSettingSer.Ins.FstEnterGame();
        noteFirstEntry();
    }
    GuideNewMgr.Ins.Delay = isFirst;
    if (VQComAttrMgr.Ins.IsHadLTItem())
        WndTurnMgr.Ins.add(() => WndConfirm.Ins.openFor(ui.text(TEXT.ownsTimedItem, LIMITED_ITEM_COLOR), OK_ONLY));
    cost('xx 4');

    WndBattleAct.Ins.InitData();
    VQDCMgr.Ins.Login(...player);
    for (const list of [BUDDY_LIST.followed, BUDDY_LIST.followers, BUDDY_LIST.black]) MsgBuddy.QueryListReq(list).send();
    cost('xx 5');
    void loadAhead(isFirst ? ['first_maps', 'tips', 'fights', 'first_fights'] : ['tips', 'fights']);
}

/**
 * Fetches what fights and the tips of items show, once the main screen has its own pictures; the last one named comes first. One by
 * one: a group that was loaded is never freed.
 */
async function loadAhead(groups: string[]): Promise<void> {
    await resources.whenQuiet();
    for (const { name } of groups.flatMap(group => resources.getGroup(group))) void resources.load(name, LOAD_AHEAD);
}

function askForNews(): void {
    if (!VQGuildMgr.Ins.GetMyGuildId()) MsgGuild.CreateQueryMyInfo().send();
    if (BsnsSerInfoMgr.Ins.IsValid(ACTIVITY.tierGift)) {
        MsgCard2.CreateActContentQuery(ACTIVITY.tierGift).send();
        MsgCard2.CreateActPrgQuery(ACTIVITY.tierGift).send();
    }
    InitFourTimesData();
    ChapterTaskMgr.Ins.initTaskInfo();
    WndGuide2.Ins.BegAchGuide();
    BtlPosActMgr.Ins.initActInfo();
    RechargeFirstMgr.Ins.onLoginEnd();
    ChargeActMgr.Ins.onLoginEnd();
    PrivilegeMgr.Ins.reqAllPrivilegeRecharge();
    vqToRaviLocEvent('role.map_sendai', true, { gm_sendai_floor: SendaiMgr.Ins.floorsPassed(ACT_TYPE.godTrial) });
    acceptInvitation();
    MsgVX2.TimeLimitActListReq().send();
    QuickEquipMgr.Ins.init();
    BagAutoSmeltMgr.Ins.init();
}

/** Tells the server who brought this player here. */
function acceptInvitation(): void {
    const sdk = SDKProxy.Ins,
        inviter = sdk.GetData(INVITE.account);
    if (KESTRUM_SHARE_CFG.SDK_TYPES.includes(Config.CUR_SDK_TYPE)) {
        const player = sdk.GetData(INVITE.player),
            server = sdk.GetData(INVITE.server);
        if (inviter && player && server) MsgVX4.DailyInviteClickReq(inviter, server, player).send();
    } else if (inviter && !ownAttr(ATTR.isInvitee) && !ownAttr(ATTR.isInviter) && !MainCommon.CheckOpen(INVITE_MAX_LEVEL)) {
        log.Debug(`请求设置我是下家,传参上家id ${inviter}`);
        MsgQOLM.SetInvitee(inviter).send();
    }
}

/** Brings the rest of the game to a new player, who has begun without it. */
function loadSubCode(): void {
    // Once it shows, the transition waits for the same load, and a load has one listener.
    if (UIMgr.Ins.IsWndVisible(WND.firstMapTransition)) return;
    ResLoadMgr.Ins.Load(SUB_CODE_RC, progress => {
        if (progress >= 1 && DynFlag.IsLoginEnd) checkInitFlag();
    });
}
