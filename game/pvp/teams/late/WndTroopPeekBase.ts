import { Observer } from '#core';
import {
    ATTR,
    EVT_CROSS_USER_DETAILS,
    EVT_RIVAL_FORMATIONS,
    GodMerMgr,
    MainCommon,
    ownAttr,
    ownName,
    partN,
    SkinSkillMgr,
    TROOP,
    TRUP_TYPE2FORM_TYPES,
    ui,
    VQTrupFormationMgr,
    WND,
} from '#game';
import {
    MAX_MSB_PK_TEAM_NUM,
    showOwnTeam,
    showTroopTeam,
    TROOP_OVERVIEW,
    WndTroopBase,
    type ShownFormation,
    type SingleTrupGloryFormation,
} from '#late';
import type { TroopPeekSkin } from '#types';
import { TEXT } from '#texts';

export const PEEK_SHEET = { own: 1, rival: 2 };
const STR_RULES = [TEXT.threeTeamFightRulesTitle, TEXT.threeTeamFightRules] as const;
/** A formation of a troop shows its empty places covered. */
const COVERED = TRUP_TYPE2FORM_TYPES[TROOP.serverWar]![0];

/** A rival's team as it may be seen: one that he hides is covered. */
function seen(team: SingleTrupGloryFormation | undefined, ownerName?: string): ShownFormation | undefined {
    return (
        team && {
            ftype: team.isHide ? COVERED : 0,
            ownerName,
            GetCardByPos: pos => (team.isHide ? 0 : team.GetCardByPos(pos)),
            getSkillByCtrlIdx: control => team.getSkillByCtrlIdx(control),
        }
    );
}

/** The player's rival, as far as he is known. */
interface Rival {
    szName: string;
    u32LookFace: number;
    jobQuality: number;
    /** 0 for one that the game makes up. */
    idRole?: number;
}

/** The teams of both sides before a fight of three. A subclass says with which troop, against whom, and how it begins. */
export abstract class WndTroopPeekBase extends WndTroopBase<TroopPeekSkin> {
    protected curSheet: number = PEEK_SHEET.rival;
    /** No fight can be begun from here. */
    protected isPreview = false;

    protected abstract get rival(): Rival | undefined;
    protected abstract rivalTeams(): (SingleTrupGloryFormation | undefined)[];
    /** Asks for the rival's teams anew. */
    protected abstract askForRival(): void;
    protected abstract fight(): unknown;

    protected override shownTeam(place: number): ShownFormation | null | undefined {
        return this.curSheet === PEEK_SHEET.own ? super.shownTeam(place) : seen(this.rivalTeams()[place - 1]);
    }

    protected override saveOrder(): void {
        VQTrupFormationMgr.Ins.AskSetExtFormationOrder(this.troop, this.draft.orderMap);
        this.draft.onOrderSent();
    }

    protected override saveHidden(): void {
        VQTrupFormationMgr.Ins.AskSetExtFormationHidden(this.troop, this.draft.orderMap, this.draft.hiddenMap);
        this.draft.onOrderSent();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('my_g', () => this.showSheet(PEEK_SHEET.own));
        this.AddEvt('else_g', () => this.showSheet(PEEK_SHEET.rival));
        this.AddEvt('bt1', () => ui.openFor(WND.multiTeamSetup, TROOP_OVERVIEW, this.troop));
        this.AddClickCTEvt('bt2', () => this.fight());
        this.AddEvt('rule', () => ui.openFor(WND.rules, ...STR_RULES));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_RIVAL_FORMATIONS, EVT_CROSS_USER_DETAILS]) this.listen(Observer, event, this.OnUpdateUI);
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
        ui.SetText(skin.else_name, rival?.szName || ui.text(TEXT.guardOpponent));
        MainCommon.showCommonRoleAvatar(skin.else, rival?.u32LookFace, rival?.jobQuality, rival?.idRole);
        ui.showInLayout(skin.bt2, !this.isPreview);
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
                showTroopTeam(panel, place, seen(team, rival?.szName), team?.power ?? 0, owner, team?.isHide);
                ui.ShowCtrl(panel?.unshow_bt, false);
            }
        }
    }
}
