import { UIMgr } from '#core';
import { ACT_TYPE, ATTR, BattleMgr, MainCommon, ownAttr, s_map, SYSTEM, type s_map_item } from '#game';

/** The treasure map for the player's level. */
export const treasureGround = (): s_map_item | undefined => s_map.Ins.QueryByLev(ACT_TYPE.treasureMap, ownAttr(ATTR.level));

/** Leads the team to the treasure map. While that is closed the player is told. */
export function enterTreasureMap(): void {
    const map = treasureGround();
    if (!map || !MainCommon.requireSystem(SYSTEM.treasureMap)) return;
    UIMgr.Ins.CloseAllWindow();
    BattleMgr.Ins.TryEnterMap(map);
}
