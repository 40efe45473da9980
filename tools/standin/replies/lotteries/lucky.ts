// The daily turntable for gift money, and the cards of the weekly war.
import { ATTR, GAIN, GOAL, ITEM } from '#game';
import {
    LuckyLotteryMgr,
    LuckyRecord,
    MAX_LUCKY,
    MsgLottery,
    MsgML,
    s_lottery,
    WEEK_LUCK_LOTTERY,
    WeekLuckInfo,
    LUCKY_CARDS,
    LUCKY_RECORDS,
} from '#late';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { dailyGoal } from '../../game/dailyGoals';
import { drawFrom } from '../../game/draws';
import { atLogin, atNewDay, forVeteran } from '../../game/hooks';
import { grant, pay, type Amount } from '../../game/items';
import { findPeople } from '../../game/people';
import { pick } from '../../game/random';
import { attr, setAttr } from '../../game/role';
import { roleState, serverState } from '../../game/state';

// The turntable

const HELD_BACK = 85;
const NEXT_PRICE: Amount = [ITEM.premiumMoney, 500];
const FIRST_PRICE: Amount = [ITEM.luckyKey, 1];
const { amounts } = LuckyLotteryMgr.Ins;

const wins = serverState('luckyWins', r => ({
    list: findPeople(r, {}, 8).map(({ name }, i) => ({
        key: i + 1,
        name,
        costItem: ITEM.luckyKey as number,
        costNum: 1,
        getNum: amounts[i],
    })),
}));

on(MsgML.createLuckyLottery, c => {
    const draws = attr(c, ATTR.luckyDraws),
        price = draws ? NEXT_PRICE : FIRST_PRICE;
    if (draws >= MAX_LUCKY || !pay(c, [price])) return c.send(MsgML, 243, 0);
    // The greater a prize, the rarer it is.
    const slot = pick(
            c.random,
            amounts.map((amount, i) => ({ i, weight: 1 / amount })),
            it => it.weight,
        ).i,
        { list } = wins(c);
    setAttr(c, ATTR.luckyDraws, draws + 1);
    grant(c, [[ITEM.giftMoney, amounts[slot]]], HELD_BACK);
    list.push({ key: (list.at(-1)?.key ?? 0) + 1, name: c.role.name, costItem: price[0], costNum: price[1], getNum: amounts[slot] });
    list.splice(0, Math.max(0, list.length - LUCKY_RECORDS));
    c.send(MsgML, 243, slot + 1);
});

on(MsgML.createLuckyList, (c, key) =>
    c.send(
        MsgML,
        244,
        wins(c)
            .list.filter(it => it.key > key)
            .map(it => LuckyRecord.of(it)),
    ),
);

atNewDay(c => setAttr(c, ATTR.luckyDraws, 0));
dailyGoal(GOAL.luckyWheelGift);

// The cards: a draw lets one be turned, and the prize is known when it is.

const PRIZES = 7290001;
const [DOWN, WAITS, TURNED] = [0, 1, 2];
const board = roleState('weekLuck', () => ({
    cards: Array.from({ length: LUCKY_CARDS }, (_, i) => ({ u8Pos: i + 1, u8State: DOWN, u32ItemType: 0, itemNum: 0 })),
}));

function sendBoard(c: Connection): void {
    c.send(
        MsgLottery,
        10,
        board(c).cards.map(it => WeekLuckInfo.of(it)),
    );
    c.send(MsgLottery, 11);
}
atLogin(sendBoard);

on(MsgLottery.BuyWeekLuckReq, (c, _count, type) => {
    const { costItem, costNum } = s_lottery.Ins.Query(WEEK_LUCK_LOTTERY)!,
        { cards } = board(c),
        shut = cards.filter(it => it.u8State === DOWN),
        ok = type === WEEK_LUCK_LOTTERY && shut.length > 0 && !cards.some(it => it.u8State === WAITS) && pay(c, [[costItem, costNum]]);
    if (ok) {
        pick(c.random, shut).u8State = WAITS;
        sendBoard(c);
    }
    c.send(MsgLottery, 13, type, Number(ok));
});

on(MsgLottery.GetWeekLuckReq, (c, place) => {
    const card = board(c).cards[place - 1];
    if (card?.u8State !== WAITS) return c.send(MsgLottery, 8, 0, place);
    const [u32ItemType, itemNum] = drawFrom(c, PRIZES);
    Object.assign(card, { u8State: TURNED, u32ItemType, itemNum });
    grant(c, [[u32ItemType, itemNum]], GAIN.toasts);
    c.send(MsgLottery, 8, 1, place);
    sendBoard(c);
});

on(MsgLottery.ResetWeekLuckReq, (c, type) => {
    const { cards } = board(c),
        ok = cards.every(it => it.u8State === TURNED);
    if (ok) {
        for (const card of cards) Object.assign(card, { u8State: DOWN, u32ItemType: 0, itemNum: 0 });
        sendBoard(c);
    }
    c.send(MsgLottery, 15, Number(ok), type);
});

forVeteran(c =>
    grant(
        c,
        [
            [ITEM.luckyKey, 1],
            [ITEM.weekLuckTicket, 12],
        ],
        GAIN.silent,
    ),
);
