import { cover, logo, petal } from './cover';
import { figure, type Outfit } from './figures';
import { shape } from './icons';
import { moves } from './moves';
import { at, dot, n, oval, path, rect, stroke, svg, TONE, word, type Tone } from './pen';
import { PEOPLE } from './people';
import { cloud, dice } from './scenery';

type Pictures = Record<string, string>;

/** A band that passes without end: what leaves on the left comes in on the right, one width later. */
function band(w: number, h: number, things: [x: number, y: number, body: string][]): string {
    return svg(w, h, things.map(([x, y, body]) => [-w, 0, w].map(shift => at(n(x + shift), n(y), body)).join('')).join(''));
}

function bands(): Pictures {
    const roll = dice(41), white = (size: number) => cloud(0, 0, size, '#ffffff', '#c4dcf4'), mist = (size: number) => `<g opacity='.82'>${cloud(0, 0, size, '#fff2ee', '#f2c9d0')}</g>`;
    const blown = () => petal('#ffd0e0', `opacity='${n(roll(.7, 1))}' transform='rotate(${n(roll(0, 360))}) scale(${n(roll(.9, 1.9))})'`);
    return {
        drift_far_png: band(900, 260, [[120, 70, white(.5)], [430, 190, white(.7)], [760, 110, white(.42)]]),
        drift_near_png: band(900, 150, [[90, 90, mist(.8)], [380, 104, mist(.6)], [650, 84, mist(.95)]]),
        drift_petals_png: band(600, 620, Array.from({ length: 16 }, () => [roll(0, 600), roll(20, 600), blown()])),
    };
}

function badge(text: string, tone: Tone, w: number, h: number, size: number): string {
    const deep = TONE[tone][2];
    return svg(w, h, rect(1.5, 1.5, w - 3, h - 3, h * .3, deep) + rect(3.5, 3.5, w - 7, h - 7, h * .24, `url(#t-${tone})`)
        + path(`M${h * .4} ${h * .22} H${w - h * .4}`, 'none', stroke('#ffffff', h * .06, .6)) + word(text, size, w / 2, h / 2 + size * .35, '#ffffff', deep, size * .12));
}

const lamp = (tone: Tone) => svg(28, 28, dot(14, 14, 12.5, TONE[tone][2]) + dot(14, 14, 10, `url(#t-${tone})`) + dot(10.5, 10, 3.2, '#fff', "opacity='.85'"));

/** States of a server, in the order of their numbers. */
const STATES: [text: string, tone: Tone][] = [['新服', 'green'], ['火爆', 'orange'], ['維護', 'dark'], ['推薦', 'red'], ['體驗', 'violet']];

function states(): Pictures {
    return Object.fromEntries(STATES.flatMap(([text, tone], i) => [
        [`new051_${i + 1}_png`, badge(text, tone, 84, 44, 27)], [`vxwd725_${i + 1}_png`, badge(text[0]!, tone, 36, 34, 23)], [`vxbg1367_${i + 1}_png`, lamp(tone)],
    ]));
}

/** Turns while something is waited for. */
const ring = () => svg(88, 88, Array.from({ length: 10 }, (_, i) =>
    dot(44, 10, n(3 + i * .42), i > 6 ? '#fff6cf' : '#f2b943', `opacity='${n(.15 + i * .09)}' transform='rotate(${i * 36} 44 44)'`)).join(''));

/** All that the start screen needs, so that it waits for no other sheet. */
export const startup = (): Pictures => ({
    logo_png: logo(), award_tips_png: badge('登入送好禮', 'red', 260, 62, 38), wait_ring_png: ring(), ...bands(), ...states(),
    notice_png: svg(80, 80, at(40, 40, shape('scroll'))), account_png: svg(80, 80, at(40, 40, shape('friends'))),
});

/** The job groups in the order of their numbers. */
const JOBS: [name: string, male: Outfit, female: Outfit][] = [
    ['劍心', PEOPLE.swordman_male!, PEOPLE.mage_female!],
    ['長弓', PEOPLE.archer_male!, PEOPLE.fairy_female!],
    ['鎮岳', PEOPLE.guard_male!, PEOPLE.moon_female!],
    ['靈咒', PEOPLE.monk_male!, PEOPLE.fox_female!],
    ['暗影', PEOPLE.shadow_male!, PEOPLE.rogue_female!],
];

/** For the window in which a new player makes his role. */
export function roles(): Pictures {
    const standing = (look: Outfit, face: 'calm' | 'smile') => svg(460, 560,
        at(222, 528, oval(0, 0, 44, 8, '#0d1230', "opacity='.45'") + figure(look, { ...moves(look.weapon).show.poses[0]!, face }), 4.1));
    return Object.fromEntries(JOBS.flatMap(([name, male, female], i) => [
        [`race${i + 1}_1_png`, standing(male, 'calm')], [`race${i + 1}_2_png`, standing(female, 'smile')],
        [`racetips${i + 1}_png`, svg(160, 60, word(name, 46, 80, 46, '#ffe9a3', '#2a1658', 7))],
    ]));
}

const STAR = 'M0 -32 L8.5 -11 L31 -9 L14 6 L19.5 28 L0 16.5 L-19.5 28 L-14 6 L-31 -9 L-8.5 -11Z';

/** What the page itself shows before any script has come. */
export function page(): Pictures {
    const side = rect(0, 0, 150, 1280, 0, 'url(#head)') + rect(0, 0, 8, 1280, 0, 'url(#goldRim)')
        + [0, 1, 2, 3, 4, 5].map(i => cloud(80, 120 + i * 208, .42, '#3a2f78', '#c98322')).join('');
    const star = path(STAR, 'url(#btnGold)', stroke('#8a4d17', 4.5)) + path('M0 -32 L8.5 -11 L0 2 L-8.5 -11Z M31 -9 L14 6 L0 2Z M-19.5 28 L-14 6 L0 2Z', '#ffffff', "opacity='.45'");
    return {
        logo_pruvk_png: logo(), logo7_qd_png: logo(), star1_png: svg(72, 72, at(36, 37, star)), idx_bg_jpg: cover(960, 1440),
        qd_bjb1_jpg: cover(1920, 1280), qd_bjb1_png: svg(150, 1280, side),
        avatar_png: svg(128, 128, rect(0, 0, 128, 128, 18, '#5b8fd6') + cloud(64, 108, .5, '#ffffff', '#cfe2ff') + at(64, 50, star, 1.15)),
    };
}
