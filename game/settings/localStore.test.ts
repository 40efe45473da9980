import assert from 'node:assert/strict';
import { test } from 'node:test';
import { ClearLocData, GetStoreData, LOC_TYPE, SetLocData, SetStoreData } from '#game';

test('what a full or blocked storage refuses is kept in memory', () => {
    const refuse = () => {
        throw new Error('refused');
    };
    for (const getItem of [refuse, () => 'old']) {
        Object.defineProperty(globalThis, 'localStorage', { value: { getItem, setItem: refuse, removeItem: refuse }, configurable: true });
        SetStoreData(LOC_TYPE.CHECK_PRIVACY_TIME, 17);
        SetLocData(LOC_TYPE.LAST_SHARE_ID, 'new');
        assert.equal(GetStoreData(LOC_TYPE.LAST_SHARE_ID), 'new');
        ClearLocData();
        assert.notEqual(GetStoreData(LOC_TYPE.LAST_SHARE_ID), 'new');
        assert.equal(GetStoreData(LOC_TYPE.CHECK_PRIVACY_TIME), '17');
    }
});
