// The wheels of the holy beasts: a prize is drawn for nothing, drawn anew for gift money, and costs its ticket when it is taken.
import { GAIN, HOLYBEAST_LOTTERY_REDRAW_COST_ITEM_TYPE, s_holy_beast_lottery_type, s_sacrifice_price } from '#game';
import { HolyBeastLotteryInfo, MsgVX, s_holy_beast_lottery_award, HOLY_BEAST_FIELDS } from '#late';
import { on } from '../../game/answers';
import { atLogin } from '../../game/hooks';
import { grant, held, pay, type Amount } from '../../game/items';
import { roleState } from '../../game/state';

/** By pool: the field that was drawn, and how often it was drawn anew. */
const waiting = roleState('holyBeastPrizes', () => ({}) as Record<number, { pos: number; redoCount: number }>);

atLogin(c =>
    c.send(
        MsgVX,
        240,
        Object.entries(waiting(c)).map(([pool, it]) => HolyBeastLotteryInfo.of({ poolID: Number(pool), ...it })),
    ),
);

on(MsgVX.AskHolyBeastLotteryPlay, (c, pool) => {
    const wheel = s_holy_beast_lottery_type.Ins.Query(pool),
        kept = waiting(c)[pool];
    if (!wheel || held(c, wheel.needItemTypeID) < wheel.needItemCount) return;
    if (kept && !pay(c, [[HOLYBEAST_LOTTERY_REDRAW_COST_ITEM_TYPE, s_sacrifice_price.Ins.QueryPrice(wheel.sacType, kept.redoCount)]]))
        return;
    const next = (waiting(c)[pool] = { pos: 1 + Math.floor(c.random() * HOLY_BEAST_FIELDS), redoCount: kept ? kept.redoCount + 1 : 0 });
    c.send(MsgVX, 241, HolyBeastLotteryInfo.of({ poolID: pool, ...next }));
});

on(MsgVX.AskHolyBeastLotteryAward, (c, pool) => {
    const wheel = s_holy_beast_lottery_type.Ins.Query(pool),
        kept = waiting(c)[pool],
        prize = kept && s_holy_beast_lottery_award.Ins.QueryItem(pool, kept.pos),
        award: Amount | undefined = prize && [prize.itemType, prize.itemNumber],
        ok = !!wheel && !!award && pay(c, [[wheel.needItemTypeID, wheel.needItemCount]]);
    if (ok) {
        delete waiting(c)[pool];
        grant(c, [award], GAIN.recruitShow);
    }
    c.send(MsgVX, 242, ok);
});
