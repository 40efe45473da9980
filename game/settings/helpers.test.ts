import assert from 'node:assert/strict';
import { test } from 'node:test';
import {
    ArrSafeSort,
    binarySearch,
    BitSet,
    BitTest,
    BitTest64,
    BitTestArr,
    ConcatObj,
    GetNumberFlagOpenDate,
    GetPercent,
    GetStrLen,
    GetUtf8StrLen,
    NumToCh,
    NumToChNum,
    ReduceArr,
    SubObj,
    VQComStr,
} from '#game';
import { TEXT } from '#texts';

test('bits of numbers up to 64 bits, and of word lists', () => {
    const n = 2 ** 32 + 1;
    assert.deepEqual(
        [BitTest(n, 32), BitTest(n, 1), BitTest(n, 0), BitSet(0, 31, true), BitSet(7, 1, false)],
        [true, false, true, -2147483648, 5],
    );
    assert.deepEqual(
        [BitTest64(-1, 63), BitTest64(-(2 ** 32), 31), BitTestArr([1], 40), BitTestArr([0, 256], 40)],
        [true, false, false, true],
    );
});

test('a weekday flag names its days from the right', () => {
    assert.deepEqual(
        [1, 2, 3, 4, 5, 6, 0].map(day => GetNumberFlagOpenDate(11110, day)),
        [-1, 1, 1, 1, 0, -1, -1],
    );
    assert.equal(GetNumberFlagOpenDate(1000000, 0), 0);
});

test('numerals', () => {
    const t = VQComStr.Ins.dicData;
    [...'零一二三四五六七八九十百'].forEach((word, i) => {
        t[TEXT.digitZero + i] = word;
        t[31000000 + i] = word;
    });
    assert.deepEqual(
        [0, 10, 15, 20, 105, 110, 111, 300, -1].map(n => NumToChNum(n)),
        ['零', '十', '十五', '二十', '一百零五', '一百一十', '一百一十一', '三百', ''],
    );
    assert.deepEqual([0, 7, 10, 12, 35].map(NumToCh), ['', '七', '十', '十二', '三十五']);
    assert.equal(NumToChNum(15, true), '十\n五');
});

test('texts are measured as the limits and the wire count them', () => {
    assert.deepEqual([GetStrLen('abc'), GetStrLen('漢字a'), GetStrLen('😀'), GetStrLen(null)], [3, 5, 4, 0]);
    assert.deepEqual([GetUtf8StrLen('aé漢'), GetUtf8StrLen('😀')], [6, 6]);
});

test('percentages are cut, attributes add up with their rates', () => {
    assert.deepEqual(
        [12.5, 7, 1.23456, 0.29 * 100].map(n => GetPercent(n)),
        ['12.50%', '7.00%', '1.23%', '29.00%'],
    );
    assert.deepEqual(ConcatObj({ 1: 2, 2: '2.5%', 3: 4 }, { 1: 5, 2: '1.2%' }), { 1: 7, 2: '3.7%', 3: 4 });
    assert.deepEqual(SubObj({ 1: 5, 2: '2.5%', 3: 4 }, { 1: 2, 2: '1.2%' }), { 1: 3, 2: '1.3%', 3: 4 });
});

test('lists are sorted by an answer of exactly 1, searched and cleaned', () => {
    const list = [3, 1, 2];
    ArrSafeSort(list, (a, b) => (a > b ? 2 : 0));
    assert.deepEqual(list, [3, 1, 2]);
    ArrSafeSort(list, (a, b) => (a > b ? 1 : 0));
    assert.deepEqual([list, binarySearch(list, n => n - 3), binarySearch(list, n => n - 9)], [[1, 2, 3], 2, -1]);
    assert.deepEqual(ReduceArr([0, null, '', 'a', NaN, false]), [0, 'a']);
});
