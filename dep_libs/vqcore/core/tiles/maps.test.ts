import assert from 'node:assert/strict';
import { readdirSync, readFileSync } from 'node:fs';
import { test } from 'node:test';
import { player } from '#engine';
import { CacheClear, SceneMgr, VQTiledMap, type SimplePt, type TiledPt, type VQTileRunPath } from '#core';

const DIR = 'resource/art/map/';
SceneMgr.Ins.Init(player.stage);

test('on every map that one can walk, patrols stay on the ground and everybody can be spoken to', () => {
    for (const file of readdirSync(DIR).filter(f => f.endsWith('.tmx'))) {
        const map = new VQTiledMap(),
            out: TiledPt[] = [];
        assert.ok(map.CreateBase(readFileSync(DIR + file, 'utf8')), file);
        if (!map.layerMesh.IsOK()) continue;
        const paths = (map.layerRp?.GetAllObject() ?? []) as VQTileRunPath[],
            goals: SimplePt[] = paths.flatMap(p => p.GetAllPts().map(({ x, y }) => ({ x: p.x + x, y: p.y + y })));
        for (const npc of map.GetAllNPC() ?? []) npc.GetPosProperties(goals);
        assert.ok(goals.length > 1 || file.includes('arena'), file);
        goals.forEach((to, i) => {
            const from = goals.at(i - 1)!;
            if (from.x === to.x && from.y === to.y) return;
            map.GetPathPt(out, from.x, from.y, to.x, to.y);
            assert.deepEqual(out.map(({ x, y }) => ({ x, y })).at(-1), to, `${file}: from ${from.x},${from.y}`);
            CacheClear(out);
        });
    }
});

test('a tap beside a road leads to its edge, also where the road is long', () => {
    const map = new VQTiledMap(),
        out: TiledPt[] = [];
    map.CreateBase(readFileSync(`${DIR}demo_field.tmx`, 'utf8'));
    map.GetPathPt(out, 1183, 2125, 1346, 1910);
    const { x, y } = out.at(-1)!;
    assert.deepEqual([Math.round(x), Math.round(y)], [1346, 1920]);
});
