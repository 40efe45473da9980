// The treasure map: digging, its task's guard, and its shop.
import { many, rec, u8 } from '#core';
import {
    ACT_TYPE,
    ATTR,
    DAY_SECONDS,
    GAIN,
    ITEM,
    MsgShop,
    s_item_create,
    s_item_type,
    SHOP,
    TASK_TYPE,
    ShopRefreshInfoItem,
    TREASURE_MAP_ONE_KEY_VIP,
    TREASURE_SHOP_DISCOUNT,
    TREASURE_SHOP_MAX_REFRESH_TIMES,
} from '#game';
import { TREASURE_MAPS, MsgVX, MsgVX2, s_treasure_map_award, treasureTier } from '#late';
import { on } from '../../game/answers';
import { activityRule } from '../../game/battle/activities';
import { body, type Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { atLogin, beforeLogin, eachMinute } from '../../game/hooks';
import { grant, held, pay, type Amount } from '../../game/items';
import { pick } from '../../game/random';
import { attr } from '../../game/role';
import { clearCounts, goodsOf, makeGood, sendCounts, shopRule, shopsOf } from '../../game/shops';
import { roleState, tells } from '../../game/state';
import { currentTask, isClaimed, isFinished, setClaimed } from '../../game/tasks';
import { addFind, boxCounts, dropFind, findsOf, sendFinds } from '../../game/treasureFinds';

/** What a used map has brought and nobody has claimed yet. */
const drawn = roleState('treasureDrawn', () => ({ award: null as Amount | null }));

function claim(c: Connection): boolean {
    const { award } = drawn(c);
    if (!award) return false;
    drawn(c).award = null;
    addFind(c, award);
    return true;
}

on(MsgVX.UseTMItem, (c, type) => {
    if (!TREASURE_MAPS.includes(type) || !pay(c, [[type, 1]])) return;
    claim(c);
    const prize = pick(c.random, s_treasure_map_award.Ins.prizesOf(type, treasureTier(attr(c, ATTR.level))), it => it.rate);
    drawn(c).award = [prize.gift_item, prize.gift_num];
    c.send(MsgVX2, 233, type, prize.award_id);
});
// A page that was closed during the draw doesn't ask for it.
beforeLogin(c => void claim(c));
on(MsgVX.GetTMAward, c => c.send(MsgVX, 171, Number(claim(c))));

/** One price for each kind of piece of which too few are held, whatever their number. */
on(MsgVX.BuyTMItem, (c, type) => {
    const recipe = type === ITEM.rareTreasureMap ? s_item_create.Ins.Query(type) : undefined,
        pieces = recipe ? [0, 1, 2, 3, 4].map((slot): Amount => [recipe.GetType(slot), recipe.GetNum(slot)]) : [],
        missing = pieces.filter(([piece, count]) => piece && held(c, piece) < count),
        items = missing.map(([piece]) => s_item_type.Ins.Query(piece)!),
        cost = items.reduce((sum, it) => sum + it.emoney_price, 0);
    if (missing.length && pay(c, [[items.at(-1)!.emoney_type || ITEM.premiumMoney, cost]])) grant(c, missing, GAIN.toasts);
});

on(MsgVX2.AuspiciousBoxNum, c => c.send(MsgVX2, 166, boxCounts(c)));

on(MsgVX2.GetTempBackpack, c => {
    grant(
        c,
        findsOf(c).map(({ type, count }): Amount => [type, count]),
        GAIN.toasts,
    );
    for (const { id } of [...findsOf(c)]) dropFind(c, id);
});

const guardTask = (c: Connection) => currentTask(c, TASK_TYPE.treasure)!;

// The guard: one who has beaten him may sweep what is left of the task.
activityRule([ACT_TYPE.treasureTask], {
    mayFight: (c, _map, sweeps) => !isClaimed(c, guardTask(c)) && (!sweeps || attr(c, ATTR.vipLevel) >= TREASURE_MAP_ONE_KEY_VIP),
    onWin(c) {
        did(c, 'treasureGuardBeaten');
        // The guard's finds are its award.
        if (isFinished(c, guardTask(c))) setClaimed(c, TASK_TYPE.treasure, () => true);
    },
});

// The shop

/** Item, count, price, and what it is paid with. */
// prettier-ignore
const WARES: [item: number, count: number, price: number, currency: number][] = [
    [ITEM.rareTreasureMap, 1, 80, ITEM.premiumMoney], [ITEM.taskResetTicket, 1, 30, ITEM.premiumMoney], [ITEM.luckyBoxKeyA, 2, 60, ITEM.premiumMoney],
    [ITEM.enhanceStone, 20, 60000, ITEM.money], [ITEM.wingRankItem, 5, 50000, ITEM.money], [ITEM.roleSkillBook, 2, 40000, ITEM.money],
    [ITEM.luckyBoxKeyB, 2, 90, ITEM.premiumMoney], [ITEM.treasureMap, 3, 40, ITEM.premiumMoney], [ITEM.recruitTicket, 1, 150, ITEM.premiumMoney],
    [ITEM.godMercenaryDrug, 5, 60000, ITEM.money], [ITEM.recastStone, 5, 50000, ITEM.money], [ITEM.godStarStone, 2, 80000, ITEM.money],
];
const SHOWN = 6;
const LIMIT = 3;
const RECOVERY = DAY_SECONDS / 6;

const refreshes = roleState('treasureShop', () => ({ left: TREASURE_SHOP_MAX_REFRESH_TIMES, next: 0 }));

shopRule(SHOP.treasureMap, {
    goods(c) {
        const first = SHOWN * (shopsOf(c).resets[SHOP.treasureMap] ?? 0);
        return Array.from({ length: SHOWN }, (_, place) => {
            const at = (first + place) % WARES.length,
                [item, count, price, currency] = WARES[at];
            return makeGood(SHOP.treasureMap * 1000 + at + 1, [[currency, price]], [[item, count]], { limit: LIMIT, oldPrice: price });
        });
    },
});

tells(MsgShop, 35, (c, tell) => {
    const { left, next } = refreshes(c),
        record = ShopRefreshInfoItem.of({ u8ShopType: SHOP.treasureMap, u8FreeNum: left, nFreeNumRecoverTime: next });
    tell(body(w => many(u8, rec(ShopRefreshInfoItem)).write(w, [record])));
});

function recover(c: Connection): void {
    const state = refreshes(c);
    while (state.left < TREASURE_SHOP_MAX_REFRESH_TIMES && state.next <= c.now) {
        state.left++;
        state.next += RECOVERY;
    }
}

beforeLogin(recover);
atLogin(sendFinds);
eachMinute(recover);

on(MsgVX2.ShopRefreshWithRateReq, (c, shop) => {
    const state = refreshes(c),
        isDone = shop === SHOP.treasureMap && state.left > 0;
    if (isDone) {
        if (state.left-- === TREASURE_SHOP_MAX_REFRESH_TIMES) state.next = c.now + RECOVERY;
        const { resets } = shopsOf(c);
        resets[shop] = (resets[shop] ?? 0) + 1;
        clearCounts(c, shop);
    }
    c.send(MsgVX2, 169, isDone);
});

on(MsgVX2.ShopOneKeyBuy, (c, shop) => {
    const { bought } = shopsOf(c),
        goods = goodsOf(c, shop).filter(it => it.costInfo[0].costItem === ITEM.premiumMoney && !bought[it.goodID]),
        total = goods.reduce((sum, it) => sum + it.costInfo[0].costNum, 0),
        price = Math.floor((total * Math.round(100 * TREASURE_SHOP_DISCOUNT)) / 100);
    if (shop !== SHOP.treasureMap || !goods.length || !pay(c, [[ITEM.premiumMoney, price]])) return;
    for (const good of goods) bought[good.goodID] = 1;
    did(c, 'bought', goods.length);
    grant(
        c,
        goods.flatMap(it => it.itemObj.map((item): Amount => [item.idItemType, item.unItemAmount])),
        GAIN.toasts,
    );
    sendCounts(c, shop);
});
