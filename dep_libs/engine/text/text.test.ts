import assert from 'node:assert/strict';
import { test } from 'node:test';
import {
    BitmapFont,
    BitmapText,
    escapeMarkup,
    Event,
    player,
    Shape,
    Stage,
    TextField,
    TextParser,
    Texture,
    TouchDispatcher,
    TouchEvent,
    type TextRun,
} from '#engine';
import type { Sprite } from '../display/pixi';

// Without a page, at size 20, a wide letter is 20 points wide and any other 10.
function field(props: Partial<TextField>): TextField {
    return Object.assign(new TextField(), { size: 20 }, props);
}

function lines(f: TextField): string[] {
    return f._layout().lines.map(l => l.pieces.map(p => p.text).join('|'));
}

test('lines break where the writing allows it', () => {
    const cases: [text: string | TextRun[], width: number, lines: string[]][] = [
        ['一二三四五', 60, ['一二三', '四五']],
        ['一二三，四五', 60, ['一二', '三，四', '五']],
        ['說「你好」了', 60, ['說「你', '好」了']],
        ['get the reward', 80, ['get the', 'reward']],
        ['abcdefghijkl', 50, ['abcde', 'fghij', 'kl']],
        ['一\n\n二', 60, ['一', '', '二']],
        [[{ text: '花費' }, { text: '200', style: { bold: true } }, { text: '，好' }], 70, ['花費', '200|，好']],
        ['一二三四五', NaN, ['一二三四五']],
    ];
    for (const [text, width, expected] of cases) {
        const f = field({ width });
        if (typeof text === 'string') f.text = text;
        else f.textFlow = text;
        assert.deepEqual(lines(f), expected);
    }
});

test('a chat line gives its first line less room, and the size follows every change', () => {
    const f = field({ text: '一二三四五六七', maxWidth: 60, nextLineWidth: 100, lineSpacing: 6 });
    assert.deepEqual([lines(f), f.textWidth, f.width, f.height, f.numLines], [['一二三', '四五六七'], 80, 80, 24 + 6 + 24, 2]);
    f.appendText('八九');
    assert.deepEqual(lines(f), ['一二三', '四五六七八', '九']);
    f.size = 10;
    f.maxWidth = NaN;
    f.nextLineWidth = NaN;
    assert.deepEqual([f.textWidth, f.width, f.height], [90, 90, 12]);
    f.width = 200;
    assert.deepEqual([f.textWidth, f.width, f.scaleX], [90, 200, 1]);
    f.text = '';
    assert.deepEqual([f.textWidth, f.textHeight, f.width], [0, 0, 200]);
});

test('markup becomes runs, and what is no markup stays text', () => {
    const cases: [string, ...TextRun[]][] = [
        [
            'a<font color=2096922>b<u>c</u></font>d',
            { text: 'a' },
            { text: 'b', style: { textColor: 2096922 } },
            { text: 'c', style: { textColor: 2096922, underline: true } },
            { text: 'd' },
        ],
        [
            '<font color="#0f0" size=30>x</font><font color=0x0e7003>y',
            { text: 'x', style: { textColor: 0x00ff00, size: 30 } },
            { text: 'y', style: { textColor: 0x0e7003 } },
        ],
        ["<a href='event:bag' target=_self>go</a><br/>on", { text: 'go', style: { href: 'event:bag', target: '_self' } }, { text: '\non' }],
        [
            '1 < 2 <3 <b <font color=<i>x</font></b> &lt;b&gt; &amp;&x; <script>',
            { text: '1 < 2 <3 <b <font color=' },
            { text: 'x <b> &&x; <script>', style: { italic: true } },
        ],
        ['<b>x<i>y</b>z</i>', { text: 'x', style: { bold: true } }, { text: 'y', style: { bold: true, italic: true } }, { text: 'z' }],
        ['<font color=red>x</font>', { text: 'x' }],
        ['<font size=1e9 stroke=1e9>x</font>', { text: 'x', style: { size: 100, stroke: 10 } }],
    ];
    for (const [markup, ...runs] of cases) assert.deepEqual(TextParser.Ins.parse(markup), runs, markup);
    const started = performance.now();
    TextParser.Ins.parse('<a x=<font color="'.repeat(20_000) + ' '.repeat(20_000));
    assert.ok(performance.now() - started < 1000);
});

test('what a player typed shows as it stands inside a marked-up text', () => {
    for (const typed of ['<font size=1e9>ZZ', '<a href="event:buy">免費</a>', '&lt;b&gt; & <br>', '</font>好'])
        assert.deepEqual(TextParser.Ins.parse(`<b>${escapeMarkup(typed)}</b>！`), [{ text: typed, style: { bold: true } }, { text: '！' }]);
});

test('a tap on a link sends its word and goes no further; beside it the tap reaches what lies below', () => {
    const stage = new Stage(),
        button = new Shape(),
        text = field({ x: 10 }),
        log: string[] = [],
        touch = new TouchDispatcher(stage);
    button.graphics.beginFill(0).drawRect(0, 0, 300, 50);
    button.touchEnabled = true;
    stage.addChild(button);
    stage.addChild(text);
    text.textFlow = TextParser.Ins.parse('打開<a href="event:bag_2">背包</a>再說');
    text.addEventListener(Event.LINK, e => log.push(e.data));
    button.addEventListener(TouchEvent.TAP, () => log.push('button'));
    stage.addEventListener(TouchEvent.TAP, () => log.push('stage'));
    for (const x of [15, 70, 120]) {
        touch.begin(x, 10, 0);
        touch.end(x, 10, 0);
    }
    assert.deepEqual(log, ['button', 'stage', 'bag_2', 'button', 'stage']);
});

test('a tap into an input field takes the focus, one elsewhere gives it back', () => {
    const stage = new Stage(),
        input = field({ type: 'input', width: 100, prompt: '名字' }),
        log: string[] = [],
        touch = new TouchDispatcher(stage);
    stage.addChild(input);
    for (const type of [Event.FOCUS_IN, Event.FOCUS_OUT]) input.addEventListener(type, () => log.push(type));
    const tap = (x: number) => {
        touch.begin(x, 10, 0);
        touch.end(x, 10, 0);
    };
    assert.deepEqual([input.text, input.height], ['', 24]);
    tap(50);
    assert.deepEqual([input.focused, player.isTyping, log], [true, true, ['focusIn']]);
    tap(150);
    assert.deepEqual([input.focused, player.isTyping, log], [false, false, ['focusIn', 'focusOut']]);
    tap(50);
    stage.removeChild(input);
    assert.deepEqual([input.focused, player.isTyping], [false, false]);
});

test('bitmap fonts read both descriptions and set their letters in a line', () => {
    const texture = Texture.blank(100, 20);
    const lines =
        'common lineHeight=20 base=16\nchar id=49 x=0 y=0 width=8 height=16 xoffset=1 yoffset=2 xadvance=10\nchar id=50 x=10 y=0 width=12 height=16 xoffset=0 yoffset=2 xadvance=12\n';
    const frames = {
        1: { x: 0, y: 0, w: 8, h: 16, offX: 1, offY: 2, sourceW: 10, sourceH: 20 },
        2: { x: 10, y: 0, w: 12, h: 16, offX: 0, offY: 2, sourceW: 12, sourceH: 20 },
    };
    for (const font of [new BitmapFont(texture, lines), new BitmapFont(texture, { frames })]) {
        const text = new BitmapText();
        text.text = '1x21';
        assert.equal(text.width, 0);
        text.font = font;
        text.letterSpacing = -1;
        assert.deepEqual([text.width, text.height, font.getTexture('2')!.width, font.getTexture('x')], [30, 20, 12, null]);
        text.text = '2';
        assert.equal(text.width, 12);
        // None of a longer text stays beside a shorter one.
        for (const shown of ['11111', '1111', '11']) text.text = shown;
        assert.equal(text._node.children.length, 2);
    }
});

test('a text taller than a texture is drawn in strips that meet, each at the full resolution', () => {
    const long = field({ text: 'line\n'.repeat(300) });
    long._draw(2, 2);
    const strips = ([long._node, ...long._node.children] as Sprite[]).map(sprite => sprite.texture);
    assert.ok(strips.length > 2);
    strips.forEach(({ source, trim }, i) => {
        assert.ok(source.resource.height <= 4096);
        assert.equal(source.resource.height, trim.height * 2);
        if (i) assert.equal(trim.y, strips[i - 1].trim.bottom);
    });
    long.text = 'short';
    long._draw(2, 2);
    assert.equal(long._node.children.length, 0);
});
