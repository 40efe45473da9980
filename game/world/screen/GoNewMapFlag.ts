import { Ins } from '#core';
import { ATTR, BattleMgr, EVT_BOSS_ROUNDS, EVT_MAP, FLAG, FlagBase, VQActivityMapMgr, type FlagTriggers } from '#game';

/** Lit when the stage's boss is beaten and the next map waits. */
export class GoNewMapFlag extends FlagBase {
    static get Ins(): GoNewMapFlag {
        return Ins(GoNewMapFlag);
    }

    override flagID = FLAG.goNewMap;

    /** The boss is beaten, whatever the player's level. */
    get FlagCache(): boolean {
        return !!VQActivityMapMgr.Ins.getCanGoNextMapId(BattleMgr.Ins.normal_map_type, false);
    }

    /** The player also has the level of the next map. */
    get FlagCacheX(): boolean {
        return !!VQActivityMapMgr.Ins.getCanGoNextMapId(BattleMgr.Ins.normal_map_type, true);
    }

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_MAP, EVT_BOSS_ROUNDS] };
    }

    override UpdateOp(): void {
        this.Reset();
        this.Set(this.FlagCache, 1);
        this.Set(this.FlagCacheX, 2);
    }
}
