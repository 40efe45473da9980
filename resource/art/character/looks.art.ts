// What a hero wears. Wings, mounts, weapons and talismans are named `<look>_<1 to 3>` and grow finer with that number.
import { person, type Anim } from '../anims';
import { beastMoves } from '../beasts';
import { animsOf, circle, fade, halo, n, polar, sparkle, times, wave, type Effect } from '../effects';
import { figure, type Outfit } from '../figures';
import { hoofed, type Hoofed } from '../hoofed';
import { icon } from '../icons';
import { moves } from '../moves';
import { at, C, canvas, dot, oval, path, rect, stroke, svg, TONE, word, type Tone } from '../pen';
import { PEOPLE } from '../people';
import type { Art } from '../recipes';
import roles from '../../tables/base/role_info.rows';

/** They are so much larger than the map shows them, for the windows. */
const ZOOM = 2;
/** What only the map plays is drawn as it is seen there. */
const ON_MAP = 1 / ZOOM;
const TIERS = [1, 2, 3];
const line = (w = 2.6) => stroke(C.line, w);
const steps = (count: number) => Array.from({ length: count }, (_, i) => i / count);

type Clips = Record<string, [rate: number, draw: (up: boolean) => string[]]>;

/** Every action from the front and from behind. @param inWindows those that windows play too */
function anim(room: number[], actions: Clips, inWindows: string[]): Anim {
    const clips = Object.entries(actions).flatMap(([move, [rate, draw]]) => [false, true].map(up => {
        const action = `${up ? 'u' : 'd'}_${move}`, finer = inWindows.includes(action) ? 1 : ON_MAP;
        return [action, { rate, frames: draw(up).map(body => ({ svg: canvas(body, room, ZOOM * finer), scale: ZOOM, finer })) }];
    }));
    return { origin: [room[0], room[1]], clips: Object.fromEntries(clips) };
}

/** Windows have a finer stand, on a sheet of its own. */
function shown(room: number[], actions: Clips & { stand: Clips[string] }): Anim {
    const { origin, clips: { u_show, d_show, ...others } } = anim(room, { ...actions, show: actions.stand }, ['d_show']);
    return { origin, clips: { ...others, d_show: { ...d_show!, sheet: 'show' } } };
}

const glints = (t: number, x: number, y: number, r: number, color: string) =>
    times(3, i => { const [dx, dy] = polar(i * 120 + 30, r); return sparkle(x + dx, y + dy - t * 8, 2 + 4 * Math.abs(wave((t + i / 3) / 2)), color); });

// Wings, from the wearer's feet

function wingPair(tone: Tone, isCrystal: boolean, tier: number, t: number): string {
    const count = 3 + tier, reach = 46 + 11 * tier;
    const feather = (length: number, fill: string) => path(isCrystal ? `M0 0 L${n(length * .62)} -9 L${n(length)} 0 L${n(length * .62)} 8Z`
        : `M0 0 Q${n(length * .5)} -15 ${n(length)} -5 Q${n(length * .85)} 11 0 5Z`, fill, line(2.2));
    const fan = (t: number, size: number, fill: string) => times(count, i => {
        const share = 1 - i / (count - 1);
        return at(0, 0, feather(reach * size * (1 - .42 * share), fill), 1, n(-42 + share * 80 + wave(t) * 7));
    });
    const one = (t: number) => at(8, 0, fan(t, 1, `url(#t-${tone})`) + fan(t, .56, TONE[tone][0]) + (tier > 1 ? glints(t, reach * .6, -10, reach * .4, '#fff') : ''), `${n(1 - .06 * wave(t))} 1`);
    return (tier > 2 ? halo(44, TONE[tone][0], .55) : '') + one(t) + at(0, 0, one(t), '-1 1') + dot(0, 0, 6, 'url(#gold)', line(2));
}

function wings(tone: Tone, isCrystal: boolean, tier: number): Anim {
    const draw = () => steps(6).map(t => at(2, -56, wingPair(tone, isCrystal, tier, t)));
    return shown([104, 140, 104, 14], { stand: [7, draw] });
}

// Mounts, in two halves with the rider between them

const DEER: Hoofed[] = [
    { coat: '#d99a58', belly: '#fff3dc', mane: '#a8682e', crown: 'antlers', bone: '#f3e2c0' },
    { coat: '#9fdcc8', belly: '#f4fffa', mane: '#3fa58a', crown: 'antlers', bone: '#ffffff' },
    { coat: '#fffaf0', belly: '#ffe08a', mane: '#f2b943', crown: 'antlers', bone: '#ffd45a' },
];
const HORSE: Hoofed[] = [
    { coat: '#b8482e', belly: '#f0a880', mane: '#ffb03c', crown: 'flames', bone: '#fff' },
    { coat: '#4a3a58', belly: '#8a78a0', mane: '#ff6a3a', crown: 'flames', bone: '#fff' },
    { coat: '#e23a34', belly: '#ffd79a', mane: '#fff0a0', crown: 'flames', bone: '#fff' },
];
const UNICORN: Hoofed[] = [
    { coat: '#f4f0ff', belly: '#ffffff', mane: '#a955e0', crown: 'horn', bone: '#ffd45a' },
    { coat: '#b9a0f0', belly: '#f4f0ff', mane: '#6ad0ff', crown: 'horn', bone: '#ffffff' },
    { coat: '#4a3a88', belly: '#b9a0f0', mane: '#ffe45a', crown: 'horn', bone: '#ffe45a' },
];

function mount(o: Hoofed, cloth: Tone, tier: number, half: 0 | 1): Anim {
    const tack = path('M-16 -63 Q4 -58 24 -64 L26 -36 Q4 -28 -18 -36Z', `url(#t-${cloth})`, line()) + path('M-15 -39 Q4 -32 23 -39', 'none', stroke(C.gold2, 3))
        + (tier > 1 ? dot(4, -47, 5.5, 'url(#gold)', line(2)) + path('M-45 -52 Q-34 -40 -18 -46', 'none', stroke(C.gold2, 4)) + dot(-36, -41, 4, 'url(#gold)', line(1.8)) : '');
    const puff = (x: number, t: number) => at(n(x + wave(t) * 3), 2,
        path('M-22 0 Q-28 -11 -15 -11 Q-11 -21 0 -15 Q12 -20 14 -10 Q27 -10 22 0Z', o.crown === 'flames' ? 'url(#t-orange)' : 'url(#t-white)', line(2)));
    const { stand, run } = beastMoves(false);
    const clip = (poses: typeof run.poses) => (up: boolean) => poses.map((pose, i) => {
        const t = i / poses.length;
        return hoofed(o, pose, up, tack)[half] + (half && tier > 1 ? puff(-30, t) + puff(36, t + .5) : '') + (half && tier > 2 ? glints(t, 0, -46, 54, '#fff3b0') : '');
    });
    return shown([106, 152, 96, 14], { stand: [stand.rate, clip(stand.poses.slice(0, 6))], run: [run.rate, clip(run.poses)] });
}

// God weapons float at the wearer's shoulder, and strike with him

const blade = (tone: Tone, tier: number) => path(`M-6 -18 V${-58 - 6 * tier} L0 ${-70 - 6 * tier} L6 ${-58 - 6 * tier} V-18Z`, tier > 1 ? `url(#t-${tone})` : 'url(#steel)', line())
    + path(`M0 -22 V${-60 - 6 * tier}`, 'none', stroke(tier > 1 ? '#fff' : TONE[tone][1], 2.2)) + rect(-3, -16, 6, 15, 3, '#8a4a22', line(2))
    + path(`M${-11 - 3 * tier} ${-19 - 2 * tier} Q0 -14 ${11 + 3 * tier} ${-19 - 2 * tier} Q10 -10 0 -11 Q-10 -10 ${-11 - 3 * tier} ${-19 - 2 * tier}Z`, 'url(#gold)', line(2.2))
    + dot(0, -15, 3.4, TONE[tone][1], line(1.6));
const bow = (tone: Tone, tier: number) => path('M8 -82 V-2', 'none', stroke('#fff', 1.8))
    + path(`M8 -84 Q${-26 - 3 * tier} -64 -13 -42 Q${-26 - 3 * tier} -20 8 0 Q-12 -22 -4 -42 Q-12 -62 8 -84Z`, `url(#t-${tone})`, line())
    + times(tier - 1, i => path(`M-15 ${-58 - 10 * i} l${-13 + 4 * i} -7 l${12} -3Z M-15 ${-26 + 10 * i} l${-13 + 4 * i} 7 l${12} 3Z`, TONE[tone][0], line(1.8)))
    + dot(-9, -42, 5.5, 'url(#gold)', line(2));
const thunder = (tone: Tone, tier: number) => path(`M-5 -18 L-12 -44 L-3 -42 L-9 -62 L4 ${-74 - 5 * tier} L3 -57 L12 -59 L5 -36 L11 -37 L5 -18Z`, `url(#t-${tone})`, line())
    + rect(-3, -16, 6, 15, 3, '#3a2a5a', line(2)) + path(`M${-12 - 2 * tier} -24 L0 -19 L${12 + 2 * tier} -24 L8 -11 H-8Z`, 'url(#gold)', line(2.2)) + dot(0, -15, 3.4, TONE[tone][1], line(1.6));

function weapon(shape: typeof blade, tone: Tone, tier: number, inWindow: boolean): Anim {
    const body = (t: number) => at(0, -42, halo(14 + 5 * tier, TONE[tone][1], .2 + .15 * tier)) + shape(tone, tier) + (tier > 1 ? glints(t, 0, -44, 20, '#fff') : '');
    const swing = shape !== bow ? [[4, -6, 20], [8, -14, 34], [-20, -26, -20], [-78, -16, -84], [-84, -6, -100], [-46, -4, -50], [-12, 0, -8]]
        : [[0, -6, 0], [-10, -24, 4], [-24, -36, 8], [-36, -40, -6], [-28, -32, -2], [-14, -16, 0], [-4, -4, 0]];
    const { origin, clips: { d_stand, ...others } } = anim([186, 142, 66, 30], {
        stand: [6, () => steps(6).map(t => at(0, n(wave(t) * 3), body(t), 1, 10))],
        atk: [12, () => swing.map(([x, y, turn]) => at(x, y, body(0), 1, turn))],
    }, inWindow ? ['d_stand'] : []);
    return { origin, clips: { d_stand: d_stand!, ...(inWindow ? {} : others) } };
}

// Talismans

const bead = (tone: Tone, tier: number) => (tier > 1 ? oval(0, 0, 22, 7, 'none', `${stroke(C.gold2, 3)} transform='rotate(-18)'`) : '')
    + path('M0 12 V19 M-4 29 L0 18 L4 29Z', '#d64534', stroke('#a82a20', 2)) + dot(0, 0, 13, `url(#t-${tone})`, line()) + path('M-7 -3 a8 8 0 0 1 7 -6', 'none', stroke('#fff', 3));
const bell = (tone: Tone, tier: number) => dot(0, -16, 4.5, 'none', line(3)) + dot(0, 15, 4.5, 'url(#gold)', line(2))
    + path('M-15 12 Q-10 6 -10 -4 Q-10 -14 0 -14 Q10 -14 10 -4 Q10 6 15 12Z', `url(#t-${tone})`, line())
    + path('M-9 4 q4.5 -5 9 0 t9 0', 'none', stroke('#fff', 2)) + (tier > 1 ? path('M-21 -6 q-4 7 0 14 M21 -6 q4 7 0 14', 'none', stroke(TONE[tone][0], 2.6)) : '');
const lamp = (tone: Tone, tier: number) => path('M0 -21 Q9 -9 0 -3 Q-9 -9 0 -21Z', 'url(#t-orange)', line(1.8))
    + [...(tier > 1 ? [-84, 84] : []), -52, 52, -22, 22].map(turn => at(0, 13, path('M0 0 Q-9 -10 0 -20 Q9 -10 0 0Z', `url(#t-${tone})`, line(2)), 1, turn)).join('') + oval(0, 14, 9, 3.5, 'url(#gold)', line(2));

const talisman = (shape: typeof bead, tone: Tone, tier: number): Anim => anim([44, 64, 44, 24], {
    stand: [7, () => steps(6).map(t => at(0, -20, times(4, i => dot(0, 0, 11 + 3 * tier + 2 * i, TONE[tone][0], "opacity='.09'")) + at(0, 0, shape(tone, tier), 1, n(wave(t) * 8)) + (tier > 2 ? glints(t, 0, 2, 24, '#fff') : '')))],
}, ['d_stand', 'u_stand']);

// Dresses: what they change of the two heroes

const DRESSES: Record<number, [name: string, both: Partial<Outfit>, male: Partial<Outfit>, female: Partial<Outfit>]> = {
    9000002: ['ember', { robe: '#d6382e', sleeve: '#3a2a3a', trim: '#ffd45a', pants: '#3a2030', boot: '#2a1a24', cape: '#f2a028', glow: '#ffb27a' },
        { hair: '#b5352a' }, { hair: '#ff8a4a', style: 'tails' }],
    9000003: ['moon', { robe: '#f4f6ff', sleeve: '#c8d4ff', trim: '#f2c860', pants: '#8f9ee0', boot: '#5a68b8', cape: '#7f8ff0', hair: '#e8ecff', extra: 'crown', band: undefined },
        { style: 'long' }, {}],
};
/** The heroes as they are, in the order of their jobs. */
const JOBS = roles.role_info.filter(({ id }) => id > 1000000 && id < 2000000).map(({ look }) => PEOPLE[look]);
const inWardrobe = (outfit: Outfit) => svg(250, 250, at(122, 244, figure(outfit, moves(outfit.weapon).show.poses[0]), 1.75));
const outfits = Object.entries(DRESSES).flatMap(([card, [name, both, male, female]]) => [
    { look: `dress_${name}_male`, picture: `look_${card}_png`, outfit: { ...PEOPLE.swordman_male, ...both, ...male } },
    { look: `dress_${name}_female`, picture: `look_${card}_f_png`, outfit: { ...PEOPLE.mage_female, ...both, ...female } },
]);

// Titles and halos

const TITLES: Record<number, [text: string, tone: Tone]> = {
    8000001: ['初入江湖', 'jade'], 8000002: ['名動一方', 'blue'], 8000003: ['天下無雙', 'violet'], 8999998: ['封神榜首', 'red'], 8999999: ['登仙第一', 'orange'],
};
/** 160 by 44, from the middle of its lower edge. */
const ribbon = (text: string, tone: Tone) => [-1, 1].map(side => at(0, 0, path('M52 -32 H78 L70 -20 L78 -8 H52Z', TONE[tone][2], line(2)), `${side} 1`)).join('')
    + path('M-60 -37 Q0 -44 60 -37 V-6 Q0 -12 -60 -6Z', `url(#t-${tone})`, stroke(C.gold1, 2.4)) + word(text, 23, 0, -16, '#fffbe6', TONE[tone][2], 4.5);
const shiningTitle = (text: string, tone: Tone): Effect => ({
    count: 8, rate: 8, room: [88, 56, 88, 8], actions: ['d_stand'],
    draw: t => ribbon(text, tone) + times(3, i => sparkle(-62 + 62 * i, i % 2 ? -42 : -12, 1 + 8 * Math.max(0, wave(t + i / 3)))),
});

const ring = (tone: Tone, charm: (i: number) => string): Effect => ({
    count: 8, rate: 8, room: [46, 28, 46, 24],
    draw: t => oval(0, 0, 28, 8, 'none', stroke(TONE[tone][2], 6.5)) + oval(0, 0, 28, 8, 'none', stroke(TONE[tone][0], 3.5))
        + times(4, i => { const [x, y] = polar((i + t) * 90, 28); return at(x, n(y * .29), charm(i)); }),
});
const leaf = () => path('M0 0 Q-10 -5 -7 -13 Q2 -10 0 0 Q2 -12 10 -11 Q9 -2 0 0Z', 'url(#t-green)', line(1.6));
const starlight: Effect = {
    count: 8, rate: 8, room: [60, 130, 60, 10],
    draw: t => times(5, i => { const rise = (t + i * .4) % 1; return fade(1 - rise, sparkle(-44 + 22 * i, -20 - 90 * rise, 6, '#fff3b0')); }),
};

/** By tier. */
const TONES = {
    dawn: ['white', 'pink', 'gold'], frost: ['blue', 'jade', 'violet'], blade: ['orange', 'red', 'gold'], bow: ['white', 'blue', 'violet'],
    bead: ['jade', 'blue', 'gold'], bell: ['brown', 'blue', 'gold'],
    ember: ['orange', 'red', 'dark'], thunder: ['violet', 'blue', 'gold'], lamp: ['pink', 'white', 'gold'],
} satisfies Record<string, Tone[]>;

const wingIcon = (tones: Tone[], isCrystal: boolean) => (tier: number) => at(0, 6, wingPair(tones[tier - 1], isCrystal, tier, 0), `${n(39 / (54 + 11 * tier))} ${n(56 / (54 + 11 * tier))}`);
const mountIcon = (beasts: Hoofed[]) => (tier: number) => at(4, 35, hoofed(beasts[tier - 1], beastMoves(false).stand.poses[0], false, '').join(''), .51);
const weaponIcon = (shape: typeof blade, tones: Tone[]) => (tier: number) => at(0, 0, at(0, 44, shape(tones[tier - 1], tier)), 1, 42);
const talismanIcon = (shape: typeof bead, tones: Tone[], y: number) => (tier: number) => at(0, y, shape(tones[tier - 1], tier), 1.6);

/** By card. */
const ICONS: Record<number, (tier: number) => string> = {
    4000001: wingIcon(TONES.dawn, false), 4000002: wingIcon(TONES.frost, true), 5000001: mountIcon(DEER), 5000002: mountIcon(HORSE),
    6000001: weaponIcon(blade, TONES.blade), 6000002: weaponIcon(bow, TONES.bow), 7000001: talismanIcon(bead, TONES.bead, -11), 7000002: talismanIcon(bell, TONES.bell, 1),
    4000003: wingIcon(TONES.ember, false), 5000003: mountIcon(UNICORN), 6000003: weaponIcon(thunder, TONES.thunder), 7000003: talismanIcon(lamp, TONES.lamp, 3),
};

function tiered(look: string, draw: (tier: number) => Anim): [string, () => Anim][] {
    return TIERS.map(tier => [`${look}_${tier}`, () => draw(tier)]);
}
const toned = (look: string, tones: Tone[], draw: (tone: Tone, tier: number) => Anim) => tiered(look, tier => draw(tones[tier - 1], tier));
/** Windows show a finer one. */
const weapons = (name: string, shape: typeof blade, tones: Tone[]) =>
    [false, true].flatMap(inWindow => toned(`weapon_${name}${inWindow ? '_show' : ''}`, tones, (tone, tier) => weapon(shape, tone, tier, inWindow)));
const halves = (look: string, beasts: Hoofed[], cloths: Tone[]) =>
    ([0, 1] as const).flatMap(half => toned(half ? `${look}_front` : look, cloths, (cloth, tier) => mount(beasts[tier - 1], cloth, tier, half)));

export default {
    sheet: () => Object.fromEntries([
        ...Object.entries(TITLES).flatMap(([card, [text, tone]]) => [`title_${card}_png`, `look_${card}_png`].map(name => [name, svg(160, 44, at(80, 44, ribbon(text, tone)))])),
        ...outfits.map(({ picture, outfit }) => [picture, inWardrobe(outfit)]),
    ]),
    singles: () => Object.fromEntries([
        ...Object.entries(ICONS).flatMap(([card, draw]) => TIERS.map(tier => [`look_${card}_${tier}_png`, icon(draw(tier))])),
        ...JOBS.map((outfit, i) => [`look_9000001_0${i + 1}_png`, inWardrobe(outfit)]),
    ]),
    aliases: Object.fromEntries(Object.keys(ICONS).map(card => [`look_${card}_png`, `look_${card}_1_png`])),
    anims: () => ({
        ...Object.fromEntries([
            ...toned('wing_dawn', TONES.dawn, (tone, tier) => wings(tone, false, tier)),
            ...toned('wing_frost', TONES.frost, (tone, tier) => wings(tone, true, tier)),
            ...halves('mount_deer', DEER, ['jade', 'blue', 'red']),
            ...halves('mount_horse', HORSE, ['dark', 'red', 'gold']),
            ...weapons('blade', blade, TONES.blade),
            ...weapons('bow', bow, TONES.bow),
            ...toned('talisman_bead', TONES.bead, (tone, tier) => talisman(bead, tone, tier)),
            ...toned('talisman_bell', TONES.bell, (tone, tier) => talisman(bell, tone, tier)),
            ...toned('wing_ember', TONES.ember, (tone, tier) => wings(tone, false, tier)),
            ...halves('mount_unicorn', UNICORN, ['violet', 'dark', 'gold']),
            ...weapons('thunder', thunder, TONES.thunder),
            ...toned('talisman_lamp', TONES.lamp, (tone, tier) => talisman(lamp, tone, tier)),
            ...outfits.map(({ look, outfit }) => [look, () => person(outfit)]),
        ]),
        ...animsOf({
            formation_1: circle('jade', 120), formation_2: circle('violet', 135), formation_3: circle('gold', 150),
            title_peerless: shiningTitle(...TITLES[8000003]), title_gods: shiningTitle(...TITLES[8999998]), title_climb: shiningTitle(...TITLES[8999999]),
            halo_sprout: ring('green', leaf), halo_star: ring('gold', () => sparkle(0, -3, 9)), halo_starlight: starlight,
        }),
    }),
    animAliases: { ring: 'ground_ring' },
} satisfies Art;
