// Marks of the team copies' rewards.
import { path, rect, stroke, svg, TONE, word, type Tone } from '../pen';
import type { Art } from '../recipes';

/** 84 by 30. */
const mark = (text: string, tone: Tone) =>
    svg(
        84,
        30,
        rect(1.5, 1.5, 81, 27, 8, `url(#t-${tone})`, stroke(TONE[tone][2], 2.4)) +
            path('M8 6 H76', 'none', stroke('#ffffff', 2, 0.5)) +
            word(text, 19, 42, 22, '#ffffff', TONE[tone][2], 2.4),
    );

export default {
    sheet: () => ({ first_win_png: mark('首通', 'red'), further_win_png: mark('通關', 'blue') }),
    aliases: { q8wd002_png: 'first_win_png', q8wd002_1_png: 'further_win_png', vxwd294_png: 'further_win_png' },
} satisfies Art;
