import { Observer } from '#core';
import {
    BsnsSerInfoMgr,
    bus_list_ser,
    CfgOpFunc,
    EVT_ACTIVITY_INFO,
    EVT_ACTIVITY_LIST,
    EVT_SERVER_DAY,
    VQComStr,
    type BaseItemRenderer,
    type BsnsSerInfo,
    type BsnsSerInfoItem,
    ui,
} from '#game';
import { EventStepTbl, stepOfActivity, WndEventPage, type EventStep } from '#late';
import type { EventPageSkin } from '#types';
import { TEXT } from '#texts';

const closed = (step: EventStep): EventStep => ({
    ...step,
    canGet: false,
    go: null,
    notYet: { label: ui.text(TEXT.eventOver), reason: ui.text(TEXT.eventHasEnded) },
});

/**
 * The page of one announced activity: it fetches the activity, counts down and lists its steps. A subclass names the `activity`, whose
 * row in `bus_list_ser` has title, texts and jump, and overrides what differs: `head`, `stepView`, `rowClass`.
 */
export abstract class WndActivityPage<S = EventPageSkin> extends WndEventPage<S> {
    /** Its type; 0 for none. */
    protected abstract get activity(): number;
    protected readonly rowClass: new () => BaseItemRenderer<any, EventStep> = EventStepTbl;

    protected get row() {
        return bus_list_ser.Ins.Query(this.activity);
    }
    protected get info(): BsnsSerInfo | null {
        return BsnsSerInfoMgr.Ins.GetInfo(this.activity);
    }
    protected override get title(): string {
        return this.row?.title ?? '';
    }
    protected override get text(): string {
        return this.row?.desc ?? '';
    }
    protected override leftTime(): number | undefined {
        return BsnsSerInfoMgr.Ins.GetLeftTime(this.activity);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_ACTIVITY_INFO, EVT_ACTIVITY_LIST, EVT_SERVER_DAY]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        this.checkDataNeedRefresh();
        super.OnUpdateUI();
    }

    /** Asks for what is out of date, and marks the activity as seen. */
    protected checkDataNeedRefresh(): void {
        if (this.activity <= 0) return;
        BsnsSerInfoMgr.Ins.CheckInit(this.activity);
        BsnsSerInfoMgr.Ins.UpdateLogVersion(this.activity);
    }

    /** In the order in which they are listed. */
    protected get steps(): BsnsSerInfoItem[] {
        return [...(this.info?.vecItem ?? [])].sort(BsnsSerInfoMgr.Ins.sortDoneDesc);
    }

    /** How a step is shown. */
    protected stepView(step: BsnsSerInfoItem): EventStep {
        const { row } = this;
        return stepOfActivity(step, VQComStr.Format(row?.itemTitle ?? '{0}', step.maxPrg1), {
            progress: `${Math.min(step.curPrg1 || 0, step.maxPrg1)}/${step.maxPrg1}`,
            go: row?.goType ? () => CfgOpFunc(row.goType) : null,
        });
    }

    /** The server pays no more; what was paid for comes by mail. */
    protected get isOver(): boolean {
        return !!this.info && BsnsSerInfoMgr.Ins.GetLeftTime(this.activity) <= 0;
    }
    private wasOver = false;

    protected override onTime(): void {
        super.onTime();
        if (this.isOver === this.wasOver) return;
        this.wasOver = this.isOver;
        this.OnUpdateUI();
    }

    protected showList(): void {
        const steps = this.steps.map(step => this.stepView(step)),
            // Where the steps stand in the order of their days, the claimed ones come first.
            first = steps.findIndex(step => !step.hasGet);
        this.fill(this.isOver ? steps.map(closed) : steps, this.rowClass, first);
    }
}
