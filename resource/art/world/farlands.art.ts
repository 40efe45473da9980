// Two grounds of the later stages: a plain of fallen stars at dusk, and red sands about a pool; and a stair of clouds. Their roads
// mirror those of the maple valley, the frozen lake and the snowy pass.
import { CLOUDS, drawGround, DUSK, SAND, woods, type Place } from '../ground';
import { PROPS } from '../land';
import { at, C, dot, oval, path, rect, stroke, svg } from '../pen';
import type { Art } from '../recipes';
import { STAR_TREE } from './vistas';

const line = (width = 3) => stroke(C.line, width);
/**
 * The props drawn from scratch here, all but the oasis, lay this shadow down first so that the
 * later shapes cover it. Cactus and pillar pass a brown to suit the sand; the others keep the
 * violet.
 */
const shade = (x: number, y: number, rx: number, ry: number, color = '#3a2f6c') => oval(x, y, rx, ry, color, "opacity='.35'");

/**
 * Each x is 2048 less the maple valley's x at the same y, so 1380 becomes 668. Moving a point in
 * only one of the two files breaks the mirroring. A closed road does not repeat its first point.
 */
const STAR_PLAIN: Place = {
    size: [2048, 1792], clear: [[1024, 960, 280, 190]], courts: [[1024, 1040, 270]],
    roads: [{ points: [[1024, 1400], [668, 1380], [368, 1220], [308, 940], [448, 660], [718, 500], [1024, 520], [1328, 480], [1608, 640], [1728, 920], [1648, 1200], [1368, 1360]], closed: true }],
};
/**
 * The snow lake's points with x taken from 2048, so 1680 becomes 368. The road is open, and its
 * courts sit on the first and last points with the radii 120 and 140 that place() gives in
 * grounds.art.ts.
 */
const RED_SANDS: Place = {
    size: [2048, 1792], clear: [[1024, 960, 280, 190]], courts: [[368, 480, 120], [388, 1380, 140]],
    roads: [{ points: [[368, 480], [728, 520], [1088, 470], [1448, 560], [1668, 800], [1648, 1100], [1408, 1340], [1028, 1400], [668, 1340], [388, 1380]] }],
};

/**
 * Given a string to look for, replace changes only the first match, so the colour that must change
 * throughout goes through replaceAll. A code that does not occur in PROPS.pine is passed over
 * without an error, so these must follow any change of colour there.
 */
const duskPine = () => PROPS.pine.replace('#2f8a5e', '#3f5fa8').replace('#3a9c68', '#5a82c8').replace('#4cb078', '#86b4e8').replaceAll('#a5ecb4', '#d8f0ff').replace('#163a24', '#3a2f6c');

/** Climbs from the lower right to the upper right, with a landing at each turn. */
const CLOUD_STAIR: Place = {
    size: [2048, 1792], clear: [[1024, 960, 280, 190]], courts: [[1648, 1400, 130], [528, 1320, 110], [428, 760, 110], [1628, 480, 150]],
    roads: [{ points: [[1648, 1400], [1288, 1380], [898, 1420], [528, 1320], [348, 1060], [428, 760], [688, 560], [1048, 520], [1388, 560], [1628, 480]] }],
};

/**
 * The shaft runs from y 36 to 138, two units into both the cap and the base, so no gap shows at
 * the joints.
 */
const marble = () => svg(90, 170, shade(48, 156, 38, 9) + rect(12, 136, 66, 20, 4, 'url(#gold)', line()) + rect(22, 36, 46, 102, 3, '#fffdf6', line()) + path('M34 42 V132 M45 42 V132 M56 42 V132', 'none', stroke('#c4c0dc', 4)) + rect(14, 20, 62, 18, 5, 'url(#gold)', line()) + dot(45, 12, 9, 'url(#t-blue)', line(2.6)));
const puff = () => svg(112, 78, shade(58, 66, 46, 8) + path('M12 60 Q2 40 24 34 Q30 14 52 22 Q70 6 84 28 Q108 32 100 58 Q56 70 12 60Z', '#ffffff', line()) + path('M24 50 Q22 40 34 40 M56 38 Q58 28 70 32', 'none', stroke('#b4cef2', 4)));

/**
 * One shard shape is set three times from rows of x, turn, size and tone. The rows mix numbers
 * with strings, hence the unary plus. The violet shard comes last to cover the feet of the others;
 * at size 1.15 its tip stands 96.6 above the foot at 114, still 17 below the top edge.
 */
const crystal = () => svg(120, 130, shade(60, 114, 46, 10)
    + at(60, 114, [[-26, -22, .72, 'pink'], [24, 20, .78, 'blue'], [0, 0, 1.15, 'violet']].map(([x, turn, size, tone]) =>
        at(+x, 0, path('M-15 0 L-18 -52 L-2 -84 L17 -54 L14 0 Q0 6 -15 0Z', `url(#t-${tone})`, line()) + path('M-2 -84 L0 2 M-18 -52 L0 -44 L17 -54', 'none', stroke('#ffffff', 2, .7)), +size, +turn)).join('')));

const fallenStar = () => svg(120, 90, shade(60, 72, 54, 14) + oval(60, 66, 50, 15, '#5f4f8c', line()) + oval(60, 63, 36, 9, '#3f3468')
    + at(60, 50, dot(0, 0, 30, '#ffe9a3', "opacity='.45' filter='url(#blur10)'") + path('M0 -32 L9 -11 L32 -9 L14 6 L20 28 L0 16 L-20 28 L-14 6 L-32 -9 L-9 -11Z', 'url(#t-gold)', line()) + path('M-8 -6 L-16 -5', 'none', stroke('#ffffff', 4)), 1, 12));

/**
 * The trunk and arms are stroked twice: first all three in the line colour, 6 wider, then all
 * three in green. That leaves an outline of 3 on either side and none across the joints, which
 * outlining each limb in turn would draw.
 */
const cactus = () => svg(110, 150, shade(58, 136, 40, 9, '#8a5426')
    + [['M55 136 V36', 30], ['M55 92 H24 V62', 19], ['M55 78 H88 V46', 19]].map(([d, w]) => path(String(d), 'none', line(+w + 6))).join('')
    + [['M55 136 V36', 30], ['M55 92 H24 V62', 19], ['M55 78 H88 V46', 19]].map(([d, w]) => path(String(d), 'none', stroke('#5fa860', +w))).join('')
    + path('M48 128 V38 M61 128 V34 M24 86 V64 M88 72 V48', 'none', stroke('#a8dc8a', 3.4)) + at(55, 18, [-40, 0, 40].map(a => at(0, 4, path('M0 0 Q-8 -10 0 -18 Q8 -10 0 0Z', '#ff8aa8', line(2)), 1, a)).join('')));

const pillar = () => svg(90, 160, shade(48, 146, 38, 9, '#8a5426') + rect(14, 126, 62, 20, 4, '#d8a878', line()) + path('M24 126 V52 L34 40 L46 50 L58 36 L66 46 V126Z', '#efcba0', line())
    + path('M34 122 V56 M45 122 V58 M56 122 V50', 'none', stroke('#c08a5c', 3.4)) + path('M24 84 L40 92 L34 104', 'none', stroke('#8a5a38', 2.6)));

const SHORE = 'M30 130 Q50 30 220 22 Q420 14 456 120 Q480 240 290 276 Q90 292 40 220 Q16 180 30 130Z';
/**
 * The point given is the foot of the trunk, and the size scales about it. The leaves turn about
 * the crown, and their green hangs on the angle: of the six, only -14 is not a multiple of 4, so
 * that leaf alone is the darker one.
 */
const palm = (x: number, y: number, size: number) => at(x, y, path('M0 0 Q10 -40 2 -84', 'none', line(15)) + path('M0 0 Q10 -40 2 -84', 'none', stroke('#a8703c', 9))
    + [-80, -48, -14, 20, 52, 84].map(a => at(2, -86, path('M0 0 Q14 -34 2 -56 Q-14 -32 0 0Z', a % 4 ? '#5fb060' : '#82c870', line(2.4)), 1, a)).join('') + dot(-4, -80, 5, '#8a5426', line(2)) + dot(7, -79, 5, '#8a5426', line(2)), size);
/**
 * Both shore strokes are centred on the same path. The lower one reaches 11 outwards and the sand
 * one 4, so 7 of grass shows beyond the sand. The palms are listed by the height of their feet, so
 * that nearer ones cover farther ones.
 */
const oasis = () => svg(480, 300, path(SHORE, '#7fb060', stroke('#a8d080', 22)) + path(SHORE, '#4fb8d8', stroke('#f4e2b0', 8)) + oval(240, 150, 150, 72, '#a8ecf0', "opacity='.7' filter='url(#blur10)'")
    + path('M120 150 q20 -8 40 0 M230 110 q24 -9 48 0 M300 200 q22 -8 44 0 M170 220 q18 -7 36 0', 'none', stroke('#ffffff', 5, .8)) + palm(380, 150, .8) + palm(70, 186, 1.1) + palm(418, 204, 1.2));

/**
 * Each mood in CLOUDS yields two pictures, a stair and its woods, with the mood's name inside the
 * key. All moods share the roads of CLOUD_STAIR, so a new mood needs no entry here.
 */
export default {
    singles: () => ({
        star_plain_jpg: drawGround(DUSK, STAR_PLAIN), red_sands_jpg: drawGround(SAND, RED_SANDS), woods_dusk_png: woods(DUSK), woods_sand_png: woods(SAND),
        land_startree_png: STAR_TREE, land_duskpine_png: duskPine(), land_crystal_png: crystal(), land_fallenstar_png: fallenStar(),
        ...Object.fromEntries(Object.entries(CLOUDS).flatMap(([mood, land]) => [[`cloud_stair_${mood}_jpg`, drawGround(land, CLOUD_STAIR)], [`woods_cloud_${mood}_png`, woods(land)]])), land_marble_png: marble(), land_puff_png: puff(),
        land_cactus_png: cactus(), land_pillar_png: pillar(), land_oasis_png: oasis(),
        land_redrock_png: PROPS.rock.replace('#6cbb55', '#e8b078').replace('#3f8f45', '#b87444').replace('#9aa3bb', '#c87850').replace('#c5cde0', '#eaa47c').replace('#5d6588', '#8a4a30').replace('#163a24', '#8a5426'),
    }),
} satisfies Art;
