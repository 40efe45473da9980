// The escort of carts: five qualities, a road of a minute a stop, and robbers.
import {
    ACT_TYPE,
    ATTR,
    CIRCLE_RULE,
    DART_BUY_REFRESH_COST,
    DART_DOUBLE_INFO,
    DART_GOLD_EXTRA_INFO,
    DART_ONE_KEY_VIP_LEV,
    DART_PER_ROB_MAX_VAL,
    DART_PER_ROB_MIN_VAL,
    DART_REFRESH_DFT_VAL,
    DART_ROB_DFT_VAL,
    GAIN,
    getDartCircleNum,
    getDartOneKeyCost,
    HOUR_SECONDS,
    ITEM,
    PER_CIRCLE_COST_TIME,
    s_activity_instance,
    s_circleboss_rule,
    s_vip_2,
    valuesOf,
    VIP_RIGHT,
} from '#game';
import {
    CART,
    DART_MAX_QUA,
    DartAmouontInfo,
    DartDummyInfo,
    DartInfo,
    DartLogInfo,
    fightsPerPurchase,
    getActTypeOpnLev,
    getBossSacType,
    getDartMoney,
    MsgQOLM,
    MsgVX,
    robbedOf,
    RobDartInfo,
} from '#late';
import { on } from '../../game/answers';
import { activityRule, attemptSale, playerFight, progressOf, setProgress } from '../../game/battle/activities';
import { paidFightsLeft, payForFights } from '../../game/battle/attempts';
import { offerAward } from '../../game/battle/awards';
import { makeBattle } from '../../game/battle/maker';
import { refusePlayerBattle, sendPlayerBattle } from '../../game/battle/reports';
import { teamOf, teamOfPlayer } from '../../game/battle/teams';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { guildOf } from '../../game/guilds';
import { atLogin, atNewDay, eachMinute, forVeteran } from '../../game/hooks';
import { grant, held, pay, type Amount } from '../../game/items';
import { contestant, people } from '../../game/people';
import { playerOf, rolesOn, type Player } from '../../game/players';
import { newSeed, pick, seeded } from '../../game/random';
import { attr } from '../../game/role';
import { timeNow } from '../../game/schedule';
import { dailyState, roleState } from '../../game/state';

const TYPE = ACT_TYPE.shipDart,
    ROB = ACT_TYPE.dartRob;
/** How often chance picks each quality. */
const ODDS = [40, 26, 17, 11, 6];
const REFUSED = { arrived: 120, robbedEnough: 121, robbedAlready: 122, noneLeft: 123 };
const MAX_ROBBERIES = 2,
    LOG_LENGTH = 20;
/** Simulated players on the road, and the chance in a minute that one robs the player. */
const CARTS = 12,
    ROBBERY_CHANCE = 0.1;
const [EXTRA_AMOUNT] = Object.values(DART_GOLD_EXTRA_INFO)[0];

const cart = roleState('escort', () => ({ ...new DartInfo(), log: [] as Omit<DartLogInfo, 'parse' | 'serialize' | 'isWin'>[] }));
interface EscortDay {
    escorts: number;
    escortsBought: number;
    refreshes: number;
    refreshesBought: number;
    robberies: number;
    robberiesBought: number;
    /** The players whom this one has robbed. */
    robbed: number[];
}
const day = dailyState<EscortDay>('escortDay', (c, last) => ({
    escorts: s_activity_instance.Ins.GetFightNum(TYPE) + paidFightsLeft(c, TYPE, last?.escorts),
    escortsBought: 0,
    refreshes: DART_REFRESH_DFT_VAL,
    refreshesBought: 0,
    robberies: DART_ROB_DFT_VAL + paidFightsLeft(c, ROB, last?.robberies),
    robberiesBought: 0,
    robbed: [],
}));

const isOpen = (c: Connection, type: number = TYPE) =>
    attr(c, ATTR.level) >= getActTypeOpnLev(type) && !!s_activity_instance.Ins.Query(TYPE)!.windowAt(timeNow(c));

function sendCart(c: Connection): void {
    c.send(MsgQOLM, 176, DartInfo.of(cart(c)));
}
function countsOf(c: Connection): DartAmouontInfo {
    const it = day(c);
    return DartAmouontInfo.of({
        leftDartAmont: it.escorts,
        leftFreeRefreshAmount: it.refreshes,
        buyedRefreshAmount: it.refreshesBought,
        leftRobAmount: it.robberies,
        buyedRobAmount: it.robberiesBought,
        buyShipTimes: it.escortsBought,
    });
}
const sendCounts = (c: Connection) => c.send(MsgQOLM, 177, countsOf(c));

/** The cart and the counts, as most requests are answered. */
const escortOf = (c: Connection): [DartInfo, DartAmouontInfo] => [DartInfo.of(cart(c)), countsOf(c)];

// On the road

function passStops(c: Connection, count: number): void {
    const it = cart(c);
    it.circleNum += count;
    it.timestamp += count * PER_CIRCLE_COST_TIME;
    if (it.circleNum < getDartCircleNum(it.qua)) return;
    Object.assign(it, { circleNum: getDartCircleNum(it.qua), state: CART.arrived });
    did(c, 'escortDone');
}

/** When the cart set out; its number for robbers. */
const departureOf = (it: Pick<DartInfo, 'timestamp' | 'circleNum'>) => it.timestamp - it.circleNum * PER_CIRCLE_COST_TIME;

/** The cart goes on by itself, also while the player is away. */
function driveOn(c: Connection): void {
    const it = cart(c),
        passed = Math.floor((c.now - it.timestamp) / PER_CIRCLE_COST_TIME);
    if (it.state === CART.running && passed > 0) passStops(c, passed);
}

atLogin(c => {
    driveOn(c);
    sendCart(c);
    sendCounts(c);
});
atNewDay(c => {
    const progress = progressOf(c, TYPE);
    if (progress) setProgress(c, TYPE, progress.nPhase, { BuyAmount: 0 });
    sendCounts(c);
});

on(MsgVX.JumpDatrDot, c => {
    driveOn(c);
    c.send(MsgVX, 180, ...escortOf(c));
});

on(MsgQOLM.RefreshDart, c => {
    const it = cart(c),
        today = day(c),
        mayRefresh = isOpen(c) && (it.state === CART.idle || it.state === CART.refreshed) && it.qua < DART_MAX_QUA;
    const isFree = mayRefresh && today.refreshes > 0,
        price: Amount = held(c, ITEM.dartRefreshTicket) ? [ITEM.dartRefreshTicket, 1] : [ITEM.premiumMoney, DART_BUY_REFRESH_COST];
    if (isFree || (mayRefresh && pay(c, [price]))) {
        if (isFree) today.refreshes--;
        else today.refreshesBought++;
        const drawn = 1 + pick(c.random, [...ODDS.keys()], i => ODDS[i]);
        Object.assign(it, { qua: Math.max(it.qua, drawn), state: CART.refreshed });
    }
    c.send(MsgQOLM, 170, ...escortOf(c));
});

on(MsgQOLM.StartShipDart, c => {
    const it = cart(c),
        level = attr(c, ATTR.level),
        isBest = it.qua >= DART_MAX_QUA;
    if (isOpen(c) && day(c).escorts && (it.state === CART.idle || it.state === CART.refreshed)) {
        day(c).escorts--;
        Object.assign(it, {
            state: CART.running,
            circleNum: 0,
            timestamp: c.now,
            robbedAmount: 0,
            robbedMoney: 0,
            lev: s_circleboss_rule.Ins.GetBegData(level, TYPE)![CIRCLE_RULE.level],
            money: getDartMoney(level, it.qua),
            u32ItemType: isBest ? ITEM.giftMoney : 0,
            i64ItemNum: isBest ? EXTRA_AMOUNT : 0,
        });
    }
    c.send(MsgQOLM, 171, ...escortOf(c));
});

on(MsgQOLM.OneKeyShipDartReq, c => {
    const it = cart(c),
        vip = attr(c, ATTR.vipLevel),
        finished = progressOf(c, TYPE)?.BuyAmount ?? 0,
        isFree = finished < s_vip_2.Ins.Query(VIP_RIGHT.escortFinish, vip);
    driveOn(c);
    const left = getDartCircleNum(it.qua) - it.circleNum,
        mayFinish = it.state === CART.running && vip >= DART_ONE_KEY_VIP_LEV;
    if (mayFinish && (isFree || pay(c, [[ITEM.premiumMoney, getDartOneKeyCost(left)]]))) {
        if (isFree) setProgress(c, TYPE, mapOf(c), { BuyAmount: finished + 1 });
        passStops(c, left);
    }
    c.send(MsgQOLM, 172, ...escortOf(c));
});

/** At some hours money counts double. */
on(MsgVX.GetDatrAward, c => {
    const it = cart(c),
        time = timeNow(c),
        factor = valuesOf(DART_DOUBLE_INFO).some(([begin, end]) => time >= begin && time < end) ? 2 : 1;
    if (it.state === CART.arrived) {
        const gains: Amount[] = [
            [ITEM.money, it.money * factor],
            [it.u32ItemType, it.i64ItemNum],
        ];
        Object.assign(it, { ...new DartInfo() });
        grant(
            c,
            gains.filter(([, count]) => count > 0),
            GAIN.awardWindow,
        );
    }
    c.send(MsgVX, 181, ...escortOf(c));
});

// Bosses at the stops

const mapOf = (c: Connection) => s_circleboss_rule.Ins.GetBegData(cart(c).lev, TYPE)![CIRCLE_RULE.map] + cart(c).circleNum;

activityRule([TYPE], {
    mayFight: (c, map, sweeps) =>
        !sweeps && cart(c).state === CART.running && c.now >= cart(c).timestamp + PER_CIRCLE_COST_TIME && map.id === mapOf(c),
    onWin(c) {
        driveOn(c);
        sendCart(c);
    },
});

attemptSale(getBossSacType(TYPE), c => {
    const today = day(c),
        isBought = payForFights(c, TYPE, today.escortsBought);
    if (isBought) {
        today.escortsBought++;
        today.escorts++;
    }
    sendCounts(c);
    return isBought;
});

// Robbers

function buyRobberies(c: Connection): boolean {
    const today = day(c);
    if (!payForFights(c, ROB, today.robberiesBought)) return false;
    today.robberiesBought++;
    today.robberies += fightsPerPurchase(ROB);
    return true;
}
attemptSale(getBossSacType(ROB), c => {
    const isBought = buyRobberies(c);
    sendCounts(c);
    return isBought;
});

interface Prey {
    owner: Player;
    qua: number;
    money: number;
    circleNum: number;
    dartId: number;
}

/** Carts on the road: those of real players, then those of simulated ones who are about as strong. */
export function preyOf(c: Connection): Prey[] {
    const { power } = playerOf(c),
        { robbed } = day(c),
        others = rolesOn(c).filter(it => it.role.id !== c.role.id);
    for (const it of others) driveOn(it);
    const real = others
            .filter(it => cart(it).state === CART.running)
            .map((it): Prey => ({ ...cart(it), owner: playerOf(it), dartId: departureOf(cart(it)) })),
        simulated = people(c.serverId)
            .filter(it => it.level >= getActTypeOpnLev(TYPE))
            .map(it => contestant(it, getActTypeOpnLev(TYPE)))
            .sort((a, b) => Math.abs(a.power - power) - Math.abs(b.power - power))
            .slice(0, CARTS)
            .sort((a, b) => a.power - b.power)
            .map((owner): Prey => {
                const random = seeded(owner.id + c.store.clock.day),
                    qua = 1 + pick(random, [...ODDS.keys()], i => ODDS[i]);
                return {
                    owner,
                    qua,
                    money: getDartMoney(owner.level, qua),
                    dartId: c.store.clock.day,
                    circleNum: Math.floor(random() * getDartCircleNum(qua)),
                };
            });
    return isOpen(c) ? [...real, ...simulated].filter(it => !robbed.includes(it.owner.id)) : [];
}

const isRobbedEnough = ({ owner }: Prey) => !!owner.role && cart(owner.role).robbedAmount >= MAX_ROBBERIES;

on(MsgQOLM.QueryDartInfos, (c, first, last) => {
    const prey = preyOf(c).filter(it => !isRobbedEnough(it)),
        carts = prey.slice(first, last + 1).map(({ owner: { id, name, level, power }, ...it }) =>
            RobDartInfo.of({
                ...it,
                idUser: id,
                pName: name,
                lev: level,
                power,
                familyName: guildOf(c, id)?.name ?? '',
                ...(it.qua >= DART_MAX_QUA ? { u32ItemType: ITEM.giftMoney, i64ItemNum: EXTRA_AMOUNT } : {}),
            }),
        );
    c.send(MsgQOLM, 173, { total: prey.length, carts });
});

/** Somebody has fought for a role's cart. Returns what he takes. @param share of the whole load, with what others took before */
function takeFrom(c: Connection, robber: Player, isWon: boolean, share: number): Amount[] {
    const it = cart(c),
        part = (amount: number) => (isWon ? robbedOf(amount, share) : 0),
        lost = { lostMoney: part(it.money + it.robbedMoney), i64ItemNum: part(it.u32ItemType ? EXTRA_AMOUNT : 0) };
    it.log.unshift({ ...lost, idUser: robber.id, atkName: robber.name, qua: it.qua, u32ItemType: it.u32ItemType, timestamp: c.now });
    it.log.splice(LOG_LENGTH);
    it.money -= lost.lostMoney;
    it.i64ItemNum -= lost.i64ItemNum;
    it.robbedMoney += lost.lostMoney;
    if (isWon) it.robbedAmount++;
    sendCart(c);
    return [
        [ITEM.money, lost.lostMoney],
        [it.u32ItemType, lost.i64ItemNum],
    ];
}

const newShare = (c: Connection) => DART_PER_ROB_MIN_VAL + Math.floor(c.random() * (DART_PER_ROB_MAX_VAL - DART_PER_ROB_MIN_VAL));

playerFight(ROB, (c, id, dartId) => {
    const prey = preyOf(c).find(it => it.owner.id === id && it.dartId === dartId),
        today = day(c),
        victim = prey?.owner.role;
    const refuse = (code: number) => refusePlayerBattle(c, 0, code);
    if (today.robbed.includes(id)) return refuse(REFUSED.robbedAlready);
    if (!prey) return refuse(REFUSED.arrived);
    if (isRobbedEnough(prey)) return refuse(REFUSED.robbedEnough);
    if (!isOpen(c, ROB) || (!today.robberies && !buyRobberies(c))) return refuse(REFUSED.noneLeft);
    today.robberies--;

    const battle = makeBattle(teamOf(c), teamOfPlayer(prey.owner), newSeed(c)),
        share = newShare(c),
        item = prey.qua >= DART_MAX_QUA ? EXTRA_AMOUNT : 0,
        load: Amount[] = [
            [ITEM.money, prey.money],
            [ITEM.giftMoney, item],
        ],
        gains = victim
            ? takeFrom(victim, playerOf(c), battle.isWon, share)
            : load.map(([type, amount]): Amount => [type, robbedOf(amount, share)]);
    if (battle.isWon) today.robbed.push(id);
    sendPlayerBattle(c, battle, id, 0, battle.isWon ? offerAward(c, { gains: gains.filter(([, count]) => count) }) : 0);
    sendCounts(c);
});

/** Now and then a simulated player tries it too, in the escort's hours as others must. */
eachMinute(c => {
    const it = cart(c);
    driveOn(c);
    if (!isOpen(c) || it.state !== CART.running || it.robbedAmount >= MAX_ROBBERIES || c.random() >= ROBBERY_CHANCE) return;
    const own = playerOf(c),
        robber = pick(c.random, people(c.serverId), ({ power }) => Number(Math.abs(power - own.power) < own.power / 2));
    takeFrom(c, robber, makeBattle(teamOfPlayer(robber), teamOf(c), newSeed(c)).isWon, newShare(c));
});

on(MsgQOLM.QueryLogInfos, c =>
    c.send(
        MsgQOLM,
        174,
        cart(c).log.map(it => DartLogInfo.of(it)),
    ),
);

on(MsgQOLM.DartDummyPlayerReq, c =>
    c.send(
        MsgQOLM,
        175,
        preyOf(c)
            .slice(0, 3)
            .map(({ owner, qua }) => DartDummyInfo.of({ idPlayer: owner.id, qua })),
    ),
);

/** One attack that failed, and one that didn't. */
forVeteran(c => {
    cart(c).log = people(c.serverId)
        .slice(-2)
        .map(({ id, name }, i) =>
            DartLogInfo.of({ idUser: id, atkName: name, qua: 3, lostMoney: 7750 * i, timestamp: c.now - HOUR_SECONDS * (i + 1) }),
        );
});
