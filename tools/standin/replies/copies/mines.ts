// What players do at the mines, their logs and rankings.
import {
    ACT_TYPE,
    GAIN,
    GOAL,
    ITEM,
    MINE_BLOCK_CD_MINUTE,
    MINE_BLOCK_CD_PRICE_MINUTE,
    MINE_BUY_MAX,
    MINE_EXPEL_CD_MINUTE,
    MINE_EXPEL_CD_PRICE_MINUTE,
    MINE_MINING_MIN_MINUTE,
    MINE_OCCUPY_CD_MINUTE,
    MINE_OCCUPY_CD_PRICE_MINUTE,
    MINE_PRIVALEGE_RMB_LEV,
    MINE_ROB_MAX,
    MINE_ROB_PROTECT_MINUTE,
    PRICE_LIST,
    RANK_TYPE,
    s_sacrifice_price,
} from '#game';
import {
    MINE_ACT_TYPE,
    MINE_AWARDS,
    MINE_BATTLE_LOG_TYPE,
    MINE_FORMATIONS,
    MineFamilyInfo,
    MineLog,
    MsgVX4,
    PERSON_MINE_ID,
    s_hunt_auction,
    s_mine_battle,
} from '#late';
import { progress, setProgress } from '../../game/achievements';
import { command, on } from '../../game/answers';
import { progressOf } from '../../game/battle/activities';
import { offerAward } from '../../game/battle/awards';
import { countChallenge } from '../../game/battle/challenges';
import { sendSeries } from '../../game/battle/reports';
import { isWonSeries } from '../../game/battle/series';
import { WEEKDAY } from '../../game/Clock';
import type { Connection } from '../../game/Connection';
import { dailyGoal } from '../../game/dailyGoals';
import { formationOf } from '../../game/formations';
import { guildOf, ownGuild } from '../../game/guilds';
import { atLogin, atNewDay } from '../../game/hooks';
import { grant, pay } from '../../game/items';
import { sendMail } from '../../game/mail';
import {
    claimOf,
    claimOn,
    claimsOf,
    clearScores,
    emptyMine,
    fightRecord,
    fightsOf,
    isBlockaded,
    markOccupation,
    mineBattles,
    mineDay,
    mineDeeds,
    minedMinutes,
    mineRecord,
    minesOpen,
    scoreOf,
    sendMines,
    settleFight,
    takeMine,
} from '../../game/mines';
import { onPurchase, packageStock } from '../../game/payment';
import { findPlayer, playerOf } from '../../game/players';
import { ranking, rankList } from '../../game/rankings';
import type { Realm } from '../../game/Realm';
import { refuse } from '../../game/refuse';
import { daily } from '../../game/schedule';
import { TEXT } from '#texts';

const { occupy, rob, expel, block } = MINE_ACT_TYPE;

const sendOwnMine = (c: Connection) => sendMines(c, claimOf(c, c.role.id)?.mine ?? PERSON_MINE_ID);
atLogin(sendOwnMine);
atNewDay(sendOwnMine);

on(MsgVX4.askMineBattleInfoListReq, (c, area) => {
    const mines = claimsOf(c).filter(it => it.mine !== PERSON_MINE_ID && s_mine_battle.getAreaID(it.mine) === area);
    c.send(
        MsgVX4,
        39,
        mines.map(it => mineRecord(c, it.mine)),
    );
});

// Fights

/** Seconds until a player may do something again. */
function waitFor(c: Connection, act: number): number {
    const { expelledAt, blockadedAt } = mineDeeds(c);
    if (act === occupy) return MINE_OCCUPY_CD_MINUTE * 60 - (c.now - (progressOf(c, ACT_TYPE.mineFight)?.nLastAtkTime ?? 0));
    if (act === expel) return MINE_EXPEL_CD_MINUTE * 60 - (c.now - expelledAt);
    return act === block ? MINE_BLOCK_CD_MINUTE * 60 - (c.now - blockadedAt) : 0;
}

function setLast(c: Connection, act: number, time: number): void {
    if (act === occupy) markOccupation(c, time);
    if (act === expel) mineDeeds(c).expelledAt = time;
    if (act === block) mineDeeds(c).blockadedAt = time;
}

const hasTeams = (c: Connection) => MINE_FORMATIONS.every(type => formationOf(c, type).cards.filter(Boolean).length > 1);

/** Why a player can't fight at a mine, apart from having to wait: a text, or 0. */
function obstacle(c: Connection, mine: number, act: number): number {
    const claim = claimOn(c, mine),
        isOwn = claimOf(c, c.role.id)?.mine === mine,
        isFriend = !!claim && !!ownGuild(c) && guildOf(c, claim.player) === ownGuild(c);
    if (!minesOpen(c) || !s_mine_battle.Ins.Query(mine) || isOwn || !hasTeams(c)) return TEXT.stateChanged;
    if (act === occupy) return isBlockaded(c, c.role.id) ? TEXT.blockedFromMines : 0;
    if (!claim || isFriend) return TEXT.stateChanged;
    if (act !== rob) return 0;
    if (mineDay(c).robs >= MINE_ROB_MAX) return TEXT.noMineRobberiesLeft;
    return minedMinutes(c, claim) > MINE_ROB_PROTECT_MINUTE ? 0 : TEXT.mineTooFreshToRob;
}

/** Tells the reason, and who holds the mine now: the client may show somebody who has left. */
function refuseFight(c: Connection, mine: number, reason: number): false {
    refuse(c, reason);
    if (mine !== PERSON_MINE_ID && s_mine_battle.Ins.Query(mine)) c.send(MsgVX4, 40, mineRecord(c, mine));
    return false;
}

/** @param holder whom the client shows there, 0 for the mine's guard */
function fight(c: Connection, mine: number, act: number, holder: number): boolean {
    const price = act === rob ? s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.mineRobbery, mineDay(c).robs) : 0,
        hasChanged = (claimOn(c, mine)?.player ?? 0) !== holder || waitFor(c, act) > 0,
        reason = obstacle(c, mine, act) || (hasChanged ? TEXT.stateChanged : 0);
    if (reason) return refuseFight(c, mine, reason);
    if (price && !pay(c, [[ITEM.premiumMoney, price]])) return false;
    const battles = mineBattles(c, playerOf(c), mine, findPlayer(c, holder)),
        isWon = isWonSeries(battles),
        amount = settleFight(c, playerOf(c), mine, act, isWon);
    if (act === rob) mineDay(c).robs++;
    setLast(c, act, c.now);
    countChallenge(c, ACT_TYPE.mineFight);
    const award = offerAward(c, { gains: amount ? [[ITEM.mineCurrency, amount]] : [] });
    sendSeries(c, battles, holder, 0, award, 0, isWon ? battles.filter(it => it.isWon).length : 0);
    return true;
}

on(MsgVX4.askMineBattleOccupyReq, (c, mine, holder) => c.send(MsgVX4, 29, fight(c, mine, occupy, holder)));
on(MsgVX4.askMineBattleRobbedReq, (c, mine, holder) => c.send(MsgVX4, 33, fight(c, mine, rob, holder)));
on(MsgVX4.askMineBattleExpelReq, (c, mine, holder) => c.send(MsgVX4, 45, fight(c, mine, expel, holder)));
on(MsgVX4.askMineBattleBlockadeReq, (c, mine, holder) => c.send(MsgVX4, 55, fight(c, mine, block, holder)));

const PRICES: Readonly<Record<number, number>> = {
    [occupy]: MINE_OCCUPY_CD_PRICE_MINUTE,
    [expel]: MINE_EXPEL_CD_PRICE_MINUTE,
    [block]: MINE_BLOCK_CD_PRICE_MINUTE,
};

on(MsgVX4.askMineBattleCleanCdReq, (c, act, mine) => {
    const minutes = Math.max(0, Math.ceil(waitFor(c, act) / 60)),
        reason = act in PRICES ? obstacle(c, mine, act) : TEXT.stateChanged,
        isPaid = reason ? refuseFight(c, mine, reason) : !minutes || pay(c, [[ITEM.premiumMoney, minutes * PRICES[act]]]);
    if (isPaid && minutes) setLast(c, act, 0);
    c.send(MsgVX4, 35, isPaid, act, mine);
});

// The own mine

on(MsgVX4.askMineBattleGetItemReq, c => {
    const claim = claimOf(c, c.role.id),
        isReady = !!claim && minedMinutes(c, claim) >= MINE_MINING_MIN_MINUTE;
    if (isReady) grant(c, [[ITEM.mineCurrency, emptyMine(c, claim)]], GAIN.toasts);
    c.send(MsgVX4, 37, isReady);
});

on(MsgVX4.askMineBattleBuyAwardReq, c => {
    const claim = claimOf(c, c.role.id),
        today = mineDay(c),
        price = s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.mineHour, today.buys),
        isBought = !!claim && today.buys < MINE_BUY_MAX && (!price || pay(c, [[ITEM.premiumMoney, price]]));
    if (isBought) {
        today.buys++;
        grant(c, [[ITEM.mineCurrency, 60 * s_mine_battle.Ins.Query(claim.mine)!.item_num]], GAIN.toasts);
    } else refuse(c, TEXT.stateChanged);
    c.send(MsgVX4, 31, isBought);
});

on(MsgVX4.askMineUserDailyScoreReq, c => c.send(MsgVX4, 50, Math.floor(scoreOf(c, c.role.id).day)));

// Lists

const SENT_FIGHTS = 30;

on(MsgVX4.askMineBattleLogListReq, (c, type) => {
    const isOurs = (player: number) =>
        type === MINE_BATTLE_LOG_TYPE.user
            ? player === c.role.id
            : type === MINE_BATTLE_LOG_TYPE.guild && !!ownGuild(c) && guildOf(c, player) === ownGuild(c);
    const fights = fightsOf(c).filter(it => type === MINE_BATTLE_LOG_TYPE.server || isOurs(it.attacker) || isOurs(it.defender));
    c.send(
        MsgVX4,
        43,
        type,
        fights.slice(-SENT_FIGHTS).map(it => MineLog.of(fightRecord(c, it, isOurs))),
    );
});

on(MsgVX4.askMineBattleGuildMineInfoList, c => {
    const guild = ownGuild(c),
        mines = claimsOf(c).filter(it => guild && it.mine !== PERSON_MINE_ID && guildOf(c, it.player) === guild);
    c.send(MsgVX4, 51);
    c.send(
        MsgVX4,
        47,
        mines.map(({ mine, player }) =>
            MineFamilyInfo.of({ u32MineID: mine, idMember: player, szMemberName: findPlayer(c, player)?.name ?? '' }),
        ),
    );
    c.send(MsgVX4, 52);
});

// Rankings

ranking(RANK_TYPE.mineDay, (player, r) => Math.floor(scoreOf(r, player.id).day));
ranking(RANK_TYPE.mineWeek, (player, r) => Math.floor(scoreOf(r, player.id).week));

function payAwards(r: Realm, type: number, awards: number, title: string): void {
    const brackets = s_hunt_auction.Ins.ofType(awards);
    for (const { place, player } of rankList(r, type)) {
        const bracket = brackets.find(it => place + 1 <= it.param2);
        if (player.role && bracket)
            sendMail(
                r,
                player.id,
                title,
                `你在礦場排行中名列第${place + 1}名！`,
                bracket.shownItems.map(it => [it.itemtype, it.item_data]),
            );
    }
}

daily('24:00', r => {
    payAwards(r, RANK_TYPE.mineDay, MINE_AWARDS.day, '礦場每日獎勵');
    clearScores(r, 'day');
    if (r.store.clock.weekday !== WEEKDAY.sunday) return;
    payAwards(r, RANK_TYPE.mineWeek, MINE_AWARDS.week, '礦場每週獎勵');
    clearScores(r, 'week');
});

// The privilege

packageStock((c, pkg) => (pkg === MINE_PRIVALEGE_RMB_LEV ? Number(!progress(c, GOAL.minePrivilege).reached) : undefined));
onPurchase((c, pkg) => {
    if (pkg.id === MINE_PRIVALEGE_RMB_LEV) setProgress(c, GOAL.minePrivilege, { reached: 1 });
});
dailyGoal(GOAL.mineGift);

command('mine <id>', (c, mine) => s_mine_battle.Ins.Query(mine) && takeMine(c, c.role.id, mine));
