/*
 * Plays through the lucky wheel, the golden eggs, the lottery boxes and the rankings as a player
 * would, and compares what the windows show with what the managers hold. The samples merely bring
 * a window up, while the ways tap through whole courses. Most ways note amounts such as tickets or
 * money first and check the difference later, so the order of steps matters: a further draw in
 * between would shift the expected numbers.
 */
import { TapMeaning } from '#core';
import { BitTest, ITEM, ownName, ui, VQLotteryInfoMgr, WND } from '#game';
import { MsgML, MsgML2, WndEgg, WndRGotTen, WndRoulette, type RRecordInfo } from '#late';
import { held, type Play, type Plays } from '#play';

/**
 * Gives back a function, so nothing is sent until the sample is played. The window is opened only
 * after the manager reports the wanted lottery; before that it could still show another one.
 */
const openOn = (day: number, id: typeof WND.luckyWheel | typeof WND.goldenEggs | typeof WND.eventRank) => async (p: Play) => {
    await p.command(`draw ${day}`);
    await p.until(() => VQLotteryInfoMgr.Ins.OpenLottery === day);
    ui.openFor(id);
};
/**
 * Asked anew at each check, so that no check relies on a record fetched before the last draw.
 */
const info = () => VQLotteryInfoMgr.Ins.GetLotteryInfo();

export default {
    samples: {
        [WND.luckyWheel]: openOn(1, WND.luckyWheel),
        [WND.goldenEggs]: openOn(2, WND.goldenEggs),
        [WND.eventRank]: { open: openOn(2, WND.eventRank), quiet: ['own'] },
        [WND.luckyWheelRank]: { quiet: ['own'] },
        // Twelve prizes, of item types 32 to 43 with 10 of each, are handed straight to the
        // window, so no draw is needed.
        [WND.tenDrawResult]: () => WndRGotTen.Ins.CheckOpen(Array.from({ length: 12 }, (_, i) => ({ itemType: 32 + i, item_data: 10 }))),
    },
    ways: {
        'guilds are ranked by their altars, with what their members and their auction get': {
            commands: ['guild 5'],
            // Both buttons lead to the same window with different contents. It is closed in
            // between, so that the second heading can't be looked for in the window left from the
            // first tap.
            play: async p => {
                ui.openFor(WND.vieBattle);
                await p.tap(WND.vieBattle, 'btn_jifen');
                await p.reads('今日積分', WND.eventRank);
                await p.picture('players');
                await p.close(WND.eventRank);
                await p.tap(WND.vieBattle, 'bp_jf');
                await p.reads('祭壇公會排行', WND.eventRank);
                await p.row(WND.eventRank, 'rank_list');
                await p.picture('guilds');
                await p.tap(WND.eventRank, 'bt2');
                await p.wait(500);
                await p.picture('auction');
                await p.tap(WND.eventRank, 'bt3');
                await p.wait(500);
                await p.picture('members');
            },
        },

        'thirteen eggs are broken with hammers and money, and new ones lie there': {
            commands: ['draw 2'],
            play: async p => {
                const eggs = VQLotteryInfoMgr.Ins,
                    hammers = held(ITEM.eggHammer);
                // The hammers were counted before this, so the first strike is part of the sum
                // checked below.
                await p.visit('roulette_g');
                await p.tap(WND.goldenEggs, 'egg3');
                await p.tap(WND.goldenEggs, 'egg4'); // too early
                await p.wait(300);
                await p.picture('strike');
                await p.shown(WND.drawResult);
                // The second tap must have been ignored: egg 4 is still whole and a single hammer
                // is gone.
                p.equal([eggs.IsOpen(3), eggs.IsOpen(4), held(ITEM.eggHammer)], [true, false, hammers - 1], 'Eggs 3 and 4, hammers');
                await p.close(WND.drawResult);
                // Read after the first strike, so the 150 checked below covers only the four
                // rounds of the loop.
                const money = held(ITEM.premiumMoney);
                // All that lie there, as far as the hammers reach; then for money, and at last the big one.
                for (const progress of [6, 8, 12, 0]) {
                    await p.wait(1100);
                    await p.tap(WND.goldenEggs, 'open_all');
                    await p.wait(300);
                    // Only the last round expects 0, when twelve eggs are broken and the
                    // thirteenth is struck. Breaking it starts a new set, which is why the
                    // progress falls back instead of reaching 13.
                    if (!progress) await p.picture('big egg');
                    await p.shown(WND.drawResult);
                    await p.close(WND.drawResult);
                    p.equal(eggs.EggPrg, progress, 'Broken eggs');
                }
                p.equal([held(ITEM.eggHammer), money - held(ITEM.premiumMoney)], [0, 150], 'Hammers, money spent');
                // A player who closes the eggs before the answer comes is told his prize all the same.
                MsgML2.AskOpenEgg(1, MsgML2.EGG_PAYMENT.money).send();
                // Nothing is awaited between sending and closing, so the answer can't be handled
                // while the window is still open.
                WndEgg.Ins.SimpleClose();
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                await p.visit('roulette_g');
                await p.tap(WND.goldenEggs, 'rank');
                // By now the thirteen eggs of the first set and one of the next have been broken.
                await p.reads('金蛋積分：140', WND.eventRank);
                await p.wait(500);
                await p.picture('egg ranking');
                await p.tap(WND.eventRank, 'bt2');
                await p.reads('我的獎勵', WND.eventRank);
                await p.wait(500);
                await p.picture('egg awards');
                await p.close(WND.eventRank);
                await p.tap(WND.goldenEggs, 'shop');
                await p.shown(WND.shop);
            },
        },

        'a draw that was lost with the connection lets the wheel turn again': {
            commands: ['draw 1'],
            play: async p => {
                const tickets = held(ITEM.luckyWheelTicket);
                await p.visit('roulette_g');
                // The server must fall silent before the tap, so that the draw gets no answer and
                // the wheel is left waiting when the connection drops.
                await p.silenceServer();
                await p.tap(WND.luckyWheel, 'l2');
                await p.dropConnection();
                await p.shown(WND.connectionLost, 'Btn_Yes', 30);
                await p.tap(WND.connectionLost, 'Btn_Yes');
                await p.gone(WND.connectionLost);
                await p.wait(2500);
                await p.tap(WND.luckyWheel, 'l2');
                // One ticket less over both taps shows that the lost draw cost nothing and that
                // the second one went through. A wheel still locked by the first would never get
                // here.
                await p.until(() => held(ITEM.luckyWheelTicket) === tickets - 1);
            },
        },

        'the wheel stops on what was won, and shows ten prizes in a list': {
            commands: ['draw 1'],
            play: async p => {
                const points = held(ITEM.luckyWheelPoints),
                    tickets = held(ITEM.luckyWheelTicket);
                await p.visit('roulette_g');
                await p.tap(WND.luckyWheel, 'l2');
                await p.until(() => held(ITEM.luckyWheelTicket) === tickets - 1);
                await p.wait(1500);
                // The ticket is gone, so the draw has been answered; a second and a half later the
                // pointer must be past its first full turn.
                p.equal(p.part(WND.luckyWheel, 'guide').rotation > 360, true, 'Whether the pointer turns');
                // The log keeps the prize to itself until the pointer stops.
                await p.until(() => ui.GetListData<RRecordInfo>(p.part(WND.luckyWheel, 'record')).some(it => it.sName === ownName()));
                // The cast reaches a member that the class's type doesn't offer from outside.
                p.equal((WndRoulette.Ins as unknown as { isDrawing: boolean }).isDrawing, false, 'Whether it still turns');
                await p.wait(500);
                await p.picture('stopped');
                await p.tap(WND.luckyWheel, 'l10');
                await p.shown(WND.tenDrawResult);
                p.equal((WndRoulette.Ins as unknown as { isDrawing: boolean }).isDrawing, false, 'Whether it turns behind the list');
                await p.wait(1500);
                await p.picture('ten');
                // The middle of the button is worked out in stage coordinates while the list still
                // covers it, so that the spot can be tested at once when the list goes.
                const again = p.part(WND.luckyWheel, 'l10'),
                    { x, y } = again.localToGlobal(again.width / 2, again.height / 2);
                await p.gone(WND.tenDrawResult);
                // Asked without a pause after the list has gone, since a later tap may rightly
                // count for the wheel.
                p.equal(TapMeaning.Ins.hears(x, y), false, 'Whether a tap that was still meant for the list draws again');
                // One draw and then ten make eleven, at 10 points each 110. The ranking opened
                // next must show the same sum.
                p.equal(held(ITEM.luckyWheelPoints), points + 110, 'Points');
                await p.tap(WND.luckyWheel, 'jump_rank');
                await p.reads('積分：110', WND.luckyWheelRank);
                await p.wait(500);
                await p.picture('ranking');
                await p.tap(WND.luckyWheelRank, 'bt2');
                await p.wait(500);
                await p.picture('awards');
            },
        },

        'three boxes are free, the others are paid, and all can be shut again': {
            play: async p => {
                await p.visit('seek_god');
                const money = held(ITEM.premiumMoney);
                // The second draw takes another course: its window is closed before the prize is
                // shown, so the boxes must be visited again before the third. The other draws skip
                // that part.
                for (let draw = 1; draw <= 4; draw++) {
                    await p.tap(WND.lotteryBox, 'seek_one');
                    await p.wait(1000);
                    if (draw === 1) await p.picture('light');
                    // A window that closes too early tells the prize all the same.
                    if (draw === 2) await p.close(WND.lotteryBox);
                    await p.shown(WND.drawResult);
                    await p.close(WND.drawResult);
                    p.equal(info().u8Times, draw, 'Boxes open');
                    if (draw !== 2) continue;
                    await p.visit('seek_god');
                    await p.wait(1000);
                }
                // Three boxes are free and the fourth costs 400. The question below fits this: six
                // boxes left at 400 each make 2400.
                p.equal(held(ITEM.premiumMoney), money - 400, 'Money after four boxes');
                await p.picture('four open');
                await p.tap(WND.lotteryBox, 'seek_onekey');
                await p.reads('確定花費2400元寶打開剩下的6個寶箱嗎？');
                await p.picture('question');
                await p.confirm(false);
                // Refusing must leave both the boxes and the money as they were, so that the same
                // button can be tapped again for the yes.
                p.equal([info().u8Times, held(ITEM.premiumMoney)], [4, money - 400], 'Boxes and money after a no');
                await p.wait(1000);
                await p.tap(WND.lotteryBox, 'seek_onekey');
                await p.confirm();
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                // The count has to reach all ten boxes, and bit 10 of the gift flag has to be set
                // with it.
                p.equal([info().u8Times, BitTest(info().i64GiftFlag, 10)], [10, true], 'All boxes');
                await p.tap(WND.lotteryBox, 'welfare_seekgod');
                await p.tap((await p.row(WND.lotteryBoxWelfare, 'list')).get);
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                await p.picture('welfare');
                await p.close(WND.lotteryBoxWelfare);
                await p.wait(1000);
                await p.tap(WND.lotteryBox, 'reset');
                // The reset must have arrived before the next request, which is then a second one
                // and is sent directly instead of through the button.
                await p.until(() => info().u8Times === 0);
                // A refusal changes nothing.
                MsgML.CreateLotteryBoxResetReq().send();
                // Leaves time for an answer; compared at once, the count would still be 1 even if
                // the second reset were granted.
                await p.wait(500);
                p.equal(info().u8ResetTimes, 1, 'Resets');
            },
        },
    },
} satisfies Plays;
