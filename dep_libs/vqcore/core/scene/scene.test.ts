import assert from 'node:assert/strict';
import { test } from 'node:test';
import { frameLoop, player, resources, setClock, Texture, transport } from '#engine';
import {
    Config,
    E_COPY_MAP_POS,
    InitCfg,
    MapMgr,
    RhythmMgr,
    SceneMgr,
    ScreenMaskMgr,
    VQScreenAdapter,
    WorldEvent,
    WorldInfoMgr,
    WorldObject,
    type SimplePt,
    type VQTileObject,
} from '#core';

let now = 1;
setClock(() => now);
const frame = (ms = 33) => {
    now += ms;
    frameLoop.step();
};
const files: Record<string, string> = {};
transport.fetch = async url => new Response(files[url.split('?')[0]] ?? '', { status: url in files ? 200 : 404 });

InitCfg(
    { GAME_W: 720, GAME_H: 1280, GAME_W_MAX: 960, GAME_H_MAX: 1440, COPY_MAP_POS: E_COPY_MAP_POS.center, MAP_RES_PATH: 'maps/' },
    () => ({}),
);
const { stage } = player,
    scene = SceneMgr.Ins,
    world = WorldInfoMgr.Ins,
    map = MapMgr.Ins;
VQScreenAdapter.Ins.calculateStageSize('', 720, 1280);
RhythmMgr.Ins.Init(stage);
assert.ok(scene.Init(stage));
const xy = (r: { x: number; y: number }) => [r.x, r.y];

test('the camera stays in the world, tells of its moves and knows where a touch is', () => {
    let told = 0;
    const note = () => {
        told++;
    };
    world.addEventListener(WorldEvent.ON_CAMERA_UPDATE, note);
    world.SetWorldRect(0, 0, 1024, 1536);
    world.SetCameraPosC(5000, 600);
    assert.deepEqual([xy(world.GetCameraRect()), told], [[304, 0], 1]);
    world.SetCameraPos(304.005, 0);
    assert.equal(told, 1);
    world.SetCameraPos(304, 0, true);
    world.SetShakeOffset(0, 5);
    world.SetShakeOffset(0, 5);
    assert.deepEqual([told, world.WorldToScr_Y(100), world.ScrToWorld_X(10), xy(map.scrollRect!)], [3, 95, 314, [304, 5]]);
    world.SetShakeOffset(0, 0);
    assert.deepEqual([world.StageToWorld_X(10.4), world.StageToWorld_X(10.5)], [314, 315]);
    // A screen that is taller for a while leaves the view as it was, also at the edge of the world.
    for (const height of [1440, 1280]) {
        VQScreenAdapter.Ins.calculateStageSize('', 720, height);
        world.ResetCamera(true);
    }
    assert.deepEqual(xy(world.GetCameraRect()), [304, 0]);
    // A world that is narrower than the camera.
    world.SetWorldRect(10, 20, 300, 3000);
    world.SetCameraPos(200, 200);
    assert.deepEqual(xy(world.GetCameraRect()), [10, 200]);
    world.removeEventListener(WorldEvent.ON_CAMERA_UPDATE, note);
});

test('stretched screens squeeze the game, not its shape; touches still find their place', () => {
    const size = VQScreenAdapter.Ins.sizeObj!,
        normal = { ...size },
        game = scene.GameLayer;
    const fit = (relStageWidth: number, relStageHeight: number, displayWidth: number, displayHeight: number) => {
        Object.assign(size, { relStageWidth, relStageHeight, displayWidth, displayHeight });
        scene.OnSizeChg();
        return [game.x, game.y, game.scaleX, game.scaleY].map(v => Math.round(v * 100) / 100);
    };
    assert.deepEqual(fit(720, 1280, 1536, 2048), [0, 0, 1, 1]);
    Config.FULL_FIT = true;
    assert.deepEqual(fit(720, 1280, 1536, 2048), [90, 0, 0.75, 1]);
    assert.deepEqual(fit(720, 1440, 1080, 2340), [0, 55.38, 1, 0.92]);
    world.SetWorldRect(0, 0, 1024, 1536);
    world.SetCameraPos(0, 0);
    assert.equal(world.StageToWorld_Y(720), 720);
    assert.equal(world.StageToWorld_Y(100), 48);
    assert.deepEqual(fit(720, 1280, 1080, 1920), [0, 0, 1, 1]);
    Config.FULL_FIT = false;
    Object.assign(size, normal);
    scene.OnSizeChg();
});

class Figure extends WorldObject {
    dt = 0;
    constructor(
        name: string,
        y: number,
        private onUpdate = () => {},
    ) {
        super();
        this.name = name;
        this.SetPos(0, y);
    }
    override OnUpdate(dt: number) {
        this.dt = dt;
        this.onUpdate();
    }
}

test('who stands lower is drawn in front; objects live at the pace of their layer and may leave at any time', t => {
    t.mock.method(console, 'error', () => {});
    const layer = scene.MapLayer_BaseObj,
        order = () => layer.children.map(c => c.name).join('');
    const leaves = new Figure('A', 5),
        late = new Figure('D', 0);
    const figures = [
        leaves,
        new Figure('B', 5, () => {
            leaves.Release();
            late.Load();
        }),
        new Figure('C', 3, () => {
            throw new Error('of the test');
        }),
    ];
    for (const f of figures) {
        f.Load();
        f.Load();
        layer.addChild(f);
    }
    frame();
    assert.deepEqual([order(), figures.map(f => f.dt), late.dt], ['CBA', [0, 37, 37], 0]);
    frame();
    assert.deepEqual([order(), late.dt, map.objectCount], ['CBA', 33, 3]);
    scene.MapLayer_GroundObj.addChild(figures[1]);
    frame();
    assert.equal(figures[1].dt, 33);
    for (const f of [...figures, late]) {
        f.Release();
        f.parent?.removeChild(f);
    }
    frame(2000);
    assert.equal(map.objectCount, 0);
});

test('shakes add up and leave no trace', () => {
    map.ShakeScr(0, 5, 200, 400);
    map.ShakeScr(0, 5, 200, 400);
    frame(50);
    assert.equal(Math.round(world.shakeOffPoint.y), 10);
    frame(400);
    frame();
    assert.equal(world.shakeOffPoint.y, 0);
});

test('a picture covers the map for its time, loaded or not', () => {
    const covers = scene.MapLayer_Ground_F,
        alphas: number[] = [];
    ScreenMaskMgr.Ins.Init();
    ScreenMaskMgr.Ins.Play('nobody_png', 100, 50, 100);
    const [mask] = covers.children;
    for (let i = 0; i < 6; i++) {
        frame(50);
        alphas.push(mask.alpha);
    }
    assert.deepEqual([alphas, covers.numChildren], [[0.5, 1, 1, 0.5, 0, 0], 0]);
    ScreenMaskMgr.Ins.Destroy();
});

const MAP = `<map orientation="staggered" width="2" height="3" tilewidth="512" tileheight="512" staggerindex="odd">
 <tileset firstgid="1" name="tree" tilewidth="64" tileheight="64"><image source="x/tree.png" width="64" height="64"/></tileset>
 <objectgroup name="ground"><object id="1" gid="1" x="0" y="300" width="64" height="64"/><object id="2" gid="1" x="0" y="200" width="64" height="64"/>
   <object id="3" gid="1" x="400" y="3000" width="64" height="64"/></objectgroup>
 <objectgroup name="sky" draworder="index"><properties><property name="moveRateX" value="50"/></properties><object id="5" gid="1" x="100" y="100" width="64" height="64"/></objectgroup>
 <objectgroup name="clouds"><properties><property name="moveSpd" value="0.1"/><property name="moveBeg" value="0"/><property name="moveEnd" value="2000"/></properties>
   <object id="6" gid="1" x="1940" y="100" width="64" height="64"/></objectgroup>
 <objectgroup name="ig_note"><object id="9"/></objectgroup>
 <objectgroup name="object"><object id="20" x="40" y="200" width="40" height="60"><properties><property name="npc" value="4"/><property name="pos" value="5,6 7,8"/></properties></object>
   <object id="21" gid="2147483649" x="410" y="2900" width="64" height="64"/></objectgroup>
</map>`;

test('a map that comes late shows at once; what is far from the camera does not, and everything goes back', async () => {
    resources.addConfig({
        resources: [
            { name: 'm_tmx', type: 'text', url: 'm.tmx' },
            { name: 'tree_png', type: 'image', url: 'tree.png' },
        ],
    });
    files['m.tmx'] = MAP;
    const picture = Texture.blank(64, 64);
    resources.setProcessor('image', { onLoadStart: async () => picture, onRemoveStart: () => {} });
    let loaded = 0;
    assert.ok(
        map.CreateMap('m_tmx', 0, 0, 2048, 3072, () => {
            loaded++;
        }),
    );
    assert.equal(map.IsMapLoaded(), false);
    for (let i = 0; i < 50 && !(loaded && resources.get('tree_png')); i++) {
        await new Promise(r => setImmediate(r));
        frame();
    }
    const ids = (c: { children: readonly any[] }) => c.children.map(o => o.id).join(' ');
    const [tiled] = scene.MapLayer_Ground.children as any[],
        [ground, sky, clouds] = tiled.children,
        objects = scene.MapLayer_BaseObj;
    assert.deepEqual([loaded, ids(ground), ids(sky), ids(objects)], [1, '2 1', '5', '20']);
    assert.equal(ground.children[0].picture.texture?.width, 64);

    world.SetCameraPos(400, 2000);
    assert.deepEqual([ids(ground), ids(objects), sky.x], ['3', '21', 200]);
    world.SetCameraPos(0, 0);
    assert.deepEqual([ids(ground), ids(objects), sky.x], ['2 1', '20', 0]);

    const [npc] = map.GetAllNPC()!,
        places: SimplePt[] = [],
        { x: left, y: top, width, height } = npc.rectObj;
    npc.GetPosProperties(places);
    assert.deepEqual(
        [npc.NPC_ID, [left, top, width, height], places],
        [
            4,
            [20, 140, 40, 60],
            [
                { x: 5, y: 6 },
                { x: 7, y: 8 },
            ],
        ],
    );

    // The cloud leaves its way at the end and comes in at the beginning.
    const [cloud] = clouds._objectArr as VQTileObject[],
        { x } = cloud,
        [copy] = clouds.children;
    assert.deepEqual([clouds.numChildren, copy === cloud.cacheObj, copy.x, copy.picture.texture?.width], [1, true, x - 2000, 64]);
    for (let i = 0; i < 10; i++) frame(100);
    assert.deepEqual([Math.round(cloud.x), cloud.cacheObj], [Math.round(x - 1900), null]);

    map.ShowCopyMapRC(true, 'awaited_tmx', 1024, 1536);
    assert.equal(npc.visible, true, 'The map stays until the other can be seen');
    map.ShowCopyMapRC(true, 'm_tmx', 1024, 1536);
    assert.deepEqual([npc.visible, xy(scene.MapLayer_Ground.children[1])], [false, [-152, -128]]);
    map.ShowCopyMapRC(true, 'm_tmx', 1024, 1536, true, -352);
    assert.equal(scene.MapLayer_Ground.children[1].x, 48, 'Its ground ends at the right edge of the view');
    map.ShowCopyMapRC(false);
    assert.equal(npc.visible, true);
    map.DestroyCurMap();
    assert.deepEqual([scene.MapLayer_Ground.numChildren, objects.numChildren, map.objectCount, map.GetAllNPC()], [0, 0, 0, null]);
    frame(31000);
    frame(1000);
    assert.equal(resources.get('tree_png'), null);
    assert.equal(loaded, 1);
});
