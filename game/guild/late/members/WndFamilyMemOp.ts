import { escapeMarkup } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    EVT_GUILD_INFO,
    EVT_GUILD_JOB,
    EVT_GUILD_MEMBER_GONE,
    EVT_GUILD_MEMBERS,
    GetLeaveGuildCDTime,
    GUILD_JOB,
    MainCommon,
    OK_ONLY,
    ownAttr,
    s_sys_open_limit,
    ui,
    VQGuildMgr,
    WND,
    WndBase,
    WndConfirm,
    YES_NO,
} from '#game';
import { askForMembers, MsgGuild, s_guild_job, type GuildMemberInfo } from '#late';
import type { FamilyMemOpSkin } from '#types';
import { TEXT } from '#texts';

/** Decides which VIP level a new leader needs. */
const SYSTEM_LEADER = 82;

/** VIP level that a new leader needs. */
const leaderVip = () => {
    const system = s_sys_open_limit.Ins;
    return system.checkOpen(SYSTEM_LEADER) ? system.getSVipLev(SYSTEM_LEADER) : 0;
};

/** Hours that the player would have to wait before he joins another guild. */
const waitHours = () => GetLeaveGuildCDTime(ownAttr(ATTR.guildLeaves) && ownAttr(ATTR.guildLeaves) + 1);

/** What the player can do with one member; with himself, to leave. */
export class WndFamilyMemOp extends WndBase<FamilyMemOpSkin> {
    static get Ins(): WndFamilyMemOp {
        return Ins(WndFamilyMemOp);
    }
    static wnd = { id: WND.guildMemberActions, skin: 'FamilyMemOpSkin', need_black: true };

    private curInfo: GuildMemberInfo | null = null;

    OpenFor(member: GuildMemberInfo): void {
        this.curInfo = member;
        UIMgr.Ins.OpenWindow(WND.guildMemberActions);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('btnTakeOut', () => this.ask(TEXT.askRemoveGuildMember, ({ idMember }) => MsgGuild.CreateDelMember(idMember).send()));
        this.AddEvt('btnLeave', () =>
            this.askWith(ui.text(TEXT.askLeaveGuild, waitHours()), ({ idMember }) => MsgGuild.CreateDelMember(idMember).send()),
        );
        this.AddEvt('btnDelGuild', this.onDissolve);
        this.AddEvt('btnMember', () =>
            this.ask(TEXT.askTakeGuildJob, ({ idMember }) => MsgGuild.CreateSetJob(idMember, GUILD_JOB.member).send()),
        );
        this.AddEvt('btnLeader2', this.onHandOver);
        this.AddEvt('btnLeader', () => this.curInfo && ui.openFor(WND.guildAppointment, this.curInfo));
    }

    override OnInit(): void {
        super.OnInit();
        // Jobs change while the guild's window stays open.
        askForMembers();
        for (const event of [EVT_GUILD_JOB, EVT_GUILD_MEMBER_GONE]) this.listen(Observer, event, this.SimpleClose);
        this.listen(Observer, EVT_GUILD_INFO, this.OnUpdateUI);
        this.listen(Observer, EVT_GUILD_MEMBERS, this.onMembers);
    }

    /** The member may have another job by now, or have left. */
    private onMembers(): void {
        this.curInfo = VQGuildMgr.Ins.GetMyGuildMember(this.curInfo?.idMember ?? 0) ?? null;
        if (this.curInfo) this.OnUpdateUI();
        else this.SimpleClose();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, curInfo: member } = this,
            guild = VQGuildMgr.Ins.GetMyGuildInfo(),
            jobs = s_guild_job.Ins;
        if (!skin || !member || !guild) return;
        ui.SetText(skin.UserName, member.userName);
        ui.SetStr(skin.BattlePower, TEXT.memberPower, MainCommon.MoneyFormate(member.battlePower));
        ui.SetStr(skin.PVPRank, TEXT.memberArenaPlace, member.pvpPos < 0 ? ui.text(TEXT.unranked) : member.pvpPos + 1);
        ui.SetStr(skin.TotalDevote, TEXT.memberTotalContribution, member.totalPoint);
        ui.SetStr(skin.TodayDevote, TEXT.memberContributionToday, member.todayPoint);
        MainCommon.showCommonRoleAvatar(skin.avatar, member.lookface, member.jobQuality, member.idMember);
        MainCommon.SetVipImg(skin.vip_lev, member.vipLev);
        ui.SetText(skin.lev, `Lv.${member.userLev}`);
        MainCommon.setTextByColorInfo(skin.vice_patriarch, jobs.GetJobName(member.job), MainCommon.COLOR_KIND.guildJob, member.job);

        const { job, memberNum } = guild,
            isSelf = MainCommon.IsMe(member.idMember),
            canAppoint = jobs.canChangeJob(job);
        ui.showInLayout(skin.btnTakeOut, jobs.canDelMem(job) && job >= member.job && !isSelf);
        ui.showInLayout(skin.btnLeave, isSelf && job !== GUILD_JOB.leader && memberNum > 1);
        ui.showInLayout(skin.btnDelGuild, isSelf && job === GUILD_JOB.leader && memberNum === 1);
        ui.showInLayout(skin.btnMember, canAppoint && member.job !== GUILD_JOB.member && member.job !== GUILD_JOB.leader);
        ui.showInLayout(skin.btnLeader2, jobs.canChgLeader(job) && !isSelf);
        ui.toggleAbleShow(skin.btnLeader2, member.vipLev >= leaderVip());
        ui.showInLayout(skin.btnLeader, canAppoint && !isSelf);
        ui.ShowCtrl(skin.note, isSelf && job === GUILD_JOB.leader && memberNum > 1);
    }

    /** A question that names the member and his job. */
    private ask(textId: number, act: (member: GuildMemberInfo) => unknown): void {
        const member = this.curInfo;
        if (member) this.askWith(ui.text(textId, escapeMarkup(member.userName), s_guild_job.Ins.GetJobName(member.job)), act);
    }

    private askWith(question: string, act: (member: GuildMemberInfo) => unknown): void {
        const member = this.curInfo;
        if (member?.idMember) WndConfirm.Ins.openFor(question, YES_NO, this, () => act(member));
    }

    private onDissolve(): void {
        if (VQGuildMgr.Ins.GetMyGuildInfo()?.memberNum !== 1) return void ui.refuse(TEXT.guildStillHasMembers);
        this.askWith(ui.text(TEXT.askDissolveGuild, waitHours()), () => MsgGuild.CreateDelMyGuild().send());
    }

    private onHandOver(): void {
        const member = this.curInfo;
        if (!member) return;
        if (member.vipLev < leaderVip())
            WndConfirm.Ins.openFor(ui.text(TEXT.newLeaderVipTooLow, escapeMarkup(member.userName), leaderVip()), OK_ONLY);
        else this.ask(TEXT.askHandOverGuild, ({ idMember }) => MsgGuild.CreateSetJob(idMember, GUILD_JOB.leader).send());
    }
}
