import { at, C, path, rect, stroke, svg, TONE, word, type Tone } from './pen';

/** Texts that are pictures. The letters are about 26 wide at the size of 26. */
const wide = (text: string, size: number) => Math.round([...text].reduce((sum, letter) => sum + (letter < '~' ? .68 : 1), 0) * size);

/** On a button, without its plate: golden, 46 high. */
export const caption = (text: string, size = 30, fill = 'url(#gold)', edge: string = C.line) => {
    const w = wide(text, size) + 16;
    return svg(w, size + 16, word(text, size, w / 2, size + 2, fill, edge, size / 5));
};
/** A small plate with a text, 34 high. */
export const plate = (text: string, tone: Tone) => {
    const w = wide(text, 20) + 26;
    return svg(w, 34, rect(2, 2, w - 4, 30, 10, `url(#t-${tone})`, stroke(TONE[tone][2], 2.6)) + path(`M12 7 H${w - 12}`, 'none', stroke('#ffffff', 2, .5)) + word(text, 21, w / 2, 24.4, '#ffffff', TONE[tone][2], 2));
};
/** A stamp across a picture, 140 by 90. */
export const stamp = (text: string, tone: Tone) => svg(140, 90, at(70, 45, rect(-56, -22, 112, 44, 8, '#ffffff', `fill-opacity='.82' ${stroke(TONE[tone][1], 5)}`) + rect(-49, -15, 98, 30, 4, 'none', stroke(TONE[tone][1], 1.8)) + word(text, 24, 0, 9, TONE[tone][1], '#ffffff', 2), 1, -12));
/** A flag at the upper left corner of an offer, 96 by 44, for two characters. */
export const ribbon = (text: string, tone: Tone) => svg(96, 44, path('M2 4 H94 L82 21 L94 38 H2Z', `url(#t-${tone})`, stroke(TONE[tone][2], 2.6)) + word(text, 26, 42, 30.5, '#ffffff', TONE[tone][2], 2.6));
