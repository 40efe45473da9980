import { Ins, Observer } from '#core';
import {
    EVT_CARD_TRAINING,
    FLAG,
    MainCommon,
    PET_TAB,
    s_card,
    s_item_type,
    s_train_card_attr,
    TrainCardDrugMgr,
    TRAINING,
    ui,
    VQComAttrMgr,
    WND,
    type CardBaseInfo,
} from '#game';
import { WndPetInfo, WndPetPageBase } from '#late';
import type { PetItemsSkin } from '#types';
import { TEXT } from '#texts';

/** What a pet has gained from its spare activation items, and the way to feed it more. */
export class WndPetActivationItems extends WndPetPageBase<PetItemsSkin> {
    static get Ins(): WndPetActivationItems {
        return Ins(WndPetActivationItems);
    }
    static wnd = { id: WND.petActivationItems, skin: 'PetItemsSkin' };

    OpenFor(petType = 0): void {
        WndPetInfo.Ins.OpenFor(PET_TAB.items, petType);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('item', MainCommon.ShowItemTip);
        this.onPetTap(this.curSkin?.feed, card => ui.openFor(WND.cardActivationTraining, card.ID, TRAINING.pet));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_CARD_TRAINING, this.updSeleCard);
        this.listenFlag(FLAG.trainCardActivate, () => {
            this.onRefreshListFlag();
            this.updBreak();
        });
    }

    override hasDot(pet: CardBaseInfo): boolean {
        return pet.isValid() && TrainCardDrugMgr.Ins.canUse(TRAINING.pet, pet.idCard);
    }

    override updBreak(): void {
        const skin = this.curSkin,
            card = this.getCardInfo();
        if (!skin || !card) return;
        const item = s_card.Ins.QueryActiveItem(card.TypeID),
            eaten = TrainCardDrugMgr.Ins.getTrainCardInfoEx(TRAINING.pet, card.ID)?.curNum ?? 0;
        ui.ShowCtrl(skin.feed_flag, TrainCardDrugMgr.Ins.canUse(TRAINING.pet, card.ID));
        MainCommon.SetItemById(skin.item, item, VQComAttrMgr.Ins.QueryAmount(item));
        ui.SetText(skin.item_name, s_item_type.Ins.QueryName(item));
        ui.SetStr(skin.eaten, TEXT.itemsEatenAndPower, eaten, Math.floor(s_train_card_attr.Ins.getTotalActivatePower(card.ID)));
    }
}
