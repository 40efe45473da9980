import { Ins } from '#core';
import {
    AchieveMgr,
    ACT_TYPE,
    ATTR,
    DailyActRecordMgr,
    EVT_ACTIVITY_MAPS,
    EVT_GUILD_INFO,
    EVT_HUNT_SHOP_LOG,
    EVT_SERVER_TICK,
    EVT_SHOP_GOODS,
    FLAG,
    FlagBase,
    GOAL,
    GOAL_CATEGORY,
    HUNT_BOSS_OPEN_LEV,
    HUNT_DOT,
    RechargeFirstMgr,
    VQGuildMgr,
    type FlagTriggers,
} from '#game';
import { getBossLeftAmount, HuntBossMgr, HuntSupplyMgr, supplyOf } from '#late';

/** The supplies were looked at today. */
const SEEN = 1;

/** A goal of the guild's hunt can be claimed, or a boss be hunted. */
export class HuntBossFlag extends FlagBase {
    static get Ins(): HuntBossFlag {
        return Ins(HuntBossFlag);
    }

    override flagID = FLAG.huntBoss;

    protected override triggers(): FlagTriggers {
        return { achievements: [GOAL.huntPoints], events: [EVT_ACTIVITY_MAPS, EVT_GUILD_INFO, EVT_SERVER_TICK] };
    }

    override UpdateOp(): void {
        this.Reset();
        if ((VQGuildMgr.Ins.GetMyGuildInfo()?.lev ?? 0) < HUNT_BOSS_OPEN_LEV) return;
        // Awards can be claimed by way of the boxes while the hall is shut.
        this.Set(AchieveMgr.Ins.CanGetAny(GOAL_CATEGORY.hunt, GOAL.huntPoints), HUNT_DOT.award);
        this.Set(HuntBossMgr.Ins.isHuntTime() && getBossLeftAmount(ACT_TYPE.areaBoss) > 0, HUNT_DOT.fight);
    }
}

/** The hunt's supplies are on sale, until the player has looked at them. */
export class HuntSupplyFlag extends FlagBase {
    static get Ins(): HuntSupplyFlag {
        return Ins(HuntSupplyFlag);
    }

    override flagID = FLAG.huntSupply;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.isFirstRechargeFlag], events: [EVT_SHOP_GOODS, EVT_HUNT_SHOP_LOG, EVT_SERVER_TICK] };
    }

    override UpdateOp(): void {
        this.Reset();
        if (DailyActRecordMgr.Ins.get(SEEN) || !HuntSupplyMgr.Ins.CheckTime() || !RechargeFirstMgr.Ins.isGot()) return;
        for (const type of [1, 2]) {
            const supply = supplyOf(type);
            if (!supply) return;
            this.Set(!supply.isSoldOut, type);
        }
    }

    updFlag(): void {
        DailyActRecordMgr.Ins.set(SEEN);
        this.Notify();
    }
}
