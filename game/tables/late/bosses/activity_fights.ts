// Fights of activities that are counted by the day: how many are left and bought, and what another costs. Types are activity types.
import {
    ACT_TYPE,
    ACTIVITY_MAP_NAMES,
    ARENA_BOSS_OPEN_LEV,
    ATTR,
    BattleMgr,
    AREA_BOSS_BUY_RESET_NUM,
    CIRCLE_BOSS_BUY_RESET_NUM,
    CIRCLE_BOSS2_OPN_LEV,
    CIRCLE_BOSS_OPN_LEV,
    DART_BUY_REFRESH_COST,
    DART_BUY_REFRESH_MAX_AMOUNT,
    DART_BUY_ROB_MAX_AMOUNT,
    GetWBossRebornItemType,
    GetWBossRebornPrice,
    HUNT_BOSS_COST,
    ITEM,
    NEW_WORLD_BOSS_MAX_COUNT,
    ownAttr,
    PRICE_LIST,
    s_activity_instance,
    s_map,
    s_sacrifice_price,
    s_sys_open_limit,
    s_vip_2,
    SECRET_BOSS_BUY_RESET_NUM,
    SHIP_DART_BUY_RESET_NUM,
    SerTimeMgr,
    SYSTEM,
    VIP_RIGHT,
    VQActivityMapMgr,
    VQComAttrMgr,
    VQComStr,
    WBOSS_OPEN_LEV,
    type s_map_item,
} from '#game';
import { BossFightMgr, DartInfoMgr, MarriageMgr, s_couple_chuangong, VQSSJSMgr } from '#late';
import { TEXT } from '#texts';

/** How many fights one purchase brings. */
const PER_PURCHASE: ByType = {
    [ACT_TYPE.areaBoss]: AREA_BOSS_BUY_RESET_NUM,
    [ACT_TYPE.worldBoss]: SECRET_BOSS_BUY_RESET_NUM,
    [ACT_TYPE.circleBoss]: CIRCLE_BOSS_BUY_RESET_NUM,
    [ACT_TYPE.circleBoss2]: CIRCLE_BOSS_BUY_RESET_NUM,
    [ACT_TYPE.shipDart]: SHIP_DART_BUY_RESET_NUM,
    [ACT_TYPE.dartRob]: 3,
};

type ByType = Readonly<Record<number, number>>;
/** VIP right that allows more fights, the ticket that pays one, and the price list. */
const VIP_RIGHTS: ByType = {
    [ACT_TYPE.areaBoss]: VIP_RIGHT.areaBossFights,
    [ACT_TYPE.worldBoss]: VIP_RIGHT.worldBossFights,
    [ACT_TYPE.circleBoss]: VIP_RIGHT.circleBossFights,
    [ACT_TYPE.circleBoss2]: VIP_RIGHT.circleBossFights2,
    [ACT_TYPE.shipDart]: VIP_RIGHT.escorts,
    [ACT_TYPE.dartRob]: VIP_RIGHT.robberies,
};
const TICKETS: ByType = {
    [ACT_TYPE.worldBoss]: ITEM.worldBossTicket,
    [ACT_TYPE.areaBoss]: ITEM.huntBossTicket,
    [ACT_TYPE.dartRefresh]: ITEM.dartRefreshTicket,
    [ACT_TYPE.dartRob]: ITEM.dartRobTicket,
};
const PRICE_LISTS: ByType = {
    [ACT_TYPE.worldBoss]: PRICE_LIST.worldBossFight,
    [ACT_TYPE.circleBoss]: PRICE_LIST.circleBossFight,
    [ACT_TYPE.circleBoss2]: PRICE_LIST.circleBossFight2,
    [ACT_TYPE.dartRob]: PRICE_LIST.robbery,
    [ACT_TYPE.shipDart]: PRICE_LIST.escort,
};

const vipValue = (right: number): number => s_vip_2.Ins.Query(right, ownAttr(ATTR.vipLevel));

export function getMapTypeDesc(type: number): string {
    return VQComStr.Ins.Get(
        type === ACT_TYPE.areaBoss
            ? TEXT.kindAreaBoss
            : type === ACT_TYPE.activityBoss || type === ACT_TYPE.worldBoss
              ? TEXT.kindHuntBoss + type - 51
              : TEXT.kindBoss,
    );
}

export function getActMapName(type: number): string {
    return ACTIVITY_MAP_NAMES.map[type] ?? ACTIVITY_MAP_NAMES.default_name;
}

export function getActTypeOpnLev(type: number): number {
    switch (type) {
        case ACT_TYPE.areaBoss:
            return ARENA_BOSS_OPEN_LEV;
        case ACT_TYPE.worldBoss:
            return WBOSS_OPEN_LEV;
        case ACT_TYPE.circleBoss:
            return CIRCLE_BOSS_OPN_LEV;
        case ACT_TYPE.circleBoss2:
            return CIRCLE_BOSS2_OPN_LEV;
        case ACT_TYPE.shipDart:
        case ACT_TYPE.dartRefresh:
            return s_sys_open_limit.Ins.getLev(SYSTEM.escort);
        case ACT_TYPE.dartRob:
            return s_sys_open_limit.Ins.getLev(SYSTEM.escortRob);
        default:
            return 0;
    }
}

// Fights of today

export function getMaxAmount(type: number): number {
    switch (type) {
        case ACT_TYPE.areaBoss:
        case ACT_TYPE.shipDart:
            return s_activity_instance.Ins.GetFightNum(type);
        case ACT_TYPE.worldBoss:
            return NEW_WORLD_BOSS_MAX_COUNT;
        case ACT_TYPE.dartRob:
            return DART_BUY_ROB_MAX_AMOUNT;
        case ACT_TYPE.dartRefresh:
            return DART_BUY_REFRESH_MAX_AMOUNT;
        default:
            return 0;
    }
}

export function getBossLeftAmount(type: number): number {
    const dart = DartInfoMgr.Ins.getAmountInfo();
    switch (type) {
        case ACT_TYPE.areaBoss:
        case ACT_TYPE.circleBoss:
        case ACT_TYPE.circleBoss2:
            return VQActivityMapMgr.Ins.GetAttMapData(type)?.RemainAmount ?? 0;
        case ACT_TYPE.worldBoss:
            return BossFightMgr.Ins.getBuyInfo(type)?.leftCount ?? 0;
        case ACT_TYPE.shipDart:
            return dart.leftDartAmont;
        case ACT_TYPE.dartRob:
            return dart.leftRobAmount;
        case ACT_TYPE.dartRefresh:
            return dart.leftFreeRefreshAmount + dart.leftBuyRefreshAmount;
        case ACT_TYPE.marriageTransfer:
            return MarriageMgr.Ins.getInfo().transferLftCount;
        case ACT_TYPE.vieGuard:
            return VQSSJSMgr.Ins.GetAttMapData(type)?.RemainAmount ?? VQSSJSMgr.Ins.MaxFightNum;
        default:
            return 0;
    }
}

export function getBossBuyedAmount(type: number): number {
    const dart = DartInfoMgr.Ins.getAmountInfo();
    switch (type) {
        case ACT_TYPE.areaBoss:
        case ACT_TYPE.circleBoss:
        case ACT_TYPE.circleBoss2:
            return VQActivityMapMgr.Ins.GetAttMapData(type)?.BuyAmount ?? 0;
        case ACT_TYPE.worldBoss:
            return BossFightMgr.Ins.getBuyInfo(type)?.buyCount ?? 0;
        case ACT_TYPE.shipDart:
            return dart.buyShipTimes;
        case ACT_TYPE.dartRob:
            return dart.buyedRobAmount;
        case ACT_TYPE.dartRefresh:
            return dart.buyedRefreshAmount;
        case ACT_TYPE.marriageTransfer:
            return MarriageMgr.Ins.getInfo().buyedTransferCount;
        default:
            return 0;
    }
}

// Buying one more

export function getBossVipType(type: number): number {
    return VIP_RIGHTS[type] ?? 0;
}

export function getMaxBuyAmount(type: number): number {
    if (type === ACT_TYPE.marriageTransfer) return s_couple_chuangong.Ins.query(ownAttr(ATTR.level))?.max_count ?? 0;
    return getBossVipType(type) && vipValue(getBossVipType(type));
}

export function getBossFightCostType(type: number): number {
    return TICKETS[type] ?? 0;
}

export function fightsPerPurchase(type: number): number {
    return PER_PURCHASE[type] ?? 1;
}

/** The ticket while the player has one, else premium money. */
export function getBossBuyCostType(type: number): number {
    return hasTicket(type) ? getBossFightCostType(type) : ITEM.premiumMoney;
}

export function getBossCostNum(type: number): number {
    return hasTicket(type) ? 1 : getBossBuyCost(type);
}

export function getBossSacType(type: number): number {
    return PRICE_LISTS[type] ?? 0;
}

export function getBossBuyCost(type: number): number {
    switch (type) {
        case ACT_TYPE.areaBoss:
            return HUNT_BOSS_COST;
        case ACT_TYPE.dartRefresh:
            return DART_BUY_REFRESH_COST;
        case ACT_TYPE.marriageTransfer:
            return MarriageMgr.Ins.getTransferCost();
        default:
            return getBossSacType(type) && s_sacrifice_price.Ins.QueryPrice(getBossSacType(type), getBossBuyedAmount(type));
    }
}

function hasTicket(type: number): boolean {
    const ticket = getBossFightCostType(type);
    return ticket !== 0 && VQComAttrMgr.Ins.HasItem(ticket);
}

/** How often fights of a type can still be bought today. */
export const fightPurchasesLeft = (type: number): number => Math.max(0, getMaxBuyAmount(type) - getBossBuyedAmount(type));

/** The lowest VIP level at which more fights of a type can be bought in a day, 0 when there is none. */
export function nextVipForFights(type: number): number {
    const right = getBossVipType(type),
        next = s_vip_2.Ins.QueryNextVip(right, ownAttr(ATTR.vipLevel)) ?? 0;
    return next > s_vip_2.Ins.GetMaxVip(right) ? 0 : next;
}

/** Seconds until a fight comes back; 0 while none is missing. */
export function recoveryLeft(type: number = ACT_TYPE.areaBoss): number {
    const fights = VQActivityMapMgr.Ins.GetAttMapData(type),
        rule = s_activity_instance.Ins.Query(type);
    if (!fights || !rule || fights.nAmount <= 0 || fights.RemainAmount >= rule.amount) return 0;
    return Math.max(0, rule.recover_time - (SerTimeMgr.Ins.NowRelSec - fights.nLastRecoverTime));
}

/** Whether the player has come as far as the stage where a boss lives. In the town his stage counts. */
export const hasReachedBoss = (map: s_map_item): boolean => BattleMgr.Ins.getNorMapId() >= map.neednormal_Mapid;

// Revivals of area bosses

export function getMaxRebornAmount(type: number): number {
    return type === ACT_TYPE.areaBoss ? vipValue(VIP_RIGHT.bossRevivals) : 0;
}

export function getCurRebornAmount(type: number): number {
    return type === ACT_TYPE.areaBoss ? ownAttr(ATTR.bossRebirths) : 0;
}

export function getRebornBossCostType(mapId: number): number {
    const map = s_map.Ins.Query(mapId);
    return map?.activity_type === ACT_TYPE.areaBoss ? GetWBossRebornItemType(map.needlev) : 0;
}

export function getRebornBossCost(mapId: number): number {
    const map = s_map.Ins.Query(mapId);
    return map?.activity_type === ACT_TYPE.areaBoss ? GetWBossRebornPrice(map.needlev) : 0;
}
