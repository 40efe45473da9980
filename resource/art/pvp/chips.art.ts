// Pieces of looks that players duel for, by kind and quality.
import { iconsOf, shape } from '../icons';
import { fragment } from '../items/things';
import { horseshoe } from '../motifs';
import type { Tone } from '../pen';
import type { Art } from '../recipes';

const FIRST = 4801;
const SIGNS = [shape('wing'), horseshoe('white'), shape('sword'), shape('orb', 'jade')];
const TONES: Tone[] = ['orange', 'red', 'violet', 'gold'];

export default {
    singles: () => iconsOf('item', Object.fromEntries(SIGNS.flatMap((sign, kind) => TONES.map((tone, i) => [FIRST + 4 * kind + i, fragment(tone, sign)])))),
} satisfies Art;
