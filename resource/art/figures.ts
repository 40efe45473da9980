import { at, C, n, path, rect, stroke } from './pen';

/** What a person wears. Figures look left; the game mirrors them. Foot point 0, 0; about 118 high. */
export interface Outfit {
    skin: string;
    hair: string;
    style: 'short' | 'knot' | 'long' | 'tails' | 'hood' | 'wild' | 'buns';
    eye: string;
    robe: string;
    sleeve: string;
    trim: string;
    pants: string;
    boot: string;
    cape?: string;
    weapon: 'sword' | 'staff' | 'bow' | 'fan' | 'axe' | 'spear';
    /** Leaves the weapon at home. */
    isUnarmed?: true;
    /** Colour of the weapon's light and of its sweep. */
    glow: string;
    band?: string;
    extra?: 'crown' | 'horns' | 'flower' | 'ears' | 'beard' | 'tiara';
    /** What tells this face from others. */
    eyes?: 'sharp' | 'soft' | 'small' | 'wide' | 'glow';
    brows?: 'stern' | 'thick' | 'thin';
    mouth?: 'grin' | 'stern' | 'smirk' | 'open';
    mark?: 'flame' | 'drop' | 'leaf' | 'scar' | 'paint' | 'bolt' | 'sun';
    /** Factors of width and height. */
    build?: [number, number];
}

/** One moment of a movement. Angles count from straight down, towards the back (right). */
export interface Pose {
    /** Height of the hips over their rest, and turn of the upper body. */
    bob: number;
    lean: number;
    /** Places of the ankles: the near one, the far one. */
    near: [number, number];
    far: [number, number];
    /** Upper and lower arm; the near hand holds the weapon, which points along `weapon`. */
    arm: [number, number];
    arm2: [number, number];
    weapon: number;
    /** How far hair, cape and hem are blown back. */
    sway: number;
    nod: number;
    face: 'calm' | 'blink' | 'fierce' | 'hurt' | 'out' | 'smile';
    /** Share of an attack's sweep that shows, 0 to 1. */
    sweep?: number;
    /** Turn and place of the whole figure. */
    turn?: number;
    x?: number;
    y?: number;
}

const O = C.line;
const line = (w = 3) => stroke(O, w);
const rad = Math.PI / 180;

/** Lighter (t > 0) or darker colour. */
export function tint(color: string, t: number): string {
    const to = t > 0 ? 255 : 20;
    return '#' + [1, 3, 5].map(i => Math.round(parseInt(color.slice(i, i + 2), 16) * (1 - Math.abs(t))
        + to * Math.abs(t)).toString(16).padStart(2, '0')).join('');
}

/** A limb: thick line with an outline. */
const limb = (points: [number, number][], width: number, color: string) => {
    const d = `M${points.map(p => `${n(p[0])} ${n(p[1])}`).join(' L')}`;
    return path(d, 'none', line(width + 5.4)) + path(d, 'none', stroke(color, width));
};

const reach = ([x, y]: [number, number], angle: number, length: number): [number, number] => [x + Math.sin(angle * rad) * length, y
    + Math.cos(angle * rad) * length];

/** Knee between hip and ankle, bent forward. */
function knee([hx, hy]: [number, number], [ax, ay]: [number, number], length: number): [number, number] {
    const dx = ax - hx, dy = ay - hy, d = Math.max(1, Math.hypot(dx, dy)), out = Math.sqrt(Math.max(0, length * length - d * d / 4));
    return [hx + dx / 2 - dy / d * out, hy + dy / 2 + dx / d * out];
}

function leg(hip: [number, number], ankle: [number, number], o: Outfit, dark: boolean): string {
    const k = knee(hip, ankle, 12.5), tilt = ankle[1] < -7 ? Math.min(50, (-7 - ankle[1]) * 4) * (ankle[0] > hip[0] ? 1 : .2) : 0;
    return limb([hip, k, ankle], 9.5, dark ? tint(o.pants, -.22) : o.pants)
        + at(n(ankle[0]), n(ankle[1]), path('M-6 -8 H6 V3 Q6 8 1 8 H-9 Q-15 8 -14 3 Q-13 -1 -6 -1Z', dark ? tint(o.boot, -.2) : o.boot, line(2.8))
        + path('M-6.5 -8.5 H6.5 V-4.5 H-6.5Z', o.trim, line(2)), 1, n(tilt));
}

const WEAPONS: Record<Outfit['weapon'], (glow: string) => string> = {
    sword: glow => path('M-4.5 -8 V-50 L0 -59 L4.5 -50 V-8Z', 'url(#steel)', line(2.8)) + path('M0 -53 V-10', 'none', stroke(glow, 2))
        + path('M-11 -10 Q0 -5 11 -10 L9 -3 Q0 1 -9 -3Z', 'url(#gold)', line(2.4)) + rect(-2.8, -3, 5.6, 12, 2.5, '#8a4a22', line(2.2))
        + `<circle cx='0' cy='10' r='3.6' fill='url(#gold)' ${line(2)}/>`,
    staff: glow => path('M0 30 V-46', 'none', line(8)) + path('M0 30 V-46', 'none', stroke('#b47c45', 3.6))
        + path('M-11 -54 Q-15 -40 0 -39 Q15 -40 11 -54', 'none', line(8))
        + path('M-11 -54 Q-15 -40 0 -39 Q15 -40 11 -54', 'none', stroke('#f7c957', 3.8))
        + `<circle cx='0' cy='-53' r='9' fill='${glow}' ${line(2.6)}/><circle cx='-3' cy='-56' r='2.8' fill='#fff'/>`,
    bow: glow => path('M4 -38 Q-16 -20 -9 0 Q-16 20 4 38', 'none', line(9))
        + path('M4 -38 Q-16 -20 -9 0 Q-16 20 4 38', 'none', stroke('#c08a52', 4.4)) + path('M4 -38 L5 38', 'none', stroke('#fff7e0', 1.8))
        + rect(-13, -6, 8, 12, 3, glow, line(2)),
    fan: glow => path('M0 2 L-25 -24 Q-14 -40 0 -41 Q14 -40 25 -24Z', '#fffaf0', line(2.8)) + path('M-22 -25 Q0 -42 22 -25', 'none', stroke(glow, 5))
        + path('M0 0 L-15 -34 M0 0 L0 -40 M0 0 L15 -34', 'none', stroke('#b08a50', 1.6)) + `<circle cx='0' cy='1' r='3.4' fill='url(#gold)' ${line(2)}/>`,
    axe: glow => path('M0 20 V-52', 'none', line(8.5)) + path('M0 20 V-52', 'none', stroke('#8a5426', 4))
        + path('M3 -47 Q14 -46 22 -60 Q36 -40 22 -18 Q14 -32 3 -31Z M-3 -47 Q-12 -47 -17 -56 Q-25 -40 -17 -22 Q-12 -31 -3 -31Z', 'url(#steel)',
        line(2.8)) + path('M22 -51 Q29 -39 22 -27', 'none', stroke(glow, 2.6)) + `<circle cx='0' cy='-39' r='5' fill='url(#gold)' ${line(2.2)}/>`,
    spear: glow => path('M0 36 V-46', 'none', line(8)) + path('M0 36 V-46', 'none', stroke('#a03048', 3.6))
        + path('M0 -72 L8 -52 L4 -44 H-4 L-8 -52Z', 'url(#steel)', line(2.8)) + path('M0 -66 V-47', 'none', stroke(glow, 2))
        + path('M-5 -43 Q-9 -34 -3 -28 M5 -43 Q9 -34 3 -28 M0 -43 V-28', 'none', stroke('#d64534', 3.4)),
};

function armWith(shoulder: [number, number], [a, b]: [number, number], o: Outfit, dark: boolean, held: string): string {
    const elbow = reach(shoulder, a, 12), hand = reach(elbow, b, 11), sleeve = dark ? tint(o.sleeve, -.16) : o.sleeve;
    return at(n(hand[0]), n(hand[1]), held) + limb([shoulder, elbow, reach(elbow, b, 7)], 10, sleeve)
        + `<circle cx='${n(hand[0])}' cy='${n(hand[1])}' r='5.4' fill='${o.skin}' ${line(2.6)}/>`
        + path(`M${n(elbow[0] - 5)} ${n(elbow[1])} a5 5 0 0 0 10 0`, 'none', stroke(tint(sleeve, -.25), 2));
}

/** An open eye; `side` is 1 where the outer corner is on the right. */
function openEye(o: Outfit, x: number, side: number): string {
    const ball = (rx: number, ry: number, iris = .72) => `<ellipse cx='${x}' cy='-80.5' rx='${rx}' ry='${ry}' fill='${O}'/><ellipse cx='${x}' cy='${n(-80.5 + ry * .28)}' rx='${n(rx * iris)}' ry='${n(ry * .66)}' fill='${o.eye}'/>`
        + `<circle cx='${n(x - rx * .32)}' cy='${n(-80.5 - ry * .42)}' r='${n(rx * .44)}' fill='#fff'/><circle cx='${n(x + rx * .36)}' cy='${n(-80.5 + ry * .45)}' r='${n(rx * .24)}' fill='#fff' opacity='.8'/>`;
    const lid = (d: string, width: number) => `<g transform='translate(${x} -80.5) scale(${side} 1)'>${path(d, 'none', line(width))}</g>`;
    switch (o.eyes) {
        case 'sharp': return ball(4.9, 5.6) + lid('M-6 -2.5 Q0 -7 8 -6.5', 3.6);
        case 'soft': return ball(5, 6.8) + lid('M-6 -4 Q1 -9 7 -3.5 L9.5 -4.5 M6 -5.5 L8.5 -8', 2.6);
        case 'small': return `<ellipse cx='${x}' cy='-79.5' rx='3' ry='3.8' fill='${O}'/><circle cx='${x - 1}' cy='-81' r='1.2' fill='#fff'/>` + lid('M-5.5 -4 Q0 -7.5 5.5 -3.5', 2.2);
        case 'wide': return ball(6, 8.2, .76) + lid('M-6.5 -7 Q0 -11.5 7 -6.5', 2.2);
        case 'glow': return `<ellipse cx='${x}' cy='-80' rx='5.6' ry='4.6' fill='${o.eye}' ${line(2.6)}/><ellipse cx='${x}' cy='-80' rx='1.5' ry='3.6' fill='${O}'/>` + lid('M-6.5 -1.5 Q0 -6 8 -6', 3.4);
        default: return ball(5, 7) + lid('M-6 -6 q6 -5 11.5 0', 2.4);
    }
}

const MARKS: Record<NonNullable<Outfit['mark']>, (color: string) => string> = {
    flame: c => path('M-4 -88 Q-8 -93 -4 -100 Q-2 -96 0 -96 Q2 -91 -4 -88Z', c, line(1.4)),
    drop: c => path('M-4 -89 Q-8.5 -93 -4 -101 Q.5 -93 -4 -89Z', c, line(1.4)),
    leaf: c => path('M-10 -91 Q-6 -99 2 -97 Q0 -89 -10 -91Z', c, line(1.4)),
    bolt: c => path('M-2 -102 L-8 -94 H-4 L-6 -87 L1 -96 H-3Z', c, line(1.4)),
    sun: c => `<circle cx='-4' cy='-94' r='3.4' fill='${c}' ${line(1.4)}/>` + path('M-4 -101 V-99 M-11 -94 H-9 M1 -94 H3 M-9 -99 l1 1 M1 -99 l-1 1', 'none', stroke(c, 1.6)),
    scar: () => path('M-24 -78 L-13 -66', 'none', stroke('#b8584a', 2.6)) + path('M-22 -72 l4 -4 M-18 -68 l4 -4', 'none', stroke('#b8584a', 1.8)),
    paint: c => path('M-25 -74 l9 2 M-24 -70 l8 2 M9 -72 l9 -2 M9 -68 l8 -2', 'none', stroke(c, 2.4)),
};

function face(o: Outfit, look: Pose['face']): string {
    // The grim don't smile.
    if (look === 'smile' && [o.brows, o.mouth].includes('stern')) look = 'calm';
    const eye = (x: number) => (look === 'blink' || look === 'smile' ? path(`M${x - 4.5} -80 q4.5 ${look === 'smile' ? -5 : 4} 9 0`, 'none', line(2.8))
        : look === 'hurt' ? path(`M${x - 4} -85 l7 4 l-7 4`, 'none', `${line(2.8)} ${x > 0 ? `transform='translate(${2 * x - 1} 0) scale(-1 1)'` : ''}`)
        : look === 'out' ? path(`M${x - 4} -85 l8 8 m0 -8 l-8 8`, 'none', line(2.8)) : openEye(o, x, x > 0 ? 1 : -1));
    const brow = look === 'fierce' || o.brows === 'stern' ? path('M-22 -94 l10 4 M4 -90 l10 -4', 'none', line(2.8))
        : o.brows === 'thick' ? path('M-22 -91 Q-15 -95 -9 -90 M2 -90 Q8 -95 15 -91', 'none', stroke(tint(o.hair, -.3), 4.6))
        : o.brows === 'thin' ? path('M-21 -92 Q-15 -96 -10 -93 M3 -93 Q8 -96 14 -92', 'none', line(1.8)) : '';
    const own = { grin: path('M-11 -71 Q-3 -67 4 -72 Q2 -63 -5 -63 Q-10 -64 -11 -71Z', '#fff', line(2)), stern: path('M-8 -67.5 q4 -2 8 0', 'none', line(2.4)),
        smirk: path('M-9 -68 q5 2.5 10 -2.5', 'none', line(2.4)), open: `<ellipse cx='-4' cy='-68' rx='3.4' ry='3.8' fill='#b8403a' ${line(1.8)}/>` };
    const mouth = look === 'hurt' || look === 'fierce'
        ? `<ellipse cx='-5' cy='-68.5' rx='4' ry='${look === 'hurt' ? 4 : 3}' fill='#8a2b2b' ${line(2)}/>` : look === 'out'
        ? path('M-10 -67 q2.5 -3 5 0 t5 0', 'none', line(2.2)) : o.mouth && look !== 'smile' ? own[o.mouth]
        : path(`M-9 -69.5 q4 ${look === 'smile' ? 5 : 3.5} 8 0`, 'none', line(2.2));
    const cheeks = o.eyes === 'sharp' || o.eyes === 'glow' || o.eyes === 'small' ? .3 : .6;
    return eye(-15) + eye(7) + brow + mouth + (o.mark ? MARKS[o.mark](o.glow) : '')
        + `<ellipse cx='-21' cy='-72' rx='4.5' ry='2.6' fill='#ff8f8f' opacity='${cheeks}'/><ellipse cx='14' cy='-72' rx='4.5' ry='2.6' fill='#ff8f8f' opacity='${cheeks}'/>`;
}

/** Hair that hangs behind the head, blown back by `s`. */
function backHair(o: Outfit, s: number, up: boolean): string {
    const far = up ? 0 : 4;
    if (o.style === 'long') return path(`M-24 -88 Q${n(-30 + s * .3)} -62 ${n(-24 + s * .6)} -42 Q${n(s)} -30 ${n(26 + s)} -40 Q${32 + s * .6} -62 28 -90Z`, `url(#hair)`, line());
    if (o.style === 'wild') return path(`M-26 -92 L${n(-40 + s * .4)} -74 L${n(-29 + s * .3)} -72 L${n(-37 + s * .6)} -54 L${n(-25 + s * .5)} -56 L${n(-24 + s * .9)} -38 L${n(s * .8)} -46 L${n(22 + s)} -34 L${n(24 + s * .7)} -52 L${n(40 + s)} -50 L${n(33 + s * .5)} -68 L${n(44 + s * .6)} -76 L28 -94Z`, `url(#hair)`, line());
    if (o.style === 'buns') return path(`M-25 -84 Q${n(-31 + s * .3)} -66 ${n(-25 + s * .5)} -54 L-14 -58 M${n(12 + s * .4)} -58 L${n(27 + s * .5)} -54 Q${n(32 + s * .3)} -66 27 -84Z`, `url(#hair)`, line());
    if (o.style === 'tails') return [-1, 1].map(k => path(`M${k * 22 + far} -92 Q${k * 42 + s * .5 + far} -88 ${k * 38 + s + far} -58 Q${k * 34 + s * .8 + far} -50 ${k * 28 + s * .7 + far} -62 Q${k * 28 + far} -78 ${k * 20 + far} -82Z`, `url(#hair)`, line())).join('');
    if (o.style === 'knot') return path(`M16 -98 Q${34 + s * .6} -96 ${32 + s} -66 Q${28 + s} -58 ${24 + s * .8} -68 Q22 -84 10 -90Z`, `url(#hair)`, line()) ;
    return '';
}

/** Outline of the hair from ear to ear: loose on short hair, smooth on long. */
const crown = (o: Outfit) => (o.style === 'short' || o.style === 'knot'
    ? 'Q-37 -101 -22 -108 L-27 -117 Q-15 -116 -9 -114 L-9 -123 Q0 -119 5 -114 L14 -121 Q16 -113 19 -109 Q35 -101'
    : o.style === 'wild' ? 'Q-39 -94 -30 -102 L-41 -111 Q-26 -113 -21 -114 L-25 -127 Q-11 -121 -5 -119 L0 -133 Q7 -123 11 -118 L25 -127 Q23 -115 26 -111 L41 -110 Q32 -99'
    : 'Q-38 -115 -1 -116 Q36 -115');

const buns = (o: Outfit) => (o.style === 'buns' ? [-26, 26].map(x => `<circle cx='${x}' cy='-113' r='12.5' fill='url(#hair)' ${line()}/>`
    + path(`M${x - 6} -117 q6 -5 11 0`, 'none', stroke(tint(o.hair, .55), 2.6, .75)) + path(`M${x < 0 ? x + 2 : x - 12} -103 q5 4 10 1`, 'none', stroke(o.trim, 4))).join('') : '');

function headFront(o: Outfit, pose: Pose): string {
    const ears = o.extra === 'ears' ? path('M-24 -98 L-27 -124 L-6 -110Z M10 -110 L30 -122 L27 -96Z', 'url(#hair)', line())
        + path('M-21 -104 L-23 -116 L-12 -109Z M15 -109 L26 -115 L24 -102Z', '#ffb7c8') : '';
    const horns = o.extra === 'horns' ? path('M-20 -102 Q-34 -112 -30 -130 Q-22 -114 -10 -110Z M16 -108 Q30 -112 34 -130 Q38 -110 24 -98Z',
        '#f3e2c0', line()) : '';
    const bangs = o.style === 'hood'
        ? path('M-32 -78 Q-36 -116 -2 -117 Q34 -116 32 -76 Q32 -62 24 -56 Q28 -84 8 -98 Q-16 -102 -25 -86 Q-28 -80 -26 -62 Q-32 -68 -32 -78Z',
        'url(#robe)', line()) + path('M-25 -86 Q-16 -102 8 -98 Q24 -88 25 -66', 'none', stroke(o.trim, 4))
        : path(`M-31 -76 ${crown(o)} 31 -72 Q30 -62 25 -58 Q25 -76 18 -88 Q15 -92 11 -94 Q10 -88 4 -85 Q3 -92 -1 -95 Q-6 -86 -14 -84 Q-14 -89 -17 -92 Q-20 -84 -25 -80 Q-26 -72 -27 -66 Q-31 -70 -31 -76Z`, 'url(#hair)', line())
            + path('M-21 -101 Q-6 -110 12 -104', 'none', stroke(tint(o.hair, .55), 4, .75));
    return buns(o) + ears + horns + `<path d='M-27 -80 Q-27 -104 -2 -104 Q25 -104 25 -80 Q25 -58 -3 -57 Q-27 -58 -27 -80Z' fill='${o.skin}' ${line()}/>`
        + path('M-20 -62 Q-2 -54 18 -63 Q10 -57 -3 -57 Q-14 -57 -20 -62Z', tint(o.skin, -.18), "opacity='.5'")
        + face(o, pose.face) + (o.extra === 'beard'
        ? path('M-20 -70 Q-14 -62 -4 -64 Q8 -62 16 -70 Q18 -50 -3 -42 Q-22 -50 -20 -70Z', '#f4f1ea', line(2.6))
        + path('M-8 -66 q4 3 8 0', 'none', line(2)) : '') + bangs
        + (o.band ? path('M-31.5 -91 Q-10 -101 8 -97 Q24 -94 31 -84', 'none', line(9.5))
        + path('M-31 -91 Q-10 -101 8 -97 Q24 -94 30.5 -84', 'none', stroke(o.band, 5)) + path('M-18 -101 L-12 -96 L-16 -89 L-22 -94Z', '#fff6d0', line(2)) : '')
        + (o.extra === 'flower' ? at(19, -103, [0, 72, 144, 216,
        288].map(a => `<circle cx='0' cy='-5.5' r='4.8' fill='#ff9fc4' ${line(2)} transform='rotate(${a})'/>`).join('')
        + `<circle r='3.4' fill='#ffe27a'/>`) : '')
        + (o.extra === 'tiara' ? path('M-29 -95 Q-2 -113 28 -94', 'none', line(7)) + path('M-29 -95 Q-2 -113 28 -94', 'none', stroke(C.gold2, 3.4))
        + path('M-3 -122 L4 -107 L-3 -99 L-10 -107Z', o.glow, line(2.4)) + path('M-17 -113 l3 8 M11 -113 l-3 8', 'none', line(5)) + path('M-17 -113 l3 8 M11 -113 l-3 8', 'none', stroke(C.gold1, 2.2)) : '')
        + (o.extra === 'crown' ? path('M-24 -108 L-26 -129 L-12 -118 L-1 -134 L10 -118 L25 -128 L22 -106 Q-1 -116 -24 -108Z', 'url(#gold)', line())
        + `<circle cx='-1' cy='-117' r='4' fill='#e23a34' ${line(2)}/>` : '');
}

function headBack(o: Outfit): string {
    if (o.style === 'hood') return path('M-31 -78 Q-35 -117 0 -117 Q35 -117 31 -78 Q30 -56 0 -54 Q-30 -56 -31 -78Z', 'url(#robe)', line())
        + path('M0 -114 Q5 -84 0 -56', 'none', stroke(tint(o.robe, -.3), 2.4, .8));
    return buns(o) + (o.extra === 'ears' ? path('M-26 -98 L-29 -123 L-8 -110Z M8 -110 L29 -123 L26 -98Z', 'url(#hair)', line()) : '')
        + (o.extra === 'horns' ? path('M-18 -104 Q-32 -112 -30 -130 Q-22 -114 -8 -110Z M14 -108 Q30 -112 32 -130 Q38 -110 22 -100Z', '#f3e2c0', line()) : '')
        + path(`M-31 -78 ${crown(o)} 31 -78 Q30 -62 20 -56 Q14 -60 10 -53 Q4 -58 -1 -52 Q-6 -58 -11 -53 Q-15 -60 -21 -56 Q-30 -62 -31 -78Z`,
        'url(#hair)', line()) + path('M-18 -103 Q0 -111 18 -102', 'none', stroke(tint(o.hair, .55), 4, .75))
        + path('M-14 -72 Q-13 -64 -11 -60 M10 -74 Q10 -66 9 -60', 'none', stroke(tint(o.hair, -.35), 2.2, .8))
        + (o.band ? path('M-30.5 -86 Q0 -98 30.5 -86', 'none', line(9.5)) + path('M-30 -86 Q0 -98 30 -86', 'none', stroke(o.band, 5)) : '')
        + (o.extra === 'crown' ? path('M-24 -106 L-26 -128 L-12 -117 L0 -133 L12 -117 L26 -128 L24 -106 Q0 -114 -24 -106Z', 'url(#gold)', line()) : '');
}

function torso(o: Outfit, s: number, up: boolean): string {
    const hem = `Q${-2 + s * .2} -17 ${20 + s * .45} -23`;
    return path(`M-13 -58 Q0 -63 13 -58 Q17 -44 ${20 + s * .45} -23 Q${s * .2} -16 -19 -23 Q-17 -44 -13 -58Z`, 'url(#robe)', line())
        + path(`M-18.5 -26 ${hem}`, 'none', stroke(o.trim, 3.4))
        + (up ? '' : path('M-11 -59 L-4 -47 L6 -59', 'none', stroke(o.trim, 4)))
        + path('M-16.5 -41 Q0 -35 17 -41 V-34.5 Q0 -28.5 -17.5 -34.5Z', o.trim, line(2.4))
        + (up ? '' : path(`M-7 -33 Q${-8 + s * .2} -26 ${-5 + s * .4} -19 L${1 + s * .4} -20 Q${-2 + s * .2} -27 -2 -32Z`, o.trim, line(2)));
}

/** Cape or, without one, the two ends of a scarf. */
function cape(o: Outfit, s: number, up: boolean): string {
    if (!o.cape) return '';
    return up ? path(`M-15 -60 Q0 -65 15 -60 Q${22 + s * .4} -38 ${26 + s} -14 Q${10 + s * .9} -8 ${s * .6} -13 Q${-10 + s * .6} -8 ${-22 + s * .5} -15 Q-20 -40 -15 -60Z`, 'url(#cape)', line()) + path(`M-5 -52 Q${-6 + s * .3} -32 ${-8 + s * .6} -17 M7 -52 Q${10 + s * .3} -34 ${12 + s * .8} -16`, 'none', stroke(tint(o.cape, -.35), 2.2, .7))
        : path(`M-12 -60 L14 -60 Q${26 + s * .6} -42 ${30 + s * 1.15} ${-18 - s * .25} Q${18 + s * .8} ${-10 - s * .1} ${8 + s * .6} -16 Q-4 -30 -12 -60Z`, 'url(#cape)', line());
}

/** The figure in one pose, seen from the front or, `up`, from behind. */
export function figure(o: Outfit, pose: Pose, up = false): string {
    const hipY = -27 - pose.bob, s = pose.sway, nearX = up ? -7 : 6, farX = up ? 6 : -6;
    // A bow is held out in front by the far hand; the near one draws it.
    const bow = o.weapon === 'bow', held = o.isUnarmed ? '' : at(0, 0, WEAPONS[o.weapon](o.glow), 1, bow ? -12 : n(180 - pose.weapon));
    const near = armWith([up ? -14 : 12, -53], pose.arm, o, false, bow ? '' : held), far = armWith([up ? 13 : -12, -53], pose.arm2, o, true, bow ? held : '');
    const head = at(0, 0, up ? headBack(o) : headFront(o, pose), 1, 0);
    const nod = (body: string) => `<g transform='rotate(${n(pose.nod)} 0 -58)'>${body}</g>`;
    const upper = up
        ? far + torso(o, s, true) + cape(o, s, true) + nod(o.style === 'long' ? backHair(o, s * .8, true) + head : head + backHair(o, s * .8, true)) + near
        : nod(backHair(o, s, false)) + cape(o, s, false) + far + torso(o, s, false) + nod(head) + near;
    const legs = leg([farX, hipY], pose.far, o, true) + leg([nearX, hipY], pose.near, o, false);
    const g = (id: string, c: string) => `<linearGradient id='${id}' x1='0' y1='0' x2='.3' y2='1'><stop offset='0' stop-color='${tint(c, .22)}'/><stop offset='.55' stop-color='${c}'/><stop offset='1' stop-color='${tint(c, -.22)}'/></linearGradient>`;
    const defs = `<defs>${g('hair', o.hair)}${g('robe', o.robe)}${g('cape', o.cape ?? o.robe)}</defs>`;
    const plain = legs + `<g transform='translate(0 ${n(-pose.bob)}) rotate(${n(pose.lean)} 0 -27)'>${upper}</g>`,
        body = o.build ? at(0, 0, plain, o.build.join(' ')) : plain;
    return defs + (pose.sweep ? sweep(o.glow, pose.sweep, up) : '') + at(n(pose.x ?? 0), n(pose.y ?? 0), body, 1, n(pose.turn ?? 0));
}

/** Bright crescent that a blow leaves in the air. */
function sweep(color: string, t: number, up: boolean): string {
    const arc = 'M40 -124 Q-72 -126 -92 -48 Q-96 -18 -70 6 Q-78 -24 -66 -48 Q-44 -96 40 -124Z';
    return `<g opacity='${n(t)}' ${up ? "transform='translate(0 -12)'" : ''}>${path(arc, color)}${path(arc, '#ffffff', "transform='translate(-6 -6) scale(.9)' opacity='.92'")}</g>`;
}
