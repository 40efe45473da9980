import { Ins, type InBuffer } from '#core';

/** Boxes of pet equipment that take time to open. @stub pets */
export class PetEquipBoxMgr {
    static get Ins(): PetEquipBoxMgr {
        return Ins(PetEquipBoxMgr);
    }

    parseFrenchBallList(_r: InBuffer): void {}
}
