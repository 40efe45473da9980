import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Long, Message, NetMgr, type OutBuffer } from '#core';
import * as game from '#game';
import * as late from '#late';
import { TALK } from '#game';

const { MsgCSThread, MsgCard2, MsgDBThread2, MsgH5, MsgRMBThread, MsgShop, MsgVX4, MsgVXBranch } = game;
const { MsgChat, MsgMail, MsgTalk } = late;

/** Body of a request after its sub-op, in hexadecimal. */
function body(message: Message | undefined): string {
    let sent = '';
    NetMgr.SendMsgToServer = (out: OutBuffer) => {
        sent = Buffer.from(out.buffer).toString('hex');
        return true;
    };
    message!.send(false);
    return sent.slice(10);
}

const i64 = (n: number) => {
    const b = Buffer.alloc(8);
    b.writeBigInt64LE(BigInt(n));
    return b.toString('hex');
};
const u32 = (...all: number[]) =>
    all
        .map(n => {
            const b = Buffer.alloc(4);
            b.writeUInt32LE(n);
            return b.toString('hex');
        })
        .join('');

test('requests whose fields do not stand in the order of the arguments', () => {
    const cases: [Message | undefined, string][] = [
        [MsgShop.CreateBuyItemReq(7, 7001, 2), `ff${u32(7001, 2)}`],
        [MsgCard2.CreateDetailTop(0, 19, 47), u32(47, 0, 19, 0)],
        [MsgCard2.CreateUSEITEM_REQ(6, 3), `${u32(23, 6, 3)}${i64(0)}00`],
        [
            MsgCard2.OneKeyUseMultiItemReq([
                [6, 1],
                [7, 2],
            ]),
            `0200${u32(6, 1, 7, 2)}`,
        ],
        [MsgH5.CreatePKReq(9, 3, 30, 58), `${i64(9)}${u32(2, 30, 58)}`],
        [MsgH5.OneKeyCreateClientSimulateResult(2, { 300: { times: 1 }, 25: { times: 2 } }), `02${u32(25, 2, 300, 1)}`],
        [MsgVX4.GetPetEquipBoxReq(true), `010000${u32(0)}`],
        [MsgVX4.GetPetEquipBoxReq(false, 2, 700, 1), `000102${u32(700)}`],
        [MsgVX4.operatePetEquipReq(5, [1, 2]), i64(5) + i64(1) + i64(2) + i64(0).repeat(4)],
        [MsgRMBThread.CreateQueryOrder(6, 1, 30, 2), `${i64(0)}${u32(2, 30, 6, 1)}`],
        [MsgRMBThread.CreateCheckOrder(new Long(5, 0xffffffff)), `${i64(0)}${u32(5, 0xffffffff)}`],
        [MsgCSThread.QuerySDKLookFaceBySDKUID('abc'), `${u32(2)}616263`],
        [MsgDBThread2.CreateACTIVEGIFTCODE_EX_REQ(1, '公\u200b會'), `${i64(1)}06e585ace69c83`],
        [MsgChat.Chat({ u32Timestamp: 100, idSender: 7, idTarget: 9, str: 'hi' }), `${u32(100)}${i64(7)}${i64(9)}026869`],
        [MsgMail.CreateTakeItem(2 ** 40), i64(2 ** 40)],
        [MsgVXBranch.AskSetExtraFormationPetReq(3, [1, 2]), `03${i64(1)}${i64(2)}${i64(0).repeat(3)}`],
    ];
    for (const [message, bytes] of cases) assert.equal(body(message), bytes);
    assert.equal(MsgH5.CreatePKReq(0, 1, 1, 1), undefined);
    assert.equal(
        body(MsgVXBranch.AskSetTrupExtraFormation(1, [{ cards: [1] }, undefined, { waitPets: [2] }])).length,
        2 * (1 + 3 * 14 * 8),
    );
    assert.ok(body(MsgH5.CreateDCLogDataReq('', 'x', '', '', '')).startsWith('01200178'));
});

test('talk has no sub-op, and a long text is cut between characters', () => {
    let bytes = Buffer.alloc(0);
    NetMgr.SendMsgToServer = (out: OutBuffer) => {
        bytes = Buffer.from(out.buffer);
        return true;
    };
    MsgTalk.createTestTalk('/help').send(false);
    assert.equal(bytes.toString('hex'), `2e00ec03d707${'00'.repeat(23)}0673656e64657203726563052f68656c70`);
    MsgTalk.createBarrage('會'.repeat(90), TALK.world, 5).send(false);
    assert.equal(bytes[40], 255);
    assert.equal(bytes.length, 41 + 255);
});

test('no sub-op is taken twice, and every message class is reached', () => {
    const taken = new Map<string, string>(),
        known = game.messageClasses();
    for (const script of [game, late]) {
        for (const [name, owner] of Object.entries(script)) {
            if (!/^Msg[A-Z]/.test(name) || !owner) continue;
            for (const [request, ask] of Object.entries(owner) as [string, { type?: number; op?: number; costs?: boolean }][]) {
                if (ask?.op === undefined) continue;
                // A claim may have a form that costs, in the same class.
                const key = `${ask.type}/${ask.op}${name === 'MsgAchieve2' && ask.costs ? ' for a price' : ''}`;
                assert.ok(!taken.has(key), `${name}.${request} and ${taken.get(key)} are both ${key}`);
                taken.set(key, `${name}.${request}`);
            }
            if (script === game && Object.keys(owner).some(k => /^reply\d/.test(k)))
                assert.ok([...known.values()].includes(owner as object), `${name} has no message type`);
        }
    }
    assert.ok(taken.size > 100);
});
