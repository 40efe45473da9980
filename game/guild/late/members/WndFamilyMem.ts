import { escapeMarkup } from '#engine';
import { Ins, Observer } from '#core';
import {
    ATTR,
    BaseItemRenderer,
    clockText,
    DAY_SECONDS,
    EVT_GUILD_APPLICATIONS,
    EVT_GUILD_INFO,
    EVT_GUILD_MEMBER_GONE,
    EVT_GUILD_MEMBERS,
    FAMILY_LEADER_IMPEACH_OFFLINE_DAY,
    FAMILY_LEADER_IMPEACH_VIP_LEV,
    FLAG,
    GUILD_DOT,
    GUILD_JOB,
    GUILD_MAX_HF_NUM,
    GUILD_MAX_JY_NUM,
    GUILD_MAX_LEADER2_NUM,
    GUILD_MAX_TZ_NUM,
    ITEM,
    ownAttr,
    Flag,
    MainCommon,
    MsgVX4,
    PAPER_COLOR,
    VQAttrObserver,
    VQComAttrMgr,
    SerTimeMgr,
    ui,
    VQGuildMgr,
    WND,
    WndBase,
    WndConfirm,
    YES_NO,
    YYMMTimeToTimer,
    EVT_GUILD_ENVELOPES,
    EVT_GUILD_ENVELOPE_REMOVED,
    EVT_GUILD_ENVELOPE_CHANGED,
    EVT_GUILD_ENVELOPE_RAISED,
    EVT_BUDDY_CARD,
} from '#game';
import {
    askForMembers,
    askForGrabs,
    grabsADay,
    GUILD_CHECK_MS,
    GuildMemberInfo,
    MsgGuild,
    nextVipForGrabs,
    s_guild_job,
    s_guild_up,
    WndUserOther,
    type GuildJoinInfo,
    RedEnvelopeMgr,
    RedEnvelopeTbl,
    sortedEnvelopes,
} from '#late';
import type { FamilyMemberTblSkin, FamilyMemSkin } from '#types';
import { TEXT } from '#texts';

const TAB = { members: 1, applications: 2, envelopes: 3 };
const COUNTDOWN_MS = 500;

/** The members of the guild and, for officers, those who want to join. */
export class WndFamilyMem extends WndBase<FamilyMemSkin> {
    static get Ins(): WndFamilyMem {
        return Ins(WndFamilyMem);
    }
    static wnd = { id: WND.guildMembers, skin: 'FamilyMemSkin', need_black: true };

    private tabVal = TAB.members;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('rbt1', this.onTab);
        this.AddEvt('Family_set', this.onSet);
        this.AddEvt('charge_money', askForGrabs);
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.guildEnvelopeRulesTitle, TEXT.guildEnvelopeRules));
        ui.SetImgEx(this.curSkin?.hbz, ITEM.guildEnvelopeTicket);
        ui.InitList(this.curSkin?.DataList, [], MemTbl);
        ui.InitList(this.curSkin?.get_redbag, [], RedEnvelopeTbl);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_GUILD_MEMBER_GONE, EVT_GUILD_INFO, EVT_GUILD_MEMBERS, EVT_GUILD_APPLICATIONS])
            this.listen(Observer, event, this.OnUpdateUI);
        for (const event of [
            EVT_GUILD_ENVELOPES,
            EVT_GUILD_ENVELOPE_REMOVED,
            EVT_GUILD_ENVELOPE_CHANGED,
            EVT_GUILD_ENVELOPE_RAISED,
            EVT_BUDDY_CARD,
        ])
            this.listen(Observer, event, this.showList);
        for (const attr of [ATTR.vipLevel, ATTR.guildEnvelopesGrabbed, ITEM.guildEnvelopeTicket])
            this.listen(VQAttrObserver, attr, this.showGrabs);
        RedEnvelopeMgr.Ins.query();
        this.bindDot(this.curSkin?.redbag, FLAG.redEnvelope);
        this.bindDot(this.curSkin?.ApplyList_flag, FLAG.guild, () => Flag.Get(FLAG.guild, GUILD_DOT.applications));
        // Players who want to join come with the guild's record, for which the window below asks.
        askForMembers();
        this.every(GUILD_CHECK_MS, askForMembers);
        this.every(COUNTDOWN_MS, () => ui.CallVisibleListItem<MemTbl>(this.curSkin?.DataList, MemTbl.prototype.countDown));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            mgr = VQGuildMgr.Ins,
            guild = mgr.GetMyGuildInfo();
        if (!skin) return;
        if (!guild) return this.SimpleClose();
        ui.SetStr(skin.FamilyMember, TEXT.guildMemberCount, guild.memberNum, s_guild_up.Ins.GetMaxMember(guild.lev));
        ui.SetStr(skin.vice_patriarch, TEXT.guildDeputyCount, mgr.GetZLNum(), GUILD_MAX_LEADER2_NUM);
        const seats = (part: typeof skin.hufa, text: number, job: number, most: number) =>
            ui.SetStr(part, text, mgr.GetJobName(job).length, most);
        seats(skin.hufa, TEXT.guildGuardianCount, GUILD_JOB.guardian, GUILD_MAX_HF_NUM);
        seats(skin.tangzhu, TEXT.guildElderCount, GUILD_JOB.elder, GUILD_MAX_TZ_NUM);
        seats(skin.jingying, TEXT.guildEliteCount, GUILD_JOB.elite, GUILD_MAX_JY_NUM);
        const canAdmit = s_guild_job.Ins.canAddMem(guild.job);
        ui.showInLayout(skin.rbt2_g, canAdmit);
        ui.toggleAbleShow(skin.Family_set, guild.job >= GUILD_JOB.viceLeader);
        if (!canAdmit && this.tabVal === TAB.applications) this.tabVal = TAB.members;
        ui.SetSelectionVal(skin.rbt1, this.tabVal);
        this.showList();
    }

    private showList(): void {
        const skin = this.curSkin,
            mgr = VQGuildMgr.Ins,
            hasEnvelopes = this.tabVal === TAB.envelopes,
            rows = hasEnvelopes ? [] : this.tabVal === TAB.members ? mgr.GetMyGuildMemberArry() : mgr.GetJoinList(),
            { Ins } = RedEnvelopeMgr,
            envelopes = hasEnvelopes ? [...sortedEnvelopes(Ins.GetMyREInfos()), ...sortedEnvelopes(Ins.GetGotREInfos())] : [];
        this.showGrabs();
        ui.ShowCtrl(skin?.DataList, !hasEnvelopes);
        ui.ShowCtrl(skin?.get_redbag, hasEnvelopes);
        ui.SetListData<GuildMemberInfo | GuildJoinInfo>(skin?.DataList, [...rows], this.tabVal);
        ui.SetListData(skin?.get_redbag, envelopes);
        // A guild has members, even before their list has come.
        ui.ShowCtrl(skin?.none, this.tabVal !== TAB.members && !rows.length && !envelopes.length);
    }

    /** The envelopes that the player has grabbed today, and may grab. */
    private showGrabs(): void {
        const skin = this.curSkin,
            hasEnvelopes = this.tabVal === TAB.envelopes,
            tickets = VQComAttrMgr.Ins.QueryAmount(ITEM.guildEnvelopeTicket);
        if (!skin) return;
        skin.frame.title = ui.text(hasEnvelopes ? TEXT.guildEnvelopes : TEXT.guildMembers);
        ui.ShowCtrl(skin.memG, !hasEnvelopes);
        ui.ShowCtrl(skin.redbagG, hasEnvelopes);
        ui.SetStr(skin.have_and_max, TEXT.guildEnvelopesGrabbed, ownAttr(ATTR.guildEnvelopesGrabbed), grabsADay());
        ui.ShowCtrl(skin.charge_money, nextVipForGrabs() > 0);
        ui.ShowCtrl(skin.hbz_g, tickets > 0);
        ui.SetText(skin.hbz_t1, `${tickets}/1`);
    }

    private onTab(): void {
        this.tabVal = ui.GetSelectionVal(this.curSkin?.rbt1);
        this.showList();
    }

    private onSet(): void {
        if ((VQGuildMgr.Ins.GetMyGuildInfo()?.job ?? 0) >= GUILD_JOB.viceLeader) ui.openFor(WND.guildJoinSettings);
        else ui.refuse(TEXT.noRightInGuild);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.tabVal = TAB.members;
    }
}

/** Whole days since a member was last here. */
const daysAway = ({ loginTimeStamp }: GuildMemberInfo) =>
    Math.floor((SerTimeMgr.Ins.NowRelSec - YYMMTimeToTimer(loginTimeStamp) / 1000) / DAY_SECONDS);

function lastHere(member: GuildMemberInfo): string {
    const days = daysAway(member);
    if (member.bIsOnline) return ui.text(TEXT.guildMemberOnline);
    if (days <= 0) return ui.text(TEXT.seenToday);
    return days <= 5
        ? ui.text(TEXT.seenDaysAgo, days)
        : ui.text(days <= 10 ? TEXT.notSeenForWeek : days <= 20 ? TEXT.notSeenForTenDays : TEXT.notSeenForLong);
}

/** The leader has stayed away so long that any member may call for a new one. */
const canImpeach = (member: GuildMemberInfo) =>
    member.job === GUILD_JOB.leader &&
    !MainCommon.IsMe(member.idMember) &&
    !member.bIsOnline &&
    daysAway(member) >= FAMILY_LEADER_IMPEACH_OFFLINE_DAY &&
    !VQGuildMgr.Ins.GetMyGuildInfo()?.nImpeathSucTime;

/** Whether the player can do something with a member. */
function canAct(member: GuildMemberInfo): boolean {
    const guild = VQGuildMgr.Ins.GetMyGuildInfo(),
        jobs = s_guild_job.Ins;
    if (!guild) return false;
    if (MainCommon.IsMe(member.idMember)) return !jobs.canDelGuild(guild.job) || guild.memberNum === 1;
    if (member.job === GUILD_JOB.leader) return canImpeach(member);
    return (jobs.canDelMem(guild.job) || jobs.canChangeJob(guild.job)) && guild.job >= member.job;
}

/** A member, or somebody who wants to join. */
export class MemTbl extends BaseItemRenderer<FamilyMemberTblSkin, GuildMemberInfo | GuildJoinInfo> {
    static skin = 'FamilyMemberTblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('Affair', this.onAffair);
        this.AddEvt('Refuse', () => this.member || MsgGuild.CreateRefuseJoin((this.data as GuildJoinInfo).idTarget).send());
        this.AddEvt('avatar', () => WndUserOther.Ins.OpnByUid(this.id));
    }

    private get member(): GuildMemberInfo | undefined {
        return this.data instanceof GuildMemberInfo ? this.data : undefined;
    }

    private get id(): number {
        return this.member?.idMember ?? (this.data as GuildJoinInfo).idTarget;
    }

    override OnDataChg(): void {
        const { parts, data, member } = this,
            join = data as GuildJoinInfo,
            place = member?.pvpPos ?? join.PKPos;
        ui.SetText(parts.UserName, data.userName);
        ui.SetStr(parts.BattlePower, TEXT.memberPower, MainCommon.MoneyFormate(data.battlePower));
        ui.SetStr(parts.PVPRank, TEXT.memberArenaPlace, place < 0 ? ui.text(TEXT.unranked) : place + 1);
        ui.SetText(parts.lev, `Lv.${member?.userLev ?? join.lev}`);
        MainCommon.showCommonRoleAvatar(parts.avatar, member?.lookface ?? join.lookFace, data.jobQuality, this.id);
        MainCommon.SetVipImg(parts.vip_lev, data.vipLev);
        for (const part of [parts.OnLineTime, parts.TotalDevote, parts.TodayDevote, parts.vice_patriarch]) ui.ShowCtrl(part, !!member);
        ui.ShowCtrl(parts.Refuse, !member);
        ui.ShowCtrl(parts.Affair, !member || canAct(member));
        ui.SetBtnText(parts.Affair, ui.text(!member ? TEXT.acceptApplicant : canImpeach(member) ? TEXT.impeach : TEXT.memberAffairs));
        if (member) {
            ui.SetTextByFlag(parts.OnLineTime, lastHere(member), member.bIsOnline, undefined, PAPER_COLOR.note);
            ui.SetStr(parts.TotalDevote, TEXT.memberTotalContribution, member.totalPoint);
            ui.SetStr(parts.TodayDevote, TEXT.memberContributionToday, member.todayPoint);
            MainCommon.setTextByColorInfo(
                parts.vice_patriarch,
                s_guild_job.Ins.GetJobName(member.job),
                MainCommon.COLOR_KIND.guildJob,
                member.job,
            );
        }
        this.showImpeachment();
    }

    private showImpeachment(): void {
        const { parts, member } = this,
            guild = VQGuildMgr.Ins.GetMyGuildInfo(),
            runs = member?.job === GUILD_JOB.leader && !!guild?.nImpeathSucTime;
        ui.ShowCtrl(parts.th_g, runs);
        ui.ShowCtrl(parts.affair_g, !runs);
        if (!runs) return;
        ui.SetStr(parts.UserName_2, TEXT.impeachmentBegunBy, VQGuildMgr.Ins.GetFamilyMemInfo(guild.nImpeathUserID)?.userName ?? '');
        this.countDown();
    }

    /** The time until the leader is replaced. */
    countDown(): void {
        const until = VQGuildMgr.Ins.GetMyGuildInfo()?.nImpeathSucTime;
        if (until && this.parts.th_g.visible) ui.SetText(this.parts.th_left_time, clockText(until - SerTimeMgr.Ins.NowRelSec));
    }

    private onAffair(): void {
        const { member } = this,
            guild = VQGuildMgr.Ins.GetMyGuildInfo();
        if (!guild) return;
        if (!member) {
            if (guild.memberNum >= s_guild_up.Ins.GetMaxMember(guild.lev)) ui.refuse(TEXT.guildFullForApplicants);
            else MsgGuild.CreateAllowJoin(this.id).send();
        } else if (!canImpeach(member)) ui.openFor(WND.guildMemberActions, member);
        else if (MainCommon.requireVip(FAMILY_LEADER_IMPEACH_VIP_LEV))
            WndConfirm.Ins.openFor(ui.text(TEXT.askImpeachLeader, escapeMarkup(member.userName)), YES_NO, this, () =>
                MsgVX4.GuildImpeachLeaderReq().send(),
            );
    }
}
