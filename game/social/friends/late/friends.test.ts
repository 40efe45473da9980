import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Observer } from '#core';
import { ATTR, BUDDY_LIST, EVT_RELOGIN, isRobot, SerTimeMgr, VQComAttrMgr, VQComStr } from '#game';
import { ComBuddyInfo, MsgBuddy, s_chat_machine_lookface, SortBuddyPos, VQBuddyInfoMgr } from '#late';
import { TEXT } from '#texts';
import { run } from '../../../../tools/dev/testStage';

const mgr = VQBuddyInfoMgr.Ins,
    { followed, followers } = BUDDY_LIST;
const player = (uid: number, more: Partial<ComBuddyInfo> = {}) => ComBuddyInfo.of({ uid, uName: `n${uid}`, u8Level: 30, ...more });

test('lists share what is known of a player, and each keeps its own gift', () => {
    mgr.SetBuddyInfo(followed, player(11, { u8GiftStatus: 1 }));
    mgr.SetBuddyInfo(followers, player(11, { uName: 'new', u8GiftStatus: 2 }));
    mgr.SetBuddyInfo(0, player(12));
    mgr.SetBuddyInfo(6, player(12));
    const [entry, ...others] = mgr.GetBuddyInfoArr(followed);
    assert.deepEqual([entry.uName, entry.u8GiftStatus, others.length], ['new', 1, 0]);
    assert.equal(mgr.GetBuddyInfo(followers, 11)?.u8GiftStatus, 2);
    assert.ok(mgr.GetBuddyInfoByUid(12));
    mgr.AddBuddyInfo(followed, 99);
    mgr.DelBuddyInfo(followed, 11);
    assert.deepEqual([mgr.GetBuddyInfoArr(followed).length, mgr.GetBuddyInfoArr(followers).length], [0, 1]);
    Observer.dispatchEvent(EVT_RELOGIN, true);
    run(40);
    assert.equal(mgr.GetBuddyInfoByUid(11), null);
});

test('a player is told by the days since he was here', t => {
    t.mock.method(VQComStr.Ins, 'Format', (id: number, value: unknown) => (id === TEXT.friendStateInBrackets ? value : `${id} ${value}`));
    t.mock.getter(SerTimeMgr.Ins, 'NowRelSec', () => Date.UTC(2026, 2, 31) / 1000);
    const away = (month: number, day: number) => player(1, { i64LoginTime: 2600000800 + month * 1000000 + day * 10000 }).stateDesc;
    assert.deepEqual(
        [away(3, 31), away(3, 26), away(3, 25), away(3, 11), away(3, 10)],
        ['34000376 0', '34000377 5', '34000378 6', '34000379 20', '34000380 21'],
    );
});

test('a missing player is asked for once, and again only when it must be', t => {
    const asked: number[] = [];
    t.mock.method(MsgBuddy, 'QueryUserInfoReq', (uid: number) => ({ sendReliably: () => asked.push(uid) }));
    for (const uid of [0, 21, 21]) assert.equal(mgr.checkUserInfo(uid), null);
    mgr.QuerySUInfo(21, true);
    assert.deepEqual(asked, [21, 21]);
});

test('a robot waits for the table of looks', t => {
    let isThere = false;
    t.mock.method(s_chat_machine_lookface.Ins, 'Query', () => (isThere ? { Lookface: 5, level: 23, Vip_lev: 1, SVip_lev: 2 } : undefined));
    mgr.recordRobot(10000, '小二', 3);
    mgr.recordRobot(10001, '不是', 3);
    assert.equal(mgr.GetUserInfo(10000), null);
    isThere = true;
    mgr.updateRobotInfo();
    const card = mgr.GetUserInfo(10000)!;
    assert.deepEqual([card.uName, card.u8VipLevel, card.FreeVipLev, card.isRobot], ['小二', 2, 1, true]);
    assert.deepEqual([mgr.GetBuddyInfoByUid(10000)?.bOnline, mgr.GetUserInfo(10001), isRobot(0)], [true, null, false]);
});

test('gift invitations to a team are counted by those invited', t => {
    const invited: Record<number, number> = { [ATTR.firstTeamInvitee]: 5 };
    t.mock.method(VQComAttrMgr.Ins, 'Query', (id: number) => invited[id] ?? 0);
    assert.deepEqual([mgr.TeamInvitedLeftTime(), mgr.TeamInvitedisSend(5), mgr.TeamInvitedisSend(6)], [1, true, false]);
});

test('gifts that wait, new faces, and then those who are there come first', () => {
    Observer.dispatchEvent(EVT_RELOGIN, true);
    run(40);
    const order = (list: number) => [...mgr.GetBuddyInfoArr(list)].sort(SortBuddyPos).map(it => it.uid);
    mgr.SetBuddyInfo(followers, player(1, { u8GiftStatus: 2, bOnline: true, i64BattlePower: 900 }));
    mgr.SetBuddyInfo(followers, player(2, { u8GiftStatus: 1, i64BattlePower: 100 }));
    mgr.SetBuddyInfo(followers, player(3, { bOnline: true, inviteRelation: 1 }));
    assert.deepEqual(order(followers), [2, 3, 1]);
    for (const uid of [1, 2, 3]) mgr.AddBuddyInfo(BUDDY_LIST.suggested, uid);
    mgr.AddBuddyInfo(followed, 3);
    assert.deepEqual(order(BUDDY_LIST.suggested), [1, 2, 3]);
});
