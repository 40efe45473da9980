import { animsOf, halo, sparkle, times, wave, type Effect } from '../effects';
import { shape } from '../icons';
import { finePill, runestone, tally } from '../items/things';
import { crown, glint, hammer, up } from '../motifs';
import { at, C, dot, oval, path, rect, stroke, svg, TONE, word, type Tone } from '../pen';
import type { Art } from '../recipes';
import { beast, framed, hoard, person, SEASONS, thing, vista } from '../world/vistas';

const CHEST_TONES: Tone[] = ['brown', 'green', 'blue', 'violet', 'orange', 'red', 'gold'];

const emptied = (tone: Tone) => path('M-30 -4 L-25 -32 H25 L30 -4Z', TONE[tone][2], stroke(C.line, 3)) + path('M-30 -4 L-24 -14 H24 L30 -4Z', C.line)
    + rect(-30, -4, 60, 34, 4, TONE[tone][1], stroke(C.line, 3)) + rect(-30, -4, 60, 8, 2, C.gold3, stroke(C.line, 2))
    + path('M-12 14 L-3 23 L15 4', 'none', stroke(C.line, 10)) + path('M-12 14 L-3 23 L15 4', 'none', stroke('#7be08a', 5));

/** Shut, ready and emptied. */
const chests = () => Object.fromEntries(CHEST_TONES.flatMap((tone, i) => [
    shape('chest', tone),
    dot(0, 0, 30, '#ffe27a', "filter='url(#blur4)'") + at(0, 0, shape('chest', tone), 1.05, -7) + sparkle(-28, -26, 10) + sparkle(30, -16, 7),
    emptied(tone),
].map((body, state) => [`bx${i + 1}_${state + 1}_png`, svg(160, 160, at(80, 80, body, 2))])));

/** By achievement type. */
const TASK_SIGNS: Record<number, [string, Tone]> = {
    111001: ['calendar', 'orange'], 111002: ['helmet', 'red'], 111003: ['anvil', 'violet'], 111004: ['swords', 'blue'], 111005: ['lantern', 'jade'],
    111006: ['sword', 'orange'], 111007: ['book', 'blue'], 111011: ['ticket', 'pink'], 111021: ['shop', 'green'], 111101: ['stone', 'jade'],
    111102: ['box', 'orange'], 111103: ['helmet', 'violet'], 111201: ['coins', 'green'], 111202: ['banner', 'blue'],
};

/** The prizes of the first two weeks. The first day shows the third's picture, so that is a plain gift. */
const DAY_SIGNS = [
    ...['diamond', 'card', 'box', 'ticket', 'saddle', 'chest', 'scroll'].map(name => shape(name)),
    shape('diamond', 'violet'), shape('peach'), runestone('orange', hammer('white')), tally('blue', glint('gold')), finePill('blue', crown('gold')),
    runestone('dark', up('pink')), shape('diamond'),
];
const OPENING_DAYS = { _2: '神將來投', _3: '羽翼進階', '': '廣招豪傑', _1: '神獸之約' };

const rays = (r: number, opacity: number) => times(12, i => at(0, 0, path(`M0 0 L${-r / 9} ${-r} L${r / 9} ${-r}Z`, '#ffe9a3', `fill-opacity='${opacity}'`), 1, i * 30));
const night = (w: number, h: number, x: number, body = '') => framed(w, h, rect(0, 0, w, h, 0, 'url(#night)') + at(x, h * .55, rays(h, .08))
    + times(24, i => sparkle((i * 173) % w, (i * 97) % h, 3 + (i % 4) * 1.5)) + oval(x, h + 14, w * .42, h * .22, C.night1) + body);
const heading = (text: string) => word(text, 46, 170, 84, '#ffe9a3', C.line, 4);
const banner = (text: string, body: string) => night(640, 200, 490, body + heading(text));

const bobbingChest: Effect = {
    count: 12, rate: 10, room: [150, 130, 150, 130],
    draw: t => halo(95, '#ffe27a', .7) + at(0, 6 * wave(t), shape('chest', 'red'), 3)
        + times(6, i => sparkle(125 * Math.sin(i * 2.4 + 1), 100 * Math.cos(i * 3.9), 3 + 11 * Math.abs(Math.sin((t + i * .37) * Math.PI)))),
};

export default {
    sheet: () => ({
        ...chests(),
        ...Object.fromEntries(Object.entries(TASK_SIGNS).map(([type, [name, tone]]) => [`achieve_${type}_png`,
            svg(88, 88, dot(44, 44, 41, TONE[tone][2], stroke(C.gold2, 3)) + dot(44, 44, 33, TONE[tone][1], "opacity='.6'") + thing(44, 44, name, .82))])),
        ...Object.fromEntries(DAY_SIGNS.map((sign, i) => [`vxbg1033_${i + 1}_png`, svg(80, 80, at(40, 40, sign))])),
        ...Object.fromEntries(Object.entries(OPENING_DAYS).map(([end, text]) => [`wld_wd00503${end}_png`, svg(160, 46, word(text, 34, 80, 36, '#ffe9a3', C.line, 4))])),
    }),
    singles: () => ({
        login_stage_png: night(640, 440, 320),
        online_banner_png: banner('在線有禮', hoard(500, 140, .9) + thing(385, 70, 'lantern', 1.2)),
        sign_in_banner_png: banner('每日簽到', at(470, 100, shape('calendar'), 2.1, -8) + thing(560, 140, 'box', 1.2)),
        loop_goals_png: banner('招募好禮', person(440, 186, 'moon_female', 'show', 1.2, -1) + person(550, 186, 'archer_male', 'show', 1.2)),
        loop_packages_png: banner('限時禮包', thing(490, 105, 'box', 2.2, 'red') + thing(400, 145, 'box', 1.1, 'blue') + thing(580, 148, 'diamond', 1)),
        loop_drops_png: framed(640, 340, vista(640, 340, SEASONS.autumn) + person(190, 300, 'swordman_male', 'atk', 1.4, -1) + beast(350, 296, 'wolf', 1.3)
            + hoard(520, 270, .9) + word('慶典掉落', 52, 320, 76, '#ffe9a3', C.line, 4)),
        jpg14_jpg: framed(640, 220, vista(640, 220, SEASONS.spring, .8) + person(380, 200, 'swordman_male', 'atk', 1.15, -1) + beast(520, 196, 'wolf', 1.1)),
        jpg15_jpg: framed(640, 220, vista(640, 220, SEASONS.night, .8) + person(320, 200, 'fairy_female', 'stand', 1, -1) + person(410, 204, 'guard_male', 'atk', 1.1, -1)
            + person(550, 204, 'demon_king', 'stand', 1.3)),
    }),
    anims: () => animsOf({ ui_bxxx: bobbingChest }),
    animAliases: { sc: 'cw' },
} satisfies Art;
