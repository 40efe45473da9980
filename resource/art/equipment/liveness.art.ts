import { halo, sparkle, times } from '../effects';
import { shape } from '../icons';
import { at, C, dot, oval, path, rect, stroke, svg, TONE, type Tone } from '../pen';
import type { Art } from '../recipes';
import { framed } from '../world/vistas';

const GRADES: Tone[] = ['green', 'blue', 'violet', 'orange'];
const edge = stroke(C.line, 3);

/** The three tracks, drawn around 0, 0; each grade, from 0, adds to the drawing. */
const TRACKS: ((tone: Tone, grade: number) => string)[] = [
    // A case of swords
    (tone, grade) => times(2 + grade, i => at(0, 30, at(0, -72, shape('sword', tone), 1.15, -45), 1, (i - (1 + grade) / 2) * 22))
        + path('M-42 -18 H42 L34 84 H-34Z', `url(#t-${tone})`, edge) + rect(-48, -26, 96, 18, 6, 'url(#gold)', edge) + rect(-40, 74, 80, 16, 6, 'url(#gold)', edge)
        + at(0, 32, shape('star'), .62),
    // A boat under the moon
    (tone, grade) => path('M40 -88 A34 34 0 1 0 80 -44 A28 28 0 0 1 40 -88Z', '#fff3cf') + path('M-6 40 V-84', 'none', stroke('#8a4d17', 7))
        + path('M-10 -80 Q-78 -30 -66 24 H-10Z', `url(#t-${tone})`, edge) + (grade ? path('M0 -60 Q48 -20 48 24 H0Z', TONE[tone][0], edge) : '')
        + path('M-92 22 Q0 52 92 22 Q70 80 0 80 Q-70 80 -92 22Z', 'url(#t-brown)', edge) + times(grade + 1, i => dot((i - grade / 2) * 28, 58, 7, 'url(#gold)', edge)),
    // The guild's flags
    (tone, grade) => times(grade ? 2 : 0, i => at(i ? 52 : -52, 22, shape('banner', tone), .9 + .2 * grade, i ? 16 : -16)) + at(0, 0, shape('banner', tone), 2.3),
];

export default {
    singles: () => ({
        liveness_stage_png: framed(260, 300, rect(0, 0, 260, 300, 0, 'url(#night)') + times(16, i => sparkle((i * 173) % 260, (i * 97) % 230, 2 + (i % 3) * 1.5)) + oval(130, 300, 170, 70, C.night1)),
        ...Object.fromEntries(TRACKS.flatMap((draw, track) => GRADES.map((tone, grade) => [`active_equip_${track + 1}_${grade + 1}_png`,
            svg(330, 330, at(165, 165, halo(76, TONE[tone][1], .45 + .15 * grade) + draw(tone, grade)
                + times(2 * grade, i => sparkle(88 * Math.sin(i * 2.4 + 1), 84 * Math.cos(i * 3.9), 9)), 1.5))]))),
    }),
} satisfies Art;
