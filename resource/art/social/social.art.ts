// Chat, mail, marriage and the camp.
import { n, polar, sparkle, times } from '../effects';
import { shape } from '../icons';
import { both, polygon } from '../motifs';
import { at, C, dot, oval, path, rect, stroke, svg, TONE, word, type Tone } from '../pen';
import type { Art } from '../recipes';
import { aura } from '../scenery';
import { framed, SEASONS, vista } from '../world/vistas';

const line = (width = 3) => stroke(C.line, width);

// Emoji, 64 by 64

const EYE = {
    open: both(oval(9, -4, 3.6, 5, C.line) + dot(8, -6, 1.5, '#fff')), happy: both(path('M4 -3 q5 -8 10 0', 'none', line(3.2))), shut: both(path('M4 -5 q5 5 10 0', 'none', line(3.2))),
    wide: both(dot(10, -5, 7, '#fff', line(2.4)) + dot(9, -4, 3, C.line)), cross: both(path('M5 -9 L14 -4 L5 0', 'none', line(3))), wink: oval(-9, -4, 3.6, 5, C.line) + path('M4 -4 q5 -5 10 0', 'none', line(3.2)),
    flat: both(path('M4 -4 H14', 'none', line(3.2))), heart: both(at(10, -5, path('M0 7 Q-9 0 -5 -5 Q-1 -8 0 -3 Q1 -8 5 -5 Q9 0 0 7Z', 'url(#t-red)', line(1.8)), 1.1)), star: both(at(10, -5, path('M0 -8 L2.4 -2.4 L8 -2 L3.6 1.6 L5 7 L0 4 L-5 7 L-3.6 1.6 L-8 -2 L-2.4 -2.4Z', 'url(#t-gold)', line(1.6)))),
    angry: both(oval(9, -2, 3.4, 4.4, C.line) + path('M3 -8 L15 -13', 'none', line(3.2))), dizzy: both(path('M10 -5 m-1 0 a2 2 0 0 1 3 2 a5 5 0 0 1 -8 -1 a6 6 0 0 1 10 -5', 'none', line(2.2))),
};
const MOUTH = {
    smile: path('M-9 7 Q0 17 9 7', 'none', line(3.2)), laugh: path('M-12 6 H12 Q10 21 0 21 Q-10 21 -12 6Z', '#8a2b2b', line(2.6)) + path('M-6 18 Q0 12 6 18 Q0 21 -6 18Z', '#ff8a8a'), sad: path('M-8 14 Q0 6 8 14', 'none', line(3.2)), oh: oval(0, 12, 5, 6.5, '#8a2b2b', line(2.6)),
    flat: path('M-7 11 H7', 'none', line(3.2)), wave: path('M-10 11 q5 -6 10 0 t10 0', 'none', line(3)), kiss: path('M-2 6 q7 2 1 5 q7 2 -1 6', 'none', line(2.8)), tongue: path('M-10 7 Q0 15 10 7', 'none', line(3)) + path('M0 11 H8 V16 Q8 22 4 22 Q0 22 0 16Z', '#ff7f8f', line(2.2)), grit: rect(-10, 6, 20, 10, 4, '#fff', line(2.6)) + path('M-4 6 V16 M3 6 V16 M-10 11 H10', 'none', line(1.6)),
};
const blush = both(oval(18, 5, 4.6, 3, '#ff7f7f', "opacity='.6'"));
const tear = both(path('M12 3 Q19 14 12 18 Q5 14 12 3Z', '#7fd0ff', stroke('#2f7fc0', 1.6)));
const FACES: [tone: Tone, eyes: keyof typeof EYE, mouth: keyof typeof MOUTH, more?: string][] = [
    ['gold', 'open', 'smile', blush], ['gold', 'happy', 'laugh', blush], ['gold', 'wink', 'tongue', blush], ['gold', 'heart', 'smile', blush], ['gold', 'star', 'laugh'], ['gold', 'happy', 'kiss', blush + at(23, 14, shape('heart'), .26)],
    ['gold', 'shut', 'sad', tear], ['blue', 'cross', 'wave', tear], ['red', 'angry', 'grit', both(path('M22 -24 q7 -2 5 -8', 'none', stroke('#ffffff', 3)))], ['gold', 'wide', 'oh'], ['gold', 'flat', 'flat', at(24, -14, path('M0 -7 Q8 5 0 9 Q-8 5 0 -7Z', '#7fd0ff', stroke('#2f7fc0', 1.6)))],
    ['green', 'dizzy', 'wave'], ['violet', 'angry', 'smile', both(path('M12 -24 Q22 -30 24 -38 Q30 -24 22 -16Z', 'url(#t-violet)', line(2.6)))], ['gold', 'shut', 'oh', at(20, -20, word('Z', 18, 0, 4, '#ffffff', C.line, 3.4))], ['gold', 'star', 'grit', path('M-28 -12 Q0 -26 28 -12 L27 -5 Q0 -18 -27 -5Z', 'url(#t-red)', line(2.4))],
];
const THINGS = [at(0, 0, path('M-26 -2 H-12 V26 H-26Z', 'url(#t-blue)', line(2.8)) + path('M-12 0 L-2 -12 V-24 Q8 -30 10 -18 L8 -6 H22 Q28 -4 25 3 Q28 8 24 12 Q25 18 20 20 Q18 26 12 26 H-12Z', 'url(#t-gold)', line(3))), at(0, 0, shape('flower', 'pink'), .86), at(0, 0, shape('heart'), .86), at(0, 0, shape('swords'), .86), at(0, 0, shape('cup'), .86)];
const emoji = (i: number) => {
    if (i >= FACES.length) return svg(64, 64, at(32, 32, THINGS[i - FACES.length]));
    const [tone, eyes, mouth, more = ''] = FACES[i];
    return svg(64, 64, at(32, 34, dot(0, 0, 27, `url(#t-${tone})`, line(3)) + path('M-20 -9 Q-15 -20 -4 -22', 'none', stroke('#ffffff', 4, .85)) + EYE[eyes] + MOUTH[mouth] + more));
};

/** Before a line of chat, 64 by 30. */
const channel = (text: string, tone: Tone) => svg(64, 30, rect(1.5, 1.5, 61, 27, 8, `url(#t-${tone})`, stroke(TONE[tone][2], 2.4)) + path('M8 6 H56', 'none', stroke('#ffffff', 2, .5)) + word(text, 20, 32, 22, '#ffffff', TONE[tone][2], 4));

const CHANNELS: [name: string, text: string, tone: Tone][] = [['system', '系統', 'red'], ['world', '世界', 'blue'], ['all', '綜合', 'brown'], ['team', '組隊', 'orange'], ['guild', '公會', 'green'], ['cross', '跨服', 'violet'], ['bond', '情緣', 'pink']];

/** 300 by 210. */
function letter(isOpen: boolean): string {
    const wax = (y: number) => at(150, y, path(polygon(12, 32), C.red2, line(3)) + dot(0, 0, 22, 'none', stroke(C.red1, 3)) + at(0, 1, shape('heart', 'red'), .36));
    const body = rect(24, 50, 252, 144, 12, 'url(#t-paper)', line(3.4)) + path('M28 190 L128 116 M272 190 L172 116', 'none', stroke(C.paperLine, 4));
    return svg(300, 210, oval(150, 198, 128, 9, C.line, "opacity='.2'") + (isOpen ? path('M24 60 L150 4 L276 60Z', '#e8cf98', line(3.4)) + rect(50, 22, 200, 130, 6, '#ffffff', line(3)) + path('M74 48 H226 M74 70 H226 M74 92 H180', 'none', stroke(C.paperLine, 5)) + rect(24, 96, 252, 98, 12, 'url(#t-paper)', line(3.4)) + path('M26 100 L150 164 L274 100', 'none', line(3.4)) + wax(160)
        : body + path('M26 56 Q26 50 36 50 H264 Q274 50 274 56 L150 136Z', '#fff6dc', line(3.4)) + wax(126)));
}

// Marriage

const RINGS: [Tone, Tone][] = [['white', 'jade'], ['gold', 'blue'], ['gold', 'pink']];
/** A ring in its open case, 200 by 200; finer ones have more stones. */
const ring = ([band, stone]: (typeof RINGS)[number], tier: number) => svg(200, 200, aura(100, 84, 92, TONE[stone][0], .8) + oval(100, 186, 72, 10, C.line, "opacity='.22'") + path('M34 122 L52 92 H148 L166 122Z', TONE.red[2], line(3.4)) + oval(100, 122, 46, 14, '#5a1420')
    + at(100, 92, dot(0, 0, 40, 'none', line(20)) + dot(0, 0, 40, 'none', `stroke='url(#t-${band})' stroke-width='13'`) + path('M-38 -14 A41 41 0 0 1 -14 -38', 'none', stroke('#ffffff', 4, .9)) + (tier ? both(at(27, -30, shape('gem', stone), .24 + tier * .05, 20)) : '') + (tier > 1 ? both(path('M18 -46 Q46 -70 62 -48 Q42 -50 24 -36Z', 'url(#gold)', line(2.6))) : '') + at(0, -48, shape('diamond', stone === 'jade' ? 'blue' : stone === 'blue' ? 'blue' : 'pink'), .5 + tier * .14))
    + path('M34 122 H166 L158 178 Q157 186 148 186 H52 Q43 186 42 178Z', 'url(#t-red)', line(3.4)) + rect(30, 116, 140, 13, 6, 'url(#gold)', line(2.8)) + at(100, 156, shape('heart', 'red'), .44) + times(3 + tier, i => sparkle(...polar(i * 360 / (3 + tier) + 30, 78).map((v, k) => n(v + (k ? 84 : 100))) as [number, number], 8 + i % 2 * 4)));

/** The sign of double joy, its foot at 0, 0. */
const joy = (size: number, fill: string, width: number) => both(at(size * .27, 0, word('喜', size, 0, 0, fill, C.red3, width), '.56 1'));

/** The couple's hall, 640 by 420: the middle stays free for the two. */
function hall(): string {
    const curtain = both(path('M330 0 H196 Q214 96 300 148 L286 330 H330Z', 'url(#t-red)', line(3.4)) + path('M300 148 Q262 190 330 214', 'none', line(12)) + path('M300 148 Q262 190 330 214', 'none', stroke(C.gold2, 6)) + path('M238 0 Q252 80 310 130 M284 0 Q290 60 322 100', 'none', stroke(TONE.red[2], 4, .6)));
    const lantern = both(at(150, 0, path('M0 0 V40', 'none', line(5)) + oval(0, 66, 30, 28, 'url(#t-red)', line(3.2)) + at(0, 76, joy(28, C.gold1, 3)) + path('M0 94 V122', 'none', stroke(C.red2, 5)) + rect(-14, 36, 28, 8, 3, 'url(#gold)', line(2.4)) + rect(-14, 90, 28, 8, 3, 'url(#gold)', line(2.4))));
    const candle = both(at(214, 300, rect(-8, -66, 16, 66, 4, 'url(#t-red)', line(2.8)) + path('M0 -96 Q12 -78 0 -68 Q-12 -78 0 -96Z', 'url(#t-orange)', line(2)) + rect(-20, 0, 40, 12, 5, 'url(#gold)', line(2.8)) + path('M0 12 V50', 'none', line(9)) + path('M0 12 V50', 'none', stroke(C.gold2, 4))));
    return framed(640, 420, rect(0, 0, 640, 420, 0, '#a82a34') + times(9, i => path(`M${i * 80 + 40} 0 V300`, 'none', stroke('#8a1f2a', 3, .6))) + aura(320, 150, 250, '#ffd98a', .9) + rect(0, 296, 640, 124, 0, '#7a2a24') + path('M0 298 H640', 'none', line(5)) + path('M210 420 L262 298 H378 L430 420Z', 'url(#t-red)', stroke(C.gold2, 5))
        + at(320, 146, dot(0, 0, 92, 'url(#goldRim)', line(3.6)) + dot(0, 0, 80, C.red2, stroke(C.red3, 3)) + at(0, 38, joy(108, 'url(#gold)', 6))) + at(320, 0, lantern + candle + curtain) + rect(0, 0, 640, 18, 0, 'url(#gold)', line(3))
        + times(22, i => at((i * 137) % 620 + 10, 310 + (i * 53) % 100, path('M0 0 Q-9 -5 0 -13 Q9 -5 0 0Z', i % 2 ? '#ffb3cc' : '#ffd98a'), 1, i * 40)));
}

/** Three seats about a fire at night, 640 by 400; the mats are at 150, 320 and 490, and who stands on them at 292, 250 and 292. */
const camp = () => framed(640, 400, vista(640, 400, SEASONS.night, 1, .56) + aura(320, 300, 250, '#ffb347', .8) + at(82, 250, path('M-80 30 L0 -84 L80 30 Q0 46 -80 30Z', 'url(#t-green)', line(3.4)) + path('M0 -84 L-22 38 Q0 42 22 38Z', '#3a2a3a', line(2.8))) + at(572, 262, path('M-64 22 L0 -68 L64 22 Q0 36 -64 22Z', 'url(#t-red)', line(3.4)) + path('M0 -68 L-18 28 Q0 32 18 28Z', '#3a2a3a', line(2.8)))
    + [[320, 256], [150, 298], [490, 298]].map(([x, y]) => at(x, y, oval(0, 5, 86, 19, '#140d2b', "opacity='.4'") + oval(0, 0, 82, 17, 'url(#t-brown)', line(3.4)) + oval(0, 0, 68, 12, 'none', stroke(TONE.brown[0], 2.4, .8)))).join('')
    + at(320, 358, times(9, i => at(...polar(i * 40, 1).map((v, k) => v * (k ? 17 : 56)) as [number, number], path('M-13 6 Q-13 -8 0 -9 Q13 -8 13 6Z', '#a3a9bf', line(2.6)))) + path('M-38 4 L34 -12 M-34 -12 L38 4', 'none', line(17)) + path('M-38 4 L34 -12 M-34 -12 L38 4', 'none', stroke('#8a5426', 11))
        + path('M0 -104 Q44 -54 32 -20 Q22 2 0 2 Q-26 2 -34 -22 Q-38 -48 -18 -66 Q-12 -48 0 -104Z', 'url(#t-orange)', stroke('#a2450a', 3)) + path('M2 -58 Q24 -28 14 -12 Q0 2 -14 -12 Q-20 -28 2 -58Z', '#fff0ae')) + times(12, i => dot(250 + (i * 61) % 150, 130 + (i * 47) % 130, 2 + i % 3, i % 2 ? '#ffd45a' : '#ff9a4a')));

export default {
    sheet: () => ({
        ...Object.fromEntries(Array.from({ length: FACES.length + THINGS.length }, (_, i) => [`emoji_${i + 1}_png`, emoji(i)])),
        ...Object.fromEntries(CHANNELS.map(([name, text, tone]) => [`channel_${name}_png`, channel(text, tone)])),
    }),
    singles: () => ({
        letter_sealed_png: letter(false), letter_open_png: letter(true), ...Object.fromEntries(RINGS.map((look, i) => [`wedding_ring_${i + 1}_png`, ring(look, i)])), wedding_hall_png: hall(), camp_fire_png: camp(),
    }),
    aliases: Object.fromEntries(CHANNELS.map(([name], i) => [`vxwd443_${i + 1}_png`, `channel_${name}_png`])),
} satisfies Art;
