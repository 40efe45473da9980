import { Ins } from '#core';
import {
    ACT_TYPE,
    ATTR,
    EVT_ACTIVITY_MAPS,
    EVT_BOSS_BUYS,
    EVT_BOSS_DIGS,
    EVT_BOSS_HEALTH,
    EVT_MAP,
    EVT_SERVER_TICK,
    EVT_WORLD_BOSSES,
    FLAG,
    FlagBase,
    MainCommon,
    PERSONAL_BOSS_OPN_LEV,
    s_map,
    VQActivityMapMgr,
    WBOSS_OPEN_LEV,
    type FlagTriggers,
    type s_map_item,
} from '#game';
import { BossDigMgr, BossFightMgr, BossInfoMgr, getActTypeOpnLev, getBossLeftAmount, hasReachedBoss } from '#late';

/** A personal boss can be fought. */
export class WorldPBossFlag extends FlagBase {
    static get Ins(): WorldPBossFlag {
        return Ins(WorldPBossFlag);
    }

    override flagID = FLAG.personalBoss;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_ACTIVITY_MAPS] };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!MainCommon.CheckTeamLev(PERSONAL_BOSS_OPN_LEV)) return;
        VQActivityMapMgr.Ins.GetActivityEx(ACT_TYPE.personalBoss);
        this.Set(VQActivityMapMgr.Ins.GetFreeMapNum(ACT_TYPE.personalBoss) > 0);
    }
}

/** A boss of an area lives, and the player may fight it. */
export class BossPeopleFlag extends FlagBase {
    static get Ins(): BossPeopleFlag {
        return Ins(BossPeopleFlag);
    }

    override flagID = FLAG.bossPeople;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level, ATTR.mainMap], events: [EVT_ACTIVITY_MAPS, EVT_MAP, EVT_WORLD_BOSSES] };
    }

    override UpdateOp(): void {
        this.Reset();
        const type = ACT_TYPE.areaBoss,
            bosses = BossInfoMgr.Ins.getBossInfos(type) ?? [];
        const isOpen = (map: s_map_item | undefined) => !!map?.can_fight && hasReachedBoss(map);
        if (MainCommon.CheckTeamLev(getActTypeOpnLev(type)) && getBossLeftAmount(type) > 0)
            this.Set(bosses.some(it => !it.isDead() && isOpen(s_map.Ins.Query(it.nMapId))));
    }
}

/** The keys of `NewWorldBossFlag`. */
const KEY = { fight: 1, dig: 2 };

/** A world boss can be fought, or the player may dig where one has fallen. */
export class NewWorldBossFlag extends FlagBase {
    static get Ins(): NewWorldBossFlag {
        return Ins(NewWorldBossFlag);
    }

    override flagID = FLAG.newWorldBoss;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_BOSS_BUYS, EVT_BOSS_HEALTH, EVT_BOSS_DIGS, EVT_SERVER_TICK] };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!MainCommon.CheckTeamLev(WBOSS_OPEN_LEV)) return;
        const maps = s_map.Ins.GetMapArr(ACT_TYPE.worldBoss).map(([id]): number => id);
        this.Set(getBossLeftAmount(ACT_TYPE.worldBoss) > 0 && maps.some(id => BossFightMgr.Ins.canFight(id)), KEY.fight);
        this.Set(
            maps.some(id => BossDigMgr.Ins.canDig(id)),
            KEY.dig,
        );
    }
}
