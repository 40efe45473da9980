import { UIMgr } from '#core';
import { ITEM, RANK_TYPE, ui, WND } from '#game';
import { SwjlMgr } from '#late';
import { held, type Play, type Plays } from '#play';

/** Merges the servers, which begins the carnival. */
const merged = (open: () => unknown) => async (p: Play) => {
    if (!SwjlMgr.Ins.isOpen()) await p.command('merge 2');
    await p.until(() => SwjlMgr.Ins.isOpen() && SwjlMgr.Ins.getMergeFlag());
    open();
};
const page = (key: number) => merged(() => ui.openFor(WND.carnivalHub, key));

export default {
    samples: {
        [WND.carnivalHub]: page(1),
        [WND.carnivalLoginGifts]: page(1),
        [WND.carnivalRecharge]: page(2),
        [WND.carnivalChallenge]: page(3),
        [WND.carnivalLottery]: page(4),
        [WND.carnivalDrawRank]: page(5),
        [WND.carnivalDrawGifts]: merged(() => ui.openFor(WND.carnivalDrawGifts)),
        [WND.carnivalLuckyBox]: merged(() => ui.openFor(WND.carnivalLuckyBox)),
        [WND.carnivalDrawRankAwards]: merged(() => ui.openFor(WND.carnivalDrawRankAwards, RANK_TYPE.carnivalDraws)),
    },
    ways: {
        'a package of the carnival is sold after the one before only': {
            commands: ['merge 2'],
            async play(p) {
                await page(2)(p);
                const premium = held(ITEM.premiumMoney),
                    offer = (i: number) => p.row(WND.carnivalRecharge, 'award_list', i);
                await p.tap((await offer(2)).get);
                await p.wait(1000);
                p.equal(held(ITEM.premiumMoney), premium, 'Money after the last one');
                await p.tap((await offer(0)).get);
                await p.confirm();
                // The button turns from the price to the claim.
                await p.wait(1000);
                await p.tap((await offer(0)).get);
                await p.shown(WND.drawResult);
            },
        },
        'when the carnival ends nothing more is drawn, and what draws have earned comes by mail': {
            commands: ['merge 6'],
            async play(p) {
                await page(4)(p);
                await p.tap(WND.carnivalLottery, 'start3');
                await p.until(() => p.isShown(WND.drawResult), 30);
                await p.close(WND.drawResult);
                await p.command('day');
                await p.wait(1000);
                await p.tap(WND.carnivalLottery, 'start2');
                await p.reads('活動已結束');
                UIMgr.Ins.OpenWindow(WND.mail);
                await p.reads('未領取的禮包', WND.mail);
            },
        },
        'the carnival has packages, draws and gifts for them': {
            commands: ['merge 2'],
            async play(p) {
                await p.visit('swjl');
                await p.picture('packages');
                await p.tap((await p.row(WND.carnivalLoginGifts, 'award_list', 2)).get);
                await p.reads('請先完成前一檔');
                await p.tap((await p.row(WND.carnivalLoginGifts, 'award_list')).get);
                await p.close(WND.drawResult);
                const money = held(ITEM.premiumMoney);
                await p.tap((await p.row(WND.carnivalLoginGifts, 'award_list', 1)).get);
                await p.confirm();
                await p.until(() => held(ITEM.premiumMoney) === money - 5888);
                await p.close(WND.drawResult);

                ui.openFor(WND.carnivalHub, 4);
                // What others have won.
                await p.row(WND.carnivalLottery, 'list');
                await p.picture('turntable');
                const tickets = held(ITEM.mergeLotteryTicket);
                await p.tap(WND.carnivalLottery, 'start3');
                await p.until(() => held(ITEM.mergeLotteryTicket) < tickets);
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
                // A player who leaves while the light still walks is told his prize all the same.
                const left = held(ITEM.mergeLotteryTicket);
                await p.tap(WND.carnivalLottery, 'start2');
                await p.until(() => held(ITEM.mergeLotteryTicket) < left);
                ui.openFor(WND.carnivalHub, 2);
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);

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
