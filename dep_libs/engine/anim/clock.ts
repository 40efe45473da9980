import { guard } from '../base/report';
import { frameLoop } from '../time/FrameLoop';

/** What plays by itself while it is on the stage. */
export interface Playing {
    _advance(dt: number): void;
}

// A slot is emptied at once and dropped after the walk; an object that joins during a walk begins with the next frame.
let playing: ({ it: Playing; began: number } | null)[] = [];
const slots = new Map<Playing, number>();

export function joinClock(it: Playing): void {
    if (!slots.has(it)) slots.set(it, playing.push({ it, began: frameLoop.beginning }) - 1);
}

export function leaveClock(it: Playing): void {
    const at = slots.get(it);
    if (at === undefined) return;
    playing[at] = null;
    slots.delete(it);
}

/** Number of clips and figures that play on the stage. */
export function playingAnimations(): number {
    return slots.size;
}

function advanceAnimations(dt: number): void {
    for (let i = 0, n = playing.length; i < n; i++) {
        const entry = playing[i];
        if (entry) guard(() => entry.it._advance(frameLoop.timeFor(entry.began, dt)));
    }
    if (slots.size === playing.length) return;
    playing = playing.filter(entry => entry);
    playing.forEach((entry, at) => slots.set(entry!.it, at));
}

frameLoop.advance.push(advanceAnimations);
