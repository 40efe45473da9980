import { deeds, flag, i32, i64, many, Observer, push, rec, reply, requests, requestsOnce, str, u16, u8 } from '#core';
import {
    _MAX_NAMESIZE,
    _SDK_UID_MAX_SIZE,
    BUDDY_LIST,
    EVT_BUDDY_CARD,
    EVT_BUDDY_COUNTERS,
    EVT_BUDDY_LIST,
    EVT_BUDDY_ONLINE,
    EVT_USER_CARD,
    EVT_USER_NAME,
    MSG_TYPE,
    tipResult,
} from '#game';
import { ComBuddyInfo, OnlineState, SdkInfo, SUserInfo, VQBuddyInfoMgr, VQBuddySdkInfoMgr } from '#late';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.Buddy),
    deed = deeds(MSG_TYPE.Buddy),
    once = requestsOnce(MSG_TYPE.Buddy);
const DONE = 1;
const BUDDY = rec(ComBuddyInfo),
    BUDDIES = many(u16, BUDDY);

export const AddFocuseReq = once<[player: number]>(4, i64);
export const DelFocuseReq = deed<[player: number]>(6, i64);
export const AddBlackReq = once<[player: number]>(8, i64);
export const DelBlackReq = once<[player: number]>(10, i64);
export const SendGiftReq = once<[player: number]>(12, i64);
export const RecvGiftReq = once<[player: number]>(14, i64);
export const QueryRandBuddyReq = ask(20).answeredBy(22, 21);
export const QueryUserInfoReq = ask<[player: number]>(25, i64);
export const QueryUserInfoByNameReq = ask<[name: string]>(27, str(_MAX_NAMESIZE)).answeredBy(26);
export const QueryBuddyInfoReq = ask<[player: number]>(30, i64);
export const QueryBuddyOnlineStatusReq = ask<[listKind: number]>(35, u8);
export const QueryUserOnlineStatusReqq = ask<[player: number]>(37, i64);
export const QueryUserNameReq = ask<[player: number]>(39, i64);
export const QueryUserLevelReq = ask<[player: number]>(41, i64);
export const QueryUserSdkUidReq = ask<[player: number]>(43, i64);

function addAll(listType: number, players: readonly ComBuddyInfo[]): void {
    for (const player of players) VQBuddyInfoMgr.Ins.SetBuddyInfo(listType, player);
}

function remove(listType: number, player: number): void {
    VQBuddyInfoMgr.Ins.DelBuddyInfo(listType, player);
    Observer.dispatchEvent(EVT_BUDDY_LIST, listType);
}

/** The answer to a deed: its texts, and what follows when it is done. */
const answer = (done: number, refused: number, then?: (player: number) => void) =>
    reply([i64, u8], (player, result) => {
        if (result === DONE) then?.(player);
        tipResult(result === DONE, done, refused);
    });

export const reply2 = reply([u8, BUDDIES], addAll);
export const reply3 = reply([], () => Observer.dispatchEvent(EVT_BUDDY_LIST));
export const reply5 = answer(TEXT.followed, TEXT.followFailed);
export const reply7 = answer(TEXT.unfollowed, TEXT.unfollowFailed, player => remove(BUDDY_LIST.followed, player));
export const reply9 = answer(TEXT.blocked, TEXT.blockFailed);
export const reply11 = answer(TEXT.unblocked, TEXT.unblockFailed, player => remove(BUDDY_LIST.black, player));
export const reply13 = answer(TEXT.friendGiftSent, TEXT.friendGiftFailed, player => VQBuddySdkInfoMgr.Ins.tellOfGift(player));
export const reply15 = answer(TEXT.friendGiftClaimed, TEXT.friendGiftClaimFailed);

/** Somebody is new in a list of the player, or what it shows of him has changed. */
export const reply16 = push([u8, BUDDY], (listType, player) => {
    VQBuddyInfoMgr.Ins.SetBuddyInfo(listType, player);
    Observer.dispatchEvent(EVT_BUDDY_LIST, listType);
});
/** Somebody is gone from a list of the player. */
export const reply17 = push([i64, u8], (player, listType) => remove(listType, player));

/** The player's gifts of today, and his lines to absent friends: at login, and after each of them. */
export const reply18 = push([u8, u8, u8], (u8GiftNum, u8RcvNum, u8MsgNum) => {
    VQBuddyInfoMgr.Ins.setCounters({ u8GiftNum, u8RcvNum, u8MsgNum });
    Observer.dispatchEvent(EVT_BUDDY_COUNTERS);
});

// The suggested players come in parts, the last one as reply 22.
export const reply21 = reply([BUDDIES], players => addAll(BUDDY_LIST.suggested, players));
export const reply22 = reply([BUDDIES], players => {
    addAll(BUDDY_LIST.suggested, players);
    Observer.dispatchEvent(EVT_BUDDY_LIST, BUDDY_LIST.suggested);
});

export const reply26 = reply([rec(SUserInfo)], card => {
    VQBuddyInfoMgr.Ins.SetUserInfo(card);
    Observer.dispatchEvent(EVT_USER_CARD);
});
export const reply31 = reply([BUDDY], player => {
    VQBuddyInfoMgr.Ins.SetBuddyInfo(0, player);
    Observer.dispatchEvent(EVT_BUDDY_CARD);
});

export const reply36 = reply([many(u8, rec(OnlineState))], players => {
    for (const { uid, bOnline } of players) VQBuddyInfoMgr.Ins.setOnline(uid, bOnline);
    Observer.dispatchEvent(EVT_BUDDY_ONLINE);
});
export const reply38 = reply([i64, flag], (player, isOnline) => {
    VQBuddyInfoMgr.Ins.setOnline(player, isOnline);
    Observer.dispatchEvent(EVT_BUDDY_ONLINE);
});

export const reply40 = reply([flag, i64, str(_MAX_NAMESIZE)], (isFound, player, name) => {
    if (isFound) VQBuddyInfoMgr.Ins.setName(player, name);
    Observer.dispatchEvent(EVT_USER_NAME);
});
export const reply42 = reply([i64, u16], (player, level) => VQBuddyInfoMgr.Ins.setLevel(player, level));
export const reply44 = reply([flag, i64, str(_SDK_UID_MAX_SIZE), i32], (isFound, player, account, channel) => {
    if (isFound) VQBuddySdkInfoMgr.Ins.add(new SdkInfo(player, account, channel));
});
