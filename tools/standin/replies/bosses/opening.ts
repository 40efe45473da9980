// The bosses of a new server: one a day for eight days, and a chain of eight.
import { ACT_TYPE, GetEDBossDay, GOAL, ITEM, OPENING_BOSS_DAYS, PRICE_LIST, s_activity_instance, s_map, s_sacrifice_price } from '#game';
import { activityRule, progressOf, setProgress } from '../../game/battle/activities';
import type { Connection } from '../../game/Connection';
import { dailyGoal } from '../../game/dailyGoals';
import { did } from '../../game/deeds';
import { canPay, giftOf, pay, type Amount } from '../../game/items';

const DAILY = ACT_TYPE.eightDayBoss,
    CHAIN = ACT_TYPE.activityBoss;

const fights = (c: Connection, map: number) => progressOf(c, DAILY, map)?.nAmount ?? 0;

function costOf(c: Connection, map: number): Amount[] {
    const done = fights(c, map),
        isFree = done < s_activity_instance.Ins.GetFightNum(DAILY);
    return isFree ? [] : [[ITEM.eightDayBossItem, s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.openingBossFight, done)]];
}

activityRule([DAILY], {
    mayFight(c, { id }, sweeps) {
        const { amount, max_buy_amount: more } = s_activity_instance.Ins.Query(DAILY)!;
        return !sweeps && GetEDBossDay(id) === c.store.clock.day && fights(c, id) < amount + more && canPay(c, costOf(c, id));
    },
    gains: (c, { id, boss_gift }) => [
        ...giftOf(boss_gift),
        [ITEM.giftMoney, s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.openingBossBonus, fights(c, id))],
    ],
    onWin(c, { id }) {
        pay(c, costOf(c, id));
        setProgress(c, DAILY, id, { nAmount: fights(c, id) + 1 });
        did(c, 'bossBeaten', id);
    },
});

const due = (c: Connection) => progressOf(c, CHAIN)?.nPhase ?? s_map.Ins.GetCopyMapIdFirst(CHAIN);

activityRule([CHAIN], {
    mayFight: (c, { id }, sweeps) =>
        !sweeps && c.store.clock.day <= OPENING_BOSS_DAYS && id === due(c) && !progressOf(c, CHAIN)?.IsPhaseMax,
    onWin(c, { id }) {
        const isLast = s_map.Ins.GetActTypeById(id + 1) !== CHAIN,
            next = isLast ? id : id + 1;
        setProgress(c, CHAIN, next, { i64PhaseMax: next, IsPhaseMax: Number(isLast) });
        did(c, 'bossBeaten', id);
    },
});

dailyGoal(GOAL.openingBossGift, c => c.store.clock.day <= OPENING_BOSS_DAYS);
