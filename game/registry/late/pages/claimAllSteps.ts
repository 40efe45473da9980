import { BsnsSerInfoMgr, checkBagRoom, MsgVX4, ui, type BsnsSerInfoItem } from '#game';
import { WndActivityPage } from '#late';
import type { EventClaimWindowSkin } from '#types';
import { TEXT } from '#texts';

const claimable = (type: number): BsnsSerInfoItem[] => (BsnsSerInfoMgr.Ins.GetInfo(type)?.vecItem ?? []).filter(step => step.canGet);

/** Claims every step of an activity that waits, with one request. */
export function claimAllSteps(type: number): void {
    const steps = claimable(type).map(step => step.id);
    if (!steps.length) ui.refuse(TEXT.nothingToClaim);
    else if (checkBagRoom()) MsgVX4.AskOneKeyActAward(steps.length, steps).send();
}

/** An activity in a window of its own, with a button for all steps below them. */
export abstract class WndClaimAll extends WndActivityPage<EventClaimWindowSkin> {
    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('one_award', () => claimAllSteps(this.activity));
    }

    protected override showList(): void {
        super.showList();
        ui.toggleAbleShow(this.curSkin?.one_award, claimable(this.activity).length > 0, TEXT.nothingToClaim);
    }
}
