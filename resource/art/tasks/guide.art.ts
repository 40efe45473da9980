import { animsOf, fade, n, sparkle, times, type Effect } from '../effects';
import { figure, type Outfit } from '../figures';
import { moves } from '../moves';
import { at, C, dot, path, rect, stroke, svg, word } from '../pen';
import { PEOPLE } from '../people';
import { apart } from '../portraits';
import type { Art } from '../recipes';
import { aura, halo, pagoda } from '../scenery';
import { beast, campfire, framed, moon, person, SEASONS, vista, type Season } from '../world/vistas';

/** A speaker from the knees up; the speech box covers the cut. */
const portrait = (name: string, look: Partial<Outfit> = {}) => svg(360, 400, at(180, 440, apart(figure({ ...PEOPLE[name], ...look }, moves(PEOPLE[name].weapon).stand.poses[0]), name), '-3.1 3.1'));

/** A picture of the intro, with a dark band for its line of text. */
const panel = (season: Season, body: string) => framed(660, 340, vista(660, 340, season, 1, .56) + body + rect(0, 278, 660, 62, 0, '#140e2c', "opacity='.72'"));

const fallingStar = (x: number, y: number, size: number) => at(x, y, path('M0 -12 L260 -150 L10 10Z', '#ffd98a', "opacity='.55' filter='url(#blur4)'") + path('M0 -5 L190 -108 L5 5Z', '#fff6d8')
    + halo(0, 0, 46, '#ffb347', .9) + sparkle(0, 0, 34), size);

const bell = (x: number, y: number) => at(x, y, times(3, i => dot(0, 0, 56 + 26 * i, 'none', stroke('#fff6d8', 4 - i, .7 - .2 * i)))
    + dot(0, 34, 8, C.gold3) + path('M-36 30 Q-24 18 -24 -6 Q-24 -34 0 -34 Q24 -34 24 -6 Q24 18 36 30Z', 'url(#gold)', stroke('#5a2f0c', 3)) + path('M-23 -6 H23 M-27 16 H27', 'none', stroke(C.gold3, 3))
    + dot(0, -40, 7, 'none', stroke('#5a2f0c', 4)));

const HAND = 'M-12 -14 Q-12 -22 -4 -22 Q3 -22 4 -13 L6 4 Q12 -1 17 4 Q23 0 28 6 Q35 4 37 12 L38 30 Q38 46 24 50 H8 Q0 48 -5 38 L-18 20 Q-22 12 -14 9 Q-10 8 -7 13Z';

const rings: Effect = {
    count: 12, rate: 12, room: [66, 66, 66, 66],
    draw: t => [t, (t + .5) % 1].map(u => fade(1.3 - 1.3 * u, dot(0, 0, n(22 + 38 * u), 'none', stroke('#ffd45a', 7)) + dot(0, 0, n(22 + 38 * u), 'none', stroke('#ffffff', 3)))).join(''),
};

export default {
    sheet: () => ({
        // The finger's tip is at 11, 11.
        bgp_107_png: svg(100, 96, at(26, 32, path(HAND, '#ffe6cf', stroke('#5a2f0c', 3.4)) + path('M6 5 V14 M17 6 V14 M28 8 V15', 'none', stroke('#c98f68', 2.6))
            + path('M6 48 H28 V58 H4Z', 'url(#btnRed)', stroke('#5a2f0c', 3)), 1.1, -26)),
        guide_arrow_png: svg(64, 70, path('M20 4 H44 V32 H59 L32 65 L5 32 H20Z', 'url(#btnGold)', stroke('#7a3d08', 4))),
        guide_bubble_png: svg(250, 72, rect(3, 3, 244, 62, 31, 'url(#paper)', stroke('#7a3d08', 5)) + rect(3, 3, 244, 62, 31, 'none', stroke(C.gold2, 2.5))),
        speech_box_png: svg(120, 120, rect(4, 4, 112, 112, 24, C.paper1, stroke('#5a2f0c', 8)) + rect(4, 4, 112, 112, 24, 'none', stroke(C.gold2, 4)) + rect(14, 14, 92, 92, 16, 'none', stroke(C.paperLine, 1.5))),
        speech_name_png: svg(260, 56, path('M3 28 L26 3 H234 L257 28 L234 53 H26Z', 'url(#head)', stroke(C.gold2, 3))),
    }),
    grids: { speech_box_png: '40,40,40,40' },
    singles: () => ({
        npc_elder_png: portrait('elder_male'), npc_guard_png: portrait('soldier_male'), npc_herb_png: portrait('herbalist_female'), npc_trader_png: portrait('trader_male'),
        // Thanks and advises, and so looks friendlier than in battle.
        q8_bg028_1_png: portrait('shadow_male', { isUnarmed: true, eyes: 'soft', mouth: undefined }),
        task_done_png: svg(320, 104, halo(160, 56, 40, '#ffe27a', .5) + word('任務完成', 66, 160, 78, 'url(#gold)', C.red3, 10) + sparkle(18, 22, 14) + sparkle(302, 84, 11)),
        guide_departure_png: framed(580, 360, vista(580, 360, SEASONS.spring, 1, .56) + beast(170, 318, 'fox', 1.2, -1) + person(310, 312, 'swordman_male', 'run', 1.4, -1)),
        intro_1_png: panel(SEASONS.spring, pagoda(150, 250, .85, '#a8442f', '#ffe9a3') + bell(330, 100) + person(480, 268, 'elder_male', 'stand', 1.2) + person(580, 262, 'herbalist_female', 'stand', 1)),
        intro_2_png: panel(SEASONS.night, moon(90, 64, 28) + at(300, 200, aura(0, 0, 150, '#ffb347'), '1 .22') + fallingStar(330, 150, 1.1) + person(120, 272, 'soldier_male', 'stand', 1.05, -1)),
        intro_3_png: panel(SEASONS.night, halo(330, 150, 130, '#e23a34', .55) + beast(110, 262, 'wolf', 1.3, -1) + person(560, 266, 'goblin', 'show', 1.1) + person(460, 250, 'wraith', 'stand', 1) + person(310, 272, 'demon_king', 'show', 1.7)),
        intro_4_png: panel(SEASONS.autumn, halo(580, 60, 34, '#ffffff', .9) + sparkle(580, 60, 28) + person(400, 266, 'archer_male', 'run', 1.25, -1)),
        intro_5_png: panel(SEASONS.night, moon(560, 66, 30) + campfire(330, 264, 1.3) + person(200, 270, 'swordman_male', 'stand', 1.3, -1) + beast(460, 266, 'fox', 1.3)),
        intro_6_png: panel(SEASONS.spring, halo(330, 170, 120, '#fff3b0', .8) + person(90, 250, 'sea_lord', 'stand', 1.05, -1) + person(570, 250, 'flame_archer', 'stand', 1.05) + person(200, 262, 'frost_maiden', 'show', 1.15, -1)
            + person(460, 262, 'guard_male', 'show', 1.15) + person(330, 274, 'swordman_male', 'show', 1.55)),
    }),
    anims: () => animsOf({ yindao2: rings }),
} satisfies Art;
