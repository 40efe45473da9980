import { escapeMarkup } from '#engine';
import {
    ATTR,
    AUCTION_MENU,
    DAY_SECONDS,
    FAMILY_LEADER_IMPEACH_OFFLINE_DAY,
    GAIN,
    GetGuildBoxGift,
    GetGuildBoxVal,
    GetGuildBuildCost,
    GetGuildBuildCostItem,
    GetGuildBuildDevote,
    GOAL,
    GUILD_ACTIVE_WEEK_WAGE_ITEM,
    GUILD_BAIBAI_DAY_NUM,
    GUILD_CHANGENAME_EMONEY,
    GUILD_CREATE_COST,
    GUILD_JOB,
    GUILD_MAX_HF_NUM,
    GUILD_MAX_JY_NUM,
    GUILD_MAX_LEADER2_NUM,
    GUILD_MAX_TZ_NUM,
    GUILD_OPEN_LEV,
    ITEM,
    MsgVX4,
    RANK_TYPE,
    VQGuildMgr,
} from '#game';
import {
    GUILD_LOG,
    GUILD_RESULT,
    GuildInfo,
    GuildJoinInfo,
    GuildLogInfo,
    GuildMemberInfo,
    JoinConditionInfo,
    JOIN_CONDITION,
    MsgGuild,
    s_guild_job,
    wageAlgorithm,
} from '#late';
import { TEXT } from '#texts';
import { setProgress } from '../../game/achievements';
import { command, on } from '../../game/answers';
import { addGuildDeeds } from '../../game/auction';
import { packedTime, WEEKDAY } from '../../game/Clock';
import type { Connection } from '../../game/Connection';
import { hasBoxRight } from '../../game/contends';
import { did } from '../../game/deeds';
import {
    addMember,
    apply,
    can,
    dayOfGuild,
    dropApplication,
    dropMember,
    findGuild,
    foundGuild,
    guildOf,
    guildsOf,
    isMemberOnline,
    lastSeen,
    leaderOf,
    logGuild,
    makeLeader,
    maxMembers,
    memberDay,
    memberOf,
    mustWait,
    ownGuild,
    playerOfMember,
    powerOf,
    rankedGuilds,
    refusal,
    sendOwnGuild,
    setImpeachment,
    worship,
    type Guild,
    type GuildMember,
} from '../../game/guilds';
import { atNewDay, beforeLogin, forVeteran } from '../../game/hooks';
import { huntPointsOf } from '../../game/hunt';
import { grant, pay, withPremium } from '../../game/items';
import { ladderOf, ladderPlace } from '../../game/ladders';
import { sendMail } from '../../game/mail';
import { findPeople, personOf, tiesOf } from '../../game/people';
import { findPlayer, roleOf } from '../../game/players';
import type { Realm } from '../../game/Realm';
import { refuse } from '../../game/refuse';
import { attr } from '../../game/role';
import { daily, eachServerMinute } from '../../game/schedule';
import { broadcast, soundsOfficial } from '../../game/talk';

const R = GUILD_RESULT;
const MAX_NAME = 8;

/** What an officer's request needs: his guild and the right to do it. */
function officer(c: Connection, right: Parameters<typeof can>[2]): Guild | undefined {
    const guild = ownGuild(c);
    return guild && can(guild, c.role.id, right) ? guild : undefined;
}

// The player's guild

atNewDay(c => setProgress(c, GOAL.guildActivity, { reached: 0, claimed: 0 }));
on(MsgGuild.CreateQueryMyInfo, sendOwnGuild);

const isNameTaken = (r: Realm, name: string) => guildsOf(r).some(it => it.name === name);

on(MsgGuild.CreateSetGuildName, (c, name, isPaid) => {
    const guild = officer(c, 'canRename');
    const answer = () => {
        if (!guild) return R.noRight;
        if (!name || name.length > 2 * MAX_NAME || soundsOfficial(name)) return R.badName;
        if (isNameTaken(c, name)) return R.nameTaken;
        if (isPaid ? !pay(c, [[ITEM.premiumMoney, GUILD_CHANGENAME_EMONEY]]) : !guild.isRenameFree) return R.notEnough;
        Object.assign(guild, { name, isRenameFree: isPaid && guild.isRenameFree });
        return R.done;
    };
    c.send(MsgGuild, 2, answer());
});

on(MsgGuild.CreateSetAnno, (c, announcement, chatGroup) => {
    const guild = officer(c, 'canSetAnno');
    if (guild) Object.assign(guild, { announcement, chatGroup });
    c.send(MsgGuild, 161, guild ? R.done : R.noRight);
});

on(MsgGuild.CreateSetCallTime, (c, callHour) => {
    const guild = officer(c, 'canSetCall'),
        isHour = callHour < 24;
    if (guild && isHour) guild.callHour = callHour;
    c.send(MsgGuild, 162, !guild ? R.noRight : isHour ? R.done : R.failed);
});

on(MsgGuild.QueryFamilyJoinReq, c => {
    const { type, value } = ownGuild(c)?.condition ?? { type: JOIN_CONDITION.free, value: 0 };
    c.send(MsgGuild, 164, JoinConditionInfo.of({ JoinConditionType: type, JoinConditionValue: value }));
});
on(MsgGuild.SetFamilyJoinConditionReq, (c, type, value) => {
    const guild = officer(c, 'canAddMem'),
        isKnown = Object.values<number>(JOIN_CONDITION).includes(type);
    if (guild && isKnown) guild.condition = { type, value };
    c.send(MsgGuild, 163, !guild ? R.noRight : isKnown ? R.done : R.failed);
});

// Guilds to join

function infoOf(c: Connection, guild: Guild): GuildInfo {
    return GuildInfo.of({
        idGuild: guild.id,
        guildName: guild.name,
        lev: guild.level,
        memberNum: guild.members.length,
        leaderName: playerOfMember(c, leaderOf(guild)).name,
        pos: rankedGuilds(c).indexOf(guild) + 1,
        battlePower: powerOf(c, guild),
        bIsSendJoin: guild.applications.some(it => it.id === c.role.id),
        joinLimitType: guild.condition.type,
        joinLimitParam: guild.condition.value,
    });
}

on(MsgGuild.CreateGetGuildList, (c, from, to, withRoom) => {
    const all = rankedGuilds(c).filter(it => !withRoom || it.members.length < maxMembers(it)),
        { PAGE_ONE } = VQGuildMgr.Ins,
        first = Math.max(1, from),
        page = all.slice(first - 1, Math.min(to - 1, first - 1 + PAGE_ONE));
    c.send(
        MsgGuild,
        167,
        withRoom ? 1 : 0,
        Math.ceil(all.length / PAGE_ONE),
        first,
        page.map(it => infoOf(c, it)),
    );
});

on(MsgGuild.CreateMSGGUILD_FINDGUILDBYNAME_REQ, (c, name) =>
    c.send(
        MsgGuild,
        168,
        guildsOf(c)
            .filter(it => it.name === name)
            .map(it => infoOf(c, it)),
    ),
);

on(MsgGuild.CreateCreateGuild, (c, name) => {
    const answer = () => {
        if (ownGuild(c)) return R.inGuild;
        if (mustWait(c)) return R.mustWait;
        if (attr(c, ATTR.level) < GUILD_OPEN_LEV) return R.condition;
        if (!name || name.length > 2 * MAX_NAME || soundsOfficial(name)) return R.badName;
        if (isNameTaken(c, name)) return R.nameTaken;
        if (!pay(c, withPremium(c, [[ITEM.giftMoney, GUILD_CREATE_COST]]))) return R.notEnough;
        foundGuild(c, name, c.role.id);
        return R.done;
    };
    c.send(MsgGuild, 169, answer());
});

on(MsgGuild.CreateJoin, (c, id) => {
    const guild = findGuild(c, id),
        code = refusal(c, guild, c.role.id);
    if (!code) apply(c, guild!, c.role.id);
    c.send(MsgGuild, 170, code, id, !!guild?.applications.some(it => it.id === c.role.id));
    // The player may have been admitted at once.
    if (ownGuild(c)) sendOwnGuild(c);
});

on(MsgGuild.CreateCancelMyJoin, (c, id) => {
    const guild = findGuild(c, id);
    if (guild) dropApplication(guild, c.role.id);
    c.send(MsgGuild, 171, R.done, id, false);
});

// Members

/** The place in the arena as the guild's lists have it: from 0, -1 for none. */
const arenaPlace = (r: Realm, id: number) => ladderPlace(r, ladderOf(RANK_TYPE.arena)!, id) - 1;

/** Players who wait to be admitted by this one. */
function applicationsFor(c: Connection): GuildJoinInfo[] {
    const guild = ownGuild(c);
    const waiting = guild && can(guild, c.role.id, 'canAddMem') ? guild.applications : [];
    return waiting.map(({ id }) => {
        const { name, level, vip, look, jobStage, power } = findPlayer(c, id)!;
        return GuildJoinInfo.of({
            idTarget: id,
            userName: name,
            lev: level,
            vipLev: vip,
            lookFace: look,
            jobQuality: jobStage,
            battlePower: power,
            PKPos: arenaPlace(c, id),
        });
    });
}

function memberInfo(r: Realm, guild: Guild, member: GuildMember): GuildMemberInfo {
    const { id, name, level, vip, look, jobStage, power } = playerOfMember(r, member);
    return GuildMemberInfo.of({
        idMember: id,
        userName: name,
        job: member.job,
        jobQuality: jobStage,
        userLev: level,
        vipLev: vip,
        lookface: look,
        battlePower: power,
        pvpPos: arenaPlace(r, id),
        totalPoint: member.points,
        totalDevote: member.points,
        todayPoint: member.today.day === r.store.clock.day ? member.today.points : 0,
        bIsOnline: isMemberOnline(r, member),
        loginTimeStamp: packedTime(lastSeen(r, member)),
        huntPoint: huntPointsOf(r, guild, id),
        u8PkBoxState: +hasBoxRight(r, guild, id),
    });
}

on(MsgGuild.CreateGetMembers, (c, id, from, count) => {
    const guild = findGuild(c, id);
    c.send(MsgGuild, 173, guild?.members.slice(from, from + count).map(it => memberInfo(c, guild, it)) ?? []);
});

on(MsgGuild.CreateGetJoinList, c => c.send(MsgGuild, 174, applicationsFor(c)));

/** What others have decided about a player, who may be away. */
function write(r: Realm, id: number, text: string): void {
    if (!personOf(id)) sendMail(r, id, '公會來信', text);
}
/** Tells a player that his place in a guild has changed, or that he has none any more. */
function tellOwnGuild(r: Realm, id: number): void {
    if (!personOf(id)) sendOwnGuild(roleOf(r, id)!);
}
/** Writes to a player, and tells him of his guild. */
function writeAndTell(r: Realm, id: number, text: string): void {
    write(r, id, text);
    tellOwnGuild(r, id);
}

function promote(r: Realm, guild: Guild, id: number): void {
    makeLeader(r, guild, id);
    writeAndTell(r, id, `你已成為公會「${escapeMarkup(guild.name)}」的會長！`);
}

function admit(r: Realm, guild: Guild, id: number): void {
    addMember(r, guild, id);
    writeAndTell(r, id, `公會「${escapeMarkup(guild.name)}」同意了你的申請，歡迎加入！`);
}

on(MsgGuild.CreateAllowJoin, (c, id) => {
    const guild = officer(c, 'canAddMem');
    const answer = () => {
        if (!guild) return R.noRight;
        // Another officer has admitted him before.
        if (memberOf(guild, id)) return R.done;
        if (!guild.applications.some(it => it.id === id)) return R.gone;
        if (guild.members.length >= maxMembers(guild)) return R.full;
        if (guildOf(c, id)) {
            dropApplication(guild, id);
            return R.gone;
        }
        admit(c, guild, id);
        return R.done;
    };
    c.send(MsgGuild, 175, answer());
});

on(MsgGuild.CreateRefuseJoin, (c, id) => {
    const guild = officer(c, 'canAddMem'),
        isWaiting = !!guild?.applications.some(it => it.id === id);
    if (guild && isWaiting) {
        dropApplication(guild, id);
        write(c, id, `公會「${escapeMarkup(guild.name)}」沒有通過你的申請，歡迎看看其他公會。`);
    }
    c.send(MsgGuild, 176, guild ? R.done : R.noRight);
});

const SEATS: Record<number, number> = {
    [GUILD_JOB.viceLeader]: GUILD_MAX_LEADER2_NUM,
    [GUILD_JOB.elder]: GUILD_MAX_TZ_NUM,
    [GUILD_JOB.guardian]: GUILD_MAX_HF_NUM,
    [GUILD_JOB.elite]: GUILD_MAX_JY_NUM,
    [GUILD_JOB.member]: Infinity,
};

on(MsgGuild.CreateSetJob, (c, id, job) => {
    const guild = ownGuild(c),
        me = guild && memberOf(guild, c.role.id),
        member = guild && memberOf(guild, id);
    const answer = () => {
        if (!guild || !me) return R.notInGuild;
        if (!member) return R.gone;
        const stepsDown = member === me && job === GUILD_JOB.member && me.job !== GUILD_JOB.leader;
        if (member === me && !stepsDown) return R.noRight;
        if (!can(guild, me.id, job === GUILD_JOB.leader ? 'canChgLeader' : 'canChangeJob')) return R.noRight;
        if (job === GUILD_JOB.leader) {
            promote(c, guild, id);
        } else {
            // No officer touches those above him, nor raises others above himself.
            if (member.job > me.job || job > me.job) return R.noRight;
            if (!(guild.members.filter(it => it.job === job).length < SEATS[job])) return R.seatsTaken;
            if (!stepsDown && job !== member.job)
                write(c, id, `你在公會「${escapeMarkup(guild.name)}」的職位已變更為${s_guild_job.Ins.GetJobName(job)}。`);
            member.job = job;
            tellOwnGuild(c, id);
        }
        return R.done;
    };
    c.send(MsgGuild, 177, answer());
});

on(MsgGuild.CreateDelMember, (c, id) => {
    const guild = ownGuild(c),
        me = guild && memberOf(guild, c.role.id),
        member = guild && memberOf(guild, id);
    const answer = () => {
        if (!guild || !me) return R.notInGuild;
        if (!member) return R.gone;
        const isSelf = member === me;
        if (isSelf ? me.job === GUILD_JOB.leader : !can(guild, me.id, 'canDelMem') || member.job > me.job) return R.noRight;
        dropMember(c, guild, id, !isSelf);
        if (isSelf) logGuild(c, guild, GUILD_LOG.left, id);
        else {
            writeAndTell(c, id, `你已被請出公會「${escapeMarkup(guild.name)}」。`);
            logGuild(c, guild, GUILD_LOG.removed, me.id, { target: id });
        }
        return R.done;
    };
    c.send(MsgGuild, 178, answer());
});

on(MsgGuild.CreateDelMyGuild, c => {
    const guild = officer(c, 'canDelGuild'),
        isLast = guild?.members.length === 1;
    if (guild && !isLast) return refuse(c, TEXT.guildStillHasMembers);
    if (guild) dropMember(c, guild, c.role.id, false);
    c.send(MsgGuild, 179, guild ? R.done : R.noRight);
});

/** The others have a day to bring the leader back. */
const IMPEACHMENT = DAY_SECONDS;

on(MsgVX4.GuildImpeachLeaderReq, c => {
    const guild = ownGuild(c),
        isAway = !!guild && c.now - lastSeen(c, leaderOf(guild)) >= FAMILY_LEADER_IMPEACH_OFFLINE_DAY * DAY_SECONDS;
    if (!guild) return;
    if (guild.impeachment || !isAway) return refuse(c, guild.impeachment ? TEXT.leaderAlreadyImpeached : TEXT.leaderIsBack);
    setImpeachment(c, guild, { by: c.role.id, until: c.now + IMPEACHMENT });
});

// The hall

on(MsgGuild.CreateQueryLog, (c, _page, count) =>
    c.send(
        MsgGuild,
        180,
        (ownGuild(c)?.log ?? [])
            .filter(it => it.action === GUILD_LOG.worship)
            .slice(0, count)
            .map(it =>
                GuildLogInfo.of({
                    timestamp: it.time,
                    action: it.action,
                    operatorName: it.operator,
                    targetName: it.target,
                    param: it.value,
                }),
            ),
    ),
);

on(MsgGuild.CreateBuildGuildHall, (c, kind) => {
    const guild = ownGuild(c),
        me = guild && memberOf(guild, c.role.id),
        devote = GetGuildBuildDevote(kind);
    const answer = () => {
        if (!guild || !me) return R.notInGuild;
        if (!devote || memberDay(c).worships >= GUILD_BAIBAI_DAY_NUM) return R.doneToday;
        if (!pay(c, [[GetGuildBuildCostItem(kind), GetGuildBuildCost(kind)]])) return R.notEnough;
        memberDay(c).worships++;
        did(c, 'guildWorshipped');
        worship(c, guild, me, kind);
        grant(c, [[ITEM.guildContribution, devote]], GAIN.toasts);
        return R.done;
    };
    c.send(MsgGuild, 181, answer());
});

on(MsgGuild.CreateGetActiveGiftReq, (c, box) => {
    const guild = ownGuild(c),
        own = memberDay(c),
        isDue = !!guild && box === own.boxes + 1 && box <= 3 && dayOfGuild(c, guild).activity >= GetGuildBoxVal(box);
    if (isDue) {
        own.boxes = box;
        grant(c, GetGuildBoxGift(box), GAIN.awardWindow);
    }
    c.send(MsgGuild, 160, isDue ? R.done : R.failed);
});

/** Each Monday the week's wages are mailed, and the pools begin anew. */
function payWages(r: Realm): void {
    for (const guild of guildsOf(r)) {
        for (const it of guild.members) {
            const wage = wageAlgorithm({ nTotalWeekWage: guild.wages, nMyWeekWage: it.wage, lev: guild.level, job: it.job });
            if (!personOf(it.id)) sendMail(r, it.id, '公會週薪', '感謝你一週來對公會的貢獻。', [[GUILD_ACTIVE_WEEK_WAGE_ITEM, wage]]);
            it.wage = 0;
        }
        guild.wages = 0;
    }
}
daily('00:00', payWages, [WEEKDAY.monday]);

// What simulated players do

/** What each does a day towards the guild's lots, of every kind. */
const DEEDS_A_DAY = 5;

/** Simulated members worship in the first hour after they have come, and do their part for the auction. */
function worshipAll(r: Realm, guild: Guild): void {
    const { worshippers } = dayOfGuild(r, guild),
        minute = Math.floor(r.store.clock.timeOfDay / 60);
    const due = guild.members.filter(it => {
        const person = personOf(it.id);
        return (
            person &&
            !tiesOf(r, it.id).awaySince &&
            !worshippers.includes(it.id) &&
            minute >= person.hours[0] * 60 + ((person.number * 7) % 60)
        );
    });
    for (const it of due) {
        worship(r, guild, it, 1 + (personOf(it.id)!.number % 3));
        for (const page of [AUCTION_MENU.guildBuying, AUCTION_MENU.guildCoop, AUCTION_MENU.guildTasks])
            addGuildDeeds(r, guild, page, DEEDS_A_DAY);
    }
}

/** Simulated leaders admit players who may join; those without a guild apply to a real player's, two at first. */
function settleApplications(r: Realm, guild: Guild): void {
    if (personOf(leaderOf(guild).id)) {
        for (const { id, time } of guild.applications) if (time < r.now && !refusal(r, guild, id)) admit(r, guild, id);
        return;
    }
    const isNew = guild.members.length + guild.applications.length < 3;
    for (const it of isNew ? findPeople(r, { inGuild: false }) : []) {
        if (guild.members.length + guild.applications.length >= 3) break;
        if (!guild.refused?.includes(it.id) && !refusal(r, guild, it.id)) apply(r, guild, it.id);
    }
}

// Simulated members who have come this morning have worshipped.
beforeLogin(c => guildsOf(c).forEach(it => worshipAll(c, it)));

eachServerMinute(r => {
    for (const guild of [...guildsOf(r)]) {
        settleApplications(r, guild);
        worshipAll(r, guild);
        if (guild.impeachment && guild.impeachment.until <= r.now) {
            const { by } = guild.impeachment,
                successor = escapeMarkup(findPlayer(r, by)!.name);
            write(r, leaderOf(guild).id, `你久未上線，公會「${escapeMarkup(guild.name)}」改由${successor}擔任會長。`);
            promote(r, guild, by);
        }
    }
});

// For trying

/** Makes the player the leader of a guild of that level: his own, or else the greatest one that a simulated player leads. */
function lead(c: Connection, level: number): void {
    const guild =
        ownGuild(c) ??
        guildsOf(c)
            .filter(it => personOf(leaderOf(it).id))
            .sort((a, b) => b.members.length - a.members.length)[0] ??
        foundGuild(c, `${c.role.name}盟`, c.role.id);
    guild.level = level;
    if (!memberOf(guild, c.role.id)) addMember(c, guild, c.role.id);
    if (leaderOf(guild).id !== c.role.id) makeLeader(c, guild, c.role.id);
}

command('guild <level>', (c, level) => {
    lead(c, level);
    sendOwnGuild(c);
});
forVeteran(c => lead(c, 10));

// Nothing tells of the weekly battle yet.
on(MsgGuild.RecruitReq, c => {
    const guild = officer(c, 'canWorldAdd');
    if (guild) broadcast(c, 5, guild.id, guild.name);
    c.send(MsgGuild, 184, guild ? R.done : R.noRight);
});
