import { at, oval, path, stroke, svg } from '../pen';
import type { Art } from '../recipes';

/** The clearing on which stage fights take place: trodden earth in grass, which fades into the veil around it. */
function clearing(): string {
    const [x, y] = [450, 570];
    const ground = `<radialGradient id='clearing'><stop offset='0' stop-color='#b9a36c'/><stop offset='.42' stop-color='#9d9a58'/><stop offset='.62' stop-color='#5f8447'/>`
        + `<stop offset='.82' stop-color='#35593f' stop-opacity='.92'/><stop offset='1' stop-color='#1b2f38' stop-opacity='0'/></radialGradient>`;
    /** Evenly strewn over a ring, without a pattern to be seen. */
    const strewn = (count: number, from: number, to: number, draw: (i: number) => string) =>
        Array.from({ length: count }, (_, i) => {
            const r = from + (to - from) * Math.sqrt(i / count);
            return at(Math.round(x + Math.cos(i * 2.4) * r), Math.round(y + Math.sin(i * 2.4) * r), draw(i), 0.8 + (i % 4) * 0.15);
        }).join('');
    const tuft = (i: number) => path('M-7 0 L-10 -11 M-1 0 L-1 -16 M5 0 L9 -12', 'none', stroke(i % 2 ? '#86ad5c' : '#2f5a3a', 3, 0.7)),
        pebble = () => oval(0, 1, 8, 4, '#6b5a38', "opacity='.35'") + oval(0, -1, 6, 4, '#d2c294', "opacity='.7'");
    return svg(900, 1100, ground + oval(x, y, 450, 500, 'url(#clearing)') + strewn(22, 30, 240, pebble) + strewn(70, 210, 390, tuft));
}

export default { singles: () => ({ battle_mask_png: clearing() }) } satisfies Art;
