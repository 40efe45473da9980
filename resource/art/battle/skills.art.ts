/*
 * Draws the moving pictures of skills in battle, and two still ones that go with a skill's name.
 * Each effect gives a count, a rate, the room it needs around 0, 0 and a `draw` that builds the
 * picture from the time t alone, so nothing is carried from one frame to the next. Strikes share
 * `swell`, `shock` and `dying` to grow, send out a ring and fade, whereas auras move so that their
 * end meets their start. Scattered parts are placed by sines and remainders of their index instead
 * of chance, which keeps them on their course between frames. The export gives the effects their
 * names.
 */
import { animsOf, burst, circle, column, fade, halo, n, out, polar, sparkle, times, wave, type Effect } from '../effects';
import { at, C, dot, oval, path, stroke, svg, TONE, word, type Tone } from '../pen';
import type { Art } from '../recipes';

/** Rises fast, stays, and is gone at the end. */
const swell = (t: number) => out(Math.min(1, t * 3 + .15));
/**
 * Stays above 1, which SVG shows as fully opaque, until t is 2/3, then falls to 0: at .8 it is .6.
 */
const dying = (t: number, body: string) => fade((1 - t) * 3, body);
/**
 * Flattened to .36 of its width so that it lies on the ground. With r at 70 it widens from 20 by 7
 * towards 90 by 32, while its line thins from 7 to 2.
 */
const shock = (t: number, color: string, r = 70) => fade(1 - t, oval(0, 0, n(20 + r * out(t)), n(7 + r * .36 * out(t)), 'none', stroke(color, n(7 - 5 * t))));

/** A tongue of fire with its foot at 0, 0. */
const flame = (w: number, h: number, sway: number, fill: string) =>
    path(`M0 4 C${n(-w * 1.5)} 2 ${n(-w * 1.1)} ${n(-h * .45)} ${n(-w * .35 + sway * .5)} ${n(-h * .62)} Q${n(-w * .1)} ${n(-h * .8)} ${n(sway)} ${n(-h)}`
        + ` C${n(w * .2 + sway)} ${n(-h * .66)} ${n(w * 1.7)} ${n(-h * .3)} ${n(w * .8)} ${n(-h * .04)} Q${n(w * .5)} 4 0 4Z`, fill);
/**
 * Three flames on one foot, the hottest colour smallest and last. The inner ones sway less, which
 * keeps their tips within the outer flame.
 */
const blaze = (w: number, h: number, sway: number) => flame(w, h, sway, '#e8402c') + flame(w * .74, h * .78, sway * .7, '#ff9a24') + flame(w * .42, h * .48, sway * .4, '#fff0a0');
/**
 * Turns about its stalk at x, y, not about its middle, so it stays fixed to what it grows on. It
 * rounds its own numbers; callers need not.
 */
const leaf = (x: number, y: number, turn: number, size = 1) => at(n(x), n(y), path('M0 0 Q-9 -9 0 -22 Q9 -9 0 0Z', 'url(#leaf)', stroke('#17693a', 1.6)), n(size), n(turn));

// Strikes on one foe; a show lets them run along the ranks.

const fire: Effect = {
    count: 10, rate: 16, room: [96, 190, 96, 38],
    // Ring first, then glow and tongues, then sparks.
    draw: t => {
        // Height flickers by 12 in 100 and each tongue is shifted by its index, so they do not
        // beat together. The tallest reaches about 160 × 1.12 + 4 = 183, which the room of 190
        // above must hold.
        const tongue = ([x, y, w, h]: number[], i: number) => at(x, y, blaze(w * (1 - t * .4), h * swell(t) * (1 + .12 * wave(t * 2 + i * .3)), 12 * wave(t * 2 + i * .4)));
        // The small tongue stands lowest and comes last, so it seems nearest. The sparks are left
        // out of `dying` because they shrink to nothing by themselves.
        return shock(t, '#ffb45a') + dying(t, at(0, -50, halo(46, '#ff7a24', .6)) + [[0, -4, 30, 160], [-36, 4, 19, 92], [36, 6, 20, 104], [-6, 14, 16, 56]].map(tongue).join(''))
            + times(8, i => dot(n(Math.sin(i * 2.4) * 62 * out(t)), n(-30 - (70 + i * 11) * t), n(5 * (1 - t)), i % 2 ? '#ffd45a' : '#ff7a3c'));
    },
};

const ice: Effect = {
    count: 10, rate: 16, room: [96, 160, 96, 38],
    draw: t => {
        // Each row holds the foot, the lean in degrees, half the width and the full height of a
        // spike.
        const spike = ([x, y, turn, w, tall]: number[]) => {
            const h = n(tall * swell(t));
            // Widest at .6 of its height. The pale second path covers only the left half, set in
            // by 2 and 3 so that the dark edge stays visible; this gives the spike its facet.
            return at(x, y, path(`M${-w} 0 L${n(-w * 1.15)} ${n(-h * .6)} L0 ${-h} L${n(w * 1.15)} ${n(-h * .6)} L${w} 0 L0 7Z`, '#7cc8ff', stroke('#1b438f', 2.4))
                + path(`M${2 - w} -1 L${n(2 - w * 1.15)} ${n(-h * .6)} L0 ${3 - h} V5Z`, '#effaff'), 1, turn);
        };
        // Size follows half a sine: 1 at both ends, 11 in the middle.
        const shard = (i: number) => sparkle(n(Math.sin(i * 2.2) * 80 * out(t)), n(-50 - Math.cos(i * 1.7) * 30 - 60 * t), 10 * Math.sin(t * Math.PI) + 1, i % 2 ? '#ffffff' : '#b5e4ff');
        // Spikes are listed from back to front. Their own .88 multiplies with `dying`, so at t =
        // .8 they show at .6 × .88 = .53.
        return shock(t, '#d8f2ff') + dying(t, oval(0, 2, 58, 18, '#b5e4ff', "opacity='.6'")
            + fade(.88, [[0, -6, 0, 17, 140], [-24, -2, -22, 13, 100], [24, -2, 20, 14, 108], [-38, 8, -46, 10, 60], [38, 8, 44, 10, 64], [2, 14, 4, 10, 48]].map(spike).join(''))) + times(7, shard);
    },
};

const wood: Effect = {
    count: 10, rate: 16, room: [100, 170, 100, 38],
    draw: t => {
        const vine = ([x, y, bend, tall]: number[]) => {
            // The bend grows along with the height, and a sway of 5 is added on top.
            const h = tall * swell(t), b = bend * swell(t) + 5 * wave(t);
            // The stem bows to one side and its tip returns to the other, at -.3 of the bend. The
            // leaves are placed from the same bend and height, so they stay on the stem as it
            // grows; the sign of the bend turns them the right way on both sides.
            return at(x, y, path(`M-11 0 C${n(b - 14)} ${n(-h * .3)} ${n(b - 6)} ${n(-h * .7)} ${n(-b * .3)} ${n(-h)} C${n(b + 12)} ${n(-h * .72)} ${n(b + 14)} ${n(-h * .28)} 11 0Z`, 'url(#t-green)', stroke('#124a28', 2.6))
                + leaf(b * .6, -h * .3, Math.sign(bend) * 70, swell(t)) + leaf(b * .66, -h * .6, -Math.sign(bend) * 50, swell(t) * .9));
        };
        // The loose leaves begin to fade at .3, earlier than the vines but more slowly: at t = .9
        // they show at .4, the vines at .3.
        return shock(t, '#c8f59a') + dying(t, oval(0, 4, 52, 14, '#5f3216', "opacity='.6'") + [[-8, -6, 22, 150], [-34, 2, -30, 108], [34, 4, 32, 116], [6, 14, -16, 62]].map(vine).join(''))
            + fade(1.3 - t, times(6, i => leaf(Math.sin(i * 2.6) * 78 * out(t), -40 - (40 + i * 12) * out(t), i * 70 + t * 400, .9)));
    },
};

const light: Effect = {
    count: 10, rate: 16, room: [100, 300, 100, 42],
    draw: t => {
        // The beam opens with `swell` and closes by 1 - t², so it needs no fading: half its width
        // is 46 × .75 = 34.5 at t = .5 and 0 at 1.
        const w = 46 * swell(t) * (1 - t * t), beam = (k: number, color: string) => path(`M${n(-w * k)} -296 V0 Q0 ${n(22 * k)} ${n(w * k)} 0 V-296Z`, color);
        // Clear at the top and densest from .6 downwards, which hides the straight cut at -296.
        const ramp = (id: string, color: string) => `<linearGradient id='${id}' x2='0' y2='1'><stop stop-color='${color}' stop-opacity='0'/><stop offset='.6' stop-color='${color}' stop-opacity='.8'/></linearGradient>`;
        return `<defs>${ramp('a', '#ffd45a')}${ramp('b', '#ffffff')}</defs>` + shock(t, '#fff0ae', 76) + beam(1, 'url(#a)') + beam(.55, 'url(#b)')
            + times(8, i => sparkle(Math.sin(i * 2.4) * 70 * out(t), -20 - i * 16 * t - 30 * t, 13 * Math.sin(t * Math.PI) + 1, i % 2 ? '#ffffff' : '#ffd45a'));
    },
};

/** A ring of blades around one who spins. */
const whirl: Effect = {
    count: 8, rate: 20, room: [190, 100, 190, 100],
    draw: t => {
        // Both crescents share the outer arc of 150. The flatter inner arc of 190 makes the blue
        // one broader, so it shows as a shade along the inside of the white one.
        const blade = path('M0 -150 A150 150 0 0 1 130 75 A190 190 0 0 0 0 -150Z', '#8fd8ff') + path('M0 -150 A150 150 0 0 1 130 75 A164 164 0 0 0 0 -150Z', '#ffffff');
        // The squash lies outside the turning, so the blades circle on a flat ring instead of
        // being bent as they turn. At full size they reach 150 × 1.2 = 180 sideways and 90 up and
        // down, within the room.
        return dying(t, `<g transform='scale(1 .5)'>${times(3, i => at(0, 0, blade, n(.6 + .6 * out(t)), n(i * 120 + t * 320)))}</g>`);
    },
};

/** Strength drawn into one who is about to cast. */
const gather = (tone: Tone): Effect => ({
    count: 8, rate: 18, room: 96,
    // The radius shrinks from 92 to 8 while glow and sparkle grow. It is fully opaque from t = .65
    // and does not fade, so it ends at its brightest.
    draw: t => {
        const [bright, main] = TONE[tone], r = 84 * (1 - t) + 8;
        const streak = (i: number) => path(`M${polar(i * 40 + t * 50, r).join(' ')} L${polar(i * 40 + t * 50, r * .62).join(' ')}`, 'none', stroke(i % 2 ? bright : main, 5));
        return fade(.35 + t, halo(14 + 28 * t, main, .6) + dot(0, 0, n(r * .8), 'none', stroke(bright, 2.5)) + times(9, streak) + sparkle(0, 0, 6 + 26 * t));
    },
});

// What flies points upwards; it is turned to its way.

const meteor: Effect = {
    count: 4, rate: 14, room: [46, 40, 46, 130],
    // The blaze is turned by 180 so that its tail trails below, behind the flight. It reaches 130
    // + 10 - 16 = 124 downwards, within the room of 130.
    draw: t => halo(22, '#ff7a24', .8) + at(0, -16, blaze(24, 130 + 10 * wave(t), 8 * wave(t + .25)), 1, 180) + dot(0, 0, 16, 'url(#t-orange)', stroke('#fff0a0', 3)),
};

const sword: Effect = {
    count: 2, rate: 12, room: [30, 56, 30, 110],
    // The trail is drawn first, under the blade. On hilt and guard a line of 4 over one of 8
    // leaves a dark edge of 2.
    draw: t => path(`M-15 -20 L0 ${100 + t * 14} L15 -20Z`, '#ffe27a', "opacity='.55' filter='url(#blur4)'")
        + path('M0 -50 L9 -32 V34 H-9 V-32Z', 'url(#steel)', stroke('#f5bb38', 2.4)) + path('M0 -42 V32', 'none', stroke('#8fb0e0', 1.6))
        + path('M-19 36 H19 M0 38 V58', 'none', stroke('#a9690f', 8)) + path('M-19 36 H19 M0 38 V58', 'none', stroke('#ffe27a', 4)),
};

// Auras last as long as their buff. They are drawn for a figure of 110 points that stands at 0, 0.

const bubble: Effect = {
    count: 8, rate: 8, room: [74, 134, 74, 18],
    draw: t => {
        // Almost clear up to .62 of the radius, so the figure inside stays visible.
        const skin = "<radialGradient id='a'><stop offset='.62' stop-color='#8fd8ff' stop-opacity='.04'/><stop offset='1' stop-color='#8fd8ff' stop-opacity='.6'/></radialGradient>";
        // In one round each sparkle travels 180 degrees and arrives where the other began, so the
        // repeat shows no jump. The breathing by 2.5 in 100 acts on the whole bubble.
        return `<defs>${skin}</defs>` + at(0, -57, dot(0, 0, 66, 'url(#a)', stroke('#d8f2ff', 2.4, .9))
            + path('M-50 -26 A56 56 0 0 1 -20 -52', 'none', stroke('#ffffff', 5, .8)) + sparkle(...polar(t * 180, 62), 8) + sparkle(...polar(t * 180 + 180, 62), 8), n(1 + .025 * wave(t)));
    },
};

const rage: Effect = {
    count: 6, rate: 12, room: [80, 160, 80, 22],
    // Height and sway are worked out once for both layers of a flame, which keeps the inner one
    // inside the outer.
    draw: t => at(0, -50, halo(46, '#ff3a24', .5)) + fade(.8, [[0, 30, 140], [-34, 19, 100], [34, 19, 104]].map(([x, w, h], i) => {
        const tall = h * (1 + .09 * wave(t + i / 3)), sway = 10 * wave(t + i * .4);
        return at(x, 0, flame(w, tall, sway, '#d0221c') + flame(w * .7, tall * .74, sway, '#ff7a3c'));
    }).join('')),
};

/** Signs that float up around the figure. */
const floating = (count: number, ground: string, sign: (i: number) => string): Effect => ({
    count: 10, rate: 9, room: [62, 130, 62, 22],
    // Each sign runs the same climb from its own start: sign 2 at t = .5 is at (.5 + .764) % 1 =
    // .264. The sine makes it invisible at both ends, which hides the leap back to the ground.
    // There must be at least two signs, since the spacing divides by count - 1.
    draw: t => ground + times(count, i => {
        const u = (t + i * .382) % 1;
        return fade(Math.sin(u * Math.PI) * 1.6, at(n((i / (count - 1) - .5) * 76 + 3 * wave(u * 2)), n(-8 - u * 96), sign(i)));
    }),
});

const poison = floating(5, oval(0, 0, 42, 12, '#7a3ab0', "opacity='.45' filter='url(#blur2)'"), i =>
    dot(0, 0, 6 + (i % 3) * 2, i % 2 ? '#a955e0' : '#7ad04a', `${stroke('#2f1450', 1.8)} fill-opacity='.85'`) + dot(-2, -3, 2, '#ffffff'));
const strength = floating(4, oval(0, 0, 44, 14, 'none', stroke('#ffb43c', 4, .9)), () =>
    path('M0 -13 L11 0 H5 V12 H-5 V0 H-11Z', 'url(#t-orange)', stroke('#7a2a08', 2)));
/**
 * Three strokes 60 degrees apart make a star of six points. All wide blue ones come before the
 * white ones, else blue would cut across the white where they cross.
 */
const frost = floating(4, oval(0, 0, 44, 13, '#b5e4ff', "opacity='.6'"), () =>
    [stroke('#1b438f', 5), stroke('#ffffff', 2.4)].map(line => times(3, i => at(0, 0, path('M0 -9 V9', 'none', line), 1, i * 60))).join(''));

const armour: Effect = {
    count: 10, rate: 9, room: [70, 86, 70, 4],
    // Three plates move on by 120 degrees a round, each into the place of the next, so the circle
    // closes. Their y stands for nearness: from back to front opacity rises from .1 to full and
    // size from .7 to 1.1.
    draw: t => times(3, i => {
        const [x, y] = polar((i + t) * 120, 50);
        return fade(.6 + y / 100, at(x, n(-44 + y * .3), path('M0 -14 L12 -10 Q12 8 0 15 Q-12 8 -12 -10Z', 'url(#gold)', stroke('#7a4410', 2.2)), n(.9 + y / 250)));
    }),
};

/** Wings of light open over one who comes back to life. */
const revival: Effect = {
    count: 14, rate: 14, room: [140, 230, 140, 34],
    draw: t => {
        const open = out(Math.min(1, t * 1.8));
        // Feathers lie folded together at first and fan out to between 42 and 110 degrees, fully
        // open at t = .56. The lowest is the shortest, 62 against 118.
        const feather = (i: number) => at(0, 0, path(`M0 0 Q-15 -${50 - i * 4} 0 -${118 - i * 14} Q15 -${50 - i * 4} 0 0Z`, i % 2 ? '#fff6d8' : '#ffffff', stroke('#f5bb38', 2.4)), 1, n((42 + i * 17) * open));
        const wing = at(10, 0, times(5, feather));
        // The column stands behind the wings. The smaller of two slopes lets the wings appear
        // quickly and leave slowly; they are opaque from about t = .18 to .64.
        return column('gold', 210).draw(t) + fade(Math.min(t * 6, (1 - t) * 3) * .92,
            at(0, n(-56 - 26 * t), wing + at(0, 0, wing, '-1 1')) + oval(0, n(-124 - 20 * t), 24, 7, 'none', stroke('#ffe27a', 5)));
    },
};

/** The band behind a skill's name. */
function band(): string {
    // The first and last stop are clear, since `i % 3` is 0 there.
    const ramp = (id: string, color: string, opacity: number) => `<linearGradient id='${id}'>${[0, .22, .78, 1].map((offset, i) =>
        `<stop offset='${offset}' stop-color='${color}' stop-opacity='${i % 3 ? opacity : 0}'/>`).join('')}</linearGradient>`;
    return svg(260, 56, `<defs>${ramp('a', '#3a1030', .92)}${ramp('b', '#ffd45a', 1)}</defs>` + path('M8 7 H260 L252 49 H0Z', 'url(#a)')
        + path('M8 5 H260 V8 H8Z M0 48 H252 V51 H0Z', 'url(#b)') + sparkle(44, 7, 7) + sparkle(214, 49, 7));
}

/** Stands over the name of a grand skill. */
const grand = () => svg(200, 96, at(100, 48, path(`M${times(24, i => `${polar(i * 15, i % 2 ? 62 : 96).map((v, axis) => n(axis ? v * .48 : v)).join(' ')} `)}Z`, 'url(#t-red)', stroke(C.gold1, 2.5)))
    + word('必殺', 48, 100, 65, '#fff6cf', '#5a1010', 7));

export default {
    sheet: () => ({ skill_band_png: band(), skill_grand_png: grand() }),
    // `whirl` and `revival` are passed by their own names, so renaming either constant would
    // rename its animation too.
    anims: () => animsOf({
        strike_fire: fire, strike_ice: ice, strike_wood: wood, strike_light: light, whirl, revival, fly_meteor: meteor, fly_sword: sword,
        gather_gold: gather('gold'), gather_blue: gather('blue'), gather_red: gather('red'), gather_green: gather('green'),
        circle_red: circle('red', 70), circle_blue: circle('blue', 70), circle_green: circle('green', 70),
        burst_violet: burst('violet', 70), ward: column('blue', 120),
        aura_shield: bubble, aura_rage: rage, aura_poison: poison, aura_strength: strength, aura_frost: frost, aura_armour: armour,
    }),
} satisfies Art;
