import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { setClock } from '#engine';
import { Observer } from '#core';
import {
    ACT_TYPE,
    ATTR,
    BATTLE_STEP,
    BattleMgr,
    BsnsSerInfoMgr,
    EVT_RELOGIN,
    FLAG,
    Flag,
    RANK_TYPE,
    SerTimeMgr,
    UIFlyWndMgr,
    VQComAttrMgr,
    WndConfirm,
} from '#game';
import {
    KFBattleMgr,
    RankDataMgr,
    SerWarAB,
    SerWarFlag,
    ServerWarDataMgr,
    ServerWarInfo,
    WeekKFBattleMgr,
    WeekKFBattleRankMgr,
    WeekKFZEventMgr,
    WeekLuckFlag,
    WeekLuckMgr,
} from '#late';
import { TEXT } from '#texts';

/** Monday, midnight by the server's clock. */
const MONDAY = Date.UTC(2027, 0, 3, 16) / 1000;
const DAY = 86400;
const told: unknown[] = [];
setClock(() => 0);
UIFlyWndMgr.Ins.openErrorTipWindow2 = (text: unknown) => void told.push(text);
WndConfirm.Ins.openFor = (text: unknown) => void told.push(text);
/** @param weekday 1 for Monday */
const setTime = (weekday: number, hour: number) => SerTimeMgr.Ins.SetTimeDifValve(MONDAY + (weekday - 1) * DAY + hour * 3600);

const war = ServerWarDataMgr.Ins,
    ranks = WeekKFBattleRankMgr.Ins,
    weekly = WeekKFBattleMgr.Ins;

beforeEach(() => {
    told.length = 0;
    Observer.dispatchEvent(EVT_RELOGIN, true);
});

test('a server takes part from the week on whose Tuesday is its fifteenth day', () => {
    for (const [weekday, openDay, expected] of [
        [1, 15, false],
        [1, 16, true],
        [2, 14, false],
        [2, 15, true],
        [7, 19, false],
        [7, 20, true],
    ] as const) {
        setTime(weekday, 12);
        BsnsSerInfoMgr.Ins.OpenDay = openDay;
        assert.equal(openDay >= BsnsSerInfoMgr.Ins.firstWarDay, expected, `Weekday ${weekday}, day ${openDay}`);
    }
});

test('gifts wait in order, and a failed search keeps the targets', () => {
    assert.deepEqual([war.GetMyRankType(), war.HasCanGetReward(), war.HasTarget()], [0, false, false]);
    war.UpdataInfo(ServerWarInfo.of({ idUser: 7, nGroup: 2, nPhase: 10, nAward_Phase: 6, ArrTargetID: [0, 5, 0] }));
    assert.deepEqual([war.GetMyRankType(), war.HasCanGetReward(2), war.HasCanGetReward()], [RANK_TYPE.serverWar2, false, true]);
    war.ParseTargetInfo(0, [1, 2, 3]);
    assert.deepEqual([told, war.GetTargetID(1), war.HasTarget()], [[TEXT.noWarOpponentFound], 5, true]);
});

test('the automatic fights go on after each checkpoint but the last', t => {
    const fights = SerWarAB.Ins;
    t.mock.method(KFBattleMgr.Ins, 'Iskfzopen', () => true);
    for (const [nPhase, goesOn] of [
        [9, true],
        [10, false],
    ] as const) {
        war.UpdataInfo(ServerWarInfo.of({ idUser: 7, nGroup: 2, nPhase: 0 }));
        fights.BegToLsn();
        fights.OnWndShow({});
        war.UpdataInfo(ServerWarInfo.of({ idUser: 7, nGroup: 2, nPhase }));
        fights.OnUpdTimer();
        assert.equal(fights.IsLsning(), goesOn, `Phase ${nPhase}`);
    }
});

test('the next automatic fight does not wait for the end of a result', t => {
    const fights = SerWarAB.Ins,
        battle = BattleMgr.Ins,
        begins = t.mock.method(fights, 'fight').mock;
    t.mock.method(fights, 'canGoOn', () => true);
    fights.BegToLsn();
    battle.EType = ACT_TYPE.serverWar;
    for (const [step, expected] of [
        [BATTLE_STEP.replay, 0],
        [BATTLE_STEP.result, 1],
    ] as const) {
        battle.SetBattleStep(step);
        battle.isScreenUp = step === BATTLE_STEP.replay;
        fights.m_start_time = SerTimeMgr.Ins.NowRel - fights.holdTime;
        fights.OnUpdTimer();
        assert.equal(begins.callCount(), expected);
    }
    battle.SetBattleStep(BATTLE_STEP.none);
});

test('the dot of a gift shines until the week ends with its Monday', t => {
    t.mock.method(VQComAttrMgr.Ins, 'Query', (id: number) => (id === ATTR.level ? 120 : 0));
    BsnsSerInfoMgr.Ins.OpenDay = 27;
    setTime(1, 23);
    for (const nPhase of [2, 3]) {
        war.UpdataInfo(ServerWarInfo.of({ idUser: 7, nPhase }));
        SerWarFlag.Ins.UpdateOp();
        assert.equal(!!Flag.Get(FLAG.serWar), nPhase === 3, `Checkpoints behind him: ${nPhase}`);
    }
});

test('a luck card lights only while the weekly war leads to it', t => {
    t.mock.method(VQComAttrMgr.Ins, 'Query', (id: number) => (id === ATTR.level ? 120 : 0));
    t.mock.method(WeekLuckMgr.Ins, 'GetCanGetFlag', () => true);
    for (const [weekday, openDay, expected] of [
        [6, 12, false],
        [6, 26, true],
        [3, 30, false],
    ] as const) {
        setTime(weekday, 12);
        BsnsSerInfoMgr.Ins.OpenDay = openDay;
        WeekLuckFlag.Ins.UpdateOp();
        assert.equal(!!Flag.Get(FLAG.weekLuck), expected, `Weekday ${weekday}, day ${openDay}`);
    }
});

test('the weekly war is fought at the weekend by day, and watched until its end', () => {
    for (const [weekday, hour, fights, views] of [
        [1, 12, false, false],
        [6, 5, false, false],
        [6, 12, true, true],
        [6, 22, false, true],
        [7, 1, false, true],
        [7, 21, true, true],
    ] as const) {
        setTime(weekday, hour);
        assert.deepEqual([weekly.IsWKFZOpened(), weekly.CanViewKFZ()], [fights, views], `Weekday ${weekday}, ${hour}:00`);
    }
    for (const [place, expected] of [
        [0, false],
        [1, true],
        [500, true],
        [501, false],
    ] as const) {
        ranks.SetMyPos(place);
        assert.equal(weekly.CanJoinWeekKFZ(), expected, `Place ${place}`);
    }
});

test('the service counts places from 0, and pages of a ranking stay', () => {
    war.UpdataInfo(ServerWarInfo.of({ idUser: 7, nGroup: 3 }));
    VQComAttrMgr.Ins.Update(ATTR.id, 7, 0);
    weekly.OnUpdWeekKFBTargetInfosRet({ code: 1, info: { Pos: 3, TargetList: [{ UserId: 5, Pos: 1 }, null] } });
    assert.deepEqual([ranks.GetMyPos(), weekly.GetTargetIds(), weekly.GetTarget(0)?.Pos], [4, [5], 2]);
    const entry = (Pos: number) => ({ Pos, UserId: 100 + Pos, Name: '甲', Level: 150, VipLev: 0, BattlePower: 1, GsId: 2 });
    const page = (...places: number[]) =>
        ranks.OnUpdWeekKFBTargetInfosRet(RANK_TYPE.weekWar3, { code: 1, max_num: 11, pos: 0, info: places.map(entry) });
    page(0, 1);
    page(5);
    assert.deepEqual(
        [0, 1, 2, 5].map(it => RankDataMgr.Ins.getRankDataByPos(RANK_TYPE.weekWar3, it)?.pos),
        [1, 2, undefined, 6],
    );
    assert.equal(ranks.GetMyPos(), 1);
    ranks.ParseWeekKFBRet(true, 0, 9);
    assert.equal(ranks.GetMyPos(), 1);
    ranks.ParseWeekKFBRet(true, 2, 9);
    assert.deepEqual([ranks.GetMyPos(), ranks.GetPosChg()], [10, 2]);

    WeekKFZEventMgr.Ins.OnUpdWeekKFZEventInfosRet({ code: 1, event: [[7, 5, '乙', 1, 1, -12, 100], null] });
    assert.deepEqual(
        WeekKFZEventMgr.Ins.GetEventInfos()!.map(it => [it.i32PosChange, it.bWin]),
        [[12, true]],
    );
    WeekKFZEventMgr.Ins.OnUpdWeekKFZEventInfosRet({ code: 120003 });
    assert.deepEqual([told, WeekKFZEventMgr.Ins.GetEventInfos()], [[TEXT.peakWarForBestOnly], []]);
});
