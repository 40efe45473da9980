import assert from 'node:assert/strict';
import { test } from 'node:test';
import { frameLoop, Group, player, resources, runningTweens, setClock, Texture } from '#engine';
import { CacheDelete, CacheNew, EFFECT_POS, SeqAnimation, UIEffect } from '#core';
import { Config, UIFormation, UIImgEffect, UIMirrorModel, VQDBEffect, VQEffect, VQEffect2 } from '#game';

let now = 1;
setClock(() => now);
const frame = (ms = 33) => {
    now += ms;
    frameLoop.step();
};
const { stage } = player;

const set = { res: { s: { x: 0, y: 0, w: 10, h: 20 } }, clips: { d_show: { rate: 10, frames: [{ r: 's', x: 595, y: 590, n: 4 }] } } };
const data: Record<string, unknown> = {
    fire_json: set,
    fire_png: Texture.blank(32, 32),
    fire_ios14_json: set,
    fire_ios14_png: Texture.blank(32, 32),
    late_json: set,
    late_png: Texture.blank(32, 32),
    coin_png: Texture.blank(8, 8),
};
resources.setProcessor('test', { onLoadStart: async (_host, item) => data[item.name], onRemoveStart: () => {} });
resources.addConfig({ resources: Object.keys(data).map(name => ({ name, type: 'test', url: name })) });
const arrived = async (...keys: string[]) => {
    for (const key of keys) await resources.load(key);
    await new Promise(r => setImmediate(r));
};
await arrived('fire_json', 'fire_png', 'fire_ios14_json', 'fire_ios14_png');

/** Puts a component of a skin on the stage, as the skin writes it. */
function placed<T extends VQDBEffect | VQEffect2>(type: new () => T, values: Partial<T>): T {
    return stage.addChild(Object.assign(new type(), values));
}

test('an effect of a skin plays as often as asked and tells its end; shown again, it starts again', () => {
    const twice = placed(VQEffect, { effect: 'fire', effectTimes: 2 }),
        endless = placed(VQEffect, { effect: 'fire', effectTimes: 0 });
    let done = 0;
    twice.addEventListener(VQEffect.EFF_END_EVT, () => {
        done++;
    });
    const shown = () => [twice.numChildren, endless.numChildren, done];
    for (let i = 0; i < 7; i++) frame(100);
    assert.deepEqual(shown(), [1, 1, 0]);
    for (let i = 0; i < 20; i++) frame(100);
    assert.deepEqual(shown(), [0, 1, 1]);
    for (const it of [twice, endless]) {
        stage.removeChild(it);
        assert.equal(it.numChildren, 0);
        stage.addChild(it);
    }
    assert.deepEqual(shown(), [1, 1, 1]);
    for (const it of [twice, endless]) stage.removeChild(it);
});

test('an effect shows, though its animation was hidden when it had played elsewhere', () => {
    const part = stage.addChild(new Group());
    UIEffect.AddEffectFront(part, 'fire', EFFECT_POS.center, 1);
    for (let i = 0; i < 7; i++) frame(100);
    const [ani] = part.children;
    assert.equal(ani.visible, false);
    stage.removeChild(part);
    const effect = placed(VQEffect, { effect: 'fire' });
    assert.deepEqual([effect.children[0] === ani, ani.visible], [true, true]);
    stage.removeChild(effect);
});

test('where figures with bones are too slow, frames stand in for them', t => {
    t.mock.method(Config, 'needFallback2SeqAni', () => true);
    const effect = placed(VQDBEffect, { effect: 'fire' }),
        [ani] = effect.children;
    assert.deepEqual([ani instanceof SeqAnimation, ani.tag, (ani as SeqAnimation).isPlaying], [true, 'fire_ios14', true]);
    stage.removeChild(effect);
});

test('a component takes the size of its effect, before and after it is loaded', async () => {
    const effect = placed(VQEffect2, { effect: 'late', oX: 5 });
    effect.setAniOffset(null, 20, 2);
    assert.deepEqual([effect.children[0].x, effect.children[0].y, effect.children[0].scaleX], [5, 20, 2]);
    await arrived('late_json', 'late_png');
    assert.deepEqual([effect.width, effect.height], [10, 20]);
    stage.removeChild(effect);
});

test('formations pulse, pictures float, halves find their mirror image; all come to rest off the stage', async () => {
    const formation = CacheNew(UIFormation),
        picture = CacheNew(UIImgEffect),
        model = CacheNew(UIMirrorModel);
    const all = [formation, picture, model],
        tweens = runningTweens();
    for (const it of all) {
        it.Reset();
        stage.addChild(it);
    }
    assert.deepEqual(
        [
            formation.SetAction('fire', ''),
            picture.SetAction('coin_png'),
            picture.SetAction('coin_png'),
            model.SetAction('fire'),
            model.SetAction('fire'),
        ],
        [true, true, false, true, false],
    );
    await arrived('coin_png');
    frame(800);
    assert.deepEqual(
        [runningTweens() - tweens, Math.round(formation.children[0].scaleX * 10), picture.children[0].y < -9, model.tag],
        [2, 9, true, 'fire_$mirror$'],
    );
    assert.deepEqual(
        model.children.map(c => c.scaleX),
        [1, -1],
    );
    for (const it of all) {
        stage.removeChild(it);
        CacheDelete(it);
    }
    assert.equal(runningTweens(), tweens);
});
