import { sparkle, times } from '../effects';
import { at, C, dot, oval, path, rect, stroke, svg } from '../pen';
import type { Art } from '../recipes';

const tree = (x: number, y: number, scale: number, color: string) =>
    at(x, y, rect(-7, -60, 14, 70, 4, color) + dot(0, -100, 46, color) + dot(-34, -70, 34, color) + dot(34, -72, 36, color), scale);

/** The moonlit glade behind a pet. */
const glade = () => svg(648, 400, `<clipPath id='edge'>${rect(0, 0, 648, 400, 18, '#000')}</clipPath><g clip-path='url(#edge)'>`
    + rect(0, 0, 648, 400, 0, 'url(#night)') + oval(324, 270, 230, 140, '#38b596', "opacity='.4' filter='url(#blur10)'")
    + [[150, 1.1], [500, 1.2], [240, .6], [420, .7]].map(([x, scale]) => tree(x, 320, scale, '#1f4a58')).join('')
    + tree(30, 340, 1.9, '#173848') + tree(625, 340, 2, '#173848')
    + path('M0 330 Q324 280 648 330 V400 H0Z', '#1d5a50') + path('M0 366 Q324 330 648 366 V400 H0Z', '#16443f')
    + times(26, i => sparkle((i * 137 + 40) % 648, (i * 89 + 20) % 340, 2 + i % 3, i % 2 ? '#c2f7e2' : C.gold1))
    + '</g>' + rect(1.5, 1.5, 645, 397, 17, 'none', stroke(C.gold2, 3)));

const flower = (x: number, y: number, color: string) => times(5, i => at(x, y, oval(0, -5, 3.4, 5, color), 1, i * 72)) + dot(x, y, 2.6, C.gold1);

/** A mossy tree stump. */
const pedestal = () => svg(300, 100, oval(150, 72, 144, 24, 'url(#t-green)', stroke(C.line, 3))
    + path('M44 34 L34 72 Q150 104 266 72 L256 34Z', 'url(#t-brown)', stroke(C.line, 3)) + oval(150, 34, 106, 26, 'url(#t-paper)', stroke(C.line, 3))
    + [80, 54, 28].map(r => oval(150, 34, r, r / 4.2, 'none', stroke('#a9683a', 2, .5))).join('')
    + flower(28, 70, '#ffdcea') + flower(52, 82, '#ffffff') + flower(270, 72, '#b5e4ff'));

export default { singles: () => ({ pet_glade_png: glade(), pet_pedestal_png: pedestal() }) } satisfies Art;
