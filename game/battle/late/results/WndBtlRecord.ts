import { Ins, Observer, UIMgr } from '#core';
import { EVT_PK_LOG, WND, WndBase } from '#game';
import type { BtlRecordSkin } from '#types';

/** The frame of a list of past battles. No feature fills it. */
export class WndBtlRecord extends WndBase<BtlRecordSkin> {
    static get Ins(): WndBtlRecord {
        return Ins(WndBtlRecord);
    }
    static wnd = { id: WND.battleRecord, skin: 'BtlRecordSkin', need_black: WND.battleRecord, ani: true };

    private recordType = 0;

    OpenWindow(recordType: number): void {
        this.recordType = recordType;
        UIMgr.Ins.OpenWindow(WND.battleRecord);
    }

    GetType(): number {
        return this.recordType;
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_PK_LOG, this.OnUpdateUI);
    }
}
