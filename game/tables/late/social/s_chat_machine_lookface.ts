import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';
import { VQBuddyInfoMgr } from '#late';

/** What a chat robot looks like. */
export class s_chat_machine_lookface_item extends RowOf({
    id: 0,
    Lookface: 0,
    Title_card: 0,
    Bicycle_card: 0,
    Fabao_card: 0,
    Shenbing_card: 0,
    Chibang_card: 0,
    level: 0,
    Vip_lev: 0,
    SVip_lev: 0,
    Battle_power: 0,
    weekCard: 0,
    monthCard: 0,
}) {}

export class s_chat_machine_lookface extends KeyTable(s_chat_machine_lookface_item) {
    static get Ins(): s_chat_machine_lookface {
        return Ins(s_chat_machine_lookface);
    }

    /** Robots may have spoken before the table was there. */
    override OnInitDone(resName: string, free?: boolean): boolean {
        VQBuddyInfoMgr.Ins.updateRobotInfo();
        return super.OnInitDone(resName, free);
    }
}
