import {
    CARD_KIND,
    Flag,
    FLAG,
    ITEM,
    MainCommon,
    PKG,
    s_card,
    s_equip,
    s_item_type,
    SoulPackage,
    ui,
    VQCardInfoMgr,
    VQComAttrMgr,
    WND,
} from '#game';
import { held, type Plays } from '#play';

const RED_SWORD = 90005001;
const [WINGS, WING_RANK_PILL, RING] = [4000001, 2211, 102000001];
const piece = (type: number) => s_equip.Ins.Query(type)!;

export default {
    samples: {
        [WND.itemTip]: () => ui.openFor(WND.itemTip, true, ITEM.callItem),
        [WND.itemSources]: () => ui.openFor(WND.itemSources, ITEM.wingRankItem, 5),
        [WND.specialItemTip]: () => ui.openFor(WND.specialItemTip, s_item_type.Ins.GetItemByPkgType(PKG.announced)[0].id),
        [WND.equipmentTip]: () => ui.openFor(WND.equipmentTip, piece(90003001), 0, true),
        [WND.cardEquipmentTip]: () => ui.openFor(WND.cardEquipmentTip, piece(100001101)),
        [WND.redEquipmentTip]: () => ui.openFor(WND.redEquipmentTip, piece(RED_SWORD), 0),
        [WND.godEquipmentTip]: () => ui.openFor(WND.godEquipmentTip, piece(110001001)),
        [WND.godEquipmentSmeltTip]: () => ui.openFor(WND.godEquipmentSmeltTip, piece(110001001)),
    },
    ways: {
        'missing premium money leads to the recharge, from its sources and from a question': async p => {
            ui.openFor(WND.itemSources, ITEM.premiumMoney, 1);
            await p.tap(await p.row(WND.itemSources, 'list').then(source => source.go));
            await p.close(WND.recharge);
            MainCommon.ItemUnEnoughTips(ITEM.premiumMoney, 1e9);
            await p.wait(2000);
            await p.confirm();
            await p.shown(WND.recharge);
        },
        'red equipment is celebrated when it is gained': async p => {
            await p.command(`item ${RED_SWORD}`);
            await p.shown(WND.redEquipmentTip, 'get_page');
            await p.wait(500);
            await p.picture('red equipment');
        },

        'missing rank-up material shows its source, which sells it': {
            role: 'novice',
            commands: ['level 40', 'card 24000001'],
            play: async p => {
                await p.pauseFights();
                await p.tap(WND.bottomBar, 'btMercenary');
                await p.tap(await p.row(WND.godMercenaryList, 'yhd_list'));
                await p.tap(WND.godMercenaryInfo, 'go_up');
                await p.tap(WND.godMercenaryInfo, 'g2');
                await p.shown(WND.itemSources);
                await p.picture('sources');
                await p.tap((await p.row(WND.itemSources, 'list')).go);
                await p.gone(WND.itemSources);
                await p.tap(await p.row(WND.allShops, 'list', good => good.idItemType === ITEM.highGodPill));
            },
        },

        'an activation card is used from the bag': async p => {
            ui.openFor(WND.bag);
            await p.tap(WND.bag, 'Item');
            const cell = await p.row(WND.bag, 'list', it => it.dInfo && s_card.Ins.canUseActCard(it.dInfo.TypeID)),
                card = s_card.Ins.GetAcivateCard(cell.data.dInfo.TypeID);
            await p.tap(cell.p);
            await p.tap(WND.itemTip, 'btnCheck');
            await p.until(() => VQCardInfoMgr.Ins.GetCardInfoByTypeId(card)?.ID);
        },

        'a rank pill lifts its card from the bag, and is sold once it has expired': {
            role: 'novice',
            commands: ['level 60', `card ${WINGS} 5`, `item ${WING_RANK_PILL} 3`],
            play: async p => {
                const wings = VQCardInfoMgr.Ins.GetCardInfoByTypeId(WINGS)!,
                    { rank } = wings,
                    tapPill = async () => p.tap((await p.row(WND.bag, 'list', cell => cell.dInfo?.TypeID === WING_RANK_PILL)).p);
                await p.reads('限時物品');
                await p.confirm();
                await p.pauseFights();
                await p.visit('btBag');
                await p.tap(WND.bag, 'Item');
                await tapPill();
                await p.shown(WND.itemTip, 'left_time');
                await p.picture('pill');
                await p.tap(WND.itemTip, 'time_limit');
                await p.confirm();
                await p.until(() => wings.rank === rank + 1 && held(WING_RANK_PILL) === 2);
                await p.shown(WND.rankUpTip);
                await p.close(WND.rankUpTip);

                // A new pill doesn't come as old as those that have expired.
                await p.command('day 8', `item ${WING_RANK_PILL}`);
                await p.until(() => held(WING_RANK_PILL) === 3 && s_item_type.Ins.IsValid(WING_RANK_PILL));
                await p.until(() => Flag.Get(FLAG.expUpDrug, CARD_KIND.wing), 5, 'the red dot of the fresh pill');
                await p.command('day 8');
                await p.wait(5000);
                p.equal(Flag.Get(FLAG.expUpDrug, CARD_KIND.wing), 0, 'The red dot of expired pills');
                // By then the idle chest is full, and says so.
                while (p.question()) await p.confirm();
                await tapPill();
                await p.tap(WND.itemTip, 'time_limit');
                await p.until(() => !held(WING_RANK_PILL));
                p.equal(wings.rank, rank + 1);
            },
        },

        'of two head rings only the expired one is sold': {
            role: 'novice',
            commands: ['level 60', `item ${RING}`],
            play: async p => {
                const useRing = async (place: number) => {
                    const { ID } = VQComAttrMgr.Ins.GetItemTypeArr(RING)[place];
                    await p.tap((await p.row(WND.bag, 'list', cell => cell.dInfo?.ID === ID)).p);
                    await p.picture('ring');
                    await p.tap(WND.itemTip, 'time_limit');
                };
                await p.reads('限時物品');
                await p.confirm();
                await p.pauseFights();
                await p.visit('btBag');
                await p.tap(WND.bag, 'Item');
                await p.command('day 8', `item ${RING}`);
                await p.wait(5000);
                while (p.question()) await p.confirm();
                await useRing(0);
                await p.until(() => held(RING) === 1);
                await useRing(0);
                await p.until(() => VQCardInfoMgr.Ins.GetCardInfoByTypeId(s_card.Ins.GetAcivateCard(RING))?.ID);
            },
        },

        'a full set of soul items opens its package': async p => {
            const type = ITEM.firstSoulItem,
                before = held(type);
            await p.command(`item ${type} ${SoulPackage[type]![0]}`);
            ui.openFor(WND.bag);
            await p.tap(WND.bag, s_item_type.Ins.GetPkgType(type) === PKG.chips ? 'item2' : 'Item');
            await p.tap((await p.row(WND.bag, 'list', cell => cell.dInfo?.TypeID === type)).p);
            await p.tap(WND.itemTip, 'time_limit');
            await p.shown(WND.recruitShow);
            await p.close(WND.recruitShow);
            await p.shown(WND.drawResult);
            p.equal(held(type), before);
        },
    },
} satisfies Plays;
