import { cardPower, celebrate, growthAttrs, MainCommon, s_card, ui, VQCardInfoMgr } from '#game';
import { showPetFigure } from '#late';
import type { BeastStageSkin, CardSkin } from '#types';
import { TEXT } from '#texts';

/** A pet type on its pedestal, with name and element. */
export function showBeast(stage: BeastStageSkin | undefined, typeId: number, name?: string): void {
    const type = s_card.Ins.Query(typeId),
        card = s_card.Ins.GetCardInfo(typeId);
    if (!stage || !type || !card) return;
    showPetFigure(stage.figure, card);
    ui.SetTextByQua(stage.mName, name ?? type.name, type.quality);
    ui.SetImg(stage.element_user, MainCommon.GetEleImg(type.init_ele_type));
}

/** The pet on the pedestal wakes. */
export const wakeBeast = (stage: BeastStageSkin | undefined) => celebrate(stage?.feet, 'pet_awake');

/** What a pet adds to the power of the team at first; hidden once it is activated. */
export function showActivationPower(stage: BeastStageSkin, typeId: number): void {
    const card = s_card.Ins.GetCardInfo(typeId);
    ui.ShowCtrl(stage.pow, !!card && !VQCardInfoMgr.Ins.isActivated(typeId));
    if (card) ui.SetStr(stage.activeStr, TEXT.powerOncePlaced, cardPower(card, growthAttrs(card)));
}

/** A pet type in a `CardSkin`. */
export function showPetCell(cell: CardSkin, typeId: number, isSelected: boolean): void {
    MainCommon.showCardIcon(cell, typeId);
    ui.SetText(cell.Name, s_card.Ins.Query(typeId)?.name ?? '');
    ui.ShowCtrl(cell.selected, isSelected);
}
