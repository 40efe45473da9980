import { path, rect, stroke, svg } from '../pen';
import type { Art } from '../recipes';

/** The plate behind a card's place in a rank list of scores; the best places have wings. */
function plate(fill: string, rim: string, hasWings = false): string {
    const wings = path('M24 14 2 8l8 16-8 16 22-6zM96 14l22-6-8 16 8 16-22-6z', 'url(#gold)', stroke('#6b3208', 2));
    return svg(120, 48, (hasWings ? wings : '') + rect(16, 5, 88, 38, 19, `url(#${fill})`, stroke(rim, 3)) + rect(26, 10, 68, 10, 5, '#ffffff', "opacity='.25'"));
}

export default {
    sheet: () => ({
        vxbg007_png: plate('btnOff', '#4a4e6a'),
        vxbg007_00_png: plate('jade', '#1c5f52'),
        vxbg007_01_png: plate('blue', '#1c4a8a'),
        vxbg007_02_png: plate('violet', '#4f1f7a', true),
        vxbg007_03_png: plate('goldDeep', '#6b3208', true),
        vxbg007_04_png: plate('red', '#ffe9a3', true),
    }),
} satisfies Art;
