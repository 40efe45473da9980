// Badges of the first ten of a ranking: by power, by pets and by god mercenaries.
import { shape } from '../icons';
import { crown } from '../motifs';
import { plate } from '../labels';
import { at, C, path, stroke, svg, TONE, word, type Tone } from '../pen';
import type { Art } from '../recipes';

const line = (width = 3) => stroke(C.line, width);
const PLACES = Array.from({ length: 10 }, (_, i) => i + 1);
const toneOf = (place: number): Tone => (['gold', 'white', 'brown'] as const)[place - 1] ?? 'blue';
const NUMERALS = '一二三四五六七八九十';

/** 100 by 110. */
const badge = (place: number, sign: string) => {
    const tone = toneOf(place);
    return svg(100, 110, at(50, 50, path('M-26 26 L-34 56 L-18 48 L-8 58 L-2 30Z M26 26 L34 56 L18 48 L8 58 L2 30Z', 'url(#t-red)', line(2.6)) + path('M0 -46 L34 -30 L40 4 L22 34 H-22 L-40 4 L-34 -30Z', 'url(#goldRim)', line()) + path('M0 -36 L26 -24 L31 2 L17 26 H-17 L-31 2 L-26 -24Z', `url(#t-${tone})`, stroke(TONE[tone][2], 2))
        + at(0, -8, sign, .52) + word(String(place), 26, 0, 32, '#ffffff', C.line, 5)));
};
const KINDS: Record<string, string> = { power: shape('swords'), pet: shape('paw'), god: crown('gold') };

export default {
    sheet: () => Object.fromEntries(PLACES.flatMap(place => [
        ...Object.entries(KINDS).map(([kind, sign]) => [`top_${kind}_${place}_png`, badge(place, sign)]),
        [`top_place_${place}_png`, plate(`第${NUMERALS[place - 1]}名`, place < 4 ? (['orange', 'violet', 'blue'] as const)[place - 1] : 'jade')],
    ])),
    aliases: Object.fromEntries(PLACES.flatMap(place => [[`wld_wd00342_${place}_png`, `top_power_${place}_png`], [`wld_wd00343_${place}_png`, `top_pet_${place}_png`], [`wld_wd00344_${place}_png`, `top_god_${place}_png`], [`wld_wd00346_${place}_png`, `top_place_${place}_png`]])),
} satisfies Art;
