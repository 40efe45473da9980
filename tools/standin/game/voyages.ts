import { GOD_EXPLORE_EXP_MAX, ITEM } from '#game';
import type { Connection } from './Connection';
import { held } from './items';

/** How many of these voyage points the role can still hold. */
export const roomForPoints = (c: Connection, points: number): number =>
    Math.max(0, Math.min(points, GOD_EXPLORE_EXP_MAX - held(c, ITEM.voyagePoints)));
