import { at, C, dot, path, rect, stroke, svg, TONE, type Tone } from './pen';

/** Item icons, 80 by 80: dark outline, one light from above, the point 0, 0 in the middle. */
const O = C.line;
export const line = (w = 3) => stroke(O, w);
export const f = (t: Tone) => `url(#t-${t})`;
export const shine = (d: string, w = 3, o = .75) => path(d, 'none', stroke('#ffffff', w, o));
const sparkle = (x: number, y: number, r: number,
    color = '#ffffff') => path(`M${x} ${y - r} Q${x} ${y} ${x + r} ${y} Q${x} ${y} ${x} ${y + r} Q${x} ${y} ${x - r} ${y} Q${x} ${y} ${x} ${y - r}Z`, color);

export type Draw = (t: Tone) => string;

/** A coin without its hole, for a number. */
export const blankCoin: Draw = t => dot(0, 1, 30, TONE[t][2], line()) + dot(0, -1, 28, f(t)) + dot(0, -1, 21.5, 'none', stroke(TONE[t][2], 2.5, .7))
    + shine('M-21 -11 A24 24 0 0 1 -4 -24', 4);
const coin: Draw = t => blankCoin(t) + rect(-7.5, -8.5, 15, 15, 2.5, TONE[t][2]) + rect(-4.5, -5.5, 9, 9, 1, TONE[t][0]);

const coins: Draw = t => [[-16, 18], [14, 19], [-2, 8], [-14, -3], [13, -2], [0, -15]].map(([x, y]) =>
    `<ellipse cx='${x}' cy='${y + 4}' rx='17' ry='10' fill='${TONE[t][2]}' ${line(2.6)}/><ellipse cx='${x}' cy='${y}' rx='17' ry='10' fill='${f(t)}' ${line(2.2)}/>${rect(x - 4, y - 2.8, 8, 5.6, 1, TONE[t][2])}`).join('') + sparkle(19, -22, 8) + sparkle(-24, -17, 5);

const diamond: Draw = t => path('M-31 -8 L-17 -27 H17 L31 -8 L0 31 Z', f(t), line())
    + path('M-31 -8 L-17 -27 L-10 -8 Z M10 -8 L17 -27 L31 -8Z', TONE[t][0], "opacity='.65'") + path('M-10 -8 H10 L0 31Z', '#ffffff', "opacity='.35'")
    + path('M-31 -8 H31 M-17 -27 L-10 -8 L0 31 L10 -8 L17 -27 M-10 -8 L0 -27 L10 -8', 'none', stroke('#ffffff', 1.8, .75))
    + path('M-31 -8 L-17 -27 H17 L31 -8 L0 31 Z', 'none', line()) + sparkle(-20, -17, 7);

const gem: Draw = t => path('M-12 -29 H12 L29 -12 V12 L12 29 H-12 L-29 12 V-12Z', f(t), line())
    + path('M-12 -29 H12 L8 -15 H-8Z M-29 -12 L-12 -29 L-8 -15 L-15 -8Z', TONE[t][0], "opacity='.8'")
    + path('M29 12 L12 29 L8 15 L15 8Z M12 29 H-12 L-8 15 H8Z', TONE[t][2], "opacity='.55'")
    + path('M-8 -15 H8 L15 -8 V8 L8 15 H-8 L-15 8 V-8Z', '#ffffff', "opacity='.28'") + shine('M-8 -15 H8 L15 -8 V8 L8 15 H-8 L-15 8 V-8Z', 1.6, .8)
    + shine('M-21 -9 L-10 -21', 3.5);

const potion: Draw = t => path('M-9 -22 H9 V-11 Q28 -3 28 14 Q28 32 0 32 Q-28 32 -28 14 Q-28 -3 -9 -11Z', '#eaf4ff', line())
    + path('M-25 9 Q-12 3 0 8 Q13 13 25 7 Q28 29 0 29 Q-28 29 -25 9Z', f(t))
    + dot(-8, 19, 3.5, '#fff', "opacity='.6'") + dot(7, 22, 2.5, '#fff', "opacity='.6'") + dot(3, 14, 2, '#fff', "opacity='.6'")
    + rect(-11, -34, 22, 13, 4, 'url(#wood)', line()) + shine('M-20 6 Q-19 -4 -9 -8', 4, .95) + path('M-12 -13 H12', 'none', stroke('#f2b943', 4));

const scroll: Draw = t => path('M-19 -23 H19 V23 H-19Z', f('paper'), line())
    + path('M-11 -11 H11 M-11 -2 H11 M-11 7 H5', 'none', stroke(TONE[t][1], 4)) + dot(10, 13, 6.5, f(t), line(2))
    + [-1, 1].map(s => rect(-28, s * 26 - 6.5, 56, 13, 6, f(t), line()) + dot(-29, s * 26, 4.5, 'url(#gold)', line(2))
    + dot(29, s * 26, 4.5, 'url(#gold)', line(2)) + shine(`M-18 ${s * 26 - 3} H14`, 2.5, .6)).join('');

const egg: Draw = t => path('M0 -33 Q26 -13 26 8 Q26 32 0 32 Q-26 32 -26 8 Q-26 -13 0 -33Z', f(t), line())
    + path('M-25.5 4 L-15 -6 L-5 5 L5 -6 L15 5 L25.5 -5 V12 L15 19 L5 10 L-5 20 L-15 10 L-25 18Z', '#fff7e0', "opacity='.9'")
    + dot(9, -17, 4, '#fff7e0', "opacity='.8'") + dot(-6, 25, 3, '#fff7e0', "opacity='.8'") + shine('M-15 -8 Q-10 -20 -3 -25', 4.5);

const stone: Draw = t => path('M-8 -30 L14 -27 L30 -5 L24 20 L2 31 L-22 24 L-30 0Z', f(t), line())
    + path('M-8 -30 L-3 -8 L-30 0Z M-3 -8 L14 -27 L30 -5 L10 6Z', TONE[t][0], "opacity='.55'") + path('M10 6 L24 20 L2 31Z', TONE[t][2], "opacity='.5'")
    + shine('M-8 -30 L-3 -8 L-30 0 M-3 -8 L14 -27 M-3 -8 L10 6 L30 -5 M10 6 L2 31', 1.6, .55) + sparkle(-14, 6, 7);

const orb: Draw = t => dot(0, 0, 31, f(t), "filter='url(#blur4)' opacity='.8'") + dot(0, 0, 27, f(t), line())
    + path('M-17 8 Q-14 -14 6 -12 Q20 -8 14 6 Q8 14 0 8 Q-4 2 3 0', 'none', stroke('#ffffff', 4, .7))
    + `<ellipse cx='-9' cy='-15' rx='8' ry='5' fill='#fff' opacity='.85' transform='rotate(-30 -9 -15)'/>`;

const box: Draw = t => path('M-27 -8 H27 V29 Q27 32 24 32 H-24 Q-27 32 -27 29Z', f(t), line()) + path('M-6 -8 H6 V32 H-6Z', 'url(#gold)', line(2.2))
    + rect(-31, -18, 62, 14, 4, f(t), line()) + path('M-7 -18 H7 V-4 H-7Z', 'url(#gold)', line(2.2))
    + path('M0 -18 Q-24 -20 -20 -31 Q-10 -37 0 -18 Q10 -37 20 -31 Q24 -20 0 -18Z', 'url(#gold)', line()) + dot(0, -19, 5, 'url(#gold)', line(2.2))
    + shine('M-26 -13 H-12', 3);

const chest: Draw = t => path('M-30 -2 H30 V26 Q30 30 26 30 H-26 Q-30 30 -30 26Z', f(t), line())
    + path('M-30 0 Q-30 -27 -10 -27 H10 Q30 -27 30 0Z', f(t), line()) + path('M-30 -5 H30 V5 H-30Z', 'url(#gold)', line(2.4))
    + path('M-21 -24 V-5 M-21 5 V29 M21 -24 V-5 M21 5 V29', 'none', stroke('#8a4d17', 7))
    + path('M-21 -23 V-5 M-21 5 V28 M21 -23 V-5 M21 5 V28', 'none', stroke('#f7c957', 4)) + rect(-9, -9, 18, 20, 4, 'url(#gold)', line(2.6))
    + dot(0, -1, 3, O) + path('M0 -1 V6', 'none', line(3)) + shine('M-10 -22 H10', 3.5, .6);

const book: Draw = t => path('M-24 -27 H20 Q26 -27 26 -21 V23 H-18 Q-24 23 -24 29Z', f(t), line())
    + path('M-24 27 Q-24 21 -18 21 H26 V31 H-18 Q-24 31 -24 27Z', '#fff7e2', line(2.6)) + path('M-16 26 H24', 'none', stroke('#cba468', 1.8))
    + path('M-17 -26 V20', 'none', stroke(TONE[t][2], 3, .7))
    + path('M4 -18 L16 -3 L4 12 L-8 -3Z', 'url(#gold)', line(2.2)) + path('M4 -10 L10 -3 L4 4 L-2 -3Z', f(t)) + shine('M-9 -23 H14', 2.5, .6);

const card: Draw = t => at(0, 0, rect(-22, -31, 44, 62, 6, 'url(#gold)', line()) + rect(-17.5, -26.5, 35, 53, 3.5, f(t), stroke('#8a4d17', 1.6))
    + path('M0 -18 L5 -5 L18 0 L5 5 L0 18 L-5 5 L-18 0 L-5 -5Z', '#fff6d0', stroke(TONE[t][2], 1.8)) + shine('M-12 -22 H4', 2.5, .7), 1, 10);

const shard: Draw = t => path('M-6 -32 L16 -20 L10 -6 L25 4 L6 32 L-12 22 L-26 8 L-14 -4Z', f(t), line())
    + path('M-6 -32 L2 -6 L-14 -4Z M2 -6 L25 4 L6 32Z', TONE[t][0], "opacity='.6'") + shine('M-6 -32 L2 -6 L-26 8 M2 -6 L6 32 M2 -6 L10 -6', 1.8, .8)
    + sparkle(17, -23, 7) + sparkle(-20, 23, 5);

const key: Draw = t => at(0, 0, path('M-4 -4 H4 V30 H-4Z', f(t), line()) + path('M4 16 H14 V22 H4 M4 25 H11 V31 H-4', f(t), line())
    + dot(0, -16, 17, f(t), line()) + dot(0, -16, 7, '#3a2446', line(2.5)) + shine('M-11 -21 A13 13 0 0 1 -2 -29', 3), 1, 35);

const ticket: Draw = t => at(0, 0, path('M-31 -17 H31 V-6 A6 6 0 0 0 31 6 V17 H-31 V6 A6 6 0 0 0 -31 -6Z', f(t), line())
    + path('M14 -14 V14', 'none', `${stroke('#ffffff', 2.5, .8)} stroke-dasharray='1 6'`)
    + path('M-9 -10 L-6 -3 L1 -2.5 L-4 2 L-2.5 9 L-9 5.5 L-15.5 9 L-14 2 L-19 -2.5 L-12 -3Z', '#fff6d0', stroke(TONE[t][2], 1.8)), 1, -16);

const fruit: Draw = t => path('M0 -14 Q30 -30 31 2 Q30 24 0 32 Q-30 24 -31 2 Q-30 -30 0 -14Z', f(t), line())
    + path('M0 -14 Q-7 6 1 31', 'none', stroke(TONE[t][2], 2.5, .5)) + path('M0 -13 Q2 -30 21 -32 Q20 -15 0 -13Z', f('green'), line(2.6))
    + path('M0 -13 Q-3 -24 -14 -25', 'none', line(3)) + shine('M-22 0 Q-22 -12 -13 -14', 4.5);

const flower: Draw = t => [0, 72, 144, 216,
    288].map(a => at(0, 0, path('M0 -4 Q-16 -14 -10 -27 Q0 -36 10 -27 Q16 -14 0 -4Z', f(t), line(2.8))
    + path('M0 -10 V-20', 'none', stroke(TONE[t][2], 2, .6)), 1, a)).join('') + dot(0, 0, 9, 'url(#gold)', line(2.6)) + dot(-2.5, -2.5, 2.5, '#fff');

const feather: Draw = t => at(0, 0, path('M0 -36 Q19 -14 11 14 L5 20 H-5 L-11 14 Q-19 -14 0 -36Z', f(t), line())
    + path('M0 -26 V35', 'none', line(3.6)) + path('M0 -10 L9 -17 M0 0 L10 -7 M0 10 L9 4 M0 -4 L-9 -11 M0 6 L-10 -1', 'none', stroke('#ffffff', 2, .7)), 1, 32);

const bell: Draw = t => dot(0, 24, 7, f('brown'), line(2.6))
    + path('M0 -29 Q18 -27 20 -4 Q21 11 29 18 Q29 24 23 24 H-23 Q-29 24 -29 18 Q-21 11 -20 -4 Q-18 -27 0 -29Z', f(t), line())
    + path('M-23 13 H23', 'none', stroke(TONE[t][2], 3, .7)) + dot(0, -31, 5, 'none', line(3.5)) + shine('M-12 -6 Q-12 -19 -4 -22', 4);

const lantern: Draw = t => path('M0 -35 V-24 M0 24 V36 M-5 27 V35 M5 27 V35', 'none', line(2.8))
    + `<ellipse cx='0' cy='0' rx='27' ry='21' fill='${f(t)}' ${line()}/>`
    + path('M0 -21 V21 M-13 -19 Q-21 0 -13 19 M13 -19 Q21 0 13 19', 'none', stroke(TONE[t][2], 2.2, .7))
    + rect(-12, -26, 24, 7, 3, 'url(#gold)', line(2.4)) + rect(-12, 19, 24, 7, 3, 'url(#gold)', line(2.4)) + shine('M-19 -7 Q-16 -14 -10 -15', 4);

const medal: Draw = t => path('M-20 -34 H-4 L4 -8 L-8 -4Z', f('blue'), line(2.6)) + path('M20 -34 H4 L-4 -8 L8 -4Z', f('red'), line(2.6))
    + dot(0, 11, 21, f(t), line()) + dot(0, 11, 15, 'none', stroke(TONE[t][2], 2, .7))
    + path('M0 0 L3.3 7.5 L11 8 L5 13 L7 21 L0 16.5 L-7 21 L-5 13 L-11 8 L-3.3 7.5Z', '#fff6d0', stroke(TONE[t][2], 1.6));

const star: Draw = t => path('M0 -33 L9.5 -12 L32 -9.5 L15 6 L20 29 L0 17.5 L-20 29 L-15 6 L-32 -9.5 L-9.5 -12Z', f(t), line())
    + path('M0 -33 L9.5 -12 L0 0 L-9.5 -12Z M32 -9.5 L15 6 L0 0Z M-20 29 L-15 6 L0 0Z', '#ffffff', "opacity='.35'") + shine('M-20 -7 L-8 -9', 3);

const flag: Draw = t => path('M-18 -33 V34', 'none', line(7)) + path('M-18 -32 V33', 'none', stroke('#c08a52', 3.5))
    + path('M-15 -29 Q4 -36 14 -28 Q22 -23 30 -27 L23 -9 L30 8 Q20 12 12 6 Q2 0 -15 7Z', f(t), line()) + dot(4, -11, 8, 'url(#gold)', line(2))
    + dot(-18, -34, 4.5, 'url(#gold)', line(2.2));

const bead: Draw = t => Array.from({ length: 10 },
    (_, i) => { const a = i * Math.PI / 5; return dot(Math.sin(a) * 21, -6 - Math.cos(a) * 21, 7, f(i % 5 === 0 ? 'gold' : t),
    line(2.4)); }).join('') + path('M0 22 V26 M-5 28 V36 M0 28 V37 M5 28 V36', 'none', line(3.5)) + dot(0, 25, 5.5, 'url(#gold)', line(2.2));

const heart: Draw = t => path('M0 29 Q-33 7 -30 -12 Q-25 -29 -9 -26 Q-2 -24 0 -16 Q2 -24 9 -26 Q25 -29 30 -12 Q33 7 0 29Z', f(t), line())
    + path('M0 29 Q-33 7 -30 -12 Q-20 12 0 18 Q20 12 30 -12 Q33 7 0 29Z', TONE[t][2], "opacity='.4'") + shine('M-21 -9 Q-20 -19 -11 -19', 4.5);

const bolt: Draw = t => path('M8 -35 L-22 5 H-3 L-10 34 L22 -9 H3Z', f(t), line()) + path('M8 -35 L-22 5 H-3 L3 -9Z', TONE[t][0], "opacity='.6'")
    + sparkle(21, -24, 7) + sparkle(-22, 22, 5);

// Equipment
const sword: Draw = t => at(0, 0, path('M-6.5 -34 L0 -42 L6.5 -34 V9 H-6.5Z', 'url(#steel)', line())
    + path('M0 -38 V8', 'none', stroke(TONE[t][1], 2.6)) + path('M-18 8 Q0 3 18 8 L15 17 Q0 12 -15 17Z', f(t), line())
    + rect(-4.5, 15, 9, 19, 3, f('brown'), line(2.8)) + dot(0, 37, 5.5, f(t), line(2.6)) + dot(0, 11, 3, '#fff', "opacity='.8'"), .96, 42);

const bow: Draw = t => at(0, 0, path('M-8 -36 Q22 -26 15 0 Q22 26 -8 36', 'none', stroke(O, 12))
    + path('M-8 -36 Q22 -26 15 0 Q22 26 -8 36', 'none', `stroke='${TONE[t][1]}' stroke-width='6.5' stroke-linecap='round'`)
    + path('M-8 -35 Q16 -26 13 -6', 'none', stroke(TONE[t][0], 2.4, .9)) + path('M-8 -36 L-9 0 L-8 36', 'none', stroke('#fff7e0', 2.2))
    + path('M-28 0 H24', 'none', line(6)) + path('M-28 0 H24', 'none', stroke('#d9a468', 2.8)) + path('M-38 0 L-26 -7 V7Z', 'url(#steel)', line(2.4))
    + rect(10, -7, 9, 14, 3, 'url(#gold)', line(2.2)), .92, 30);

const staff: Draw = t => at(0, 0, path('M0 -14 V40', 'none', line(9)) + path('M0 -14 V39', 'none', stroke('#b47c45', 4.5))
    + path('M-14 -30 Q-20 -12 0 -10 Q20 -12 14 -30', 'none', line(10)) + path('M-14 -30 Q-20 -12 0 -10 Q20 -12 14 -30', 'none', stroke('#f7c957', 5))
    + dot(0, -26, 11, f(t), line(2.8)) + dot(-3.5, -30, 3, '#fff', "opacity='.9'"), .96, 32);

const fan: Draw = t => path('M0 28 L-34 -8 Q-20 -31 0 -32 Q20 -31 34 -8Z', f(t), line())
    + path('M0 28 L-22 -21 M0 28 L-8 -31 M0 28 L8 -31 M0 28 L22 -21', 'none', stroke('#fff7e0', 2.2, .75))
    + path('M-29 -8 Q0 -30 29 -8', 'none', stroke('#f7c957', 3.5)) + dot(0, 28, 5.5, 'url(#gold)', line(2.4));

const helmet: Draw = t => path('M0 -24 Q6 -38 20 -35 Q14 -28 8 -22', f('red'), line(2.6))
    + path('M-28 10 Q-30 -25 0 -25 Q30 -25 28 10 L24 28 H10 V6 H-10 V28 H-24Z', f(t), line()) + path('M-28 4 H28', 'none', stroke('#8a4d17', 7))
    + path('M-27 4 H27', 'none', stroke('#f7c957', 4)) + path('M-4 -25 H4 V4 H-4Z', 'url(#gold)', line(2)) + shine('M-19 -4 Q-18 -15 -10 -18', 4);

const armor: Draw = t => path('M-14 -29 Q0 -18 14 -29 L33 -19 L27 -3 L20 -6 V29 Q0 36 -20 29 V-6 L-27 -3 L-33 -19Z', f(t), line())
    + path('M-20 8 Q0 15 20 8 V15 Q0 22 -20 15Z', 'url(#gold)', line(2.2)) + dot(0, 14, 5, f('red'), line(2))
    + path('M0 -22 V10', 'none', stroke(TONE[t][2], 2.5, .6)) + path('M-14 -29 Q0 -18 14 -29', 'none', stroke('#f7c957', 4))
    + shine('M-25 -16 L-17 -20', 3.5) + path('M-14 -8 Q-7 -2 -3 -9 M3 -9 Q7 -2 14 -8', 'none', stroke('#ffffff', 2.5, .55));

const boots: Draw = t => [[-13, 0, .98],
    [11, 4, 1]].map(([x, y, s]) => at(x, y, path('M-10 -30 H8 V6 Q20 10 20 20 V25 H-10Z', f(t), line())
    + path('M-12 -30 H10 V-21 H-12Z', 'url(#gold)', line(2.2)) + path('M-10 20 H20 V27 H-10Z', f('brown'), line(2.2))
    + shine('M-5 -16 V4', 3, .6), s)).join('');

const belt: Draw = t => path('M-34 -9 Q0 8 34 -9 V8 Q0 25 -34 8Z', f(t), line())
    + path('M-33 -3 Q0 13 33 -3 M-33 3 Q0 20 33 3', 'none', stroke(TONE[t][0], 1.6, .6)) + rect(-13, -9, 26, 27, 6, 'url(#gold)', line())
    + path('M0 -4 L7 5 L0 13 L-7 5Z', f(t), line(2.2)) + dot(-24, 4, 3, 'url(#gold)', line(1.6)) + dot(24, 4, 3, 'url(#gold)', line(1.6));

const ring: Draw = t => dot(0, 10, 19, 'none', line(13)) + dot(0, 10, 19, 'none', "stroke='url(#gold)' stroke-width='7.5'")
    + path('M-12 -14 L-7 -26 H7 L12 -14 L0 0Z', f(t), line()) + path('M-12 -14 H12 M-4 -14 L0 0 L4 -14', 'none', stroke('#ffffff', 1.8, .8))
    + shine('M-17 5 Q-15 -3 -9 -6', 2.6);

const necklace: Draw = t => path('M-25 -30 Q-29 4 0 14 Q29 4 25 -30', 'none', line(7.5))
    + path('M-25 -30 Q-29 4 0 14 Q29 4 25 -30', 'none', `${stroke('#f7c957', 4)} stroke-dasharray='.1 6.5'`)
    + path('M0 4 L13 18 L0 35 L-13 18Z', f(t), line()) + path('M-13 18 H13 M0 4 L-4 18 L0 35 L4 18Z', 'none', stroke('#ffffff', 1.6, .75))
    + dot(0, 5, 5, 'url(#gold)', line(2.2));

const shield: Draw = t => path('M0 -33 Q16 -24 29 -25 Q32 16 0 34 Q-32 16 -29 -25 Q-16 -24 0 -33Z', 'url(#gold)', line())
    + path('M0 -25 Q12 -18 22 -18.5 Q23 12 0 26 Q-23 12 -22 -18.5 Q-12 -18 0 -25Z', f(t), stroke('#8a4d17', 2))
    + path('M0 -14 L4 -3 L15 0 L4 4 L0 16 L-4 4 L-15 0 L-4 -3Z', '#fff6d0', stroke(TONE[t][2], 1.6)) + shine('M-17 -13 Q-16 0 -11 9', 3, .55);

const wing: Draw = t => [-1, 1].map(s => at(0, 0, path('M3 14 Q4 -26 35 -31 Q37 -18 29 -12 Q34 -8 28 0 Q30 6 21 9 Q18 18 3 14Z', f(t), line())
    + path('M10 6 Q14 -14 29 -21 M12 8 Q20 -6 27 -6 M13 10 Q20 2 23 4', 'none', stroke('#ffffff', 2.2, .7)), `${s} 1`)).join('')
    + dot(0, 12, 6.5, 'url(#gold)', line(2.6));

const saddle: Draw = t => path('M-30 -14 Q-24 -26 -16 -16 Q0 -4 18 -18 Q28 -26 31 -10 Q24 8 0 9 Q-24 8 -30 -14Z', f(t), line())
    + path('M-20 3 L-26 26 H-8 L-6 8Z M20 3 L26 26 H8 L6 8Z', 'url(#gold)', line(2.8)) + path('M-20 -10 Q0 4 22 -10', 'none', stroke('#f7c957', 3.5))
    + shine('M-24 -12 Q-20 -18 -17 -13', 3, .7);

// Signs of activities and pages
const house: Draw = t => path('M-23 -2 H23 V29 H-23Z', f('paper'), line())
    + path('M-35 0 Q-20 -6 -14 -22 H14 Q20 -6 35 0 Q32 7 26 6 H-26 Q-32 7 -35 0Z', f(t), line()) + path('M-12 -22 Q0 -36 12 -22Z', f(t), line())
    + path('M-8 29 V15 Q0 6 8 15 V29Z', f('brown'), line(2.6)) + path('M-24 0 Q0 5 24 0', 'none', stroke('#ffffff', 2.2, .6));

const bag: Draw = t => path('M-12 -16 Q-12 -33 0 -33 Q12 -33 12 -16', 'none', line(8))
    + path('M-12 -16 Q-12 -32 0 -32 Q12 -32 12 -16', 'none', stroke('#e3b27c', 3.5))
    + path('M-25 -16 H25 Q33 8 29 27 Q28 32 22 32 H-22 Q-28 32 -29 27 Q-33 8 -25 -16Z', f(t), line())
    + path('M-26 -16 H26 Q27 4 0 8 Q-27 4 -26 -16Z', f(t), line(2.8)) + rect(-7, 1, 14, 13, 4, 'url(#gold)', line(2.4)) + shine('M-18 -9 Q-10 -3 -4 -2', 3, .6);

const banner: Draw = t => path('M-22 -32 H22 V24 L0 12 L-22 24Z', f(t), line()) + rect(-28, -36, 56, 8, 4, 'url(#gold)', line(2.4))
    + path('M0 -21 Q13 -14 10 0 Q4 9 0 10 Q-4 9 -10 0 Q-13 -14 0 -21Z', '#fff6d0', stroke(TONE[t][2], 2)) + path('M0 -15 L4.5 -6 L0 3 L-4.5 -6Z', TONE[t][1]);

const mapSign: Draw = t => path('M-32 -20 L-11 -27 L11 -20 L32 -27 V20 L11 27 L-11 20 L-32 27Z', f('paper'), line())
    + path('M-11 -27 V20 M11 -20 V27', 'none', stroke('#cba468', 2.4))
    + path('M-25 12 Q-14 0 -4 6 Q8 12 12 0', 'none', `${stroke(TONE[t][1], 3.5)} stroke-dasharray='4 6'`)
    + path('M17 3 Q7 -8 17 -17 Q27 -8 17 3Z', f('red'), line(2.4)) + dot(17, -9, 2.6, '#fff');

const swords: Draw = t => [-1, 1].map(s => at(0, 0,
    at(0, 0, path('M-5 -32 L0 -39 L5 -32 V10 H-5Z', 'url(#steel)', line(2.8)) + path('M0 -35 V9', 'none', stroke('#9fb3da', 1.6))
    + path('M-13 9 H13 V15 H-13Z', f(t), line(2.6)) + rect(-3.5, 15, 7, 14, 3, f('brown'), line(2.4)) + dot(0, 31, 4, f(t), line(2.2)), .95, 42),
    `${s} 1`)).join('');

const letter: Draw = t => rect(-31, -22, 62, 45, 6, f('paper'), line()) + path('M-29 20 L-8 -1 M29 20 L8 -1', 'none', stroke('#cba468', 2.6))
    + path('M-30 -20 L0 6 L30 -20', f('paper'), line(2.8)) + dot(0, 4, 8.5, f(t), line(2.4)) + path('M-3 4 L0 0 L3 4 L0 8Z', '#fff', "opacity='.85'");

const friends: Draw = t => at(13, -3, dot(0, -10, 10, f('paper'), line()) + path('M-15 20 Q-15 2 0 2 Q15 2 15 20Z', f('violet'), line()))
    + at(-9, 3, dot(0, -12, 12, f('paper'), line()) + path('M-18 24 Q-18 2 0 2 Q18 2 18 24Z', f(t), line())
    + path('M-12 -14 Q-12 -26 0 -26 Q12 -26 12 -14 Q0 -20 -12 -14Z', f('brown'), line(2.6)));

const cup: Draw = t => path('M-18 -20 Q-34 -20 -31 -6 Q-28 5 -14 5 M18 -20 Q34 -20 31 -6 Q28 5 14 5', 'none', line(9))
    + path('M-18 -20 Q-34 -20 -31 -6 Q-28 5 -14 5 M18 -20 Q34 -20 31 -6 Q28 5 14 5', 'none', stroke(TONE[t][1], 4))
    + path('M-20 -29 H20 Q22 4 5 11 V19 H14 V29 H-14 V19 H-5 V11 Q-22 4 -20 -29Z', f(t), line())
    + path('M0 -21 L3 -14 L10 -13 L5 -8 L6 -1 L0 -4.5 L-6 -1 L-5 -8 L-10 -13 L-3 -14Z', '#fff6d0', stroke(TONE[t][2], 1.4))
    + shine('M-13 -22 Q-13 -9 -9 -3', 3, .6);

const gear: Draw = t => path(Array.from({ length: 8 },
    (_, i) => { const p = (r: number, a: number) => `${(Math.sin(a) * r).toFixed(1)} ${(-Math.cos(a) * r).toFixed(1)}`,
    a = i * Math.PI / 4; return `${i ? 'L' : 'M'}${p(23, a - .26)} L${p(32, a - .17)} L${p(32, a + .17)} L${p(23, a + .26)}`; }).join(' ')
    + 'Z', f(t), line()) + dot(0, 0, 9.5, '#3a2a5c', line(2.8)) + shine('M-15 -8 A17 17 0 0 1 -4 -16', 3);

const calendar: Draw = t => rect(-27, -24, 54, 54, 7, f('paper'), line())
    + path('M-27 -10 V-17 Q-27 -24 -20 -24 H20 Q27 -24 27 -17 V-10Z', f(t), line()) + path('M-13 -31 V-19 M13 -31 V-19', 'none', line(7))
    + path('M-13 -30 V-20 M13 -30 V-20', 'none', stroke('#ffffff', 3))
    + [[-15, -1], [0, -1], [15, -1], [-15, 11], [15, 11]].map(([x, y]) => rect(x - 4, y - 4, 8, 8, 2, '#d9b77a')).join('')
    + path('M-8 12 L-1 20 L12 4', 'none', line(8)) + path('M-8 12 L-1 20 L12 4', 'none', stroke(TONE.green[1], 4.5));

const shop: Draw = t => path('M-25 -4 H25 V29 H-25Z', f('paper'), line()) + rect(-16, 7, 15, 22, 2, f('brown'), line(2.4))
    + rect(5, 7, 14, 12, 2, f('blue'), line(2.4))
    + [0, 1, 2, 3].map(i => path(`M${-32 + i * 16} -10 L${-26 + i * 13} -28 H${-13 + i * 13} L${-16 + i * 16} -10 Q${-16 + i * 16} 0 ${-24 + i * 16} 0 Q${-32 + i * 16} 0 ${-32 + i * 16} -10Z`, i % 2 ? '#fff7e6' : f(t), line(2.6))).join('');

const hero: Draw = t => path('M-28 32 Q-28 8 0 8 Q28 8 28 32Z', f(t), line()) + path('M-8 9 L0 21 L8 9', '#fff', line(2.4))
    + dot(0, -9, 20, '#ffe0c2', line()) + path('M-22 -6 Q-25 -33 0 -33 Q25 -33 22 -6 Q17 -17 12 -20 Q0 -12 -14 -17 Q-19 -13 -22 -6Z', f('dark'),
    line(2.8)) + path('M-20 -20 Q0 -27 20 -20', 'none', stroke('#f7c957', 4)) + path('M-8 -8 V-4 M8 -8 V-4', 'none', line(4))
    + path('M-3 3 Q0 5 3 3', 'none', line(2));

const paw: Draw = t => path('M0 -4 Q17 -2 21 15 Q20 29 8 25 Q0 22 -8 25 Q-20 29 -21 15 Q-17 -2 0 -4Z', f(t), line())
    + [[-24, -5, -25], [-10, -21, -8], [10, -21, 8],
    [24, -5, 25]].map(([x, y, a]) => `<ellipse rx='7.5' ry='10.5' fill='${f(t)}' ${line()} transform='translate(${x} ${y}) rotate(${a})'/>`).join('')
    + shine('M-10 7 Q-6 2 0 2', 3.5, .6);

const horn: Draw = t => at(0, 0, path('M-12 -10 L22 -27 V27 L-12 10Z', f(t), line())
    + path('M-12 -11 H-26 Q-31 0 -26 11 H-12Z', 'url(#gold)', line()) + path('M-16 11 L-12 27 H-3 L-6 11', f('brown'), line(2.8))
    + path('M22 -27 Q32 0 22 27', 'url(#gold)', line(2.8)) + shine('M-5 -7 L14 -17', 3, .7), 1, -12);

const anvil: Draw = t => path('M-33 -8 Q-14 -4 -14 -14 H26 V-5 Q12 -3 10 8 Q11 15 18 17 V26 H-15 V17 Q-6 15 -6 8 Q-8 2 -22 1 Q-31 0 -33 -8Z',
    f('white'), line()) + at(12, -23, rect(-12, -7, 24, 13, 3, f(t), line(2.8)) + rect(-4, 5, 7, 0, 2, f('brown')), 1, -12)
    + path('M12 -18 L20 -36', 'none', line(0)) + shine('M-10 -10 H18', 2.6, .9) + sparkle(-16, -21, 8, '#ffe27a') + sparkle(-4, -30, 5, '#ffe27a');

const lock: Draw = t => path('M-14 -4 V-15 Q-14 -30 0 -30 Q14 -30 14 -15 V-4', 'none', line(11))
    + path('M-14 -4 V-15 Q-14 -30 0 -30 Q14 -30 14 -15 V-4', 'none', stroke('#d8e2f2', 5)) + rect(-23, -6, 46, 36, 8, f(t), line()) + dot(0, 8, 5, O)
    + path('M0 9 V18', 'none', line(4.5)) + shine('M-15 0 H8', 3, .7);

const SHAPES: Record<string, [Draw, ...Tone[]]> = {
    coin: [coin, 'gold', 'white', 'brown', 'jade'], coins: [coins, 'gold'], diamond: [diamond, 'blue', 'pink', 'violet', 'gold', 'red'],
        gem: [gem, 'red', 'blue', 'green', 'gold', 'violet'],
    potion: [potion, 'red', 'blue', 'green', 'violet', 'gold'], scroll: [scroll, 'red', 'blue', 'green', 'violet', 'gold'],
        egg: [egg, 'orange', 'blue', 'green', 'violet', 'gold'],
    stone: [stone, 'white', 'green', 'blue', 'violet', 'orange'], orb: [orb, 'blue', 'violet', 'jade', 'red', 'gold'],
        box: [box, 'red', 'blue', 'green', 'violet', 'gold'], chest: [chest, 'brown', 'blue', 'red', 'violet'],
    book: [book, 'blue', 'green', 'red', 'violet'], card: [card, 'blue', 'violet', 'orange', 'red'],
        shard: [shard, 'blue', 'violet', 'orange', 'red'], key: [key, 'gold', 'white', 'jade'], ticket: [ticket, 'orange', 'blue', 'violet', 'jade'],
    peach: [fruit, 'pink', 'gold'], flower: [flower, 'pink', 'blue', 'gold', 'violet'], feather: [feather, 'white', 'blue', 'red', 'gold'],
        bell: [bell, 'gold'], lantern: [lantern, 'red', 'gold'],
    heart: [heart, 'red', 'green'], bolt: [bolt, 'gold', 'red'], medal: [medal, 'gold', 'white', 'brown'], star: [star, 'gold', 'blue', 'violet'],
        flag: [flag, 'red', 'blue'], beads: [bead, 'red', 'jade', 'violet'],
    sword: [sword, 'gold', 'green', 'blue', 'violet', 'red'], bow: [bow, 'brown', 'blue', 'violet', 'red'],
        staff: [staff, 'blue', 'green', 'violet', 'red'], fan: [fan, 'white', 'blue', 'violet', 'red'],
    helmet: [helmet, 'white', 'green', 'blue', 'violet', 'red'], armor: [armor, 'white', 'green', 'blue', 'violet', 'red'],
        boots: [boots, 'white', 'green', 'blue', 'violet', 'red'], belt: [belt, 'brown', 'green', 'blue', 'violet', 'red'],
    ring: [ring, 'white', 'green', 'blue', 'violet', 'red'], necklace: [necklace, 'white', 'green', 'blue', 'violet', 'red'],
        shield: [shield, 'blue', 'violet', 'red'], wing: [wing, 'white', 'blue', 'red'], saddle: [saddle, 'red', 'violet'],
    house: [house, 'red'], bag: [bag, 'brown'], banner: [banner, 'red', 'blue'], map: [mapSign, 'red'], swords: [swords, 'gold'],
        letter: [letter, 'red'], friends: [friends, 'blue'], cup: [cup, 'gold'],
    gear: [gear, 'white'], calendar: [calendar, 'red'], shop: [shop, 'red'], hero: [hero, 'blue'], paw: [paw, 'orange'], horn: [horn, 'red'],
        anvil: [anvil, 'brown'], lock: [lock, 'gold'],
};

/** A picture for an item cell. */
export const icon = (body: string): string => svg(80, 80, at(40, 40, body));

/** Icons by the id of what they stand for: `item_3_png`, `skill_2001_png`. */
export const iconsOf = (family: string, bodies: Record<number, string>): Record<string, string> =>
    Object.fromEntries(Object.entries(bodies).map(([id, body]) => [`${family}_${id}_png`, icon(body)]));

/** `potion_red_png` and so on. */
export function icons(): Record<string, string> {
    return Object.fromEntries(Object.entries(SHAPES).flatMap(([name, [draw, ...tones]]) => tones.map(t => [`${name}_${t}_png`, icon(draw(t))])));
}

/** Without a colour, `potion_png`, a name means the first one. */
export function iconAliases(): Record<string, string> {
    return Object.fromEntries(Object.entries(SHAPES).map(([name, [, tone]]) => [`${name}_png`, `${name}_${tone}_png`]));
}

/** A shape for other drawings, its middle at 0, 0. */
export const shape = (name: string, tone?: Tone): string => SHAPES[name][0](tone ?? SHAPES[name][1]!);
