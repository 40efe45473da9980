/*
 * Checks in which order the look tables fall back when a row is missing. Each test builds a small
 * table through the real Init, and each record carries the values of its own row as text, so a
 * result shows which row was found.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { allCfgData, dress_info, mount_info, weapon_info, type LookRow, type RolePartInfo } from '#game';

/** A table whose records are named after the keys of their rows. */
function tableOf<T extends RolePartInfo>(table: T, rows: Omit<LookRow, 'id'>[]): T {
    // The row { job: 2, sex: 0 } gets the name '2,0'; the id 7 is not part of it. Each call
    // replaces the configuration, but tables built earlier keep their records.
    Object.assign(allCfgData, { looks: { rows: rows.map(row => ({ id: 7, ...row, data: { rc: Object.values(row).join() } })) } });
    table.Init('looks', 'rows');
    return table;
}

test('a rank without a row looks like the first after the rebirth, or like rank 1', () => {
    const mounts = tableOf(new mount_info(), [{ rank: 0 }, { rank: 1 }, { rank: 21 }]);
    // Rank 0 finds nothing although it has a row, because Query stops at a zero rank. Rank 15
    // falls to 1, and 30 to 21.
    assert.deepEqual(
        [0, 15, 21, 30].map(rank => mounts.Query(7, rank)?.rc),
        [undefined, '1', '21', '21'],
    );
});

test('a weapon for everybody goes before one for the sex alone', () => {
    const weapons = tableOf(new weapon_info(), [
        { job: 2, sex: 0 },
        { job: 0, sex: 0 },
        { job: 0, sex: 1 },
    ]);
    // Job 3 has no row, so it gets '0,0' even though '0,1' fits the sex.
    assert.deepEqual(
        [2, 3].map(job => weapons.Query(7, 0, job, 1)?.rc),
        ['2,0', '0,0'],
    );
});

test('a dress keeps its action set longer than its job and sex', () => {
    const own = { job: 1, sex: 1, act: 0 },
        plain = { job: 0, sex: 0, act: 0 },
        riding = { job: 0, sex: 0, act: 2 };
    const found = (...rows: (typeof own)[]) => tableOf(new dress_info(), rows).Query(7, 1, 1, 2)?.rc;
    // The search is for action set 2. The own row is found only by giving up that set, and a plain
    // riding row beats it.
    assert.deepEqual([found(own), found(own, plain), found(own, plain, riding)], ['1,1,0', '0,0,0', '0,0,2']);
    const dresses = tableOf(new dress_info(), [plain, riding]),
        record = dresses.Query(7, 0, 0);
    // No row has action set 1, so the record itself comes back.
    assert.deepEqual(
        [2, 1].map(act => dresses.TurnToAct(record, act)?.rc),
        ['0,0,2', '0,0,0'],
    );
});
