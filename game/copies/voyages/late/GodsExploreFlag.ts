import { Ins } from '#core';
import {
    ATTR,
    EVT_VOYAGE_INFO,
    EVT_VOYAGES,
    FLAG,
    FlagBase,
    type FlagTriggers,
    ITEM,
    MainCommon,
    MINUTE_MS,
    s_sys_open_limit,
    s_voyage_privilege,
    SYSTEM,
} from '#game';
import { GodExploreMgr } from '#late';

/** Voyages: something can be sent or collected (0), a task taken on (1), the level raised (2), a privilege's gift claimed (3). */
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
        this.Set(voyages.canReceive(), 1);
        this.Set(voyages.canLevUp(), 2);
        this.Set(voyages.canReceive() || voyages.canGot(), 0);
        this.Set(!!next && MainCommon.CheckOpen(next.user_lev, next.open_day) && nPrivilegeLev < nPrivilegeLevFlag, 3);
    }
}
