import { CacheDelete, CacheNew } from '#core';
import { BattleMgr, MapPlayerBase, PlayerMainMgr, ROLE_ATTR, ROLE_BARS, RoleInfoMgr } from '#game';

export const BOSS_NAME_COLOR = 0xe208d3;

export interface MonsterOrder {
    /** Row of `role_info`. */
    look: number;
    name: string;
    /** One of the map's monster positions. */
    position: number;
    /** Role attributes, by `ROLE_ATTR`. */
    attrs: Record<number, number>;
    /** Without one it faces the middle of the map. */
    facing?: number;
}

/** Puts a monster on the map; none without such a look or position. */
export function putUpMonster({ look, name, position, attrs, facing }: MonsterOrder): MapPlayerBase | null {
    const map = BattleMgr.Ins.GetMapRCInfo(),
        place = map?.monsPosArr[position],
        info = RoleInfoMgr.Ins.Query(look);
    if (!place || !info) return null;
    const role = CacheNew(MapPlayerBase);
    role.Create(info, 2);
    if (facing) role.ROLE_DIR = facing;
    else role.RoleDirTo(map.mW / 2 - place[0], map.mH / 2 - place[1]);
    for (const [id, value] of Object.entries(attrs)) role.AttrMgr.SetAttr(Number(id), value);
    role.SetName(name);
    role.Born(...place, position);
    role.Load();
    role.visible = PlayerMainMgr.MAP_MODEL_DEF_VISIBLE;
    role.ShowUIInfo(ROLE_BARS.map);
    return role;
}

/** The same for a boss, whose name has a colour of its own. @param key what the boss is known by */
export function putUpBoss(look: number, name: string, position: number, key: number): MapPlayerBase | null {
    return putUpMonster({ look, name, position, attrs: { [ROLE_ATTR.nameColor]: BOSS_NAME_COLOR, [ROLE_ATTR.key]: key } });
}

export function takeOffMap(object: { Release(): void } | null | undefined): void {
    object?.Release();
    CacheDelete(object);
}
