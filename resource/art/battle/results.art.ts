/*
 * Composes the still pictures of a fight's outcome and its signs out of SVG strings: win, defeat,
 * level up, bands, banners, element rims and a boss's cave. Small builders return markup drawn
 * around 0, 0, and the larger pictures place, scale and turn them with `at`; what is joined later
 * lies in front. Symmetrical things are drawn as a right or left half and doubled by `mirrored`.
 * Nothing is drawn until `sheet`, `singles` or `anims` of the export is called.
 */
import { animsOf, sparkle, times, wave, type Effect } from '../effects';
import { at, C, dot, oval, path, rect, stroke, svg, TONE, word, type Tone } from '../pen';
import type { Art } from '../recipes';

/**
 * The copy is flipped across x = 0, so a body has to be placed relative to the middle of the
 * picture before it comes here. The copy lies over the first where both meet.
 */
const mirrored = (body: string) => body + at(0, 0, body, '-1 1');
const LINE = stroke(C.line, 3.5);

/** Points up from its guard. */
const sword = (hilt: string, blade = 'M-11 0 V-128 L0 -152 L11 -128 V0Z') => path(blade, 'url(#steel)', LINE) + path('M0 -4 V-64', 'none', stroke('#8595b5', 2))
    + rect(-7, 6, 14, 34, 4, 'url(#t-brown)', LINE) + rect(-28, -4, 56, 13, 6, hilt, LINE) + dot(0, 44, 9, hilt, LINE);
/**
 * The face is the rim's outline at .8, so both paths must change together or the rim becomes
 * uneven.
 */
const shield = (rim: string, face: string) => path('M0 -72 Q34 -52 62 -56 Q68 34 0 74 Q-68 34 -62 -56 Q-34 -52 0 -72Z', rim, LINE)
    + at(0, 0, path('M0 -72 Q34 -52 62 -56 Q68 34 0 74 Q-68 34 -62 -56 Q-34 -52 0 -72Z', face, stroke(C.line, 2.5)), .8);
/**
 * Five feathers from one root, 44 to the right of the middle. They grow from .56 to 1 while their
 * turn goes from 16 to -28 degrees, so the longest stands highest and in front.
 */
const wing = (fill: string, line: string) => times(5, i => at(44, 20, path('M0 0 Q70 -52 196 -26 Q124 26 0 0Z', fill, stroke(line, 3)), .56 + i * .11, 16 - i * 11));
/**
 * The tails start at 170 and the band reaches 214, so their inner 44 units are hidden behind it.
 * That overlap, with the dark fold under it, makes the ribbon look bent backwards.
 */
const ribbon = (tone: Tone, edge: string) => mirrored(path('M170 -14 H288 L262 22 L288 58 H170Z', `url(#t-${tone})`, stroke(TONE[tone][2], 3)) + path('M170 58 L214 36 H170Z', TONE[tone][2]))
    + path('M-214 -36 Q0 -60 214 -36 V42 Q0 20 -214 42Z', TONE[tone][1], `${stroke(TONE[tone][2], 3)} filter='url(#low)'`)
    + path('M-212 -27 Q0 -51 212 -27 M-212 33 Q0 11 212 33', 'none', stroke(edge, 2.5));
const star = path('M0 -34 L10 -11 L35 -9 L16 8 L22 32 L0 19 L-22 32 L-16 8 L-35 -9 L-10 -11Z', 'url(#gold)', stroke(C.gold3, 2.5));

/**
 * Wings and crossed swords come first, then the shield over their crossing, the star on it, and
 * the ribbon last across the foot.
 */
const victory = () => svg(600, 320, at(300, 150, mirrored(wing('url(#gold)', C.gold3) + at(-46, 44, sword('url(#gold)'), 1.4, 42)) + shield('url(#gold)', 'url(#t-red)') + at(0, -4, star))
    + at(300, 252, ribbon('red', C.gold1)));

/**
 * The swords are placed one by one, not mirrored, because the right one gets a blade that ends
 * jagged at about 104 to 112 instead of a point at 152. Wings turned down by 14 and a shield
 * tilted by -8 make the same parts look beaten.
 */
const defeat = () => svg(600, 320, at(300, 150, mirrored(at(0, 6, wing('url(#t-dark)', C.line), .86, 14)) + at(-46, 44, sword('url(#btnOff)'), 1.4, 42)
    + at(46, 44, sword('url(#btnOff)', 'M-11 0 V-104 L-3 -94 L3 -112 L11 -98 V0Z'), 1.4, -42)
    + at(0, 0, shield('url(#btnOff)', 'url(#t-dark)') + path('M8 -66 L-10 -28 L12 -8 L-8 20 L4 44 M12 -8 L34 -14', 'none', stroke(C.line, 5)), 1, -8))
    + at(300, 252, ribbon('dark', C.slate1)));

/**
 * At .62 the ribbon reaches 288 × .62 = 179 to either side of 210, which keeps its tails inside
 * the width of 420.
 */
const levelUp = () => svg(420, 260, dot(210, 110, 84, C.gold1, "opacity='.7' filter='url(#blur10)'")
    + at(210, 108, mirrored(at(10, 0, wing('url(#gold)', C.gold3), .8)) + dot(0, 0, 70, 'url(#gold)', LINE) + dot(0, 0, 57, 'url(#t-jade)', stroke(C.jade3, 3))
        + at(0, -76, star, .7) + sparkle(-120, -76, 13) + sparkle(132, -66, 16) + sparkle(84, -92, 8)) + at(210, 202, ribbon('red', C.gold1), .62));

/** A band that fades towards both ends. */
function band(tone: Tone): string {
    // `i % 3` is 0 for the first and the last stop, so these are clear and the two between carry
    // the opacity.
    const fading = (id: string, color: string, opacity: number) => `<linearGradient id='${id}'>${[0, .16, .84, 1].map((offset, i) =>
        `<stop offset='${offset}' stop-color='${color}' stop-opacity='${i % 3 ? opacity : 0}'/>`).join('')}</linearGradient>`;
    // The remainders scatter the streaks but give the same picture on each run: streak 1 goes from
    // 233 to 514, streak 2 starts back at 76.
    return svg(720, 120, fading('deep', TONE[tone][2], .92) + fading('main', TONE[tone][1], .4) + fading('edge', C.gold1, 1) + rect(0, 4, 720, 112, 0, 'url(#deep)')
        + times(7, i => rect(60 + (i * 173) % 330, 16 + i * 13, 220 + (i * 61) % 120, 4, 2, 'url(#main)')) + rect(0, 2, 720, 4, 0, 'url(#edge)') + rect(0, 114, 720, 4, 0, 'url(#edge)'));
}

/**
 * Horns and ears lie behind the face, eyes, brows and teeth in front of it. Only the gem and the
 * mouth sit on the middle line, so they are drawn once.
 */
const demon = () => svg(200, 190, at(100, 104, mirrored(path('M30 -50 Q70 -52 72 -98 Q104 -50 58 -14Z', 'url(#t-paper)', LINE) + path('M54 -10 L88 -18 L60 24Z', 'url(#t-red)', LINE))
    + path('M0 -64 Q62 -62 62 0 Q62 56 0 78 Q-62 56 -62 0 Q-62 -62 0 -64Z', 'url(#t-red)', LINE) + path('M-36 28 Q0 42 36 28 Q28 62 0 62 Q-28 62 -36 28Z', C.line)
    + mirrored(path('M10 2 L48 -18 Q46 10 22 10Z', C.gold1, stroke(C.line, 3)) + path('M6 -6 L54 -30', 'none', stroke(C.line, 8)) + path('M14 35 L22 54 L30 30Z', '#ffffff') + dot(30, 0, 4, C.line))
    + path('M0 -50 L9 -35 L0 -20 L-9 -35Z', 'url(#gold)', stroke(C.line, 2))));

/**
 * Only the outline, so that each use picks its own fill; the foot is at 62, not at 0.
 */
const flame = 'M0 -70 Q14 -36 34 -26 Q34 -40 42 -48 Q66 -8 54 28 Q40 62 0 62 Q-40 62 -54 28 Q-62 -4 -40 -34 Q-36 -18 -26 -14 Q-24 -46 0 -70Z';
/**
 * The inner flame is lowered by 24 so that the feet nearly meet: 24 + 62 × .56 = 59 against 62.
 */
const rage = () => svg(140, 150, at(70, 78, path(flame, 'url(#t-orange)', LINE) + at(0, 24, path(flame, C.gold1), .56) + mirrored(path('M7 26 L32 10 Q30 32 14 32Z', C.red3))));

/** The rim of an element's sign, with one gem for each card. */
const elementRim = (cards: number) => svg(110, 110, dot(55, 53, 47, 'url(#gold)', LINE) + dot(55, 53, 39, C.night1)
    + times(cards, i => at(55 + (i - (cards - 1) / 2) * 19, 98, path('M0 -10 L9 0 L0 10 L-9 0Z', 'url(#t-jade)', stroke(C.line, 2.5)))));

/**
 * The torn plate has a fixed size and does not grow with its text.
 */
const restraint = (text: string, tone: Tone) => svg(360, 110, path('M6 62 L60 40 L40 16 L130 26 L180 4 L226 26 L322 14 L300 42 L354 58 L298 74 L316 98 L222 88 L176 106 L132 88 L44 98 L62 76Z', `url(#t-${tone})`, LINE)
    + word(text, 48, 180, 74, '#ffffff', TONE[tone][2], 8));

/** A cave with two fires, in which a boss stands. */
function lair(): string {
    // The bowl comes after the flame to hide its foot, which ends at -84 + 62 × .42 = -58, just
    // below the brim at -62.
    const brazier = at(206, 0, dot(0, -76, 54, '#ff9a3c', "opacity='.45' filter='url(#blur10)'") + rect(-11, -50, 22, 66, 3, 'url(#t-dark)', LINE)
        + at(0, -84, path(flame, 'url(#t-orange)') + at(0, 24, path(flame, C.gold1), .56), .42) + path('M-28 -62 H28 L16 -42 H-16Z', 'url(#goldDeep)', LINE));
    // The clip rounds the corners of all that lies in the cave. The golden rim follows after the
    // group is closed, else the clip would cut away the outer half of its line.
    return svg(580, 350, `<clipPath id='room'>${rect(2, 2, 576, 346, 18, '#000')}</clipPath><g clip-path='url(#room)'>` + rect(0, 0, 580, 350, 0, 'url(#night)')
        + oval(290, 180, 170, 130, C.red2, "opacity='.5' filter='url(#blur10)'") + dot(290, 160, 112, 'none', stroke(C.red1, 3, .4)) + dot(290, 160, 128, 'none', `${stroke(C.red1, 6, .25)} stroke-dasharray='4 18'`)
        + at(290, 0, mirrored(path('M290 0 H90 L120 44 L140 16 L172 84 L196 36 L226 120 L246 96 L236 250 H290Z', '#1b1636'))) + path('M0 250 Q290 214 580 250 V350 H0Z', '#2a2148')
        + oval(290, 288, 156, 38, '#191331') + oval(290, 280, 150, 34, '#54487e', stroke('#7a6cab', 3)) + at(290, 266, mirrored(brazier)) + '</g>' + rect(2, 2, 576, 346, 18, 'none', stroke(C.gold3, 4)));
}

const title = (text: string) => svg(380, 100, word(text, 66, 190, 74, C.gold1, C.line, 8));

/** Glints along the edge of a button. */
const glints: Effect = {
    count: 12, rate: 10, room: [150, 52, 150, 52],
    // The lower half of each wave is held at 0, so a glint rests at size 1 before it flares again.
    // The shift of .37 keeps neighbours from flaring together.
    draw: t => times(6, i => sparkle(-118 + i * 47, i % 2 ? 30 : -30, 1 + 13 * Math.max(0, wave(t + i * .37)), '#fffbe0')),
};

export default {
    sheet: () => ({
        band_blue_png: band('blue'), band_red_png: band('red'), banner_boss_png: demon(), banner_rage_png: rage(), level_up_png: levelUp(),
        banner_swords_png: svg(150, 140, at(75, 70, mirrored(at(-30, 30, sword('url(#gold)'), .8, 45)))),
        round_plate_png: svg(124, 116, dot(62, 56, 52, 'url(#gold)', LINE) + dot(62, 56, 44, 'url(#head)', stroke(C.gold3, 2)) + rect(26, 80, 72, 28, 12, 'url(#t-red)', stroke(C.line, 3))),
        cooldown_veil_png: svg(44, 44, dot(22, 22, 22, C.night1, "opacity='.5'")),
        wdw_34_png: restraint('元素克制', 'blue'), wdw_34_1_png: restraint('強力克制', 'orange'), wdw_45_png: title('第一首領'), wdw_45_1_png: title('第二首領'),
        ...Object.fromEntries([1, 2, 3, 4].map(cards => [`vxbg1862_${cards}_png`, elementRim(cards)])),
    }),
    singles: () => ({ result_win_png: victory(), result_lose_png: defeat(), boss_lair_png: lair() }),
    aliases: {
        wd018_25_png: 'entry_daily_png', wd018_29_png: 'entry_event_png', vxwd388_png: 'entry_first_png', wld_wd00427_png: 'entry_first_png',
        wld_wd00471_png: 'entry_gift_png', wld_wd00475_png: 'entry_vip_png', wd_maincity_41_png: 'entry_level_fund_png',
    },
    anims: () => animsOf({ tiaozhan: glints }),
    animAliases: { ui_swhh: 'cw' },
} satisfies Art;
