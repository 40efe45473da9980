import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Bitmap, DisplayObjectContainer, Event, EventDispatcher, Rectangle, Stage, Texture, TouchDispatcher, TouchEvent } from '#engine';

test('a listener registered twice runs once, and one that removes others during a dispatch still lets them run', () => {
    const d = new EventDispatcher(),
        log: string[] = [];
    const b = () => log.push('b');
    const a = () => {
        log.push('a');
        d.removeEventListener('x', b);
        d.removeEventListener('x', a);
    };
    d.addEventListener('x', b);
    d.addEventListener('x', b);
    d.addEventListener('x', a, undefined, false, 1);
    d.dispatchEventWith('x');
    assert.deepEqual(log, ['a', 'b']);
    d.dispatchEventWith('x');
    assert.deepEqual(log, ['a', 'b']);
});

test('adding a child again or moving it on the same stage sends no stage events', () => {
    const stage = new Stage(),
        a = new DisplayObjectContainer(),
        b = new DisplayObjectContainer(),
        leaf = new Bitmap(),
        log: string[] = [];
    leaf.addEventListener(Event.ADDED_TO_STAGE, () => log.push('in'));
    leaf.addEventListener(Event.REMOVED_FROM_STAGE, () => log.push('out'));
    stage.addChild(a);
    stage.addChild(b);
    a.addChild(leaf);
    a.addChild(leaf);
    stage.addChild(a);
    assert.deepEqual(stage.children, [b, a]);
    b.addChild(leaf);
    assert.deepEqual(log, ['in']);
    stage.removeChild(b);
    assert.deepEqual(log, ['in', 'out']);
});

test('what is drawn in front stays there when others are added, and takes its place again', () => {
    const layer = new DisplayObjectContainer(),
        figure = layer.addChild(new DisplayObjectContainer()),
        name = figure.addChild(new Bitmap());
    layer.drawInFront(name, true);
    const front = name._node.parentRenderLayer;
    layer.addChild(new Bitmap());
    assert.ok(front);
    assert.equal(layer._node.children.at(-1), front);
    const speech = figure.addChild(new Bitmap());
    layer.drawInFront(speech, true, 1);
    assert.deepEqual(layer._node.children.slice(-2), [front, speech._node.parentRenderLayer]);
    layer.drawInFront(name, false);
    assert.equal(name._node.parentRenderLayer, null);
});

test('handlers may take objects out of a subtree that is being told it left the stage', () => {
    const stage = new Stage(),
        root = new DisplayObjectContainer(),
        one = new Bitmap(),
        two = new Bitmap(),
        log: string[] = [];
    root.addChild(one);
    root.addChild(two);
    one.addEventListener(Event.REMOVED_FROM_STAGE, () => {
        log.push('one');
        stage.addChild(two);
    });
    two.addEventListener(Event.REMOVED_FROM_STAGE, () => log.push('two'));
    stage.addChild(root);
    stage.removeChild(root);
    assert.deepEqual(log, ['one']);
    assert.equal(two.stage, stage);
});

test('scale, turn, anchor and scroll map points both ways', () => {
    const stage = new Stage(),
        box = new DisplayObjectContainer(),
        pic = new Bitmap(Texture.blank(10, 20));
    stage.addChild(box);
    box.addChild(pic);
    Object.assign(box, { x: 100, y: 50, scaleX: 2, rotation: 90, scrollRect: new Rectangle(5, 0, 50, 50) });
    Object.assign(pic, { x: 7, y: 3, width: 40, anchorOffsetX: 4 });
    assert.equal(pic.scaleX, 1);
    const p = pic.localToGlobal(6, 2);
    assert.deepEqual([Math.round(p.x), Math.round(p.y)], [95, 58]);
    const back = pic.globalToLocal(p.x, p.y);
    assert.deepEqual([Math.round(back.x), Math.round(back.y)], [6, 2]);
});

test('a picture does not keep the parts that were cut from it', () => {
    const sheet = Texture.blank(64, 64),
        { source } = sheet._pixi,
        listeners = source.listenerCount('resize');
    for (let i = 0; i < 3; i++) assert.equal(sheet.region(8, 8, 16, 20).region(2, 2, 4, 6)._pixi.frame.x, 10);
    assert.equal(source.listenerCount('resize'), listeners);
});

test('a short slip still taps what the finger began on, a long one releases outside', () => {
    const stage = new Stage(),
        log: string[] = [];
    const pic = (name: string, x: number) => {
        const b = new Bitmap(Texture.blank(20, 20));
        b.touchEnabled = true;
        b.x = x;
        for (const type of [TouchEvent.TAP, TouchEvent.RELEASE_OUTSIDE]) b.addEventListener(type, () => log.push(`${name} ${type}`));
        return stage.addChild(b);
    };
    pic('a', 0);
    pic('b', 20);
    const touch = new TouchDispatcher(stage);
    touch.begin(18, 5, 0);
    touch.end(22, 5, 0);
    touch.begin(5, 5, 0);
    touch.move(30, 5, 0);
    touch.end(30, 5, 0);
    assert.deepEqual(log, ['a touchTap', 'a touchReleaseOutside']);
});
