import { Ins, Observer } from '#core';
import { DEPTH, EVT_FORMATION, UIFlyWndMgr, WND, WndSkinSkillUnitsAdj } from '#game';
import { WndPetBattlePosBase } from '#late';
import type { PetFormationSkin } from '#types';
import { TEXT } from '#texts';

/** The pets of the main formation. */
export class WndPetBattlePos2 extends WndSkinSkillUnitsAdj<PetFormationSkin> {
    static get Ins(): WndPetBattlePos2 {
        return Ins(WndPetBattlePos2);
    }
    static wnd = { id: WND.petFormation, skin: 'PetFormationSkin', zVal: DEPTH.formation, need_black: true };

    override get ComponentClses() {
        return [WndPetBattlePosBase];
    }

    private get pets(): WndPetBattlePosBase {
        return this.getComponent(WndPetBattlePosBase)!;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('bt_btl', () => this.save(() => this.onSave()));
    }

    override OnInit(): void {
        super.OnInit();
        this.isSaving = false;
        this.listen(Observer, EVT_FORMATION, this.checkSaved);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.pets.OnUpdateUI();
    }

    private onSave(): void {
        this.isSaving = true;
        this.pets.Save();
        this.checkSaved();
    }

    private checkSaved(): void {
        if (!this.isSaving || !this.pets.isSaved) return;
        this.isSaving = false;
        UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.formationSaved);
    }
}
