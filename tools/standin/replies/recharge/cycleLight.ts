/*
 * Keeps a round of seven lamps: the first purchase of a listed package on a day lights one, which
 * opens a daily award, and the seventh opens an award for the round. Purchases, claims and the new
 * day all work on the same role state. A claim only sets its flag; `beginDay` is what mails
 * leftovers and starts the next round.
 */
import { CYCLE_LIGHT_DAILY_IDS, CYCLE_LIGHT_GIFT_IDS, GAIN, GOAL, valuesOf } from '#game';
import { CycleLightInfo, MsgVX3 } from '#late';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { dailyGoal } from '../../game/dailyGoals';
import { atNewDay } from '../../game/hooks';
import { giftOf, grant } from '../../game/items';
import { mailUnclaimed } from '../../game/mail';
import { onPurchase, packageStock } from '../../game/payment';
import { roleState, tells } from '../../game/state';

const LAMPS = 7;

/** The lamps that are lit, the day of the last one, and what was claimed. */
const lamps = roleState('cycleLight', () => ({ lit: 0, lastDay: 0, round: 1, hasDaily: false, hasBatch: false }));

const isLitToday = (c: Connection) => lamps(c).lastDay === c.store.clock.day;

tells(MsgVX3, 243, (c, tell) => {
    const { lit, round, hasDaily, hasBatch } = lamps(c),
        isLit = isLitToday(c);
    // With three lamps lit and none today, `curDay` is 4 and `rechargeState` is false; after
    // today's purchase `lit` is 4 and `curDay` stays 4.
    tell(
        CycleLightInfo.of({
            curDay: isLit ? lit : lit + 1,
            rechargeState: isLit,
            dailyAwardSate: isLit && !hasDaily,
            batchAwardState: lit === LAMPS && !hasBatch,
            curBatch: round,
        }),
    );
});

/** On the day after the seventh lamp the next round begins; an award that waits is paid first. */
function beginDay(c: Connection): void {
    const state = lamps(c),
        { 0: daily, 1: batches } = CYCLE_LIGHT_GIFT_IDS[0]!;
    if (isLitToday(c)) return;
    // A `lastDay` of 0 means that no lamp was ever lit, so no award is owed.
    if (state.lastDay && !state.hasDaily) mailUnclaimed(c, '七彩明燈', giftOf(daily));
    // Setting the flag keeps a later run from mailing the same award again.
    state.hasDaily = true;
    if (state.lit < LAMPS) return;
    if (!state.hasBatch) mailUnclaimed(c, '七彩明燈', giftOf(batches[state.round]!));
    // Must follow the mail above, which still needs the old round. Round 3 leads to 4, and round 7
    // gives 7 % 7 + 1 = 1.
    Object.assign(state, { lit: 0, round: (state.round % LAMPS) + 1, hasBatch: false });
}

atNewDay(beginDay);

const lightsLamp = (pkg: number) => valuesOf(CYCLE_LIGHT_DAILY_IDS).includes(pkg);
packageStock((c, pkg) => (lightsLamp(pkg) ? Number(!isLitToday(c)) : undefined));
onPurchase((c, pkg) => {
    if (!lightsLamp(pkg.id) || isLitToday(c)) return;
    Object.assign(lamps(c), { lit: lamps(c).lit + 1, lastDay: c.store.clock.day, hasDaily: false });
});

on(MsgVX3.AskCycleLightAward, (c, wholeRound) => {
    const state = lamps(c),
        [daily, batches] = [CYCLE_LIGHT_GIFT_IDS[0]![0], CYCLE_LIGHT_GIFT_IDS[0]![1]];
    if (wholeRound ? state.lit === LAMPS && !state.hasBatch : isLitToday(c) && !state.hasDaily) {
        state[wholeRound ? 'hasBatch' : 'hasDaily'] = true;
        grant(c, wholeRound ? batches[state.round]! : daily, GAIN.awardWindow);
    }
});

dailyGoal(GOAL.rechargeCycleGift);
