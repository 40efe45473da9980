import { Event } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import { checkInput, EVT_PET_RENAMED, PET_NAME_LENGTH, s_card, ui, WND, type CardInfo } from '#game';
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
        this.AddEvt('UserName', this.showButton, this, Event.CHANGE);
        this.AddClickCTEvt('BtnOK', this.onOK);
        this.AddEvt('BtnCancel', this.SimpleClose);
    }

    override OnInit(): void {
        super.OnInit();
        ui.SetText(this.curSkin?.UserName, s_card.Ins.GetDefName(this.cardInfo));
        this.showButton();
        this.listen(Observer, EVT_PET_RENAMED, this.SimpleClose);
    }

    private readonly typed = (): string => ui.GetText(this.curSkin?.UserName).trim();

    private showButton(): void {
        ui.toggleAbleShow(this.curSkin?.BtnOK, this.typed() !== s_card.Ins.GetDefName(this.cardInfo), TEXT.nameUnchanged);
    }

    private onOK(): void {
        const card = this.cardInfo,
            name = this.typed();
        if (!card) return;
        if (/[<>]/.test(name)) return void ui.refuse(TEXT.inputForbidden);
        checkInput(this.typed, PET_NAME_LENGTH, this, (passed: boolean) => passed && MsgML.CreatePetRenameReq(card.ID, name).send());
    }
}
