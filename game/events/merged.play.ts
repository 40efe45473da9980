import { ACTIVITY, BsnsSerInfoMgr, ITEM, ui, WND } from '#game';
import { held, type Play, type Plays } from '#play';

/** Opens a page after the servers have merged. */
const page = (type: number) => async (p: Play) => {
    if (!BsnsSerInfoMgr.Ins.IsValid(ACTIVITY.mergeLogin)) await p.command('merge 2');
    await p.until(() => BsnsSerInfoMgr.Ins.IsValid(ACTIVITY.mergeLogin));
    ui.openFor(WND.mergeHub, type);
};

export default {
    samples: {
        // The first tab is chosen already.
        [WND.mergeHub]: { open: page(ACTIVITY.mergeLogin), quiet: ['登入好禮'] },
        [WND.mergeLoginGifts]: page(ACTIVITY.mergeLogin),
        [WND.mergeRankUpGoals]: page(ACTIVITY.mergeWingGoals),
        [WND.mergeBossScore]: page(ACTIVITY.mergeBossScore),
        [WND.mergeExchange]: page(ACTIVITY.mergeExchange),
        [WND.mergeWheel]: page(ACTIVITY.mergeWheel),
        [WND.mergeGiftPacks]: page(ACTIVITY.mergeGiftPacks),
        [WND.mergeFund]: page(ACTIVITY.mergeFund),
        [WND.mergeSpendingRank]: page(ACTIVITY.mergeSpending),
        [WND.mergePvp]: page(ACTIVITY.mergeArena),
        [WND.mergeRecharge]: page(ACTIVITY.mergeDailyRecharge),
        [WND.mergeFirstRechargeTotal]: page(ACTIVITY.mergeRechargeTotal),
        [WND.mergeFestivalTotal]: page(ACTIVITY.mergeFestivalTotal),
        [WND.mergeRank]: page(-51),
    },
    ways: {
        'merged servers have gifts, packs, a fund and a ranking of spending': {
            async play(p) {
                await p.command('merge 2');
                await p.wait(1000);
                await p.visit('ortake');
                await p.tap((await p.row(WND.mergeLoginGifts, 'award_list')).get);
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                await p.picture('login');

                const show = async (id: number) => {
                    ui.openFor(WND.mergeHub, id);
                    await p.wait(800);
                    await p.picture(String(id));
                };
                await show(ACTIVITY.mergeBossScore);
                await show(ACTIVITY.mergeGiftPacks);
                const money = held(ITEM.premiumMoney);
                for (const spent of [60, 120]) {
                    await p.tap((await p.row(WND.mergeGiftPacks, 'award_list')).get);
                    await p.until(() => held(ITEM.premiumMoney) === money - spent);
                    await p.wait(600);
                }
                await p.reads('強化禮包2', WND.mergeGiftPacks);
                // A dearer pack now stands under the finger.
                await p.tap((await p.row(WND.mergeGiftPacks, 'award_list')).get);
                await p.confirm(false);
                await show(ACTIVITY.mergeExchange);
                await show(ACTIVITY.mergeFund);
                await p.tap(WND.mergeFund, 'invest');
                await p.confirm();
                await p.until(() => held(ITEM.premiumMoney) === money - 120 - 1888);
                await show(ACTIVITY.mergeSpending);
                await p.reads('我的排名：第', WND.mergeSpendingRank);
                await p.command('item 100 -500000');
                await p.reads('我的排名：第1名', WND.mergeSpendingRank);
                await show(ACTIVITY.mergeRechargeTotal);

                await show(ACTIVITY.mergeWheel);
                const before = held(ITEM.premiumMoney);
                await p.tap(WND.mergeWheel, 'l7');
                await p.wait(1500);
                await p.picture('wheel');
                await p.until(() => held(ITEM.premiumMoney) !== before);
                await p.wait(5000);
                for (let n = 0; n < 2; n++) {
                    await p.tap(WND.mergeWheel, 'l10');
                    await p.shown(WND.drawResult);
                    await p.close(WND.drawResult);
                }
                const left = held(ITEM.premiumMoney);
                await p.tap(WND.mergeWheel, 'l50');
                await p.shown(WND.confirm);
                // The event ends.
                await p.command('merge 20');
                await p.confirm();
                await p.reads('情況可能已經改變');
                p.equal(held(ITEM.premiumMoney), left);
            },
        },
    },
} satisfies Plays;
