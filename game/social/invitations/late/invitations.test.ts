import assert from 'node:assert/strict';
import { test } from 'node:test';
import { md5, Observer } from '#core';
import {
    AsyncDataProxy,
    ATTR,
    EVT_RELOGIN,
    SerTimeMgr,
    UIFlyWndMgr,
    USER_DATA,
    UserDataMgr,
    VQComAttrMgr,
    VqConnectServer,
    type DataRequest,
} from '#game';
import { BIND, InviteCodeMgr } from '#late';
import { TEXT } from '#texts';
import { run } from '../../../../tools/dev/testStage';

const codes = InviteCodeMgr.Ins;

test('a code binds a player who is low enough, once, and not again at once', t => {
    const attrs: Record<number, number> = { [ATTR.level]: 20 };
    let now = 1e9;
    t.mock.method(VQComAttrMgr.Ins, 'Query', (id: number) => attrs[id] ?? 0);
    t.mock.getter(SerTimeMgr.Ins, 'NowRelSec', () => now);
    t.mock.getter(VqConnectServer.Ins, 'SDK_UID', () => 'alice');
    codes.parseCode('0');
    assert.deepEqual(
        ['', 'alice', 'X'].map(code => codes.getCodeState(code)),
        [BIND.noCode, BIND.ownCode, BIND.ready],
    );
    UserDataMgr.Ins.SetData(USER_DATA.lastInvitationCode, now, false);
    now += 29;
    assert.deepEqual([codes.getCodeState('X'), codes.getLftTime()], [BIND.waits, 1]);
    now++;
    assert.equal(codes.getCodeState('X'), BIND.ready);
    attrs[ATTR.level] = 45;
    assert.equal(codes.getCodeState('X'), BIND.tooHigh);
    attrs[ATTR.isInvitee] = 1;
    assert.equal(codes.getCodeState(''), BIND.isBound);
});

test('an invitation that couldn’t be copied isn’t called copied, on low levels neither', t => {
    const told = t.mock.method(UIFlyWndMgr.Ins, 'openErrorTipWindow2', () => {});
    codes.onCopyEx();
    assert.deepEqual(
        told.mock.calls.map(it => it.arguments[0]),
        [TEXT.inviteCodeCopyFailed],
    );
});

test('only the last look-up names an inviter', t => {
    const asked: DataRequest[] = [];
    t.mock.method(AsyncDataProxy.Ins, 'SafeReq', (request: DataRequest) => asked.push(request));
    codes.updUserInviterInfo('a&b');
    codes.updUserInviterInfo('C');
    const answer = ({ cbFunc, cbObj, content }: DataRequest, reply: object) => cbFunc!.call(cbObj, reply, content);
    answer(asked[0], { code: 0, name: 'x', lookface: 1, gsid: 1, userid: 1 });
    assert.equal(codes.getInviteCache('C').uid, 0);
    answer(asked[1], { code: 0, name: '%E9%9B%B2%ED%A0%BD%ED%B0%89', lookface: 1, gsid: 1, userid: 2 });
    assert.deepEqual([codes.getInviteCache('C').uid, codes.getInviteCache('C').uName], [2, '雲🐉']);
    assert.equal(codes.getInviteCache().uid, 0, 'a stranger doesn’t hold the account’s invitations');
    const { p, sdktype, invitecode, time, sign } = asked[0].srcInfo!;
    assert.deepEqual([invitecode, sign], ['a%26b', md5(`p=${p}&invitecode=a&b&time=${time}&sdktype=${sdktype}&secret=demo1nvt`)]);
    Observer.dispatchEvent(EVT_RELOGIN, true);
    run(40);
    assert.equal(codes.getInviteCache('C').uid, 0);
});
