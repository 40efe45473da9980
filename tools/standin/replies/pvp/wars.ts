// The war between servers and the weekly war.
import {
    ACT_TYPE,
    ATTR,
    CARD_KIND,
    DAY_SECONDS,
    GAIN,
    GM_POS_SORT,
    HOUR_SECONDS,
    ITEM,
    PRICE_LIST,
    s_sacrifice_price,
    SER_WAR_POINT_GIFT,
    SER_WAR_POINT_GIFT_PHASE,
    SER_WAR_PT_NUM,
    SHOP,
    TROOP,
    TRUP_TYPE2FORM_TYPES,
    VIP_RIGHT,
    WAR_RANKINGS,
    WEEK_SER_WAR_RIVALS,
} from '#game';
import { MsgML2, MsgVX3, ServerWarInfo, weeklyGuard } from '#late';
import { TEXT } from '#texts';
import { command, on } from '../../game/answers';
import { attemptSale } from '../../game/battle/activities';
import { notePaidFights, paidFightsLeft } from '../../game/battle/attempts';
import { offerAward } from '../../game/battle/awards';
import { countChallenge } from '../../game/battle/challenges';
import { refusePlayerBattle, sendSeries } from '../../game/battle/reports';
import { cardsOfKind } from '../../game/cards';
import { WEEKDAY } from '../../game/Clock';
import type { Connection } from '../../game/Connection';
import { formationOf, isPositionOpen, storeFormations } from '../../game/formations';
import { forVeteran, ORDER } from '../../game/hooks';
import { giftOf, grant, pay, type Amount } from '../../game/items';
import { mailAtDayEnd } from '../../game/mail';
import { findPlayer, roleOf, type Player } from '../../game/players';
import { payRankAwards } from '../../game/rankings';
import type { Realm } from '../../game/Realm';
import { refuse } from '../../game/refuse';
import { attr, skipTime, vipRight } from '../../game/role';
import { daily } from '../../game/schedule';
import { shopRule } from '../../game/shops';
import { dailyState, roleState, tells } from '../../game/state';
import {
    beginLadder,
    fightTeams,
    hasWar,
    isServerWarOpen,
    isWeeklyWarOpen,
    passCheckpoint,
    settleWeekly,
    warOf,
    WEEKLY_RANKINGS,
    weeklyPlaces,
} from '../../game/wars';
import { onCrossServer } from '../../http/crossServer';

const GUARD = 1;
/** Results that the client has words for. */
const REFUSED = { closed: 300, otherPhase: 301, otherTarget: 302, noFights: 111, moved: 113, unranked: 120003 };
const PAYS = { star: 20, weeklyWin: 60, lost: 10 };

// The server war

function sendWar(c: Connection): void {
    const { group, resets, phase, awarded, stars, fights, points, targets } = warOf(c);
    c.send(
        MsgML2,
        196,
        ServerWarInfo.of({
            idUser: c.role.id,
            nGroup: group,
            nResetNum: resets,
            nPhase: phase,
            nAward_Phase: awarded,
            nStar_Total: stars,
            nTimes_Total: fights,
            ArrPosPoint: points,
            ArrTargetID: targets,
        }),
    );
}

/** The next gift that waits: its phase, 0 for none. */
const giftPhase = (c: Connection) => SER_WAR_POINT_GIFT_PHASE.find(it => it > warOf(c).awarded && it <= warOf(c).phase) ?? 0;

on(MsgML2.QuerySWInfo, sendWar);
// Sends the targets without the record, since the client would ask again for the targets of a new one.
on(MsgML2.QuerySWTargetInfo, c => c.send(MsgML2, 197, 1, warOf(c).targets));

on(MsgML2.QuerySWGiveUp, (c, phase) => {
    if (!isServerWarOpen(c)) return refuse(c, TEXT.serverWarHours);
    if (phase === warOf(c).phase && phase < SER_WAR_PT_NUM) passCheckpoint(c, warOf(c), 0);
    sendWar(c);
});

function takeGift(c: Connection): Amount[] {
    const phase = giftPhase(c);
    if (!phase) return [];
    warOf(c).awarded = phase;
    return giftOf(SER_WAR_POINT_GIFT[SER_WAR_POINT_GIFT_PHASE.indexOf(phase)]);
}

on(MsgML2.QueryGetSWGift, c => {
    grant(c, takeGift(c), GAIN.toasts);
    sendWar(c);
});

// The ladder begins anew on Tuesday. The player may have paid for it, as another round.
mailAtDayEnd('跨服戰', c => (hasWar(c) ? SER_WAR_POINT_GIFT_PHASE.flatMap(() => takeGift(c)) : []), [WEEKDAY.monday]);

on(MsgVX3.AskMsbPk, (c, phase, slot, target, skip) => {
    const war = warOf(c),
        refuse = (code: number) => c.send(MsgVX3, 195, code),
        // An automatic fight names nothing but its target.
        at = slot || war.targets.indexOf(target) + 1,
        id = war.targets[at - 1],
        rival = target === GUARD ? at : findPlayer(c, target);
    if (!isServerWarOpen(c)) return refuse(REFUSED.closed);
    if (war.phase >= SER_WAR_PT_NUM || (slot && phase !== war.phase)) return refuse(REFUSED.otherPhase);
    if (id === undefined || id !== (target === GUARD ? 0 : target) || !rival) return refuse(REFUSED.otherTarget);
    const { battles, wins, isWon } = fightTeams(c, rival),
        gains: Amount[] = [[ITEM.serverWarPoints, isWon ? at * PAYS.star : PAYS.lost]];
    war.fights++;
    if (isWon) passCheckpoint(c, war, at);
    countChallenge(c, ACT_TYPE.serverWar);
    sendSeries(c, battles, target, 0, offerAward(c, { gains }), TROOP.serverWar, isWon ? wins : 0, !skip);
});

attemptSale(PRICE_LIST.warReset, c => {
    const war = warOf(c),
        isPaid =
            isServerWarOpen(c) &&
            war.phase > 0 &&
            !giftPhase(c) &&
            war.resets < vipRight(c, VIP_RIGHT.warResets) &&
            pay(c, [[ITEM.premiumMoney, s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.warReset, war.resets)]]);
    if (!isPaid) return false;
    war.resets++;
    beginLadder(c, war);
    return true;
});

shopRule(SHOP.serverWarStars, { isUnlocked: (c, { u8Unlock }) => warOf(c).stars >= u8Unlock });
shopRule(SHOP.serverWarFights, { isUnlocked: (c, { u8Unlock }) => warOf(c).fights >= u8Unlock });

// The weekly war

const FREE_FIGHTS = 5,
    LOG_LENGTH = 20;
const today = dailyState<{ fought: number; bought: number }>('weeklyWarFights', (c, last) => ({
    fought: -paidFightsLeft(c, ACT_TYPE.weekendServerWar, last && FREE_FIGHTS + last.bought - last.fought),
    bought: 0,
}));
type Entry = [own: number, foe: number, name: string, attacked: number, won: number, change: number, time: number];
/** The latest first. */
const logs = roleState('weeklyWarLog', () => [] as Entry[]);

const fightsLeft = (c: Connection) => FREE_FIGHTS + today(c).bought - today(c).fought;
function useFight(c: Connection): void {
    today(c).fought++;
    warOf(c).hasDuelled = true;
}
const sendCounts = tells(MsgML2, 201, (c, tell) => tell(fightsLeft(c), today(c).bought));

function note(c: Connection, foe: Player, attacked: boolean, hasWon: boolean, change: number): void {
    logs(c).unshift([c.role.id, foe.id, foe.name, Number(attacked), Number(hasWon), change, c.now]);
    logs(c).splice(LOG_LENGTH);
}

on(MsgVX3.AskWeekendMsbPk, (c, _own, _ownPlace, target, place) => {
    const { group } = warOf(c),
        type = WEEKLY_RANKINGS[group] ?? 0,
        rival = findPlayer(c, target);
    if (!isWeeklyWarOpen(c)) return refusePlayerBattle(c, type, REFUSED.closed);
    if (!type) return refusePlayerBattle(c, type, REFUSED.unranked);
    if (!rival || weeklyPlaces(c, group)[place] !== target) return refusePlayerBattle(c, type, REFUSED.moved);
    if (fightsLeft(c) < 1) return refusePlayerBattle(c, type, REFUSED.noFights);
    useFight(c);
    const { battles, wins, isWon } = fightTeams(c, rival),
        change = isWon ? settleWeekly(c, group, c.role.id, target) : 0,
        gains: Amount[] = [[ITEM.serverWarPoints, isWon ? PAYS.weeklyWin : PAYS.lost]];
    note(c, rival, true, isWon, change);
    if (rival.role) {
        note(rival.role, { ...rival, id: c.role.id, name: c.role.name }, false, !isWon, change);
        if (change) rival.role.send(MsgML2, 202, false, change, weeklyPlaces(c, group).indexOf(target));
    }
    c.send(MsgML2, 202, isWon, change, weeklyPlaces(c, group).indexOf(c.role.id));
    sendSeries(c, battles, target, type, offerAward(c, { gains }), TROOP.serverWar, isWon ? wins : 0);
});

on(MsgML2.SweepWeekCSPKReq, c => {
    const isAllowed = isWeeklyWarOpen(c) && !!WEEKLY_RANKINGS[warOf(c).group] && fightsLeft(c) > 0,
        isWon = attr(c, ATTR.battlePower) > weeklyGuard().nBattlePower;
    if (isAllowed) {
        useFight(c);
        grant(c, [[ITEM.serverWarPoints, isWon ? PAYS.weeklyWin : PAYS.lost]], GAIN.toasts);
    }
    sendCounts(c);
});

attemptSale(PRICE_LIST.weeklyWarFight, c => {
    const isPaid =
        isWeeklyWarOpen(c) &&
        fightsLeft(c) < 1 &&
        pay(c, [[ITEM.premiumMoney, s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.weeklyWarFight, today(c).bought)]]);
    if (isPaid) {
        today(c).bought++;
        notePaidFights(c, ACT_TYPE.weekendServerWar);
    }
    return isPaid;
});

// The web service of both servers

interface Asker {
    role: Connection;
    /** The group asked about, and the role's place there from 0. */
    group: number;
    place: number;
}

function asker(r: Realm, { userid, groupid }: Record<string, string>): Asker | undefined {
    const role = roleOf(r, Number(userid)),
        group = Number(groupid);
    return role && WEEKLY_RANKINGS[group] ? { role, group, place: weeklyPlaces(r, group).indexOf(role.role.id) } : undefined;
}

/** The next places above; they lie further apart the lower he is. */
function rivalPlaces(place: number): number[] {
    const step = Math.max(1, Math.floor(place / 10));
    return Array.from({ length: WEEK_SER_WAR_RIVALS }, (_, i) => place - (i + 1) * step).filter(it => it >= 0);
}

onCrossServer(
    'cs_week_targets',
    (r, fields) => {
        const it = asker(r, fields);
        if (!it || it.place < 0) return { code: REFUSED.unranked };
        const places = weeklyPlaces(r, it.group);
        return { info: { Pos: it.place, TargetList: rivalPlaces(it.place).map(Pos => ({ Pos, UserId: places[Pos] })) } };
    },
    false,
);

onCrossServer(
    'cs_week_rank',
    (r, fields) => {
        const it = asker(r, fields),
            [first, last] = [Number(fields.from), Number(fields.to)],
            places = it ? weeklyPlaces(r, it.group) : [];
        const info = places.slice(first, last + 1).flatMap((id, i) => {
            const player = findPlayer(r, id);
            if (!player) return [];
            const { name: Name, level: Level, vip: VipLev, power: BattlePower, server: GsId } = player;
            return [{ Pos: first + i, UserId: id, Name, Level, VipLev, BattlePower, GsId }];
        });
        return { max_num: places.length, pos: it?.place ?? -1, groupid: Number(fields.groupid), info };
    },
    false,
);

onCrossServer(
    'cs_week_history',
    (r, fields) => {
        const role = roleOf(r, Number(fields.userid));
        return { groupid: Number(fields.groupid), event: role ? logs(role) : [] };
    },
    false,
);

// The calendar

daily(
    '21:00',
    r => {
        for (const type of WAR_RANKINGS) payRankAwards(r, type, '跨服戰獎勵', '本週的跨服戰');
    },
    [WEEKDAY.friday],
);
daily(
    '21:00',
    r => {
        for (const type of Object.values(WEEKLY_RANKINGS)) payRankAwards(r, type, '巔峰戰獎勵', '本週的巔峰戰');
    },
    [WEEKDAY.sunday],
);

const WARS: Record<number, number> = { 1: WEEKDAY.tuesday, 2: WEEKDAY.saturday },
    FIRST_DAY = 16,
    NOON = 12 * HOUR_SECONDS,
    WEEK_DAYS = 7;

/** To the next opening of the server war (1) or of the weekly one (2). */
command('war <war>', (c, war) => {
    const { clock } = c.store;
    let days = (WARS[war] - clock.weekday + WEEK_DAYS) % WEEK_DAYS;
    // The week's Tuesday must be late enough.
    while (days * DAY_SECONDS + NOON <= clock.timeOfDay || clock.day + days - (WARS[war] - WARS[1]) < FIRST_DAY) days += WEEK_DAYS;
    skipTime(c, days * DAY_SECONDS + NOON - clock.timeOfDay);
});

/** Three teams for the wars, each with some of the gods. */
forVeteran(c => {
    const gods = cardsOfKind(c, CARD_KIND.godMercenary),
        types = TRUP_TYPE2FORM_TYPES[TROOP.serverWar]!,
        open = GM_POS_SORT.filter(pos => isPositionOpen(c, pos)),
        teams = Object.fromEntries(types.map(type => [type, formationOf(c, type)]));
    open.forEach((pos, i) => {
        types.forEach((type, team) => (teams[type].cards[pos - 1] = gods[types.length * i + team]?.ID ?? 0));
    });
    storeFormations(c, teams);
}, ORDER.last);
