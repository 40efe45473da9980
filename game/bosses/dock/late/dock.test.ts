import assert from 'node:assert/strict';
import { afterEach, mock, test } from 'node:test';
import { Observer } from '#core';
import { EVT_DOCK_SITE, EVT_DOCK_SITE_LOCK, SerTimeMgr, VQCardInfoMgr } from '#game';
import { DockMgr, DockSite, E_SAIL_STATE } from '#late';

const dock = () => DockMgr.Ins;
const sites = () => dock().dockSiteInfoObj as Map<number, DockSite>;

afterEach(() => {
    mock.restoreAll();
    dock().UpdSailInfo(1, E_SAIL_STATE.IDLE);
    sites().clear();
});

test('a voyage knows its tier, its time and what it can be boosted with', () => {
    const tiers = [0, 1, 2, 3, 4, 5].map(tier => [dock().GetSailCostItem(tier), dock().GetSailRate(tier)]);
    assert.deepEqual(tiers, [
        [0, 100],
        [0, 100],
        [78000000, 130],
        [78000001, 150],
        [78000002, 200],
        [0, 100],
    ]);
    mock.getter(SerTimeMgr.Ins, 'NowRelSec', () => 2000);
    dock().UpdSailInfo(1, E_SAIL_STATE.SAILING);
    dock().UpdSailInfo(4, 1500);
    const orders = [130, 150, 175].map(rate => {
        dock().UpdSailInfo(6, rate);
        return dock().CostOrder;
    });
    assert.deepEqual([orders, dock().SailLeftTime, dock().CanSail], [[2, 3, 1], 1300, false]);
});

test('who stands on a position comes first, then all that are free by their power', () => {
    const powers: Record<number, number> = { 1: 10, 2: 30, 3: 20, 4: 40 };
    const card = (ID: number) => ({ ID, GetTotalPoint: () => powers[ID] });
    mock.method(VQCardInfoMgr.Ins, 'GetDicByCType', () => Object.keys(powers).map(id => card(Number(id))));
    mock.method(VQCardInfoMgr.Ins, 'GetCardInfoById', (id: number) => (powers[id] ? card(id) : null));
    sites().set(1, DockSite.of({ sitePos: 1, lockFlag: 3, cardPos: [1, 4, 0, 0] }));
    assert.deepEqual(dock().GetBoatCardArr(1, 0), [1, 2, 3]);
    assert.deepEqual(dock().GetBoatCardArr(1, 2), [2, 3]);
    assert.deepEqual([dock().SailBp, dock().IsOpen(1, 1), dock().IsOpen(1, 2)], [50, true, false]);

    const told: number[] = [];
    mock.method(Observer, 'dispatchEvent', (event: number) => void told.push(event));
    dock().UodBoatInfo(1, 1, 7);
    dock().UodBoatInfo(1, 13, 3);
    dock().UodBoatInfo(2, 1, 7);
    assert.deepEqual(told, [EVT_DOCK_SITE_LOCK, EVT_DOCK_SITE, EVT_DOCK_SITE]);
    assert.deepEqual([dock().IsOpen(1, 2), dock().GetCardByPos(1, 2)], [true, 3]);
});
