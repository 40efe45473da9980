import { at, C, path, QUALITY, rect, stroke, svg } from './pen';

type Pictures = Record<string, string>;

/** Paper panel in a gold rim with corner fittings. */
function frame(): string {
    const w = 200, h = 200, x = 8, y = 6, pw = w - 16, ph = h - 18;
    const fitting = at(x, y,
        path('M-3 16 Q-3 -3 16 -3 H60 Q57 8 44 8 Q34 8 31 14 Q29 21 21 22 Q22 29 14 31 Q8 34 8 44 Q8 57 -3 60 Z', 'url(#goldRim)', stroke('#6b3409', 1.8))
        + path('M1 46 V17 Q1 1 17 1 H46', 'none', stroke('#fffbe0', 1.6, .9))
        + path('M13 5.5 l7 7.5 -7 7.5 -7 -7.5z', '#d8402f', stroke('#6b1409', 1.6)) + path('M13 7.6 l4.6 4.9 h-9.2z', '#ffb3a0'));
    return svg(w, h,
        `<g filter='url(#drop)'>${rect(x, y, pw, ph, 17, '#6b3409')}</g>`
        + rect(x + 1.5, y + 1.5, pw - 3, ph - 3, 15.5, 'url(#goldRim)')
        + rect(x + 5.5, y + 5.5, pw - 11, ph - 11, 12, '#8a4d17')
        + rect(x + 7, y + 7, pw - 14, ph - 14, 10.5, 'url(#paper)')
        + rect(x + 9, y + 9, pw - 18, ph - 18, 9, 'none', stroke('#fffdf2', 2, .9))
        + rect(x + 14.5, y + 14.5, pw - 29, ph - 29, 6, 'none', stroke(C.paperLine, 1.5))
        + fitting + at(w, 0, fitting, '-1 1') + at(0, h - 6, fitting, '1 -1') + at(w, h - 6, fitting, '-1 -1'));
}

/** Night-blue plate for a window's title. */
function title(): string {
    const cloud = path('M22 36 q0 -9 9 -9 q2 -8 11 -7 q9 1 8 10 q7 1 7 7', 'none', stroke(C.gold2, 2.6))
        + path('M34 36 q0 -5 5 -5 q5 0 4 5', 'none', stroke(C.gold2, 2.2));
    const shape = 'M34 6 H366 Q372 6 375 11 L391 33 Q394 37 391 41 L375 63 Q372 68 366 68 H34 Q28 68 25 63 L9 41 Q6 37 9 33 L25 11 Q28 6 34 6 Z';
    return svg(400, 80,
        `<g filter='url(#drop)'>${path(shape, '#5a2f0c')}</g>` + path(shape, 'url(#head)', stroke('#5a2f0c', 7))
            + path(shape, 'url(#head)', stroke('url(#goldRim)', 4))
        + path('M38 12 H362', 'none', stroke('#a99be6', 1.6, .7)) + path('M38 62 H362', 'none', stroke('#140d33', 1.6, .6))
        + at(6, 1, cloud) + at(394, 1, cloud, '-1 1')
        + path('M9 37 l9 -8 9 8 -9 8z', 'url(#goldRim)', stroke('#5a2f0c', 1.5)) + path('M391 37 l-9 -8 -9 8 9 8z', 'url(#goldRim)', stroke('#5a2f0c', 1.5)));
}

/** A button: 56 high and free to grow to 72; the lower edge goes away while it is pressed. */
function button(face: string, edge: string, light: string, down: boolean): string {
    const y = down ? 5 : 2, h = down ? 48 : 49;
    return svg(96, 58,
        `<g filter='url(#low)'>${rect(2, 4, 92, 51, 20, edge)}</g>`
        + rect(4, y + 2, 88, h - 3, 18, face) + (down ? rect(4, y + 2, 88, h - 3, 18, '#5a2f0c', "opacity='.18'") : '')
        + rect(5.2, y + 3.2, 85.6, h - 5.4, 17, 'none', stroke(light, 1.6, .75))
        + path(`M22 ${y + 7} H74`, 'none', stroke('#ffffff', 3, down ? .35 : .8)));
}

function roundButton(face: string, sign: string, down: boolean): string {
    return svg(64, 66, `<g filter='url(#low)'>${`<circle cx='32' cy='33' r='28' fill='#5a2f0c'/>`}</g><circle cx='32' cy='32' r='26.5' fill='url(#goldRim)'/>`
        + `<circle cx='32' cy='32' r='21.5' fill='#7a1c12'/><circle cx='32' cy='${down ? 33 : 31.5}' r='20.5' fill='${face}'/>`
        + (down ? '' : path('M18 25 a16 16 0 0 1 28 0', 'none', stroke('#ffffff', 3, .55))) + at(32, down ? 33 : 32, sign));
}

const cross = path('M-8 -8 L8 8 M8 -8 L-8 8', 'none', stroke('#7a1c12', 9)) + path('M-8 -8 L8 8 M8 -8 L-8 8', 'none', stroke('#fff8e6', 5.5));

function tab(on: boolean): string {
    const d = 'M3 55 V19 Q3 3 19 3 H101 Q117 3 117 19 V55 Z';
    return svg(120, 55, path(d, on ? 'url(#btnGold)' : 'url(#head)', stroke(on ? '#8a4d17' : '#1b1440', 3))
        + path('M6.5 55 V19 Q6.5 6.5 19 6.5 H101 Q113.5 6.5 113.5 19 V55', 'none', stroke(on ? '#fff8d8' : '#8476c4', 1.8, on ? .95 : .75))
        + (on ? path('M24 11 H96', 'none', stroke('#ffffff', 3, .7)) : ''));
}

/** Item cells: 96 by 96, the picture in the middle. */
function cell([light, main, deep]: [string, string, string], rank: number): string {
    const gem = path('M0 -6 L5 0 L0 6 L-5 0 Z', light, stroke(deep, 1.3));
    return svg(96, 96, `<defs><radialGradient id='q' cx='.5' cy='.38' r='.78'><stop offset='0' stop-color='${light}'/><stop offset='.45' stop-color='${main}'/><stop offset='1' stop-color='${deep}'/></radialGradient>
<linearGradient id='e' x1='0' y1='0' x2='0' y2='1'><stop offset='0' stop-color='${light}'/><stop offset='1' stop-color='${main}'/></linearGradient></defs>`
        + rect(1, 1, 94, 94, 14, '#241a3a') + rect(3, 3, 90, 90, 12, 'url(#e)') + rect(7, 7, 82, 82, 9, deep) + rect(8.5, 8.5, 79, 79, 8, 'url(#q)')
        + path('M12 30 Q12 12 30 12 H66 Q84 12 84 30 Q66 42 48 42 Q30 42 12 30Z', '#ffffff', "opacity='.16'")
        + `<ellipse cx='48' cy='77' rx='27' ry='6' fill='#000' opacity='.22'/>`
        + path('M5 24 V15 Q5 5 15 5 H24 M72 5 H81 Q91 5 91 15 V24', 'none', stroke('#ffffff', 1.8, .85))
        + (rank >= 4 ? at(8, 8, gem) + at(88, 8, gem) + at(8, 88, gem) + at(88, 88, gem) : '')
        + (rank >= 6 ? at(48, 4, gem) + at(48, 92, gem) : ''));
}

function bar(face: string, deep: string): string {
    return svg(64, 28, rect(3, 3, 58, 22, 11, deep) + rect(3, 3, 58, 20.5, 10.2, face) + rect(9, 5.5, 46, 5, 2.5, '#ffffff', "opacity='.55'"));
}

const seal = (face: string, body: string) => svg(72, 74,
    `<g filter='url(#low)'><circle cx='36' cy='36' r='33' fill='#5a2f0c'/></g><circle cx='36' cy='35.5' r='31.5' fill='url(#goldRim)'/><circle cx='36' cy='35.5' r='27' fill='#3a1c2a'/>`
    + `<circle cx='36' cy='35.5' r='26' fill='${face}'/>` + path('M16 27 a21 21 0 0 1 40 0 q-20 9 -40 0z', '#ffffff', "opacity='.22'") + at(36, 36, body));

export function ui(): Pictures {
    const out: Pictures = { frame_png: frame(), title_png: title() };
    const weights: [string, string, string, string][] = [
        ['gold', 'url(#btnGold)', '#a35c0b', '#fffbe0'], ['jade', 'url(#btnJade)', '#125346', '#d6fff0'],
        ['paper', 'url(#btnPaper)', '#b08a50', '#ffffff'], ['red', 'url(#btnRed)', '#7a1610', '#ffe0d4'], ['off', 'url(#btnOff)', '#464a66', '#e6e8f4'],
    ];
    for (const [name, face, edge, light] of weights) {
        out[`btn_${name}_png`] = button(face, edge, light, false);
        if (name !== 'off') out[`btn_${name}_down_png`] = button(face, edge, light, true);
    }
    out.close_png = roundButton('url(#btnRed)', cross, false);
    out.close_down_png = roundButton('url(#btnRed)', cross, true);
    out.tab_on_png = tab(true);
    out.tab_off_png = tab(false);

    out.row_png = svg(64, 64, `<g filter='url(#low)'>${rect(3, 2, 58, 57, 12, '#c49a5c')}</g>` + rect(4.5, 3.5, 55, 54, 10.5, 'url(#row)')
        + rect(6, 5, 52, 51, 9, 'none', stroke('#ffffff', 1.6)));
    out.row_on_png = svg(64, 64, `<g filter='url(#low)'>${rect(3, 2, 58, 57, 12, '#9c5a12')}</g>` + rect(4.5, 3.5, 55, 54, 10.5, 'url(#goldRim)')
        + rect(8, 7, 48, 47, 8, '#fff3cf') + rect(8.8, 7.8, 46.4, 45.4, 7.4, 'none', stroke('#ffffff', 1.6)));
    out.well_png = svg(48, 48, rect(1, 1, 46, 46, 11, '#c39f64') + rect(2.5, 2.5, 43, 43, 9.5, 'url(#well)')
        + path('M12 46.5 H36', 'none', stroke('#fff8e4', 1.5, .8)));
    out.tip_png = svg(64, 64, rect(1, 1, 62, 62, 14, '#120d2b', "opacity='.93'") + rect(2.5, 2.5, 59, 59, 12.5, 'none', stroke('#c98322', 2))
        + rect(6, 6, 52, 52, 9, 'none', stroke('#6d5fb0', 1.2, .7)));
    out.veil_png = svg(48, 48, rect(0, 0, 48, 48, 13, '#141a38', "opacity='.74'") + rect(1, 1, 46, 46, 12, 'none', stroke('#a9b4ff', 1.4, .28)));
    // The corners have the colour of the paper.
    out.rim_png = svg(48, 48, path('M0 0 H48 V48 H0Z M3 19 V29 Q3 45 19 45 H29 Q45 45 45 29 V19 Q45 3 29 3 H19 Q3 3 3 19Z', '#f8ecd0', "fill-rule='evenodd'")
        + rect(3, 3, 42, 42, 16, 'none', stroke('#5a2f0c', 6)) + rect(3, 3, 42, 42, 16, 'none', stroke('#f2b943', 3)));
    out.strip_png = svg(200, 40, path('M14 4 H186 L196 20 L186 36 H14 L4 20 Z', '#7e451b')
        + path('M16 7 H184 L192.5 20 L184 33 H16 L7.5 20 Z', '#9c5f2a', stroke('#f2cf8a', 1.4))
        + path('M20 20 l5 -5 5 5 -5 5z M180 20 l-5 -5 -5 5 5 5z', '#ffe9a3'));
    out.rule_png = svg(120, 16, path('M16 8 H104', 'none', stroke(C.paperLine, 2))
        + [10, 110].map(x => path(`M${x} 1.5 l7 6.5 -7 6.5 -7 -6.5z`, 'url(#goldRim)', stroke('#9c5a12', 1.4))).join(''));

    QUALITY.forEach((q, i) => { out[`bg023_${i + 1}_png`] = cell(q, i + 1); });
    out.cell_png = svg(96, 96, rect(1, 1, 94, 94, 14, '#a98450') + rect(3, 3, 90, 90, 12, '#f3e2bd') + rect(7, 7, 82, 82, 9, '#b8935c')
        + rect(8.5, 8.5, 79, 79, 8, '#d9c091') + path('M14 12 H82', 'none', stroke('#a98450', 3, .55)));
    out.cell_on_png = svg(108, 108, `<g filter='url(#glow)'>${rect(5, 5, 98, 98, 18, 'none', stroke('#d9821c', 8))}${rect(5, 5, 98, 98, 18, 'none', stroke('#fff0a0', 4))}</g>`
        + rect(6, 6, 96, 96, 17, 'none', stroke('#ffffff', 2)));
    out.plate_png = svg(40, 26, rect(0, 0, 40, 26, 10, '#1b1230', "opacity='.72'"));

    out.bar_png = svg(64, 28, rect(0, 0, 64, 28, 14, '#7a4410') + rect(1.5, 1.5, 61, 25, 12.5, 'url(#goldRim)') + rect(3, 3, 58, 22, 11, '#2a1d44')
        + path('M14 5 H50', 'none', stroke('#130b26', 3, .8)));
    out.bar_gold_png = bar('url(#btnGold)', '#b8741c');
    out.bar_red_png = bar('url(#btnRed)', '#8a1f1a');
    out.bar_jade_png = bar('url(#btnJade)', '#17594e');
    out.bar_blue_png = bar('url(#blue)', '#1c4f9c');

    out.input_png = svg(56, 52, rect(1, 1, 54, 50, 13, '#a97c42') + rect(2.8, 2.8, 50.4, 46.4, 11.4, '#fffdf6')
        + path('M13 5 H43', 'none', stroke('#d9c193', 3, .8)));
    const box = rect(2, 2, 40, 40, 11, '#8a5a24') + rect(4.5, 4.5, 35, 35, 8.5, '#fffaf0') + path('M12 7 H32', 'none', stroke('#e0cba0', 2.5));
    const tick = path('M12 23 L19.5 31 L33 13', 'none', stroke('#0f5a45', 8.5)) + path('M12 23 L19.5 31 L33 13', 'none', stroke('#3fc79c', 5));
    out.check_png = svg(44, 44, box);
    out.check_on_png = svg(44, 44, box + tick);
    const ring = `<circle cx='22' cy='22' r='20' fill='#8a5a24'/><circle cx='22' cy='22' r='17.5' fill='#fffaf0'/>`;
    out.radio_png = svg(44, 44, ring);
    out.radio_on_png = svg(44, 44, `${ring}<circle cx='22' cy='22' r='11.5' fill='#a35c0b'/><circle cx='22' cy='21.5' r='10' fill='url(#btnGold)'/><circle cx='19' cy='18' r='3' fill='#fff' opacity='.8'/>`);
    out.dot_png = svg(24, 24, `<circle cx='12' cy='12' r='11' fill='#7a0f0a' opacity='.35'/><circle cx='12' cy='11.5' r='10' fill='#fff'/><circle cx='12' cy='11.5' r='7.8' fill='#f5362a'/><circle cx='9.5' cy='8.8' r='2.3' fill='#fff' opacity='.75'/>`);
    out.shade_png = svg(16, 40, `<defs><linearGradient id='s' x1='0' y1='0' x2='0' y2='1'><stop offset='0' stop-color='#8a6a3a' stop-opacity='0'/><stop offset='1' stop-color='#8a6a3a' stop-opacity='.5'/></linearGradient></defs>${rect(0, 0, 16, 40, 0, 'url(#s)')}`);
    out.toast_ok_png = svg(120, 60, rect(1, 1, 118, 58, 29, '#0b2430', "opacity='.92'") + rect(3, 3, 114, 54, 27, 'none', stroke('#63c7a5', 2.4))
        + rect(7, 7, 106, 46, 23, 'none', stroke('#bff5e0', 1, .35)));
    out.toast_err_png = svg(120, 60, rect(1, 1, 118, 58, 29, '#2c0b12', "opacity='.93'") + rect(3, 3, 114, 54, 27, 'none', stroke('#ff8a70', 2.4))
        + rect(7, 7, 106, 46, 23, 'none', stroke('#ffd8ce', 1, .35)));

    out.top_bar_png = svg(48, 72, rect(0, 0, 48, 68, 0, '#141a38', "opacity='.86'") + rect(0, 64, 48, 3, 0, 'url(#goldRim)')
        + rect(0, 67, 48, 5, 0, '#000', "opacity='.2'"));
    out.money_png = svg(80, 40, rect(1, 2, 78, 36, 18, '#7a4410') + rect(2.5, 3.5, 75, 33, 16.5, 'url(#goldRim)')
        + rect(4.5, 5.5, 71, 29, 14.5, '#120f2c') + path('M18 8 H62', 'none', stroke('#000', 2.5, .5)));
    for (const on of [false, true]) {
        out[on ? 'nav_on_png' : 'nav_png'] = svg(120, 100, rect(1, 1, 118, 98, 17, on ? '#8a4d17' : '#130d30')
            + rect(3, 3, 114, 94, 15, 'url(#goldRim)') + rect(6, 6, 108, 88, 12, on ? '#a35c0b' : '#130d30')
            + rect(7.5, 7.5, 105, 85, 11, on ? 'url(#btnGold)' : 'url(#head)') + path('M24 12 H96', 'none', stroke('#ffffff', 2.5, on ? .8 : .25)));
    }
    out.act_red_png = seal('url(#btnRed)', '');
    return out;
}
