import { Ins } from '#core';
import { BsnsSerInfoMgr, bus_list_ser, type bus_list_ser_item } from '#game';

const GROUP = 6;

/** The announced activities that pay for what the player and his guild do in a day. */
export class VQWelfareGangMgr {
    static get Ins(): VQWelfareGangMgr {
        return Ins(VQWelfareGangMgr);
    }

    private GangActType: bus_list_ser_item[] = [];

    get VQangActType(): bus_list_ser_item[] {
        return this.GangActType;
    }
    set VQangActType(activities: bus_list_ser_item[]) {
        this.GangActType = activities;
    }

    GetAllActType(): bus_list_ser_item[] {
        return (this.GangActType = bus_list_ser.Ins.QueryAll(GROUP));
    }

    /** Reads the list anew, and asks for what is out of date. */
    InitGangData(): void {
        for (const { id } of this.GetAllActType()) BsnsSerInfoMgr.Ins.CheckInit(id);
    }

    CanGet(): boolean {
        return this.GangActType.some(({ id }) => BsnsSerInfoMgr.Ins.GetInfo(id)?.vecItem.some(it => it.canGet));
    }

    static atLogin(): void {
        VQWelfareGangMgr.Ins.InitGangData();
    }
}
