// What holds for the bosses of the areas wherever they are fought: on the world map, in the boss hall and in the guild's hunt.
import {
    ACT_TYPE,
    askToPay,
    ATTR,
    checkBagRoom,
    ITEM,
    MainCommon,
    OPEN_WB_REBORN_VIPLEV,
    ownAttr,
    s_map,
    ui,
    type s_map_item,
    VQGuildMgr,
} from '#game';
import {
    BossInfoMgr,
    getActTypeOpnLev,
    getBossLeftAmount,
    getCurRebornAmount,
    getMaxRebornAmount,
    getRebornBossCost,
    getRebornBossCostType,
    hasReachedBoss,
    s_map_ext,
} from '#late';
import { TEXT } from '#texts';

const TYPE = ACT_TYPE.areaBoss;

/** The level of the guild that a boss asks for. */
export const guildLevelFor = (mapId: number): number => s_map_ext.Ins.Query(mapId)?.limit_lev ?? 0;

/** The bosses that the player may be reminded of, the lowest first: he and his guild have the levels for them. */
export function bossesWithinReach(type: number = TYPE): s_map_item[] {
    const guild = VQGuildMgr.Ins.GetMyGuildInfo();
    if (!guild) return [];
    return s_map.Ins.mapsOf(type)
        .filter(it => it.needlev <= ownAttr(ATTR.level) && s_map_ext.Ins.Query(it.id) && guildLevelFor(it.id) <= guild.lev)
        .sort((a, b) => a.needlev - b.needlev);
}

/** Whether the player may fight a boss now; if not, he is told why. @param buy offers him a fight when he has none left */
export function mayFightAreaBoss(map: s_map_item, buy: () => unknown): boolean {
    const level = Math.max(map.needlev, getActTypeOpnLev(map.activity_type));
    if (!hasReachedBoss(map)) return ui.refuse(TEXT.areaBossNeedsMap, s_map.Ins.QueryName(map.neednormal_Mapid));
    if (!MainCommon.CheckOpen(level)) return ui.refuse(TEXT.opensAtTaskLevel, level);
    if (getBossLeftAmount(map.activity_type) > 0) return checkBagRoom();
    buy();
    return false;
}

export const hasRevivals = (type: number = TYPE): boolean => getCurRebornAmount(type) < getMaxRebornAmount(type);

/** A dead boss comes back for a fight: at once for a ticket that the player holds, else after a question for premium money. */
export function reviveBoss(map: s_map_item, fight: () => unknown): void {
    const ticket = getRebornBossCostType(map.id),
        price = getRebornBossCost(map.id);
    if (!MainCommon.CheckVipLev(OPEN_WB_REBORN_VIPLEV)) return void ui.refuse(TEXT.bossRevivalNeedsVip, OPEN_WB_REBORN_VIPLEV);
    if (!ticket) return;
    if (!hasRevivals(map.activity_type)) return void ui.refuse(TEXT.bossRevivalsUsed);
    if (MainCommon.CheckItemNumEx(ticket, 1)) return void fight();
    if (!MainCommon.CheckItemNumEx(ITEM.premiumMoney, price)) return MainCommon.ItemUnEnoughTips(ITEM.premiumMoney, price);
    askToPay(() => (BossInfoMgr.Ins.getBossInfo(map.id)?.isDead() ? ui.text(TEXT.askReviveBoss, price) : ''), fight);
}
