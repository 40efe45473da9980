/*
 * Supplies the pictures and animations for amulets: two starry backdrops, three small pictures for
 * the sheet and four effects. The default export holds them as functions, so drawing waits until
 * one is called, and the effects go through animsOf to become frames.
 */
import { animsOf, burst, fade, halo, n, out, polar, sparkle, times, wave, type Effect } from '../effects';
import { at, C, dot, path, rect, stroke, svg, TONE, word, type Tone } from '../pen';
import type { Art } from '../recipes';

/** A night sky in a gold frame, with a circle of runes around a five-pointed star. */
function altar(w: number, h: number, r: number): string {
    // Steps of 144 degrees join each corner of a pentagon to the next but one, which makes the
    // star. Further number pairs after an M count as lines.
    const [light, main] = TONE.jade, star = `M${times(5, i => `${polar(i * 144, r * .84).join(' ')} `)}Z`;
    return svg(w, h, `<clipPath id='sky'>${rect(2, 2, w - 4, h - 4, 18, '#000')}</clipPath><g clip-path='url(#sky)'>${rect(0, 0, w, h, 0, C.night1)
        + times(40, i => fade(.3 + (i % 4) * .15, sparkle((i * 137.5) % w, (i * 83.3) % h, 2 + (i % 4), light)))
        + at(w / 2, h / 2, halo(r, TONE.violet[2], .8) + halo(r * .5, main, .5) + dot(0, 0, r, 'none', stroke(C.gold2, 3, .7)) + dot(0, 0, n(r * .84), 'none', stroke(C.gold1, 2, .5))
            + path(star, 'none', stroke(light, 2, .4)) + times(20, i => at(...polar(i * 18, r * .92), path('M0 -7 L4 0 L0 7 L-4 0Z', C.gold1, "opacity='.6'"), 1, i * 18)))
        + [0, w].map(x => at(x, h, times(4, i => dot(i * 44 - 66, (i % 2) * 16, 52, C.night3, "opacity='.7'")))).join('')}</g>`
        + rect(2, 2, w - 4, h - 4, 18, 'none', stroke(C.gold3, 4)));
}

const banner = (text: string, tone: Tone) => svg(300, 64, path('M4 8 H296 L278 32 L296 56 H4 L22 32Z', `url(#t-${tone})`, stroke(C.line, 3)) + word(text, 32, 150, 43, '#ffffff', TONE[tone][2]));

/** Grey shards that fall. */
const crumble: Effect = {
    count: 12, rate: 14, room: 130,
    // The fall is quadratic while the flight outwards slows down, so the shards first burst apart
    // and then drop.
    draw: t => fade(1.2 - t, times(10, i => { const [x, y] = polar(i * 36, 80 * out(t)); return at(x, n(y + 36 * t * t), path('M0 -10 L7 2 L-4 9Z', TONE.white[2]), 1, n(i * 50 + t * 200)); })),
};

/** A pulsing frame with an arrow, around a skill whose level has changed. */
const levelMark = (tone: Tone, turn: number): Effect => ({
    count: 8, rate: 10, room: 44,
    draw: t => rect(-28, -28, 56, 56, 10, 'none', stroke(TONE[tone][1], 4, n(.7 + .3 * wave(t))))
        + at(22, n(-20 + 3 * wave(t)), path('M0 -11 L10 2 H4 V10 H-4 V2 H-10Z', TONE[tone][1], stroke('#ffffff', 2)), 1, turn),
});

export default {
    sheet: () => ({
        amulet_recommended_png: svg(26, 26, dot(13, 13, 12, 'url(#t-red)', stroke(C.line, 2)) + word('薦', 15, 13, 18, '#ffffff', TONE.red[2], 2)),
        amulet_raised_png: banner('升星成功', 'orange'),
        amulet_failed_png: banner('升星失敗', 'dark'),
    }),
    // The second has a circle of radius 150 in a height of only 220, so the clip path in altar
    // cuts it off above and below.
    singles: () => ({ amulet_altar_png: altar(652, 400, 180), amulet_stage_png: altar(620, 220, 150) }),
    anims: () => animsOf({ ui_sxcg: burst('gold', 120), ui_sxsb: crumble, ui_hfcg: levelMark('green', 0), ui_hfsb: levelMark('red', 180) }),
} satisfies Art;
