import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Event, frameLoop, getClass, player, resources, setClock, Texture } from '#engine';
import {
    AnimationFactory,
    CacheDelete,
    CacheNew,
    DataAsyncMgr,
    DBAnimation,
    MapObject,
    RhythmMgr,
    SceneMgr,
    SeqAnimation,
    SeqAniSet2,
    VQAnimation,
} from '#core';

let now = 1;
setClock(() => now);
const frame = (ms = 33) => {
    now += ms;
    frameLoop.step();
};

const clip = (rate: number, count: number, r = 's') => ({ rate, frames: [{ r, x: 550, y: 500, n: count }] });
const set = { res: { s: { x: 0, y: 0, w: 10, h: 20 } }, clips: { d_stand: clip(24, 10), d_run: clip(10, 4), bad: clip(10, 1, 'none') } };
const figure = { bones: [{ n: 'root' }], slots: [{ n: 'a', b: 0, d: ['a'] }], anims: { d_run: { f: 10 }, d_show: { f: 30 } } };
const skeleton = { rate: 30, armatures: { armatureName: figure } };
const data: Record<string, unknown> = {
    hero_json: set,
    hero_png: Texture.blank(32, 32),
    wenhao_json: set,
    wenhao_png: Texture.blank(32, 32),
    late_json: set,
    late_png: Texture.blank(32, 32),
    db_tex_json: { frames: { a: { x: 0, y: 0, w: 8, h: 8 } } },
    db_tex_png: Texture.blank(8, 8),
    db_ske_dbbin: new TextEncoder().encode(JSON.stringify(skeleton)),
};
resources.setProcessor('test', { onLoadStart: async (_host, item) => data[item.name], onRemoveStart: () => {} });
resources.addConfig({ resources: [...Object.keys(data), 'gone_json', 'gone_png'].map(name => ({ name, type: 'test', url: name })) });

const { stage } = player;
RhythmMgr.Ins.Init(stage);
SceneMgr.Ins.Init(stage);
const arrived = async (...keys: string[]) => {
    for (const key of keys) await resources.load(key);
    await new Promise(r => setImmediate(r));
};

test('while the files load the placeholder plays; then the animation goes on where it would be', async () => {
    await arrived('wenhao_json', 'wenhao_png');
    const ani = stage.addChild(new SeqAnimation());
    let ends = 0;
    ani.addEventListener('complete', () => ends++);
    for (const [times, expected] of [
        [2, [10, false]],
        [10, [3, true]],
        [-1, [1, true]],
    ] as const) {
        ani.Reset();
        ani.SetMovieClipData(null);
        assert.equal(ani.SetAction('late', 'd_stand', 'wenhao'), true);
        assert.deepEqual([ani.currentFrame, ani.IsWaitingForRes()], [1, true]);
        ani.gotoAndPlay(1, times);
        now += 1100;
        await arrived('late_json', 'late_png');
        assert.deepEqual([ani.currentFrame, ani.isSeqPlaying, ani.IsWaitingForRes()], [...expected, false]);
        AnimationFactory.Ins.GetAniKey('late', 'd_stand').clips!.clear();
        resources.destroy('late_json');
    }
    assert.equal(ends, 1, 'The end of what was over before its files came');
    ani.SetFrameRateSTD(1.15);
    assert.equal(ani.frameRate, 27);
    ani.SetAction('wenhao', 'd_run');
    assert.equal(ani.frameRate, 11.5);
    ani.scaleX = -1;
    ani.SetScale(2);
    assert.deepEqual([ani.scaleX, ani.scaleY], [-2, 2]);
    ani.Release();
});

test('a figure in whose place another shows loads before effects', t => {
    const priorities: number[] = [];
    t.mock.method(DataAsyncMgr.Ins, 'GetRes', (_key: string, _listener: unknown, priority: number) => void priorities.push(priority));
    new SeqAnimation().SetAction('gone', 'd_stand', 'wenhao');
    new SeqAnimation().SetAction('gone', 'd_stand');
    const [figure, , effect] = priorities;
    assert.equal(priorities.length, 4);
    assert.ok(figure > effect, String(priorities));
});

test('one set of files serves every action; what nobody has drawn holds nobody up', async () => {
    await arrived('hero_json', 'hero_png');
    const ani = stage.addChild(new VQAnimation());
    // The first request without an action makes the entry that stands for all actions.
    const shown = (name: string, action: string, fallback?: string) => {
        const known = ani.SetAction(name, action, fallback);
        ani.gotoAndPlay(1, 1);
        return [known, ani.frameRate, ani.isSeqPlaying];
    };
    assert.deepEqual(
        [shown('hero', ''), shown('hero', 'd_run'), shown('hero', 'd_stand')],
        [
            [true, 24, true],
            [true, 10, true],
            [true, 24, true],
        ],
    );
    assert.deepEqual(
        [shown('nobody', 'd_run'), shown('nobody', 'd_run', 'wenhao'), shown('hero', 'fly'), shown('hero', 'bad'), shown('', '')],
        [
            [false, 0, false],
            [true, 10, true],
            [true, 0, false],
            [false, 0, false],
            [false, 0, false],
        ],
    );
    ani.Release();
});

test('who waits for the end of an animation is told when either of its files is missing', () => {
    for (const [missing, other] of [
        ['gone_json', 'gone_png'],
        ['gone_png', 'gone_json'],
    ]) {
        const ani = new SeqAnimation();
        let ends = 0;
        ani.addEventListener(Event.COMPLETE, () => ends++);
        ani.SetAction('gone', '');
        ani.gotoAndPlay(1, 1);
        ani.OnRCLoadedAsync(null, missing);
        ani.OnRCLoadedAsync({}, other);
        assert.deepEqual([ends, ani.isSeqPlaying], [1, false], missing);
    }
});

test('an object tells each new frame, the return to the start and the end of its action', () => {
    class Hero extends MapObject {
        log: string[] = [];
        override get lookTag() {
            return 'hero';
        }
        override OnActionKFUpd() {
            this.log.push(String(this.curAction.currentFrame));
        }
        override OnActionChg(wrapped: boolean) {
            super.OnActionChg(wrapped);
            this.log.push(wrapped ? 'again' : 'begin');
        }
        override OnActionEnd() {
            super.OnActionEnd();
            this.log.push('end');
        }
    }
    const hero = CacheNew(Hero),
        log = () => hero.log.splice(0).join(' ');
    hero.SetPos(100, 100);
    hero.Load();
    SceneMgr.Ins.MapLayer_GroundObj.addChild(hero);
    frame();
    assert.equal(hero.SetAction('fly', 1), false);
    assert.equal(hero.SetAction('d_run', 2), true);
    log();
    for (let i = 0; i < 12; i++) frame(100);
    assert.deepEqual([log(), hero.ActionTag], ['2 3 4 again 1 2 3 4 end', '']);

    hero.SetAction('d_run', -1);
    frame(100);
    frame(100);
    hero.SetAction('d_run', 1);
    assert.deepEqual([hero.curAction.currentFrame, hero.actionTimes], [3, -1]);
    hero.FadeOut();
    frame(600);
    assert.ok(!hero.parent && CacheNew(Hero) === hero);
});

test('a figure with bones plays like one drawn in frames, and the wrapper tells its end', async () => {
    AnimationFactory.Ins.GetAniKey('db', '', true);
    const ani = stage.addChild(new VQAnimation());
    let done = 0;
    ani.addEventListener(Event.COMPLETE, () => {
        done++;
    });
    ani.SetFrameRateSTD(1.15);
    assert.deepEqual([ani.SetAction('db', 'd_run'), ani.getAniType()], [true, 1]);
    ani.SetFrameRateSTD(1);
    ani.gotoAndPlay(1, 3);
    now += 1100;
    await arrived('db_tex_json', 'db_tex_png', 'db_ske_dbbin');
    // 28 frames have passed: two plays and eight frames.
    assert.deepEqual([Math.round(ani.currentFrame), ani.isSeqPlaying], [9, true]);
    frame(40);
    assert.deepEqual([ani.isSeqPlaying, done], [false, 1]);
    const other = stage.addChild(new DBAnimation());
    other.SetAction('db', '');
    assert.equal(other.getActionTag(), 'd_show');
    other.gotoAndPlay(1, -5);
    assert.deepEqual([other.playTimes, other.isSeqPlaying], [-1, true]);
    // Back to frames: the figure goes to its pool.
    const [figure] = ani.children;
    ani.SetAction('hero', 'd_run');
    assert.deepEqual(
        [ani.getAniType(), CacheNew(DBAnimation) === figure, getClass('vq.core.DBAnimation') === DBAnimation],
        [2, true, true],
    );
    for (const it of [ani, other]) it.Release();
});

test('a pair shows once both halves are there', async () => {
    const pair = stage.addChild(CacheNew(SeqAniSet2)),
        visible = () => pair.children.map(c => c.visible).join();
    pair.Reset();
    pair.SetABAction('hero', 'late', 'd_run');
    pair.gotoAndPlay(2, -1);
    assert.equal(visible(), 'false,false');
    await arrived('late_json', 'late_png');
    assert.deepEqual([visible(), pair.currentFrame], ['true,true', 2]);
    // Both from one sheet.
    AnimationFactory.Ins.GetAniKey('late', 'd_run').clips!.clear();
    resources.destroy('late_json');
    pair.SetABAction('late', 'late', 'd_run');
    await arrived('late_json');
    assert.equal(visible(), 'true,true');
    pair.SetABAction('hero', '', 'd_stand');
    assert.equal(visible(), 'false,true');
    pair.SetABAction('hero', 'nobody', 'd_stand');
    await arrived('hero_json');
    assert.equal(visible(), 'false,false');
    stage.removeChild(pair);
    CacheDelete(pair);
});
