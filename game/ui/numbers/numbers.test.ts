import assert from 'node:assert/strict';
import { test } from 'node:test';
import { BitmapFont, kitHooks, RenderTexture, type DisplayObject } from '#engine';
import { WorldInfoMgr } from '#core';
import { DIGITAL, DigitalShowManager, type DigitalShow, UIAttrFlyMgr, VQConfig } from '#game';
import { run, stage } from '../../../tools/dev/testStage';

test('a number waits for its font, rises, fades and goes', () => {
    const asked: [string, () => void][] = [];
    kitHooks.assets = {
        getAsset: (key, done, context) => asked.push([key, () => done.call(context, new BitmapFont(new RenderTexture(), {}), key)]),
    };
    const mgr = DigitalShowManager.Ins,
        { disapperbloodrestore: fade } = VQConfig.DigitalVar;
    mgr.Load();
    mgr.AddUIDgShow(stage, '+5', 10, 500);
    mgr.AddUIDgShow(stage, '', 10, 500);
    mgr.AddDigitalShow('7', 0, 0, DIGITAL.crit);
    assert.deepEqual(
        asked.map(a => a[0]),
        ['blood_fnt', 'crit_fnt'],
    );
    const number = stage.children.at(-1) as DisplayObject;
    run(2000);
    assert.deepEqual([number.y, number.alpha], [500, 1]);
    asked[0][1]();
    run(fade.delayTime + fade.keepTime - 33);
    assert.ok(number.y < 450 && number.alpha < 0.2 && number.parent === stage);
    run(40);
    assert.equal(number.parent, null);
});

test('a number of a fight keeps off the edge, also when its font is there already', () => {
    kitHooks.assets = { getAsset: (key, done, context) => done.call(context, new BitmapFont(new RenderTexture(), {}), key) };
    const mgr = DigitalShowManager.Ins,
        screenX = () => WorldInfoMgr.Ins.WorldToScr_X((mgr.children.at(-1) as DisplayObject).x);
    mgr.AddDigitalShow('7', WorldInfoMgr.Ins.ScrToWorld_X(5), 0, DIGITAL.crit);
    assert.equal(screenX(), 70);
});

test('gains of quick steps add up to one number', () => {
    const before = stage.numChildren;
    for (let n = 0; n < 3; n++) DigitalShowManager.Ins.AddUIDgShow(stage, '+10');
    const numbers = stage.children.slice(before) as DigitalShow[];
    assert.deepEqual(
        numbers.map(it => it.wanted),
        ['+30'],
    );
    for (const it of numbers) DigitalShowManager.Ins.RemoveDigitalShow(it);
});

test('attribute texts stand in a column that never holds more than nine', () => {
    const mgr = UIAttrFlyMgr.Ins;
    mgr.resetOrgPos(300, 600);
    for (let i = 1; i <= 11; i++) mgr.addAttr(1, i);
    let most = 0;
    for (let i = 0; i < 60; i++) {
        run(20);
        most = Math.max(most, mgr.children.filter(c => c.x === 300).length);
    }
    assert.equal(most, 9);
    run(6000);
    assert.equal(mgr.numChildren, 0);
});
