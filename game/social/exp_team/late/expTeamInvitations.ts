import type { Button } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    BaseItemRenderer,
    BUDDY_LIST,
    CheckClickDT,
    CHOICE,
    Config,
    EVT_BUDDY_LIST,
    EVT_BUDDY_ONLINE,
    EVT_EXP_TEAM,
    EVT_EXP_TEAM_INVITATIONS,
    EVT_EXP_TEAM_INVITE_ANSWERED,
    EVT_EXP_TEAM_SEARCH,
    EVT_EXP_TEAM_SUGGESTIONS,
    EXP_TEAM_CFG,
    EXP_TEAM_SEATS,
    GOAL,
    jobName,
    MainCommon,
    ownAttr,
    partN,
    RechargeCardShowMgr,
    s_team,
    TEAMINVITE_GIFT_MAX_LEV,
    ui,
    WND,
    WndBase,
    WndSweepConfirm,
} from '#game';
import {
    Pager,
    showPlayer,
    type BuddyInfo,
    type ExpTeamInfo,
    type ExpTeamInviteInfo,
    ExpTeamMgr,
    MsgBuddy,
    openPlayer,
    VQBuddyInfoMgr,
} from '#late';
import type {
    ExpTeamFriendsSkin,
    ExpTeamFriendTblSkin,
    ExpTeamInvitationsSkin,
    ExpTeamRecruitingSkin,
    ExpTeamSuggestionsSkin,
    TjdyTbl,
    XiaoDuiYaoQingTbl,
} from '#types';
import { TEXT } from '#texts';

const INVITE_MS = 2000;

/** The invitations that the player has received; he may found a team of his own too. */
export class WndExpTeamInvitation extends WndBase<ExpTeamInvitationsSkin> {
    static get Ins(): WndExpTeamInvitation {
        return Ins(WndExpTeamInvitation);
    }
    static wnd = { id: WND.experienceTeamInvitations, skin: 'ExpTeamInvitationsSkin', need_black: true };

    private readonly pager = new Pager({
        rows: EXP_TEAM_CFG.invite_per_page,
        total: () => ExpTeamMgr.Ins.getAllInvitation().length,
        ask: () => this.OnUpdateUI(),
    });

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], ExpTeamInvitationTbl);
        this.AddEvt('create', () => ExpTeamMgr.Ins.reqCreateTeam());
        this.AddEvt('button_left', () => this.pager.turn(-1));
        this.AddEvt('button_right', () => this.pager.turn(1));
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.teamInvitationRulesTitle, TEXT.teamInvitationRules));
    }

    override OnInit(): void {
        super.OnInit();
        this.pager.page = 0;
        for (const event of [EVT_EXP_TEAM_INVITATIONS, EVT_EXP_TEAM_INVITE_ANSWERED]) this.listen(Observer, event, this.OnUpdateUI);
        ExpTeamMgr.Ins.resetInvitations();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, pager } = this,
            invitations = ExpTeamMgr.Ins.getAllInvitation();
        if (!skin) return;
        ui.SetListData(skin.list, pager.rowsOf(invitations));
        pager.show(skin);
        ui.ShowCtrl(skin.null, !invitations.length);
    }
}

/** A team that invites the player. */
class ExpTeamInvitationTbl extends BaseItemRenderer<XiaoDuiYaoQingTbl, ExpTeamInfo> {
    static skin = 'xiao_dui_yao_qing_tbl';

    override OnCreateTbl(): void {
        super.OnCreateTbl();
        this.AddEvt('Agree', () => ExpTeamMgr.Ins.reqAcceptInvitation(this.data));
        for (let i = 0; i < EXP_TEAM_SEATS; i++)
            this.AddEvtObj(partN(this.parts, 'user', i + 1), () => {
                const member = this.data.members[i];
                if (member) openPlayer(member.uid, member.name);
            });
    }

    override OnDataChg(): void {
        const { parts, data } = this;
        ui.SetText(parts.tname, data.name);
        for (let i = 0; i < EXP_TEAM_SEATS; i++) {
            const member = data.members[i];
            MainCommon.showCommonRoleAvatar(partN(parts, 'user', i + 1), member?.look_face, member?.job_quality, member?.uid);
            ui.SetText(partN(parts, 'lev', i + 1), member ? ui.text(TEXT.playerLevel, member.lev) : '');
        }
    }
}

/** Invites a player, unless the same button was tapped just now. */
function invite(button: object, player: number): void {
    if (CheckClickDT(button, INVITE_MS)) ExpTeamMgr.Ins.reqInvite(player);
    else ui.refuse(TEXT.tappedTooFast);
}

const FRIENDS_PER_PAGE = 5;

/** First those whom an invitation links to the player, then who is online, then the strongest. */
const byUse = (a: BuddyInfo, b: BuddyInfo) =>
    Number(!!b.inviteRelation) - Number(!!a.inviteRelation) || Number(b.bOnline) - Number(a.bOnline) || b.i64BattlePower - a.i64BattlePower;

/** The leader invites his friends. */
export class WndExpTeamInviteFriend extends WndBase<ExpTeamFriendsSkin> {
    static get Ins(): WndExpTeamInviteFriend {
        return Ins(WndExpTeamInviteFriend);
    }
    static wnd = { id: WND.experienceTeamInviteFriends, skin: 'ExpTeamFriendsSkin', need_black: true };

    private readonly pager = new Pager({ rows: FRIENDS_PER_PAGE, total: () => this.friends.length, ask: () => this.askOnline() });

    private get friends(): BuddyInfo[] {
        return VQBuddyInfoMgr.Ins.GetTeamBuddyInfoArr(BUDDY_LIST.followed).sort(byUse);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], ExpTeamFriendTbl);
        this.AddEvt('button_left', () => this.pager.turn(-1) && this.OnUpdateUI());
        this.AddEvt('button_right', () => this.pager.turn(1) && this.OnUpdateUI());
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.inviteToTeamRulesTitle, TEXT.inviteToTeamRules));
    }

    private askOnline(): void {
        MsgBuddy.QueryBuddyOnlineStatusReq(BUDDY_LIST.followed).send();
    }

    override OnInit(): void {
        super.OnInit();
        this.pager.page = 0;
        for (const event of [EVT_BUDDY_ONLINE, EVT_BUDDY_LIST, EVT_EXP_TEAM_INVITE_ANSWERED, EVT_EXP_TEAM])
            this.listen(Observer, event, this.OnUpdateUI);
        this.askOnline();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, pager, friends } = this;
        if (!skin) return;
        ui.SetListData(skin.list, pager.rowsOf(friends), pager.page);
        pager.show(skin);
        ui.ShowCtrl(skin.rule, !Config.isXiaoYouXi());
        ui.ShowCtrl(skin.null, !friends.length);
    }
}

/** A full team invites nobody. */
const showRoom = (button: Button) => ui.toggleAbleShow(button, !ExpTeamMgr.Ins.isFull(), TEXT.inviteFailedTeamFull);

/** A friend whom the leader may invite, perhaps with a gift. */
class ExpTeamFriendTbl extends BaseItemRenderer<ExpTeamFriendTblSkin, BuddyInfo> {
    static skin = 'ExpTeamFriendTblSkin';

    override OnCreateTbl(): void {
        super.OnCreateTbl();
        this.AddEvtObj(this.parts.who.head, () => openPlayer(this.data.uid, this.data.uName));
        this.AddEvt('invitation', () => invite(this.parts.invitation, this.data.uid));
        this.AddEvt('gift_invitation', () => {
            if (RechargeCardShowMgr.Ins.canGet()) ui.openFor(WND.teamInvitationGiftPreview, GOAL.teamGift, this.data.uid);
            else ui.refuse(TEXT.giftInvitationUnavailable);
        });
    }

    override OnDataChg(): void {
        const { parts, data } = this,
            buddies = VQBuddyInfoMgr.Ins,
            isLinked = !!data.inviteRelation,
            hasGift = buddies.TeamInvitedisSend(data.uid),
            left = buddies.TeamInvitedLeftTime();
        showPlayer(parts.who, data);
        showRoom(parts.invitation);
        ui.SetText(parts.friends_left_times, left);
        ui.ShowCtrl(parts.left_g, isLinked && !hasGift && left > 0 && data.u8Level < TEAMINVITE_GIFT_MAX_LEV);
        ui.ShowCtrl(parts.have_gave_out, isLinked && hasGift);
    }
}

/** The leader chooses whom he looks for. */
export class WndExpTeamGlobalInvite extends WndBase<ExpTeamRecruitingSkin> {
    static get Ins(): WndExpTeamGlobalInvite {
        return Ins(WndExpTeamGlobalInvite);
    }
    static wnd = { id: WND.experienceTeamRecruiting, skin: 'ExpTeamRecruitingSkin', need_black: true };

    protected override readonly followsVip = false;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        this.AddRbtEvt('Difference1', this.showRange);
        this.AddEvt('invitation', () => {
            const { search } = ExpTeamMgr.Ins;
            search.job = ui.GetSelectionVal(skin.job1);
            search.level = ui.GetSelectionVal(skin.Difference1);
            search.card = ui.GetSelectionVal(skin.card1);
            this.SimpleClose();
            if (UIMgr.Ins.IsWndOpn(WND.experienceTeamCandidates)) Observer.dispatchEvent(EVT_EXP_TEAM_SEARCH);
            else ui.openFor(WND.experienceTeamCandidates);
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin } = this,
            { search } = ExpTeamMgr.Ins;
        if (!skin) return;
        ExpTeamMgr.Ins.otherJobs().forEach((line, i) => ui.SetBtnText(partN(skin, 'job', i + 1), jobName(line)));
        ui.SetSelectionVal(skin.job1, search.job);
        ui.SetSelectionVal(skin.Difference1, search.level);
        ui.SetSelectionVal(skin.card1, search.card);
        this.showRange();
    }

    private showRange(): void {
        const level = ownAttr(ATTR.level),
            gap = ui.GetSelectionVal(this.curSkin?.Difference1);
        ui.SetText(this.curSkin?.low, Math.max(1, level - gap));
        ui.SetText(this.curSkin?.max, Math.min(level + gap, s_team.Ins.maxLev));
    }
}

/** Players whom the server recommends to the leader. */
export class WndExpTeamRecomSet extends WndBase<ExpTeamSuggestionsSkin> {
    static get Ins(): WndExpTeamRecomSet {
        return Ins(WndExpTeamRecomSet);
    }
    static wnd = { id: WND.experienceTeamCandidates, skin: 'ExpTeamSuggestionsSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], RecomTbl);
        this.AddEvt('tjsz', () => ui.openFor(WND.experienceTeamRecruiting));
        this.AddClickCTEvt('hyp', () => ExpTeamMgr.Ins.reqRandomInvite());
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_EXP_TEAM_SUGGESTIONS, EVT_EXP_TEAM_INVITE_ANSWERED, EVT_EXP_TEAM])
            this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_EXP_TEAM_SEARCH, () => ExpTeamMgr.Ins.reqRandomInvite());
        ExpTeamMgr.Ins.reqRandomInvite();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const members = ExpTeamMgr.Ins.getTeamMembers().map(it => it.uid),
            others = ExpTeamMgr.Ins.suggestions.filter(it => !members.includes(it.idUser));
        ui.SetListData(this.curSkin?.list, others);
        this.showNone(this.curSkin?.null, !others.length);
    }
}

class RecomTbl extends BaseItemRenderer<TjdyTbl, ExpTeamInviteInfo> {
    static skin = 'tjdy_tbl';

    override OnCreateTbl(): void {
        super.OnCreateTbl();
        this.AddEvtObj(this.parts.who.head, () => openPlayer(this.data.idUser, this.data.userName));
        this.AddEvt('invitation', () => {
            const { idUser, u32Lookface } = this.data,
                act = () => invite(this.parts.invitation, idUser);
            if (ExpTeamMgr.Ins.hasSameJob(u32Lookface))
                WndSweepConfirm.Ins.askOrAct(ui.text(TEXT.askInviteSameJob), CHOICE.inviteSameJob, act);
            else act();
        });
    }

    override OnDataChg(): void {
        const { parts, data } = this;
        showPlayer(parts.who, {
            uid: data.idUser,
            uName: data.userName,
            u32LookFace: data.u32Lookface,
            u8Level: data.u16Lev,
            u8VipLevel: 0,
            i64BattlePower: data.nBattlePower,
            bOnline: data.bOnline,
            stateDesc: ui.text(data.bOnline ? TEXT.inviteeOnline : TEXT.inviteeOffline),
        });
        showRoom(parts.invitation);
        ui.showInLayout(parts.month_card, data.bPrivilegeCard1);
        ui.showInLayout(parts.week_card, data.bPrivilegeCard4);
        ui.showInLayout(parts.relationship, data.u8FocusState > 0);
        if (data.u8FocusState) ui.SetStr(parts.relationship, TEXT.relationFollowed + data.u8FocusState - 1);
    }
}
