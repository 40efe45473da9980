import { Ins, Observer, UIMgr } from '#core';
import { BaseItemRenderer, EVT_PK_LOG, ui, WND, WndBase } from '#game';
import type { BtlRecordSkin, RobRecordListSkin } from '#types';

/** The frame of a list of past battles. No feature fills it. */
export class WndBtlRecord extends WndBase<BtlRecordSkin> {
    static get Ins(): WndBtlRecord {
        return Ins(WndBtlRecord);
    }
    static wnd = { id: WND.battleRecord, skin: 'BtlRecordSkin', need_black: true };

    private recordType = 0;

    OpenWindow(recordType: number): void {
        this.recordType = recordType;
        UIMgr.Ins.OpenWindow(WND.battleRecord);
    }

    GetType(): number {
        return this.recordType;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], WndLDZRankRecordListLev_tbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_PK_LOG, this.OnUpdateUI);
    }
}

class WndLDZRankRecordListLev_tbl extends BaseItemRenderer<RobRecordListSkin, unknown> {
    static skin = 'Rob_record_listSkin';
}
