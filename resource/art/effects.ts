import type { Anim } from './anims';
import { canvas } from './canvas';
import { shape } from './icons';
import { at, C, path, rect, stroke, TONE, type Tone } from './pen';

/** One effect: draws itself at the time `t`, 0 to 1, around the point 0, 0. */
interface Effect {
    count: number;
    rate: number;
    /** How far it reaches to every side, or left, top, right, bottom. */
    room: number | [number, number, number, number];
    draw: (t: number) => string;
    blend?: 'add';
    /** Clip names; one clip without a name when left out. */
    actions?: string[];
}

const n = (v: number) => Math.round(v * 100) / 100;
const turn = (count: number, draw: (angle: number, i: number) => string) => Array.from({ length: count }, (_, i) => draw(i / count * 360, i)).join('');
const fade = (opacity: number, body: string) => `<g opacity='${n(Math.max(0, Math.min(1, opacity)))}'>${body}</g>`;
const sparkle = (x: number, y: number, r: number, color = '#ffffff') => path(`M${n(x)} ${n(y - r)} Q${n(x)} ${n(y)} ${n(x + r)} ${n(y)} Q${n(x)} ${n(y)} ${n(x)} ${n(y + r)} Q${n(x)} ${n(y)} ${n(x - r)} ${n(y)} Q${n(x)} ${n(y)} ${n(x)} ${n(y - r)}Z`, color);
const polar = (angle: number, r: number): [number, number] => [Math.sin(angle / 180 * Math.PI) * r, -Math.cos(angle / 180 * Math.PI) * r];
const out = (t: number) => 1 - (1 - t) ** 2;
const glowDisc = (r: number, color: string, opacity: number) => `<circle r='${n(r)}' fill='${color}' opacity='${n(opacity)}' filter='url(#blur10)'/>`;

const burst = (tone: Tone, r: number, count = 8): Effect => ({
    count, rate: 18, room: r + 8,
    draw: t => { const [light, main] = TONE[tone], e = out(t); return fade(1 - t * t, glowDisc(r * .55 * e + 6, main, .6) + `<circle r='${n(r * .8 * e + 4)}' fill='none' ${stroke(light, n(9 * (1 - t) + 1))}/>` + turn(8, a => { const [x, y] = polar(a + 11, r * (.3 + .7 * e)); return at(n(x), n(y), path(`M0 ${n(-11 * (1 - t) - 3)} L3.5 0 L0 ${n(18 * (1 - t) + 3)} L-3.5 0Z`, '#ffffff', stroke(main, 1.6)), 1, a + 11); }) + turn(6, (a, i) => { const [x, y] = polar(a + 30, r * (.2 + .62 * e)); return sparkle(x, y, 9 * (1 - t) + 2, i % 2 ? light : '#ffffff'); }) + (t < .35 ? `<circle r='${n(r * .34 * (1 - t))}' fill='#ffffff'/>` : '')); },
});

const puff: Effect = {
    count: 8, rate: 14, room: 64,
    draw: t => fade(1.1 - t, turn(7, (a, i) => { const [x, y] = polar(a + i * 13, 12 + 34 * out(t)), r = (i % 2 ? 19 : 15) * (1 - t * .55); return `<circle cx='${n(x)}' cy='${n(y - t * 14)}' r='${n(r)}' fill='#f4f0ff' ${stroke('#8d80b5', 2.4)}/>`; }) + turn(4, a => { const [x, y] = polar(a + 45, 22 + 34 * out(t)); return sparkle(x, y - t * 10, 7 * (1 - t) + 1, '#ffe27a'); })),
};

const slash: Effect = {
    count: 6, rate: 20, room: 84,
    draw: t => { const a = 'M66 -60 Q-30 -46 -70 52 Q-10 -8 66 -60Z'; return fade(t < .5 ? 1 : 2 - 2 * t, at(0, 0, path(a, '#8fd8ff') + path(a, '#ffffff', "transform='scale(.86)'"), `${n(.5 + .5 * out(Math.min(1, t * 2)))}`) + (t > .2 ? turn(5, (b, i) => { const [x, y] = polar(b + 20, 20 + 50 * t); return sparkle(x, y, (i % 2 ? 8 : 5) * (1.2 - t)); }) : '')); },
};

const arrow: Effect = { count: 2, rate: 10, room: [52, 14, 44, 14], draw: t => path(`M40 ${n(-2 + t * 3)} L-6 0 L40 ${n(4 - t * 3)} Z`, '#dff8c8', "opacity='.6'") + path('M-30 0 H34', 'none', stroke(C.line, 6.5)) + path('M-30 0 H34', 'none', stroke('#c08a52', 3)) + path('M-48 0 L-28 -8 L-32 0 L-28 8Z', 'url(#steel)', stroke(C.line, 2.4)) + path('M24 0 L34 -8 H42 L34 0 L42 8 H34Z', '#b6f58a', stroke(C.line, 2)) };

const orb: Effect = { count: 6, rate: 14, room: 40, draw: t => glowDisc(22, '#4fc0ff', .85) + `<circle r='14' fill='url(#t-blue)'/><circle r='9' fill='#e6f8ff'/>` + turn(3, a => { const [x, y] = polar(a + t * 120, 21); return sparkle(x, y, 7); }) + path('M-4 -6 a7 7 0 0 1 8 1', 'none', stroke('#ffffff', 2.5)) };

/** Cast up from the ground; the object stands in its middle. */
const column = (tone: Tone, height: number): Effect => ({
    count: 10, rate: 12, room: [62, height + 10, 62, 26],
    draw: t => { const [light, main] = TONE[tone], e = Math.sin(t * Math.PI); return `<g opacity='${n(.25 + .75 * e)}'><ellipse rx='${n(30 + 24 * out(t))}' ry='${n(9 + 7 * out(t))}' fill='none' ${stroke(main, 4)}/><ellipse rx='${n(22 + 12 * e)}' ry='${n(7 + 3 * e)}' fill='${light}' opacity='.6'/>` + path(`M-${n(30 * e + 4)} 0 L-${n(22 * e + 2)} -${height} H${n(22 * e + 2)} L${n(30 * e + 4)} 0 Q0 12 -${n(30 * e + 4)} 0Z`, light, "opacity='.42'") + path(`M-${n(14 * e + 2)} 0 L-${n(9 * e + 1)} -${height} H${n(9 * e + 1)} L${n(14 * e + 2)} 0Z`, '#ffffff', "opacity='.55'")
        + Array.from({ length: 8 }, (_, i) => { const u = (t + i * .37) % 1; return sparkle(Math.sin(i * 2.4) * 34, -u * height, 8 * (1 - u) + 2, i % 2 ? '#ffffff' : main); }).join('') + '</g>'; },
});

const gate: Effect = {
    count: 8, rate: 10, room: [70, 130, 70, 24],
    draw: t => `<ellipse rx='58' ry='15' fill='#1a0f2e' opacity='.35'/>` + path('M-54 4 V-62 Q-54 -120 0 -120 Q54 -120 54 -62 V4 H34 V-60 Q34 -98 0 -98 Q-34 -98 -34 -60 V4Z', '#8d93b8', stroke(C.line, 3.4)) + path('M-50 -10 H-37 M-50 -36 H-37 M-49 -64 L-37 -62 M-38 -94 L-29 -84 M0 -117 V-101 M38 -94 L29 -84 M49 -64 L37 -62 M50 -36 H37 M50 -10 H37', 'none', stroke('#5d6289', 2.6))
        + `<g>${path('M-33 4 V-60 Q-33 -97 0 -97 Q33 -97 33 -60 V4Z', '#2b4fc0')}<ellipse cx='0' cy='-46' rx='27' ry='43' fill='#5fa8ff'/>` + [0, 1, 2].map(k => { const u = (t + k / 3) % 1; return `<ellipse cx='0' cy='-46' rx='${n(27 * (1 - u))}' ry='${n(43 * (1 - u))}' fill='none' ${stroke('#e4f4ff', 3.4, .4 + .6 * u)}/>`; }).join('') + '</g>' + at(0, -120, path('M0 -9 L8 0 L0 9 L-8 0Z', '#63e0ff', stroke(C.line, 2.6))) + sparkle(Math.sin(t * 6.28) * 20, -50 + Math.cos(t * 6.28) * 32, 8) + sparkle(-Math.sin(t * 6.28) * 14, -44 - Math.cos(t * 6.28) * 22, 6),
};

const question: Effect = {
    count: 6, rate: 7, room: [44, 118, 44, 14],
    actions: ['d_stand', 'd_run', 'd_atk', 'd_hurt', 'd_die', 'd_show', 'u_stand', 'u_run', 'u_atk', 'u_hurt', 'u_die'],
    draw: t => { const y = n(-52 - Math.sin(t * 2 * Math.PI) * 5); return `<ellipse rx='${n(25 - Math.sin(t * 6.28) * 2)}' ry='7' fill='#10261a' opacity='.3'/>` + at(0, y, path('M-30 2 Q-32 -40 0 -42 Q32 -40 30 2 Q32 30 26 40 Q19 34 13 41 Q6 34 0 41 Q-6 34 -13 41 Q-19 34 -26 40 Q-32 30 -30 2Z', '#cfd6f4', `${stroke('#5d6289', 3)} fill-opacity='.82'`) + path('M-11 -13 Q-9 -26 2 -26 Q15 -25 14 -12 Q13 -3 4 2 Q1 5 1 10', 'none', stroke('#5d6289', 12)) + path('M-11 -13 Q-9 -26 2 -26 Q15 -25 14 -12 Q13 -3 4 2 Q1 5 1 10', 'none', stroke('#ffffff', 6)) + `<circle cx='1' cy='23' r='6.5' fill='#fff' ${stroke('#5d6289', 3)}/>`); },
};

/** Light that runs around an item cell of 96 points. */
const cellGlow = (tone: Tone): Effect => ({
    count: 10, rate: 12, room: 60,
    draw: t => { const [light, main] = TONE[tone], ring = (w: number, color: string, more: string) => rect(-47, -47, 94, 94, 13, 'none', `stroke='${color}' stroke-width='${w}' stroke-linecap='round' ${more}`), run = `stroke-dasharray='64 118' stroke-dashoffset='${n(-t * 182)}'`; return `<g opacity='.75' filter='url(#blur2)'>${ring(7, main, run)}</g>` + ring(3.4, light, run) + ring(1.6, '#ffffff', run) + (() => { const [x, y] = polar(t * 360 + 45, 47); return sparkle(Math.max(-47, Math.min(47, x * 1.3)), Math.max(-47, Math.min(47, y * 1.3)), 10); })(); },
});

const circle = (tone: Tone, r: number): Effect => ({
    count: 8, rate: 8, room: [r + 8, r * .42 + 8, r + 8, r * .42 + 8],
    draw: t => { const [light, main, deep] = TONE[tone]; return `<g transform='scale(1 .38)'><circle r='${r}' fill='${deep}' opacity='.28'/><circle r='${r - 2}' fill='none' ${stroke(main, 5)}/><circle r='${n(r * .74)}' fill='none' ${stroke(light, 3)}/><g transform='rotate(${n(t * 45)})'>` + turn(8, a => at(...(polar(a, r * .87).map(n) as [number, number]), path('M0 -9 L6 0 L0 9 L-6 0Z', light), 1, a)) + turn(2, a => path(`M0 -${n(r * .7)} L${n(r * .6)} ${n(r * .35)} H-${n(r * .6)}Z`, 'none', `${stroke(light, 3)} transform='rotate(${a / 1})'`)) + '</g></g>'; },
});

const swords: Effect = { count: 8, rate: 10, room: 50, draw: t => { const s = 1 + Math.sin(t * 2 * Math.PI) * .08; return glowDisc(26, '#ff9a5a', .35 + .25 * Math.sin(t * 6.28)) + at(0, 0, shape('swords'), n(s * 1.05)) + (t > .4 && t < .8 ? sparkle(0, -4, 15 * (1 - Math.abs(t - .6) * 4)) : ''); } };

const rays: Effect = {
    count: 6, rate: 8, room: 130,
    draw: t => `<defs><radialGradient id='ray' gradientUnits='userSpaceOnUse' cx='0' cy='0' r='128'><stop offset='0' stop-color='#fff6c8' stop-opacity='.95'/><stop offset='1' stop-color='#ffd45a' stop-opacity='0'/></radialGradient></defs>`
        + turn(12, a => { const [x, y] = polar(a + t * 30 - 7, 128), [u, v] = polar(a + t * 30 + 7, 128); return path(`M0 0 L${n(x)} ${n(y)} L${n(u)} ${n(v)}Z`, 'url(#ray)', "opacity='.85'"); }),
};

const rise = (tone: Tone): Effect => ({
    count: 10, rate: 14, room: [60, 90, 60, 30],
    draw: t => { const [light, main, deep] = TONE[tone]; return fade(t > .7 ? (1 - t) * 3.3 : Math.min(1, t * 5), [0, 1, 2].map(k => at((k - 1) * 34, n((k === 1 ? 0 : 18) - 66 * out(t)), path('M0 -20 L17 0 H8 V20 H-8 V0 H-17Z', main, stroke(deep, 2.6)) + path('M0 -14 L9 -3 H-9Z', light), k === 1 ? 1 : .68)).join('') + Array.from({ length: 6 }, (_, i) => sparkle(Math.sin(i * 2.1) * 46, 12 - ((t + i * .17) % 1) * 86, 6, i % 2 ? '#ffffff' : light)).join('')); },
});

const hand: Effect = {
    count: 8, rate: 9, room: [60, 60, 70, 84],
    draw: t => { const press = Math.max(0, Math.sin(t * 2 * Math.PI)), ring = (t * 2) % 1; return (t < .5 ? fade(1 - ring, `<circle r='${n(12 + 34 * ring)}' fill='none' ${stroke('#ffffff', 5)}/><circle r='${n(8 + 24 * ring)}' fill='none' ${stroke('#ffd45a', 4)}/>`) : '') + at(n(16 - press * 12), n(18 - press * 14), path('M-12 -14 Q-12 -22 -4 -22 Q3 -22 4 -13 L6 4 Q12 -1 17 4 Q23 0 28 6 Q35 4 37 12 L38 30 Q38 46 24 50 H8 Q0 48 -5 38 L-18 20 Q-22 12 -14 9 Q-10 8 -7 13Z', '#ffe6cf', stroke('#5a2f0c', 3.6)) + path('M6 5 V14 M17 6 V14 M28 8 V15', 'none', stroke('#c98f68', 2.6)) + path('M6 48 H28 V60 H4Z', 'url(#btnRed)', stroke('#5a2f0c', 3)), 1, -22); },
};

const thing = (name: string, tone: Tone | undefined, halo: string): Effect => ({
    count: 8, rate: 10, room: 66,
    draw: t => glowDisc(34, halo, .55 + .25 * Math.sin(t * 6.28)) + at(0, n(-Math.abs(Math.sin(t * 2 * Math.PI)) * 6), shape(name, tone), 1.15, n(Math.sin(t * 4 * Math.PI) * 5)) + [0, 1, 2].map(i => { const u = (t + i / 3) % 1, [x, y] = polar(i * 130 + 30, 46); return sparkle(x, y, 11 * Math.sin(u * Math.PI)); }).join(''),
});

const fountain: Effect = { count: 10, rate: 14, room: [90, 120, 90, 40], draw: t => fade(t > .75 ? (1 - t) * 4 : 1, Array.from({ length: 11 }, (_, i) => { const vx = Math.sin(i * 2.6) * 72, h = 96 + (i * 37) % 30; return at(n(vx * t), n(-h * 4 * t * (1 - t) * (.7 + .3 * Math.sin(i)) + 26 * t), `<ellipse rx='${n(10 * Math.abs(Math.cos(t * 9 + i)) + 2)}' ry='11' fill='url(#gold)' ${stroke('#7a4410', 2)}/>`); }).join('')) };

const stars: Effect = { count: 8, rate: 9, room: 30, draw: t => sparkle(0, 0, 10 + 14 * Math.abs(Math.sin(t * Math.PI)), '#fff2a8') + sparkle(0, 0, 5 + 9 * Math.abs(Math.sin(t * Math.PI))) + sparkle(13, -13, 8 * Math.abs(Math.cos(t * Math.PI))) };

const dust: Effect = { count: 8, rate: 12, room: [60, 34, 60, 12], draw: t => fade(.9 - t, [-1, 1, -.5, .5].map((s, i) => `<circle cx='${n(s * (16 + 36 * out(t)))}' cy='${n(-6 - t * 12 - (i % 2) * 6)}' r='${n(7 + 8 * t)}' fill='#e9dcc0'/>`).join('')) };

const shadow: Effect = { count: 1, rate: 1, room: [40, 14, 40, 14], draw: () => `<ellipse rx='32' ry='9' fill='#0d2014' opacity='.2'/><ellipse rx='26' ry='7' fill='#0d2014' opacity='.22'/>` };

const EFFECTS: Record<string, Effect> = {
    wenhao: question, shadow, boss_bj: circle('red', 78), zd_daojian: swords, ui_csz: column('blue', 150), chuansongmen: gate, die: puff,
    hit_spark: { ...burst('orange', 48, 6), blend: 'add' }, hit_crit: { ...burst('gold', 74, 7), blend: 'add' }, fly_arrow: arrow, fly_orb: orb, slash, heal: column('green', 96), power: column('gold', 130),
    burst: burst('gold', 96, 10), burst_jade: burst('jade', 80, 9), cell_gold: cellGlow('gold'), cell_violet: cellGlow('violet'), cell_red: cellGlow('red'), cell_blue: cellGlow('blue'), ground_ring: circle('gold', 62),
    rays, rise: rise('green'), rise_gold: rise('gold'), hand, coin_fall: fountain, stars, dust,
    chest_glow: thing('chest', undefined, '#ffd45a'), gift_glow: thing('box', undefined, '#ffb45a'), diamond_glow: thing('diamond', undefined, '#6fc8ff'), egg_glow: thing('egg', 'gold', '#ffd45a'), card_glow: thing('card', 'violet', '#c98aff'),
};

export function effects(): Record<string, () => Anim> {
    return Object.fromEntries(Object.entries(EFFECTS).map(([name, e]) => [name, () => {
        const room = typeof e.room === 'number' ? [e.room, e.room, e.room, e.room] : e.room;
        const frames = Array.from({ length: e.count }, (_, i) => ({ svg: canvas(e.draw(i / e.count), room) }));
        return { origin: [room[0], room[1]], blend: e.blend, clips: Object.fromEntries((e.actions ?? [name]).map(a => [a, { rate: e.rate, frames }])) };
    }]));
}
