import type { TextureSource } from './pixi';

/** Pictures that were not drawn for a while leave the graphics memory; the next drawing brings them back. */
export class TextureRecycler {
    /** Idle time in ms before a picture leaves the graphics memory. */
    updWebGLDT = 3000;

    private sources = new Set<TextureSource>();
    private lastPass = 0;

    /** Joins the list; for pictures whose pixels stay in main memory. */
    add(source: TextureSource): void {
        this.sources.add(source);
    }

    remove(source: TextureSource): void {
        this.sources.delete(source);
    }

    get size(): number {
        return this.sources.size;
    }

    /** One pass: at most every 200 ms, at most 50 pictures, the newest first. */
    pass(time: number): void {
        if (time - this.lastPass < 200) return;
        this.lastPass = time;
        let freed = 0;
        const wall = performance.now();
        const list = [...this.sources];
        for (let i = list.length - 1; i >= 0 && freed < 50; i--) {
            const source = list[i]!;
            if (!isUploaded(source)) continue;
            // The renderer stamps a source each time it is bound; the field is private to the pinned version.
            const used = (source as unknown as { _gcLastUsed: number })._gcLastUsed;
            if (used < 0 || wall - used < this.updWebGLDT) continue;
            source.unload();
            freed++;
        }
    }
}

function isUploaded(source: TextureSource): boolean {
    for (const _ in (source as unknown as { _gpuData: object })._gpuData) return true;
    return false;
}

export const textureRecycler = new TextureRecycler();
