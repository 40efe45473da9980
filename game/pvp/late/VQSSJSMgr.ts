import { Ins } from '#core';
import { s_activity_instance } from '#game';

/** The vie battle for the altars. @stub events */
export class VQSSJSMgr {
    static get Ins(): VQSSJSMgr {
        return Ins(VQSSJSMgr);
    }

    get MaxFightNum(): number {
        return s_activity_instance.Ins.GetFightNum(41);
    }

    GetAttMapData(_activityType: number): { RemainAmount: number } | null {
        return null;
    }
}
