// Pieces of equipment. A style gives each its material, its cut, a flourish and a sign, so that no two sets share an outline.
import { times } from '../effects';
import { f, line, shine } from '../icons';
import { around, both, cord, polygon, sized, spikes } from '../motifs';
import { at, C, dot, oval, path, rect, stroke, TONE, type Tone } from '../pen';

/** Light, main, deep. */
export type Metal = readonly [string, string, string];

/** Each grows upwards from 0, 0 and leans to the right. */
const FLOURISHES = {
    none: '',
    spike: 'M-5 2 L1 -19 L5 2Z',
    horn: 'M-5 2 Q6 -8 -3 -23 Q16 -12 6 2Z',
    leaf: 'M0 3 Q-12 -10 2 -22 Q12 -8 0 3Z',
    flame: 'M-5 2 Q-11 -8 -3 -14 Q-1 -18 -3 -25 Q6 -20 5 -12 Q9 -13 10 -17 Q14 -4 5 2Z',
    fin: 'M-5 2 L-6 -24 Q-1 -15 6 -20 Q5 -11 14 -11 Q8 -6 6 2Z',
    wing: 'M-4 3 Q-11 -12 -1 -26 Q5 -22 4 -17 Q11 -17 8 -10 Q14 -6 4 3Z',
    bolt: 'M-4 2 L-7 -12 L-1 -11 L-2 -26 L10 -6 L3 -7 L5 2Z',
    cloud: 'M-4 2 Q-12 -4 -6 -10 Q-9 -21 2 -21 Q11 -21 9 -12 Q15 -4 5 2Z',
    rays: 'M-4 2 L-10 -16 L-3 -10 L0 -25 L4 -10 L11 -16 L5 2Z',
    crystal: 'M-3 2 L-7 -13 L0 -26 L7 -13 L3 2Z',
};

export interface Style {
    metal: Metal;
    trim: Metal;
    /** From plain to grand. */
    cut: 0 | 1 | 2 | 3;
    flourish: keyof typeof FLOURISHES;
    /** Colour of jewels and cloth. */
    tone: Tone;
    /** Of the usual size; a jewel stands in its place where there is none. */
    sign?: string;
}

/**
 * A piece returns only shapes, which fill with the gradients metal and trim, so it has to go
 * through forged, which defines them.
 */
export type Piece = (s: Style) => string;

const METAL = 'url(#metal)', TRIM = 'url(#trim)';
const gradient = (id: string, [light, main, deep]: Metal) =>
    `<linearGradient id='${id}' x1='0' y1='0' x2='.35' y2='1'><stop stop-color='${light}'/><stop offset='.5' stop-color='${main}'/><stop offset='1' stop-color='${deep}'/></linearGradient>`;

/**
 * The gradient ids are fixed, so one SVG has room for a single style; with two, both pieces would
 * point at the same ids.
 */
export const forged = (piece: Piece, s: Style) => gradient('metal', s.metal) + gradient('trim', s.trim) + piece(s);

const plate = (d: string, width = 3) => path(d, METAL, line(width));
const edging = (d: string) => path(d, TRIM, line(2.2));
/** From the right half of an outline. */
const halves = (d: string) => both(path(d, METAL)) + path(d, C.line, "opacity='.14'") + both(path(d, 'none', line()));
const seam = (d: string, s: Style) => path(d, 'none', stroke(s.metal[2], 2.2, .8));
/**
 * The line width is divided by the size because scaling widens the outline along with the shape;
 * it ends up at 2.4 for any size.
 */
const flourish = (s: Style, x: number, y: number, turn: number, size = 1) => s.flourish === 'none' ? '' : at(x, y, path(FLOURISHES[s.flourish], TRIM, line(2.4 / size)), size, turn);
const flourishes = (s: Style, x: number, y: number, turn: number, size = 1) => both(flourish(s, x, y, turn, size));
/**
 * Cut 0 gives a round stone; cuts 1, 2 and 3 pick 4, 6 and 8 corners, hence the index cut - 1.
 */
const stone = (s: Style, x: number, y: number, r: number) => at(x, y, (s.cut ? path(polygon([4, 6, 8][s.cut - 1], r * 1.15), f(s.tone), line(2)) : dot(0, 0, r, f(s.tone), line(2))) + dot(-r / 3, -r / 3, r / 4, '#ffffff'));
/**
 * A sign lies on a disc in the deep tone and is scaled by r / 27, so a radius of 9 shows it at a
 * third. Without a sign a stone of .7 r takes the place, and only then does the cut shape the
 * badge.
 */
const badge = (s: Style, x: number, y: number, r: number) => s.sign ? at(x, y, dot(0, 0, r + 1, TONE[s.tone][2], line(2)) + sized(r / 27, s.sign)) : stone(s, x, y, r * .7);

/**
 * Right halves, one for each cut, which halves mirrors to the left. Each has to start and end on
 * the axis x = 0, or the two sides would not meet.
 */
const BLADES = [
    'M0 -41 L6.5 -33 V14 H0', 'M0 -45 Q8 -38 10 -25 Q5 -8 6 14 H0', 'M0 -47 L11 -34 L7 -2 L11 4 L6 14 H0', 'M0 -48 L12 -28 L7 -17 L13 -14 L7 -3 L13 0 L6 14 H0',
];
/**
 * Drawn upright and turned by 42 degrees as a whole. The guard comes after the flourishes and
 * hides where they start. Cut 0 stays plain, with a brown grip and no badge.
 */
export const sword: Piece = s => sized(.98, halves(BLADES[s.cut]) + shine('M-3 -30 V4', 2) + rect(-4, 16, 8, 19, 3, f(s.cut ? s.tone : 'brown'), line(2.6)) + dot(0, 37, 5.5, TRIM, line(2.4))
    + flourishes(s, 7, 17, 62, .9) + rect(-14, 11, 28, 9, 4, TRIM, line(2.4)) + (s.cut ? badge(s, 0, 14, 8) : ''), 42);

export const sabre: Piece = s => sized(.98, plate('M-6 14 Q-3 -20 -11 -47 Q18 -34 12 -8 L7 14Z') + shine('M-3 -36 Q9 -26 6 -2', 2.4) + rect(-4, 16, 8, 19, 3, f(s.tone), line(2.6)) + dot(0, 38, 5, 'none', line(7))
    + dot(0, 38, 5, 'none', stroke(s.trim[1], 2.6)) + flourishes(s, 6, 17, 70, .8) + badge(s, 0, 15, 10), 42);

const HELMETS = [
    'M0 -25 Q25 -22 25 4 L24 26 L14 29 V8 H5 L0 21', 'M0 -22 Q26 -22 25 6 L27 29 H12 V9 H0', 'M0 -28 Q8 -20 17 -16 Q27 -8 25 6 L33 26 L13 31 V9 H0', 'M0 -24 Q26 -22 25 4 L28 18 L9 34 L7 14 L17 7 L0 10',
];
/**
 * Flourishes and plume lie behind the shell. The dark rectangle comes before the halves and shows
 * through the opening they leave, as the shadow inside.
 */
export const helmet: Piece = s => at(0, 2, flourishes(s, 18, -9, 35, 1.15) + (s.cut ? path('M-4 -20 Q-10 -38 12 -37 Q4 -32 5 -20Z', f(s.tone), line(2.4)) : '') + rect(-18, 0, 36, 24, 6, C.line)
    + halves(HELMETS[s.cut]) + edging('M-26 -2 Q0 -8 26 -2 V6 Q0 0 -26 6Z') + shine('M-18 -8 Q-15 -15 -8 -17') + badge(s, 0, -7, 9));

export const circlet: Piece = s => flourishes(s, 19, 6, 32, 1.25) + flourish(s, 0, -8, -6, 1.1) + plate('M-28 24 L-30 0 L-14 4 L0 -18 L14 4 L30 0 L28 24 Q0 32 -28 24Z') + edging('M-29 17 Q0 25 29 17 V25 Q0 34 -29 25Z') + badge(s, 0, 6, 11);

const PAULDRONS = ['M14 -27 L30 -19 L26 -6 L17 -9Z', 'M13 -27 Q33 -28 33 -8 L18 -6Z', 'M13 -27 Q28 -25 36 -29 Q37 -10 19 -4Z', 'M12 -27 L30 -25 L36 -12 L29 -11 L32 0 L18 -6Z'];
/**
 * Two tests on the cut make four different looks: from 2 on the breastplate is waisted instead of
 * straight, and odd cuts get upright ribs where even ones get cross seams. So cut 1 is straight
 * with ribs and cut 2 waisted with cross seams. Above 0 the shoulder plates change from metal to
 * trim.
 */
export const armor: Piece = s => at(0, 2, flourishes(s, 22, -19, 22, .75) + halves(s.cut < 2 ? 'M0 -20 Q8 -20 12 -28 L20 -22 V28 Q10 33 0 33' : 'M0 -18 L12 -28 L21 -20 L17 10 L26 28 L9 27 L0 35')
    + seam(s.cut % 2 ? 'M-18 -2 Q-8 5 0 -2 Q8 5 18 -2 M-10 17 V28 M10 17 V28' : 'M-17 -8 H17 M-16 1 H16 M-18 23 H18', s) + both(path(PAULDRONS[s.cut], s.cut ? TRIM : METAL, line(2.6)))
    + edging('M-19 9 Q0 14 19 9 V16 Q0 21 -19 16Z') + badge(s, 0, -6, 10));

/**
 * The cut does not change the gown itself; it only reaches the stone that badge draws for a style
 * without a sign.
 */
export const gown: Piece = s => flourishes(s, 17, -19, 40, .75) + both(plate('M10 -27 Q26 -20 35 8 L21 14 L12 -6Z')) + plate('M-12 -29 H12 L14 0 L24 31 Q0 37 -24 31 L-14 0Z') + cord('M-9 -28 L0 -12 L9 -28', s.trim[0], 2.6)
    + edging('M-7 4 H7 L10 33 H-10Z') + rect(-15, -4, 30, 9, 2, TRIM, line(2.2)) + badge(s, 0, 0, 9);

/**
 * As with armor, the outline goes by cut < 2 and the edging by odd or even, so the four cuts all
 * differ.
 */
export const bracer: Piece = s => sized(1, flourishes(s, 14, -4, 48, .9) + halves(s.cut < 2 ? 'M0 -25 H20 L14 26 H0' : 'M0 -36 L10 -26 L21 -28 L14 26 H0') + seam('M-16 9 H16', s)
    + edging(s.cut % 2 ? 'M-21 -27 L0 -20 L21 -27 L20 -18 L0 -11 L-20 -18Z' : 'M-22 -27 H22 L21 -18 H-21Z') + rect(-17, 20, 34, 10, 4, TRIM, line(2.4)) + shine('M-12 -10 L-10 4') + badge(s, 0, 1, 10), 28);

/**
 * The fingers come first, and the back of the hand covers their lower ends. The term around 1.3
 * makes the second the longest: the tops lie at -30.1, -33.1, -31.9 and -28.9.
 */
export const glove: Piece = s => flourishes(s, 14, 25, 65, .85) + at(-17, 3, rect(-5, -18, 10, 24, 5, METAL, line(2.6)), 1, -35) + times(4, i => rect(-17 + 9 * i, -34 + 3 * Math.abs(i - 1.3), 9, 30, 4.5, METAL, line(2.4)))
    + plate('M-18 -11 H20 L16 20 H-14Z') + edging('M-16 18 H18 L21 33 H-19Z') + badge(s, 1, 3, 10);

/**
 * The oval is the far side of the belt and has to come first. Cut 0 takes the rectangular buckle,
 * the others pick theirs with cut - 1, and cloth hangs down from cut 2 on.
 */
export const belt: Piece = s => oval(0, -8, 31, 10, s.metal[2], line()) + (s.cut > 1 ? path('M-10 8 H10 L12 28 L0 35 L-12 28Z', f(s.tone), line(2.4)) : '') + plate('M-33 -8 Q0 6 33 -8 V9 Q0 24 -33 9Z')
    + both(dot(26, 3, 2.6, TRIM, line(1.4))) + flourishes(s, 9, 3, 48, 1.05) + at(0, 6, s.cut ? path([polygon(6, 18, 30), polygon(4, 21), spikes(8, 20, 15)][s.cut - 1], TRIM, line(2.6)) : rect(-13, -13, 26, 26, 4, TRIM, line(2.6))) + badge(s, 0, 6, 10);

const BOOTS = ['M-10 -18 H9 V6 Q22 10 22 24 H-10Z', 'M-11 -27 H10 L8 6 Q22 10 22 24 H-10Z', 'M-12 -25 L12 -31 L8 6 Q16 14 26 8 Q26 20 20 24 H-10Z', 'M-12 -24 L3 -27 L13 -34 L8 4 L27 24 H-10Z'];
/**
 * isNear is the index from map: boot 0 is the far one, drawn first with its flourish behind the
 * leg, and boot 1 stands in front with the badge. The cuff sits 3 lower at cut 0, whose leg is
 * shorter.
 */
export const boots: Piece = s => [[-11, -2], [7, 5]].map(([x, y], isNear) => at(x, y, (isNear ? '' : flourish(s, -8, -2, -42)) + plate(BOOTS[s.cut]) + rect(-11, 21, 35, 6, 2, TRIM, line(2.2))
    + rect(-13, s.cut ? -24 : -21, 25, 7, 3, TRIM, line(2.2)) + seam('M8 8 Q2 12 2 20', s) + (isNear ? flourish(s, -5, 4, -52, .85) + badge(s, -1, -2, 8) : ''))).join('');

/**
 * Beads climb the cord in pairs, one pair at cut 0 and four at cut 3, so the list needs a place
 * for each cut.
 */
export const necklace: Piece = s => cord('M-23 -31 Q-30 -4 0 2 Q30 -4 23 -31', s.metal[1], 2.6) + times(s.cut + 1, i => both(dot(...([[16, -3], [23, -12], [25, -21], [23, -31]][i] as [number, number]), 4.4, METAL, line(2))))
    + flourishes(s, 7, 17, 72, .95) + at(0, 15, path([polygon(12, 13), polygon(4, 18), polygon(3, 21, 180), spikes(6, 20, 13)][s.cut], METAL, line(2.6))) + badge(s, 0, 15, 9);

/**
 * The band is stroked twice, dark at 13 + cut and metal at 7.5 + cut, so the outline stays 2.75
 * wide on both sides. The setting measures 12, 18, 16 and 18 for the four cuts; the square of cut
 * 1 gets 4 extra, as its flat sides come closest to the badge.
 */
export const ring: Piece = s => dot(0, 12, 17, 'none', line(13 + s.cut)) + dot(0, 12, 17, 'none', `stroke='${METAL}' stroke-width='${7.5 + s.cut}'`) + shine('M-17 12 Q-17 20 -11 25', 2.2)
    + flourishes(s, 8, -7, 58) + at(0, -13, path(polygon([12, 4, 6, 8][s.cut], 12 + 2 * s.cut + (s.cut === 1 ? 4 : 0)), TRIM, line(2.6))) + badge(s, 0, -13, 9 + s.cut);

/**
 * Cut 0 is a disc, drawn with 24 corners, and cut 1 an octagon. Cuts 2 and 3 become blossoms of 4
 * and 6 petals around a jade centre.
 */
export const pendant: Piece = s => cord('M0 -35 V22', C.red2, 2) + path('M-4 21 L-9 36 H9 L4 21Z', f(s.cut ? s.tone : 'red'), line(2.4)) + flourishes(s, 14, 4, 62, .9)
    + at(0, -4, (s.cut < 2 ? path(polygon(s.cut ? 8 : 24, 22, 22.5), f('jade'), line()) : around(s.cut * 2, dot(0, -13, 11, f('jade'), line(2.6)), 45) + dot(0, 0, 17, f('jade'))) + dot(0, 0, 12, METAL, line(2)))
    + badge(s, 0, -4, 8) + dot(0, -28, 4.5, METAL, line(2)) + shine('M-16 -9 Q-14 -17 -7 -20', 2.4);

const TABLETS = ['M0 -24 H17 V30 H0', 'M0 -28 L19 -16 V31 H0', 'M0 -27 Q20 -26 20 -12 V20 L0 35', 'M0 -30 L12 -20 L22 -20 L18 4 L22 22 L0 36'];
export const talisman: Piece = s => cord('M0 -24 Q-12 -36 0 -36 Q12 -36 0 -24', C.red2, 1.8) + flourishes(s, 15, 6, 42, 1.05) + halves(TABLETS[s.cut]) + rect(-11, -14, 22, 35, 4, f('paper'), line(2))
    + path('M-5 15 H5 M-5 -9 H5', 'none', stroke(C.red2, 2.2)) + badge(s, 0, 3, 9);

// What pets wear

export const claws: Piece = s => flourishes(s, 21, 20, 48, .8) + times(3, i => at(16 * i - 16, 0, path(`M-7 6 Q-10 -20 8 ${-29 - 2 * s.cut} Q2 -14 7 6Z`, f('white'), line(2.5)))) + rect(-25, 2, 50, 27, 10, METAL, line()) + badge(s, 0, 15, 10);

export const browGuard: Piece = s => flourishes(s, 17, -8, 24, 1.15) + halves('M0 -24 L12 -12 L32 -10 Q33 12 16 14 L0 31') + both(path('M8 5 Q14 -4 25 -2 Q20 9 8 5Z', C.line)) + badge(s, 0, -6, 9);

export const harness: Piece = s => both(cord('M10 -8 Q26 -16 22 -32', TONE.brown[1], 5)) + flourishes(s, 18, 6, 52, .95) + halves('M0 -12 L24 -18 Q29 18 0 34') + edging('M-24 -19 L0 -13 L24 -19 L25 -11 L0 -5 L-25 -11Z') + badge(s, 0, 11, 11);

/**
 * Ring, flourishes and badge form one group that is tilted by 48 degrees to lie across the tail,
 * so their positions count from the ring and not from the picture.
 */
export const tailRing: Piece = s => path('M-26 30 Q-26 -10 0 -18 Q18 -22 24 -35 Q38 -6 14 10 Q-6 18 -12 33Z', f('paper'), line()) + at(-4, 1, flourishes(s, 15, 0, 65, .7) + rect(-21, -9, 42, 18, 7, METAL, line()) + badge(s, 0, 0, 10), 1, 48);

/**
 * Each bell is x, y and size. The full-sized one comes last so that it overlaps the two smaller
 * ones beside it.
 */
export const anklet: Piece = s => flourishes(s, 19, -13, 38, .85) + oval(0, -14, 24, 11, 'none', line(12)) + oval(0, -14, 24, 11, 'none', stroke(s.metal[1], 6.5))
    + [[-20, 11, .75], [20, 11, .75], [0, 19, 1]].map(([x, y, size]) => at(x, y, dot(0, 0, 14, f('gold'), line()) + path('M-13 -2 H13 M0 6 V13', 'none', line(2.4)) + dot(0, 5, 3, C.line), size)).join('') + badge(s, 0, -5, 9);

/**
 * The seat is drawn over the upper edge of the blanket, and the badge sits below it, on the part
 * that stays free.
 */
export const saddle: Piece = s => flourishes(s, 23, -12, 14, .85) + plate('M-25 -6 H25 L27 24 Q0 34 -27 24Z') + path('M-24 20 Q0 29 24 20', 'none', stroke(s.trim[1], 3.5))
    + path('M-31 -14 Q-25 -24 -17 -15 Q0 -6 18 -17 Q28 -25 31 -11 Q24 3 0 3 Q-24 3 -31 -14Z', f('brown'), line()) + badge(s, 0, 13, 9);
