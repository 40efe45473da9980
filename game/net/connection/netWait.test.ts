import assert from 'node:assert/strict';
import { test } from 'node:test';
import { player, resources, transport } from '#engine';
import { UIMgr } from '#core';
import { BattleMgr, s_map, s_map_info, WND, WndNetWait } from '#game';
import { run, stage } from '../../../tools/dev/testStage';
import { loadTables } from '../../../tools/standin/game/tables';

loadTables();

test("while the next map's file is on its way, the player reads why he stands still, and the sign takes no tap", () => {
    const map = s_map.Ins.Query(100002)!;
    resources.addResource({ name: `${s_map_info.Ins.Query(map.tmx_id, 0)!.name}_tmx`, type: 'text', url: 'map' });
    transport.fetch = () => new Promise(() => {});
    WndNetWait.Ins.Init();
    BattleMgr.Ins.PreEnterMap(map);
    run(2500);
    assert.equal(UIMgr.Ins.IsWndVisible(WND.networkWait), false);
    run(1500);
    assert.equal(UIMgr.Ins.IsWndVisible(WND.networkWait), true);
    assert.ok(!player.touch.layerOf(stage.hitTest(360, 740)));
    BattleMgr.Ins.mapEntry.reset();
    run(1000);
    assert.equal(UIMgr.Ins.IsWndVisible(WND.networkWait), false);
});

test('the answer of one slow service leaves the sign to the other', () => {
    const [first, second] = [WndNetWait.Ins.watch(), WndNetWait.Ins.watch()],
        isShown = () => UIMgr.Ins.IsWndVisible(WND.networkWait);
    run(4000);
    first();
    assert.equal(isShown(), true);
    second();
    assert.equal(isShown(), false);
});
