// Marks of the team copies' rewards.
import { C, oval, path, rect, stroke, svg, TONE, word, type Tone } from '../pen';
import type { Art } from '../recipes';
import { framed, SEASONS, vista } from '../world/vistas';

/** 84 by 30. */
const mark = (text: string, tone: Tone) =>
    svg(
        84,
        30,
        rect(1.5, 1.5, 81, 27, 8, `url(#t-${tone})`, stroke(TONE[tone][2], 2.4)) +
            path('M8 6 H76', 'none', stroke('#ffffff', 2, 0.5)) +
            word(text, 23, 42, 23.5, '#ffffff', TONE[tone][2], 1.2),
    );

/** Where the bosses of the elite copy stand, 640 by 420; their feet at 320, 352. */
const hall = () =>
    framed(
        640,
        420,
        vista(640, 420, SEASONS.dusk, 1, 0.5) +
            oval(320, 362, 150, 36, '#3b2f7a', stroke(C.line, 3.4)) +
            oval(320, 354, 150, 36, 'url(#t-violet)', stroke(C.line, 3.4)) +
            oval(320, 354, 118, 26, 'none', stroke(C.gold2, 4)),
    );

/** Under the squares of a dice board, 608 by 628. */
const field = (season: Parameters<typeof vista>[2]) => framed(608, 628, vista(608, 628, season, 1.1, 0.45));

/**
 * Pictures are drawn only when sheet or singles is called, while the alias table is built on
 * import. Its keys are the names asked for and its values the pictures that answer: place 2 gives
 * wld_wd442_2_png with medal_2_png. Two keys share further_win_png.
 */
export default {
    // The frame stands 1.5 inside the 84 by 30 picture, so the outer half of its 2.4 stroke, 1.2,
    // is not cut off.
    sheet: () => ({ first_win_png: mark('首通', 'red'), further_win_png: mark('通關', 'blue') }),
    // Both boards come from one function and differ in nothing but the season.
    singles: () => ({ elite_hall_png: hall(), dice_field_png: field(SEASONS.spring), dice_field_night_png: field(SEASONS.night) }),
    animAliases: { touzi: 'touzi_6' },
    aliases: {
        ...Object.fromEntries([1, 2, 3].map(place => [`wld_wd442_${place}_png`, `medal_${place}_png`])),
        q8wd002_png: 'first_win_png', q8wd002_1_png: 'further_win_png', vxwd294_png: 'further_win_png' },
} satisfies Art;
