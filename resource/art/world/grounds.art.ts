// The grounds of autumn and winter, and what stands on them. The roads are the paths of the files in `map/`.
import { AUTUMN, drawGround, WINTER, woods, type Place } from '../ground';
import { PROPS } from '../land';
import { C, dot, oval, path, rect, stroke, svg } from '../pen';
import type { Art } from '../recipes';
import { SNOW_PINE } from './vistas';

const line = (width = 3) => stroke(C.line, width);

/** A road about something in the middle; an open one begins and ends on paved rounds. */
const place = (points: [number, number][], closed = false): Place => ({
    size: [2048, 1792], roads: [{ points, closed }], clear: [[1024, 960, 280, 190]],
    courts: closed ? [[1024, 1040, 270]] : [[...points[0], 120], [...points.at(-1)!, 140]],
});

/**
 * Closed, so place() gives it a single court in the middle instead of paved ends. The star plain
 * in farlands.art.ts holds these points mirrored, and a change here has to be made there too.
 */
const MAPLE_VALLEY = place([[1024, 1400], [1380, 1380], [1680, 1220], [1740, 940], [1600, 660], [1330, 500], [1024, 520], [720, 480], [440, 640], [320, 920], [400, 1200], [680, 1360]], true);
/**
 * Open, so the first point gets a court of radius 120 and the last one of 140. The order of the
 * points therefore decides which end has the larger round.
 */
const SNOW_PASS = place([[400, 1400], [760, 1380], [1150, 1420], [1520, 1320], [1700, 1060], [1620, 760], [1360, 560], [1000, 520], [660, 560], [420, 480]]);
const SNOW_LAKE = place([[1680, 480], [1320, 520], [960, 470], [600, 560], [380, 800], [400, 1100], [640, 1340], [1020, 1400], [1380, 1340], [1660, 1380]]);

/**
 * The arms come before the body, whose disc of radius 28 hides their inner ends. The scarf comes
 * after both balls to cover the seam where they overlap, between y 54 and 63.
 */
const snowman = () => svg(90, 120, oval(47, 108, 36, 9, '#6f94b8', "opacity='.4'") + path('M22 70 L4 54 M68 70 L86 52', 'none', stroke('#6a4020', 4))
    + dot(45, 82, 28, '#ffffff', line()) + dot(45, 42, 21, '#ffffff', line()) + rect(24, 56, 42, 10, 5, C.red2, line(2.4)) + rect(52, 60, 10, 24, 4, C.red2, line(2.4))
    + dot(37, 39, 2.8, C.line) + dot(52, 39, 2.8, C.line) + path('M45 43 L30 49 L45 50Z', '#f68a1f') + path('M16 28 L45 6 L74 28Z', '#e8c98e', line()));

const hay = () => svg(110, 96, oval(58, 84, 48, 9, '#5f4a16', "opacity='.35'") + path('M12 82 Q8 30 55 14 Q102 30 98 82 Q55 92 12 82Z', '#f2cc5a', line())
    + path('M30 78 Q28 46 46 26 M55 82 V30 M80 78 Q82 46 64 26', 'none', stroke('#c4952c', 3)) + path('M22 44 Q55 56 88 44', 'none', stroke('#8a5426', 5)) + path('M55 14 V4', 'none', line(4)));

/**
 * The same outline as the oasis in farlands.art.ts, but a copy of its own, so reshaping one leaves
 * the other as it was.
 */
const SHORE = 'M30 130 Q50 30 220 22 Q420 14 456 120 Q480 240 290 276 Q90 292 40 220 Q16 180 30 130Z';
/**
 * The second pass over the shore has no fill, so the white stroke of 22 stays visible on both
 * sides of it, 11 outwards as snow and 11 inwards over the ice. The pale blurred oval must come
 * before the scratches and cracks, or it would veil them.
 */
const ice = () => svg(480, 300, path(SHORE, '#8fd0ee', stroke('#ffffff', 22)) + path(SHORE, 'none', stroke('#6f94b8', 3, .6)) + oval(240, 150, 160, 80, '#c4ecfb', "filter='url(#blur10)'")
    + path('M110 150 L170 90 M140 170 L215 95 M300 220 L360 160', 'none', stroke('#ffffff', 7, .8)) + path('M270 70 L292 118 L266 150 M292 118 L346 112 L372 82', 'none', stroke('#5fa3cc', 3)));

/**
 * The snowy rock is the common rock with four colours swapped, each at its first match only; its
 * other colours stay as PROPS.rock has them.
 */
export default {
    singles: () => ({
        maple_valley_jpg: drawGround(AUTUMN, MAPLE_VALLEY), snow_pass_jpg: drawGround(WINTER, SNOW_PASS), snow_lake_jpg: drawGround(WINTER, SNOW_LAKE),
        woods_autumn_png: woods(AUTUMN), woods_winter_png: woods(WINTER),
        land_snowpine_png: SNOW_PINE, land_snowman_png: snowman(), land_hay_png: hay(), land_ice_png: ice(),
        land_snowrock_png: PROPS.rock.replace('#6cbb55', '#ffffff').replace('#3f8f45', '#bfd2ec').replace('#c5cde0', '#ffffff').replace('#163a24', '#4f6f9c'),
    }),
} satisfies Art;
