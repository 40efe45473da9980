import { Ins, UIMgr } from '#core';
import { FORM_TYPE, WND } from '#game';
import { WndSingleBattlePosBase } from '#late';
import type { PetChallengeFormationSkin } from '#types';

/** Behind the windows that the formation editor opens. */
const Z = 240;

/** The team that fights the pet challenge. */
export class WndPetChallengeFormation extends WndSingleBattlePosBase<PetChallengeFormationSkin> {
    static get Ins(): WndPetChallengeFormation {
        return Ins(WndPetChallengeFormation);
    }
    static wnd = { id: WND.petChallengeFormation, skin: 'PetChallengeFormationSkin', zVal: Z, need_black: Z };

    override formType: number = FORM_TYPE.petChallenge;

    openFor(formType: number = FORM_TYPE.petChallenge): void {
        this.formType = formType;
        UIMgr.Ins.OpenWindow(WND.petChallengeFormation);
    }
}
