import { ITEM, ui, WND } from '#game';
import { held, type Plays } from '#play';

/** Opens a page as if the servers had merged. */
const page = (key: number) => () => ui.openFor(WND.carnivalHub, key);

export default {
    samples: {
        [WND.carnivalHub]: page(1),
        [WND.carnivalLoginGifts]: { open: page(1), mayBeEmpty: true },
        [WND.carnivalRecharge]: { open: page(2), mayBeEmpty: true },
        [WND.carnivalChallenge]: { open: page(3), mayBeEmpty: true },
        [WND.carnivalLottery]: { open: page(4), mayBeEmpty: true },
        [WND.carnivalDrawRank]: { open: page(5), mayBeEmpty: true },
        [WND.carnivalDrawGifts]: { mayBeEmpty: true },
        [WND.carnivalDrawRankAwards]: { open: () => ui.openFor(WND.carnivalDrawRankAwards, 217), mayBeEmpty: true },
    },
    ways: {
        'the carnival has packages, draws and gifts for them': {
            commands: ['merge 2'],
            async play(p) {
                await p.visit('swjl');
                await p.picture('packages');
                await p.tap((await p.row(WND.carnivalLoginGifts, 'award_list')).get);
                await p.close(WND.drawResult);
                const money = held(ITEM.premiumMoney);
                await p.tap((await p.row(WND.carnivalLoginGifts, 'award_list', 1)).get);
                await p.confirm();
                await p.until(() => held(ITEM.premiumMoney) === money - 5888);
                await p.close(WND.drawResult);

                ui.openFor(WND.carnivalHub, 4);
                await p.wait(800);
                await p.picture('turntable');
                const tickets = held(14500010);
                await p.tap(WND.carnivalLottery, 'start3');
                await p.until(() => held(14500010) < tickets);
                await p.until(() => p.isShown(WND.drawResult), 30);
                await p.close(WND.drawResult);
                await p.tap(WND.carnivalLottery, 'xybx_g');
                await p.picture('gifts');
                await p.tap(WND.carnivalDrawGifts, 'one_award');
                await p.close(WND.drawResult);
                await p.dark(WND.carnivalDrawGifts, 'award_flag');
                await p.close(WND.carnivalDrawGifts);
                await p.tap(WND.carnivalLottery, 'zp_g');
                await p.reads('×10', WND.carnivalLuckyBox);
                await p.picture('box');
                await p.close(WND.carnivalLuckyBox);

                for (const key of [2, 3, 5]) {
                    ui.openFor(WND.carnivalHub, key);
                    await p.wait(800);
                    await p.picture(`page ${key}`);
                }
                await p.tap(WND.carnivalDrawRank, 'look');
                await p.picture('awards');
            },
        },
    },
} satisfies Plays;
