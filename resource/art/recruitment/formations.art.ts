import { sparkle, times } from '../effects';
import { at, C, dot, oval, path, rect, stroke, svg } from '../pen';
import type { Art } from '../recipes';

const disc = (top: string, rim: string) => oval(0, 6, 56, 20, 'url(#t-dark)', stroke(C.line, 2.5)) + oval(0, 0, 56, 19, top, stroke(rim, 3))
    + oval(0, 0, 40, 12, 'none', `${stroke(rim, 1.6, .8)} stroke-dasharray='7 6'`);
const place = (top: string, rim: string) => svg(120, 54, at(60, 23, disc(top, rim)));
const banner = (x: number, tone: string) => at(x, 46, rect(-2, 0, 4, 110, 2, 'url(#wood)') + dot(0, 0, 5, 'url(#gold)')
    + path('M-15 8 H15 V64 L0 52 L-15 64Z', `url(#t-${tone})`, stroke(C.gold2, 1.5)) + sparkle(0, 28, 8, C.gold1));
const paw = (fill: string) => oval(0, 3, 11, 5.5, fill) + oval(-15, -3, 4.5, 3, fill) + oval(-5.5, -7, 4.5, 3, fill) + oval(5.5, -7, 4.5, 3, fill) + oval(15, -3, 4.5, 3, fill);

/** A drill ground at night: paved, with a ring of runes. */
const ground = (h: number, more = '') => svg(652, h, `<clipPath id='edge'>${rect(0, 0, 652, h, 18, '#000')}</clipPath><g clip-path='url(#edge)'>`
    + rect(0, 0, 652, 150, 0, 'url(#night)') + times(30, i => sparkle((i * 137 + 40) % 652, (i * 53 + 12) % 100, 2 + i % 3, i % 3 ? '#8f84d0' : C.gold1))
    + path('M0 130 L60 84 L120 116 L200 66 L290 122 L370 96 L460 62 L540 112 L600 80 L652 118 V150 H0Z', '#2a2358')
    + `<linearGradient id='paving' x1='0' y1='0' x2='0' y2='1'><stop stop-color='#5a4f94'/><stop offset='1' stop-color='#2c2560'/></linearGradient>`
    + rect(0, 140, 652, h, 0, 'url(#paving)') + path('M0 140 H652', 'none', stroke(C.gold3, 3, .7))
    + times(13, i => path(`M${326 + (i - 6) * 56} 142 L${326 + (i - 6) * 120} ${h}`, 'none', stroke('#1b1640', 1.5, .35)))
    + times(6, i => path(`M0 ${166 + i * 30 + i * i * 7} H652`, 'none', stroke('#1b1640', 1.5, .35)))
    + oval(326, 300, 250, 100, '#b48cf0', "opacity='.25' filter='url(#blur10)'")
    + oval(326, 296, 300, 128, 'none', stroke(C.gold2, 2.5, .45)) + oval(326, 296, 272, 112, 'none', `${stroke(C.gold2, 5, .25)} stroke-dasharray='3 14'`)
    + banner(284, 'red') + banner(368, 'red') + more + '</g>' + rect(1.5, 1.5, 649, h - 3, 17, 'none', stroke(C.gold2, 3)));

/** A beam over a place, with an arrow. */
const beam = () => `<radialGradient id='beam' gradientUnits='userSpaceOnUse' cx='0' cy='0' r='50' gradientTransform='scale(1 1.7)'><stop stop-color='${C.gold1}' stop-opacity='.8'/><stop offset='1' stop-color='${C.gold1}' stop-opacity='0'/></radialGradient>`
    + path('M-50 -80 V0 A50 17 0 0 0 50 0 V-80Z', 'url(#beam)') + oval(0, 0, 52, 17, 'none', `${stroke(C.gold1, 4)} filter='url(#glow)'`);
const arrow = () => path('M-9 -66 H9 V-44 H21 L0 -18 L-21 -44 H-9Z', 'url(#gold)', stroke('#6b3208', 2.5));

export default {
    sheet: () => ({
        formation_place_png: place('#7a6fba', '#c9bdf5'),
        formation_hero_place_png: place('url(#goldDeep)', C.gold1),
        formation_next_png: svg(120, 108, at(60, 83, beam() + arrow())),
        formation_name_png: svg(120, 26, rect(1, 1, 118, 24, 12, 'url(#paper)', stroke(C.gold3, 1.5))),
    }),
    singles: () => ({
        // With the pet's place, and a bar for the elements.
        formation_ground_png: ground(510, at(326, 191, `<g opacity='.7'>${disc('#3f8f7c', C.jade1) + paw('#c2f7e2')}</g>`) + rect(0, 438, 652, 72, 0, '#140f30', "opacity='.7'")),
        formation_night_png: ground(520),
        formation_opened_png: svg(340, 300, at(170, 220, disc('url(#goldDeep)', C.gold1) + beam(), 2.6)
            + at(170, 70, rect(-4, -30, 8, 180, 4, 'url(#wood)', stroke(C.line, 3)) + dot(0, -34, 10, 'url(#gold)', stroke(C.line, 3))
                + path('M-52 -14 H52 V116 L0 86 L-52 116Z', 'url(#t-red)', stroke(C.gold2, 5)) + rect(-62, -20, 124, 10, 5, 'url(#gold)', stroke(C.line, 3)) + sparkle(0, 38, 32, C.gold1))),
    }),
} satisfies Art;
