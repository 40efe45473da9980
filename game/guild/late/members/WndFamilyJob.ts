import { escapeMarkup } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import { EVT_GUILD_JOB, EVT_GUILD_MEMBERS, GUILD_JOB, partN, ui, VQGuildMgr, WND, WndBase, WndConfirm, YES_NO } from '#game';
import { MsgGuild, s_guild_job, type GuildMemberInfo } from '#late';
import type { FamilyJobSkin } from '#types';
import { TEXT } from '#texts';

/** The jobs of the seats, in the order of their parts. */
const SEATS = [
    GUILD_JOB.leader,
    ...Array<number>(2).fill(GUILD_JOB.viceLeader),
    ...Array<number>(3).fill(GUILD_JOB.guardian),
    ...Array<number>(3).fill(GUILD_JOB.elder),
    ...Array<number>(15).fill(GUILD_JOB.elite),
];

/** Gives a member a free seat. */
export class WndFamilyJob extends WndBase<FamilyJobSkin> {
    static get Ins(): WndFamilyJob {
        return Ins(WndFamilyJob);
    }
    static wnd = { id: WND.guildAppointment, skin: 'FamilyJobSkin', need_black: true };

    private member: GuildMemberInfo | null = null;

    OpenFor(member: GuildMemberInfo): void {
        this.member = member;
        UIMgr.Ins.OpenWindow(WND.guildAppointment);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const [i, job] of SEATS.entries()) this.AddEvtObj(partN(this.curSkin, 'bt', i + 1)?.choose, () => this.appoint(job));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_GUILD_JOB, EVT_GUILD_MEMBERS]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { job: own = 0 } = VQGuildMgr.Ins.GetMyGuildInfo() ?? {},
            jobs = s_guild_job.Ins;
        for (const [i, job] of SEATS.entries()) {
            const seat = partN(this.curSkin, 'bt', i + 1),
                name = VQGuildMgr.Ins.GetJobName(job)[i - SEATS.indexOf(job)],
                isFree = !name && (job === GUILD_JOB.leader ? jobs.canChgLeader(own) : jobs.canChangeJob(own));
            ui.ShowCtrl(seat?.choose, isFree);
            ui.ShowCtrl(seat?.nameG, !isFree);
            ui.SetText(seat?.user_name, name ?? '');
        }
    }

    private appoint(job: number): void {
        const { member } = this;
        if (!member?.idMember) return;
        const question = ui.text(TEXT.askGiveGuildJob, escapeMarkup(member.userName), s_guild_job.Ins.GetJobName(job));
        WndConfirm.Ins.openFor(question, YES_NO, this, () => MsgGuild.CreateSetJob(member.idMember, job).send());
    }
}
