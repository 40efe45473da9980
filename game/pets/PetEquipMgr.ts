import { Ins, type InBuffer } from '#core';

/** Equipment of the pets. @stub pets */
export class PetEquipMgr {
    static get Ins(): PetEquipMgr {
        return Ins(PetEquipMgr);
    }

    parseEquipInfoList(_r: InBuffer): void {}
    parsePetInfoList(_r: InBuffer): void {}
}
