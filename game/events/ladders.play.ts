import { ITEM, ui, WND } from '#game';
import { held, type Plays } from '#play';

export default {
    samples: {
        [WND.mainLineActivity]: {},
        [WND.mainLineRecharge]: () => ui.openFor(WND.mainLineRecharge),
        [WND.yearFund]: {},
    },
    ways: {
        'a ladder pays for the stages reached, and more with its package': {
            async play(p) {
                ui.openFor(WND.mainLineActivity);
                const step = () => p.row(WND.mainLineActivity, 'page.award_list');
                await p.tap((await step()).get);
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                await p.command('pay 1');
                await p.wait(600);
                await p.picture('after a recharge');
                await p.tap(WND.mainLineActivity, 'rmb_lev');
                await p.picture('package');
                const stones = held(ITEM.enhanceStone);
                await p.tap(WND.mainLineRecharge, 'bt_buy');
                await p.gone(WND.mainLineRecharge);
                // All that the window has shown.
                await p.until(() => held(ITEM.enhanceStone) === stones + 9);
                await p.confirm();
                await p.wait(600);
                await p.tap((await step()).get);
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                await p.picture('claimed');
            },
        },
        'the first recharge shows what a package adds': {
            role: 'novice',
            commands: ['level 40'],
            async play(p) {
                ui.openFor(WND.mainLineActivity);
                await p.wait(600);
                p.equal(p.isShown(WND.mainLineActivity, 'rmb_lev'), false, 'The package before');
                await p.command('pay 1');
                await p.shown(WND.mainLineActivity, 'rmb_lev');
            },
        },
        'the fund is bought once and pays a step a day': {
            async play(p) {
                ui.openFor(WND.yearFund);
                await p.wait(600);
                const before = held(ITEM.premiumMoney);
                await p.tap(WND.yearFund, 'invest');
                await p.confirm();
                await p.until(() => held(ITEM.premiumMoney) === before - 1888);
                await p.wait(600);
                await p.tap(WND.yearFund, 'invest');
                await p.until(() => held(ITEM.premiumMoney) === before - 1888 + 400);
                await p.close(WND.drawResult);
                await p.command('day');
                await p.wait(1500);
                if (p.question()) await p.close(WND.confirm);
                await p.picture('second day');
                await p.tap((await p.row(WND.yearFund, 'page.award_list', row => row.canGet)).get);
                await p.until(() => held(ITEM.premiumMoney) === before - 1888 + 900);
            },
        },
    },
} satisfies Plays;
