import { ATTR, ITEM, PKG, ui, VQComAttrMgr, WND, WndBag, type EqpSelItemInfo } from '#game';
import { held, type Play, type Plays } from '#play';

const SWORD = 90001001,
    FRAGMENT = 12002000;
const cellOf = (p: Play, type: number) => p.row(WND.bag, 'list', (cell: Partial<EqpSelItemInfo>) => cell.dInfo?.TypeID === type);

async function openBag(p: Play): Promise<void> {
    await p.visit('btBag');
    await p.shown(WND.bag);
}

async function readsGodAttrs(p: Play): Promise<void> {
    await openBag(p);
    await p.tap(WND.bag, 'GuardEquip');
    const { p: icon, data } = await p.row(WND.bag, 'list', (cell: Partial<EqpSelItemInfo>) => cell.dInfo);
    await p.tap(icon);
    await p.shown(WND.godEquipmentTip);
    await p.picture('god equipment');
    for (const { val } of data.dInfo.godAttrs) await p.reads(`:${val}`, WND.godEquipmentTip);
    p.equal(data.dInfo.godAttrs.length, 3);
}

export default {
    // They open by their ids; a window that needs arguments has a function here.
    samples: { [WND.bag]: {}, [WND.bagExpansion]: {}, [WND.quickEquip]: {} },
    ways: {
        'the tabs of the bag lead to the tips of their items': async p => {
            await openBag(p);
            for (const tab of ['box', 'package', 'RedEquip', 'GuardEquip', 'item2', 'Item']) await p.tap(WND.bag, tab);
            await p.picture('items');
            await p.tap((await cellOf(p, ITEM.wingRankItem)).p);
            await p.reads(`擁有：${held(ITEM.wingRankItem)}`, WND.itemTip);
            await p.tap(WND.itemTip, 'btnCheck');
            await p.gone(WND.itemTip);
        },

        'fragments are joined to contracts from the bag': {
            commands: [`item ${FRAGMENT} 25`],
            play: async p => {
                const before = held(ITEM.firstPetActivationItem);
                await openBag(p);
                await p.tap(WND.bag, 'Item');
                await p.tap((await cellOf(p, FRAGMENT)).p);
                await p.tap(WND.itemTip, 'btnCheck');
                await p.picture('fragments');
                await p.tap((await p.row(WND.cardCreation, 'list')).award);
                await p.until(() => held(FRAGMENT) === 5);
                p.equal(held(ITEM.firstPetActivationItem), before + 2);
            },
        },

        'god equipment shows its own attributes, also after a reload': {
            play: readsGodAttrs,
            afterReload: readsGodAttrs,
        },

        'a piece of equipment is sold': async p => {
            await openBag(p);
            const [money, room, swords] = [held(ITEM.money), WndBag.Ins.HasCellNum(), held(SWORD)];
            await p.tap((await cellOf(p, SWORD)).p);
            await p.tap(WND.equipmentTip, 'sell');
            await p.confirm();
            await p.gone(WND.equipmentTip);
            p.equal([held(ITEM.money) > money, WndBag.Ins.HasCellNum(), held(SWORD)], [true, room + 1, swords - 1]);
        },

        'a bag of a thousand pieces is listed anew once for a burst of fifty': {
            commands: [`item ${SWORD} 1000`],
            play: async p => {
                await openBag(p);
                const cells = ui.GetDataCollection(p.part(WND.bag, 'list'))!,
                    replaceAll = cells.replaceAll.bind(cells),
                    swords = held(SWORD);
                let listings = 0;
                cells.replaceAll = all => {
                    listings++;
                    replaceAll(all);
                };
                await p.command(`item ${SWORD} 50`);
                await p.until(() => held(SWORD) === swords + 50);
                await p.wait(300);
                p.equal(listings, 1);
            },
        },

        'bought cells and items stay, and are one role’s own': {
            role: 'novice',
            commands: [`item ${SWORD} 2`],
            play: async p => {
                await openBag(p);
                const premium = held(ITEM.premiumMoney);
                await p.tap(WND.bag, 'addcapacity');
                await p.tap(WND.bagExpansion, 'add');
                await p.tap(WND.bagExpansion, 'add');
                await p.tap(WND.bagExpansion, 'buy');
                await p.reads('/115', WND.bag);
                p.equal(premium - held(ITEM.premiumMoney), 40, 'The price of three purchases');
            },
            afterReload: async p => {
                p.equal([held(ATTR.bagCapacity), VQComAttrMgr.Ins.QueryPkgData(PKG.equipment)[SWORD] && held(SWORD)], [115, 2]);
                await p.switchAccount();
                p.equal([held(ATTR.bagCapacity), held(SWORD)], [100, 0], 'The bag of the next role');
            },
        },
    },
} satisfies Plays;
