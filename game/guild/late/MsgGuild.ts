import {
    deeds,
    flag,
    i64,
    many,
    Observer,
    payments,
    push,
    rec,
    reply,
    requests,
    requestsOnce,
    rest,
    str,
    u16,
    u32,
    u8,
    type Field,
} from '#core';
import {
    EVT_GUILD_ANNOUNCEMENT,
    EVT_GUILD_APPLICATIONS,
    EVT_GUILD_BEAST_LEVELS,
    EVT_GUILD_BEASTS,
    EVT_GUILD_CALL,
    EVT_GUILD_CREATED,
    EVT_GUILD_FOUND,
    EVT_GUILD_GOD_POWER,
    EVT_GUILD_HALL,
    EVT_GUILD_INFO,
    EVT_GUILD_JOB,
    EVT_GUILD_JOIN_CONDITION,
    EVT_GUILD_JOIN_CONDITION_SET,
    EVT_GUILD_LEFT,
    EVT_GUILD_LIST,
    EVT_GUILD_LOG,
    EVT_GUILD_MEMBER_GONE,
    EVT_GUILD_MEMBERS,
    EVT_GUILD_PRAYED,
    EVT_GUILD_RENAMED,
    EVT_GUILD_SKILLS,
    EVT_GUILD_WORSHIPPED,
    GUILD_ANNOUNCE_LEN,
    GUILD_NAME_LEN,
    MSG_TYPE,
    MyGuildInfo,
    UIFlyWndMgr,
    VQGuildMgr,
} from '#game';
import {
    askAboutGuild,
    askForApplications,
    askForMembers,
    closeGuild,
    FamilyBeastMgr,
    GUILD_ATTR,
    GuildAttrRecord,
    GuildInfo,
    GuildJoinInfo,
    GuildLogInfo,
    GuildMapInfo,
    GuildMemberInfo,
    JoinConditionInfo,
    MsgGuild,
    ShowGuildErrCode,
    VQGuildMapMgr,
    VQGuildSkill,
    welcomeMember,
} from '#late';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.Guild),
    deed = deeds(MSG_TYPE.Guild),
    once = requestsOnce(MSG_TYPE.Guild),
    pay = payments(MSG_TYPE.Guild);
const name = str(GUILD_NAME_LEN);

/**
 * An answer of one result code: 0 fires the event, any other is told.
 * @param then asks for what the request has changed; a refused one may have been based on something old
 */
const result = (event: number, then?: () => unknown) =>
    reply([u8], code => {
        if (code) ShowGuildErrCode(code);
        else Observer.dispatchEvent(event);
        then?.();
    });
/** For requests that change the guild itself. */
const askForOwn = () => MsgGuild.CreateQueryMyInfo().send();
/** For requests that give or take places in the guild: the player's own may be another. */
const askForPlaces = () => {
    askForOwn();
    askForMembers();
};
/** For requests that concern members, or players who want to join. */
const askForLists = () => {
    askForMembers();
    askForApplications();
};

// The player's guild

/** Without a guild the list is empty. */
export const reply1 = push([u32, many(u8, rec(MyGuildInfo))], (joinFrom, [guild]) => {
    const mgr = VQGuildMgr.Ins,
        hadGuild = mgr.GetMyGuildId(),
        isNew = !!guild && guild.idGuild !== hadGuild,
        hasJoined = mgr.isFree && !!guild;
    if (!guild) mgr.clear();
    mgr.isFree = !guild;
    mgr.setJoinFrom(joinFrom);
    mgr.SetMyGuildInfo(guild ?? null);
    if (hadGuild && !guild) closeGuild();
    if (isNew) askAboutGuild();
    askForApplications();
    if (hasJoined) welcomeMember();
    Observer.dispatchEvent(hadGuild && !guild ? EVT_GUILD_LEFT : EVT_GUILD_INFO);
});

export const reply2 = reply([u8], code => {
    if (code) ShowGuildErrCode(code);
    else askForOwn();
    Observer.dispatchEvent(EVT_GUILD_RENAMED, code || undefined);
});

/** The announcement may have several lines. */
const announcement: Field<string> = { ...str(GUILD_ANNOUNCE_LEN), read: r => r.popString(GUILD_ANNOUNCE_LEN) };
/** @param chatGroup its number; 0 for none */
export const CreateSetAnno = ask<[text: string, chatGroup: number]>(161, announcement, i64);
export const reply161 = result(EVT_GUILD_ANNOUNCEMENT, askForOwn);

export const CreateSetCallTime = ask<[hour: number]>(162, u8);
export const reply162 = result(EVT_GUILD_CALL, askForOwn);

/** @param type one of `JOIN_CONDITION` */
export const SetFamilyJoinConditionReq = ask<[type: number, value: number]>(163, u8, u32);
export const reply163 = result(EVT_GUILD_JOIN_CONDITION_SET, () => QueryFamilyJoinReq().send());
export const QueryFamilyJoinReq = ask(164);
export const reply164 = reply([rec(JoinConditionInfo)], condition => {
    VQGuildMgr.Ins.setFamilyInfo(condition);
    Observer.dispatchEvent(EVT_GUILD_JOIN_CONDITION);
});

/** One value of the player's guild, or of the player in it, has changed. */
const attrUpdate = (fields: Record<number, keyof MyGuildInfo>) =>
    push([rec(GuildAttrRecord)], ({ u8AttrType, i64Val }) => {
        const guild = VQGuildMgr.Ins.GetMyGuildInfo();
        if (!guild) return;
        if (fields[u8AttrType]) Object.assign(guild, { [fields[u8AttrType]]: i64Val });
        VQGuildMgr.Ins.SetMyGuildInfo(guild);
        Observer.dispatchEvent(EVT_GUILD_INFO);
    });
/** A value of the guild has changed: all members hear it. */
export const reply182 = attrUpdate({
    [GUILD_ATTR.inspiration]: 'u8VieInspireTimes',
    [GUILD_ATTR.impeacher]: 'nImpeathUserID',
    [GUILD_ATTR.impeachedAt]: 'nImpeathSucTime',
    [GUILD_ATTR.weekWages]: 'nTotalWeekWage',
});
/** The player's own share in the wages of this week has changed. */
export const reply183 = attrUpdate({ 1: 'nMyWeekWage' });

// Skills: pairs of slot and level

const levels = reply([many(u8, u8)], all => {
    for (let i = 0; i < all.length; i += 2) VQGuildSkill.Ins.UpdateSkillLev(all[i], all[i + 1]);
    Observer.dispatchEvent(EVT_GUILD_SKILLS);
});
export const CreateQueryMyGuildSkill = ask(165);
export const reply165 = levels;
export const RaiseGuildSkillReq = pay<[slot: number]>(166, u8).each(slot => slot);
export const reply166 = levels;

// Guilds to join

/** @param from place of the first, from 1 @param to place after the last @param withRoom 1 for only those that aren't full */
export const CreateGetGuildList = ask<[from: number, to: number, withRoom: number]>(167, u16, u16, u8);
export const reply167 = reply([u8, u16, u16, many(u8, rec(GuildInfo))], (withRoom, pages, from, guilds) => {
    VQGuildMgr.Ins.PageNum = pages;
    VQGuildMgr.Ins.setGuildList(withRoom, from, guilds);
    Observer.dispatchEvent(EVT_GUILD_LIST);
});

export const CreateMSGGUILD_FINDGUILDBYNAME_REQ = ask<[name: string]>(168, name);
export const reply168 = reply([many(u8, rec(GuildInfo))], ([guildInfo]) => {
    VQGuildMgr.Ins.setFound(guildInfo);
    Observer.dispatchEvent(EVT_GUILD_FOUND, { guildInfo });
});

export const CreateCreateGuild = pay<[name: string, announcement: string]>(169, name, str(GUILD_ANNOUNCE_LEN));
export const reply169 = result(EVT_GUILD_CREATED, askForOwn);

export const CreateJoin = ask<[guild: number]>(170, i64);
export const CreateCancelMyJoin = ask<[guild: number]>(171, i64);
/** Whether the player's application to a guild waits now. */
const showApplication = (code: number, guild: number, isWaiting: boolean) => {
    if (code) ShowGuildErrCode(code);
    VQGuildMgr.Ins.setApplied(guild, isWaiting);
    Observer.dispatchEvent(EVT_GUILD_APPLICATIONS);
};
export const reply170 = reply([u8, i64, flag], (code, guild, isWaiting) => {
    if (!code && isWaiting) UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.guildApplicationSent);
    showApplication(code, guild, isWaiting);
});
export const reply171 = reply([u8, i64, flag], showApplication);

// Members and applications

export const CreateGetMembers = ask<[guild: number, from: number, count: number]>(173, i64, u16, u16);
export const reply173 = reply([many(u8, rec(GuildMemberInfo))], members => {
    VQGuildMgr.Ins.setMembers(members);
    Observer.dispatchEvent(EVT_GUILD_MEMBERS);
});
export const CreateGetJoinList = ask(174);
export const reply174 = reply([many(u8, rec(GuildJoinInfo))], applications => {
    VQGuildMgr.Ins.setJoinList(applications);
    Observer.dispatchEvent(EVT_GUILD_APPLICATIONS);
});
export const CreateAllowJoin = deed<[applicant: number]>(175, i64);
export const reply175 = result(EVT_GUILD_APPLICATIONS, askForLists);
export const CreateRefuseJoin = deed<[applicant: number]>(176, i64);
export const reply176 = result(EVT_GUILD_APPLICATIONS, askForLists);
/** @param job one of `GUILD_JOB` */
export const CreateSetJob = deed<[member: number, job: number]>(177, i64, u8);
export const reply177 = result(EVT_GUILD_JOB, askForPlaces);
/** Removes a member; with the player's own id he leaves. */
export const CreateDelMember = deed<[member: number]>(178, i64);
export const reply178 = result(EVT_GUILD_MEMBER_GONE, askForPlaces);
/** Dissolves the guild. */
export const CreateDelMyGuild = deed(179);
export const reply179 = result(EVT_GUILD_MEMBER_GONE, askForOwn);

// The hall

export const CreateQueryLog = ask<[page: number, count: number]>(180, u8, u8);
export const reply180 = reply([many(u8, rec(GuildLogInfo))], logs => {
    VQGuildMgr.Ins.setLogs(logs);
    Observer.dispatchEvent(EVT_GUILD_LOG);
});
export const CreateBuildGuildHall = pay<[kind: number]>(181, u8);
export const reply181 = result(EVT_GUILD_WORSHIPPED, askForOwn);
export const reply160 = result(EVT_GUILD_HALL, askForOwn);

/** Calls for new members in the world's chat. */
export const RecruitReq = ask(184);
export const reply184 = reply(
    [u8],
    code => void (code ? ShowGuildErrCode(code) : UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.guildRecruitingSent)),
);

// The boss on the guild's map

export const CreateQueryGuildBoss = ask(185);
export const reply185 = reply([rec(GuildMapInfo)], info => VQGuildMapMgr.Ins.UpdMapInfo(info));
export const CreateGetMapGift = once(186);
export const reply186 = reply([u8], code => void (code ? ShowGuildErrCode(code) : VQGuildMapMgr.Ins.OnGetGiftSuc()));

// The guild's beasts

export const QueryGodPowerReq = ask(187);
export const reply187 = reply([u32], power => {
    FamilyBeastMgr.Ins.SetGodPower(power);
    Observer.dispatchEvent(EVT_GUILD_GOD_POWER);
});
export const GodBeastInfoListReq = ask(188);
export const reply188 = reply([rest], r => {
    FamilyBeastMgr.Ins.ParseFamilyBeasts(r);
    Observer.dispatchEvent(EVT_GUILD_BEASTS);
});
export const GuildPrayReq = pay(189);
export const reply189 = result(EVT_GUILD_PRAYED, () => QueryGodPowerReq().send());
export const GodBeastLevUpReq = pay<[beast: number]>(190, u8);
export const reply190 = reply([rest], r => {
    FamilyBeastMgr.Ins.ParseFamilyBeast(r);
    Observer.dispatchEvent(EVT_GUILD_BEAST_LEVELS);
    QueryGodPowerReq().send();
    // The beast can have more health now.
    MsgGuild.QueryFBHPListReq().send();
});
