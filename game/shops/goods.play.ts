import { player, type Button } from '#engine';
import { InBuffer } from '#core';
import {
    ARTIFACT_SHOP_TAB,
    askToBuy,
    ATTR,
    CfgOpFunc,
    HALL_TAB,
    ITEM,
    JUMP,
    MsgCard2,
    MsgShop,
    PlayerMainMgr,
    SHOP,
    shopResetsLeft,
    ShopRefreshMgr,
    ui,
    VQComStr,
    VQShopMgr,
    WND,
    type s_shop_item,
} from '#game';
import { held, type Play, type Plays } from '#play';
import { TEXT } from '#texts';

const goodsOf = (type: number) => VQShopMgr.Ins.GetShopArr(type);
const good = (id: number) => goodsOf(Math.floor(id / 1000)).find(it => it.goodID === id)!;
const idsOf = (type: number) =>
    goodsOf(type)
        .map(it => it.goodID)
        .join();
const listed = (p: Play, wnd: number, list = 'list') => ui.GetListData<s_shop_item>(p.part(wnd, list));
const cellOf = (p: Play, wnd: number, id: number, list = 'list') => p.row(wnd, list, (it: s_shop_item) => it.goodID === id);
const toast = (p: Play, id: number) => p.reads(VQComStr.Ins.Get(id));

async function enter(p: Play, entry: string, wnd: number): Promise<void> {
    PlayerMainMgr.Ins.StopAtkDB();
    if (!p.isShown(WND.mainCity)) await p.tap(WND.bottomBar, 'btCity');
    await p.shown(WND.mainCity);
    if (!p.isShown(WND.mainCity, entry)) await p.tap(WND.mainCity, 'shop');
    await p.tap(WND.mainCity, entry);
    await p.shown(wnd);
}

/** Taps the given buttons of the open buy dialog, and buys. */
async function buy(p: Play, ...steps: string[]): Promise<void> {
    await p.wait(500);
    for (const step of [...steps, 'buy']) await p.tap(WND.buyQuantity, step);
    await p.gone(WND.buyQuantity);
}

export default {
    samples: {
        [WND.buyQuantity]: () => askToBuy(good(126002)),
        [WND.shop]: () => ui.openFor(WND.shop, SHOP.serverWarStars),
        [WND.allShops]: () => ui.openFor(WND.allShops, SHOP.premium),
        [WND.fashionShop]: () => ui.openFor(WND.fashionShop, SHOP.fashion, 9000002),
        [WND.seniorTeamShop]: () => ui.openFor(WND.seniorTeamShop),
        [WND.artifactShop]: () => ui.openFor(WND.artifactShop, ARTIFACT_SHOP_TAB.artifacts),
        // The unfolded title list hides parts of other texts.
        [WND.godMercenaryShop]: { open: () => ui.openFor(WND.godMercenaryShop, 0), spare: ['title_g'] },
        [WND.equipmentCopyShop]: {},
        [WND.serverWideShop]: {},
        [WND.vieBattleShop]: {},
        [WND.loveShop]: {},
        [WND.jadePavilion]: () => ui.openFor(WND.welfareHall, HALL_TAB.jadePavilion),
    },
    ways: {
        'who taps a good twice a second opens it and buys it, once': async p => {
            await p.command(`item ${ITEM.soulCoin} 100000`);
            ui.openFor(WND.artifactShop, ARTIFACT_SHOP_TAB.artifacts);
            await p.tap(await p.row(WND.artifactShop, 'list'));
            await p.shown(WND.buyQuantity, 'buy');
            await p.wait(500);
            const button = p.part<Button>(WND.buyQuantity, 'buy'),
                { x, y } = button.localToGlobal(button.width / 2, button.height / 2);
            await p.close(WND.buyQuantity);
            await p.wait(1000);
            const before = held(ITEM.soulCoin),
                paid: number[] = [];
            for (let taps = 0; taps < 6; taps++) {
                player.touch.begin(x, y, 0);
                await p.wait(60);
                player.touch.end(x, y, 0);
                await p.wait(440);
                if (held(ITEM.soulCoin) < (paid.at(-1) ?? before)) paid.push(held(ITEM.soulCoin));
            }
            p.equal(paid.length, 1, 'Purchases');
        },

        'a good is bought up to its limit, and stays sold out': {
            play: async p => {
                await enter(p, 's_yuan', WND.allShops);
                const pills = good(111006),
                    [money, owned] = [held(ITEM.premiumMoney), held(pills.idItemType)];
                await p.tap(await cellOf(p, WND.allShops, pills.goodID));
                await buy(p, 'add', 'add');
                p.equal([money - held(ITEM.premiumMoney), held(pills.idItemType) - owned, pills.hasByeNum], [270, 15, 3]);
                await p.tap(await cellOf(p, WND.allShops, pills.goodID));
                await buy(p, 'add10');
                const cell = await cellOf(p, WND.allShops, pills.goodID);
                await p.tap(cell);
                await toast(p, TEXT.goodSoldOut);
                p.equal([cell.sellout.visible, pills.hasByeNum], [true, 5]);
                await p.picture('sold out');

                await p.command(`item ${ITEM.premiumMoney} ${-held(ITEM.premiumMoney)}`);
                await p.tap(await cellOf(p, WND.allShops, 111002));
                await p.tap(WND.buyQuantity, 'buy');
                await toast(p, TEXT.askRechargePremium);
            },
            afterReload: async p => {
                await p.until(() => good(111006)?.hasByeNum === 5);
                p.equal(ShopRefreshMgr.Ins.GetShopRefItem(SHOP.treasureMap)?.u8FreeNum, 3);
                await p.command('day');
                await p.until(() => good(111006).hasByeNum === 0);
            },
        },

        'prices rise in steps, a level brings new goods, and a look is bought': async p => {
            await enter(p, 's_rong', WND.shop);
            const points = held(ITEM.pkPoints);
            await p.tap(await cellOf(p, WND.shop, 3001));
            await buy(p);
            await p.tap(await cellOf(p, WND.shop, 3001));
            await p.tap(WND.buyQuantity, 'add10');
            await p.reads('x648', WND.buyQuantity);
            await buy(p);
            p.equal(points - held(ITEM.pkPoints), 90 + 648);
            await p.tap(WND.shop, 'close');

            await enter(p, 's_pet', WND.shop);
            const count = listed(p, WND.shop).length;
            await p.command('level 125');
            await p.until(() => listed(p, WND.shop).length === count + 1);
            await p.picture('pets');
            await p.close(WND.shop);
            await enter(p, 's_fashion', WND.shop);
            await p.tap(await p.row(WND.shop, 'list', good => good.title === '赤焰駒'));
            await p.tap(WND.buyQuantity, 'preview');
            await p.tap(WND.appearanceBook, 'close');

            await enter(p, 's_zb_Shop', WND.fashionShop);
            for (const kind of [0, 1, 2, 4, 3]) {
                await p.tap(await p.row(WND.fashionShop, 'type_list', kind));
                await p.wait(300);
                await p.picture(`kind ${kind}`);
            }
            const wings = await cellOf(p, WND.fashionShop, 126001, 'shop_item_list');
            p.equal([wings.model_wing.numChildren > 0, wings.model_mount.numChildren], [true, 0], 'The models of a reused row');
            await p.tap(wings.btnBuy);
            await buy(p);
            p.equal(good(126001).hasByeNum, 1);
            await p.tap(await p.row(WND.fashionShop, 'type_list'));
            const mount = await cellOf(p, WND.fashionShop, 126002, 'shop_item_list'),
                money = held(ITEM.premiumMoney);
            p.equal(mount.cost.text, 'x2016', 'The price of an activity');
            await p.tap(mount.btnBuy);
            await buy(p);
            p.equal(money - held(ITEM.premiumMoney), 2016);
        },

        'the equipment shops lock goods, sell by fifties and by band': async p => {
            await enter(p, 's_eqp', WND.equipmentCopyShop);
            await p.tap((await cellOf(p, WND.equipmentCopyShop, 116004, 'shop_item_list')).buy);
            await p.reads(VQComStr.Ins.Format(TEXT.goodNeedsEquipmentCopies, 10));
            await p.tap((await cellOf(p, WND.equipmentCopyShop, 116001, 'shop_item_list')).buy);
            await buy(p, 'add10');
            MsgShop.CreateBuyItemReq(SHOP.equipmentCopy, 116004, 1).send();
            await toast(p, TEXT.purchaseFailed);
            p.equal([good(116001).hasByeNum, good(116004).hasByeNum], [51, 0]);
            await p.tap(await p.row(WND.equipmentCopyShop, 'level_list', 2));
            await p.picture('orange');
            await p.tap((await p.row(WND.equipmentCopyShop, 'shop_item_list')).buy);
            await buy(p);
            await p.close(WND.equipmentCopyShop);

            await enter(p, 'bt_senior', WND.seniorTeamShop);
            await p.tap(await p.row(WND.seniorTeamShop, 'level_list', 3));
            await p.command(`item ${ITEM.firstSeniorShopCurrency} ${9 - held(ITEM.firstSeniorShopCurrency)}`);
            await p.tap(await cellOf(p, WND.seniorTeamShop, 197001, 'shop_item_list'));
            await p.tap(WND.buyQuantity, 'add');
            await buy(p);
            p.equal([held(ITEM.firstSeniorShopCurrency), listed(p, WND.seniorTeamShop, 'shop_item_list')[0].saleLev], [1, 60]);
        },

        'a server-wide count rises for all players': async p => {
            await enter(p, 'xs_Shop', WND.serverWideShop);
            await p.tap(await cellOf(p, WND.serverWideShop, 214001));
            await buy(p, 'add');
            await p.reads('2/30', WND.serverWideShop);
            await p.switchAccount();
            await p.until(() => good(214001)?.globalHasBuyNum === 2);
            p.equal(good(214001).hasByeNum, 0);
        },

        'resets change the goods, and soul coins are got where they lack': async p => {
            await enter(p, 'bj_shop', WND.artifactShop);
            const [first, tickets] = [idsOf(SHOP.artifacts), held(ITEM.soulShopResetItem)];
            await p.tap(WND.artifactShop, 'get_new');
            await p.until(() => idsOf(SHOP.artifacts) !== first);
            p.equal(held(ITEM.soulShopResetItem), tickets, 'The tickets after a free reset');
            await p.command(`attr ${ATTR.vipLevel} 1`);
            await p.wait(500);
            await p.tap(WND.artifactShop, 'get_new');
            await p.confirm();
            await p.until(() => held(ITEM.soulShopResetItem) === tickets - 1);
            await p.command(`attr ${ATTR.vipLevel} 2`);
            p.equal(shopResetsLeft(SHOP.artifacts), 1, 'Free resets that a higher VIP level brings after a ticket');
            await p.command(`attr ${ATTR.vipLevel} 1`);
            await p.command(`item ${ITEM.soulCoin} ${-held(ITEM.soulCoin)}`);
            await p.tap(await p.row(WND.artifactShop, 'list'));
            await buy(p);
            await p.shown(WND.currencyConversion);
            await p.picture('soul coins');
            await p.tap(WND.currencyConversion, 'btn_do');
            await p.until(() => held(ITEM.soulCoin) === 80);
            await p.close(WND.currencyConversion);
            await p.close(WND.artifactShop);

            CfgOpFunc(JUMP.vieBattleShop);
            const [before, money] = [idsOf(SHOP.viePoints), held(ITEM.premiumMoney)];
            await p.tap(WND.vieBattleShop, 'get_new');
            await p.until(() => idsOf(SHOP.viePoints) !== before);
            await p.wait(500);
            await p.tap(WND.vieBattleShop, 'get_new');
            await toast(p, TEXT.shopResetsOfDayUsed);
            p.equal(money - held(ITEM.premiumMoney), 500);
        },

        'a newcomer learns which VIP level resets goods for free': {
            role: 'novice',
            commands: ['level 40'],
            async play(p) {
                await enter(p, 'bj_shop', WND.artifactShop);
                await p.reads('VIP1起免費', WND.artifactShop);
                await p.picture('no free resets');
                p.equal(!p.part(WND.artifactShop, 'get_new').refusal, false, 'The button looks ready');
            },
        },

        'a good that is about to be bought takes its new price at midnight': async p => {
            await enter(p, 'bj_shop', WND.artifactShop);
            await p.tap(await p.row(WND.artifactShop, 'list', 4));
            await p.reads('x240', WND.buyQuantity);
            await p.command('day');
            await toast(p, TEXT.offerChanged);
            await p.reads('x300', WND.buyQuantity);
        },

        'when a sale ends, the open shop shows the new price, and a finger that is already down pays nothing': async p => {
            await enter(p, 's_yuan', WND.allShops);
            const cell = await cellOf(p, WND.allShops, 111009),
                money = held(ITEM.premiumMoney);
            await p.tap(cell);
            await p.reads('x56', WND.buyQuantity);
            // No activity runs any more.
            MsgCard2.reply42.handle(new InBuffer(new Uint8Array(2)));
            await p.hold(WND.buyQuantity, 'buy', 100);
            await toast(p, TEXT.stateChanged);
            p.equal([cell.cost.text, held(ITEM.premiumMoney)], ['x80', money]);
        },

        'spare chips of god mercenaries are split, and others found by their element and bought': async p => {
            await enter(p, 'zs_senior', WND.godMercenaryShop);
            await p.tap(WND.godMercenaryShop, 'title_g');
            await p.picture('titles');
            await p.tap(await p.row(WND.godMercenaryShop, 'title_list', 2));
            await p.until(() => p.part(WND.godMercenaryShop, 'bt_pos_skill2').selected);
            await p.tap(WND.godMercenaryShop, 'bt_pos_skill101');
            p.equal(
                listed(p, WND.godMercenaryShop).map(it => it.idItemType),
                [60508],
            );
            const [chips, marks] = [held(60508), held(ITEM.godMercenaryCurrency)];
            await p.tap(WND.godMercenaryShop, 'go0');
            await p.tap((await p.row(WND.splitting, 'list', it => it.type !== 60508)).buy);
            await p.confirm();
            await p.until(() => held(ITEM.godMercenaryCurrency) > marks);
            await p.close(WND.splitting);
            await p.tap(await p.row(WND.godMercenaryShop, 'list'));
            await buy(p);
            p.equal(held(60508) - chips, 5);
        },
    },
} satisfies Plays;
