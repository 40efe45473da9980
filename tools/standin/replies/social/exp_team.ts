import { escapeMarkup } from '#engine';
import {
    ATTR,
    BUDDY_LIST,
    EXP_TEAM_ANNOUNCE_MAX,
    EXP_TEAM_CFG,
    EXP_TEAM_GOD_EXPLORE_NUM,
    EXP_TEAM_GOD_EXPLORE_TIME,
    EXP_TEAM_OFFLINE_TIME,
    EXP_TEAM_SEATS,
    GAIN,
    GetJobRCFlagByLookID,
    GetStrLen,
    GOAL,
    ITEM,
    KEEP_OFF,
    PRIVILEGE_CARD,
    TEAM_SKILL,
    TEAMINVITE_GIFT_MAX_LEV,
    TEAMINVITE_MIN_LEV,
} from '#game';
import {
    ExpTeamBuyInfo,
    ExpTeamGlobalInvitation,
    ExpTeamHistoryInfo,
    ExpTeamInviteInfo,
    MsgChat,
    MsgVX,
    MsgVX2,
    MsgVX3,
    s_exp_team,
} from '#late';
import { setProgress } from '../../game/achievements';
import { command, on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import {
    attractInvitations,
    beginRoll,
    deedsOf,
    expTeamOf,
    expTeams,
    foundTeam,
    giveSkill,
    inviteToTeam,
    isInvitedTo,
    isTeamFull,
    joinTeam,
    leaveTeam,
    playingInTeam,
    renewSkills,
    rollFor,
    sendInvitations,
    sendNotice,
    sendSkills,
    sendTeam,
    teamSkills,
    type ExpTeam,
} from '../../game/expTeams';
import { buddyList, inviteRelation, isShutOut } from '../../game/friends';
import { atLogin, atNewDay, onAttr } from '../../game/hooks';
import { idleGains } from '../../game/idleGains';
import { grant, pay, withPremium } from '../../game/items';
import { sendMail } from '../../game/mail';
import { findPeople, personOf } from '../../game/people';
import { findPlayer, isOnline, lastOnline, playerOf, playersOn, playingOn, roleOf, type Player } from '../../game/players';
import { cardRuns } from '../../game/privileges';
import type { Realm } from '../../game/Realm';
import { attr, keepsOff, setAttr } from '../../game/role';
import { daily, eachServerMinute } from '../../game/schedule';
import { phrase } from '../../game/smallTalk';
import { dailyState, serverState } from '../../game/state';
import { mayTalk } from '../../game/talk';
import { roomForPoints } from '../../game/voyages';

const { open_lev: OPEN_LEVEL, create_cost: COST, cd_time: SEARCH_PAUSE, skill: SKILL } = EXP_TEAM_CFG;
const INVITED = { yes: 0, failed: 1, hasTeam: 2, full: 3, twice: 4, unwanted: 5 };
const JOINED = { yes: 0, failed: 1, full: 2, hasTeam: 3, gone: 4, unfit: 5 };
const SAID = { delivered: 0, refused: 1, offline: 2, unwanted: 3 };
/** Battles for which the team's skills last. */
const BATTLES = { speedUp: 3, limit: 5 };
const FIRST_INVITATIONS = 4;
const SUGGESTIONS = 6;
const SEARCH_SECONDS = 1800,
    SIMULATED_SEARCH_MINUTES = 15;
const HAS_GIFT = 1;

const isOpen = (c: Connection) => attr(c, ATTR.level) >= OPEN_LEVEL;
const ownTeam = (c: Connection) => expTeamOf(c, c.role.id);
const ledBy = (c: Connection) => {
    const team = ownTeam(c);
    return team?.members[0] === c.role.id ? team : undefined;
};

// Speed-ups

/** By tier. */
const speedUps = dailyState('expTeamSpeedUps', () => ({}) as Record<number, { given: number; received: number } | undefined>);

const countsOf = (c: Connection, tier: number) => (speedUps(c)[tier] ??= { given: 0, received: 0 });
const record = (c: Connection, rank: number) =>
    ExpTeamBuyInfo.of({ rank, send_num: countsOf(c, rank).given, receive_num: countsOf(c, rank).received });
const sendCounts = (c: Connection) =>
    c.send(
        MsgVX2,
        225,
        s_exp_team.Ins.getTiers().map(it => record(c, it.spd_up_rank)),
    );

const tierOf = (c: Connection) => s_exp_team.Ins.getTiers().find(it => countsOf(c, it.spd_up_rank).given < it.spd_up_max_times);

/** All members get idle gains and the skill, the others as often as their day allows. */
function speedUp(r: Realm, team: ExpTeam, giver: number, tier: number): void {
    const most = s_exp_team.Ins.getTiers().find(it => it.spd_up_rank === tier)!.recv_max_times;
    deedsOf(team, giver).speedUps++;
    for (const id of team.members) {
        const role = personOf(id) ? undefined : roleOf(r, id);
        if (!role) continue;
        const counts = countsOf(role, tier);
        if (id !== giver && counts.received++ >= most) {
            counts.received = most;
            continue;
        }
        const points = roomForPoints(role, EXP_TEAM_GOD_EXPLORE_TIME * EXP_TEAM_GOD_EXPLORE_NUM);
        grant(
            role,
            [...idleGains(role, EXP_TEAM_GOD_EXPLORE_TIME * 60), ...(points ? [[ITEM.voyagePoints, points] as const] : [])],
            GAIN.expTeam,
        );
        giveSkill(role, TEAM_SKILL.speedUp, SKILL.spdup_skill, BATTLES.speedUp);
        if (id !== giver) role.send(MsgVX2, 224, record(role, tier));
    }
}

on(MsgVX2.AskExpTeamBuyReq, c => {
    const team = ownTeam(c),
        tier = tierOf(c),
        rank = tier?.spd_up_rank ?? 1;
    if (team && tier && pay(c, withPremium(c, [[tier.cost_type, tier.cost_num]]))) {
        countsOf(c, rank).given++;
        speedUp(c, team, c.role.id, rank);
    }
    c.send(MsgVX2, 224, record(c, rank));
});

atLogin(c => {
    if (isOpen(c) && !ownTeam(c)) attractInvitations(c, FIRST_INVITATIONS);
    sendCounts(c);
});
atNewDay(sendCounts);
onAttr((c, id, level, old) => {
    if (id === ATTR.level && level >= OPEN_LEVEL && old < OPEN_LEVEL && !ownTeam(c)) attractInvitations(c, FIRST_INVITATIONS);
});

// Membership

on(MsgVX2.AskExpTeamCreateReq, c => {
    if (isOpen(c) && !ownTeam(c) && pay(c, [[COST.idItemType, COST.unItemAmount]])) foundTeam(c, c.role.id);
    else sendTeam(c);
});

on(MsgVX2.AskExpTeamQueryInviteListReq, sendInvitations);

function join(c: Connection, team: ExpTeam | undefined, isAllowed: boolean): void {
    const code = () => {
        if (!team) return JOINED.gone;
        if (ownTeam(c)) return JOINED.hasTeam;
        if (team.members.length >= EXP_TEAM_SEATS) return JOINED.full;
        if (!isOpen(c) || !isAllowed) return JOINED.unfit;
        return joinTeam(c, team, c.role.id) ? JOINED.yes : JOINED.failed;
    };
    c.send(MsgVX2, 222, code());
}

on(MsgVX2.AskExpTeamAcceptInviteReq, (c, id) => {
    const team = expTeams(c).find(it => it.id === id);
    join(c, team, !!team && isInvitedTo(c, team));
});

/** The leader takes out a player who has been away for a day; anybody may leave. */
on(MsgVX2.AskExpTeamRemoveReq, (c, id) => {
    const team = ownTeam(c);
    const isRemoved = !!ledBy(c) && id !== c.role.id && !!team?.members.includes(id) && isLongAway(c, id);
    if (team && (id === c.role.id || isRemoved)) leaveTeam(c, team, id);
    else sendTeam(c);
    if (isRemoved) writeToAway(c, id, '請你離開了經驗隊伍');
});

/** Tells a real player what a mate has done because he was away. */
function writeToAway(c: Connection, id: number, deed: string): void {
    if (!personOf(id)) sendMail(c, id, '經驗隊伍來信', `你離線超過一天，${escapeMarkup(c.role.name)}${deed}。`);
}

function isLongAway(r: Realm, id: number): boolean {
    const player = findPlayer(r, id);
    return !!player && r.now - lastOnline(r, player) > EXP_TEAM_OFFLINE_TIME;
}

on(MsgVX3.RobLeaderReq, c => {
    const team = ownTeam(c);
    if (team && isLongAway(c, team.members[0])) {
        writeToAway(c, team.members[0], '接任了經驗隊伍的隊長');
        team.members = [c.role.id, ...team.members.filter(it => it !== c.role.id)];
    }
});

/** Whether a player wants no invitation, or none of this one's. */
const isUnwanted = (c: Connection, player: Player) =>
    isShutOut(player, c.role.id) || (!!player.role && keepsOff(player.role, KEEP_OFF.teamInvitations));

on(MsgVX2.AskExpTeamInviteReq, (c, id, kind) => {
    const team = ledBy(c),
        player = findPlayer(c, id);
    const hasGift = kind === HAS_GIFT;
    const code = () => {
        if (!team || !player || player.level < leastLevel(c, player) || id === c.role.id) return INVITED.failed;
        if (isUnwanted(c, player)) return INVITED.unwanted;
        if (hasGift && !mayGetGift(c, player)) return INVITED.failed;
        if (team.members.length >= EXP_TEAM_SEATS) return INVITED.full;
        if (expTeamOf(c, id)) return INVITED.hasTeam;
        // A gift may follow an invitation without one.
        return !player.role || inviteToTeam(player.role, team) || hasGift ? INVITED.yes : INVITED.twice;
    };
    const result = code();
    if (result === INVITED.yes && hasGift) giveGift(c, player!);
    c.send(MsgVX2, 227, result);
    if (result === INVITED.yes && !player!.role && player!.level >= OPEN_LEVEL && isOnline(c, player!)) joinTeam(c, team!, id);
});

/** A player who came by an invitation code is invited early, and joins once he has the level. */
const leastLevel = (c: Connection, player: Player) => (inviteRelation(c, player) ? TEAMINVITE_MIN_LEV : OPEN_LEVEL);

/** Players to whom the leader has sent a gift with his invitation. */
const GIFTED = [ATTR.firstTeamInvitee, ATTR.secondTeamInvitee];

function mayGetGift(c: Connection, player: Player): boolean {
    const sent = GIFTED.map(it => attr(c, it));
    return !!inviteRelation(c, player) && player.level < TEAMINVITE_GIFT_MAX_LEV && sent.includes(0) && !sent.includes(player.id);
}

/** The invited player claims the gift on his main screen. */
function giveGift(c: Connection, { id, role }: Player): void {
    setAttr(
        c,
        GIFTED.find(it => !attr(c, it))!,
        id,
    );
    if (role) setProgress(role, GOAL.teamGift, { reached: 1 });
}

/** The line that goes with an invitation. */
on(MsgChat.SendExpTeamMsgReq, (c, target, text) => {
    const player = findPlayer(c, target);
    if (!player || !mayTalk(c, text)) return c.send(MsgChat, 2, SAID.refused);
    if (isUnwanted(c, player)) return c.send(MsgChat, 2, SAID.unwanted);
    if (!isOnline(c, player)) return c.send(MsgChat, 2, SAID.offline);
    player.role?.send(MsgChat, 19, c.now, c.role.id, target, text);
    c.send(MsgChat, 2, SAID.delivered);
});

// Looking for members on the whole server

interface Search {
    id: number;
    team: number;
    level: number;
    gap: number;
    job: number;
    card: number;
    end: number;
}

const searches = serverState('expTeamSearches', () => ({ lastId: 0, all: [] as Search[] }));

function search(r: Realm, team: ExpTeam, leader: Player, gap: number, job = 0, card = 0): void {
    const state = searches(r);
    state.all = state.all.filter(it => it.end > r.now);
    if (state.all.some(it => it.team === team.id && it.end - SEARCH_SECONDS + SEARCH_PAUSE > r.now)) return;
    const it = { id: ++state.lastId, team: team.id, level: leader.level, gap, job, card, end: r.now + SEARCH_SECONDS };
    state.all.push(it);
    const invitation = ExpTeamGlobalInvitation.of({
        idGlobalInvite: it.id,
        idExpTeam: team.id,
        u16UserLev: it.level,
        u8Job: job,
        u8DiffLev: gap,
        u8PrivilegeCardType: card,
        nEndTime: it.end,
        leaderName: leader.name,
    });
    const isKeptOff = (c: Connection) => [KEEP_OFF.teamInvitations, KEEP_OFF.recruiting].some(box => keepsOff(c, box));
    for (const c of playingOn(r)) if (c.role.id === leader.id || !isKeptOff(c)) c.send(MsgVX3, 233, invitation);
}

const jobOf = (player: Player) => GetJobRCFlagByLookID(player.look);
/** Simulated players with a VIP level hold the cards. */
const hasCard = (player: Player, card: number) => (player.role ? cardRuns(player.role, card) : player.vip >= card);

on(MsgVX3.AskExpTeamAcceptGlobalInviteReq, (c, id) => {
    const it = searches(c).all.find(one => one.id === id && one.end > c.now),
        own = playerOf(c),
        fits =
            !!it && Math.abs(own.level - it.level) <= it.gap && (!it.job || it.job === jobOf(own)) && (!it.card || hasCard(own, it.card));
    join(
        c,
        expTeams(c).find(team => team.id === it?.team),
        fits,
    );
});

on(MsgVX3.AskExpTeamRandomInviteReq, (c, job, gap, card) => {
    const team = ledBy(c),
        level = attr(c, ATTR.level);
    const fits = (it: Player) =>
        it.id !== c.role.id &&
        it.level >= OPEN_LEVEL &&
        isOnline(c, it) &&
        Math.abs(it.level - level) <= gap &&
        !expTeamOf(c, it.id) &&
        (!job || jobOf(it) === job) &&
        (!card || hasCard(it, card));
    const found = team ? playersOn(c).filter(fits) : [],
        first = found.length > SUGGESTIONS ? Math.floor(c.random() * found.length) : 0,
        shown = [...found.slice(first), ...found.slice(0, first)].slice(0, SUGGESTIONS);
    if (team) search(c, team, playerOf(c), gap, job, card);
    c.send(
        MsgVX3,
        232,
        shown.map(it => suggestion(c, it)),
    );
});

/** How the player's lists hold another player: 1 he follows him, 2 he is followed by him, 3 both. */
const focusOf = (c: Connection, id: number) =>
    Number(buddyList(c, BUDDY_LIST.followed).includes(id)) + 2 * Number(buddyList(c, BUDDY_LIST.followers).includes(id));

function suggestion(c: Connection, it: Player): ExpTeamInviteInfo {
    return ExpTeamInviteInfo.of({
        idUser: it.id,
        userName: it.name,
        u32Lookface: it.look,
        u8Quality: it.jobStage,
        u16Lev: it.level,
        bOnline: true,
        bPrivilegeCard1: hasCard(it, PRIVILEGE_CARD.supremeWeek),
        bPrivilegeCard4: hasCard(it, PRIVILEGE_CARD.supremeMonth),
        nBattlePower: it.power,
        u8FocusState: focusOf(c, it.id),
    });
}

// What members share

on(MsgVX3.SetExpTeamAnnounceReq, (c, notice) => {
    const team = ledBy(c);
    if (team && GetStrLen(notice) <= EXP_TEAM_ANNOUNCE_MAX) team.notice = notice;
    sendNotice(c);
});

on(MsgVX3.AskTeamMemberCoopAndSpeedupInfoReq, c => {
    const team = ownTeam(c),
        byte = (count: number) => Math.min(255, count);
    const infos = (team?.members ?? []).map(userId => {
        const { copies, speedUps: given } = deedsOf(team!, userId);
        return ExpTeamHistoryInfo.of({ userId, copyCnt: byte(copies), spdUpCnt: byte(given) });
    });
    c.send(MsgVX3, 231, infos);
});

function sayToTeam(r: Realm, team: ExpTeam, sender: Player, text: string): void {
    for (const c of playingInTeam(r, team)) c.send(MsgVX2, 216, sender.id, sender.name, sender.vip, sender.look, text);
}

on(MsgVX2.AskExpTeamTalkReq, (c, text) => {
    const team = ownTeam(c);
    if (!team || !mayTalk(c, text)) return;
    sayToTeam(c, team, playerOf(c), text);
    const mate = findPeople(c, { online: true }).find(it => team.members.includes(it.id));
    if (mate) sayToTeam(c, team, mate, phrase(c.now, text));
});

on(MsgVX.AskExpTeamRollReq, (c, rolls) => c.send(MsgVX, 213, rollFor(c, rolls) && rolls));
for (const time of ['0:00', '12:00'] as const) daily(time, r => expTeams(r).forEach(team => beginRoll(r, team)));

on(MsgVX.AskExpTeamLimitSkillReq, c => {
    const team = ownTeam(c),
        isDue = isTeamFull(c) && attr(c, ATTR.level) >= SKILL.open_lev && !teamSkills(c)[TEAM_SKILL.limit];
    if (team && isDue) giveSkill(c, TEAM_SKILL.limit, team.limitSkill, BATTLES.limit);
    else sendSkills(c);
});
for (const time of ['6:00', '18:00'] as const) daily(time, renewSkills);

// What simulated players do

eachServerMinute((r, minutes) => {
    const minute = Math.floor(r.now / 60);
    if (minutes > 1) return;
    for (const team of expTeams(r)) {
        const mate = team.members.find(id => personOf(id) && isOnline(r, findPlayer(r, id)!));
        // Once an hour, each team in a minute of its own.
        if (mate && minute % 60 === (7 * team.id) % 60 && playingInTeam(r, team).length) speedUp(r, team, mate, 1);
    }
    const alone = playingOn(r).find(c => isOpen(c) && !ownTeam(c));
    if (alone && minute % SIMULATED_SEARCH_MINUTES === 3) {
        const leader = findPeople(r, { level: attr(alone, ATTR.level), online: true }).find(
            it => it.level >= OPEN_LEVEL && !expTeamOf(r, it.id),
        );
        if (leader) search(r, foundTeam(r, leader.id), leader, 30);
    }
});

/** A team with two simulated players, or as many members as wanted. */
command('expteam [members]', (c, members = EXP_TEAM_SEATS) => {
    const mates = findPeople(c, { level: attr(c, ATTR.level), online: true }).filter(it => !expTeamOf(c, it.id));
    if (!ownTeam(c)) foundTeam(c, c.role.id, ...mates.slice(0, members - 1).map(it => it.id));
});
