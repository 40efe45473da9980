import { sparkle, times } from '../effects';
import { C, oval, rect, stroke, svg } from '../pen';
import type { Art } from '../recipes';

/** The night behind a card in a pop-up. */
const stage = () => svg(600, 300, `<clipPath id='edge'>${rect(0, 0, 600, 300, 18, '#000')}</clipPath><g clip-path='url(#edge)'>`
    + rect(0, 0, 600, 300, 0, 'url(#night)') + oval(300, 190, 190, 110, '#b48cf0', "opacity='.35' filter='url(#blur10)'")
    + times(40, i => sparkle((i * 137 + 40) % 600, (i * 89 + 20) % 300, 2 + i % 3, i % 3 ? '#8f84d0' : C.gold1))
    + '</g>' + rect(1.5, 1.5, 597, 297, 17, 'none', stroke(C.gold2, 3)));

export default {
    singles: () => ({ card_stage_png: stage() }),
    grids: { card_stage_png: '20,20,560,260' },
} satisfies Art;
