import type { Event } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    DEPTH,
    EVT_TROOP,
    EVT_TROOP_HIDING_REFUSED,
    EVT_TROOP_HIDING_SAVED,
    EVT_TROOP_ORDER_REFUSED,
    EVT_TROOP_ORDER_SAVED,
    NumToChNum,
    partN,
    ReconnetMgr,
    TROOP,
    TRUP_FORM_CFGS,
    ui,
    VQTrupFormationMgr,
    WND,
    WndBase,
} from '#game';
import { formationDot, MAX_MSB_PK_TEAM_NUM, TroopDraftMgr, WndMsbPkUnitsAdj, type TroopDraft } from '#late';
import type { TroopSetupSkin } from '#types';
import { TEXT } from '#texts';

/** The sheet with all teams of a troop; those of the single teams follow. */
export const TROOP_OVERVIEW = 1;

/** Arranges the three teams of a troop: an overview of all, and an editor for each. */
export class WndMsbPkUnitsAdjBase extends WndBase<TroopSetupSkin> {
    static get Ins(): WndMsbPkUnitsAdjBase {
        return Ins(WndMsbPkUnitsAdjBase);
    }
    static wnd = { id: WND.multiTeamSetup, skin: 'TroopSetupSkin', zVal: DEPTH.formation, need_black: true };

    /** 1 for the overview, then the teams. */
    private curSheet = TROOP_OVERVIEW;
    private trupType: number = TROOP.serverWar;
    private showNum = MAX_MSB_PK_TEAM_NUM;
    /** The steps that are left of a save. */
    private steps: (() => boolean)[] = [];
    /** How many openings still wait for their formations, which may lack what was saved just before. */
    private loading = 0;

    private get draft(): TroopDraft {
        return TroopDraftMgr.Ins.of(this.trupType);
    }

    /** @param teams how many of them the player has */
    OpenFor(sheet = TROOP_OVERVIEW, troop: number = TROOP.serverWar, teams = MAX_MSB_PK_TEAM_NUM): void {
        this.curSheet = sheet;
        this.trupType = troop;
        this.showNum = teams;
        UIMgr.Ins.OpenWindow(WND.multiTeamSetup);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('bt1', () => this.onTab(ui.GetSelectionVal(this.curSkin?.bt1)));
        this.AddClickCTEvt('bt_btl', this.save);
    }

    override OnInit(): void {
        super.OnInit();
        WndMsbPkUnitsAdj.Ins.beginWithGods();
        for (const event of [EVT_TROOP_ORDER_SAVED, EVT_TROOP_HIDING_SAVED]) this.listen(Observer, event, this.nextStep);
        for (const event of [EVT_TROOP_ORDER_REFUSED, EVT_TROOP_HIDING_REFUSED]) this.listen(Observer, event, () => (this.steps = []));
        this.listen(Observer, EVT_TROOP, this.onRecord);
        for (let n = 1; n <= MAX_MSB_PK_TEAM_NUM; n++)
            this.bindDot(
                partN(this.curSkin, 'bt', n + 1)?.flag,
                formationDot()[0],
                () => n <= this.showNum && formationDot(this.draft.order[n - 1])[1](),
            );
        VQTrupFormationMgr.Ins.ReqGmPvpFormation(this.trupType);
        this.loading++;
        ReconnetMgr.Ins.whenAnswered(() => this.loading--);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            [title, word] = TRUP_FORM_CFGS[this.trupType]!;
        if (!skin) return;
        skin.frame.title = ui.text(title);
        for (let n = 1; n <= MAX_MSB_PK_TEAM_NUM; n++) {
            const tab = partN(skin, 'bt', n + 1);
            ui.SetBtnText(tab, ui.text(word) + NumToChNum(n));
            ui.showInLayout(tab, n <= this.showNum);
        }
        ui.SetSelectionVal(skin.bt1, this.curSheet);
        this.openSheet();
    }

    private onTab(sheet: number): void {
        if (sheet === this.curSheet) return;
        this.curSheet = sheet;
        this.openSheet();
    }

    private openSheet(): void {
        this.closeAllSubWnds();
        if (this.curSheet === TROOP_OVERVIEW) return ui.openFor(WND.multiTeamOverview, this.trupType, this.showNum);
        ui.openFor(WND.multiTeamEditor, this.trupType, this.tabTeam);
    }

    /** The formation type that a team's tab leads to. */
    private get tabTeam(): number {
        return this.draft.order[this.curSheet - TROOP_OVERVIEW - 1];
    }

    /** The overview shows a new order by itself, but a team's tab may lead to another team now. */
    private onRecord(): void {
        this.draft.renewOrder();
        if (this.curSheet !== TROOP_OVERVIEW && this.tabTeam !== WndMsbPkUnitsAdj.Ins.formType) this.openSheet();
    }

    /** Sends order, hidden team and cards as they stand now, each after the success of the one before. */
    private save(): void {
        const { trupType, draft } = this,
            { orderMap, hiddenMap, formations } = draft,
            troops = VQTrupFormationMgr.Ins;
        if (!formations || this.loading) return void ui.refuse(TEXT.formationsLoading);
        if (draft.isOverfull) return void ui.refuse(TEXT.petTakesGodPlace);
        this.steps = [
            () => troops.AskSetExtFormationOrder(trupType, orderMap),
            () => troops.AskSetExtFormationHidden(trupType, orderMap, hiddenMap),
            () => {
                troops.saveFormations(trupType, formations);
                return true;
            },
        ];
        draft.isSaving = () => !!this.steps.length;
        draft.onSent();
        this.nextStep();
    }

    /** A step without changes sends nothing, and so has no answer to wait for. */
    private nextStep(_e?: Event): void {
        while (this.steps.length && !this.steps.shift()!());
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.closeAllSubWnds();
        TroopDraftMgr.Ins.clear();
        // The window below shows the same teams.
        Observer.dispatchEvent(EVT_TROOP);
    }

    /** The save goes on even if the player closes the window before it is through. */
    override OnClosed(): void {
        super.OnClosed();
        for (const step of this.steps.splice(0)) step();
    }
}
