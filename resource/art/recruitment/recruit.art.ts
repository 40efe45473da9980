import { animsOf, burst, column, fade, sparkle, times, wave, type Effect } from '../effects';
import { at, C, dot, oval, path, QUALITY, rect, stroke, svg, TONE, word, type Tone } from '../pen';
import type { Art } from '../recipes';
import { framed, moon, person, thing } from '../world/vistas';

const sky = (w: number, h: number, top: string, low: string) =>
    `<linearGradient id='sky' x1='0' y1='0' x2='0' y2='1'><stop stop-color='${top}'/><stop offset='1' stop-color='${low}'/></linearGradient>` + rect(0, 0, w, h, 0, 'url(#sky)')
    + times(Math.round(w * h / 7000), i => sparkle((i * 197 + i * i * 13) % w, (i * 89 + i * i * 7) % (h * .8), 2 + i % 4, i % 3 ? '#ffffff' : C.gold1));

const glow = (x: number, y: number, r: number, color: string) => times(4, i => dot(x, y, r * (1 - i / 5), color, "opacity='.12' filter='url(#blur10)'"));

const pillar = (x: number, foot: number, tone: Tone, w = 38) => rect(x - w / 2, -4, w, foot, 0, TONE[tone][1], stroke(C.line, 3)) + rect(x - w / 2 + 5, 0, w / 5, foot - 6, 3, TONE[tone][0], "opacity='.5'")
    + rect(x - w / 2 - 7, foot - 22, w + 14, 24, 5, 'url(#gold)', stroke(C.line, 3)) + rect(x - w / 2 - 3, 46, w + 6, 12, 4, 'url(#gold)', stroke(C.line, 2.5));

const floor = (w: number, h: number, y: number, color: string) => rect(0, y, w, h - y, 0, color) + path(`M0 ${y} H${w}`, 'none', stroke(C.gold2, 3, .7))
    + times(11, i => path(`M${w / 2 + (i - 5) * 64} ${y} L${w / 2 + (i - 5) * 130} ${h}`, 'none', stroke('#ffffff', 2, .1)));

/** A round stage of two steps with a ring of light; `y` is where one stands. */
const dais = (x: number, y: number, r: number, tone: Tone) => [[1.25, 34], [1, 0]].map(([size, down]) =>
    oval(x, y + down + 18, r * size, r * size * .24, TONE[tone][2], stroke(C.line, 3)) + oval(x, y + down, r * size, r * size * .24, `url(#t-${tone})`, stroke(C.gold2, 3))).join('')
    + oval(x, y, r * .72, r * .16, 'none', `${stroke(C.gold1, 3)} stroke-dasharray='14 9'`);

const wheel = (x: number, y: number, r: number, color: string) => dot(x, y, r, 'none', stroke(color, 4, .6)) + dot(x, y, r * .84, 'none', `${stroke(color, 9, .3)} stroke-dasharray='4 18'`)
    + times(3, i => at(x, y, rect(-r * .55, -r * .55, r * 1.1, r * 1.1, 0, 'none', stroke(color, 2, .35)), 1, i * 30));

const brazier = (x: number, y: number, tone: Tone) => at(x, y, glow(0, -90, 60, TONE[tone][0]) + path('M0 -140 Q34 -100 20 -76 H-20 Q-32 -98 -10 -114 Q-2 -120 0 -140Z', `url(#t-${tone})`, stroke('#ffffff', 2, .7))
    + path('M-36 -78 H36 Q32 -50 9 -46 V-12 L24 0 H-24 L-9 -12 V-46 Q-32 -50 -36 -78Z', 'url(#gold)', stroke(C.line, 3)));

const drapes = (w: number, color: string) => times(6, i => path(`M${i * w / 6} 0 q${w / 12} 56 ${w / 6} 0Z`, color, stroke(C.gold2, 3)));

const hall = () => framed(632, 300, sky(632, 300, '#2a1440', '#7a2f52') + glow(104, 170, 150, '#ffcf7a') + wheel(104, 160, 104, C.gold1) + floor(632, 300, 236, '#4a1f38')
    + pillar(226, 244, 'red', 26) + pillar(620, 244, 'red', 26) + drapes(632, '#a82438') + thing(34, 70, 'lantern', .7) + oval(104, 280, 86, 15, '#a82438', stroke(C.gold2, 3)));

const stage = () => framed(632, 420, sky(632, 420, C.night1, '#6a4a9a') + glow(316, 210, 210, '#ffd98a') + wheel(316, 200, 160, C.gold1) + floor(632, 420, 316, '#2f2a5c')
    + pillar(34, 330, 'violet') + pillar(598, 330, 'violet') + dais(316, 346, 150, 'violet'));

const altar = () => framed(632, 560, sky(632, 560, '#0f2340', '#1f6a78') + moon(520, 130, 34) + glow(316, 280, 230, '#8affe0') + wheel(316, 270, 186, '#b8fff0')
    + path('M0 400 L70 270 L150 370 L230 320 L316 400 L420 310 L500 370 L570 260 L632 380 V420 H0Z', '#123c52') + floor(632, 560, 396, '#16304a') + dais(316, 436, 170, 'jade') + brazier(70, 470, 'jade') + brazier(562, 470, 'jade'));

const kingAltar = () => framed(632, 500, sky(632, 500, '#2a0f3e', '#a03a6e') + glow(316, 200, 220, '#ffc4e6') + wheel(316, 200, 160, C.gold1) + floor(632, 500, 350, '#3a1440') + dais(316, 380, 160, 'pink')
    + fade(.9, person(160, 360, 'moon_king', 'show', 1.3, -1) + person(472, 360, 'night_king', 'show', 1.3)) + person(316, 384, 'sun_king', 'show', 1.8) + brazier(52, 450, 'violet') + brazier(580, 450, 'violet'));

const cloud = (x: number, y: number, size: number) => at(x, y, path('M-80 20 Q-90 -10 -54 -10 Q-46 -44 -8 -32 Q24 -54 44 -18 Q90 -20 80 20Z', '#fff6e0', "opacity='.5'"), size);

const palace = () => framed(632, 560, sky(632, 560, '#2a2468', '#e8a05a') + glow(316, 280, 240, '#fff0ae') + wheel(316, 280, 180, '#fff6cf') + cloud(150, 400, 1.2) + cloud(500, 380, 1) + floor(632, 560, 430, '#6a3f3a')
    + pillar(24, 470, 'gold', 46) + pillar(608, 470, 'gold', 46) + dais(316, 470, 170, 'brown'));

const showSky = (w: number) => svg(w, 1440, sky(w, 1440, '#140f2e', '#46336e') + glow(w / 2, 580, 420, '#b58aff') + wheel(w / 2, 580, 320, C.gold1) + oval(w / 2, 830, 220, 44, C.gold1, "opacity='.25' filter='url(#blur10)'")
    + (w > 960 ? [-1, 1].map(side => glow(w / 2 + side * 800, 760, 240, '#7a5cc8') + fade(.4, wheel(w / 2 + side * 800, 760, 170, C.gold1))).join('') : ''));

/** A card, 200 x 280 at size 1. */
const card = (tone: Tone, middle: string, size = 1) => svg(200 * size, 280 * size, at(0, 0, rect(3, 3, 194, 274, 18, 'url(#goldRim)', stroke(C.line, 4)) + rect(12, 12, 176, 256, 12, TONE[tone][2])
    + glow(100, 126, 78, TONE[tone][0]) + wheel(100, 126, 76, TONE[tone][0]) + middle + times(4, i => sparkle(32 + (i % 2) * 136, 34 + (i >> 1) * 212, 11, C.gold1)), size));

const banner = (tone: Tone, figures: string[], prize: string) => framed(600, 200, sky(600, 200, C.night1, TONE[tone][2]) + glow(470, 110, 150, TONE[tone][0]) + wheel(470, 110, 120, C.gold1)
    + figures.map((name, i) => person(430 + i * 100, 186, name, 'show', 1.2)).join('') + thing(352, 156, prize, .8));

const badge = (text: string, tone: Tone, w = 76) => svg(w, 34, rect(2, 2, w - 4, 30, 14, `url(#t-${tone})`, stroke('#ffffff', 2.5)) + word(text, 17, w / 2, 24, '#ffffff', TONE[tone][2], 3));

const GRADES = ['N', 'N', 'R', 'R', 'SR', 'SSR', 'SSR+', 'UR', 'UR+'];

const chosenGlow: Effect = { count: 12, rate: 10, room: [116, 156, 116, 156], draw: t => fade(.75 + .25 * wave(t), rect(-101, -141, 202, 282, 18, 'none', `${stroke(C.gold1, 6)} filter='url(#glow)'`)) };

export default {
    sheet: () => ({
        ...Object.fromEntries(QUALITY.map(([light, , deep], i) => [`vxwd512_${i + 1}_png`, svg(320, 110, word(GRADES[i], 84, 160, 88, light, deep, 12))])),
        vxbg1259_1_png: card('blue', person(100, 206, 'swordman_male', 'show', 1.2)),
        vxbg1260_1_png: card('jade', person(100, 206, 'fairy_female', 'show', 1.2)),
        vxbg1261_1_png: card('red', person(100, 206, 'demon_king', 'show', 1.2)),
        altar_choose_png: card('jade', path('M100 90 V162 M64 126 H136', 'none', stroke(C.gold1, 14))),
        wld_wd00396_1_png: badge('VIP2', 'orange'),
        wld_wd00399_2_png: badge('VIP4', 'orange'),
        recruit_sale_png: badge('特價', 'red'),
        recruit_free_png: badge('免費', 'green'),
        recruit_chosen_png: svg(304, 300, rect(4, 4, 296, 292, 12, 'none', stroke(C.gold2, 8)) + rect(9, 9, 286, 282, 8, 'none', stroke('#ffffff', 3))),
    }),
    singles: () => ({
        recruit_hall_png: hall(),
        recruit_stage_png: stage(),
        recruit_sky_jpg: showSky(960),
        recruit_sky_web_jpg: showSky(2744),
        recruit_card_png: card('violet', thing(100, 126, 'star', 1.3), 1.2),
        altar_scene_png: altar(),
        altar_banner_png: banner('jade', ['moon_female', 'guard_male'], 'orb'),
        king_altar_scene_png: kingAltar(),
        palace_scene_png: palace(),
        vxbg1260_2_png: banner('jade', ['fairy_female', 'archer_male'], 'heart'),
        vxbg1261_2_png: banner('red', ['demon_king', 'mage_female'], 'card'),
        wld_wd229_1_png: banner('blue', ['guard_male', 'moon_female'], 'calendar'),
        wld_wd229_2_png: banner('violet', ['laobanniang', 'swordman_male'], 'ticket'),
    }),
    anims: () => animsOf({ ui_ck001: chosenGlow, ui_zhaomu: burst('violet', 220, 12), ui_zhaomu2: burst('gold', 280, 14), ui_zszh05: burst('jade', 170, 12), ui_zszh06: column('jade', 260) }),
    animAliases: { ui_zszh07: 'stars', ui_hqjs: 'stars' },
} satisfies Art;
