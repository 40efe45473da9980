import assert from 'node:assert/strict';
import { test } from 'node:test';
import { InBuffer, MsgMgr, reply, u8, WsCallback } from '#core';
import {
    DynFlag,
    messageClasses,
    MSG_TYPE,
    MsgDeqMgr,
    MsgRoleAttr,
    MsgTalk,
    MsgTimeSyn,
    PreProcessMsg,
    SerTimeMgr,
    TALK,
    withLate,
} from '#game';
import '#late';
import { seeded } from '../../tools/standin/game/random';
import { loadTables } from '../../tools/standin/game/tables';

MsgMgr.PreProcessMsg = PreProcessMsg;
const socket = new WsCallback(PreProcessMsg);
const receive = (frame: Uint8Array<ArrayBuffer>) => socket.onWsMessage({ data: frame.buffer });

function packet(type: number, ...body: number[]): number[] {
    const size = body.length + 4;
    return [size & 255, size >> 8, type & 255, type >> 8, ...body];
}

/** A server time of one minute after the given hour of 1970's first day. */
const time = (hour: number) => packet(MSG_TYPE.TimeSyn, 2, ...new Uint8Array(Uint32Array.of(hour * 3600 + 60).buffer));

test('100,000 random, cut and repeated packets harm nobody, and the next good one counts', () => {
    const log = console.log;
    console.log = () => {};
    let seed = 7;
    const faults: unknown[] = [];
    Object.assign(globalThis, {
        reportError: (e: Error) => {
            faults.push(e.stack);
        },
    });
    const random = (n: number) => {
        seed = (Math.imul(seed ^ (seed >>> 15), 0x2c1b3c6d) + 0x9e3779b9) | 0;
        return ((seed ^ (seed >>> 13)) >>> 0) % n;
    };
    const types = Object.values(MSG_TYPE);
    let last: number[] = [];
    for (let i = 0; i < 100000; i++) {
        const body = Array.from({ length: random(60) }, () => (random(3) ? random(256) : random(2) * 255));
        let frame = packet(random(20) ? types[random(types.length)] : random(65536), random(110), ...body);
        const kind = random(10);
        if (kind === 0) frame = frame.slice(0, random(frame.length));
        if (kind === 1) frame = [...last, ...frame];
        if (kind === 2) frame[0] = random(256);
        receive(Uint8Array.from((last = frame)));
    }
    console.log = log;
    assert.deepEqual(faults.slice(0, 3), []);
    SerTimeMgr.Ins.SetTimeDifValve(0);
    receive(Uint8Array.from(time(5)));
    assert.equal(SerTimeMgr.Ins.NowRelSec, 5 * 3600 + 60);
});

test('the 1,024 packets of one frame are handled within a frame', t => {
    const item = packet(MSG_TYPE.RoleAttr, 10, ...Array<number>(28).fill(1));
    const frame = Uint8Array.from(Array.from({ length: 1024 }, () => item).flat());
    receive(frame);
    const times = Array.from({ length: 9 }, () => {
        const begin = performance.now();
        receive(frame);
        return performance.now() - begin;
    }).sort((a, b) => a - b);
    t.diagnostic(`1,024 packets in ${times[4].toFixed(2)} ms`);
    // The best run counts: a busy machine only makes the others slower.
    assert.ok(times[0] < 33);
});

test('packets wait for the tables in their order; those of the login do not', t => {
    const seen: string[] = [],
        { handle } = MsgRoleAttr.reply11;
    MsgRoleAttr.reply11.handle = (r: InBuffer) => {
        seen.push(`item ${r.popUint8()}`);
    };
    const { handle: onTime } = MsgTimeSyn.reply2;
    MsgTimeSyn.reply2.handle = () => {
        seen.push('time');
    };
    t.mock.method(MsgTalk, 'ProcessNew', (_type: number, _length: number, r: InBuffer) => seen.push(`talk ${r.popUint16()}`));
    const item = (n: number) => packet(MSG_TYPE.RoleAttr, 11, n),
        talk = (kind: number) => packet(MSG_TYPE.Talk, kind & 255, kind >> 8);
    MsgDeqMgr.Ins.Hold();
    receive(Uint8Array.from([...item(9)]));
    MsgDeqMgr.Ins.Hold();
    receive(Uint8Array.from([...item(1), ...time(1), ...talk(TALK.system), ...talk(TALK.refusal), ...item(2)]));
    assert.deepEqual(seen, ['time', `talk ${TALK.refusal}`]);
    MsgDeqMgr.Ins.Release();
    receive(Uint8Array.from(item(3)));
    assert.deepEqual(seen, ['time', `talk ${TALK.refusal}`, 'item 1', `talk ${TALK.system}`, 'item 2', 'item 3']);
    Object.assign(MsgRoleAttr.reply11, { handle });
    Object.assign(MsgTimeSyn.reply2, { handle: onTime });
});

test('every reply takes random bodies, whole and cut short, and trusts no count that they claim', t => {
    loadTables();
    t.mock.method(console, 'log', () => {});
    t.mock.method(console, 'error', () => {});
    const random = seeded(11);
    const below = (n: number) => Math.floor(random() * n);
    const faults = new Map<string, string>();
    let reply = '';
    Object.assign(globalThis, { reportError: (e: Error) => faults.set(reply, String(e.stack).split('\n').slice(0, 3).join(' ')) });
    for (const [type, owner] of messageClasses()) {
        for (const op of Object.keys(owner).flatMap(key => /^reply(\d+)$/.exec(key)?.[1] ?? [])) {
            reply = `${type}/${op}`;
            for (let i = 0; i < 40; i++) {
                // Small numbers name rows that exist; 255s are the largest counts.
                const byte = [() => below(256), () => 255, () => (below(4) ? 0 : below(4))][i % 3];
                receive(Uint8Array.from(packet(type, Number(op), ...Array.from({ length: below(i % 2 ? 200 : 20) }, byte))));
            }
        }
    }
    assert.deepEqual([...faults], []);
});

test('a reply that only the extension script understands waits for it and for the tables', () => {
    const seen: number[] = [],
        told = packet(MSG_TYPE.RoleAttr, 250, 7),
        before = { ...DynFlag };
    Object.assign(DynFlag, { needSubCode: true, hasSubCodeLoaded: false, isAllCfgLoaded: false });
    receive(Uint8Array.from(told));
    withLate(MsgRoleAttr, { reply250: reply([u8], n => void seen.push(n)) });
    Object.assign(DynFlag, { hasSubCodeLoaded: true, isAllCfgLoaded: true });
    assert.deepEqual(seen, []);
    MsgDeqMgr.Ins.ReleaseLate();
    receive(Uint8Array.from(packet(MSG_TYPE.RoleAttr, 250, 8)));
    assert.deepEqual(seen, [7, 8]);
    Object.assign(DynFlag, before);
});
