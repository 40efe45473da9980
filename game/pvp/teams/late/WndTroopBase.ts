import { Observer } from '#core';
import { ATTR, EVT_FORMATION_SAVED, EVT_PK_FORMATION, EVT_SKIN_SKILLS, EVT_TROOP, partN, ui, VQAttrObserver, WND, WndBase } from '#game';
import { buffsOfTeam, GIVEN_BUFFS, MAX_MSB_PK_TEAM_NUM, TroopDraftMgr, type ShownFormation, type TroopDraft } from '#late';
import type { TroopOverviewSkin, TroopPeekSkin } from '#types';

type TroopSkin = TroopOverviewSkin | TroopPeekSkin;

/** A window with the teams of a troop side by side: in which order they fight, and which one rivals don't see. */
export abstract class WndTroopBase<S extends TroopSkin> extends WndBase<S> {
    protected abstract readonly troop: number;

    protected get draft(): TroopDraft {
        return TroopDraftMgr.Ins.of(this.troop);
    }

    /** The player has changed the order, or the hidden team. */
    protected saveOrder(): void {}
    protected saveHidden(): void {}

    /** The team on a place, from 1, whose position buffs can be looked at. */
    protected shownTeam(place: number): ShownFormation | null | undefined {
        return this.draft.teamOf(this.draft.order[place - 1]);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin: TroopSkin | null = this.curSkin;
        for (const place of [0, 1])
            ui.AddClickCTEvt(partN(skin, 'change', place), () => {
                this.draft.swap(place);
                this.saveOrder();
                this.OnUpdateUI();
            });
        for (let place = 1; place <= MAX_MSB_PK_TEAM_NUM; place++) {
            const panel = partN(skin, 'team', place);
            this.AddEvtObj(panel?.unshow_bt, () => {
                this.draft.hidden = this.draft.order[place - 1];
                this.saveHidden();
                this.OnUpdateUI();
            });
            this.AddEvtObj(panel?.bt_pos_skill, () =>
                ui.openFor(WND.positionBuffs, GIVEN_BUFFS, buffsOfTeam(this.shownTeam(place)), this.draft.order[place - 1]),
            );
        }
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_TROOP, () => {
            this.draft.renewOrder();
            this.OnUpdateUI();
        });
        this.listen(Observer, EVT_FORMATION_SAVED, e => {
            // Teams that were saved stay as they are: the server tells of them only later.
            if (!e.data) this.draft.dropTeams();
            this.OnUpdateUI();
        });
        for (const event of [EVT_PK_FORMATION, EVT_SKIN_SKILLS]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(VQAttrObserver, ATTR.battlePower, this.OnUpdateUI);
    }
}
