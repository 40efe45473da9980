import assert from 'node:assert/strict';
import { afterEach, test } from 'node:test';
import {
    InBuffer,
    Message,
    MsgMgr,
    MsgRecord,
    NetMgr,
    OutBuffer,
    WsCallback,
    i32,
    i64,
    many,
    payments,
    processReply,
    rec,
    reply,
    requests,
    row,
    str,
    text,
    u16,
    u32,
    u8,
    unicodeToUtf8,
    withoutHiddenMarks,
} from '#core';

const hex = (bytes: Uint8Array) => Buffer.from(bytes).toString('hex');
const send = NetMgr.SendMsgToServer;
afterEach(() => {
    NetMgr.SendMsgToServer = send;
});

/** Bytes of a message as the socket gets them. */
function sent(message: Message): string {
    let bytes = '';
    NetMgr.SendMsgToServer = (out: OutBuffer) => {
        bytes = hex(out.buffer);
        return true;
    };
    message.send(false);
    return bytes;
}

class Item extends MsgRecord({ idItemType: u32, unItemAmount: i32 }) {
    get isMany(): boolean {
        return this.unItemAmount > 1;
    }
}

test('a request is its header, sub-op and fields', () => {
    const ask = requests(4016);
    const ping = ask(14, u32);
    assert.equal(sent(ping(7)), '0900b00f0e07000000');
    const buy = ask<[shop: number, goods: number]>(1, u8, u32).from((goods: number, shop: number = 255) =>
        goods ? [shop, goods] : undefined,
    );
    assert.equal(sent(buy(2)!), '0a00b00f01ff02000000');
    assert.equal(buy(0), undefined);
    assert.equal(
        sent(ask(2, text(u8), row(2, i64), many(u16, rec(Item)))('é', [1], [Item.of({ idItemType: 3 })])),
        '2200b00f02' + '02c3a9' + '01'.padEnd(32, '0') + '0100' + '0300000000000000',
    );
});

test('a list that has no room in its packet or its number is announced as long as it is', () => {
    const ask = requests(1),
        countOf = (message: Message, width: number) => [parseInt(sent(message).slice(10, 10 + 2 * width), 16), sent(message).length / 2];
    assert.deepEqual(countOf(ask(2, many(u8, i32))(Array(255).fill(7)), 1), [254, 1022]);
    assert.deepEqual(countOf(ask(2, many(u8, u8))(Array(300).fill(7)), 1), [255, 261]);
    assert.deepEqual(countOf(ask(2, many(u8, rec(Item)))(Array(200).fill(Item.of({}))), 1), [127, 1022]);
});

test('a reply reads its fields; an unknown, short or lying packet does no harm', () => {
    const seen: unknown[] = [];
    const replies = { reply3: reply([u8, many(u32, rec(Item)), str(2)], (...values) => seen.push(values)) };
    const give = (bytes: string) => processReply(replies, new InBuffer(Buffer.from(bytes, 'hex')));
    give('0305' + '01000000' + '0700000002000000' + '6869');
    give('0305' + 'ffffffff' + '07000000');
    give('04');
    assert.deepEqual(seen, [
        [5, [Item.of({ idItemType: 7, unItemAmount: 2 })], 'hi'],
        [5, [Item.of({ idItemType: 7 })], ''],
    ]);
    assert.ok((seen[0] as [number, Item[]])[1][0].isMany);
});

test('a name is one line, and nothing turns it round', () => {
    const w = new OutBuffer(100),
        typed = '\u202e月\r\n系統';
    for (const field of [str(11), text(u8), text(u16)]) field.write(w, typed);
    const r = new InBuffer(w.buffer);
    assert.deepEqual([str(11).read(r), text(u8).read(r), text(u16).read(r)], ['月 系統', '月 系統', '月\r\n系統']);
    assert.equal(str(14).read(new InBuffer(unicodeToUtf8(typed))), '月 系統');
    const joined = '👩🏽\u200d⚕\ufe0f1\ufe0f\u20e3ශ්\u200dරීمی\u200cخواهم';
    assert.equal(withoutHiddenMarks(`系\u200b\ufe0f\u200d統1\u200d${joined}`), `系統1${joined}`);
});

test('without a socket the hook still gets the message, uncounted', () => {
    const seen: boolean[][] = [];
    Message.cbMsgSendSuc = (_m, ...switches) => seen.push(switches);
    const message = requests(1)(2)();
    assert.equal(message.sendReliably(), false);
    NetMgr.SendMsgToServer = () => true;
    assert.equal(message.resend(), true);
    assert.deepEqual(seen, [
        [true, false, true],
        [true, true, true],
    ]);
    assert.equal(new Message(0).send(), false);

    // What the game asks for by itself must survive a lost connection; a payment is the player's to repeat.
    seen.length = 0;
    Message.query(() => [requests(1)(2)(), payments(1)(3)()].map(it => it.send()));
    requests(1)(2)().send();
    assert.deepEqual(
        seen.map(([, , isKept]) => isKept),
        [true, false, false],
    );
    Message.cbMsgSendSuc = () => {};
});

test('a frame is split into its packets', () => {
    const packet = (size: number) => Uint8Array.from({ length: size }, (_, i) => (i ? 0 : size));
    const cases: [frame: number[], sizes: number[]][] = [
        [
            [...packet(10), ...packet(6)],
            [10, 6],
        ],
        [[...packet(6), 0, 0, ...packet(6)], [6]],
        [[...packet(6), 9], [6]],
        [[...packet(6), 9, 0, 1], [6]],
        [[5], []],
    ];
    for (const [frame, sizes] of cases) {
        const got: number[] = [];
        new WsCallback((r, length) => {
            got.push(length);
            assert.equal(r.popUint16(), length);
        }).onWsMessage({ data: Uint8Array.from(frame).buffer });
        assert.deepEqual(got, sizes);
    }
    let count = 0;
    MsgMgr.PreProcessMsg = () => {
        count++;
    };
    new WsCallback(MsgMgr.PreProcessMsg).processMsg(
        Uint8Array.from({ length: 2050 }, (_, i) => (i % 2 ? 0 : 2)),
        2050,
    );
    assert.equal(count, 1024);
});
