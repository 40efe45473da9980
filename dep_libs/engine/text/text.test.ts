import assert from 'node:assert/strict';
import { test } from 'node:test';
import { TextField, type TextRun } from '#engine';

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
