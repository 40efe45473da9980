/** Script time of one frame in ms: ours, and the plain way to do the same. */
export interface Times {
    ours: number;
    plain: number;
    /** What else there is to say. */
    note?: string;
}

/** Bytes that live objects take; asks the browser to clean up first. */
export const heapUsed = () => (globalThis as unknown as { heapUsed(): Promise<number> }).heapUsed();

const ROUNDS = 30;
const FRAMES = 10;

/**
 * Runs both in turns, so that whatever slows the machine down slows both. `settle` runs after each frame and is not counted:
 * it lets the graphics catch up.
 */
export function race(ours: () => void, plain: () => void, settle: () => void = () => {}): Times {
    const run = (frame: () => void, times: number[]) => {
        for (let i = 0; i < FRAMES; i++) {
            const from = performance.now();
            frame();
            times.push(performance.now() - from);
            settle();
        }
    };
    run(ours, []);
    run(plain, []);
    const times: [ours: number[], plain: number[]] = [[], []];
    for (let i = 0; i < ROUNDS; i++) {
        run(ours, times[0]);
        run(plain, times[1]);
    }
    return { ours: typical(times[0]), plain: typical(times[1]) };
}

/** The lower quartile: what the work takes while nothing else disturbs it. */
export function typical(times: number[]): number {
    return times.slice().sort((a, b) => a - b)[times.length >> 2]!;
}
