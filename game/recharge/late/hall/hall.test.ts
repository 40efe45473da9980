import assert from 'node:assert/strict';
import { test } from 'node:test';
import { MAX_WND_ID, WND_INFO, WND_RL } from '#core';
import { FLAG, ui, welfareHallDots, WND } from '#game';
import { WndPageHub, WndWelfareHall } from '#late';
import '../../../../tools/dev/testStage';

test('the pages of each hub open inside it', () => {
    const hubs = Object.entries(WND).filter(([, id]) => WND_INFO[id]?.cls.Ins instanceof WndPageHub),
        inside = new Set(Object.entries(WND_RL).map(([key, hub]) => `${+key % MAX_WND_ID} in ${hub}`));
    const astray = hubs.flatMap(([name, id]) =>
        (WND_INFO[id]!.cls.Ins as unknown as WndPageHub)['pages']
            .filter(({ wnd }) => ui.isBuilt(wnd) && !inside.has(`${wnd} in ${id}`))
            .map(({ wnd }) => `${wnd} in ${name}`),
    );
    assert.deepEqual([hubs.length > 1, astray], [true, []], 'add them to `RELATIONS` in wndTable.ts');
});

test('what lights a page of the welfare hall lights its entry', () => {
    // The pet card has a rule of its own there; timed boxes light the entry of the friends.
    const known = new Set([...welfareHallDots(), FLAG.petCard, FLAG.treasureBox].map(String)),
        missing = WndWelfareHall.Ins['pages'].flatMap(({ dots = [] }) => dots.filter(dot => !known.has(String(dot))));
    assert.deepEqual(missing, [], 'add them to `welfareHallDots`');
});
