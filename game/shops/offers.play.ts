import { ATTR, CONVERT, ITEM, PRIVILEGE, SHOP, ui, WND } from '#game';
import { held, type Plays } from '#play';

export default {
    samples: {
        [WND.currencyConversion]: () => ui.openFor(WND.currencyConversion, CONVERT.money),
        [WND.giftMoneyExchange]: {},
        [WND.zeroPricePackages]: () => ui.openFor(WND.zeroPricePackages),
    },
    ways: {
        'money is converted until the allowance ends, and again the next day; only after the free conversion by ticket': {
            role: 'novice',
            play: async p => {
                const money = held(ITEM.money);
                await p.tap(WND.topBar, 'add_money');
                // The first conversion is free, so nothing is asked.
                await p.tap(WND.currencyConversion, 'btn_do');
                await p.until(() => held(ITEM.money) >= money + 80000);
                await p.tap(WND.currencyConversion, 'btn_do');
                await p.reads('次數已用完');
                await p.command('day', `attr ${ATTR.vipLevel} 5`, `item ${ITEM.moneyExchangeTicket} 2`);
                await p.reads('免費', WND.currencyConversion);
                await p.tap(WND.currencyConversion, 'btn_do');
                await p.reads('(2/1)', WND.currencyConversion);
                await p.tap(WND.currencyConversion, 'btn_do');
                await p.reads('(1/1)', WND.currencyConversion);
                await p.command(`privilege ${PRIVILEGE.conversionBonus}`);
                await p.reads('88000', WND.currencyConversion);
            },
        },

        'the first soul coins of the day are free': async p => {
            const before = [held(ITEM.premiumMoney), held(ITEM.soulCoin) + 80];
            ui.openFor(WND.currencyConversion, CONVERT.soulCoins);
            await p.tap(WND.currencyConversion, 'btn_do');
            await p.reads('2488', WND.currencyConversion);
            p.equal([held(ITEM.premiumMoney), held(ITEM.soulCoin)], before);
            // A player who taps on is asked before he pays.
            await p.tap(WND.currencyConversion, 'btn_do');
            await p.reads('確定要花費2488元寶', WND.confirmWithCheckBox);
            p.equal(held(ITEM.premiumMoney), before[0]);
        },

        'gift money that lacks for a good is got by exchange, at first with a bonus': async p => {
            await p.command(`item ${ITEM.giftMoney} ${-held(ITEM.giftMoney)}`);
            ui.openFor(WND.allShops, SHOP.giftMoney);
            await p.tap(await p.row(WND.allShops, 'list'));
            await p.tap(WND.buyQuantity, 'buy');
            await p.confirm();
            for (const gain of [120, 60]) {
                const before = held(ITEM.giftMoney);
                await p.tap((await p.row(WND.giftMoneyExchange, 'reward_list')).card);
                await p.confirm();
                p.equal(held(ITEM.giftMoney) - before, gain, 'The gain');
            }
        },

        'zero-price packages are bought, and refunded when due; then the window closes': async p => {
            const act = async () => {
                await p.tap(WND.zeroPricePackages, 'get');
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
            };
            const premium = held(ITEM.premiumMoney);
            await p.visit('btnFree');
            await act();
            await p.reads('後返還', WND.zeroPricePackages);
            await p.tap((await p.row(WND.zeroPricePackages, 'list')).zero_btn);
            await act();
            p.equal(held(ITEM.premiumMoney), premium - 880);
            await p.command(`away ${2 * 24 * 60 + 1}`);
            await p.wait(1100);
            await act();
            await act();
            await p.gone(WND.zeroPricePackages);
            p.equal(held(ITEM.premiumMoney), premium + 60);
        },
    },
} satisfies Plays;
