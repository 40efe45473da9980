// Heads of the event windows, 680 by 230: the left half stays free for a title. Further on what single events show.
import { polar, sparkle, times } from '../effects';
import { shape } from '../icons';
import { crown, spikes } from '../motifs';
import { PROPS } from '../land';
import { at, C, dot, n, oval, path, rect, stroke, svg, TONE, type Tone } from '../pen';
import type { Art } from '../recipes';
import { aura, cloud, sky } from '../scenery';
import { wheelFace } from '../lotteries/draws.art';
import { buildings } from '../world/buildings';
import { beast, framed, hoard, person, SEASONS, stand, thing, vista } from '../world/vistas';

const W = 680, H = 230;
const line = (width = 3) => stroke(C.line, width);
const both = (draw: (side: number) => string) => draw(-1) + draw(1);
const inset = (drawing: string, x: number, y: number, size: number) => drawing.replace(/^<svg[^>]*width='([\d.]+)' height='([\d.]+)'[^>]*>/, (_, w, h) => `<svg x='${n(x - w * size / 2)}' y='${n(y - h * size / 2)}' width='${n(w * size)}' height='${n(h * size)}' viewBox='0 0 ${w} ${h}'>`);
const city = (name: string) => Object.entries(buildings()).find(([key]) => key === `city_${name}_png`)![1];

/** Darkens the side of the title. */
const quiet = (color: string) => `<defs><linearGradient id='quiet' x1='0' y1='0' x2='1' y2='0'><stop stop-color='${color}' stop-opacity='.86'/><stop offset='.42' stop-color='${color}' stop-opacity='.5'/><stop offset='.64' stop-color='${color}' stop-opacity='0'/></linearGradient></defs>${rect(0, 0, W, H, 0, 'url(#quiet)')}`;
const garland = times(9, i => at(i * 86 - 4, 0, path('M0 0 Q43 40 86 0', 'none', stroke('#7a1f1a', 4)) + times(3, k => at(14 + k * 28, [16, 22, 16][k], path('M-11 0 H11 L0 22Z', [C.red2, C.gold2, '#3fb08f'][(i + k) % 3], line(2)), 1, (k - 1) * -12))));
const fireworks = ([[400, 52, 'red'], [500, 34, 'gold'], [600, 60, 'violet'], [330, 40, 'blue']] as [number, number, Tone][]).map(([x, y, tone]) => at(x, y, times(12, i => { const [a, b] = polar(i * 30, 14), [c, d] = polar(i * 30, 34); return path(`M${a} ${b} L${c} ${d}`, 'none', stroke(TONE[tone][i % 2], 4)) + dot(c, d, 3, '#ffffff'); }))).join('');
const day = vista(W, H, SEASONS.spring, .8, .6), dusk = vista(W, H, SEASONS.dusk, .8, .6), night = vista(W, H, SEASONS.night, .8, .62), fall = vista(W, H, SEASONS.autumn, .8, .6), snow = vista(W, H, SEASONS.winter, .8, .6);
const glory = (x: number, color: string) => `<radialGradient id='glory' gradientUnits='userSpaceOnUse' cx='${x}' cy='130' r='224'><stop offset='.5' stop-color='${color}'/><stop offset='1' stop-color='${color}' stop-opacity='0'/></radialGradient>`
    + path(times(14, i => { const [a, b] = polar(i * 25.7 - 4, 230), [c, d] = polar(i * 25.7 + 4, 230); return `M${x} 130 L${n(x + a)} ${n(130 + b)} L${n(x + c)} ${n(130 + d)}Z`; }), 'url(#glory)', "fill-opacity='.18'");
const plain = (...colors: string[]) => sky(W, H, ...colors);

const HEADS: Record<string, () => string> = {
    opening: () => day + garland + quiet('#2f7f5a') + inset(city('palace'), 560, 100, .82) + person(412, 218, 'swordman_male', 'show', .95, -1),
    festival: () => night + fireworks + quiet('#2a1a5a') + inset(wheelFace(8, 230, 'rose'), 544, 122, .34) + person(462, 220, 'laobanniang', 'show', .95, -1) + both(s => at(544 + s * 104, 40, shape('lantern', 'red'), .9)),
    merged: () => dusk + quiet('#3a2a6c') + both(s => inset(city(s < 0 ? 'war' : 'guild'), 524 + s * 70, 108, .58)) + at(524, 168, shape('swords'), 1.1) + person(392, 220, 'guard_male', 'show', .85, -1),
    carnival: () => plain('#ff9a7a', '#ffd07a', '#ffe9b0') + glory(560, '#ffffff') + garland + quiet('#b8324e') + inset(wheelFace(12, 230, 'paper'), 566, 120, .36) + person(436, 220, 'monkey_male', 'show', .95, -1),
    recharge: () => plain('#5a2a8a', '#a04ac0', '#f0a0c8') + glory(540, '#ffe9a3') + quiet('#3a1a5c') + hoard(540, 118, 1) + thing(430, 176, 'diamond', .9, 'violet') + thing(642, 170, 'diamond', .8, 'pink'),
    /** Someone stands on the stage at 565, 196. */
    stage: () => plain('#2f2a7c', '#7a4ac0', '#e0a0e0') + glory(565, '#ffe9a3') + quiet('#1b1640') + aura(565, 130, 130, '#ffe9a3', .6) + oval(565, 204, 104, 18, 'url(#goldRim)', line(3)) + oval(565, 198, 88, 13, 'url(#t-white)', stroke(C.gold3, 2.4)) + times(14, i => sparkle(392 + i * 21, 24 + i * 61 % 140, 4 + i % 3 * 3)),
    spending: () => fall + quiet('#7a3a1a') + inset(city('shop'), 556, 102, .8) + person(426, 220, 'trader_male', 'show', .95, -1) + thing(634, 190, 'coins', .8),
    draw: () => plain('#1d2447', '#4a3a9c', '#a86cc0') + glory(552, '#bfe6ff') + quiet('#1b1640') + both(s => at(552 + s * 70, 128, shape('card', s < 0 ? 'blue' : 'red'), 1.7, s * 16)) + thing(552, 108, 'card', 2.1, 'violet') + thing(420, 180, 'ticket', .8) + thing(642, 190, 'ticket', .7, 'violet') + times(12, i => sparkle(400 + i * 23, 30 + i * 53 % 150, 6 + i % 3 * 3)),
    exchange: () => day + quiet('#1f6a6a') + inset(city('auction'), 556, 102, .8) + thing(430, 180, 'box', .95, 'red') + thing(634, 184, 'scroll', .85, 'gold'),
    ranking: () => plain('#8a1f2a', '#e0563a', '#ffc87a') + glory(548, '#fff2bd') + quiet('#5a1420') + thing(548, 104, 'cup', 2) + person(440, 220, 'dawn_knight', 'show', .9, -1) + person(626, 220, 'mage_female', 'show', .9),
    login: () => day + quiet('#2a6aa8') + thing(552, 108, 'calendar', 2) + thing(456, 176, 'box', .9, 'green') + thing(640, 176, 'box', .9, 'red') + beast(392, 216, 'fox', .8, -1),
    boss: () => dusk + quiet('#2a1030') + person(566, 222, 'demon_king', 'show', 1.25) + person(398, 220, 'axe_male', 'show', .85, -1) + aura(566, 130, 110, '#ff7a5a', .4),
    new_year: () => snow + quiet('#8a1f2a') + beast(544, 210, 'stone_lion', 1.5) + both(s => at(544 + s * 100, 44, shape('lantern', 'red'), 1)) + thing(424, 184, 'coins', .8) + person(404, 220, 'fox_female', 'show', .8, -1),
    love: () => plain('#d8608a', '#ff9fb8', '#ffe0e8') + quiet('#a3346a') + person(500, 220, 'swordman_male', 'show', 1, -1) + person(604, 220, 'mage_female', 'show', 1) + thing(552, 62, 'heart', 1) + times(9, i => at(396 + i * 33, 30 + i * 61 % 90, shape('heart'), .26, i * 17 % 40 - 20)),
    summer: () => plain('#5fb4f0', '#bff0f4', '#e8fbff') + times(4, i => cloud(370 + i * 92, [56, 34, 70, 40][i], .4, '#ffffff', '#bff0f4')) + rect(0, 116, W, 114, 0, '#3a9fd0') + times(16, i => path(`M${n(250 + i * 83 % 430)} ${130 + i % 5 * 18} q12 -9 24 0 t24 0`, 'none', "stroke='#bff0f4' stroke-width='3' stroke-linecap='round' opacity='.8'")) + quiet('#1f5f8a') + stand(418, 196, PROPS.boat, .8) + path('M430 240 Q470 176 580 172 Q690 170 730 240Z', '#f0dba8', line(3)) + stand(628, 204, PROPS.tree, .62) + person(552, 216, 'river_angler', 'show', .95, -1) + thing(636, 192, 'chest', .9),
};

// Altars on one long map, 1500 by 520: they stand at 160, 455, 750, 1045 and 1340, their feet at 360

const altars = () => svg(1500, 520, vista(1500, 520, SEASONS.dusk, 1.3, .5) + path('M-20 396 Q200 350 420 400 T860 396 T1300 400 T1520 380', 'none', stroke('#5f4f8c', 58)) + path('M-20 396 Q200 350 420 400 T860 396 T1300 400 T1520 380', 'none', stroke('#dccdec', 46))
    + [0, 1, 2, 3, 4].map(i => at(160 + i * 295, 366, oval(0, 8, 100, 26, '#4f429c', line(3)) + oval(0, 0, 100, 26, 'url(#t-white)', line(3)) + oval(0, -1, 74, 17, 'none', `${stroke(C.gold2, 3)} stroke-dasharray='9 7'`))).join(''));
const altar = (tone: Tone) => svg(190, 230, aura(95, 80, 88, TONE[tone][0], .9) + oval(95, 214, 80, 12, C.line, "opacity='.25'") + at(95, 212, path('M-62 0 L-50 -46 H50 L62 0Z', 'url(#t-white)', line(3.2)) + rect(-58, -64, 116, 22, 7, `url(#t-${tone})`, line(3.2)) + path('M-20 -64 L-26 -86 H26 L20 -64Z', 'url(#gold)', line(3)) + path('M0 -196 Q42 -148 32 -114 Q20 -88 0 -88 Q-24 -88 -34 -114 Q-36 -138 -17 -152 Q-12 -140 0 -196Z', `url(#t-${tone})`, stroke(TONE[tone][2], 3.2)) + path('M2 -146 Q22 -122 12 -106 Q0 -94 -12 -106 Q-16 -122 2 -146Z', '#ffffff', "opacity='.8'") + path(spikes(5, 17, 8), 'url(#gold)', line(2.2)).replace('<path', "<path transform='translate(0 -22)'")));

/** The pass as an open book, 640 by 300. */
const pass = () => svg(640, 300, oval(320, 286, 270, 12, C.line, "opacity='.25'") + path('M22 34 Q170 2 320 40 Q470 2 618 34 V272 Q470 240 320 278 Q170 240 22 272Z', 'url(#t-violet)', line(3.6)) + path('M38 30 Q180 8 316 46 V262 Q180 226 38 252Z M602 30 Q460 8 324 46 V262 Q460 226 602 252Z', 'url(#t-paper)', line(3))
    + path('M316 46 V262 M324 46 V262', 'none', stroke(C.paperLine, 3)) + path('M58 54 Q180 36 298 66 M342 66 Q460 36 582 54', 'none', stroke(C.gold2, 5)) + at(320, 26, path('M-18 0 H18 V74 L0 58 L-18 74Z', 'url(#red)', line(3)) + at(0, 26, crown('gold'), .4)));
/** Where the best stands, 320 by 120; the top is at 160, 36. */
const honour = () => svg(320, 120, oval(160, 104, 148, 14, C.line, "opacity='.25'") + path('M20 60 V88 A140 24 0 0 0 300 88 V60Z', 'url(#t-red)', line(3.2)) + oval(160, 60, 140, 26, 'url(#goldRim)', line(3.2)) + path('M52 36 V56 A108 20 0 0 0 268 56 V36Z', 'url(#t-violet)', line(3.2)) + oval(160, 36, 108, 20, 'url(#goldRim)', line(3.2)) + oval(160, 35, 88, 15, '#fff6dc', stroke(C.gold3, 2.4)) + at(160, 84, path(spikes(5, 15, 7), 'url(#gold)', line(2.2))) + [66, 254].map(x => at(x, 82, path(spikes(5, 10, 4.6), 'url(#gold)', line(2)))).join(''));

export default {
    singles: () => ({
        ...Object.fromEntries(Object.entries(HEADS).map(([name, draw]) => [`event_${name}_png`, framed(W, H, draw())])), altar_road_png: altars(), ...Object.fromEntries((['jade', 'blue', 'violet', 'orange', 'red'] as const).map((tone, i) => [`event_altar_${i + 1}_png`, altar(tone)])), pass_book_png: pass(), honour_stand_png: honour(),
    }),
    aliases: { q8_bg060_2_png: 'event_opening_png', q8_bg060_11_png: 'event_recharge_png', q8_bg060_13_png: 'event_draw_png', q8_bg060_12_png: 'event_ranking_png', jpg37_1_jpg: 'event_exchange_png', jpg37_2_jpg: 'event_festival_png', wld_wd00388_3_png: 'event_new_year_png' },
} satisfies Art;
