import { ITEM, MainCommon, ui, VQComAttrMgr, WND, WndGetMaterial } from '#game';
import type { Plays } from '#play';

const PURSE = 910;
const held = (type: number) => VQComAttrMgr.Ins.QueryAmount(type);

export default {
    samples: { [WND.quickBuy]: () => ui.openFor(WND.quickBuy, ITEM.formationRankItem, 3) },
    ways: {
        'a missing item with a price is bought on the spot': async p => {
            const type = ITEM.artifactMaterial,
                [had, premium] = [held(type), held(ITEM.premiumMoney)];
            MainCommon.ItemUnEnoughTips(type, had + 3);
            for (const step of ['add100', 'add10', 'sub100', 'sub']) await p.tap(WND.quickBuy, step);
            await p.reads('x300', WND.quickBuy);
            await p.tap(WND.quickBuy, 'buy');
            await p.until(() => held(type) === had + 12);
            p.equal([premium - held(ITEM.premiumMoney), p.isShown(WND.quickBuy)], [300, false]);
        },

        'purses are used, as many as are held': {
            commands: [`item ${PURSE} 5`],
            play: async p => {
                ui.openFor(WND.quickBuy, PURSE);
                await p.tap(WND.quickBuy, 'add10');
                p.equal(WndGetMaterial.Ins.buyNum, 5);
                await p.tap(WND.quickBuy, 'buy');
                await p.until(() => !held(PURSE) && WndGetMaterial.Ins.buyNum === 1);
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
