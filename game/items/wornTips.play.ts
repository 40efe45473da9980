import { EquipMgr, IsEquipItem, ITEM, ui, VQShopMgr, WND, WndBag, type s_shop_item } from '#game';
import { EquipInfoEx, EquipSoulRankUpInfo, ExtraAttrInfo, GuardEquipAttrInfo, RankPlayerMgr, UserGuardEquipInfo } from '#late';
import { held, type Plays } from '#play';

const WEAPON = 1;

function showWornWeapon(): void {
    const { TypeID, itemID } = EquipMgr.Ins.GetPosInfoByIndex(WEAPON)!;
    ui.openFor(WND.wornEquipmentTip, TypeID, itemID);
}

function equipmentGood(): s_shop_item {
    const goods = [...VQShopMgr.Ins.GetAllShops().keys()].flatMap(type => {
        VQShopMgr.Ins.fill(type);
        return VQShopMgr.Ins.GetShopArr(type);
    });
    return goods.find(good => IsEquipItem(good.idItemType) && good.idItemType < 100000000)!;
}

export default {
    samples: {
        [WND.wornEquipmentTip]: showWornWeapon,
        [WND.otherPlayerEquipmentTip]: () => {
            const pos = WEAPON;
            RankPlayerMgr.Ins.take(1, {
                forged: [EquipInfoEx.of({ pos, itemType: 90005001, attrInfos: [ExtraAttrInfo.of({ attrType: 2, attrVal: 300 })] })],
                souls: [EquipSoulRankUpInfo.of({ pos, soulLev: 3 })],
                guards: [
                    UserGuardEquipInfo.of({
                        pos,
                        itemType: 110001001,
                        guardEqpAttrInfos: [GuardEquipAttrInfo.of({ attrType: 1, attrVal: 900, attrQuality: 4, attrStarLev: 2 })],
                    }),
                ],
            });
            ui.openFor(WND.otherPlayerEquipmentTip, 1, pos);
        },
        [WND.amuletItemTip]: {},
        [WND.starshineAmuletItemTip]: {},
        [WND.equipmentCompare]: () => ui.openFor(WND.equipmentCompare, equipmentGood()),
    },
    ways: {
        'the tip of a worn piece leads to its enhancement, and a slot to its jewels': async p => {
            await p.tap(WND.bottomBar, 'btRole');
            await p.tap(WND.roleHero, `equip${WEAPON}`);
            await p.tap(WND.wornEquipmentTip, 'Btn_qianghua');
            await p.shown(WND.equipmentEnhance);
            await p.close(WND.equipmentEnhance);
            showWornWeapon();
            await p.tap(WND.wornEquipmentTip, 'bs1');
            await p.shown(WND.jewelSlots);
        },

        'the amulets of the bag have tips of their own, which remember the element': {
            commands: [`item ${ITEM.amulet}`, `item ${ITEM.starAmulet}`],
            play: async p => {
                const tapAmulet = async (type: number) => p.tap((await p.row(WND.bag, 'list', cell => cell.dInfo?.TypeID === type)).p);
                ui.openFor(WND.bag);
                await p.tap(WND.bag, 'Item');
                await tapAmulet(ITEM.amulet);
                await p.tap(WND.amuletItemTip, 'btnCheck');
                await tapAmulet(ITEM.starAmulet);
                await p.tap(WND.starshineAmuletItemTip, 'xb4');
                await p.tap(WND.starshineAmuletItemTip, 'btnCheck');
                await tapAmulet(ITEM.starAmulet);
                await p.reads('陽·', WND.starshineAmuletItemTip);
            },
        },

        'a piece is bought beside the worn one': async p => {
            await p.pauseFights();
            await p.visit('shop');
            await p.tap(WND.mainCity, 'bt_senior');
            const cell = await p.row(WND.seniorTeamShop, 'shop_item_list', it => IsEquipItem(it.idItemType)),
                good: s_shop_item = cell.data,
                had = held(good.idItemType);
            await p.command(`item ${good.usCellType} ${good.unCellPrice}`);
            await p.tap(cell);
            await p.tap(WND.equipmentCompare, 'buy');
            await p.until(() => held(good.idItemType) > had);

            // A full bag refuses the next, and the way to it leads in front of both windows.
            await p.close(WND.redEquipmentTip);
            await p.command(`item 90001001 ${WndBag.Ins.HasCellNum()}`);
            await p.tap(await p.row(WND.seniorTeamShop, 'shop_item_list', it => IsEquipItem(it.idItemType) && it.left));
            await p.tap(WND.equipmentCompare, 'buy');
            await p.confirm();
            await p.tap(WND.bag, 'smelt');
        },
    },
} satisfies Plays;
