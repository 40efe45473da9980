import { WndComponentBase } from '#game';

/** The pet tab of a formation window. @stub pets */
export class WndPetBattlePosBase extends WndComponentBase<object> {
    SetCfg(_formType: number, _inTroop: boolean): void {}
    Save(): void {}
}
