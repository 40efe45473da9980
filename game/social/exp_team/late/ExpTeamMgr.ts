import { escapeMarkup } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    askToPay,
    ATTR,
    CHANNEL,
    CHAT_LINE,
    ChatInfoMgr,
    DAY_SECONDS,
    EVT_EXP_TEAM,
    EVT_EXP_TEAM_INVITATIONS,
    EVT_EXP_TEAM_INVITE_ANSWERED,
    EVT_EXP_TEAM_ROLL_ACCEPTED,
    EVT_EXP_TEAM_ROLLS,
    EVT_RELOGIN,
    EXP_TEAM_CFG,
    EXP_TEAM_SEATS,
    type Gains,
    GetJobRCFlagByLookID,
    getLeftTime2AnyHHMM,
    GodMerMgr,
    JOB_LINES,
    jobName,
    MainCommon,
    OK_ONLY,
    ownAttr,
    ownName,
    PrivilegeMgr,
    ReconnetMgr,
    s_gift,
    s_item_type,
    s_privilege,
    secondOfDay,
    SerTimeMgr,
    TEAM_SKILL,
    toastGains,
    ui,
    UIFlyWndMgr,
    VQAttrObserver,
    WND,
    WndConfirm,
    YES_NO,
} from '#game';
import {
    ExpTeamBuyInfos,
    type ExpTeamGlobalInvitation,
    type ExpTeamHistoryInfo,
    type ExpTeamInfo,
    type ExpTeamInviteInfo,
    type ExpTeamMemberInfo,
    ExpTeamRollData,
    type ExpTeamSkillInfo,
    isSameJob,
    MsgBuddy,
    MsgChat,
    MsgVX,
    MsgVX2,
    MsgVX3,
    ROLL,
    type s_exp_team_item,
    s_exp_team_skill,
    SelfExpTeamInfo,
    VQBuddyInfoMgr,
    VQChatMgr,
} from '#late';
import { TEXT } from '#texts';

/** As many invitations as are asked for at once. */
const MANY_INVITATIONS = 15;

/** A member of the own team, as far as the client knows him now. */
export interface TeamMember {
    uid: number;
    name: string;
    look_face: number;
    job_quality: number;
    is_leader: boolean;
    lev: number;
    index: number;
    is_online: boolean;
    is_self: boolean;
}

/** What only members use. */
const MEMBER_WINDOWS = [
    WND.experienceTeam,
    WND.experienceTeamLimitSkill,
    WND.experienceTeamProfit,
    WND.experienceTeamInviteFriends,
    WND.experienceTeamSpeedUp,
    WND.experienceTeamLootRoll,
];
/** What the leader may choose when he recruits: any job, any card. */
export const ANY = 100;

const INVITED = 0,
    JOINED = 0;
const INVITE_REFUSALS: Record<number, number | undefined> = {
    2: TEXT.inviteeHasTeam,
    3: TEXT.inviteFailedTeamFull,
    4: TEXT.invitedToTeamJustNow,
    5: TEXT.messageRefused,
};
const JOIN_REFUSALS: Record<number, number | undefined> = {
    2: TEXT.joinFailedTeamFull,
    3: TEXT.joinFailedHaveTeam,
    4: TEXT.expTeamDissolved,
    5: TEXT.recruitingConditionsNotMet,
};

const cardName = (card: number) => (card && s_privilege.Ins.Query(card)?.card_name) || '';

/** Time since and until one of the moments of a day (hhmm) at which something begins anew. */
function roundOf(moments: readonly number[]): { left: number; total: number } {
    const gaps = moments.map(
        (at, i) => secondOfDay(moments[(i + 1) % moments.length]!) - secondOfDay(at) + (i === moments.length - 1 ? DAY_SECONDS : 0),
    );
    const left = getLeftTime2AnyHHMM(moments),
        next = moments.findIndex(at => getLeftTime2AnyHHMM([at]) === left);
    return { left, total: gaps.at(next - 1)! };
}

/** The player's experience team: up to three players who stay together, speed each other up and fight the elite copies. */
export class ExpTeamMgr {
    static get Ins(): ExpTeamMgr {
        return Ins(ExpTeamMgr);
    }

    static atLogin(): void {
        ExpTeamMgr.Ins.askForInvitations();
    }

    exp_team_info = new SelfExpTeamInfo();
    readonly buy_infos = new ExpTeamBuyInfos();
    /** The team's notice. */
    announce = '';
    history: ExpTeamHistoryInfo[] = [];
    rollData = new ExpTeamRollData();
    /** The player's own roll is being shown. */
    isRolling = false;
    /** The server has yet to say whether the player's roll counts. */
    private awaitsRoll = false;
    private skills: ExpTeamSkillInfo[] = [];

    // Recruiting: the job is the place of one of `otherJobs`, from 1 on, the card a privilege card
    readonly search = { ...EXP_TEAM_CFG.global_invite.default_selection };
    /** Players whom the server recommends. */
    suggestions: ExpTeamInviteInfo[] = [];
    /** Players who were invited and haven't answered yet; they come in turn. */
    private invitees: number[] = [];

    // Invitations that the player has received
    private invitations: ExpTeamInfo[] = [];
    invitation_number = 0;
    /** Invitations by leaders who look for anybody on the server, by the leader's id. */
    private readonly globalInvitations = new Map<number, ExpTeamGlobalInvitation>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.onRelogin, this);
        VQAttrObserver.addEventListener(ATTR.level, () => this.isOpen() && !this.hasInvitation() && this.askForInvitations(), this);
    }

    private onRelogin(): void {
        this.exp_team_info = new SelfExpTeamInfo();
        this.rollData = new ExpTeamRollData();
        this.buy_infos.reset();
        this.isRolling = this.awaitsRoll = false;
        this.announce = '';
        this.invitation_number = 0;
        [this.history, this.skills, this.suggestions, this.invitees, this.invitations] = [[], [], [], [], []];
        this.globalInvitations.clear();
        Object.assign(this.search, EXP_TEAM_CFG.global_invite.default_selection);
    }

    isOpen(showTip = false): boolean {
        return MainCommon.CheckOpen(EXP_TEAM_CFG.open_lev, EXP_TEAM_CFG.open_day, showTip);
    }

    /** The team's window, or the invitations of a player without one. */
    openEntry(): void {
        if (this.isOpen(true)) UIMgr.Ins.OpenWindow(this.hasTeam() ? WND.experienceTeam : WND.experienceTeamInvitations);
    }

    // The team

    onExpTeamTeammateInfo(team: SelfExpTeamInfo): void {
        const hadTeam = this.hasTeam();
        // Empty seats may come, too.
        team.members = team.members.filter(it => it.uid);
        this.exp_team_info = team;
        if (hadTeam && !this.hasTeam()) ChatInfoMgr.Ins.forget(CHANNEL.experienceTeam);
        for (const { uid } of team.members) {
            MsgBuddy.QueryUserInfoReq(uid).send();
            VQBuddyInfoMgr.Ins.QueryCBInfo(uid);
        }
        Observer.dispatchEvent(EVT_EXP_TEAM);
        if (this.hasTeam()) return this.leaveInvitations();
        for (const id of MEMBER_WINDOWS) UIMgr.Ins.CloseWindow(id);
        if (hadTeam) this.askForInvitations();
    }

    /** A player with a team sees it in place of his invitations, even if these were still loading. */
    private leaveInvitations(): void {
        if (!UIMgr.Ins.IsWndOpn(WND.experienceTeamInvitations)) return;
        UIMgr.Ins.CloseWindow(WND.experienceTeamInvitations);
        UIMgr.Ins.OpenWindow(WND.experienceTeam);
    }

    hasTeam(): boolean {
        return !!this.exp_team_info.team_id;
    }

    isLeader(): boolean {
        return this.hasTeam() && this.exp_team_info.is_leader;
    }

    isFull(showTip = false): boolean {
        return this.getMemberNumber() >= EXP_TEAM_SEATS || (showTip && ui.refuse(TEXT.teamSkillNeedsFullTeam));
    }

    /** The members other than the player. */
    getTeammates(): TeamMember[] {
        return this.exp_team_info.members.map(describe);
    }

    /** All members, the leader first. */
    getTeamMembers(): TeamMember[] {
        if (!this.hasTeam()) return [];
        return [this.ownSeat(), ...this.getTeammates()].sort((a, b) => a.index - b.index);
    }

    private ownSeat(): TeamMember {
        const { index, is_leader } = this.exp_team_info;
        return {
            uid: ownAttr(ATTR.id),
            name: ownName(),
            look_face: ownAttr(ATTR.look),
            job_quality: GodMerMgr.Ins.GetJobSkillQua(),
            is_leader,
            lev: ownAttr(ATTR.level),
            index,
            is_online: true,
            is_self: true,
        };
    }

    getMemberNumber(): number {
        return this.hasTeam() ? this.exp_team_info.members.length + 1 : 0;
    }

    hasSameJob(look: number): boolean {
        return this.getTeamMembers().some(it => isSameJob(it.look_face, look));
    }

    reqCreateTeam(): void {
        const { idItemType: item, unItemAmount: count } = EXP_TEAM_CFG.create_cost;
        askToPay(
            () => (this.hasTeam() ? '' : ui.text(TEXT.askCreateExpTeam, count, s_item_type.Ins.QueryName(item))),
            () => MainCommon.requireItems(item, count) && MsgVX2.AskExpTeamCreateReq().send(),
        );
    }

    reqLeaveTeam(): void {
        WndConfirm.Ins.openFor(ui.text(TEXT.askLeaveExpTeam), YES_NO, null, () => MsgVX2.AskExpTeamRemoveReq(ownAttr(ATTR.id)).send());
    }

    removeTeam({ uid, name }: TeamMember): void {
        WndConfirm.Ins.openFor(ui.text(TEXT.askRemoveTeamMate, escapeMarkup(name)), YES_NO, null, () =>
            MsgVX2.AskExpTeamRemoveReq(uid).send(),
        );
    }

    // Inviting

    /** @param kind 1 with a gift */
    reqInvite(player: number, kind = 0): void {
        const invitation = MsgVX2.AskExpTeamInviteReq(player, kind);
        if (!invitation.send()) return;
        this.invitees.push(player);
        // If the invitation got no answer, the player is still in the list.
        ReconnetMgr.Ins.whenAnswered(() => (this.invitees = this.invitees.filter(it => it !== player)), invitation);
    }

    onExpTeamInviteRet(code: number): void {
        const player = this.invitees.shift();
        if (code === INVITED) {
            UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.teamInvitationSent);
            if (player) this.tellInvited(player);
        } else ui.refuse(INVITE_REFUSALS[code] ?? TEXT.teamInvitationFailed);
        Observer.dispatchEvent(EVT_EXP_TEAM_INVITE_ANSWERED);
    }

    /** The invitation stands in the private chat too; for a player who is away it is kept. */
    private tellInvited(idTarget: number): void {
        const str = ui.text(TEXT.expTeamInvitation),
            line = { u32Timestamp: SerTimeMgr.Ins.NowRelSec, idSender: ownAttr(ATTR.id), idTarget, str },
            delivered = () => VQChatMgr.Ins.AddToChatItemArr(line),
            keep = () => VQChatMgr.Ins.send(MsgChat.SendOfflineMsgReq(idTarget, false, str), { delivered });
        VQChatMgr.Ins.send(MsgChat.SendExpTeamMsgReq(idTarget, str), { delivered, offline: keep });
    }

    /** Whether the player may look for members now. */
    canGlobalInvite(showTip = false): boolean {
        const why = !this.isLeader() ? TEXT.onlyTeamLeaderMay : this.isFull() ? TEXT.fullTeamNeedsNoRecruits : 0;
        return !why || (showTip && ui.refuse(why));
    }

    /** Asks for players to invite, as the leader has chosen; the whole server hears of it. */
    reqRandomInvite(): void {
        const { job, level, card } = this.search,
            jobs = this.otherJobs();
        MsgVX3.AskExpTeamRandomInviteReq(job === ANY ? 0 : (jobs[job - 1] ?? 0), level, card === ANY ? 0 : card).send();
    }

    /** The job lines that the player hasn't. */
    otherJobs(): number[] {
        return JOB_LINES.filter(it => it !== GetJobRCFlagByLookID(ownAttr(ATTR.look)));
    }

    // Being invited

    setInvitations(count: number, invitations: ExpTeamInfo[]): void {
        this.invitation_number = count;
        this.invitations = invitations;
    }

    getAllInvitation(): readonly ExpTeamInfo[] {
        return this.invitations;
    }

    hasInvitation(): boolean {
        return this.invitation_number > 0;
    }

    /** Asks for all invitations again. */
    resetInvitations(then = () => {}): void {
        const request = MsgVX2.AskExpTeamQueryInviteListReq(0, Math.max(this.invitation_number, MANY_INVITATIONS));
        if (request.send()) ReconnetMgr.Ins.whenAnswered(then, request);
    }

    /** A player without a team may have been invited meanwhile. */
    askForInvitations(): void {
        if (!this.hasTeam()) this.resetInvitations();
    }

    reqAcceptInvitation(invitation: ExpTeamInfo, isConfirmed = false): void {
        const request = MsgVX2.AskExpTeamAcceptInviteReq(invitation.team_id);
        if (invitation.isFull) return WndConfirm.Ins.openFor(ui.text(TEXT.invitingTeamFull), OK_ONLY);
        if (invitation.hasSameJobWithSelf && !isConfirmed)
            return WndConfirm.Ins.openFor(ui.text(TEXT.askJoinTeamWithSameJob), YES_NO, null, () =>
                this.reqAcceptInvitation(invitation, true),
            );
        if (request.refuseHasty()) return;
        if (this.invitations.includes(invitation)) {
            this.invitations = this.invitations.filter(it => it !== invitation);
            this.invitation_number--;
            Observer.dispatchEvent(EVT_EXP_TEAM_INVITATIONS);
        }
        request.send();
    }

    showAcceptInviteByCode(code: number): void {
        if (code === JOINED) UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.expTeamJoined);
        else ui.refuse(JOIN_REFUSALS[code] ?? TEXT.expTeamJoinFailed);
    }

    /** The invitation that a leader has sent. */
    invitationFrom(leader: number): ExpTeamInfo | undefined {
        return this.invitations.find(it => it.members.some(one => one.is_leader && one.uid === leader));
    }

    /** Follows the link in a private line: joins the team of the leader who wrote it. */
    acceptFrom(leader: number, isAsked = false): void {
        if (!this.isOpen(true)) return void ui.refuse(TEXT.expTeamNotOpen);
        if (this.hasTeam()) return void ui.refuse(TEXT.invitationHaveTeam);
        const invitation = this.invitationFrom(leader);
        // The invitation in the chat may be newer than the list.
        if (!invitation)
            return void (isAsked ? ui.refuse(TEXT.teamInvitationInvalid) : this.resetInvitations(() => this.acceptFrom(leader, true)));
        this.reqAcceptInvitation(invitation);
        UIMgr.Ins.CloseWindow(WND.privateChat);
        this.openEntry();
    }

    /** A leader's search becomes a line of the chat, with a link. */
    addGlobalInvitationChat(invitation: ExpTeamGlobalInvitation): void {
        this.globalInvitations.set(invitation.idGlobalInvite, invitation);
        const { leaderName, u8Job, u8PrivilegeCardType, idGlobalInvite } = invitation,
            card = cardName(u8PrivilegeCardType),
            line = ui.text(
                card ? TEXT.expTeamRecruitingCardNews : TEXT.expTeamRecruitingNews,
                escapeMarkup(leaderName),
                Math.max(1, invitation.getMinLev()),
                invitation.getMaxLev(),
                jobName(u8Job),
                card,
                idGlobalInvite,
            );
        ChatInfoMgr.Ins.AddChat('', line, 0, CHANNEL.all, 0, CHAT_LINE.system);
    }

    reqAcceptGlobalInvite(id: number): void {
        const invitation = this.globalInvitations.get(id);
        if (!invitation) return void ui.refuse(TEXT.recruitingInvalid);
        const { idExpTeam, nEndTime, u8Job, u8PrivilegeCardType: card } = invitation,
            look = ownAttr(ATTR.look);
        if (idExpTeam === this.exp_team_info.team_id) return void ui.refuse(TEXT.recruitingOwnTeam);
        if (this.hasTeam()) return void ui.refuse(TEXT.recruitingHaveTeam);
        if (nEndTime <= SerTimeMgr.Ins.NowRelSec) return void ui.refuse(TEXT.recruitingExpired);
        // The levels that a team looks for may begin below the first at which anybody joins one.
        if (!this.isOpen(true)) return;
        if (u8Job && u8Job !== GetJobRCFlagByLookID(look))
            return void ui.refuse(TEXT.recruitingWantsJob, jobName(u8Job), jobName(GetJobRCFlagByLookID(look)));
        if (!invitation.isLevMatched(ownAttr(ATTR.level)))
            return void ui.refuse(TEXT.recruitingWantsLevels, invitation.getMinLev(), invitation.getMaxLev());
        if (card && !PrivilegeMgr.Ins.HasPrivilegeCard(card)) return void ui.refuse(TEXT.recruitingWantsCard, cardName(card));
        MsgVX3.AskExpTeamAcceptGlobalInviteReq(id).send();
    }

    // The reward for which the members roll

    canShowRollEntry(): boolean {
        return this.hasTeam() && !!this.rollData.u32GiftId;
    }

    getLeftTime4Roll(): number {
        return roundOf(EXP_TEAM_CFG.roll.refresh_timers).left;
    }

    getTotalTime4Roll(): number {
        return roundOf(EXP_TEAM_CFG.roll.refresh_timers).total;
    }

    /** What a member has rolled, or one of `ROLL`. */
    getRollOf(member: TeamMember): number {
        return this.rollData.rollResults[member.index] ?? ROLL.notYet;
    }

    /** The members by their rolls, the highest first. */
    getRollOrder(): TeamMember[] {
        return this.getTeamMembers().sort((a, b) => this.getRollOf(b) - this.getRollOf(a) || a.index - b.index);
    }

    hasSelfActed(): boolean {
        return this.hasTeam() && this.getRollOf(this.ownSeat()) !== ROLL.notYet;
    }

    isRollFinish(): boolean {
        return this.rollData.hasFinish();
    }

    canRoll(): boolean {
        return this.canShowRollEntry() && !this.isRollFinish() && !this.hasSelfActed();
    }

    getRollGifts() {
        return s_gift.Ins.QueryImm(this.rollData.u32GiftId);
    }

    openRoll(): void {
        UIMgr.Ins.OpenWindow(WND.experienceTeamLootRoll);
    }

    reqRoll(): void {
        if (!this.canRoll() || this.isRolling) return;
        const request = MsgVX.AskExpTeamRollReq(true);
        this.isRolling = this.awaitsRoll = request.send();
        // What was lost with the connection can be tried again.
        ReconnetMgr.Ins.whenAnswered(() => this.awaitsRoll && this.endRolling(), request);
    }

    reqGiveUp(): void {
        if (this.canRoll() && !this.isRolling) MsgVX.AskExpTeamRollReq(false).send();
    }

    onRolled(hasRolled: boolean): void {
        this.awaitsRoll = false;
        if (hasRolled && this.isRolling) return Observer.dispatchEvent(EVT_EXP_TEAM_ROLL_ACCEPTED);
        this.endRolling();
    }

    endRolling(): void {
        this.isRolling = this.awaitsRoll = false;
        Observer.dispatchEvent(EVT_EXP_TEAM_ROLLS);
    }

    // Skills of the team

    setSkills(skills: ExpTeamSkillInfo[]): void {
        this.skills = skills;
    }

    getSkillInfo(kind: number): ExpTeamSkillInfo | undefined {
        return this.skills.find(it => it.nType === kind);
    }

    getLeftSkillCount(kind: number, skill: number): number {
        const info = this.getSkillInfo(kind);
        return info?.nSkillID === skill ? info.nCnt : 0;
    }

    /** The skill that helps in battles of an activity type. */
    getSkillByActType4Battle(activityType: number): { type: number; skillID: number } | undefined {
        const fitting = this.skills.filter(it => it.isValid4Battle && s_exp_team_skill.Ins.matchActType(activityType, it.nSkillID)),
            info = fitting.find(it => it.is4CurrentBattle) ?? fitting[0];
        return info && { type: info.nType, skillID: info.nSkillID };
    }

    canShowLimitSkillEntry(): boolean {
        return this.hasTeam() && !!this.exp_team_info.limit_skill;
    }

    getLeftTime4LimitSkillReq(): number {
        return roundOf(EXP_TEAM_CFG.skill.refresh_timers).left;
    }

    getTotalTime4LimitSkillReq(): number {
        return roundOf(EXP_TEAM_CFG.skill.refresh_timers).total;
    }

    openSkill(): void {
        UIMgr.Ins.OpenWindow(WND.experienceTeamLimitSkill);
    }

    openSkillTip(kind: number, skill: number, showOwn: boolean): void {
        ui.openFor(WND.experienceTeamSkillTip, kind, skill, showOwn);
    }

    isLimitSkillOpen(showTip = false): boolean {
        const { open_lev, open_day } = EXP_TEAM_CFG.skill;
        return MainCommon.CheckOpen(open_lev, open_day, showTip, ui.text(TEXT.teamSkillOpensAtLevel, open_lev));
    }

    canReqGetLimitStatus(showTip = false): boolean {
        if (!this.isLimitSkillOpen(showTip) || !this.exp_team_info.limit_skill || !this.isFull(showTip)) return false;
        if (!this.getSkillInfo(TEAM_SKILL.limit)?.isGot) return true;
        return showTip && ui.refuse(TEXT.teamSkillAlreadyClaimed);
    }

    reqGetLimitStatus(): void {
        if (this.canReqGetLimitStatus(true)) MsgVX.AskExpTeamLimitSkillReq().send();
    }

    // Speed-ups

    getCurrCfgItem(): s_exp_team_item | undefined {
        return this.buy_infos.getCfgItem();
    }

    getSpdUpTimes(rank: number): number {
        return this.buy_infos.getBuyInfo(rank)?.send_num ?? 0;
    }

    hasSpdUpTimes(): boolean {
        return this.hasTeam() && (this.getCurrCfgItem()?.left_times ?? 0) > 0;
    }

    hasFreeSpdUp(): boolean {
        return this.hasSpdUpTimes() && !this.getCurrCfgItem()?.cost_num;
    }

    /** Whether a speed-up may be sent now; else the player is told why not. */
    reqSpeedUp(): boolean {
        const tier = this.getCurrCfgItem();
        if (!tier || !this.hasSpdUpTimes()) return ui.refuse(TEXT.teamSpeedUpsUsed);
        return !tier.cost_num || !!MainCommon.requireItems(tier.cost_type, tier.cost_num);
    }

    // Gains

    /** What the team adds to idle gains, in hundredths of a percent. */
    getAddition(): number {
        const { addition_basic, addition_full } = EXP_TEAM_CFG;
        if (!this.hasTeam()) return 0;
        return this.isFull() ? addition_full : addition_basic;
    }

    hasExtraProfit(): boolean {
        return this.isFull();
    }

    /** What a speed-up has brought, the player's own or a mate's. */
    endAward(gains: Gains): void {
        toastGains(gains);
    }
}

function describe(member: ExpTeamMemberInfo): TeamMember {
    const { uid, name, look_face, job_quality, is_leader, lev, index } = member,
        card = VQBuddyInfoMgr.Ins.GetUserInfo(uid);
    return {
        uid,
        name,
        look_face,
        job_quality,
        is_leader,
        index,
        lev: card?.u8Level ?? lev,
        is_online: !!VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(uid)?.bOnline,
        is_self: false,
    };
}
