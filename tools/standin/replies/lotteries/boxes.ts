import { GAIN, ITEM, LOTTERY_BOX_COST, LOTTERY_BOX_FREE_COUNT, LOTTERY_BOX_RESET_COST, LotteryInfo, VIP_RIGHT } from '#game';
import { BOXES, MsgML, s_lottery_box } from '#late';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { giftOf, grant, pay } from '../../game/items';
import { pick } from '../../game/random';
import { vipRight } from '../../game/role';
import { dailyState, tells } from '../../game/state';

const POINTS = 100;

const boxes = dailyState(
    'lotteryBoxes',
    () => ({ draws: 0, resets: 0, won: 0 }),
    () => ({ total: 0 }),
);

const sendBoxes = tells(MsgML, 242, (c, tell) => {
    const { draws, resets, won, total } = boxes(c);
    tell(LotteryInfo.of({ u8Times: draws, u8ResetTimes: resets, i64GiftFlag: won, u32Count: total }));
});

/** Opens so many of the boxes that are left, each once. Returns the last one, 0 when it can't be paid. */
function open(c: Connection, count: number): number {
    const state = boxes(c),
        paid = Math.max(0, state.draws + count - Math.max(state.draws, LOTTERY_BOX_FREE_COUNT));
    if (!count || state.draws + count > BOXES || !pay(c, [[ITEM.premiumMoney, paid * LOTTERY_BOX_COST]])) return 0;
    const gifts: number[] = [];
    let box = 0;
    for (let i = 0; i < count; i++) {
        const left = Array.from({ length: BOXES }, (_, k) => k + 1).filter(k => !(state.won & (1 << k)));
        box = pick(c.random, left);
        state.won |= 1 << box;
        gifts.push(s_lottery_box.Ins.Query(box)!.show_package_id);
    }
    state.draws += count;
    state.total += count;
    did(c, 'boxesOpened', count);
    grant(c, [...gifts.flatMap(gift => giftOf(gift)), [ITEM.lotteryBoxPoints, count * POINTS]], GAIN.lotteryBox);
    return box;
}

on(MsgML.CreateLotteryBoxReq, c => c.send(MsgML, 240, open(c, 1)));
on(MsgML.CreateLotteryBoxGetAllReq, c => c.send(MsgML, 241, open(c, BOXES - boxes(c).draws) > 0));
on(MsgML.CreateLotteryBoxResetReq, c => {
    const state = boxes(c),
        allowed = vipRight(c, VIP_RIGHT.lotteryBoxResets);
    if (state.draws >= LOTTERY_BOX_FREE_COUNT && state.resets < allowed && pay(c, [[ITEM.premiumMoney, LOTTERY_BOX_RESET_COST]]))
        Object.assign(state, { draws: 0, won: 0, resets: state.resets + 1 });
    sendBoxes(c);
});
