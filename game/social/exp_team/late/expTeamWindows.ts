import { Event } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    BaseItemRenderer,
    BattleMgr,
    battleScreenWindow,
    DEPTH,
    EVT_BATTLE_ENDED,
    EVT_BATTLE_SHOWN,
    EVT_EXP_TEAM,
    EVT_EXP_TEAM_HISTORY,
    EVT_EXP_TEAM_NOTICE,
    EVT_EXP_TEAM_SKILLS,
    EXP_TEAM_ANNOUNCE_MAX,
    EXP_TEAM_CFG,
    GetStrLen,
    MainCommon,
    s_skill,
    TEAM_SKILL,
    timeLeftText,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
    WndBaseAutoClose,
} from '#game';
import { ExpTeamMgr, MsgVX3, s_exp_team_skill, type TeamMember } from '#late';
import type {
    ExpTeamBattleSkillSkin,
    ExpTeamHistorySkin,
    ExpTeamLimitSkillSkin,
    ExpTeamNoticeSkin,
    ExpTeamProfitSkin,
    ExpTeamSkillTipSkin,
    XdjlTbl,
} from '#types';
import { TEXT } from '#texts';

/** How often each member has sped the team up, and fought copies with it. */
export class WndExpTeamHistory extends WndBase<ExpTeamHistorySkin> {
    static get Ins(): WndExpTeamHistory {
        return Ins(WndExpTeamHistory);
    }
    static wnd = { id: WND.experienceTeamHistory, skin: 'ExpTeamHistorySkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list1, [], ExpTeamHistorySpdUpTbl);
        ui.InitList(this.curSkin?.list2, [], ExpTeamHistoryCopyTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_EXP_TEAM_HISTORY, this.OnUpdateUI);
        MsgVX3.AskTeamMemberCoopAndSpeedupInfoReq().send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const members = ExpTeamMgr.Ins.getTeamMembers();
        ui.SetListData(this.curSkin?.list1, members);
        ui.SetListData(this.curSkin?.list2, [...members]);
    }
}

const historyOf = ({ uid }: TeamMember) => ExpTeamMgr.Ins.history.find(it => it.userId === uid);

class ExpTeamHistorySpdUpTbl extends BaseItemRenderer<XdjlTbl, TeamMember> {
    static skin = 'xdjl_tbl';

    override OnDataChg(): void {
        ui.SetText(this.parts.uname, this.data.name);
        ui.SetStr(this.parts.name1, TEXT.teamMateSpeedUps, historyOf(this.data)?.spdUpCnt ?? 0);
    }
}

class ExpTeamHistoryCopyTbl extends BaseItemRenderer<XdjlTbl, TeamMember> {
    static skin = 'xdjl_tbl';

    override OnDataChg(): void {
        ui.SetText(this.parts.uname, this.data.name);
        ui.SetStr(this.parts.name1, TEXT.teamMateCopies, historyOf(this.data)?.copyCnt ?? 0);
    }
}

/** The leader writes the team's notice. */
export class WndExpTeamNotice extends WndBase<ExpTeamNoticeSkin> {
    static get Ins(): WndExpTeamNotice {
        return Ins(WndExpTeamNotice);
    }
    static wnd = { id: WND.experienceTeamNotice, skin: 'ExpTeamNoticeSkin', need_black: true };

    protected override readonly followsVip = false;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('Announce', this.showLength, this, Event.CHANGE);
        this.AddEvt('wcxg', this.publish);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_EXP_TEAM_NOTICE, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetText(this.curSkin?.Announce, ExpTeamMgr.Ins.announce || ui.text(TEXT.welcomeToTeam));
        this.showLength();
    }

    private showLength(): void {
        const length = GetStrLen(ui.GetText(this.curSkin?.Announce));
        ui.SetStr(this.curSkin?.zsxz, TEXT.teamNoticeLength, length, EXP_TEAM_ANNOUNCE_MAX);
    }

    private publish(): void {
        const notice = ui.GetText(this.curSkin?.Announce),
            isUnchanged = notice === ui.text(TEXT.welcomeToTeam) || (notice && notice === ExpTeamMgr.Ins.announce);
        if (GetStrLen(notice) > EXP_TEAM_ANNOUNCE_MAX) return void ui.refuse(TEXT.inputTooLong, Math.floor(EXP_TEAM_ANNOUNCE_MAX / 2));
        if (isUnchanged) return void ui.refuse(TEXT.teamNoticeUnchanged);
        MsgVX3.SetExpTeamAnnounceReq(notice).sendReliably();
        this.SimpleClose();
    }
}

/** What the team adds to the members' gains. */
export class WndExpTeamProfit extends WndBase<ExpTeamProfitSkin> {
    static get Ins(): WndExpTeamProfit {
        return Ins(WndExpTeamProfit);
    }
    static wnd = { id: WND.experienceTeamProfit, skin: 'ExpTeamProfitSkin', need_black: true };

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_EXP_TEAM, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin } = this,
            team = ExpTeamMgr.Ins,
            percent = (addition: number) => `+${addition / 100}%`;
        if (!skin) return;
        ui.SetText(skin.now, percent(team.getAddition()));
        ui.SetText(skin.full, percent(EXP_TEAM_CFG.addition_full));
        ui.ShowCtrl(skin.lock, !team.hasExtraProfit());
        ui.ShowCtrl(skin.active, team.hasExtraProfit());
    }
}

/** The skill that a full team may claim twice a day. */
export class WndExpTeamLimitSkill extends WndBaseAutoClose<ExpTeamLimitSkillSkin> {
    static get Ins(): WndExpTeamLimitSkill {
        return Ins(WndExpTeamLimitSkill);
    }
    static wnd = { id: WND.experienceTeamLimitSkill, skin: 'ExpTeamLimitSkillSkin', need_black: true };

    override getAutoCloseConf() {
        return { interval: 1000, repeat: 0, auto_close: false };
    }

    private get skill(): number {
        return ExpTeamMgr.Ins.exp_team_info.limit_skill;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('get', () => ExpTeamMgr.Ins.reqGetLimitStatus());
        this.AddEvt('no_get', () => ExpTeamMgr.Ins.reqGetLimitStatus());
        this.AddEvt('skill1', () => ExpTeamMgr.Ins.openSkillTip(TEAM_SKILL.limit, this.skill, false));
        this.AddEvt('rule', () => ui.openFor(WND.rules, '', TEXT.teamSkillRules));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
        for (const event of [EVT_EXP_TEAM_SKILLS, EVT_EXP_TEAM]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin } = this,
            team = ExpTeamMgr.Ins,
            isOpen = team.isLimitSkillOpen(),
            isGot = !!team.getSkillInfo(TEAM_SKILL.limit)?.isGot;
        if (!skin) return;
        ui.ShowCtrl(skin.get, isOpen);
        ui.ShowCtrl(skin.no_get, !isOpen);
        ui.SetBtnText(skin.get, ui.text(isGot ? TEXT.teamSkillClaimed : TEXT.claimTeamSkill));
        ui.SetEnable(skin.get, !isGot);
        ui.toggleAbleShow(skin.no_get, false);
        MainCommon.SetExpTeamSkillIcon(skin.skill1, this.skill);
        ui.SetText(skin.buff, s_skill.Ins.Query(this.skill)?.name ?? '');
        ui.SetTextFlow(skin.buff_2, s_skill.Ins.Query(this.skill)?.desc ?? '');
        this.onCloseTimer();
    }

    override onCloseTimer(): void {
        const left = ExpTeamMgr.Ins.getLeftTime4LimitSkillReq();
        ui.SetText(this.curSkin?.time_remain, timeLeftText(left));
        ui.fillBar(this.curSkin?.time0, left, ExpTeamMgr.Ins.getTotalTime4LimitSkillReq());
    }
}

/** What a skill of the team does, and where. */
export class WndExpTeamSkillTip extends WndBase<ExpTeamSkillTipSkin> {
    static get Ins(): WndExpTeamSkillTip {
        return Ins(WndExpTeamSkillTip);
    }
    static wnd = { id: WND.experienceTeamSkillTip, skin: 'ExpTeamSkillTipSkin', zVal: DEPTH.tip, need_black: true };

    private kind: number = TEAM_SKILL.speedUp;
    private skill = 0;
    private showOwn = false;

    /** @param kind one of `TEAM_SKILL` @param showOwn with the battles for which the player still has it */
    openFor(kind: number, skill: number, showOwn = false): void {
        this.kind = kind;
        this.skill = skill;
        this.showOwn = showOwn;
        UIMgr.Ins.OpenWindow(WND.experienceTeamSkillTip);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin } = this,
            row = s_skill.Ins.Query(this.skill);
        if (!skin) return;
        ui.showInLayout(skin.else, this.showOwn);
        ui.SetText(skin.else_1, ExpTeamMgr.Ins.getLeftSkillCount(this.kind, this.skill));
        const places = s_exp_team_skill.Ins.getItemsBySkill(this.skill).map(it => it.getActMapName());
        ui.SetText(skin.scene_1, places.join('、'));
        ui.SetTextFlow(skin.skill, row?.name ?? '');
        ui.SetTextFlow(skin.buff_2, row?.desc ?? '');
        MainCommon.SetExpTeamSkillIcon(skin.buff_1, this.skill);
    }
}

/** The team's skill that helps in the battle on the screen. */
export class WndBattleExpTeamSkill extends WndBase<ExpTeamBattleSkillSkin> {
    static get Ins(): WndBattleExpTeamSkill {
        return Ins(WndBattleExpTeamSkill);
    }
    static wnd = { id: WND.experienceTeamBattleSkill, skin: 'ExpTeamBattleSkillSkin', ...battleScreenWindow };

    /** Listeners that were added at an earlier login aren't added again. */
    static atLogin(): void {
        Observer.addEventListener(EVT_BATTLE_SHOWN, openInBattle);
        Observer.addEventListener(EVT_BATTLE_ENDED, closeAfterBattle);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('buff_1', () => {
            const it = skillInBattle();
            if (it) ExpTeamMgr.Ins.openSkillTip(it.type, it.skillID, false);
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const it = skillInBattle();
        ui.ShowCtrl(this.curSkin?.buff_1, !!it);
        if (it) MainCommon.SetExpTeamSkillIcon(this.curSkin?.buff_1, it.skillID);
    }
}

function openInBattle(): void {
    if (skillInBattle()) UIMgr.Ins.OpenWindow(WND.experienceTeamBattleSkill);
}

function closeAfterBattle(): void {
    UIMgr.Ins.CloseWindow(WND.experienceTeamBattleSkill);
}

function skillInBattle(): { type: number; skillID: number } | undefined {
    const battle = BattleMgr.Ins;
    return battle.InUIBtlStatus() && battle.EType ? ExpTeamMgr.Ins.getSkillByActType4Battle(battle.EType) : undefined;
}
