import type { BeastPose } from './beasts';
import { tint } from './figures';
import { at, C, dot, n, oval, path, stroke } from './pen';

/** A deer, a horse or their like. It looks left; its back is 62 high. */
export interface Hoofed {
    coat: string;
    belly: string;
    mane: string;
    crown: 'antlers' | 'flames' | 'horn';
    /** Colour of antlers and horn. */
    bone: string;
}

const line = (w = 3) => stroke(C.line, w);
const thick = (d: string, color: string, width: number) => path(d, 'none', line(width + 5)) + path(d, 'none', stroke(color, width));

function leg(o: Hoofed, base: number, [x, lift]: [number, number], far: boolean): string {
    const footX = n(base + x * 1.3), footY = n(-7 - lift * 1.3);
    return thick(`M${base} -36 Q${n(base + x * .3 - lift * .7)} -22 ${footX} ${footY}`, far ? tint(o.coat, -.25) : o.coat, 9)
        + path(`M${n(footX - 7)} ${footY} h13 l1 7 h-16Z`, far ? '#3a2a3a' : '#54405a', line(2.4));
}

function head(o: Hoofed, { eyes, tail }: BeastPose, up: boolean): string {
    const s = n(tail * .25);
    const crown = o.crown === 'antlers' ? thick('M-58 -106 Q-64 -120 -60 -136 M-62 -120 L-73 -128 M-44 -107 Q-38 -122 -42 -138 M-40 -122 L-30 -131', o.bone, 3.6)
        : o.crown === 'horn' ? path('M-84 -92 Q-90 -106 -86 -118 Q-76 -108 -72 -97Z', o.bone, line(2.6))
        : path(`M-62 -106 Q-64 -122 ${-52 + s} -130 Q-52 -120 -46 -117 Q-42 -124 ${-32 + s} -124 Q-36 -112 -38 -102Z`, o.mane, line(2.6));
    const mane = path(`M-42 -106 Q-24 -106 ${-20 + s} -94 L-27 -91 Q-16 -86 ${-14 + s} -74 L-22 -74 Q-14 -66 -16 -56 L-36 -62Z`, o.mane, line(2.6));
    const eye = eyes === 'open' ? oval(-62, -92, 4, 5.6, C.line) + dot(-63.2, -94.4, 1.7, '#fff')
        : path(eyes === 'shut' ? 'M-66 -92 q4 4 8 0' : 'M-66 -96 l8 8 m0 -8 l-8 8', 'none', line(2.6));
    return mane + path('M-44 -40 Q-56 -62 -58 -86 L-34 -92 Q-30 -70 -14 -58Z', o.coat, line()) + crown
        + path('M-40 -104 Q-30 -116 -22 -112 Q-24 -100 -35 -96Z', o.coat, line(2.6))
        + path(up ? 'M-68 -104 Q-50 -114 -35 -102 Q-28 -84 -46 -76 Q-66 -74 -78 -86 Q-80 -98 -68 -104Z'
            : 'M-68 -104 Q-50 -114 -35 -102 Q-28 -84 -46 -75 Q-64 -68 -80 -70 Q-92 -74 -88 -86 Q-80 -96 -68 -104Z', o.coat, line())
        + (up ? path('M-50 -108 Q-40 -96 -40 -80', 'none', stroke(o.mane, 6))
            : path('M-86 -85 Q-76 -88 -72 -72 Q-92 -70 -86 -85Z', o.belly) + dot(-83, -80, 1.8, C.line) + eye + oval(-56, -82, 5, 3, '#ff8f8f', "opacity='.55'"));
}

/** Its two halves: what is behind a rider, and what covers his legs. @param tack saddle and the like, drawn on its body */
export function hoofed(o: Hoofed, pose: BeastPose, up: boolean, tack = ''): [behind: string, before: string] {
    const [a, b, c, d] = pose.paws, face = head(o, pose, up);
    const tail = at(44, -52, o.crown === 'flames' ? path('M0 0 Q18 -14 32 -4 Q24 -2 26 4 Q36 10 32 28 Q26 16 20 18 Q22 26 14 32 Q12 12 -2 8Z', o.mane, line(2.6))
        : path('M-2 2 Q6 -16 18 -14 Q20 0 2 10Z', o.belly, line(2.6)), 1, n(-pose.tail));
    const body = path('M-46 -46 Q-44 -64 -20 -62 Q4 -58 26 -63 Q52 -64 52 -42 Q50 -24 26 -25 Q0 -21 -24 -25 Q-47 -27 -46 -46Z', o.coat, line())
        + path('M-34 -30 Q0 -34 40 -30 Q28 -26 2 -24.5 Q-22 -25 -34 -30Z', o.belly)
        + (o.crown === 'antlers' ? [[34, -52], [42, -44], [32, -41]].map(([x, y]) => dot(x, y, 2.8, o.belly)).join('') : '');
    const moved = (it: string) => at(n(pose.x ?? 0), n(-pose.y * .6), it, 1, n(pose.turn * .5));
    return [moved(leg(o, -20, b, true) + leg(o, 40, d, true) + face), moved(tail + leg(o, -32, a, false) + leg(o, 28, c, false) + body + tack)];
}
