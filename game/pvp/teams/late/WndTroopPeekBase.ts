import { Observer } from '#core';
import {
    ATTR,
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
    MAX_MSB_PK_TEAM_NUM,
    showOwnTeam,
    showTroopTeam,
    TroopDraftMgr,
    type ShownFormation,
    type SingleTrupGloryFormation,
    type TroopDraft,
} from '#late';
import type { TroopPeekSkin } from '#types';

export const PEEK_SHEET = { own: 1, rival: 2 };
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

/** Whom the player meets, as far as he is known. */
interface Rival {
    szName: string;
    u32LookFace: number;
    jobQuality: number;
    /** 0 for one that the game makes up. */
    idRole?: number;
}

/** The teams of both sides before a fight of three. A subclass says with which troop, against whom, and how it begins. */
export abstract class WndTroopPeekBase extends WndBase<TroopPeekSkin> {
    protected abstract readonly troop: number;
    protected curSheet: number = PEEK_SHEET.rival;
    /** Nothing can be begun from here. */
    protected isPreview = false;

    protected abstract get rival(): Rival | undefined;
    protected abstract rivalTeams(): (SingleTrupGloryFormation | undefined)[];
    /** Asks for the rival's teams anew. */
    protected abstract askForRival(): void;
    protected abstract fight(): unknown;

    private get draft(): TroopDraft {
        return TroopDraftMgr.Ins.of(this.troop);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('my_g', () => this.showSheet(PEEK_SHEET.own));
        this.AddEvt('else_g', () => this.showSheet(PEEK_SHEET.rival));
        this.AddEvt('bt1', () => ui.openFor(WND.multiTeamSetup, 1, this.troop));
        this.AddClickCTEvt('bt2', () => this.fight());
        this.AddEvt('rule', () => ui.openFor(WND.rules, ...STR_RULES));
        const troops = VQTrupFormationMgr.Ins;
        for (const place of [0, 1])
            this.AddEvtObj(partN(this.curSkin, 'change', place), () => {
                this.draft.swap(place);
                troops.AskSetExtFormationOrder(this.troop, this.draft.orderMap);
                this.OnUpdateUI();
            });
        for (let place = 1; place <= MAX_MSB_PK_TEAM_NUM; place++) {
            const panel = partN(this.curSkin, 'team', place);
            this.AddEvtObj(panel?.unshow_bt, () => {
                this.draft.hidden = this.draft.order[place - 1];
                troops.AskSetExtFormationHidden(this.troop, this.draft.orderMap, this.draft.hiddenMap);
                this.OnUpdateUI();
            });
            this.AddEvtObj(panel?.bt_pos_skill, () => {
                const formType = this.draft.order[place - 1],
                    team = this.curSheet === PEEK_SHEET.own ? this.draft.teamOf(formType) : seen(this.rivalTeams()[place - 1]);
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
        this.askForRival();
        VQTrupFormationMgr.Ins.ReqGmPvpFormation(this.troop);
        if (!SkinSkillMgr.Ins.getTrupSkinSkillInfo(this.troop)) SkinSkillMgr.Ins.reqTrupSkinSkillInfo(this.troop);
    }

    private showSheet(sheet: number): void {
        this.curSheet = sheet;
        this.OnUpdateUI();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, rival } = this,
            isOwn = this.curSheet === PEEK_SHEET.own;
        if (!skin) return;
        ui.SetText(skin.my_name, ownName());
        MainCommon.showCommonRoleAvatar(skin.my, ownAttr(ATTR.look), GodMerMgr.Ins.GetJobSkillQua(), ownAttr(ATTR.id));
        ui.SetText(skin.else_name, rival?.szName || VQComStr.Ins.Get(STR_UNKNOWN));
        MainCommon.showCommonRoleAvatar(skin.else, rival?.u32LookFace, rival?.jobQuality, rival?.idRole);
        ui.ShowCtrl(skin.bt2, !this.isPreview, true);
        ui.SetImg(skin.my_choose, isOwn ? 'row_on_png' : 'row_png');
        ui.SetImg(skin.choose2, isOwn ? 'row_png' : 'row_on_png');
        for (const place of [0, 1]) ui.ShowCtrl(partN(skin, 'change', place), isOwn);
        const teams = isOwn ? [] : this.rivalTeams(),
            owner = { jobQuality: rival?.jobQuality ?? 0, lookFace: rival?.u32LookFace ?? 0, userId: rival?.idRole ?? 0 };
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
