import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { ACT_TYPE, ATTR, BattleMgr, s_map, s_sys_open_limit, SYSTEM, VQActivityMapMgr, VQComAttrMgr } from '#game';
import { loadTables } from '../../../tools/standin/game/tables';

loadTables();
const maps = VQActivityMapMgr.Ins;
const setLevel = (level: number) => VQComAttrMgr.Ins.Update(ATTR.level, level, 1);
const setChain = (type: number, boss: number, isDone = false) => maps.SetActivityData(type, 0, 0, 0, 0, boss, 0, 0, 0, isDone, boss);

beforeEach(() => maps.ClearCache());

test('the next stage opens behind the bosses of this one, and the guide leads to the main chain', () => {
    const cases: [here: number, type: number, boss: number, isDone: boolean, level: number, next: number, withoutLevel: number][] = [
        [100001, 2, 200001, false, 9, 0, 0],
        [100001, 2, 200002, false, 5, 0, 100002],
        [100001, 2, 200002, false, 6, 100002, 100002],
        [100010, 2, 200019, false, 99, 0, 0],
        [100010, 2, 200020, false, 99, 100011, 100011],
        [100016, 2, 200079, true, 99, 0, 0],
        [3100000, 86, 8600002, false, 1, 3100001, 3100001],
        [3100002, 86, 8600003, false, 1, 0, 0],
        [3100002, 86, 8600003, true, 1, 100001, 100001],
    ];
    for (const [here, type, boss, isDone, level, ...expected] of cases) {
        BattleMgr.Ins.curMapData = s_map.Ins.Query(here)!;
        setLevel(level);
        setChain(ACT_TYPE.stageBoss, 200001);
        setChain(type, boss, isDone);
        assert.deepEqual([maps.getCanGoNextMapId(type), maps.getCanGoNextMapId(type, false)], expected, `${here} before ${boss}`);
    }
});

test('a ladder keeps one record, and its late bosses take three fights', () => {
    BattleMgr.Ins.curMapData = s_map.Ins.Query(100012)!;
    const fights = [200039, 200040].map(boss => (setChain(ACT_TYPE.stageBoss, boss), BattleMgr.Ins.GetBossNeedRdNum()));
    assert.deepEqual([fights, Object.keys(maps.GetActivity(ACT_TYPE.stageBoss)!)], [[1, 3], ['200040']]);
    assert.deepEqual([maps.isFighted(200039), maps.isFighted(200040), maps.isFighted(200040, false)], [true, false, true]);
});

test('other types keep a record for each map, and those that the server leaves out are filled in', () => {
    for (const type of [3, 10]) for (const map of [7, 5]) maps.SetActivityData(type, map, 0, 0, 0, map);
    assert.deepEqual([maps.CalcActDataAmmount(3), maps.CalcActDataAmmount(10), maps.GetActivityItem(3)?.nPhase], [12, 7, 5]);

    maps.SetActivityData(ACT_TYPE.personalBoss, 1, 0, 0, 0, 400001);
    const entries = maps.GetActivityEx(ACT_TYPE.personalBoss)!;
    assert.deepEqual([entries[400001].RemainAmount, entries[400002].RemainAmount], [0, 1]);
    maps.GetActivityEx(ACT_TYPE.godTrial);
    assert.equal(maps.GetCurMapId(ACT_TYPE.godTrial), 6000000);
});

test('a circle of bosses is derived from the level until the server tells of it', () => {
    const attemptsAt = (level: number) => {
        setLevel(level);
        maps.UpdCircleBossInfo();
        return maps.GetActivityItem(ACT_TYPE.circleBoss)?.RemainAmount;
    };
    assert.deepEqual([attemptsAt(150), attemptsAt(205)], [0, 1]);
    maps.SetActivityData(ACT_TYPE.circleBoss, 0, 0, 0, 1234, maps.GetActivityItem(ACT_TYPE.circleBoss)!.nPhase);
    assert.equal(attemptsAt(206), 0);
});

test('a system opens no earlier than its first fight', () => {
    for (const [system, type] of [
        [SYSTEM.eliteCopy, ACT_TYPE.eliteCopy],
        [SYSTEM.escort, ACT_TYPE.shipDart],
        [SYSTEM.petChallenge, ACT_TYPE.petChallenge],
    ])
        assert.ok(s_sys_open_limit.Ins.get(system)!.open_lev >= s_map.Ins.QueryFst(type)!.needlev, `System ${system}`);
});
