import { BEASTS } from '../anims';
import { beastMoves } from '../beasts';
import { animsOf, sparkle, times, wave, type Effect } from '../effects';
import { figure } from '../figures';
import { shape } from '../icons';
import { moves } from '../moves';
import { at, C, dot, oval, path, rect, stroke, svg, TONE, word, type Tone } from '../pen';
import { PEOPLE } from '../people';
import { apart } from '../portraits';
import type { Art } from '../recipes';
import { crag } from '../world/buildings';

const person = (name: string) => apart(figure(PEOPLE[name], moves(PEOPLE[name].weapon).show.poses[0]), name);
const beast = (name: string) => BEASTS[name].draw(beastMoves(BEASTS[name].hops).show.poses[0], false);
const rays = (r: number, color: string, opacity: number) =>
    times(12, i => at(0, 0, path(`M0 0 L${-r / 9} ${-r} L${r / 9} ${-r}Z`, color, `opacity='${opacity}'`), 1, i * 30));
const stars = (w: number, h: number) => times(22, i => sparkle(((i * 173) % (w - 30)) + 15, ((i * 97) % (h - 30)) + 15, 3 + (i % 4) * 1.5));

/** A night scene in a gold frame. */
const scene = (w: number, h: number, body: string) =>
    svg(w, h, `<clipPath id='c'>${rect(2, 2, w - 4, h - 4, 16, '#000')}</clipPath><g clip-path='url(#c)'>${rect(0, 0, w, h, 0, 'url(#night)')}${stars(w, h)}${body}</g>`
        + rect(2, 2, w - 4, h - 4, 16, 'none', stroke(C.gold2, 3)));

/** Each system that opens by level: its colour, what it promises, and its picture around 0, 0. */
const OPENINGS: Record<string, [Tone, string, () => string]> = {
    skill: ['blue', '研習技能，招招制敵', () => at(0, 20, shape('book'), 2.3) + at(-74, -58, shape('bolt'), 1.2, -14) + at(76, -56, shape('sword'), 1.3)],
    god: ['red', '神將上陣，並肩作戰', () => at(0, 112, person('guard_male'), 1.7)],
    wing: ['violet', '羽翼進階，乘風而行', () => at(0, 0, shape('wing'), 3) + at(84, 76, shape('feather'), 0.9)],
    forge: ['orange', '三件合一，百鍊成鋼', () => at(0, 42, shape('anvil'), 2.3) + at(6, -52, shape('sword'), 1.7, 30)],
    mount: ['green', '策馬江湖，日行千里', () => at(0, 84, beast('deer'), 2) + at(82, 78, shape('saddle'), 1.05)],
    daily: ['gold', '每日活躍，寶箱常開', () => at(-24, -16, shape('calendar'), 2.3, -8) + at(58, 58, shape('chest'), 1.5)],
    recruit: ['pink', '廣招豪傑，群英薈萃', () => at(-58, 92, person('moon_female'), 1.25) + at(58, 92, person('archer_male'), 1.25) + at(0, 88, shape('ticket'), 1.1)],
    pet: ['jade', '悉心培養，獨當一面', () => at(-16, 104, person('fairy_female'), 1.6) + at(80, 104, beast('slime_blue'), 1)],
    realm: ['violet', '秘境尋寶，滿載而歸', () => at(-14, 10, shape('chest'), 2.6) + at(84, -56, shape('key'), 1.3, 20)],
    guild: ['red', '志同道合，共建公會', () => at(0, 0, shape('banner'), 2.8)],
    trial: ['blue', '層層挑戰，更上一樓', () => at(0, 96, crag('#7a6aa8', '#a89ad0'), 0.86) + at(6, -84, shape('flag'), 1.2)],
    arena: ['orange', '切磋較量，一戰成名', () => at(0, 0, shape('swords'), 2.8)],
    strengthen: ['jade', '千錘百鍊，戰力節節高', () => at(0, 20, shape('armor'), 2.4) + at(78, -62, shape('stone'), 1.2)],
    summit: ['gold', '百尺竿頭，更進一步', () => at(0, 0, shape('medal'), 2.7) + at(-92, -50, shape('star'), 0.8) + at(92, -50, shape('star'), 0.8)],
};

function openings(): Record<string, string> {
    const picture = (tone: Tone, body: string) => dot(0, 0, 112, TONE[tone][1], "opacity='.55' filter='url(#blur10)'")
        + dot(0, 0, 122, 'none', stroke(TONE[tone][0], 3, 0.7)) + body + sparkle(-112, -84, 14) + sparkle(118, -20, 10) + sparkle(-104, 84, 9);
    return Object.fromEntries(Object.entries(OPENINGS).flatMap(([name, [tone, promise, draw]]) => [
        [`opening_${name}_png`, svg(300, 300, at(150, 150, picture(tone, draw())))],
        // On the entry of the main screen
        [`opening_${name}_icon_png`, svg(72, 72, at(36, 36, picture(tone, draw()), 0.24))],
        [`opening_${name}_intro_png`, svg(480, 64, path('M0 32 L34 6 H446 L480 32 L446 58 H34Z', TONE[tone][2], stroke(C.gold2, 2)) + word(promise, 30, 240, 43, '#fff6d8', C.line))],
    ]));
}

const ringScene = (body: string) => scene(628, 220, at(430, 130, rays(330, '#ffe9a3', 0.08)) + oval(430, 226, 260, 52, C.night1) + body);

/** The right half of the open book, its spine at 0. */
const page = (fill: string, inset: number) =>
    path(`M0 ${-138 + inset} Q60 ${-160 + inset} ${312 - inset} ${-148 + inset} V${146 - inset} Q60 ${134 - inset} 0 ${154 - inset}Z`, fill, stroke(C.paperLine, 1.5));
const bothSides = (half: string) => half + at(0, 0, half, '-1 1');

const anim = (count: number, rate: number, [w, h]: [number, number], draw: Effect['draw']): Effect => ({ count, rate, room: [w, h, w, h], draw });

const twinkle = (t: number, i: number) => Math.abs(Math.sin((t + i * 0.37) * Math.PI));
const glitter = (count: number, w: number, h: number, r: number) =>
    anim(10, 10, [w + r, h + r], t => times(count, i => sparkle(w * Math.sin(i * 2.4 + 1), h * Math.cos(i * 3.9), 1 + (r - 1) * twinkle(t, i), C.gold1)));

const ANIMS: Record<string, Effect> = {
    // What calls for a tap in the task lists
    kuang_renwu: glitter(7, 104, 28, 10),
    kuang_renwu1: glitter(5, 52, 20, 9),
    tyanniu1: glitter(5, 92, 22, 9),
    ui_fdkuang: anim(8, 12, [170, 64], t => rect(-140 - 22 * t, -34 - 22 * t, 280 + 44 * t, 68 + 44 * t, 24, 'none', stroke(C.gold2, 6, 1 - t))),
    // The biography
    ts_2: glitter(8, 112, 60, 7),
    quill: anim(10, 8, [40, 42], t => at(0, 3 * wave(t), shape('feather'), 0.8, 5 * Math.cos(t * 2 * Math.PI))),
    ui_fs: anim(12, 12, [316, 190], t => {
        const edge = 300 * Math.cos((t + 0.04) * Math.PI), lift = 40 * Math.sin(t * Math.PI);
        return path(`M0 -134 Q${edge * 0.3} ${-156 - lift} ${edge} ${-142 - lift} V${138 - lift / 2} Q${edge * 0.3} ${126 - lift} 0 148Z`, 'url(#paper)', stroke(C.paperLine, 2));
    }),
};

/** Signs of the task panel's rows. */
const TAGS: Record<string, [string, Tone]> = { main: ['主線', 'orange'], guided: ['引導', 'blue'], biography: ['傳記', 'violet'], ring: ['日常', 'jade'] };

export default {
    sheet: () => ({
        ...Object.fromEntries(Object.entries(TAGS).map(([name, [text, tone]]) => [`task_tag_${name}_png`,
            svg(30, 56, rect(1, 1, 28, 54, 7, TONE[tone][2], stroke(TONE[tone][0], 1.5)) + [...text].map((sign, i) => word(sign, 20, 15, 24 + 23 * i, '#fff6d8', TONE[tone][2], 1)).join(''))])),
        expired_png: svg(48, 48, `<g filter='url(#low)'><circle cx='24' cy='23' r='20' fill='#fffaf0'/></g><circle cx='24' cy='23' r='17' fill='${C.slate2}' ${stroke(C.slate3, 2)}/>` + path('M24 13 V24 L31 28', 'none', stroke('#ffffff', 4))),
    }),
    singles: () => ({
        ...openings(),
        opening_title_png: svg(560, 120, at(280, 60, bothSides(path('M150 -26 H272 L246 8 L272 42 H150Z', C.red3, stroke(C.gold3, 2))))
            + rect(70, 14, 420, 80, 14, 'url(#red)', stroke(C.gold2, 4)) + word('新功能登場', 54, 280, 74, 'url(#gold)', C.red3, 7)),
        opening_rays_png: svg(560, 560, `<radialGradient id='r' gradientUnits='userSpaceOnUse' cx='0' cy='0' r='280'><stop stop-color='#ffe9a3'/><stop offset='1' stop-color='#ffe9a3' stop-opacity='0'/></radialGradient>`
            + at(280, 280, rays(280, 'url(#r)', 0.7))),
        opening_stage_png: scene(560, 380, at(280, 190, rays(360, '#ffe9a3', 0.07)) + oval(280, 400, 330, 84, C.night1)),
        biography_book_png: svg(644, 326, rect(2, 12, 640, 310, 16, 'url(#t-red)', stroke(C.red3, 3))
            + at(322, 162, bothSides(page(C.paper2, 0) + page('url(#paper)', 6)) + rect(-9, -132, 18, 280, 0, C.ink, "opacity='.22' filter='url(#blur4)'")
                + path('M0 -132 V148', 'none', stroke(C.paperLine, 2)))),
        biography_picture_png: svg(268, 162, rect(4, 4, 260, 154, 6, 'none', stroke(C.gold3, 7)) + rect(4, 4, 260, 154, 6, 'none', stroke(C.gold1, 2))),
        ring_20_png: ringScene(at(340, 196, beast('slime_pink'), 1.3) + at(540, 196, beast('slime_blue'), 1.3) + at(440, 200, beast('wolf'), 1.7)),
        ring_23_png: ringScene(at(335, 198, person('mage_female'), 1.1) + at(535, 198, person('archer_male'), 1.1) + at(435, 206, person('swordman_male'), 1.3)),
        ring_25_png: ringScene(at(335, 198, person('shadow_male'), 1.05) + at(545, 160, shape('chest'), 1.2) + at(440, 206, person('demon_king'), 1.3)),
    }),
    anims: () => animsOf(ANIMS),
    animAliases: { ui_fdsj: 'burst' },
} satisfies Art;
