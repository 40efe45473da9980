import { Ins, UIMgr } from '#core';
import { ATTR, GodMerMgr, NumToChNum, ownAttr, partN, SkinSkillMgr, TROOP, TRUP_FORM_CFGS, ui, WND } from '#game';
import { MAX_MSB_PK_TEAM_NUM, showTroopTeam, WndTroopBase, type TeamOwner, type TroopDraft } from '#late';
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
    showTroopTeam(panel, place, draft.teamOf(formType), draft.powerOf(formType), ownTeamOwner(), false, ui.text(word) + NumToChNum(place));
    // The player fights the god trial alone, and has nobody to hide a team from.
    ui.ShowCtrl(panel?.unshow_bt, draft.troop !== TROOP.godTrial);
    ui.SetSelected(panel?.unshow_bt, formType === draft.hidden);
}

/** The teams of a troop side by side: in which order they fight, and which one rivals don't see. The host saves. */
export class WndMsbPkUnitsAdjOverview extends WndTroopBase<TroopOverviewSkin> {
    static get Ins(): WndMsbPkUnitsAdjOverview {
        return Ins(WndMsbPkUnitsAdjOverview);
    }
    static wnd = { id: WND.multiTeamOverview, skin: 'TroopOverviewSkin' };

    protected troop: number = TROOP.serverWar;
    private showNum = MAX_MSB_PK_TEAM_NUM;

    openFor(troop: number = TROOP.serverWar, teams = MAX_MSB_PK_TEAM_NUM): void {
        this.troop = troop;
        this.showNum = teams;
        UIMgr.Ins.OpenWindow(WND.multiTeamOverview);
    }

    override OnInit(): void {
        super.OnInit();
        SkinSkillMgr.Ins.reqTrupSkinSkillInfo(this.troop);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        for (let place = 1; place <= MAX_MSB_PK_TEAM_NUM; place++) {
            const isOffered = place <= this.showNum;
            ui.showInLayout(partN(skin, 'team', place), isOffered);
            if (isOffered) showOwnTeam(partN(skin, 'team', place), this.draft, place);
            if (place > 1) ui.showInLayout(partN(skin, 'change', place - 2), isOffered);
        }
    }
}
