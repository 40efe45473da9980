/*
 * Draws monsters and pets as SVG text from a pose, so one drawing serves every frame of a
 * movement. Functions such as bird or golem take colours and return a Draw, which is then called
 * with the pose and a flag that leaves out the face. The bodies drawn here pass through posed,
 * while foxes and hoofed beasts hand the pose to their own modules. The great beasts wrap a plain
 * one with adorned, which paints extras behind and before it under the same pose. CREATURES
 * gathers the finished drawings by name, with their size and the placing of the head.
 */
import { fox, eye, type BeastPose } from './beasts';
import { tint } from './figures';
import { hoofed, type Hoofed } from './hoofed';
import { at, C, dot, n, oval, path, stroke, type Tone } from './pen';

/**
 * A true up means the face is not seen: the drawings here then leave out eyes, mouths, beaks and
 * whiskers, but keep crests, caps and shells.
 */
type Draw = (pose: BeastPose, up: boolean) => string;

const line = (w = 3) => stroke(C.line, w);
/**
 * The body is squashed and turned about 0, 0, the ground between its feet, and only then moved. A
 * positive y lifts it, hence the minus. Height is the inverse of width, so squash .8 gives 1.25 in
 * height; squash must not be 0.
 */
const posed = (p: BeastPose, body: string) => at(n(p.x ?? 0), n(-p.y), at(0, 0, body, `${n(p.squash)} ${n(1 / p.squash)}`, n(p.turn)));
/**
 * The x is that of the left eye; apart is the distance to the right one, not a gap between their
 * edges.
 */
const eyes = (p: BeastPose, up: boolean, x: number, y: number, apart: number) => (up ? '' : eye(x, y, p.eyes) + eye(x + apart, y, p.eyes));

/**
 * The cap is painted after the stem and face and covers their upper edge. It tilts about its own
 * middle at 0, -42 by .3 of the tail's sway: a tail of 20 tips it 6 degrees.
 */
const mushroom = (cap: Tone): Draw => (p, up) => posed(p,
    oval(-12, -3, 9, 5, '#e6cfa4', line(2.6)) + oval(12, -3, 9, 5, '#e6cfa4', line(2.6))
    + path('M-20 -44 Q-27 -4 0 -4 Q27 -4 20 -44Z', 'url(#t-paper)', line()) + eyes(p, up, -11, -26, 16) + (up ? '' : path('M-7 -13 q4 -4 8 0', 'none', line(2.4)))
    + at(0, -42, path('M-42 0 Q-40 -42 0 -42 Q40 -42 42 0 Q0 12 -42 0Z', `url(#t-${cap})`, line())
        + [[-22, -14, 7], [4, -27, 8], [24, -10, 6], [-1, -5, 4]].map(([x, y, r]) => dot(x, y, r, '#fffaea')).join(''), 1, n(p.tail * .3)));

/** It keeps in the air; its wings beat with the sway of a tail. */
const bird = (coat: string, breast: string, isBat = false): Draw => (p, up) => {
    // Both outlines start at the shoulder, 0, 0, which is the point the wing turns about.
    const shape = isBat ? 'M0 0 Q18 -34 50 -22 Q42 -12 44 -2 Q32 -8 28 6 Q16 -2 4 12Z' : 'M0 0 Q16 -34 50 -28 Q46 -18 38 -15 Q42 -8 30 -3 Q30 6 4 12Z';
    // The turn happens inside the mirrored frame, so both wings rise and fall together instead of
    // swinging the same way round. A tail of 10 turns each by 20 degrees.
    const wing = (side: number) => at(side * 14, -56, at(0, 0, path(shape, tint(coat, -.2), line(2.8)), 1, n(p.tail * 2)), `${side} 1`);
    // Wings, ears, crest and tail feathers come before the round body, which hides their roots.
    // Breast, eyes and beak or fangs lie on top of it.
    return posed(p, wing(-1) + wing(1) + (isBat ? path('M-20 -68 L-20 -92 L-4 -76Z M20 -68 L20 -92 L4 -76Z', coat, line(2.8))
        : path('M8 -34 L30 -16 L18 -16 L20 -8 L2 -28Z M-4 -76 Q-2 -94 14 -92 Q6 -86 8 -76Z', tint(coat, -.2), line(2.6)))
        + oval(0, -52, 25, 26, coat, line()) + (up ? '' : oval(-3, -40, 15, 11, breast)) + eyes(p, up, -13, -58, 18)
        + (up ? '' : isBat ? path('M-10 -47 l3 7 l3 -7 M-1 -47 l3 7 l3 -7', '#fff', line(1.6)) : path('M-10 -53 H1 L-7 -42Z', '#ffc93c', line(2))));
};

/**
 * Paws take half the stride and half the lift of the pose: the first, with x 8 and lift 6, stands
 * at -12, -10. Every second one is darker, as if on the far side. There are four base places, so a
 * fifth paw would give NaN. The shell covers the tops of the legs, and the head lies over the
 * shell.
 */
const turtle = (shell: Tone, skin: string): Draw => (p, up) => posed(p,
    p.paws.map(([x, lift], i) => oval(n([-16, -6, 22, 30][i] + x * .5), n(-7 - lift * .5), 8, 8, i % 2 ? tint(skin, -.25) : skin, line(2.6))).join('')
    + path('M-26 -14 Q-26 -58 8 -58 Q42 -58 42 -14 Q8 -4 -26 -14Z', `url(#t-${shell})`, line())
    + path('M-4 -44 H18 L25 -30 L17 -18 H-3 L-10 -31Z M-4 -44 L-10 -52 M18 -44 L24 -52 M25 -30 H39 M-10 -31 H-23', 'none', stroke(C.line, 2, .55))
    + oval(-26, -42, 21, 19, skin, line()) + eyes(p, up, -35, -45, 16) + (up ? '' : path('M-32 -33 q5 4 10 0', 'none', line(2.4))));

const snake = (coat: string, belly: string): Draw => (p, up) => {
    // Only the tail's tip follows the sway, by .3 of it; the neck end stays at -6, -50, where the
    // head is set.
    const coil = `M${n(40 + p.tail * .3)} -30 Q44 -8 16 -9 Q-26 -6 -22 -18 Q-16 -26 6 -26 Q18 -34 -6 -50`;
    // One path is stroked three times: 21 wide for the outline, 15 for the coat, which leaves a
    // rim of 3 on each side, and a thin dashed line for the belly. The tongue comes before the
    // head so that its root is hidden.
    return posed(p, path(coil, 'none', line(21)) + path(coil, 'none', stroke(coat, 15)) + path(coil, 'none', `${stroke(belly, 4)} stroke-dasharray='2 9'`)
        + (up ? '' : path('M-22 -46 l-8 9 m8 -9 l-2 12', 'none', stroke('#e23a34', 2.6))) + oval(-10, -60, 23, 18, coat, line()) + eyes(p, up, -21, -63, 18));
};

/**
 * The moss colour also serves as flames or snow on the crown, so a golem of another element needs
 * no new shape.
 */
const golem = (stone: string, glow: string, moss = '#6cc05a'): Draw => (p, up) => {
    // A fist hangs from its own 0, 0 at shoulder height, so a turn swings it like an arm.
    const fist = (x: number, turn: number) => at(x, -52, path('M-10 0 L10 -2 L14 30 L4 40 L-12 34Z', tint(stone, -.12), line()), 1, n(turn));
    // One fist is painted before the body and the other after it, which puts the body between
    // them. They swing against each other: a tail of 8 turns them to 20 and -20. Open eyes are
    // glowing slits; any other state uses the common eyes.
    return posed(p, path('M-24 0 L-22 -22 H-6 L-4 0Z M6 0 L6 -22 H22 L25 0Z', tint(stone, -.28), line()) + fist(-32, 12 + p.tail)
        + path('M-28 -20 L-32 -58 L-18 -80 L16 -82 L32 -60 L27 -18Z', stone, line()) + path('M-18 -80 L16 -82 L24 -71 Q6 -64 -4 -72 Q-14 -64 -24 -71Z', moss, line(2.2))
        + path('M14 -44 l-7 8 l6 7 M-22 -34 l8 4', 'none', stroke(C.line, 2, .6))
        + (up ? '' : p.eyes === 'open' ? path('M-21 -58 l13 4 v6 h-12Z M12 -58 l-13 4 v6 h12Z', glow, line(2)) : eyes(p, up, -14, -53, 20)) + fist(32, -12 - p.tail));
};

/** A beast of prey with marks on its coat. */
const marked = (coat: string, belly: string, marks: (p: BeastPose) => string): Draw => (p, up) =>
    fox(coat, belly, p, up) + at(n(p.x ?? 0), n(-p.y), marks(p), 1, n(p.turn));
/**
 * Marks are written in the fox's own coordinates. They lie over the finished fox, and marked moves
 * and turns them with its pose.
 */
const stripes = () => path('M-17 -68 v9 M-25 -66 l2 6 M-9 -66 l-2 6 M15 -35 q-3 7 0 12 M23 -31 q-3 6 -1 10', 'none', stroke(C.line, 3));
const spots = () => [[-22, -62], [-11, -63], [14, -28], [22, -22], [8, -18]].map(([x, y]) => dot(x, y, 2.8, '#6a3a14')).join('');
/**
 * The colour here is also a search key: nian replaces this very text with gold, so a change must
 * be made in both places or its mane stays as drawn here.
 */
const curls = () => [[-42, -58], [-32, -69], [-17, -73], [-2, -69], [9, -58], [11, -43]].map(([x, y]) => dot(x, y, 8, '#5fae9a', line(2.4))).join('');

/**
 * These beasts are drawn larger than the others and brought down to .74 about 0, 0, so the ground
 * line stays where it was.
 */
const wild = (o: Hoofed): Draw => (p, up) => at(0, 0, hoofed(o, p, up).join(''), .74);

// The great beasts

/** The colours of one: its coat, its belly, and its horns, flames and fins. */
type Colors = [coat: string, belly: string, trim: string];

/**
 * The flame stands on 0, 0 and points up; a positive turn leans it to the right. The line is
 * divided by the size because scaling multiplies it again: at size .6 it is 4 wide and shows as
 * 2.4.
 */
const flame = (x: number, y: number, size: number, turn: number, color: string) =>
    at(x, y, path('M-6 0 Q-12 -14 0 -30 Q1 -18 7 -13 Q11 -5 6 0Z', color, line(n(2.4 / size))), size, n(turn));
/** What they wear follows their pose, behind them and before. */
const adorned = (draw: Draw, behind: (p: BeastPose) => string, before: (p: BeastPose, up: boolean) => string): Draw => (p, up) =>
    posed(p, behind(p)) + draw(p, up) + posed(p, before(p, up));

/**
 * A snake with horns, flames and whiskers. The tail flame uses the same .3 sway as the end of the
 * snake's coil, so it stays on the tip; the two must change together. Horns are stroked at 9 and
 * again at 4.4, which leaves an outline of 2.3 on each side. The whiskers move against each other:
 * a tail of 10 drops their ends by 11 and 7.
 */
const dragon = ([coat, belly, trim]: Colors) => adorned(snake(coat, belly),
    p => flame(41 + p.tail * .3, -28, .9, 10 + p.tail, trim) + flame(10, -36, .6, 70, trim) + flame(8, -58, .8, 65, trim)
        + path('M-18 -74 L-24 -96 M-21 -86 L-31 -90 M-2 -74 L6 -96 M2 -86 L13 -88', 'none', line(9))
        + path('M-18 -74 L-24 -96 M-21 -86 L-31 -90 M-2 -74 L6 -96 M2 -86 L13 -88', 'none', stroke(trim, 4.4)),
    (p, up) => up ? '' : path(`M-30 -54 q-12 -2 -16 ${n(9 + p.tail * .2)} M6 -52 q12 0 15 ${n(9 - p.tail * .2)}`, 'none', stroke(trim, 2.6)) + dot(-38, -24, 7, belly, line(2.4)));

/**
 * Three flames, turned 105 to 165 degrees, point down and to the right as a tail, each smaller
 * than the last and in alternating colours. One more lies behind each wing. In the crest, turn
 * also gives the place, -8, 0 and 8, and 0 counts as false, which makes the middle flame the
 * largest.
 */
const phoenix = ([coat, belly, trim]: Colors) => adorned(bird(coat, belly),
    p => [105, 135, 165].map((turn, i) => flame(8, -38, 1.5 - i * .15, turn + p.tail, i % 2 ? coat : trim)).join('')
        + [-1, 1].map(side => flame(side * 22, -62, 1.3, side * (42 + p.tail), trim)).join(''),
    () => [-32, 0, 32].map(turn => flame(turn / 4, -75, turn ? .55 : .75, turn, trim)).join(''));

/**
 * Takes the shell first and the colours after, since the shell is a named tone and not a plain
 * colour. The coat becomes the turtle's skin, and the belly colour goes to the second neck and
 * head that rise behind it. Neck end, head and eye share one .3 sway: with a tail of 10 they stand
 * at 53, 50 and 47 and stay joined. The spikes are painted before the shell, which hides their
 * feet.
 */
const tortoise = (shell: Tone) => ([coat, belly, trim]: Colors) => adorned(turtle(shell, coat),
    p => path(`M36 -18 Q60 -22 ${n(50 + p.tail * .3)} -58`, 'none', line(13)) + path(`M36 -18 Q60 -22 ${n(50 + p.tail * .3)} -58`, 'none', stroke(belly, 8))
        + oval(n(47 + p.tail * .3), -62, 9, 7, belly, line(2.4)) + dot(n(44 + p.tail * .3), -63, 1.8, C.line)
        + [[-6, -52, -22], [10, -56, 0], [26, -50, 26]].map(([x, y, turn]) => at(x, y, path('M-8 3 L-5 -14 L0 -24 L6 -13 L8 3Z', trim, line(2.4)), 1, turn)).join(''),
    () => path('M-33 -58 L-30 -74 L-22 -59Z', trim, line(2.4)));

/**
 * The trim colours mane, antlers, flames and the scales on the chest. Flames and scales are added
 * outside wild, so their places count in the finished picture, after its .74 scale.
 */
const kirin = ([coat, belly, trim]: Colors) => adorned(wild({ coat, belly, mane: trim, crown: 'antlers', bone: trim }),
    p => flame(30, -42, 1.1, 40 + p.tail, trim) + flame(-2, -44, .9, 22 + p.tail, trim) + flame(11, -44, .7, 34, trim),
    () => path('M-4 -36 q4 6 8 0 q4 6 8 0 q4 6 8 0 M0 -30 q4 6 8 0 q4 6 8 0', 'none', stroke(trim, 2)));

/** The beast of the new year: red, with a golden mane and a horn. */
const nian = adorned(marked('#dc4630', '#ffe9a3', () => curls().replaceAll('#5fae9a', '#ffc93c')),
    p => flame(34 + p.tail * .3, -50, 1.2, 30 + p.tail, '#ffc93c') + flame(44 + p.tail * .3, -40, .9, 60 + p.tail, '#ff8f4a'),
    (_, up) => path('M-22 -72 Q-26 -94 -14 -106 Q-10 -88 -10 -73Z', '#fff3dc', line(2.6)) + (up ? '' : path('M-26 -33 l4 7 l4 -6 M-14 -32 l4 6 l4 -7', '#ffffff', line(1.8))));

/** Monsters and pets that are neither fox nor slime. `head` moves the picture so that its face fills a cell. */
export const CREATURES: Record<string, { draw: Draw; hops: boolean; size?: number; head?: [x: number, y: number, scale: number] }> = {
    mushroom: { draw: mushroom('red'), hops: true, head: [40, 79, .88] },
    bat: { draw: bird('#6a58a8', '#b9a8e8', true), hops: true, head: [42, 98, 1] },
    falcon: { draw: bird('#e2553a', '#fff0d0'), hops: true, head: [42, 98, 1] },
    turtle: { draw: turtle('jade', '#c8d98a'), hops: false, size: 1.15, head: [56, 84, 1.05] },
    snake: { draw: snake('#3fb08f', '#e4f9a8'), hops: true, size: 1.15, head: [48, 96, 1.05] },
    golem: { draw: golem('#9a9cb0', '#7fe0ff'), hops: true, size: 1.25, head: [42, 92, 1] },
    golem_fire: { draw: golem('#6a4048', '#ffd45a', '#ff7a3a'), hops: true, size: 1.35, head: [42, 92, 1] },
    golem_ice: { draw: golem('#8fb8e4', '#e8faff', '#ffffff'), hops: true, size: 1.35, head: [42, 92, 1] },
    golem_wood: { draw: golem('#8f6a40', '#c8f59a', '#3f9a52'), hops: true, size: 1.35, head: [42, 92, 1] },
    thunder_eagle: { draw: phoenix(['#5a4ab8', '#e8e0ff', '#ffe45a']), hops: true, size: 1.3, head: [42, 96, .9] },
    nian: { draw: nian, hops: false, size: 1.4 },
    tiger: { draw: marked('#f7a531', '#fff6ea', stripes), hops: false, size: 1.3 },
    leopard: { draw: marked('#f0cf6a', '#fffaea', spots), hops: false, size: 1.2 },
    stone_lion: { draw: marked('#b4bcc8', '#e8ecf2', curls), hops: false, size: 1.3 },
    deer: { draw: wild({ coat: '#eef2ff', belly: '#b9d0ff', mane: '#b9d0ff', crown: 'antlers', bone: '#ffe9a3' }), hops: false, head: [88, 124, 1.15] },
    steed: { draw: wild({ coat: '#fff3d8', belly: '#ffffff', mane: '#ffb83c', crown: 'flames', bone: '#fff' }), hops: false, head: [88, 124, 1.15] },
    dragon: { draw: dragon(['#3fb08f', '#e4f9a8', '#ffd75e']), hops: true, size: 1.25, head: [48, 98, .95] },
    dragon_dark: { draw: dragon(['#6a58a8', '#d8cdf0', '#f57fae']), hops: true, size: 1.25, head: [48, 98, .95] },
    dragon_light: { draw: dragon(['#ffd466', '#fffaea', '#ff8f4a']), hops: true, size: 1.25, head: [48, 98, .95] },
    dragon_variant: { draw: dragon(['#f4f7ff', '#ffe9a3', '#4fc3ff']), hops: true, size: 1.25, head: [48, 98, .95] },
    phoenix: { draw: phoenix(['#ec4a3c', '#fff0d0', '#ffc93c']), hops: true, size: 1.15, head: [42, 96, .9] },
    phoenix_light: { draw: phoenix(['#ffe08a', '#ffffff', '#fff8dc']), hops: true, size: 1.15, head: [42, 96, .9] },
    phoenix_water: { draw: phoenix(['#2fb8c0', '#e0fff8', '#8f9cff']), hops: true, size: 1.15, head: [42, 96, .9] },
    phoenix_variant: { draw: phoenix(['#5aa8f5', '#ffffff', '#c9f3ff']), hops: true, size: 1.15, head: [42, 96, .9] },
    tortoise: { draw: tortoise('blue')(['#9fd8d0', '#5fae9a', '#c9f3ff']), hops: false, size: 1.3, head: [54, 86, 1] },
    tortoise_dark: { draw: tortoise('dark')(['#b9a8e8', '#8b84b4', '#d98cff']), hops: false, size: 1.3, head: [54, 86, 1] },
    tortoise_fire: { draw: tortoise('red')(['#ffb27a', '#8a3a2a', '#ffe066']), hops: false, size: 1.3, head: [54, 86, 1] },
    tortoise_variant: { draw: tortoise('gold')(['#fff3d8', '#f68a1f', '#ec4a3c']), hops: false, size: 1.3, head: [54, 86, 1] },
    kirin: { draw: kirin(['#fff3d8', '#ffffff', '#f5bb38']), hops: false, size: 1.1, head: [88, 124, 1.15] },
    kirin_fire: { draw: kirin(['#e2553a', '#ffd79a', '#ffc93c']), hops: false, size: 1.1, head: [88, 124, 1.15] },
    kirin_wood: { draw: kirin(['#5cb868', '#eaf9c8', '#ffb7d0']), hops: false, size: 1.1, head: [88, 124, 1.15] },
    kirin_dark: { draw: kirin(['#34304e', '#8b84b4', '#f57fae']), hops: false, size: 1.1, head: [88, 124, 1.15] },
    kirin_variant: { draw: kirin(['#4c4479', '#b9a8e8', '#7fe0ff']), hops: false, size: 1.1, head: [88, 124, 1.15] },
    rhino: { draw: wild({ coat: '#6f9cc8', belly: '#c4def2', mane: '#3f6a9c', crown: 'horn', bone: '#fffaea' }), hops: false, head: [92, 122, 1.15] },
};
