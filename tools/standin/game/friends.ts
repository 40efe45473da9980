// The players whom others follow or have shut out, and the gifts between friends.
import {
    ATTR,
    BUDDY_FOCUS_MAX,
    BUDDY_LIST,
    BUDDY_BLACKLIST_MAX,
    GAIN,
    GET_PRESENT_MAX,
    GIFT_STATE,
    INVITE_RELATION,
    ITEM,
    SEND_PRESENT_MAX,
} from '#game';
import { ComBuddyInfo, MsgBuddy } from '#late';
import { packedTime } from './Clock';
import type { Connection } from './Connection';
import { expTeamOf } from './expTeams';
import { grant } from './items';
import { findPeople, personOf } from './people';
import { findPlayer, isOnline, lastOnline, playerOf, playingOn, type Player } from './players';
import type { Realm } from './Realm';
import { attr } from './role';
import { dailyState, roleState } from './state';

const GIFT = [[ITEM.friendPoints, 10]] as const;
/** Timed boxes that come with a day's first and fifth gift. */
const BOXES: Record<number, number | undefined> = { 1: 8006, 5: 8008 };
const SUGGESTED = 10;

/** Player ids, the oldest first. */
export const friendsOf = roleState('friends', () => ({
    followed: [] as number[],
    black: [] as number[],
    followers: [] as number[],
    /** Followers whose gift waits. */
    gifts: [] as number[],
}));

/** What a player has done today for his friends, by their ids. */
export const friendsDay = dailyState('friendsDay', () => ({
    sent: [] as number[],
    received: [] as number[],
    /** Simulated friends who have given their gift. */
    givers: [] as number[],
    messages: 0,
}));

/** The client begins a new day's counts by itself. */
export function sendFriendCounts(c: Connection): void {
    const { sent, received, messages } = friendsDay(c);
    c.send(MsgBuddy, 18, sent.length, received.length, Math.min(messages, 255));
}

function giftState(c: Connection, id: number, list: number): number {
    const { sent, received } = friendsDay(c);
    if (list === BUDDY_LIST.followed) return sent.includes(id) ? GIFT_STATE.sent : GIFT_STATE.none;
    if (list !== BUDDY_LIST.followers) return GIFT_STATE.none;
    return friendsOf(c).gifts.includes(id) ? GIFT_STATE.waits : received.includes(id) ? GIFT_STATE.received : GIFT_STATE.none;
}

/** Whether one of them has invited the other one to the game: one of `INVITE_RELATION`. */
export function inviteRelation(c: Connection, { id, role }: Player): number {
    if (attr(c, ATTR.inviterId) === id) return INVITE_RELATION.inviter;
    return role && attr(role, ATTR.inviterId) === c.role.id ? INVITE_RELATION.invitee : INVITE_RELATION.none;
}

/** What a player's lists show of another one. */
export function buddyInfo(c: Connection, player: Player, list = 0): ComBuddyInfo {
    const { id, look, power, level, vip, name, jobStage } = player;
    return ComBuddyInfo.of({
        uid: id,
        u32LookFace: look,
        u8Level: level,
        u8VipLevel: vip,
        uName: name,
        i64BattlePower: power,
        jobQuality: jobStage,
        bOnline: isOnline(c, player),
        i64LoginTime: packedTime(lastOnline(c, player)),
        u8GiftStatus: giftState(c, id, list),
        inviteRelation: inviteRelation(c, player),
        hasTeam: !!expTeamOf(c, id),
    });
}

/** Ids of one of the player's lists. */
export function buddyList(c: Connection, list: number): readonly number[] {
    const { followed, black, followers } = friendsOf(c);
    return { [BUDDY_LIST.followed]: followed, [BUDDY_LIST.black]: black, [BUDDY_LIST.followers]: followers }[list] ?? [];
}

/** Tells the client of a player who is new in a list, or has changed there. */
function tell(c: Connection, id: number, list: number): void {
    const player = findPlayer(c, id);
    if (player) c.send(MsgBuddy, 16, list, buddyInfo(c, player, list));
}

/** What others know of a player has changed, such as his name or team: those who have him in a list are told. */
export function tellFriendsOf(r: Realm, id: number): void {
    for (const c of playingOn(r))
        for (const list of [BUDDY_LIST.followed, BUDDY_LIST.followers]) if (buddyList(c, list).includes(id)) tell(c, id, list);
}

function take(c: Connection, ids: number[], id: number, list: number): boolean {
    if (!ids.includes(id)) return false;
    ids.splice(ids.indexOf(id), 1);
    c.send(MsgBuddy, 17, id, list);
    return true;
}

function addFollower(c: Connection, id: number): void {
    const { followers, black } = friendsOf(c);
    if (followers.includes(id) || black.includes(id)) return;
    followers.push(id);
    tell(c, id, BUDDY_LIST.followers);
}

export function follow(c: Connection, id: number): boolean {
    const { followed } = friendsOf(c),
        player = findPlayer(c, id);
    if (!player || id === c.role.id || followed.includes(id) || followed.length >= BUDDY_FOCUS_MAX) return false;
    letIn(c, id);
    followed.push(id);
    tell(c, id, BUDDY_LIST.followed);
    if (player.role) addFollower(player.role, c.role.id);
    return true;
}

export function unfollow(c: Connection, id: number): boolean {
    const role = findPlayer(c, id)?.role;
    // A follower whose gift waits stays in the list until it is taken.
    if (role && !friendsOf(role).gifts.includes(c.role.id)) take(role, friendsOf(role).followers, c.role.id, BUDDY_LIST.followers);
    return take(c, friendsOf(c).followed, id, BUDDY_LIST.followed);
}

export function shutOut(c: Connection, id: number): boolean {
    const { black, followers } = friendsOf(c);
    if (!findPlayer(c, id) || id === c.role.id || black.includes(id) || black.length >= BUDDY_BLACKLIST_MAX) return false;
    unfollow(c, id);
    take(c, followers, id, BUDDY_LIST.followers);
    black.push(id);
    tell(c, id, BUDDY_LIST.black);
    return true;
}

export function letIn(c: Connection, id: number): boolean {
    const role = findPlayer(c, id)?.role,
        isDone = take(c, friendsOf(c).black, id, BUDDY_LIST.black);
    // The other player has followed this one all the while.
    if (isDone && role && friendsOf(role).followed.includes(c.role.id)) addFollower(c, id);
    return isDone;
}

/** Whether a player wants to hear nothing of another one. */
export function isShutOut({ role }: Player, id: number): boolean {
    return !!role && friendsOf(role).black.includes(id);
}

function getGift(c: Connection, giver: number): void {
    const { gifts, followers } = friendsOf(c);
    if (!followers.includes(giver) || gifts.includes(giver)) return;
    gifts.push(giver);
    tell(c, giver, BUDDY_LIST.followers);
}

export function sendGift(c: Connection, id: number): boolean {
    const { sent } = friendsDay(c);
    if (!friendsOf(c).followed.includes(id) || sent.includes(id) || sent.length >= SEND_PRESENT_MAX) return false;
    sent.push(id);
    const role = findPlayer(c, id)?.role;
    if (role) getGift(role, c.role.id);
    tell(c, id, BUDDY_LIST.followed);
    sendFriendCounts(c);
    return true;
}

export function receiveGift(c: Connection, id: number): boolean {
    const { gifts } = friendsOf(c),
        { received } = friendsDay(c);
    if (!gifts.includes(id) || received.length >= GET_PRESENT_MAX) return false;
    gifts.splice(gifts.indexOf(id), 1);
    received.push(id);
    const box = BOXES[received.length];
    grant(c, box ? [...GIFT, [box, 1]] : GIFT, GAIN.toasts);
    const giver = findPlayer(c, id)?.role;
    if (giver && !friendsOf(giver).followed.includes(c.role.id)) take(c, friendsOf(c).followers, id, BUDDY_LIST.followers);
    else tell(c, id, BUDDY_LIST.followers);
    sendFriendCounts(c);
    return true;
}

/** Simulated players who are there follow back, and give their friends a gift a day. */
export function befriend(c: Connection): void {
    const { followed } = friendsOf(c),
        { givers } = friendsDay(c);
    for (const id of followed) {
        const person = personOf(id);
        if (!person || givers.includes(id) || !isOnline(c, person)) continue;
        addFollower(c, id);
        givers.push(id);
        getGift(c, id);
    }
}

/** Real players who are there, then simulated ones of about the same level. */
export function suggestedTo(c: Connection): Player[] {
    const wish = { level: attr(c, ATTR.level), except: [c.role.id, ...friendsOf(c).followed, ...friendsOf(c).black] },
        real = playingOn(c).flatMap(it => (wish.except.includes(it.role.id) ? [] : playerOf(it))),
        here = findPeople(c, { ...wish, online: true }, SUGGESTED - 3);
    return [...real, ...here, ...findPeople(c, { ...wish, online: false }, SUGGESTED - here.length)].slice(0, SUGGESTED);
}
