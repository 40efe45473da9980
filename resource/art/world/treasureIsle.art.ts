// The ground of the treasure map. Wherever treasure can lie, a round is paved.
import { TREASURE_SPOTS } from '../../../game/constants/treasureSpots';
import { drawGround, SAND, type Place } from '../ground';
import type { Art } from '../recipes';

/** The ways from place to place, by their numbers from 1. */
const WAYS = [
    [12, 5, 7, 6, 15, 8, 9, 11, 10, 1, 12],
    [1, 14, 3, 2, 13, 4, 5],
    [8, 12, 13],
];

const ISLE: Place = {
    size: [3264, 2688],
    roads: WAYS.map(way => ({ points: way.map(n => TREASURE_SPOTS[n - 1]) })),
    courts: TREASURE_SPOTS.map(([x, y]): [number, number, number] => [x, y, 110]),
    clear: TREASURE_SPOTS.map(([x, y]): [number, number, number, number] => [x, y, 160, 110]),
};

export default { singles: () => ({ treasure_isle_jpg: drawGround(SAND, ISLE) }) } satisfies Art;
