import { Container, Sprite } from 'pixi.js';
import { ArrayCollection, frameLoop, ItemRenderer, Label, List, player, resources, Scroller, VerticalLayout } from '#engine';
import { Config, MapMgr, MapObject, RhythmMgr, RunPathInfo, SceneMgr, WorldInfoMgr } from '#core';
import { race, type Times } from './race';
import { makePictures, makeSheet, renderer, settle } from './stage';

const WALKERS = 60;
const TREES = 40;
const FRAMES = 8;
const SIZE = 64;
const W = 2048, H = 2304;
const PATH = '300,300 1700,400 1800,1900 900,1200 250,2000';

/** A figure that patrols the map. */
class Walker extends MapObject {
    private readonly way = new RunPathInfo();

    override get lookTag(): string { return 'walker'; }

    override OnUpdate(dt: number): void {
        super.OnUpdate(dt);
        const to = this.way.GetOnePt(this.x, this.y) ?? (MapMgr.Ins.GetOneRunPath(this.way, this.x, this.y) ? this.way.GetOnePt(this.x, this.y) : null);
        if (!to) return;
        const dx = to.x - this.x, dy = to.y - this.y, step = 0.15 * dt / Math.hypot(dx, dy);
        this.SetPos(this.x + dx * step, this.y + dy * step);
    }
}

class Row extends ItemRenderer {
    private readonly text = new Label();

    constructor() {
        super();
        this.height = 60;
        this.addChild(this.text);
    }

    override dataChanged(): void {
        this.text.text = `Row ${this.data}`;
    }
}

const object = (id: number, gid: number, x: number, y: number, w: number, h: number) =>
    `<object id="${id}" gid="${gid}" x="${x}" y="${y}" width="${w}" height="${h}"/>`;
const treeAt = (i: number) => [i * 331 % W, i * 577 % H] as const;

/** A map whose camera moves, with those who walk on it, and a long list in front. */
export async function busyMap(): Promise<Times> {
    const { stage } = player, scene = SceneMgr.Ins, world = WorldInfoMgr.Ins;
    Object.assign(Config, { GAME_W: 720, GAME_H: 1280 });
    const data: Record<string, unknown> = {
        map_tmx: `<map orientation="staggered" width="4" height="5" tilewidth="512" tileheight="512">
            <tileset firstgid="1" name="ground" tilewidth="${SIZE}" tileheight="${SIZE}"><image source="ground.png" width="${SIZE * 4}" height="${SIZE}"/></tileset>
            <tileset firstgid="5" name="tree" tilewidth="${SIZE}" tileheight="${SIZE}"><image source="tree.png" width="${SIZE}" height="${SIZE}"/></tileset>
            <objectgroup name="ground" draworder="index">${Array.from({ length: 20 }, (_, i) => object(i + 1, i % 4 + 1, i % 4 * 512, (i >> 2) * 512 + 512, 512, 512)).join('')}</objectgroup>
            <objectgroup name="object">${Array.from({ length: TREES }, (_, i) => object(i + 100, 5, ...treeAt(i), 170, 210)).join('')}</objectgroup>
            <objectgroup name="rp"><object id="300" x="0" y="0"><polyline points="${PATH}"/></object></objectgroup></map>`,
        ground_png: makeSheet(4, SIZE), tree_png: makeSheet(1, SIZE), walker_png: makeSheet(FRAMES, SIZE),
        walker_json: {
            res: Object.fromEntries(Array.from({ length: FRAMES }, (_, i) => [`s${i}`, { x: i * SIZE, y: 0, w: SIZE, h: SIZE }])),
            clips: { run: { rate: 14, frames: Array.from({ length: FRAMES }, (_, i) => ({ r: `s${i}`, x: 568, y: 536 })) } },
        },
    };
    resources.setProcessor('made', { onLoadStart: async (_host, item) => data[item.name], onRemoveStart: () => {} });
    resources.addConfig({ resources: Object.keys(data).map(name => ({ name, type: 'made', url: name })) });
    await Promise.all(Object.keys(data).map(name => resources.load(name)));

    RhythmMgr.Ins.Init(stage);
    scene.Init(stage);
    MapMgr.Ins.CreateMap('map_tmx', 0, 0, W, H);
    for (let i = 0; i < WALKERS; i++) {
        const walker = new Walker();
        walker.SetPos(200 + i * 25, 300 + i * 617 % 1700);
        walker.Load();
        scene.MapLayer_BaseObj.addChild(walker);
        walker.SetAction('run', -1);
    }
    const scroller = new Scroller(), list = new List();
    scroller.x = 60;
    scroller.y = 300;
    scroller.width = 600;
    scroller.height = 700;
    list.itemRenderer = Row;
    list.layout = new VerticalLayout();
    list.dataProvider = new ArrayCollection(Array.from({ length: 1000 }, (_, i) => i));
    scroller.viewport = list;
    scene.Top4.addChild(scroller);

    const plain = plainMap();
    plain.root.scale.copyFrom(stage._node.scale);
    const camera = () => { const t = performance.now() / 2000; return [664 + Math.sin(t) * 600, 512 + Math.cos(t) * 500] as const; };
    const times = race(
        () => {
            world.SetCameraPos(...camera());
            frameLoop.step();
        },
        () => {
            plain.step(...camera());
            renderer().render({ container: plain.root });
        },
        settle,
    );
    plain.root.destroy({ children: true });
    stage.removeChild(scene.GameLayer);
    return times;
}

/** As many pictures, moved and sorted by the drawing library alone. */
function plainMap(): { root: Container; step: (x: number, y: number) => void } {
    const root = new Container(), world = root.addChild(new Container()), things = new Container({ sortableChildren: true });
    const ground = makePictures(4, SIZE), frames = makePictures(FRAMES, SIZE), walkers: Sprite[] = [];
    const put = (into: Container, texture: Sprite['texture'], x: number, y: number, w: number, h: number) => {
        const sprite = into.addChild(new Sprite({ texture, x, y, width: w, height: h, anchor: { x: 0, y: 1 } }));
        sprite.zIndex = y;
        return sprite;
    };
    for (let i = 0; i < 20; i++) put(world, ground[i % 4]._pixi, i % 4 * 512, (i >> 2) * 512 + 512, 512, 512);
    world.addChild(things);
    for (let i = 0; i < TREES; i++) put(things, ground[0]._pixi, ...treeAt(i), 170, 210);
    for (let i = 0; i < WALKERS; i++) walkers.push(put(things, frames[0]._pixi, 200 + i * 25, 300 + i * 617 % 1700, SIZE, SIZE));
    for (let i = 0; i < 12; i++) put(root, ground[i % 4]._pixi, 60, 360 + i * 60, 600, 60);
    let n = 0;
    return {
        root,
        step(x, y) {
            n++;
            world.position.set(-x, -y);
            walkers.forEach((w, i) => {
                w.x += i % 2 ? 4 : -4;
                w.y += i % 3 - 1;
                w.zIndex = w.y;
                w.texture = frames[(n + i >> 1) % FRAMES]._pixi;
            });
        },
    };
}
