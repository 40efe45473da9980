import { ATTR, BUDDY_LIST, CHAT_LEV, PRIVILEGE_CARD, PRIVILEGE_CARD_END } from '#game';
import { MsgBuddy, OnlineState, SUserInfo } from '#late';
import { command, on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { freeVipLevel } from '../../game/freeVip';
import {
    befriend,
    buddyInfo,
    buddyList,
    follow,
    letIn,
    receiveGift,
    sendFriendCounts,
    sendGift,
    shutOut,
    suggestedTo,
    unfollow,
} from '../../game/friends';
import { guildOf, memberOf } from '../../game/guilds';
import { atLogin, beforeLogin, eachMinute, forVeteran, ORDER } from '../../game/hooks';
import { ringOf } from '../../game/marriage';
import { findPeople, tiesOf } from '../../game/people';
import { findPlayer, isOnline, lastOnline, playersOn, userInfo, type Player } from '../../game/players';
import { cardRuns } from '../../game/privileges';
import { attr } from '../../game/role';

atLogin(sendFriendCounts, ORDER.last);
beforeLogin(befriend);
eachMinute(befriend);
forVeteran(c => {
    for (const { id } of findPeople(c, { level: attr(c, ATTR.level) }, 4)) follow(c, id);
});

function sendList(c: Connection, kind: number): void {
    const players = buddyList(c, kind).flatMap(id => findPlayer(c, id) ?? []);
    c.send(
        MsgBuddy,
        2,
        kind,
        players.map(it => buddyInfo(c, it, kind)),
    );
    c.send(MsgBuddy, 3);
}

on(MsgBuddy.QueryListReq, sendList);

on(MsgBuddy.QueryRandBuddyReq, c =>
    c.send(
        MsgBuddy,
        22,
        suggestedTo(c).map(it => buddyInfo(c, it, BUDDY_LIST.suggested)),
    ),
);

const result = (isDone: boolean) => (isDone ? 1 : 0);
on(MsgBuddy.AddFocuseReq, (c, id) => c.send(MsgBuddy, 5, id, result(follow(c, id))));
on(MsgBuddy.DelFocuseReq, (c, id) => c.send(MsgBuddy, 7, id, result(unfollow(c, id))));
on(MsgBuddy.AddBlackReq, (c, id) => c.send(MsgBuddy, 9, id, result(shutOut(c, id))));
on(MsgBuddy.DelBlackReq, (c, id) => c.send(MsgBuddy, 11, id, result(letIn(c, id))));
on(MsgBuddy.SendGiftReq, (c, id) => c.send(MsgBuddy, 13, id, result(sendGift(c, id))));
on(MsgBuddy.RecvGiftReq, (c, id) => c.send(MsgBuddy, 15, id, result(receiveGift(c, id))));

/** Somebody follows the player and brings a gift. */
command('friend', c => {
    const [somebody] = findPeople(
        c,
        { level: Math.max(CHAT_LEV, attr(c, ATTR.level)), online: true, except: buddyList(c, BUDDY_LIST.followed) },
        1,
    );
    follow(c, somebody.id);
    befriend(c);
});

// What others see of a player

function userCard(c: Connection, player: Player): SUserInfo {
    const { id, server, level, power, vip, look, jobStage, name, role } = player,
        guild = guildOf(c, id),
        runs = (card: keyof typeof PRIVILEGE_CARD_END) => Number(!!role && cardRuns(role, card));
    return SUserInfo.of({
        uid: id,
        i64BattlePower: power,
        u32LookFace: look,
        u8Level: level,
        u8VipLevel: vip,
        uJobQuality: jobStage,
        uName: name,
        u8GuildJob: (guild && memberOf(guild, id)?.job) ?? 0,
        guildName: guild?.name ?? '',
        u32GsId: server,
        u8WeekCardStatus: runs(PRIVILEGE_CARD.supremeWeek),
        PrivilegeCard4Status: runs(PRIVILEGE_CARD.supremeMonth),
        FreeVipLev: role ? freeVipLevel(role) : 0,
        trainCard: userInfo(c, player).trainCard,
        nLastOnlineTime: lastOnline(c, player),
        u8MarriedStatus: Number(!!tiesOf(c, id).spouse),
        u8RingLev: ringOf(player),
    });
}

on(MsgBuddy.QueryUserInfoReq, (c, id) => {
    const player = findPlayer(c, id);
    if (player) c.send(MsgBuddy, 26, userCard(c, player));
});
on(MsgBuddy.QueryUserInfoByNameReq, (c, name) => {
    const player = playersOn(c).find(it => it.name === name);
    if (player) c.send(MsgBuddy, 26, userCard(c, player));
});
on(MsgBuddy.QueryBuddyInfoReq, (c, id) => {
    const player = findPlayer(c, id);
    if (player) c.send(MsgBuddy, 31, buddyInfo(c, player));
});
on(MsgBuddy.QueryUserNameReq, (c, id) => {
    const player = findPlayer(c, id);
    c.send(MsgBuddy, 40, !!player, id, player?.name ?? '');
});
on(MsgBuddy.QueryUserLevelReq, (c, id) => {
    const player = findPlayer(c, id);
    if (player) c.send(MsgBuddy, 42, id, player.level);
});
on(MsgBuddy.QueryUserSdkUidReq, (c, id) => {
    const account = findPlayer(c, id)?.role?.account;
    c.send(MsgBuddy, 44, !!account, id, String(account?.uid ?? ''), 0);
});

on(MsgBuddy.QueryBuddyOnlineStatusReq, (c, kind) => {
    const players = buddyList(c, kind).flatMap(id => findPlayer(c, id) ?? []);
    c.send(
        MsgBuddy,
        36,
        players.map(it => OnlineState.of({ uid: it.id, bOnline: isOnline(c, it) })),
    );
});
on(MsgBuddy.QueryUserOnlineStatusReqq, (c, id) => {
    const player = findPlayer(c, id);
    if (player) c.send(MsgBuddy, 38, id, isOnline(c, player));
});
