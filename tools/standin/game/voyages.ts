import { GOD_EXPLORE_EXP_MAX, ITEM, s_free_vip } from '#game';
import type { Connection } from './Connection';
import { freeVipLevel } from './freeVip';
import { held } from './items';

/** How many of these voyage points the role can still hold. */
export function roomForPoints(c: Connection, points: number): number {
    const cap = s_free_vip.Ins.Query(freeVipLevel(c))?.voyage_point_max || GOD_EXPLORE_EXP_MAX;
    return Math.max(0, Math.min(points, cap - held(c, ITEM.voyagePoints)));
}
