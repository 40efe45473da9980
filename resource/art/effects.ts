/*
 * Draws effects as SVG strings and turns them into animations made of single frames. An Effect is
 * a drawing rule over t, and the small helpers for rounding, easing, polar points, repeats and
 * fades supply its numbers and markup. animsOf walks a table of effects, calls draw once per frame
 * and puts each result on a canvas of the stated room; other art files pass their own tables
 * through it. No state is kept between frames, so whatever moves has to be worked out from t and
 * an index alone.
 */
import type { Anim } from './anims';
import { shape } from './icons';
import { at, C, canvas, dot, oval, path, rect, stroke, TONE, type Tone } from './pen';

/** One effect: draws itself at the time `t`, 0 to 1, around the point 0, 0. */
export interface Effect {
    /**
     * Number of frames. They are drawn at t = i / count, so 8 frames end at .875 and t never gets
     * to 1.
     */
    count: number;
    rate: number;
    /** How far it reaches to every side, or left, top, right, bottom. */
    room: number | [number, number, number, number];
    draw: (t: number) => string;
    blend?: 'add';
    /** Clip names; one clip without a name when left out. */
    actions?: string[];
}

export const n = (v: number) => Math.round(v * 100) / 100;
export const wave = (t: number) => Math.sin(t * 2 * Math.PI);
export const out = (t: number) => 1 - (1 - t) ** 2;
/**
 * Angles are in degrees and run clockwise from straight up, as y grows downwards: 0 gives 0, -r
 * and 90 gives r, 0. Both numbers come back rounded.
 */
export const polar = (angle: number, r: number) => [n(Math.sin(angle / 180 * Math.PI) * r), n(-Math.cos(angle / 180 * Math.PI) * r)] as const;
export const times = (count: number, draw: (i: number) => string) => Array.from({ length: count }, (_, i) => draw(i)).join('');
/**
 * The clamp lets callers run past the range to hold a picture at full strength: 2 - 2 * t stays at
 * 1 until t is .5 and only then fades.
 */
export const fade = (opacity: number, body: string) => `<g opacity='${n(Math.max(0, Math.min(1, opacity)))}'>${body}</g>`;
export const halo = (r: number, color: string, opacity: number) => dot(0, 0, n(r), color, `opacity='${n(opacity)}' filter='url(#blur10)'`);

/**
 * All four curves have the centre as their control point, which pulls the sides in to a thin star.
 * Rounding happens here, so callers may pass raw numbers. A negative r would still draw a star, so
 * a caller whose radius swings has to hold it at 0.
 */
export function sparkle(x: number, y: number, r: number, color = '#ffffff'): string {
    const [left, right, top, bottom, cx, cy] = [x - r, x + r, y - r, y + r, x, y].map(n);
    return path(`M${cx} ${top} Q${cx} ${cy} ${right} ${cy} Q${cx} ${cy} ${cx} ${bottom} Q${cx} ${cy} ${left} ${cy} Q${cx} ${cy} ${cx} ${top}Z`, color);
}

export const burst = (tone: Tone, r: number, count = 8): Effect => ({
    count, rate: 18, room: r + 8,
    draw: t => {
        const [light, main] = TONE[tone], e = out(t);
        // Ray i sits at i * 45 + 11 degrees and is turned by the same angle, so its short tip
        // points outwards and its long tail back to the centre. The tail shrinks from 21 towards 3
        // as the ray slows down.
        const ray = (i: number) => {
            const [x, y] = polar(i * 45 + 11, r * (.3 + .7 * e));
            return at(x, y, path(`M0 ${n(-11 * (1 - t) - 3)} L3.5 0 L0 ${n(18 * (1 - t) + 3)} L-3.5 0Z`, '#ffffff', stroke(main, 1.6)), 1, i * 45 + 11);
        };
        const glint = (i: number) => sparkle(...polar(i * 60 + 30, r * (.2 + .62 * e)), 9 * (1 - t) + 2, i % 2 ? light : '#ffffff');
        // 1 - t * t keeps the burst bright for long, still .75 at half time. The white flash lives
        // only below t = .35, which is the first three of 8 frames.
        return fade(1 - t * t, halo(r * .55 * e + 6, main, .6) + dot(0, 0, n(r * .8 * e + 4), 'none', stroke(light, n(9 * (1 - t) + 1)))
            + times(8, ray) + times(6, glint) + (t < .35 ? dot(0, 0, n(r * .34 * (1 - t)), '#ffffff') : ''));
    },
});

const puff: Effect = {
    count: 8, rate: 14, room: 76,
    draw: t => {
        const smoke = (i: number) => {
            const [x, y] = polar(i * 64.4, 12 + 34 * out(t));
            return dot(x, n(y - t * 14), n((i % 2 ? 19 : 15) * (1 - t * .55)), '#f4f0ff', stroke('#8d80b5', 2.4));
        };
        const glint = (i: number) => {
            const [x, y] = polar(i * 90 + 45, 22 + 34 * out(t));
            return sparkle(x, y - t * 10, 7 * (1 - t) + 1, '#ffe27a');
        };
        return fade(1.1 - t, times(7, smoke) + times(4, glint));
    },
};

const slash: Effect = {
    count: 6, rate: 20, room: 84,
    draw: t => {
        const arc = 'M66 -60 Q-30 -46 -70 52 Q-10 -8 66 -60Z';
        const glints = t > .2 ? times(5, i => sparkle(...polar(i * 72 + 20, 20 + 50 * t), (i % 2 ? 8 : 5) * (1.2 - t))) : '';
        // The arc grows from half to full size in the first half, at full opacity, and fades in
        // the second. The glints stay outside the scaled group and keep their own size.
        return fade(2 - 2 * t, at(0, 0, path(arc, '#8fd8ff') + path(arc, '#ffffff', "transform='scale(.86)'"), n(.5 + .5 * out(Math.min(1, t * 2)))) + glints);
    },
};

/** Points upwards, as all that is turned to its way. */
const arrow: Effect = {
    count: 2, rate: 10, room: [14, 52, 14, 44],
    // Drawn lying down with the head at x = -48, then turned by 90 degrees as a whole, which
    // brings the head to the top. The room is that of the turned arrow: 52 above, 44 below.
    draw: t => at(0, 0, path(`M40 ${n(-2 + t * 3)} L-6 0 L40 ${n(4 - t * 3)} Z`, '#dff8c8', "opacity='.6'")
        + path('M-30 0 H34', 'none', stroke(C.line, 6.5)) + path('M-30 0 H34', 'none', stroke('#c08a52', 3))
        + path('M-48 0 L-28 -8 L-32 0 L-28 8Z', 'url(#steel)', stroke(C.line, 2.4)) + path('M24 0 L34 -8 H42 L34 0 L42 8 H34Z', '#b6f58a', stroke(C.line, 2)), 1, 90),
};

const orb: Effect = {
    count: 6, rate: 14, room: 40,
    draw: t => halo(22, '#4fc0ff', .85) + dot(0, 0, 14, 'url(#t-blue)') + dot(0, 0, 9, '#e6f8ff')
        + times(3, i => sparkle(...polar((i + t) * 120, 21), 7)) + path('M-4 -6 a7 7 0 0 1 8 1', 'none', stroke('#ffffff', 2.5)),
};

/** Cast up from the ground; the object stands in its middle. */
export const column = (tone: Tone, height: number): Effect => ({
    count: 10, rate: 12, room: [62, height + 10, 62, 26],
    draw: t => {
        const [light, main] = TONE[tone], e = Math.sin(t * Math.PI);
        // Takes half widths. The minus signs are written into the string, so both have to stay
        // above 0, which the constants added by the callers ensure even at e = 0.
        const beam = (foot: number, top: number) => `M-${n(foot)} 0 L-${n(top)} -${height} H${n(top)} L${n(foot)} 0 Q0 12 -${n(foot)} 0Z`;
        const glint = (i: number) => {
            const u = (t + i * .37) % 1;
            return sparkle(Math.sin(i * 2.4) * 34, -u * height, 8 * (1 - u) + 2, i % 2 ? '#ffffff' : main);
        };
        return fade(.25 + .75 * e, oval(0, 0, n(30 + 24 * out(t)), n(9 + 7 * out(t)), 'none', stroke(main, 4))
            + oval(0, 0, n(22 + 12 * e), n(7 + 3 * e), light, "opacity='.6'")
            + path(beam(30 * e + 4, 22 * e + 2), light, "opacity='.42'") + path(beam(14 * e + 2, 9 * e + 1), '#ffffff', "opacity='.55'") + times(8, glint));
    },
});

const gate: Effect = {
    count: 8, rate: 10, room: [70, 140, 70, 24],
    draw: t => {
        const joints = 'M-50 -10 H-37 M-50 -36 H-37 M-49 -64 L-37 -62 M-38 -94 L-29 -84 M0 -117 V-101 M38 -94 L29 -84 M49 -64 L37 -62 M50 -36 H37 M50 -10 H37';
        const swirl = (i: number) => {
            // The rings are a third of a cycle apart. Each shrinks from the full mouth of the gate
            // to nothing, then starts again at the rim, so the pull inwards never pauses.
            const u = (t + i / 3) % 1;
            return oval(0, -46, n(27 * (1 - u)), n(43 * (1 - u)), 'none', stroke('#e4f4ff', 3.4, .4 + .6 * u));
        };
        return oval(0, 0, 58, 15, '#1a0f2e', "opacity='.35'")
            + path('M-54 4 V-62 Q-54 -120 0 -120 Q54 -120 54 -62 V4 H34 V-60 Q34 -98 0 -98 Q-34 -98 -34 -60 V4Z', '#8d93b8', stroke(C.line, 3.4))
            + path(joints, 'none', stroke('#5d6289', 2.6)) + path('M-33 4 V-60 Q-33 -97 0 -97 Q33 -97 33 -60 V4Z', '#2b4fc0')
            + oval(0, -46, 27, 43, '#5fa8ff') + times(3, swirl) + at(0, -120, path('M0 -9 L8 0 L0 9 L-8 0Z', '#63e0ff', stroke(C.line, 2.6)))
            + sparkle(wave(t) * 20, -50 + wave(t + .25) * 32, 8) + sparkle(-wave(t) * 14, -44 - wave(t + .25) * 22, 6);
    },
};

/** Stands for whoever is still on the way. */
const question: Effect = {
    count: 6, rate: 7, room: [44, 118, 44, 14],
    actions: ['d_stand', 'd_run', 'd_atk', 'd_hurt', 'd_die', 'd_show', 'u_stand', 'u_run', 'u_atk', 'u_hurt', 'u_die', 'd_dash', 'u_dash'],
    draw: t => {
        const ghost = 'M-30 2 Q-32 -40 0 -42 Q32 -40 30 2 Q32 30 26 40 Q19 34 13 41 Q6 34 0 41 Q-6 34 -13 41 Q-19 34 -26 40 Q-32 30 -30 2Z';
        const mark = 'M-11 -13 Q-9 -26 2 -26 Q15 -25 14 -12 Q13 -3 4 2 Q1 5 1 10';
        // Shadow and ghost follow the same wave, so the shadow narrows while the ghost floats up.
        // The mark is stroked 12 wide in the dark colour and then 6 in white, which leaves an
        // outline of 3.
        return oval(0, 0, n(25 - wave(t) * 2), 7, '#10261a', "opacity='.3'")
            + at(0, n(-52 - wave(t) * 5), path(ghost, '#cfd6f4', `${stroke('#5d6289', 3)} fill-opacity='.82'`)
                + path(mark, 'none', stroke('#5d6289', 12)) + path(mark, 'none', stroke('#ffffff', 6)) + dot(1, 23, 6.5, '#fff', stroke('#5d6289', 3)));
    },
};

/** Light that runs around an item cell of 96 points. */
const cellGlow = (tone: Tone): Effect => ({
    count: 10, rate: 12, room: 60,
    draw: t => {
        const [light, main] = TONE[tone], [x, y] = polar(t * 360 + 45, 61), edge = (v: number) => Math.max(-47, Math.min(47, v));
        // One dash and its gap make 182, a little over half of the rounded outline of about 354,
        // so two lights run roughly opposite each other. The offset moves by exactly those 182 in
        // a cycle, which closes the loop; it has to stay the sum of the dash pattern.
        const ring = (width: number, color: string) => rect(-47, -47, 94, 94, 13, 'none',
            `stroke='${color}' stroke-width='${width}' stroke-linecap='round' stroke-dasharray='64 118' stroke-dashoffset='${n(-t * 182)}'`);
        return `<g opacity='.75' filter='url(#blur2)'>${ring(7, main)}</g>` + ring(3.4, light) + ring(1.6, '#ffffff') + sparkle(edge(x), edge(y), 10);
    },
});

/** A magic circle on the ground. */
export const circle = (tone: Tone, r: number): Effect => ({
    count: 8, rate: 8, room: [r + 8, r * .42 + 8, r + 8, r * .42 + 8],
    draw: t => {
        const [light, main, deep] = TONE[tone];
        const sign = (i: number) => at(...polar(i * 45, r * .87), path('M0 -9 L6 0 L0 9 L-6 0Z', light), 1, i * 45);
        const triangle = path(`M0 -${n(r * .7)} L${n(r * .6)} ${n(r * .35)} H-${n(r * .6)}Z`, 'none', stroke(light, 3));
        // The squash is the outermost group, so the signs and the star turn in the plane of the
        // ground. Turned after the squash, the whole ellipse would tilt.
        return `<g transform='scale(1 .38)'>${dot(0, 0, r, deep, "opacity='.28'")}${dot(0, 0, r - 2, 'none', stroke(main, 5))}${dot(0, 0, n(r * .74), 'none', stroke(light, 3))}`
            + at(0, 0, times(8, sign) + triangle + at(0, 0, triangle, 1, 180), 1, n(t * 45)) + '</g>';
    },
});

const swords: Effect = {
    count: 8, rate: 10, room: 50,
    draw: t => halo(26, '#ff9a5a', .35 + .25 * wave(t)) + at(0, 0, shape('swords'), n(1.05 + wave(t) * .08))
        + (t > .4 && t < .8 ? sparkle(0, -4, 15 * (1 - Math.abs(t - .6) * 4)) : ''),
};

const rays: Effect = {
    count: 6, rate: 8, room: 130,
    draw: t => {
        const light = "<stop offset='0' stop-color='#fff6c8' stop-opacity='.95'/><stop offset='1' stop-color='#ffd45a' stop-opacity='0'/>";
        // The gradient is measured in user space around 0, 0, so the twelve wedges fade out from
        // one common centre; by default each would stretch it over its own bounding box. A cycle
        // moves the wedges by one step of 30 degrees.
        return `<defs><radialGradient id='ray' gradientUnits='userSpaceOnUse' cx='0' cy='0' r='128'>${light}</radialGradient></defs>`
            + times(12, i => path(`M0 0 L${polar((i + t) * 30 - 7, 128).join(' ')} L${polar((i + t) * 30 + 7, 128).join(' ')}Z`, 'url(#ray)', "opacity='.85'"));
    },
};

const rise = (tone: Tone): Effect => ({
    count: 10, rate: 14, room: [60, 90, 60, 30],
    draw: t => {
        const [light, main, deep] = TONE[tone], sign = path('M0 -20 L17 0 H8 V20 H-8 V0 H-17Z', main, stroke(deep, 2.6)) + path('M0 -14 L9 -3 H-9Z', light);
        return fade(t > .7 ? (1 - t) * 3.3 : t * 5, times(3, i => at((i - 1) * 34, n((i === 1 ? 0 : 18) - 66 * out(t)), sign, i === 1 ? 1 : .68))
            + times(6, i => sparkle(Math.sin(i * 2.1) * 46, 12 - ((t + i * .17) % 1) * 86, 6, i % 2 ? '#ffffff' : light)));
    },
});

/** Shows where to tap. */
const hand: Effect = {
    count: 8, rate: 9, room: [60, 60, 70, 84],
    draw: t => {
        // press is above 0 only in the first half, with its peak at t = .25, and ring reaches 1 at
        // t = .5. So the tap and its rings share the first half, and the hand rests in the second.
        const press = Math.max(0, wave(t)), ring = t * 2, skin = 'M-12 -14 Q-12 -22 -4 -22 Q3 -22 4 -13 L6 4 Q12 -1 17 4 Q23 0 28 6 Q35 4 37 12 L38 30 Q38 46 24 50 H8 Q0 48 -5 38 L-18 20'
            + ' Q-22 12 -14 9 Q-10 8 -7 13Z';
        const rings = dot(0, 0, n(12 + 34 * ring), 'none', stroke('#ffffff', 5)) + dot(0, 0, n(8 + 24 * ring), 'none', stroke('#ffd45a', 4));
        return (ring < 1 ? fade(1 - ring, rings) : '') + at(n(16 - press * 12), n(18 - press * 14), path(skin, '#ffe6cf', stroke('#5a2f0c', 3.6))
            + path('M6 5 V14 M17 6 V14 M28 8 V15', 'none', stroke('#c98f68', 2.6)) + path('M6 48 H28 V60 H4Z', 'url(#btnRed)', stroke('#5a2f0c', 3)), 1, -22);
    },
};

/** A thing that wants to be opened or taken. */
const thing = (name: string, tone: Tone | undefined, color: string): Effect => ({
    count: 8, rate: 10, room: 66,
    draw: t => halo(34, color, .55 + .25 * wave(t)) + at(0, n(-Math.abs(wave(t)) * 6), shape(name, tone), 1.15, n(wave(t * 2) * 5))
        + times(3, i => sparkle(...polar(i * 130 + 30, 46), 11 * Math.sin((t + i / 3) % 1 * Math.PI))),
});

const fountain: Effect = {
    count: 10, rate: 14, room: [90, 136, 90, 40],
    draw: t => fade(t > .75 ? (1 - t) * 4 : 1, times(11, i => {
        const height = (96 + (i * 37) % 30) * (.7 + .3 * Math.sin(i));
        // A throw: 4 * t * (1 - t) peaks at 1 in the middle, and 26 * t lets the coin end lower
        // than it started. Coin 0 has a height of 67.2 and is at y = -54.2 at t = .5. The cosine
        // narrows the coin as if it spun, and + 2 keeps it visible edge-on.
        return oval(n(Math.sin(i * 2.6) * 72 * t), n(-height * 4 * t * (1 - t) + 26 * t), n(10 * Math.abs(Math.cos(t * 9 + i)) + 2), 11, 'url(#gold)', stroke('#7a4410', 2));
    })),
};

const stars: Effect = {
    count: 8, rate: 9, room: 30,
    draw: t => sparkle(0, 0, 10 + 14 * Math.sin(t * Math.PI), '#fff2a8') + sparkle(0, 0, 5 + 9 * Math.sin(t * Math.PI)) + sparkle(13, -13, 8 * Math.abs(Math.cos(t * Math.PI))),
};

const dust: Effect = {
    count: 8, rate: 12, room: [60, 34, 60, 12],
    draw: t => fade(.9 - t, [-1, 1, -.5, .5].map((side, i) => dot(n(side * (16 + 36 * out(t))), n(-6 - t * 12 - (i % 2) * 6), n(7 + 8 * t), '#e9dcc0')).join('')),
};

const shadow: Effect = { count: 1, rate: 1, room: [40, 14, 40, 14], draw: () => oval(0, 0, 32, 9, '#0d2014', "opacity='.2'") + oval(0, 0, 26, 7, '#0d2014', "opacity='.22'") };

/** Light that runs over the button into the game, 330 by 88, and rests. */
const gleam: Effect = {
    count: 16, rate: 10, room: [170, 50, 170, 50],
    // x stops at 230 once t passes about .56, with the bars wholly to the right of the clip, so
    // the last 7 of 16 frames are the rest. The sparkles lie outside the clipped group because
    // they stick out over the corners.
    draw: t => { const x = n(-230 + Math.min(1, t * 1.8) * 460); return `<defs><clipPath id='b'>${rect(-160, -40, 320, 74, 17, '#000')}</clipPath></defs><g clip-path='url(#b)'>${path(`M${x} -44 h46 l-30 88 h-46Z M${x + 62} -44 h14 l-30 88 h-14Z`, '#ffffff', "opacity='.55'")}</g>`
        + sparkle(-150, -34, 14 * Math.max(0, Math.sin(t * 6.28))) + sparkle(146, 28, 14 * Math.max(0, Math.sin(t * 6.28 + 3.1))); },
};

/** Glints on the picture of the start screen: on the sword, the staff and in the air. */
const glints: Effect = {
    count: 18, rate: 9, room: [270, 170, 270, 120],
    // Each row is x, y, radius and starting time. + 1 keeps the remainder from going negative
    // before that time: a start of .8 at t = 0 gives u = .2, so that glint carries on across the
    // loop.
    draw: t => [[184, -74, 30, 0], [-96, -8, 14, .35], [96, -140, 12, .5], [-206, -120, 12, .65], [238, 40, 10, .8], [-240, 60, 10, .2]].map(([x, y, r, at]) => { const u = (t - at! + 1) % 1; return u < .3 ? sparkle(x!, y!, r! * Math.sin(u / .3 * Math.PI) + .5) : ''; }).join(''),
};

const EFFECTS: Record<string, Effect> = {
    ksyx: gleam, fengmian: glints,
    wenhao: question, shadow, boss_bj: circle('red', 78), zd_daojian: swords, ui_csz: column('blue', 150), chuansongmen: gate, die: puff,
    hit_spark: { ...burst('orange', 48, 6), blend: 'add' }, hit_crit: burst('gold', 74, 7), fly_arrow: arrow, fly_orb: orb,
    slash, heal: column('green', 96), power: column('gold', 130),
    burst: burst('gold', 96, 10), burst_jade: burst('jade', 80, 9), cell_gold: cellGlow('gold'), cell_violet: cellGlow('violet'),
    cell_red: cellGlow('red'), cell_blue: cellGlow('blue'), ground_ring: circle('gold', 62),
    rays, rise: rise('green'), rise_gold: rise('gold'), hand, coin_fall: fountain, stars, dust,
    chest_glow: thing('chest', undefined, '#ffd45a'), gift_glow: thing('box', undefined, '#ffb45a'),
    diamond_glow: thing('diamond', undefined, '#6fc8ff'), card_glow: thing('card', 'violet', '#c98aff'),
};

export const effects = () => animsOf(EFFECTS);

/** Effects as the `anims` of an art file. */
export function animsOf(all: Record<string, Effect>): Record<string, () => Anim> {
    // Each entry becomes a function: nothing is drawn until it is called, and a second call draws
    // all frames again.
    return Object.fromEntries(Object.entries(all).map(([name, e]) => [name, () => {
        const room = typeof e.room === 'number' ? [e.room, e.room, e.room, e.room] : e.room;
        const frames = Array.from({ length: e.count }, (_, i) => ({ svg: canvas(e.draw(i / e.count), room) }));
        // The origin is the point 0, 0 as seen from the top left corner, hence the left and top
        // room. The clips of one effect share a single frames array, so the thirteen names of
        // question cost only six drawings, and a change to the array through one clip would show
        // in the others.
        return { origin: [room[0], room[1]], blend: e.blend, clips: Object.fromEntries((e.actions ?? [name]).map(a => [a, { rate: e.rate, frames }])) };
    }]));
}
