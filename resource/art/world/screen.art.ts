/*
 * Draws the controls and effects of the stage screen: round buttons, plates, the boss medallions,
 * a treasure chest in four tiers and a set of looping effects. Still pictures are built from
 * strings of shapes centred on the origin, which canvas then frames with a given room on each
 * side. Moving ones are functions of a time t that runs from 0 towards 1 and are sampled frame by
 * frame, so their motion has to meet itself at the ends to loop smoothly. The chest builds its
 * clips by hand, while the other effects are plain records handed to animsOf.
 */
import type { Anim } from '../anims';
import { animsOf, burst, fade, halo, n, polar, sparkle, times, wave, type Effect } from '../effects';
import { shape } from '../icons';
import { at, C, canvas, dot, oval, path, rect, stroke, svg, TONE, word, type Tone } from '../pen';
import type { Art } from '../recipes';

const line = (width = 3) => stroke(C.line, width);
/**
 * Adds a copy mirrored about x = 0, so the body has to be drawn around the origin and needs only
 * its right half.
 */
const both = (body: string) => body + at(0, 0, body, '-1 1');
/**
 * Counts from 0, so a count of 21 gives the levels 0 to 20.
 */
const numbered = (count: number, name: (i: number) => string, draw: (i: number) => string) => Object.fromEntries(Array.from({ length: count }, (_, i) => [name(i), draw(i)]));

/** The large button over the stage's plate, 150 by 146. */
function medallion(tone: Tone, sign: string, lit = true): string {
    // Only the rim turns grey when unlit; the caller picks a dull tone for the face. The twelve
    // points start 54 from the centre, inside the disc of radius 58 drawn after them, so their
    // feet stay hidden.
    const rim = lit ? 'url(#goldRim)' : 'url(#btnOff)';
    return canvas(`<g filter='url(#low)'>${times(12, i => at(0, 0, path('M-11 -54 L0 -70 L11 -54Z', rim, line(2.6)), 1, i * 30 + 15))}${dot(0, 0, 58, rim, line())}</g>`
        + dot(0, 0, 49, `url(#t-${tone})`, line()) + path('M-41 -16 a44 44 0 0 1 82 0 q-41 16 -82 0z', '#ffffff', "opacity='.2'") + at(0, -6, sign), [75, 73, 75, 73]);
}

/** The boss sleeps until it can be fought. */
function ogre(awake: boolean): string {
    // The horns are painted before the head, which covers their roots. Eyes and teeth are drawn
    // for the right side only and doubled by both().
    const skin = awake ? 'url(#t-violet)' : '#8a8fab', horn = awake ? 'url(#t-gold)' : '#c9ccdc';
    const eye = awake ? path('M6 -2 L24 -12 Q25 3 6 -2Z', '#ffe96a', line(2.4)) + dot(16, -4, 2.4, C.line) : path('M7 -5 q8 6 16 -1', 'none', line());
    return both(path('M14 -24 Q34 -26 36 -48 Q48 -24 28 -10Z', horn, line(2.8))) + path('M-31 -8 Q-30 -30 0 -30 Q30 -30 31 -8 Q36 26 0 32 Q-36 26 -31 -8Z', skin, line()) + both(eye)
        + (awake ? path('M-18 10 Q0 4 18 10 Q14 26 0 26 Q-14 26 -18 10Z', '#5a1020', line(2.4)) + both(path('M6 8 l4 10 l5 -9Z', '#ffffff', line(1.6))) : path('M-12 16 q12 -5 24 0', 'none', line()) + both(path('M8 15 l4 -8 l3 10Z', '#ffffff', line(1.6))));
}

/**
 * The canvas has 2 more below than above, for the shadow. The sign is not scaled with the size: at
 * 76 the coloured face has a radius of about 28, and the sign must be drawn to fit it.
 */
const round = (size: number, tone: Tone, sign: string) => canvas(`<g filter='url(#low)'>${dot(0, 0, size / 2 - 3, '#5a2f0c')}</g>` + dot(0, -.5, size / 2 - 4.5, 'url(#goldRim)')
    + dot(0, -.5, size * .37, `url(#t-${tone})`, line(1.6)) + sign, [size / 2, size / 2, size / 2, size / 2 + 2]);
/**
 * A dark stroke 3.5 wider lies under the light one, which leaves an outline of 1.75 on each side.
 * This and line() must stay above cycle, which calls them as soon as the module loads.
 */
const pen = (d: string, width = 3.5) => path(d, 'none', line(width + 3.5)) + path(d, 'none', stroke('#ffe9a3', width));
/**
 * The second arrow is the first with every end point negated, a half turn about the centre. Both
 * auto buttons share this sign and differ only in tone.
 */
const cycle = pen('M-19 -6 A20 20 0 0 1 16 -12 M17 -21 L17 -11 L7 -11 M19 6 A20 20 0 0 1 -16 12 M-17 21 L-17 11 L-7 11') + at(0, 0, shape('swords'), .36);
/**
 * The cone ends at x 0, so the sign passed in has the right half to itself.
 */
const speaker = (sign: string) => round(52, 'dark', path('M-12 -4 H-7 L0 -10 V10 L-7 4 H-12Z', '#ffe9a3', line(1.8)) + sign);
/** The zero of this font reads as an O. */
const freeVip = (level: number) => svg(80, 30, path('M4 3 H76 L71 15 L76 27 H4 L9 15Z', 'url(#btnOff)', stroke(C.slate3, 2)) + (level ? word(`免費${level}`, 18, 40, 21.5, '#ffffff', C.slate3, 3) : word('VIP', 15, 40, 20.5, '#ffffff', C.slate3, 3)));

// The chest of the offline gains grows with the time that has passed.

const TIERS: Tone[] = ['brown', 'blue', 'violet', 'red'];

/** @param open 0 to 1 */
function chest(tier: number, t: number, open: number): string {
    const fill = `url(#t-${TIERS[tier]})`, band = (d: string) => path(d, 'none', stroke('#8a4d17', 9)) + path(d, 'none', stroke('#f7c957', 5.5));
    const coin = (x: number, y: number) => at(x, y, shape('coin'), .26);
    // The lid is drawn shut here and is lifted and tilted only when the parts are put together
    // below.
    const lid = path('M-40 -38 Q-40 -72 -14 -72 H14 Q40 -72 40 -38Z', fill, line(3.2)) + band('M-27 -66 V-41 M27 -66 V-41') + rect(-42, -44, 84, 10, 3, 'url(#gold)', line(2.6)) + path('M-12 -65 H12', 'none', stroke('#ffffff', 4, .6));
    // Nothing shows while the chest is shut. Four coins stay at the brim and three rise with the
    // opening, to -46.4 at .8; the gem is kept for the upper two tiers.
    const treasure = open > 0 ? [-27, -9, 9, 27, -18, 0, 18].map((x, i) => coin(x, i < 4 ? -40 : -40 - 8 * open)).join('') + (tier > 1 ? at(4, -46 - 6 * open, shape('gem', 'green'), .3) : '') : '';
    // The order of painting puts the treasure inside: it covers the raised lid, and the front of
    // the chest, drawn next, hides its lower part. Loose coins on the ground number 0, 2, 3 and 4
    // from the lowest tier up. The sparks shrink to .5 at both ends of their climb, which hides
    // the jump back to the start.
    return oval(0, -2, 52, 9, '#163a24', "opacity='.35'") + (tier ? at(0, -42, halo(26 + tier * 5, '#ffe27a', .55 + .25 * wave(t))) : '') + at(0, n(-20 * open), lid, 1, n(-5 * open)) + treasure
        + path('M-40 -38 H40 V-8 Q40 -3 35 -3 H-35 Q-40 -3 -40 -8Z', fill, line(3.2)) + band('M-27 -35 V-7 M27 -35 V-7') + rect(-10, -42, 20, 22, 5, 'url(#gold)', line(2.6)) + dot(0, -32, 3.4, C.line)
        + [[-48, -8], [48, -7], [38, -3], [-36, -2]].slice(0, tier + (tier > 0 ? 1 : 0)).map(([x, y]) => coin(x!, y!)).join('')
        + times(tier + 1, i => { const u = (t + i * .31) % 1; return sparkle(Math.sin(i * 2.6 + 1) * 40, -50 - u * 40, 8 * Math.sin(u * Math.PI) + .5); });
}

function baoxiang(): Anim {
    // Room to the left, above, to the right and below. The first two also serve as the origin,
    // which puts the chest's foot at the same spot in each frame. The 110 above holds the lid at
    // its widest opening, when its top reaches -98.
    const room = [66, 110, 66, 10], clips: Anim['clips'] = {};
    // Eight frames at t = 0, 1/8 and so on to 7/8. Leaving out 1 keeps a loop from showing its
    // first picture twice.
    const clip = (sheet: string, rate: number, draw: (t: number) => string) => ({ sheet, rate, frames: Array.from({ length: 8 }, (_, i) => ({ svg: canvas(draw(i / 8), room) })) });
    // The lowest tier has no suffix, so the clips are d_show, d_show_1 and so on. Tiers 0 and 1
    // wait shut, the upper two ajar. In d_get the lid opens by 3t and stops at 1.3, which tier 0
    // reaches at its fifth frame and tier 3 at its third. The fade value of the thrown coins drops
    // below 1 only after half the clip.
    TIERS.forEach((_, tier) => {
        const suffix = tier ? `_${tier}` : '', ajar = [0, 0, .45, .8][tier]!;
        clips[`d_show${suffix}`] = clip(`show${suffix}`, 7, t => chest(tier, t, ajar * (1 + .12 * wave(t))));
        clips[`d_get${suffix}`] = clip(`get${suffix}`, 6, t => chest(tier, t, Math.min(1.3, ajar + t * 3)) + times(6, i => fade(2 - 2 * t, at((i - 2.5) * 20 * t, -46 - Math.sin(t * 2.4) * (36 + (i % 3) * 8), shape('coin'), .24))));
    });
    return { origin: [room[0]!, room[1]!], clips };
}

// Effects

/** Sparks that circle a round button. */
const orbit = (r: number, color: string, count = 10): Effect => ({
    count, rate: 12, room: r + 12,
    // In one cycle each of the three sparks moves 120 degrees, to where the next one began, so the
    // loop closes without a jump.
    draw: t => dot(0, 0, r, 'none', `${stroke(color, 6, n(.6 + .3 * wave(t)))} filter='url(#blur2)'`) + times(3, i => sparkle(...polar((i + t) * 120, r + 1), 9)),
});

const glint = (delay: number): Effect => ({
    count: 14, rate: 6, room: 24,
    // The spark swells and dies in the first .3 of the cycle and then rests at a size of .1.
    // Delays of 0 and .5 put two glints half a cycle apart.
    draw: t => { const u = (t + delay) % 1; return sparkle(8, -9, u < .3 ? 12 * Math.sin(u / .3 * Math.PI) + .1 : .1); },
});

/** A sign that bobs before the marker's words, and three dots that hop behind them. */
const marker = (sign: string, color: string): Effect => ({
    count: 10, rate: 9, room: [116, 30, 116, 26],
    // With ten frames t * 10 is the frame number, so the factor belongs to the count. The dots
    // peak at 2, 3.5 and 5, each rising 9 from its rest at y 7, and are down again before the loop
    // restarts.
    draw: t => at(-88, n(-2 + 2 * wave(t)), shape(sign), .56, n(8 * wave(t)))
        + times(3, i => dot(72 + i * 12, n(7 - 9 * Math.max(0, 1 - Math.abs(t * 10 - i * 1.5 - 2) / 2)), 4, color, line(2))),
});

const flames: Effect = {
    count: 8, rate: 12, room: 98,
    // Each tongue is drawn pointing up, from 52 to about 82 from the centre, and then turned to
    // its place. The shift by i keeps neighbours from flickering together.
    draw: t => halo(66, '#ff7a2a', .8) + times(14, i => {
        const tip = n(-82 - 9 * wave(t + i * .37));
        return at(0, 0, path(`M-14 -52 Q-14 -70 ${n(4 * wave(t + i * .2))} ${tip} Q14 -68 14 -52Z`, i % 2 ? '#ffb43a' : '#ff6a2a', "opacity='.9'"), 1, n(i * 360 / 14));
    }),
};

const embers: Effect = {
    count: 10, rate: 10, room: 84,
    // The five sparks are a fifth of a cycle apart, so the climb from y 20 to -70 is never empty.
    // Their places across come from a sine rather than from chance, so the frames come out the
    // same on each run.
    draw: t => times(5, i => { const u = (t + i * .2) % 1; return sparkle(Math.sin(i * 2.3) * 56, 20 - u * 90, 9 * Math.sin(u * Math.PI) + .5, i % 2 ? '#ffffff' : '#ffe27a'); }),
};

/** A win flies as a star to its place on the stage's plate. */
const won: Effect = {
    count: 8, rate: 14, room: 40,
    draw: t => halo(24, '#ffe27a', .8) + at(0, 0, shape('star'), .62, n(wave(t) * 12)) + times(3, i => sparkle(...polar((i + t) * 120, 30), 7)),
};

export default {
    sheet: () => ({
        vxbg1109_1_png: medallion('dark', ogre(false), false),
        vxbg1109_2_png: medallion('red', ogre(true)),
        wld_wd00366_png: medallion('jade', at(0, 0, shape('map'), .95)),
        wld_wd00366_1_png: medallion('violet', at(0, 0, shape('orb', 'jade'), .95)),
        boss_plate_png: svg(310, 72, path('M3 3 H290 L307 36 L290 69 H3Z', 'url(#goldRim)', line(2.4)) + path('M8 7.5 H287 L301.5 36 L287 64.5 H8Z', 'url(#head)')),
        boss_arrow_png: svg(44, 48, path('M14 4 V22 H4 L22 44 L40 22 H30 V4Z', 'url(#t-gold)', line())),
        auto_off_png: round(76, 'dark', cycle),
        auto_on_png: round(76, 'green', cycle),
        sound_on_png: speaker(pen('M4 -4 q3 4 0 8 M9 -8 q6 8 0 16', 2)),
        sound_off_png: speaker(path('M4 -5 l9 10 M13 -5 l-9 10', 'none', stroke(C.red1, 3))),
        world_map_button_png: round(82, 'green', at(0, -4, shape('map'), .72)),
        head_back_png: svg(92, 92, dot(46, 46, 41, 'url(#t-blue)')),
        head_ring_png: svg(92, 92, dot(46, 46, 41, 'none', line(8)) + dot(46, 46, 41, 'none', stroke('url(#goldRim)', 5))),
        level_plate_png: svg(60, 28, rect(2, 2, 56, 24, 12, 'url(#head)', stroke('#e8a632', 2.4))),
        power_plate_png: svg(200, 40, `<defs><linearGradient id='ember'><stop offset='0' stop-color='#c23327'/><stop offset='1' stop-color='#c23327' stop-opacity='0'/></linearGradient></defs>`
            + rect(6, 4, 194, 32, 16, 'url(#ember)') + at(21, 20, shape('swords'), .42)),
        mark_add_png: svg(22, 22, dot(11, 11, 9.5, 'url(#t-green)', stroke(TONE.green[2], 1.6)) + path('M11 6 V16 M6 11 H16', 'none', stroke('#ffffff', 2.8))),
        ...numbered(21, level => `wd110_${level}_png`, freeVip),
        ...numbered(4, tier => `vxbg1073_${tier}_png`, tier => svg(112, 30, rect(2, 2, 108, 26, 13, `url(#t-${TIERS[tier]})`, line(2.4)))),
    }),
    aliases: {
        sxl_18_1_png: 'speed_1_png', sxl_18_2_png: 'speed_2_png',
        vxbg1300_png: 'entry_team_png', vxbg1300_1_png: 'buff_off_png', vxbg1350_png: 'buff_on_png', vxbg1350_1_png: 'buff_off_png',
    },
    // The chest is handed over as a function, the rest as records whose keys are the names of the
    // animations. The radius given to orbit also sets the room of the frame, 12 more on each side.
    anims: () => ({
        baoxiang,
        ...animsOf({
            cw: orbit(39, '#fff0a0'), ui_txsg: orbit(42, '#ff9a7a'), zhandoujiasu: orbit(24, '#9ff0ff'), ui_dttb: orbit(58, '#b6f58a', 12),
            ui_jinbi: glint(0), ui_zuanshi: glint(.5), boss_b: flames, boss_u: embers, win_flash: burst('gold', 40), liansheng_2: won,
            ui_zdsq: marker('swords', '#ffe9a3'), xunlu: marker('boots', '#b5e4ff'), xunlu2: marker('flag', '#c8f59a'),
        }),
    }),
    animAliases: { yy1: 'cw' },
} satisfies Art;
