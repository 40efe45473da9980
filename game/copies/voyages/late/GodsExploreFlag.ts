import { Ins } from '#core';
import {
    ATTR,
    EVT_VOYAGE_INFO,
    EVT_VOYAGES,
    FLAG,
    FlagBase,
    VOYAGE_DOT,
    type FlagTriggers,
    ITEM,
    MainCommon,
    MINUTE_MS,
    s_sys_open_limit,
    s_voyage_privilege,
    SYSTEM,
} from '#game';
import { GodExploreMgr } from '#late';

/** What can be done for the voyages. */
export class GodsExploreFlag extends FlagBase {
    static get Ins(): GodsExploreFlag {
        return Ins(GodsExploreFlag);
    }

    override flagID = FLAG.godsExplore;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_VOYAGES, EVT_VOYAGE_INFO], attrs: [ATTR.level, ITEM.voyagePoints], every: MINUTE_MS };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!s_sys_open_limit.Ins.checkOpen(SYSTEM.exploration)) return;
        const voyages = GodExploreMgr.Ins,
            { nPrivilegeLev, nPrivilegeLevFlag } = voyages.getVoyaInfo(),
            next = s_voyage_privilege.Ins.Query(nPrivilegeLev + 1);
        this.Set(voyages.canReceive(), VOYAGE_DOT.newTask);
        this.Set(voyages.canLevUp(), VOYAGE_DOT.levelUp);
        this.Set(voyages.canReceive() || voyages.canGot(), VOYAGE_DOT.tasks);
        this.Set(!!next && MainCommon.CheckOpen(next.user_lev, next.open_day) && nPrivilegeLev < nPrivilegeLevFlag, VOYAGE_DOT.privilege);
    }
}
