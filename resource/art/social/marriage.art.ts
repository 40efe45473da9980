import { n, polar, sparkle, times } from '../effects';
import { figure, type Outfit } from '../figures';
import { shape } from '../icons';
import { both } from '../motifs';
import { moves } from '../moves';
import { at, C, canvas, dot, oval, path, rect, stroke, svg, word } from '../pen';
import type { Art } from '../recipes';
import { aura } from '../scenery';
import { show, type Keys, type Sprite } from '../shows';

const line = (width = 3) => stroke(C.line, width);

const WEDDING = { weapon: 'fan', isUnarmed: true, glow: '#ffd45a', skin: '#ffe9d8', robe: '#d8342f', sleeve: '#e9483c', trim: '#ffd45a', pants: '#a3201f', boot: '#7a1418' } as const;
const BRIDE: Outfit = { ...WEDDING, hair: '#3a2433', style: 'long', eye: '#a0522e', cape: '#f25a4a', extra: 'tiara', eyes: 'soft', brows: 'thin' };
const GROOM: Outfit = { ...WEDDING, hair: '#2c2233', style: 'short', eye: '#5a4030', cape: '#b8252a', band: '#ffd45a' };

/** Half a fathom of red silk goes from the hand to the knot between the two. */
const silk = path('M-16 -40 Q-34 -18 -52 -30', 'none', line(10)) + path('M-16 -40 Q-34 -18 -52 -30', 'none', stroke('#f0463c', 5));
/** They look at each other. */
const spouse = (look: Outfit, facing: 1 | -1) => canvas(at(0, 0, figure(look, { ...moves('fan').show.poses[0], arm: [16, -6], arm2: [-30, -62], face: 'smile' }) + silk, `${facing} 1`), [62, 132, 62, 14], 2.8);

/** The sign of double joy on a moon of gold. */
const joy = (size: number) => both(at(size * .27, 0, word('喜', size, 0, 0, 'url(#gold)', C.red3, 6), '.56 1'));
const moon = () => canvas(aura(0, 0, 228, '#ffd98a', .9) + times(24, i => at(...polar(i * 15, 166), path('M-13 8 Q0 -22 13 8Z', 'url(#gold)', line(2.6)), 1, i * 15)) + dot(0, 0, 166, 'url(#goldRim)', line(4)) + dot(0, 0, 150, '#c22a2c', stroke(C.red3, 4))
    + times(12, i => at(...polar(i * 30 + 15, 132), path('M0 8 Q-10 2 -6 -5 Q-2 -9 0 -3 Q2 -9 6 -5 Q10 2 0 8Z', C.gold1, "opacity='.7'"), 1, i * 30 + 15)) + at(0, 68, joy(190)), [230, 230, 230, 230]);

const lantern = () => canvas(path('M0 -330 V0', 'none', line(6)) + path('M0 -330 V0', 'none', stroke(C.gold2, 2.5)) + aura(0, 58, 92, '#ff9a4a', .7) + oval(0, 58, 56, 50, 'url(#t-red)', line(3.4)) + path('M-30 20 Q-46 58 -30 96 M30 20 Q46 58 30 96', 'none', stroke('#951a22', 3, .7))
    + at(0, 78, both(at(15, 0, word('喜', 54, 0, 0, C.gold1, C.red3, 4), '.56 1'))) + both(rect(-1, 4, 30, 12, 4, 'url(#gold)', line(2.8)) + rect(-1, 100, 30, 12, 4, 'url(#gold)', line(2.8))) + path('M-10 112 V158 M0 112 V168 M10 112 V158', 'none', stroke('#f0463c', 6)), [94, 330, 94, 172]);

const banner = () => {
    const tail = both(path('M150 -20 H262 L240 14 L262 48 H150Z', 'url(#t-red)', stroke(C.red3, 3)) + path('M150 48 L190 30 H150Z', C.red3));
    return canvas(tail + path('M-206 -44 H206 V36 H-206Z', 'url(#red)', stroke(C.red3, 3.4)) + path('M-200 -35 H200 M-200 27 H200', 'none', stroke(C.gold1, 3)) + word('永結同心', 58, 0, 16, 'url(#gold)', C.red3, 8), [270, 60, 270, 60]);
};

const petal = (fill: string) => svg(30, 30, at(15, 20, path('M0 6 Q-14 -3 0 -16 Q14 -3 0 6Z', fill, stroke('#b8305a', 1.4, .5)), 1, 30));
const spark = () => canvas(aura(0, 0, 90, '#ffd45a', .55) + times(16, i => { const far = i % 2 ? 76 : 104; return path(`M${polar(i * 22.5, far * .35).join(' ')} L${polar(i * 22.5, far).join(' ')}`, 'none', stroke(i % 2 ? '#ff9ab8' : '#ffe9a3', 5)) + sparkle(...polar(i * 22.5, far + 6), 8); }), [118, 118, 118, 118]);
const rays = () => canvas(`<radialGradient id='ray' gradientUnits='userSpaceOnUse' cx='0' cy='0' r='200'><stop stop-color='#ffe9a3' stop-opacity='.8'/><stop offset='1' stop-color='#ffb45a' stop-opacity='0'/></radialGradient>`
    + times(14, i => path(`M0 0 L${polar(i * 360 / 14 - 6, 200).join(' ')} L${polar(i * 360 / 14 + 6, 200).join(' ')}Z`, 'url(#ray)')), [200, 200, 200, 200]);

const SECONDS = 6, LEAVING = 5.4;
/** Comes at a second and goes with all the others. */
const seen = (from: number, alpha = 1, ease = .25): Keys => [[from, 0], [from + ease, alpha], [LEAVING, alpha], [SECONDS, 0]];
const pop = (from: number, size = 1): Keys => [[from, .2 * size], [from + .5, size, 'back']];

/** In small hops to their places beside each other. */
const comes = (side: 1 | -1): Sprite => ({
    picture: side < 0 ? 'bride' : 'groom', pivot: [.5, 1], alpha: seen(.7),
    x: [[.7, side * 520], [2.2, side * 118, 'both']],
    y: [[.7, 268], ...[0, 1, 2, 3, 4].flatMap((i): [number, number, 'out' | 'in'][] => [[.85 + i * .3, 244, 'out'], [1 + i * .3, 268, 'in']]), [2.9, 268], [3.1, 246, 'out'], [3.3, 268, 'in']],
});

const firework = (from: number, x: number, y: number, size: number): Sprite => ({ picture: 'spark', add: true, x, y, turn: x, size: [[from, .05], [from + .8, size, 'out']], alpha: [[0, 0], [from, 0], [from + .08, 1], [from + .5, .9], [from + 1.1, 0]] });

/** Over the whole of any screen: the middle 720 by 1280 hold what matters. */
const wedding = () => show(SECONDS, {
    veil: svg(16, 16, rect(0, 0, 16, 16, 0, '#4a0d20')), glow: svg(200, 200, aura(100, 100, 100, '#ff8a5a', .8)), rays: rays(), moon: moon(), lantern: lantern(), bride: spouse(BRIDE, -1), groom: spouse(GROOM, 1),
    knot: canvas(times(8, i => at(...polar(i * 45, 15), oval(0, 0, 12, 10, 'url(#t-red)', line(2.4)), 1, i * 45)) + dot(0, 0, 12, 'url(#t-red)', line(2.4)) + dot(0, 0, 5, 'url(#gold)', line(1.8)) + path('M-6 26 L-12 58 M6 26 L12 58', 'none', line(11)) + path('M-6 26 L-12 58 M6 26 L12 58', 'none', stroke('#f0463c', 6)), [34, 34, 34, 66]),
    banner: banner(), heart: svg(84, 84, at(42, 42, shape('heart'))), spark: spark(), petal: petal('#ff9fbe'), petal2: petal('#ffd9e4'),
}, [
    { picture: 'veil', size: 220, alpha: seen(0, .95, .35) },
    { picture: 'glow', add: true, y: -60, size: 9, alpha: seen(.2, .6, .8) },
    { picture: 'rays', add: true, y: -190, size: 4.2, turn: [[0, 0], [SECONDS, 70]], alpha: seen(.5, .75, .8) },
    ...[-900, -580, -270, 270, 580, 900].map((x, i): Sprite => ({ picture: 'lantern', pivot: [.5, 0], x, y: [[.1 + i % 3 * .12, -1300], [1 + i % 3 * .12, -800 + i % 2 * 40, 'back']], turn: [0, 1, 2, 3, 4, 5, 6].map(k => [k, (k + i) % 2 ? 3 : -3, 'both']), alpha: seen(.05) })),
    { picture: 'moon', y: -190, size: pop(.4), turn: [[.4, -40], [.9, 0, 'out']], alpha: seen(.4) },
    ...[[1.2, -250, -420, 1.3], [1.7, 270, -330, 1.5], [2.4, -40, -520, 1.7], [3, 250, -520, 1.3], [3.3, -280, -300, 1.6], [4, 60, -440, 1.8], [2, 620, -300, 1.7], [2.9, -640, -340, 1.8]].map(([from, x, y, size]) => firework(from, x, y, size)),
    comes(-1), comes(1),
    { picture: 'knot', pivot: [.5, .35], y: [[2.2, 190], [2.9, 190], [3.1, 168, 'out'], [3.3, 190, 'in']], size: pop(2.1, 1.5), alpha: seen(2.1, 1, .1) },
    ...Array.from({ length: 9 }, (_, i): Sprite => { const from = 2.3 + i * .3, x = n(Math.sin(i * 2.4) * 190); return { picture: 'heart', x: [[from, x * .3], [from + 1.8, x, 'out']], y: [[from, 60], [from + 1.8, -230 - i % 3 * 70, 'out']], size: [[from, .2], [from + .4, .5 + i % 3 * .2, 'back']], turn: i % 2 ? 12 : -12, alpha: [[0, 0], [from, 0], [from + .2, 1], [from + 1.2, 1], [from + 1.8, 0]] }; }),
    { picture: 'banner', y: 356, size: pop(2.5, 1.15), alpha: seen(2.5) },
    ...Array.from({ length: 34 }, (_, i): Sprite => {
        const x = -660 + (i * 271) % 1320, from = (i * .37) % 3.2, fall = 2.6 + i % 4 * .3;
        return { picture: i % 3 ? 'petal' : 'petal2', x: [[from, x], [from + fall / 2, x + 60, 'both'], [from + fall, x - 10, 'both']], y: [[from, -760], [from + fall, 760]], turn: [[from, i * 40], [from + fall, i * 40 + 300]], size: 1.1 + i % 3 * .4, alpha: seen(from, 1, .1) };
    }),
]);

export default {
    aliases: { line_26_png: 'wedding_ring_3_png' },
    shows: { jiehun_cg: wedding },
    // Experience goes from one to the other.
    animAliases: { chuangong1: 'rise' },
} satisfies Art;
