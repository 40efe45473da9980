import assert from 'node:assert/strict';
import { test } from 'node:test';
import { getTimer, type DisplayObject } from '#engine';
import { NetMgr, Observer, TapMeaning, UIMgr } from '#core';
import { ATTR, BattleMgr, CHANNEL, ChatInfoMgr, EVT_MATE, EVT_RELOGIN, initJobModel, SerTimeMgr, ui, VQComAttrMgr, WND } from '#game';
import {
    APPLY,
    ComBuddyInfo,
    MarriageApplyMgr,
    MarriageChatMgr,
    MarriageInfo,
    MarriageMgr,
    MsgBuddy,
    PACKAGE,
    SUserInfo,
    TRANSFER,
    VQBuddyInfoMgr,
    WndMarriageApplys,
} from '#late';
import type { QingyuanshenqingTblSkin } from '#types';
import { run } from '../../../../tools/dev/testStage';

const mgr = MarriageMgr.Ins,
    { Ins: players } = VQBuddyInfoMgr;
const [MAN, WOMAN] = [100000001, 200000001];
const NOW = 1e9,
    DAYS_3 = 259200;
const record = (values: Partial<MarriageInfo>) => mgr.parseInfo(MarriageInfo.of(values));

test('marriage', async t => {
    initJobModel();
    const attrs: Record<number, number> = { [ATTR.level]: 40, [ATTR.look]: MAN, 100: 20000, 102: 500 };
    t.mock.method(VQComAttrMgr.Ins, 'Query', (id: number) => attrs[id] ?? 0);
    t.mock.method(VQComAttrMgr.Ins, 'QueryAmount', (id: number) => attrs[id] ?? 0);
    t.mock.getter(SerTimeMgr.Ins, 'NowRelSec', () => NOW);
    for (const request of ['QueryUserInfoReq', 'QueryBuddyInfoReq', 'QueryUserSdkUidReq'] as const)
        t.mock.method(MsgBuddy, request, () => ({ send() {}, sendReliably() {} }) as never);
    const opened = t.mock.method(UIMgr.Ins, 'OpenWindow', () => true);

    await t.test('a wedding shines, unless the login tells of it', () => {
        const mates: number[] = [];
        Observer.addEventListener(EVT_MATE, () => mates.push(mgr.getIdMate()));
        record({ idMate: 5 });
        run(40);
        record({ idMate: 0 });
        run(40);
        assert.equal(opened.mock.callCount(), 0);
        record({ idMate: 6 });
        record({ idMate: 6 });
        run(40);
        assert.deepEqual([mates, opened.mock.callCount()], [[5, 0, 6], 1]);
        // The wedding's show waits for the end of a fight.
        record({ idMate: 0 });
        const fights = t.mock.method(BattleMgr.Ins, 'CheckInUnNorBattle', () => true);
        record({ idMate: 7 });
        assert.equal(opened.mock.callCount(), 1);
        fights.mock.restore();
    });

    await t.test('a package can be bought by what the player has, and by when he last bought one', () => {
        const states = () => [1, 2, 3].map(type => mgr.getFeastState(type));
        record({});
        assert.deepEqual([mgr.getSortConfigs(), mgr.isBetterType(2, 3), mgr.isBetterType(1, 0)], [[1, 2, 3], true, true]);
        assert.deepEqual(states(), [PACKAGE.first, PACKAGE.first, PACKAGE.tooDear]);
        record({ ringLev: 3 });
        assert.deepEqual(states(), [PACKAGE.better, PACKAGE.better, PACKAGE.worse]);
        record({ ringLev: 3, rebuyGiftTime: NOW - DAYS_3 + 1 });
        assert.deepEqual(states(), [PACKAGE.waits, PACKAGE.waits, PACKAGE.waits]);
        record({ ringLev: 1 });
        assert.deepEqual(states(), [PACKAGE.best, PACKAGE.best, PACKAGE.best]);
    });

    await t.test('he may propose to a single woman of the level who is known', () => {
        const her = (values: Partial<SUserInfo>) =>
            players.SetUserInfo(SUserInfo.of({ uid: 7, u32LookFace: WOMAN, u8Level: 30, ...values }));
        record({});
        assert.equal(mgr.getApplyState(7), APPLY.unknown);
        for (const [values, state] of [
            [{}, APPLY.noPackage],
            [{ u32LookFace: MAN }, APPLY.sameSex],
            [{ u8Level: 24 }, APPLY.tooLow],
            [{ u8MarriedStatus: 1 }, APPLY.taken],
        ] as const) {
            her(values);
            assert.equal(mgr.getApplyState(7), state);
        }
        her({});
        record({ ringLev: 2 });
        assert.equal(mgr.getApplyState(7), APPLY.ready);
        record({ ringLev: 2, divorceTime: NOW - DAYS_3 + 1 });
        assert.equal(mgr.getApplyState(7), APPLY.divorced);
        record({ ringLev: 2, divorceTime: NOW - DAYS_3 });
        assert.equal(mgr.getApplyState(7), APPLY.ready);
    });

    await t.test('transfers run out with the level', () => {
        record({ idMate: 7, transferLftCount: 1 });
        assert.equal(mgr.getTransferState(), TRANSFER.limit, 'A level without a row');
    });

    await t.test('what the spouse wrote waits for her card, and shows once', () => {
        Observer.dispatchEvent(EVT_RELOGIN, true);
        run(40);
        record({ idMate: 9 });
        const chat = MarriageChatMgr.Ins,
            lines = () => ChatInfoMgr.Ins.getLines(CHANNEL.couple).map(it => it.text);
        chat.parseMsg('早');
        chat.parseMsg('<b>');
        assert.deepEqual(lines(), []);
        players.SetUserInfo(SUserInfo.of({ uid: 9, uName: '她' }));
        run(40);
        chat.parseMsg('晚安');
        assert.deepEqual(lines(), ['早', '&lt;b>', '晚安']);
    });

    await t.test('a proposal counts once, and ends with a wedding', () => {
        record({});
        run(40);
        for (const player of [1, 1, 2]) MarriageApplyMgr.Ins.updApplys(player);
        MarriageApplyMgr.Ins.delApplyId(1);
        assert.deepEqual(MarriageApplyMgr.Ins.getApplys(), [2]);
        record({ idMate: 2 });
        run(40);
        assert.equal(MarriageApplyMgr.Ins.isShow(), false);
    });
});

test('a suitor of whom nothing is known yet is hidden, and gets no answer meant for the one before', t => {
    Observer.dispatchEvent(EVT_RELOGIN, true);
    run(40);
    t.mock.method(NetMgr, 'SendMsgToServer', () => true);
    const [first, second] = [11, 12] as const;
    players.SetBuddyInfo(0, ComBuddyInfo.of({ uid: first, uName: '她' }));
    players.SetUserInfo(SUserInfo.of({ uid: first, uName: '她' }));
    for (const suitor of [first, second]) MarriageApplyMgr.Ins.updApplys(suitor);
    ui.openFor(WND.marriageApplications);
    run(300);
    const row = WndMarriageApplys.Ins.curSkin!.list.list!.getElementAt(0) as never as QingyuanshenqingTblSkin & DisplayObject;
    assert.equal(row.visible, true);
    const touchedAt = getTimer();
    MarriageApplyMgr.Ins.delApplyId(first);
    run(100);
    assert.deepEqual([row.visible, TapMeaning.Ins.canMean(row.bt_confirm, touchedAt)], [false, false]);
});
