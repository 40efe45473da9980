import { Ins } from '#core';
import { ACTIVE_TASK_TITLE, CfgOpFunc, FLAG, WND, type BsnsSerInfoItem, ui } from '#game';
import { ActiveTaskMgr, WndClaimAll, type EventStep } from '#late';

/** The tasks of an activity, each with an award of its own. */
export class WndActiveTask extends WndClaimAll {
    static get Ins(): WndActiveTask {
        return Ins(WndActiveTask);
    }
    static wnd = { id: WND.activityTasks, skin: 'EventClaimWindowSkin', need_black: true };

    /** Another activity may take its turn while the window is open. */
    protected get activity(): number {
        return ActiveTaskMgr.Ins.ActType;
    }
    protected override get head(): string {
        return 'event_summer_png';
    }

    override OnInit(): void {
        super.OnInit();
        this.bindDot(this.curSkin?.award_flag, FLAG.activeTask);
    }

    protected override stepView(step: BsnsSerInfoItem): EventStep {
        const { titleId, goId } = ACTIVE_TASK_TITLE[this.activity];
        return { ...super.stepView(step), title: ui.text(titleId, step.maxPrg1), go: () => CfgOpFunc(goId) };
    }
}
