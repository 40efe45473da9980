import type { SkeletonData } from '../../dep_libs/engine/anim/Skeleton';
import { polar, sparkle, times } from './effects';
import { canvas, dot, path, stroke, TONE, type Tone } from './pen';
import { aura } from './scenery';
import type { Puppet } from './skeletons';

const RATE = 30;
/** Keys that stand for one eased way. */
const STEPS = 6;

const EASE = {
    out: (t: number) => 1 - (1 - t) ** 3,
    in: (t: number) => t * t,
    /** Beyond its end and back. */
    back: (t: number) => 1 + 2.7 * (t - 1) ** 3 + 1.7 * (t - 1) ** 2,
    both: (t: number) => t * t * (3 - 2 * t),
};

/** A value, or what it is at which second and how it came there. */
export type Keys = number | [second: number, value: number, ease?: keyof typeof EASE][];

/** One picture of a show. The middle of the show is 0, 0. */
export interface Sprite {
    picture: string;
    /** Lights up what lies below. */
    add?: true;
    /** The point of the picture that is moved and turned about, as shares; its middle when left out. */
    pivot?: [number, number];
    x?: Keys;
    y?: Keys;
    /** Degrees. */
    turn?: Keys;
    size?: Keys;
    alpha?: Keys;
}

const round = (v: number) => Math.round(v * 1000) / 1000;

function track(keys: Keys): [number, number][] {
    if (typeof keys === 'number') return [[0, keys]];
    return keys.flatMap(([second, value, ease], i): [number, number][] => {
        const [from, start] = keys[i - 1] ?? [second, value];
        if (!ease) return [[round(second * RATE), round(value)]];
        return Array.from({ length: STEPS }, (_, k) => {
            const t = (k + 1) / STEPS;
            return [round((from + (second - from) * t) * RATE), round(start + (value - start) * EASE[ease](t))];
        });
    });
}

/** An animation of pictures that are drawn once each and then moved: smooth, of any length, and small to load. */
export function show(seconds: number, pictures: Record<string, string>, sprites: Sprite[]): Puppet {
    const bones: SkeletonData['armatures'][string]['anims'][string]['bones'] = {},
        slots: SkeletonData['armatures'][string]['anims'][string]['slots'] = {};
    sprites.forEach(({ x = 0, y = 0, turn = 0, size = 1, alpha = 1 }, i) => {
        bones[i] = { x: track(x), y: track(y), r: track(turn), sx: track(size), sy: track(size) };
        slots[i] = { a: track(alpha) };
    });
    return {
        pictures,
        skeleton: {
            rate: RATE,
            armatures: {
                armatureName: {
                    bones: sprites.map((_, i) => ({ n: `${i}` })),
                    slots: sprites.map(({ picture, pivot = [0.5, 0.5], add }, i) => ({ n: `${i}`, b: i, d: [picture], px: pivot[0], py: pivot[1], ...(add ? { m: 'add' } : {}) })),
                    anims: { show: { f: Math.round(seconds * RATE), bones, slots } },
                },
            },
        },
    };
}

/** What `outburst` moves. */
export const lights = (tone: Tone) => {
    const [light, main] = TONE[tone];
    return {
        glow: canvas(aura(0, 0, 80, light, 0.9), [80, 80, 80, 80]),
        ring: canvas(dot(0, 0, 80, 'none', stroke(main, 9, 0.5)) + dot(0, 0, 80, 'none', stroke(light, 4)), [86, 86, 86, 86]),
        rays: canvas(
            `<radialGradient id='ray' gradientUnits='userSpaceOnUse' cx='0' cy='0' r='130'><stop stop-color='#ffffff'/><stop offset='1' stop-color='${main}' stop-opacity='0'/></radialGradient>` +
                times(12, i => path(`M0 0 L${polar(i * 30 - 6, i % 2 ? 130 : 96).join(' ')} L${polar(i * 30 + 6, i % 2 ? 130 : 96).join(' ')}Z`, 'url(#ray)')),
            [130, 130, 130, 130],
        ),
        star: canvas(sparkle(0, 0, 20, light) + sparkle(0, 0, 12), [21, 21, 21, 21]),
    };
};

/** Light breaks forth at a second, and pieces fly in all directions as far as `reach`; they fall by `fall`. */
export function outburst(from: number, reach: number, pieces: string[], count: number, fall = 0): Sprite[] {
    const size = reach / 100;
    return [
        { picture: 'glow', add: true, size: [[from, 0.3 * size], [from + 0.25, 2 * size, 'out']], alpha: [[0, 0], [from, 0], [from + 0.06, 1], [from + 0.7, 0]] },
        { picture: 'rays', add: true, size: [[from, 0.2 * size], [from + 0.4, 1.3 * size, 'out']], turn: [[from, 0], [from + 1, 40]], alpha: [[0, 0], [from, 0], [from + 0.08, 0.9], [from + 0.4, 0.7], [from + 0.9, 0]] },
        { picture: 'ring', add: true, size: [[from, 0.1], [from + 0.55, 1.25 * size, 'out']], alpha: [[0, 0], [from, 0], [from + 0.05, 1], [from + 0.55, 0]] },
        ...Array.from({ length: count }, (_, i): Sprite => {
            const [x, y] = polar((i * 360) / count + (i % 3) * 11, reach * (0.7 + (i % 4) * 0.13)),
                end = from + 0.6 + (i % 3) * 0.12;
            return {
                picture: pieces[i % pieces.length]!,
                x: [[from, 0], [end, x, 'out']],
                y: fall ? [[from, 0], [from + 0.3, y - fall * 0.3, 'out'], [end, y + fall, 'in']] : [[from, 0], [end, y, 'out']],
                turn: [[from, i * 50], [end, i * 50 + (i % 2 ? 240 : -240)]],
                size: [[from, 0.5], [from + 0.2, 1 + (i % 3) * 0.2], [end, 0.6]],
                alpha: [[0, 0], [from, 0], [from + 0.04, 1], [end - 0.2, 1], [end, 0]],
            };
        }),
    ];
}
