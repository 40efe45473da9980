import assert from 'node:assert/strict';
import { test } from 'node:test';
import { player } from '#engine';
import { UIMgr } from '#core';
import {
    ACT_TYPE,
    ATTR,
    BattlePace,
    type BattleMgr,
    BattleRequests,
    MapEntry,
    MsgML2,
    ReconnetMgr,
    s_map,
    SerTimeMgr,
    StageBoss,
    UIFlyWndMgr,
    VQActivityMapMgr,
    VQComAttrMgr,
} from '#game';
import { loadTables } from '../../../tools/standin/game/tables';

loadTables();
const STAGE = 100001,
    BOSS = 200001;
const set = (attr: number, value: number) => VQComAttrMgr.Ins.Update(attr, value, 1);

test("the stage's boss waits for its wins, and lives on its own stage", t => {
    const battle = { normal_map_type: ACT_TYPE.stageBoss, curMapData: s_map.Ins.Query(STAGE) } as BattleMgr,
        stage = new StageBoss(battle);
    VQActivityMapMgr.Ins.SetActivityData(ACT_TYPE.stageBoss, 0, 0, 0, 0, BOSS, 0, 0, 0, false, BOSS);
    stage.SetBossNeedRdNum(2);
    stage.SetBossNeedTime(2);
    const seen = [0, 1, 2].map(wins => {
        set(ATTR.winsTowardBoss, wins);
        stage.onBossProgress();
        return [stage.bossFightFlag, stage.getBossFightLeftTime()];
    });
    assert.deepEqual(seen, [
        [false, 30],
        [false, 15],
        [true, 0],
    ]);

    // The countdown stands while the fights do.
    let now = 1000;
    t.mock.getter(SerTimeMgr.Ins, 'NowRelSec', () => now);
    set(ATTR.winsTowardBoss, 0);
    stage.onBossProgress();
    const left = [false, true, false].map(isHeld => {
        stage.hold(isHeld);
        now += 4;
        return stage.getBossFightLeftTime();
    });
    assert.deepEqual(left, [26, 26, 22]);

    battle.curMapData = s_map.Ins.Query(STAGE + 1)!;
    assert.equal(stage.bossFightFlag, false);
});

test('while the player climbs, or fights what nothing may interrupt, no other battle is asked for', t => {
    const told = t.mock.method(UIFlyWndMgr.Ins, 'openErrorTipWindow2', () => {});
    t.mock.method(UIMgr.Ins, 'CloseAllWindow', () => {});
    let isFighting = false;
    const battle = { mapType: ACT_TYPE.stage, CheckInUnNorBattle: () => isFighting } as unknown as BattleMgr,
        requests = new BattleRequests(battle);
    assert.equal(requests.canReqActivityBattle(true), true);
    isFighting = true;
    assert.deepEqual([requests.canReqActivityBattle(), requests.canReqActivityBattle(true)], [false, false]);
    isFighting = false;
    Object.assign(battle, { mapType: ACT_TYPE.climbing });
    assert.deepEqual([requests.canReqActivityBattle(true), told.mock.callCount()], [false, 2]);
});

test('a tap changes no map while a battle is on its way; what happens by itself does', t => {
    const told = t.mock.method(UIFlyWndMgr.Ins, 'openErrorTipWindow2', () => {});
    t.mock.method(ReconnetMgr.Ins, 'whenAnswered', () => {});
    t.after(() => (player.touch.tap = 0));
    const cases: [tap: number, isAwaited: boolean, enters: boolean][] = [
        [1, true, false],
        [1, false, true],
        [0, true, true],
    ];
    for (const [tap, isAwaited, enters] of cases) {
        const battle = {
            requests: { refuseIfBusy: () => false },
            IsReqingSpBtl: () => isAwaited,
            getNorMapId: () => 0,
            setEnteringMap() {},
        } as unknown as BattleMgr;
        player.touch.tap = tap;
        assert.equal(new MapEntry(battle).TryEnterMap(s_map.Ins.Query(STAGE)!), enters);
    }
    assert.equal(told.mock.callCount(), 1);
});

test('the speed goes round among those that the player has', t => {
    const pace = new BattlePace({} as BattleMgr),
        asked: number[] = [];
    t.mock.method(pace, 'canSpdRate', (rate: number) => rate <= 2);
    t.mock.method(pace, 'setSpdRate', (rate: number) => pace.canSpdRate(rate) && asked.push(rate) > 0);
    for (const now of [1, 2]) {
        set(ATTR.battleSpeed, now);
        pace.toggleSpdRate();
    }
    assert.deepEqual(asked, [2, 1]);
});

test('a speed that is chosen before the last one was confirmed goes out, too', t => {
    const pace = new BattlePace({} as BattleMgr),
        sent = t.mock.method(MsgML2.SetSpdRate(1).constructor.prototype, 'send', () => true);
    t.mock.method(pace, 'canSpdRate', () => true);
    set(ATTR.battleSpeed, 1);
    for (const rate of [2, 1]) pace.setSpdRate(rate);
    assert.equal(sent.mock.callCount(), 2);
});
