/** Numbers from 0 up to 1 that depend on nothing but the seed. */
export function seeded(seed: number): () => number {
    return () => {
        seed = (seed + 0x6d2b79f5) | 0;
        let t = Math.imul(seed ^ (seed >>> 15), seed | 1);
        t ^= t + Math.imul(t ^ (t >>> 7), t | 61);
        return ((t ^ (t >>> 14)) >>> 0) / 2 ** 32;
    };
}

/** A seed for one battle. */
export const newSeed = (r: { random: () => number }): number => Math.floor(r.random() * 2 ** 31);

/** One entry of a list, each with the chance of its weight. */
export function pick<T>(random: () => number, list: readonly T[], weightOf: (entry: T) => number = () => 1): T {
    let left = random() * list.reduce((sum, entry) => sum + weightOf(entry), 0);
    return list.find(entry => (left -= weightOf(entry)) < 0) ?? list[list.length - 1];
}
