import type { Texture } from '../display/Texture';

/** One picture of a clip and where it lies in the clip's own space. */
export interface ClipFrame {
    texture: Texture;
    x: number;
    y: number;
}

/** A set of clips over one sheet, as its file describes it. */
export interface ClipSet {
    /** Parts of the sheet; some are drawn `finer` than they are shown. */
    res: Record<string, { x: number; y: number; w: number; h: number; finer?: number }>;
    /** `r` names the part, `n` says for how many frames it stays. */
    clips: Record<string, { rate: number; frames: { r: string; x: number; y: number; n?: number }[] }>;
}

let count = 0;

/** One clip, ready to be shown by any number of movie clips. */
export class MovieClipData {
    /** Unique number of the clip data. */
    readonly hashCode = ++count;
    /** The record that this clip was built for. */
    ani: any = null;

    constructor(
        readonly name: string,
        readonly frameRate: number,
        readonly frames: ClipFrame[],
        readonly texture: Texture,
    ) {}

    /**
     * Cuts a clip out of its sheet; without a name the first one. Null when there is none of that name; one that
     * names missing parts or has no rate is not valid.
     */
    static from(set: ClipSet, texture: Texture, name = ''): MovieClipData | null {
        name ||= Object.keys(set.clips ?? {})[0] ?? '';
        const clip = set.clips?.[name];
        if (!clip) return null;
        const cut = new Map<string, Texture>(),
            frames: ClipFrame[] = [];
        for (const { r, x, y, n = 1 } of clip.frames) {
            const part = set.res[r];
            if (!part) return new MovieClipData(name, 0, [], texture);
            if (!cut.has(r)) cut.set(r, texture.part(part, part.finer));
            const frame = { texture: cut.get(r)!, x, y };
            for (let i = 0; i < n; i++) frames.push(frame);
        }
        return new MovieClipData(name, clip.rate, frames, texture);
    }

    get totalFrames(): number {
        return this.frames.length;
    }

    get isValid(): boolean {
        return this.frameRate > 0 && this.frames.length > 0 && !this.texture.isDisposed;
    }
}
