// The year's beast, which rooms of three fight ten times a day, and more often with tickets.
import { ACT_TYPE, ACTIVITY, GAIN, s_map, YEAR_BOSS_COST_ITEM, YEAR_BOSS_COST_NUM, YEAR_BOSS_DAILY_NUM } from '#game';
import { MsgML2 } from '#late';
import { announce } from '../../game/announcements';
import { on } from '../../game/answers';
import { activityRule, hasLevelFor, progressOf, setProgress } from '../../game/battle/activities';
import { notePaidFights, paidFightsLeft } from '../../game/battle/attempts';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { drawLog } from '../../game/drawTables';
import { atNewDay, forVeteran } from '../../game/hooks';
import { giftOf, grant, pay, type Amount } from '../../game/items';
import { findPeople } from '../../game/people';
import type { Realm } from '../../game/Realm';
import { roomKind } from '../../game/rooms';
import { today } from '../../game/seasons';
import { serverState } from '../../game/state';

const TYPE = ACT_TYPE.yearBoss;
const LOG_LENGTH = 20;
const map = () => s_map.Ins.QueryFst(TYPE)!;

const attemptsLeft = (c: Connection) => {
    const { nAmount = 0, BuyAmount = 0 } = progressOf(c, TYPE) ?? {};
    return Math.max(0, YEAR_BOSS_DAILY_NUM + BuyAmount - nAmount);
};

const wins = serverState('yearBossWins', r =>
    findPeople(r, {}, 12).map(({ name }, i) => ({ name, prize: giftOf(map().boss_gift)[i % giftOf(map().boss_gift).length] })),
);
/** What only some of the wins bring: the last entry of the gift. */
const isRare = ([item]: Amount) => item === giftOf(map().boss_gift).at(-1)![0];
drawLog(239, wins);
drawLog(240, (r: Realm) => wins(r).filter(({ prize }) => isRare(prize)));

activityRule([TYPE], {
    isDaily: true,
    seats: 3,
    mayFight: (c, _map, sweeps) => !sweeps && attemptsLeft(c) > 0,
    onWin(c, { id, boss_gift }) {
        setProgress(c, TYPE, id, { nAmount: (progressOf(c, TYPE)?.nAmount ?? 0) + 1 });
        for (const prize of giftOf(boss_gift).slice(-2)) wins(c).push({ name: c.role.name, prize });
        wins(c).splice(0, Math.max(0, wins(c).length - LOG_LENGTH));
        did(c, 'bossBeaten', id);
    },
});
/** A player without an attempt may help others, for no award. */
roomKind([TYPE], { mayJoin: c => hasLevelFor(c, map()) });
atNewDay(c => {
    if (progressOf(c, TYPE)) setProgress(c, TYPE, map().id, { nAmount: 0, BuyAmount: paidFightsLeft(c, TYPE, attemptsLeft(c)) });
});

on(MsgML2.BuyYearNum, (c, attempts) => {
    if (!attempts || !pay(c, [[YEAR_BOSS_COST_ITEM, attempts * YEAR_BOSS_COST_NUM]])) return;
    notePaidFights(c, TYPE, attempts);
    setProgress(c, TYPE, map().id, { BuyAmount: (progressOf(c, TYPE)?.BuyAmount ?? 0) + attempts });
});

// Tickets are earned by beating any bosses.
announce(ACTIVITY.yearBoss, {
    days: today,
    counts: 'bossBeaten',
    steps: [5, 20, 50, 100].map((target, i) => ({ target, award: [[YEAR_BOSS_COST_ITEM, i + 1]] })),
});
forVeteran(c => grant(c, [[YEAR_BOSS_COST_ITEM, 5]], GAIN.silent));
