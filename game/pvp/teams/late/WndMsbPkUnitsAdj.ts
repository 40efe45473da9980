import { Ins, UIMgr } from '#core';
import { GodMerMgr, Lineup, TROOP, ui, WND, type CardInfo, type GMBuffObj } from '#game';
import { TroopDraftMgr, WndSingleBattlePosBase, type TroopDraft } from '#late';
import type { TroopEditorSkin } from '#types';
import { TEXT } from '#texts';

const STR_RULES = [TEXT.troopFormationRulesTitle, TEXT.troopFormationRules] as const;

/** The editor of one of a troop's teams. A card stands in one team at most; the host saves them together. */
export class WndMsbPkUnitsAdj extends WndSingleBattlePosBase<TroopEditorSkin> {
    static get Ins(): WndMsbPkUnitsAdj {
        return Ins(WndMsbPkUnitsAdj);
    }
    static wnd = { id: WND.multiTeamEditor, skin: 'TroopEditorSkin' };

    protected override readonly isInTroop = true;
    private trupType: number = TROOP.serverWar;

    private get draft(): TroopDraft {
        return TroopDraftMgr.Ins.of(this.trupType);
    }

    OpenFor(troop: number, formType: number): void {
        this.trupType = troop;
        this.formType = formType;
        UIMgr.Ins.OpenWindow(WND.multiTeamEditor);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('rule', () => ui.openFor(WND.rules, ...STR_RULES));
    }

    protected override readLineup(): Lineup {
        return this.draft.lineupOf(this.formType) ?? new Lineup();
    }

    override getListData(element: number): CardInfo[] {
        const taken = this.draft.takenFrom(this.formType);
        return super.getListData(element).filter(card => !taken.includes(card));
    }

    protected override priorityOf(card: CardInfo): number {
        return Number(this.lineup.has(card));
    }

    protected override get buffs(): GMBuffObj {
        return GodMerMgr.Ins.getBuffObjByCardInfo(this.lineup.placed);
    }

    override SetSelectedCard(card: CardInfo): void {
        // Before the formation has come, there are no places to fill.
        if (this.FormInfo) this.draft.edit(this.formType, this.lineup);
        super.SetSelectedCard(card);
    }

    /** The draft knows what the player has changed. */
    protected override onGMPKPosUpdate(): void {
        this.lineup = this.readLineup();
        this.OnUpdateUI();
    }
}
