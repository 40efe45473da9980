import assert from 'node:assert/strict';
import { test } from 'node:test';
import { ArrayCollection, BitmapFont, frameLoop, ItemRenderer, kitHooks, Label, setClock, Stage, Texture } from '#engine';
import { FrmIOSCZStr, IOSLabel, payWords, RingGroup, VQRichText, VQScrollLabel, VQTypeWriterMgr } from '#game';

let now = 1;
setClock(() => now);
const frame = (ms = 33) => {
    now += ms;
    frameLoop.step();
};

class Pearl extends ItemRenderer {
    constructor() {
        super();
        this.width = this.height = 20;
    }
}

function ring(count: number) {
    const stage = new Stage(),
        group = new RingGroup(),
        data = new ArrayCollection(Array.from({ length: count }, (_, i) => `item ${i}`));
    group.width = 200;
    group.height = 100;
    group.itemRenderer = Pearl;
    group.dataProvider = data;
    stage.addChild(group);
    frame();
    const look = (i: number) => {
        const r = group.getEleByItemIndex(i)!;
        return [r.x, r.y, r.scaleX, r.alpha].map(v => Math.round(v * 100) / 100);
    };
    const turn = (i: number) => {
        group.ActItem(i);
        for (let n = 0; n < 8; n++) frame();
        return [group.GetActIndex(), Math.round(group.moveAngle), group.GetActEl()!.itemIndex];
    };
    return { group, data, look, turn };
}

test('a ring shows its first item in front and turns the short way that the player sees', () => {
    const { group, look, turn } = ring(4);
    assert.deepEqual(
        [look(0), look(1), look(2), look(3)],
        [
            [100, 100, 1, 1],
            [200, 50, 1, 1],
            [100, 0, 0.8, 0.5],
            [0, 50, 1, 1],
        ],
    );
    assert.equal(group.GetActEl()!.itemIndex, 0);
    assert.deepEqual(turn(1), [1, -90, 1]);
    assert.deepEqual(turn(0), [0, 0, 0]);
    assert.deepEqual(
        [turn(3), turn(9)],
        [
            [3, 90, 3],
            [3, 90, 3],
        ],
    );
    assert.deepEqual([group.GetLEl(group.GetActEl()!)!.itemIndex, group.GetREl(group.GetActEl()!)!.itemIndex], [2, 0]);
    assert.deepEqual(turn(1)[2], 1);
});

test('a ring follows its data', () => {
    const { group, data } = ring(5);
    data.removeItemAt(2);
    frame();
    const items = () =>
        group.children
            .map(c => (c as Pearl).itemIndex)
            .sort()
            .map(i => group.getEleByItemIndex(i)!.data);
    assert.deepEqual(items(), ['item 0', 'item 1', 'item 3', 'item 4']);
    group.ActItem(1);
    data.source = ['a', 'b'];
    for (let n = 0; n < 8; n++) frame();
    assert.deepEqual([items(), group.GetActIndex(), group.moveAngle], [['a', 'b'], 0, 0]);
});

test('digits roll to the new number, which stands there even if the label leaves meanwhile', () => {
    const digits = Object.fromEntries([...'0123456789'].map((c, i) => [c, { x: i * 20, y: 0, w: 20, h: 33 }]));
    kitHooks.assets = { getAsset: (key, done) => done(new BitmapFont(Texture.blank(200, 33), { frames: digits }), key) };
    const stage = new Stage(),
        label = new VQScrollLabel();
    let ends = 0;
    label.addEventListener(VQScrollLabel.END, () => ends++);
    Object.assign(label, { font: 'n_fnt', text: '95' });
    stage.addChild(label);
    const shown = () =>
        label.children
            .map(c => [...'0123456789'].findIndex(d => label.GetFontTxt(d) === (c as unknown as { texture: Texture }).texture))
            .join('');
    assert.deepEqual([label.ChgToValue('x'), label.ChgToValue('-3'), label.text], [false, false, '95']);
    assert.equal(label.ChgToValue('120'), true);
    assert.deepEqual([shown(), label.text, label.width], ['095', '120', 60]);
    frame();
    assert.ok(label.children.every(c => c.y < 0));
    for (let n = 0; n < 40; n++) frame();
    assert.deepEqual([shown(), ends], ['120', 1]);
    label.ChgToValue('95');
    frame();
    stage.removeChild(label);
    assert.deepEqual([shown(), label.text], ['095', '095']);
    kitHooks.assets = null;
});

test('texts are written letter by letter, codes of pictures as a whole', () => {
    const writer = VQTypeWriterMgr.Ins,
        label = new Label(),
        ends: string[] = [];
    const seen = (ticks: number) =>
        Array.from({ length: ticks }, () => {
            writer.OnUpdate(50);
            return label.text;
        });
    writer.Register(label, '你好', 100, (_, text) => ends.push(text));
    assert.deepEqual([seen(4), ends], [['', '你', '你', '你好'], []]);
    assert.deepEqual([seen(1), ends], [['你好'], ['你好']]);
    writer.Register(label, 'abc', 50, (_, text) => ends.push(text));
    seen(2);
    writer.Register(label, 'xyz');
    assert.deepEqual([label.text, seen(2), ends], ['', ['xyz', 'xyz'], ['你好']]);
    assert.deepEqual(
        [VQRichText.split('x#12#y'), VQRichText.split('x#ab#y'), VQRichText.split('##3#')],
        [
            ['x', '#12#', 'y'],
            ['x', '#', 'a', 'b', '#y'],
            ['#', '#3#'],
        ],
    );
});

test('words about recharging are replaced where a store asks for it', () => {
    const label = new IOSLabel();
    Object.assign(payWords, { IOS_CZ_REG: /儲值|充值/g, mapCZTxt: { 儲值: '獲取' } });
    label.text = '前往儲值';
    assert.deepEqual([label.text, FrmIOSCZStr('充值與儲值')], ['前往儲值', '充值與獲取']);
    payWords.NOT_SHOW_CZ = true;
    label.text = '前往儲值 ';
    assert.equal(label.text, '前往獲取 ');
    Object.assign(payWords, { NOT_SHOW_CZ: false, IOS_CZ_REG: null, mapCZTxt: {} });
});
