import { Ins } from '#core';
import { ATTR, EVT_SEASON_PASS, FLAG, FlagBase, type FlagTriggers } from '#game';
import { s_swl_lev, s_swl_task, SwlMgr } from '#late';

/** Below `tasks` follows the period: 1 the day, 2 the week, 3 the month. */
export const SEASON_PASS_DOT = { levels: 2, tasks: 3 } as const;

/** Gifts of the season pass that wait. */
export class SwlFlag extends FlagBase {
    static get Ins(): SwlFlag {
        return Ins(SwlFlag);
    }
    override flagID = FLAG.swl;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_SEASON_PASS], achievements: Object.keys(s_swl_task.Ins.all_achieve_data).map(Number) };
    }

    override UpdateOp(): void {
        const pass = SwlMgr.Ins;
        this.Reset();
        if (!pass.isOpen()) return;
        const levels = s_swl_lev.Ins.queryAllIds().flatMap(id => s_swl_lev.Ins.query(id) ?? []);
        this.Set(
            levels.some(level => level.can_get_base_gift || level.can_get_advance_gift),
            SEASON_PASS_DOT.levels,
        );
        for (const period of [1, 2, 3]) this.Set(pass.hasTaskAwardCanGet([period]), SEASON_PASS_DOT.tasks, period);
    }
}
