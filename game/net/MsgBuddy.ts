import { Message, Observer, i64, reply, requests, rest, str, times, u16, u8, type InBuffer } from '#core';
import {
    EVT_BUDDY_CARD,
    EVT_BUDDY_COUNTERS,
    EVT_BUDDY_LIST,
    EVT_BUDDY_ONLINE,
    EVT_USER_CARD,
    EVT_USER_NAME,
    EVT_USER_PRIVILEGES,
    HasExtraMsg,
    MSG_TYPE,
    PushMsgToFrd,
    UserInfoMgr,
    VQBuddyInfoMgr,
    VQBuddySdkInfoMgr,
    VQComStr,
    _MAX_NAMESIZE,
    tipResult,
} from '#game';

const ask = requests(MSG_TYPE.Buddy);

/** Kinds of the friend store's lists; kind 0 is a single player's record that no list holds. */
const LIST = { followed: 1, black: 3, suggested: 5 };

/** Friends, the black list, gifts, and other players' public data. */
export class MsgBuddy extends Message {
    static QueryListReq = ask<[listKind: number]>(1, u8);
    static AddFocuseReq = ask<[player: number]>(4, i64);
    static DelFocuseReq = ask<[player: number]>(6, i64);
    static AddBlackReq = ask<[player: number]>(8, i64);
    static DelBlackReq = ask<[player: number]>(10, i64);
    static SendGiftReq = ask<[player: number]>(12, i64);
    static RecvGiftReq = ask<[player: number]>(14, i64);
    static QueryRandBuddyReq = ask(20);
    static QueryUserInfoReq = ask<[player: number]>(25, i64);
    static QueryUserInfoByNameReq = ask<[name: string]>(27, str(_MAX_NAMESIZE));
    static QueryBuddyInfoReq = ask<[player: number]>(30, i64);
    static QueryBuddyOnlineStatusReq = ask<[listKind: number]>(35, u8);
    static QueryUserOnlineStatusReqq = ask<[player: number]>(37, i64);
    static QueryUserLevelReq = ask<[player: number]>(41, i64);
    static QueryUserSdkUidReq = ask<[player: number]>(43, i64);
    static GetUserPriviegeInfoReq = ask<[player: number]>(45, i64);

    static nameReq = ask<[player: number]>(39, i64);

    /** Sends the request itself. */
    static QueryUserName(player: number): void {
        MsgBuddy.nameReq(player).send();
    }

    static reply2 = reply([rest], r => VQBuddyInfoMgr.Ins.ParseBuddyInfoList(r));
    static reply3 = reply([], () => Observer.dispatchEvent(EVT_BUDDY_LIST));
    static reply5 = reply([i64, u8], (_player, result) => tipResult(result === 1, 40006701, 40006702));

    static reply7 = reply([i64, u8], (player, result) => {
        if (result === 1) VQBuddyInfoMgr.Ins.DelBuddyInfo(LIST.followed, player);
        tipResult(result === 1, 40006703, 40006704);
    });

    static reply9 = reply([i64, u8], (_player, result) => tipResult(result === 1, 40006705, 40006706));

    static reply11 = reply([i64, u8], (player, result) => {
        if (result === 1) VQBuddyInfoMgr.Ins.DelBuddyInfo(LIST.black, player);
        tipResult(result === 1, 40006707, 40006708);
    });

    static reply13 = reply([i64, u8], (player, result) => {
        tipResult(result === 1, 40006709, 40006710);
        if (result === 1 && HasExtraMsg()) tellByChannel(player);
    });

    static reply15 = reply([i64, u8], (_player, result) => tipResult(result === 1, 40006711, 40006712));

    static reply16 = reply([u8, rest], (kind, r) => {
        VQBuddyInfoMgr.Ins.SetBuddyInfo(kind, r);
        Observer.dispatchEvent(EVT_BUDDY_LIST, kind);
    });

    static reply17 = reply([i64, u8], (player, kind) => {
        VQBuddyInfoMgr.Ins.DelBuddyInfo(kind, player);
        Observer.dispatchEvent(EVT_BUDDY_LIST, kind);
    });

    static reply18 = reply([rest], r => {
        VQBuddyInfoMgr.Ins.ParseBuddyCfgInfo(r);
        Observer.dispatchEvent(EVT_BUDDY_COUNTERS);
    });

    static reply21 = reply([u16, rest], addSuggested);

    static reply22 = reply([u16, rest], (count, r) => {
        addSuggested(count, r);
        Observer.dispatchEvent(EVT_BUDDY_LIST, LIST.suggested);
    });

    static reply26 = reply([rest], r => {
        VQBuddyInfoMgr.Ins.SetUserInfo(r);
        Observer.dispatchEvent(EVT_USER_CARD);
    });

    static reply31 = reply([rest], r => {
        VQBuddyInfoMgr.Ins.SetBuddyInfo(0, r);
        Observer.dispatchEvent(EVT_BUDDY_CARD);
    });

    static reply36 = reply([rest], r => {
        VQBuddyInfoMgr.Ins.ParseUsersOnlineState(r);
        Observer.dispatchEvent(EVT_BUDDY_ONLINE);
    });

    static reply38 = reply([rest], r => {
        VQBuddyInfoMgr.Ins.ParseUserOnlineState(r);
        Observer.dispatchEvent(EVT_BUDDY_ONLINE);
    });

    static reply40 = reply([rest], r => {
        VQBuddyInfoMgr.Ins.ParseUserName(r);
        Observer.dispatchEvent(EVT_USER_NAME);
    });

    static reply42 = reply([rest], r => VQBuddyInfoMgr.Ins.ParseUserLev(r));
    static reply44 = reply([rest], r => VQBuddySdkInfoMgr.Ins.ParseUserSdkInfo(r));

    static reply46 = reply([u8, rest], (found, r) => {
        if (!found) return;
        UserInfoMgr.Ins.ParseUserPriviegeInfo(r);
        Observer.dispatchEvent(EVT_USER_PRIVILEGES);
    });
}

function addSuggested(count: number, r: InBuffer): void {
    times(count, r, () => VQBuddyInfoMgr.Ins.SetBuddyInfo(LIST.suggested, r));
}

/** The channel tells the friend of a gift; an account that is not known yet is asked for, and its store tells then. */
function tellByChannel(player: number): void {
    const account = VQBuddySdkInfoMgr.Ins.GetUserSdkInfo(player);
    if (account?.IsEffect()) PushMsgToFrd(account.mSdkUid, VQComStr.Ins.Get(40006807));
    else MsgBuddy.QueryUserSdkUidReq(player).send();
}
