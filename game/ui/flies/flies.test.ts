import assert from 'node:assert/strict';
import { test } from 'node:test';
import { AttrFlyWndMgr, CardPointChgMgr, CardPointFlyWndMgr, SpAttrFlyWndMgr, SpAttrShowMgr, ui } from '#game';
import { run, stage } from '../../../tools/dev/testStage';

test('gains fly into a column of six, each leaves after its time, and the others close up', () => {
    const mgr = AttrFlyWndMgr.Ins;
    mgr.Init(stage);
    const column = () => mgr.children.map(w => [ui.GetText(ui.getCtrl(w, 'title2')), Math.round(w.y)]);
    mgr.openAttrUpWindow('none', 0);
    assert.equal(mgr.isPlaying(), false);
    for (let i = 1; i <= 8; i++) mgr.openAttrUpWindow(`attribute ${i}`, i);
    mgr.openAttrUpWindow('attribute 3', 10);
    run(1900);
    const top = 1280 * 0.4,
        height = mgr.children[0].height;
    assert.equal(mgr.numChildren, 6);
    assert.deepEqual(column().slice(0, 3), [
        ['+1', top],
        ['+2', top + height],
        ['+13', top + 2 * height],
    ]);
    run(620);
    // The first is gone, and the next one flies into its slot.
    assert.deepEqual([column()[0][0], column().at(-1)![0]], ['+2', '+7']);
    run(6000);
    assert.deepEqual([mgr.numChildren, mgr.isPlaying()], [0, false]);
});

test('changes that come in a burst are shown as one', t => {
    const shown: unknown[] = [];
    t.mock.method(SpAttrShowMgr.Ins, 'ShowSpAttrChange', (all: Record<number, { changeVal: number; curVal: number }>) =>
        shown.push(Object.entries(all).map(([id, c]) => [id, c.changeVal, c.curVal])),
    );
    t.mock.method(CardPointChgMgr.Ins, 'ShowValChg', (c: { idCard: number; chgVal: number }) => shown.push([c.idCard, c.chgVal]));
    SpAttrFlyWndMgr.Ins.cache(5, 10, 110);
    run(600);
    SpAttrFlyWndMgr.Ins.cache(5, 3, 113);
    SpAttrFlyWndMgr.Ins.cache(6, 1, 1);
    run(900);
    assert.deepEqual(shown, []);
    run(200);
    assert.deepEqual(shown.splice(0), [
        [
            ['5', 13, 113],
            ['6', 1, 1],
        ],
    ]);

    const points = CardPointFlyWndMgr.Ins;
    points.cache(1, 5, 5);
    points.cache(1, 7, 2);
    points.cache(2, 9, 9);
    assert.deepEqual(shown.splice(0), [[1, 7]]);
    run(1100);
    assert.deepEqual(shown, [[2, 9]]);
});
