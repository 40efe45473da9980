import assert from 'node:assert/strict';
import { test } from 'node:test';
import * as main from '#game';
import * as late from '#late';
import { readMessages } from './messages';

interface Declared {
    op?: number;
    fields?: readonly unknown[];
}

const everything = readMessages();

test('every message of the game is listed, with a name and a width for each field', () => {
    const { messages, records } = everything,
        listed = new Set(messages.map(it => `${it.owner} ${it.op} ${it.isRequest}`)),
        missing = Object.entries<unknown>({ ...main, ...late })
            .filter(([owner]) => /^Msg[A-Z]/.test(owner))
            .flatMap(([owner, all]) =>
                Object.entries<Declared>(all as Record<string, Declared>)
                    .filter(([, it]) => it?.fields)
                    .map(([name, it]) => `${owner} ${it.op ?? name.slice('reply'.length)} ${it.op !== undefined}`),
            )
            .filter(it => !listed.has(it));
    assert.deepEqual(missing, []);
    assert.ok(messages.length > 1000);
    const unclear = [...messages.map(it => [`${it.owner} ${it.op}`, it.fields] as const), ...records].filter(([, fields]) =>
        fields.some(it => it === '...' || /\?|NaN|undefined/.test(it)),
    );
    assert.deepEqual(unclear, []);
    const known = new Set(records.map(([name]) => name)),
        inside = [...messages.map(it => it.fields), ...records.map(([, fields]) => fields)].flat(),
        unlisted = inside.flatMap(it => it.match(/(?<=[ ,])(?:[A-Z]\w*[a-z]\w*|d_\w+)(?=\)| \}|$)/g) ?? []).filter(it => !known.has(it));
    assert.deepEqual(unlisted, []);
});

test('what answers no request is declared as a push', () => {
    const { messages } = everything,
        answers = new Set(messages.flatMap(it => (it.answers ?? []).map(op => `${it.owner} ${op}`))),
        unasked = messages.filter(it => !it.isRequest && !it.isPush).map(it => `${it.owner} ${it.op}`);
    assert.deepEqual(
        unasked.filter(it => !answers.has(it)),
        [],
    );
});

test('fields are found behind factories, lists and code that reads by itself', () => {
    const { messages, records } = everything,
        fieldsOf = (owner: string, op: number, isRequest: boolean) =>
            messages.find(it => it.owner === owner && it.op === op && it.isRequest === isRequest)?.fields.join(', ');
    assert.equal(fieldsOf('MsgVX4', 18, true), 'kind u8, slot u8, skill i32, card i64');
    assert.equal(fieldsOf('MsgH5', 66, false), 'count u16, { id u32, value u32 } ...');
    assert.match(fieldsOf('MsgH5', 1, false)!, /^id i64, name str\(32\), look i32, money i64/);
    assert.equal(fieldsOf('MsgShop', 14, false), 'good GoodsListItem');
    const buying = messages.find(it => it.name === 'CreateBuyItemReq'),
        change = messages.find(it => it.owner === 'MsgShop' && it.op === 10);
    assert.deepEqual([buying?.costs, buying?.answers, change?.isPush], [true, [2], true]);
    assert.match(
        Object.fromEntries(records).GoodsListItem.join(),
        /^nGoodsID i32, costItems row\(3, u32\).*u8Unlock u32,\{ GoodItemInfo \} \.\.\.$/,
    );
});
