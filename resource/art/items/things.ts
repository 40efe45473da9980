// What goods come in. Most carry a sign, any drawing of the usual size, which tells one from the next.
import { n, sparkle, times } from '../effects';
import { f, line, shape, shine, type Draw } from '../icons';
import { around, both, cord, glow, groove, polygon, sized, solid, spikes } from '../motifs';
import { at, C, dot, oval, path, rect, stroke, TONE, word, type Tone } from '../pen';

type Signed = (t: Tone, sign: string) => string;

/** The sign goes to the upper right: the count stands below it, the level on the left. */
export const marked = (body: string, sign: string) => at(-3, 3, body, .94) + at(21, -21, sign, .5);
/** The step within a series, as stars along the lower left. */
export const graded = (body: string, step: number) => body + times(step, i => at(-28 + 13 * i, 29, solid(spikes(5, 9, 4.4), 'gold', 2)));
export const letters = (text: string, size = 52) => word(text, size, 0, n(size * .36), '#fff6d0', C.line, 9);

// Money and papers

export const token: Signed = (t, sign) => dot(0, 2, 31, TONE[t][2], line()) + dot(0, -1, 29, f(t)) + dot(0, -1, 23, TONE[t][2], `fill-opacity='.45' ${stroke(TONE[t][0], 2)}`) + at(0, -1, sign, .6) + shine('M-24 -11 A26 26 0 0 1 -8 -26');
export const rosette: Signed = (t, sign) => both(solid('M3 12 L20 8 L27 32 L17 29 L11 36Z', t, 2.6)) + at(0, -6, solid(spikes(12, 29, 25), 'gold', 2.6) + dot(0, 0, 20, f(t), line(2)) + sized(.54, sign));
export const crest: Signed = (t, sign) => solid('M0 -34 L29 -25 V5 Q27 25 0 35 Q-27 25 -29 5 V-25Z', 'gold') + solid('M0 -27 L23 -20 V4 Q21 20 0 28 Q-21 20 -23 4 V-20Z', t, 1.6) + at(0, -1, sign, .58);
export const voucher: Signed = (t, sign) => sized(1, solid('M-34 -21 H34 V-7 A7 7 0 0 0 34 7 V21 H-34 V7 A7 7 0 0 0 -34 -7Z', t) + rect(-23, -16, 46, 32, 5, '#fff7e6', stroke(TONE[t][2], 1.6)) + sized(.54, sign), -14);
/** The tablet of an order. */
export const tally: Signed = (t, sign) => sized(1, cord('M0 -29 Q14 -40 24 -26', C.red2, 2.4) + solid('M0 -34 L21 -22 V27 L14 34 H-14 L-21 27 V-22Z', 'gold') + solid('M0 -27 L16 -18 V25 L12 29 H-12 L-16 25 V-18Z', t, 1.6) + at(0, 3, sign, .52), -10);
export const charm: Signed = (t, sign) => sized(1, solid('M-18 -33 H18 V33 L9 28 L0 34 L-9 28 L-18 33Z', t) + path('M-11 -26 H11 M-8 -21 L0 -17 L8 -21 M-9 21 H9', 'none', stroke(C.red2, 2.6)) + at(0, 2, sign, .48), 12);
export const envelope: Signed = (t, sign) => sized(1, rect(-23, -31, 46, 62, 6, f(t), line()) + solid('M-23 -25 Q-23 -31 -17 -31 H17 Q23 -31 23 -25 V-16 Q0 0 -23 -16Z', t, 2.2) + shine('M-16 -25 H4') + at(0, 4, sign, .52), 8);
export const tome: Signed = (t, sign) => solid('M-26 -25 Q-26 -31 -20 -31 H26 V24 H-26Z', t) + solid('M-26 27 Q-26 22 -20 22 H26 V32 H-20 Q-26 32 -26 27Z', 'paper', 2.6) + groove('M-18 -30 V21', t, 3) + path('M12 23 V37 L16 34 L20 37 V23Z', C.red2, line(1.8)) + at(4, -4, sign, .56);
export const chart: Signed = (t, sign) => rect(-26, -25, 52, 50, 0, f('paper'), line()) + both(rect(23, -31, 10, 62, 5, f(t), line(2.6))) + sized(.62, sign);
export const page: Signed = (t, sign) => sized(1, solid('M-23 -30 H11 L24 -17 V26 L15 31 L6 26 L-4 32 L-13 26 L-23 30Z', 'paper') + solid('M11 -30 V-17 H24Z', t, 2.2) + at(0, 2, sign, .55), -8);

// Vessels

export const pouch: Signed = (t, sign) => solid('M-9 -16 L-18 -31 Q-8 -27 0 -32 Q8 -27 18 -31 L9 -16Z', t) + solid('M-10 -17 Q-32 -2 -30 17 Q-28 32 0 32 Q28 32 30 17 Q32 -2 10 -17Z', t) + cord('M-11 -16 H11 L21 -10', C.gold2, 3) + shine('M-23 10 Q-22 0 -14 -7') + at(0, 10, sign, .52);
export const flask: Signed = (t, sign) => rect(-7, -35, 14, 10, 3, f('red'), line(2.6)) + solid('M-11 -27 H11 L7 -17 Q27 -10 26 9 Q24 26 13 32 H-13 Q-24 26 -26 9 Q-27 -10 -7 -17Z', t) + cord('M-8 -18 H8', C.gold2, 2) + shine('M-20 6 Q-19 -5 -11 -10') + at(0, 9, sign, .5);
export const jar: Signed = (t, sign) => solid('M-14 -18 Q-33 -10 -29 10 Q-26 26 -16 32 H16 Q26 26 29 10 Q33 -10 14 -18Z', t) + solid('M-14 -22 Q-15 -33 0 -33 Q15 -33 14 -22 L21 -12 L8 -15 L0 -10 L-8 -15 L-21 -12Z', 'red', 2.6) + cord('M-13 -22 H13', C.gold2, 1.6) + at(0, 10, solid(polygon(4, 18), 'paper', 2) + sized(.34, sign));
export const gourd: Signed = (t, sign) => rect(-4, -36, 8, 9, 2, f('brown'), line(2.4)) + dot(0, -16, 14, f(t), line()) + oval(0, 13, 24, 21, f(t), line()) + cord('M-10 -6 H10 Q24 -12 27 0', C.red2, 2.6) + shine('M-8 -18 Q-7 -23 -2 -25') + at(0, 14, sign, .45);
export const pill: Signed = (t, sign) => oval(0, 25, 27, 8, f('white'), line(2.6)) + at(0, -3, glow(t, 27) + dot(0, 0, 25, f(t), line()) + sized(.54, sign) + shine('M-19 -7 A20 20 0 0 1 -7 -19', 3.5));
/** A pill of a higher order lies in an open case. */
export const finePill: Signed = (t, sign) => rect(-26, -33, 52, 46, 8, f('red'), line()) + rect(-21, -28, 42, 40, 5, C.gold1) + at(0, -4, dot(0, 0, 21, f(t), line()) + sized(.48, sign))
    + rect(-31, 13, 62, 19, 4, f('red'), line()) + rect(-32, 11, 64, 7, 3, f('gold'), line(2.2)) + dot(0, 22, 5, f('gold'), line(2));
export const powder: Signed = (t, sign) => solid('M-27 14 Q-14 4 -8 -4 Q0 -12 8 -4 Q14 4 27 14Z', t) + solid('M-32 13 H32 Q28 32 0 32 Q-28 32 -32 13Z', 'white') + path('M-22 21 Q0 27 22 21', 'none', stroke(TONE[t][1], 3)) + at(0, -16, sign, .6) + sparkle(-25, -4, 6) + sparkle(26, -8, 5);
export const globe: Signed = (t, sign) => glow(t, 31) + dot(0, 0, 28, f(t), line()) + dot(0, 0, 22, 'none', stroke(TONE[t][0], 2, .6)) + sized(.6, sign) + shine('M-22 -9 A24 24 0 0 1 -9 -22', 4, .9);
export const wisp: Signed = (t, sign) => glow(t) + solid('M6 -36 Q4 -24 15 -18 Q20 -21 20 -27 Q31 -10 28 8 Q25 33 0 33 Q-26 33 -28 8 Q-29 -6 -20 -18 Q-18 -12 -14 -12 Q-14 -28 6 -36Z', t) + dot(0, 8, 20, TONE[t][0], "opacity='.7'") + at(0, 8, sign, .56);
export const hourglass: Draw = t => solid('M-18 -27 H18 Q19 -8 4 0 Q19 8 18 27 H-18 Q-19 8 -4 0 Q-19 -8 -18 -27Z', 'white') + path('M-13 -16 H13 Q9 -6 1 -2 V11 Q12 15 15 25 H-15 Q-12 15 -1 11 V-2 Q-9 -6 -13 -16Z', TONE[t][1]) + [-34, 25].map(y => rect(-24, y, 48, 9, 4, f(t), line(2.6))).join('');
export const crate: Signed = (t, sign) => solid('M-30 -15 L-21 -28 H21 L30 -15Z', t) + rect(-30, -15, 60, 45, 3, f(t), line()) + groove('M-29 0 H29 M-29 15 H29', t) + both(rect(21, -15, 9, 45, 2, f('paper'), line(2.2))) + at(0, 7, sign, .55);
export const casket: Signed = (t, sign) => both(rect(16, 22, 11, 9, 3, f('gold'), line(2.4))) + rect(-31, -8, 62, 34, 4, f(t), line()) + solid('M-34 -7 L-25 -25 H25 L34 -7Z', t) + rect(-35, -10, 70, 7, 3, f('gold'), line(2.2)) + shine('M-20 -19 H-6') + dot(0, 3, 19, f('gold'), line(2.6)) + dot(0, 3, 15, TONE[t][2]) + at(0, 3, sign, .46);
/** An open chest, with what it holds looking out. */
export const hoard: Signed = (t, sign) => solid('M-27 6 L-30 -20 Q0 -34 30 -20 L27 6Z', t) + oval(0, -4, 24, 15, C.gold1, "filter='url(#blur2)'") + at(0, -10, sign, .72) + rect(-30, 7, 60, 25, 4, f(t), line()) + both(rect(16, 8, 7, 24, 0, f('gold'), line(1.8))) + rect(-32, 4, 64, 8, 3, f('gold'), line(2.4)) + rect(-6, 9, 12, 13, 3, f('gold'), line(2.2));

// Minerals

export const runestone: Signed = (t, sign) => solid('M-10 -32 L15 -29 L30 -8 L26 20 L4 33 L-22 26 L-31 -4Z', t) + path('M-10 -30 L14 -27 L9 -19 L-8 -20 L-21 -2 L-29 -4Z', '#ffffff', "opacity='.45'") + path('M28 -7 L24 19 L4 31 L3 22 L17 14 L21 -5Z', TONE[t][2], "opacity='.5'") + at(0, 1, sign, .55);
const prism = (t: Tone) => solid('M-10 0 L-12 -38 L0 -54 L12 -38 L10 0Z', t) + path('M0 -51 L-10 -37 L-8 -2 H-1Z', '#ffffff', "opacity='.4'");
export const crystals = (t: Tone, left = t, right = t) => at(-7, 27, prism(left), .72, -34) + at(7, 27, prism(right), .8, 30) + at(0, 27, prism(t), 1.1) + solid('M-22 32 L-15 22 L0 25 L14 21 L23 32Z', 'dark', 2.6);
const bar = (t: Tone) => solid('M-21 11 L-17 -3 L-11 -11 H13 L18 -3 L22 11Z', t, 2.6) + path('M-15 -3 L-10 -9 H12 L16 -3Z', '#ffffff', "opacity='.55'");
export const bars = (t: Tone, count: 1 | 2 | 3) => [[[0, 2, 1.5]], [[5, 13, 1.25], [-5, -9, 1.25]], [[-15, 16, .9], [15, 16, .9], [0, -5, 1.05]]][count - 1].map(([x, y, size]) => at(x, y, bar(t), size)).join('') + sparkle(22, -22, 8);
export const sand: Draw = t => solid('M-33 24 Q-19 12 -10 -8 Q0 -24 10 -8 Q19 12 33 24 Q0 36 -33 24Z', t) + times(9, i => dot((i * 17) % 32 - 16, 4 + (i * 7) % 21, 1.8, i % 2 ? '#ffffff' : TONE[t][2])) + sparkle(-21, -14, 8) + sparkle(20, -22, 6);
export const fragment: Signed = (t, sign) => solid('M-24 -27 L2 -33 L8 -24 L27 -25 L23 -6 L32 6 L18 30 L0 25 L-17 33 L-22 13 L-32 2Z', t) + shine('M-25 0 L-19 -22 L-2 -26') + sized(.62, sign);
/** A piece of a puzzle. */
export const PIECE = 'M-29 -22 H-9 Q-15 -36 0 -36 Q15 -36 9 -22 H27 V-3 Q38 -8 38 4 Q38 16 27 11 V33 H-29 V12 Q-19 16 -19 4 Q-19 -7 -29 -3Z';
export const puzzle: Signed = (t, sign) => at(-3, 1, solid(PIECE, t) + shine('M-23 -10 V-16 H-12') + at(3, 6, sign, .62));

// Single things

export const tassel: Draw = t => cord('M0 -34 V-6', TONE[t][1], 2.6) + at(0, -19, solid(polygon(4, 13), t, 2.6)) + solid('M-7 2 Q-18 18 -17 33 Q0 37 17 33 Q18 18 7 2Z', t) + groove('M-8 32 L-4 10 M0 33 V10 M8 32 L4 10', t) + dot(0, 0, 8, f('gold'), line(2.6));
export const knot: Draw = t => both(cord('M3 14 L9 33', TONE[t][1], 4)) + at(0, -7, around(4, dot(0, -18, 7, 'none', line(9)) + dot(0, -18, 7, 'none', stroke(TONE[t][1], 4)), 45) + solid(polygon(4, 22), t) + sized(.34, shape('heart', 'gold')));
export const spool: Draw = t => sized(1, rect(-17, -23, 34, 46, 6, f(t), line()) + shine('M-15 -12 L15 -17 M-15 -2 L15 -7 M-15 8 L15 3 M-15 18 L15 13', 2) + [-31, 22].map(y => rect(-23, y, 46, 9, 4, f('brown'), line(2.6))).join('') + cord('M17 6 Q32 6 29 20', TONE[t][0], 1.8), -18);
export const silk: Draw = t => solid('M-20 -6 H26 Q18 10 31 26 Q6 34 -14 26 Q-26 12 -20 -6Z', t) + rect(-31, -27, 60, 25, 12, f(t), line()) + oval(-22, -14.5, 9, 12.5, TONE[t][0], line(2.6)) + dot(-22, -14.5, 3, TONE[t][2]) + path('M-12 21 Q6 27 24 21', 'none', stroke(C.gold1, 3)) + sparkle(2, 10, 8, C.gold1) + shine('M-6 -21 H19');
export const conch: Draw = t => solid('M-32 -24 L-8 -22 Q22 -28 29 2 Q32 18 28 31 Q-8 32 -21 2Z', t) + groove('M-25 -9 Q-16 -11 -15 -22 M-19 5 Q-2 -2 -1 -22', t, 3) + at(14, 14, oval(0, 0, 9, 18, f('pink'), line(2.6)), 1, 35);
export const incense: Draw = t => [-10, 0, 10].map(x => cord(`M${x / 2} 6 L${x} -18`, C.red2, 1.6) + dot(x, -19, 2.6, C.gold1) + shine(`M${x} -24 q-5 -4 0 -7 t0 -6`, 2)).join('') + both(rect(10, 24, 8, 10, 3, f(t), line(2.4))) + solid('M-24 6 Q-28 29 0 29 Q28 29 24 6Z', t) + rect(-29, 2, 58, 8, 4, f(t), line(2.6));
export const crackers: Draw = t => cord('M-2 20 Q4 -8 0 -24', C.gold2, 2) + times(3, i => both(at(15, 22 - 16 * i, rect(-13, -6, 26, 12, 3, f(t), line(2.4)) + path('M7 -5 V5', 'none', stroke(C.gold1, 3)), 1, 24))) + at(0, -26, solid(spikes(7, 11, 5), 'gold', 1.8));
export const sail: Draw = t => cord('M-2 -33 V22', '#e3b27c', 2.6) + solid('M2 -31 Q30 -14 27 14 H2Z', t) + solid('M-7 -22 Q-24 -6 -27 14 H-7Z', 'paper') + groove('M3 -15 H19 M3 0 H25', t) + solid('M-30 20 H30 L20 32 H-20Z', 'brown');
export const logs: Draw = t => [[-15, 15], [15, 15], [0, -11]].map(([x, y]) => dot(x, y, 16, f(t), line()) + dot(x, y, 11.5, f('paper')) + dot(x, y, 6, 'none', stroke(TONE[t][1], 2))).join('');
export const robe: Draw = t => both(solid('M10 -28 Q26 -22 35 6 L21 13 L12 -6Z', t)) + solid('M-12 -29 H12 L14 0 L24 31 Q0 37 -24 31 L-14 0Z', t) + cord('M-9 -28 L5 -8 M9 -28 L0 -16', '#fff7e6', 2.6) + rect(-15, -5, 30, 8, 2, f('gold'), line(2.2)) + groove('M-6 8 L-9 30 M6 8 L9 30', t);
export const rainbow = () => path('M-22 16 a22 30 0 0 1 44 0', 'none', line(25))
    + (['red', 'gold', 'green', 'blue'] as const).map((t, i) => path(`M${-29.5 + 5 * i} 16 a${29.5 - 5 * i} ${37.5 - 5 * i} 0 0 1 ${59 - 10 * i} 0`, 'none', stroke(TONE[t][1], 5.4))).join('')
    + both(oval(21, 20, 14, 9, f('white'), line(2.6)));
