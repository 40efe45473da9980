import { tint } from './figures';
import { at, C, n, path, stroke, TONE, type Tone } from './pen';

const O = C.line;
const line = (w = 3) => stroke(O, w);
type Eyes = 'open' | 'shut' | 'hurt' | 'out';

export interface BeastPose {
    /** Height over the ground, turn of the body, width of a squashed body (1 = at rest). */
    y: number;
    turn: number;
    squash: number;
    /** Four paws, each [x, lift]; slimes have none. */
    paws: [number, number][];
    tail: number;
    eyes: Eyes;
    x?: number;
    n?: number;
}

export const eye = (x: number, y: number, look: Eyes,
    r = 3.8) => (look === 'open' ? `<ellipse cx='${x}' cy='${y}' rx='${r}' ry='${r * 1.5}' fill='${O}'/><circle cx='${x - r * .3}' cy='${y - r * .6}' r='${r * .42}' fill='#fff'/>`
    : look === 'shut' ? path(`M${x - r} ${y} q${r} 4 ${r * 2} 0`, 'none', line(2.6))
    : path(`M${x - r} ${y - r} L${x + r} ${y + r} M${x + r} ${y - r} L${x - r} ${y + r}`, 'none', line(2.6)));

/** A round jelly with a sprout. */
export function slime(tone: Tone, pose: BeastPose, up: boolean): string {
    const deep = TONE[tone][2], w = pose.squash, h = 1 / w;
    return at(n(pose.x ?? 0), n(-pose.y), at(0, 0, path('M-37 -9 Q-41 -52 0 -55 Q41 -52 37 -9 Q35 4 0 4 Q-35 4 -37 -9Z', `url(#t-${tone})`, line())
        + path('M-30 -12 Q0 2 30 -12 Q26 0 0 0 Q-26 0 -30 -12Z', deep, "opacity='.35'")
        + path('M-23 -37 Q-14 -47 -1 -47', 'none', stroke('#ffffff', 5.5, .85)) + `<circle cx='14' cy='-44' r='3' fill='#fff' opacity='.8'/>`
        + (up ? '' : eye(-15, -25, pose.eyes, 4.4) + eye(9, -25, pose.eyes, 4.4)
        + path(pose.eyes === 'open' || pose.eyes === 'shut' ? 'M-8 -13 q5 5 10 0' : 'M-7 -11 q4 -5 8 0', 'none', line(2.6))
        + `<ellipse cx='-24' cy='-16' rx='5' ry='3' fill='#ff7f9f' opacity='.55'/><ellipse cx='18' cy='-16' rx='5' ry='3' fill='#ff7f9f' opacity='.55'/>`)
        + at(0, -54, path('M0 0 Q1 -10 4 -13', 'none', line(4))
        + path('M4 -13 Q-12 -22 -15 -10 Q-8 -4 4 -13Z M4 -13 Q8 -26 21 -18 Q17 -8 4 -13Z', 'url(#t-green)', line(2.6)), 1, n(pose.tail)),
        `${n(w)} ${n(h)}`, n(pose.turn)));
}

/** A fox or a wolf. */
export function fox(coat: string, belly: string, pose: BeastPose, up: boolean): string {
    const paw = ([x, lift]: [number, number], base: number, dark: boolean) => {
        const px = base + x, py = -5 - lift, color = dark ? tint(coat, -.25) : coat;
        return path(`M${base} -20 L${n(px)} ${n(py)}`, 'none', line(13.5)) + path(`M${base} -20 L${n(px)} ${n(py)}`, 'none', stroke(color, 8.5))
            + `<ellipse cx='${n(px - 2)}' cy='${n(py + 1)}' rx='7' ry='5' fill='${dark ? tint(belly, -.2) : belly}' ${line(2.6)}/>`;
    };
    const tail = at(22, -26, path('M-4 4 Q26 10 34 -14 Q38 -36 22 -48 Q20 -30 8 -22 Q-6 -14 -4 4Z', coat, line())
        + path('M35 -22 Q36 -38 22 -48 Q22 -36 18 -30 Q26 -30 28 -22 Q32 -26 35 -22Z', belly, line(2.4)), 1, n(pose.tail));
    const body = path('M-20 -30 Q-6 -40 14 -36 Q32 -32 28 -14 Q20 -6 0 -8 Q-20 -8 -22 -18Z', coat, line())
        + path('M-14 -12 Q4 -7 22 -12 Q12 -7 0 -8 Q-10 -8 -14 -12Z', tint(coat, -.3), "opacity='.5'");
    const ears = path('M-38 -56 L-37 -82 L-18 -67Z M-12 -68 L5 -82 L6 -56Z', coat, line())
        + path('M-34 -62 L-33.5 -74 L-24 -66Z M-6 -67 L1.5 -74 L2 -62Z', up ? tint(coat, -.25) : '#5a3038');
    const head = ears + path('M-43 -48 Q-42 -70 -17 -70 Q10 -70 11 -48 Q12 -38 2 -32 Q-6 -25 -17 -25 Q-28 -25 -36 -32 Q-46 -38 -43 -48Z', coat, line())
        + (up ? path('M-24 -66 Q-17 -62 -10 -66', 'none', stroke(tint(coat, -.3), 2.4, .7))
        : path('M-41 -44 Q-30 -48 -18 -38 Q-4 -48 9 -44 Q10 -37 1 -32 Q-7 -26.5 -17 -26.5 Q-27 -26.5 -35 -32 Q-42 -37 -41 -44Z', belly)
        + eye(-29, -47, pose.eyes) + eye(-5, -47, pose.eyes) + path('M-21 -39 Q-17 -42 -13 -39 Q-14 -35 -17 -34.5 Q-20 -35 -21 -39Z', O)
        + path('M-17 -35 V-32 M-17 -32 q-4 3 -7 0 M-17 -32 q4 3 7 0', 'none', line(2)));
    const [a, b, c, d] = pose.paws;
    return at(n(pose.x ?? 0), n(-pose.y), at(0, 0, paw(b, -8, true) + paw(d, 20, true) + tail + paw(c, 14, false) + body + paw(a, -14, false)
        + head, 1, n(pose.turn)));
}

const REST: BeastPose = { y: 0, turn: 0, squash: 1, paws: [[0, 0], [0, 0], [0, 0], [0, 0]], tail: 0, eyes: 'open' };
const still = (x: number): [number, number][] => [[-x, 0], [-x, 0], [x, 0], [x, 0]];

/** How a beast moves; `hops` for those without paws. */
export function beastMoves(hops: boolean): Record<string, { rate: number; poses: BeastPose[] }> {
    const beat = (count: number, make: (t: number) => Partial<BeastPose>) => Array.from({ length: count },
        (_, i): BeastPose => ({ ...REST, ...make(i / count) }));
    const s = (t: number) => Math.sin(t * 2 * Math.PI);
    const breath = hops ? beat(6, t => ({ squash: 1 + s(t) * .045, tail: s(t + .2) * 8 })) : beat(6, t => ({ y: s(t) * .8, tail: s(t) * 9 }));
    const stand = [...breath, ...breath.map((p, i) => (i === 2 ? { ...p, eyes: 'shut' as const } : p))];
    const run = hops ? [[0, 1.16], [6, .9], [18, .92], [22, 1], [14, .95],
        [3, 1.05]].map(([y, squash], i): BeastPose => ({ ...REST, y, squash, tail: [14, -6, -14, -4, 10, 16][i] }))
        : beat(6, t => { const foot = (u: number): [number, number] => [-13 * Math.cos(u * 2 * Math.PI), Math.max(0, -s(u)) * 9]; return { y: 4
        + 4 * s(t + .1), turn: s(t) * 5, paws: [foot(t), foot(t + .12), foot(t + .5), foot(t + .62)], tail: 22 + s(t + .3) * 10 }; });
    const strike = (x: number, y: number, turn: number, squash: number,
        tail: number): BeastPose => ({ ...REST, x, y, turn, squash, tail, paws: still(Math.abs(x) / 3) });
    const atk = [strike(6, 0, 4, 1.12, -10), strike(9, 0, 7, 1.2, -16), strike(2, 10, 2, .9, 10), strike(-26, 12, -12, .94, 26),
        strike(-22, 2, -5, 1.14, 16), strike(-10, 3, 0, 1, 6), strike(-2, 0, 0, 1.03, 2)];
    const hit = (x: number, turn: number, squash: number): BeastPose => ({ ...REST, x, turn, squash, eyes: 'hurt', tail: -18 });
    const out = (x: number, y: number, turn: number, squash: number,
        frames = 1): BeastPose => ({ ...REST, x, y, turn, squash, eyes: 'out', tail: -24, paws: [[-4, 3], [4, 2], [3, 4], [-3, 2]], n: frames });
    return {
        stand: { rate: 8, poses: stand }, run: { rate: 12, poses: run }, atk: { rate: 12, poses: atk },
            hurt: { rate: 12, poses: [hit(5, 8, .92), hit(9, 12, .9), hit(5, 5, 1.05), hit(2, 2, 1)] },
        die: { rate: 12, poses: hops ? [hit(5, 8, .92), out(4, 8, 6, .9), out(3, 0, 0, 1.2), out(3, 0, 0, 1.42), out(3, 0, 0, 1.36),
            out(3, 0, 0, 1.42, 8)] : [hit(5, 8, 1), out(4, 16, 45, 1), out(-2, 52, 115, 1), out(0, 74, 186, 1), out(0, 78, 177, 1), out(0, 73, 180, 1, 8)] },
        show: { rate: 8, poses: stand },
    };
}
