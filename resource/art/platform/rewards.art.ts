import { at, dot, path, rect, stroke } from '../pen';
import type { Art } from '../recipes';
import { SEASONS, thing } from '../world/vistas';
import { banner } from './banner';

const INK = '#3a2412';

const seal = thing(0, 0, 'shield', 2.3, 'blue') + dot(46, 52, 34, '#2fb457', stroke('#ffffff', 5)) + path('M30 52 l12 13 l21 -26', 'none', stroke('#ffffff', 8));

const screen = rect(-104, -66, 208, 132, 10, '#2c2a60', stroke(INK, 4)) + rect(-92, -54, 184, 98, 6, '#6fb6f2')
    + [-112, 112].map(x => rect(x - 10, -82, 20, 164, 9, '#f2b943', stroke(INK, 3))).join('')
    + dot(0, -5, 36, '#e2503c', stroke('#ffffff', 5)) + path('M-11 -23 L21 -5 L-11 13Z', '#ffffff')
    + path('M-88 55 H88', 'none', stroke('#6a64a8', 6)) + path('M-88 55 H26', 'none', stroke('#ffd978', 6));

const phone = at(0, 0, rect(-58, -100, 116, 200, 18, '#2c2a60', stroke(INK, 4)) + rect(-49, -84, 98, 160, 8, '#bfe6ff') + dot(0, 88, 6, '#d8cdf0')
    + path('M-13 -62 H13 V-14 H34 L0 26 L-34 -14 H-13Z', '#2fb457', stroke('#ffffff', 4)) + path('M-32 34 V52 H32 V34', 'none', stroke('#2f6fb4', 7)), 1, 8);

export default {
    singles: () => ({
        certification_banner_png: banner(SEASONS.spring, 'guard_male', seal),
        advert_banner_png: banner(SEASONS.night, 'lute_fairy', screen),
        app_banner_png: banner(SEASONS.autumn, 'fox_female', phone),
    }),
} satisfies Art;
