import { Ins } from '#core';
import { EVT_WEEK_ACTIVITIES, EVT_WEEK_ACTIVITY_PROGRESS, FLAG, FlagBase, type FlagTriggers } from '#game';
import { s_week_activity_order, WEEK_BUTTON, WeekActivityMgr, type WeekKind } from '#late';

const KINDS: WeekKind[] = [1, 2];

/** Steps of the week's activities that can be claimed, by the kind of week, the kind of button and the activity. */
export class WeekActFlag extends FlagBase {
    static get Ins(): WeekActFlag {
        return Ins(WeekActFlag);
    }
    override flagID = FLAG.weekAct;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_WEEK_ACTIVITIES, EVT_WEEK_ACTIVITY_PROGRESS] };
    }

    override UpdateOp(): void {
        const week = WeekActivityMgr.Ins;
        this.Reset();
        for (const kind of KINDS)
            for (const id of week.getAllActArr(kind)) {
                const table = s_week_activity_order.Ins;
                this.Set(
                    table.views(table.queryItemByType(id)).some(step => week.isCanGet(id, step.order)),
                    kind,
                    WEEK_BUTTON.activity,
                    id,
                );
            }
    }
}
