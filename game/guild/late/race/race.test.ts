import assert from 'node:assert/strict';
import { mock, test } from 'node:test';
import { setClock } from '#engine';
import { FAMILY_RACE_CFG, SerTimeMgr } from '#game';
import { AttackRecord, FamilyFortInfoList, FamilyRaceMgr, FortRecord, FortRecordInfo, MSB_GUILD_PK_DUMMY_ID, type WebFort } from '#late';

setClock(() => 1000);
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
