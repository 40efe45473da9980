import { at, n, path, rect, stroke, svg } from './pen';

/** Backgrounds cover every screen shape: 960 by 1440, with all that matters in the middle 720 by 1280. */
const W = 960, H = 1440;

export function dice(seed: number): (from: number, to: number) => number {
    let state = seed;
    return (from, to) => from + (state = state * 16807 % 2147483647) / 2147483647 * (to - from);
}

export const sky = (w: number, h: number,
    ...stops: string[]) => `<defs><linearGradient id='sky' x1='0' y1='0' x2='0' y2='1'>${stops.map((s, i) => `<stop offset='${n(i / (stops.length - 1) * 10) / 10}' stop-color='${s}'/>`).join('')}</linearGradient></defs>${rect(0, 0, w, h, 0, 'url(#sky)')}`;

/** A cloud of curls, as on old silk. */
export const cloud = (x: number, y: number, size: number, fill: string, edge: string) => at(x, y,
    path('M-130 34 Q-150 4 -116 -6 Q-112 -38 -76 -34 Q-62 -66 -22 -56 Q6 -82 40 -58 Q80 -62 84 -28 Q124 -26 122 4 Q148 14 134 34Z', fill, stroke(edge, 3))
    + path('M-92 12 Q-92 -8 -74 -8 Q-58 -8 -60 6 Q-64 14 -72 8 M-14 -6 Q-14 -32 8 -32 Q28 -30 26 -12 Q20 -2 10 -10 M66 14 Q68 -4 84 -4 Q98 -2 94 12',
    'none', stroke(edge, 3)), size);

export const halo = (x: number, y: number, r: number, color: string,
    opacity: number) => `<defs><radialGradient id='halo'><stop offset='.3' stop-color='${color}' stop-opacity='${opacity}'/><stop offset='1' stop-color='${color}' stop-opacity='0'/></radialGradient></defs><circle cx='${x}' cy='${y}' r='${r}' fill='url(#halo)'/>`;

export function ridge(seed: number, base: number, height: number, fill: string, more = '', w = W, h = H): string {
    const roll = dice(seed);
    let d = `M-20 ${h} V${base}`;
    for (let x = -20; x < w + 80; x += 120) d += ` Q${n(x + 30)} ${n(base - roll(.3, 1) * height)} ${x + 60} ${n(base - roll(.2, .7) * height)} T${x + 120} ${n(base - roll(0, .4) * height)}`;
    return path(`${d} V${h}Z`, fill, more);
}

export const pagoda = (x: number, y: number, size: number, fill: string, light: string) => at(x, y,
    [0, 1, 2, 3, 4].map(i => { const w = 62 - i * 9, top = -i * 46; return rect(-w * .62, top - 34, w * 1.24, 36, 0, fill)
    + path(`M${-w - 14} ${top - 28} Q${-w * .7} ${top - 36} ${-w * .55} ${top - 52} H${w * .55} Q${w * .7} ${top - 36} ${w + 14} ${top - 28}Z`, fill)
    + [-.3, .3].map(k => rect(w * k - 5, top - 24, 10, 16, 2, light)).join(''); }).join('') + path('M-4 -236 L0 -284 L4 -236Z', fill), size);

/** Behind the windows: quiet, so that they stand out. */
function night(w = W, h = H): string {
    const roll = dice(3), left = w / 2 - W / 2, top = h / 2 - H / 2;
    const stars = Array.from({ length: Math.round(w * .135) },
        () => `<circle cx='${n(roll(0, w))}' cy='${n(roll(0, 820 + top))}' r='${n(roll(.8, 2.6))}' fill='#fff' opacity='${n(roll(.25, .9))}'/>`).join('');
    const moon = `${halo(700, 220, 230, '#ffe9b0', .4)}<circle cx='700' cy='220' r='76' fill='#fff3cf'/>`
        + [[680, 204, 12], [724, 238, 17], [712, 188, 7]].map(([x, y, r]) => `<circle cx='${x}' cy='${y}' r='${r}' fill='#f0dca8'/>`).join('');
    const far = (x: number, y: number, size: number) => cloud(x, y, size, '#3d3a7c', '#625aa8'), near = (x: number, y: number, size: number) => cloud(x, y, size, '#383270', '#5f52a0');
    const hills = (seed: number, base: number, height: number, fill: string) => `<g transform='translate(${-left} 0)'>${ridge(seed, base, height, fill, '', w, H)}</g>`;
    const sides = pagoda(1250, 1130, .7, '#211f4e', '#ffcf70') + near(-590, 1215, 1.4) + near(-250, 1180, 1.6) + near(1230, 1215, 1.4) + near(1560, 1180, 1.6) + far(-420, 430, 1.1) + far(1330, 500, 1);
    return svg(w, h, sky(w, h, '#141a3c', '#242a5e', '#3a3474', '#54407c', '#5f4480') + stars + at(left, top, moon
        + hills(9, 940, 120, '#383270') + hills(21, 1090, 240, '#2c2a60') + pagoda(250, 1120, 1, '#211f4e', '#ffcf70')
        + far(150, 520, 1) + far(820, 640, .9) + cloud(480, 1150, 1.5, '#3f3878', '#6c5cae') + near(60, 1210, 1.5) + near(900, 1230, 1.5)
        + (w > W ? sides : '') + hills(4, 1360, 110, '#1f1c48')));
}

/** Pictures with `_web` are those of the wide layout, which asks for them by the same name. */
export function back(): Record<string, string> {
    return { night_jpg: night(), night_web_jpg: night(2276, 1280), battle_mask0_png: svg(64, 64, rect(0, 0, 64, 64, 0, '#0c1028', "opacity='.72'")) };
}

/** Soft light in any colour; several may shine in one picture. */
export const aura = (x: number, y: number, r: number, color: string, opacity = .7): string => {
    const id = `aura${color.slice(1)}${Math.round(opacity * 10)}`;
    return `<defs><radialGradient id='${id}'><stop offset='.1' stop-color='${color}' stop-opacity='${opacity}'/><stop offset='1' stop-color='${color}' stop-opacity='0'/></radialGradient></defs><circle cx='${x}' cy='${y}' r='${r}' fill='url(#${id})'/>`;
};
