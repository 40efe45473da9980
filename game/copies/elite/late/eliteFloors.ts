import { ACT_TYPE, ATTR, ELITE_COPY_DAY_NUM, ownAttr, s_map, VQActivityMapMgr } from '#game';
import { MissionTeamMgr, s_map_induck, s_map_induck_item } from '#late';

const TYPE = ACT_TYPE.eliteCopy;
export const FLOORS_PER_CHAPTER = 10;

/** First floor of the chapter that holds a floor. */
export const chapterStart = (map: number): number => map - (map % FLOORS_PER_CHAPTER);

/** The highest floor that the player has passed, 0 for none. */
export const passedFloor = (): number => Object.values(VQActivityMapMgr.Ins.GetActivity(TYPE) ?? {})[0]?.i64PhaseMax ?? 0;

/** The floor to fight next; after the last one there is no such map. */
export const nextEliteFloor = (): number => (passedFloor() ? passedFloor() + 1 : s_map.Ins.GetCopyMapIdFirst(TYPE));

export const eliteFightsLeft = (): number => ELITE_COPY_DAY_NUM - ownAttr(ATTR.eliteFights);

export const levelOfFloor = (floor: number): number | undefined => s_map.Ins.Query(floor)?.needlev;
export const eliteChapterOf = (floor: number): s_map_induck_item | undefined => s_map_induck.Ins.getMapData(floor);
export const isEliteFloor = (floor: number): boolean => levelOfFloor(floor) !== undefined && !!eliteChapterOf(floor);
/** The player's level is high enough. */
export const isFloorReached = (floor: number): boolean => ownAttr(ATTR.level) >= (levelOfFloor(floor) ?? Infinity);

/** The player waits in another team's room. */
export function hasJoinedElite(): boolean {
    const rooms = MissionTeamMgr.Ins;
    return rooms.roomMapOf(TYPE) > 0 && !rooms.IsCaptain();
}
