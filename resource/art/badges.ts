import { at, C, path, QUALITY, rect, stroke, svg, TONE, word, type Tone } from './pen';

/** Small signs on the pictures of items, skills, cards and players. */

const STAR = 'M0 -16 L4.9 -5.8 L16 -4.6 L7.7 2.9 L10 14 L0 8.3 L-10 14 L-7.7 2.9 L-16 -4.6 L-4.9 -5.8Z';

const vip = (level: number, t: Tone) => svg(74, 30, path('M5 3 H69 L63 15 L69 27 H5 L11 15Z', `url(#t-${t})`, stroke(TONE[t][2], 2)) + word(`VIP${level}`, 15, 37, 20.5, '#fff6d8', TONE[t][2], 3));

const pennant = ([light, main, deep]: [string, string, string], better: boolean) =>
    svg(36, 46, path('M3 3 H33 V42 L18 33 L3 42Z', main, stroke(deep, 2.4)) + path('M6 6 H30 V14 H6Z', light, "opacity='.6'") + at(18, better ? 14 : 18, path(STAR, '#ffffff', stroke(deep, 2)), better ? .52 : .7)
        + (better ? at(18, 27, path(STAR, '#ffe98a', stroke(deep, 2)), .42) : ''));

const disc = (t: Tone, text: string, size = 56) =>
    svg(size, size, `<circle cx='${size / 2}' cy='${size / 2}' r='${size / 2 - 2}' fill='url(#goldRim)' ${stroke(C.line, 2)}/><circle cx='${size / 2}' cy='${size / 2}' r='${size / 2 - 7}' fill='url(#t-${t})' ${stroke(TONE[t][2], 1.5)}/>`
        + word(text, size * .42, size / 2, size * .65, '#ffffff', TONE[t][2], 3.5));

const numbered = (n: number) => svg(32, 32, at(16, 17, path(STAR, 'url(#t-gold)', stroke(TONE.gold[2], 2))) + word(String(n), 13, 16, 21.5, '#ffffff', TONE.gold[2], 3));

const cardBack = svg(160, 200, rect(2, 2, 156, 196, 14, 'url(#goldRim)', stroke(C.line, 3)) + rect(9, 9, 142, 182, 9, 'url(#head)', stroke('#fff2bd', 1.5, .7))
    + at(80, 100, `<circle r='46' fill='none' ${stroke('#f2b943', 3)}/><circle r='38' fill='none' ${stroke('#f2b943', 1.5, .6)}/>` + path(STAR, 'url(#gold)', stroke(C.line, 1)), 1.25)
    + [[30, 32], [130, 32], [30, 168], [130, 168]].map(([x, y]) => at(x!, y!, path(STAR, '#8f7bd0'), .5)).join(''));

const stage = (t: Tone) => svg(420, 480, `<ellipse cx='210' cy='420' rx='170' ry='38' fill='url(#t-${t})' opacity='.55'/><ellipse cx='210' cy='414' rx='140' ry='28' fill='none' ${stroke('#ffffff', 3, .55)}/>`
    + `<ellipse cx='210' cy='250' rx='150' ry='200' fill='url(#t-${t})' opacity='.22' filter='url(#blur10)'/>`);

const bead = (t: Tone, lit: boolean) => svg(64, 64, (lit ? `<circle cx='32' cy='32' r='28' fill='${TONE[t][0]}' filter='url(#blur4)' opacity='.8'/>` : '')
    + `<circle cx='32' cy='32' r='22' fill='url(#t-${t})' ${stroke(C.line, 3)}/>` + path('M20 26 Q24 16 34 15', 'none', stroke('#ffffff', 4, lit ? .95 : .5)));

/** A stone with a fire on it. */
const altar = (t: Tone) => svg(150, 150, path('M22 142 L34 104 H116 L128 142Z', 'url(#t-white)', stroke(C.line, 3)) + rect(26, 88, 98, 20, 6, 'url(#t-brown)', stroke(C.line, 3)) + at(75, 116, path(STAR, `url(#t-${t})`, stroke(C.line, 1.5)), .8)
    + path('M75 8 Q108 46 100 72 Q92 90 75 90 Q58 90 50 72 Q46 52 62 42 Q66 28 75 8Z', `url(#t-${t})`, stroke(TONE[t][2], 3)) + path('M76 42 Q92 60 86 76 Q80 84 74 84 Q62 80 66 64Z', TONE[t][0]));

const tag = (text: string, t: Tone) => svg(52, 28, path('M2 4 H50 V20 H28 L22 27 V20 H2Z', `url(#t-${t})`, stroke(TONE[t][2], 2)) + word(text, 14, 26, 17, '#fff8e0', TONE[t][2], 3));

const counted = <T>(count: number, name: (n: number) => string, draw: (n: number) => T) => Object.fromEntries(Array.from({ length: count }, (_, i) => [name(i + 1), draw(i + 1)]));

export function badges(): Record<string, string> {
    const vipTones: Tone[] = ['jade', 'blue', 'violet', 'orange', 'red'];
    return {
        ...counted(20, n => `vip_${n}_png`, n => vip(n, vipTones[Math.min(4, Math.floor((n - 1) / 4))]!)),
        ...counted(9, n => `card_qua_${n}_png`, n => pennant(QUALITY[n - 1]!, false)),
        ...counted(9, n => `card_qua_${n}_1_png`, n => pennant(QUALITY[n - 1]!, true)),
        ...counted(7, n => `star_${n}_png`, numbered),
        gm_pos_1_png: disc('red', '攻'), gm_pos_2_png: disc('blue', '守'), gm_pos_3_png: disc('green', '療'),
        job_1_png: disc('orange', '劍', 40), job_2_png: disc('violet', '法', 40),
        learn_1_png: disc('blue', '悟', 34), learn_2_png: disc('jade', '書', 34), learn_3_png: disc('red', '族', 34),
        ele_5_png: disc('dark', '暗'), ele_101_png: disc('gold', '陽'), ele_102_png: disc('white', '月'), ele_103_png: disc('pink', '辰'),
        ele_104_png: disc('violet', '雷'), ele_105_png: disc('jade', '風'), ele_106_png: disc('brown', '山'), ele_107_png: disc('blue', '澤'), ele_108_png: disc('dark', '冥'),
        chip_png: disc('brown', '碎', 34), god_skill_png: disc('gold', '神', 34), double_png: tag('雙倍', 'red'), triple_png: tag('三倍', 'red'), card_back_png: cardBack,
        role_bg_1_png: stage('blue'), role_bg_2_png: stage('violet'), bead_off_png: bead('dark', false), bead_on_png: bead('jade', true),
        buff_off_png: disc('dark', '陣'), buff_on_png: disc('jade', '陣'), master_png: disc('gold', '師', 76), ...counted(5, n => `altar_${n}_png`, n => altar((['jade', 'blue', 'violet', 'orange', 'red'] as const)[n - 1]!)), fight_png: disc('red', '戰'),
    };
}
