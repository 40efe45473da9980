// The lucky cat comes anew each week, with ten draws for everybody.
import { ATTR, CAT_MAX_NUM, GAIN, GetCatCost, GetCatVipNeed, GOAL, ITEM } from '#game';
import { CatLogItem, MsgML2, MsgVX2, SELF_ACT } from '#late';
import { on } from '../../game/answers';
import { atNewDay, beforeLogin } from '../../game/hooks';
import type { Connection } from '../../game/Connection';
import { dailyGoal } from '../../game/dailyGoals';
import { grant, pay } from '../../game/items';
import { findPeople } from '../../game/people';
import { pick } from '../../game/random';
import type { Realm } from '../../game/Realm';
import { attr, setAttr } from '../../game/role';
import { inTurn, timesOfSeason } from '../../game/seasons';
import { roleState, serverState, tells } from '../../game/state';

const WEEK = inTurn(0, 1);
/** The cat visits players from this level on. */
const CAT_LEVEL = 40;
/** What is paid back, in per cent, and how often. */
const RATES = [110, 115, 120, 125, 130, 150, 200, 300],
    ODDS = [30, 24, 18, 12, 8, 5, 2, 1];
const LOG_LENGTH = 20;

interface Win {
    name: string;
    cost: number;
    rate: number;
}

const rateOf = (r: Realm) => RATES[pick(r.random, [0, 1, 2, 3, 4, 5, 6, 7], i => ODDS[i])];
const wins = serverState('catWins', r =>
    findPeople(r, {}, 8).map(({ name }, i): Win => ({ name, cost: GetCatCost(i % 5), rate: RATES[(3 * i) % RATES.length] })),
);
const season = roleState('cat', () => ({ begins: 0 }));

/** The draws begin anew with each visit. */
function renewDraws(c: Connection): void {
    const [begins] = timesOfSeason(c, WEEK);
    if (season(c).begins === begins) return;
    season(c).begins = begins;
    setAttr(c, ATTR.catDraws, 0);
}
beforeLogin(renewDraws);
atNewDay(renewDraws);
tells(MsgVX2, 232, (c, tell) => {
    if (attr(c, ATTR.level) >= CAT_LEVEL) tell(SELF_ACT.cat, ...timesOfSeason(c, WEEK));
});
dailyGoal(GOAL.luckyCatGift);

on(MsgML2.AskCat, c => {
    const draws = attr(c, ATTR.catDraws),
        cost = GetCatCost(draws),
        isPaid = draws < CAT_MAX_NUM && attr(c, ATTR.vipLevel) >= GetCatVipNeed(draws) && pay(c, [[ITEM.premiumMoney, cost]]);
    if (!isPaid) return c.send(MsgML2, 230, 0);
    const rate = rateOf(c),
        paidBack = Math.round((cost * rate) / 100);
    setAttr(c, ATTR.catDraws, draws + 1);
    wins(c).push({ name: c.role.name, cost, rate });
    wins(c).splice(0, Math.max(0, wins(c).length - LOG_LENGTH));
    grant(c, [[ITEM.premiumMoney, paidBack]], GAIN.silent);
    c.send(MsgML2, 230, paidBack);
});

on(MsgML2.AskCatLog, c => {
    const log = wins(c).map(({ name, cost, rate }) =>
        CatLogItem.of({
            userName: name,
            costItem: ITEM.premiumMoney,
            costNum: cost,
            getItem: ITEM.premiumMoney,
            getNum: Math.round((cost * rate) / 100),
            rate,
        }),
    );
    c.send(MsgML2, 231, log);
});
