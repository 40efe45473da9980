import type { TouchEvent } from '#engine';
import { Ins, UIMgr } from '#core';
import {
    BaseItemRenderer,
    getJobDesc,
    MainCommon,
    pieceAttrs,
    showPiece,
    showPieceName,
    ui,
    WND,
    Wnd_Equip_Smelt,
    WndBase,
    type EqpSelItemInfo,
} from '#game';
import type { EquipSmeltChooseTblSkin, ForgeChoiceSkin } from '#types';
import { TEXT } from '#texts';

interface SelectionReceiver {
    CanBeSel(entry: EqpSelItemInfo): boolean;
    onSelectedDone(selection: EqpSelItemInfo[]): void;
}

/** Ticks pieces for smelting. Only the button hands the choice back. */
export class Wnd_Equip_Smelt_Add extends WndBase<ForgeChoiceSkin> {
    static get Ins(): Wnd_Equip_Smelt_Add {
        return Ins(Wnd_Equip_Smelt_Add);
    }
    static wnd = { id: WND.smeltChoice, skin: 'ForgeChoiceSkin', need_black: true };

    private selCB: SelectionReceiver | null = null;
    private sourceArrSuper: EqpSelItemInfo[] = [];
    private itemsSelected: EqpSelItemInfo[] = [];
    private max_sel_num = 9;
    private showExTip = 0;

    /** @param tipMode 1 or 2 when god equipment is chosen, for its tip */
    OpenFor(
        receiver: SelectionReceiver,
        candidates: readonly (EqpSelItemInfo | null | undefined)[],
        selection: readonly EqpSelItemInfo[] | null,
        max: number,
        tipMode = 0,
    ): void {
        this.selCB = receiver;
        this.sourceArrSuper = candidates.filter(entry => !!entry);
        this.itemsSelected = [...(selection ?? [])];
        this.max_sel_num = max;
        this.showExTip = tipMode;
        UIMgr.Ins.OpenWindow(WND.smeltChoice);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('yes', this.onYes);
        ui.InitList(this.curSkin?.list, [], WndSmelchoceTbl);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        skin.frame.title = ui.text(this.showExTip ? TEXT.chooseGodEquipmentToSmelt : TEXT.chooseEquipmentToSmelt);
        ui.ShowCtrl(skin.text1, !!this.showExTip);
        ui.SetListData(skin.list, this.sourceArrSuper);
        ui.ShowCtrl(skin.nil, !this.sourceArrSuper.length);
        ui.SetStr(skin.nil.labelDisplay, TEXT.noEquipmentToSmelt);
        this.showCount();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.selCB = null;
        this.sourceArrSuper = [];
        this.itemsSelected = [];
    }

    GetShowExTip(): number {
        return this.showExTip;
    }

    selectedCount(): number {
        return this.itemsSelected.length;
    }

    IsSelected(entry: EqpSelItemInfo): boolean {
        return this.itemsSelected.includes(entry);
    }

    /** One more than the most unticks the oldest. Returns whether anything changed. */
    SetSelected(entry: EqpSelItemInfo, on: boolean): boolean {
        if (on === this.IsSelected(entry) || (on && !this.selCB?.CanBeSel(entry))) return false;
        this.itemsSelected = on ? [...this.itemsSelected, entry].slice(-this.max_sel_num) : this.itemsSelected.filter(it => it !== entry);
        ui.RefreshVisibleListData(this.curSkin?.list);
        this.showCount();
        return true;
    }

    private showCount(): void {
        ui.SetText(this.curSkin?.num, `${Wnd_Equip_Smelt.Ins.GetSendNum()}/${this.max_sel_num}`);
    }

    private onYes(): void {
        this.selCB?.onSelectedDone(this.itemsSelected);
        this.SimpleClose();
    }
}

class WndSmelchoceTbl extends BaseItemRenderer<EquipSmeltChooseTblSkin, EqpSelItemInfo> {
    static skin = 'Equip_smelt_choose_tblSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this.parts.equip1.equip, this.onPiece);
        this.AddEvtObj(this.parts.equip1.check, this.onCheck, this, 'change');
    }

    override OnDataChg(): void {
        const { equip, score, attrs, check, job } = this.parts.equip1,
            { dInfo, sInfo } = this.data;
        showPiece(equip, dInfo.TypeID);
        showPieceName(score, dInfo.TypeID);
        ui.SetText(attrs, pieceAttrs(dInfo.TypeID));
        ui.SetText(job, sInfo?.job_req ? getJobDesc(sInfo.job_req) : '');
        ui.SetSelected(check, Wnd_Equip_Smelt_Add.Ins.IsSelected(this.data));
    }

    private onPiece(e: TouchEvent): void {
        const { dInfo, sInfo } = this.data,
            tipMode = Wnd_Equip_Smelt_Add.Ins.GetShowExTip();
        if (tipMode && (sInfo?.isGEquip || sInfo?.isRebornGEqp)) ui.openFor(WND.godEquipmentSmeltTip, sInfo, dInfo, tipMode);
        else MainCommon.ShowItemTip(e);
    }

    private onCheck(): void {
        if (!Wnd_Equip_Smelt_Add.Ins.SetSelected(this.data, ui.IsSelected(this.parts.equip1.check))) this.OnDataChg();
    }
}
