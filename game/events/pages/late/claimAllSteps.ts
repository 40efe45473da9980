import { BsnsSerInfoMgr, checkBagRoom, MsgVX4, UIFlyWndMgr } from '#game';
import { TEXT } from '#texts';

const MOST_STEPS = 255;

/** Claims every step of an activity that waits, with one request. */
export function claimAllSteps(type: number): void {
    const steps = (BsnsSerInfoMgr.Ins.GetInfo(type)?.vecItem ?? []).filter(step => step.canGet).map(step => step.id);
    if (!steps.length) UIFlyWndMgr.Ins.openErrorTipWindow2(TEXT.nothingToClaim);
    else if (checkBagRoom()) MsgVX4.AskOneKeyActAward(Math.min(steps.length, MOST_STEPS), steps).send();
}
