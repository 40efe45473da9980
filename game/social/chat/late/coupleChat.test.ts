import assert from 'node:assert/strict';
import { test } from 'node:test';
import { InBuffer, OutBuffer } from '#core';
import { ReconnetMgr } from '#game';
import { ComBuddyInfo, MarriageChatMgr, MarriageMgr, MsgBuddy, MsgChat, sendToMate, VQBuddyInfoMgr } from '#late';

const MATE = 5;

test('lines are kept for a spouse who is away, until he speaks or is seen again', t => {
    const sent: string[] = [];
    t.mock.method(ReconnetMgr.Ins, 'whenAnswered', () => {});
    t.mock.method(MarriageMgr.Ins, 'getIdMate', () => MATE);
    t.mock.method(MarriageChatMgr.Ins, 'canSend', () => true);
    for (const request of ['SendMarryMsg', 'SendOfflineMsgReq'] as const)
        t.mock.method(MsgChat, request, () => ({ send: () => !!sent.push(request) }) as never);
    const asked = t.mock.method(MsgBuddy, 'QueryUserOnlineStatusReqq', () => ({ send: () => true }) as never);
    VQBuddyInfoMgr.Ins.SetBuddyInfo(0, ComBuddyInfo.of({ uid: MATE, bOnline: false }));
    const say = () => sendToMate('hi', () => {});
    say();
    assert.equal(asked.mock.callCount(), 1);
    const w = new OutBuffer(100);
    MsgChat.reply16.fields.forEach((field, i) => (field as { write(w: OutBuffer, v: unknown): void }).write(w, [1, MATE, 7, 'hello'][i]));
    MsgChat.reply16.handle(new InBuffer(w.buffer));
    say();
    assert.deepEqual(sent, ['SendOfflineMsgReq', 'SendMarryMsg']);
});
