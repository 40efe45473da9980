import { Ins } from '#core';
import {
    ACT_TYPE,
    ATTR,
    EVT_CIRCLE_BOSS_PROGRESS,
    EVT_GOD_RELIC,
    FLAG,
    FlagBase,
    GOD_RELIC_OPEN_LEV,
    ITEM,
    MainCommon,
    VQActivityMapMgr,
    type FlagTriggers,
} from '#game';
import { GodRelicMgr } from '#late';

/** By activity type: circles are left. */
export class CircleBossFlag extends FlagBase {
    static get Ins(): CircleBossFlag {
        return Ins(CircleBossFlag);
    }

    override flagID = FLAG.circleBoss;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_CIRCLE_BOSS_PROGRESS] };
    }

    override UpdateOp(): void {
        this.Reset();
        const run = VQActivityMapMgr.Ins.GetActivityItem(ACT_TYPE.circleBoss);
        this.Set(MainCommon.CheckTeamLev(GOD_RELIC_OPEN_LEV) && !!run && !run.IsPhaseMax && run.RemainAmount > 0, ACT_TYPE.circleBoss);
    }
}

/** An exchange at the god relic is possible. */
export class GodRelicFlag extends FlagBase {
    static get Ins(): GodRelicFlag {
        return Ins(GodRelicFlag);
    }

    override flagID = FLAG.godRelic;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level, ITEM.relicMaterial], events: [EVT_GOD_RELIC] };
    }

    override UpdateOp(): void {
        this.Reset();
        this.Set(GodRelicMgr.Ins.canConvert);
    }
}
