import { Ins, Observer } from '#core';
import {
    EVT_PET_EQUIP,
    EVT_PET_EQUIP_TAKEN_APART,
    MainCommon,
    MsgVX4,
    PetEquipMgr,
    petWearerOf,
    ui,
    VQComAttrMgr,
    WND,
    WndBase,
    WndConfirm,
    YES_NO,
} from '#game';
import { PET_HOUSE_TAB, PET_PIECE_QUALITY, petPieceQuality, s_pet_equip_create_cost, WndPetEquipBag, WndPetEquipHouseMain } from '#late';
import type { PetDecomposeSkin } from '#types';
import { TEXT } from '#texts';

/** Breaks a top piece back into the piece that it was built from and a part of its materials. */
export class WndPetEquipDecompose extends WndBase<PetDecomposeSkin> {
    static get Ins(): WndPetEquipDecompose {
        return Ins(WndPetEquipDecompose);
    }
    static wnd = { id: WND.petEquipmentDecompose, skin: 'PetDecomposeSkin' };

    private itemUId = 0;

    private get piece() {
        const piece = VQComAttrMgr.Ins.QueryItem(this.itemUId);
        return piece && !petWearerOf(piece) ? piece : null;
    }

    openFor(): void {
        WndPetEquipHouseMain.Ins.openFor(PET_HOUSE_TAB.decompose);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('target_item', this.choose);
        this.AddEvt('target_item_sub', () => this.setChoice(0));
        this.AddClickCTEvt('bt_chaijie', this.decompose);
        for (const part of ['item1', 'item2', 'item3'] as const) this.AddEvt(part, MainCommon.ShowItemTip);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_PET_EQUIP, this.OnUpdateUI);
        this.listen(Observer, EVT_PET_EQUIP_TAKEN_APART, () => this.setChoice(0));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { piece, curSkin: skin } = this,
            cost = piece && s_pet_equip_create_cost.Ins.Query(piece.TypeID);
        MainCommon.SetItemByIdEff(skin?.target_item, piece?.TypeID ?? 0);
        for (const part of [skin?.target_item_sub, skin?.item_g]) ui.ShowCtrl(part, !!piece);
        for (const part of [skin?.add, skin?.hint]) ui.ShowCtrl(part, !piece);
        ui.toggleAbleShow(skin?.bt_chaijie, !!piece, () => this.choose());
        if (!cost) return;
        MainCommon.SetItemById(skin?.item1, cost.pre_equip_id);
        MainCommon.SetItemById(skin?.item2, cost.itemType1, Math.floor(cost.return_num1));
        MainCommon.SetItemById(skin?.item3, cost.itemType2, Math.floor(cost.return_num2));
    }

    private setChoice(uid: number): void {
        this.itemUId = uid;
        this.OnUpdateUI();
    }

    private choose(): void {
        if (this.piece) return ui.openFor(WND.petEquipmentTip, this.itemUId);
        WndPetEquipBag.Ins.openFor(
            uid => this.setChoice(uid),
            piece => !petWearerOf(piece) && petPieceQuality(piece) === PET_PIECE_QUALITY.top,
            TEXT.noSpareRedPetEquipment,
        );
    }

    private decompose(): void {
        const { piece } = this;
        if (!piece) return this.choose();
        const send = () => MsgVX4.decomposePetEquipReq(piece.ID).send();
        if (PetEquipMgr.Ins.isPerfectEqp(piece.ID)) WndConfirm.Ins.openFor(ui.text(TEXT.askSplitPerfectPetEquipment), YES_NO, this, send);
        else send();
    }
}
