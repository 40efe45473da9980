import { ITEM, NAV_PAGE, ui, WND, WndGetMaterial } from '#game';
import { held, hold, type Plays } from '#play';

const PURSE = 910;

export default {
    samples: { [WND.quickBuy]: () => ui.openFor(WND.quickBuy, ITEM.formationRankItem, 3) },
    ways: {
        'a missing item with a price is bought on the spot': async p => {
            await p.pauseFights();
            const type = ITEM.enhanceStone,
                premium = held(ITEM.premiumMoney);
            await p.command(`item ${type} ${-held(type)}`);
            await p.tap(WND.bottomBar, 'btRole');
            await p.tap(WND.roleHero, 'equip1');
            await p.tap(WND.wornEquipmentTip, 'Btn_qianghua');
            await p.tap(WND.equipmentEnhance, 'bth_qh');
            await p.shown(WND.quickBuy);
            const count = WndGetMaterial.Ins.buyNum + 9;
            for (const step of ['add100', 'add10', 'sub100', 'sub']) await p.tap(WND.quickBuy, step);
            await p.reads(`x${2 * count}`, WND.quickBuy);
            await p.tap(WND.quickBuy, 'buy');
            await p.until(() => held(type) === count);
            p.equal([premium - held(ITEM.premiumMoney), p.isShown(WND.quickBuy)], [2 * count, false]);
        },

        'the way to the daily maps leads out of the page that lacks their material': async p => {
            await p.pauseFights();
            await hold(p, ITEM.formationRankItem, 0);
            ui.openFor(WND.navigation, NAV_PAGE.treasures, 3);
            await p.tap(WND.growthLine, 'one_up');
            await p.tap(WND.quickBuy, 'way1');
            await p.tap(await p.row(WND.materialMaps, 'copy_scroller'));
        },

        'purses are used, as many as are held': {
            commands: [`item ${PURSE} 5`],
            play: async p => {
                ui.openFor(WND.quickBuy, PURSE);
                await p.tap(WND.quickBuy, 'add10');
                p.equal(WndGetMaterial.Ins.buyNum, 5);
                await p.tap(WND.quickBuy, 'buy');
                await p.until(() => !held(PURSE) && WndGetMaterial.Ins.buyNum === 1);
                await p.tap(WND.quickBuy, 'buy');
                await p.reads('沒有更多可以使用了');
            },
        },

        'an automatic purchase stops where the money ends': {
            commands: [`attr ${ITEM.premiumMoney} 100`],
            play: async p => {
                const types = [ITEM.wingRankItem, ITEM.mountRankItem],
                    had = types.map(held);
                let isComplete = false;
                WndGetMaterial.Ins.OnAutoBuy(WndGetMaterial.Ins.PreAutoBuy({ [types[0]]: 12, [types[1]]: 10 }), () => (isComplete = true));
                await p.confirm();
                await p.wait(500);
                p.equal([types.map((type, i) => held(type) - had[i]), held(ITEM.premiumMoney), isComplete], [[12, 0], 40, false]);
            },
        },
    },
} satisfies Plays;
