import { Ins } from '#core';
import { BsnsSerInfoMgr, EVT_ACTIVITY_INFO, EVT_ACTIVITY_LIST, FLAG, FlagBase, type FlagTriggers } from '#game';
import { ActiveTaskMgr } from '#late';

/** Tasks of the activity whose award waits, by the id of their step. */
export class ActiveTaskFlag extends FlagBase {
    static get Ins(): ActiveTaskFlag {
        return Ins(ActiveTaskFlag);
    }
    override flagID = FLAG.activeTask;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_ACTIVITY_INFO, EVT_ACTIVITY_LIST] };
    }

    override UpdateOp(): void {
        const type = ActiveTaskMgr.Ins.ActType;
        this.Reset();
        if (!type) return;
        BsnsSerInfoMgr.Ins.CheckInit(type);
        for (const step of BsnsSerInfoMgr.Ins.GetInfo(type)?.vecItem ?? []) if (step.canGet) this.Set(true, step.id);
    }
}
