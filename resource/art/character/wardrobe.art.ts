/*
 * Builds SVG text for the spirit, the experience ball, head ranks, wardrobe marks and decorations,
 * and hands it out under resource names. Small builders join fragments from the pen and effects
 * helpers in paint order, so what comes later in a string covers what comes before. The pictures
 * are made when `sheet`, `singles` or `anims` is called, while `grids` is worked out on load. The
 * decorations table decides both which builder draws an item and which items get a grid, so the
 * two places must agree on `type`.
 */
import { decorations } from '../../tables/character/decorations';
import { HEAD_RANKS } from '../../tables/character/headRanks';
import { animsOf, burst, halo, n, polar, sparkle, times, wave, type Effect } from '../effects';
import { shape } from '../icons';
import { at, C, dot, oval, path, rect, stroke, svg, TONE, word, type Tone } from '../pen';
import type { Art } from '../recipes';
import { hall, ribbon } from './hero.art';

/**
 * A stroke lies half on each side of its path, so a wide edge under a narrower colour becomes an
 * outline: in `frame`, 10 under 7 leaves 1.5 dark on either side. It has to be painted first.
 */
const edge = (width = 3) => stroke(C.line, width);

/** Deep night with rings of light, behind what floats. */
const sky = (w: number, h: number, x = w / 2, more = '') => svg(w, h,
    `<radialGradient id='sky' cx='${x / w}' r='.75'><stop stop-color='#4f5fc0'/><stop offset='.55' stop-color='#2f2a6c'/><stop offset='1' stop-color='${C.night1}'/></radialGradient>`
    + `<clipPath id='c'>${rect(2, 2, w - 4, h - 4, 16, '#000')}</clipPath><g clip-path='url(#c)'>${rect(0, 0, w, h, 0, 'url(#sky)')}`
    + times(46, i => sparkle(16 + ((i * 197) % (w - 32)), 16 + ((i * 113) % (h - 32)), 3 + (i % 3) * 2, i % 3 ? '#8d93d8' : '#e4e6ff'))
    + times(3, i => dot(x, h / 2, 165 + 60 * i, 'none', `${stroke('#9fd2ff', 1.5, 0.35 - 0.09 * i)} stroke-dasharray='${4 + 10 * i} 9'`))
    + `</g>${more}${rect(2, 2, w - 4, h - 4, 16, 'none', stroke(C.gold2, 3))}`);

// The spirit

const SLOTS: [shape: string, tone: Tone][] = [['sword', 'red'], ['shield', 'blue'], ['heart', 'green'], ['bolt', 'orange']];

/**
 * Drawn around 0, 0 and then enlarged by 1.5. The rim of 47 and half its edge reach 48.5 * 1.5 =
 * 72.75 of the 75 available, so a larger rim would be cut by the canvas.
 */
const slot = (name: string, tone: Tone) => svg(150, 150, at(75, 75, dot(0, 0, 47, 'url(#goldRim)', edge()) + dot(0, 0, 39, `url(#t-${tone})`, stroke(TONE[tone][2], 2))
    + at(0, 0, shape(name, 'white'), 0.74) + path('M-28 -16 A32 32 0 0 1 -6 -32', 'none', stroke('#ffffff', 4, 0.6)), 1.5));

/**
 * `flip` is 1 or -1 and scales only x, after the move to the middle. The line from 9, 9 to 141, 81
 * thus becomes one from 141, 9 to 9, 81 without leaving the canvas.
 */
const ray = (flip: number) => svg(150, 90, at(75, 45, path('M-66 -36 L66 36', 'none', stroke('#8fd8ff', 14, 0.3)) + path('M-66 -36 L66 36', 'none', stroke('#eafaff', 4)) + sparkle(0, 0, 10), `${flip} 1`));

/** A figure of light that sits cross-legged over a lotus. */
const spirit: Effect = {
    count: 12, rate: 8, room: [130, 160, 130, 140],
    // Petals go from the outermost pair inward, so the upright one lies in front. Only the figure
    // shares the floating group; the lotus and halo stay put. The six sparkles are 60 degrees
    // apart and move 60 degrees as t goes from 0 to 1, so each ends where the next began and the
    // loop closes.
    draw: t => {
        const skin = stroke('#eafaff', 3), fill = 'url(#t-blue)';
        return halo(92, '#8fd8ff', 0.35 + 0.1 * wave(t))
            + [-72, 72, -48, 48, -24, 24, 0].map(turn => at(turn * 0.35, 118, path('M0 0 Q-26 -28 0 -62 Q26 -28 0 0Z', 'url(#t-pink)', stroke(TONE.pink[2], 2)), 1, turn)).join('')
            + at(0, n(4 * wave(t) - 8), dot(0, -78, 48, 'none', stroke(C.gold1, 3, 0.8))
                + path('M-78 62 Q-84 34 -40 34 H40 Q84 34 78 62 Q50 82 0 74 Q-50 82 -78 62Z', fill, skin)
                + path('M-18 -46 Q-44 -42 -50 -14 L-62 30 Q-40 54 0 50 Q40 54 62 30 L50 -14 Q44 -42 18 -46Z', fill, skin)
                + path('M-16 -44 L0 -16 L16 -44 M-36 -6 L-38 20 L-14 30 M36 -6 L38 20 L14 30', 'none', stroke('#eafaff', 2.5, 0.8))
                + dot(0, -112, 12, fill, skin) + dot(0, -76, 31, '#d9f2ff', skin) + path('M-30 -80 Q-26 -110 0 -108 Q26 -110 30 -80 Q10 -86 0 -98 Q-10 -86 -30 -80Z', fill)
                + path('M-19 -72 Q-12 -66 -6 -72 M19 -72 Q12 -66 6 -72 M-4 -58 Q0 -55 4 -58', 'none', stroke(TONE.blue[2], 2.4))
                + at(0, 16, halo(18, C.gold1, 0.9) + dot(0, 0, n(11 + wave(t)), 'url(#gold)')))
            + times(6, i => { const [x, y] = polar(60 * (i + t), 112); return sparkle(x, y, 7); });
    },
};

/**
 * `strength` sets both the light's opacity and the size of the sparkles: at 0.6 they measure 4.8
 * instead of 8.
 */
const glow = (color: string, strength: number): Effect => ({
    count: 8, rate: 8, room: [84, 84, 84, 84],
    // Four sparkles need only a quarter turn per loop, since each then stands in its neighbour's
    // first place. Another number of them needs another angle than 90.
    draw: t => halo(54, color, strength * (0.75 + 0.25 * wave(t))) + times(4, i => { const [x, y] = polar(90 * (i + t), 58); return sparkle(x, y, 8 * strength); }),
});

// The experience ball

const ball = (t: number) => halo(142, '#a6ec8e', 0.4) + path('M-84 150 L-54 104 H54 L84 150Z', 'url(#goldRim)', edge())
    + `<clipPath id='b'>${dot(0, 0, 124, '#000')}</clipPath>` + dot(0, 0, 126, '#17594e')
    + `<g clip-path='url(#b)'>${[['#2b8f79', -1], ['url(#t-green)', 1]].map(([fill, side]) => path(`M-130 -56 Q-65 ${n(-56 + 26 * +side * wave(t))} 0 -56 T130 -56 V130 H-130Z`, `${fill}`)).join('')}`
    + times(8, i => dot(-90 + 26 * i, n(110 - 160 * ((t + i * 0.37) % 1)), 4 + (i % 3) * 2, '#ffffff', "fill-opacity='.45'")) + '</g>'
    + dot(0, 0, 126, 'none', stroke(C.gold1, 6)) + path('M-92 -48 A104 104 0 0 1 -30 -100', 'none', stroke('#ffffff', 10, 0.6));

/**
 * The sparkles run from -108 to 108 degrees in steps of 36, leaving a gap of 144. Stretching x by
 * 1.3 turns their circle into an oval that suits the wide canvas.
 */
const hoard = () => svg(420, 300, at(210, 150, halo(110, C.gold1, 0.45) + at(0, -10, shape('chest', 'gold'), 3) + at(-140, 70, shape('book', 'green'), 1.5, -12) + at(140, 72, shape('coins'), 1.6)
    + times(7, i => { const [x, y] = polar(i * 36 - 108, 130); return sparkle(x * 1.3, y, 10, C.gold1); })));

// Head ranks and rings

const RANK_TONES: Tone[] = ['green', 'jade', 'blue', 'violet', 'orange', 'red', 'dark'];

/** Every three ranks have a colour and a pair of feathers more. */
function crest(index: number): string {
    // Seven tones serve indexes 0 to 20; a further rank needs another tone, or the lookup in
    // `TONE` throws. Tiers 0 to 6 get 1, 2, 3, 3, 4, 5 and 5 pairs of feathers, drawn on the left
    // and mirrored. Index 10 is tier 3: violet, three pairs, the first tier with a crown, and 1 +
    // 10 % 3 = 2 stars at -13 and 13, centred by the shift of 13 per extra star.
    const tier = Math.floor(index / 3), tone = RANK_TONES[tier];
    const feathers = times(1 + Math.ceil(tier / 1.5), i => at(-44, 22, path('M0 0 Q-34 -24 -62 -8 Q-34 14 0 0Z', 'url(#gold)', edge(2.5)), 1, 52 - i * 20));
    return svg(220, 220, at(110, 108, path('M-40 40 L-50 102 L-26 88 L-10 106 L0 50 L10 106 L26 88 L50 102 L40 40Z', `url(#t-${tone})`, edge()) + feathers + at(0, 0, feathers, '-1 1')
        + (tier >= 3 ? path('M-32 -56 L-40 -94 L-16 -78 L0 -102 L16 -78 L40 -94 L32 -56Z', 'url(#gold)', edge()) : '')
        + dot(0, 0, 66, 'url(#goldRim)', edge()) + dot(0, 0, 54, `url(#t-${tone})`, stroke(TONE[tone][2], 2.5)) + word(HEAD_RANKS[index].at(-1)!, 58, 0, 14, C.gold1, TONE[tone][2], 6)
        + times(1 + (index % 3), i => at(26 * i - 13 * (index % 3), 48, shape('star', 'gold'), 0.38))));
}

/**
 * The charms follow the ring because y is squashed by 0.44, close to its 20 / 46, and their centre
 * lies 8 higher so that they sit on its upper edge.
 */
const ringIcon = (tone: Tone, charm: string) => svg(120, 120, oval(60, 64, 46, 20, 'none', stroke(TONE[tone][2], 11)) + oval(60, 64, 46, 20, 'none', stroke(TONE[tone][0], 6))
    + times(5, i => { const [x, y] = polar(72 * i + 180, 46); return at(60 + x, 56 + y * 0.44, shape(charm, tone), 0.4); }));

// Wardrobes

const BADGES: [string, Tone][] = [['已解鎖', 'jade'], ['使用中', 'orange'], ['新品', 'pink'], ['未解鎖', 'dark'], ['可解鎖', 'red']];
/**
 * The right side slants from 71 to 66, which is why the word is centred on 34 and not 36. Three
 * full-width signs of size 20 take about 60 of the 72; a fourth would not fit.
 */
const badge = (text: string, tone: Tone) => svg(72, 26, path('M1 1 H71 L66 25 H1Z', TONE[tone][2], stroke(TONE[tone][1], 2)) + word(text, 20, 34, 20.5, '#ffffff', TONE[tone][2], 1));
/**
 * Nothing is filled, so whatever lies under the stamp shows through. The canvas is larger than the
 * 160 by 72 box to hold its corners once it is tilted by 10 degrees.
 */
const wornStamp = () => svg(190, 130, at(95, 65, rect(-80, -36, 160, 72, 12, 'none', stroke('#12922a', 6)) + rect(-72, -28, 144, 56, 7, 'none', stroke('#12922a', 2)) + word('使用中', 38, 0, 14, '#12922a', 'none', 0), 1, -10));

// Decorations

const frame = (tone: Tone, name?: string) => svg(184, 184, at(92, 92, rect(-39, -39, 78, 78, 12, 'none', edge(10)) + rect(-39, -39, 78, 78, 12, 'none', stroke(TONE[tone][1], 7))
    + rect(-39, -39, 78, 78, 12, 'none', stroke(C.gold1, 1.5)) + (name ? times(4, i => at(0, 0, at(-34, -34, shape(name, tone), 0.3), 1, 90 * i)) : ''), 2));
/**
 * Takes its tone first, like `frame`, but its shape is required, as the disc has no plain form.
 */
const pin = (tone: Tone, name: string) => svg(80, 80, dot(40, 40, 36, 'url(#goldRim)', edge()) + dot(40, 40, 28, TONE[tone][2]) + at(40, 40, shape(name, tone), 0.62));
/**
 * Gives a bare fragment, not a whole picture, so that it can fill its own 72 by 30 canvas and also
 * be moved by 4, 25 into the middle of the 80 by 80 icon.
 */
const plate = (tone: Tone) => path('M13 2 H59 L70 15 L59 28 H13 L2 15Z', `url(#t-${tone})`, stroke(C.gold1, 2)) + sparkle(9, 15, 5, C.gold1) + sparkle(63, 15, 5, C.gold1);

/**
 * Returns a list of name and picture pairs, since type 3 needs two: the plain plate and an icon
 * that adds the shape. Type 1 becomes a frame and whatever is left a pin. `flatMap` removes just
 * the outer list, which leaves the pairs `Object.fromEntries` expects.
 */
const decorationPictures = ({ item, type, tone, shape: name }: (typeof decorations)[number]) => type === 3
    ? [[`decoration_${item}_png`, svg(72, 30, plate(tone))], [`decoration_${item}_icon_png`, svg(80, 80, at(4, 25, plate(tone)) + at(40, 40, shape(name, 'white'), 0.3))]]
    : [[`decoration_${item}_png`, type === 1 ? frame(tone, name) : pin(tone, name)]];

/**
 * Numbered names count from 1 while the arrays count from 0, so reordering an array changes which
 * picture a name stands for.
 */
export default {
    // `SLOTS` also colours `ui_shihai1` to `ui_shihai4` below, so a slot and its glow keep the
    // same tone and number.
    sheet: () => ({
        ...Object.fromEntries([
            ...SLOTS.map(([name, tone], i) => [`vxbg036_${i + 1}_png`, slot(name, tone)]),
            ...BADGES.map(([text, tone], i) => [`vxwd329_${i + 1}_png`, badge(text, tone)]),
        ]),
        spirit_cover_png: svg(100, 100, dot(50, 50, 47, C.night1, "opacity='.72'") + at(50, 50, shape('lock'), 0.56)),
        spirit_chosen_png: svg(110, 110, dot(55, 55, 52, 'none', stroke('#ffffff', 5))),
        spirit_ray_1_png: ray(1),
        spirit_ray_2_png: ray(-1),
        spirit_halo_png: svg(320, 320, at(160, 160, halo(126, C.gold1, 0.35) + dot(0, 0, 140, 'none', stroke(C.gold1, 4)))),
        head_socket_png: svg(52, 52, dot(26, 26, 24, 'url(#goldRim)', edge(2)) + dot(26, 26, 18, C.night2)),
        look_22000001_png: ringIcon('green', 'feather'),
        look_22000002_png: ringIcon('gold', 'star'),
        wardrobe_worn_png: wornStamp(),
        // What shows while no decoration is worn.
        item_2006099_png: frame('gold'),
        item_2007099_png: pin('blue', 'shield'),
    }),
    // The banner moves the sky's centre to 520, where the ball sits, and shows the animation's own
    // drawing stopped at t = 0.2. At scale 0.46 its foot ends at 80 + 150 * 0.46 = 149 of 170.
    singles: () => ({
        ...Object.fromEntries([...HEAD_RANKS.map((_, i) => [`head_rank_${i + 1}_png`, crest(i)]), ...decorations.flatMap(decorationPictures)]),
        spirit_sky_png: sky(636, 480),
        wardrobe_hall_png: hall(480),
        experience_banner_png: sky(636, 170, 520, at(520, 80, ball(0.2), 0.46)),
        experience_hoard_png: hoard(),
        face_gained_png: ribbon('新頭像'),
    }),
    grids: Object.fromEntries(decorations.filter(it => it.type === 3).map(it => [`decoration_${it.item}_png`, '16,14,40,2'])),
    // The ball's bubbles rise from 110 to -50 and start again at the bottom; the remainder by 1
    // keeps their staggered phases in range, and the clip hides what leaves the glass.
    anims: () => animsOf({
        spirit_body: spirit,
        experience_ball: { count: 12, rate: 8, room: [175, 175, 175, 175], draw: ball },
        ...Object.fromEntries(SLOTS.map(([, tone], i) => [`ui_shihai${i + 1}`, glow(TONE[tone][0], 1)])),
        ui_shihai5: burst('gold', 170),
        ui_shihai6: glow('#ffffff', 0.6),
    }),
} satisfies Art;
