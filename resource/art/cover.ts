import { beastMoves, fox } from './beasts';
import { figure, type Outfit, type Pose } from './figures';
import { moves } from './moves';
import { at, path, rect, stroke, svg, TONE, type Tone } from './pen';
import { PEOPLE } from './people';
import { apart } from './portraits';
import { cloud, dice, halo, n, pagoda, ridge, sky } from './scenery';

/** Name of the game, as it stands on its logo. */
const NAME = ['雲', '境', '群', '英'];

/** A rock that floats, grass on top; the point 0, 0 is the middle of its surface. */
function island(width: number, seed: number): string {
    const roll = dice(seed), w = width / 2, depth = width * .42, steps = 7;
    let rock = `M${-w} 0`;
    for (let i = 1; i < steps; i++) {
        const t = i / steps, x = -w + width * t, y = depth * (.35 + .65 * Math.sin(t * Math.PI)) * roll(.72, 1);
        rock += ` L${n(x - width * .05)} ${n(y * .72)} L${n(x)} ${n(y)}`;
    }
    rock += ` L${w} 0Z`;
    const cracks = [-.55, -.2, .12, .5].map(k => `M${n(w * k)} 26 L${n(w * k + 12)} ${n(depth * .36)} L${n(w * k - 6)} ${n(depth * .58)}`).join(' ');
    return path(rock, 'url(#rock)', stroke('#3b2a52', 4)) + path(cracks, 'none', stroke('#4a3868', 4, .55))
        + path(`M${-w - 8} 4 Q${-w - 4} -22 ${-w * .6} -22 Q${-w * .3} -34 0 -28 Q${w * .4} -36 ${w * .66} -22 Q${w + 6} -20 ${w + 8} 4 Q${w * .86} 26 ${w * .72} 12 Q${w * .6} 36 ${w * .44} 16 Q${w * .3} 42 ${w * .12} 18 Q${-w * .06} 38 ${-w * .2} 16 Q${-w * .36} 40 ${-w * .5} 16 Q${-w * .68} 34 ${-w * .78} 10 Q${-w * .94} 24 ${-w - 8} 4Z`, 'url(#grass)', stroke('#2c6b45', 4))
        + path(`M${-w * .86} -10 Q${-w * .3} -26 0 -19 Q${w * .4} -27 ${w * .82} -11`, 'none', stroke('#dff7a4', 6, .8));
}

const ISLAND_DEFS = `<defs><linearGradient id='rock' x1='0' y1='0' x2='0' y2='1'><stop offset='0' stop-color='#a888b4'/><stop offset='.5' stop-color='#7a6298'/><stop offset='1' stop-color='#56467e'/></linearGradient>`
    + `<linearGradient id='grass' x1='0' y1='0' x2='0' y2='1'><stop offset='0' stop-color='#a5e06a'/><stop offset='1' stop-color='#3f9d57'/></linearGradient></defs>`;

/** A tree in blossom, its foot at 0, 0. */
function blossom(seed: number): string {
    const roll = dice(seed);
    const puffs: [number, number, number][] = [[-52, -128, 40], [46, -132, 44], [-4, -172, 48], [-20, -122, 40], [24, -106, 34], [74, -104, 26], [-78, -102, 24]];
    const dots = Array.from({ length: 34 }, () => { const [x, y, r] = puffs[Math.floor(roll(0, puffs.length - .01))]!, a = roll(0, 6.28), d = roll(0, r * .85); return `<circle cx='${n(x + Math.cos(a) * d)}' cy='${n(y + Math.sin(a) * d)}' r='${n(roll(2.5, 6))}' fill='${roll(0, 1) > .5 ? '#ffffff' : '#ff9cc0'}' opacity='.85'/>`; }).join('');
    return path('M-12 4 Q-4 -40 -16 -70 Q-34 -92 -48 -110 M-8 -60 Q4 -96 2 -140 M-2 -52 Q26 -76 44 -112', 'none', stroke('#3b2436', 20)) + path('M-12 4 Q-4 -40 -16 -70 Q-34 -92 -48 -110 M-8 -60 Q4 -96 2 -140 M-2 -52 Q26 -76 44 -112', 'none', stroke('#8a5a52', 12))
        + puffs.map(([x, y, r]) => `<circle cx='${x}' cy='${y}' r='${r + 3.5}' fill='#a3416e'/>`).join('') + puffs.map(([x, y, r]) => `<circle cx='${x}' cy='${y}' r='${r}' fill='#ffb4d0'/>`).join('')
        + puffs.map(([x, y, r]) => `<circle cx='${x - r * .22}' cy='${y - r * .26}' r='${n(r * .66)}' fill='#ffd3e4'/>`).join('') + dots;
}

function friend(name: string, x: number, y: number, size: number, pose: Partial<Pose>, mirrored = false): string {
    const look = PEOPLE[name]!;
    return at(x, y, `<ellipse rx='32' ry='7' fill='#1d4a34' opacity='.45'/>` + apart(figure(look, { ...moves(look.weapon).show.poses[0]!, ...pose }), name), mirrored ? `${-size} ${size}` : size);
}

/**
 * The first thing a player sees: friends on an island above the clouds. Places count from the middle and from the top of a
 * stage of 1280 points. The name stands above them, the controls below.
 */
function cover(w: number, h: number): string {
    const roll = dice(8), top = (h - 1280) / 2, half = w / 2;
    const beams = Array.from({ length: 16 }, (_, i) => { const a = i / 16 * 2 * Math.PI + .1, far = w; return `M0 560 L${n(Math.sin(a) * far)} ${n(560 - Math.cos(a) * far)} L${n(Math.sin(a + .16) * far)} ${n(560 - Math.cos(a + .16) * far)}Z`; }).join(' ');
    const petals = Array.from({ length: Math.round(w / 26) }, () => path('M0 0 Q7 -9 14 0 Q7 6 0 0Z', '#ffc3d8', `opacity='${n(roll(.6, 1))}' transform='translate(${n(roll(-half, half))} ${n(roll(80, 1000))}) rotate(${n(roll(0, 360))}) scale(${n(roll(.7, 1.8))})'`)).join('');
    const far = (x: number, y: number, size: number, seed: number, towers: number) => `<g opacity='.92'>${at(x, y, (towers ? pagoda(-10, -18, .62, '#7d5a94', '#ffe39a') : '') + island(250, seed) + cloud(60, 70, .5, '#fff4ee', '#e9c3cf') + cloud(-70, 84, .42, '#fff4ee', '#e9c3cf'), size)}</g>`;
    const sides = w > 1200 ? far(-760, 470, 1.35, 5, 1) + far(800, 560, 1.5, 12, 1) + far(-1010, 760, .9, 23, 0) + far(1060, 330, .7, 31, 0) : '';
    const sea = (y: number, seed: number, size: number, fill: string, edge: string) => {
        const at = dice(seed);
        let all = '';
        for (let x = -half - 60; x < half + 120; x += 190 * size) all += cloud(n(x + at(-30, 30)), n(y + at(-8, 8)), n(size * at(.95, 1.15)), fill, edge);
        return all + rect(-half, n(y + 17 * size), w, 1400 - y, 0, fill);
    };
    return svg(w, h, sky(w, h, '#2f66c8', '#62a8ee', '#a9d4f4', '#ffe3b4', '#ffc394', '#f5a58c', '#c98ab0') + ISLAND_DEFS + `<defs><linearGradient id='dusk' x1='0' y1='0' x2='0' y2='1'><stop offset='0' stop-color='#2a2358' stop-opacity='0'/><stop offset='1' stop-color='#2a2358' stop-opacity='.88'/></linearGradient></defs>`
        + at(half, top, path(beams, '#fff8e0', "opacity='.2'") + halo(0, 560, 430, '#fff2c0', .95) + `<circle cy='560' r='168' fill='#fffbe4'/>`
            + cloud(-330, 330, .9, '#ffffff', '#c4dcf4') + cloud(350, 250, .8, '#ffffff', '#c4dcf4')
            + `<g transform='translate(${-half} 0)'>${ridge(9, 850, 250, '#d59ab4', "opacity='.75'", w, 1400)}${ridge(31, 900, 190, '#ab7cab', "opacity='.85'", w, 1400)}</g>`
            + far(-300, 560, .8, 3, 1) + far(322, 480, .62, 17, 1) + sides
            + sea(870, 4, 1.1, '#fdeae6', '#ecbfc6')
            + at(0, 850, island(620, 7)) + at(226, 832, blossom(5), 1.15) + at(-262, 838, blossom(11), .7)
            + friend('mage_female', -158, 848, 2.5, { face: 'smile' }) + friend('archer_male', 150, 850, 2.5, {}, true)
            + friend('swordman_male', 0, 872, 3.1, { arm: [128, 158], weapon: 152, lean: 4 })
            + at(-70, 884, fox('#ff9d3c', '#fff6ea', beastMoves(false).show.poses[0]!, false), 1.5)
            + sea(1010, 15, 1.3, '#f6d8e4', '#dfa9c4') + sea(1150, 27, 1.6, '#dcb8dc', '#bd8fc4')
            + rect(-half, 880, w, 520, 0, 'url(#dusk)') + petals));
}

/** The game's name in gold before a moon of clouds. */
function logo(): string {
    const letters = NAME.map((c, i) => ({ c, x: -204 + i * 136, y: [20, 2, 2, 20][i]!, turn: [-6, -2, 2, 6][i]! }));
    const word = (more: string, fill: string) => letters.map(({ c, x, y, turn }) => `<text transform='translate(${x} ${y}) rotate(${turn})' y='46' font-family='Dela Gothic One' font-size='132' text-anchor='middle' fill='${fill}' ${more}>${c}</text>`).join('');
    const curl = path('M0 0 Q-30 -34 8 -44 Q44 -48 44 -16 Q40 6 20 2 Q8 -6 18 -16 M40 -30 Q70 -58 104 -40 Q126 -22 106 -6 Q90 0 88 -14 M0 0 Q50 20 150 6', 'none', '');
    const curls = (w: number, color: string) => `<g ${stroke(color, w)} fill='none'>${at(-318, 66, curl)}${at(318, 66, curl, '-1 1')}</g>`;
    return svg(700, 230, `<defs><linearGradient id='ink' x1='0' y1='0' x2='0' y2='1'><stop offset='0' stop-color='#fffdf0'/><stop offset='.42' stop-color='#ffe07a'/><stop offset='.56' stop-color='#f7a92c'/><stop offset='1' stop-color='#d4660f'/></linearGradient></defs>`
        + at(350, 108, `<g filter='url(#drop)'>${curls(17, '#2a1658')}${word(stroke('#2a1658', 34), '#2a1658')}</g>` + curls(9, '#ffe9a3') + curls(4, '#f2a52c') + word(stroke('#2a1658', 28), '#2a1658') + word(stroke('#ffe9a3', 22), '#ffe9a3') + word(stroke('#7a2a0a', 14), '#7a2a0a') + word('', 'url(#ink)')));
}

/** Bands that pass over the cover without end: what leaves on the left comes in on the right, one width later. */
function band(w: number, h: number, things: [x: number, y: number, body: string][]): string {
    return svg(w, h, things.map(([x, y, body]) => [-w, 0, w].map(shift => at(n(x + shift), y, body)).join('')).join(''));
}

function bands(): Record<string, string> {
    const roll = dice(41), white = (size: number) => cloud(0, 0, size, '#ffffff', '#c4dcf4'), mist = (size: number) => `<g opacity='.82'>${cloud(0, 0, size, '#fff2ee', '#f2c9d0')}</g>`;
    return {
        drift_far_png: band(900, 260, [[120, 70, white(.5)], [430, 190, white(.7)], [760, 110, white(.42)]]),
        drift_near_png: band(900, 150, [[90, 90, mist(.8)], [380, 104, mist(.6)], [650, 84, mist(.95)]]),
        drift_petals_png: band(600, 620, Array.from({ length: 16 }, () => [roll(0, 600), roll(20, 600), path('M0 0 Q7 -9 14 0 Q7 6 0 0Z', '#ffd0e0', `opacity='${n(roll(.7, 1))}' transform='rotate(${n(roll(0, 360))}) scale(${n(roll(.9, 1.9))})'`)])),
    };
}

/** States of a server, by the number that the game gives them. */
const STATES: [word: string, tone: Tone][] = [['新服', 'green'], ['火爆', 'orange'], ['維護', 'dark'], ['推薦', 'red'], ['體驗', 'violet']];

function serverStates(): Record<string, string> {
    const badge = (text: string, tone: Tone, w: number, h: number, size: number) => svg(w, h, rect(1.5, 1.5, w - 3, h - 3, h * .3, TONE[tone][2]) + rect(3.5, 3.5, w - 7, h - 7, h * .24, `url(#t-${tone})`) + path(`M${h * .4} ${h * .22} H${w - h * .4}`, 'none', stroke('#ffffff', h * .06, .6))
        + `<text x='${w / 2}' y='${h / 2 + size * .35}' font-family='Dela Gothic One' font-size='${size}' text-anchor='middle' fill='#ffffff' ${stroke(TONE[tone][2], size * .12)} paint-order='stroke'>${text}</text>`);
    const lamp = (tone: Tone) => svg(28, 28, `<circle cx='14' cy='14' r='12.5' fill='${TONE[tone][2]}'/><circle cx='14' cy='14' r='10' fill='url(#t-${tone})'/><circle cx='10.5' cy='10' r='3.2' fill='#fff' opacity='.85'/>`);
    return Object.fromEntries([['award_tips_png', badge('登入送好禮', 'red', 260, 62, 38)], ...STATES.flatMap(([text, tone], i) => [[`new051_${i + 1}_png`, badge(text, tone, 84, 44, 27)], [`vxwd725_${i + 1}_png`, badge(text[0]!, tone, 36, 34, 23)], [`vxbg1367_${i + 1}_png`, lamp(tone)]])]);
}

/** Male and female figure of each job group, as the role window shows them. */
const ROLES: [male: Outfit, female: Outfit][] = [
    [PEOPLE.swordman_male!, PEOPLE.mage_female!], [PEOPLE.archer_male!, PEOPLE.fairy_female!], [PEOPLE.guard_male!, PEOPLE.moon_female!],
    [PEOPLE.monk_male!, PEOPLE.fox_female!], [PEOPLE.shadow_male!, { ...PEOPLE.shadow_male!, skin: '#ffe6d8', hair: '#8a3a5e', style: 'tails', eye: '#c0366a', weapon: 'spear', extra: 'flower' }],
];
const WAYS = ['劍心', '長弓', '鎮岳', '靈咒', '暗影'];
const WORDS = ['近身斬擊　攻守兼備', '百步穿楊　先發制人', '身先士卒　護衛同伴', '呼喚靈力　治癒與控制', '來去無蹤　一擊致命'];

function roles(): Record<string, string> {
    const out: Record<string, string> = {};
    ROLES.forEach((pair, i) => {
        pair.forEach((look, k) => { out[`race${i + 1}_${k + 1}_png`] = svg(460, 560, at(222, 528, `<ellipse rx='44' ry='8' fill='#0d1230' opacity='.45'/>` + figure(look, { ...moves(look.weapon).show.poses[0]!, face: k ? 'smile' : 'calm' }), 4.1)); });
        out[`racetips${i + 1}_png`] = svg(420, 96, `<text x='210' y='42' font-family='Dela Gothic One' font-size='42' letter-spacing='8' text-anchor='middle' fill='#ffe9a3' ${stroke('#2a1658', 7)} paint-order='stroke'>${WAYS[i]}</text><text x='210' y='84' font-family='Dela Gothic One' font-size='27' text-anchor='middle' fill='#ffffff'>${WORDS[i]}</text>`);
    });
    return out;
}

/** What the page itself shows before any script has come. */
function page(): Record<string, string> {
    const side = svg(150, 1280, rect(0, 0, 150, 1280, 0, 'url(#head)') + rect(0, 0, 8, 1280, 0, 'url(#goldRim)') + [0, 1, 2, 3, 4, 5].map(i => at(80, 120 + i * 208, cloud(0, 0, .42, '#3a2f78', '#c98322'))).join(''));
    return {
        logo_pruvk_png: logo(), logo7_qd_png: logo(), idx_bg_jpg: cover(960, 1440), qd_bjb1_jpg: cover(1920, 1280), qd_bjb1_png: side, '3x4_png': svg(3, 4, ''),
        star1_png: svg(72, 72, at(36, 37, path('M0 -32 L8.5 -11 L31 -9 L14 6 L19.5 28 L0 16.5 L-19.5 28 L-14 6 L-31 -9 L-8.5 -11Z', 'url(#btnGold)', stroke('#8a4d17', 4.5)) + path('M0 -32 L8.5 -11 L0 2 L-8.5 -11Z M31 -9 L14 6 L0 2Z M-19.5 28 L-14 6 L0 2Z', '#ffffff', "opacity='.45'"))),
    };
}

/** Large pictures that stay files of their own. */
export const covers = (): Record<string, string> => ({ start_jpg: cover(960, 1440), start_wide_jpg: cover(2276, 1280) });
export const startup = (): Record<string, string> => ({ logo_png: logo(), ...bands(), ...serverStates() });
export { page, roles };
