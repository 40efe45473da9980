import assert from 'node:assert/strict';
import { test } from 'node:test';
import { UIMgr } from '#core';
import { allCfgData, s_map, SerTimeMgr, VQActInsMapMgr, VQComAttrMgr, VQGuildMgr, ATTR, VQComStr, WND } from '#game';
import {
    BOSS_FIGHT,
    BossBuyInfo,
    BossDigMgr,
    BossFightInfo,
    BossFightMgr,
    DIG,
    HuntBossMgr,
    placeAmongBoxes,
    WndHuntBoss,
    WorldBossData,
} from '#late';
import { TEXT } from '#texts';

const WORLD = 5300000,
    AREA = 600001;

/** A boss map: id, name, power, level, gift, type ... and the seconds until it is back. */
const map = (id: number, type: number, level: number, reborn = 0) => [
    id,
    `m${id}`,
    0,
    level,
    0,
    type,
    0,
    0,
    0,
    0,
    0,
    0,
    0,
    0,
    0,
    reborn,
    0,
    0,
    0,
];

allCfgData.s_map_json = { s_map: [map(WORLD, 53, 10), map(AREA, 6, 350, 600)] };
s_map.Ins.Init('s_map_json', 's_map');
for (const id of [TEXT.worldBossBeaten, TEXT.worldBossNotOpen, TEXT.bossAppearsAtTime]) VQComStr.Ins.dicData[id] = `${id} {0}:{1}`;
VQComStr.Ins.dicData[TEXT.timeLeft] = '{0}';
VQComAttrMgr.Ins.Update(ATTR.level, 20, 1);
VQComAttrMgr.Ins.Update(ATTR.bagCapacity, 100, 1);

/** Sets the server's clock to a time of today. */
function at(hour: number, minute = 0, second = 0): void {
    const day = new Date(Math.floor((Date.now() + 288e5) / 864e5) * 864e5 - 288e5);
    SerTimeMgr.Ins.TimeDifValve = 0;
    SerTimeMgr.Ins.TimeDifValve = day.getTime() + (hour * 3600 + minute * 60 + second) * 1000 - SerTimeMgr.Ins.NowRel;
}

test('a world boss is fought in its two windows, by players with fights left', () => {
    const mgr = BossFightMgr.Ins,
        info = () => mgr.getFightInfo(WORLD);
    const states = () => [mgr.getBossFightState(WORLD), info().curHpPer, info().left_time];
    at(11, 9, 30);
    assert.deepEqual(states(), [BOSS_FIGHT.dead, 0, 30], 'before the server has told');
    mgr.parseBossFightInfo(BossFightInfo.of({ mapId: WORLD, hpPer: 40 }));
    assert.equal(mgr.getBossFightState(WORLD), BOSS_FIGHT.noFights);
    mgr.parseBossBuyInfo(BossBuyInfo.of({ mapType: 53, leftCount: 2 }));
    assert.deepEqual([mgr.canFight(WORLD), info().left_time], [true, 30]);
    at(11, 10);
    assert.deepEqual(states(), [BOSS_FIGHT.closed, 100, 0]);
    const next = (hour: number, minute = 0) => (at(hour, minute), info().reborn_desc);
    assert.deepEqual([next(12), next(19, 30)], ['4009065 19:00', '4009065 11:00']);
    assert.deepEqual(
        [mgr.getBossFightState(1), mgr.getMapQua(WORLD), mgr.getMapQua(AREA), mgr.getMapQua(1)],
        [BOSS_FIGHT.unknown, 2, 5, 3],
    );
});

test('each player digs once in each of two times, where the boss has fallen', () => {
    const state = (hour: number, minute = 0) => (at(hour, minute), BossDigMgr.Ins.getBossDigState(WORLD));
    assert.equal(state(15), DIG.alive);
    BossFightMgr.Ins.parseBossFightInfo(BossFightInfo.of({ mapId: WORLD, hpPer: 0 }));
    assert.deepEqual([state(10, 59), state(18, 59)], [DIG.closed, DIG.open]);
    VQActInsMapMgr.Ins.SetActInsMapData(53, WORLD, 0, 1, 0, 0);
    assert.deepEqual([state(18, 59), state(19)], [DIG.done, DIG.open]);
});

test('the count-down of a dead boss ends when it is back', () => {
    const now = SerTimeMgr.Ins.NowRelSec;
    const left = (diedAgo: number) => WorldBossData.of({ nMapId: AREA, nLastDeathTime: now - diedAgo }).getLeftTime();
    assert.deepEqual([left(0), left(599), left(600), left(900)], [600, 1, 0, 0]);
});

test('after a hunt its hall opens again, but not for who was removed from the guild meanwhile', t => {
    const opened = t.mock.method(UIMgr.Ins, 'OpenWindow', () => {}).mock;
    t.mock.method(HuntBossMgr.Ins, 'startFight', (_map: unknown, _isRevival: boolean, returnTo: () => void) => returnTo());
    const afterHunt = (guild: number) => {
        opened.resetCalls();
        t.mock.method(VQGuildMgr.Ins, 'GetMyGuildId', () => guild);
        WndHuntBoss.Ins['start'](s_map.Ins.Query(AREA)!, false);
        return opened.calls.some(it => (it.arguments as number[])[0] === WND.huntHall);
    };
    assert.deepEqual([afterHunt(5), afterHunt(0)], [true, false]);
});

test("the guild's points move along the row of boxes, each of which has its goal in its middle", () => {
    const goals = [100, 200, 300];
    assert.deepEqual(
        [50, 250, 500].map(points => placeAmongBoxes(points, goals)),
        [
            { place: 0.25, reached: 0 },
            { place: 2, reached: 1 },
            { place: 3, reached: 2 },
        ],
    );
});
