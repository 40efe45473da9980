import { ATTR, ITEM, PAPER_COLOR, TaskMgr, TaskObserver, ui, VQAttrObserver, WndBase } from '#game';
import type { TaskResetSkin } from '#types';
import { TEXT } from '#texts';

/** Base of the windows that ask whether a claimed task is to begin anew, for a price. */
export abstract class WndTaskResetBase extends WndBase<TaskResetSkin> {
    protected abstract get taskType(): number;
    /** How many resets a day allows. */
    protected abstract get allowed(): number;
    /** Text for a player who is allowed none. */
    protected abstract readonly noneAllowed: number;
    protected abstract payAndReset(): void;

    protected get used(): number {
        return TaskMgr.Ins.GetResetCount(this.taskType);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('btn_do', this.payAndReset);
    }

    override OnInit(): void {
        super.OnInit();
        for (const id of [ITEM.giftMoney, ITEM.premiumMoney, ATTR.vipLevel]) this.listen(VQAttrObserver, id, this.OnUpdateUI);
        this.listen(TaskObserver, this.taskType, this.onTask);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const left = Math.max(0, this.allowed - this.used);
        ui.SetTextFlow(this.curSkin?.left_times, ui.text(TEXT.purchasesLeftToday, left > 0 ? PAPER_COLOR.green : PAPER_COLOR.red, left));
        ui.toggleAbleShow(this.curSkin?.btn_do, left > 0, this.allowed > 0 ? TEXT.noResetsLeftToday : this.noneAllowed);
    }

    /** After midnight the task has begun anew without a reset. */
    private onTask(): void {
        if (TaskMgr.Ins.ThsHasGot(this.taskType)) this.OnUpdateUI();
        else this.SimpleClose();
    }
}
