import { Ins } from '#core';
import { EVT_MAP_ACTIVITY_PROGRESS, EVT_TOWER_PROGRESS, FLAG, FlagBase, GOAL, type FlagTriggers } from '#game';
import { KING_WAY_TABS, KingGodWayMgr, MainLineMapActMgr } from '#late';

/** Tabs of the king god's way with a gift to take. */
export class KingGodWayFlag extends FlagBase {
    static get Ins(): KingGodWayFlag {
        return Ins(KingGodWayFlag);
    }
    override flagID = FLAG.kingGodWay;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_MAP_ACTIVITY_PROGRESS, EVT_TOWER_PROGRESS], achievements: [GOAL.mainLineGift] };
    }

    override UpdateOp(): void {
        for (const { tab, ladder } of KING_WAY_TABS)
            this.Set(!!ladder && KingGodWayMgr.Ins.isValid(tab) && MainLineMapActMgr.Ins.hasAward(ladder), tab);
    }
}
