import { Matrix } from '../base/geometry';

/** A track: [frame, value] in rising order. */
type Track = [number, number][];

interface BoneKeys {
    x?: Track;
    y?: Track;
    /** Degrees. */
    r?: Track;
    sx?: Track;
    sy?: Track;
}

/** One figure: rigid pictures on a tree of bones. */
export interface ArmatureData {
    /** `p` is the index of the parent, which stands earlier in the list. */
    bones: { n: string; p?: number; x?: number; y?: number; r?: number; sx?: number; sy?: number }[];
    /** In drawing order: the bone `b`, the pictures `d` it may show, the point of the picture that sits on the bone, the blend mode `m`. */
    slots: { n: string; b: number; d: string[]; px?: number; py?: number; m?: string }[];
    /** `f` frames long; slots change their picture `i` in steps (-1 hides it) and their alpha `a` smoothly. */
    anims: Record<string, { f: number; bones?: Record<string, BoneKeys>; slots?: Record<string, { i?: Track; a?: Track }> }>;
}

export interface SkeletonData {
    rate: number;
    armatures: Record<string, ArmatureData>;
}

/** Value of a track at a frame, on the line between its neighbours or as the last key left it. */
export function sample(track: Track | undefined, frame: number, rest: number, stepped = false): number {
    if (!track?.length) return rest;
    let i = track.length - 1;
    while (i > 0 && track[i]![0] > frame) i--;
    const [at, value] = track[i]!,
        next = track[i + 1];
    if (stepped || !next || frame <= at) return value;
    return value + ((next[1] - value) * (frame - at)) / (next[0] - at);
}

/** Where each bone stands at a frame of an animation, in the figure's own space. */
export function poseBones(data: ArmatureData, anim: string, frame: number, out: Matrix[]): void {
    const keys = data.anims[anim]?.bones;
    data.bones.forEach((bone, i) => {
        const k = keys?.[i];
        const angle = (sample(k?.r, frame, bone.r ?? 0) * Math.PI) / 180,
            cos = Math.cos(angle),
            sin = Math.sin(angle);
        const sx = sample(k?.sx, frame, bone.sx ?? 1),
            sy = sample(k?.sy, frame, bone.sy ?? 1);
        const m = (out[i] ??= new Matrix());
        m.setTo(cos * sx, sin * sx, -sin * sy, cos * sy, sample(k?.x, frame, bone.x ?? 0), sample(k?.y, frame, bone.y ?? 0));
        if (bone.p !== undefined) m.concat(out[bone.p]!);
    });
}
