import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Observer, UIMgr } from '#core';
import { EVT_ITEM_CREATED, ITEM, MsgH5, s_item_create, WND } from '#game';
import { loadTables } from '../../../../tools/standin/game/tables';
import { run, tap } from '../../../../tools/dev/testStage';

loadTables();

test('rare maps are composed as long as pieces come; a refusal ends it', t => {
    const orders = t.mock.method(MsgH5, 'CreateItemCreateReq').mock;
    t.mock.method(s_item_create.Ins.Query(ITEM.rareTreasureMap)!, 'GetMaxComposeNum', () => 2);
    UIMgr.Ins.OpenWindow(WND.treasureMapCompose);
    run(100);
    tap((UIMgr.Ins.QuerySkin(WND.treasureMapCompose) as any).use);
    run(550);
    assert.equal(orders.callCount(), 1);
    Observer.dispatchEvent(EVT_ITEM_CREATED, 1);
    run(550);
    assert.equal(orders.callCount(), 2);
    run(3000);
    assert.equal(orders.callCount(), 2, 'After an order that has brought nothing');
});
