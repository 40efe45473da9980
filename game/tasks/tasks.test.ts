import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { InBuffer, Observer, OutBuffer } from '#core';
import * as g from '#game';
import { loadTables } from '../../tools/standin/game/tables';

loadTables();
const { TASK_TYPE: TYPE, s_task } = g;
const tasks = g.TaskMgr.Ins,
    goals = g.AchieveMgr.Ins;

function receive(type: number, chapter: number, { order = 0, bits = 0, awarded = false, over = false } = {}): void {
    const w = new OutBuffer(64);
    w.pushInt32(type);
    for (const byte of [chapter, +(order > 0)]) w.pushUint8(byte);
    for (const word of [order, bits, 0]) w.pushUint32(word);
    for (const byte of [+awarded, +over, 0]) w.pushUint8(byte);
    tasks.SetTaskDicEx(new InBuffer(w.buffer));
}

function relogin(): void {
    Observer.dispatchEvent(g.EVT_RELOGIN, true);
    Observer.OnTimerUpdateCD();
}

let level = 1;
g.VQComAttrMgr.Ins.Query = ((id: number) => (id === g.ATTR.level ? level : 0)) as never;

beforeEach(() => {
    level = 30;
    relogin();
});

test('a chain names one task, has those before it claimed, and none once it is over', () => {
    assert.equal(tasks.hasDoneGuideNew(), true, 'no record');
    receive(TYPE.newPlayer, 2, { order: 2 });
    goals.UpdateVal(10, 0, 22, 0, 0);
    assert.deepEqual(
        s_task.Ins.QueryTasks(TYPE.newPlayer).map(task => tasks.getTaskState(task.id)),
        [2, 2, 2, 1, 0, 0, 0],
    );
    assert.equal(tasks.IfCanGetChapter(TYPE.newPlayer, 2), true);
    assert.equal(tasks.hasDoneGuideNew(), false);
    receive(TYPE.newPlayer, 3, { order: 3, over: true });
    assert.equal(tasks.GetTaskData(TYPE.newPlayer), null);
    assert.equal(tasks.GetTaskDataEx2(TYPE.newPlayer)?.[0].task_order, 3);
    assert.equal(tasks.hasDoneGuideNew() && tasks.IfTaskDone(TYPE.newPlayer), true);
});

test('chapters keep one record each, list six open tasks at most, and stay current until they are turned', () => {
    const listed = () => tasks.GetTaskDataEx(TYPE.biography)!.map(task => 10 * task.chapter + task.task_order);
    receive(TYPE.biography, 1, { bits: 0b10 });
    receive(TYPE.biography, 2);
    assert.deepEqual(listed(), [12, 13, 14, 21, 22, 23]);
    level = 20;
    assert.deepEqual(listed(), [12, 13, 14]);
    receive(TYPE.biography, 1, { bits: 0b11110, awarded: true });
    assert.deepEqual([tasks.GetFirstDoChapter(TYPE.biography, 0), tasks.GetFirstDoChapter(TYPE.biography, 1)], [2, 1]);
    assert.match(tasks.getGoTip(), /21/);
    receive(TYPE.biography, 5, { awarded: true });
    assert.equal(tasks.reachLastChapter(TYPE.biography), false, 'the last one was claimed before others');
});

test('a level gift is asked for once', t => {
    const sent = t.mock.method(g.MsgML.createGetTaskReward(1).constructor.prototype, 'send', () => true),
        gift = s_task.Ins.QueryFirstTask(TYPE.levelGift);
    assert.equal(tasks.SendLevGet(gift), false);
    goals.UpdateVal(1, 0, 5, 0, 0);
    assert.deepEqual([tasks.SendLevGet(gift), tasks.SendLevGet(gift)], [true, false]);
    assert.equal(sent.mock.callCount(), 2, 'the claim, and the note of it');
});

test('won bosses are never claimable, and no progress outlives a relogin', () => {
    goals.UpdateVal(g.GOAL.bossWins, 0, 50, 1, 4);
    assert.equal(goals.CanGet(g.GOAL.bossWins, 10), false);
    relogin();
    assert.deepEqual([goals.GetTotalVal(g.GOAL.bossWins), goals.GetBackTime(g.GOAL.bossWins)], [0, 0]);
});

test('a level presents the last system that opened up to it', () => {
    assert.deepEqual(
        [4, 5, 29, 199].map(lev => g.sys_open.Ins.GetOpenLev(lev)?.lev),
        [undefined, 5, 18, 65],
    );
});

test('every goal of a task has its row, in the category that nobody claims', () => {
    for (const task of Object.values(TYPE).flatMap(type => s_task.Ins.QueryTasks(type)))
        for (let i = 0; task.GetAchID(i); i++)
            assert.equal(g.s_achieve.Ins.QueryForTask(task.GetAchID(i), task.GetAchVal(i))?.TypeID, 1, `task ${task.id}`);
});

test('the main line brings the level of each next task, and what a task leads to is open by then', () => {
    const system = (id: number) => g.s_sys_open_limit.Ins.getLev(id);
    const opensAt: Record<number, number> = {
        402: system(61),
        403: 7,
        306: 7,
        26: system(8),
        2: system(59),
        23: system(26),
        404: 30,
        5: 36,
    };
    let reached = 1,
        exp = 0;
    for (const task of s_task.Ins.QueryTasks(TYPE.main)) {
        assert.ok(reached >= Math.max(task.open_lev, opensAt[task.GoId] ?? 1), `task ${task.id} at level ${reached}`);
        exp += g.s_gift.Ins.QueryIncludeNum(task.gift_id, g.ITEM.exp);
        while (exp >= g.s_team.Ins.Query(reached)!.exp) exp -= g.s_team.Ins.Query(reached++)!.exp;
    }
});

test('the guide claims one task at a time, however slow the answer is', t => {
    const sent = t.mock.method(g.MsgML.createGetTaskReward(1).constructor.prototype, 'send', () => true),
        claim = () => g.GuideNewMgr2.Ins['claimTask']();
    let answer = () => {};
    t.mock.method(g.ReconnetMgr.Ins, 'whenAnswered', (done: () => void) => (answer = done));
    receive(TYPE.newPlayer, 2, { order: 2, bits: 0b10 });
    goals.UpdateVal(10, 0, 22, 0, 0);
    claim();
    claim();
    assert.equal(sent.mock.callCount(), 1);
    answer();
    claim();
    assert.equal(sent.mock.callCount(), 2);
});
