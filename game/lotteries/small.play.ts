import { FLAG, Flag, GOAL_CATEGORY, HALL_TAB, ITEM, ownAttr, s_achieve, ui, WND } from '#game';
import {
    GROUP_LOTTERY,
    HolyBeastLotteryMgr,
    LuckyLotteryMgr,
    QmdbMgr,
    WeekKFBattleMgr,
    WeekLuckMgr,
    WndTreasureDraw,
    XlqyDataMgr,
} from '#late';
import { held, type Plays } from '#play';

const goalOf = () => {
    const { Ins: draw } = XlqyDataMgr;
    return s_achieve.Ins.CacheNew(s_achieve.Ins.QueryByAchieveType(draw.GetXlqyTreasureAhieve(draw.GetCurLotteryType()))[0])!;
};

/** Of the first beast wheel. */
const GOD_FIELD = 1;

export default {
    samples: {
        [WND.luckyTurntable]: () => ui.openFor(WND.welfareHall, HALL_TAB.luckyTurntable),
        [WND.weekLuck]: { quiet: ['img\\d'] },
        [WND.treasureDraw]: () => WndTreasureDraw.Ins.openFor(),
        [WND.treasureDrawAward]: () => ui.openFor(WND.treasureDrawAward, goalOf(), goalOf().AchieveType),
        [WND.holyBeastLottery]: async p => {
            await p.command(`item ${ITEM.beastTicket} 1`);
            ui.openFor(WND.holyBeastLottery, ITEM.beastTicket);
        },
        [WND.groupLottery]: {},
        [WND.limitedRechargeBox]: {},
        [WND.treasureWheel]: {},
    },
    ways: {
        'the daily turntable takes a key, then money, and pays what the light stops on': {
            async play(p) {
                ui.openFor(WND.welfareHall, HALL_TAB.luckyTurntable);
                await p.picture('turntable');
                const money = ownAttr(ITEM.giftMoney);
                await p.tap(WND.luckyTurntable, 'start');
                await p.until(() => LuckyLotteryMgr.Ins.StopIndex > 0);
                p.equal(ownAttr(ITEM.giftMoney), money, 'The prize while the light walks');
                await p.until(() => p.isShown(WND.drawResult), 20);
                await p.close(WND.drawResult);
                await p.until(() => ownAttr(ITEM.giftMoney) >= money + 1500);
                p.equal(held(ITEM.luckyKey), 0);
                await p.tap(WND.luckyTurntable, 'start');
                await p.until(() => p.isShown(WND.drawResult), 20);
                await p.close(WND.drawResult);
                await p.reads('0', WND.luckyTurntable);
            },
        },
        'who has no key for the free draw draws once with the one of the day, however often he taps': {
            role: 'novice',
            commands: ['guide', 'level 20'],
            async play(p) {
                const premium = held(ITEM.premiumMoney);
                ui.openFor(WND.welfareHall, HALL_TAB.luckyTurntable);
                await p.whileSlow(async () => {
                    for (let taps = 0; taps < 2; taps++) {
                        await p.tap(WND.luckyTurntable, 'start');
                        await p.wait(400);
                    }
                });
                await p.until(() => LuckyLotteryMgr.Ins.StopIndex > 0);
                await p.wait(1000);
                await p.picture('turning');
                await p.shown(WND.drawResult, '', 20);
                p.equal([held(ITEM.luckyKey), held(ITEM.premiumMoney)], [0, premium]);
            },
        },
        'while a prize of the beasts is drawn anew, none is taken, also in a window that was opened again': {
            commands: [`item ${ITEM.beastTicket} 1`],
            async play(p) {
                const open = () => ui.openFor(WND.holyBeastLottery, ITEM.beastTicket),
                    mayTake = () => p.part(WND.holyBeastLottery, 'bth_award').enabled;
                open();
                await p.shown(WND.holyBeastLottery);
                await p.until(mayTake);
                await p.whileSlow(async () => {
                    await p.tap(WND.holyBeastLottery, 'bth_turn');
                    p.equal(mayTake(), false);
                    await p.close(WND.holyBeastLottery);
                    open();
                    await p.shown(WND.holyBeastLottery);
                    p.equal(mayTake(), false);
                });
                await p.until(mayTake);
            },
        },
        'the treasure draw ends an hour before the day, says so, and then lights nothing': {
            async play(p) {
                const isLit = () => Flag.Get(FLAG.activity, GOAL_CATEGORY.treasureDraws);
                WndTreasureDraw.Ins.openFor();
                await p.shown(WND.treasureDraw);
                await p.command(`achieve ${goalOf().AchieveType} ${goalOf().GoalVal}`);
                await p.until(isLit);
                await p.command('time 2300');
                await p.reads('已結束', WND.treasureDraw);
                await p.until(() => !isLit(), 70);
                await p.tap(WND.treasureDraw, 'draw1');
                await p.reads('活動已結束');
            },
        },
        'a draw that was lost with the connection holds no gift money back': {
            async play(p) {
                ui.openFor(WND.welfareHall, HALL_TAB.luckyTurntable);
                await p.shown(WND.luckyTurntable, 'start');
                await p.silenceServer();
                await p.tap(WND.luckyTurntable, 'start');
                await p.dropConnection();
                await p.shown(WND.connectionLost, 'Btn_Yes', 30);
                await p.tap(WND.connectionLost, 'Btn_Yes');
                await p.gone(WND.connectionLost);
                await p.wait(1000);
                const money = ownAttr(ITEM.giftMoney);
                await p.command(`item ${ITEM.giftMoney} 100`);
                await p.until(() => ownAttr(ITEM.giftMoney) === money + 100);
            },
        },
        'a draw lets a card of the week be turned': {
            async play(p) {
                for (let i = 0; i < 7 && !WeekKFBattleMgr.Ins.CanViewKFZ(); i++) {
                    await p.command('day 1');
                    await p.wait(600);
                    if (p.question()) await p.confirm();
                }
                ui.openFor(WND.weekLuck);
                await p.picture('board');
                await p.tap(WND.weekLuck, 'btn_get');
                await p.until(() => WeekLuckMgr.Ins.GetCanGetFlag());
                const place = [1, 2, 3, 4, 5, 6].find(it => WeekLuckMgr.Ins.GetWeekInfo(it)!.CanGet)!;
                await p.picture('waits');
                await p.tap(WND.weekLuck, `img${place}`);
                await p.until(() => p.part(WND.weekLuck, `img${place}`).scaleX < 0.9, 2, 'a card that turns');
                p.equal(p.isShown(WND.weekLuck, `got${place}`), false, 'The prize on the back of its card');
                await p.until(() => WeekLuckMgr.Ins.GetWeekInfo(place)!.IsGot);
                await p.wait(800);
                await p.picture('turned');
            },
        },
        'ten treasures are drawn, which reaches a goal, and the player is ranked': {
            async play(p) {
                ui.openFor(WND.treasureDraw);
                await p.picture('draw');
                const money = held(ITEM.premiumMoney);
                await p.tap(WND.treasureDraw, 'draw50');
                await p.reads('花費4500元寶抽五十次嗎？');
                await p.picture('question');
                await p.confirm(false);
                p.equal(held(ITEM.premiumMoney), money, 'Money after a no');
                await p.tap(WND.treasureDraw, 'draw10');
                await p.shown(WND.drawResult);
                // The price of drawing again.
                await p.reads('950', WND.drawResult);
                await p.close(WND.drawResult);
                p.equal(held(ITEM.premiumMoney) <= money - 950 + 8880, true);
                await p.until(() => goalOf().CanGet());
                await p.tap(WND.treasureDraw, 'goal');
                await p.picture('goal');
                await p.tap(WND.treasureDrawAward, 'buy');
                await p.until(() => goalOf().IsDone());
                await p.tap(WND.treasureDraw, 'rank');
                await p.shown(WND.eventRank);
                await p.picture('ranking');
            },
        },
        'a holy beast wheel turns for a ticket, anew for money, and brings a god, who shows himself': {
            role: 'novice',
            commands: ['guide', 'level 60', `item ${ITEM.beastTicket} 1`],
            async play(p) {
                const tickets = held(ITEM.beastTicket),
                    prize = () => HolyBeastLotteryMgr.Ins.Query(1);
                ui.openFor(WND.holyBeastLottery, ITEM.beastTicket);
                await p.until(() => !!prize());
                await p.wait(3500);
                for (let redraws = 1; redraws === 1 || prize()?.pos !== GOD_FIELD; redraws++) {
                    await p.tap(WND.holyBeastLottery, 'bth_turn');
                    await p.until(() => prize()?.redoCount === redraws);
                    await p.wait(3500);
                }
                await p.picture('wheel');
                await p.tap(WND.holyBeastLottery, 'bth_award');
                await p.gone(WND.holyBeastLottery);
                p.equal(held(ITEM.beastTicket), tickets - 1);
                await p.shown(WND.recruitShow);
            },
        },
        'the treasure wheel turns for nothing once, then for tickets': {
            async play(p) {
                const tickets = held(ITEM.treasureWheelTicket),
                    points = held(ITEM.treasureWheelPoints);
                ui.openFor(WND.treasureWheel);
                await p.tap(WND.treasureWheel, 'l_one');
                await p.wait(8000);
                p.equal([held(ITEM.treasureWheelTicket), held(ITEM.treasureWheelPoints)], [tickets, points + 1]);
                await p.picture('turned');
                await p.tap(WND.treasureWheel, 'l_ten');
                await p.shown(WND.drawResult);
                p.equal(held(ITEM.treasureWheelTicket), tickets - 10);
                await p.close(WND.drawResult);
                await p.tap(WND.treasureWheel, 'shop');
                await p.reads('聖獸籤', WND.shop);
            },
        },
        'whoever joins the group lottery takes the gifts of its stages': {
            async play(p) {
                ui.openFor(WND.groupLottery);
                await p.tap(WND.groupLottery, 'join');
                await p.until(() => QmdbMgr.Ins.canTake(GROUP_LOTTERY, 1));
                await p.picture('joined');
                await p.tap((await p.row(WND.groupLottery, 'stages', 0)).get);
                await p.until(() => QmdbMgr.Ins.hasTaken(GROUP_LOTTERY, 1));
                const { text: winners } = p.part(WND.groupLottery, 'winners');
                await p.command('time 1200');
                await p.until(() => p.part(WND.groupLottery, 'winners').text !== winners, 5, 'the winner of the round');
                // The next round pays the same stages again.
                await p.tap(WND.groupLottery, 'join');
                await p.command('time 1255');
                await p.until(() => QmdbMgr.Ins.canTake(GROUP_LOTTERY, 1));
                await p.tap((await p.row(WND.groupLottery, 'stages', 0)).get);
                await p.until(() => QmdbMgr.Ins.hasTaken(GROUP_LOTTERY, 1));
            },
        },
    },
} satisfies Plays;
