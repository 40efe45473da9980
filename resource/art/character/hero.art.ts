import { animsOf, fade, halo, n, out, polar, sparkle, times, type Effect } from '../effects';
import { shape } from '../icons';
import { at, C, dot, oval, path, rect, stroke, svg, TONE, word, type Tone } from '../pen';
import type { Art } from '../recipes';

const edge = (width = 3) => stroke(C.line, width);

/** A shape on a round plate with a golden rim. */
const medallion = (name: string, plate: Tone, tone?: Tone) =>
    svg(76, 76, dot(38, 38, 36, 'url(#goldRim)', edge(2.5)) + dot(38, 38, 30, `url(#t-${plate})`, stroke(TONE[plate][2], 2)) + at(38, 38, shape(name, tone), 0.68));

/** From the second stage to the tenth. */
const STAGE_TONES: Tone[] = ['green', 'jade', 'blue', 'violet', 'pink', 'orange', 'red', 'dark', 'gold'];

/** A shield with crossed swords; higher stages add feathers and a crown. */
function emblem(tone: Tone, step: number): string {
    const feathers = times(1 + Math.floor(step / 2), i => at(-20, 14, path('M0 0 Q-22 -16 -40 -6 Q-22 10 0 0Z', 'url(#gold)', edge(2)), 1, 48 - i * 20));
    return svg(128, 128, at(64, 64,
        feathers + at(0, 0, feathers, '-1 1')
        + (step >= 5 ? path('M-20 -40 L-25 -58 L-10 -50 L0 -62 L10 -50 L25 -58 L20 -40Z', 'url(#gold)', edge(2.5)) : '')
        + path('M0 -46 L36 -34 V6 Q36 36 0 52 Q-36 36 -36 6 V-34Z', 'url(#goldRim)', edge())
        + path('M0 -38 L29 -28 V5 Q29 30 0 44 Q-29 30 -29 5 V-28Z', `url(#t-${tone})`, stroke(TONE[tone][2], 2))
        + at(0, -4, shape('swords'), 0.6)
        + (step ? dot(0, 44, 15, C.night2, stroke(C.gold2, 3)) + word(String(step), 19, 0, 51, C.gold1, C.line, 2) : '')));
}

/** The night sky over hills, before which the hero stands; a narrow one shows its middle. */
export function hall(height: number, width = 660): string {
    const left = 330 - width / 2;
    const stars = times(34, i => fade(0.35 + (i % 4) * 0.15, sparkle(left + 20 + ((i * 197) % (width - 40)), 16 + ((i * 113) % (height * 0.6)), 3 + (i % 3) * 2)));
    const hills = (top: number, color: string, shift: number) =>
        path(`M-10 ${height} V${top} ${times(5, i => `L${shift + i * 150} ${top - 70 + (i % 2) * 28} L${shift + 75 + i * 150} ${top}`)} V${height}Z`, color, stroke(color, 14));
    return svg(width, height,
        `<linearGradient id='sky' x1='0' y1='0' x2='0' y2='1'><stop stop-color='${C.night1}'/><stop offset='.6' stop-color='#53409a'/><stop offset='1' stop-color='#d48aa8'/></linearGradient>`
        + `<clipPath id='c'>${rect(2, 2, width - 4, height - 4, 16, '#000')}</clipPath><g clip-path='url(#c)'><g transform='translate(${-left})'>${rect(0, 0, 660, height, 0, 'url(#sky)')}${stars}`
        + dot(330, height * 0.42, height * 0.27, C.gold1, "opacity='.16'") + dot(330, height * 0.42, height * 0.3, 'none', stroke(C.gold1, 2, 0.35))
        + hills(height * 0.74, '#4a3a86', 10) + hills(height * 0.86, '#33296a', 70) + oval(330, height, 420, height * 0.2, '#251f52')
        + `</g></g>${rect(2, 2, width - 4, height - 4, 16, 'none', stroke(C.gold2, 3))}`);
}

const stand = () => svg(280, 84, path('M14 34 V48 A126 30 0 0 0 266 48 V34Z', 'url(#goldRim)', edge()) + oval(140, 34, 126, 30, 'url(#t-dark)', edge())
    + oval(140, 34, 104, 22, 'none', stroke(C.gold1, 2.5, 0.9)) + oval(140, 34, 70, 14, 'none', `${stroke('#8fd8ff', 2, 0.8)} stroke-dasharray='8 7'`));

export const ribbon = (text: string) => svg(480, 110, path('M4 36 H70 V96 H4 L26 66Z M476 36 H410 V96 H476 L454 66Z', C.red3, edge())
    + path('M50 18 Q240 0 430 18 V84 Q240 66 50 84Z', 'url(#t-red)', edge()) + path('M58 26 Q240 8 422 26 M58 75 Q240 58 422 75', 'none', stroke(C.gold1, 2))
    + word(text, 42, 240, 58, C.gold1, '#6b1409', 6));

const badge = (name: string, tone: Tone) => svg(96, 96, at(48, 48, path('M0 -46 L40 -23 V23 L0 46 L-40 23 V-23Z', 'url(#goldRim)', edge())
    + path('M0 -38 L33 -19 V19 L0 38 L-33 19 V-19Z', `url(#t-${tone})`, stroke(TONE[tone][2], 2)) + at(0, -2, shape(name, 'gold'), 0.66)));

const tick = () => svg(36, 36, dot(18, 18, 15, 'url(#t-green)', stroke(TONE.green[2], 2.5)) + path('M10 18 L16 24 L26 12', 'none', stroke('#ffffff', 4)));

/** A flash that spreads sideways behind the number. */
const powerFlash: Effect = {
    count: 12, rate: 14, room: [250, 90, 250, 90],
    draw: t => fade(1 - t * t, at(0, 0, halo(40, TONE.orange[1], 0.9), `${n(1 + 3.4 * out(t))} 1`) + oval(0, 0, n(40 + 200 * out(t)), n(9 * (1 - t) + 1), C.gold1)
        + times(12, i => { const [x, y] = polar(i * 30 + 15, 20 + 56 * out(t)); return sparkle(x * 3, y, 11 * (1 - t) + 3, i % 2 ? C.gold1 : '#ffffff'); })),
};

const BADGES: [string, Tone][] = [['calendar', 'violet'], ['calendar', 'jade'], ['diamond', 'red'], ['medal', 'blue'], ['cup', 'orange'], ['bolt', 'dark']];

export default {
    sheet: () => ({
        ...Object.fromEntries([
            ...STAGE_TONES.map((tone, step) => [`job_stage_${step + 2}_png`, emblem(tone, step)]),
            ...BADGES.map(([name, tone], i) => [`badge_${i + 1}_png`, badge(name, tone)]),
        ]),
        hero_dress_png: medallion('armor', 'pink', 'violet'),
        hero_head_rank_png: medallion('medal', 'red', 'gold'),
        hero_spirit_png: medallion('orb', 'dark', 'blue'),
        hero_weapon_png: medallion('sword', 'blue', 'gold'),
        hero_maid_png: medallion('fan', 'jade', 'pink'),
        hero_drug_png: medallion('potion', 'orange', 'green'),
        hero_ring_png: medallion('ring', 'pink', 'red'),
        hero_stand_png: stand(),
        job_tick_png: tick(),
        job_name_png: svg(116, 28, rect(1, 1, 114, 26, 13, C.paper1, stroke(C.paperLine, 1.5))),
        job_success_png: ribbon('轉職成功'),
        job_skills_png: ribbon('新技能'),
    }),
    singles: () => ({ hero_hall_png: hall(600), job_hall_png: hall(320), job_growth_png: hall(420, 320), job_preview_png: hall(500, 420) }),
    // The last stage has the frame of the highest quality.
    aliases: { bg023_10_png: 'bg023_9_png' },
    anims: () => animsOf({ zdl: powerFlash }),
} satisfies Art;
