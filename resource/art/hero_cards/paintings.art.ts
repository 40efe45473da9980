// The large pictures of the god mercenaries: each in a pose of its own, before what it rules.
import { fade, halo, n, polar, sparkle, times } from '../effects';
import { figure, tint, type Outfit, type Pose } from '../figures';
import { moves } from '../moves';
import { at, C, dot, oval, path, rect, stroke, svg } from '../pen';
import { PEOPLE } from '../people';
import type { Art } from '../recipes';

const W = 405, H = 540, X = 202;

type Scene = (o: Outfit) => string;
const petal = 'M0 0 Q-13 -14 0 -32 Q13 -14 0 0Z';
/** Large behind the figure, then small in the air. */
const around = (count: number, draw: (i: number) => string, from = 120, to = 250) =>
    times(count, i => { const [x, y] = polar(i * 137.5, from + (to - from) * Math.sqrt(i / count)); return at(n(X + x * .8), n(235 + y), draw(i), .6 + i % 4 * .25, i * 47 % 90 - 45); });

const SCENES = {
    fire: o => times(11, i => at(n(12 + i * 38), 520 + i % 2 * 20, path('M-30 20 Q-40 -50 -6 -120 Q-4 -80 14 -64 Q20 -82 18 -100 Q50 -40 30 20Z', i % 2 ? o.glow : '#ffd45a'), 1 + i % 3 * .3))
        + around(16, () => path(petal, '#ffe27a', "opacity='.9'"), 130),
    ice: o => times(9, i => at(n(8 + i * 48), 540, path('M-22 10 L-14 -90 L0 -130 L16 -84 L24 10Z', i % 2 ? '#ffffff' : o.glow, `opacity='.75' ${stroke('#ffffff', 3)}`) + path('M0 -130 L2 10', 'none', stroke('#8fc4f0', 2)), 1 + i % 3 * .35, (i - 4) * 6))
        + around(14, () => times(3, k => at(0, 0, path('M0 -13 V13 M-4 -9 L0 -5 L4 -9 M-4 9 L0 5 L4 9', 'none', stroke('#ffffff', 2.6)), 1, k * 60)), 130),
    leaves: o => times(7, i => path(`M${n(i * 68)} 540 Q${n(i * 68 - 30)} 400 ${n(i * 68 + 20)} 330`, 'none', stroke('#2f8f4e', 7)) + times(4, k => at(n(i * 68 - 10 + k * 6), 470 - k * 40, path(petal, k % 2 ? '#8ade6c' : o.glow, stroke('#2f8f4e', 2)), 1.2, k % 2 ? 60 : -60)))
        + around(16, i => path(petal, i % 3 ? '#c8f59a' : '#ffb7d0', "opacity='.95'"), 130),
    rocks: o => path('M0 540 V330 L60 250 L110 340 L150 290 L200 380 L260 280 L300 330 L350 230 L405 320 V540Z', tint(o.robe, -.3), "opacity='.8'")
        + path('M0 540 V430 L70 380 L140 450 L270 450 L340 370 L405 430 V540Z', tint(o.robe, -.5)) + around(9, () => path('M-16 0 L-6 -16 L12 -12 L18 4 L2 14Z', tint(o.robe, .2), stroke(C.line, 3)), 150),
    waves: o => [0, 1, 2].map(i => path(`M-60 540 V${350 + i * 52} ${times(5, k => `q40 -56 ${k % 2 ? 70 : 80} -22 q-30 2 -26 26 q14 16 46 -4 `)} V540Z`, [tint(o.glow, -.25), tint(o.glow, -.05), '#ffffff'][i], `opacity='${[.8, .85, .55][i]}'`)).join('')
        + around(16, () => dot(0, 0, 9, '#ffffff', `fill-opacity='.35' ${stroke('#ffffff', 2.4)}`), 130),
    sun: o => times(24, i => at(X, 210, path('M-9 -150 L0 -260 L9 -150Z', i % 2 ? '#ffffff' : o.glow, "opacity='.75'"), 1, i * 15)) + dot(X, 210, 138, '#fff6c8', `opacity='.7' ${stroke('#ffffff', 5)}`)
        + around(12, () => sparkle(0, 0, 13, '#ffffff'), 150),
    storm: o => times(5, i => at(n(30 + i * 86), 30 + i % 2 * 40, path('M10 0 L-20 90 H2 L-16 180 L40 70 H14 L34 0Z', i % 2 ? '#ffffff' : o.glow, "opacity='.85'"), 1 + i % 3 * .2, 8))
        + times(6, i => oval(i * 80, 494, 76, 40, tint(o.robe, -.45), "opacity='.8'")) + around(10, () => sparkle(0, 0, 12, '#fff6c0'), 140),
    blades: o => times(9, i => at(X, 250, path('M-7 -130 V-225 L0 -245 L7 -225 V-130Z M-16 -130 H16 V-123 H-16Z M-4 -123 H4 V-100 H-4Z', i % 2 ? '#ffffff' : o.glow, "opacity='.8'"), 1, -100 + i * 25))
        + around(12, () => sparkle(0, 0, 11, '#ffffff'), 150),
    clouds: () => fade(.6, times(9, i => at(i * 52 - 5, 450 + i % 3 * 34, dot(-24, 0, 34, '#fff') + dot(14, -12, 42, '#fff') + dot(50, 4, 30, '#fff'), .9)) + rect(0, 470, W, 70, 0, '#fff'))
        + around(12, () => path('M-14 0 Q-8 -10 0 0 Q8 -10 14 0', 'none', stroke('#ffffff', 3.4)), 150),
} satisfies Record<string, Scene>;

const GODS: Record<string, keyof typeof SCENES> = {
    war_god: 'fire', ice_empress: 'ice', vine_healer: 'leaves', mountain_king: 'rocks', fire_bowman: 'fire', tide_sword: 'waves', wood_priest: 'leaves', sun_god: 'sun',
    flame_archer: 'fire', sea_lord: 'waves', frost_maiden: 'ice', lute_fairy: 'clouds', blaze_general: 'rocks', cloud_hermit: 'clouds', red_blade: 'blades', river_angler: 'waves',
    peak_sword: 'blades', gold_drummer: 'sun', candle_dragon: 'fire', spring_fairy: 'leaves', sun_tree: 'sun', thunder_lord: 'storm',
    sun_king: 'sun', moon_king: 'clouds', night_king: 'storm',
};

const HELD: Record<Outfit['weapon'], Partial<Pose>> = {
    sword: { arm: [96, 140], weapon: 176, arm2: [-58, -96] }, spear: { arm: [70, 120], weapon: 166, arm2: [-60, -20] }, axe: { arm: [60, 110], weapon: 186, arm2: [-46, 20] },
    staff: { arm: [66, 128], weapon: 172, arm2: [-72, -120] }, fan: { arm: [60, 118], weapon: 160, arm2: [-66, -118] }, bow: { arm: [-30, -118], arm2: [-84, -92] },
};

/** White would not let the figure stand out. */
const isPale = (color: string) => [1, 3, 5].every(i => parseInt(color.slice(i, i + 2), 16) > 0xc0);

function painting(name: string): string {
    const o = PEOPLE[name], base = [o.cape, o.robe, o.trim, o.hair].find(color => color && !isPale(color)) ?? o.robe, rest = moves(o.weapon).show.poses[0];
    const pose: Pose = { ...rest, near: [14, -8], far: [-13, -8], bob: -1, lean: 3, sway: 12, ...HELD[o.weapon] };
    return svg(W, H, `<defs><clipPath id='c'>${rect(8, 8, W - 16, H - 16, 16, '#000')}</clipPath><radialGradient id='b' cx='.5' cy='.42' r='.8'><stop offset='0' stop-color='${tint(base, .7)}'/>`
        + `<stop offset='.5' stop-color='${tint(base, .1)}'/><stop offset='1' stop-color='${tint(base, -.6)}'/></radialGradient></defs>`
        + rect(0, 0, W, H, 22, '#5a2f0c') + rect(2, 2, W - 4, H - 4, 20, 'url(#goldRim)') + `<g clip-path='url(#c)'>${rect(0, 0, W, H, 0, 'url(#b)')}`
        + at(X, 230, halo(120, '#ffffff', .35) + dot(0, 0, 150, 'none', stroke('#ffffff', 2, .4)) + dot(0, 0, 162, 'none', `${stroke('#ffffff', 5, .3)} stroke-dasharray='2 16'`))
        + fade(.8, SCENES[GODS[name]](o)) + oval(X, 462, 120, 22, '#140d2b', "opacity='.4'")
        + at(o.weapon === 'axe' ? X - 30 : X - 4, 460, figure({ ...o, build: o.build && [Math.min(1.08, o.build[0]), Math.min(1.02, o.build[1])] }, pose), 2.75)
        + `</g>${rect(12, 12, W - 24, H - 24, 13, 'none', stroke('#fff3c4', 2, .6))}`);
}

export default { singles: () => Object.fromEntries(Object.keys(GODS).map(name => [`painting_${name}_png`, painting(name)])) } satisfies Art;
