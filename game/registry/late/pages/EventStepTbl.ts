import type { Button } from '#engine';
import { AddRmbMgr, BaseItemRenderer, BsnsSerInfoMgr, checkBagRoom, MainCommon, ui, type BsnsSerInfoItem } from '#game';
import { packageContents, packagePriceText } from '#late';
import type { EventStepTblSkin } from '#types';
import { TEXT } from '#texts';

/** A step of any event: what it takes, what it pays, and one button that claims, leads on or is done. */
export interface EventStep {
    /** With markup. */
    title: string;
    /** "3/10" */
    progress?: string;
    items: readonly MainCommon.GiftEntry[];
    canGet: boolean;
    hasGet: boolean;
    /** Claims the award. Called once the bag has room. */
    claim: () => unknown;
    /** The package for money that brings it: the row shows its premium money and its price, and buys it unless `go` says otherwise. */
    pkg?: number;
    /** Leads to where the step is reached, or sells it. */
    go?: (() => unknown) | null;
    /** In place of "go there". */
    goText?: string;
    /** In place of "not reached", where nothing leads there; a tap tells the reason. */
    notYet?: { label?: string; reason: string };
    /** Text that says why its award can't be claimed yet. */
    refusal?: number | false;
    /** The award needs no room in the bag. */
    needsNoRoom?: boolean;
}

/** The step of an announced activity. */
export const stepOfActivity = (step: BsnsSerInfoItem, title: string, more: Partial<EventStep> = {}): EventStep => ({
    title,
    items: step.itemObj,
    canGet: step.canGet,
    hasGet: step.hasGet,
    claim: () => BsnsSerInfoMgr.Ins.AskGetAward(step),
    ...more,
});

const wayOf = ({ pkg, go }: EventStep) => (pkg && go === undefined ? () => AddRmbMgr.Ins.PrepareToBuy2(pkg) : go);

/** Draws a step on any skin that has some of the parts of its row. */
export function showEventStep(parts: Partial<Omit<EventStepTblSkin, 'get'>> & { get?: Button }, step: EventStep): void {
    const { title, progress = '', items, canGet, hasGet, pkg, notYet, refusal } = step,
        go = wayOf(step),
        goText = pkg ? packagePriceText(pkg) : step.goText;
    ui.SetTextFlow(parts.title, title);
    ui.SetTextByFlag(parts.progress, progress, canGet || hasGet);
    MainCommon.showGiftWithEffects(canGet || hasGet || !pkg ? items : packageContents(pkg, items), parts as EventStepTblSkin, 'item');
    ui.ShowCtrl(parts.get, !hasGet);
    // A button that claims stands out from one that only leads elsewhere.
    if (parts.get) parts.get.skinName = !canGet && go && !goText ? 'ButtonSmallJadeSkin' : 'ButtonSmallSkin';
    ui.SetBtnText(
        parts.get,
        canGet
            ? ui.text(TEXT.claimStepAward)
            : go
              ? (goText ?? ui.text(TEXT.goToTask))
              : (notYet?.label ?? (pkg ? goText! : ui.text(TEXT.goalNotYetReached))),
    );
    ui.toggleAbleShow(parts.get, !refusal && (canGet || !!go), refusal || (notYet?.reason ?? TEXT.goalNotYetReached));
    ui.ShowCtrl(parts.flag, canGet && !refusal);
    ui.ShowCtrl(parts.isDone, hasGet);
}

/** The deed of its button. */
export function tapEventStep(step: EventStep): void {
    const { canGet, hasGet, claim, needsNoRoom } = step;
    if (hasGet) return;
    if (!canGet) wayOf(step)?.();
    else if (needsNoRoom || checkBagRoom()) claim();
}

export class EventStepTbl extends BaseItemRenderer<EventStepTblSkin, EventStep> {
    static skin = 'EventStepTblSkin';

    override OnCreateTbl(): void {
        ui.AddClickCTEvt(this.parts.get, () => tapEventStep(this.data), this, 500);
    }

    override OnDataChg(): void {
        showEventStep(this.parts, this.data);
    }
}
