import assert from 'node:assert/strict';
import { test, type TestContext } from 'node:test';
import { setClock } from '#engine';
import { InBuffer, Observer, OutBuffer, type Reply } from '#core';
import {
    AMDynInfoMgr,
    ATTR,
    CARD_KIND,
    DATA_SET,
    EVT_RELOGIN,
    GAIN,
    isUseless,
    ITEM,
    ITEM_ATTR,
    s_card,
    s_gift,
    s_item_type,
    s_shop,
    s_team,
    UIFlyWndMgr,
    valuesOf,
    VQComAttrMgr,
} from '#game';
import { splitCurrencyOf, splitGiftOf } from '#late';
import type { Connection } from './game/Connection';
import { grant, held, onNewInstance, pay, sendItems, takeItems, withPremium, type Amount } from './game/items';
import { newRole } from './game/role';
import { loadTables } from './game/tables';

// The stand-in's `pay` and `grant`, with the client's store listening.

const [FEATHER, SWORD] = [ITEM.wingRankItem, 90001001];
const store = VQComAttrMgr.Ins,
    group = AMDynInfoMgr.Ins;
/**
 * Time stands still unless a test adds to `now`. The uids go on counting over all tests, so an
 * instance of one role never has the uid of another's.
 */
let now = 1,
    lastUid = 0;
setClock(() => now);
loadTables();
// Each new instance carries its own uid as attribute 11, by which the login test sees that
// attributes came back to the right instance.
onNewInstance((_c, item) => (item.attrs = { 11: item.uid }));

function leave(): void {
    Observer.dispatchEvent(EVT_RELOGIN, true);
    Observer.OnTimerUpdateCD();
}

/** A new role whose packets go straight to the client, and the toasts that it then sees. */
function play(t: TestContext, stock: Amount[] = []) {
    const toasts: Amount[] = [],
        role = newRole(1, 'a', 1, 1, 0);
    // The values must stand in the order of `reply.fields`, since each field writes the value of
    // its own index. The reply is handled before `send` returns, so a test can look into the store
    // right after a grant.
    const send = (owner: Record<string, Reply<unknown[]>>, op: number, ...values: unknown[]) => {
        const reply = owner[`reply${op}`],
            w = new OutBuffer(65535);
        reply.fields.forEach((field, i) => field.write(w, values[i]));
        reply.handle(new InBuffer(w.buffer));
    };
    // Only these members exist. The cast hides that from the compiler, so item code that begins to
    // use another one fails here at run time.
    const c = { role, now: 0, store: { newItemId: () => ++lastUid }, send } as unknown as Connection;
    leave();
    // Both sides must begin from the same numbers: the 1000 gift money that the lucky draw test
    // finds in the store was never granted there.
    Object.assign(store.QueryDataSet(DATA_SET.player), role.attrs);
    t.mock.method(UIFlyWndMgr.Ins, 'openGetItemWindow', (type: number, count: number) => toasts.push([type, count]));
    grant(c, stock, GAIN.silent);
    return { c, toasts };
}

test('a price is paid whole or not at all, with the plainest pieces and never with a worn one', t => {
    const { c } = play(t, [
        [FEATHER, 5],
        [SWORD, 3],
    ]);
    // With one sword worn and one given points, `other` is the only plain one, and two of the
    // three can be paid with at all.
    const [worn, rolled, other] = c.role.items.filter(item => item.type === SWORD);
    worn.worn = 1;
    rolled.attrs![ITEM_ATTR.point] = 60;
    // Five feathers don't cover 3 + 3, so entries of one type count together. In the second price
    // the feather could be paid but the money could not, and in the last one the third sword is
    // the worn one.
    const refused: Amount[][] = [
        [
            [FEATHER, 3],
            [FEATHER, 3],
        ],
        [
            [FEATHER, 1],
            [ITEM.money, 1e9],
        ],
        [[FEATHER, -1]],
        [[FEATHER, 0.5]],
        [[SWORD, 3]],
    ];
    for (const costs of refused) assert.equal(pay(c, costs), false, String(costs));
    // One instance named twice is not two pieces.
    assert.equal(
        takeItems(c, [
            [other.uid, 1],
            [other.uid, 1],
        ]),
        null,
    );
    assert.equal(takeItems(c, [[worn.uid, 1]]), null);
    // Nothing of a refused price may be gone, neither from the role nor from the client's store.
    assert.deepEqual([held(c, FEATHER), store.QueryAmount(FEATHER), store.QueryAmount(SWORD)], [5, 5, 3]);

    // Of the 1200 gift money only 1000 are there; the other 200 come from the premium money, which
    // ends at 800. The pair of zeros must not make the price fail.
    assert.ok(
        pay(
            c,
            withPremium(c, [
                [FEATHER, 5],
                [SWORD, 1],
                [ITEM.giftMoney, 1200],
                [0, 0],
            ]),
        ),
    );
    assert.deepEqual(
        [FEATHER, ITEM.giftMoney, ITEM.premiumMoney].map(type => store.QueryAmount(type)),
        [0, 0, 800],
    );
    assert.deepEqual(
        store.GetItemTypeArr(SWORD).map(item => item.ID),
        [worn.uid, rolled.uid],
    );
});

test('only what was added shows as gained, once for nested groups', t => {
    const { c, toasts } = play(t, [[FEATHER, 5]]);
    // The outer group decides how gains are shown: its toasts appear even for the silent grant
    // inside it, but not before it is unlocked. Feathers add up to 2 + 1 = 3, without the 5 from
    // the stock.
    group.LockGroup(GAIN.toasts);
    grant(
        c,
        [
            [FEATHER, 2],
            [ITEM.money, 30],
        ],
        GAIN.awardWindow,
    );
    grant(
        c,
        [
            [FEATHER, 1],
            [SWORD, 2],
        ],
        GAIN.silent,
    );
    assert.deepEqual(toasts, []);
    group.UNLockGroup();
    assert.deepEqual(toasts, [
        [FEATHER, 3],
        [ITEM.money, 30],
        [SWORD, 2],
    ]);
    assert.deepEqual(group.GetDynInfo(), {});
});

test('a group that was never closed is dropped after twenty seconds', t => {
    const { c, toasts } = play(t);
    group.LockGroup(GAIN.silent);
    grant(c, [[FEATHER, 2]], GAIN.toasts);
    // At 25 seconds the open group is past its limit. Its two feathers are never shown, and the
    // money shows by itself.
    now += 25000;
    grant(c, [[ITEM.money, 1]], GAIN.toasts);
    assert.deepEqual(toasts, [[ITEM.money, 1]]);
});

test('experience shows whole and once across levels, which stop at the cap of the rank', t => {
    // Exactly this much leads from level 1 to level 3, and 7 more must not change the level. The
    // last case would go far beyond level 40, where it has to stop.
    const twoLevels = s_team.Ins.Query(1)!.exp + s_team.Ins.Query(2)!.exp;
    for (const [gain, level] of [
        [twoLevels, 3],
        [twoLevels + 7, 3],
        [5, 1],
        [1e8, 40],
    ]) {
        const { c } = play(t);
        grant(c, [[ITEM.exp, gain]], GAIN.silent);
        const gains = group.GetDynInfo();
        assert.deepEqual([store.Query(ATTR.level, 0), gains[ITEM.exp], group.GetDExp(gains, ITEM.exp)], [level, gain, gain]);
    }
});

test('the gift money of a lucky draw reaches the store when its show ends', t => {
    const { c } = play(t);
    group.LockLuky = true;
    // The second grant runs as the callback of the first, and both are held back: the store stays
    // at 1000 while the group counts 50 + 20 = 70.
    grant(c, [[ITEM.giftMoney, 50]], GAIN.silent, () => grant(c, [[ITEM.giftMoney, 20]], GAIN.silent));
    assert.deepEqual([store.QueryAmount(ITEM.giftMoney), group.GetByType(ITEM.giftMoney)], [1000, 70]);
    group.LockLuky = false;
    assert.equal(store.QueryAmount(ITEM.giftMoney), 1070);
    group.LockLuky = true;
    // The role can spend what the client doesn't show yet. Both payments happen under the lock, so
    // 1070 - 1070 + 50 - 50 must leave 0 once it opens.
    pay(c, [[ITEM.giftMoney, 1070]]);
    grant(c, [[ITEM.giftMoney, 50]], GAIN.silent);
    assert.equal(group.GetByType(ITEM.giftMoney), 50);
    pay(c, [[ITEM.giftMoney, 50]]);
    group.LockLuky = false;
    assert.equal(store.QueryAmount(ITEM.giftMoney), 0);
});

test('a login brings a thousand instances back with their attributes', t => {
    const { c } = play(t, [
        [SWORD, 1000],
        [FEATHER, 7],
    ]);
    leave();
    assert.equal(store.QueryAmount(SWORD), 0);
    // The emptied store is filled from the role alone, as at a login, and `OnLoginEnd` comes after
    // the last packet.
    sendItems(c);
    store.OnLoginEnd();
    assert.deepEqual([store.TotalOCBagNum, store.QueryAmount(FEATHER)], [1000, 7]);
    assert.ok(store.GetItemTypeArr(SWORD).every(item => item.GetAttr(11) === item.ID));
});

test('no shop sells a second one of what has a single use', () => {
    // `card` and `held` are the one card and the one item that the player owns, with 0 for none.
    // The worn title owns card 8000002 and no item, so only the first callback can answer yes.
    const cases: [what: string, item: number, amount: number, card: number, held: number, isUseless: boolean][] = [
        ['a new title', 88000002, 1, 0, 0, false],
        ['a worn title', 88000002, 1, 8000002, 0, true],
        ['a title in the bag', 88000002, 1, 0, 88000002, true],
        ['a ring that runs out', 102000001, 1, 22000001, 102000001, false],
        ['a dress, which takes spare copies', 89000002, 1, 9000002, 89000002, false],
        ['a decoration', 2006001, 1, 0, 2006001, true],
        ['an owned face', ITEM.card, 19000001, 19000001, 0, true],
    ];
    for (const [what, idItemType, unItemAmount, card, item, expected] of cases)
        assert.equal(
            isUseless(
                { idItemType, unItemAmount },
                type => type === card,
                type => type === item,
            ),
            expected,
            what,
        );
});

test('what a shop sells gives less when it is split than it has cost', () => {
    // Tells how much of a currency one piece yields when split: its own money value if it splits
    // into that currency, otherwise the amount in its split gift, or 0 if the gift has none.
    const worthOf = (type: number, currency: number) =>
        splitCurrencyOf(type) === currency
            ? s_item_type.Ins.Query(type)!.money_val
            : (s_gift.Ins.QueryImm(splitGiftOf(type)).find(it => it.itemtype === currency)?.item_data ?? 0);
    const gainful = valuesOf(s_shop.Ins.dicData)
        .flat()
        .filter(({ itemObj, usCellType, unCellPrice }) => {
            // Two pieces that yield 50 each are worth 100, which is already too much at a price of
            // 100. Goods without a price are left out.
            const worth = itemObj.reduce((sum, it) => sum + it.unItemAmount * worthOf(it.idItemType, usCellType), 0);
            return worth >= unCellPrice && unCellPrice > 0;
        });
    assert.deepEqual(
        gainful.map(good => good.title),
        [],
    );
});

test('the pieces for the stars of every god and pet are given by something', () => {
    // A cost type of 0 means that there is nothing to give, so such cards can't be missing. Names
    // are collected instead of a count, so that a failure tells which cards lack a source.
    const given = new Set(valuesOf(s_gift.Ins.dicData).flatMap(items => items.map(it => it.itemtype))),
        missing = [CARD_KIND.mercenary, CARD_KIND.godMercenary]
            .flatMap(kind => s_card.Ins.QueryByType(kind))
            .filter(([type]) => s_card.Ins.GetBreakCostType(type) && !given.has(s_card.Ins.GetBreakCostType(type)))
            .map(([type]) => s_card.Ins.QueryName(type));
    assert.deepEqual(missing, []);
});
