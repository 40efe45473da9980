import { UIMgr } from '#core';
import { ACT_TYPE, BattleMgr, ITEM, SHOP, ShopRefreshMgr, TaskMgr, TASK_TYPE, TMBoxMgr, TreasureMapMgr, ui, VQShopMgr, WND } from '#game';
import { ActivityMgr, AuspiciousBoxMgr, MsgVX, MsgVX2, WndTMGet } from '#late';
import { held, type Play, type Plays } from '#play';

const isThere = () => BattleMgr.Ins.GetCurMapData()?.activity_type === ACT_TYPE.treasureMap;
const finds = () => TMBoxMgr.Ins.GetTempBackpackInfoNum();
const boxes = () => AuspiciousBoxMgr.Ins.getItems[ITEM.luckyBoxKeyA];

async function enter(p: Play): Promise<void> {
    await p.pauseFights();
    await p.visit('bt_baozang');
    await p.until(isThere, 60);
    await p.shown(WND.treasureMap);
}

export default {
    samples: {
        [WND.treasureMap]: { open: p => (isThere() ? ui.openFor(WND.treasureMap) : enter(p)), spare: ['leave', 'use'] },
        [WND.treasureMapDraw]: {
            open: async p => {
                await p.command(`item ${ITEM.treasureMap} 1`);
                MsgVX.UseTMItem(ITEM.treasureMap).send();
                await p.until(() => ActivityMgr.Ins.MapItem);
                ui.openFor(WND.treasureMapDraw);
            },
            // The prizes beside the drawn one are chance. The draw begins by itself, and the window closes by itself.
            mayDiffer: ['list', 'sure', 'time', 'auto_time'],
        },
        [WND.treasureMapPurchase]: () => ui.openFor(WND.treasureMapPurchase, { 77001011: 2, 77001012: 2, 77001013: 1, 77001014: 1 }),
        [WND.treasureMapDigging]: () => ui.openFor(WND.treasureMapDigging, 8000001),
        // A draw that a closed page left open has come in by the next login.
        [WND.temporaryBox]: { mayBeEmpty: true, mayDiffer: ['list', 'sell'] },
    },
    ways: {
        'treasure maps are used, their awards drawn and taken from the box': {
            commands: ['level 100', `item ${ITEM.treasureMap} 2`],
            async play(p) {
                const checkLight = () => {
                    const lit: number[] = [];
                    ui.CallVisibleListItem(WndTMGet.Ins.curSkin?.list, function (this: any) {
                        if (this.select.visible) lit.push(this.data);
                    });
                    p.equal(lit, [WndTMGet.Ins.CurId], 'The lit prizes');
                };
                // The panel of maps makes room for the chat, however that stood before.
                const height = () => p.part(WND.treasureMap, 'lower').bottom;
                await p.tap(WND.chatBar, 'chat.expand');
                await enter(p);
                const unfolded = height();
                await p.picture('map');
                await p.tap(WND.chatBar, 'chat.expand');
                p.equal(unfolded > height(), true, `${unfolded} is above ${height()}`);
                await p.tap(WND.treasureMap, 'btBag');
                await p.tap(WND.treasureMap, 'item1.use');
                await p.shown(WND.treasureMapDraw);
                await p.tap(WND.treasureMapDraw, 'sure');
                await p.wait(400);
                await p.picture('draw');
                await p.until(() => finds() > 0, 20);
                checkLight();
                const first = finds();
                // The next map follows, with a draw of its own.
                await p.tap(WND.drawResult, 'award');
                await p.until(() => finds() > first, 30);
                checkLight();
                await p.close(WND.drawResult);
                await p.gone(WND.treasureMapDraw, '', 20);
                await p.tap(WND.treasureMap, 'bbx');
                await p.picture('box');
                await p.tap(WND.temporaryBox, 'get');
                await p.confirm();
                await p.until(() => !finds());
            },
        },
        'what a map has brought comes in, too, when its window is tapped away before it has come': {
            commands: [`item ${ITEM.treasureMap} 1`],
            async play(p) {
                await enter(p);
                p.withholdFiles(5);
                MsgVX.UseTMItem(ITEM.treasureMap).send();
                await p.until(() => UIMgr.Ins.IsWndOpn(WND.treasureMapDraw));
                UIMgr.Ins.CloseWindow(WND.treasureMapDraw);
                await p.until(() => finds() > 0, 20);
            },
        },
        'what a map has brought isn’t lost with the page': {
            commands: [`item ${ITEM.treasureMap} 1`],
            async play(p) {
                await enter(p);
                ui.openFor(WND.bag);
                await p.tap(WND.bag, 'Item');
                await p.tap((await p.row(WND.bag, 'list', cell => cell.dInfo?.TypeID === ITEM.treasureMap)).p);
                await p.tap(WND.itemTip, 'btnCheck');
                await p.until(() => p.canTap(p.part(WND.treasureMapDraw, 'sure')), 3, 'the draw in front of the bag');
            },
            afterReload: async p => p.equal(finds() > 0, true, 'A find'),
        },
        'the hero beats the guard by himself, the task is reset, and a box is opened': {
            commands: [`item ${ITEM.luckyBoxKeyA} 20`, `item ${ITEM.taskResetTicket} 1`],
            async play(p) {
                await enter(p);
                for (const quits of [true, false]) {
                    await p.tap(WND.treasureMap, 'auto');
                    await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 60, 'the battle');
                    await p.wait(1000);
                    if (quits) BattleMgr.Ins.QuitBattle();
                    p.equal(p.part(WND.treasureMap, 'auto').selected, !quits, 'Whether he goes on by himself');
                }
                BattleMgr.Ins.SkipBattle();
                await p.shown(WND.treasureMap, 'Reset', 60);
                await p.tap(WND.treasureMap, 'Reset');
                await p.tap(WND.treasureTaskReset, 'btn_do');
                await p.until(() => TaskMgr.Ins.GetResetCount(TASK_TYPE.treasure) === 1);
                await p.shown(WND.treasureMap, 'auto');
                await p.until(() => boxes() === 5);
                const places = () => TreasureMapMgr.Ins['boxes'].map(({ effect }) => [effect.worldX, effect.worldY]),
                    before = places();
                await p.tap(WND.treasureMap, 'item3.use');
                await p.shown(WND.treasureLuckyBox, '', 60);
                await p.wait(500);
                p.equal(places(), before, 'The boxes once he has run to one');
                await p.tap(WND.treasureLuckyBox, 'seek_one');
                await p.until(() => boxes() === 4);
                // No more are opened than lie there, until the next day brings new ones.
                MsgVX2.AuspiciousBoxOpenReq(ITEM.luckyBoxKeyA, 5).send();
                await p.wait(500);
                p.equal([boxes(), held(ITEM.luckyBoxKeyA) >= 9], [4, true], 'Boxes left, and keys for five');
                await p.command('day');
                await p.until(() => boxes() === 5);
            },
        },
        'missing pieces are bought, a map composed, and the shop renewed and bought out': {
            async play(p) {
                await enter(p);
                const maps = held(ITEM.rareTreasureMap);
                await p.tap(WND.treasureMap, 'hc');
                await p.picture('compose');
                await p.tap(WND.treasureMapCompose, 'use');
                await p.tap(WND.treasureMapPurchase, 'buy');
                await p.until(() => held(77001014) === 2);
                await p.tap(WND.treasureMapCompose, 'use');
                await p.until(() => held(ITEM.rareTreasureMap) === maps + 1);
                await p.close(WND.treasureMapCompose);
                await p.tap(WND.treasureMap, 'bzsd');
                const first = await p.until(() => VQShopMgr.Ins.GetShopArr(SHOP.treasureMap)[0]?.goodID);
                await p.picture('shop');
                await p.tap(WND.treasureMapShop, 'buy');
                await p.confirm();
                await p.until(() => VQShopMgr.Ins.GetShopArr(SHOP.treasureMap)[0].hasByeNum === 1);
                await p.tap(WND.treasureMapShop, 'get_free');
                await p.confirm();
                await p.until(() => VQShopMgr.Ins.GetShopArr(SHOP.treasureMap)[0]?.goodID !== first);
                p.equal(ShopRefreshMgr.Ins.GetShopRefItem(SHOP.treasureMap)?.u8FreeNum, 2, 'Free renewals');
                await p.tap(WND.treasureMapShop, 'close');
                await p.tap(WND.treasureMap, 'leave');
                await p.until(() => !isThere(), 60);
            },
        },
    },
} satisfies Plays;
