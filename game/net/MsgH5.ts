import {
    Message,
    MsgRecord,
    Observer,
    i32,
    i64,
    many,
    payments,
    push,
    rec,
    reply,
    requests,
    requestsOnce,
    rest,
    u16,
    u32,
    u8,
    text,
    type Field,
} from '#core';
import {
    ACT_TYPE,
    ACTID2ACTTYPE,
    ActivityObserver,
    BattleHeader,
    BattleInfoMgr,
    BattleMgr,
    BsnsSerFlag,
    DATA_SET,
    DxtMapMonsMgr,
    DxtMgr,
    DynFlag,
    EVT_ACTIVITY_INFO,
    EVT_ACTIVITY_MAPS,
    EVT_BATTLE_REFUSED,
    EVT_ITEM_CREATED,
    EVT_ITEM_NOT_CREATED,
    EVT_JEWELS_CREATED,
    LotteryMgr,
    MSG_TYPE,
    MultiBattleInfoMgr,
    OnLoginSuc,
    PLATFORM_DATA,
    RANK_TYPE,
    SDKProxy,
    ShowMoudelError,
    TOP_TYPE,
    ui,
    UserDataMgr,
    VQActivityMapMgr,
    VQComAttrMgr,
    attMapFlag,
    getDeviceInfo,
    log,
    tipResult,
    vqToRaviLocEvent,
} from '#game';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.H5),
    once = requestsOnce(MSG_TYPE.H5),
    pay = payments(MSG_TYPE.H5);

/** An attribute that the server sends and nobody reads. */
const UNUSED_ATTR = 100000017;
/** What the page's logger knows of the device. */
interface PublisherLogger {
    deviceId: string | null;
    _dcLoggerConfig: { channel: string | number; tulvochannel: string | number } | null;
    _AgentInfo: { OSname: string };
}

/** Progress of one activity on one map. Times are seconds of the server. */
export class ActivityMapRecord extends MsgRecord({
    AType: u8,
    nAmount: u32,
    RemainAmount: u32,
    BuyAmount: u32,
    nLastAtkTime: i32,
    nPhase: i64,
    nRemainSweepAmount: u32,
    nLastRecoverTime: i32,
    nBattledTimes: u32,
    IsPhaseMax: u8,
    i64PhaseMax: i64,
}) {}

class ItemRecipe extends MsgRecord({ recipe: u32, times: u32 }) {}

/** A text of the device report: never empty. */
const PLAIN = text(u8);
const REPORT_TEXT: Field<string> = { read: PLAIN.read, write: (w, v) => PLAIN.write(w, String(v || ' ')) };

/** The player's role, battles against players, activity maps, claims and the device report. */
export class MsgH5 extends Message {
    /** Without a target nothing is sent. */
    static CreatePKReq = pay<[target: number, place: number, topType: number, battleKind: number]>(50, i64, i32, i32, i32).from(
        (target: number, place: number, topType: number, battleKind: number) =>
            target ? [target, place - 1, topType, battleKind] : undefined,
    );
    /** Sets a value that the client defines. No feature sends it, nor the next one. */
    static CreateSetDIYDataReq = ask<[id: number, value: number]>(67, u32, u32);
    /** Enhances all equipment at once. */
    static CreateOneKeyEnUp = ask<[kind: number]>(75, u8);
    static CreateGET_MONTH_CARD_REWARD_REQ = once(111);
    static CreateItemCreateReq = pay<[recipe: number, count: number]>(170, u32, u32);
    /** Claims a step of an announced activity. */
    static CreateActGetReq = once<[step: number, count: number]>(175, i32, u8).from((step: number, count: number = 0) => [step, count]);
    /** The week card's gift of the day. */
    static GetWeedCardRewardReq = once(226);

    static CreateDCLogDataReq = ask<string[]>(229, ...Array<Field<string>>(9).fill(REPORT_TEXT)).from(
        (deviceId: string, channel: string, sdkValue: string, subChannel: string, osName: string) => {
            const { deviceBrand, deviceModel, deviceScreen } = getDeviceInfo();
            return [deviceId, channel, sdkValue, subChannel, osName, deviceBrand, deviceModel, deviceScreen, globalThis.$_GET?.pid ?? ''];
        },
    );

    /** Composes jewels by several recipes at once. */
    static OneKeyCreateClientSimulateResult = pay<[recipes: ItemRecipe[]]>(230, many(u8, rec(ItemRecipe))).from(
        (_count: number, recipes: Record<number, { times: number }>) => [
            Object.entries(recipes).map(([id, { times }]) => ItemRecipe.of({ recipe: Number(id), times })),
        ],
    );

    /** Ends the login with the player's role: now the game begins. */
    static reply1 = push([rest], r => OnLoginSuc(r));
    /** No feature reads this value. */
    static reply2 = push([u8], value => {
        VQComAttrMgr.Ins.QueryDataSet(DATA_SET.player)[UNUSED_ATTR] = value;
    });

    /** Begins a battle against a player for each who is to see it, or refuses it to the one who has asked. */
    static reply51 = push([rest], r => {
        if (MultiBattleInfoMgr.Ins.IsMulty) return MultiBattleInfoMgr.Ins.parse(r);
        const start = new BattleHeader();
        start.parse(r);
        if (start.nErr) {
            BattleMgr.Ins.OnReqBattleFailed();
            if (start.nTopType === RANK_TYPE.climb) ShowMoudelError(start.nErr);
            if (start.nTopType === TOP_TYPE.vie) ui.callInsFn('VieBattleMgr', 'ProecssError', start.nErr);
            Observer.dispatchEvent(EVT_BATTLE_REFUSED, start.nErr);
        } else {
            if (start.nTopType === RANK_TYPE.climb) {
                DxtMgr.Ins.targetId = start.idTarget;
                DxtMgr.Ins.ResetLastFightStamp();
                DxtMapMonsMgr.Ins.SetkAuto(false);
                BattleMgr.Ins.EType ||= ACT_TYPE.climbing;
                // The player's choice to skip battles also holds when others challenge him.
                start.bSendReport &&= !DxtMgr.Ins.skipReport;
            }
            // Only the captain has asked for the battle.
            if (start.nTopType === TOP_TYPE.guildBattle) BattleMgr.Ins.EType = ACT_TYPE.guildBattle;
            BattleInfoMgr.Ins.OnOneUnitBeg(0, start.nBattleId, start.u8Win, start.nTotalRound, 1, start.nTopType, 0, start.bSendReport);
        }
    });

    /** All that the client has saved for the player, at login. */
    static reply66 = push([rest], r => UserDataMgr.Ins.OnLogin(r));

    /** Progress on maps: all at login, later what has changed. */
    static reply92 = push([many(u16, rec(ActivityMapRecord))], records => {
        for (const m of records) {
            VQActivityMapMgr.Ins.SetActivityData(
                m.AType,
                m.nAmount,
                m.RemainAmount,
                m.BuyAmount,
                m.nLastAtkTime,
                m.nPhase,
                m.nRemainSweepAmount,
                m.nLastRecoverTime,
                m.nBattledTimes,
                m.IsPhaseMax === 1,
                m.i64PhaseMax,
            );
        }
        Observer.dispatchEvent(EVT_ACTIVITY_MAPS);
        attMapFlag.Ins.Notify();
    });

    /** The server has changed one of the values that it keeps for the client. */
    static reply102 = push([u16, u32], (id, value) => UserDataMgr.Ins.SetData(id, value, false));

    static reply112 = reply([u8], result => {
        if (result !== 1) ui.refuse(TEXT.claimFailed);
    });

    /** The player's draws in a lottery have changed. No feature reads them. */
    static reply147 = push([i32, i32, i32, i32], (lotteryType, total, today, leftFree) =>
        LotteryMgr.Ins.SetLottery({ lotteryType, total, today, leftFree }),
    );

    /** The first two numbers are of no use. */
    static reply171 = push([u32, u32, u8], (_first, _second, result) => {
        tipResult(!!result, TEXT.composed, TEXT.composeFailed);
        // Without data, several events would be delivered as one.
        if (result) Observer.dispatchEvent(EVT_ITEM_CREATED, result);
        else Observer.dispatchEvent(EVT_ITEM_NOT_CREATED, true);
    });

    static reply176 = reply([i32, u8], (step, result) => {
        if (!result) {
            ui.refuse(TEXT.claimFailed);
            log.Debug(`err:get${step}`);
            return;
        }
        BsnsSerFlag.Ins.Notify();
        Observer.dispatchEvent(EVT_ACTIVITY_INFO);
        ActivityObserver.dispatchEvent(ACTID2ACTTYPE(step));
    });

    static reply227 = reply([u8], result => {
        if (!result) ui.refuse(TEXT.claimFailed);
    });

    /** The server asks for a report on the device. */
    static reply228 = push([], () => {
        const found = { deviceId: '', channel: '', subChannel: '', osName: '' };
        try {
            const logger = (globalThis as { ToraviDcLogger?: PublisherLogger }).ToraviDcLogger;
            if (logger) {
                found.deviceId = logger.deviceId ?? '';
                found.channel = String(logger._dcLoggerConfig?.channel ?? '');
                found.subChannel = String(logger._dcLoggerConfig?.tulvochannel || '');
                found.osName = logger._AgentInfo.OSname;
            }
        } catch {
            // The channel may tell what the logger doesn't.
        }
        const sdk = SDKProxy.Ins;
        const ask = (id: number) => String(sdk.GetData(id) ?? '');
        MsgH5.CreateDCLogDataReq(
            found.deviceId || ask(PLATFORM_DATA.device),
            ask(PLATFORM_DATA.subChannel) || found.channel,
            ask(PLATFORM_DATA.advertisingId),
            found.subChannel || ask(PLATFORM_DATA.advertChannel) || String(sdk.QuerySubChannelID() || ''),
            found.osName || ask(PLATFORM_DATA.platform),
        ).send();
        vqToRaviLocEvent('role.login', true);
        DynFlag.hasReportLogin = true;
    });

    static reply231 = reply([u8], result => {
        if (result) Observer.dispatchEvent(EVT_JEWELS_CREATED);
    });
}
