// The god relic: one kind a day, whose circles are cleared one after the other, and its exchange.
import {
    ACT_TYPE,
    ATTR,
    CIRCLE_RULE,
    GAIN,
    GOD_RELIC_GIFT,
    GOD_RELIC_ONEKEY_LEV,
    GOD_RELIC_OPEN_LEV,
    ITEM,
    MAX_CIRCLE_BOSS_TIMES,
    s_circleboss_rule,
    s_item_type,
    s_map,
} from '#game';
import { getBossSacType, MsgQOLM, MsgVX3, s_circleboss_award } from '#late';
import { on } from '../../game/answers';
import { activityRule, attemptSale, progressOf, setProgress } from '../../game/battle/activities';
import { paidFightsLeft, payForFights } from '../../game/battle/attempts';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { atNewDay, beforeLogin, onAttr } from '../../game/hooks';
import { giftOf, grant, held, pay, type Amount } from '../../game/items';
import type { Realm } from '../../game/Realm';
import { attr } from '../../game/role';
import { dailyState, tells } from '../../game/state';

const TYPE = ACT_TYPE.circleBoss;

const exchanges = dailyState('relicExchanges', () => ({ next: 1 }));
const record = (c: Connection) => progressOf(c, TYPE);

/** The kind that is open today. */
const kindOf = (r: Realm) => 1 + (r.store.clock.day % Object.keys(GOD_RELIC_GIFT).length);

/** The maps of today's run, for the role's level when it began. */
const circlesFor = (level: number, kind: number): number[] =>
    (s_circleboss_rule.Ins.getLevArr(level, TYPE) ?? []).filter(row => row[CIRCLE_RULE.group] === kind).map(row => row[CIRCLE_RULE.map]);

function beginRun(c: Connection, challenges = record(c)!.RemainAmount): void {
    const [first] = circlesFor(Math.max(GOD_RELIC_OPEN_LEV, attr(c, ATTR.level)), kindOf(c));
    setProgress(c, TYPE, first, { i64PhaseMax: first, nAmount: 0, IsPhaseMax: 0, RemainAmount: challenges });
}

/** With its last circle a run spends a challenge; while more are left the next one begins. */
function clearCircle(c: Connection, map: number): void {
    const { nAmount, RemainAmount } = record(c)!,
        rule = s_circleboss_rule.Ins.GetBegDataByMap(map)!,
        maps = circlesFor(rule[CIRCLE_RULE.level], rule[CIRCLE_RULE.group]),
        next = maps[maps.indexOf(map) + 1];
    if (next) setProgress(c, TYPE, next, { i64PhaseMax: next, nAmount: nAmount + 1 });
    else if (RemainAmount > 1) beginRun(c, RemainAmount - 1);
    else setProgress(c, TYPE, map, { RemainAmount: 0, IsPhaseMax: 1 });
    did(c, 'bossBeaten', map);
}

const isOpen = (c: Connection) => attr(c, ATTR.level) >= GOD_RELIC_OPEN_LEV;
const sendRelic = tells(MsgVX3, 160, (c, tell) => tell(kindOf(c), exchanges(c).next));

/** A player below the level sees what the day's run holds. */
const beginDay = (c: Connection, paid = 0) => beginRun(c, isOpen(c) ? MAX_CIRCLE_BOSS_TIMES + paid : 0);

beforeLogin(c => {
    if (!record(c)) beginDay(c);
});
onAttr((c, id) => {
    const run = record(c);
    if (id === ATTR.level && isOpen(c) && run && !run.RemainAmount && !run.IsPhaseMax) beginDay(c);
});
atNewDay(c => {
    beginDay(c, paidFightsLeft(c, TYPE, record(c)?.RemainAmount));
    setProgress(c, TYPE, record(c)!.nPhase, { BuyAmount: 0 });
});

const mayFight = (c: Connection, map: number) => record(c)?.nPhase === map && !record(c)!.IsPhaseMax && record(c)!.RemainAmount > 0;

activityRule([TYPE], {
    mayFight: (c, map, sweeps) => !sweeps && isOpen(c) && mayFight(c, map.id),
    // A fight that was begun before midnight belongs to yesterday's run.
    onWin: (c, map) => record(c)?.nPhase === map.id && clearCircle(c, map.id),
});

on(MsgQOLM.CircleBossOneKeyReq, c => {
    const gains: Amount[] = [];
    if (!isOpen(c) || attr(c, ATTR.vipLevel) < GOD_RELIC_ONEKEY_LEV) return;
    const { RemainAmount: challenges } = record(c)!;
    while (mayFight(c, record(c)!.nPhase) && record(c)!.RemainAmount === challenges) {
        gains.push(...giftOf(s_map.Ins.Query(record(c)!.nPhase)!.boss_gift));
        clearCircle(c, record(c)!.nPhase);
    }
    if (gains.length) grant(c, gains, GAIN.awardWindow);
});

attemptSale(getBossSacType(TYPE), c => {
    const { BuyAmount: bought, RemainAmount: left, nPhase } = record(c)!,
        isBought = isOpen(c) && payForFights(c, TYPE, bought);
    if (isBought) setProgress(c, TYPE, nPhase, { BuyAmount: bought + 1, RemainAmount: left + 1 });
    return isBought;
});
on(MsgQOLM.ResetCircleBossPro, c => {
    const { IsPhaseMax, RemainAmount } = record(c)!;
    if (IsPhaseMax && RemainAmount) beginRun(c);
});

on(MsgVX3.CircleBossAwardReq, (c, paysMoney) => {
    const kind = kindOf(c),
        day = exchanges(c),
        it = s_circleboss_award.Ins.Query(kind, day.next);
    if (isOpen(c) && it) {
        const own = Math.min(it.cost_num, held(c, it.cost_type)),
            missing = it.cost_num - own,
            price = missing * (s_item_type.Ins.getMoneyPrice(it.cost_type) ?? 0),
            costs: Amount[] = [
                [it.cost_type, own],
                [s_item_type.Ins.getMoneyType(it.cost_type) || ITEM.premiumMoney, price],
            ];
        if (
            (!missing || (paysMoney && price)) &&
            pay(
                c,
                costs.filter(([, count]) => count),
            )
        ) {
            day.next++;
            grant(c, [[it.item_type, it.num]], GAIN.toasts);
        }
    }
    sendRelic(c);
});
