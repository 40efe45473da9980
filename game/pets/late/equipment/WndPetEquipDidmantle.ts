import { HorizontalLayout } from '#engine';
import { Ins, Observer } from '#core';
import { BaseItemRenderer, DEPTH, EVT_ITEMS_DECOMPOSED, ITEM, MainCommon, sparePetPieces, ui, WND, WndBase, type VQItemInfo } from '#game';
import {
    dismantlePetPieces,
    dismantleYield,
    PET_HOUSE_TAB,
    PET_PIECE_QUALITY,
    petPieceQuality,
    PetPieceTbl,
    petTilesLayout,
    WndPetEquipHouseMain,
    WndPetPiecePages,
} from '#late';
import type { PetDismantleChosenSkin, PetDismantleSkin, PetPieceCellSkin } from '#types';

const spareOf = (quality: number) => sparePetPieces().filter(piece => petPieceQuality(piece) === quality);

/** Dismantles all unworn pieces of one quality. */
export class WndPetEquipDidmantle extends WndBase<PetDismantleSkin> {
    static get Ins(): WndPetEquipDidmantle {
        return Ins(WndPetEquipDidmantle);
    }
    static wnd = { id: WND.petEquipmentDismantle, skin: 'PetDismantleSkin' };

    private showQua = 6;
    /** Only what the player has seen listed is dismantled. */
    private pieces: VQItemInfo[] = [];

    openFor(): void {
        WndPetEquipHouseMain.Ins.openFor(PET_HOUSE_TAB.dismantle);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.List, [], DismantleTbl, petTilesLayout(5, 14));
        MainCommon.SetItemImage(this.curSkin?.item1, ITEM.petEquipEssence);
        this.AddRbtEvt('bt1', () => {
            this.showQua = ui.GetSelectionVal(this.curSkin?.bt1);
            this.OnUpdateUI();
        });
        this.AddClickCTEvt('btn', () => dismantlePetPieces(this.pieces));
        this.AddEvt('bt3', () => ui.openFor(WND.petEquipmentDismantleChosen));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ITEMS_DECOMPOSED, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.pieces = spareOf(this.showQua);
        ui.SetSelectionVal(this.curSkin?.bt1, this.showQua);
        ui.SetListData(this.curSkin?.List, this.pieces, this.showQua);
        ui.ShowCtrl(this.curSkin?.none, !this.pieces.length);
        ui.SetText(this.curSkin?.num, dismantleYield(this.pieces));
        ui.toggleAbleShow(this.curSkin?.btn, this.pieces.length > 0, () => dismantlePetPieces(this.pieces));
    }
}

/** Dismantles golden pieces that the player picks. */
export class WndPetEquipGoldenDidmantle extends WndPetPiecePages<PetDismantleChosenSkin> {
    static get Ins(): WndPetEquipGoldenDidmantle {
        return Ins(WndPetEquipGoldenDidmantle);
    }
    static wnd = { id: WND.petEquipmentDismantleChosen, skin: 'PetDismantleChosenSkin', zVal: DEPTH.petHouseWindow, need_black: true };

    protected override readonly followsVip = false;
    /** In the order of choosing. */
    selectArr: VQItemInfo[] = [];

    protected get row() {
        return petEqpDismatleTbl;
    }

    select(piece: VQItemInfo, isSelected: boolean): void {
        this.selectArr = [...this.selectArr.filter(it => it !== piece), ...(isSelected ? [piece] : [])];
        this.showSelection();
        ui.RefreshVisibleListData(this.curSkin?.award_list);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.award_list1, [], PetEquipTbl, Object.assign(new HorizontalLayout(), { gap: 4 }));
        MainCommon.SetItemImage(this.curSkin?.item1, ITEM.petEquipEssence);
        this.AddClickCTEvt('onsel', () => dismantlePetPieces(this.selectArr));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ITEMS_DECOMPOSED, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        this.page = 1;
        this.selectArr = [];
        super.OnUpdateUI();
        this.showSelection();
    }

    protected candidates(): VQItemInfo[] {
        return spareOf(PET_PIECE_QUALITY.golden);
    }

    private showSelection(): void {
        ui.SetListData(this.curSkin?.award_list1, this.selectArr);
        ui.ShowCtrl(this.curSkin?.hint, !this.selectArr.length);
        ui.SetText(this.curSkin?.num, dismantleYield(this.selectArr));
        ui.toggleAbleShow(this.curSkin?.onsel, this.selectArr.length > 0, () => dismantlePetPieces(this.selectArr));
    }
}

class DismantleTbl extends BaseItemRenderer<PetPieceCellSkin, VQItemInfo> {
    static skin = 'PetPieceCellSkin';

    override OnCreateTbl(): void {
        this.AddEvt('equip', () => ui.openFor(WND.petEquipmentTip, this.data.ID));
    }

    override OnDataChg(): void {
        MainCommon.SetItemById(this.parts.equip, this.data.TypeID);
        MainCommon.SetItemName(this.parts.Name, this.data.TypeID);
    }
}

/** A picked piece, which can be dropped again. */
class PetEquipTbl extends DismantleTbl {
    override OnCreateTbl(): void {
        super.OnCreateTbl();
        ui.ShowCtrl(this.parts.quxiao, true);
        this.AddEvt('quxiao', () => WndPetEquipGoldenDidmantle.Ins.select(this.data, false));
    }
}

class petEqpDismatleTbl extends PetPieceTbl {
    override OnCreateTbl(): void {
        const picker = WndPetEquipGoldenDidmantle.Ins;
        ui.ShowCtrl(this.parts.get, true);
        this.AddEvt('get', () => picker.select(this.data, !picker.selectArr.includes(this.data)));
    }

    override OnDataChg(): void {
        super.OnDataChg();
        ui.SetSelected(this.parts.get, WndPetEquipGoldenDidmantle.Ins.selectArr.includes(this.data));
    }
}
