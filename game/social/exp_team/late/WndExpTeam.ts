import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    CHANNEL,
    DEPTH,
    EVT_BUDDY_CARD,
    EVT_BUDDY_ONLINE,
    EVT_ELITE_COPY_PROGRESS,
    EVT_EXP_TEAM,
    EVT_EXP_TEAM_CHAT_READ,
    EVT_EXP_TEAM_NOTICE,
    EVT_EXP_TEAM_ROLLS,
    EVT_EXP_TEAM_SKILLS,
    EVT_EXP_TEAM_TOP,
    EVT_USER_CARD,
    EXP_TEAM_DOT,
    EXP_TEAM_OFFLINE_TIME,
    EXP_TEAM_SEATS,
    ExpTeamToptenzMgr,
    FLAG,
    Flag,
    getTimeDay,
    goTimerSAuto,
    MainCommon,
    partN,
    jobTitle,
    SerTimeMgr,
    ui,
    VQAttrObserver,
    WND,
    WndBaseAutoClose,
} from '#game';
import { ExpTeamMgr, MsgBuddy, MsgVX3, openPlayer, type TeamMember, VQBuddyInfoMgr } from '#late';
import type { ExpTeamSeatSkin, ExpTeamSkin } from '#types';
import { TEXT } from '#texts';

/** The home of an experience team. */
export class WndExpTeam extends WndBaseAutoClose<ExpTeamSkin> {
    static get Ins(): WndExpTeam {
        return Ins(WndExpTeam);
    }
    static wnd = { id: WND.experienceTeam, skin: 'ExpTeamSkin', zVal: DEPTH.experienceTeam, need_black: true };

    override getAutoCloseConf() {
        return { interval: 1000, repeat: 0, auto_close: false };
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const team = ExpTeamMgr.Ins,
            opens = (id: number) => () => UIMgr.Ins.OpenWindow(id);
        this.AddEvt('welfare_hall', opens(WND.experienceTeamProfit));
        this.AddEvt('btn', opens(WND.experienceTeamSpeedUp));
        this.AddEvt('xdjl', opens(WND.experienceTeamHistory));
        this.AddEvt('rank_top_g', opens(WND.eliteTeamRank));
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.expTeamRulesTitle, TEXT.expTeamRules));
        this.AddEvt('xdlt', () => {
            Observer.dispatchEvent(EVT_EXP_TEAM_CHAT_READ);
            ui.openFor(WND.fullChat, CHANNEL.experienceTeam);
        });
        this.AddEvt('qfyq', () => this.recruit());
        this.AddEvt('Announce', () => {
            if (team.isLeader()) UIMgr.Ins.OpenWindow(WND.experienceTeamNotice);
            else ui.refuse(TEXT.onlyTeamLeaderMay);
        });
        this.AddEvt('btn_bx', () => team.openRoll());
        this.AddEvt('btn_jc', () => team.openSkill());
        for (let i = 0; i < EXP_TEAM_SEATS; i++) {
            const seat = this.seatAt(i),
                member = () => team.getTeamMembers()[i];
            this.AddEvtObj(seat?.juese, () => {
                const it = member();
                if (it && !it.is_self) openPlayer(it.uid, it.name);
            });
            this.AddEvtObj(seat?.bht_go, () => this.onGo(member()));
            this.AddEvtObj(seat?.bht_yq, opens(WND.experienceTeamInviteFriends));
        }
    }

    override OnInit(): void {
        super.OnInit();
        const skin = this.curSkin!,
            teams = ExpTeamToptenzMgr.Ins;
        teams.ask();
        this.listen(Observer, EVT_EXP_TEAM_TOP, this.showRank);
        for (const event of [EVT_EXP_TEAM, EVT_ELITE_COPY_PROGRESS]) this.listen(Observer, event, () => teams.ask());
        for (const event of [EVT_USER_CARD, EVT_BUDDY_CARD, EVT_BUDDY_ONLINE]) this.listen(Observer, event, this.showSeats);
        this.listen(VQAttrObserver, ATTR.level, this.showSeats);
        this.listen(Observer, EVT_EXP_TEAM, this.OnUpdateUI);
        for (const event of [EVT_EXP_TEAM_ROLLS, EVT_EXP_TEAM_SKILLS]) this.listen(Observer, event, this.showEntries);
        this.listen(Observer, EVT_EXP_TEAM_NOTICE, this.showNotice);
        const dots = [
            [skin.btn.flag, EXP_TEAM_DOT.speedUp],
            [skin.xdlt.flag, EXP_TEAM_DOT.chat],
            [skin.btn_bx.flag, EXP_TEAM_DOT.roll],
            [skin.btn_jc.flag, EXP_TEAM_DOT.limitSkill],
        ] as const;
        for (const [dot, key] of dots) this.bindDot(dot, FLAG.expTeam, () => Flag.Get(FLAG.expTeam, key));
        for (const { uid } of ExpTeamMgr.Ins.getTeammates()) {
            MsgBuddy.QueryUserInfoReq(uid).send();
            MsgBuddy.QueryUserOnlineStatusReqq(uid).send();
        }
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin } = this,
            team = ExpTeamMgr.Ins;
        if (!skin) return;
        ui.showInLayout(skin.g_qfyq, team.isLeader());
        ui.toggleAbleShow(skin.qfyq, !team.isFull(), TEXT.fullTeamNeedsNoRecruits);
        ui.ShowCtrl(skin.welfare_hall.lock, !team.hasExtraProfit());
        ui.ShowCtrl(skin.recomTeamPlayer, team.isLeader() && !team.isFull());
        this.showSeats();
        this.showNotice();
        this.showEntries();
        this.showRank();
    }

    override onCloseTimer(): void {
        const { curSkin: skin } = this,
            team = ExpTeamMgr.Ins;
        if (team.canShowRollEntry()) ui.SetText(skin?.time1, goTimerSAuto(team.getLeftTime4Roll()));
        if (team.canShowLimitSkillEntry()) ui.SetText(skin?.time0, goTimerSAuto(team.getLeftTime4LimitSkillReq()));
    }

    private showEntries(): void {
        ui.showInLayout(this.curSkin?.btn_bx.parent, ExpTeamMgr.Ins.canShowRollEntry());
        ui.showInLayout(this.curSkin?.btn_jc.parent, ExpTeamMgr.Ins.canShowLimitSkillEntry());
        this.onCloseTimer();
    }

    private showNotice(): void {
        ui.SetText(this.curSkin?.title2, ExpTeamMgr.Ins.announce || ui.text(TEXT.welcomeToTeam));
    }

    private showRank(): void {
        MainCommon.SetEilteRankTop(this.curSkin?.rank_top_g);
    }

    private recruit(): void {
        if (ExpTeamMgr.Ins.canGlobalInvite(true)) ui.openFor(WND.experienceTeamRecruiting);
    }

    // The seats

    private seatAt(i: number): ExpTeamSeatSkin | undefined {
        return partN(this.curSkin, 'user', i + 1);
    }

    private showSeats(): void {
        const members = ExpTeamMgr.Ins.getTeamMembers();
        for (let i = 0; i < EXP_TEAM_SEATS; i++) this.showSeat(this.seatAt(i), members[i]);
    }

    private showSeat(seat: ExpTeamSeatSkin | undefined, member: TeamMember | undefined): void {
        if (!seat) return;
        const isFree = !member && ExpTeamMgr.Ins.isLeader(),
            action = this.actionOf(member);
        ui.showInLayout(seat.captain, !!member?.is_leader);
        ui.ShowCtrl(seat.g_information, !!member);
        ui.ShowCtrl(seat.juese, !!member);
        ui.ShowCtrl(seat.bht_yq, isFree);
        ui.ShowCtrl(seat.bht_go, !!action);
        if (action) ui.SetBtnText(seat.bht_go, ui.text(action));
        if (!member) return;
        ui.SetText(seat.uname, member.name);
        ui.SetStr(seat.lev, TEXT.playerLevel, member.lev);
        ui.SetText(seat.zy, jobTitle(member.look_face, member.job_quality));
        ui.SetText(seat.zt, stateOf(member));
        if (member.is_self) MainCommon.updRolePartBase(seat.heroModel, false, false);
        else MainCommon.UpdModeByUserInfo(seat.heroModel, VQBuddyInfoMgr.Ins.GetUserInfo(member.uid), 0, false, false, false);
    }

    /** Text of what the player can do with a seat; 0 for nothing. */
    private actionOf(member: TeamMember | undefined): number {
        const isLeader = ExpTeamMgr.Ins.isLeader();
        if (!member) return isLeader ? TEXT.recruitTeamMate : 0;
        if (member.is_self) return TEXT.leaveExpTeam;
        if (!isLongAway(member)) return 0;
        if (isLeader) return TEXT.removeTeamMate;
        return member.is_leader ? TEXT.takeOverTeam : 0;
    }

    private onGo(member: TeamMember | undefined): void {
        const acts: Record<number, (() => void) | undefined> = {
            [TEXT.recruitTeamMate]: () => this.recruit(),
            [TEXT.leaveExpTeam]: () => ExpTeamMgr.Ins.reqLeaveTeam(),
            [TEXT.removeTeamMate]: () => ExpTeamMgr.Ins.removeTeam(member!),
            [TEXT.takeOverTeam]: () => MsgVX3.RobLeaderReq().send(),
        };
        acts[this.actionOf(member)]?.();
    }
}

const lastSeen = ({ uid }: TeamMember) => VQBuddyInfoMgr.Ins.GetUserInfo(uid)?.nLastOnlineTime;

function isLongAway(member: TeamMember): boolean {
    const seen = lastSeen(member);
    return !member.is_online && seen !== undefined && SerTimeMgr.Ins.NowRelSec - seen > EXP_TEAM_OFFLINE_TIME;
}

function stateOf(member: TeamMember): string {
    if (member.is_online) return ui.text(TEXT.teamMateOnline);
    const days = getTimeDay(lastSeen(member) ?? SerTimeMgr.Ins.NowRelSec);
    return days > 0 ? ui.text(TEXT.teamMateAwayDays, days) : ui.text(TEXT.awayLessThanDay);
}
