/*
 * Checks the packet writer and reader, the text conversion and the two 64-bit types against bytes
 * and values written out by hand. Packets are given as hexadecimal text, which one helper turns
 * into a reader and the other makes from written bytes. Each test builds its own buffers, so their
 * order does not matter.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { InBuffer, Int64, Long, OutBuffer, binayUtf8ToString, unicodeToUtf8 } from '#core';

const hex = (bytes: Uint8Array) => Buffer.from(bytes).toString('hex');
const reader = (text: string) => new InBuffer(Uint8Array.from(Buffer.from(text.replaceAll(' ', ''), 'hex')));

test('numbers lie on the wire least significant byte first and come back', () => {
    // Each row gives a push, the bytes it must leave, a pop and the value that pop must return.
    // The value can differ from the one pushed: 300 keeps its low byte, 300 - 256 = 44, and the
    // text '123' is read as hexadecimal, 0x123.
    const cases: [push: (w: OutBuffer) => boolean, bytes: string, pop: (r: InBuffer) => unknown, value: unknown][] = [
        [w => w.pushUint64(-1), 'ffffffffffffffff', r => r.popUint64(), -1],
        [w => w.pushInt64(2 ** 40 + 5), '0500000000010000', r => r.popInt64(), 2 ** 40 + 5],
        [w => w.pushInt64(-(2 ** 40)), '0000000000ffffff', r => r.popInt64(), -(2 ** 40)],
        [w => w.pushUint64('123'), '2301000000000000', r => r.popInt64(), 0x123],
        [w => w.pushInt64(undefined as never), '0000000000000000', r => r.popLong64().toNumber(), 0],
        [w => w.pushLong64(new Long(0xffffffff, 0xffffffff)), 'ffffffffffffffff', r => r.popLong64().toNumber(), 2 ** 64],
        [w => w.pushUint32(4294967295.9), 'ffffffff', r => r.popUint32(), 4294967295],
        [w => w.pushInt16(-2), 'feff', r => r.popInt16(), -2],
        [w => w.pushUint8(300), '2c', r => r.popUint8(), 44],
        [w => w.pushString('ab', 4), '61620000', r => r.popString(4), 'ab'],
        [w => w.pushString('abcdef', 4), '61626364', r => r.popString(4), 'abcd'],
    ];
    for (const [push, bytes, pop, value] of cases) {
        const w = new OutBuffer();
        assert.ok(push(w));
        assert.equal(hex(w.buffer), bytes);
        // Reads the bytes of the table, not the writer's output, so the same mistake in writer and
        // reader cannot cancel out.
        assert.equal(pop(reader(bytes)), value);
    }
});

test('a full buffer takes nothing, a short packet gives zeros', () => {
    const w = new OutBuffer();
    w.pushBuffer(null, 1020);
    // Of 1024 bytes 4 are left and 8 are needed, so the offset must stay at 1020.
    assert.equal(w.pushInt64(1), false);
    assert.equal(w.size, 1020);
    assert.ok(w.modifyInt16(40000, 0));
    // 40000 is 0x9c40, so its low byte 40 comes first.
    assert.equal(hex(w.buffer.subarray(0, 2)), '409c');

    const r = reader('01 02 03');
    // Four bytes are asked of three: both failed reads leave the offset at 0, and the next read
    // still finds the 01.
    assert.equal(r.popUint32(), 0);
    assert.equal(r.popString(4), '');
    assert.equal(r.popUint8(), 1);
    assert.equal(r.popUint16(), 0x302);
    // A one-byte text field is the exception: it moves the offset from 3 to 4, past the end, and
    // left must still be 0, not -1.
    assert.equal(r.popString(1), '');
    assert.equal(r.curOffset, 4);
    assert.equal(r.popInt8(), 0);
    assert.equal(r.left, 0);
});

test('texts: halves of a pair travel alone, broken bytes give some text', () => {
    // The first character is two UTF-16 halves, d83d and de00, and each becomes three bytes of its
    // own. The decoder must accept this form as well as the usual four bytes.
    assert.equal(hex(unicodeToUtf8('\u{1f600}a\u00e9\u516c')), 'eda0bdedb88061c3a9e585ac');
    const cases: [string, string][] = [
        ['eda0bdedb880', '\u{1f600}'],
        ['f09f9880', '\u{1f600}'],
        ['61006200', 'a'],
        ['e5', '\u5000'],
        ['80', '\u0080'],
        ['fc8080808081', '\u0001'],
        ['fb8181818181', '\u1041\u0081'],
    ];
    for (const [bytes, value] of cases) assert.equal(binayUtf8ToString(Buffer.from(bytes, 'hex')), value);
    // Three bytes a character make 300000 bytes, to show that length does not break the round
    // trip.
    const long = '\u516c'.repeat(100000);
    assert.equal(binayUtf8ToString(unicodeToUtf8(long)), long);
});

test('64-bit values between numbers, words and texts', () => {
    assert.equal(Long.fromNumber(4294967301).toHex(), '100000005');
    assert.equal(new Long(255, 0).toHex(), '0000000ff');
    assert.equal(new Int64(-1).toOctetString(), 'ffffffffffffffff');
    // The low word is 0 here, so negating must carry into the high word: ~1 + 1 = -1, and -1 *
    // 4294967296 gives the value back.
    assert.equal(new Int64(-4294967296).toNumber(), -4294967296);
    assert.equal(new Int64('0x1234567890').toNumber(), 0x1234567890);
    assert.equal(new Int64(1, 2).inspect(), '[Int64 value:4294967298 octets:00 00 00 01 00 00 00 02]');
    assert.equal(new Int64(2 ** 60).valueOf(), Infinity);
    assert.equal(new Int64().setValue(2 ** 65), false);
    // Differing sign bits turn the byte order round: -5 starts with ff and 3 with 00, so the
    // result is 0 - 255, below zero.
    assert.ok(new Int64(-5).compare(new Int64(3)) < 0 && new Int64(5).compare(new Int64(3)) > 0 && new Int64(7).equals(new Int64(0, 7)));
});
