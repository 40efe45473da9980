/** The game's colours. Paper carries dark text, night carries light text; gold marks edges and what matters most. */
export const C = {
    ink: '#4a2c17', ink2: '#7e451b', line: '#2b1a3a',
    night1: '#1d2447', night2: '#2f2a5c', night3: '#46336e',
    paper1: '#fdf5e0', paper2: '#f0deb6', paperLine: '#cfae78',
    gold1: '#ffe9a3', gold2: '#f2b943', gold3: '#b8741c',
    jade1: '#63c7a5', jade2: '#2b8f79', jade3: '#17594e',
    red1: '#ff8a70', red2: '#d64534', red3: '#8a1f1a',
    slate1: '#a3a8c0', slate2: '#6d7292', slate3: '#3b3f5c',
};

/** Frame colours of the qualities 1 to 9: light, main, deep. */
export const QUALITY: [string, string, string][] = [
    ['#d5d9e2', '#9097a8', '#4d5364'],
    ['#a6ec8e', '#35a84a', '#0f5a2a'],
    ['#9fd2ff', '#3a7fe0', '#173e8c'],
    ['#e7b4ff', '#a845dc', '#56188a'],
    ['#ffd08a', '#ef7a12', '#8c3a04'],
    ['#ffb09a', '#e23a34', '#860f18'],
    ['#fff3b0', '#f0b52e', '#8f5208'],
    ['#ffc4e6', '#ec4fa4', '#841554'],
    ['#c8fff4', '#27c3c0', '#0c5f74'],
];

/** Colours of things: light, main, deep. Each is a gradient too: fill='url(#t-red)'. */
export const TONE = {
    red: ['#ffb199', '#ec4a3c', '#951a22'], orange: ['#ffd79a', '#f68a1f', '#a2450a'], gold: ['#fff0ae', '#f5bb38', '#a9690f'],
        green: ['#c8f59a', '#4fb84f', '#17693a'],
    jade: ['#c2f7e2', '#38b596', '#12615a'], blue: ['#b5e4ff', '#3d8ff0', '#1b438f'], violet: ['#ecc6ff', '#a955e0', '#552089'],
        pink: ['#ffdcea', '#f57fae', '#a3346a'],
    white: ['#ffffff', '#d8e2f2', '#8595b5'], brown: ['#e3b27c', '#a9683a', '#5f3216'], dark: ['#8b84b4', '#4c4479', '#241c45'],
        paper: ['#fffaea', '#f5e2b8', '#cba468'],
} as const satisfies Record<string, readonly [string, string, string]>;
export type Tone = keyof typeof TONE;

/** Drawings need no finer coordinates than tenths. */
export const n = (v: number) => Math.round(v * 10) / 10;

const linear = (id: string, ...stops: string[]) => `<linearGradient id='${id}' x1='0' y1='0' x2='0' y2='1'>${
    stops.map((s, i) => { const [color, at] = s.split(' '); return `<stop offset='${at ?? i / (stops.length - 1)}' stop-color='${color}'/>`; }).join('')}</linearGradient>`;

const shadow = (id: string, dy: number, blur: number, opacity: number, color = '#1a0f2e') =>
    `<filter id='${id}' x='-30%' y='-30%' width='160%' height='170%'><feDropShadow dx='0' dy='${dy}' stdDeviation='${blur}' flood-color='${color}' flood-opacity='${opacity}'/></filter>`;

/** Gradients and shadows that every drawing may use by their names: fill='url(#gold)', filter='url(#drop)'. */
export const DEFS = `<defs>${[
    linear('gold', '#fff2bd', '#f7c957 .45', '#c98322'), linear('goldDeep', '#f2b943', '#a8620f'), linear('goldRim', '#fff6cf', '#e8a632 .5', '#9c5a12'),
    linear('paper', '#fef8e8', '#f3e2bb'), linear('row', '#fffcf3', '#f9edd0'), linear('well', '#ddc592', '#ead7ae .12', '#eedcb5'),
    linear('head', '#463a86', '#251c50'), linear('night', C.night1, C.night2, C.night3),
    linear('btnGold', '#ffe693', '#fdc94a .5', '#f0a428'), linear('btnJade', '#7fdcb9', '#3fb08f .5', '#248370'),
    linear('btnPaper', '#fffaf0', '#f7e6c0 .5', '#e6cb95'), linear('btnRed', '#ffa48a', '#e9604a .5', '#c23327'), linear('btnOff', '#b4b8cc', '#8a8fab .5', '#666b8a'),
    linear('jade', C.jade1, C.jade2), linear('red', C.red1, C.red2), linear('blue', '#8fd0ff', '#2f7fe0'), linear('violet', '#d9a4ff', '#8f3fd0'),
    linear('wood', '#c08a52', '#8a5426'), linear('steel', '#ffffff', '#b9c8e6'), linear('leaf', '#8ade6c', '#2f8f4e'), linear('pink', '#ffd3e4', '#ec7fa9'),
    ...Object.entries(TONE).map(([name, [l, m, d]]) => linear(`t-${name}`, l, `${m} .5`, d)),
    shadow('drop', 4, 4, .45), shadow('low', 2, 1.6, .4), shadow('glow', 0, 4, .9, '#fff0a0'),
    `<filter id='blur2'><feGaussianBlur stdDeviation='2'/></filter><filter id='blur4'><feGaussianBlur stdDeviation='4'/></filter><filter id='blur10'><feGaussianBlur stdDeviation='10'/></filter>`,
].join('')}</defs>`;

export const svg = (w: number, h: number, body: string): string =>
    `<svg xmlns='http://www.w3.org/2000/svg' width='${w}' height='${h}' viewBox='0 0 ${w} ${h}'>${DEFS}${body}</svg>`;

/** Puts a body drawn around the point 0, 0 on a canvas that reaches `left`, `top`, `right`, `bottom` from there. */
export function canvas(body: string, [left, top, right, bottom]: number[], scale = 1): string {
    return svg(Math.ceil((left + right) * scale), Math.ceil((top + bottom) * scale), `<g transform='scale(${scale}) translate(${left} ${top})'>${body}</g>`);
}

export const at = (x: number, y: number, body: string, scale: number | string = 1, turn = 0): string =>
    `<g transform='translate(${x} ${y})${turn ? ` rotate(${turn})` : ''}${scale === 1 ? '' : ` scale(${scale})`}'>${body}</g>`;

export const rect = (x: number, y: number, w: number, h: number, r: number, fill: string, more = ''): string =>
    `<rect x='${x}' y='${y}' width='${w}' height='${h}' rx='${r}' fill='${fill}' ${more}/>`;

export const path = (d: string, fill = 'none', more = ''): string => `<path d='${d}' fill='${fill}' ${more}/>`;

export const dot = (x: number, y: number, r: number, fill: string, more = ''): string =>
    `<circle cx='${x}' cy='${y}' r='${r}' fill='${fill}' ${more}/>`;

export const oval = (x: number, y: number, rx: number, ry: number, fill: string, more = ''): string =>
    `<ellipse cx='${x}' cy='${y}' rx='${rx}' ry='${ry}' fill='${fill}' ${more}/>`;

export const stroke = (color: string, width: number, opacity = 1): string =>
    `stroke='${color}' stroke-width='${width}' stroke-linecap='round' stroke-linejoin='round'${opacity < 1 ? ` stroke-opacity='${opacity}'` : ''}`;

/** The family of `letters.otf`, for words in pictures. */
export const LETTERS = 'Noto Sans CJK TC Black';

/** Heavy letters, their foot at `y`, with an outline. */
export const word = (text: string, size: number, x: number, y: number, fill: string, line: string, width = 4): string =>
    `<text x='${x}' y='${y}' font-family='${LETTERS}' font-size='${size}' text-anchor='middle' fill='${fill}' ${stroke(line, width)} paint-order='stroke'>${text}</text>`;
