import { Ins } from '#core';
import { ATTR, EVT_DART, EVT_DART_COUNTS, EVT_DART_ROB_LIST, EVT_SERVER_TICK, FLAG, FlagBase, type FlagTriggers } from '#game';
import { DartInfoMgr, ROB } from '#late';

/** An escort can begin, or what it brought can be collected. */
export class DartFlag extends FlagBase {
    static get Ins(): DartFlag {
        return Ins(DartFlag);
    }

    override flagID = FLAG.dart;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_DART, EVT_DART_COUNTS, EVT_SERVER_TICK] };
    }

    override UpdateOp(): void {
        this.Set(DartInfoMgr.Ins.canDart());
    }
}

/** A cart can be robbed. */
export class DartRobFlag extends FlagBase {
    static get Ins(): DartRobFlag {
        return Ins(DartRobFlag);
    }

    override flagID = FLAG.dartRob;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_DART_COUNTS, EVT_DART_ROB_LIST, EVT_SERVER_TICK] };
    }

    override UpdateOp(): void {
        this.Set(DartInfoMgr.Ins.getRobState() === ROB.allowed);
    }
}
