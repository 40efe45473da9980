import { ACT_TYPE, ATTR, BattleMgr, ITEM, MATERIAL_MAP_COST, ownAttr, ui, VQActivityMapMgr, WND } from '#game';
import { held, type Plays } from '#play';

const MATERIALS_TAB = 2;
const [VALLEY, PLAIN] = [300001, 300002];
const record = (map = VALLEY) => VQActivityMapMgr.Ins.GetActivityData(ACT_TYPE.materialCopy, map)!;

export default {
    samples: {
        [WND.fastFight]: () => ui.openFor(WND.fastFight),
        [WND.materialMaps]: () => ui.openFor(WND.activityMapHub, MATERIALS_TAB),
    },
    ways: {
        'a material map is swept for free, then for premium money': {
            commands: ['attr 100000004 2'],
            play: async p => {
                await p.pauseFights();
                await p.tap(WND.bottomBar, 'btCity');
                await p.tap(WND.mainCity, 'copy');
                await p.tap(WND.activityMapHub, 'bt2');
                await p.picture('maps');
                const sweep = async () => p.tap((await p.row(WND.materialMaps, 'copy_scroller')).fight);
                const before = held(ITEM.wingRankItem);
                for (const done of [1, 2]) {
                    await sweep();
                    await p.until(() => record().nAmount === done);
                    await p.shown(WND.drawResult);
                    await p.close(WND.drawResult);
                }
                p.equal(held(ITEM.wingRankItem), before + 160, 'Materials with the first award');
                const money = held(ITEM.premiumMoney);
                await sweep();
                await p.picture('buy');
                await p.tap(WND.confirmWithCheckBox, 'Btn_Yes');
                await p.until(() => record().BuyAmount === 1);
                p.equal(held(ITEM.premiumMoney), money - MATERIAL_MAP_COST, 'Premium money');
            },
        },
        'a sweep leaves the list where it stands, and a new level shows its tabs': {
            role: 'novice',
            commands: ['level 24'],
            play: async p => {
                await p.pauseFights();
                ui.openFor(WND.activityMapHub, MATERIALS_TAB);
                await p.shown(WND.materialMaps);
                p.equal(p.isShown(WND.activityMapHub, 'bt3'), false, 'The pets’ tab at level 24');
                await p.command('level 56');
                await p.shown(WND.activityMapHub, 'bt3');
                const scroll = () => ui.getScrollY(ui.GetListScroll(p.part(WND.materialMaps, 'copy_scroller')));
                const { fight } = await p.row(WND.materialMaps, 'copy_scroller', 11),
                    before = scroll();
                await p.tap(fight);
                await p.shown(WND.drawResult);
                p.equal([before > 0, scroll()], [true, before], 'Where the list stands');
            },
        },
        'a card’s attempts need no VIP level': {
            commands: [`attr ${ATTR.vipLevel} 0`],
            play: async p => {
                await p.pauseFights();
                ui.openFor(WND.activityMapHub, MATERIALS_TAB);
                await p.reads('剩餘次數：2', WND.materialMaps);
                await p.command(`attr ${ATTR.privilegeCardEnd} 4000000000`);
                await p.reads('剩餘次數：12', WND.materialMaps);
                const money = held(ITEM.premiumMoney);
                for (const done of [1, 2, 3]) {
                    await p.tap((await p.row(WND.materialMaps, 'copy_scroller')).fight);
                    await p.until(() => record().nAmount === done);
                    await p.shown(WND.drawResult);
                    await p.close(WND.drawResult);
                }
                p.equal([record().BuyAmount, held(ITEM.premiumMoney)], [1, money], 'Covered attempts, and premium money');
                // A VIP level that allows no more than the card covers isn't advertised.
                while (record().RemainAmount + 10 > record().BuyAmount) {
                    const done = record().nAmount;
                    BattleMgr.Ins.ReqSwapBattle(record().nPhase, 1);
                    await p.until(() => record().nAmount > done);
                    await p.wait(300);
                }
                await p.picture('next level');
                await p.reads('VIP11可多購買1次', WND.materialMaps);
            },
        },
        'a new player fights for materials, and buys a fast fight': {
            role: 'novice',
            commands: ['level 20', 'item 100 100'],
            play: async p => {
                await p.pauseFights();
                ui.openFor(WND.activityMapHub, MATERIALS_TAB);
                await p.tap((await p.row(WND.materialMaps, 'copy_scroller', 1)).fight);
                await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
                BattleMgr.Ins.SkipBattle();
                await p.shown(WND.battleResult, '', 20);
                await p.until(() => record(PLAIN).nAmount === 1);
                await p.gone(WND.battleResult, '', 20);
                await p.shown(WND.materialMaps);
                ui.openFor(WND.fastFight);
                await p.wait(800);
                await p.picture('fast');
                await p.tap(WND.fastFight, 'do');
                await p.until(() => ownAttr(ATTR.fastFightsBought) === 1);
            },
        },
    },
} satisfies Plays;
