import { DAILY_GIFT_PRICE, Flag, FLAG, ITEM, ui, WND } from '#game';
import { ExchangeKingMgr, ORDINATION_DOT } from '#late';
import { held, type Plays } from '#play';

const isLit = (dot: number) => !!Flag.Get(FLAG.exchangeKing, dot);

export default {
    samples: {
        [WND.godMercenaryOrdination]: () => ui.openFor(WND.godMercenaryOrdination),
    },
    ways: {
        'eight gods bring a reward, and the daily gift can be had twice': {
            async play(p) {
                await p.command('ordain');
                await p.until(() => isLit(ORDINATION_DOT.gods) && isLit(ORDINATION_DOT.daily));
                await p.tap(WND.activityPanel, 'ordination');
                await p.shown(WND.godMercenaryOrdination);
                ui.openFor(WND.godMercenaryOrdination, ORDINATION_DOT.daily);
                await p.wait(600);
                await p.picture('daily');
                const gift = () => p.row(WND.godMercenaryOrdination, 'page.award_list');
                await p.tap((await gift()).receive);
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                const money = held(ITEM.premiumMoney);
                await p.wait(600);
                await p.tap((await gift()).receive);
                await p.confirm();
                await p.until(() => held(ITEM.premiumMoney) === money - DAILY_GIFT_PRICE);
                await p.close(WND.drawResult);
                await p.until(() => !isLit(ORDINATION_DOT.daily));

                ui.openFor(WND.godMercenaryOrdination, ORDINATION_DOT.goals);
                await p.tap((await p.row(WND.godMercenaryOrdination, 'page.award_list', row => row.canGet)).get);
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                await p.picture('goals');
                ui.openFor(WND.godMercenaryOrdination);
                await p.tap(WND.godMercenaryOrdination, 'receive');
                await p.until(() => ExchangeKingMgr.Ins.isRewardTaken && !isLit(ORDINATION_DOT.gods));
                await p.close(WND.drawResult);
                await p.picture('gods');
            },
        },
    },
} satisfies Plays;
