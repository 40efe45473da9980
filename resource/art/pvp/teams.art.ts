import { C, dot, path, rect, stroke, svg } from '../pen';
import type { Art } from '../recipes';

/** A card that its player keeps hidden: a seal on night-blue lacquer. */
const hiddenCard = () =>
    svg(104, 104, rect(3, 3, 98, 98, 16, '#2c2358', stroke(C.line, 4)) + rect(10, 10, 84, 84, 11, 'none', stroke(C.gold1, 2.5, 0.8))
        + path('M52 14 L90 52 L52 90 L14 52Z', '#3d3277', stroke(C.gold1, 2, 0.5)) + dot(52, 52, 23, 'url(#gold)', stroke(C.line, 3.5))
        + path('M44 46 Q44 37 52 37 Q61 37 61 45 Q61 50 55 53 Q52 55 52 59', 'none', stroke('#6b3208', 5.5)) + dot(52, 67, 3.4, '#6b3208'));

export default {
    sheet: () => ({ card_hidden_png: hiddenCard() }),
} satisfies Art;
