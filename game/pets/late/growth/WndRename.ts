import { Ins, Observer, UIMgr } from '#core';
import { checkInput, EVT_PET_RENAMED, PET_NAME_LENGTH, s_card, ui, UIFlyWndMgr, WND, type CardInfo } from '#game';
import { WndPetCardBase, MsgML } from '#late';
import type { PetRenameSkin } from '#types';
import { TEXT } from '#texts';

/** A new name for a pet. */
export class WndRename extends WndPetCardBase<PetRenameSkin> {
    static get Ins(): WndRename {
        return Ins(WndRename);
    }
    static wnd = { id: WND.petRename, skin: 'PetRenameSkin', need_black: true };

    OpenFor(card: CardInfo): void {
        this.cardInfo = card;
        UIMgr.Ins.OpenWindow(WND.petRename);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.curSkin!.head.touchChildren = false;
        this.AddClickCTEvt('BtnOK', this.onOK);
        this.AddEvt('BtnCancel', this.SimpleClose);
    }

    override OnInit(): void {
        super.OnInit();
        ui.SetText(this.curSkin?.UserName, s_card.Ins.GetDefName(this.cardInfo));
        this.listen(Observer, EVT_PET_RENAMED, this.SimpleClose);
    }

    private onOK(): void {
        const card = this.cardInfo,
            name = ui.GetText(this.curSkin?.UserName).trim();
        if (!card) return;
        if (name === s_card.Ins.GetDefName(card)) return UIFlyWndMgr.Ins.openErrorTipWindow2(TEXT.nameUnchanged);
        if (/[<>]/.test(name)) return UIFlyWndMgr.Ins.openErrorTipWindow2(TEXT.inputForbidden);
        checkInput(name, PET_NAME_LENGTH, this, (passed: boolean) => passed && MsgML.CreatePetRenameReq(card.ID, name).send());
    }
}
