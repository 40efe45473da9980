import assert from 'node:assert/strict';
import { test } from 'node:test';
import { SerTimeMgr, VQComStr } from '#game';
import { MINE_ACT_TYPE, MineBattleInfo, MineBattleUserData, MineChatLog, MineMgr } from '#late';
import '../../../../tools/dev/testStage';

const mines = MineMgr.Ins;

test('a line tells a fight from its first side, with names as plain text', t => {
    t.mock.method(VQComStr.Ins, 'Format', (id: number, ...args: unknown[]) => [id, ...args].join('|'));
    t.mock.method(VQComStr.Ins, 'Get', (id: number) => String(id));
    const line = (values: Partial<MineChatLog>) =>
        mines.formateMineLog(
            MineChatLog.of({ szUser1Name: '<a>', szUser1GuildName: '甲', szUser2Name: '乙', u8AtkType: MINE_ACT_TYPE.rob, ...values }),
        );
    for (const [values, expected] of [
        [{ u8User1IsAtker: true, u8User1Win: true, i32ItemNum: 60 }, /^38500111\|\[甲\]&lt;a>\|乙\|.*\|38500121\|3850012438500117\|60$/],
        [{ u8User1Win: true }, /^38500115\|/],
        [{ i32ItemNum: 60 }, /^38500113\|.*3850012538500118\|60$/],
        [{ u8AtkType: MINE_ACT_TYPE.block }, /^38500114\|/],
    ] as const)
        assert.match(line(values), expected);
});

test('the own mine shows the player’s state, and players without a guild are no guild', t => {
    t.mock.getter(SerTimeMgr.Ins, 'NowRelSec', () => 100000);
    mines.parseMineInfoList([101, 102, 103].map(id => MineBattleInfo.of({ u32MineID: id, _idOwner: id, _ItemBeginTime: 90000 })));
    mines.parseMineUserData(MineBattleUserData.of({ u32MineID: 101, i64ItemBeginTime: 99000 }));
    assert.deepEqual([mines.getMineInfo(101)!.miningTime, mines.getMineInfo(102)!.miningTime, mines.canMine()], [1000, 10000, false]);
    assert.equal(mines.getAreaFamilyNumberByGuildID(1, 0), 0);
    // A record without a holder frees another's mine, but says nothing of the own one.
    for (const id of [101, 102]) mines.parseMineInfo(MineBattleInfo.of({ u32MineID: id }));
    assert.deepEqual([!!mines.getMineInfo(101), !!mines.getMineInfo(102)], [true, false]);
    mines.parseMineUserData(MineBattleUserData.of({ u32MineID: 1, i64ItemBeginTime: 10 }));
    assert.deepEqual([mines.canMine(), !!mines.getMineInfo(101)], [true, false]);
    // At the login the player's own mine is told without a list.
    mines.clear();
    mines.parseMineUserData(MineBattleUserData.of({ u32MineID: 103, i64ItemBeginTime: 10 }));
    assert.equal(mines.canMine(), true);
});
