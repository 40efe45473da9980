/*
 * Runs the pet dungeon: who may fight, what a win gives, the paid sweep, the sale of attempts and
 * their renewal on a new day. The state lies in the activity's progress record, where RemainAmount
 * counts the attempts left and BuyAmount how many of those were paid. A win takes an attempt off
 * and raises nAmount, and a sweep is open once nAmount reaches swapNum. Wins, sweeps and the draw
 * log read the same gift, so they agree on what drops.
 */
import { ACT_TYPE, ACTIVITY, GAIN, ITEM, MsgVX4, PET_DUNGEON_CGF, PRICE_LIST, s_activity_instance, s_map, s_sacrifice_price } from '#game';
import { announce } from '../../game/announcements';
import { command, on } from '../../game/answers';
import { activityRule, attemptSale, progressOf, setProgress } from '../../game/battle/activities';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { drawLog } from '../../game/drawTables';
import { atNewDay, forVeteran } from '../../game/hooks';
import { giftOf, grant, pay, type Amount } from '../../game/items';

const TYPE = ACT_TYPE.petDungeon;
const WINNERS = ['聽雨客', '小滿', '南山樵夫', '阿青', '白露', '一葉知秋', '江上清風', '半夏', '雲中鶴', '拾光'];

/**
 * A role without a record still has the day's full number.
 */
const attemptsLeft = (c: Connection) => progressOf(c, TYPE)?.RemainAmount ?? s_activity_instance.Ins.GetFightNum(TYPE);
/** @param bought how many of the attempts were paid */
const setAttempts = (c: Connection, left: number, bought: number) =>
    setProgress(c, TYPE, s_map.Ins.GetCopyMapIdFirst(TYPE), { RemainAmount: left, BuyAmount: bought });

announce(ACTIVITY.petDungeon);

command('dungeon <attempts> [fights]', (c, left, nAmount = 0) =>
    setProgress(c, TYPE, s_map.Ins.GetCopyMapIdFirst(TYPE), { RemainAmount: left, nAmount }),
);

activityRule([TYPE], {
    isDaily: true,
    seats: 3,
    // Sweeps are refused here because they have their own request below, which is paid for and
    // takes no attempt.
    mayFight: (c, map, sweeps) => !sweeps && map.id === s_map.Ins.GetCopyMapIdFirst(TYPE) && attemptsLeft(c) > 0,
    gains: () => giftOf(PET_DUNGEON_CGF.giftId),
    onWin(c) {
        const { nAmount = 0, nBattledTimes = 0, BuyAmount = 0 } = progressOf(c, TYPE) ?? {},
            left = attemptsLeft(c) - 1;
        // Free attempts go first: with 3 left and 1 of them paid, two wins leave 1 and 1, and the
        // third leaves 0 and 0.
        setProgress(c, TYPE, s_map.Ins.GetCopyMapIdFirst(TYPE), {
            RemainAmount: left,
            BuyAmount: Math.min(BuyAmount, left),
            nAmount: nAmount + 1,
            nBattledTimes: nBattledTimes + 1,
        });
        did(c, 'bossBeaten', s_map.Ins.GetCopyMapIdFirst(TYPE));
    },
});

on(MsgVX4.PetCoopOneKeySweepReq, (c, _map, times) => {
    // The payment stands last in the chain, so a wrong count or too few wins costs nothing.
    const price = times * s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.petDungeonFight, 1),
        isPaid =
            [1, 10].includes(times) &&
            (progressOf(c, TYPE)?.nAmount ?? 0) >= PET_DUNGEON_CGF.swapNum &&
            pay(c, [[ITEM.premiumMoney, price]]);
    if (isPaid)
        grant(
            c,
            giftOf(PET_DUNGEON_CGF.giftId).map(([item, count]): Amount => [item, times * count]),
            GAIN.awardWindow,
        );
    c.send(MsgVX4, 82, Number(isPaid));
});

// Attempts that were paid and not used stay.
atNewDay(c => {
    const bought = progressOf(c, TYPE)?.BuyAmount;
    // With a daily number of 2 and 1 paid attempt unused, the new day starts at 3 left, 1 paid.
    // Without a record nothing is written, as `attemptsLeft` falls back to the daily number.
    if (bought !== undefined) setAttempts(c, s_activity_instance.Ins.GetFightNum(TYPE) + bought, bought);
});

attemptSale(PRICE_LIST.petDungeonFight, c => {
    // An absent record gives undefined, not 0, so nothing is sold before the free attempts are
    // used up.
    const isPaid =
        progressOf(c, TYPE)?.RemainAmount === 0 &&
        pay(c, [[ITEM.premiumMoney, s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.petDungeonFight, 1)]]);
    if (isPaid) setAttempts(c, 1, 1);
    return isPaid;
});

drawLog(ACTIVITY.petDungeon, () => {
    const drops = giftOf(PET_DUNGEON_CGF.giftId);
    // The names outnumber or fall short of the drops without harm: the index wraps round.
    return WINNERS.map((name, i) => ({ name, prize: drops[i % drops.length] }));
});

forVeteran(c => grant(c, [[ITEM.petDungeonCurrency, 1000]], GAIN.silent));
