import type { Button, DisplayObject } from '#engine';
import { AddRmbMgr, BsnsSerInfoMgr, checkBagRoom, ui, type BsnsSerInfoItem } from '#game';
import { packagePriceText } from '#late';
import { TEXT } from '#texts';

interface StepButton {
    button?: Button;
    /** The red dot. */
    flag?: DisplayObject;
    /** Stands in the button's place once the step is claimed; without it the button stays, and says so. */
    done?: DisplayObject;
}

/** Draws the button of an activity's step that sells a package: its price, then the claim, then done. */
export function showStepButton({ button, flag, done }: StepButton, step: BsnsSerInfoItem | undefined): void {
    const isDone = !!step?.hasGet;
    ui.SetBtnText(
        button,
        isDone ? ui.text(TEXT.alreadyClaimed) : step?.canGet ? ui.text(TEXT.claimLightPetGift) : packagePriceText(step?.maxPrg2 ?? 0),
    );
    ui.SetEnable(button, !!step && !isDone);
    ui.ShowCtrl(button, !isDone || !done);
    ui.ShowCtrl(done, isDone);
    ui.ShowCtrl(flag, !!step?.canGet);
}

/** Claims the step, or buys its package. */
export function tapStep(step: BsnsSerInfoItem | undefined): void {
    if (!step || step.hasGet) return;
    if (!step.canGet) AddRmbMgr.Ins.PrepareToBuy2(step.maxPrg2);
    else if (checkBagRoom()) BsnsSerInfoMgr.Ins.AskGetAward(step);
}
