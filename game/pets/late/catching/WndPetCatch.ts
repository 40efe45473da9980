import { getTimer } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import { EVT_PET_CATCH_AWARD, EVT_PET_CATCH_GIFT, MainCommon, PetCatchMgr, s_card, ui, WND, WndBase } from '#game';
import { showBeast } from '#late';
import type { PetCatchAwardSkin, PetCatchSkin } from '#types';
import { TEXT } from '#texts';

const AWARD_SECONDS = 5;

/** The caught pet, to be claimed. */
export class WndPetCatch extends WndBase<PetCatchSkin> {
    static get Ins(): WndPetCatch {
        return Ins(WndPetCatch);
    }
    static wnd = { id: WND.petCatch, skin: 'PetCatchSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('Btn_Yes', () => PetCatchMgr.Ins.onGetAward());
        this.AddEvt('item', e => MainCommon.ShowItemTip(e));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_PET_CATCH_GIFT, this.OnUpdateUI);
        this.listen(Observer, EVT_PET_CATCH_AWARD, this.SimpleClose);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            [item] = PetCatchMgr.Ins.getItemTypes(),
            canGet = PetCatchMgr.Ins.canGet();
        if (!skin) return;
        ui.ShowCtrl(skin.flag, canGet);
        ui.SetEnable(skin.Btn_Yes, canGet);
        ui.SetBtnText(skin.Btn_Yes, ui.text(canGet ? TEXT.acceptPet : TEXT.petNotClaimableYet));
        ui.ShowCtrl(skin.item, !!item);
        if (!item) return;
        MainCommon.SetItemByIdEff(skin.item, item);
        showBeast(skin.pet, s_card.Ins.GetAcivateCard(item));
    }
}

/** Shows a caught pet for a few seconds. */
export class WndPetCatchAward extends WndBase<PetCatchAwardSkin> {
    static get Ins(): WndPetCatchAward {
        return Ins(WndPetCatchAward);
    }
    static wnd = { id: WND.petCatchAward, skin: 'PetCatchAwardSkin', need_black: true };

    private itemType = 0;
    private openedAt = 0;

    openFor(itemType: number): void {
        this.itemType = itemType;
        UIMgr.Ins.OpenWindow(WND.petCatchAward);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('time', this.SimpleClose);
    }

    override OnInit(): void {
        super.OnInit();
        this.openedAt = getTimer();
        this.every(1000, () => this.countDown());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        showBeast(this.curSkin?.pet, s_card.Ins.GetAcivateCard(this.itemType));
        this.countDown();
    }

    private countDown(): void {
        const left = AWARD_SECONDS - Math.round((getTimer() - this.openedAt) / 1000);
        if (left > 0) ui.SetBtnText(this.curSkin?.time, ui.text(TEXT.petFoundClosesIn, left));
        else this.SimpleClose();
    }
}
