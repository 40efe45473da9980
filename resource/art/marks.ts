import { shape, type Draw } from './icons';
import { at, C, LETTERS, path, rect, stroke, svg, TONE, word, type Tone } from './pen';

const STAR = 'M0 -16 L4.9 -5.8 L16 -4.6 L7.7 2.9 L10 14 L0 8.3 L-10 14 L-7.7 2.9 L-16 -4.6 L-4.9 -5.8Z';
const star = (t: Tone | null) => svg(36, 36,
    at(18, 19, t ? path(STAR, `url(#t-${t})`, stroke(TONE[t][2], 2.2))
    + path('M0 -16 L4.9 -5.8 L0 0 L-4.9 -5.8Z M16 -4.6 L7.7 2.9 L0 0Z M-10 14 L-7.7 2.9 L0 0Z', '#ffffff', "opacity='.4'")
    : path(STAR, '#3a2d55', `${stroke('#b9a0d8', 1.6, .6)} fill-opacity='.55'`)));

/** Round sign of an activity, 76 by 78. */
export function activity(tone: Tone, thing: string | Draw, thingTone?: Tone): string {
    return svg(76, 78, `<g filter='url(#low)'><circle cx='38' cy='38' r='35' fill='#5a2f0c'/></g><circle cx='38' cy='37.5' r='33.5' fill='url(#goldRim)'/><circle cx='38' cy='37.5' r='28.5' fill='#3a1c2a'/><circle cx='38' cy='37.5' r='27.5' fill='url(#t-${tone})'/>`
        + `<circle cx='38' cy='37.5' r='24.5' fill='none' ${stroke('#ffffff', 1.4, .5)}/>`
        + path('M15 29 a24 24 0 0 1 46 0 q-23 10 -46 0z', '#ffffff', "opacity='.2'") + at(38, 38, typeof thing === 'string' ? shape(thing, thingTone) : thing(thingTone ?? tone), .68));
}

/** Small round tool button, 52 by 54. */
const tool = (sign: string) => svg(52, 54,
    `<g filter='url(#low)'><circle cx='26' cy='26' r='23' fill='#5a2f0c'/></g><circle cx='26' cy='25.5' r='21.5' fill='url(#goldRim)'/><circle cx='26' cy='25.5' r='17.5' fill='url(#head)' ${stroke('#1b1440', 1.5)}/>${at(26, 25.5, sign)}`);
const speed = (rate: number) => tool(word(`x${rate}`, 17, 0, 6.5, '#ffe9a3', '#1b1440', 4));
const pen = (d: string, w = 4.5) => path(d, 'none', stroke('#1b1440', w + 4)) + path(d, 'none', stroke('#ffe9a3', w));

function medal(rank: number, t: Tone): string {
    return svg(64, 72, path('M14 40 L8 68 L20 62 L28 70 L32 46Z M50 40 L56 68 L44 62 L36 70 L32 46Z', 'url(#btnRed)', stroke('#6b1409', 2.2))
        + path(Array.from({ length: 12 }, (_, i) => { const a = i * Math.PI / 6, b = a
        + Math.PI / 12; return `${i ? 'L' : 'M'}${(32 + Math.sin(a) * 30).toFixed(1)} ${(32 - Math.cos(a) * 30).toFixed(1)} L${(32 + Math.sin(b) * 26).toFixed(1)} ${(32 - Math.cos(b) * 26).toFixed(1)}`; }).join(' ') + 'Z', `url(#t-${t})`, stroke(TONE[t][2], 2.4))
        + `<circle cx='32' cy='32' r='20' fill='${TONE[t][1]}' ${stroke(TONE[t][2], 2)}/><circle cx='32' cy='32' r='17.5' fill='none' ${stroke('#ffffff', 1.4, .7)}/>` + word(String(rank), 24, 32, 41, '#ffffff', TONE[t][2], 5));
}

/** The kind of a skill, for a corner of its icon. */
const sign = (text: string, t: Tone) => svg(32, 32, `<circle cx='16' cy='16' r='14.5' fill='url(#t-${t})' ${stroke(TONE[t][2], 2)}/>` + word(text, 20, 16, 23, '#fffbe8', TONE[t][2], 2));

/** The word of a battle's result on a brush of colour. */
const result = (text: string, t: Tone) => svg(96, 96,
    path('M12 40 Q20 8 52 9 Q88 12 87 46 Q88 84 50 87 Q10 86 12 40Z', `url(#t-${t})`, stroke(TONE[t][2], 3))
    + path('M19 43 Q25 15 52 16 Q81 18 80 46 Q81 77 50 80 Q17 79 19 43Z', 'none', stroke('#ffffff', 1.6, .55))
    + word(text, 50, 49, 66, '#fffbe8', TONE[t][2], 8));

const stamp = (text: string, color: string) => svg(120, 60,
    `<g opacity='.92'>${at(60, 30, rect(-52, -19, 104, 38, 9, '#fffaf0', `fill-opacity='.65' ${stroke(color, 3.5)}`) + rect(-47, -14.5, 94, 29, 5, 'none', stroke(color, 1.4)) + `<text x='0' y='8.5' font-family='${LETTERS}' font-size='23' text-anchor='middle' fill='${color}'>${text}</text>`, 1, -8)}</g>`);

const element = (t: Tone, d: string) => svg(56, 56,
    `<circle cx='28' cy='28' r='26' fill='${C.line}'/><circle cx='28' cy='28' r='24' fill='url(#goldRim)'/><circle cx='28' cy='28' r='20' fill='url(#t-${t})' ${stroke(TONE[t][2], 1.5)}/>${at(28, 28, path(d, '#fffdf0', stroke(TONE[t][2], 2.2)))}`);

export function marks(): Record<string, string> {
    const ribbon = (t: Tone) => svg(64, 64, `<g filter='url(#low)'>${rect(3, 2, 58, 57, 12, TONE[t][2])}</g>`
        + rect(4.5, 3.5, 55, 54, 10.5, `url(#t-${t})`) + rect(8, 7, 48, 47, 8, '#fff9e6', "opacity='.62'")
        + rect(6, 5, 52, 51, 9, 'none', stroke('#ffffff', 1.6, .8)));
    return {
        star_on_png: star('gold'), star_off_png: star(null), star_top_png: star('red'),
        medal_1_png: medal(1, 'gold'), medal_2_png: medal(2, 'white'), medal_3_png: medal(3, 'brown'),
        rank_1_png: ribbon('gold'), rank_2_png: ribbon('white'), rank_3_png: ribbon('brown'),
        win_png: result('勝', 'orange'), lose_png: result('敗', 'dark'), draw_png: result('和', 'jade'),
        got_png: stamp('已領取', '#12922a'), done_png: stamp('已完成', '#12922a'), sold_png: stamp('已售完', '#c2331f'), owned_png: stamp('已擁有', '#12922a'), none_png: stamp('未達成', '#7d6a52'), used_up_png: stamp('次數用盡', '#7d6a52'),
        tick_png: svg(48, 48, `<g filter='url(#low)'><circle cx='24' cy='23' r='20' fill='#fffaf0'/></g><circle cx='24' cy='23' r='17' fill='url(#t-green)' ${stroke(TONE.green[2], 2)}/>` + path('M15 23 L22 30 L34 16', 'none', stroke(TONE.green[2], 8)) + path('M15 23 L22 30 L34 16', 'none', stroke('#ffffff', 4.6))),
        vip_png: svg(64, 34, path('M4 6 H60 L54 17 L60 28 H4 L10 17Z', 'url(#btnRed)', stroke('#6b1409', 2.2))
            + word('VIP', 17, 32, 23.5, '#ffe9a3', '#6b1409', 4)),
        sign_passive_png: sign('被', 'jade'), sign_talent_png: sign('天', 'violet'), sign_aid_png: sign('助', 'blue'), sign_amulet_png: sign('符', 'orange'),
        new_png: svg(52, 34, path('M8 2 H44 V27 H30 L24 33 V27 H8Z', 'url(#btnRed)', stroke('#6b1409', 2.2)) + word('新', 22, 26, 22.5, '#fff8e0', '#8a1f1a', 1)),
        arrow_png: tool(pen('M-4 -8 L5 0 L-4 8')), arrow_left_png: tool(pen('M4 -8 L-5 0 L4 8')), arrow_down_png: tool(pen('M-8 -4 L0 5 L8 -4')),
            arrow_up_png: tool(pen('M-8 4 L0 -5 L8 4')),
        plus_png: tool(pen('M-8 0 H8 M0 -8 V8')), minus_png: tool(pen('M-8 0 H8')),
            help_png: tool(pen('M-5 -5 Q-4 -10 0 -10 Q6 -10 6 -5 Q6 -1 0 1 V3 M0 9 V9', 4)),
            refresh_png: tool(pen('M8 -2 A8.5 8.5 0 1 0 7 5 M9 -9 V-2 H2', 3.8)),
        search_png: tool(pen('M5 5 L10 10 M6 -2 A7 7 0 1 1 -8 -2 A7 7 0 1 1 6 -2', 3.8)), edit_png: tool(pen('M-8 8 L-6 2 L4 -8 L8 -4 L-2 6Z', 3.4)),
            chat_png: tool(pen('M-9 -7 H9 V4 H0 L-5 9 V4 H-9Z', 3.4)), menu_png: tool(pen('M-8 -6 H8 M-8 0 H8 M-8 6 H8', 3.8)),
        skip_png: tool(pen('M-8 -7 L0 0 L-8 7 M1 -7 L9 0 L1 7', 3.8)), skip_off_png: tool(`<g opacity='.35'>${pen('M-8 -7 L0 0 L-8 7 M1 -7 L9 0 L1 7', 3.8)}</g>`),
        speed_1_png: speed(1), speed_2_png: speed(2), speed_3_png: speed(3), settings_png: tool(at(0, 0, shape('gear'), .46)),
        ele_1_png: element('red', 'M-1 -16 Q7 -11 6 -1 Q10 -3 10 -8 Q14 1 11 7 Q8 13 0 13 Q-8 13 -11 7 Q-13 0 -8 -6 Q-7 -2 -5 0 Q0 -7 -1 -16Z'),
            ele_2_png: element('blue', 'M0 -14 Q10 0 9 6 Q7 13 0 13 Q-7 13 -9 6 Q-10 0 0 -14Z'),
        ele_3_png: element('green', 'M-10 10 Q-13 -11 12 -12 Q13 11 -6 8 Q-1 1 5 -4 Q-5 1 -10 10Z'),
            ele_4_png: element('gold', 'M0 -14 L3.5 -4 L13 0 L3.5 4 L0 14 L-3.5 4 L-13 0 L-3.5 -4Z'),
        act_gift_png: activity('red', 'box', 'gold'), act_day_png: activity('violet', 'calendar'), act_first_png: activity('orange', 'diamond'),
            act_task_png: activity('jade', 'scroll', 'red'), act_arena_png: activity('blue', 'swords'),
        act_boss_png: activity('dark', 'horn'), act_shop_png: activity('pink', 'shop'), act_rank_png: activity('blue', 'cup'),
            act_mail_png: activity('jade', 'letter'), act_friend_png: activity('gold', 'friends'), act_pet_png: activity('green', 'paw', 'gold'),
        act_forge_png: activity('brown', 'anvil'), act_set_png: activity('dark', 'gear'), act_chest_png: activity('violet', 'chest', 'brown'),
            act_lantern_png: activity('red', 'lantern', 'gold'), act_egg_png: activity('orange', 'egg', 'gold'),
    };
}
