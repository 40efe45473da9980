// The bracket of the guilds' championship.
import { caption, stamp } from '../labels';
import { at, C, dot, path, rect, stroke, svg, TONE, word, type Tone } from '../pen';
import type { Art } from '../recipes';

/** A guild's plate in the bracket, 232 by 40. */
const plate = (tone: Tone) => svg(232, 40, rect(2, 2, 228, 36, 10, `url(#t-${tone})`, stroke(TONE[tone][2], 3)) + path('M16 8 H216', 'none', stroke('#ffffff', 2, .4)));
/** Between the two guilds of a pair, 44 by 44: open, or pointing to the winner above or below. */
const open = svg(44, 44, dot(22, 22, 19, 'url(#t-dark)', stroke(C.line, 3)) + word('VS', 18, 22, 28, '#ffe9a3', C.line, 3));
/**
 * The arrow is drawn pointing up around 0, 0 and then turned about the middle of the disc, so 0
 * points at the upper guild and 180 at the lower one. Disc and size are those of the open picture,
 * so swapping one for the other shifts nothing.
 */
const won = (turn: number) => svg(44, 44, dot(22, 22, 19, 'url(#gold)', stroke(C.line, 3)) + at(22, 22, path('M0 -12 L11 6 H4 V12 H-4 V6 H-11Z', 'url(#t-red)', stroke(C.line, 2.4)), 1, turn));
/**
 * The place in this list gives the number: the first text becomes bracket_stage_1_png, the last
 * bracket_stage_4_png. The aliases count along four endings in the same order, so wld_wd39_2_png
 * is the third stage. Change both lists together.
 */
const STAGES = ['十六強對決', '八強對決', '四強對決', '冠軍決賽'];

export default {
    sheet: () => ({
        bracket_plate_png: plate('violet'), bracket_plate_lost_png: plate('white'), bracket_open_png: open, unstaked_png: stamp('未押注', 'dark'), bracket_first_png: won(0), bracket_second_png: won(180),
        ...Object.fromEntries(STAGES.map((text, i) => [`bracket_stage_${i + 1}_png`, caption(text, 44)])),
    }),
    aliases: {
        wld_bgp97_png: 'bracket_plate_png', wld_bgp97_1_png: 'bracket_plate_lost_png', wld_bgp89_1_png: 'unstaked_png',
        ...Object.fromEntries([92, 93, 94, 95].flatMap(n => [[`wld_bgp${n}_png`, 'bracket_open_png'], [`wld_bgp${n}_1_png`, 'bracket_first_png'], [`wld_bgp${n}_2_png`, 'bracket_second_png']])),
        ...Object.fromEntries(['', '_1', '_2', '_3'].map((end, i) => [`wld_wd39${end}_png`, `bracket_stage_${i + 1}_png`])),
    },
} satisfies Art;
