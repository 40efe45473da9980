import assert from 'node:assert/strict';
import { mock, test } from 'node:test';
import { NetMgr, Observer, UIMgr } from '#core';
import { EVT_GUILD_INFO, FAMILY_RACE_CFG, MyGuildInfo, s_activity_instance, SerTimeMgr, UIFlyWndMgr, VQGuildMgr, WND } from '#game';
import {
    AttackRecord,
    AttackTeams,
    FamilyFortInfoList,
    FamilyRaceMgr,
    FortRecord,
    FortRecordInfo,
    KFBattleReqMgr,
    MSB_GUILD_PK_DUMMY_ID,
    type WebFort,
} from '#late';
import { run } from '../../../../tools/dev/testStage';

let now = 500;
mock.getter(SerTimeMgr.Ins, 'NowRelSec', () => now);

const fort = (fortID: number, leftStarNum: number, nRecordNum = 0, idUser = MSB_GUILD_PK_DUMMY_ID) =>
    FortRecord.of({ fortID, leftStarNum, nRecordNum, idUser });

test('forts stand by the stars that are left, and are known for some seconds', () => {
    const list = new FamilyFortInfoList(false);
    assert.equal(list.isExpired, true);
    list.parse([fort(1, 1), fort(3, 3), fort(2, 3)]);
    assert.deepEqual(
        list.getSortList().map(it => it.fortID),
        [2, 3, 1],
    );
    now += FAMILY_RACE_CFG.kf_fort_expire_time - 1;
    assert.equal(list.isExpired, false);
    now++;
    assert.equal(list.isExpired, true);
});

test('the web service names defenders, but neither adds forts nor names made-up ones', () => {
    const list = new FamilyFortInfoList(true),
        web = (id: number, player: number): WebFort => [id, player, '甲', 5, 777];
    list.parse([fort(1, 3, 0, 4001), fort(2, 3)]);
    list.parseFromWeb([web(1, 4001), web(2, MSB_GUILD_PK_DUMMY_ID), web(9, 4002)], [2, 0]);
    const shown = list.infos.map(it => [it.fortID, it.getUserName(), it.nStarNum]);
    assert.deepEqual(shown, [
        [1, '甲', 1],
        [2, '聯盟軍2號', 3],
    ]);
    list.parseFromWeb(undefined, [0]);
    assert.equal(list.getInfo(1)!.nStarNum, 1);
});

test('a ruin can be attacked five times', () => {
    const list = new FamilyFortInfoList(false);
    mock.method(FamilyRaceMgr.Ins, 'isInFightTime', () => true);
    list.parse([fort(1, 0, 4), fort(2, 0, 5), fort(3, 1, 5)]);
    assert.deepEqual(
        list.infos.map(it => it.canFight()),
        [true, false, true],
    );
});

test('an attack is won with more rounds won than lost', () => {
    const rounds = (nRes: number) => {
        const { winCount, lossCount, isVictory } = FortRecordInfo.of(AttackRecord.of({ nRes }), false);
        return [winCount, lossCount, isVictory];
    };
    assert.deepEqual(
        [rounds(121), rounds(221), rounds(0)],
        [
            [2, 1, true],
            [1, 2, false],
            [0, 3, false],
        ],
    );
});

test('the teams that have come for an attack stay when the list comes again', () => {
    const mgr = FamilyRaceMgr.Ins,
        list = [AttackRecord.of({ fortID: 1, nRecordId: 4, nRes: 121 })];
    mgr.parseMsbGuildPkNodeRecordList(1, list);
    mgr.parsePkNodeRecordDetailRet(AttackTeams.of({ fortID: 1, recordID: 4 }));
    mgr.parseMsbGuildPkNodeRecordList(1, list);
    assert.equal(mgr.getRecordInfo(false, 1, 4)!.teams.length, 3);
});

test('who has no rival asks for one until the race is over; the web service is asked only for him', t => {
    const mgr = FamilyRaceMgr.Ins,
        asked = t.mock.method(KFBattleReqMgr.Ins, 'whenReady', () => {}),
        sent = t.mock.method(NetMgr, 'SendMsgToServer', () => true);
    let hour = 12;
    t.mock.getter(SerTimeMgr.Ins, 'ServerDate', () => new Date(2030, 0, 1, hour));
    t.mock.method(mgr, 'canEnterMain', () => true);
    t.mock.method(s_activity_instance.Ins, 'Query', () => ({ open_date: 1111111, begin_time: 2000, end_time: 2200 }));
    VQGuildMgr.Ins.SetMyGuildInfo(MyGuildInfo.of({ idGuild: 5, lev: 9 }));
    // The login may have told of the player's attacks already.
    mgr.parseUpdateUserMsbGuildPkInfo(1);
    FamilyRaceMgr.atLogin();
    assert.equal(mgr.usedFightTimes, 1);
    const inAMinute = () => {
        const before = sent.mock.callCount();
        Observer.dispatchEvent(EVT_GUILD_INFO);
        run(60_000);
        return sent.mock.callCount() - before;
    };
    assert.equal(inAMinute(), 0);
    hour = 21;
    assert.ok(inAMinute() > 0);
    hour = 22;
    assert.equal(inAMinute(), 0);
    mgr.parseMsbGuildPkMatchIdRet(6, 0);
    assert.ok(inAMinute() > 0);
    mgr.parseMsbGuildPkMatchIdRet(6, 5);
    run(1000);
    assert.equal(inAMinute(), 0);
    assert.equal(asked.mock.callCount(), 1);
});

test('the web service is asked for new defenders and while the player looks; that forts are missing is told once', t => {
    const mgr = FamilyRaceMgr.Ins,
        asked = t.mock.method(KFBattleReqMgr.Ins, 'reqGuildPKFortInfo', (_guild: number, then: (reply: object) => void) =>
            then({ code: 2 }),
        ),
        told = t.mock.method(UIFlyWndMgr.Ins, 'openErrorTipWindow2', () => {});
    const after = (isOpen: boolean) => {
        UIMgr.Ins[isOpen ? 'OpenWindow' : 'CloseWindow'](WND.guildRace);
        run(100);
        for (const isOwn of [true, false, true]) mgr.parseMsbGuildPkNodeInfo(isOwn, [fort(1, 3)]);
        return [asked.mock.callCount(), told.mock.callCount()];
    };
    assert.deepEqual([false, true, false, true].map(after), [
        [2, 0],
        [5, 1],
        [5, 1],
        [8, 2],
    ]);
});
