import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    EVT_FORMATION_SAVED,
    EVT_PK_FORMATION,
    EVT_SKIN_SKILLS,
    EVT_TROOP,
    GodMerMgr,
    NumToChNum,
    ownAttr,
    partN,
    SkinSkillMgr,
    TROOP,
    TRUP_FORM_CFGS,
    ui,
    VQComStr,
    WND,
    WndBase,
} from '#game';
import { buffsOfTeam, MAX_MSB_PK_TEAM_NUM, showTroopTeam, TroopDraftMgr, type TeamOwner, type TroopDraft } from '#late';
import type { TroopOverviewSkin, TroopTeamSkin } from '#types';

export const ownTeamOwner = (): TeamOwner => ({
    jobQuality: GodMerMgr.Ins.GetJobSkillQua(),
    lookFace: ownAttr(ATTR.look),
    userId: ownAttr(ATTR.id),
});

/** One of the player's teams as it is edited. @param place from 1 */
export function showOwnTeam(panel: TroopTeamSkin | null | undefined, draft: TroopDraft, place: number): void {
    const formType = draft.order[place - 1],
        [, word] = TRUP_FORM_CFGS[draft.troop]!;
    showTroopTeam(
        panel,
        place,
        draft.teamOf(formType),
        draft.powerOf(formType),
        ownTeamOwner(),
        false,
        VQComStr.Ins.Get(word) + NumToChNum(place),
    );
    // Whoever fights the trial alone has nobody to hide from.
    ui.ShowCtrl(panel?.unshow_bt, draft.troop !== TROOP.godTrial);
    ui.SetSelected(panel?.unshow_bt, formType === draft.hidden);
}

/** The teams of a troop side by side: in which order they fight, and which one rivals don't see. The host saves. */
export class WndMsbPkUnitsAdjOverview extends WndBase<TroopOverviewSkin> {
    static get Ins(): WndMsbPkUnitsAdjOverview {
        return Ins(WndMsbPkUnitsAdjOverview);
    }
    static wnd = { id: WND.multiTeamOverview, skin: 'TroopOverviewSkin' };

    private trupType: number = TROOP.serverWar;
    private showNum = MAX_MSB_PK_TEAM_NUM;

    private get draft(): TroopDraft {
        return TroopDraftMgr.Ins.of(this.trupType);
    }

    openFor(troop: number = TROOP.serverWar, teams = MAX_MSB_PK_TEAM_NUM): void {
        this.trupType = troop;
        this.showNum = teams;
        UIMgr.Ins.OpenWindow(WND.multiTeamOverview);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const place of [0, 1])
            this.AddEvtObj(partN(this.curSkin, 'change', place), () => {
                this.draft.swap(place);
                this.OnUpdateUI();
            });
        for (let place = 1; place <= MAX_MSB_PK_TEAM_NUM; place++) {
            const team = partN(this.curSkin, 'team', place);
            this.AddEvtObj(team?.unshow_bt, () => {
                this.draft.hidden = this.draft.order[place - 1];
                this.OnUpdateUI();
            });
            this.AddEvtObj(team?.bt_pos_skill, () => {
                const formType = this.draft.order[place - 1];
                ui.openFor(WND.positionBuffs, 2, buffsOfTeam(this.draft.teamOf(formType)), formType);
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
        for (const event of [EVT_PK_FORMATION, EVT_SKIN_SKILLS]) this.listen(Observer, event, this.OnUpdateUI);
        SkinSkillMgr.Ins.reqTrupSkinSkillInfo(this.trupType);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        for (let place = 1; place <= MAX_MSB_PK_TEAM_NUM; place++) {
            const isOffered = place <= this.showNum;
            ui.ShowCtrl(partN(skin, 'team', place), isOffered, true);
            if (isOffered) showOwnTeam(partN(skin, 'team', place), this.draft, place);
            if (place > 1) ui.ShowCtrl(partN(skin, 'change', place - 2), isOffered, true);
        }
    }
}
