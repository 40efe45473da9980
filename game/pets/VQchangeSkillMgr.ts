import { Ins, type InBuffer } from '#core';

/** Washed skills of pets that are not kept yet. @stub pets */
export class VQchangeSkillMgr {
    static get Ins(): VQchangeSkillMgr {
        return Ins(VQchangeSkillMgr);
    }

    parseList(_r: InBuffer): void {}
}
