import { Ins, type InBuffer } from '#core';

/** Troops of several formations. */
export class VQTrupFormationMgr {
    static get Ins(): VQTrupFormationMgr {
        return Ins(VQTrupFormationMgr);
    }

    parseSetTrupExtraFormationRet(_r: InBuffer): void {}
    parseSetTrupFightOrderRet(_r: InBuffer): void {}
    parseSetTrupHideFlagRet(_r: InBuffer): void {}
    parseTrupExtParamInfo(_r: InBuffer): void {}
}
