// Signs that icons are composed of. Each fills about 64 by 64 around the point 0, 0, as the shapes of `icons.ts` do.
import { n, polar, sparkle, times } from './effects';
import { f, line, shine, type Draw } from './icons';
import { at, C, dot, oval, path, rect, stroke, TONE, type Tone } from './pen';

export const solid = (d: string, t: Tone, width = 3) => path(d, f(t), line(width));
/** A line with an outline. */
export const cord = (d: string, color: string, width = 4) => path(d, 'none', line(width + 5)) + path(d, 'none', stroke(color, width));
export const groove = (d: string, t: Tone, width = 2.4) => path(d, 'none', stroke(TONE[t][2], width, .7));
export const both = (body: string) => body + at(0, 0, body, '-1 1');
export const around = (count: number, body: string, turn = 0) => times(count, i => at(0, 0, body, 1, n(turn + i * 360 / count)));
export const sized = (scale: number, body: string, turn = 0) => at(0, 0, body, scale, turn);
export const polygon = (corners: number, r: number, turn = 0) => `M${times(corners, i => `${polar(turn + i * 360 / corners, r).join(' ')} `)}Z`;
export const spikes = (count: number, outer: number, inner: number) => `M${times(2 * count, i => `${polar(i * 180 / count, i % 2 ? inner : outer).join(' ')} `)}Z`;
export const glow = (t: Tone, r = 28) => `<radialGradient id='glow-${t}'><stop offset='.55' stop-color='${TONE[t][0]}' stop-opacity='.8'/><stop offset='1' stop-color='${TONE[t][0]}' stop-opacity='0'/></radialGradient>`
    + dot(0, 0, r + 8, `url(#glow-${t})`);
export const twinkle = () => sparkle(25, -25, 8) + sparkle(-27, 18, 5.5);

// Nature

const FLAME = 'M2 -33 Q6 -16 16 -10 Q18 -15 17 -19 Q32 2 22 19 Q15 31 0 31 Q-17 31 -23 17 Q-28 2 -17 -12 Q-15 -4 -10 -2 Q-13 -20 2 -33Z';
export const flame: Draw = t => solid(FLAME, t) + at(0, 13, path(FLAME, t === 'red' || t === 'orange' ? '#ffe9a3' : '#ffffff', "opacity='.85'"), .5);
export const drop: Draw = t => solid('M0 -32 Q23 -3 23 9 A23 22 0 0 1 -23 9 Q-23 -3 0 -32Z', t) + shine('M-14 12 Q-15 2 -7 -8', 4.5);
export const leaf: Draw = t => solid('M-21 22 Q-32 -22 27 -29 Q32 26 -21 22Z', t) + groove('M-20 21 L14 -14 M-8 9 V-8 M-8 9 H9 M3 -3 V-15 M3 -3 H16', t) + cord('M-27 28 L-19 20', TONE[t][1], 2);
export const sprout: Draw = t => cord('M0 30 Q-3 12 1 -2', TONE[t][1]) + solid('M0 4 Q-30 8 -31 -20 Q-2 -22 0 4Z', t) + solid('M1 -2 Q0 -32 31 -30 Q32 0 1 -2Z', t) + shine('M-6 -2 L-21 -13 M8 -8 L22 -22', 2.4);
export const pine: Draw = t => rect(-5, 18, 10, 14, 2, f('brown'), line()) + [20, 4, -12].map((y, i) => solid(`M0 ${y - 24 + i} L${29 - 6 * i} ${y} Q0 ${y + 7} ${6 * i - 29} ${y}Z`, t)).join('');
export const snowflake: Draw = t => { const arm = 'M0 0 V-30 M-8 -24 L0 -16 L8 -24'; return around(6, path(arm, 'none', line(9))) + around(6, path(arm, 'none', stroke(TONE[t][0], 4))) + solid(polygon(6, 9), t, 2); };
export const sun: Draw = t => solid(spikes(10, 34, 21), t, 2.6) + dot(0, 0, 17, f(t), line(2.6)) + dot(0, 0, 11, TONE[t][0]);
export const moon: Draw = t => solid('M8 -30 A30 30 0 1 0 29 12 A24 24 0 0 1 8 -30Z', t) + shine('M-21 4 Q-23 -10 -12 -19', 4);
export const glint: Draw = t => solid('M0 -33 Q5 -5 33 0 Q5 5 0 33 Q-5 5 -33 0 Q-5 -5 0 -33Z', t) + sparkle(0, 0, 15);
export const cloud: Draw = t => solid('M-20 19 Q-34 18 -32 5 Q-30 -5 -19 -4 Q-18 -22 0 -21 Q14 -21 17 -8 Q33 -9 33 6 Q32 19 20 19Z', t) + groove('M-10 8 Q2 12 5 1 Q5 -8 -3 -7 Q-8 -5 -5 0 M14 9 Q22 10 22 3', t, 3);
export const wind: Draw = t => cord('M-30 -7 H8 Q21 -7 21 -17 Q19 -27 9 -24 M-24 5 H22 Q31 7 30 15 Q28 22 21 21 M-31 17 H0 Q8 19 6 26', TONE[t][0], 5);
export const whirl: Draw = t => around(3, solid('M0 0 Q-18 -8 -9 -22 Q3 -37 26 -21 Q8 -24 5 -15 Q3 -8 0 0Z', t, 2.6)) + dot(0, 0, 6, TONE[t][0], line(2.4));
export const wave: Draw = t => solid('M-32 26 Q-30 -26 8 -27 Q28 -26 29 -8 Q20 -15 11 -10 Q2 -2 10 9 Q19 18 32 12 V26Z', t)
    + path('M-15 -14 Q-4 -27 12 -24 Q25 -22 27 -11 Q20 -18 14 -14 Q9 -20 3 -14 Q-3 -20 -15 -14Z', '#ffffff') + shine('M-21 20 Q-20 0 -9 -7 M-8 20 Q-10 10 -5 3', 2.6);
export const mountain: Draw = t => solid('M4 26 L18 -12 L34 26Z', t) + solid('M-33 26 L-7 -29 L22 26Z', t) + path('M-7 -29 L4 -8 L-3 -11 L-8 -4 L-12 -12 L-17 -8Z', '#ffffff', line(2)) + groove('M-8 -2 L-3 10 L-9 24', t);
export const rock: Draw = t => solid('M-31 24 L-26 -4 L-11 -23 L13 -25 L27 -7 L31 24Z', t) + path('M-24 -4 L-10 -21 L12 -23 L5 -5Z', '#ffffff', "opacity='.35'") + groove('M-25 -4 L5 -5 L12 -24 M5 -5 L14 23 M-12 10 L-6 22', t);
export const lotus: Draw = t => [76, 38].map(turn => both(at(0, 22, solid('M0 0 Q-17 -17 0 -37 Q17 -17 0 0Z', t, 2.6), turn > 50 ? .92 : 1.1, turn))).join('') + at(0, 22, solid('M0 0 Q-20 -20 0 -48 Q20 -20 0 0Z', t, 2.6)) + shine('M-4 2 Q-6 -8 0 -16', 2.4);
export const blossom = (t: Tone, petals: number) => around(petals, oval(0, -19, n(62 / petals), 13, f(t), line(2.4))) + dot(0, 0, 9, f('orange'), line(2.4)) + dot(-2, -2, 2.5, '#ffffff');
export const meteor: Draw = t => solid('M-22 2 L26 -32 L14 -12 L33 -20 L-2 23Z', t, 2.6) + at(-12, 12, solid(spikes(5, 21, 10), 'gold', 2.6), 1, 15);
export const dipper: Draw = t => {
    const stars = [[-29, -22], [-14, -19], [-5, -7], [3, 4], [0, 23], [22, 26], [28, 6]];
    return path(`M${stars.join(' ')} L3 4`, 'none', stroke(TONE[t][0], 2.4)) + stars.map(([x, y]) => at(x, y, solid(spikes(4, 9, 3.6), t, 1.6))).join('');
};
export const taiji: Draw = t => dot(0, 0, 29, '#ffffff') + path('M0 -29 A29 29 0 0 1 0 29 A14.5 14.5 0 0 1 0 0 A14.5 14.5 0 0 0 0 -29Z', f(t)) + dot(0, -14.5, 5, TONE[t][2]) + dot(0, 14.5, 5, '#ffffff') + dot(0, 0, 29, 'none', line());

// Living things

export const eye: Draw = t => solid('M-33 0 Q0 -34 33 0 Q0 34 -33 0Z', 'white') + dot(0, 0, 14, f(t), line(2.4)) + dot(0, 0, 6, C.line) + dot(-5, -5, 3.5, '#ffffff');
export const skull: Draw = t => solid('M-14 28 V17 Q-27 12 -27 -4 Q-26 -29 0 -29 Q26 -29 27 -4 Q27 12 14 17 V28Z', t) + both(oval(11, -2, 7, 8, C.line) + path('M5 20 V27', 'none', line(2.4))) + path('M0 7 L4 14 H-4Z', C.line);
export const ghost: Draw = t => solid('M-23 28 V-4 Q-23 -30 0 -30 Q23 -30 23 -4 V28 L12 20 L0 29 L-12 20Z', t) + both(oval(9, -7, 4.5, 7, C.line)) + oval(0, 8, 4, 5, C.line);
export const fangs: Draw = t => solid('M-31 -18 Q-14 -28 0 -21 Q14 -28 31 -18 Q20 -2 0 -3 Q-20 -2 -31 -18Z', t) + both(solid('M8 -12 L23 -15 Q23 6 15 22 Q9 6 8 -12Z', 'white', 2.6));
export const wolf: Draw = t => solid('M0 31 L-13 19 L-30 8 L-23 -3 L-25 -31 L-8 -18 H8 L25 -31 L23 -3 L30 8 L13 19Z', t) + path('M0 2 L11 18 L0 28 L-11 18Z', '#ffffff', "opacity='.8'")
    + both(path('M5 2 L18 -6 L15 4Z', C.gold1, line(2))) + path('M-5 18 H5 L0 24Z', C.line, line(2));
export const demon: Draw = t => both(solid('M10 -17 Q24 -20 24 -34 Q36 -18 21 -5Z', 'paper', 2.6)) + solid('M-24 -6 Q-22 -22 0 -22 Q22 -22 24 -6 Q27 26 0 31 Q-27 26 -24 -6Z', t)
    + both(path('M4 1 L18 -8 L16 4Z', C.gold1, line(2))) + path('M-13 13 H13 Q0 30 -13 13Z', C.line) + both(path('M4 13 H11 L8 20Z', '#ffffff'));
export const shell: Draw = t => oval(0, -27, 8, 8, f('green'), line(2.6)) + both(oval(23, -14, 8, 6, f('green'), line(2.6)) + oval(21, 23, 8, 6, f('green'), line(2.6)))
    + oval(0, 4, 24, 27, f(t), line()) + at(0, 4, path(polygon(6, 12), TONE[t][0], stroke(TONE[t][2], 2.4)) + around(6, groove('M0 -12 V-23', t)));
export const scales: Draw = t => [[0, 14], [-10, 0], [10, 0], [-20, -15], [20, -15], [0, -15]].map(([x, y]) =>
    at(x, y, solid('M-11 -9 H11 Q13 9 0 19 Q-13 9 -11 -9Z', t, 2.6) + groove('M0 0 V12', t))).join('');
export const bird: Draw = t => both(solid('M3 4 Q10 -20 34 -27 Q35 -14 27 -10 Q31 -3 22 1 Q22 10 3 13Z', t, 2.6) + solid('M0 10 Q14 18 14 33 Q2 28 0 10Z', t, 2.4))
    + oval(0, 2, 8, 15, f(t), line(2.6)) + solid('M-5 -21 L-12 -15 L-4 -12Z', 'gold', 2) + dot(0, -17, 7, f(t), line(2.6)) + dot(-1, -18, 1.8, C.line);
export const fist: Draw = t => solid('M-14 31 V20 Q-26 12 -26 -4 H25 Q26 14 14 20 V31Z', t) + times(4, i => rect(-26 + 13 * i, -24 + 3 * Math.abs(i - 1.4), 13, 25, 6, f(t), line(2.6))) + rect(-28, -2, 30, 13, 6, f(t), line(2.6));
export const horseshoe: Draw = t => solid('M-22 28 Q-36 -28 0 -29 Q36 -28 22 28 H7 Q22 -14 0 -15 Q-22 -14 -7 28Z', t) + both(dot(18, 15, 2.2, C.line) + dot(20, -2, 2.2, C.line) + dot(13, -18, 2.2, C.line));
export const monk: Draw = t => solid('M-29 27 Q-30 16 -18 14 Q-19 -7 0 -8 Q19 -7 18 14 Q30 16 29 27 Q0 33 -29 27Z', t) + dot(0, -19, 11, f(t), line()) + groove('M-12 6 Q0 20 12 6 M-17 22 H17', t);

// Made things

export const crown: Draw = t => solid('M-25 22 L-30 -15 L-14 -1 L0 -24 L14 -1 L30 -15 L25 22Z', t) + groove('M-25 13 H25', t) + dot(0, 3, 5, f('red'), line(2)) + [[-30, -17], [0, -26], [30, -17]].map(([x, y]) => dot(x, y, 4, f(t), line(2.2))).join('');
export const hammer: Draw = t => sized(1, rect(-4, -10, 8, 46, 3, f('brown'), line()) + rect(-22, -30, 44, 25, 6, f(t), line()) + groove('M-13 -29 V-6 M13 -29 V-6', t) + shine('M-7 -24 H7'), 35);
export const axe: Draw = t => sized(1, rect(-3.5, -32, 7, 68, 3, f('brown'), line()) + both(solid('M3 -20 Q14 -21 20 -32 Q35 -12 20 7 Q14 -5 3 -6Z', t)) + dot(0, -13, 6, f('gold'), line(2.4)), 25);
export const pickaxe: Draw = t => sized(1, rect(-3.5, -24, 7, 58, 3, f('brown'), line()) + solid('M-32 -10 Q0 -46 32 -10 Q0 -24 -32 -10Z', t), 30);
/** These two point upwards. */
export const blade: Draw = t => solid('M-6 14 V-25 L0 -35 L6 -25 V14Z', t, 2.6) + shine('M0 -26 V10', 1.8) + rect(-3, 17, 6, 16, 3, f('brown'), line(2.4)) + rect(-13, 12, 26, 7, 3.5, f('gold'), line(2.4));
export const arrow: Draw = t => cord('M0 -18 V30', '#e3b27c', 2.6) + solid('M0 -36 L9 -15 L0 -19 L-9 -15Z', 'white', 2.4) + both(solid('M1 17 L9 24 V35 L1 28Z', t, 2));
export const target: Draw = t => dot(0, 0, 28, f(t), line()) + dot(0, 0, 19, '#fff7e6') + dot(0, 0, 11, f(t)) + dot(0, 0, 4, '#fff7e6');
export const wall: Draw = t => solid('M-29 28 V-26 H-16 V-16 H-7 V-26 H7 V-16 H16 V-26 H29 V28Z', t) + groove('M-28 -5 H28 M-28 11 H28 M-14 -5 V11 M14 -5 V11 M0 -15 V-5', t) + path('M-9 28 V16 Q0 3 9 16 V28Z', C.line);
export const anchor: Draw = t => cord('M0 -17 V28 M-13 -8 H13 M-25 9 Q-20 28 0 28 Q20 28 25 9', TONE[t][1], 5) + both(solid('M27 0 L32 15 L17 11Z', t, 2.4)) + dot(0, -24, 9, f(t), line()) + dot(0, -24, 3, C.line);
export const wheel: Draw = t => times(8, i => sized(1, path('M0 0 V-27 A27 27 0 0 1 19 -19Z', i % 2 ? '#fff7e6' : TONE[t][1]), i * 45)) + dot(0, 0, 27, 'none', line(9)) + dot(0, 0, 27, 'none', stroke(C.gold2, 4)) + dot(0, 0, 6, f('gold'), line(2.4));
export const compass: Draw = t => dot(0, 0, 29, f(t), line()) + dot(0, 0, 21, f('paper'), line(2)) + sized(1, solid('M-7 0 L0 -22 L7 0Z', 'red', 2) + solid('M-7 0 L0 22 L7 0Z', 'blue', 2), 35);
export const drum: Draw = t => solid('M-26 -13 Q-33 4 -26 20 Q0 35 26 20 Q33 4 26 -13Z', t) + oval(0, -13, 26, 11, f('paper'), line()) + times(5, i => dot(i * 11 - 22, 7 - (i - 2) ** 2 * 1.6, 2.2, C.gold1)) + both(cord('M6 -15 L24 -31', '#e3b27c', 2.6));
export const note: Draw = t => cord('M-8 18 V-20 L22 -27 V11', TONE[t][1], 4) + oval(-17, 19, 11, 9, f(t), line()) + oval(13, 12, 11, 9, f(t), line());
export const plus: Draw = t => solid('M-9 -27 H9 V-9 H27 V9 H9 V27 H-9 V9 H-27 V-9 H-9Z', t) + shine('M-3 -20 V-4 H-20', 2.6);
export const up: Draw = t => solid('M0 -30 L27 2 H12 V28 H-12 V2 H-27Z', t, 4) + shine('M-13 -4 L0 -19', 4);
export const cycle: Draw = t => around(2, cord('M-22 -4 A22 22 0 0 1 12 -19', TONE[t][1], 7) + solid('M5 -9 L27 -7 L21 -30Z', t));

// What a blow leaves

export const blast: Draw = t => solid(spikes(8, 34, 17), t, 2.4) + path(spikes(8, 20, 9), '#ffffff');
export const cut: Draw = t => path('M34 -32 Q-22 -22 -34 32 Q-6 -4 34 -32Z', TONE[t][0], stroke(TONE[t][1], 3)) + path('M26 -27 Q-16 -16 -29 23 Q-6 -8 26 -27Z', '#ffffff');
export const crack = () => path('M4 -30 L-6 -12 L6 -2 L-5 12 L1 30', 'none', line(7)) + path('M4 -30 L-6 -12 L6 -2 L-5 12 L1 30', 'none', stroke(C.gold1, 2.6));
export const streaks = () => shine('M-35 -14 H-18 M-33 0 H-22 M-35 14 H-20', 3.5, .9);
