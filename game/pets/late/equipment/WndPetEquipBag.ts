import { Ins, UIMgr } from '#core';
import { DEPTH, PKG, ui, VQComAttrMgr, WND, type VQItemInfo } from '#game';
import { petPieceQuality, PetPieceTbl, WndPetPiecePages } from '#late';
import type { PetEquipBagSkin } from '#types';
import { TEXT } from '#texts';

/** Lets the player pick one piece of pet equipment. */
export class WndPetEquipBag extends WndPetPiecePages<PetEquipBagSkin> {
    static get Ins(): WndPetEquipBag {
        return Ins(WndPetEquipBag);
    }
    static wnd = { id: WND.petEquipmentBag, skin: 'PetEquipBagSkin', zVal: DEPTH.petPieceChoice, need_black: true };

    private callback?: (uid: number) => unknown;
    private filter?: (piece: VQItemInfo) => boolean;
    private noItemStrID = TEXT.noPetEquipmentToChoose;
    private autoClose = true;

    protected get row() {
        return petEqpBagTbl;
    }

    /** @param autoClose off, the caller closes the window */
    openFor(
        callback?: (uid: number) => unknown,
        filter?: (piece: VQItemInfo) => boolean,
        noItemStrID = TEXT.noPetEquipmentToChoose,
        autoClose = true,
    ): void {
        this.callback = callback;
        this.filter = filter;
        this.noItemStrID = noItemStrID;
        this.autoClose = autoClose;
        UIMgr.Ins.OpenWindow(WND.petEquipmentBag);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetStr(this.curSkin?.show.labelDisplay, this.noItemStrID);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.callback = this.filter = undefined;
    }

    onEqpSelect(uid: number): void {
        this.callback?.(uid);
        if (this.autoClose) this.SimpleClose();
    }

    protected candidates(): VQItemInfo[] {
        return VQComAttrMgr.Ins.itemsIn(PKG.petEquipment)
            .filter(piece => this.filter?.(piece) ?? true)
            .sort((a, b) => petPieceQuality(b) - petPieceQuality(a));
    }
}

class petEqpBagTbl extends PetPieceTbl {
    override OnCreateTbl(): void {
        ui.ShowCtrl(this.parts.through, true);
        ui.SetBtnText(this.parts.through, ui.text(TEXT.confirmOffline));
        this.AddEvt('through', () => WndPetEquipBag.Ins.onEqpSelect(this.data.ID));
    }
}
