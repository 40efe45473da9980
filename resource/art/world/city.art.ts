import { PROPS } from '../land';
import { at, C, dot, n, oval, path, rect, stroke, svg } from '../pen';
import type { Art } from '../recipes';
import { cloud, dice, halo, pagoda, ridge, sky } from '../scenery';
import { buildings } from './buildings';

const W = 2760, H = 1440, HALF = W / 2;
/** Where the ground begins, the streets before the three rows of buildings, and the bank of the river. */
const WALL = 560, STREETS = [676, 906, 1122], BANK = 1186;
const PAVING = '#f3e0b4', KERB = '#c9a674';

const line = (width = 3) => stroke(C.line, width);
const across = (step: number, draw: (x: number, i: number) => string) => Array.from({ length: Math.ceil(W / step) + 1 }, (_, i) => draw(i * step - HALF, i)).join('');

/** A prop of the maps, by its foot. */
function prop(name: keyof typeof PROPS, x: number, y: number, size = 1): string {
    const [, w, h] = PROPS[name].match(/width='(\d+)' height='(\d+)'/)!;
    return at(x, y, `<use href='#${name}' x='${-w! / 2}' y='${14 - +h!}'/>`, size);
}
const propDefs = () => `<defs>${Object.entries(PROPS).map(([name, picture]) => `<g id='${name}'>${picture.replace(/^.*?<\/defs>|<\/svg>$/gs, '')}</g>`).join('')}</defs>`;

function skyline(): string {
    const clouds = [[-1180, 260, 1.1], [-760, 330, .8], [-330, 210, .7], [420, 350, .75], [820, 240, 1], [1220, 330, .8]] as const;
    return halo(0, 430, 460, '#fff6d0', .95) + clouds.map(([x, y, size]) => cloud(x, y, size, '#ffffff', '#c4dcf4')).join('')
        + at(-HALF, 0, ridge(5, 500, 250, '#a9c4ec', '', W, H) + ridge(17, 530, 170, '#8db4d8', '', W, H))
        + [-1130, -610, 365, 1090].map(x => pagoda(x, 510, .55, '#6f96c4', '#ffe9a3')).join('') + at(-HALF, 0, ridge(29, 545, 90, '#6cb58a', '', W, H));
}

const wall = () => across(46, x => rect(x, WALL - 76, 28, 24, 2, '#d9d3dc', stroke('#7a7296', 2.4))) + rect(-HALF - 4, WALL - 60, W + 8, 64, 0, '#c9c2d2', stroke('#7a7296', 2.6))
    + across(58, (x, i) => path(`M${x} ${WALL - 42 + (i % 2) * 20} h30`, 'none', stroke('#9c94b4', 3)));

function ground(): string {
    const roll = dice(11), bend = (y: number) => `M${-HALF} ${y - 14} Q${-HALF / 2} ${y + 4} 0 ${y} T${HALF} ${y - 14}`;
    const ways = [...STREETS.map(bend), `M0 ${STREETS[0]} V${BANK}`, ...[-1080, 1080].map(x => `M${x} ${STREETS[0]! - 6} Q${x * .94} 900 ${x * .8} ${STREETS[2]! - 4}`)].join(' ');
    const tufts = Array.from({ length: 260 }, () => path(`M${n(roll(-HALF, HALF))} ${n(roll(WALL + 30, BANK))} q-2 -8 -7 -10 m7 10 q0 -9 1 -13 m-1 13 q3 -7 8 -9`, 'none', stroke('#4f9f4a', 2.6, .55))).join('');
    const slabs = STREETS.map(y => across(44, x => rect(n(x + roll(0, 14)), n(y - 8 + roll(-20, 12) - Math.abs(x) / 160), n(roll(18, 30)), 10, 4, roll(0, 1) > .5 ? '#e3c996' : '#fdf1d4'))).join('');
    return `<defs><linearGradient id='lawn' x1='0' y1='0' x2='0' y2='1'><stop offset='0' stop-color='#9ad877'/><stop offset='1' stop-color='#6fc25a'/></linearGradient></defs>`
        + rect(-HALF, WALL, W, H - WALL, 0, 'url(#lawn)') + rect(-HALF, WALL, W, 16, 0, '#163a24', "opacity='.18'") + tufts
        + path(ways, 'none', stroke(KERB, 84)) + oval(0, 1050, 154, 86, KERB) + path(ways, 'none', stroke(PAVING, 74)) + oval(0, 1050, 149, 81, PAVING) + slabs
        + oval(0, 1050, 118, 60, 'none', `${stroke(KERB, 4)} stroke-dasharray='20 12'`);
}

const fountain = () => at(0, 1052, oval(0, 10, 80, 34, '#8d93ad', line()) + oval(0, 0, 80, 34, '#d3d6e4', line()) + oval(0, 0, 66, 25, '#5cc4ec', line(2.4)) + path('M-46 4 q10 5 20 1 M20 10 q12 2 24 -4', 'none', stroke('#ffffff', 3, .8))
    + path('M-12 0 L-7 -40 H7 L12 0 Q0 7 -12 0Z', '#d3d6e4', line(2.6)) + path('M-34 -46 Q0 -20 34 -46Z', '#a3a9bf', line(2.6)) + oval(0, -46, 34, 9, '#8fdcf6', line(2.6))
    + path('M0 -48 V-88 M0 -80 Q-30 -108 -46 -16 M0 -80 Q30 -108 46 -16', 'none', stroke('#d8f6ff', 5.5, .92)) + dot(0, -94, 6, '#ffffff'));

function river(): string {
    const roll = dice(23);
    const lotus = (x: number, y: number, blooms: boolean) => oval(x, y, 24, 10, '#4fb84f', stroke('#17693a', 2.2))
        + (blooms ? at(x, y - 2, [-50, 50, -24, 24, 0].map(turn => at(0, 0, path('M0 0 Q-9 -12 0 -22 Q9 -12 0 0Z', '#ffb4d0', stroke('#a3346a', 1.6)), 1, turn)).join('')) : '');
    return rect(-HALF, BANK, W, H - BANK, 0, 'url(#blue)') + rect(-HALF - 4, BANK - 8, W + 8, 26, 0, '#b9bdd0', line(2.6)) + across(64, x => path(`M${x} ${BANK - 8} v26`, 'none', stroke('#6d7292', 2.4)))
        + across(90, x => path(`M${n(x + roll(0, 40))} ${n(roll(BANK + 40, H))} q14 -8 28 0 t28 0`, 'none', stroke('#ffffff', 3, .55)))
        + across(210, (x, i) => lotus(n(x + roll(0, 90)), n(roll(BANK + 50, BANK + 170)), i % 2 === 0)) + prop('boat', -820, BANK + 96) + prop('boat', 760, BANK + 110);
}

/** Trees and houses, between and beside the buildings. */
function greenery(): string {
    const trees = ['cherry', 'tree', 'pine', 'maple'] as const;
    const standing: Parameters<typeof prop>[] = [-1, 1].flatMap(s => [
        ...[124, 364, 600, 840, 1090].map((x, i): Parameters<typeof prop> => [trees[i % 4]!, s * x, 596, .72]),
        ['house', s * 1250, 640, .7], ['pine', s * 1350, 720, 1], ['cherry', s * 1180, 850, 1], ['house', s * 1310, 870, .62], ['tree', s * 1000, 850, .7],
        ['stall', s * 720, 1076, .9], ['cherry', s * 1040, 1070, 1.05], ['maple', s * 1200, 1084, .95], ['pine', s * 1330, 1090, 1.05], ['rock', s * 1120, 1160, .6],
        ...[252, 496, 734].map((x): Parameters<typeof prop> => ['bush', s * x, 856, .55]),
        ...[368, 622, 836].map((x): Parameters<typeof prop> => ['lamp', s * x, 1084, .9]),
        ...[130, 420, 700, 960].map((x): Parameters<typeof prop> => ['flowerBed', s * x, 1174, .7]),
    ] as Parameters<typeof prop>[]);
    return standing.sort((a, b) => a[2] - b[2]).map(it => prop(...it)).join('');
}

const plate = svg(156, 42, path('M14 3 H142 L153 21 L142 39 H14 L3 21Z', 'url(#goldRim)', line(2.4)) + path('M17 7 H139 L147.5 21 L139 35 H17 L8.5 21Z', '#8a2a22') + path('M19 9 H137 L141 17 H15Z', '#ffffff', "opacity='.14'"));

export default {
    sheet: () => ({ ...buildings(), city_plate_png: plate, city_cloud_png: svg(240, 104, cloud(120, 68, .8, '#ffffff', '#c4dcf4')) }),
    singles: () => ({
        city_jpg: svg(W, H, sky(W, WALL, '#3f86dc', '#7cbcf2', '#c4e4f8', '#ffefcf') + propDefs() + at(HALF, 0, skyline() + wall() + ground() + river() + fountain() + greenery())),
    }),
    // The login gifts, named by the day.
    aliases: Object.fromEntries(Array.from({ length: 14 }, (_, i) => [`activity_8day_${String(i + 2).padStart(2, '0')}_png`, 'act_day_png'])),
} satisfies Art;
