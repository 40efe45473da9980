import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Group } from '#engine';
import { InBuffer, OutBuffer } from '#core';
import {
    BsnsSerInfoMgr,
    ComPKMgr,
    ITEM,
    loc_shop_data_item,
    MainCommon,
    MsgShop,
    purchasesText,
    s_shop,
    s_shop_discount,
    s_shop_item,
    SendaiMgr,
    SerTimeMgr,
    SHOP,
    VQActivityMapMgr,
    VQAttrObserver,
    VQComAttrMgr,
    VQShopMgr,
} from '#game';
import { loadTables } from '../../../tools/standin/game/tables';

loadTables();
const shops = VQShopMgr.Ins;

function good(goodID: number, fields: Partial<loc_shop_data_item> = {}, hasByeNum = 0): s_shop_item {
    return Object.assign(new s_shop_item(Object.assign(new loc_shop_data_item(), { goodID }, fields)), { hasByeNum });
}

test('available goods come first, then locked ones by their lock, then those sold out', () => {
    const goods = [
        good(1, { canbyeNum: 1 }, 1),
        good(2, { u8Unlock: 9 }),
        good(3, { u8Unlock: 4 }),
        good(4, {}, 7),
        good(5, { canbyeNum: 2 }, 1),
    ];
    const order = (compare: typeof shops.sortShop) => goods.toSorted(compare).map(it => it.goodID);
    assert.deepEqual(order(shops.GOODS_SORT), [4, 5, 3, 2, 1]);
    assert.deepEqual(order(shops.sortShop), [5, 1, 2, 3, 4]);
    // A good that a tap has just sold out stays under the finger.
    goods[0].keepsPlace = true;
    assert.deepEqual(order(shops.sortShop), [1, 5, 2, 3, 4]);
});

test('an arena good opens at its rank or a better one, never without a rank', t => {
    const rank = t.mock.method(ComPKMgr.Ins, 'GetHisTopRank');
    const opens = [0, 41, 40, 1].map(best => {
        rank.mock.mockImplementation(() => best);
        return shops.CanUnLock(good(SHOP.arena * 1000 + 1, { u8Unlock: 40 }));
    });
    assert.deepEqual(opens, [false, false, true, true]);
});

test("a good of the king god's way opens when its floor is passed", t => {
    const floor = t.mock.method(SendaiMgr.Ins, 'GetCurFloor');
    const opens = [299, 300, 301].map(current => {
        floor.mock.mockImplementation(() => current);
        return shops.CanUnLock(good(SHOP.kingGodWay * 1000 + 1, { u8Unlock: 300 }));
    });
    assert.deepEqual(opens, [false, false, true]);
});

test('price steps count for every currency, from the purchases made so far', () => {
    s_shop_discount.Ins.parseItem([7001, 5000, 1, 8000, 2]);
    const costInfo = [
        { costItem: 100, costNum: 100 },
        { costItem: 0, costNum: 0 },
        { costItem: 101, costNum: 10 },
    ];
    const total = (bought: number) =>
        good(7001, { costInfo }, bought)
            .costsOf(3)
            .map(cost => cost.costNum);
    assert.deepEqual(
        [total(0), total(2)],
        [
            [210, 21],
            [280, 28],
        ],
    );
});

test('a chain leads to its first good that is left, and ends on its last', () => {
    shops.CreateShop(7);
    const goods = shops.GetShopByType(7)!.ShopArr;
    goods.push(
        good(7001, { canbyeNum: 1, nextGoodId: 7003 }, 1),
        good(7002, { canbyeNum: 1 }),
        good(7003, { canbyeNum: 1, nextGoodId: 7004 }),
        good(7004, { canbyeNum: 1 }, 1),
    );
    assert.equal(shops.GetNextItem(7, 0), goods[2]);
    goods[2].hasByeNum = 1;
    assert.deepEqual([shops.GetNextItem(7, 0), shops.GetNextItem(7, 4)], [goods[3], undefined]);
});

test("times are read in the server's zone, and 0 is no time", () => {
    const now = Date.parse('2027-01-06T13:00:00+08:00') / 1000;
    SerTimeMgr.Ins.SetTimeDifValve(now);
    shops.SetGlobalTime(SHOP.global, 0, 1200);
    assert.equal(shops.GetRefrehTime(SHOP.global) - now, 11 * 3600);
    shops.SetGlobalTime(SHOP.global, 0, 1400);
    assert.equal(shops.GetRefrehTime(SHOP.global) - now, 3600, 'whichever comes first');
    const left = [2701061400, 2701061200, 0].map(end => (shops.CreateShop(8, 0, end), shops.getLeftTime(8)));
    assert.deepEqual(left, [3600, 0, 0]);
});

test('a limit is called the day’s where the shop is refilled within a day, not where it ends then', () => {
    SerTimeMgr.Ins.SetTimeDifValve(Date.parse('2027-01-06T13:00:00+08:00') / 1000);
    const [midnight, nextWeek, none] = [2701070000, 2701110000, 0],
        limitOf = (end: number, refresh: number) => {
            shops.CreateShop(9, 0, end);
            shops.GetShopByType(9)!.SetRefreshTime(refresh);
            return purchasesText(good(9001, { canbyeNum: 5 }, 2));
        };
    assert.deepEqual(
        [
            limitOf(none, midnight),
            limitOf(nextWeek, midnight),
            limitOf(nextWeek, nextWeek),
            limitOf(midnight, midnight),
            limitOf(none, none),
        ],
        ['今日限購 2/5', '今日限購 2/5', '限購 2/5', '限購 2/5', '限購 2/5'],
    );
});

test('a shop lights its dot for unlocked goods only', t => {
    const dot = new Group(),
        fights = t.mock.method(VQActivityMapMgr.Ins, 'CalcActDataBattleTimes');
    shops.CreateShop(SHOP.materialCopy);
    shops.GetShopByType(SHOP.materialCopy)!.ShopArr.push(good(SHOP.materialCopy * 1000 + 1, { u8Unlock: 10 }));
    const isLit = [9, 10].map(count => {
        fights.mock.mockImplementation(() => count);
        MainCommon.SetShopCanBuy(dot, SHOP.materialCopy);
        return dot.visible;
    });
    assert.deepEqual(isLit, [false, true]);
});

test('the dot of an activity’s shop follows its currency, also where the goods stand in the table', t => {
    const type = SHOP.openingEvent,
        held = t.mock.method(VQComAttrMgr.Ins, 'QueryAmount', () => 0);
    t.mock.method(BsnsSerInfoMgr.Ins, 'IsValid', () => true);
    shops.CreateShop(type);
    shops.GetShopByType(type)!.InitShopByData(s_shop.Ins.Query(type)!);
    // How many of them the player has bought: none.
    const counts = new OutBuffer();
    counts.pushUint8(15);
    counts.pushUint32(0);
    counts.pushUint8(type);
    counts.pushUint32(0);
    MsgShop.ProcessNew(0, 0, new InBuffer(counts.buffer));
    const isLit = [0, 1000, 0].map(amount => {
        held.mock.mockImplementation(() => amount);
        VQAttrObserver.dispatchEvent(ITEM.premiumMoney);
        return BsnsSerInfoMgr.Ins.GetFlag(type);
    });
    assert.deepEqual(isLit, [false, true, false]);
});
