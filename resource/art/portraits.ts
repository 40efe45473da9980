import { BEASTS } from './anims';
import { beastMoves, slime } from './beasts';
import { figure, tint, type Pose } from './figures';
import { moves } from './moves';
import { at, path, rect, stroke, svg } from './pen';
import { PEOPLE } from './people';

/** Shifts ids of one drawing's gradients apart when several figures share a picture. */
export const apart = (body: string, mark: string): string => body.replace(/(id='|url\(#)(hair|robe|cape)\b/g, `$1$2${mark}`);

const posing = (name: string): Pose => moves(PEOPLE[name].weapon).show.poses[0];

/** A person or beast, placed so that the face fills the square from 0, 0 to 80, 80. */
export function face(look: string): string {
    if (look in PEOPLE) return at(43, 132, figure({ ...PEOPLE[look], build: undefined }, { ...posing(look), weapon: 0, arm: [0, 0] }), 1.06);
    const { draw, hops, head: [x, y, scale] = hops ? [41, 74, .95] : [57, 98, 1.12] } = BEASTS[look];
    return at(x, y, draw(beastMoves(hops).show.poses[0], false), scale);
}

/** Heads for item cells, 80 by 80: `head_` and the look. */
export function heads(): Record<string, string> {
    const clip = (body: string) => svg(80, 80, `<defs><clipPath id='c'>${rect(1, 1, 78, 78, 8, '#000')}</clipPath></defs><g clip-path='url(#c)'>${body}</g>`);
    return Object.fromEntries(Object.keys({ ...PEOPLE, ...BEASTS }).map(look => [`head_${look}_png`, clip(face(look))]));
}

/** Hero cards, 240 by 320: `card_` and the look. The lower fifth stays quiet for a name. */
export function cards(): Record<string, string> {
    return Object.fromEntries(Object.keys(PEOPLE).map(name => {
        const o = PEOPLE[name], base = o.cape ?? o.robe, size = 1.9;
        const rays = Array.from({ length: 14 }, (_, i) => { const a = i * Math.PI / 7, b = a
            + .16; return `M120 150 L${Math.round(120 + Math.sin(a) * 260)} ${Math.round(150 - Math.cos(a) * 260)} L${Math.round(120 + Math.sin(b) * 260)} ${Math.round(150 - Math.cos(b) * 260)}Z`; }).join(' ');
        const cloud = (x: number, y: number, s: number) => at(x, y,
            path('M-60 20 Q-66 -2 -42 -4 Q-36 -26 -10 -20 Q6 -38 26 -20 Q52 -22 50 2 Q70 4 62 20Z', '#ffffff', "opacity='.28'"), s);
        return [`card_${name}_png`, svg(240, 320,
            `<defs><clipPath id='c'>${rect(8, 8, 224, 304, 12, '#000')}</clipPath><radialGradient id='b' cx='.5' cy='.42' r='.75'><stop offset='0' stop-color='${tint(base, .72)}'/><stop offset='.55' stop-color='${tint(base, .18)}'/><stop offset='1' stop-color='${tint(base, -.55)}'/></radialGradient><linearGradient id='f' x1='0' y1='0' x2='0' y2='1'><stop offset='0' stop-color='#140d2b' stop-opacity='0'/><stop offset='.75' stop-color='#140d2b' stop-opacity='.85'/></linearGradient></defs>`
            + rect(0, 0, 240, 320, 18, '#5a2f0c') + rect(1.5, 1.5, 237, 317, 16.5, 'url(#goldRim)') + rect(6, 6, 228, 308, 13, '#5a2f0c')
            + `<g clip-path='url(#c)'>${rect(0, 0, 240, 320, 0, 'url(#b)')}${path(rays, '#ffffff', "opacity='.14'")}${cloud(40, 60, .9)}${cloud(206, 112, .8)}${cloud(24, 226, 1.1)}${cloud(214, 246, 1)}<ellipse cx='122' cy='276' rx='70' ry='15' fill='#140d2b' opacity='.4'/>${at(118, 276, figure({ ...o, build: undefined }, posing(name)), size)}${rect(0, 238, 240, 82, 0, 'url(#f)')}</g>`
            + rect(9, 9, 222, 302, 11, 'none', stroke('#fff3c4', 1.6, .6)))];
    }));
}

/** Shown where a list has nothing to show: someone fell asleep waiting. */
export const empty = (): string => svg(200, 130, `<ellipse cx='100' cy='116' rx='62' ry='11' fill='#8a6a3a' opacity='.25'/>`
    + at(96, 116, slime('paper', { ...beastMoves(true).stand.poses[0], squash: 1.16, eyes: 'shut', tail: 16 }, false), 1.15)
    + [[150, 62, 20], [166, 42, 26], [186, 18,
    32]].map(([x, y, size]) => path(`M${x - size * .3} ${y - size * .35} H${x + size * .2} L${x - size * .3} ${y + size * .25} H${x + size * .25}`,
    'none', stroke('#b08a50', size * .16))).join(''));
