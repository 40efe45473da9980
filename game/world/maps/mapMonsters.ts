import { CacheNew } from '#core';
import {
    BattleHelper,
    BattleMgr,
    CAMP,
    FML_RUN_FOR_DIS,
    MapPlayerBase,
    PlayerMainMgr,
    ROLE_ATTR,
    ROLE_BARS,
    RoleInfoMgr,
    WndUIBottom,
} from '#game';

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
    role.Create(info, CAMP.foes);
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

/** Sends the hero up to a figure, for one of `RUN_FOR`. Returns whether he has to run; beside it he acts at once. */
export function runUpTo(figure: { worldX: number; worldY: number }, purpose: number, param?: number, monsterId?: number): boolean {
    const team = PlayerMainMgr.Ins,
        near = BattleHelper.Ins.GetRunForPos(team.hero.worldX, team.hero.worldY, figure.worldX, figure.worldY, FML_RUN_FOR_DIS);
    if (!near) {
        team.DoActImm(purpose, param, monsterId);
        return false;
    }
    team.StopRun();
    WndUIBottom.Ins.ShowEffect(purpose);
    team.RunToFor(near.x, near.y, purpose, param, monsterId);
    return true;
}
