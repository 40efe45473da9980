// The carnival runs in the first week after servers have merged.
import { ACT_TYPE, DRAW, GAIN, ITEM, RANK_TYPE, SWJL_CFG, type s_level_lottery_item } from '#game';
import { CARNIVAL_LOTTERY, MsgVX4, s_server_merge_swjl } from '#late';
import { announce, goalOf, runs, sendActivityProgress } from '../../game/announcements';
import { on } from '../../game/answers';
import { progressOf } from '../../game/battle/activities';
import type { Connection } from '../../game/Connection';
import { drawFrom, levelLottery } from '../../game/draws';
import { drawLog } from '../../game/drawTables';
import { forVeteran } from '../../game/hooks';
import { giftOf, grant, pay, type Amount } from '../../game/items';
import { sellPackages } from '../../game/packageSales';
import { findPeople } from '../../game/people';
import { closePeriod, payRankAwards, ranking } from '../../game/rankings';
import { daily } from '../../game/schedule';
import { sinceMerge } from '../../game/seasons';
import { serverState } from '../../game/state';

const DAYS = sinceMerge(1, 7);
const [LOGIN, RECHARGE, CHALLENGE, LOTTERY, RANK] = [11060, 11080, 2540, 2560, 11100];
const WHEEL = 7281001,
    /** The servers have merged once. */
    MERGE_FLAG = 1;

const award = (n: number): Amount[] => [
    [ITEM.mergeLotteryTicket, n],
    [ITEM.giftMoney, 50 * n],
    [ITEM.enhanceStone, 10 * n],
];
const ladder = (targets: readonly number[]) => targets.map((target, i) => ({ target, award: award(i + 1) }));

on(MsgVX4.AskMergeSwjlGetFlagReq, c => c.send(MsgVX4, 25, c.store.clock.mergeDay ? MERGE_FLAG : 0));

// Three packages, bought in turn

announce(LOGIN, { days: DAYS, counts: c => goalOf(c, LOGIN).count });
on(MsgVX4.AskMsgvx4MergeSwjlBuyLoginReq, c => {
    const bought = runs(c, LOGIN) ? goalOf(c, LOGIN).count : Infinity,
        cost = SWJL_CFG.buy_login_cost[bought],
        gift = s_server_merge_swjl.Ins.getByFlag(MERGE_FLAG)?.getGift(bought),
        ok = !!cost && !!gift && (!cost[0] || pay(c, [[cost[0], cost[1]]]));
    if (ok) {
        goalOf(c, LOGIN).count++;
        grant(c, giftOf(gift), GAIN.awardWindow);
        sendActivityProgress(c, LOGIN);
    }
    c.send(MsgVX4, 27, Number(ok));
});

sellPackages(RECHARGE, { season: DAYS, days: 1, steps: [0, 1, 2].map(i => [26011 + i, 7281010 + i] as const) });
announce(CHALLENGE, { days: DAYS, counts: ['towerFloorPassed', ACT_TYPE.godTrial], steps: ladder([1, 5, 10, 20, 30, 50]) });

// The turntable

const draws = (c: Connection) => (runs(c, LOTTERY) ? goalOf(c, LOTTERY).count : 0);
announce(LOTTERY, { days: DAYS, counts: draws, steps: ladder([1, 10, 30, 60, 100, 200, 300]) });
announce(RANK, { days: DAYS, counts: draws });

const FIRST_WINS = 8,
    LOG_LENGTH = 20;
const wins = serverState('carnivalWins', r => findPeople(r, {}, FIRST_WINS).map(({ name }) => ({ name, prize: drawFrom(r, WHEEL) })));
drawLog(LOTTERY, wins);

const isOpen = (c: Connection) => (progressOf(c, ACT_TYPE.godTrial)?.nAmount ?? 0) >= SWJL_CFG.open_lottery_floor;

/** One draw in so many opens a lucky box, which holds one thing of its gift. */
const BOX_EVERY = 20;

function openBoxes(c: Connection, draws: number): void {
    const all = giftOf(SWJL_CFG.luckey_box_gift),
        boxes = Array.from({ length: draws }, () => c.random() * BOX_EVERY).filter(chance => chance < 1);
    grant(
        c,
        boxes.map(chance => all[Math.floor(chance * all.length)]),
        GAIN.toasts,
    );
}

/** Tickets pay before money does. */
function turn(c: Connection, row: s_level_lottery_item, count: number): Amount[] | undefined {
    const price = count === 1 ? row.one_cost_num : count === 10 ? row.ten_cost_num : 0;
    if (!price || !runs(c, LOTTERY) || !isOpen(c)) return undefined;
    if (!pay(c, [[row.replace_cost_item, count]]) && !pay(c, [[row.cost_item, price]])) return undefined;
    const prizes = Array.from({ length: count }, () => drawFrom(c, WHEEL)),
        log = wins(c);
    log.push(...prizes.map(prize => ({ name: c.role.name, prize })));
    log.splice(0, Math.max(0, log.length - LOG_LENGTH));
    goalOf(c, LOTTERY).count += count;
    openBoxes(c, count);
    return prizes;
}
levelLottery(CARNIVAL_LOTTERY, { kind: DRAW.swjl, draw: turn });

ranking(RANK_TYPE.carnivalDraws, (player, r) => (!runs(r, RANK) ? 0 : player.role ? draws(player.role) : Math.floor(player.level * 2.5)), {
    paysTakingPart: true,
});
daily('24:00', r => {
    if (!runs(r, RANK)) return;
    closePeriod(r, RANK_TYPE.carnivalDraws);
    payRankAwards(r, RANK_TYPE.carnivalDraws, '嘉年華排行', '今日的嘉年華抽獎', MERGE_FLAG);
});

forVeteran(c => grant(c, [[ITEM.mergeLotteryTicket, 25]], GAIN.silent));
