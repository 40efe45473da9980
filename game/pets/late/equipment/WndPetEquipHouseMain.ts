import { Ins, UIMgr } from '#core';
import { DEPTH, FLAG, MainCommon, OpenSubWnd, SYSTEM, ui, WND, WndBase } from '#game';
import { WndPetEquipCompose } from '#late';
import type { PetEquipHouseSkin } from '#types';

export const PET_HOUSE_TAB = { boxes: 1, compose: 2, decompose: 3, dismantle: 4 } as const;

const tab2wnd: Record<number, number> = {
    [PET_HOUSE_TAB.boxes]: WND.petEquipmentBoxes,
    [PET_HOUSE_TAB.compose]: WND.petEquipmentCompose,
    [PET_HOUSE_TAB.decompose]: WND.petEquipmentDecompose,
    [PET_HOUSE_TAB.dismantle]: WND.petEquipmentDismantle,
};

/** The frame of the work on pet equipment. */
export class WndPetEquipHouseMain extends WndBase<PetEquipHouseSkin> {
    static get Ins(): WndPetEquipHouseMain {
        return Ins(WndPetEquipHouseMain);
    }
    static wnd = { id: WND.petEquipmentHouse, skin: 'PetEquipHouseSkin', zVal: DEPTH.petHouse, need_black: true, ani: false };

    curTab: number = PET_HOUSE_TAB.boxes;

    /** A suit and a position are for the compose page; the other pages take nothing. */
    openFor(tab: number = PET_HOUSE_TAB.boxes, suitId = 0, posType = 1): void {
        if (!MainCommon.requireSystem(SYSTEM.petEquipment)) return;
        if (suitId) WndPetEquipCompose.Ins.select(suitId, posType);
        this.curTab = tab;
        UIMgr.Ins.OpenWindow(WND.petEquipmentHouse);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('rb1', () => {
            this.curTab = ui.GetSelectionVal(this.curSkin?.rb1);
            this.OnUpdateUI();
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.bindDot(this.curSkin?.rb1.flag, FLAG.petEquipBox);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const page = tab2wnd[this.curTab];
        ui.SetSelectionVal(this.curSkin?.rb1, this.curTab);
        // A page that shows already stays where it was scrolled.
        if (UIMgr.Ins.IsWndOpn(page)) return;
        this.closeAllSubWnds();
        OpenSubWnd(page, this.curSkin);
    }

    override OnHideWindow(): void {
        this.closeAllSubWnds();
        super.OnHideWindow();
    }
}
