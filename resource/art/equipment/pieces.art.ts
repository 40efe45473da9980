import { halo, polar, sparkle, times } from '../effects';
import { shape } from '../icons';
import { at, C, dot, path, stroke, svg, TONE, type Tone } from '../pen';
import type { Art } from '../recipes';

const JEWEL_TONES: Record<number, Tone> = { 100: 'red', 101: 'green', 102: 'blue', 103: 'violet' };
const CLASS_TONES: Record<number, Tone> = { 6: 'orange', 7: 'jade', 8: 'pink', 9: 'violet', 10: 'blue', 11: 'gold', 12: 'dark' };
const PIECES = ['sword', 'helmet', 'armor', 'shield', 'belt', 'boots', 'necklace', 'ring', 'beads', 'medal'];

const polygon = (corners: number, r: number) => `M${Array.from({ length: corners }, (_, i) => polar((i * 360) / corners, r).join(' ')).join(' L')}Z`;

/** With each level a jewel grows and gains a corner; the last two have a setting of gold. */
function jewel(tone: Tone, level: number): string {
    const corners = level + 2 + Number(level > 1), r = 25 + level * 1.4, [light] = TONE[tone];
    const facet = (i: number) => path(`M${polar((i * 360) / corners, r * .52).join(' ')} L${polar((i * 360) / corners, r).join(' ')}`, 'none', stroke('#ffffff', 1.6, .7));
    return svg(80, 80, at(40, level === 1 ? 46 : 41, (level > 3 ? path(polygon(corners, r + 5), 'url(#gold)', stroke(C.line, 2.5)) : '')
        + path(polygon(corners, r), `url(#t-${tone})`, stroke(C.line, level > 3 ? 2 : 3)) + times(corners, facet)
        + path(polygon(corners, r * .52), light, `opacity='.7' ${stroke('#ffffff', 1.6)}`)
        + times(Math.ceil(level / 2), i => sparkle(...polar(i * 130 + 40, r * .8), 8 - i))));
}

const piece = (name: string, tone: Tone) => svg(80, 80, at(40, 40, halo(20, TONE[tone][0], .8) + dot(0, 0, 33, 'none', stroke(C.gold1, 2, .7))
    + shape(name, tone) + sparkle(27, 24, 8, C.gold1) + sparkle(-28, 18, 5)));

export default {
    sheet: () => Object.fromEntries([
        ...Object.entries(JEWEL_TONES).flatMap(([kind, tone]) => [1, 2, 3, 4, 5].map(level => [`jewel_${+kind * 100 + level}_png`, jewel(tone, level)])),
        ...Object.entries(CLASS_TONES).flatMap(([star, tone]) => PIECES.map((name, i) => [`equip_${90000001 + +star * 1000 + i}_png`, piece(name, tone)])),
    ]),
} satisfies Art;
