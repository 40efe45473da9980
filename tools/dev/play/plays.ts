import files from '../../../game/index.play';
import type { Plays, Sample, Way } from './types';

const plays = Object.entries(files as Record<string, Plays>);

/** Every sample by its window, with the file that it stands in. */
export const samples = new Map<number, Sample & { file: string }>(
    plays.flatMap(([file, { samples = {} }]) =>
        Object.entries(samples).map(([id, it]) => [Number(id), { ...(typeof it === 'function' ? { open: it } : it), file }] as const),
    ),
);

/** Whether a place in a window may show something else when it is opened again, as its sample says. */
export function mayDiffer(id: number, place: string): boolean {
    const parts = samples.get(id)?.mayDiffer ?? [];
    return parts === true || place.split(/[/#]/).some(part => parts.includes(part));
}

export const ways: (Way & { file: string; name: string })[] = plays.flatMap(([file, { ways = {} }]) =>
    Object.entries(ways).map(([name, it]) => ({ ...(typeof it === 'function' ? { play: it } : it), file, name })),
);
