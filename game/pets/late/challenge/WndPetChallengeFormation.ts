import { Ins, UIMgr } from '#core';
import { DEPTH, FORM_TYPE, WND } from '#game';
import { WndSingleBattlePosBase } from '#late';
import type { PetChallengeFormationSkin } from '#types';

/** The team that fights the pet challenge. */
export class WndPetChallengeFormation extends WndSingleBattlePosBase<PetChallengeFormationSkin> {
    static get Ins(): WndPetChallengeFormation {
        return Ins(WndPetChallengeFormation);
    }
    static wnd = { id: WND.petChallengeFormation, skin: 'PetChallengeFormationSkin', zVal: DEPTH.formation, need_black: true };

    override formType: number = FORM_TYPE.petChallenge;

    openFor(formType: number = FORM_TYPE.petChallenge): void {
        this.formType = formType;
        UIMgr.Ins.OpenWindow(WND.petChallengeFormation);
    }
}
