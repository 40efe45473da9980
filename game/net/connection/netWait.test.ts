/*
 * Runs the game's clock by hand and watches when the sign for slow loading appears and goes. The
 * tests cover a map whose file is under way, files that the server lacks, and two slow services at
 * once. Each replaces what it needs of the transport, and they share the same managers, so each
 * must leave the sign closed for the next.
 */
import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { test } from 'node:test';
import { player, resources, transport } from '#engine';
import { MapMgr, UIMgr } from '#core';
import { BattleMgr, s_map, s_map_info, WND, WndNetWait } from '#game';
import { run, stage } from '../../../tools/dev/testStage';
import { loadTables } from '../../../tools/standin/game/tables';

loadTables();

test("while the next map's file is on its way, the player reads why he stands still, and the sign takes no tap", () => {
    const map = s_map.Ins.Query(100002)!;
    resources.addResource({ name: `${s_map_info.Ins.Query(map.tmx_id, 0)!.name}_tmx`, type: 'text', url: 'map' });
    // Never settles, so the map stays on its way until the test itself resets it.
    transport.fetch = () => new Promise(() => {});
    WndNetWait.Ins.Init();
    BattleMgr.Ins.PreEnterMap(map);
    run(2500);
    assert.equal(UIMgr.Ins.IsWndVisible(WND.networkWait), false);
    // 2500 ms were short of the three seconds of patience; with these 1500 it is 4000.
    run(1500);
    assert.equal(UIMgr.Ins.IsWndVisible(WND.networkWait), true);
    assert.ok(!player.touch.layerOf(stage.hitTest(360, 38)));
    BattleMgr.Ins.mapEntry.reset();
    // Enough for two looks at the files, the first of which already finds nothing awaited and
    // closes the sign.
    run(1000);
    assert.equal(UIMgr.Ins.IsWndVisible(WND.networkWait), false);
});

test("a map whose file or ground the server lacks isn't called slow", async () => {
    const isShown = () => UIMgr.Ins.IsWndVisible(WND.networkWait),
        enter = async (name: string) => {
            MapMgr.Ins.CreateMap(`${name}_tmx`, 0, 0, 3072, 1536);
            for (let ms = 0; ms < 20_000; ms += 200) {
                run(200);
                // Lets pending promises go on, as run moves only the game's time and not the
                // answers of fetch.
                await new Promise(setImmediate);
                if (isShown()) return true;
            }
            return false;
        };
    resources.addResource({ name: 'gone_tmx', type: 'text', url: 'gone' });
    resources.addResource({ name: 'arena_tmx', type: 'text', url: 'arena' });
    resources.addResource({ name: 'arena_autumn_jpg', type: 'text', url: 'ground' });
    const map = readFileSync('resource/art/map/arena_autumn.tmx', 'utf8');
    transport.fetch = async url => (url === 'arena' ? new Response(map) : new Response('', { status: 404 }));
    assert.deepEqual([await enter('gone'), await enter('arena')], [false, false]);
    // Lets the missing ground be asked for again. Now that it hangs instead of failing, the same
    // map must bring up the sign.
    resources.forgetMissing('arena_autumn_jpg');
    transport.fetch = () => new Promise(() => {});
    assert.equal(await enter('arena'), true);
    MapMgr.Ins.DestroyCurMap();
    run(1000);
    assert.equal(isShown(), false);
});

test('the answer of one slow service leaves the sign to the other', () => {
    const [first, second] = [WndNetWait.Ins.watch(), WndNetWait.Ins.watch()],
        isShown = () => UIMgr.Ins.IsWndVisible(WND.networkWait);
    run(4000);
    // Takes only its own timer out of lateServices; the other is still there, so the sign stays.
    first();
    assert.equal(isShown(), true);
    second();
    assert.equal(isShown(), false);
});
