import { at, dot, oval, path, rect, stroke, svg, word } from '../pen';
import type { Art } from '../recipes';
import { halo } from '../scenery';
import { framed, person, SEASONS, thing, vista } from '../world/vistas';
import { banner } from './banner';

const INK = '#3a2412', RED = '#d9402f', DARK_RED = '#a82a22', GOLD = '#f7c94f';

const coin = (x: number, y: number, r: number) => dot(x, y, r, GOLD, stroke('#9a6412', 3)) + rect(x - r * .28, y - r * .28, r * .56, r * .56, 2, '#9a6412');
const hem = rect(-104, -84, 208, 238, 12, 'none', stroke(GOLD, 3, .7)) + [-1, 1].map(side => path(`M${side * 86} 128 q${-side * 10} -34 ${-side * 36} -16 q${-side * 16} 14 ${-side * 2} 22`, 'none', stroke(GOLD, 4))).join('');
const seal = (y: number) => dot(0, y, 46, GOLD, stroke('#9a6412', 4)) + word('福', 54, 0, y + 19, DARK_RED, GOLD, 1);

/** Both are 240 wide around their middle. */
const closedEnvelope = rect(-120, -160, 240, 330, 20, RED, stroke(INK, 5)) + hem + path('M-120 -140 Q-120 -160 -100 -160 H100 Q120 -160 120 -140 V-70 Q0 10 -120 -70Z', DARK_RED, stroke(GOLD, 5)) + seal(-30);
const openEnvelope = path('M-120 -90 Q0 -250 120 -90Z', DARK_RED, stroke(INK, 5)) + rect(-120, -96, 240, 120, 6, '#7c1c1a')
    + [[-66, -92, 32], [64, -96, 34], [-24, -120, 36], [26, -84, 38], [-30, -66, 32]].map(([x, y, r]) => coin(x, y, r)).join('')
    + path('M-120 -90 Q0 0 120 -90 V150 Q120 170 100 170 H-100 Q-120 170 -120 150Z', RED, stroke(INK, 5)) + path('M-112 -72 Q0 12 112 -72', 'none', stroke(GOLD, 5)) + seal(64);

const badge = (fill: string, body: string) => dot(0, 0, 84, GOLD, stroke(INK, 4)) + dot(0, 0, 73, fill, stroke('#ffffff', 3)) + body;
const card = (body: string) => rect(-92, -88, 184, 176, 18, '#2c2a60', stroke(INK, 4)) + rect(-81, -77, 162, 154, 10, '#bfe6ff') + body;

const shareSign = badge('#2fb457', path('M26 -34 L-32 0 L26 34', 'none', stroke('#ffffff', 9)) + [[26, -34], [-32, 0], [26, 34]].map(([x, y]) => dot(x, y, 18, '#ffffff')).join(''));
const menuSign = card(rect(-81, -77, 162, 40, 10, '#6a64a8') + [26, 44, 62].map(x => dot(x, -57, 6, '#ffffff')).join('') + at(-22, 22, shareSign, .52) + path('M44 -30 L66 0 H52 V34 H36 V0 H22Z', '#e2503c', stroke('#ffffff', 3)));
const followSign = badge('#e8607e', path('M0 46 C-78 -6 -36 -66 0 -24 C36 -66 78 -6 0 46Z', '#ffffff'));
const profileSign = badge('#4a8fe0', dot(0, -20, 26, '#ffffff') + path('M-44 46 Q-44 10 0 10 Q44 10 44 46Z', '#ffffff'));
const noticeSign = badge('#8a5cd6', path('M-44 28 Q-30 14 -30 -12 Q-30 -46 0 -46 Q30 -46 30 -12 Q30 14 44 28Z', '#ffe9a3', stroke('#ffffff', 3)) + oval(0, 40, 13, 9, '#ffffff'));
const desktopSign = card([[-66, -62], [-18, -62], [30, -62], [-66, -14], [-66, 30]].map(([x, y]) => rect(x, y, 36, 36, 9, '#8fb8e6')).join('') + rect(-18, -14, 84, 80, 16, '#ffe9a3', stroke('#e2503c', 4)) + thing(24, 26, 'chest', .85));

const envelope = (body: string) => svg(310, 380, at(155, 198, body));

export default {
    singles: () => ({
        share_hub_banner_png: framed(644, 250, vista(644, 250, SEASONS.spring) + halo(180, 96, 90, '#fff3b0', .9)
            + person(100, 180, 'swordman_male', 'show', 1.2, -1) + person(262, 180, 'fairy_female', 'show', 1.2) + at(180, 92, closedEnvelope, .24, -10)),
        share_banner_png: banner(SEASONS.spring, 'fairy_female', shareSign),
        menu_banner_png: banner(SEASONS.autumn, 'archer_male', menuSign),
        follow_banner_png: banner(SEASONS.spring, 'moon_female', followSign),
        profile_banner_png: banner(SEASONS.night, 'mage_female', profileSign),
        notice_banner_png: banner(SEASONS.night, 'monk_male', noticeSign),
        desktop_banner_png: banner(SEASONS.autumn, 'swordman_male', desktopSign),
        envelope_banner_png: banner(SEASONS.autumn, 'laobanniang', at(0, 6, openEnvelope, .62, -8)),
        envelope_closed_png: envelope(closedEnvelope),
        envelope_open_png: envelope(halo(0, -40, 150, '#ffe27a', .9) + openEnvelope),
    }),
} satisfies Art;
