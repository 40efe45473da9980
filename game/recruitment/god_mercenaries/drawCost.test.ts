import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Message, NetMgr } from '#core';
import { ATTR, drawPayment, GodMerMgr, ITEM, premiumDrawPrice, type DrawMeans, type s_level_lottery_item } from '#game';

test('draws are paid by the free draw, then tickets, then the weekly price, then the list price', () => {
    const { premiumMoney, recruitTicket } = ITEM,
        order = {
            need_count: 10,
            need_count2: 0,
            cost_item: premiumMoney,
            one_cost_num: 200,
            ten_cost_num: 1800,
            replace_cost_item: recruitTicket,
        };
    const cases: [draws: number, means: DrawMeans, paid: number[], change?: object][] = [
        [1, { freeDraws: 1, tickets: 5 }, [ATTR.freeRecruits, 1]],
        [1, { freeDraws: 1 }, [premiumMoney, 200], { need_count: 0 }],
        [10, { freeDraws: 1, tickets: 12, weeklyPrice: 1500 }, [recruitTicket, 10]],
        [50, { tickets: 12, weeklyPrice: 1500 }, [premiumMoney, 7500]],
        [1, { weeklyPrice: 1500 }, [premiumMoney, 200]],
        [10, { weeklyPrice: 1500 }, [ITEM.money, 1800], { cost_item: ITEM.money }],
    ];
    for (const [draws, means, paid, change] of cases)
        assert.deepEqual(drawPayment({ ...order, ...change } as s_level_lottery_item, draws, means), paid);
});

test('a count without a price of its own is bought at the list price', () => {
    assert.deepEqual([premiumDrawPrice(10), premiumDrawPrice(50), premiumDrawPrice(1, true)], [26400, 150000, 2100]);
});

test('the last draws are those that were sent, not others that were tapped meanwhile', () => {
    const gods = GodMerMgr.Ins;
    NetMgr.SendMsgToServer = () => true;
    gods.recruit(1, 1);
    Message.isTwice = () => true;
    assert.equal(gods.recruit(3, 50), false);
    assert.deepEqual([gods.GetLotteryOrder(), gods.GetLotteryNum()], [1, 1]);
});
