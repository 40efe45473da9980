import { figure } from './figures';
import { moves } from './moves';
import { at, path, rect, stroke, svg } from './pen';
import { PEOPLE } from './people';
import { apart } from './portraits';

/** Backgrounds cover every screen shape: 960 by 1440, with all that matters in the middle 720 by 1280. */
const W = 960, H = 1440;

function dice(seed: number): (from: number, to: number) => number {
    let state = seed;
    return (from, to) => from + (state = state * 16807 % 2147483647) / 2147483647 * (to - from);
}

const n = (v: number) => Math.round(v * 10) / 10;
const sky = (...stops: string[]) => `<defs><linearGradient id='sky' x1='0' y1='0' x2='0' y2='1'>${stops.map((s, i) => `<stop offset='${n(i / (stops.length - 1) * 10) / 10}' stop-color='${s}'/>`).join('')}</linearGradient></defs>${rect(0, 0, W, H, 0, 'url(#sky)')}`;

/** A cloud of curls, as on old silk. */
const cloud = (x: number, y: number, size: number, fill: string, edge: string) => at(x, y, path('M-130 34 Q-150 4 -116 -6 Q-112 -38 -76 -34 Q-62 -66 -22 -56 Q6 -82 40 -58 Q80 -62 84 -28 Q124 -26 122 4 Q148 14 134 34Z', fill, stroke(edge, 3))
    + path('M-92 12 Q-92 -8 -74 -8 Q-58 -8 -60 6 Q-64 14 -72 8 M-14 -6 Q-14 -32 8 -32 Q28 -30 26 -12 Q20 -2 10 -10 M66 14 Q68 -4 84 -4 Q98 -2 94 12', 'none', stroke(edge, 3)), size);

const halo = (x: number, y: number, r: number, color: string, opacity: number) => `<defs><radialGradient id='halo'><stop offset='.3' stop-color='${color}' stop-opacity='${opacity}'/><stop offset='1' stop-color='${color}' stop-opacity='0'/></radialGradient></defs><circle cx='${x}' cy='${y}' r='${r}' fill='url(#halo)'/>`;

function ridge(seed: number, base: number, height: number, fill: string, more = ''): string {
    const roll = dice(seed);
    let d = `M-20 ${H} V${base}`;
    for (let x = -20; x < W + 80; x += 120) d += ` Q${n(x + 30)} ${n(base - roll(.3, 1) * height)} ${x + 60} ${n(base - roll(.2, .7) * height)} T${x + 120} ${n(base - roll(0, .4) * height)}`;
    return path(`${d} V${H}Z`, fill, more);
}

const pagoda = (x: number, y: number, size: number, fill: string, light: string) => at(x, y, [0, 1, 2, 3, 4].map(i => { const w = 62 - i * 9, top = -i * 46; return rect(-w * .62, top - 34, w * 1.24, 36, 0, fill) + path(`M${-w - 14} ${top - 28} Q${-w * .7} ${top - 36} ${-w * .55} ${top - 52} H${w * .55} Q${w * .7} ${top - 36} ${w + 14} ${top - 28}Z`, fill) + [-.3, .3].map(k => rect(w * k - 5, top - 24, 10, 16, 2, light)).join(''); }).join('') + path('M-4 -236 L0 -284 L4 -236Z', fill), size);

/** Behind the windows: quiet, so that they stand out. */
function night(): string {
    const roll = dice(3);
    const stars = Array.from({ length: 130 }, () => `<circle cx='${n(roll(0, W))}' cy='${n(roll(0, 820))}' r='${n(roll(.8, 2.6))}' fill='#fff' opacity='${n(roll(.25, .9))}'/>`).join('');
    return svg(W, H, sky('#141a3c', '#242a5e', '#3a3474', '#54407c', '#5f4480') + stars + `${halo(700, 220, 230, '#ffe9b0', .4)}<circle cx='700' cy='220' r='76' fill='#fff3cf'/><circle cx='680' cy='204' r='12' fill='#f0dca8'/><circle cx='724' cy='238' r='17' fill='#f0dca8'/><circle cx='712' cy='188' r='7' fill='#f0dca8'/>`
        + ridge(9, 980, 330, '#3c3a78', "opacity='.75'") + pagoda(250, 960, 1, '#2d2b62', '#ffcf70') + ridge(21, 1090, 240, '#2c2a60') + cloud(150, 520, 1, '#3d3a7c', '#625aa8') + cloud(820, 640, .9, '#3d3a7c', '#625aa8') + cloud(480, 1150, 1.5, '#3f3878', '#6c5cae') + cloud(60, 1210, 1.5, '#383270', '#5f52a0') + cloud(900, 1230, 1.5, '#383270', '#5f52a0') + ridge(4, 1360, 110, '#1f1c48'));
}

/** The first thing a player sees: three friends before the rising sun. */
function start(): string {
    const roll = dice(8), friend = (name: string, x: number, y: number, size: number, pose: number) => at(x, y, `<ellipse rx='34' ry='8' fill='#2a2140' opacity='.4'/>` + apart(figure(PEOPLE[name], moves(PEOPLE[name].weapon).stand.poses[pose], true), name), size);
    const beams = Array.from({ length: 12 }, (_, i) => { const a = -1.5 + i * .27; return `M480 640 L${n(480 + Math.sin(a) * 1300)} ${n(640 - Math.cos(a) * 1300)} L${n(480 + Math.sin(a + .1) * 1300)} ${n(640 - Math.cos(a + .1) * 1300)}Z`; }).join(' ');
    const petals = Array.from({ length: 42 }, () => path('M0 0 Q7 -9 14 0 Q7 6 0 0Z', '#ffc3d8', `opacity='${n(roll(.6, 1))}' transform='translate(${n(roll(0, W))} ${n(roll(200, H))}) rotate(${n(roll(0, 360))}) scale(${n(roll(.7, 1.8))})'`)).join('');
    const bough = path('M980 90 Q860 130 760 110 Q700 100 640 140 M860 122 Q820 170 760 190 M930 110 Q900 190 880 240', 'none', stroke('#4a2c2c', 16)) + path('M980 90 Q860 130 760 110 Q700 100 640 140', 'none', stroke('#7a4a3a', 8));
    const blossoms = Array.from({ length: 70 }, () => { const t = roll(0, 1); return at(n(980 - t * 340 + roll(-30, 30)), n(100 + Math.sin(t * 4) * 16 + roll(-46, 90) * (1 - t * .4)), [0, 72, 144, 216, 288].map(a => `<circle cy='-8' r='7.5' fill='${roll(0, 1) > .5 ? '#ffb7d0' : '#ffd6e4'}' transform='rotate(${a})'/>`).join('') + `<circle r='4' fill='#ff8fb0'/>`, n(roll(.7, 1.3))); }).join('');
    return svg(W, H, sky('#3f7fd8', '#7fb8f0', '#ffd9a8', '#ffb98a', '#f79a7a') + path(beams, '#fff6d8', "opacity='.2'") + halo(480, 640, 420, '#fff0b8', .95) + `<circle cx='480' cy='640' r='128' fill='#fff8dc'/>`
        + cloud(170, 330, 1.1, '#ffffff', '#cfe0f6') + cloud(800, 430, 1, '#fff4e6', '#f3cfae') + ridge(9, 900, 300, '#c58aa8', "opacity='.8'") + ridge(31, 980, 260, '#9a6c9c', "opacity='.9'") + pagoda(700, 968, 1.05, '#6d4a80', '#ffe08a') + ridge(14, 1060, 170, '#6d5a94')
        + rect(0, 1056, W, 180, 0, '#fff1e4') + cloud(130, 1010, 1.5, '#fff1e4', '#f0c4b0') + cloud(840, 1060, 1.6, '#fff1e4', '#f0c4b0') + cloud(470, 1080, 1.3, '#fff6ec', '#f0c4b0')
        + path(`M-20 1210 Q160 1130 330 1160 Q520 1120 690 1170 Q860 1150 980 1220 V${H} H-20Z`, '#5fae58') + path('M-20 1214 Q160 1134 330 1164 Q520 1124 690 1174 Q860 1154 980 1224', 'none', stroke('#b9ea86', 9)) + path(`M-20 1330 Q300 1270 620 1310 T980 1300 V${H} H-20Z`, '#3f8f4e')
        + friend('mage_female', 300, 1216, 2, 1) + friend('archer_male', 668, 1222, 2, 2) + friend('swordman_male', 484, 1252, 2.35, 0) + bough + blossoms + petals);
}

const logo = svg(560, 190, at(280, 104, path('M-250 20 Q-276 -18 -230 -34 Q-222 -74 -170 -66 Q-140 -98 -90 -78 Q0 -104 90 -78 Q140 -98 170 -66 Q222 -74 230 -34 Q276 -18 250 20 Q230 60 170 46 Q90 74 0 56 Q-90 74 -170 46 Q-230 60 -250 20Z', 'url(#head)', stroke('#5a2f0c', 9)) + path('M-250 20 Q-276 -18 -230 -34 Q-222 -74 -170 -66 Q-140 -98 -90 -78 Q0 -104 90 -78 Q140 -98 170 -66 Q222 -74 230 -34 Q276 -18 250 20 Q230 60 170 46 Q90 74 0 56 Q-90 74 -170 46 Q-230 60 -250 20Z', 'none', stroke('url(#goldRim)', 5))
    + [0, 1, 2, 3].map(i => `<text x='${-156 + i * 104}' y='${i % 2 ? 34 : 26}' font-family='Dela Gothic One' font-size='100' text-anchor='middle' fill='url(#btnGold)' ${stroke('#3a1606', 15)} paint-order='stroke'>${'靈卡之境'[i]}</text>`).join('')));

export function back(): Record<string, string> {
    return { night_jpg: night(), start_jpg: start(), logo_png: logo, battle_mask0_png: svg(64, 64, rect(0, 0, 64, 64, 0, '#0c1028', "opacity='.72'")) };
}
