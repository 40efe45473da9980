/** All sounds, made of a few instruments. Samples per second: */
export const RATE = 22050;

type Wave = Float32Array;

const seconds = (s: number): Wave => new Float32Array(Math.ceil(s * RATE));
/** The same noise on every build. */
function noiseSource(seed = 7): () => number {
    let state = seed;
    return () => (state = state * 16807 % 2147483647) / 1073741823.5 - 1;
}

function add(to: Wave, from: Wave, at = 0, gain = 1): Wave {
    const start = Math.round(at * RATE), end = Math.min(from.length, to.length - start);
    for (let i = Math.max(0, -start); i < end; i++) to[start + i] += from[i] * gain;
    return to;
}

/** A plucked string: noise that runs round and loses its edges. */
function pluck(freq: number, length: number, damp = .996): Wave {
    const out = seconds(length), size = Math.max(2, Math.round(RATE / freq)), ring = new Float32Array(size), noise = noiseSource(size + 3);
    for (let i = 0; i < size; i++) ring[i] = noise();
    for (let pass = 0; pass < 2; pass++) for (let i = 0; i < size; i++) ring[i] = (ring[i] + ring[(i + 1) % size]) / 2;
    // An offset would be heard as a tick where a tune begins anew.
    const offset = ring.reduce((sum, v) => sum + v) / size;
    for (let i = 0; i < size; i++) ring[i] -= offset;
    for (let i = 0; i < out.length; i++) {
        const k = i % size;
        out[i] = ring[k] * Math.min(1, (out.length - i) / 400);
        ring[k] = damp * (ring[k] + ring[(k + 1) % size]) / 2;
    }
    return out;
}

/** A bamboo flute: soft start, a little breath, vibrato that comes late. */
function flute(freq: number, length: number): Wave {
    const out = seconds(length + .12), noise = noiseSource(11);
    let phase = 0, air = 0;
    for (let i = 0; i < out.length; i++) {
        const t = i / RATE, level = Math.min(1, t / .06) * Math.min(1, Math.max(0, length + .12 - t) / .12);
        phase += freq * (1 + .006 * Math.sin(t * 34) * Math.min(1, t / .4)) / RATE * 2 * Math.PI;
        air += (noise() - air) * .25;
        out[i] = level * (Math.sin(phase) * .72 + Math.sin(phase * 2) * .2 + Math.sin(phase * 3) * .07 + air * .07);
    }
    return out;
}

/** A horn: many overtones, opened slowly. */
function horn(freq: number, length: number): Wave {
    const out = seconds(length + .1);
    for (let i = 0; i < out.length; i++) {
        const t = i / RATE, level = Math.min(1, t / .04) * Math.min(1, Math.max(0, length + .1 - t) / .1), open = .35 + .45 * Math.min(1, t / .18);
        let v = 0;
        for (let k = 1; k < 9; k++) v += Math.sin(2 * Math.PI * freq * k * t + k) * open ** k / k * 1.6;
        out[i] = v * level * .6;
    }
    return out;
}

function bell(freq: number, length: number): Wave {
    const out = seconds(length);
    for (let i = 0; i < out.length; i++) {
        const t = i / RATE;
        out[i] = [[1, 1, 3], [2.01, .5, 4.5], [2.98, .28, 7], [5.4, .12, 12]].reduce((sum, [part, gain, fall]) => sum
            + Math.sin(2 * Math.PI * freq * part * t) * gain * Math.exp(-t * fall), 0) * .55 * Math.min(1, t / .002);
    }
    return out;
}

function drum(from: number, to: number, length: number, snap = .2): Wave {
    const out = seconds(length), noise = noiseSource(5);
    let phase = 0;
    for (let i = 0; i < out.length; i++) {
        const t = i / RATE;
        phase += (to + (from - to) * Math.exp(-t * 28)) / RATE * 2 * Math.PI;
        out[i] = Math.sin(phase) * Math.exp(-t * 3.2 / length) + noise() * snap * Math.exp(-t * 60);
    }
    return out;
}

/** Air that rushes by; `shape` gives its loudness from 0 to 1. */
function rush(length: number, low: number, high: number, shape: (t: number) => number): Wave {
    const out = seconds(length), noise = noiseSource(17);
    let a = 0, b = 0;
    for (let i = 0; i < out.length; i++) {
        const t = i / out.length, cut = low + (high - low) * t;
        a += (noise() - a) * Math.min(1, cut * 6.28 / RATE);
        b += (a - b) * .02;
        out[i] = (a - b) * shape(t) * 2.2;
    }
    return out;
}

/** Room: short echoes that die away. */
function room(wave: Wave, wet = .25): Wave {
    const out = wave.slice();
    for (const [delay, back] of [[.0297, .74], [.0371, .71], [.0411, .69], [.0437, .67]]) {
        const size = Math.round(delay * RATE), line = new Float32Array(size);
        for (let i = 0; i < wave.length; i++) {
            const echo = line[i % size];
            line[i % size] = wave[i] + echo * back;
            out[i] += echo * wet * .3;
        }
    }
    return out;
}

const SCALE: Record<string, number> = { 1: 0, 2: 2, 3: 4, 4: 5, 5: 7, 6: 9, 7: 11 };
/** "5" is the fifth step over `key`; "5^" an octave higher, "5_" an octave lower. */
const pitch = (key: number, note: string) => key * 2 ** ((SCALE[note[0]] + 12 * (note.split('^').length - note.split('_').length)) / 12);

/** Plays a line such as "3.3 5.1 -.2": step and length in eighths, "-" for silence. */
function play(to: Wave, line: string, eighth: number, key: number, voice: (freq: number, length: number) => Wave, gain: number, start = 0): void {
    let at = start;
    for (const token of line.split(/[\s|]+/).filter(Boolean)) {
        const [note, length] = token.split('.');
        if (note !== '-') add(to, voice(pitch(key, note), Number(length) * eighth), at, gain);
        at += Number(length) * eighth;
    }
}

/** Strings under the tune: each bar's root, broken over eight eighths. */
function strings(to: Wave, roots: string, eighth: number, key: number, gain: number): void {
    const chord: Record<string, string[]> = { 1: ['1_', '5_', '1', '3', '5', '3', '1', '5_'], 6: ['6__', '3_', '6_', '1', '3', '1', '6_', '3_'],
        5: ['5__', '2_', '5_', '2', '5', '2', '5_', '2_'], 2: ['2_', '6_', '2', '5', '6', '5', '2', '6_'] };
    roots.split(' ').forEach((root, bar) => chord[root].forEach((note, i) => add(to, pluck(pitch(key, note), eighth * 5), (bar * 8 + i) * eighth,
        gain * (i ? .75 : 1.1))));
}

function field(): Wave {
    const eighth = 60 / 88 / 2, out = seconds(16 * 8 * eighth + .5), key = 293.66;
    play(out, '3.3 5.1 6.2 5.2 | 3.2 2.1 3.1 1.4 | 2.3 3.1 5.2 3.2 | 2.6 -.2 | 3.3 5.1 6.2 1^.2 | 6.2 5.1 3.1 5.4 | 2.2 3.2 2.1 1.1 6_.2 | 1.6 -.2'
        + '| 6.3 1^.1 2^.2 1^.2 | 6.2 5.2 6.4 | 5.3 6.1 5.2 3.2 | 2.6 -.2 | 3.2 5.2 6.2 1^.2 | 2^.2 1^.1 6.1 5.4 | 3.2 2.1 3.1 5.2 2.2 | 1.6 -.2',
        eighth, key, flute, .26);
    strings(out, '1 6 5 5 1 1 5 1 6 6 5 5 1 6 5 1', eighth, key, .3);
    for (let bar = 0; bar < 16; bar++) {
        add(out, drum(120, 62, .4, .05), bar * 8 * eighth, .2);
        for (const i of [2, 4, 6]) add(out, rush(.05, 5000, 7000, t => (1 - t) ** 2), (bar * 8 + i) * eighth, .07);
        if (bar % 4 === 3) add(out, bell(pitch(key, '5^'), 1.6), (bar * 8 + 6) * eighth, .07);
    }
    return room(out, .3);
}

function town(): Wave {
    const eighth = 60 / 104 / 2, out = seconds(8 * 8 * eighth + .5), key = 329.63;
    play(out, '5.2 6.1 5.1 3.2 5.2 | 6.2 1^.2 6.4 | 5.2 3.1 5.1 2.2 3.2 | 1.6 -.2 | 2.2 3.1 2.1 5.2 3.2 | 6.3 5.1 6.2 1^.2 | 2^.2 1^.1 6.1 5.2 2.2 | 1.6 -.2',
        eighth, key, flute, .24);
    strings(out, '1 6 5 1 2 6 5 1', eighth, key, .3);
    for (let bar = 0; bar < 8; bar += 2) add(out, bell(pitch(key, '3^'), 1.4), (bar * 8 + 14) * eighth, .06);
    return room(out, .3);
}

function fight(tempo: number, key: number, tune: string, roots: string): Wave {
    const eighth = 60 / tempo / 2, bars = roots.split(' ').length, out = seconds(bars * 8 * eighth + .3);
    play(out, tune, eighth, key, horn, .2);
    roots.split(' ').forEach((root, bar) => {
        for (let i = 0; i < 8; i++) add(out, pluck(pitch(key / 2, i % 4 === 3 ? `${root}^` : root), eighth * 2, .985), (bar * 8 + i) * eighth,
            i % 4 ? .26 : .4);
        for (const [i, gain] of [[0, .8], [3, .5], [4, .65], [6, .5], [7, .35]]) add(out, drum(170, 58, .34), (bar * 8 + i) * eighth, gain * .6);
        for (const i of [2, 6]) add(out, rush(.14, 2500, 5000, t => (1 - t) ** 3), (bar * 8 + i) * eighth, .3);
    });
    return room(out, .18);
}

const chime = (notes: string, step: number, key = 523.25, tail = .9): Wave => {
    const list = notes.split(' '), out = seconds(list.length * step + tail);
    list.forEach((note, i) => add(out, bell(pitch(key, note), tail), i * step, .5));
    return room(out, .2);
};

const mixed = (length: number, ...parts: [Wave, number, number][]): Wave => parts.reduce((out, [wave, at, gain]) => add(out, wave, at, gain), seconds(length));

/** Every sound by its name. */
export const sounds: Record<string, () => Wave> = {
    init_mp3: () => seconds(.1),
    button_mp3: () => mixed(.16, [bell(880, .14), 0, .35], [drum(420, 240, .06, .3), 0, .35]),
    button_baoguo_mp3: () => mixed(.22, [rush(.12, 1200, 3800, t => Math.sin(t * Math.PI)), 0, .5], [bell(660, .16), .05, .3]),
    close_mp3: () => mixed(.2, [bell(587, .16), 0, .3], [bell(440, .16), .05, .3]),
    welcome_mp3: () => chime('1 3 5 1^ 5 3^', .11, 523.25, 1.4),
    shengji_mp3: () => mixed(2, [chime('5_ 1 3 5 1^', .09), 0, .9], [chime('3^ 5^', .12), .5, .5], [rush(.5, 600, 6000, t => t * t), 0, .25]),
    shengjie_mp3: () => mixed(2.2, [chime('1 5 1^ 3^ 5^', .1), 0, .9], [drum(200, 50, .6), 0, .7]),
    jiesuo_mp3: () => mixed(1.1, [drum(900, 500, .05, .8), 0, .4], [drum(700, 380, .06, .8), .1, .4], [chime('5 1^', .08), .2, .7]),
    chouka_mp3: () => mixed(1.3, [rush(.45, 500, 5500, t => t * t), 0, .6], [chime('3 6 1^', .07), .4, .7]),
    choukashan_mp3: () => mixed(1.7, [rush(.3, 900, 7000, t => t), 0, .5], [chime('1^ 3^ 5^ 1^^', .06), .25, .7]),
    guotu_mp3: () => rush(.8, 300, 4200, t => Math.sin(t * Math.PI) ** 2),
    xintiao_mp3: () => mixed(.9, [drum(90, 44, .22, .02), 0, .95], [drum(80, 40, .22, .02), .24, .7]),
    hit_mp3: () => mixed(.26, [drum(260, 70, .2, .9), 0, .8], [rush(.1, 4000, 900, t => (1 - t) ** 2), 0, .5]),
    slash_mp3: () => rush(.22, 1500, 6500, t => Math.sin(t * Math.PI) ** 2),
    coin_mp3: () => mixed(.5, [bell(1568, .4), 0, .3], [bell(2093, .4), .07, .35]),
    sound_mp3: field,
    city_mp3: town,
    boss_mp3: () => fight(132, 220, '6.4 1^.2 2^.2 | 3^.6 2^.2 | 1^.4 6.2 5.2 | 6.8 | 6.4 1^.2 3^.2 | 5^.4 3^.4 | 2^.2 3^.2 2^.2 1^.2 | 6.8 | 3^.3 3^.1 2^.2 1^.2 | 2^.6 1^.2 | 6.3 6.1 5.2 3.2 | 6.8 | 3^.4 5^.4 | 6^.4 5^.2 3^.2 | 2^.3 1^.1 2^.2 3^.2 | 6.8', '6 6 5 6 6 3 5 6 3 2 5 6 6 5 5 6'),
    PVP_mp3: () => fight(144, 246.94, '3^.2 2^.2 1^.2 6.2 | 1^.6 6.2 | 5.2 6.2 1^.2 2^.2 | 3^.8 | 3^.2 5^.2 3^.2 2^.2 | 1^.6 2^.2 | 6.2 5.2 6.2 1^.2 | 6.8', '6 6 5 3 6 5 5 6'),
};
