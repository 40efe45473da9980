import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    BattleMgr,
    EVT_CROSS_USER_DETAILS,
    EVT_FORMATION_SAVED,
    EVT_PK_FORMATION,
    EVT_RIVAL_FORMATIONS,
    EVT_SKIN_SKILLS,
    EVT_TROOP,
    GodMerMgr,
    MainCommon,
    ownAttr,
    ownName,
    partN,
    SkinSkillMgr,
    TROOP,
    TRUP_TYPE2FORM_TYPES,
    ui,
    VQComStr,
    VQTrupFormationMgr,
    WND,
    WndBase,
} from '#game';
import {
    buffsOfTeam,
    guardOf,
    KFBattleMgr,
    MAX_MSB_PK_TEAM_NUM,
    showOwnTeam,
    showTroopTeam,
    teamsOfGuard,
    TroopDraftMgr,
    VQMsbPkInfoMgr,
    type ServerWarTarget,
    type ShownFormation,
    type SingleTrupGloryFormation,
    type TroopDraft,
} from '#late';
import type { TroopPeekSkin } from '#types';

const SHEET = { own: 1, rival: 2 };
const STR_UNKNOWN = 10300108,
    STR_RULES = [10300109, 10300110] as const;
/** A formation of a troop shows its empty places covered. */
const COVERED = TRUP_TYPE2FORM_TYPES[TROOP.serverWar]![0];

/** A rival's team as it may be seen: one that he hides is covered. */
function seen(team: SingleTrupGloryFormation | undefined): ShownFormation | undefined {
    return (
        team && {
            ftype: team.isHide ? COVERED : 0,
            GetCardByPos: pos => (team.isHide ? 0 : team.GetCardByPos(pos)),
            getSkillByCtrlIdx: control => team.getSkillByCtrlIdx(control),
        }
    );
}

/** The teams of both sides before a fight of the wars between servers. */
export class WndMsbPkUnitsPeek extends WndBase<TroopPeekSkin> {
    static get Ins(): WndMsbPkUnitsPeek {
        return Ins(WndMsbPkUnitsPeek);
    }
    static wnd = { id: WND.multiTeamPeek, skin: 'TroopPeekSkin', zVal: WND.serverWarReady - 1, need_black: true };

    private curSheet = SHEET.rival;
    /** 0 for a guard. */
    private targetId = 0;
    /** The guard's number. */
    private guard = 0;
    private phase = -1;
    private fight: () => unknown = () => {};

    private get draft(): TroopDraft {
        return TroopDraftMgr.Ins.of(TROOP.serverWar);
    }

    /** Before a fight of the server war. @param target 0 for a guard @param index of the target's slot, from 0 */
    OpenFor(phase: number, target: number, index: number, sheet = SHEET.rival): void {
        this.guard = index + 1;
        this.phase = phase;
        this.open(target, sheet, () =>
            target ? BattleMgr.Ins.ReqSerWarBattle(target, index + 1, phase) : BattleMgr.Ins.ReqSerWarBattleROBIT(phase, index + 1),
        );
    }

    /** Before a fight of the weekly war. Places count from 0. */
    OpenForWeek(ownPlace: number, target: number, place: number, sheet = SHEET.rival): void {
        this.phase = -1;
        this.open(target, sheet, () => BattleMgr.Ins.ReqWeekSerWarBattle(ownPlace, target, place));
    }

    private open(target: number, sheet: number, fight: () => unknown): void {
        this.targetId = target;
        this.curSheet = sheet;
        this.fight = fight;
        UIMgr.Ins.OpenWindow(WND.multiTeamPeek);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('my_g', () => this.showSheet(SHEET.own));
        this.AddEvt('else_g', () => this.showSheet(SHEET.rival));
        this.AddEvt('bt1', () => ui.openFor(WND.multiTeamSetup, 1, TROOP.serverWar));
        this.AddClickCTEvt('bt2', () => this.fight());
        this.AddEvt('rule', () => ui.openFor(WND.rules, ...STR_RULES));
        const troops = VQTrupFormationMgr.Ins;
        for (const place of [0, 1])
            this.AddEvtObj(partN(this.curSkin, 'change', place), () => {
                this.draft.swap(place);
                troops.AskSetExtFormationOrder(TROOP.serverWar, this.draft.orderMap);
                this.OnUpdateUI();
            });
        for (let place = 1; place <= MAX_MSB_PK_TEAM_NUM; place++) {
            const panel = partN(this.curSkin, 'team', place);
            this.AddEvtObj(panel?.unshow_bt, () => {
                this.draft.hidden = this.draft.order[place - 1];
                troops.AskSetExtFormationHidden(TROOP.serverWar, this.draft.orderMap, this.draft.hiddenMap);
                this.OnUpdateUI();
            });
            this.AddEvtObj(panel?.bt_pos_skill, () => {
                const formType = this.draft.order[place - 1],
                    team = this.curSheet === SHEET.own ? this.draft.teamOf(formType) : seen(this.rivalTeams()[place - 1]);
                ui.openFor(WND.positionBuffs, 2, buffsOfTeam(team), formType);
            });
        }
    }

    override OnInit(): void {
        super.OnInit();
        this.draft.renewOrder();
        this.listen(Observer, EVT_TROOP, () => {
            this.draft.renewOrder();
            this.OnUpdateUI();
        });
        this.listen(Observer, EVT_FORMATION_SAVED, () => {
            this.draft.dropTeams();
            this.OnUpdateUI();
        });
        for (const event of [EVT_RIVAL_FORMATIONS, EVT_PK_FORMATION, EVT_CROSS_USER_DETAILS, EVT_SKIN_SKILLS])
            this.listen(Observer, event, this.OnUpdateUI);
        if (this.targetId) VQMsbPkInfoMgr.Ins.queryMsbPKShowInfo(this.targetId);
        VQMsbPkInfoMgr.Ins.AskMyExtFormation();
        if (!SkinSkillMgr.Ins.getTrupSkinSkillInfo(TROOP.serverWar)) SkinSkillMgr.Ins.reqTrupSkinSkillInfo(TROOP.serverWar);
    }

    private get rival(): ServerWarTarget | undefined {
        if (!this.targetId) return guardOf(this.guard);
        return KFBattleMgr.Ins.GetTargetInfos(this.phase, this.targetId) ?? KFBattleMgr.Ins.checkUserDetailInfo(this.targetId);
    }

    private rivalTeams(): (SingleTrupGloryFormation | undefined)[] {
        return this.targetId ? VQMsbPkInfoMgr.Ins.getRivalInfoByID(this.targetId) : teamsOfGuard(this.guard);
    }

    private showSheet(sheet: number): void {
        this.curSheet = sheet;
        this.OnUpdateUI();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, rival } = this,
            isOwn = this.curSheet === SHEET.own;
        if (!skin) return;
        ui.SetText(skin.my_name, ownName());
        MainCommon.showCommonRoleAvatar(skin.my, ownAttr(ATTR.look), GodMerMgr.Ins.GetJobSkillQua(), ownAttr(ATTR.id));
        ui.SetText(skin.else_name, rival?.szName || VQComStr.Ins.Get(STR_UNKNOWN));
        MainCommon.showCommonRoleAvatar(skin.else, rival?.u32LookFace, rival?.jobQuality, rival?.idRole);
        ui.SetImg(skin.my_choose, isOwn ? 'row_on_png' : 'row_png');
        ui.SetImg(skin.choose2, isOwn ? 'row_png' : 'row_on_png');
        for (const place of [0, 1]) ui.ShowCtrl(partN(skin, 'change', place), isOwn);
        const teams = isOwn ? [] : this.rivalTeams(),
            owner = { jobQuality: rival?.jobQuality ?? 0, lookFace: rival?.u32LookFace ?? 0, userId: this.targetId };
        for (let place = 1; place <= MAX_MSB_PK_TEAM_NUM; place++) {
            const panel = partN(skin, 'team', place),
                team = teams[place - 1];
            if (isOwn) showOwnTeam(panel, this.draft, place);
            else {
                showTroopTeam(panel, place, seen(team), team?.power ?? 0, owner, team?.isHide);
                ui.ShowCtrl(panel?.unshow_bt, false);
            }
        }
    }
}
