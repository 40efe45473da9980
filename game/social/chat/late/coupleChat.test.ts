import assert from 'node:assert/strict';
import { test } from 'node:test';
import { InBuffer, OutBuffer } from '#core';
import { ReconnetMgr } from '#game';
import { ComBuddyInfo, MarriageChatMgr, MarriageMgr, MsgBuddy, MsgChat, sendToMate, VQBuddyInfoMgr, VQChatMgr } from '#late';

const MATE = 5;

/** A request that notes that it was sent. */
const request = (send: () => boolean) => ({ send, sendReliably: send }) as never;

test('lines are kept for a spouse who is away, until he speaks or is seen again', t => {
    const sent: string[] = [];
    t.mock.method(ReconnetMgr.Ins, 'whenAnswered', (done: () => void) => done());
    t.mock.method(MarriageMgr.Ins, 'getIdMate', () => MATE);
    t.mock.method(MarriageChatMgr.Ins, 'canSend', () => true);
    for (const name of ['SendMarryMsg', 'SendOfflineMsgReq'] as const) t.mock.method(MsgChat, name, () => request(() => !!sent.push(name)));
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

test('on a slow line each line that a spouse misses is kept, and one that he has heard is not given back', t => {
    const sent: string[] = [],
        refused: string[] = [],
        pending: (() => void)[] = [];
    t.mock.method(ReconnetMgr.Ins, 'whenAnswered', (done: () => void) => void pending.push(done));
    t.mock.method(MarriageMgr.Ins, 'getIdMate', () => MATE);
    t.mock.method(MarriageChatMgr.Ins, 'canSend', () => true);
    t.mock.method(MsgBuddy, 'QueryUserOnlineStatusReqq', () => ({ send: () => true }) as never);
    const line =
        (name: string) =>
        (_id: number, ...values: unknown[]) =>
            request(() => !!sent.push(`${name} ${values.at(-1)}`));
    t.mock.method(MsgChat, 'SendMarryMsg', line('say'));
    t.mock.method(MsgChat, 'SendOfflineMsgReq', line('keep'));
    VQBuddyInfoMgr.Ins.SetBuddyInfo(0, ComBuddyInfo.of({ uid: MATE, bOnline: true }));
    const say = (line: string) => sendToMate(line, () => refused.push(line)),
        answer = (code?: number) => {
            if (code !== undefined) VQChatMgr.Ins.ParseChatFailCode(code);
            pending.shift()?.();
        };
    for (const line of ['a', 'b', 'c']) say(line);
    // The first line is delivered, which has no answer of its own. Then the spouse leaves.
    answer();
    for (const code of [2, 2, 0, 0]) answer(code);
    assert.deepEqual([sent, refused], [['say a', 'say b', 'say c', 'keep b', 'keep c'], []]);
    VQBuddyInfoMgr.Ins.setOnline(MATE, true);
    for (const line of ['d', 'bad word']) say(line);
    answer();
    answer(3);
    assert.deepEqual([pending.length, refused], [0, ['bad word']]);
});

test('a line to the spouse that waits for the reconnection counts as said: it is not given back to be said twice', () => {
    const line = { id: 0, sendReliably: () => !(line.id = 5) };
    assert.equal(VQChatMgr.Ins.send(line as never, { isSilent: true }), true);
    assert.equal(VQChatMgr.Ins.send({ id: 0, send: () => false } as never), false);
});
