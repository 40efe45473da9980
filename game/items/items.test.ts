import assert from 'node:assert/strict';
import { test, type TestContext } from 'node:test';
import { Observer } from '#core';
import {
    AMDynInfoMgr,
    ATTR,
    AwardItemInfo,
    BagAutoSmeltMgr,
    bagCellPrice,
    bagEntries,
    DATA_SET,
    EquipMgr,
    EVT_RELOGIN,
    GodMerMgr,
    ITEM,
    ITEM_ATTR,
    LotteryItemMgr,
    MsgQOLM,
    PKG,
    s_equip,
    SerTimeMgr,
    TBItem,
    TempBackpackItem,
    TMBoxMgr,
    TreasureBoxMgr,
    VQComAttrMgr,
    WndBag,
} from '#game';
import { loadTables } from '../../tools/standin/game/tables';

/** Weapons for the levels 1, 20 and 40. */
const [WEAK, FAIR, GOOD] = [90001001, 90002001, 90003001];
const RED = 90005001;
const store = VQComAttrMgr.Ins;
loadTables();

/** A role with these instances, whose uids count from 1, and the weapon that it wears. */
function role(t: TestContext, attrs: Record<number, number>, items: [type: number, count?: number][], wornUid = 0): void {
    Observer.dispatchEvent(EVT_RELOGIN, true);
    Observer.OnTimerUpdateCD();
    Object.assign(store.QueryDataSet(DATA_SET.player), attrs);
    items.forEach(([type, count = 1], i) => store.AddItem(i + 1, type, count));
    const worn = store.QueryItem(wornUid);
    t.mock.method(EquipMgr.Ins, 'GetPosInfoByIndex', (position: number) =>
        worn && position === 1
            ? { TypeID: worn.TypeID, eqpID: worn.ID, eqpDInfo: worn, eqpSInfo: s_equip.Ins.Query(worn.TypeID) }
            : undefined,
    );
}

test('the bag lists and counts the unworn copies, the best first', t => {
    role(t, { [ATTR.bagCapacity]: 4 }, [[WEAK, 3], [GOOD], [ITEM.amulet]], 1);
    store.UpdateItem(3, ITEM_ATTR.wearer, 77);
    assert.deepEqual(
        bagEntries(PKG.equipment).map(it => it.dInfo.ID),
        [2, 1, 1],
    );
    assert.deepEqual(bagEntries(PKG.general), []);
    const bag = WndBag.Ins;
    assert.deepEqual([bag.IsBagEnough(0), bag.IsBagEnough(1), bag.ISFull()], [true, false, false]);
    store.AddItem(9, WEAK, 5);
    assert.ok(bag.ISFull());
    const reds = () => bagEntries(PKG.redEquipment).map(it => it.dInfo.ID);
    assert.deepEqual(reds(), []);
    store.AddItem(10, RED, 1);
    assert.deepEqual(reds(), [10]);
});

test('a cell of the bag has a dot for what can be used, but not for fragments, whose tab has none', t => {
    const [MONEY_BAG, PET_FRAGMENT] = [910, 83000000];
    role(t, { [ATTR.level]: 300 }, [[MONEY_BAG], [PET_FRAGMENT, 500]]);
    assert.deepEqual(
        [PKG.general, PKG.chips].map(pkg => bagEntries(pkg).map(it => it.dInfo.hasRed())),
        [[true], [false]],
    );
});

test('experience that falls as the level rises is no payment', t => {
    role(t, { [ITEM.exp]: 900, [ITEM.money]: 900 }, []);
    const { takings } = store;
    store.Update(ITEM.exp, 20, DATA_SET.player);
    assert.equal(store.takings, takings);
    store.Update(ITEM.money, 20, DATA_SET.player);
    assert.equal(store.takings, takings + 1);
});

test('every second purchase of cells costs more', () => {
    assert.deepEqual([bagCellPrice(0, 1), bagCellPrice(0, 3), bagCellPrice(3, 2)], [10, 40, 50]);
});

test('the best piece is one that can be worn now; material is offered cheapest first, each piece once', t => {
    role(t, { [ATTR.level]: 25 }, [[WEAK], [WEAK], [WEAK], [WEAK], [FAIR], [GOOD]], 1);
    assert.deepEqual(
        [0, 1, 2].map(position => store.GetHighestPointEquipId(position)),
        [0, 5, 0],
    );
    store.AddItem(7, FAIR, 1, 0, [{ id: ITEM_ATTR.point, value: 50 }]);
    assert.equal(store.GetHighestPointEquipId(1), 7);
    store.UpdateItem(2, ITEM_ATTR.point, 9);
    const walk = [store.GetReqEquipId(WEAK, 0)];
    while (walk.at(-1) && walk.length < 9) walk.push(store.GetReqEquipId(WEAK, walk.at(-1)!));
    assert.deepEqual(walk, [3, 4, 2, 0]);
});

test('automatic smelting keeps what is better now or later, and sends an order once', t => {
    for (const [capacity, expected] of [
        [
            7,
            [
                [3, 1],
                [2, 1],
                [1, 1],
            ],
        ],
        [8, undefined],
    ] as const) {
        role(
            t,
            { [ATTR.level]: 25, [ATTR.vipLevel]: 6, [ATTR.autoSmelt]: 1, [ATTR.bagCapacity]: capacity },
            [[WEAK, 2], [FAIR, 2], [GOOD, 2], [90001002]],
            1,
        );
        const sent: unknown[] = [],
            smelter = BagAutoSmeltMgr.Ins;
        t.mock.method(MsgQOLM.DecomposeItemsReq(1, []).constructor.prototype, 'send', () => sent.push(orders));
        smelter.PickUpEqp([...new Map(bagEntries(PKG.equipment).map(it => [it.dInfo, it])).values()], (...verdict) =>
            smelter.AddItems2Pool(...verdict),
        );
        const orders = smelter['SentsvrArr'].map(it => [it.id, it.num]);
        smelter.checkSmelt();
        smelter.checkSmelt();
        assert.deepEqual(sent, expected ? [expected] : []);
    }
});

test('of equal pieces the one with the better roll is kept', t => {
    role(t, { [ATTR.level]: 25 }, [[FAIR], [FAIR], [FAIR], [FAIR]], 1);
    store.UpdateItem(3, ITEM_ATTR.point, 40);
    const kept = new Map<number, number>();
    BagAutoSmeltMgr.Ins.PickUpEqp(bagEntries(PKG.equipment).reverse(), (item, _row, count) => void kept.set(item.ID, count));
    assert.deepEqual(
        [2, 3, 4].map(uid => kept.get(uid)),
        [0, 1, 0],
    );
});

test('amulets are chosen by star, wearer and skills', t => {
    role(t, {}, [[ITEM.amulet], [ITEM.amulet], [ITEM.amulet], [ITEM.starAmulet]]);
    t.mock.method(GodMerMgr.Ins, 'GetAmuletStar', (item: { ID: number }) => (item.ID === 4 ? 2 : 0));
    store.UpdateItem(2, ITEM_ATTR.wearer, 77);
    store.UpdateItem(3, ITEM_ATTR.firstSkill + 1, 2001001);
    const cases = [
        [store.GetAmuletArr(), [1]],
        [store.GetAmuletArr(0, false, 0, true), [1, 3, 4]],
        [store.GetAmuletArr(0, false, 0, false, true), [4]],
        [store.GetAmuletArrByType(0, 1, 5), [4]],
        [store.GetAmuletArrByType(0, 0, 8), [3]],
        [store.GetAmuletArrByType(), [1, 2, 3, 4]],
    ] as const;
    for (const [found, uids] of cases)
        assert.deepEqual(
            found.map(it => it.ID),
            uids,
        );
});

test('timed boxes cost by the started 36 seconds; they and the temporary backpack go with the role', t => {
    const [boxes, backpack] = [TreasureBoxMgr.Ins, TMBoxMgr.Ins];
    t.mock.getter(SerTimeMgr.Ins, 'NowRelSec', () => 1000);
    boxes.SetInfo([1037, 1036, 900].map((endTime, i) => TBItem.of({ pos: i + 1, itemType: 8006, endTime })));
    assert.deepEqual(
        [1, 2, 3, 4].map(slot => [boxes.GetOpenCostMoney(slot), boxes.CanGet(slot)]),
        [
            [2, false],
            [1, false],
            [0, true],
            [0, false],
        ],
    );
    backpack.TempBackpackItemList([TempBackpackItem.of({ idTempItem: 1, u32ItemType: 32, u32Num: 5 })]);
    backpack.TempBackpackItemUpdateNum(1, 3);
    assert.equal(backpack.GetTempBackpackInfoNum(), 3);
    role(t, {}, []);
    assert.deepEqual([backpack.GetTempBackpackInfoNum(), boxes.GetWaitPos()], [0, 1]);
});

test('chips that came from a card show as that card', () => {
    const draws = LotteryItemMgr.Ins,
        list = [draws.createItem(60501, 5), draws.createItem(32, 1)];
    draws.setObj(AwardItemInfo.of({ itemType: 60501, itemNum: 3, extraType: 60001, extraNum: 1 }));
    draws.replaceCardDecompose(list);
    assert.deepEqual(list.map(Object.values), [
        [60001, 1],
        [60501, 2],
        [32, 1],
    ]);
    assert.deepEqual(draws.CheckReal(list[0]), draws.createItem(60501, 3));

    // A card that was told by a toast leaves nothing to the next award.
    draws.clearCache();
    draws.setObj(AwardItemInfo.of({ itemType: 60501, itemNum: 3, extraType: 60001, extraNum: 1 }));
    AMDynInfoMgr.Ins.DestroyGroup();
    const next = [draws.createItem(60501, 5)];
    draws.replaceCardDecompose(next);
    assert.deepEqual(next.map(Object.values), [[60501, 5]]);
});
