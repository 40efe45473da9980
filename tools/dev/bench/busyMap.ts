import { Component, frameLoop, Label, player, resources } from '#engine';
import { Config, E_COPY_MAP_POS, MapMgr, MapObject, RunPathInfo, SceneMgr, WorldInfoMgr } from '#core';
import { Lists } from '../../gallery/sheets/Lists';
import { heapUsed, race, type Times } from './race';
import { plainCopy, renderer, settle, showAt, until } from './stage';

const WALKERS = 60;
const LOOKS = ['swordman_male', 'mage_female', 'archer_male', 'monk_male', 'guard_male', 'fairy_female'];
const WIDTH = 2048,
    HEIGHT = 2304;
const FRAMES = 10_000;
/** Points by which the list moves in a frame. */
const SCROLL = 30;

/** A figure with its name that walks the paths of the map. */
class Walker extends MapObject {
    private readonly way = new RunPathInfo();

    constructor(
        private readonly look: string,
        index: number,
    ) {
        super();
        const name = new Label(`雲中鶴${index}`);
        Object.assign(name, { size: 20, stroke: 2, x: -40, y: -130 });
        this.addChild(name);
        this.SetPos((index * 617) % WIDTH, (index * 331) % HEIGHT);
    }

    override get lookTag(): string {
        return this.look;
    }

    override OnUpdate(dt: number): void {
        super.OnUpdate(dt);
        const next = () => this.way.GetOnePt(this.x, this.y);
        const to = next() ?? (MapMgr.Ins.GetOneRunPath(this.way, this.x, this.y) ? next() : null);
        if (!to) return;
        const dx = to.x - this.x,
            dy = to.y - this.y,
            step = Math.min(1, (0.15 * dt) / Math.hypot(dx, dy));
        this.SetPos(this.x + dx * step, this.y + dy * step);
        const action = dy < 0 ? 'u_run' : 'd_run';
        if (action !== this.actionTag) this.SetAction(action, -1);
    }
}

/** 60 walkers with their names on a map that scrolls, and a window whose list of 1,000 rows is scrolled. */
export async function busyMap(): Promise<Times> {
    const world = WorldInfoMgr.Ins,
        { stage } = player;
    Config.MAP_RES_PATH ??= '';
    Config.COPY_MAP_POS ??= E_COPY_MAP_POS.center;
    const ground = [1, 2, 3, 4, 5, 6].map(tile => `demo_field_${tile}_jpg`),
        files = ['demo_field_tmx', ...ground, ...LOOKS.flatMap(look => [`${look}_json`, `${look}_png`, `${look}_moves_png`])];
    for (const file of files) void resources.load(file);
    await until(() => files.every(file => resources.isLoaded(file)));
    MapMgr.Ins.CreateMap('demo_field_tmx', 0, 0, WIDTH, HEIGHT);
    const walkers = Array.from({ length: WALKERS }, (_, i) => new Walker(LOOKS[i % LOOKS.length]!, i));
    for (const w of walkers) {
        w.Load();
        SceneMgr.Ins.MapLayer_BaseObj.addChild(w);
    }
    const window = new Component(),
        sheet = new Lists();
    Object.assign(window, { width: 640, height: 1000, x: 40, y: 140, skinName: 'FrameSkin' });
    Object.assign(sheet, { left: 40, right: 40, top: 90 });
    window.addChild(sheet);
    stage.addChild(window);
    // As windows of the game are.
    window.isRenderGroup = true;

    let time = 0;
    const ours = () => {
        time += 33;
        world.SetCameraPosC(WIDTH / 2 + Math.sin(time / 2000) * 500, HEIGHT / 2 + Math.cos(time / 3000) * 400);
        const { scroll, list } = sheet.parts;
        if (list) list.scrollV = (list.scrollV + SCROLL) % Math.max(1, list.contentHeight - scroll.height);
        frameLoop.step();
    };
    await until(() => !!sheet.parts.list && !resources.queue.running);
    for (let i = 0; i < 30; i++) ours();

    showAt(720);
    ours();
    const { plain, sprites } = plainCopy(stage._node);
    const times = race(
        ours,
        () => {
            time += 33;
            for (let i = 0; i < sprites.length; i++) sprites[i]!.x += Math.sin(time / 500 + i);
            renderer().render({ container: plain });
        },
        settle,
    );
    plain.destroy({ children: true });

    showAt(45);
    const run = async (frames: number) => {
        for (let i = 1; i <= frames; i++) {
            ours();
            if (i % 20 === 0) settle();
            if (i % 100 === 0) await new Promise(done => setTimeout(done, 0));
        }
        return heapUsed();
    };
    // Every row was seen once by then, and all that is kept of texts is there.
    const before = await run((120 * 1000) / SCROLL),
        half = await run(FRAMES / 2),
        end = await run(FRAMES / 2);
    const kilobytes = (bytes: number) => `${(bytes / 1024).toFixed(0)} KB`;
    stage.removeChild(window);
    for (const w of walkers) w.Release();
    SceneMgr.Ins.MapLayer_BaseObj.removeChildren();
    MapMgr.Ins.DestroyCurMap();
    return {
        ...times,
        note: `${FRAMES.toLocaleString('en')} frames more leave ${kilobytes(half - before)} in their first half, ${kilobytes(end - half)} in their second`,
    };
}
