import {
    activeCategories,
    ATTR,
    CHAPTER_MAP_BEG,
    DAILY_ACH_DAY_EXTRA,
    DAILY_ACH_DAY_EXTRA_INFO,
    DAILY_CATEGORY,
    DAILY_GOAL,
    GAIN,
    GOAL,
    GOAL_CATEGORY,
    GOD_BACK_COST,
    getRingCost,
    getRingOpenLev,
    ITEM,
    LIVENESS,
    MsgAchieve2,
    MsgML,
    MsgVX2,
    RING,
    RING_ONE_KEY_VIP,
    isBossChainType,
    s_achieve,
    s_map,
    s_achieve_multiple_award,
    SHARE_CATEGORY,
    SOUL_BACK_COST,
    TASK_RESULT,
    type s_achieve_item,
} from '#game';
import {
    achievements,
    giftOfGoal,
    goalsOf,
    isRing,
    onGoalClaimed,
    onRetrieved,
    progress,
    sendProgress,
    setProgress,
    takeGoals,
} from '../../game/achievements';
import { command, on, wordCommand } from '../../game/answers';
import { onAward } from '../../game/battle/awards';
import type { Connection } from '../../game/Connection';
import { did, isDeed, type Deed } from '../../game/deeds';
import { atLogin, atNewDay, beforeAttr, beforeLogin, eachMinute, forVeteran, ORDER } from '../../game/hooks';
import { giftOf, grant, pay } from '../../game/items';
import { mailAtDayEnd } from '../../game/mail';
import { attr, setAttr } from '../../game/role';

const REFUSED = -1;
/** Categories that begin anew each day. */
const DAILY = new Set<number | undefined>([
    ...[LIVENESS.daily, LIVENESS.god, LIVENESS.guild].flatMap(activeCategories),
    ...Object.values(RING),
    DAILY_CATEGORY.chests,
    DAILY_CATEGORY.online,
    SHARE_CATEGORY.dailyShare,
    SHARE_CATEGORY.shares,
    SHARE_CATEGORY.brandShares,
    GOAL_CATEGORY.tutorTasks,
    GOAL_CATEGORY.luckyWheelGift,
    GOAL_CATEGORY.threeDaysGift,
    GOAL_CATEGORY.sevenDaysGift,
    GOAL_CATEGORY.dailyGifts,
    GOAL_CATEGORY.privileges,
    GOAL_CATEGORY.advertisements,
]);
/** What the client reports by itself. */
const REPORTED: readonly number[] = [GOAL.autoBoss, GOAL.biographyRead];

const ATTR_DEEDS: Record<number, Deed | undefined> = {
    [ATTR.level]: 'levelReached',
    [ATTR.roleRank]: 'rankReached',
    [ATTR.battlePower]: 'powerReached',
    [ATTR.vipLevel]: 'vipReached',
    [ATTR.mainMap]: 'mapEntered',
};
const knownTypes = (c: Connection) => Object.keys(achievements(c)).map(Number);

beforeAttr((c, id, value) => {
    const deed = ATTR_DEEDS[id];
    if (deed) did(c, deed, value);
});

function beginDay(c: Connection): void {
    setAttr(c, ATTR.ringGiftGrade, attr(c, ATTR.level));
    did(c, 'dayBegun');
}

beforeLogin(c => {
    for (const [id, deed] of Object.entries(ATTR_DEEDS)) did(c, deed!, attr(c, Number(id)));
    if (!progress(c, DAILY_GOAL.loginDays).reached) beginDay(c);
}, ORDER.last);

atLogin(c => sendProgress(c, knownTypes(c)));

atNewDay((c, daysPassed) => {
    const daily = knownTypes(c).filter(type => DAILY.has(s_achieve.Ins.Ach2Cate(type)));
    for (const type of daily) {
        const yesterday = daysPassed === 1 ? progress(c, type) : { reached: 0, claimed: 0 },
            most = goalsOf(type).at(-1)!.GoalVal;
        achievements(c)[type] = { reached: 0, claimed: 0, lastReached: Math.min(yesterday.reached, most), lastClaimed: yesterday.claimed };
    }
    sendProgress(c, daily);
    beginDay(c);
}, ORDER.items);

eachMinute(c => did(c, 'online', 60));

forVeteran(c => {
    setAttr(c, ATTR.ringGiftGrade, attr(c, ATTR.level));
    did(c, 'online', 1000);
    for (let i = 0; i < 10; i++) {
        did(c, 'fightWon', CHAPTER_MAP_BEG);
        did(c, 'expBossBeaten');
    }
}, ORDER.last);

function payGoals(c: Connection, goals: s_achieve_item[], times: number, isRetrieved: boolean): void {
    for (const goal of goals) onGoalClaimed.run(c, goal, isRetrieved);
    // The liveness points in a gift are counted, not put into the bag.
    const award = goals.flatMap(goal => giftOf(giftOfGoal(c, goal), times)).filter(([item]) => item !== ITEM.livenessPoints);
    // What is retrieved may hold no goal, only steps towards one.
    const method = isRetrieved ? GAIN.toasts : goals[0].AchieveType === GOAL.jobStageGifts ? GAIN.silent : GAIN.awardWindow;
    if (award.length) grant(c, award, method);
}

// The goals of boss wins are not claimed: they come with the award of the win that reaches them.
onAward((c, award) => {
    if (!isBossChainType(s_map.Ins.Query(award.map ?? 0)?.activity_type)) return;
    award.gains = [...award.gains, ...takeGoals(c, GOAL.bossWins)];
}, ORDER.last);

forVeteran(c => {
    setProgress(c, GOAL.bossWins, { claimed: progress(c, GOAL.bossWins).reached });
}, ORDER.last + 1);

/** A young server lacks the last of the daily chests. */
const isLeftOut = (c: Connection, goal: number) =>
    c.store.clock.day < DAILY_ACH_DAY_EXTRA && DAILY_ACH_DAY_EXTRA_INFO.achId.some(id => id === goal);
const isClaimable = (c: Connection, goal: s_achieve_item) =>
    goal.TypeID !== GOAL_CATEGORY.tasks && goal.AchieveType !== GOAL.bossWins && !isLeftOut(c, goal.id);
const goalsBetween = (c: Connection, type: number, claimed: number, upTo: number) =>
    goalsOf(type).filter(goal => isClaimable(c, goal) && goal.GoalVal > claimed && goal.GoalVal <= upTo);

/** Pays every goal of a type up to a reached value, each once. */
function claim(c: Connection, type: number, upTo: number, times = 1): void {
    const goals = goalsBetween(c, type, progress(c, type).claimed, upTo);
    if (!goals.length) return;
    setProgress(c, type, { claimed: goals.at(-1)!.GoalVal });
    payGoals(c, goals, times, false);
}

on(MsgAchieve2.BuyMultiple, (c, type, value, multiple) => {
    const goal = s_achieve.Ins.QueryForTask(type, value),
        { reached, claimed } = progress(c, type);
    if (!goal || !isClaimable(c, goal) || reached < value) return c.send(MsgAchieve2, 2, REFUSED);
    if (multiple && claimed < value) {
        const offer = s_achieve_multiple_award.Ins.GetAchItem(type, value),
            times = offer?.multiple;
        if (!offer || !pay(c, [[offer.cost_item, offer.cost_num]])) return c.send(MsgAchieve2, 2, REFUSED);
        // The price is that of this goal alone, so earlier ones are claimed first.
        claim(c, type, value - 1);
        claim(c, type, value, times);
    } else claim(c, type, value);
    c.send(MsgAchieve2, 2, 0);
});

on(MsgAchieve2.QueryDailyAward, (c, type) => claim(c, type, progress(c, type).reached));

/** Premium money for one missed step, by the liveness points that it gives; 0 for what can't be retrieved. */
function retrievalPrice(type: number): number {
    const goal = goalsOf(type).at(-1);
    return goal ? goal.activeExp * (activeCategories(1).includes(goal.TypeID) ? SOUL_BACK_COST : GOD_BACK_COST) : 0;
}

on(MsgAchieve2.CreateLastGet, (c, type) => {
    const { lastReached, lastClaimed } = progress(c, type),
        price = (lastReached - lastClaimed) * retrievalPrice(type);
    if (price <= 0 || !pay(c, [[ITEM.premiumMoney, price]])) return c.send(MsgAchieve2, 3, REFUSED);
    setProgress(c, type, { lastClaimed: lastReached });
    onRetrieved.run(c, type, lastReached - lastClaimed);
    payGoals(c, goalsBetween(c, type, lastClaimed, lastReached), 1, true);
    c.send(MsgAchieve2, 3, type);
});

on(MsgVX2.AskSetAchieveVal, (c, type, value) => {
    const isSet = REPORTED.includes(type) && !!s_achieve.Ins.QueryForTask(type, value);
    if (isSet) setProgress(c, type, { reached: value });
    c.send(MsgVX2, 129, isSet, value);
});

on(MsgML.createRingTaskOnce, (c, type) => {
    const [goal] = goalsOf(type),
        missing = goal && isRing(goal) ? goal.GoalVal - progress(c, type).reached : 0;
    const isPaid =
        missing > 0 &&
        attr(c, ATTR.vipLevel) >= RING_ONE_KEY_VIP &&
        attr(c, ATTR.level) >= getRingOpenLev(goal.TypeID) &&
        pay(c, [[ITEM.premiumMoney, missing * getRingCost(goal.TypeID)]]);
    if (isPaid) setProgress(c, type, { reached: goal.GoalVal });
    c.send(MsgML, 131, isPaid ? TASK_RESULT.done : TASK_RESULT.refused);
});

// Players may have paid for the rest of a ring.
mailAtDayEnd('跑環任務', c => Object.values(RING).flatMap(ring => takeGoals(c, s_achieve.Ins.Cate2Ach(ring)!)));

/** @param value how many, or the map or card that it was */
wordCommand('did <deed> [value] [of]', (c, deed, value = '1', of = '0') => {
    if (isDeed(deed)) did(c, deed, Number(value), Number(of));
});
command('achieve <type> <progress>', (c, type, reached = 1) => setProgress(c, type, { reached }));
